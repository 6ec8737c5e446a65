import { EvalError } from '../comun/errores';
import type { Nodo, NodoLogic, NodoNo, OpLogico } from '../lenguaje/tipos';
import { cifras } from '../unidades/formato';
import type { Ambito, Contexto } from './contexto';
import { evaluate } from './despacho';
import { Bool, isBool, isQuantity, tipo, type Valor } from './valores';

/** The truth of a proposition. */
function verdad(v: Valor, op: OpLogico | '¬'): boolean {
  if (isBool(v)) return v.bool;
  const hay = isQuantity(v) ? `un número (${cifras(v.value(), 6)})` : tipo(v);
  throw new EvalError(
    `«${op}» une proposiciones (verdadero o falso) y aquí hay ${hay}. ¿Falta una comparación, como «x > 2» o «x ∈ A»? (Para comparar con «=» dentro de una proposición, ponlo entre paréntesis: (x = 4).)`,
  );
}

/** What the left side alone settles, so that x ≠ 0 ∧ 1/x > 2 does not divide by zero. */
const CORTA: Partial<Record<OpLogico, (p: boolean) => boolean | null>> = {
  '∧': (p) => (p ? null : false),
  '∨': (p) => (p ? true : null),
  '⇒': (p) => (p ? null : true),
};

export function logica(nodo: NodoLogic, ambito: Ambito | null, ctx: Contexto): Bool {
  const { op, left, right } = nodo;
  const p = verdad(evaluate(left, ambito, ctx), op);
  const sabido = CORTA[op]?.(p) ?? null;
  if (sabido !== null) return new Bool(sabido);
  const r = verdad(evaluate(right, ambito, ctx), op);
  if (op === '⊻') return new Bool(p !== r);
  if (op === '⇔') return new Bool(p === r);
  return new Bool(r);
}

export const niega = (nodo: NodoNo, ambito: Ambito | null, ctx: Contexto): Bool =>
  new Bool(!verdad(evaluate(nodo.arg, ambito, ctx), '¬'));

const DE_CONJUNTOS = new Set(['set', 'setop', 'setrel', 'logic', 'not']);
const hijos = (nodo: Nodo): Nodo[] => {
  switch (nodo.type) {
    case 'group':
    case 'neg':
      return [nodo.arg];
    case 'bin':
    case 'cmp':
      return [nodo.left, nodo.right];
    case 'pow':
      return [nodo.base, nodo.exp];
    case 'call':
      return nodo.args;
    default:
      return [];
  }
};

/** True when the tree holds a set, an operation or relation of sets, a connective or a negation. */
export function tieneConjuntos(raiz: Nodo): boolean {
  const faltan = [raiz];
  for (let nodo = faltan.pop(); nodo; nodo = faltan.pop()) {
    if (DE_CONJUNTOS.has(nodo.type)) return true;
    faltan.push(...hijos(nodo));
  }
  return false;
}
