import * as C from './complejo';
import { rangoEntero } from './enteras';

/** Elimination on plain lists of rows, real or complex. Arguments are never changed. */

export type Numero = number | C.Complejo;
export type Filas<T = Numero> = readonly (readonly T[])[];

/** What elimination needs to know of its numbers. The inner loop is one call per row, so that reals stay fast. */
export interface Cuerpo<T> {
  readonly cero: T;
  readonly uno: T;
  modulo(x: T): number;
  por(a: T, b: T): T;
  entre(a: T, b: T): T;
  escala(x: T, k: number): T;
  /** fila −= k·otra, from column `desde` on. */
  resta(fila: T[], otra: readonly T[], k: T, desde: number): void;
}

export const REALES: Cuerpo<number> = {
  cero: 0,
  uno: 1,
  modulo: Math.abs,
  por: (a, b) => a * b,
  entre: (a, b) => a / b,
  escala: (x, k) => x * k,
  resta(fila, otra, k, desde) {
    for (let j = desde; j < fila.length; j++) fila[j]! -= k * otra[j]!;
  },
};

export const COMPLEJOS: Cuerpo<C.Complejo> = {
  cero: C.complejo(0),
  uno: C.complejo(1),
  modulo: C.modulo,
  por: C.por,
  entre: C.entre,
  escala: C.escala,
  resta(fila, otra, k, desde) {
    for (let j = desde; j < fila.length; j++) fila[j] = C.resta(fila[j]!, C.por(k, otra[j]!));
  },
};

export const esReal = (A: Filas): A is Filas<number> => A.every((f) => f.every((x) => typeof x === 'number'));
export const aPares = (A: Filas): C.Complejo[][] =>
  A.map((f) => f.map((x) => (typeof x === 'number' ? C.complejo(x) : x)));

/** The power of two that brings the largest of these sizes near 1; powers of two change no digit. */
export function factorDos(modulos: Iterable<number>): number {
  let m = 0;
  for (const x of modulos) m = Math.max(m, x);
  return m > 0 && Number.isFinite(m) ? 2 ** -Math.round(Math.log2(m)) : 1;
}

export interface Igualada<T> {
  M: T[][];
  /** What each row and each column was multiplied by. */
  filas: number[];
  columnas: number[];
}

/** A copy with rows, then columns, of about the same size: what remains does not depend on the units. */
export function iguala<T>(K: Cuerpo<T>, A: Filas<T>): Igualada<T> {
  const filas = A.map((f) => factorDos(f.map(K.modulo)));
  const M = A.map((f, i) => f.map((x) => K.escala(x, filas[i]!)));
  const columnas = (M[0] ?? []).map((_, j) => factorDos(M.map((f) => K.modulo(f[j]!))));
  for (const f of M) for (let j = 0; j < f.length; j++) f[j] = K.escala(f[j]!, columnas[j]!);
  return { M, filas, columnas };
}

export interface Escalonada {
  rango: number;
  /** 1 or −1, by the row swaps made. */
  signo: number;
  /** The smallest pivot taken as such. */
  menor: number;
}

/**
 * Brings M to echelon form in place, over its first `columnas` columns, with the largest pivot of each column.
 * Pivots up to `tol` count as zero.
 */
export function escalona<T>(K: Cuerpo<T>, M: T[][], columnas: number, tol = 0): Escalonada {
  let rango = 0;
  let signo = 1;
  let menor = Number.POSITIVE_INFINITY;
  for (let j = 0; j < columnas && rango < M.length; j++) {
    let p = rango;
    for (let i = rango + 1; i < M.length; i++) if (K.modulo(M[i]![j]!) > K.modulo(M[p]![j]!)) p = i;
    const tam = K.modulo(M[p]![j]!);
    if (!(tam > tol)) continue;
    menor = Math.min(menor, tam);
    if (p !== rango) {
      [M[p], M[rango]] = [M[rango]!, M[p]!];
      signo = -signo;
    }
    const fila = M[rango]!;
    for (let i = rango + 1; i < M.length; i++) {
      if (K.modulo(M[i]![j]!) !== 0) K.resta(M[i]!, fila, K.entre(M[i]![j]!, fila[j]!), j);
    }
    rango++;
  }
  return { rango, signo, menor };
}

/** What a few roundings leave of a sum whose true value is 0, as a share of what was summed. */
export const RESIDUO = 16 * Number.EPSILON;

/**
 * Whether a square matrix is singular, told by the size of what went into each entry: a pivot that is no more than the
 * rounding of its own sum is none. Without it a matrix that lacks a pivot may get one from the noise.
 */
export function faltaPivote<T>(K: Cuerpo<T>, A: Filas<T>): boolean {
  const M = A.map((f) => [...f]);
  const talla = A.map((f) => f.map(K.modulo));
  const vale = (i: number, j: number): boolean => K.modulo(M[i]![j]!) > RESIDUO * talla[i]![j]!;
  for (let r = 0; r < M.length; r++) {
    let p = -1;
    for (let i = r; i < M.length; i++) {
      if (vale(i, r) && (p < 0 || K.modulo(M[i]![r]!) > K.modulo(M[p]![r]!))) p = i;
    }
    if (p < 0) return true;
    for (const X of [M, talla] as unknown[][]) [X[p], X[r]] = [X[r], X[p]];
    const [fila, suya] = [M[r]!, talla[r]!];
    const pivote = K.modulo(fila[r]!);
    for (let i = r + 1; i < M.length; i++) {
      const k = K.entre(M[i]![r]!, fila[r]!);
      const [veces, otra] = [K.modulo(k), talla[i]!];
      const error = Math.max(otra[r]!, veces * suya[r]!) / pivote;
      for (let j = r + 1; j < M.length; j++) {
        otra[j] = Math.max(otra[j]!, veces * suya[j]!, error * K.modulo(fila[j]!));
      }
      K.resta(M[i]!, fila, k, r);
    }
  }
  return false;
}

const TOL = 1e-12;
const mayor = <T>(K: Cuerpo<T>, M: Filas<T>): number =>
  M.reduce((m, f) => f.reduce((n, x) => Math.max(n, K.modulo(x)), m), 0);

function rangoEn<T>(K: Cuerpo<T>, M: T[][]): number {
  const columnas = M[0]?.length ?? 0;
  return escalona(K, M, columnas, Math.max(M.length, columnas) * TOL * mayor(K, M)).rango;
}

/** The rank independent of the units of rows and columns. */
export const rangoIgualado = (A: Filas): number =>
  rangoEntero(A) ??
  (esReal(A) ? rangoEn(REALES, iguala(REALES, A).M) : rangoEn(COMPLEJOS, iguala(COMPLEJOS, aPares(A)).M));

export interface Eliminada {
  /** The solution; null without a right-hand side or for a singular matrix. */
  x: number[] | null;
  det: number;
  singular: boolean;
}

/** Solves A·x = b and gives det A, whatever the scales of equations and unknowns. */
export function elimina(A: Filas<number>, b?: readonly number[]): Eliminada {
  const n = A.length;
  const { M, filas, columnas } = iguala(REALES, A);
  if (b) for (let i = 0; i < n; i++) M[i]!.push(b[i]! * filas[i]!);
  const { rango, signo } = escalona(REALES, M, n, n * Number.EPSILON);
  if (rango < n) return { x: null, det: 0, singular: true };
  let det = signo;
  for (let i = 0; i < n; i++) det *= M[i]![i]! / filas[i]! / columnas[i]!;
  return { x: b ? sustituye(M, n).map((v, j) => v * columnas[j]!) : null, det, singular: false };
}

/** Back substitution in an echelon matrix whose column n is the right-hand side. */
function sustituye(M: Filas<number>, n: number): number[] {
  const x = new Array<number>(n).fill(0);
  for (let i = n - 1; i >= 0; i--) {
    const fila = M[i]!;
    let s = fila[n]!;
    for (let j = i + 1; j < n; j++) s -= fila[j]! * x[j]!;
    x[i] = s / fila[i]!;
  }
  return x;
}
