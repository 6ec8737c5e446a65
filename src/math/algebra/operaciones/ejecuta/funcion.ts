import type { ContextoOperacion } from '../../../../core/ajenos';
import { capa } from '../../../../core/evaluador/contexto';
import { evaluate } from '../../../../core/evaluador/despacho';
import { isQuantity } from '../../../../core/evaluador/valores';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { scalar } from '../../../../core/unidades/magnitud';
import { hojaDe, lee } from '../../../formulas/lectura-llana';
import { llano } from './lee';

function nodoDe(escrita: string | undefined, letras: readonly string[], { scope }: ContextoOperacion): Nodo {
  const texto = llano(escrita);
  const hoja = hojaDe(scope);
  const s = texto ? lee(texto, { ...hoja, esVariable: (n) => letras.includes(n) || !!hoja.esVariable?.(n) }) : null;
  const nodo = !s || s.type === 'empty' ? null : s.type === 'equation' ? s.left : s.expr;
  if (!nodo)
    throw new Error(letras.length === 1 ? 'Escribe la función.' : `Escribe la función f(${letras.join(', ')}).`);
  if (s?.type !== 'equation' || (s.right.type === 'num' && s.right.value === 0)) return nodo;
  // y = x²
  if (nodo.type === 'id' && !letras.includes(nodo.name) && !hoja.esVariable?.(nodo.name)) return s.right;
  // x³ = 2 is asked where it holds: where x³ − 2 is zero
  return { type: 'bin', op: '-', left: nodo, right: { type: 'group', arg: s.right } };
}

/** An expression as a function of numbers. The other names are those of the sheet; each call may throw a sentence. */
export function funcionDe(
  escrita: string | undefined,
  letras: string | readonly string[],
  ctx: ContextoOperacion,
): (...x: number[]) => number {
  const nombres = typeof letras === 'string' ? [letras] : letras;
  const nodo = nodoDe(escrita, nombres, ctx);
  return (...xs) => {
    const ambito = nombres.reduce((a, n, i) => capa(a, n, scalar(xs[i]!)), ctx.scope ?? null);
    const v = evaluate(nodo, ambito!, {});
    if (!isQuantity(v)) throw new Error('La expresión no da un número.');
    return v.si;
  };
}
