import { dobleExp, type Funcion } from '../../../core/numerico/cuadratura';
import { Estadistica, type Ley } from '../distribuciones';
import { Memoria } from './memoria';

/** A moment counts only while the same sums give back mean 0 and variance 1. */
const TOLERANCIA = 1e-4;
const NODOS = 240;
/** Most masses added for a count law; a wider one is added in strides. */
const PASOS = 400_000;
/** Deviations from the mean within which a count law is added up, and whole numbers beyond them for a narrow one. */
const LEJOS = 40;
/** A law over so few numbers is added up whole: its tail may be heavy. */
const ENTERA = 100_000;

interface Tipificada {
  d: Ley;
  pars: readonly number[];
  mu: number;
  sigma: number;
}

/** The law in z = (x − μ)/σ: its density and both tails. Laws without an exact distribution function have no tails. */
function tipificada({ d, pars, mu, sigma }: Tipificada) {
  const x = (z: number): number => mu + sigma * z;
  const F = d.F && ((z: number): number => d.F!(x(z), ...pars));
  return {
    densidad: (z: number): number => d.d(x(z), ...pars) * sigma,
    F,
    S: F && (d.S ? (z: number): number => d.S!(x(z), ...pars) : (z: number): number => 1 - F(z)),
  };
}

/**
 * E[zᵏ] for k = 1, 2, 3. From the tails, E[zᵏ] = k·∫ zᵏ⁻¹ S dz on the right of the mean and likewise on the left: they
 * are bounded where a density is infinite.
 */
function momentosContinuos(ley: Tipificada): number[] {
  const { densidad, F, S } = tipificada(ley);
  const [lo, hi] = Estadistica.soporte(ley.d, ley.pars).map((x) => (x - ley.mu) / ley.sigma) as [number, number];
  const lado = (f: Funcion | undefined, extremo: number, k: number): number => {
    const signo = Math.sign(extremo);
    const g: Funcion = f ? (r) => k * r ** (k - 1) * f(signo * r) : (r) => r ** k * densidad(signo * r);
    return signo ** k * dobleExp(g, 0, Math.abs(extremo), NODOS);
  };
  return [1, 2, 3].map((k) => lado(S, hi, k) + lado(F, lo, k));
}

function momentosDiscretos({ d, pars, mu, sigma }: Tipificada): number[] {
  const [s0, s1] = Estadistica.soporte(d, pars);
  const lejos = s1 - s0 <= ENTERA ? s1 - s0 : LEJOS * (sigma + 1);
  const k0 = Math.max(Math.round(s0), Math.floor(mu - lejos));
  const k1 = Math.min(Math.round(s1), Math.ceil(mu + lejos));
  // An odd stride has a whole number in its middle.
  const zancada = 2 * Math.floor((k1 - k0) / PASOS / 2) + 1;
  const m = [0, 0, 0, 0];
  for (let k = k0 + (zancada - 1) / 2; k <= k1; k += zancada) {
    const p = d.d(k, ...pars) * zancada;
    const z = (k - mu) / sigma;
    for (let j = 0, t = p; j < 4; j++, t *= z) m[j]! += t;
  }
  return Math.abs(m[0]! - 1) < TOLERANCIA ? m.slice(1) : [];
}

/** How a tail weighs in the third moment, far out and twice as far in powers of ten. */
const LEJANOS = [1e40, 1e80] as const;

/**
 * Between them a tail has to lose all but this part of its weight: one that fades more slowly, as that of a Pareto
 * law with α = 3.01, still carries much of the moment where the sum ends.
 */
const SE_APAGA = 0.03;

/** Whether the third moment exists and can be summed: a tail like z⁻³ or heavier has none. */
function hayTercero(ley: Tipificada): boolean {
  const { F, S } = tipificada(ley);
  return [F && ((r: number) => F(-r)), S].every((cola) => {
    const [cerca, lejos] = LEJANOS.map((r) => r ** 3 * (cola?.(r) ?? 0)) as [number, number];
    return !(lejos > 0 && lejos >= cerca * SE_APAGA);
  });
}

function calculaAsimetria(d: Ley, pars: readonly number[]): number {
  const mu = d.media(...pars);
  const varianza = d.varianza(...pars);
  if (!Number.isFinite(mu) || !(varianza > 0 && varianza < Number.POSITIVE_INFINITY)) return Number.NaN;
  const ley = { d, pars, mu, sigma: Math.sqrt(varianza) };
  if (!d.disc && !hayTercero(ley)) return Number.NaN;
  const [m1, m2, m3] = d.disc ? momentosDiscretos(ley) : momentosContinuos(ley);
  const fiel = Math.abs(m1!) < TOLERANCIA && Math.abs(m2! - 1) < TOLERANCIA;
  return fiel && Number.isFinite(m3) ? m3! : Number.NaN;
}

const memoria = new Memoria<number>(64);

/** The skewness of a law, measured on the catalogue's own functions; NaN where it has none or it cannot be told. */
export function asimetria(clave: string, pars: readonly number[]): number {
  const d = Estadistica.DISTRIB[clave];
  return d ? memoria.de(clave, pars, () => calculaAsimetria(d, pars)) : Number.NaN;
}

/** Whether both tails weigh the same, one and two deviations from the mean. */
export function simetrica(d: Ley, pars: readonly number[], mu: number, sigma: number): boolean {
  const F = (x: number): number => Estadistica.acumulada(d, pars, x);
  return [1, 2].every((k) => Math.abs(F(mu - k * sigma) + F(mu + k * sigma) - 1) < 1e-6);
}
