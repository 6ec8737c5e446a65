/**
 * Matrices of whole numbers, worked out without rounding. There a determinant of 1 may stand beside products of 10¹⁵, and
 * no tolerance tells it from 0.
 */
import { cociente } from './racional';

type Filas = readonly (readonly unknown[])[];

/** A larger matrix takes longer than anybody waits for its digits. */
const ORDEN_MAX = 24;

/** Its numbers without limits; null when one of them is not whole, or so large that its last digits may be lost. */
function enteras(A: Filas, tope = Number.MAX_SAFE_INTEGER): bigint[][] | null {
  const vale = (x: unknown): x is number => Number.isInteger(x) && Math.abs(x as number) <= tope;
  if (A.length > ORDEN_MAX || !A.every((f) => f.length <= 2 * ORDEN_MAX && f.every(vale))) return null;
  return A.map((f) => f.map((x) => BigInt(x as number)));
}

/** Whether a matrix is worked out without rounding here. */
export const esEntera = (A: Filas): boolean => enteras(A) !== null;

/** The reduced echelon form is M divided by d. */
interface Reducida {
  M: bigint[][];
  d: bigint;
  /** The pivot columns, one per row. */
  pivotes: number[];
  /** 1 or −1, by the row swaps made. */
  signo: bigint;
}

/** Each row stays whole: what a pivot multiplies, the one before divides without rest. */
function reduce(M: bigint[][], columnas: number): Reducida {
  const pivotes: number[] = [];
  let [d, signo] = [1n, 1n];
  for (let c = 0; c < columnas && pivotes.length < M.length; c++) {
    const r = pivotes.length;
    const p = M.findIndex((f, i) => i >= r && f[c] !== 0n);
    if (p < 0) continue;
    if (p !== r) {
      [M[p], M[r]] = [M[r]!, M[p]!];
      signo = -signo;
    }
    const fila = M[r]!;
    const pivote = fila[c]!;
    for (const [i, otra] of M.entries()) {
      const k = otra[c]!;
      if (i !== r) M[i] = otra.map((x, j) => (pivote * x - k * fila[j]!) / d);
    }
    d = pivote;
    pivotes.push(c);
  }
  return { M, d, pivotes, signo };
}

const anchura = (A: Filas): number => A[0]?.length ?? 0;
const determinanteDe = (M: bigint[][]): bigint => {
  const { d, pivotes, signo } = reduce(M, M.length);
  return pivotes.length === M.length ? signo * d : 0n;
};

/** The rank; null unless all numbers are whole. */
export function rangoEntero(A: Filas): number | null {
  const M = enteras(A);
  return M && reduce(M, anchura(A)).pivotes.length;
}

/** The determinant of a square matrix; null unless all numbers are whole. */
export function determinanteEntero(A: Filas): number | null {
  const M = enteras(A);
  return M && Number(determinanteDe(M));
}

/**
 * Whether a rank that rounding has left may be too low: the numbers are whole, as those of the 90th power of (1 1; 1 0),
 * and so large that they have lost their last digits.
 */
export function faltanCifras(A: Filas, rango: number): boolean {
  const M = enteras(A, Number.MAX_VALUE);
  return M !== null && reduce(M, anchura(A)).pivotes.length > rango;
}

/** The reduced echelon form, its pivots in the first `columnas`; null unless all numbers are whole. */
export function escalonadaEntera(A: Filas, columnas = anchura(A)): { R: number[][]; pivotes: number[] } | null {
  const entera = enteras(A);
  if (!entera) return null;
  const { M, d, pivotes } = reduce(entera, columnas);
  return { R: M.map((f) => f.map((x) => cociente(x, d))), pivotes };
}

/** X with A·X = B for a square A, and X null where A is singular; null unless all numbers are whole. */
export function resuelveEntera(A: Filas, B: Filas): { X: number[][] | null } | null {
  const n = A.length;
  const e = escalonadaEntera(
    A.map((f, i) => [...f, ...B[i]!]),
    n,
  );
  return e && { X: e.pivotes.length === n ? e.R.map((f) => f.slice(n)) : null };
}

/** The inverse in the same way. */
export const inversaEntera = (A: Filas): { X: number[][] | null } | null =>
  resuelveEntera(
    A,
    A.map((_, i) => A.map((_, j) => (i === j ? 1 : 0))),
  );
