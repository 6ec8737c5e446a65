import { parse } from '../../../../core/lenguaje/sentencia';
import type { Nodo, NodoCmp, Sentencia } from '../../../../core/lenguaje/tipos';
import { isUnit } from '../../../../core/unidades/lee';
import { aPy, type OpcionesTexto } from './imprime';

const igualdad = (left: Nodo, right: Nodo): NodoCmp => ({ type: 'cmp', op: '=', left, right });

/**
 * What a statement asks the engine about. A target unit is the other side of an equation there: in x² = a nobody
 * converts to years.
 */
export function nodoDe(s: Sentencia): Nodo | null {
  if (s.type === 'empty') return null;
  if (s.type === 'equation') return igualdad(s.left, s.right);
  if (s.type !== 'eval' || !s.unit || s.bare) return s.expr;
  return s.alt ? igualdad(s.alt.left, s.alt.right) : igualdad(s.expr, s.unit);
}

/** An equation as its two sides joined by " = ", anything else whole. */
export function escribeNodo(nodo: Nodo, opciones?: OpcionesTexto): string {
  const n = nodo.type === 'group' ? nodo.arg : nodo;
  if (n.type !== 'cmp' || n.op !== '=') return aPy(nodo, opciones);
  return `${aPy(n.left, opciones)} = ${aPy(n.right, opciones)}`;
}

/** What the reader of formulas does not understand goes on with its signs as the engine writes them. */
const adapta = (texto: string): string =>
  texto
    .replaceAll('^', '**')
    .replace(/(?<![\p{L}\p{N}_])sen\(/gu, 'sin(')
    .replace(/\|([^|]*)\|/g, 'Abs($1)')
    .replace(/(?<![\p{L}\p{N}_])inf(?![\p{L}\p{N}_])/gu, 'oo');

/** A node, or a formula as plain text, in engine text. */
export function aPython(algo: Nodo | string | null | undefined, opciones?: OpcionesTexto): string {
  if (algo && typeof algo === 'object') return escribeNodo(algo, opciones);
  const texto = algo ?? '';
  try {
    const nodo = nodoDe(parse(texto, { isUnit }));
    return nodo ? escribeNodo(nodo, opciones) : adapta(texto);
  } catch {
    return adapta(texto);
  }
}
