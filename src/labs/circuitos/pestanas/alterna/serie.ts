/*
 * Solves and presents R, L and C in series with a sinusoidal source. `serie` gets the solution
 * from `Circuitos` and answers with a warning and a still schematic when the impedance is 0.
 * Otherwise it joins the chips, the worked steps and the animated part that `enMarcha` builds.
 * Values at an instant come from `serieInstante`, both for the curves and for the readings on the
 * schematic, so the two agree. Phases are measured from the source voltage, which puts the single
 * current at −φ.
 */
import { Circuitos, type SerieAC } from '../../../../math/circuito/regimen';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../../../regions/lab';
import { type ColoresCircuito, coloresCircuito, SIN_EJES, si, siTex } from '../../../comun';
import type { CircuitosLab } from '../..';
import { escalaDe, type Fasor } from '../../dibujo/fasores';
import { esquemaSerie, VISTA_SERIE } from '../../dibujo/serie';
import type { CurvaTiempo } from '../../dibujo/tiempo';
import { cero } from '../../limpia';
import { aumento, desfase, enMarcha, type Partes, potencias, RADIO, texGrados } from './comun';

const { cif } = LabRegion;
const { serieInstante } = Circuitos;

/**
 * Only the solutions with `caso` null; `serie` returns early for the rest, so the helpers below
 * need no test of their own.
 */
type Viva = Extract<SerieAC, { caso: null }>;

/**
 * The voltage of R goes with the current, that of L a quarter of a turn ahead and that of C a
 * quarter behind. L and C therefore point opposite ways: with φ = 0 the three phases are 0, π/2
 * and −π/2.
 */
function fasores(s: Viva, cadena: boolean, T: ColoresCircuito): Fasor[] {
  const tensiones = [
    { id: 'fR', letra: 'V_R', nombre: 'tensión de R', color: T.R, largo: s.VR0, fase: -s.phi },
    { id: 'fL', letra: 'V_L', nombre: 'tensión de L', color: T.L, largo: s.VL0, fase: Math.PI / 2 - s.phi },
    { id: 'fC', letra: 'V_C', nombre: 'tensión de C', color: T.C, largo: s.VC0, fase: -Math.PI / 2 - s.phi },
  ];
  // The source and the three voltages share this factor, so their lengths can be compared. The
  // current is in another unit and takes the full radius: only its direction tells anything.
  const escala = escalaDe(RADIO, cadena, tensiones, s.V0);
  return [
    { id: 'fV', letra: 'V', nombre: 'tensión de la fuente', color: T.V, largo: s.V0 * escala, fase: 0 },
    { id: 'fI', letra: 'I', nombre: 'corriente', color: T.I, largo: RADIO, fase: -s.phi, grosor: 1.4 },
    ...tensiones.map((f) => ({ ...f, largo: f.largo * escala, cadena })),
  ];
}

/**
 * `partes` draws the voltages of the components and `potencia` the product v·i with its mean; any
 * other value gives voltage and current on one axis.
 */
function curvas(s: Viva, cual: string, T: ColoresCircuito): { curvas: CurvaTiempo[]; ylab: string } {
  const v: CurvaTiempo = { id: 'gv', nombre: 'v', color: T.V, f: (t) => serieInstante(s, t, false).v, grosor: 2.4 };
  // The `!` here and on the voltages below rests on `s` being a `Viva`; the result type by itself
  // lets these values be absent.
  const i = (t: number): number => serieInstante(s, t, false).i!;
  if (cual === 'partes') {
    return {
      curvas: [
        v,
        { id: 'gR', nombre: 'v_R', color: T.R, f: (t) => serieInstante(s, t, false).VR! },
        { id: 'gL', nombre: 'v_L', color: T.L, f: (t) => serieInstante(s, t, false).VL! },
        { id: 'gC', nombre: 'v_C', color: T.C, f: (t) => serieInstante(s, t, false).VC! },
      ],
      ylab: 'tensión (V)',
    };
  }
  if (cual === 'potencia') {
    return {
      curvas: [
        { id: 'gp', nombre: 'p = v·i', color: T.V, f: (t) => v.f(t) * i(t), grosor: 2.4 },
        { id: 'gP', nombre: 'media (P)', color: T.R, f: () => s.P, trazo: [6, 4] },
      ],
      ylab: 'potencia (W)',
    };
  }
  // The factor can also shrink the current: with V0 = 1 V and I0 = 20 A the ratio is 0.05, `veces`
  // is 0.01 and the curve, labelled as i over 100, peaks at 0.2.
  const { veces, rot } = aumento(s.V0, s.I0);
  return {
    curvas: [v, { id: 'gi', nombre: rot, color: T.I, f: (t) => veces * i(t) }],
    ylab: `v (V), ${rot} (A)`,
  };
}

/**
 * Depends on neither R nor the chosen frequency, so it also serves when the circuit has no finite
 * current. L = 0.1 H and C = 10 µF give about 159 Hz.
 */
const f0De = ({ L, C }: Partes): number => 1 / (2 * Math.PI * Math.sqrt(L * C));

const fichas = (s: Viva, p: Partes): ChipLab[] => [
  { rot: 'impedancia', tex: `Z = ${siTex(s.Z, 'Ω')}`, clase: 'ok' },
  { rot: 'corriente', tex: `I_0 = ${siTex(s.I0, 'A')},\\quad I_{\\text{ef}} = ${siTex(s.Ief, 'A')}`, clase: 'ok' },
  { rot: 'desfase φ', txt: desfase(s.phi) },
  { rot: 'reactancias', tex: `X_L = ${siTex(s.XL, 'Ω')},\\quad X_C = ${siTex(s.XC, 'Ω')}` },
  { rot: 'frecuencia de resonancia', tex: `f_0 = ${siTex(f0De(p), 'Hz')}` },
  ...potencias(s),
];

/**
 * A trace: R = 30 Ω, XL = 60 Ω, XC = 20 Ω and V = 10 V give Z = 50 Ω, I0 = 0.2 A and voltages of
 * 6, 12 and 4 V. As numbers they add up to 22 V; as arrows, √(6² + 8²) = 10 V. X is cleaned on the
 * scale XL + XC: with both at 100 Ω, a difference of up to 2·10⁻⁷ Ω is written as 0.
 */
const pasos = (s: Viva, { R, L, C, f, V }: Partes): PasoLab[] => [
  {
    tex: `X_L = 2\\pi f L = 2\\pi \\cdot ${siTex(f, 'Hz')} \\cdot ${siTex(L, 'H')} = ${siTex(s.XL, 'Ω')},\\quad X_C = \\frac{1}{2\\pi f C} = \\frac{1}{2\\pi \\cdot ${siTex(f, 'Hz')} \\cdot ${siTex(C, 'F')}} = ${siTex(s.XC, 'Ω')}`,
    nota: 'La bobina estorba más cuanto más rápido cambia la corriente; el condensador, al revés.',
  },
  {
    tex: `Z = \\sqrt{R^2 + (X_L - X_C)^2} = \\sqrt{(${siTex(R, 'Ω')})^2 + (${siTex(cero(s.X, s.XL + s.XC), 'Ω')})^2} = ${siTex(s.Z, 'Ω')}`,
    nota: 'R y X forman un triángulo rectángulo porque sus tensiones están a un cuarto de vuelta: no se suman como números.',
  },
  {
    tex: `I_0 = \\frac{V_0}{Z} = \\frac{${siTex(V, 'V')}}{${siTex(s.Z, 'Ω')}} = ${siTex(s.I0, 'A')},\\quad \\varphi = \\arctan\\frac{X_L - X_C}{R} = ${texGrados(s.phi)}`,
    nota: `Con φ positivo la corriente va detrás de la tensión; con φ negativo, delante. Aquí ${desfase(s.phi)}.`,
  },
  {
    tex: `V_R = I_0 R = ${siTex(s.VR0, 'V')},\\quad V_L = I_0 X_L = ${siTex(s.VL0, 'V')},\\quad V_C = I_0 X_C = ${siTex(s.VC0, 'V')}`,
    nota: `Sumadas como números darían ${si(s.VR0 + s.VL0 + s.VC0, 'V')}, y la fuente solo tiene ${si(s.V0, 'V')}: se suman como flechas.`,
  },
  {
    tex: `P = \\tfrac{1}{2} V_0 I_0 \\cos\\varphi = \\tfrac{1}{2} I_0^2 R = ${siTex(s.P, 'W')}`,
    nota: 'Solo la resistencia gasta: la bobina y el condensador devuelven lo que toman.',
  },
];

const CORTO =
  'Sin resistencia y en resonancia la bobina y el condensador se anulan: la impedancia es 0 y nada limita la corriente. Pon una R mayor que 0 u otra frecuencia.';

export function serie(lab: CircuitosLab, p: Partes): ResultadoLab {
  const T = coloresCircuito();
  // Called before the schematic is drawn, but acted on after it, because the short-circuit answer
  // shows the schematic too.
  const s = Circuitos.serieAC(p.R, p.L, p.C, p.V, p.f);
  const esquema = esquemaSerie({ R: true, L: true, C: true, fuente: 'alterna' }, T, {
    fuente: `V₀ = ${si(p.V, 'V')}`,
    fuente2: `f = ${si(p.f, 'Hz')}`,
    R: `R = ${si(p.R, 'Ω')}`,
    L: `L = ${si(p.L, 'H')}`,
    C: `C = ${si(p.C, 'F')}`,
  });
  // The reactances cancel in this case, so XL is written for both. Returning here is also what
  // narrows `s` to `Viva` for the calls below.
  if (s.caso !== null) {
    return {
      aviso: CORTO,
      resultados: [
        { rot: 'impedancia', txt: '0 Ω', clase: 'warn' },
        { rot: 'reactancias', tex: `X_L = X_C = ${siTex(s.XL, 'Ω')}` },
        { rot: 'frecuencia de resonancia', tex: `f_0 = ${siTex(f0De(p), 'Hz')}` },
      ],
      objetos: esquema.objs.filter((o) => o.id !== 'ipts'),
      vista: VISTA_SERIE,
      claveVista: 'corto',
      opcionesPlano: SIN_EJES,
    };
  }
  // Peak charge, from integrating I0·sin(ωt − φ): 0.2 A at ω = 100 rad/s gives 2 mC.
  const q0 = s.I0 / s.w;
  return {
    resultados: fichas(s, p),
    pasos: pasos(s, p),
    nota: `En resonancia (${cif(f0De(p), 5)} Hz) X_L = X_C: la impedancia es solo R, la corriente es la mayor posible y la bobina y el condensador pueden tener más tensión que la fuente.`,
    ...enMarcha(lab, {
      ...{ partes: p, T, w: s.w, I0: s.I0, esquema, vista: VISTA_SERIE, firma: ['serie'] },
      // The integral without a constant, so the charge swings evenly about 0. The circuit is a
      // single loop, so the branch that `enMarcha` may pass is ignored.
      carga: (t) => -q0 * Math.cos(s.w * t - s.phi),
      // One solution at `t` feeds the five labels. The voltages are all cleaned against the
      // source's peak: with V0 = 10 V, up to 10⁻⁸ V is written as 0. The current needs its own
      // scale, I0.
      lecturas: (t) => {
        const o = serieInstante(s, t, false);
        return {
          fuente: `v = ${si(cero(o.v, s.V0), 'V', 3)}`,
          R: `v_R = ${si(cero(o.VR!, s.V0), 'V', 3)}`,
          L: `v_L = ${si(cero(o.VL!, s.V0), 'V', 3)}`,
          C: `v_C = ${si(cero(o.VC!, s.V0), 'V', 3)}`,
          i: `i = ${si(cero(o.i!, s.I0), 'A', 3)}`,
        };
      },
      fasores: fasores(s, lab.val('cad3') !== '0', T),
      ...curvas(s, lab.val('g3'), T),
    }),
  };
}
