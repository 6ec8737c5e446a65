import type { Nodo, Sentencia } from '../../../core/lenguaje/tipos';
import { nodos } from '../graficas/ecuacion-diferencial';
import { comoEnClase } from '../lecturas/otra-lectura';

const esSuma = (n: Nodo): boolean =>
  n.type === 'group' ? esSuma(n.arg) : n.type === 'bin' && (n.op === '+' || n.op === '-');

/** A sum that is multiplied, divided or raised. */
const juntaSuma = (n: Nodo): boolean =>
  (n.type === 'pow' && esSuma(n.base)) ||
  (n.type === 'bin' && (n.op === '*' || n.op === '/') && (esSuma(n.left) || esSuma(n.right)));

/** «(x + 2)² =», «2x + 3x =» and the determinant of [1, a; 2, 3] can be worked out with their letters; in «m·g·h =» only their values are missing. */
export function hayQueOperar(s: Sentencia | null | undefined): boolean {
  if (s?.type !== 'eval' || s.unit || s.bare) return false;
  const todos = [...nodos(s.expr)];
  const letras = todos.flatMap((n) => (n.type === 'id' && !n.unitHint ? [n.name] : []));
  const conMatriz = todos.some((n) => n.type === 'matrix');
  return letras.length > 0 && (conMatriz || new Set(letras).size < letras.length || todos.some(juntaSuma));
}

/** The same calculation as a question for the algebra engine. */
export const conLetras = (latex: string): string => (comoEnClase(latex) ?? latex).replace(/=\s*$/, '\\to ');
