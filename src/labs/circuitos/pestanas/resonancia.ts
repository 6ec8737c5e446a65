/*
 * Draws how a series R, L, C circuit answers as the frequency changes, and works out its
 * resonance, quality factor and bandwidth. `resonancia` reads the parts, adds f0 and Q to make a
 * `Caso`, solves the circuit at the marked frequency, and passes both on to the chips and the
 * steps. The drawing solves the circuit again at some hundreds of frequencies, through `otraR`.
 * Calculations stay in hertz and SI units; `dibuja` multiplies by the axis factors just before
 * building the objects, and the horizontal factor is left in `lab.porHz`.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { Circuitos, type SerieAC } from '../../../math/circuito/regimen';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import {
  area,
  type ColoresCircuito,
  coloresCircuito,
  linea,
  puntos,
  rgba,
  si,
  siTex,
  texto,
  unidadEje,
} from '../../comun';
import type { CircuitosLab } from '..';
import { componentes } from '../componentes';
import { cero } from '../limpia';
import { desfase } from './alterna/comun';

const { cif, cifTex } = LabRegion;

interface Caso {
  V: number;
  R: number;
  L: number;
  C: number;
  /** The marked frequency, and that of the resonance. */
  f: number;
  /**
   * Derived in `resonancia` as 1/(2π√(LC)). With L = 0.1 H and C = 10 µF it is 159.2 Hz.
   */
  f0: number;
  /**
   * √(L/C)/R, so it is Infinity when R = 0; code that loops or divides with it must allow for
   * that.
   */
  Q: number;
}

/**
 * Picks one quantity out of a solved circuit; null means that it has no value there.
 */
type Medida = (s: SerieAC) => number | null;

/**
 * The choices that draw one quantity, with the name and unit of its vertical axis. A key missing
 * here means the three voltages, so adding an entry changes both the axis and the branch taken in
 * `curvasDe`.
 */
const CURVAS: Readonly<Record<string, { eje: readonly [que: string, unidad: string]; mide: Medida }>> = {
  corriente: { eje: ['I₀', 'A'], mide: (s) => s.I0 },
  potencia: { eje: ['P', 'W'], mide: (s) => s.P },
  impedancia: { eje: ['Z', 'Ω'], mide: (s) => s.Z },
};
/**
 * Falls back to the peak voltage of the capacitor, which is also the curve that carries the mark
 * in the voltage view.
 */
const medidaDe = (cual: string): Medida => CURVAS[cual]?.mide ?? ((s) => s.VC0);

const PASOS = 400;

/** Equal steps, and more of them towards the resonance, which may be thinner than a step. */
function frecuencias(f0: number, Q: number, hasta: number): number[] {
  // Starts one step above 0 Hz, where the reactance of a capacitor would be infinite.
  const fs = Array.from({ length: PASOS }, (_, k) => (hasta * (k + 1)) / PASOS);
  fs.push(f0);
  // The half-power band reaches about f0/(2Q) to either side, and the first pair lies at a quarter
  // of that; the distance then grows by half each time until it passes f0. With Q = 10 the pairs
  // start at 0.9875·f0 and 1.0125·f0. Q must be finite: with Infinity d would stay 0 and the loop
  // would not end.
  for (let d = 1 / (8 * Q); d <= 1; d *= 1.5) fs.push(f0 * (1 - d), f0 * (1 + d));
  // The sort matters because the line joins the points in this order, and the search for `desde`
  // in `dibuja` relies on it too. The filter drops the 0 Hz that d = 1 gives.
  return fs.filter((f) => f > 0 && f <= hasta).sort((a, b) => a - b);
}

/** Where the power is half of that at resonance. */
function mitades({ R, L, f0 }: Caso): [number, number] {
  // Half of the bandwidth, R/(2πL)/2. With R = 10 Ω, L = 0.1 H and f0 = 159.2 Hz it is 7.96 Hz,
  // and the edges come out at 151.4 and 167.3 Hz. Their product is f0², which is how the lower
  // edge is found from the upper one.
  const medio = R / (4 * Math.PI * L);
  const raiz = Math.hypot(f0, medio);
  // without the difference of two near numbers
  return [(f0 * f0) / (raiz + medio), raiz + medio];
}

/**
 * Solves the same source, coil and capacitor with another resistance and frequency; the curves,
 * the mark and the chips share it, so they agree.
 */
const otraR = ({ V, L, C }: Caso, R: number, f: number): SerieAC => Circuitos.serieAC(R, L, C, V, f);

interface Curva {
  id: string;
  nombre: string;
  color: string;
  grosor: number;
  /** Undefined where there is no value. */
  ys: (number | undefined)[];
}

/** The curves of a choice at some frequencies; the last one is marked at the frequency chosen. */
function curvasDe(c: Caso, cual: string, conOtras: boolean, fs: readonly number[], T: ColoresCircuito): Curva[] {
  // A null or infinite value becomes undefined but keeps its place, so `ys` stays parallel to `fs`
  // and `dibuja` can pair them by index.
  const traza = (id: string, nombre: string, color: string, R: number, mide: Medida, grosor = 2.4): Curva => ({
    ...{ id, nombre, color, grosor },
    ys: fs.map((f) => {
      const y = mide(otraR(c, R, f));
      return y !== null && Number.isFinite(y) ? y : undefined;
    }),
  });
  const deR = (id: string, R: number, color: string, grosor?: number): Curva =>
    traza(id, `R = ${si(R, 'Ω', 3)}`, color, R, medidaDe(cual), grosor);
  // Here the three curves are voltages of one circuit, whereas below they are one quantity for up
  // to three resistances.
  if (!Object.hasOwn(CURVAS, cual)) {
    return [
      traza('vL', 'V_L', T.L, c.R, (s) => s.VL0),
      traza('vR', 'V_R', T.R, c.R, (s) => s.VR0, 1.5),
      traza('vC', 'V_C', T.C, c.R, medidaDe(cual)),
    ];
  }
  // Half and double of R = 0 would be the same curve again. With R = 10 Ω the others are 5 Ω and
  // 20 Ω.
  const otras = conOtras && c.R > 0;
  return [
    ...(otras ? [deR('r3', c.R / 2, T.C, 1.5)] : []),
    deR('r2', c.R, T.R),
    ...(otras ? [deR('r1', 2 * c.R, T.L, 1.5)] : []),
  ];
}

interface Ejes {
  /** How many units of the axis make one hertz, and one of what is drawn. */
  x: number;
  y: number;
  /**
   * Top of the drawing, already in units of the vertical axis, unlike the values in `Caso`.
   */
  alto: number;
}

/**
 * For helpers that should not be picked, listed in the legend or counted when the view is framed.
 */
const GUIA = { seleccionable: false, leyenda: false, encuadrar: false } as const;

/** The resonance, and the band around it in which at least half of the power passes. */
function fondo(c: Caso, conBanda: boolean, { x, alto }: Ejes, T: ColoresCircuito): ObjetoPlano[] {
  const [f1, f2] = mitades(c).map((f) => x * f) as [number, number];
  const f0 = x * c.f0;
  const tinte = rgba(T.R, 0.1, '#b45309');
  const esquinas: P2[] = [
    [f1, 0],
    [f2, 0],
    [f2, alto],
    [f1, alto],
  ];
  const raya: P2[] = [
    [f0, 0],
    [f0, alto],
  ];
  return [
    ...(conBanda
      ? [
          area('banda', esquinas, tinte, { fill: tinte, borde: false, ...GUIA }),
          texto('bandaT', [f0, 0.06 * alto], 'B', T.R, { ...GUIA, align: 'center', size: 12, dx: 9, dy: 0 }),
        ]
      : []),
    linea('f0', raya, T.suave, { ...GUIA, grosor: 1.1, trazo: [3, 3] }),
    texto('f0T', [f0, alto], 'f_0', T.suave, { ...GUIA, align: 'left', size: 12, sub: true, dx: 5, dy: -8 }),
  ];
}

/** The point that is dragged along the curve. */
function marca(f: number, y: number, T: ColoresCircuito): ObjetoPlano[] {
  // NaN stands for a quantity without a value at the marked frequency, as `dibuja` passes it; then
  // there is no point to drag.
  if (!Number.isFinite(y)) return [];
  // One broken line: up from the frequency axis to the point, then across to the vertical axis.
  const guias: P2[] = [
    [f, 0],
    [f, y],
    [0, y],
  ];
  return [
    linea('fx', guias, T.tinta, { ...GUIA, grosor: 1, trazo: [2, 3] }),
    puntos('pf', [[f, y]], T.tinta, {
      ...{ radio: 7, drag: true, sobreCurva: true, nombre: 'frecuencia marcada', leyenda: false },
    }),
  ];
}

/**
 * Samples the curves, chooses the scales from their highest value and only then builds the
 * objects, since the band, the curves and the mark need the same factors. The band is drawn for
 * current and power, and not when R = 0, where it has no width.
 */
function dibuja(
  c: Caso,
  cual: string,
  conOtras: boolean,
  T: ColoresCircuito,
): Pick<ResultadoLab, 'objetos' | 'vista' | 'opcionesPlano'> & { porHz: number } {
  // Keeps both the resonance and the mark inside the axis: with f0 = 100 Hz it reaches 250 Hz for
  // a mark at 50 Hz, and 345 Hz for one at 300 Hz.
  const hasta = Math.max(2.5 * c.f0, 1.15 * c.f);
  // The cap keeps the loop in `frecuencias` finite when R = 0 and Q is Infinity; at 1e6 it adds
  // some forty pairs.
  const fs = frecuencias(c.f0, Math.min(c.Q, 1e6), hasta);
  const curvas = curvasDe(c, cual, conOtras, fs, T);
  // an impedance grows for ever towards 0 Hz
  const desde = cual === 'impedancia' ? fs.findIndex((f) => f > c.f0 / 2) : 0;
  // The highest absolute value over all curves from `desde` on; gaps count as 0. For an impedance
  // the start is the first sample above f0/2, which exists because f0 itself is among the samples.
  const tope = curvas.reduce(
    (m, { ys }) => ys.slice(desde).reduce<number>((n, y = 0) => Math.max(n, Math.abs(y)), m),
    0,
  );
  const [que, unidad] = CURVAS[cual]?.eje ?? ['tensión de pico', 'V'];
  const [y, uy] = unidadEje(tope, unidad);
  const [x, ux] = unidadEje(hasta, 'Hz');
  // Leaves 12 % of room above the curves. If everything is 0, as with a source of 0 V, a height of
  // 1 is used so that the view does not collapse.
  const alto = 1.12 * (y * tope || 1);
  return {
    porHz: x,
    objetos: [
      ...fondo(c, c.R > 0 && (cual === 'corriente' || cual === 'potencia'), { x, y, alto }, T),
      ...curvas.map(({ id, nombre, color, grosor, ys }) =>
        linea(
          id,
          ys.map((v, k) => (v === undefined ? null : [x * fs[k]!, y * v])),
          color,
          { nombre, grosor, encuadrar: false },
        ),
      ),
      ...marca(x * c.f, y * (medidaDe(cual)(otraR(c, c.R, c.f)) ?? Number.NaN), T),
    ],
    vista: { x0: -0.04 * x * hasta, x1: x * hasta, y0: -0.08 * alto, y1: alto },
    opcionesPlano: { xlab: `f (${ux})`, ylab: `${que} (${uy})` },
  };
}

/**
 * Chips of the resonance, then those of the marked frequency. With R = 0 the current at resonance
 * is shown as infinite, and Q and the band are left out; the values at the mark need `s.caso` to
 * be null.
 */
function fichas(c: Caso, s: SerieAC): ChipLab[] {
  const { f0, Q, R, V } = c;
  const [f1, f2] = mitades(c);
  const enPico = R > 0 ? siTex(V / R, 'A') : '\\infty';
  return [
    { rot: 'frecuencia de resonancia', tex: `f_0 = ${siTex(f0, 'Hz')}`, clase: 'ok' },
    { rot: 'corriente en resonancia', tex: `I_{\\text{máx}} = ${R > 0 ? `\\frac{V_0}{R} = ` : ''}${enPico}` },
    ...(R > 0
      ? [
          {
            rot: 'factor de calidad',
            tex: `Q = ${cifTex(Q, 4)}`,
            title: 'cuántas veces más tensión que la fuente tienen L y C en resonancia',
          },
          {
            rot: 'ancho de banda B',
            tex: `${siTex(f2 - f1, 'Hz')}`,
            title: `de ${si(f1, 'Hz')} a ${si(f2, 'Hz')}: ahí la potencia es al menos la mitad de la máxima`,
          },
        ]
      : []),
    ...(s.caso === null
      ? [
          {
            rot: `a ${si(c.f, 'Hz')}`,
            tex: `Z = ${siTex(s.Z, 'Ω')},\\quad I_0 = ${siTex(s.I0, 'A')},\\quad P = ${siTex(s.P, 'W')}`,
          },
          { rot: 'desfase φ', txt: desfase(s.phi) },
        ]
      : []),
  ];
}

/**
 * Repeats the calculation in formulas, under the same two conditions as the chips. The band is
 * written here as f0/Q, which equals the f2 − f1 of the chips: 159.2/10 = 15.9 Hz for the example
 * above. X is handed to `cero` with XL + XC as its scale, because near resonance it is a small
 * difference of two large numbers.
 */
function pasos(c: Caso, s: SerieAC): PasoLab[] {
  const { V, R, L, C, f, f0, Q } = c;
  return [
    {
      tex: `X_L = X_C \\;\\Rightarrow\\; f_0 = \\frac{1}{2\\pi\\sqrt{LC}} = \\frac{1}{2\\pi\\sqrt{${siTex(L, 'H')} \\cdot ${siTex(C, 'F')}}} = ${siTex(f0, 'Hz')}`,
      nota: 'A esa frecuencia la bobina y el condensador se anulan, y solo queda R.',
    },
    ...(R > 0
      ? [
          {
            tex: `Q = \\frac{1}{R}\\sqrt{\\frac{L}{C}} = ${cifTex(Q, 4)},\\quad B = \\frac{f_0}{Q} = \\frac{R}{2\\pi L} = ${siTex(f0 / Q, 'Hz')}`,
            nota: `Entre los bordes de la banda la corriente es al menos el 70,7 % de la máxima (1/√2), y la potencia, la mitad. En resonancia L y C tienen ${cif(Q, 3)} veces la tensión de la fuente.`,
          },
        ]
      : []),
    ...(s.caso === null
      ? [
          {
            tex: `I_0 = \\frac{V_0}{\\sqrt{R^2 + (X_L - X_C)^2}} = \\frac{${siTex(V, 'V')}}{\\sqrt{(${siTex(R, 'Ω')})^2 + (${siTex(cero(s.X, s.XL + s.XC), 'Ω')})^2}} = ${siTex(s.I0, 'A')}`,
            nota: `A la frecuencia marcada, ${si(f, 'Hz')}.`,
          },
          { tex: `P = \\tfrac{1}{2} I_0^2 R = ${siTex(s.P, 'W')}` },
        ]
      : []),
  ];
}

/** A series circuit at all frequencies. */
export function resonancia(lab: CircuitosLab): ResultadoLab {
  const partes = componentes(lab, 4, ['V', 'R', 'L', 'C', 'f']);
  const { R, L, C } = partes;
  const caso = { ...partes, f0: 1 / (2 * Math.PI * Math.sqrt(L * C)), Q: Math.sqrt(L / C) / R };
  const s = otraR(caso, R, partes.f);
  const { porHz, ...dibujo } = dibuja(caso, lab.val('g4'), lab.val('mas4') !== '0', coloresCircuito());
  // The objects are placed in axis units, so a horizontal position has to be divided by this to
  // get hertz.
  lab.porHz = porHz;
  return {
    ...(R === 0 && {
      aviso: 'Sin resistencia la corriente no tiene límite en f₀: ningún circuito real llega a eso.',
    }),
    resultados: fichas(caso, s),
    pasos: pasos(caso, s),
    nota: 'Así se sintoniza una radio: se cambia C hasta que f₀ coincide con la emisora, y las demás, fuera de la banda, apenas dan corriente.',
    ...dibujo,
  };
}
