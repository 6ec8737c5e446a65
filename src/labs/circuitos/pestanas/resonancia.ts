import type { Pts } from '../../../kits/plano/tipos';
import { Circuitos, type SerieAC } from '../../../math/circuito/regimen';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import { area, type ColoresCircuito, coloresCircuito, linea, puntos, rgba, si, siTex, texto } from '../../comun';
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
  f0: number;
  Q: number;
}

type Medida = (s: SerieAC) => number | null;

const CURVAS: Readonly<Record<string, readonly [ylab: string, mide: Medida]>> = {
  corriente: ['I₀ (A)', (s) => s.I0],
  potencia: ['P (W)', (s) => s.P],
  impedancia: ['Z (Ω)', (s) => s.Z],
};

const PASOS = 400;

/** Equal steps, and more of them towards the resonance, which may be thinner than a step. */
function frecuencias(f0: number, Q: number, hasta: number): number[] {
  const fs = Array.from({ length: PASOS }, (_, k) => (hasta * (k + 1)) / PASOS);
  fs.push(f0);
  for (let d = 1 / (8 * Q); d <= 1; d *= 1.5) fs.push(f0 * (1 - d), f0 * (1 + d));
  return fs.filter((f) => f > 0 && f <= hasta).sort((a, b) => a - b);
}

/** Where the power is half of that at resonance. */
function mitades({ R, L, f0 }: Caso): [number, number] {
  const medio = R / (4 * Math.PI * L);
  const raiz = Math.hypot(f0, medio);
  // without the difference of two near numbers
  return [(f0 * f0) / (raiz + medio), raiz + medio];
}

const otraR = ({ V, L, C }: Caso, R: number, f: number): SerieAC => Circuitos.serieAC(R, L, C, V, f);

function dibuja(
  c: Caso,
  cual: string,
  conOtras: boolean,
  T: ColoresCircuito,
): Pick<ResultadoLab, 'objetos' | 'vista' | 'opcionesPlano'> {
  const hasta = Math.max(2.5 * c.f0, 1.15 * c.f);
  const fs = frecuencias(c.f0, Math.min(c.Q, 1e6), hasta);
  let tope = 0;
  const traza = (id: string, nombre: string, color: string, R: number, mide: Medida, o = {}): ObjetoPlano => {
    const pts: Pts = fs.map((f) => {
      const y = mide(otraR(c, R, f));
      if (y === null || !Number.isFinite(y)) return null;
      // an impedance grows for ever towards 0 Hz
      if (cual !== 'impedancia' || f > c.f0 / 2) tope = Math.max(tope, Math.abs(y));
      return [f, y];
    });
    return linea(id, pts, color, { nombre, grosor: 2.4, encuadrar: false, ...o });
  };
  const [ylab, mide] = CURVAS[cual] ?? ['tensión de pico (V)', (s: SerieAC) => s.VC0];
  const otras = conOtras && c.R > 0;
  const curvas = CURVAS[cual]
    ? [
        ...(otras ? [traza('r3', `R = ${si(c.R / 2, 'Ω', 3)}`, T.C, c.R / 2, mide, { grosor: 1.5 })] : []),
        traza('r2', `R = ${si(c.R, 'Ω', 3)}`, T.R, c.R, mide),
        ...(otras ? [traza('r1', `R = ${si(2 * c.R, 'Ω', 3)}`, T.L, 2 * c.R, mide, { grosor: 1.5 })] : []),
      ]
    : [
        traza('vL', 'V_L', T.L, c.R, (s) => s.VL0),
        traza('vR', 'V_R', T.R, c.R, (s) => s.VR0, { grosor: 1.5 }),
        traza('vC', 'V_C', T.C, c.R, mide),
      ];
  const y = Number(mide(otraR(c, c.R, c.f)));
  const alto = 1.12 * (tope || 1);
  const [f1, f2] = mitades(c);
  const guia = { seleccionable: false, leyenda: false, encuadrar: false } as const;
  const banda = c.R > 0 && (cual === 'corriente' || cual === 'potencia');
  const fondo = rgba(T.R, 0.1, '#b45309');
  return {
    objetos: [
      ...(banda
        ? [
            area(
              'banda',
              [
                [f1, 0],
                [f2, 0],
                [f2, alto],
                [f1, alto],
              ],
              fondo,
              { fill: fondo, borde: false, ...guia },
            ),
            texto('bandaT', [c.f0, 0.06 * alto], 'B', T.R, { ...guia, align: 'center', size: 12, dx: 9, dy: 0 }),
          ]
        : []),
      linea(
        'f0',
        [
          [c.f0, 0],
          [c.f0, alto],
        ],
        T.suave,
        { ...guia, grosor: 1.1, trazo: [3, 3] },
      ),
      texto('f0T', [c.f0, alto], 'f_0', T.suave, { ...guia, align: 'left', size: 12, sub: true, dx: 5, dy: -8 }),
      ...curvas,
      ...(Number.isFinite(y)
        ? [
            linea(
              'fx',
              [
                [c.f, 0],
                [c.f, y],
                [0, y],
              ],
              T.tinta,
              { ...guia, grosor: 1, trazo: [2, 3] },
            ),
            puntos('pf', [[c.f, y]], T.tinta, {
              ...{ radio: 7, drag: true, sobreCurva: true, nombre: 'frecuencia marcada', leyenda: false },
            }),
          ]
        : []),
    ],
    vista: { x0: -0.04 * hasta, x1: hasta, y0: -0.08 * alto, y1: alto },
    opcionesPlano: { xlab: 'f (Hz)', ylab },
  };
}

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
  return {
    ...(R === 0 && {
      aviso: 'Sin resistencia la corriente no tiene límite en f₀: ningún circuito real llega a eso.',
    }),
    resultados: fichas(caso, s),
    pasos: pasos(caso, s),
    nota: 'Así se sintoniza una radio: se cambia C hasta que f₀ coincide con la emisora, y las demás, fuera de la banda, apenas dan corriente.',
    ...dibuja(caso, lab.val('g4'), lab.val('mas4') !== '0', coloresCircuito()),
  };
}
