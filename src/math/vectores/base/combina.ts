import { sinRuido } from '../../../core/numerico/ruido';
import { rref } from '../../algebra/matrices/escalonada';
import { det, mayor, modulo } from './aritmetica';

type Vectores = readonly (readonly number[])[];

/** The whole number that x all but is. A small x is no 0. */
const entero = (x: number, tol: number): number => {
  const r = Math.round(x);
  return (r !== 0 && Math.abs(x - r) <= tol * Math.abs(x) ? r : x) + 0;
};

/** The determinant of as many vectors as components; what is rounding beside their lengths is 0. */
export const determinante = (vs: Vectores): number =>
  sinRuido(
    det(vs),
    vs.reduce((m, v) => m * (modulo(v) || 1), 1),
  ) + 0;

/** Coordinates in a basis, by Cramer's rule; null when the vectors are none. */
export function coordenadas(base: Vectores, v: readonly number[]): number[] | null {
  const D = determinante(base);
  return D === 0 ? null : base.map((_, j) => entero(determinante(base.map((b, i) => (i === j ? v : b))) / D, 1e-12));
}

/** Of columns of length 1, which no unit makes large or small. */
const NADA = 1e-10;

export interface Dependencia {
  rango: number;
  /** One combination that gives zero: the first vector that takes part has 1. Null when they are independent. */
  relacion: number[] | null;
  /** Of as many vectors as components: 0 unless they are independent. Null of others. */
  det: number | null;
}

/** How many vectors are independent. */
export function dependencia(vs: Vectores): Dependencia {
  const modulos = vs.map((v) => modulo(v) || 1);
  const filas = vs[0]!.map((_, i) => vs.map((v, j) => v[i]! / modulos[j]!));
  const { Rcrudo: M, pivotes, rango } = rref(filas, { pasos: false, tol: NADA });
  const libre = vs.findIndex((_, j) => !pivotes.includes(j));
  const cuadrada = vs.length === vs[0]!.length;
  if (libre < 0) return { rango, relacion: null, det: cuadrada ? determinante(vs) : null };
  const c = vs.map((_, j) => {
    const i = pivotes.indexOf(j);
    return j === libre ? 1 : i < 0 ? 0 : -M[i]![libre]!;
  });
  // judged while all vectors have one length
  const limpios = c.map((x, j) => (Math.abs(x) <= NADA * mayor(c) ? 0 : x / modulos[j]!));
  const primero = limpios.find((x) => x !== 0)!;
  return { rango, relacion: limpios.map((x) => entero(x / primero, 1e-9)), det: cuadrada ? 0 : null };
}
