/*
 * Makes practice systems by working backwards: it draws a whole-number matrix until none of its
 * rows is zero and its determinant is not zero, then draws the solution x and computes b from
 * both.
 */
import { mulberry32 } from '../../../core/numerico/azar';
import { esCero, Q } from './fraccion';
import { nombresPorDefecto } from './lee';
import { det } from './reduce';

export interface Ejercicio {
  A: number[][];
  b: number[];
  x: number[];
  variables: string[];
}

const INTENTOS = 200;

/** A system of n equations with a solution in whole numbers; the same seed always gives the same one. */
export function ejercicio(n: number, semilla: number): Ejercicio {
  // A seed of 0 or one that is not a number counts as 1.
  const azar = mulberry32((Math.floor(Number(semilla) || 1) * 2654435761 + 7) % 2 ** 32);
  const entero = (lo: number, hi: number): number => lo + Math.floor(azar() * (hi - lo + 1));
  const lista = (lo: number, hi: number): number[] => Array.from({ length: n }, () => entero(lo, hi));
  for (let k = 0; k < INTENTOS; k++) {
    const A = Array.from({ length: n }, () => lista(-5, 5));
    // A non-zero determinant makes x the only solution.
    if (A.some((f) => f.every((v) => v === 0)) || esCero(det(A.map((f) => f.map((v) => Q(BigInt(v))))))) continue;
    const x = lista(-6, 6);
    const b = A.map((f) => f.reduce((s, v, j) => s + v * x[j]!, 0));
    return { A, b, x, variables: nombresPorDefecto(n) };
  }
  throw new Error('No se pudo generar el ejercicio.');
}
