/*
 * Pins the fixed-seed sample means and the least-squares fit to known figures, so a change in
 * either shows up.
 */
import { expect, test } from 'vitest';
import { aleatorio as azar } from '../../../math/estadistica/muestreo/simula';
import { medias, ols } from './datos';

test('the sampler is the laboratory\u2019s, and its means fall as the theory says', () => {
  expect(azar(1)()).toBe(0.6270739405881613);
  // The fraction of the seed makes no difference here: 0 and 0.4 give the same first number.
  expect(azar(0)()).toBe(azar(0.4)());
  const { media, desv, bin, pila, muestras } = medias();
  expect([media, desv].map((x) => x.toFixed(4))).toEqual(['0.9920', '0.1820']);
  expect([Math.min(...bin), Math.max(...bin), Math.max(...pila)]).toEqual([2, 26, 49]);
  expect(muestras.map((m) => (m.reduce((a, b) => a + b) / 30).toFixed(4))).toEqual(['0.9572', '1.2152', '1.1034']);
});

test('least squares', () => {
  // The first set of Anscombe's quartet, whose line is y = 3 + 0.5x.
  const { a, b, r2 } = ols(
    [10, 8, 13, 9, 11, 14, 6, 4, 12, 7, 5],
    [8.04, 6.95, 7.58, 8.81, 8.33, 9.96, 7.24, 4.26, 10.84, 4.82, 5.68],
  );
  expect([a.toFixed(2), b.toFixed(2), r2.toFixed(2)]).toEqual(['3.00', '0.50', '0.67']);
});
