import { EvalError } from '../../comun/errores';
import { scalar } from '../../unidades/magnitud';
import { type Celda, isComplex, Matrix } from '../valores';

/** A new matrix of the same shape with f applied to every cell. */
export const mapM = (m: Matrix, f: (celda: Celda, i: number, j: number) => Celda): Matrix =>
  new Matrix(
    m.data.map((fila, i) => fila.map((celda, j) => f(celda, i, j))),
    m.par,
  );

/** f of each pair of cells at the same place of two matrices of one shape. */
export const zipM = (a: Matrix, b: Matrix, f: (x: Celda, y: Celda) => Celda): Matrix =>
  mapM(a, (celda, i, j) => f(celda, b.data[i]![j]!));

/** A larger matrix would fill the memory: the product of two long lists, one standing and one lying. */
const MAX_CELDAS = 250000;

export function matrizDe(filas: number, columnas: number, f: (i: number, j: number) => Celda): Matrix {
  if (filas * columnas > MAX_CELDAS) {
    throw new EvalError(`La matriz tendría ${filas}×${columnas} celdas: es demasiado grande para la hoja.`);
  }
  return new Matrix(Array.from({ length: filas }, (_, i) => Array.from({ length: columnas }, (_, j) => f(i, j))));
}

export const identidad = (n: number): Matrix => matrizDe(n, n, (i, j) => scalar(i === j ? 1 : 0));

export const traspuesta = (m: Matrix): Matrix => matrizDe(m.cols, m.rows, (i, j) => m.data[j]![i]!);

/** The matrix without row i and column j, both counted from 0. */
export const submatriz = (m: Matrix, i: number, j: number): Matrix =>
  new Matrix(m.data.filter((_, f) => f !== i).map((fila) => fila.filter((_, c) => c !== j)));

export const esVectorM = (m: Matrix): boolean => (m.cols === 1 || m.rows === 1) && m.rows * m.cols > 0;

/** The cells of a vector in order. */
export function celdas(m: Matrix): Celda[] {
  if (!esVectorM(m)) {
    throw new EvalError(
      m.rows * m.cols === 0
        ? 'Ese vector está vacío: no tiene componentes.'
        : `Aquí va un vector (una sola columna o una sola fila), y llegó una matriz de ${m.rows}×${m.cols}.`,
    );
  }
  return m.cols === 1 ? m.data.map((fila) => fila[0]!) : [...m.data[0]!];
}

/** A zero takes part in no unit rule unless it was written with a unit. */
export const esNula = (z: Celda): boolean => (isComplex(z) ? z.re === 0 && z.im === 0 : z.si === 0);
