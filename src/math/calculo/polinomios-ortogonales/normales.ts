import type { Jacobi } from './jacobi';

/**
 * The members of a family at x divided by the root of their norm, all times one common factor: the recurrence goes
 * on where the members themselves or the weight are beyond the doubles.
 */
export interface Normales {
  q: number[];
  /** The derivative of the last one. */
  dq: number;
  /** The sum of the squares of all but the last. */
  suma: number;
  /** The logarithm of the common factor. */
  ln: number;
}

const GRANDE = 1e100;

/** The members from 0 to n, where n is the size of the matrix less one. */
export function normales({ diag, sub }: Jacobi, x: number): Normales {
  const q = [1];
  let [antes, dAntes, dq, suma, ln] = [0, 0, 0, 0, 0];
  for (let k = 0; k < sub.length; k++) {
    const p = q[k]!;
    suma += p * p;
    const b = k ? sub[k - 1]! : 0;
    const nuevo = ((x - diag[k]!) * p - b * antes) / sub[k]!;
    [dAntes, dq] = [dq, (p + (x - diag[k]!) * dq - b * dAntes) / sub[k]!];
    antes = p;
    q.push(nuevo);
    if (Math.abs(nuevo) < GRANDE) continue;
    for (let i = 0; i < q.length; i++) q[i]! /= GRANDE;
    [antes, dAntes, dq, suma, ln] = [
      antes / GRANDE,
      dAntes / GRANDE,
      dq / GRANDE,
      suma / GRANDE ** 2,
      ln - Math.log(GRANDE),
    ];
  }
  return { q, dq, suma, ln };
}
