/*
 * Checks that a matrix is square and finite, then passes it to the shared elimination.
 * ordenSuperior calls resuelveSistema for the constants of the basis and gauss without b for the
 * determinant alone.
 */
import { type Eliminada, elimina } from '../../../core/numerico/eliminacion';

type Matriz = readonly (readonly number[])[];

/** The solution of A·x = b and the determinant, whatever the sizes of rows and columns. */
export function gauss(A: Matriz, b?: readonly number[]): Eliminada {
  const n = A.length;
  for (const fila of A) if (fila.length !== n) throw new Error(`La matriz debe ser cuadrada (${n}×${n}).`);
  for (const [i, fila] of A.entries()) {
    const j = fila.findIndex((x) => !Number.isFinite(x));
    if (j >= 0) throw new Error(`La matriz tiene una entrada no finita en la fila ${i + 1}, columna ${j + 1}.`);
  }
  return elimina(A, b);
}

/**
 * A singular system comes back from gauss without x; it becomes an error here, so a caller gets a
 * full vector or an exception.
 */
export function resuelveSistema(A: Matriz, b: readonly number[]): number[] {
  if (!Array.isArray(A) || !Array.isArray(b) || A.length !== b.length) {
    throw new Error('resuelveSistema: A debe ser n×n y b de largo n.');
  }
  const { x } = gauss(A, b);
  if (x) return x;
  throw new Error(
    'El sistema es singular (determinante ≈ 0): las ecuaciones no son independientes y no hay solución única. ' +
      'Revisa los datos (¿dos condiciones iguales? ¿una base repetida?).',
  );
}
