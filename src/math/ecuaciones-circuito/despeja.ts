/*
 * Puts numbers into the equations of a system and solves them, giving the unknowns in the order of
 * the rows.
 */
import type { Complejo } from '../../core/numerico/complejo';
import { factoriza, matriz, numero, resuelveSistema, suma, vector } from '../esquema-circuito/matriz';
import { type Entorno, evalua } from './evalua';
import type { Sistema } from './tipos';

/** The unknowns of a system in numbers. */
export function despeja({ filas }: Sistema, ent: Entorno): Complejo[] {
  const A = matriz(filas.length);
  const b = vector(filas.length);
  for (const [i, { coef, rhs }] of filas.entries()) {
    for (const [j, e] of coef.entries()) {
      // An absent coefficient is not added, so its column stays off the row's list and is skipped
      // later.
      const z = e && evalua(e, ent);
      if (z) suma(A, i, j, z.re, z.im);
    }
    const d = evalua(rhs, ent);
    [b.re[i], b.im[i]] = [d.re, d.im];
  }
  // The factors are a copy, so A still holds the original numbers that the refinement needs.
  const { x } = resuelveSistema(A, factoriza(A), b);
  return filas.map((_, k) => numero(x, k));
}
