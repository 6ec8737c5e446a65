import type { FisicaLab } from '..';

/** Periods that the run lasts, and wavelengths of what travels that are seen. */
export const PERIODOS = 4;
export const ONDAS = 4;

/** What both kinds of travelling waves read. */
export const leeViaje = (lab: FisicaLab) => ({
  A: lab.numeroEn('onA', 'm'),
  lambda: lab.numeroEn('onLam', 'm'),
  f: lab.numeroEn('onF', 'Hz'),
  sentido: lab.val('onSen') === 'izq' ? -1 : 1,
});

/** `n` equal steps from 0 to the end. */
export const abscisas = (hasta: number, n: number): number[] =>
  Array.from({ length: n + 1 }, (_, i) => (hasta * i) / n);

/** A little beyond both ends, in the scene and in the graph below: what moves in one stands over its place in the other. */
export const anchura = (X1: number) => ({ x0: -0.03 * X1, x1: 1.03 * X1 });
