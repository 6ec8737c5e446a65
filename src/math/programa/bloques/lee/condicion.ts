import type { Condicion } from '../tipos';
import { cierraPrimero, fueraDeTextos, parteArriba } from './comillas';

const SIGNOS: readonly [RegExp, string][] = [
  [/&&/g, '∧'],
  [/\|\|/g, '∨'],
  [/!=/g, '≠'],
  [/=>/g, '≥'],
  [/=</g, '≤'],
  [/==/g, '='],
  [/<>/g, '≠'],
  [/(^|[\s(])and(?=[\s(]|$)/g, '$1∧'],
  [/(^|[\s(])or(?=[\s(]|$)/g, '$1∨'],
  [/(^|[\s(∧∨])not(?=[\s(])/g, '$1¬'],
  [/(^|[\s(∧∨])!(?=[^=])/g, '$1¬'],
];

/** A condition whose typed connectives are signs. The Spanish words «y», «o» and «no» are names like any other. */
const normalizaCond = (s: string): string =>
  fueraDeTextos(s, (fuera) => SIGNOS.reduce((t, [re, signo]) => t.replace(re, signo), fuera)).trim();

/** Whether one pair of parentheses holds all of it. */
const envuelta = (s: string): boolean => s.startsWith('(') && cierraPrimero(s) === s.length - 1;

function arbol(s: string): Condicion {
  if (!s) throw new Error('La condición está vacía. Escribe una comparación, por ejemplo x > 0.');
  for (const [signo, op] of [
    ['∨', 'o'],
    ['∧', 'y'],
  ] as const) {
    const partes = parteArriba(s, signo);
    if (partes.length > 1) return { op, args: partes.map((p) => arbol(p.trim())) };
  }
  if (s.startsWith('¬')) return { op: 'no', arg: arbol(s.slice(1).trim()) };
  return envuelta(s) ? arbol(s.slice(1, -1).trim()) : { op: 'cmp', txt: s };
}

/** The tree of a condition: ∨ binds loosest, then ∧, then ¬. */
export const condicion = (txt: string): Condicion => arbol(normalizaCond(txt));
