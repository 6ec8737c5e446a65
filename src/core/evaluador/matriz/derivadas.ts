import { ErrorDimensional, EvalError } from '../../comun/errores';
import { type Filas, iguala, REALES } from '../../numerico/eliminacion';
import { escalonadaEntera } from '../../numerico/enteras';
import { dimEq } from '../../unidades/dimension';
import { scalar } from '../../unidades/magnitud';
import type { Dim } from '../../unidades/tipos';
import { negate } from '../operaciones';
import { type Celda, isMatrix, Matrix, type Valor } from '../valores';
import { determinante } from './determinante';
import { matrizDe, submatriz, traspuesta } from './forma';
import { numMat } from './numeros';

/** The order of a square matrix. */
export function cuadradaO(m: Valor | undefined, quien: string): number {
  if (!m || !isMatrix(m)) throw new EvalError(`${quien} necesita una matriz.`);
  if (m.rows !== m.cols || !m.rows) {
    throw new EvalError(`${quien} necesita una matriz CUADRADA (esta es ${m.rows}×${m.cols}).`);
  }
  return m.rows;
}

/** The dimension that all cells share. */
export function mismaClase(m: Matrix, quien: string): Dim {
  const dim = m.data[0]?.[0]?.dim;
  if (dim && m.data.every((fila) => fila.every((z) => dimEq(z.dim, dim, true)))) return dim;
  throw new ErrorDimensional(
    `${quien} necesita que TODAS las celdas sean de la misma clase de magnitud: al escalonar se suman y se restan filas enteras, y mezclar clases no significa nada.`,
  );
}

/** The determinant of what stays when row i and column j, counted from 1, are struck out. */
export function menorComplementario(A: Matrix, i: number, j: number): Celda {
  const n = cuadradaO(A, 'El menor complementario');
  if (n < 2) {
    throw new EvalError(
      'El menor complementario necesita una matriz de 2×2 o mayor: al tachar su fila y su columna, una de 1×1 se queda sin nada.',
    );
  }
  const cabe = (k: number): boolean => Number.isInteger(k) && k >= 1 && k <= n;
  if (!cabe(i) || !cabe(j)) {
    throw new EvalError(`La fila y la columna del menor van de 1 a ${n} (llegaron ${i} y ${j}).`);
  }
  return determinante(submatriz(A, i - 1, j - 1));
}

/** The minor with the sign of its place. */
export const cofactor = (A: Matrix, i: number, j: number): Celda => {
  const menor = menorComplementario(A, i, j);
  return (i + j) % 2 ? (negate(menor) as Celda) : menor;
};

const deTodos = (A: Matrix, n: number, f: (i: number, j: number) => Celda): Matrix =>
  n === 1 ? new Matrix([[scalar(1)]]) : matrizDe(A.rows, A.cols, (i, j) => f(i + 1, j + 1));

export const matrizMenores = (A: Matrix): Matrix =>
  deTodos(A, cuadradaO(A, 'La matriz de menores'), (i, j) => menorComplementario(A, i, j));

export const matrizCofactores = (A: Matrix): Matrix =>
  deTodos(A, cuadradaO(A, 'La matriz de cofactores'), (i, j) => cofactor(A, i, j));

export function adjunta(A: Matrix): Matrix {
  cuadradaO(A, 'La adjunta');
  return traspuesta(matrizCofactores(A));
}

/**
 * The reduced echelon form. Rows and columns are first brought to one size, so that a zero is judged by its own row and
 * not by the largest entry of the matrix.
 */
function reducida(A: Filas<number>): number[][] {
  const { M, columnas } = iguala(REALES, A);
  const tolerancia = Math.max(M.length, columnas.length) * 1e-12;
  const residuo = tolerancia / 100;
  const pivotes: number[] = [];
  for (let j = 0; j < columnas.length && pivotes.length < M.length; j++) {
    const r = pivotes.length;
    let p = r;
    for (let i = r + 1; i < M.length; i++) if (Math.abs(M[i]![j]!) > Math.abs(M[p]![j]!)) p = i;
    if (Math.abs(M[p]![j]!) <= tolerancia) continue;
    [M[p], M[r]] = [M[r]!, M[p]!];
    const pivote = M[r]![j]!;
    const fila = M[r]!.map((x) => x / pivote);
    M[r] = fila;
    M.forEach((otra, i) => {
      if (i !== r && otra[j] !== 0) REALES.resta(otra, fila, otra[j]!, 0);
    });
    pivotes.push(j);
  }
  return M.map((fila, i) =>
    fila.map((x, j) =>
      i >= pivotes.length || Math.abs(x) <= residuo ? 0 : (x * columnas[pivotes[i]!]!) / columnas[j]!,
    ),
  );
}

export function escalonada(A: Matrix): Matrix {
  mismaClase(A, 'La escalonada reducida');
  const filas = numMat(A);
  const R = escalonadaEntera(filas)?.R ?? reducida(filas);
  return matrizDe(A.rows, A.cols, (i, j) => scalar(R[i]![j]!));
}
