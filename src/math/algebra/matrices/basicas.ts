/*
 * Basic matrix arithmetic: builders, transpose, trace, sum, product and the row operations of
 * elimination. The public operations check their input through `revisa` or `exigeCuadrada`, while
 * `multiplica` and `menor` trust the caller. Results are new arrays, so the matrices passed in
 * stay unchanged. Row and column indices count from 0, though messages show them from 1.
 */
import { EvalError } from '../../../core/comun/errores';
import { limpiaCon, RUIDO } from '../../../core/numerico/ruido';
import { exigeCuadrada, type Filas, type MatrizNumerica, medidas, revisa } from './revisa';

const llena = (f: number, c: number, valor: (i: number, j: number) => number): MatrizNumerica =>
  Array.from({ length: f }, (_, i) => Array.from({ length: c }, (_, j) => valor(i, j)));

export const ceros = (f: number, c: number): MatrizNumerica => llena(f, c, () => 0);
export const unos = (f: number, c: number): MatrizNumerica => llena(f, c, () => 1);
/** 1, 2, 3… along the rows. */
export const secuencia = (f: number, c: number): MatrizNumerica => llena(f, c, (i, j) => i * c + j + 1);
export const identidad = (n: number): MatrizNumerica => llena(n, n, (i, j) => (i === j ? 1 : 0));
export const diagonal = (valores: readonly number[]): MatrizNumerica =>
  llena(valores.length, valores.length, (i, j) => (i === j ? valores[i]! : 0));

/** Whole numbers, or two decimals, between a and b. */
export const aleatoria = (f: number, c: number, a = -9, b = 9, enteros = true): MatrizNumerica =>
  llena(f, c, () => {
    // Rounding a small negative number gives −0, and the + 0 at the end turns it into plain 0.
    const x = a + Math.random() * (b - a);
    return (enteros ? Math.round(x) : Math.round(x * 100) / 100) + 0;
  });

export const transpuesta = (A: Filas): MatrizNumerica => {
  revisa(A, 'La transpuesta');
  return llena(A[0]!.length, A.length, (i, j) => A[j]![i]!);
};

/** The sum of the diagonal. */
export const traza = (A: Filas): number => {
  const d = exigeCuadrada(A, 'La traza').map((f, i) => f[i]!);
  // The tolerance follows the largest diagonal entry, so what is left after large entries cancel
  // is judged by their size and not by the tiny sum.
  return limpiaCon(
    d.reduce((s, x) => s + x, 0),
    RUIDO * Math.max(...d.map(Math.abs)),
  );
};

/**
 * Adding 0 keeps −0 out of the result, as when −1 multiplies a 0.
 */
export const escalar = (A: Filas, k: number): MatrizNumerica =>
  revisa(A, 'Multiplicar por un número').map((f) => f.map((x) => k * x + 0));

/** A + B, or A − B when the sign is "-". */
export function suma(A: Filas, B: Filas, signo?: unknown): MatrizNumerica {
  revisa(A, 'Sumar');
  revisa(B, 'Sumar');
  if (A.length !== B.length || A[0]!.length !== B[0]!.length) {
    throw new EvalError(
      `Para sumar, las dos matrices deben tener el mismo tamaño: una es ${medidas(A)} y la otra ${medidas(B)}.`,
    );
  }
  // Anything other than "-" adds, a missing sign included.
  const k = signo === '-' ? -1 : 1;
  return A.map((f, i) => f.map((x, j) => x + k * B[i]![j]!));
}

/** The product without any check. */
export const multiplica = (A: Filas, B: Filas): MatrizNumerica =>
  A.map((f) => B[0]!.map((_, j) => f.reduce((s, x, k) => s + x * B[k]![j]!, 0)));

/**
 * Absolute values, so that multiplying two such matrices gives the size of the terms in each cell
 * before they cancel.
 */
const deTamano = (fila: readonly number[]): number[] => fila.map(Math.abs);

export function producto(A: Filas, B: Filas): MatrizNumerica {
  revisa(A, 'Multiplicar');
  revisa(B, 'Multiplicar');
  if (A[0]!.length !== B.length) {
    throw new EvalError(
      `Para multiplicar, las columnas de la primera (${A[0]!.length}) deben ser tantas como las filas de la segunda (${B.length}).`,
    );
  }
  // cells whose terms cancel are 0, as in P·D·P⁻¹
  const tallas = multiplica(A.map(deTamano), B.map(deTamano));
  // The row 0.1, 0.2, −0.3 times a column of ones leaves about 5.6e-17 in floating point, while
  // its size is about 0.6; the tolerance is RUIDO times that 0.6.
  return multiplica(A, B).map((f, i) => f.map((x, j) => limpiaCon(x, RUIDO * tallas[i]![j]!)));
}

/** The matrix without row i and column j. */
export const menor = (A: Filas, i: number, j: number): MatrizNumerica =>
  A.filter((_, f) => f !== i).map((f) => f.filter((_, c) => c !== j));

/**
 * Checks the whole matrix before picking the row; a negative or too large index finds nothing and
 * throws.
 */
function fila(A: Filas, i: number): readonly number[] {
  const f = revisa(A, 'La operación de filas')[i];
  if (!f) throw new EvalError(`La fila ${i + 1} no existe: van de 1 a ${A.length}.`);
  return f;
}

/** Row i times k. */
export function multiplicaFila(A: Filas, i: number, k: number): MatrizNumerica {
  const nueva = fila(A, i).map((x) => k * x + 0);
  // NaN is refused here as well as 0. The row is looked up first, so a wrong index is reported
  // before a wrong factor.
  if (!k) throw new EvalError('Multiplicar una fila por 0 no está permitido: se pierde una ecuación.');
  return A.map((f, r) => (r === i ? nueva : [...f]));
}

/** k times row j added to row i. */
export function sumaFilaMultiplo(A: Filas, i: number, j: number, k: number): MatrizNumerica {
  const [a, b] = [fila(A, i), fila(A, j)];
  // With i equal to j the row would just be scaled by 1 + k, and k = −1 would wipe it out.
  if (i === j) {
    throw new EvalError('Para sumar a una fila un múltiplo de OTRA, las dos filas deben ser distintas.');
  }
  // Row i is computed from the original rows, and the others are copied so that the result shares
  // none with A.
  return A.map((f, r) => (r === i ? a.map((x, c) => x + k * b[c]!) : [...f]));
}
