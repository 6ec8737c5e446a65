import { gaussLegendre as regla } from '../../../core/numerico/cuadratura';

export const DOS_PI = 2 * Math.PI;

/** Fails with that text unless the condition holds. */
export function exige(condicion: boolean, texto: string): asserts condicion {
  if (!condicion) throw new Error(texto);
}

/** What a model is asked for: what is missing or no number is told, or takes its default. */
export type Pedido<K extends string, O extends string = never> = { [k in K]: number } & {
  [k in O]?: number | undefined;
};

export function numeroDe<P>(p: P, clave: keyof P, rotulo: string): number {
  const v = p[clave];
  exige(typeof v === 'number' && Number.isFinite(v), `Falta el dato «${rotulo}», o no es un número.`);
  return v;
}

export const opcional = (v: number | undefined, def = 0): number => (Number.isFinite(v) ? v! : def);

/** A zero of f between a and b, as the better of the two numbers beside it; NaN without a change of sign. */
export function raiz(f: (x: number) => number, a: number, b: number): number {
  let [lo, hi] = [a, b];
  let [fLo, fHi] = [f(lo), f(hi)];
  if (!Number.isFinite(fLo) || !Number.isFinite(fHi)) return Number.NaN;
  if (fLo === 0) return lo;
  if (fHi === 0) return hi;
  if (fLo < 0 === fHi < 0) return Number.NaN;
  for (let i = 0; i < 300; i++) {
    const m = (lo + hi) / 2;
    if (!(m > Math.min(lo, hi) && m < Math.max(lo, hi))) break;
    const y = f(m);
    if (!Number.isFinite(y)) return Number.NaN;
    if (y === 0) return m;
    if (y < 0 === fLo < 0) [lo, fLo] = [m, y];
    else [hi, fHi] = [m, y];
  }
  return Math.abs(fHi) < Math.abs(fLo) ? hi : lo;
}

/** The real roots of a·t² + b·t + c = 0, a double one twice; without the difference of two almost equal numbers. */
export function raicesCuadratica(a: number, b: number, c: number): number[] {
  if (a === 0) return b === 0 ? [] : [-c / b];
  const d = b * b - 4 * a * c;
  if (d < -1e-12 * b * b) return [];
  const s = Math.sqrt(Math.max(0, d));
  const q = -(b < 0 ? b - s : b + s) / 2;
  return q === 0 ? [0] : [q / a, c / q];
}

/** (e^(−u) − 1 + u)/u² */
export function phi(u: number): number {
  if (Math.abs(u) >= 0.1) return (Math.expm1(-u) + u) / (u * u);
  let [s, t] = [0, 0.5];
  for (let n = 0; n <= 10; n++) {
    s += t;
    t *= -u / (n + 3);
  }
  return s;
}

/** (1 − e^(−u))/u */
export const psi = (u: number): number => (u === 0 ? 1 : -Math.expm1(-u) / u);

/** t − sin t, which for small t is a difference of almost equal numbers. */
export function menosSeno(t: number): number {
  if (Math.abs(t) > 0.5) return t - Math.sin(t);
  let [s, p] = [0, (t * t * t) / 6];
  for (let k = 4; k <= 16; k += 2) {
    s += p;
    p *= -(t * t) / (k * (k + 1));
  }
  return s;
}

/** ∫ f from a to b by Gauss's rule with n points. */
export function gaussLegendre(f: (x: number) => number, a: number, b: number, n: number): number {
  const { x, w } = regla(n);
  const [m, h] = [(a + b) / 2, (b - a) / 2];
  return x.reduce((s, xi, i) => s + w[i]! * f(m + h * xi), 0) * h;
}

const MUCHOS = 5000;

/** The places P(j) between x0 and x1 of an evenly spaced family; none when there are too many to tell apart. */
export function enRango(P: (j: number) => number, x0: number, x1: number): number[] {
  const paso = P(1) - P(0);
  const desde = Math.ceil((x0 - P(0)) / paso - 1e-9);
  const hasta = Math.floor((x1 - P(0)) / paso + 1e-9);
  if (!(hasta - desde < MUCHOS)) return [];
  return Array.from({ length: Math.max(0, hasta - desde + 1) }, (_, i) => P(desde + i));
}
