import type { Nodo } from '../../../core/lenguaje/tipos';
import { digamma, factorial, gamma, lnGamma } from '../../../core/numerico/gamma';
import { erf, erfc } from '../../../core/numerico/incompletas';
import { beta } from './funciones';

/** What an integrand is evaluated with. One record serves every point: only `x` changes. */
export interface Entorno {
  /** The integration variable; empty where there is none, as in a limit. */
  v: string;
  x: number;
  consts: Readonly<Record<string, number>>;
  /** Near an end, what some nodes are worth from their distance to it, where x has no digits left. */
  cerca?: ReadonlyMap<Nodo, (distancia: number) => number>;
  distancia?: number;
}

export const CONSTANTES: ReadonlyMap<string, number> = new Map([
  ['pi', Math.PI],
  ['π', Math.PI],
  ['e', Math.E],
  ['tau', 2 * Math.PI],
  ['phi', (1 + Math.sqrt(5)) / 2],
]);

export const INFINITOS: ReadonlyMap<string, number> = new Map(
  ['oo', 'inf', 'infinito', 'infty', '∞'].map((n) => [n, Number.POSITIVE_INFINITY]),
);

type Funcion = (a: number, b: number, ...mas: number[]) => number;

const FUNCIONES: ReadonlyMap<string, Funcion> = new Map<string, Funcion>([
  ...(['sin', 'cos', 'tan', 'asin', 'acos', 'atan', 'sinh', 'cosh', 'tanh', 'exp'] as const).map(
    (n): [string, Funcion] => [n, (a) => Math[n](a)],
  ),
  ...(['log10', 'log2', 'sqrt', 'cbrt', 'abs', 'sign', 'floor', 'ceil', 'round'] as const).map(
    (n): [string, Funcion] => [n, (a) => Math[n](a)],
  ),
  ['cot', (a) => 1 / Math.tan(a)],
  ['sec', (a) => 1 / Math.cos(a)],
  ['csc', (a) => 1 / Math.sin(a)],
  ['ln', (a) => Math.log(a)],
  ['log', (a, b) => (b === undefined ? Math.log10(a) : Math.log(a) / Math.log(b))],
  ['min', (...a) => Math.min(...a)],
  ['max', (...a) => Math.max(...a)],
  ['gamma', gamma],
  ['Gamma', gamma],
  ['lngamma', lnGamma],
  ['digamma', digamma],
  ['beta', beta],
  ['erf', erf],
  ['erfc', erfc],
  ['factorial', factorial],
]);

/** The value of a function of the integrand, by its name; null for one that is not known. */
export function llamada(nombre: string, args: readonly number[]): number | null {
  return FUNCIONES.get(nombre)?.(...(args as [number, number])) ?? null;
}

function nombre(n: string, ent: Entorno): number {
  if (n === ent.v) return ent.x;
  const valor = Object.hasOwn(ent.consts, n) ? ent.consts[n] : (CONSTANTES.get(n) ?? INFINITOS.get(n));
  if (valor !== undefined) return valor;
  const remedio = ent.v ? `: dale un valor o escribe la integral solo con «${ent.v}»` : ', ponle un número';
  throw new Error(`no sé cuánto vale «${n}»${remedio}`);
}

function opera(op: string, a: number, b: number): number {
  if (op === '+') return a + b;
  if (op === '-') return a - b;
  if (op === '*' || op === '×') return a * b;
  if (op === '/') return a / b;
  if (op === 'mod') return a % b;
  if (op === '^' || op === '**') return a ** b;
  throw new Error(`No sé hacer la operación «${op}» aquí.`);
}

/** The value of an expression. Throws Spanish sentences. */
export function evalua(n: Nodo | null | undefined, ent: Entorno): number {
  if (!n) throw new Error('La expresión está vacía.');
  const cerca = ent.cerca?.get(n);
  if (cerca) return cerca(ent.distancia ?? 0);
  switch (n.type) {
    case 'num':
      return n.value;
    case 'id':
      return nombre(n.name, ent);
    case 'group':
      return evalua(n.arg, ent);
    case 'neg':
      return -evalua(n.arg, ent);
    case 'bin':
      return opera(n.op, evalua(n.left, ent), evalua(n.right, ent));
    case 'pow':
      return evalua(n.base, ent) ** evalua(n.exp, ent);
    case 'call': {
      const y = llamada(
        n.name,
        n.args.map((arg) => evalua(arg, ent)),
      );
      if (y === null) throw new Error(`No sé calcular la función «${n.rawName ?? n.name}» aquí.`);
      return y;
    }
    default:
      throw new Error('No sé leer esta parte de la expresión.');
  }
}
