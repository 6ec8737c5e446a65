import { SIN_PARENTESIS } from '../../../core/lenguaje/funciones';
import { comaTex } from '../../../kits/comun';
import type { Arbol } from './lee';
import { MENOS } from './numero';
import { junta } from './suma';

const propias = (nombres: string): [string, string][] => nombres.split(' ').map((n) => [n, `\\${n}`]);
const erguidas = (nombres: string): [string, string][] => nombres.split(' ').map((n) => [n, `\\operatorname{${n}}`]);

const FUNCIONES = new Map([
  ...propias('sin cos tan cot sec csc sinh cosh tanh arcsin arccos arctan ln log exp min max'),
  ...erguidas('sen tg ctg senh arcsen arctg asinh acosh atanh floor'),
  ['asin', '\\arcsin'],
  ['acos', '\\arccos'],
  ['atan', '\\arctan'],
  ['sign', '\\operatorname{sgn}'],
]);

const SIMBOLOS = new Map([
  ...propias('alpha beta gamma delta theta lambda mu nu pi rho sigma tau omega Delta Omega'),
  ['epsilon', '\\varepsilon'],
  ['phi', '\\varphi'],
  ['inf', '\\infty'],
  ['infinito', '\\infty'],
  ['oo', '\\infty'],
]);

const RAICES: Readonly<Record<string, string>> = { sqrt: '\\sqrt', raiz: '\\sqrt', cbrt: '\\sqrt[3]' };

const ALTA = /\\(?:frac|sqrt)/;

/** Parentheses that grow with what is tall. */
const cierra = (dentro: string): string => (ALTA.test(dentro) ? `\\left(${dentro}\\right)` : `(${dentro})`);

/** One index may have another below it; a third cannot be typeset. */
const indice = (texto: string): string => (/^[^_]*(?:_[^_]+)?$/.test(texto) ? texto : texto.replaceAll('_', '\\_'));

function nombre(texto: string): string {
  const simbolo = SIMBOLOS.get(texto) ?? (SIN_PARENTESIS.has(texto) ? FUNCIONES.get(texto) : undefined);
  if (simbolo) return simbolo;
  const [, base, resto] = /^([^_]+)_(.+)$/.exec(texto) ?? /^(\p{L})(\d+)$/u.exec(texto) ?? [];
  if (base && resto) return `${nombre(base)}_{${indice(resto)}}`;
  return /^[A-Za-z]{2,}$/.test(texto) ? `\\mathrm{${texto}}` : texto.replaceAll('_', '\\_');
}

function numero(texto: string): string {
  const [mantisa = '', exponente] = comaTex(texto).split(/e/i);
  if (exponente === undefined) return mantisa;
  return `${mantisa}\\times 10^{${exponente.replace('+', '').replace('-', MENOS)}}`;
}

/** In «x(x − 2)» they are factors. */
const INCOGNITA = /^[t-z]$/;

function llamada(de: string, args: readonly string[]): string {
  const raiz = RAICES[de];
  if (raiz) return `${raiz}{${args.join(', ')}}`;
  if (de === 'abs') return `\\left|${args.join(', ')}\\right|`;
  if (INCOGNITA.test(de)) return de + cierra(args.join(',\\ '));
  return (FUNCIONES.get(de) ?? `\\operatorname{${de.replaceAll('_', '\\_')}}`) + cierra(args.join(',\\ '));
}

/** What stands in a fraction or an exponent needs no parentheses of its own. */
const suelto = (a: Arbol): string => escribe(a.tipo === 'grupo' ? a.de : a);

const trasSigno = (a: Arbol): string => (a.tipo === 'menos' ? cierra(escribe(a)) : escribe(a));

const OPERACIONES = new Set(['+', '-', '*', '/', 'junto', 'menos']);

const base = (a: Arbol): string =>
  OPERACIONES.has(a.tipo) || (a.tipo === 'numero' && /e/i.test(a.texto)) ? cierra(escribe(a)) : escribe(a);

export function escribe(a: Arbol): string {
  switch (a.tipo) {
    case 'numero':
      return numero(a.texto);
    case 'nombre':
      return nombre(a.texto);
    case 'grupo':
      return cierra(escribe(a.de));
    case 'barras':
      return `\\left|${escribe(a.de)}\\right|`;
    case 'menos':
      return `-${a.de.tipo === '+' || a.de.tipo === '-' ? cierra(escribe(a.de)) : escribe(a.de)}`;
    case 'llamada':
      return llamada(a.nombre, a.args.map(escribe));
    case '^':
      return `${base(a.a)}^{${suelto(a.b)}}`;
    case '/':
      return `\\frac{${suelto(a.a)}}{${suelto(a.b)}}`;
    case '*':
      return `${escribe(a.a)} \\cdot ${escribe(a.b)}`;
    case 'suelta':
      return `${nombre(a.nombre)} ${escribe(a.de)}`;
    case 'junto':
      return junta(escribe(a.a), escribe(a.b));
    default:
      return `${escribe(a.a)} ${a.tipo} ${trasSigno(a.b)}`;
  }
}
