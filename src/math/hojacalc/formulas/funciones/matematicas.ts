/*
 * Holds the arithmetic, rounding, counting and trigonometric functions. The work is done by plain
 * functions on numbers, and the wrappers from base turn them into functions of a sheet; SUMPRODUCT
 * and the sums of pairs read their ranges themselves, since the place of each cell matters there.
 * Where an argument is outside the domain, an error value is returned in place of a NaN.
 */
import { factorial, gamma, lnGamma } from '../../../../core/numerico/gamma';
import { erf, erfc } from '../../../../core/numerico/incompletas';
import { redondea } from '../redondea';
import { type ErrorHC, esError, plano, type ValorHC } from '../valores';
import { conArgs, DIV, de1, deLista, deNumeros, dos, type Funcion, media, NUM, suma, VALOR } from './base';

const GRADO = Math.PI / 180;

/** The multiple of a step that lies on one side of a number. */
function multiplo(x: number, paso: number, modo: 'cerca' | 'arriba' | 'abajo'): number | ErrorHC {
  if (paso === 0) return 0;
  if (x > 0 && paso < 0) return NUM('el número y el múltiplo tienen signos distintos');
  // For -2.5 and a step of 2 this is -1.25. Going down the line means away from zero there, so the
  // side is swapped below: -2 steps, or -4.
  const veces = x / paso;
  // Towards or away from zero, as far as the signs agree; a negative number with a positive step goes along the line.
  const lado = x < 0 && paso > 0 && modo !== 'cerca' ? (modo === 'arriba' ? 'abajo' : 'arriba') : modo;
  // Fifteen digits drop the binary tail of the product: 3 · 0.1 would otherwise show as
  // 0.30000000000000004.
  return Number((redondea(veces, 0, lado) * paso).toPrecision(15));
}

/**
 * Rounds the size away from zero, adds 1 if the parity is wrong, and then puts the sign back. For
 * ODD, 1.5 becomes 2 and then 3; for EVEN, -1.5 becomes -2.
 */
const aPar = (x: number, resto: 0 | 1): number => {
  const magnitud = redondea(Math.abs(x), 0, 'arriba');
  const n = magnitud % 2 === resto ? magnitud : magnitud + 1;
  return (x < 0 ? -1 : 1) * n + 0;
};

/**
 * Above the largest safe integer a remainder would no longer be exact. The sign is tested before
 * cutting decimals, so -0.5 is refused too.
 */
const enteros = (lista: readonly number[]): number[] | ErrorHC =>
  lista.some((x) => x < 0 || x > Number.MAX_SAFE_INTEGER)
    ? NUM('hacen falta enteros que no sean negativos')
    : lista.map(Math.trunc);

/**
 * Euclid's steps: 12 and 18 go to 18 and 12, then 12 and 6, then 6 and 0, which gives 6. With 0
 * the other number stays.
 */
const mcd = (a: number, b: number): number => (b === 0 ? a : mcd(b, a % b));

/**
 * Folds the list two by two, so une has to give the same whatever the grouping. For LCM it divides
 * by the mcd before multiplying, which keeps the product small: 4 / 2 · 6 = 12.
 */
const deEnteros = (une: (a: number, b: number) => number): Funcion =>
  deLista((lista) => {
    const n = enteros(lista);
    return Array.isArray(n) ? n.reduce(une) : n;
  });

/** Chosen without order out of n, by products that stay whole. */
function combinaciones(n: number, k: number): number | ErrorHC {
  const [N, K] = [Math.trunc(n), Math.trunc(k)];
  if (N < 0 || K < 0 || K > N) return NUM('hace falta 0 ≤ k ≤ n');
  let c = 1;
  // The shorter side is used, so 48 out of 50 takes two steps. After each step c is itself a
  // number of combinations, so the division comes out whole: for 2 out of 5 it goes 4, then 4 · 5
  // / 2 = 10. Rounding removes what large products lose, and the loop ends once c is infinite.
  for (let i = 1; i <= Math.min(K, N - K) && Number.isFinite(c); i++)
    c = Math.round((c * (N - Math.min(K, N - K) + i)) / i);
  return c;
}

function permutaciones(n: number, k: number): number | ErrorHC {
  const [N, K] = [Math.trunc(n), Math.trunc(k)];
  if (N < 0 || K < 0 || K > N) return NUM('hace falta 0 ≤ k ≤ n');
  let p = 1;
  // K factors going down from N: for 5 and 2, 5 · 4 = 20. With K = 0 the product stays 1.
  for (let i = 0; i < K && Number.isFinite(p); i++) p *= N - i;
  return p;
}

function dobleFactorial(x: number): number | ErrorHC {
  if (x < -1) return NUM('no hay factorial de un negativo');
  let p = 1;
  // Goes down by twos: 7 gives 7 · 5 · 3 = 105. For -1 and 0 the loop does not run and the answer
  // is 1.
  for (let n = Math.trunc(x); n > 1 && Number.isFinite(p); n -= 2) p *= n;
  return p;
}

/** Pairs of two ranges of the same size; what is no number counts as nothing. */
const porParejas = (une: (x: number, y: number) => number): Funcion =>
  conArgs(2, 2, ([a, b]) => {
    const [x, y] = [plano(a!), plano(b!)];
    if (x.length !== y.length) return VALOR('los rangos no tienen el mismo tamaño');
    let s = 0;
    for (let i = 0; i < x.length; i++) {
      const [p, q] = [x[i], y[i]];
      // A pair is dropped whole if either side is no number: for SUMXMY2 a text beside 5 adds
      // nothing, not 25.
      if (typeof p === 'number' && typeof q === 'number') s += une(p, q);
    }
    return s;
  });

function sumaProducto(args: ValorHC[]): ValorHC {
  if (args.length === 0) return VALOR('faltan los rangos');
  const listas = args.map(plano);
  const n = listas[0]!.length;
  if (listas.some((l) => l.length !== n)) return VALOR('los rangos no tienen el mismo tamaño');
  let s = 0;
  for (let i = 0; i < n; i++) {
    let p = 1;
    for (const lista of listas) {
      const v = lista[i]!;
      // An error in any list ends the sum, while text or a boolean turns the product of its row
      // into 0: 2 and 3 with 4 and "x" give 8.
      if (esError(v)) return v;
      p *= typeof v === 'number' ? v : 0;
    }
    s += p;
  }
  return s;
}

const raiz = (x: number): number | ErrorHC => (x < 0 ? NUM('la raíz de un negativo no es real') : Math.sqrt(x));
const inversa = (f: (x: number) => number): Funcion =>
  de1((x) => (f(x) === 0 ? DIV('la función vale cero ahí') : 1 / f(x)));
/**
 * The domain is tested before f runs, so ASIN of 2 is an error and not NaN.
 */
const entre = (f: (x: number) => number, vale: (x: number) => boolean): Funcion =>
  de1((x) => (vale(x) ? f(x) : NUM('el número está fuera del dominio')));

/** With the sign of the divisor. */
function resto(a: number, b: number): number | ErrorHC {
  if (b === 0) return DIV('dividir entre 0');
  const r = a % b;
  // The remainder of JavaScript follows the dividend, so one divisor is added when signs differ:
  // -7 and 3 give -1 + 3 = 2, and 7 and -3 give 1 - 3 = -2. A remainder of 0 is left alone.
  return r !== 0 && r < 0 !== b < 0 ? r + b : r;
}

function logaritmo(x: number, base: number): number | ErrorHC {
  if (x <= 0 || base <= 0 || base === 1) {
    return NUM('el logaritmo necesita números positivos y una base distinta de 1');
  }
  // These two are exact where a quotient of logarithms is not.
  if (base === 10) return Math.log10(x);
  // LN comes here with Math.E, whose logarithm is 1, so the quotient changes nothing.
  return base === 2 ? Math.log2(x) : Math.log(x) / Math.log(base);
}

/**
 * The last argument of dos, where given, stands in for a missing second one: base 10, no decimals
 * or a step of 1. INT goes down the line and TRUNC towards zero, so -2.5 gives -3 and -2. COMBINA
 * counts choices with repetition as combinations out of n + k - 1: 3 and 2 give 2 out of 4, or 6.
 * Its case of two zeros is apart because that total would be -1.
 */
export const matematicas: Record<string, Funcion> = {
  SUM: deLista(suma),
  PRODUCT: deLista((l) => (l.length > 0 ? l.reduce((p, x) => p * x, 1) : 0)),
  SUMSQ: deLista((l) => suma(l.map((x) => x * x))),
  SUMPRODUCT: sumaProducto,
  SUMX2MY2: porParejas((x, y) => x * x - y * y),
  SUMX2PY2: porParejas((x, y) => x * x + y * y),
  SUMXMY2: porParejas((x, y) => (x - y) ** 2),
  ABS: de1(Math.abs),
  SIGN: de1(Math.sign),
  SQRT: de1(raiz),
  SQRTPI: de1((x) => raiz(x * Math.PI)),
  POWER: dos((a, b) => a ** b),
  EXP: de1(Math.exp),
  LN: de1((x) => logaritmo(x, Math.E)),
  LOG: dos(logaritmo, 10),
  LOG10: de1((x) => logaritmo(x, 10)),
  MOD: dos(resto),
  QUOTIENT: dos((a, b) => (b === 0 ? DIV('dividir entre 0') : Math.trunc(a / b))),
  INT: de1(Math.floor),
  TRUNC: dos((x, d) => redondea(x, d, 'abajo'), 0),
  ROUND: dos((x, d) => redondea(x, d), 0),
  ROUNDUP: dos((x, d) => redondea(x, d, 'arriba'), 0),
  ROUNDDOWN: dos((x, d) => redondea(x, d, 'abajo'), 0),
  MROUND: dos((x, m) => (x * m < 0 ? NUM('el número y el múltiplo tienen signos distintos') : multiplo(x, m, 'cerca'))),
  CEILING: dos((x, m) => multiplo(x, m, 'arriba'), 1),
  FLOOR: dos((x, m) => multiplo(x, m, 'abajo'), 1),
  EVEN: de1((x) => aPar(x, 0)),
  ODD: de1((x) => (x === 0 ? 1 : aPar(x, 1))),
  FACT: de1((x) => (x < 0 ? NUM('no hay factorial de un negativo') : factorial(Math.trunc(x)))),
  FACTDOUBLE: de1(dobleFactorial),
  COMBIN: dos(combinaciones),
  COMBINA: dos((n, k) => (n === 0 && k === 0 ? 1 : combinaciones(Math.trunc(n) + Math.trunc(k) - 1, k))),
  PERMUT: dos(permutaciones),
  PERMUTATIONA: dos((n, k) => Math.trunc(n) ** Math.trunc(k)),
  GCD: deEnteros(mcd),
  LCM: deEnteros((a, b) => (a && b ? (a / mcd(a, b)) * b : 0)),
  PI: deNumeros(0, 0, () => Math.PI),
  RAND: deNumeros(0, 0, Math.random),
  RANDBETWEEN: dos((a, b) => {
    // Bounds move inwards to whole numbers, so 1.2 and 3.8 allow 2 and 3. The + 1 below lets the
    // upper one come out, as Math.random stays under 1.
    const [lo, hi] = [Math.ceil(a), Math.floor(b)];
    return lo > hi ? NUM('el primero tiene que ser el menor') : lo + Math.floor(Math.random() * (hi - lo + 1));
  }),
  SIN: de1(Math.sin),
  COS: de1(Math.cos),
  TAN: de1(Math.tan),
  COT: inversa(Math.tan),
  SEC: inversa(Math.cos),
  CSC: inversa(Math.sin),
  ASIN: entre(Math.asin, (x) => Math.abs(x) <= 1),
  ACOS: entre(Math.acos, (x) => Math.abs(x) <= 1),
  ATAN: de1(Math.atan),
  ACOT: de1((x) => Math.PI / 2 - Math.atan(x)),
  // Files give x first.
  ATAN2: dos((x, y) => (x === 0 && y === 0 ? DIV('el punto (0; 0) no tiene ángulo') : Math.atan2(y, x))),
  SINH: de1(Math.sinh),
  COSH: de1(Math.cosh),
  TANH: de1(Math.tanh),
  ASINH: de1(Math.asinh),
  ACOSH: entre(Math.acosh, (x) => x >= 1),
  ATANH: entre(Math.atanh, (x) => Math.abs(x) < 1),
  DEGREES: de1((x) => x / GRADO),
  RADIANS: de1((x) => x * GRADO),
  GAMMA: entre(gamma, (x) => x > 0 || !Number.isInteger(x)),
  GAMMALN: entre(lnGamma, (x) => x > 0),
  ERF: deNumeros(1, 2, (a, b) => (b === undefined ? erf(a!) : erf(b) - erf(a!))),
  ERFC: de1(erfc),
  AVERAGE: deLista((l) => (l.length > 0 ? media(l) : DIV('no hay números que promediar'))),
};
