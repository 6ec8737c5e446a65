import { numTex } from '../../vectores/hoja/piezas';
import { type Expr, eNeg, ePor, eSuma } from '../ecuaciones/expresion';
import type { Fila } from '../ecuaciones/tipos';
import { type Nombre, tex } from './nombre';
import { normaliza } from './normaliza';

/** How an expression calls what it is made of. */
export interface Contexto {
  nombre(id: string): Nombre;
  incognita(k: number): Nombre;
}

/** Where it stands: a term, a factor, under a minus, in a fraction, before an unknown. */
type Lugar = '+' | '*' | 'neg' | '/' | 'base';

type Hoja = Extract<Expr, { t: 'Z' | 'Y' }>;
const esHoja = (x: Expr): x is Hoja => x.t === 'Z' || x.t === 'Y';

/** An impedance or admittance that all terms have as a factor, and what else each of them has. */
function factorComun(terminos: readonly Expr[]): { hoja: Hoja; restos: Expr[] } | null {
  let comun: Hoja | null = null;
  const restos: Expr[] = [];
  for (const termino of terminos) {
    let [x, menos] = [termino, false];
    while (x.t === 'neg') [x, menos] = [x.x, !menos];
    if (x.t !== '*') return null;
    const i = x.a.findIndex(esHoja);
    const hoja = x.a[i] as Hoja | undefined;
    if (!hoja || x.a.length < 2 || (comun && (comun.t !== hoja.t || comun.id !== hoja.id))) return null;
    comun ??= hoja;
    const resto = ePor(x.a.toSpliced(i, 1));
    restos.push(menos ? eNeg(resto) : resto);
  }
  return comun && restos.length > 1 ? { hoja: comun, restos } : null;
}

const entreParentesis = (t: string): string => `\\left(${t}\\right)`;

/** Terms one after the other, each with its sign. */
export const unidos = (terminos: readonly string[]): string =>
  terminos.map((t, k) => (k && !t.startsWith('-') ? `+${t}` : t)).join('');

function sumaTex(terminos: readonly Expr[], cx: Contexto, lugar: Lugar): string {
  const comun = factorComun(terminos);
  if (comun) {
    const resto = exprTex(eSuma(comun.restos), cx, '/');
    const z = tex(cx.nombre(comun.hoja.id));
    return comun.hoja.t === 'Y' ? `\\frac{${resto}}{${z}}` : z + entreParentesis(resto);
  }
  const escritos = terminos.map((x) => exprTex(x, cx, '+'));
  const negativo = (t: string): boolean => t.startsWith('-');
  const suma = unidos([...escritos.filter((t) => !negativo(t)), ...escritos.filter(negativo)]);
  return lugar === '+' || lugar === '/' ? suma : entreParentesis(suma);
}

export function productoTex([primero = '1', ...resto]: readonly string[]): string {
  const otros = resto.map((t) => (t.startsWith('-') ? entreParentesis(t) : t)).join('\\cdot ');
  return primero === '-1' ? `-${otros}` : [primero, otros].filter(Boolean).join('\\cdot ');
}

/** An expression as a formula of the sheet. */
export function exprTex(crudo: Expr | null | undefined, cx: Contexto, lugar: Lugar = '+'): string {
  if (!crudo) return '0';
  const e = normaliza(crudo);
  switch (e.t) {
    case 'num':
      return numTex(e.v);
    case 'Z':
    case 'fuente':
    case 'k':
      return tex(cx.nombre(e.id));
    case 'Y':
      return `\\frac{1}{${tex(cx.nombre(e.id))}}`;
    case 'x':
      return tex(cx.incognita(e.k));
    case 'neg':
      return `-${exprTex(e.x, cx, 'neg')}`;
    case '+':
      return sumaTex(e.a, cx, lugar);
    case '*':
      return productoTex(e.a.map((x) => exprTex(x, cx, '*')));
    case '/':
      return `\\frac{${exprTex(e.a, cx, '/')}}{${exprTex(e.b, cx, '/')}}`;
  }
}

function terminoTex(coef: Expr, x: string, cx: Contexto): string {
  const e = normaliza(coef);
  if (e.t === 'neg') return `-${terminoTex(e.x, x, cx)}`;
  if (e.t === 'num' && Math.abs(e.v) === 1) return (e.v < 0 ? '-' : '') + x;
  return exprTex(e, cx, 'base') + x;
}

/** An equation, as it stands in a book. */
export function filaTex({ coef, rhs }: Pick<Fila, 'coef' | 'rhs'>, cx: Contexto): string {
  const terminos = coef.flatMap((c, k) => (c ? [terminoTex(c, tex(cx.incognita(k)), cx)] : []));
  return `${unidos(terminos) || '0'}=${exprTex(rhs, cx)}`;
}

export const matrizTex = (filas: readonly (readonly string[])[]): string =>
  `\\begin{bmatrix}${filas.map((f) => f.join(' & ')).join('\\\\ ')}\\end{bmatrix}`;
