import { mcdEntero, razon } from '../../../core/numerico/enteros';
import { fraccionContinua } from '../../../core/numerico/racional';
import type { Fraccion } from './tipos';

/** n/d in lowest terms. */
export function fr(n: bigint | number, d: bigint | number = 1n): Fraccion {
  const [a, b] = [BigInt(n), BigInt(d)];
  const m = b < 0n ? -mcdEntero(a, b) : mcdEntero(a, b);
  return { n: a / m, d: b / m };
}

export const frNum = (a: Fraccion): number => razon(a.n, a.d);
export const frPor = (a: Fraccion, b: Fraccion): Fraccion => fr(a.n * b.n, a.d * b.d);
export const frSuma = (a: Fraccion, b: Fraccion): Fraccion => fr(a.n * b.d + b.n * a.d, a.d * b.d);

/** The simple fraction that x is to its last digits, or to those that `tol` trusts; null for any other number. */
export function fraccion(x: number, maxDen = 100_000, tol = 1e-13): Fraccion | null {
  const a = Math.abs(x);
  if (!(a <= 1e12)) return null;
  if (a < 0.1 * tol) return fr(0);
  const f = fraccionContinua(a, { tol: tol * Math.max(1, a), dMax: maxDen });
  // Larger denominators come that close to any number.
  if (!f || (f.d > 1 && f.d * f.d * Math.max(1, a) * tol > 2e-3)) return null;
  return fr(x < 0 ? -f.n : f.n, f.d);
}
