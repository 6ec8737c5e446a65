/*
 * Builds the worked explanation of each op-amp circuit: result chips, TeX steps with the numbers
 * filled in, and sometimes a closing note. The caller picks a function from MONTAJES by the
 * circuit's key and hands it one Datos. No state is kept, so a result depends on its argument
 * alone. The formulas describe the ideal circuit; clipping at the rails and the limits of a real
 * amplifier are not applied to the values here. The two integrator variants share one entry, which
 * chooses between two step builders.
 */
import { type ClaveOpAmp, OpAmp, type PiezasOpAmp } from '../../math/circuito/opamp';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab } from '../../regions/lab';
import { si, siTex } from '../comun';

/**
 * Read once while the module loads, so LabRegion must already be initialised by then, and cifTex
 * is called without its class as `this`.
 */
const { cifTex } = LabRegion;

/** What a circuit is told with: its parts, its amplifier, and the input. */
export interface Datos {
  /**
   * Only the parts that the chosen circuit uses are filled in, hence the `!` and the defaults in
   * the functions below.
   */
  p: PiezasOpAmp;
  /**
   * One positive number for both rails: the output stays between −Vsat and +Vsat.
   */
  Vsat: number;
  /**
   * The caller passes 0 for the circuits that have no reference.
   */
  Vref: number;
  /** The amplitude of the input, its frequency (0: constant) and what is added to it. */
  A: number;
  /**
   * Steps about amplitude or half periods are left out when this or A is 0, which also keeps 1/f
   * from dividing by zero.
   */
  f: number;
  off: number;
  /** The second input. */
  v2: number;
}

/**
 * A `nota` inside a step explains that step; the one here belongs to the whole circuit and may be
 * missing.
 */
interface Cuenta {
  fichas: ChipLab[];
  pasos: PasoLab[];
  nota?: string;
}

/**
 * Accepts undefined because the parts are optional fields; a missing one is written as 0 Ω instead
 * of throwing.
 */
const ohm = (x: number | undefined): string => siTex(x ?? 0, 'Ω');
const V = (x: number): string => siTex(x, 'V');

/**
 * Shared by the circuits with negative feedback. The comparator and the Schmitt trigger must not
 * use it, since their inputs are not brought to the same voltage.
 */
const REGLAS =
  'Con realimentación negativa la salida se mueve hasta que las dos entradas están a la misma tensión, y por ellas no entra corriente.';

/**
 * G carries the sign of the inversion, while the note about the amplitude uses its absolute value.
 * With R1 = 1 kΩ, R2 = 10 kΩ and A = 0.5 V, G is −10 and the note asks 5 V of the output.
 */
function inversor({ p, A }: Datos): Cuenta {
  // Both resistors must be present: the `!` only quiets the type checker, and a missing one would
  // turn G into NaN.
  const G = -p.R2! / p.R1!;
  return {
    fichas: [{ rot: 'ganancia', tex: `G = -\\frac{R_2}{R_1} = ${cifTex(G, 4)}`, clase: 'ok' }],
    pasos: [
      { tex: 'v_- = v_+ = 0', nota: `${REGLAS} Como v₊ está a tierra, v₋ es una «tierra virtual».` },
      {
        tex: '\\frac{v_{\\text{ent}} - 0}{R_1} = \\frac{0 - v_o}{R_2}',
        nota: 'Toda la corriente que llega por R₁ sigue por R₂.',
      },
      {
        tex: `v_o = -\\frac{R_2}{R_1}\\,v_{\\text{ent}} = -\\frac{${ohm(p.R2)}}{${ohm(p.R1)}}\\,v_{\\text{ent}} = ${cifTex(G, 4)}\\,v_{\\text{ent}}`,
        nota: A ? `Con ${si(A, 'V')} de amplitud pide ${si(Math.abs(G * A), 'V')} a la salida, del revés.` : undefined,
      },
    ],
  };
}

/**
 * The 1 comes from the input itself, so with positive resistors the gain cannot fall below 1, and
 * the note needs no absolute value. R1 = 1 kΩ and R2 = 9 kΩ give G = 10.
 */
function noinversor({ p, A }: Datos): Cuenta {
  const G = 1 + p.R2! / p.R1!;
  return {
    fichas: [{ rot: 'ganancia', tex: `G = 1 + \\frac{R_2}{R_1} = ${cifTex(G, 4)}`, clase: 'ok' }],
    pasos: [
      { tex: 'v_- = v_+ = v_{\\text{ent}}', nota: REGLAS },
      {
        tex: 'v_- = v_o\\,\\frac{R_1}{R_1 + R_2}',
        nota: 'R₂ y R₁ son un divisor de tensión: a v₋ le llega solo una parte de la salida.',
      },
      {
        tex: `v_o = \\left(1 + \\frac{R_2}{R_1}\\right) v_{\\text{ent}} = \\left(1 + \\frac{${ohm(p.R2)}}{${ohm(p.R1)}}\\right) v_{\\text{ent}} = ${cifTex(G, 4)}\\,v_{\\text{ent}}`,
        nota: A ? `Con ${si(A, 'V')} de amplitud pide ${si(G * A, 'V')} a la salida.` : undefined,
      },
    ],
  };
}

/**
 * Needs no data, because the gain is 1 whatever the parts; a function with fewer parameters still
 * fits the type of the table.
 */
const seguidor = (): Cuenta => ({
  fichas: [{ rot: 'ganancia', tex: 'G = 1', clase: 'ok' }],
  pasos: [{ tex: 'v_o = v_- = v_+ = v_{\\text{ent}}', nota: REGLAS }],
  nota: 'Copia la tensión sin pedir corriente: se pone entre un sensor débil y lo que lo va a leer, para no cargarlo.',
});

/**
 * v₂ is put in as a number and v₁ stays a symbol, so the last formula is a gain times v₁ plus a
 * fixed shift.
 */
function sumador({ p, v2 }: Datos): Cuenta {
  // Kept as positive sizes, with the minus added where each is written. For Rf = 10 kΩ, R2 = 5 kΩ
  // and v₂ = −1.5 V, G2 is 2 and −G2·v₂ is +3 V, so the formula ends in "+ 3 V"; the sign is
  // chosen apart from the absolute value to avoid "+ −".
  const [G1, G2] = [p.Rf! / p.R1!, p.Rf! / p.R2!];
  return {
    fichas: [
      { rot: 'ganancia de v₁', tex: `-\\frac{R_f}{R_1} = ${cifTex(-G1, 4)}`, clase: 'ok' },
      { rot: 'ganancia de v₂', tex: `-\\frac{R_f}{R_2} = ${cifTex(-G2, 4)}`, clase: 'ok' },
    ],
    pasos: [
      { tex: 'v_- = v_+ = 0', nota: `${REGLAS} v₋ es una «tierra virtual»: las entradas no se estorban.` },
      {
        tex: '\\frac{v_1}{R_1} + \\frac{v_2}{R_2} = -\\frac{v_o}{R_f}',
        nota: 'Las corrientes de las dos entradas se juntan y siguen por R_f.',
      },
      {
        tex: `v_o = -R_f\\left(\\frac{v_1}{R_1} + \\frac{v_2}{R_2}\\right) = -\\left(${cifTex(G1, 4)}\\,v_1 + ${cifTex(G2, 4)} \\cdot ${TexFmt.par(V(v2))}\\right) = ${cifTex(-G1, 4)}\\,v_1 ${-G2 * v2 < 0 ? '-' : '+'} ${V(Math.abs(G2 * v2))}`,
      },
    ],
  };
}

/**
 * One ratio serves both inputs because the divider at v₊ is built from the same R1 and R2. With 1
 * kΩ and 10 kΩ, v₂ is scaled by 10/11 and then by 1 + 10 = 11, which is again 10, the size of the
 * gain for v₁. So v₁ = 0.1 V and v₂ = 0.3 V give 2 V.
 */
function restador({ p, v2 }: Datos): Cuenta {
  const G = p.R2! / p.R1!;
  return {
    fichas: [{ rot: 'ganancia de la diferencia', tex: `\\frac{R_2}{R_1} = ${cifTex(G, 4)}`, clase: 'ok' }],
    pasos: [
      { tex: 'v_+ = v_2\\,\\frac{R_2}{R_1 + R_2}', nota: 'En v₊ hay un divisor de tensión.' },
      { tex: '\\frac{v_1 - v_-}{R_1} = \\frac{v_- - v_o}{R_2},\\quad v_- = v_+', nota: REGLAS },
      {
        tex: `v_o = \\frac{R_2}{R_1}\\,(v_2 - v_1) = ${cifTex(G, 4)} \\cdot (${V(v2)} - v_1)`,
        nota: 'Lo que las dos entradas tienen en común desaparece: así se mide una señal pequeña entre dos cables con ruido.',
      },
    ],
  };
}

/** The capacitor alone: the output is the input's area. */
function pasosIntegra({ p, A, f }: Datos): PasoLab[] {
  // The last step holds for a square wave, which keeps the slope A/(RC) during half a period,
  // 1/(2f). With R = 10 kΩ and C = 100 nF, RC is 1 ms; A = 1 V at 500 Hz then moves the output 1
  // V.
  const { R = 1, C = 1 } = p;
  return [
    {
      tex: '\\frac{v_{\\text{ent}}}{R} = -C\\,\\frac{\\mathrm{d}v_o}{\\mathrm{d}t}',
      nota: `${REGLAS} La corriente de R va entera a cargar C.`,
    },
    {
      tex: `v_o(t) = -\\frac{1}{RC}\\int_0^t v_{\\text{ent}}\\,\\mathrm{d}t,\\quad \\frac{1}{RC} = \\frac{1}{${ohm(R)} \\cdot ${siTex(C, 'F')}} = ${cifTex(1 / (R * C), 4)}\\ \\mathrm{s}^{-1}`,
    },
    ...(A && f
      ? [
          {
            tex: `\\Delta v = \\frac{A}{RC}\\cdot\\frac{T}{2} = ${siTex(A / (R * C * 2 * f), 'V')}`,
            nota: 'Lo que sube o baja la salida en medio periodo de una señal cuadrada.',
          },
        ]
      : []),
  ];
}

/** With R_f beside the capacitor the output runs after −R_f/R times the input. */
function pasosConRf({ p, A, f }: Datos): PasoLab[] {
  // The swing is computed with tanh(1/(4·f·Rf·C)), which equals the fraction of exponentials shown
  // in the formula. With R = 10 kΩ, Rf = 100 kΩ, C = 100 nF, A = 1 V and 500 Hz it is
  // 20·tanh(0.05) ≈ 0.999 V, close to the 1 V found without R_f.
  const { R = 1, C = 1, Rf = 1 } = p;
  // The part of the old voltage that remains after half a period; it appears twice in the
  // fraction, so both places take it from here.
  const queda = 'e^{-T/(2R_fC)}';
  return [
    {
      tex: '\\frac{v_{\\text{ent}}}{R} = -C\\,\\frac{\\mathrm{d}v_o}{\\mathrm{d}t} - \\frac{v_o}{R_f}',
      nota: `${REGLAS} La corriente de R se reparte entre C y R_f.`,
    },
    {
      tex: `R_fC\\,\\frac{\\mathrm{d}v_o}{\\mathrm{d}t} + v_o = -\\frac{R_f}{R}\\,v_{\\text{ent}},\\quad R_fC = ${ohm(Rf)} \\cdot ${siTex(C, 'F')} = ${siTex(Rf * C, 's')}`,
      nota: 'Si la entrada cambia mucho más deprisa que R_f·C, v_o apenas cuenta a la izquierda: integra. Si cambia mucho más despacio, solo amplifica.',
    },
    ...(A && f
      ? [
          {
            tex: `\\Delta v = 2A\\,\\frac{R_f}{R}\\cdot\\frac{1 - ${queda}}{1 + ${queda}} = ${siTex(((2 * A * Rf) / R) * Math.tanh(1 / (4 * f * Rf * C)), 'V')}`,
            nota: 'Lo que sube o baja la salida en medio periodo de una señal cuadrada, cuando ya se repite.',
          },
        ]
      : []),
  ];
}

function integrador(d: Datos): Cuenta {
  // No R_f is represented by infinity, which is also what the caller stores when that field is
  // left empty.
  const { R = 1, C = 1, Rf = Number.POSITIVE_INFINITY } = d.p;
  // Decides chips, steps and note together. Without the check an infinite Rf would reach the chips
  // as an infinite gain and a corner frequency of 0. When finite, the note's limit is the input
  // whose amplified value equals Vsat: 12 V with R = 10 kΩ and Rf = 100 kΩ gives 1.2 V.
  const con = Number.isFinite(Rf);
  return {
    fichas: [
      {
        rot: `con 1 V de entrada la salida ${con ? 'empieza bajando' : 'baja'}`,
        pide: 'con 1 V de entrada la salida cambia',
        txt: `${si(1 / (R * C), 'V')} cada segundo`,
        clase: 'ok',
      },
      { rot: 'constante RC', tex: siTex(R * C, 's') },
      ...(con
        ? [
            { rot: 'ganancia en continua', tex: `-\\frac{R_f}{R} = ${cifTex(-Rf / R, 4)}` },
            { rot: 'integra por encima de', tex: siTex(1 / (2 * Math.PI * Rf * C), 'Hz') },
          ]
        : []),
    ],
    pasos: con ? pasosConRf(d) : pasosIntegra(d),
    nota: con
      ? `R_f descarga el condensador poco a poco: la salida se centra sola, y una entrada continua ya no la lleva al riel mientras no pase de ${si((d.Vsat * R) / Rf, 'V')}.`
      : 'El condensador empieza vacío, y por eso la salida no queda centrada. Cualquier tensión continua a la entrada, por pequeña que sea, acaba llevándola al riel: en la práctica se pone R_f.',
  };
}

function derivador({ p, A, f }: Datos): Cuenta {
  const { R = 1, C = 1, Rs = 1 } = p;
  // Time constant of the input branch; it sets both the corner frequency and how rounded the edges
  // of the output are.
  const tau = Rs * C;
  // A triangle climbs 2A in half a period, a slope of 4Af, and the output tends to RC times that.
  // A = 1 V, 250 Hz and RC = 1 ms give 1 V; if tau is also 1 ms, each side ends before getting
  // there, at tanh(1) ≈ 0.76 V.
  const final = 4 * A * f * R * C;
  return {
    fichas: [
      { rot: 'constante RC', tex: siTex(R * C, 's'), clase: 'ok' },
      {
        rot: 'deriva por debajo de',
        tex: siTex(1 / (2 * Math.PI * tau), 'Hz'),
        title: 'más arriba R_s manda, y solo amplifica: −R/R_s',
      },
    ],
    pasos: [
      {
        tex: 'v_{\\text{ent}} = R_s\\,i + \\frac{1}{C}\\int i\\,\\mathrm{d}t,\\quad i = -\\frac{v_o}{R}',
        nota: `${REGLAS} La corriente que pasa por R_s y C sigue por R.`,
      },
      {
        tex: `v_o + R_sC\\,\\frac{\\mathrm{d}v_o}{\\mathrm{d}t} = -RC\\,\\frac{\\mathrm{d}v_{\\text{ent}}}{\\mathrm{d}t},\\quad RC = ${ohm(R)} \\cdot ${siTex(C, 'F')} = ${siTex(R * C, 's')}`,
        nota: `Se deriva y se multiplica por −RC. Si la entrada cambia mucho más despacio que R_s·C = ${si(tau, 's')}, ese término no cuenta, y la salida es la derivada.`,
      },
      ...(A && f
        ? [
            {
              tex: `\\text{triángulo: } \\left|\\frac{\\mathrm{d}v_{\\text{ent}}}{\\mathrm{d}t}\\right| = 4Af = ${siTex(4 * A * f, 'V/s')} \\;\\Rightarrow\\; |v_o| \\to 4Af\\,RC = ${siTex(final, 'V')}`,
              nota: `Una recta tiene siempre la misma pendiente: de un triángulo sale una cuadrada, con las esquinas redondeadas por R_s. En cada lado del triángulo llega a ${si(final * Math.tanh(1 / (4 * f * tau)), 'V')}.`,
            },
          ]
        : []),
    ],
    nota: 'Un derivador amplifica sobre todo lo rápido, y con ello el ruido: R_s le pone un límite.',
  };
}

/**
 * Uses no parts: only the reference and the rails decide. An input exactly equal to V_ref belongs
 * to neither case of the formula.
 */
const comparador = ({ Vref, Vsat }: Datos): Cuenta => ({
  fichas: [{ rot: 'cambia cuando la entrada pasa por', tex: `V_{\\text{ref}} = ${V(Vref)}`, clase: 'ok' }],
  pasos: [
    {
      tex: `v_o = \\begin{cases} +V_{\\text{sat}} = ${V(Vsat)} & v_{\\text{ent}} > V_{\\text{ref}} \\\\ -V_{\\text{sat}} = ${V(-Vsat)} & v_{\\text{ent}} < V_{\\text{ref}} \\end{cases}`,
      nota: 'Sin realimentación la ganancia es enorme: la menor diferencia lleva la salida a un riel.',
    },
  ],
  nota: 'Con ruido en la entrada la salida salta muchas veces al pasar por V_ref. El disparador de Schmitt lo evita con dos umbrales.',
});

function schmitt({ p, Vsat, Vref }: Datos): Cuenta {
  // The numbers come from here but the formulas shown beside them are written below, so the two
  // have to be changed together.
  const u = OpAmp.umbrales(p, Vsat, Vref);
  // Only the sign of V_sat differs between the thresholds, so V_ref moves both equally. For R1 = 1
  // kΩ, R2 = 9 kΩ, V_sat = 10 V and V_ref = 2 V the formula gives 2.8 V and 0.8 V, 2 V apart.
  const fraccion = (signo: string): string => `\\frac{${signo}V_{\\text{sat}} R_1 + V_{\\text{ref}} R_2}{R_1 + R_2}`;
  return {
    fichas: [
      { rot: 'umbral alto', tex: V(u.alto), clase: 'ok' },
      { rot: 'umbral bajo', tex: V(u.bajo), clase: 'ok' },
      {
        rot: 'histéresis',
        tex: V(u.ancho),
        title: 'la distancia entre los dos umbrales: el ruido menor que ella no cuenta',
      },
    ],
    pasos: [
      {
        tex: 'v_+ = \\frac{v_o R_1 + V_{\\text{ref}} R_2}{R_1 + R_2}',
        nota: 'La realimentación va a la entrada +: no equilibra, empuja. El umbral depende de dónde está la salida.',
      },
      {
        tex: `V_{\\text{alto}} = ${fraccion('')} = ${V(u.alto)}`,
        nota: 'Con la salida arriba: hasta que la entrada lo pasa no baja.',
      },
      {
        tex: `V_{\\text{bajo}} = ${fraccion('-')} = ${V(u.bajo)}`,
        nota: 'Con la salida abajo: hasta que la entrada cae por debajo no sube.',
      },
    ],
  };
}

/** What each circuit does, in numbers and step by step. */
export const MONTAJES: Readonly<Record<ClaveOpAmp, (d: Datos) => Cuenta>> = {
  ...{ seguidor, inversor, noinversor, sumador, restador },
  ...{ integrador, derivador, comparador, schmitt },
};
