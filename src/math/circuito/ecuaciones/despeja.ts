/*
 * Turns the symbolic rows of a system into a complex matrix and a right-hand side, and solves
 * them. There is one unknown per row, and the result keeps their order, so it can serve as the x
 * with which other expressions are evaluated.
 */
import type { Complejo } from '../../../core/numerico/complejo';
import { factoriza, matriz, numero, resuelveSistema, suma, vector } from '../solucion/matriz';
import { type Entorno, evalua } from './evalua';
import type { Sistema } from './tipos';

const finito = ({ re, im }: Complejo): boolean => Number.isFinite(re) && Number.isFinite(im);

/** The unknowns of a system in numbers; none while a value is missing or nothing determines them. */
export function despeja({ filas }: Sistema, ent: Entorno): Complejo[] {
  const A = matriz(filas.length);
  const b = vector(filas.length);
  for (const [i, { coef, rhs }] of filas.entries()) {
    for (const [j, e] of coef.entries()) {
      const z = e && evalua(e, ent);
      if (z && !finito(z)) return [];
      if (z) suma(A, i, j, z.re, z.im);
    }
    const d = evalua(rhs, ent);
    if (!finito(d)) return [];
    [b.re[i], b.im[i]] = [d.re, d.im];
  }
  const F = factoriza(A);
  // Callers get the same empty list here as for a coefficient that is not finite.
  if (F.menor === 0) return [];
  const { x } = resuelveSistema(A, F, b);
  return filas.map((_, k) => numero(x, k));
}
