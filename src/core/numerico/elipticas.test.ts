/*
 * Compares the elliptic integral, also at its limit m = 1 and for a negative m, and the mean with
 * known values.
 */
import { expect, it } from 'vitest';
import { agm, elipticaE } from './elipticas';

it.each([
  [0, Math.PI / 2],
  [1, 1],
  [0.5, 1.3506438810476755],
  [0.999999, 1.00000389702617],
  [-8, 3.34122330513881],
])('E(%d)', (m, valor) => expect(elipticaE(m)).toBeCloseTo(valor, 7));

it('the mean of 1 and √2 is the inverse of the constant of Gauss', () =>
  expect(agm(1, Math.SQRT2)).toBeCloseTo(1.1981402347355923, 15));
