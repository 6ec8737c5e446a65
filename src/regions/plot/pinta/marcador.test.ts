/*
 * Checks that the marker's slope holds for very small and very large numbers, and vanishes at a
 * top or a constant.
 */
import { expect, test } from 'vitest';
import { pendiente } from './marcador';

test.each([
  ['a line as flat as a charge', (x: number) => 1.6e-19 * x, 2, 1.6e-19],
  ['beside a great height', (x: number) => 1e6 + 0.001 * x, 2, 0.001],
  ['the top of a curve', (x: number) => Math.cos(x), 1e-9, 0],
  ['the top of a tiny curve', (x: number) => 1e-15 * (x - 1) ** 2, 1, 0],
  [
    'a constant with the rounding of its calculation',
    (x: number) => 0.1 * Math.sin(x) ** 2 + 0.1 * Math.cos(x) ** 2,
    0.7,
    0,
  ],
  ['a corner', Math.abs, 0, Number.NaN],
])('the slope of %s', (_, f, x, m) => {
  const k = pendiente(f, x, 10);
  // A ratio is compared because toBeCloseTo measures absolute distance, where 1.6e-19 would pass
  // as 0.
  if (m) expect(k / m).toBeCloseTo(1, 4);
  else expect(k).toBe(m);
});
