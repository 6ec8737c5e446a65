import { EvalError } from '../../../core/comun/errores';
import { numeroLlano } from '../../../core/comun/texto';
import { iguala, REALES } from '../../../core/numerico/eliminacion';
import { esEntera } from '../../../core/numerico/enteras';
import { RUIDO } from '../../../core/numerico/ruido';

/** A matrix of doubles as a list of rows. */
export type MatrizNumerica = number[][];
export type Filas = readonly (readonly number[])[];

/** A result that may carry a warning on how many of its digits hold. */
export type ConAviso = MatrizNumerica & { aviso?: string };

export const conAviso = (A: MatrizNumerica, aviso?: string | null): ConAviso =>
  aviso ? Object.assign(A, { aviso }) : A;

export const medidas = (A: Filas): string => `${A.length}×${A[0]!.length}`;

/** The same matrix, or an error that says what is wrong with it. */
export function revisa<T extends Filas>(A: T, quien = 'Esto'): T {
  if (!Array.isArray(A) || !Array.isArray(A[0]) || !A[0].length) {
    throw new EvalError(`${quien} necesita una matriz con al menos una fila.`);
  }
  const c = A[0].length;
  for (const [i, fila] of A.entries()) {
    const k = Array.isArray(fila) ? fila.length : 0;
    if (k !== c) {
      throw new EvalError(
        `La fila ${i + 1} tiene ${k} valores y la primera tiene ${c}: todas las filas deben medir lo mismo.`,
      );
    }
    const j = fila.findIndex((x) => typeof x !== 'number' || !Number.isFinite(x));
    if (j >= 0) throw new EvalError(`La celda (${i + 1}, ${j + 1}) no es un número usable.`);
  }
  return A;
}

/** `mensaje` says in its own words, given the size, that the operation is of square matrices. */
export function exigeCuadrada<T extends Filas>(A: T, quien: string, mensaje?: (tam: string) => string): T {
  revisa(A, quien);
  if (A.length === A[0]!.length) return A;
  const tam = medidas(A);
  throw new EvalError(mensaje?.(tam) ?? `${quien} necesita una matriz CUADRADA; esta es ${tam}.`);
}

/**
 * A number without the noise of floating point: 0 below the tolerance, the whole number it misses by a hair, or 12
 * significant digits.
 */
export function limpio(v: number, tol = 1e-12): number {
  if (Math.abs(v) < (tol || 1e-12)) return 0;
  const r = Math.round(v);
  if (r !== 0 && Math.abs(v - r) < 1e-10 * Math.abs(v)) return r;
  return Number(v.toPrecision(12)) + 0;
}

/** The largest absolute entry. */
export const mayor = (A: Filas): number => A.reduce((m, f) => f.reduce((n, x) => Math.max(n, Math.abs(x)), m), 0);

/**
 * The matrix with 0 for entries that are only the rounding of an earlier calculation, as cos 90° = 6·10⁻¹⁷ beside 1.
 * Rows and columns are first brought to one scale, so that true small values stay; whole numbers stay as they are.
 */
export function sinMotas(A: Filas): MatrizNumerica {
  if (esEntera(A)) return A.map((f) => [...f]);
  const { M } = iguala(REALES, A);
  return A.map((f, i) => f.map((x, j) => (Math.abs(M[i]![j]!) <= RUIDO ? 0 : x)));
}

/** Whether every pair (aᵢⱼ, aⱼᵢ) satisfies a = signo·b, each within its own rounding. */
function parejas(A: Filas, signo: 1 | -1): boolean {
  const n = A.length;
  if (n !== A[0]!.length) return false;
  const casi = (a: number, b: number) => Math.abs(a - signo * b) <= RUIDO * Math.max(Math.abs(a), Math.abs(b));
  return A.every((f, i) => f.every((x, j) => casi(x, A[j]![i]!)));
}
export const esSimetrica = (A: Filas): boolean => parejas(A, 1);
export const esAntisimetrica = (A: Filas): boolean => parejas(A, -1);

/** What is written of a number: a whole one as it is, 12 digits of any other. */
export const corta = (x: number): number => (Number.isInteger(x) ? x : Number(x.toPrecision(12))) + 0;

export const llano = (x: number): string => numeroLlano(corta(x));
