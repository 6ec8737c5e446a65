import { mcdEntero, razon } from '../../../core/numerico/enteros';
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
