import { EvalError } from '../comun/errores';
import { neg } from '../unidades/aritmetica';
import { dimIsZero } from '../unidades/dimension';
import { cifras } from '../unidades/formato';
import { Quantity } from '../unidades/tipos';
import type { Contexto } from './contexto';
import { entreCelda, esEscalar, porCelda, potenciaEscalar, type Signo, sumaCelda, VERBO } from './escalares';
import { esNula, identidad, mapM, matrizDe, zipM } from './matriz/forma';
import { inversa } from './matriz/inversa';
import { dot } from './matriz/vectores';
import { type Celda, Cx, isComplex, isFn, isMatrix, isQuantity, Matrix, tipo, type Valor } from './valores';

/** The operators on values of any kind. What no pair of kinds allows is refused by naming the two. */

export function suma(a: Valor, b: Valor, op: Signo): Valor {
  if (esEscalar(a) && esEscalar(b)) return sumaCelda(a, b, op);
  if (!isMatrix(a) || !isMatrix(b)) throw new EvalError(`No se puede ${VERBO[op]} ${tipo(a)} con ${tipo(b)}.`);
  if (a.rows !== b.rows || a.cols !== b.cols) {
    throw new EvalError(`No se pueden ${VERBO[op]} matrices de ${a.rows}×${a.cols} y ${b.rows}×${b.cols}.`);
  }
  return zipM(a, b, (x, y) => sumaCelda(x, y, op));
}

/** A 0 without a unit stands for nothing of any kind: among amperes it is 0 A. */
const esCeroSuelto = (z: Celda): boolean => esNula(z) && dimIsZero(z.dim);

/** The entries of an inverse bring errors of their own, some times those of a sum. */
const RESTO = 16;

/** The sum of products of whole numbers, to its last digit; null when one of them is not whole. */
function sumaEntera(pares: readonly (readonly [Celda, Celda])[]): number | null {
  let suma = 0n;
  for (const [x, y] of pares) {
    if (!isQuantity(x) || !isQuantity(y) || !Number.isSafeInteger(x.si) || !Number.isSafeInteger(y.si)) return null;
    suma += BigInt(x.si) * BigInt(y.si);
  }
  return Number(suma);
}

const puntoDeFilaYColumna = (fila: Celda[], b: Matrix, j: number): Celda => {
  let total: Celda | null = null;
  let talla = 0;
  for (let k = 0; k < fila.length; k++) {
    const [x, y] = [fila[k]!, b.data[k]![j]!];
    if (esCeroSuelto(x) || esCeroSuelto(y)) continue;
    const termino = porCelda(x, y);
    talla += isQuantity(termino) ? Math.abs(termino.si) : Number.NaN;
    total = total ? sumaCelda(total, termino) : termino;
  }
  total ??= porCelda(fila[0]!, b.data[0]![j]!);
  // what the rounding of all its terms leaves is a zero: A·A⁻¹. Beyond the largest number nothing is told of them
  const resto = talla < Number.POSITIVE_INFINITY ? RESTO * fila.length * Number.EPSILON * talla : 0;
  const entera = resto < 1 ? null : sumaEntera(fila.map((x, k) => [x, b.data[k]![j]!]));
  if (entera !== null) return new Quantity(entera, total.dim, total.unit);
  if (isQuantity(total) && total.si !== 0 && Math.abs(total.si) <= resto) {
    return new Quantity(0, total.dim, total.unit);
  }
  return total;
};

/** Products of cells that one operation may take: more would stop the page. */
const MAX_PRODUCTOS = 2e7;

function exigeAbarcable(productos: number): void {
  if (productos > MAX_PRODUCTOS)
    throw new EvalError('Estas matrices son demasiado grandes para multiplicarlas en la hoja.');
}

function productoM(a: Matrix, b: Matrix): Valor {
  if (a.cols === b.rows && a.cols > 0) {
    exigeAbarcable(a.rows * a.cols * b.cols);
    if (a.rows === 1 && b.cols === 1) return puntoDeFilaYColumna(a.data[0]!, b, 0);
    return matrizDe(a.rows, b.cols, (i, j) => puntoDeFilaYColumna(a.data[i]!, b, j));
  }
  const mismaForma = a.rows === b.rows && a.cols === b.cols;
  if (mismaForma && (a.cols === 1 || a.rows === 1)) return dot(a, b);
  throw new EvalError(
    `Para multiplicar matrices, las columnas de la primera (${a.cols}) deben coincidir con las filas de la segunda (${b.rows}).`,
  );
}

export function producto(a: Valor, b: Valor): Valor {
  if (esEscalar(a)) {
    if (esEscalar(b)) return porCelda(a, b);
    if (isMatrix(b)) return mapM(b, (celda) => porCelda(a, celda));
  } else if (isMatrix(a)) {
    if (esEscalar(b)) return mapM(a, (celda) => porCelda(celda, b));
    if (isMatrix(b)) return productoM(a, b);
  }
  throw new EvalError(`No se puede multiplicar ${tipo(a)} por ${tipo(b)}.`);
}

export function cociente(a: Valor, b: Valor, ctx?: Contexto): Valor {
  if (esEscalar(b)) {
    if (esEscalar(a)) return entreCelda(a, b);
    if (isMatrix(a)) return mapM(a, (celda) => entreCelda(celda, b));
  }
  if (isMatrix(a) && isMatrix(b)) return producto(a, inversa(b, ctx));
  throw new EvalError(
    `No se puede dividir ${tipo(a)} entre ${tipo(b)}. Entre matrices sí se puede (A/B es A·B⁻¹, y pide que B sea cuadrada e invertible), y una matriz entre un número también; lo demás, no.`,
  );
}

export const DOS_VALORES =
  'El signo ± da dos valores a la vez, y los errores los calcula el laboratorio «Incertidumbre de medida»: aquí, escribe las dos cuentas.';

/** A^n by squaring. */
function repetida(base: Matrix, n: number): Matrix {
  let total: Matrix | null = null;
  let cuadrado = base;
  for (let resta = n; resta > 0; resta = Math.floor(resta / 2)) {
    if (resta % 2 === 1) total = total ? (productoM(total, cuadrado) as Matrix) : cuadrado;
    if (resta > 1) cuadrado = productoM(cuadrado, cuadrado) as Matrix;
  }
  return total ?? identidad(base.rows);
}

function potenciaM(a: Matrix, b: Quantity, ctx?: Contexto): Valor {
  if (a.par) throw new EvalError(DOS_VALORES);
  if (!b.isDimensionless()) throw new EvalError('El exponente de una matriz debe ser un número.');
  if (a.rows !== a.cols || a.rows === 0)
    throw new EvalError('Solo una matriz cuadrada se puede elevar a una potencia.');
  const n = b.si;
  if (!Number.isInteger(n)) {
    throw new EvalError(
      `La potencia de una matriz debe ser un número ENTERO: A^2 es A·A y A^(−1) es la inversa, pero A^${cifras(n, 6)} no está definido.`,
    );
  }
  exigeAbarcable(a.rows ** 3 * 2 * Math.log2(Math.abs(n) + 1));
  if (a.rows === 1) return new Matrix([[potenciaEscalar(a.data[0]![0]!, b)]]);
  return n < 0 ? repetida(inversa(a, ctx), -n) : repetida(a, n);
}

export function power(a: Valor, b: Valor, nodo?: unknown, ctx?: Contexto): Valor {
  if (esEscalar(a) && esEscalar(b)) return potenciaEscalar(a, b, nodo);
  if (isMatrix(a) && isQuantity(b)) return potenciaM(a, b, ctx);
  throw new EvalError(
    `No se puede elevar ${tipo(a)} a ${tipo(b)}.`,
    nodo,
    isFn(a) ? { clase: 'funcion-elevada' } : undefined,
  );
}

const opuesta = (z: Celda): Celda => (isComplex(z) ? new Cx(-z.re, -z.im, z.dim, z.unit) : neg(z));

export function negate(v: Valor): Valor {
  if (esEscalar(v)) return opuesta(v);
  if (isMatrix(v)) return mapM(v, opuesta);
  throw new EvalError(`No se puede cambiar de signo ${tipo(v)}.`);
}
