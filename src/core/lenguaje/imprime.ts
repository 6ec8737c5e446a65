import { escribeArbol, type NodoDeDosLados } from './arbol';
import type { Nodo } from './tipos';

const LOGICA: Record<string, number> = { '∧': -2, '⊻': -3, '∨': -3, '⇒': -4, '⇔': -5 };
const SUMAS = new Set(['+', '-', '+-', '-+']);
const OPERADOR: Record<string, string> = {
  '+': ' + ',
  '-': ' - ',
  '+-': ' ± ',
  '-+': ' ∓ ',
  mod: ' % ',
  '**': '^',
};

const esPotencia = (n: Nodo): boolean => n.type === 'pow' || (n.type === 'bin' && (n.op === '^' || n.op === '**'));

/** How tightly a node binds when it is written. */
function prec(n: Nodo): number {
  switch (n.type) {
    case 'bin':
      return SUMAS.has(n.op) ? 1 : esPotencia(n) ? 3 : 2;
    case 'neg':
      return 2;
    case 'num':
      return n.value < 0 && !n.text ? 2 : 4;
    case 'pow':
      return 3;
    case 'cmp':
    case 'setrel':
      return 0;
    case 'setop':
      return n.op === '∩' ? 0.7 : 0.5;
    case 'logic':
      return LOGICA[n.op]!;
    case 'not':
      return -1;
    default:
      return 4;
  }
}

const entre = (texto: string, si: boolean): string => (si ? `(${texto})` : texto);
const envuelve = (n: Nodo, nivel: number): string => entre(toText(n), prec(n) < nivel);
const lista = (nodos: readonly Nodo[], union = ', '): string => nodos.map(toText).join(union);

/** An expression as plain formula text, with parentheses only where reading it back needs them. */
export const toText = (nodo: Nodo | null | undefined): string => escribeArbol(nodo, unSolo, dosLados);

function dosLados(padre: NodoDeDosLados, izquierda: Nodo, texto: string): string {
  const nivel = prec(padre);
  // These two read to the right; all the others to the left.
  const aLaDerecha = padre.op === '⇒' || esPotencia(padre);
  const suelta = (hijo: number, seguro: boolean) => hijo < nivel || (hijo === nivel && !seguro);
  const signo = padre.type === 'bin' ? (OPERADOR[padre.op] ?? padre.op) : ` ${padre.op} `;
  const derecha = entre(toText(padre.right), suelta(prec(padre.right), aLaDerecha));
  return entre(texto, suelta(prec(izquierda), !aLaDerecha)) + signo + derecha;
}

function unSolo(n: Nodo): string {
  switch (n.type) {
    case 'num':
      return n.text ?? (Number.isFinite(n.value) ? String(n.value) : 'inf');
    case 'id':
      return n.name;
    case 'group':
      return `(${toText(n.arg)})`;
    case 'neg':
      return `-${envuelve(n.arg, 2)}`;
    case 'not':
      return `¬${envuelve(n.arg, 4)}`;
    case 'pow':
      // A power as base keeps its parentheses: 2^3^2 is 2^(3^2).
      return `${entre(toText(n.base), prec(n.base) <= 3)}^${envuelve(n.exp, 3)}`;
    case 'prime':
      return envuelve(n.arg, 4) + "'".repeat(n.orden || 1) + (n.args?.length ? `(${lista(n.args)})` : '');
    case 'call':
      return `${n.name}(${lista(n.args)})`;
    case 'nombrado':
      return `${n.name} = ${toText(n.value)}`;
    case 'index':
      return `${envuelve(n.base, 4)}[${lista(n.index)}]`;
    case 'matrix':
      return `[${n.rows.map((fila) => lista(fila)).join('; ')}]`;
    case 'set':
      return `{${lista(n.elems)}}`;
    case 'texto':
      return `"${n.texto}"`;
    default:
      return '';
  }
}
