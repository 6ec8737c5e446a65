/*
 * Draws the graph that goes with a worked-out state: curves, window, axis labels, legend options
 * and chips. `grafica` picks one of three drawings by the law and the fields: P against V, P
 * against 1/V, or V or P against temperature. Each drawing returns a `Dibujo`, whose `en` turns an
 * SI state into a point on its own axes. The same `en` then places the measured data and the
 * states, so what lies on top agrees with the curves. The `mapa` handed back tells which axis was
 * drawn.
 */
import type { P2, Ventana } from '../../../kits/plano/tipos';
import { type EstadoGas, Gases } from '../../../math/fisica/gases';
import { type ChipLab, type GraficaLab, LabRegion, type ObjetoPlano } from '../../../regions/lab';
import { area, linea, puntos, rgba, texto } from '../../comun';
import type { TermoLab } from '..';
import type { Paleta } from '../colores';
import type { Medida } from './datos';
import { type EstadoTab, enUnidades, libres, limpio } from './estado';
import { simbolo, simboloT } from './unidades';

const { CERO_C, colorTermico, deK, deM3, regresion } = Gases;
const { cif } = LabRegion;

/** What the horizontal axis of the lower graph is. */
export interface MapaGrafica {
  /**
   * Stays 'V' when the axis is really 1/V; `inv` tells those two apart.
   */
  tipo: 'V' | 'T';
  inv: boolean;
  ejeC: boolean;
}

export interface Grafica {
  mapa: MapaGrafica;
  grafica: GraficaLab;
  chips: ChipLab[];
  nota?: string;
}

/**
 * What each of the three drawings hands to `grafica`; `vista` and `objetos` are in axis units, not
 * SI.
 */
interface Dibujo {
  vista: Ventana;
  objetos: ObjetoPlano[];
  /** A state's place on the graph. */
  en(s: EstadoGas): P2;
  xlab: string;
  ylab: string;
  chips?: ChipLab[];
  nota?: string;
}

/** Isotherms beside the one of the gas: how much hotter, and where along the axis they are named. */
const FAMILIA = [
  [0.5, 0.42],
  [0.75, 0.6],
  [1.5, 0.79],
  [2, 0.97],
] as const;

const FUERA = { encuadrar: false, seleccionable: false, leyenda: false } as const;
/** Where the curves leave room for the legend. */
const ESQUINA = {
  'arriba-derecha': { leyendaEn: 'arriba-derecha', leyendaBaja: 34 },
  izquierda: { leyendaEn: 'arriba-izquierda' },
};

/** PV = k, with points that stand closer where it is steep. */
function isoterma(k: number, desde: number, hasta: number, pasos = 140): P2[] {
  // Volumes grow by a constant ratio and not by a constant step: from 1 to 16 in four steps they
  // are 1, 2, 4, 8, 16. Both ends must be above zero. `hasta` may be the smaller one, as in a
  // compression, and the points then run backwards.
  const razon = hasta / desde;
  return Array.from({ length: pasos + 1 }, (_, i) => {
    const V = desde * razon ** (i / pasos);
    return [V, k / V];
  });
}

/**
 * Takes kelvin and writes the tab's scale.
 */
const temperatura = (e: EstadoTab, T: number): string => `${cif(limpio(deK(T, e.uT)), 4)} ${simboloT(e.uT)}`;

function presionVolumen(e: EstadoTab, T: Paleta): Dibujo {
  const { ley, s1, s2, dom, uP, uV } = e;
  const u = enUnidades(e);
  const k1 = u.P(s1) * u.V(s1);
  // P·V grows with T while n stays, so the hotter isotherm sets the height of the window: with k1
  // = 10 and a change from 300 K to 450 K, kMax is 15.
  const kMax = ley === 'general' ? Math.max(k1, (k1 * s2.T) / s1.T) : ley === 'ideal' ? u.P(s2) * u.V(s2) : k1;
  const [Vlo, Vhi] = [deM3(dom.Vlo, uV), deM3(dom.Vhi, uV)];
  const [xMax, yMax] = [1.08 * Vhi, (1.05 * kMax) / Vlo];
  // A curve begins at half of Vlo or where its pressure is 1.6 times the window's height,
  // whichever volume is larger, so that steep ends don't run to huge values. For k = kMax that is
  // about 0.6 Vlo; for k = 2 kMax, about 1.19 Vlo.
  const curva = (k: number): P2[] => isoterma(k, Math.max(0.5 * Vlo, k / (1.6 * yMax)), 1.4 * xMax);
  const objetos: ObjetoPlano[] = [];
  /** Over the curves, and each on the side where the gas's own is not. */
  const nombres: ObjetoPlano[] = [];
  if (ley === 'boyle') {
    // each named farther in than the next, or the names would lie on one heap
    for (const [f, lugar] of FAMILIA) {
      const color = colorTermico(s1.T * f);
      // The name sits on its own curve: x is a share of the width, and the height is that curve's
      // pressure there.
      const x = lugar * xMax;
      objetos.push(linea(`iso${f}`, curva(k1 * f), color, { ...FUERA, alpha: 0.7, grosor: 1.2 }));
      nombres.push(
        texto(`isoT${f}`, [x, (k1 * f) / x], temperatura(e, s1.T * f), color, {
          ...FUERA,
          size: 9.5,
          align: 'right',
          dx: 0,
          dy: f < 1 ? -7 : 7,
        }),
      );
    }
    // The tolerance is relative to V₁; when the volume has not moved there is no area to fill or
    // to name.
    if (Math.abs(s2.V - s1.V) > 1e-12 * s1.V) {
      const [a, b] = [u.V(s1), u.V(s2)];
      // The W goes over the middle volume, at 1/2.2 of the curve's height there, so it falls
      // inside the shaded area.
      const medio = (a + b) / 2;
      objetos.push(
        area('W', [[a, 0], ...isoterma(k1, a, b, 60), [b, 0]], T.accent, {
          encuadrar: false,
          seleccionable: false,
          fill: rgba(T.accent, 0.14, 'rgb(31, 79, 181)', 2),
          borde: false,
          nombre: 'trabajo W (área bajo la isoterma)',
        }),
        texto('Wt', [medio, k1 / medio / 2.2], 'W', T.accent, { ...FUERA, size: 13, align: 'center', dx: 0, dy: 0 }),
      );
    }
  }
  const nombre = `isoterma de ${temperatura(e, s1.T)}${ley === 'ideal' ? '' : ' (T₁)'}`;
  objetos.push(linea('isoterma', curva(k1), T.accent, { grosor: 2.6, nombre, encuadrar: false }));
  if (ley === 'general') {
    // For the combined law this equals k1·T₂/T₁, so the second curve passes through state 2.
    const k2 = u.P(s2) * u.V(s2);
    const otra = `isoterma de ${temperatura(e, s2.T)} (T₂)`;
    objetos.push(linea('isoterma2', curva(k2), T.copper, { grosor: 2.2, nombre: otra, encuadrar: false }));
  }
  return {
    objetos: [...objetos, ...nombres],
    en: (s) => [u.V(s), u.P(s)],
    vista: { x0: -0.05 * xMax, x1: xMax, y0: -0.12 * yMax, y1: yMax },
    xlab: `V (${simbolo(uV)})`,
    ylab: `P (${simbolo(uP)})`,
  };
}

/**
 * Boyle's law with 1/V across: P = k1·(1/V) is a straight line through the origin whose slope is
 * P₁V₁. The drawn line comes from state 1 alone; the fit of the data only fills the chip, so the
 * two can be compared.
 */
function presionInversa(e: EstadoTab, datos: readonly Medida[], T: Paleta): Dibujo {
  const { s1, dom, uP, uV } = e;
  const u = enUnidades(e);
  const k1 = u.P(s1) * u.V(s1);
  // The smallest volume gives the largest 1/V: with Vlo = 0.5 L the window ends at 2.16.
  const xMax = 1.08 / deM3(dom.Vlo, uV);
  const yMax = 1.02 * k1 * xMax;
  const recta: P2[] = [
    [0, 0],
    [1.5 * xMax, 1.5 * k1 * xMax],
  ];
  const en = (s: EstadoGas): P2 => [1 / u.V(s), u.P(s)];
  const pts = datos.map(en);
  const ajuste = regresion(
    pts.map(([x]) => x),
    pts.map(([, y]) => y),
  );
  // Without a fit the `chips` key is left out, and `grafica` puts an empty list in its place.
  return {
    objetos: [
      linea('recta', recta, T.accent, {
        grosor: 2.6,
        nombre: 'P = (P₁V₁)·(1/V): recta por el origen',
        encuadrar: false,
      }),
    ],
    en,
    vista: { x0: -0.05 * xMax, x1: xMax, y0: -0.07 * yMax, y1: yMax },
    xlab: `1/V (1/${simbolo(uV)})`,
    ylab: `P (${simbolo(uP)})`,
    ...(ajuste && {
      chips: [
        {
          rot: 'tus datos: P contra 1/V',
          txt: `pendiente ${cif(ajuste.m, 5)}, corte ${cif(ajuste.b, 3)}, r² = ${cif(ajuste.r2, 6)}`,
          clase: 'ok',
          title: 'si es una recta por el origen, P·V es constante: Boyle',
        },
      ],
    }),
  };
}

/** The line of the data, on to where there would be no gas left. */
function prolongada(
  pts: readonly P2[],
  { x0, x1 }: Ventana,
  letra: string,
  ejeC: boolean,
  T: Paleta,
): { objetos: ObjetoPlano[]; chips?: ChipLab[]; nota?: string } {
  // With fewer than two points there is no line and no note; the note below is for enough points
  // that still give no fit.
  if (pts.length < 2) return { objetos: [] };
  const r = regresion(
    pts.map(([x]) => x),
    pts.map(([, y]) => y),
  );
  if (!r) return { objetos: [], nota: 'Para trazar la recta de tus datos hacen falta temperaturas DISTINTAS.' };
  // It starts a whole window width before the left edge: for a window from −300 to 900, at −1500.
  const [desde, hasta] = [x0 - (x1 - x0), 2 * x1];
  const recta: P2[] = [
    [desde, r.m * desde + r.b],
    [hasta, r.m * hasta + r.b],
  ];
  const objetos = [
    linea('ajuste', recta, T.ok, { grosor: 1.4, trazo: [2, 4], nombre: 'recta de tus datos', encuadrar: false }),
  ];
  // A level line does not meet the axis, and the crossing below would divide by zero.
  if (r.m === 0) return { objetos };
  // Where m·x + b = 0: a slope of 0.05 and an intercept of 13.6575 give −273.15 on the °C axis.
  const corte = -r.b / r.m;
  return {
    objetos: [...objetos, puntos('corte', [[corte, 0]], T.ok, { ...FUERA, simbolo: 'circle-open', radio: 5.5 })],
    chips: [
      {
        rot: 'tus datos, prolongados',
        txt: `${letra} = 0 a ${ejeC ? 't' : 'T'} = ${cif(corte, 5)} ${ejeC ? '°C' : 'K'}, r² = ${cif(r.r2, 6)}`,
        clase: 'ok',
        title: 'la recta de mínimos cuadrados de tus datos, hasta donde corta el eje: el cero absoluto',
      },
    ],
  };
}

/**
 * Serves Charles (V against T) and Gay-Lussac (P against T), since both quantities are
 * proportional to the kelvin temperature.
 */
function conTemperatura(e: EstadoTab, datos: readonly Medida[], ejeC: boolean, T: Paleta): Dibujo {
  const { s1, dom } = e;
  const u = enUnidades(e);
  const charles = e.ley === 'charles';
  const y = charles ? u.V : u.P;
  // All sums stay in kelvin and only the horizontal place is shifted, so 300 K is drawn at 26.85
  // on the °C axis.
  const X = (K: number): number => (ejeC ? limpio(K - CERO_C) : K);
  const s = y(s1) / s1.T;
  const hasta = 1.4 * dom.Thi;
  // Two ends are enough, because a shift of the axis keeps the line straight. The gas's own line
  // is solid from `dom.Tlo` upwards and dashed below it, down to 0 K.
  const recta = (f: number, desde: number, fin: number): P2[] => [
    [X(desde), f * s * desde],
    [X(fin), f * s * fin],
  ];
  const yMax = 1.12 * s * dom.Thi;
  const aire = 0.06 * dom.Thi;
  // The left edge lies beyond both absolute zero and the axis's own 0, whichever scale is shown.
  const vista = { x0: Math.min(X(0), 0) - aire, x1: X(dom.Thi) + aire, y0: -0.16 * yMax, y1: yMax };
  // `otra` is the quantity that the law holds constant, `una` the one that is plotted.
  const [otra, una] = charles ? ['P', 'V'] : ['V', 'P'];
  // Half the pressure doubles V at each temperature, so the factor 2 goes with P₁/2; the same
  // holds for P with half the volume. The steeper line is named at 0.45 Thi, where its height is
  // 0.9·s·Thi, still under yMax.
  const tenues = [
    { f: 2, txt: `${otra} = ${otra}₁/2`, K: 0.45 * dom.Thi },
    { f: 0.5, txt: `${otra} = 2${otra}₁`, K: 0.95 * dom.Thi },
  ];
  const ajuste = prolongada(
    datos.map((d) => [X(d.T), y(d)]),
    vista,
    una!,
    ejeC,
    T,
  );
  // The spread brings the chips and the note of the fit, but its `objetos` are replaced by the
  // list below, which therefore has to add them again at its end.
  return {
    ...ajuste,
    objetos: [
      ...tenues.flatMap(({ f, txt, K }) => [
        linea(`tenue${f}`, recta(f, 0, hasta), T.suave, { ...FUERA, grosor: 1.1, alpha: 0.6 }),
        texto(`tenueT${f}`, [X(K), f * s * K], txt, T.tinta3, { ...FUERA, size: 10, align: 'right', dx: -6, dy: 6 }),
      ]),
      linea('prolonga', recta(1, 0, dom.Tlo), T.accent, { ...FUERA, grosor: 2, trazo: [7, 6] }),
      linea('recta', recta(1, dom.Tlo, hasta), T.accent, {
        grosor: 2.6,
        nombre: charles ? 'isobara (P = P₁)' : 'isócora (V = V₁)',
        encuadrar: false,
      }),
      puntos('cero', [[X(0), 0]], T.bad, { ...FUERA, radio: 5 }),
      texto('ceroT', [X(0), 0], ejeC ? 'cero absoluto: −273,15 °C' : 'cero absoluto: 0 K', T.bad, {
        ...FUERA,
        size: 10.5,
        dx: 8,
        dy: -12,
      }),
      ...ajuste.objetos,
    ],
    en: (x) => [X(x.T), y(x)],
    vista,
    xlab: ejeC ? 'T (°C)' : 'T (K)',
    ylab: charles ? `V (${simbolo(e.uV)})` : `P (${simbolo(e.uP)})`,
  };
}

/** Both states, the last one with its projections, and the handle that moves it. */
function estados(e: EstadoTab, en: Dibujo['en'], conAsa: boolean, T: Paleta): ObjetoPlano[] {
  const [a, b] = [en(e.s1), en(e.s2)];
  const ideal = e.ley === 'ideal';
  // From one axis through the state to the other. On a °C axis the far end stands at 0 °C, not at
  // absolute zero.
  const proyeccion: P2[] = [[b[0], 0], b, [0, b[1]]];
  // For the ideal gas s1 and s2 are the same state, so only one point is drawn. The ring to drag
  // comes last, over the point it moves.
  return [
    linea('proy', proyeccion, T.tinta3, { ...FUERA, grosor: 1, trazo: [4, 4] }),
    ...(ideal
      ? []
      : [
          puntos('e1', [a], T.tinta3, { ...FUERA, simbolo: 'circle-open', radio: 5.5 }),
          texto('e1t', a, '1', T.tinta3, { ...FUERA, size: 12, dx: 10, dy: 10 }),
        ]),
    puntos('e2', [b], T.accent, { ...FUERA, radio: 4 }),
    texto('e2t', b, ideal ? 'estado' : '2', T.accent, { ...FUERA, size: 12, dx: 14, dy: 12 }),
    ...(conAsa
      ? [
          puntos('g2', [b], T.tinta, {
            ...FUERA,
            simbolo: 'aro',
            radio: 11,
            drag: true,
            nombre: 'el estado (arrástralo)',
          }),
        ]
      : []),
  ];
}

export function grafica(lab: TermoLab, e: EstadoTab, datos: readonly Medida[], T: Paleta): Grafica {
  const deT = e.ley === 'charles' || e.ley === 'gay';
  // The field counts only for Boyle; under another law a value left in it changes nothing.
  const inv = e.ley === 'boyle' && lab.val('grafB') === 'inv';
  const ejeC = deT && (lab.val('ejeT') || 'C') === 'C';
  // `tipo` also decides about the handle: `libres` must offer a field for that axis. An ideal gas
  // with V unknown has no V field to write, so its state cannot be dragged on this graph.
  const mapa: MapaGrafica = { tipo: deT ? 'T' : 'V', inv, ejeC };
  // The P–V drawing takes no data because it makes no fit; the points themselves are added below
  // for all three.
  const d = deT ? conTemperatura(e, datos, ejeC, T) : inv ? presionInversa(e, datos, T) : presionVolumen(e, T);
  const { xlab, ylab, vista } = d;
  return {
    mapa,
    chips: d.chips ?? [],
    ...(d.nota && { nota: d.nota }),
    grafica: {
      vista,
      xlab,
      ylab,
      alineada: false,
      leyenda: true,
      // the plane keeps the labels of the law that it was made for
      opciones: { reglas: false, xlab, ylab, ...(deT || inv ? ESQUINA.izquierda : ESQUINA['arriba-derecha']) },
      objetos: [
        ...d.objetos,
        ...(datos.length
          ? [
              puntos('datos', datos.map(d.en), T.ok, {
                simbolo: 'square',
                radio: 5,
                nombre: 'datos tomados',
                encuadrar: false,
              }),
            ]
          : []),
        ...estados(e, d.en, Boolean(libres(e)[mapa.tipo]), T),
      ],
    },
  };
}
