import { esNumero } from '../lenguaje/arbol';
import type { Nodo } from '../lenguaje/tipos';
import { dimIsZero } from '../unidades/dimension';
import { isUnit } from '../unidades/lee';
import { unaUnidad } from './unidad';

/** «P/P_0·100 = %»: books write the hundred and the sign, and the sign says it once more. */

function vale(n: Nodo, veces: number): boolean {
  if (n.type === 'group') return vale(n.arg, veces);
  if (n.type === 'num') return n.value === veces;
  if (n.type !== 'pow' || !esNumero(n.base)) return false;
  const exp = n.exp.type === 'group' ? n.exp.arg : n.exp;
  return n.base.type === 'num' && exp.type === 'num' && n.base.value ** exp.value === veces;
}

/** The same without that factor; null where it is no factor of all of it. The 100 of 100 g belongs to its unit. */
function sinFactor(n: Nodo, veces: number): Nodo | null {
  if (n.type === 'group' || n.type === 'neg') {
    const arg = sinFactor(n.arg, veces);
    return arg && { ...n, arg };
  }
  if (n.type !== 'bin') return null;
  const { left, right } = n;
  if (n.op === '+' || n.op === '-') {
    // «V/V_0·100 − 100»
    const [a, b] = [left, right].map((t) => sinFactor(t, veces));
    const uno: Nodo = { type: 'num', value: 1, text: '1' };
    if (a) return b || vale(right, veces) ? { ...n, left: a, right: b ?? uno } : null;
    return b && vale(left, veces) ? { ...n, left: uno, right: b } : null;
  }
  if (n.op === '/') {
    const arriba = sinFactor(left, veces);
    return arriba && { ...n, left: arriba };
  }
  if (n.op !== '*') return null;
  if (vale(right, veces)) return left;
  const esMedida = n.implicit && right.type !== 'group' && (right.type !== 'id' || isUnit(right.name));
  if (vale(left, veces) && !esMedida) return right;
  const [a, b] = [sinFactor(left, veces), n.implicit ? null : sinFactor(right, veces)];
  if (a) return { ...n, left: a };
  return b && { ...n, right: b };
}

/** What is asked for in hundredths, thousandths or parts per million, without the hundred, thousand or million it was multiplied by. */
export function sinVeces(expr: Nodo, unidad: Nodo | null | undefined): Nodo {
  const una = unidad?.type === 'id' ? unaUnidad(unidad.name) : null;
  if (!una || !dimIsZero(una.dim) || una.si >= 0.1) return expr;
  return sinFactor(expr, Math.round(1 / una.si)) ?? expr;
}
