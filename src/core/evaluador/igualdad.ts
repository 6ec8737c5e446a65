import { dimEq } from '../unidades/dimension';
import type { Quantity } from '../unidades/tipos';
import {
  type Celda,
  type Conjunto,
  isBool,
  isComplex,
  isConjunto,
  isLetra,
  isMatrix,
  isQuantity,
  isTexto,
  type Matrix,
  type Valor,
} from './valores';

const TOLERANCIA = 1e-12;

/** Near zero two plain numbers are compared with a floor; values with units are not, since tiny SI values are real. */
function mismaMagnitud(a: Quantity, b: Quantity): boolean {
  if (!dimEq(a.dim, b.dim, true)) return false;
  if (a.si === b.si) return true;
  if (!Number.isFinite(a.si) || !Number.isFinite(b.si)) return false;
  const suelo = a.isDimensionless() ? 1 : 0;
  return Math.abs(a.si - b.si) <= TOLERANCIA * Math.max(suelo, Math.abs(a.si), Math.abs(b.si));
}

function mismaCelda(a: Celda, b: Celda): boolean {
  if (isQuantity(a) && isQuantity(b)) return mismaMagnitud(a, b);
  if (!isComplex(a) || !isComplex(b) || !dimEq(a.dim, b.dim, true)) return false;
  const escala = Math.max(Math.hypot(a.re, a.im), Math.hypot(b.re, b.im));
  return Math.hypot(a.re - b.re, a.im - b.im) <= TOLERANCIA * escala;
}

const mismaMatriz = (a: Matrix, b: Matrix): boolean =>
  a.rows === b.rows &&
  a.cols === b.cols &&
  a.data.every((fila, i) => fila.every((celda, j) => mismaCelda(celda, b.data[i]![j]!)));

export const pertenece = (x: Valor, conjunto: Conjunto): boolean => conjunto.elems.some((e) => mismoElemento(x, e));
export const subconjunto = (a: Conjunto, b: Conjunto): boolean => a.elems.every((x) => pertenece(x, b));

/** True when two values are the same element: 2 m and 200 cm are, 1 and 1 m are not. */
export function mismoElemento(a: Valor, b: Valor): boolean {
  if (isQuantity(a)) return isQuantity(b) && mismaMagnitud(a, b);
  if (isLetra(a)) return isLetra(b) && a.letra === b.letra;
  if (isBool(a)) return isBool(b) && a.bool === b.bool;
  if (isConjunto(a)) return isConjunto(b) && a.elems.length === b.elems.length && subconjunto(a, b);
  if (isMatrix(a)) return isMatrix(b) && mismaMatriz(a, b);
  if (isComplex(a)) return isComplex(b) && mismaCelda(a, b);
  return isTexto(a) && isTexto(b) && a.texto === b.texto;
}
