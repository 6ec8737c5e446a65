import { EvalError } from '../../../core/comun/errores';
import { determinanteJuzgado } from '../../../core/numerico/condicion';
import { determinanteEntero } from '../../../core/numerico/enteras';
import { limpiaCon, RUIDO } from '../../../core/numerico/ruido';
import { menor } from './basicas';
import { exigeCuadrada, type Filas, type MatrizNumerica } from './revisa';

/** Value and size of a sum of products; the size tells a true small value from rounding. */
function enSuma(productos: number[]): number {
  const talla = productos.reduce((s, x) => s + Math.abs(x), 0);
  return limpiaCon(
    productos.reduce((s, x) => s + x, 0),
    RUIDO * talla,
  );
}

export function determinante(A: Filas): number {
  exigeCuadrada(A, 'El determinante', (t) => `El determinante solo existe en matrices CUADRADAS; esta es ${t}.`);
  const entero = determinanteEntero(A);
  if (entero !== null) return entero;
  const n = A.length;
  const a = (i: number, j: number) => A[i]![j]!;
  if (n === 1) return a(0, 0);
  if (n === 2) return enSuma([a(0, 0) * a(1, 1), -a(0, 1) * a(1, 0)]);
  if (n === 3) {
    const ciclo = [0, 1, 2].flatMap((j) => {
      const [k, l] = [(j + 1) % 3, (j + 2) % 3];
      return [a(0, j) * a(1, k) * a(2, l), -a(0, j) * a(1, l) * a(2, k)];
    });
    return enSuma(ciclo);
  }
  return limpiaCon(determinanteJuzgado(A).det as number, 0);
}

const menorDet = (A: Filas, i: number, j: number): number => (A.length === 1 ? 1 : determinante(menor(A, i, j)));
const cofactor = (A: Filas, i: number, j: number): number => ((i + j) % 2 ? 0 - menorDet(A, i, j) : menorDet(A, i, j));

export const menores = (A: Filas): MatrizNumerica =>
  exigeCuadrada(A, 'La matriz de menores').map((f, i) => f.map((_, j) => menorDet(A, i, j)));
export const cofactores = (A: Filas): MatrizNumerica =>
  exigeCuadrada(A, 'La matriz de cofactores').map((f, i) => f.map((_, j) => cofactor(A, i, j)));

/** The transpose of the cofactors. */
export function adjunta(A: Filas): MatrizNumerica {
  exigeCuadrada(A, 'La adjunta', () => 'La adjunta solo existe en matrices CUADRADAS.');
  return A.map((f, i) => f.map((_, j) => cofactor(A, j, i)));
}

export interface TerminoLaplace {
  i: number;
  j: number;
  valor: number;
  menor: number;
  cofactor: number;
  producto: number;
}
export interface Laplace {
  por: 'fila' | 'columna';
  indice: number;
  terminos: TerminoLaplace[];
  determinante: number;
}

/** The determinant along a row or column, term by term. */
export function laplace(A: Filas, indice: number, porColumna = false): Laplace {
  exigeCuadrada(A, 'El desarrollo de Laplace');
  const k = Math.trunc(indice);
  if (!(k >= 0 && k < A.length)) {
    throw new EvalError(`La ${porColumna ? 'columna' : 'fila'} ${k + 1} no existe: van de 1 a ${A.length}.`);
  }
  const terminos = A.map((_, t): TerminoLaplace => {
    const [i, j] = porColumna ? [t, k] : [k, t];
    const valor = limpiaCon(A[i]![j]!, 0);
    const c = cofactor(A, i, j);
    return { i, j, valor, menor: menorDet(A, i, j), cofactor: c, producto: limpiaCon(A[i]![j]! * c, 0) };
  });
  const suma = enSuma(terminos.map((t) => A[t.i]![t.j]! * t.cofactor));
  return { por: porColumna ? 'columna' : 'fila', indice: k, terminos, determinante: suma };
}
