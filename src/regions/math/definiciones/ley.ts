import type { Motivo } from '../../../core/comun/errores';
import type { Nodo, Sentencia } from '../../../core/lenguaje/tipos';
import { TORV } from '../../../torv';
import { arbol, nodos } from '../graficas/ecuacion-diferencial';
import type { Sitio } from './sitio';

/** The name that stands right before the parentheses of «2y(x)», read as a product. */
function ultimoNombre(n: Nodo): string | null {
  if (n.type === 'id') return n.name;
  return n.type === 'bin' && n.implicit ? ultimoNombre(n.right) : null;
}

/** What a name is applied to: the «x+h» of f(x+h) and the «a» of f′(a). */
function argumentos(todos: readonly Nodo[], nombre: string): Nodo[] {
  return todos.flatMap((n) => {
    if (n.type === 'prime') return n.arg.type === 'id' && n.arg.name === nombre ? (n.args ?? []) : [];
    const aplicado = n.type === 'bin' && n.implicit && n.right.type === 'group' && ultimoNombre(n.left) === nombre;
    return aplicado && n.right.type === 'group' ? [n.right.arg] : [];
  });
}

/** The unknown of a differential equation depends on one letter, such as x or t; y(0) is a condition. */
const esVariable = (n: Nodo): boolean => n.type === 'num' || (n.type === 'id' && /^[f-zθφ]$/.test(n.name));

/** f′(x) = lim (f(x+h) − f(x))/h: the function without a definition that the formula speaks of. */
function funcionCualquiera(todos: readonly Nodo[]): string | undefined {
  const derivadas = todos.flatMap((n) => (n.type === 'prime' && n.arg.type === 'id' ? [n.arg.name] : []));
  return derivadas.find(
    (f) => !TORV.App?.doc?.graph.isFunction(f) && argumentos(todos, f).some((arg) => !esVariable(arg)),
  );
}

/** The x of a sum of x_i, when no list of the sheet is called so. */
function listaCualquiera(todos: readonly Nodo[]): string | undefined {
  for (const n of todos) {
    if (n.type !== 'call' || n.name !== 'Sum' || n.args[1]?.type !== 'id') continue;
    const indice = `_${n.args[1].name}`;
    for (const hijo of nodos(n.args[0]))
      if (hijo.type === 'id' && hijo.name.endsWith(indice)) return hijo.name.slice(0, -indice.length);
  }
  return undefined;
}

/** ∫u dv = u·v − ∫v du: as an equation its only answer would be u = 0. */
function porPartes(todos: readonly Nodo[]): boolean {
  const letras = todos.flatMap((n) => (n.type === 'call' && n.name === 'Integral' ? [n.args[1]] : []));
  return new Set(letras.map((l) => (l?.type === 'id' ? l.name : ''))).size > 1;
}

/**
 * What is missing in an equation that states a rule for any function, list or pair of letters: solved for one of them it
 * would give nonsense that looks like an answer. Null for every other formula.
 */
export function faltaEnLey(s: Sentencia | null | undefined): string | null {
  if (s?.type !== 'equation' || s.symbolic) return null;
  const todos = [...nodos(arbol(s))];
  const f = funcionCualquiera(todos);
  if (f) return `para calcular, define antes la función ${f}`;
  const lista = listaCualquiera(todos);
  if (lista) return `para calcular, define antes la lista ${lista}`;
  return porPartes(todos) ? 'es una regla: no hay nada que calcular' : null;
}

/** The same where a formula stands: «f(0) = 3» below f′(x) = 2x asks nothing by itself either. */
export const faltaAqui = (e: Sitio): string | null =>
  faltaEnLey(e._st) ??
  (TORV.Remedios?.condicionDe(e)
    ? 'es una condición de la ecuación de arriba'
    : (TORV.Remedios?.otraLetraEnLey(e) ?? null));

/** Two things are said to be equal, and nothing is asked. */
const afirma = (latex: string): boolean =>
  !latex.includes('\\coloneq') && /^[^=]+=[^=]*[^=\s][^=]*$/.test(latex) && !/\\(?:to|rightarrow)(?![a-z])/.test(latex);

/** P(A∪B) = P(A) + P(B) − P(A∩B), where A and B are any sets. */
export const esLeyDeConjuntos = (latex: string): boolean => /\\(?:cup|cap)(?![a-z])/.test(latex) && afirma(latex);

/** A law written below its letters' values, F = m·a: its right side was tried as a unit, and nobody asked for one. */
export const esLeyConValores = (latex: string, motivo?: Motivo): boolean =>
  motivo?.clase === 'letra-tapada' && afirma(latex);
