import { acota } from '../../../kits/comun';
import { type Generador, generador } from './generador';
import { type Amplificador, type ClaveOpAmp, formula, type PiezasOpAmp, umbrales, valida } from './montajes';

/** What a circuit keeps from one instant to the next: its output and, in a differentiator, the voltage over R_s. */
export interface EstadoOpAmp {
  vo: number;
  enRs: number;
}

export interface PeticionOpAmp {
  id: string;
  p: PiezasOpAmp;
  op: Amplificador;
  e1: Generador;
  e2?: Generador;
  /** In s. */
  t1: number;
  /** Samples, and steps between them all. */
  N?: number;
  pasos?: number;
  /** Goes on from there, and not from rest. Only for circuits with a formula, and for the differentiator. */
  desde?: EstadoOpAmp;
}

export interface SimulacionOpAmp {
  t: Float64Array;
  v1: Float64Array;
  v2: Float64Array;
  vo: Float64Array;
  /** The bandwidth of the real model of a linear circuit, in Hz. */
  fc: number | null;
  ruido: number | null;
  h: number;
  /** In what part of the steps the output stood at its limit, and could not follow. */
  satura: number;
  slew: number;
  final: EstadoOpAmp;
}

interface Marcha extends EstadoOpAmp {
  id: ClaveOpAmp;
  p: PiezasOpAmp;
  real: boolean;
  Vsat: number;
  Vref: number;
  v1(t: number): number;
  v2(t: number): number;
  h: number;
  /** What is left of a difference after a step; 0 without a pole. */
  queda: number;
  /** The most that the output moves in a step. */
  tope: number;
  lentos: number;
}

/** Towards a value, no faster than the amplifier can. */
function persigue(m: Marcha, meta: number, queda = m.queda): number {
  const cambio = (meta - m.vo) * (1 - queda);
  // written as it is, so that the ideal output is the formula's very value
  if (!(Math.abs(cambio) > m.tope)) return queda ? m.vo + cambio : meta;
  m.lentos++;
  return m.vo + Math.sign(cambio) * m.tope;
}

/** The output after a step that begins at t. */
type Paso = (t: number) => number;

function lineal(m: Marcha): Paso {
  const cuando = m.queda ? m.h / 2 : m.h;
  const { salida } = formula(m.id, m.p)!;
  return (t) => persigue(m, salida(m.v1(t + cuando), m.v2(t + cuando)));
}

/** Exact for an input that stays the same over the step: a small R_f may be faster than it. */
function integrador(m: Marcha): Paso {
  const { R = 1, C = 1, Rf = Number.POSITIVE_INFINITY } = m.p;
  if (!Number.isFinite(Rf)) return (t) => persigue(m, m.vo - (m.v1(t + m.h / 2) * m.h) / (R * C), 0);
  const queda = Math.exp(-m.h / (Rf * C));
  return (t) => persigue(m, (-m.v1(t + m.h / 2) * Rf) / R, queda);
}

/** Exact for an input that runs straight over the step. */
function derivador(m: Marcha): Paso {
  const { R = 1, C = 1, Rs = 1 } = m.p;
  const tau = Rs * C;
  const queda = Math.exp(-m.h / tau);
  return (t) => {
    const final = ((m.v1(t + m.h) - m.v1(t)) / m.h) * tau;
    m.enRs = final + (m.enRs - final) * queda;
    return persigue(m, (-R * m.enRs) / Rs);
  };
}

function comparador(m: Marcha): Paso {
  const cuando = m.real ? m.h / 2 : m.h;
  m.vo = m.v1(0) > m.Vref ? m.Vsat : -m.Vsat;
  return (t) => {
    const u = m.v1(t + cuando);
    return u === m.Vref ? m.vo : persigue(m, u > m.Vref ? m.Vsat : -m.Vsat);
  };
}

function schmitt(m: Marcha): Paso {
  const { alto, bajo } = umbrales(m.p, m.Vsat, m.Vref);
  const { R1 = 1, R2 = 1 } = m.p;
  let arriba = m.v1(0) < (alto + bajo) / 2;
  m.vo = arriba ? m.Vsat : -m.Vsat;
  if (m.real) {
    return (t) => {
      const [u, mas] = [m.v1(t + m.h / 2), (m.vo * R1 + m.Vref * R2) / (R1 + R2)];
      return u === mas ? m.vo : persigue(m, u < mas ? m.Vsat : -m.Vsat);
    };
  }
  return (t) => {
    const u = m.v1(t + m.h);
    if (arriba ? u > alto : u < bajo) arriba = !arriba;
    return arriba ? m.Vsat : -m.Vsat;
  };
}

const PROPIOS: Partial<Record<ClaveOpAmp, (m: Marcha) => Paso>> = { integrador, derivador, comparador, schmitt };

/** What the circuit answers to its generators, from rest on. */
export function simula({ id, p, op, e1, e2, t1, N = 1200, pasos = 24_000, desde }: PeticionOpAmp): SimulacionOpAmp {
  const error = valida(id, p, op);
  if (error) throw new Error(error);
  const n = Math.max(2, Math.trunc(N));
  const cada = Math.max(1, Math.ceil(pasos / n));
  const h = t1 / ((n - 1) * cada);
  const real = op.modo === 'real';
  const ideal = formula(id, p);
  const ruido = ideal?.ruido ?? null;
  const fc = real && ruido !== null ? op.GBW! / ruido : null;
  const m: Marcha = {
    id: id as ClaveOpAmp,
    p,
    real,
    Vsat: op.Vsat,
    Vref: op.Vref ?? 0,
    v1: generador(e1),
    v2: generador(e2),
    h,
    queda: fc === null ? 0 : Math.exp(-2 * Math.PI * fc * h),
    tope: real ? op.SR! * h : Number.POSITIVE_INFINITY,
    vo: 0,
    // its capacitor starts empty
    enRs: generador(e1)(0),
    lentos: 0,
    ...desde,
  };
  const limita = (v: number): number => acota(v, -m.Vsat, m.Vsat);
  if (ideal && fc === null) m.vo = limita(ideal.salida(m.v1(0), m.v2(0)));
  const paso = (PROPIOS[m.id] ?? lineal)(m);
  const dosEstados = id === 'comparador' || id === 'schmitt';

  const [t, v1, v2, vo] = [0, 0, 0, 0].map(() => new Float64Array(n)) as [
    Float64Array,
    Float64Array,
    Float64Array,
    Float64Array,
  ];
  let topes = 0;
  for (let k = 0; k < n; k++) {
    for (let j = 0; k > 0 && j < cada; j++) {
      m.vo = limita(paso(((k - 1) * cada + j) * h));
      if (!dosEstados && Math.abs(m.vo) >= m.Vsat * (1 - 1e-12)) topes++;
    }
    t[k] = k === n - 1 ? t1 : k * cada * h;
    v1[k] = m.v1(t[k]!);
    v2[k] = m.v2(t[k]!);
    vo[k] = m.vo;
  }
  const todos = (n - 1) * cada;
  return {
    t,
    v1,
    v2,
    vo,
    fc,
    ruido,
    h,
    satura: topes / todos,
    slew: m.lentos / todos,
    final: { vo: m.vo, enRs: m.enRs },
  };
}
