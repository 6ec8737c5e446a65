import type { P2 } from '../../kits/plano/tipos';

/** The points of a curve for `n` equal steps of its parameter, both ends included. */
export const parametrica = (f: (t: number) => P2, a: number, b: number, n = 400): P2[] =>
  Array.from({ length: n + 1 }, (_, i) => f(a + ((b - a) * i) / n));

/** An arc about `c` between two directions, in radians. */
export const ptsArco = ([x, y]: P2, r: number, desde: number, hasta: number, n = 28): P2[] =>
  parametrica((a) => [x + r * Math.cos(a), y + r * Math.sin(a)], desde, hasta, n);

/** A whole circle; its last point is its first. */
export const ptsCirculo = (c: P2, r: number, n = 120): P2[] => ptsArco(c, r, 0, 2 * Math.PI, n);

/** The corners of an upright rectangle. */
export const ptsCaja = (x0: number, y0: number, x1: number, y1: number): P2[] => [
  [x0, y0],
  [x1, y0],
  [x1, y1],
  [x0, y1],
];
