import { toText } from '../../../core/lenguaje/imprime';
import { freeNames } from '../../../core/lenguaje/nombres';
import { parse } from '../../../core/lenguaje/sentencia';
import type { Nodo, NodoBin } from '../../../core/lenguaje/tipos';
import { CERO, entre, neg, por, type Q, suma, UNO } from './fraccion';
import { type Evalua, evaluado, exacto } from './numero';

/** A sum of unknowns times numbers, and a number. */
export interface Lineal {
  cte: Q;
  coef: Map<string, Q>;
}

/** An expression whose unknowns multiply each other, divide, or stand inside a function. */
export class NoLineal extends Error {}

/** Names that are numbers, never unknowns. */
const CONSTANTES = new Set(['pi', 'π']);

const soloNumero = (cte: Q): Lineal => ({ cte, coef: new Map() });

export const escala = ({ cte, coef }: Lineal, k: Q): Lineal => ({
  cte: por(cte, k),
  coef: new Map([...coef].map(([x, c]) => [x, por(c, k)])),
});

export function sumadas(a: Lineal, b: Lineal): Lineal {
  const coef = new Map(a.coef);
  for (const [x, c] of b.coef) coef.set(x, suma(coef.get(x) ?? CERO, c));
  return { cte: suma(a.cte, b.cte), coef };
}

const sinIncognitas = (n: Nodo): boolean => [...freeNames(n).vars].every((x) => CONSTANTES.has(x));

const OPERACIONES: Partial<Record<NodoBin['op'], (a: Lineal, b: Lineal) => Lineal>> = {
  '+': sumadas,
  '-': (a, b) => sumadas(a, escala(b, neg(UNO))),
  '*': (a, b) => (a.coef.size > 0 ? escala(a, b.cte) : escala(b, a.cte)),
  '/': (a, b) => escala(a, entre(UNO, b.cte)),
};

function deNodo(n: Nodo, evalua?: Evalua): Lineal {
  const lee = (m: Nodo): Lineal => deNodo(m, evalua);
  if (n.type === 'num') return soloNumero(exacto(n.text ?? String(n.value)));
  if (n.type === 'group') return lee(n.arg);
  if (n.type === 'neg') return escala(lee(n.arg), neg(UNO));
  if (n.type === 'id' && !CONSTANTES.has(n.name)) return { cte: CERO, coef: new Map([[n.name, UNO]]) };
  const opera = n.type === 'bin' && OPERACIONES[n.op];
  if (opera) {
    const conNumero = n.op === '*' ? sinIncognitas(n.left) || sinIncognitas(n.right) : sinIncognitas(n.right);
    if (conNumero || n.op === '+' || n.op === '-') return opera(lee(n.left), lee(n.right));
  }
  if (!sinIncognitas(n)) throw new NoLineal();
  return soloNumero(evaluado(toText(n), evalua));
}

/** A number that the reader of formulas would not take as such. */
const inicio = String.raw`(?<![\p{L}\d_.,)^/]\s*)`;
const MILLARES = /(?<![\p{L}\d_.,])\d{1,3}(?:\s\d{3})+(?!\d)/gu;
const MIXTO = new RegExp(String.raw`${inicio}(\d+)(?:_|\s+)(\d+)\s*/\s*(\d+)`, 'gu');
const FRACCION = new RegExp(String.raw`${inicio}(\d+(?:\.\d+)?)\s*/\s*(\d+)(?![\d.])`, 'gu');

/** On the blackboard 1/2x is half of x, 1 1/2 is one and a half, 5% is a number, and the comma is the decimal one. */
const deFormula = (lado: string): string =>
  lado
    .replaceAll('×', '*')
    .replace(/(\d),(?=\d)|(?<!\d),(?=\d)/g, '$1.')
    .replace(MILLARES, (m) => m.replace(/\s/g, ''))
    .replace(MIXTO, '($1+$2/$3)')
    .replace(FRACCION, '($1/$2)')
    .replaceAll('%', '*0.01');

/** Reads one side of an equation. Throws a NoLineal, an ErrorLectura, or what the sheet says of a number in it. */
export function leeLado(lado: string, evalua?: Evalua): Lineal {
  const s = parse(deFormula(lado));
  if (s.type === 'empty') return soloNumero(CERO);
  if (s.type !== 'eval') throw new NoLineal();
  return deNodo(s.expr, evalua);
}
