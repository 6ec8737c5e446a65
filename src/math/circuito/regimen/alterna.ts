import { argumento, type Complejo, complejo, entre, esCero, modulo, suma } from '../../../core/numerico/complejo';
import { libre, parametros, type Regimen } from './regimen';

/** Amplitudes are peak values; the source is V₀·sin ωt. */
interface ComunAC {
  w: number;
  f: number;
  R: number;
  L: number;
  C: number | null;
  V0: number;
  Vef: number;
}

interface Potencias {
  /** Active, reactive and apparent power, and the power factor. */
  P: number;
  Qr: number;
  S: number;
  fp: number;
}

type Nulos<T> = { [K in keyof T]: null };

interface AmplitudesSerie extends Omit<Potencias, 'fp'> {
  I0: number;
  Ief: number;
  VR0: number;
  VL0: number;
  VC0: number;
}

interface ComunSerie extends ComunAC {
  XL: number;
  /** The regime of its own; only with a coil and a capacitor. */
  p: Regimen | null;
}

/** A series circuit once the start is over. */
export type SerieAC = ComunSerie &
  (
    | ({ caso: null; XC: number; X: number; Z: number; phi: number; fp: number } & AmplitudesSerie)
    /** A capacitor lets no direct current through. */
    | ({ caso: 'abierto'; XC: null; X: null; Z: null; phi: number; fp: number } & AmplitudesSerie)
    /** At resonance and without resistance nothing limits the current. */
    | ({ caso: 'corto'; XC: number; X: number; Z: 0; phi: 0; fp: 1 } & Nulos<AmplitudesSerie>)
  );

/**
 * What is left of an impedance beside its parts when it is none: values typed with twelve digits miss the resonance by
 * that much.
 */
const NADA = 1e-11;

const potencias = (V0: number, I0: number, phi: number): Potencias => {
  const S = (V0 * I0) / 2;
  // a quarter of a turn has no cosine, and rounding must not give it one
  const [fp, reactivo] = [Math.cos(phi), Math.sin(phi)].map((x) => (Math.abs(x) < 1e-15 ? 0 : x)) as [number, number];
  return { P: S * fp, Qr: S * reactivo, S, fp };
};

const hay = (x: number | null): x is number => x !== null && x > 0 && Number.isFinite(x);

/** Without a coil L is 0, without a capacitor C is null. */
export function serieAC(R: number, L: number, C: number | null, V0: number, f: number): SerieAC {
  const w = 2 * Math.PI * f;
  const conC = hay(C);
  const XL = w * L;
  const XC = conC ? 1 / (w * C) : 0;
  const Vef = V0 / Math.SQRT2;
  const comun = { w, f, R, L, C: conC ? C : null, XL, V0, Vef, p: conC && L > 0 ? parametros(R, L, C) : null };
  if (!Number.isFinite(XC)) {
    const nada = { I0: 0, Ief: 0, VR0: 0, VL0: 0, VC0: V0, P: 0, Qr: 0, S: 0, fp: 0 };
    return { ...comun, caso: 'abierto', XC: null, X: null, Z: null, phi: -Math.PI / 2, ...nada };
  }
  const X = XL - XC;
  const Z = Math.hypot(R, X);
  if (!(Z > NADA * (R + XL + XC))) {
    const nulos = { I0: null, Ief: null, VR0: null, VL0: null, VC0: null, P: null, Qr: null, S: null };
    return { ...comun, caso: 'corto', XC, X, Z: 0, phi: 0, fp: 1, ...nulos };
  }
  const phi = Math.atan2(X, R);
  const I0 = V0 / Z;
  // a curve asks for hundreds of them: with the longer part first some engines take a hundred times as long
  return {
    caso: null,
    XC,
    X,
    Z,
    phi,
    I0,
    Ief: I0 / Math.SQRT2,
    VR0: I0 * R,
    VL0: I0 * XL,
    VC0: I0 * XC,
    ...comun,
    ...potencias(V0, I0, phi),
  };
}

export interface RamaAC {
  id: 'R' | 'L' | 'C';
  /** Null in the branch that short-circuits the source. */
  I0: number | null;
  /** How far its current leads the source, in rad. */
  fase: number | null;
}

interface ComunParalelo extends ComunAC {
  /** The resistance of the coil. */
  RL: number;
  ramas: RamaAC[];
  /** Where current and voltage are in phase; null when that happens nowhere. */
  fr: number | null;
  sinResonancia: boolean;
  /** Of the coil and the capacitor alone. */
  f0: number | null;
}

interface TotalesParalelo extends Omit<Potencias, 'fp'> {
  I0: number;
  Ief: number;
}

export type ParaleloAC = ComunParalelo &
  (
    | ({ caso: null; Y: Complejo; Z: number; phi: number; fp: number } & TotalesParalelo)
    /** No current from the source, though it may go round between coil and capacitor. */
    | ({ caso: 'abierto'; Y: Complejo; Z: null; phi: null; fp: null } & TotalesParalelo)
    | ({ caso: 'corto'; Y: null; Z: 0; phi: 0; fp: null } & Nulos<TotalesParalelo>)
  );

/** The branches that there are, each with its admittance; null for a wire. */
function admitancias(R: number, L: number, C: number | null, RL: number, w: number): [RamaAC['id'], Complejo | null][] {
  const lista: [RamaAC['id'], Complejo | null][] = [];
  if (hay(R)) lista.push(['R', complejo(1 / R)]);
  if (L > 0) {
    const z = complejo(RL, w * L);
    lista.push(['L', esCero(z) ? null : entre(complejo(1), z)]);
  }
  if (hay(C)) lista.push(['C', complejo(0, w * C)]);
  return lista;
}

function resonancia(L: number, C: number | null, RL: number): Pick<ComunParalelo, 'fr' | 'sinResonancia' | 'f0'> {
  if (!(L > 0 && hay(C))) return { fr: null, sinResonancia: false, f0: null };
  const w2 = 1 / (L * C) - (RL / L) ** 2;
  return {
    fr: w2 > 0 ? Math.sqrt(w2) / (2 * Math.PI) : null,
    sinResonancia: !(w2 > 0),
    f0: 1 / (2 * Math.PI * Math.sqrt(L * C)),
  };
}

/** Resistor, coil (with its resistance) and capacitor, all across the source. */
export function paraleloAC(R: number, L: number, C: number | null, V0: number, f: number, RL = 0): ParaleloAC {
  const w = 2 * Math.PI * f;
  const suya = Math.max(RL, 0);
  const cadaUna = admitancias(R, L, C, suya, w);
  const comun = {
    w,
    f,
    R,
    L,
    C: hay(C) ? C : null,
    RL: suya,
    V0,
    Vef: V0 / Math.SQRT2,
    ramas: cadaUna.map(([id, y]) => ({ id, I0: y && V0 * modulo(y), fase: y && argumento(y) })),
    ...resonancia(L, C, suya),
  };
  const todas = cadaUna.flatMap(([, y]) => y ?? []);
  if (todas.length < cadaUna.length) {
    const nulos = { I0: null, Ief: null, P: null, Qr: null, S: null, fp: null };
    return { ...comun, caso: 'corto', Y: null, Z: 0, phi: 0, ...nulos };
  }
  const Y = todas.reduce(suma, complejo(0));
  const mod = modulo(Y);
  if (!(mod > NADA * todas.reduce((s, y) => s + modulo(y), 0))) {
    const nada = { I0: 0, Ief: 0, P: 0, Qr: 0, S: 0, fp: null };
    return { ...comun, caso: 'abierto', Y, Z: null, phi: null, ...nada };
  }
  const phi = -argumento(Y);
  const I0 = V0 * mod;
  return { ...comun, caso: null, Y, Z: 1 / mod, phi, I0, Ief: I0 / Math.SQRT2, ...potencias(V0, I0, phi) };
}

export interface InstanteAC {
  v: number;
  i: number | null;
  q: number | null;
  VR: number | null;
  VC: number | null;
  VL: number | null;
}

/** A series circuit at one instant: as it goes on for ever, or (`arranque`) switched on at t = 0. */
export function serieInstante(s: SerieAC, t: number, arranque: boolean): InstanteAC {
  const v = s.V0 * Math.sin(s.w * t);
  if (s.caso !== null) return { v, i: s.caso === 'abierto' ? 0 : null, q: null, VR: null, VC: null, VL: null };
  const fase = s.w * t - s.phi;
  const q0 = s.w ? s.I0 / s.w : 0;
  let q = -q0 * Math.cos(fase);
  let i = s.I0 * Math.sin(fase);
  let di = s.I0 * s.w * Math.cos(fase);
  if (arranque && s.p) {
    const propia = libre(s.p, q0 * Math.cos(s.phi), s.I0 * Math.sin(s.phi), t);
    q += propia.x;
    i += propia.v;
    di += propia.a;
  }
  return { v, i, q, VR: s.R * i, VC: s.C === null ? 0 : q / s.C, VL: s.L * di };
}
