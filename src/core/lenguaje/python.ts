import { EvalError } from '../comun/errores';
import { escribeArbol, type NodoDeDosLados } from './arbol';
import type { Nodo, NodoCall } from './tipos';

const NOMBRES = new Map([
  ['pi', 'pi'],
  ['e', 'E'],
  ['inf', 'oo'],
  ['oo', 'oo'],
]);
const CONJUNTOS: Record<string, string> = { '∪': '|', '∩': '&', '∖': '-', '△': '^' };
const RELACIONES: Record<string, (l: string, r: string) => string> = {
  '∈': (l, r) => `(${l} in ${r})`,
  '∉': (l, r) => `(${l} not in ${r})`,
  '∋': (l, r) => `(${r} in ${l})`,
  '⊂': (l, r) => `(${l} < ${r})`,
  '⊆': (l, r) => `(${l} <= ${r})`,
  '⊃': (l, r) => `(${l} > ${r})`,
  '⊇': (l, r) => `(${l} >= ${r})`,
  '⊄': (l, r) => `(not ${l} < ${r})`,
  '⊈': (l, r) => `(not ${l} <= ${r})`,
  '⊅': (l, r) => `(not ${l} > ${r})`,
};
const LOGICA: Record<string, (l: string, r: string) => string> = {
  '∧': (l, r) => `(${l} and ${r})`,
  '∨': (l, r) => `(${l} or ${r})`,
  '⊻': (l, r) => `(${l} != ${r})`,
  '⇒': (l, r) => `((not ${l}) or ${r})`,
  '⇔': (l, r) => `(${l} == ${r})`,
};
const LLAMADAS: Record<string, (a: string[]) => string> = {
  ln: ([a]) => `log(${a})`,
  log: ([a, b]) => `log(${a}, ${b ?? 10})`,
  log10: ([a]) => `log(${a}, 10)`,
  log2: ([a]) => `log(${a}, 2)`,
  abs: ([a]) => `Abs(${a})`,
  max: (a) => `Max(${a.join(', ')})`,
  min: (a) => `Min(${a.join(', ')})`,
  mod: (a) => `Mod(${a.join(', ')})`,
  factorial: ([a]) => `factorial(${a})`,
  cbrt: ([a]) => `(${a})**Rational(1,3)`,
};

const lista = (nodos: readonly Nodo[]): string => nodos.map(toPython).join(', ');

/** An expression in the syntax of the algebra engine. Throws on ±, which is two values at once. */
export const toPython = (nodo: Nodo | null | undefined): string => escribeArbol(nodo, unSolo, dosLados);

function dosLados(padre: NodoDeDosLados, izquierda: Nodo, l: string): string {
  const { op, right } = padre;
  const r = toPython(right);
  if (padre.type === 'cmp') return l + (op === '=' ? '==' : op) + r;
  if (padre.type === 'setop') return `(${l} ${CONJUNTOS[op]} ${r})`;
  if (padre.type === 'setrel') return RELACIONES[op]?.(l, r) ?? '';
  if (padre.type === 'logic') {
    // Python chains comparisons: a > 1 != b > 2 would be three of them.
    const encadena = op === '⊻' || op === '⇔';
    const lado = (n: Nodo, texto: string) => (encadena && n.type === 'cmp' ? `(${texto})` : texto);
    return LOGICA[op]!(lado(izquierda, l), lado(right, r));
  }
  if (op === '+-' || op === '-+') throw new EvalError(dosValores(op === '+-' ? '±' : '∓'));
  if (op === '^' || op === '**') return potencia(izquierda, l, r);
  return `(${l}${op === 'mod' ? ' % ' : op === '×' ? '*' : op}${r})`;
}

const dosValores = (signo: string): string =>
  `El símbolo «${signo}» son dos valores a la vez y el motor simbólico solo trabaja con uno. Para ver los dos, escribe solo la expresión y termina en «=» (sin el «x =» de delante).`;

/** The text of a cube root ends in a power, which would take the exponent for itself. */
const potencia = (base: Nodo, b: string, e: string): string =>
  `(${base.type === 'call' && base.name === 'cbrt' ? `(${b})` : b}**${e})`;

function unSolo(n: Nodo): string {
  switch (n.type) {
    case 'num':
      return n.text ?? String(n.value);
    case 'id':
      return NOMBRES.get(n.name) ?? n.name;
    case 'group':
      return `(${toPython(n.arg)})`;
    case 'neg':
      return `(-${toPython(n.arg)})`;
    case 'not':
      return `(not ${toPython(n.arg)})`;
    case 'pow':
      return potencia(n.base, toPython(n.base), toPython(n.exp));
    case 'call':
      return llamada(n);
    case 'index':
      return `${toPython(n.base)}[${lista(n.index)}]`;
    case 'matrix':
      return `Matrix([${n.rows.map((fila) => `[${lista(fila)}]`).join(', ')}])`;
    case 'set':
      return n.elems.length ? `{${lista(n.elems)}}` : 'set()';
    default:
      return '';
  }
}

function llamada({ name, args }: NodoCall): string {
  const escritos = args.map(toPython);
  return Object.hasOwn(LLAMADAS, name) ? LLAMADAS[name]!(escritos) : `${name}(${escritos.join(', ')})`;
}
