import { Evaluator } from '../../../core/evaluador';
import { isQuantity } from '../../../core/evaluador/valores';
import { AST } from '../../../core/lenguaje';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { scalar } from '../../../core/unidades/magnitud';

const NINGUNA = { isFunction: (): boolean => false, isUnit: (): boolean => false };
/** Letters that are numbers wherever a formula is drawn. */
const NUMEROS = new Set(['e', 'pi']);

/** A text that is one plain expression, read without the sheet's names and units; null for anything else. */
function expresion(texto: string): Nodo | null {
  try {
    const s = AST.parse(texto, NINGUNA);
    return s.type === 'eval' && !s.unit ? s.expr : null;
  } catch {
    return null;
  }
}

/** The letters that an expression leaves open, or null when it cannot be drawn at all. */
export function letrasLibres(texto: string): string[] | null {
  const nodo = expresion(texto);
  if (!nodo) return null;
  const { vars, funcs } = AST.freeNames(nodo);
  return funcs.size > 0 ? null : [...vars].filter((v) => !NUMEROS.has(v));
}

/** Whether an expression can be drawn with these letters alone. */
export const soloCon = (texto: string, permitidas: readonly string[]): boolean =>
  letrasLibres(texto)?.every((v) => permitidas.includes(v)) ?? false;

/** An expression of one letter as a function of numbers; what has no value is not a number. */
export function funcionDe(texto: string, letra: string): (x: number) => number {
  const nodo = expresion(texto);
  return (x) => {
    if (!nodo) return Number.NaN;
    const valor = scalar(x);
    const ambito = { get: (n: string) => (n === letra ? valor : undefined), isLocal: (n: string) => n === letra };
    try {
      const y = Evaluator.evaluate(nodo, ambito, { sig: 6 });
      return isQuantity(y) ? y.si : Number.NaN;
    } catch {
      return Number.NaN;
    }
  };
}
