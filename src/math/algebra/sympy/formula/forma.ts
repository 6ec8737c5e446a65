import type { Nodo } from '../../../../core/lenguaje/tipos';
import { pela } from '../texto/pegadas';

const esSuma = (nodo: Nodo): boolean => {
  const n = pela(nodo);
  return n.type === 'bin' && (n.op === '+' || n.op === '-');
};

/** A product or a power of sums: whoever writes one with an arrow wants it multiplied out. */
function esProducto(nodo: Nodo): boolean {
  const n = pela(nodo);
  if (n.type === 'pow') return esSuma(n.base) && pela(n.exp).type === 'num';
  if (n.type !== 'bin' || n.op !== '*') return false;
  return [n.left, n.right].some((f) => esSuma(f) || esProducto(f)) && !tieneCociente(n);
}

const tieneCociente = (nodo: Nodo): boolean => {
  const n = pela(nodo);
  return n.type === 'bin' && (n.op === '/' || tieneCociente(n.left) || tieneCociente(n.right));
};

/** What an expression with an arrow and nothing behind it asks for. */
export const formaDe = (nodo: Nodo): 'desarrollar' | 'simplificar' =>
  esProducto(nodo) ? 'desarrollar' : 'simplificar';

/** The letters of rango([1, m; m, 4]) → m stay letters: a rank is solved for none. */
export const esRango = (n: Nodo): boolean => n.type === 'call' && n.name === 'rank';
