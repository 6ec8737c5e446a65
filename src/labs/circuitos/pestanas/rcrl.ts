/*
 * Shows how a capacitor or a coil charges or discharges through a resistor. lee reduces the fields
 * to a Caso whose en(t) gives the complete state at any instant; curves, chips, animation and the
 * τ guides all sample that same function, so they agree with each other. Discharging is treated as
 * the same circuit with a zero source and a starting charge or current. The animation clock is
 * built from the time window before its position is read, and that position sets the instant shown
 * in the last chip.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { Circuitos, type EstadoDC } from '../../../math/circuito/regimen';
import type { ChipLab, ObjetoPlano, PasoLab, ResultadoLab, Ventana } from '../../../regions/lab';
import { type ColoresCircuito, coloresCircuito, linea, puntos, SIN_EJES, si, siTex, texto } from '../../comun';
import type { CircuitosLab } from '..';
import { anima, transitorio } from '../animacion';
import { componentes } from '../componentes';
import { esquemaSerie, VISTA_SERIE } from '../dibujo/serie';
import { type CurvaTiempo, type Escala, graficaTiempo } from '../dibujo/tiempo';
import { limpiaRes } from '../limpia';

/** When everything has long been over, in time constants. */
const AL_FINAL = 60;

/**
 * V keeps the typed voltage even while discharging, when it describes the starting state and not a
 * connected source.
 */
interface Caso {
  rc: boolean;
  carga: boolean;
  V: number;
  R: number;
  /** The capacitor's, or the coil's. */
  X: number;
  /**
   * In seconds: R·C for the capacitor, L/R for the coil. With 1 kΩ and 100 µF it is 0.1 s.
   */
  tau: number;
  tFin: number;
  en(t: number): EstadoDC;
}

function lee(lab: CircuitosLab): Caso {
  // Any value other than "rl" means a capacitor, and below, any action other than "descargar"
  // means charging.
  const rc = lab.val('circ') !== 'rl';
  const carga = lab.val('acc1') !== 'descargar';
  const { V, R, ...x } = rc
    ? componentes(lab, 1, ['V', 'R', 'C'], 'condensador')
    : componentes(lab, 1, ['V', 'R', 'L'], 'bobina');
  // Only one of the two properties exists, depending on the branch taken above, and its presence
  // tells which component was read.
  const X = 'C' in x ? x.C : x.L;
  const fuente = carga ? V : 0;
  // The starting state differs in kind: a charge for the capacitor, a current for the coil. At 10
  // V, 100 µF starts discharging from 1 mC, and a coil with 1 kΩ starts from 10 mA.
  const empieza = carga ? 0 : rc ? X * V : V / R;
  return {
    ...{ rc, carga, V, R, X },
    tau: rc ? R * X : X / R,
    tFin: Circuitos.ventana(rc ? 'rc' : 'rl', R, X, X).t,
    en: (t) => (rc ? Circuitos.rcDC(R, X, fuente, empieza, t) : Circuitos.rlDC(R, X, fuente, empieza, t)),
  };
}

/**
 * The order of the list matters: the τ guides are drawn for its last curve, so the voltage of the
 * capacitor or coil must stay at the end.
 */
function curvas({ rc, en }: Caso, cual: string, T: ColoresCircuito): { lista: CurvaTiempo[]; ylab: string } {
  if (cual === 'corriente') {
    return { lista: [{ id: 'gi', nombre: 'corriente i', color: T.I, f: (t) => en(t).i, grosor: 2.4 }], ylab: 'i (A)' };
  }
  if (cual === 'energia') {
    return {
      lista: [
        rc
          ? { id: 'gU', nombre: 'energía en C', color: T.C, f: (t) => en(t).UC }
          : { id: 'gU', nombre: 'energía en L', color: T.L, f: (t) => en(t).UL },
        { id: 'gWR', nombre: 'calor en R', color: T.R, f: (t) => en(t).WR },
        { id: 'gWf', nombre: 'dada por la fuente', color: T.V, f: (t) => en(t).Wf, grosor: 1.6, trazo: [6, 4] },
      ],
      ylab: 'energía (J)',
    };
  }
  return {
    lista: [
      { id: 'gR', nombre: 'V_R', color: T.R, f: (t) => en(t).VR },
      rc
        ? { id: 'gX', nombre: 'V_C', color: T.C, f: (t) => en(t).VC, grosor: 2.4 }
        : { id: 'gX', nombre: 'V_L', color: T.L, f: (t) => en(t).VL, grosor: 2.4 },
    ],
    ylab: 'tensión (V)',
  };
}

/** The tangent at the beginning meets the final value at t = τ. */
function deTau(
  { tau, tFin }: Caso,
  { f, color }: CurvaTiempo,
  v: Ventana,
  escala: Escala,
  T: ColoresCircuito,
): ObjetoPlano[] {
  // Sixty time constants leave a factor of e⁻⁶⁰, about 1e-26, so sampling there gives the final
  // value without a separate formula. Times and heights are multiplied by the graph's scales,
  // because the drawing works in scaled units.
  const [y0, yF, yT] = [0, AL_FINAL * tau, tau].map((t) => escala.y * f(t)) as [number, number, number];
  const x = escala.x * tau;
  const guia = { grosor: 1, trazo: [2, 3], seleccionable: false, leyenda: false, encuadrar: false };
  // on the side that the curve leaves free at its end
  const [abajo, arriba] = [v.y0 + 0.05 * (v.y1 - v.y0), v.y1 - 0.05 * (v.y1 - v.y0)];
  // Picks the edge farther from the final value. In a window from 0 to 10 with a curve ending at
  // 10, the distances are 9.5 and −0.5, so the labels go to the bottom.
  const libre = yF - abajo > arriba - yF ? abajo : arriba;
  const rotulo = { align: 'center', leyenda: false, encuadrar: false, dx: 0, dy: 0 } as const;
  const tramo = (a: P2, b: P2): P2[] => [a, b];
  // The tangent needs only two points, because an exponential keeping its initial slope would
  // arrive at its final value after one τ. The 5τ label is held at the right edge if it would fall
  // outside.
  return [
    linea('tang', tramo([0, y0], [x, yF]), T.suave, {
      ...guia,
      nombre: 'tangente en el origen',
      grosor: 1.3,
      trazo: [4, 3],
      seleccionable: true,
    }),
    linea('tauF', tramo([0, yF], [escala.x * tFin, yF]), T.suave, guia),
    linea('tauX', tramo([x, v.y0], [x, v.y1]), T.suave, guia),
    puntos('tauP', [[x, yT]], color, { radio: 4.5, nombre: 'el valor en t = τ', leyenda: false, encuadrar: false }),
    texto('tauT', [x, libre], 'τ', T.tinta, { ...rotulo, size: 13, dx: 9 }),
    texto('tau5', [Math.min(5 * x, escala.x * tFin), libre], '5τ', T.suave, { ...rotulo, size: 11 }),
  ];
}

function fichas(c: Caso, t: number): ChipLab[] {
  const { rc, carga, V, R, tau } = c;
  // The present and the end pass through the same clean-up, with V and R as the reference. For a
  // coil with its source connected, the heat at the end is just the amount after 60τ, not a limit.
  const [ahora, fin] = [t, AL_FINAL * tau].map((cuando) => limpiaRes(c.en(cuando), V, R)) as [EstadoDC, EstadoDC];
  const [i, VC, VL] = [siTex(ahora.i, 'A'), siTex(ahora.VC, 'V'), siTex(ahora.VL, 'V')];
  // Charging 100 µF to 10 V takes CV² = 10 mJ from the source: 5 mJ stays stored and 5 mJ becomes
  // heat. On discharge those stored 5 mJ become heat too.
  const energia: ChipLab = carga
    ? {
        rot: 'energía al terminar',
        tex: `${rc ? `U_C = ${siTex(fin.UC, 'J')}` : `U_L = ${siTex(fin.UL, 'J')}`},\\quad \\text{calor} = ${siTex(fin.WR, 'J')}`,
        title: rc
          ? 'la fuente entrega CV²; la mitad queda en el condensador y la otra mitad se va en calor, sea cual sea R'
          : 'mientras la fuente siga conectada, R sigue calentándose: el calor crece sin parar',
      }
    : {
        rot: 'calor al terminar',
        tex: siTex(fin.WR, 'J'),
        title: `toda la energía que había (${rc ? 'CV²/2' : 'LI²/2'}) acaba en calor`,
      };
  return [
    { rot: 'constante de tiempo τ', tex: `\\tau = ${rc ? 'RC' : 'L/R'} = ${siTex(tau, 's')}`, clase: 'ok' },
    rc ? { rot: 'V_C final', tex: siTex(fin.VC, 'V') } : { rot: 'i final', tex: siTex(fin.i, 'A') },
    { rot: 'en t = τ', txt: carga ? 'el 63,2 % del valor final' : 'queda el 36,8 % del valor inicial' },
    energia,
    {
      rot: `en t = ${si(t, 's', 3)}`,
      tex: rc ? `V_C = ${VC},\\quad i = ${i}` : `i = ${i},\\quad V_L = ${VL}`,
      // it changes with the time, and must not move the others
      clase: 'ancho',
    },
  ];
}

const NOTAS = {
  rc: {
    carga:
      'La corriente es máxima al principio (el condensador vacío no se opone) y se apaga a medida que el condensador se llena: V = V_R + V_C en todo instante.',
    descarga:
      'La corriente es máxima al principio (el condensador está lleno) y se apaga a medida que se vacía: V_R + V_C = 0 en todo instante.',
  },
  rl: {
    carga:
      'La bobina se opone a que la corriente cambie: al conectar, toda la tensión cae en ella (V_L = V) y la corriente arranca de cero.',
    descarga:
      'Al quitar la fuente, la bobina mantiene la corriente que llevaba y la va soltando por R: la energía LI²/2 acaba en calor.',
  },
};

function pasos({ rc, carga, V, R, X, tau }: Caso): PasoLab[] {
  const [v, i, t] = [siTex(V, 'V'), siTex(V / R, 'A'), siTex(tau, 's')];
  const e = `e^{-t/\\tau}`;
  // On discharge the current is negative because it leaves the capacitor, opposite to the charging
  // direction, which keeps V_R + V_C = 0.
  const enRC = carga
    ? `V_C(t) = V\\left(1 - ${e}\\right) = ${v}\\left(1 - ${e}\\right),\\quad i(t) = \\frac{V}{R}\\,${e} = ${i}\\,${e}`
    : `V_C(t) = V\\,${e} = ${v}\\,${e},\\quad i(t) = -\\frac{V}{R}\\,${e} = ${siTex(-V / R, 'A')}\\,${e}`;
  const enRL = carga
    ? `i(t) = \\frac{V}{R}\\left(1 - ${e}\\right) = ${i}\\left(1 - ${e}\\right),\\quad V_L(t) = V\\,${e} = ${v}\\,${e}`
    : `i(t) = \\frac{V}{R}\\,${e} = ${i}\\,${e}`;
  return [
    { tex: rc ? enRC : enRL, nota: NOTAS[rc ? 'rc' : 'rl'][carga ? 'carga' : 'descarga'] },
    rc
      ? {
          tex: `\\tau = RC = ${siTex(R, 'Ω')} \\cdot ${siTex(X, 'F')} = ${t}`,
          nota: 'En una τ se recorre el 63,2 % del camino (1 − e⁻¹); la tangente en el origen corta el valor final justo en t = τ.',
        }
      : { tex: `\\tau = \\frac{L}{R} = \\frac{${siTex(X, 'H')}}{${siTex(R, 'Ω')}} = ${t}` },
  ];
}

/** A capacitor or a coil that fills or empties through a resistor. */
export function rcrl(lab: CircuitosLab): ResultadoLab {
  const T = coloresCircuito();
  const caso = lee(lab);
  const { rc, carga, V, R, X, tFin, en } = caso;
  const compas = transitorio(tFin);
  const a = lab.sigue(['rcrl', rc, carga, V, R, X], compas);

  // Discharging leaves out both the battery and the switch, so the drawing shows a loop with just
  // the resistor and the component.
  const esquema = esquemaSerie(
    { R: true, [rc ? 'C' : 'L']: true, ...(carga && { fuente: 'pila', interruptor: 'cerrado' }) },
    T,
    {
      fuente: `V = ${si(V, 'V')}`,
      R: `R = ${si(R, 'Ω')}`,
      C: `C = ${si(X, 'F')}`,
      L: `L = ${si(X, 'H')}`,
    },
  );
  // The charge of a full capacitor, used to scale the plus and minus signs. The 0 for a coil
  // switches them off and avoids a division by zero.
  const lleno = rc ? X * V : 0;
  // The reference current is the largest of the initial, final and V/R magnitudes, since a current
  // may start or end at zero. The tiny minimum keeps it positive when V is 0.
  const anim = anima({
    esquema,
    compas,
    iRef: Math.max(1e-30, ...[en(0).i, en(tFin).i, V / R].map(Math.abs)),
    // Measured from the start, so the displacement begins at zero even when the capacitor starts
    // full.
    carga: (t) => en(t).q - en(0).q,
    lecturas: (t) => {
      const o = limpiaRes(en(t), V, R);
      // Up to four signs for a full capacitor: at half charge 4·0.5 gives two. The count ignores
      // polarity, so a negative V swaps the two rows further down.
      const signos = lleno ? Math.round((4 * Math.abs(o.q)) / Math.abs(lleno)) : 0;
      const [mas, menos] = ['+'.repeat(signos), '−'.repeat(signos)];
      return {
        R: `V_R = ${si(o.VR, 'V', 3)}`,
        C: `V_C = ${si(o.VC, 'V', 3)}`,
        L: `V_L = ${si(o.VL, 'V', 3)}`,
        i: `i = ${si(o.i, 'A', 3)}`,
        ...(V < 0 ? { mas: menos, menos: mas } : { mas, menos }),
      };
    },
  });
  const cual = lab.val('g1');
  const { lista, ylab } = curvas(caso, cual, T);
  // The energy curves get no τ guides, because they do not follow the single exponential that the
  // tangent relies on.
  const conTau = lab.val('tau') !== '0' && cual !== 'energia';
  // a capacitor that is full stops the current; a coil lets it run on
  const sinFin =
    !rc &&
    carga &&
    V !== 0 &&
    `Con la fuente conectada nada termina: el calor es el de las primeras ${AL_FINAL} constantes de tiempo (${si(AL_FINAL * caso.tau, 's')}), y sigue creciendo.`;
  // sinFin is either false, which adds nothing when spread, or the note that the heat figure
  // covers only a limited time.
  return {
    ...(sinFin && { nota: sinFin }),
    resultados: fichas(caso, compas.en(a).t),
    pasos: pasos(caso),
    anim,
    vista: VISTA_SERIE,
    claveVista: 'rcrl',
    opcionesPlano: SIN_EJES,
    grafica: graficaTiempo(lista, tFin, ylab, T, compas.enVentana, (v, escala) =>
      conTau ? deTau(caso, lista.at(-1)!, v, escala, T) : [],
    ),
  };
}
