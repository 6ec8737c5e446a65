import { Desborde, ErrorDimensional, EvalError } from '../../comun/errores';
import { coma } from '../../comun/texto';
import { gamma, lnGamma, factorial as producto } from '../../numerico/gamma';
import { erf, erfc } from '../../numerico/incompletas';
import { mcd } from '../../numerico/racional';
import { describe as descrita } from '../../unidades/describe';
import { scalar } from '../../unidades/magnitud';
import { avisa } from '../contexto';
import { MAX_DOBLE, potencia10 } from '../desborde';
import { cifra } from '../frase';
import { Bool, type Valor, vec } from '../valores';
import { lista } from './listas';
import { entero, type Interna, llano, MUCHOS } from './tipos';

/** The whole numbers of a greatest common divisor or a least common multiple. */
function enteros(args: Valor[], nombre: string): number[] {
  const datos = lista(args, nombre);
  if (datos.length < 2) throw new EvalError(`El ${nombre} necesita al menos dos números: ${nombre}(a, b, …).`);
  return datos.map((q) => {
    if (!q.isDimensionless()) {
      throw new ErrorDimensional(`El ${nombre} es de números sin unidades (llegó ${descrita(q)}).`);
    }
    if (!Number.isInteger(q.si)) throw new EvalError(`El ${nombre} es de números ENTEROS (llegó ${cifra(q.si)}).`);
    if (!Number.isSafeInteger(q.si)) {
      throw new EvalError(`El ${nombre} solo es exacto hasta ${Number.MAX_SAFE_INTEGER}.`, undefined, {
        clase: 'sin-cifras',
      });
    }
    return q.si;
  });
}

function mcm(a: number, b: number): number {
  if (a === 0 || b === 0) return 0;
  const multiplo = Math.abs((a / mcd(a, b)) * b);
  if (Number.isSafeInteger(multiplo)) return multiplo;
  throw new EvalError(
    `El mínimo común múltiplo pasa de ${Number.MAX_SAFE_INTEGER}, hasta donde la hoja cuenta con enteros exactos.`,
    undefined,
    { clase: 'sin-cifras' },
  );
}

const noCabe = (que: string, l: number, remedio: string): Desborde =>
  new Desborde(
    `${que} vale ${coma(potencia10(l, 4))} y no cabe en un número de la máquina (el mayor es ${MAX_DOBLE}). Trabaja con su logaritmo${remedio}${cifra(l, 7)}.`,
  );

export function factorial(n: number): number {
  if (n < 0 || !Number.isInteger(n)) throw new EvalError('El factorial es de enteros no negativos.');
  if (n > 170) throw noCabe(`${cifra(n)}!`, lnGamma(n + 1), `: ln(${cifra(n)}!) = lngamma(${cifra(n + 1)}) = `);
  return producto(n);
}

function lnDoble(n: number): number {
  const k = Math.ceil(n / 2);
  return n % 2 === 0 ? lnGamma(k + 1) + k * Math.LN2 : lnGamma(2 * k + 1) - k * Math.LN2 - lnGamma(k + 1);
}

function dobleFactorial(n: number): number {
  if (!Number.isInteger(n) || n < -1) {
    throw new EvalError(`El doble factorial n!! es de enteros n ≥ −1 (llegó ${cifra(n)}).`);
  }
  let total = 1;
  for (let k = n; k > 1 && Number.isFinite(total); k -= 2) total *= k;
  if (Number.isFinite(total)) return total;
  throw noCabe(`${cifra(n)}!!`, lnDoble(n), ', que es ');
}

const conSigno = (n: number): string => (n < 0 ? `(${cifra(n)})` : `${n}`);

/** 5 → "5·3·1 = 15" */
function comoSeMultiplica(n: number, valor: number): string {
  if (n < 2) return `${conSigno(n)}!! = 1`;
  const factores: number[] = [];
  for (let k = n; k >= 1 && factores.length < 7; k -= 2) factores.push(k);
  return `${factores.join('·')}${n > 13 ? '···' : ''} = ${cifra(valor)}`;
}

/** "5!!" is the double factorial, and not the factorial of 5!. */
const factorial2: Interna = [
  1,
  1,
  ([v], { nodo, ctx }) => {
    const n = llano(v, 'el número del doble factorial');
    const valor = dobleFactorial(n);
    if (nodo.dosSignos) {
      avisa(
        ctx,
        `doble-factorial:${n}`,
        `«${conSigno(n)}!!» es el doble factorial, que salta de dos en dos: ${comoSeMultiplica(n, valor)}. Para el factorial del factorial escribe (${conSigno(n)}!)!.`,
      );
    }
    return scalar(valor);
  },
];

/** Deterministic for every number that a double holds exactly. */
function esPrimo(n: number): boolean {
  if (n < 2) return false;
  if (!Number.isSafeInteger(n)) throw new EvalError(`esprimo solo es exacto hasta ${Number.MAX_SAFE_INTEGER}.`);
  for (const p of [2, 3, 5, 7, 11, 13, 17, 19, 23, 29, 31, 37]) if (n % p === 0) return n === p;
  const N = BigInt(n);
  let d = N - 1n;
  let s = 0;
  for (; d % 2n === 0n; d /= 2n) s++;
  return [2n, 3n, 5n, 7n, 11n, 13n, 17n, 19n, 23n, 29n, 31n, 37n].every((a) => pasaPrueba(a, d, s, N));
}

function pasaPrueba(a: bigint, d: bigint, s: number, n: bigint): boolean {
  let x = potenciaModular(a, d, n);
  if (x === 1n || x === n - 1n) return true;
  for (let k = 1; k < s; k++) {
    x = (x * x) % n;
    if (x === n - 1n) return true;
  }
  return false;
}

function potenciaModular(base: bigint, exponente: bigint, n: bigint): bigint {
  let total = 1n;
  let b = base % n;
  for (let e = exponente; e > 0n; e /= 2n) {
    if (e % 2n === 1n) total = (total * b) % n;
    b = (b * b) % n;
  }
  return total;
}

const MAX_DIVISORES = 1e14;

function divisores(n: number): number[] {
  if (n > MAX_DIVISORES)
    throw new EvalError('Los divisores se buscan hasta 10¹⁴: con números mayores la hoja se pararía.');
  const chicos: number[] = [];
  const grandes: number[] = [];
  for (let d = 1; d * d <= n; d++) {
    if (n % d) continue;
    chicos.push(d);
    if (d * d !== n) grandes.push(n / d);
  }
  return [...chicos, ...grandes.reverse()];
}

function fib(n: number): number {
  if (n > 1476)
    throw new Desborde(`El número de Fibonacci ${n} no cabe en un número de la máquina (el mayor es ${MAX_DOBLE}).`);
  let [a, b] = [0, 1];
  for (let k = 0; k < n; k++) [a, b] = [b, a + b];
  return a;
}

const deNumero = (que: string, f: (x: number) => number): Interna => [1, 1, ([v]) => scalar(f(llano(v, que)))];

function enPolo(nombre: string, f: (x: number) => number): (x: number) => number {
  return (x) => {
    if (x <= 0 && Number.isInteger(x)) {
      throw new EvalError(
        `${nombre}(${cifra(x)}) no existe: la función gamma se dispara en el 0 y en los enteros negativos.`,
      );
    }
    return f(x);
  };
}

export const ENTEROS: Record<string, Interna> = {
  gcd: [1, MUCHOS, (args, { nombre }) => scalar(enteros(args, nombre).reduce(mcd))],
  lcm: [1, MUCHOS, (args, { nombre }) => scalar(enteros(args, nombre).reduce(mcm))],
  esprimo: [1, 1, ([v]) => new Bool(esPrimo(entero(v, 'el argumento de esprimo')))],
  divisores: [1, 1, ([v]) => vec(divisores(entero(v, 'el argumento de divisores', 1)).map(scalar))],
  fib: [1, 1, ([v]) => scalar(fib(entero(v, 'el lugar en la sucesión de Fibonacci', 0)))],
  factorial: deNumero('el número del factorial', factorial),
  factorial2,
  Gamma: deNumero('el argumento de Gamma', enPolo('Gamma', gamma)),
  lngamma: deNumero('el argumento de lngamma', enPolo('lngamma', lnGamma)),
  erf: deNumero('el argumento de erf', erf),
  erfc: deNumero('el argumento de erfc', erfc),
  sinc: deNumero('el argumento de sinc', (x) => (x === 0 ? 1 : Math.sin(x) / x)),
};
