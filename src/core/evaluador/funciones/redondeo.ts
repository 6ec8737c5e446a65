import { EvalError } from '../../comun/errores';
import { div } from '../../unidades/aritmetica';
import { unidadDerivada } from '../../unidades/derivada';
import { scalar } from '../../unidades/magnitud';
import { Quantity } from '../../unidades/tipos';
import { entreCelda, moduloMag } from '../escalares';
import { determinante } from '../matriz/determinante';
import { esVectorM, mapM } from '../matriz/forma';
import { norma } from '../matriz/vectores';
import { isComplex, isConjunto, isMatrix, isQuantity, tipo, type Valor } from '../valores';
import { entero, type Interna } from './tipos';

/** A function of the number that is shown: 2.7 km rounds to 3 km, whatever it is in metres. */
function enSuUnidad(q: Quantity, f: (x: number) => number): Quantity {
  const u = q.unit ?? unidadDerivada(q.dim);
  return u ? new Quantity(f(q.valueIn(u)) * u.factor + u.offset, q.dim, u) : new Quantity(f(q.si), q.dim);
}

/** A whole number that a sum left a hair off: ceil(0.1·30) is 3. */
const casiEntero = (x: number): number => {
  const n = Math.round(x);
  return Math.abs(x - n) <= 1e-12 * Math.max(1, Math.abs(x)) ? n : x;
};

/** Rounds the number as it is written, so that 2.675 to two places is 2.68; halves go away from zero. */
function redondea(x: number, decimales: number): number {
  // Beyond these places a double has no digits to round.
  if (!Number.isFinite(x) || Math.abs(decimales) > 300) return x;
  const [mantisa, exponente = '0'] = String(Math.abs(x)).split('e') as [string, string?];
  const entera = Math.round(Number(`${mantisa}e${Number(exponente) + decimales}`));
  const [m, e = '0'] = String(entera).split('e') as [string, string?];
  return Math.sign(x) * Number(`${m}e${Number(e) - decimales}`);
}

const deCada =
  (f: (x: number) => number): Interna[2] =>
  ([v], { nombre }) => {
    if (isMatrix(v)) return mapM(v, (z) => (isQuantity(z) ? enSuUnidad(z, f) : z));
    if (isQuantity(v)) return enSuUnidad(v, f);
    throw new EvalError(`${nombre} necesita un número real, no ${v ? tipo(v) : 'nada'}.`);
  };

function round(args: Valor[], llamada: Parameters<Interna[2]>[1]): Valor {
  const decimales = args[1] ? entero(args[1], 'el número de decimales') : 0;
  return deCada((x) => redondea(x, decimales))(args, llamada);
}

/** Bars go by kind: modulus, length of a vector, determinant of a matrix, size of a set. */
export function abs([v]: Valor[], { ctx }: Parameters<Interna[2]>[1]): Valor {
  if (isQuantity(v)) return v.unit?.offset ? enSuUnidad(v, Math.abs) : new Quantity(Math.abs(v.si), v.dim, v.unit);
  if (isComplex(v)) return new Quantity(Math.hypot(v.re, v.im), v.dim, v.unit);
  if (isMatrix(v)) return esVectorM(v) ? norma(v) : determinante(v, ctx);
  if (isConjunto(v)) return scalar(v.elems.length);
  throw new EvalError(`|…| es de un número, un vector, una matriz o un conjunto, no de ${v ? tipo(v) : 'nada'}.`);
}

function sign([v]: Valor[]): Valor {
  if (isQuantity(v)) return scalar(Math.sign(v.unit?.offset ? v.value() : v.si));
  if (isComplex(v)) return entreCelda(v, new Quantity(Math.hypot(v.re, v.im), v.dim, v.unit));
  throw new EvalError('El signo es de un número.');
}

function cocienteEntero([a, b]: Valor[]): Valor {
  if (!isQuantity(a) || !isQuantity(b)) throw new EvalError('El cociente entero es de dos magnitudes.');
  // The remainder refuses what cannot be divided, naming it.
  const resto = moduloMag(a, b);
  return scalar(Math.round(div(new Quantity(a.si - resto.si, a.dim, null), b).si));
}

const trunca = (x: number): number => Math.trunc(casiEntero(x));

export const REDONDEO: Record<string, Interna> = {
  abs: [1, 1, abs],
  sign: [1, 1, sign],
  floor: [1, 1, deCada((x) => Math.floor(casiEntero(x)))],
  ceil: [1, 1, deCada((x) => Math.ceil(casiEntero(x)))],
  round: [1, 2, round],
  trunc: [1, 1, deCada(trunca)],
  intpart: [1, 1, deCada(trunca)],
  fracpart: [1, 1, deCada((x) => casiEntero(x) - trunca(x))],
  mod: [2, 2, ([a, b]) => moduloMag(a!, b!)],
  cociente: [2, 2, cocienteEntero],
};
