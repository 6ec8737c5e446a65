/*
 * Turns the syntax tree of a typed formula into LaTeX by walking it recursively. `escribe` picks a
 * helper by node type, and the helpers call it back for their children. Parentheses that were
 * typed are `group` nodes: they are kept, except where a fraction, root or exponent already groups
 * its content, and new ones are added where a sign or a power would be misread. Node types and
 * operators without a case throw a SyntaxError, which `texto` in the index catches to use its
 * fallback.
 */
import { SIN_PARENTESIS } from '../../../core/lenguaje/funciones';
import type { Nodo, NodoBin, NodoCall, NodoPow } from '../../../core/lenguaje/tipos';
import { comaTex } from '../../../kits/comun';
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
  ['deg', '^{\\circ}'],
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

/**
 * Looks for a known symbol first, then splits off an index and resolves the part before it by
 * calling itself: `omega_1` gives `\omega_{1}`, and `x1` gives `x_{1}`. Other words of two or more
 * plain letters are set upright, so that `abc` does not read as a product.
 */
function nombre(texto: string): string {
  const simbolo = SIMBOLOS.get(texto) ?? (SIN_PARENTESIS.has(texto) ? FUNCIONES.get(texto) : undefined);
  if (simbolo) return simbolo;
  const [, base, resto] = /^([^_]+)_(.+)$/.exec(texto) ?? /^(\p{L})(\d+)$/u.exec(texto) ?? [];
  if (base && resto) return `${nombre(base)}_{${indice(resto)}}`;
  return /^[A-Za-z]{2,}$/.test(texto) ? `\\mathrm{${texto}}` : texto.replaceAll('_', '\\_');
}

/**
 * Turns an exponent into a power of ten: `1e-3` becomes `1\times 10^{\text{−}3}`. A plus sign in
 * the exponent is dropped.
 */
function numero(texto: string): string {
  const [mantisa = '', exponente] = comaTex(texto).split(/e/i);
  if (exponente === undefined) return mantisa;
  return `${mantisa}\\times 10^{${exponente.replace('+', '').replace('-', MENOS)}}`;
}

/**
 * Roots, bars and the factorial have a notation of their own, so they return before the general
 * form of name and parentheses.
 */
function llamada({ name, rawName, args, sinParentesis }: NodoCall): string {
  const de = rawName ?? name;
  const dentro = args.map(escribe);
  const raiz = RAICES[name] ?? RAICES[de];
  if (raiz) return `${raiz}{${args.map(suelto).join(', ')}}`;
  if (name === 'abs') return `\\left|${dentro.join(', ')}\\right|`;
  // «x!» has no name that somebody wrote
  if (name === 'factorial' && !rawName) return `${base(args[0]!)}!`;
  // The space ends the command: without it `\cos` and `x` would run together into an unknown
  // `\cosx`.
  if (sinParentesis) return `${nombre(de)} ${dentro.join('')}`;
  return (FUNCIONES.get(de) ?? `\\operatorname{${de.replaceAll('_', '\\_')}}`) + cierra(dentro.join(',\\ '));
}

/** What stands in a fraction or an exponent needs no parentheses of its own. */
const suelto = (n: Nodo): string => escribe(n.type === 'group' ? n.arg : n);

/**
 * Keeps two signs from meeting: `a--b` is written `a - (-b)`.
 */
const trasSigno = (n: Nodo): string => (n.type === 'neg' ? cierra(escribe(n)) : escribe(n));

/**
 * An exponent binds only to what stands right before it, so sums, products, negatives and numbers
 * with a power of ten are closed first.
 */
const base = (n: Nodo): string =>
  n.type === 'bin' || n.type === 'neg' || (n.type === 'num' && /e/i.test(n.text ?? ''))
    ? cierra(escribe(n))
    : escribe(n);

/** sin²x is the square of the sine; an exponent −1 there would be its inverse. */
function potencia({ base: b, exp }: NodoPow): string {
  // Only a plain number moves up to the function name: `sin^2(3x)` gives `\sin^{2}(3x)`. In
  // `cos(x)^-1` the exponent is a `neg` node, so the whole call is closed: `(\cos(x))^{-1}`.
  const deFuncion = b.type === 'call' && SIN_PARENTESIS.has(b.rawName ?? '');
  if (!deFuncion) return `${base(b)}^{${suelto(exp)}}`;
  const funcion = nombre(b.rawName!);
  const elevada = exp.type === 'num' ? `${funcion}^{${escribe(exp)}}` : null;
  // Replaces the first occurrence only, so in a sine of a sine the outer one takes the exponent.
  // The function as replacement keeps a `$` from being read as a pattern.
  return elevada ? escribe(b).replace(funcion, () => elevada) : `${cierra(escribe(b))}^{${suelto(exp)}}`;
}

const esSuma = (n: Nodo): boolean => n.type === 'bin' && (n.op === '+' || n.op === '-');

function operacion({ op, left, right, implicit }: NodoBin): string {
  switch (op) {
    case '/':
      return `\\frac{${suelto(left)}}{${suelto(right)}}`;
    case '*':
    case '×':
      // Factors typed side by side stay so, unless `junta` has to part them: `2^3 4` needs a dot,
      // or the 4 would join the power.
      return implicit ? junta(escribe(left), escribe(right)) : `${escribe(left)} \\cdot ${escribe(right)}`;
    case '+':
    case '-':
      return `${escribe(left)} ${op} ${trasSigno(right)}`;
    default:
      throw new SyntaxError(op);
  }
}

/** The tree of a formula as people write it. Throws at what is no plain formula. */
export function escribe(n: Nodo): string {
  switch (n.type) {
    case 'num':
      // The typed text goes before the value, which would show `1e-3` as 0.001.
      return numero(n.text ?? String(n.value));
    case 'id':
      return nombre(n.name);
    case 'group':
      return cierra(escribe(n.arg));
    case 'neg':
      // Without parentheses the minus would reach only the first term of a bare sum.
      return `-${esSuma(n.arg) ? cierra(escribe(n.arg)) : escribe(n.arg)}`;
    case 'call':
      return llamada(n);
    case 'pow':
      return potencia(n);
    case 'bin':
      return operacion(n);
    default:
      throw new SyntaxError(n.type);
  }
}
