/*
 * Does the arithmetic of expressions, where a value is a scalar or a vector together with its
 * dimension, null for a plain number. Products and quotients add or subtract the exponents of the
 * dimensions; sums demand equal dimensions, except beside a plain 0. Only the dot and cross
 * products set a role on their result, and a further operation drops or replaces it.
 */
import type { Dim } from '../../../../core/unidades/tipos';
import { modulo, R3 } from '../aritmetica';
import { dimCero, mismaDim, nombraDim, sumaDim } from '../dimension';
import { pareja, total } from '../pareja';
import type { Papel } from './unidad';

export interface ValorEscalar {
  s: number;
  d: Dim | null;
  papel?: Papel;
}
export interface ValorVector {
  /** Three components, in SI. */
  v: number[];
  d: Dim | null;
  papel?: Papel;
}
export type ValorExpresion = ValorEscalar | ValorVector;

export const esVector = (x: ValorExpresion): x is ValorVector => 'v' in x;

const por = (x: ValorExpresion, k: number, d: Dim | null): ValorExpresion =>
  esVector(x) ? { v: x.v.map((c) => c * k), d } : { s: x.s * k, d };

export const opuesto = (x: ValorExpresion): ValorExpresion => por(x, -1, x.d);
export const medida = (x: ValorExpresion): ValorEscalar => ({ s: esVector(x) ? modulo(x.v) : Math.abs(x.s), d: x.d });

export function potencia(base: ValorExpresion, exp: ValorExpresion): ValorEscalar {
  if (esVector(base) || esVector(exp)) {
    throw new Error('La potencia solo vale entre números (A² no existe: use A·A o |A|^2).');
  }
  if (!dimCero(exp.d)) throw new Error('El exponente tiene que ser un número sin unidad.');
  // The exponent multiplies those of the base: a length of 2 m cubed is 8, with the exponent of
  // length 0 + 3·1 = 3.
  return { s: base.s ** exp.s, d: sumaDim(null, base.d, exp.s) };
}

export function vectorial(a: ValorExpresion, b: ValorExpresion): ValorVector {
  if (!esVector(a) || !esVector(b)) throw new Error('El producto vectorial × necesita dos vectores.');
  return { v: pareja(a.v, b.v).cruz, d: sumaDim(a.d, b.d), papel: 'cruz' };
}

export function cociente(a: ValorExpresion, b: ValorExpresion): ValorExpresion {
  if (esVector(b)) throw new Error('No se puede dividir entre un vector.');
  if (b.s === 0) throw new Error('No se puede dividir entre cero.');
  // Between equal dimensions the exponents cancel and this is null, a plain number.
  const d = sumaDim(a.d, b.d, -1);
  return esVector(a) ? { v: a.v.map((c) => c / b.s), d } : { s: a.s / b.s, d };
}

export function producto(a: ValorExpresion, b: ValorExpresion): ValorExpresion {
  const d = sumaDim(a.d, b.d);
  if (esVector(a) && esVector(b)) return { s: pareja(a.v, b.v).punto, d, papel: 'punto' };
  if (esVector(b)) return por(b, (a as ValorEscalar).s, d);
  return por(a, b.s, d);
}

/**
 * A zero with a dimension does not count: 0 m still cannot be added to seconds.
 */
const esCero = (x: ValorExpresion): boolean => dimCero(x.d) && (esVector(x) ? modulo(x.v) === 0 : x.s === 0);

export function suma(a: ValorExpresion, b: ValorExpresion, signo: 1 | -1): ValorExpresion {
  // Comes before the test for zeros, so even a plain 0 is refused beside a vector.
  if (esVector(a) !== esVector(b)) throw new Error('No se puede sumar un vector con un número.');
  if (!mismaDim(a.d, b.d) && !esCero(a) && !esCero(b)) {
    throw new Error(
      `No se puede ${signo > 0 ? 'sumar' : 'restar'} ${nombraDim(a.d)} con ${nombraDim(b.d)}: solo se suman vectores de la misma magnitud física (una fuerza no se mide en metros).`,
    );
  }
  // In 0 + 5 N the first term has no dimension, and the sum takes that of the second.
  const d = a.d ?? b.d;
  if (esVector(a) && esVector(b)) return { v: total([R3(a.v), R3(b.v)], signo).comps, d };
  return { s: (a as ValorEscalar).s + signo * (b as ValorEscalar).s, d };
}
