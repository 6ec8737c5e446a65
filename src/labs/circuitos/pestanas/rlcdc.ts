/*
 * Follows a capacitor that charges or discharges through a coil and a resistor after a direct
 * source is connected or removed. `lee` gathers the values, the damping regime and the time window
 * in a `Caso`, whose function `en` gives the whole state at a time. Curves, chips, animation and
 * readings all ask that function, so they cannot drift apart. `rlcdc` gets the clock position from
 * the lab first, because the chips show the state at that instant.
 */
import { Circuitos, type EstadoDC, type Regimen } from '../../../math/circuito/regimen';
import type { ChipLab, PasoLab, ResultadoLab } from '../../../regions/lab';
import { LabRegion } from '../../../regions/lab';
import { type ColoresCircuito, coloresCircuito, comparadasTex, linea, SIN_EJES, si, siTex } from '../../comun';
import type { CircuitosLab } from '..';
import { anima, transitorio } from '../animacion';
import { componentes } from '../componentes';
import { esquemaSerie, VISTA_SERIE } from '../dibujo/serie';
import { type CurvaTiempo, graficaTiempo } from '../dibujo/tiempo';
import { limpiaRes } from '../limpia';

const { cif, cifTex } = LabRegion;

interface Caso {
  carga: boolean;
  V: number;
  R: number;
  L: number;
  C: number;
  p: Regimen;
  /**
   * Length of the time window in seconds, used by the graph, the clock and the energy still left
   * at its end.
   */
  tFin: number;
  /**
   * Whether the transient fits in the window, as `Circuitos.ventana` reports; if not, a chip tells
   * how much energy remains.
   */
  completa: boolean;
  /**
   * State of the circuit t seconds after the start, computed afresh at each call.
   */
  en(t: number): EstadoDC;
}

/**
 * Any value of `acc2` other than 'descargar' means charging.
 */
function lee(lab: CircuitosLab): Caso {
  const carga = lab.val('acc2') !== 'descargar';
  const { V, R, L, C } = componentes(lab, 2, ['V', 'R', 'L', 'C']);
  // Charging is a source of V with an empty capacitor; discharging is no source and a capacitor
  // that holds q0 = C·V. With 10 V and 1 µF that is 10 µC. One solver serves both, and the initial
  // current is 0 either way.
  const [fuente, q0] = carga ? [V, 0] : [0, C * V];
  const en = (t: number) => Circuitos.rlcDC(R, L, C, fuente, q0, 0, t);
  const { t: tFin, completa } = Circuitos.ventana('rlc', R, L, C);
  return { carga, V, R, L, C, p: en(0).p, tFin, completa, en };
}

const REGIMENES: Readonly<Record<Regimen['tipo'], string>> = {
  libre: 'sin amortiguar: oscila para siempre',
  sub: 'subamortiguado: oscila y se apaga',
  critico: 'crítico: llega lo antes posible sin oscilar',
  sobre: 'sobreamortiguado: llega despacio, sin oscilar',
};

/**
 * Returns functions of time and not samples, so the graph decides where to evaluate them. An
 * unknown choice falls to the capacitor voltage.
 */
function curvas(
  { en, V, carga, p, tFin }: Caso,
  cual: string,
  T: ColoresCircuito,
): { lista: CurvaTiempo[]; ylab: string } {
  // Shared by the view of all voltages and by the default one.
  const VC: CurvaTiempo = { id: 'gC', nombre: 'V_C', color: T.C, f: (t) => en(t).VC, grosor: 2.4 };
  switch (cual) {
    case 'corriente':
      return {
        lista: [{ id: 'gi', nombre: 'corriente i', color: T.I, f: (t) => en(t).i, grosor: 2.4 }],
        ylab: 'i (A)',
      };
    case 'energia':
      return {
        lista: [
          { id: 'gUC', nombre: 'energía en C', color: T.C, f: (t) => en(t).UC },
          { id: 'gUL', nombre: 'energía en L', color: T.L, f: (t) => en(t).UL },
          { id: 'gWR', nombre: 'calor en R', color: T.R, f: (t) => en(t).WR },
          { id: 'gWf', nombre: 'dada por la fuente', color: T.V, f: (t) => en(t).Wf, grosor: 1.6, trazo: [6, 4] },
        ],
        ylab: 'energía (J)',
      };
    case 'todas':
      return {
        lista: [
          { id: 'gR', nombre: 'V_R', color: T.R, f: (t) => en(t).VR },
          { id: 'gL', nombre: 'V_L', color: T.L, f: (t) => en(t).VL },
          VC,
        ],
        ylab: 'tensión (V)',
      };
    default: {
      // the two curves between which it swings
      const final = carga ? V : 0;
      // Peak size of cos + (α/ω_d)·sin, which is ω₀/ω_d. With α = 600 and ω₀ = 1000, ω_d is 800
      // and the envelope starts at 1.25·V from the final value. Other regimes have no envelope and
      // get 0.
      const talla = p.tipo === 'sub' ? Math.abs(V) * (p.w0 / p.wd) : 0;
      // The sign picks the upper or the lower curve. The upper one alone has a name, since one
      // legend entry is enough for the pair.
      const borde = (signo: 1 | -1): CurvaTiempo => ({
        id: signo > 0 ? 'ev1' : 'ev2',
        nombre: signo > 0 ? 'envolvente' : '',
        color: T.suave,
        f: (t) => final + signo * talla * Math.exp(-p.alfa * t),
        grosor: 1.2,
        trazo: [4, 4],
      });
      // Near the critical case ω_d tends to 0 and the envelope would start far off the graph, so
      // it is dropped from ω₀/ω_d = 2 on. It is also dropped when it would shrink by less than
      // about 2 % in the window and look like two flat lines.
      const conEnvolvente = talla > 0 && talla < 2 * Math.abs(V) && p.alfa * tFin > 0.02;
      return { lista: [...(conEnvolvente ? [borde(1), borde(-1)] : []), VC], ylab: 'V_C (V)' };
    }
  }
}

/** How far above its final value the capacitor gets, as a share. */
const sobrepico = (p: Regimen): number => (p.tipo === 'sub' ? Math.exp((-p.alfa * Math.PI) / p.wd) : 0);

/**
 * The chips for regime, resistance and frequencies depend on the circuit alone; the one headed
 * with t changes as the clock runs. The maximum voltage appears when charging with oscillation:
 * V·(1 + overshoot), which is 2V without resistance, and 1.095·V for α = 600 and ω_d = 800.
 */
function fichas(c: Caso, t: number): ChipLab[] {
  const { p, carga, V, R, L, C, tFin, completa } = c;
  // R = 0 cannot serve as the impedance scale for the cleaning, so √(L/C) takes its place.
  const ahora = limpiaRes(c.en(t), V, R || Math.sqrt(L / C));
  const Rc = 2 * Math.sqrt(L / C);
  const oscila = p.tipo === 'sub' || p.tipo === 'libre';
  // Energy goes with the square of the amplitude, hence the 2: if α·tFin is 1, e⁻² leaves 13.5 %.
  const queda = Math.exp(-2 * p.alfa * tFin);
  return [
    { rot: 'régimen', txt: REGIMENES[p.tipo], clase: 'ok ancho' },
    { rot: 'resistencia crítica', tex: `R_c = 2\\sqrt{L/C} = ${siTex(Rc, 'Ω')}` },
    { rot: 'amortiguamiento', tex: `\\alpha = \\frac{R}{2L} = ${cifTex(p.alfa, 4)}\\ \\mathrm{s}^{-1}` },
    { rot: 'frecuencia propia', tex: `\\omega_0 = \\frac{1}{\\sqrt{LC}} = ${cifTex(p.w0, 4)}\\ \\mathrm{rad/s}` },
    ...(oscila
      ? [
          {
            rot: 'periodo de la oscilación',
            tex: `T = \\frac{2\\pi}{${p.tipo === 'libre' ? '\\omega_0' : '\\omega_d'}} = ${siTex((2 * Math.PI) / p.wd, 's')}`,
          },
        ]
      : []),
    ...(carga && p.tipo !== 'critico' && p.tipo !== 'sobre'
      ? [
          {
            rot: 'V_C máxima',
            tex: siTex(V * (1 + (p.tipo === 'libre' ? 1 : sobrepico(p))), 'V'),
            title: 'la primera vez, el condensador se pasa: la corriente de la bobina sigue empujando carga',
          },
        ]
      : []),
    {
      rot: `en t = ${si(t, 's', 3)}`,
      tex: `V_C = ${siTex(ahora.VC, 'V')},\\quad i = ${siTex(ahora.i, 'A')}`,
      // it changes with the time, and must not move the others
      clase: 'ancho',
    },
    ...(completa || p.tipo === 'libre'
      ? []
      : [
          {
            rot: 'al final de la gráfica',
            txt: `queda el ${cif(100 * queda, 3)} % de la energía de la oscilación`,
            clase: 'warn',
          },
        ]),
    ...(p.tipo === 'libre' ? [{ rot: 'energía', txt: 'sin resistencia no se pierde: va y viene entre L y C' }] : []),
  ];
}

/**
 * How α compares with ω₀ in each regime, for the formula in `pasos`; without resistance α is 0, so
 * it is also below.
 */
const SIGNO = { libre: '<', sub: '<', critico: '=', sobre: '>' } as const;

/**
 * Writes V_C(t) twice, in symbols and in numbers. Each regime supplies a form that is 1 at t = 0
 * and stands for what remains to be done: `con` and `numeros` wrap it as V·[1 − form] when
 * charging and V·form when discharging.
 */
function solucion({ p, carga, V, R, L, C }: Caso): PasoLab {
  const [a, w0] = [cifTex(p.alfa, 4), cifTex(p.w0, 4)];
  const v = siTex(V, 'V');
  const con = (forma: string): string => (carga ? `V_C(t) = V\\left[1 - ${forma}\\right]` : `V_C(t) = V\\,${forma}`);
  const numeros = (forma: string): string => (carga ? `${v}\\left[1 - ${forma}\\right]` : `${v}\\,${forma}`);
  switch (p.tipo) {
    case 'libre':
      return {
        tex: `${con('\\cos\\omega_0 t')} = ${numeros(`\\cos(${w0}\\,t)`)}`,
        nota: 'Sin resistencia la carga va y viene para siempre, como un muelle sin rozamiento.',
      };
    case 'sub': {
      // k is the weight of the sine; it makes the current start from 0.
      const [wd, k] = [cifTex(p.wd, 4), cifTex(p.alfa / p.wd, 4)];
      return {
        tex: `${con('e^{-\\alpha t}\\left(\\cos\\omega_d t + \\frac{\\alpha}{\\omega_d}\\operatorname{sen}\\omega_d t\\right)')} = ${numeros(`e^{-${a}\\,t}\\left(\\cos(${wd}\\,t) + ${k}\\operatorname{sen}(${wd}\\,t)\\right)`)}`,
        nota: 'Oscila con ω_d y se apaga con e^{−αt}: la resistencia se lleva en cada vuelta la misma fracción de la energía.',
      };
    }
    case 'critico':
      return {
        tex: `${con('(1 + \\alpha t)\\,e^{-\\alpha t}')} = ${numeros(`(1 + ${a}\\,t)\\,e^{-${a}\\,t}`)}`,
        nota: 'La menor resistencia con la que ya no oscila: así llega antes.',
      };
    case 'sobre': {
      const rapida = p.alfa + p.beta;
      // The two rates multiply to ω₀², so the slow one is found by dividing. Subtracting α − β
      // would lose its digits when damping is strong. With α = 5 and ω₀ = 3, β is 4, the fast rate
      // is 9 and the slow one 9/9 = 1.
      const lenta = (p.w0 * p.w0) / rapida;
      const [s1, s2] = [cifTex(lenta, 4), cifTex(rapida, 4)];
      // The slow exponential takes the fast rate as its weight, and the other way round. For rates
      // 9 and 1 they are 1.125 and 0.125, whose difference is the 1 needed at t = 0.
      const [k1, k2] = [rapida, lenta].map((s) => cifTex(s / (rapida - lenta), 4));
      return {
        tex: `${con('\\frac{s_2\\,e^{-s_1 t} - s_1\\,e^{-s_2 t}}{s_2 - s_1}')} = ${numeros(`\\left(${k1}\\,e^{-${s1}\\,t} - ${k2}\\,e^{-${s2}\\,t}\\right)`)}`,
        nota: `Dos exponenciales, s₁ = α − β y s₂ = α + β con β = √(α² − ω₀²). Manda la lenta, de ${si(1 / lenta, 's', 3)}: por eso tarda (${R > 100 * Math.sqrt(L / C) ? 'casi como un RC' : 'y tarda más cuanta más R'}).`,
      };
    }
  }
}

const pasos = (c: Caso): PasoLab[] => {
  const { p, R, L, C } = c;
  // Outside the critical case the two are formatted as a pair, because the formula puts < or >
  // between them; in the critical case the sign is = and each is rounded on its own.
  const [a, w0] = p.tipo === 'critico' ? [cifTex(p.alfa, 4), cifTex(p.w0, 4)] : comparadasTex(p.alfa, p.w0, 4);
  return [
    {
      tex: `L\\,\\frac{\\mathrm{d}^2q}{\\mathrm{d}t^2} + R\\,\\frac{\\mathrm{d}q}{\\mathrm{d}t} + \\frac{q}{C} = ${c.carga ? 'V' : '0'}`,
      nota: 'Las tres caídas suman la tensión de la fuente (Kirchhoff). Es la ecuación de una masa con muelle y rozamiento: L es la masa, R el rozamiento y 1/C el muelle.',
    },
    {
      tex: `\\alpha = \\frac{R}{2L} = \\frac{${siTex(R, 'Ω')}}{2 \\cdot ${siTex(L, 'H')}} = ${a}\\ \\mathrm{s}^{-1} \\;${SIGNO[p.tipo]}\\; \\omega_0 = \\frac{1}{\\sqrt{LC}} = \\frac{1}{\\sqrt{${siTex(L, 'H')} \\cdot ${siTex(C, 'F')}}} = ${w0}\\ \\mathrm{s}^{-1}`,
      nota: 'Si α < ω₀ oscila; si α = ω₀ es el caso crítico; si α > ω₀ no llega a oscilar. Es lo mismo que comparar R con R_c = 2√(L/C).',
    },
    ...(p.tipo === 'sub'
      ? [{ tex: `\\omega_d = \\sqrt{\\omega_0^2 - \\alpha^2} = ${cifTex(p.wd, 4)}\\ \\mathrm{rad/s}` }]
      : []),
    solucion(c),
  ];
};

/** Coil, resistor and capacitor in series: a charge that swings, or creeps, to its place. */
export function rlcdc(lab: CircuitosLab): ResultadoLab {
  const T = coloresCircuito();
  const caso = lee(lab);
  const { carga, V, R, L, C, tFin, en } = caso;
  const compas = transitorio(tFin);
  // The list identifies the motion by everything that changes it: mode and the four values. The
  // choice of graph is left out because it does not alter the circuit.
  const a = lab.sigue(['rlcdc', carga, V, R, L, C], compas);

  const esquema = esquemaSerie(
    { R: true, L: true, C: true, ...(carga && { fuente: 'pila', interruptor: 'cerrado' }) },
    T,
    { fuente: `V = ${si(V, 'V')}`, R: `R = ${si(R, 'Ω')}`, L: `L = ${si(L, 'H')}`, C: `C = ${si(C, 'F')}` },
  );
  // The current can pass neither |V|/R nor |V|/√(L/C), so the larger impedance gives the tighter
  // limit, used as the reference for the animation. With 10 V, R = 50 Ω and √(L/C) = 100 Ω it is
  // 0.1 A.
  const impedancia = Math.max(R, Math.sqrt(L / C));
  const qMax = Math.abs(C * V);
  const anim = anima({
    esquema,
    compas,
    iRef: Math.max(1e-30, Math.abs(V) / impedancia),
    // Charge that has passed since the start: it begins at 0 in both modes and is negative while
    // discharging.
    carga: (t) => en(t).q - en(0).q,
    lecturas: (t) => {
      const o = limpiaRes(en(t), V, impedancia);
      // Signs drawn on the plates: four for a charge of C·V, and at most six when it overshoots. A
      // source of 0 V gives none, which also avoids dividing by 0. When q is negative the two
      // strings below swap plates.
      const cuantos = qMax ? Math.min(6, Math.round((4 * Math.abs(o.q)) / qMax)) : 0;
      const [mas, menos] = ['+'.repeat(cuantos), '−'.repeat(cuantos)];
      return {
        R: `V_R = ${si(o.VR, 'V', 3)}`,
        L: `V_L = ${si(o.VL, 'V', 3)}`,
        C: `V_C = ${si(o.VC, 'V', 3)}`,
        i: `i = ${si(o.i, 'A', 3)}`,
        ...(o.q < 0 ? { mas: menos, menos: mas } : { mas, menos }),
      };
    },
  });
  // The label does double duty: the dashed line at the final voltage is added below only when
  // `ylab` is exactly 'V_C (V)', so changing that text in `curvas` would remove the line.
  const { lista, ylab } = curvas(caso, lab.val('g2'), T);
  const final = carga ? V : 0;
  return {
    resultados: fichas(caso, compas.en(a).t),
    pasos: pasos(caso),
    anim,
    vista: VISTA_SERIE,
    claveVista: 'rlcdc',
    opcionesPlano: SIN_EJES,
    grafica: graficaTiempo(lista, tFin, ylab, T, compas.enVentana, (v, escala) =>
      ylab === 'V_C (V)' && final !== 0
        ? [
            linea(
              'final',
              [
                [v.x0, escala.y * final],
                [v.x1, escala.y * final],
              ],
              T.suave,
              { grosor: 1, trazo: [2, 3], seleccionable: false, leyenda: false, encuadrar: false },
            ),
          ]
        : [],
    ),
  };
}
