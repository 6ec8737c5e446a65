import { AST } from '../../../core/lenguaje';
import type { Nodo, NodoCmp, Sentencia } from '../../../core/lenguaje/tipos';
import { soloCon } from './dibujable';

/** Every node of a statement, in the order in which they are written. */
export function* nodos(x: unknown): Generator<Nodo> {
  if (typeof x !== 'object' || x === null) return;
  if ('type' in x) yield x as Nodo;
  for (const hijo of Object.values(x)) yield* nodos(hijo);
}

/** The statement as a tree: an equation is a comparison like those inside a call. */
export const arbol = (s: Sentencia): unknown =>
  s.type === 'equation' ? ({ type: 'cmp', op: '=', left: s.left, right: s.right } satisfies NodoCmp) : s;

const igualdades = (s: Sentencia): NodoCmp[] =>
  [...nodos(arbol(s))].filter((n): n is NodoCmp => n.type === 'cmp' && n.op === '=');

const esNombre = (n: Nodo | undefined, nombre: string): boolean => n?.type === 'id' && n.name === nombre;

/** y′, y′() or y′(x); but y′(0) is a condition, never the slope. */
function esDerivada(n: Nodo, dep: string, ind: string): boolean {
  if (n.type !== 'prime' || !esNombre(n.arg, dep) || n.orden !== 1) return false;
  return !n.args?.length || (n.args.length === 1 && esNombre(n.args[0], ind));
}

/** The slope f(x, y) of a first-order equation y′ = f(x, y), as plain text; null for any other equation. */
export function pendienteDe(s: Sentencia, dep: string, ind: string): string | null {
  const ordenes = [...nodos(arbol(s))].map((n) => (n.type === 'prime' && esNombre(n.arg, dep) ? n.orden : 0));
  if (Math.max(0, ...ordenes) > 1) return null;
  const ecuacion = igualdades(s).find((n) => esDerivada(n.left, dep, ind));
  const texto = ecuacion ? AST.toText(ecuacion.right) : '';
  return texto && soloCon(texto, [dep, ind]) ? texto : null;
}

function numero(n: Nodo | undefined): number | null {
  if (n?.type === 'group') return numero(n.arg);
  if (n?.type === 'num') return n.value;
  const valor = n?.type === 'neg' ? numero(n.arg) : null;
  return valor === null ? null : -valor;
}

/** Where a condition is set: the 0 of y(0), which may have been read as a product, and of y′(0). */
function punto(n: Nodo, dep: string): number | null {
  if (n.type === 'bin' && n.implicit && esNombre(n.left, dep) && n.right.type === 'group') return numero(n.right);
  if (n.type === 'call' && (n.rawName ?? n.name) === dep && n.args.length === 1) return numero(n.args[0]);
  if (n.type === 'prime' && esNombre(n.arg, dep) && n.args?.length === 1) return numero(n.args[0]);
  return null;
}

/** The abscissa of the first condition of an initial-value problem; 0 without one. */
export function puntoInicial(s: Sentencia, dep: string): number {
  for (const { left } of igualdades(s)) {
    const x0 = punto(left, dep);
    if (x0 !== null && Number.isFinite(x0)) return x0;
  }
  return 0;
}
