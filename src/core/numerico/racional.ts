/**
 * Exact fractions held in doubles: reduced, with a positive denominator, both parts whole and at most 2⁵³ − 1.
 * Where a result does not fit it is null, and null goes through every operation.
 */
export interface Rac {
  readonly n: number;
  readonly d: number;
}
export type RacN = Rac | null;

function mcdB(a: bigint, b: bigint): bigint {
  let x = a < 0n ? -a : a;
  let y = b < 0n ? -b : b;
  while (y) [x, y] = [y, x % y];
  return x;
}

/** The greatest common divisor of two whole numbers, never negative. */
export function mcd(a: number, b: number): number {
  let x = Math.abs(a);
  let y = Math.abs(b);
  while (y) [x, y] = [y, x % y];
  return x;
}

const TOPE = BigInt(Number.MAX_SAFE_INTEGER);
const cabe = (x: bigint): boolean => x <= TOPE && x >= -TOPE;

function reduce(n: bigint, d: bigint): RacN {
  if (d === 0n) return null;
  const m = d < 0n ? -mcdB(n, d) : mcdB(n, d);
  const [a, b] = [n / m, d / m];
  return cabe(a) && cabe(b) ? { n: Number(a), d: Number(b) } : null;
}

/** n/d as a double, however long the two numbers are. */
export function cociente(n: bigint, d: bigint): number {
  const bits = (x: bigint): number => (x < 0n ? -x : x).toString(2).length;
  const corre = 66 - bits(n) + bits(d);
  const q = corre > 0 ? (n << BigInt(corre)) / d : n / (d << BigInt(-corre));
  // in two steps: the power alone may be too small for a double
  const mitad = Math.trunc(corre / 2);
  return Number(q) * 2 ** -mitad * 2 ** (mitad - corre);
}

/** n/d reduced; null when a part is not a whole number within the bound, or d is 0. */
export function racional(n: number, d = 1): RacN {
  if (!Number.isSafeInteger(n) || !Number.isSafeInteger(d) || d === 0) return null;
  const m = d < 0 ? -mcd(n, d) : mcd(n, d);
  return { n: n / m + 0, d: d / m };
}

type Partes = (an: bigint, ad: bigint, bn: bigint, bd: bigint) => [bigint, bigint];
const operacion =
  (partes: Partes) =>
  (a: RacN, b: RacN): RacN =>
    a && b ? reduce(...partes(BigInt(a.n), BigInt(a.d), BigInt(b.n), BigInt(b.d))) : null;

export const suma = operacion((an, ad, bn, bd) => [an * bd + bn * ad, ad * bd]);
export const resta = operacion((an, ad, bn, bd) => [an * bd - bn * ad, ad * bd]);
export const mul = operacion((an, ad, bn, bd) => [an * bn, ad * bd]);
/** Null also for a division by zero. */
export const div = operacion((an, ad, bn, bd) => [an * bd, ad * bn]);
export const neg = (a: RacN): RacN => a && { n: 0 - a.n, d: a.d };
export const valor = (a: Rac): number => a.n / a.d;

/** a to a whole power, negative ones included; 0 to a negative power is null. */
export function pot(a: RacN, k: number): RacN {
  if (!a || !Number.isInteger(k)) return null;
  let base = k < 0 ? div({ n: 1, d: 1 }, a) : a;
  let r: RacN = { n: 1, d: 1 };
  for (let e = Math.abs(k); e > 0 && r; e = Math.floor(e / 2)) {
    if (e % 2 === 1) r = mul(r, base);
    if (e > 1) base = mul(base, base);
  }
  return r;
}

export interface OpcionesFraccion {
  /** Largest |x − n/d| accepted. */
  tol: number;
  /** Largest denominator. */
  dMax: number;
  /** Most terms of the expansion; 40 when absent. */
  pasos?: number;
}

/** The first convergent of x within the tolerance, or null when none has a denominator up to the limit. */
export function fraccionContinua(x: number, { tol, dMax, pasos = 40 }: OpcionesFraccion): RacN {
  if (!Number.isFinite(x)) return null;
  let [h0, h1, k0, k1] = [0, 1, 1, 0];
  let resto = x;
  for (let i = 0; i < pasos; i++) {
    const a = Math.floor(resto);
    [h0, h1, k0, k1] = [h1, a * h1 + h0, k1, a * k1 + k0];
    if (k1 > dMax || !Number.isSafeInteger(h1)) return null;
    if (Math.abs(x - h1 / k1) <= tol) return racional(h1, k1);
    if (resto === a) return null;
    resto = 1 / (resto - a);
  }
  return null;
}

/** The denominators of the fractions that people write. */
const SENCILLOS = [
  2, 3, 4, 5, 6, 7, 8, 9, 10, 12, 16, 20, 24, 25, 32, 40, 50, 64, 100, 125, 200, 250, 500, 1e3, 1e4, 1e5, 1e6,
];

/** The fraction behind a simple decimal such as 0.1 or 0.333…; null for any other number: 1/11, π. */
export function rDesde(x: number): RacN {
  if (Number.isInteger(x)) return racional(x);
  for (const d of SENCILLOS) {
    const r = Math.round(x * d);
    if (r !== 0 && Math.abs(x * d - r) <= 1e-12 * Math.abs(r)) return racional(r, d);
  }
  return null;
}
