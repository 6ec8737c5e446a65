import { CTES, escribe, type Rac, rEntero, rNum, rSig } from './rac';
import type { Escrito, Nodo, NodoFn } from './tipos';

export const num = (v: Rac): Nodo => ({ t: 'num', v, x: rNum(v) });

/** a − b as it is written by hand: nothing for a 0, and 1 added for a −1. */
export function menos(a: Nodo, b: Nodo): Nodo {
  if (b.t === 'num' && rSig(b.v) === 0) return a;
  return b.t === 'neg' && b.a.t === 'num' ? { t: 'op', o: '+', a, b: b.a } : { t: 'op', o: '-', a, b };
}

const hijos = (n: Nodo): Nodo[] => (n.t === 'op' ? [n.a, n.b] : n.t === 'neg' || n.t === 'fn' ? [n.a] : []);

/** Every node of the tree, from left to right, each before what it holds. */
export function* recorre(raiz: Nodo): Generator<Nodo> {
  const pila = [raiz];
  for (let n = pila.pop(); n; n = pila.pop()) {
    yield n;
    pila.push(...hijos(n).reverse());
  }
}

/** The names of the variables in order of first appearance. */
export function recogeVars(...nodos: Nodo[]): string[] {
  const nombres = new Set<string>();
  for (const raiz of nodos) for (const n of recorre(raiz)) if (n.t === 'var') nombres.add(n.n);
  return [...nombres];
}

export const tieneVar = (n: Nodo, v: string): boolean => recogeVars(n).includes(v);

export const nodosFn = (raiz: Nodo, ...nombres: string[]): NodoFn[] =>
  [...recorre(raiz)].filter((n): n is NodoFn => n.t === 'fn' && nombres.includes(n.n));

/** A copy in which each listed node stands replaced by its partner. */
export function sustituye(n: Nodo, cambios: ReadonlyMap<Nodo, Nodo>): Nodo {
  const otro = cambios.get(n);
  if (otro) return otro;
  if (n.t === 'op') return { ...n, a: sustituye(n.a, cambios), b: sustituye(n.b, cambios) };
  return n.t === 'neg' || n.t === 'fn' ? { ...n, a: sustituye(n.a, cambios) } : n;
}

// --- writing -----------------------------------------------------------------------------------------------------

const NIVEL = { '+': 1, '-': 1, '*': 3, '/': 3, '^': 4 } as const;

/** How tightly a node holds together; whatever begins with a minus only as much as a sum. */
function precDe(n: Nodo): number {
  if (n.t === 'op') return NIVEL[n.o];
  if (n.t === 'neg') return 1;
  return n.t !== 'num' ? 5 : rSig(n.v) < 0 ? 1 : rEntero(n.v) ? 5 : 3;
}

/** The level that each operand must reach to stand without parentheses, and the sign between them. */
const LADOS = {
  '+': { izq: 1, der: 2, txt: ' + ', tex: ' + ' },
  '-': { izq: 1, der: 2, txt: ' − ', tex: ' - ' },
  '*': { izq: 3, der: 3, txt: '·', tex: ' \\cdot ' },
  '/': { izq: 3, der: 4, txt: '/', tex: '' },
} as const;

function fnTxt(n: NodoFn, tex: boolean): string {
  const a = nodoTxt(n.a, tex);
  if (n.n === 'abs') return tex ? `\\left|${a}\\right|` : `|${a}|`;
  if (n.n === 'sqrt') return tex ? `\\sqrt{${a}}` : `√(${a})`;
  if (n.n === 'log' && n.base) return tex ? `\\log_{${n.base}}(${a})` : `log_${n.base}(${a})`;
  return tex ? `\\operatorname{${n.n}}(${a})` : `${n.n}(${a})`;
}

/** The tree as text or LaTeX, with the fewest parentheses. */
export function nodoTxt(n: Nodo, tex = false): string {
  const cara: keyof Escrito = tex ? 'tex' : 'txt';
  const lado = (hijo: Nodo, pide: number): string => {
    const t = nodoTxt(hijo, tex);
    return precDe(hijo) >= pide ? t : tex ? `\\left(${t}\\right)` : `(${t})`;
  };
  switch (n.t) {
    case 'num':
      return escribe(n.v)[cara];
    case 'cte':
      return CTES[n.n][cara];
    case 'var':
      return n.n;
    case 'neg':
      return (tex ? '-' : '−') + lado(n.a, 3);
    case 'fn':
      return fnTxt(n, tex);
    case 'op': {
      if (n.o === '^') return `${lado(n.a, 5)}^{${nodoTxt(n.b, tex)}}`;
      if (n.o === '/' && tex) return `\\dfrac{${nodoTxt(n.a, true)}}{${nodoTxt(n.b, true)}}`;
      const { izq, der, ...signo } = LADOS[n.o];
      return lado(n.a, izq) + signo[cara] + lado(n.b, der);
    }
  }
}

export const escrito = (n: Nodo): Escrito => ({ txt: nodoTxt(n), tex: nodoTxt(n, true) });

// --- value -------------------------------------------------------------------------------------------------------

const FUNCIONES: Record<string, (x: number) => number> = {
  abs: Math.abs,
  sqrt: Math.sqrt,
  exp: Math.exp,
  ln: (x) => (x > 0 ? Math.log(x) : Number.NaN),
  sen: Math.sin,
  cos: Math.cos,
  tan: Math.tan,
  arcsen: Math.asin,
  arccos: Math.acos,
  arctan: Math.atan,
  senh: Math.sinh,
  cosh: Math.cosh,
  tanh: Math.tanh,
};

export function valorFn(n: NodoFn, a: number): number {
  if (n.n !== 'log') return FUNCIONES[n.n]?.(a) ?? Number.NaN;
  if (!(a > 0)) return Number.NaN;
  if (n.base === 2) return Math.log2(a);
  return n.base && n.base !== 10 ? Math.log(a) / Math.log(n.base) : Math.log10(a);
}

export const OPERACIONES: Record<'+' | '-' | '*' | '/' | '^', (a: number, b: number) => number> = {
  '+': (a, b) => a + b,
  '-': (a, b) => a - b,
  '*': (a, b) => a * b,
  // Not infinity, which a second division would turn into a value: 1/(1/x) has none at 0.
  '/': (a, b) => (b === 0 ? Number.NaN : a / b),
  '^': (a, b) => (a === 0 && b < 0 ? Number.NaN : a ** b),
};

/** The value with the variable at x; not a number where it has none, or for any other letter. */
export function evalNodo(n: Nodo, variable: string, x: number): number {
  switch (n.t) {
    case 'num':
      return n.x;
    case 'cte':
      return CTES[n.n].x;
    case 'var':
      return n.n === variable ? x : Number.NaN;
    case 'neg':
      return -evalNodo(n.a, variable, x);
    case 'op':
      return OPERACIONES[n.o](evalNodo(n.a, variable, x), evalNodo(n.b, variable, x));
    case 'fn':
      return valorFn(n, evalNodo(n.a, variable, x));
    default:
      return Number.NaN;
  }
}
