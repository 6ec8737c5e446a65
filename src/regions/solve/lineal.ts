import { hijos } from '../../core/lenguaje/arbol';
import type { Nodo } from '../../core/lenguaje/tipos';
import type { Plan } from './ecuaciones';

/** The degree of an expression in some letters; infinite where it is no polynomial of low degree. */
function grado(n: Nodo, letras: ReadonlySet<string>): number {
  if (n.type === 'id') return !n.unitHint && letras.has(n.name) ? 1 : 0;
  if (n.type === 'group' || n.type === 'neg') return grado(n.arg, letras);
  if (n.type === 'bin') {
    const [a, b] = [grado(n.left, letras), grado(n.right, letras)];
    if (n.op === '+' || n.op === '-') return Math.max(a, b);
    if (n.op === '*') return a + b;
    if (n.op === '/' && b === 0) return a;
  }
  return hijos(n).some((h) => grado(h, letras) > 0) ? Number.POSITIVE_INFINITY : 0;
}

/** Whether elimination can solve a system: every equation is linear in what is asked for. */
export const esLineal = ({ ecuaciones, incognitas }: Pick<Plan, 'ecuaciones' | 'incognitas'>): boolean => {
  const letras = new Set(incognitas);
  return ecuaciones.every(({ left, right }) => grado(left, letras) <= 1 && grado(right, letras) <= 1);
};
