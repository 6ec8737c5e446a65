import { factorDos } from '../../../core/numerico/eliminacion';
import type { PoliRac } from '../../../core/numerico/polinomio';
import { type Rac, type RacN, rDesde, valor } from '../../../core/numerico/racional';

/** Reals with their fractions where all of them have one. */
export interface Exactos {
  x: Rac[] | null;
  y: Rac[] | null;
}

export const todos = (lista: readonly RacN[]): Rac[] | null =>
  lista.every((r) => r !== null) ? (lista as Rac[]) : null;

export const exactos = (xs: readonly number[], ys: readonly number[]): Exactos => ({
  x: todos(xs.map(rDesde)),
  y: todos(ys.map(rDesde)),
});

/**
 * The power of two by which to multiply abscissas so that they span about 1. Products of many differences then stay
 * within the doubles, whatever the units, and no digit changes.
 */
export const escalaDe = (xs: readonly number[]): number =>
  factorDos([xs.reduce((m, x) => Math.max(m, x)) - xs.reduce((m, x) => Math.min(m, x))]);

/** The coefficients in x of a polynomial in u·x. */
export const desescala = (c: readonly number[], u: number): number[] => c.map((y, k) => y * u ** k);

/** As many fractions as there are coefficients. */
export const rellena = (p: PoliRac | null, largo: number): Rac[] | null =>
  p && Array.from({ length: largo }, (_, k) => p[k] ?? { n: 0, d: 1 });

/** The reals of exact values, which are nearer than those that a longer calculation gave. */
export const reales = (exactas: readonly Rac[] | null, calculados: number[]): number[] =>
  exactas ? exactas.map(valor) : calculados;
