/*
 * Compares stored texts with what a box shows for them, with and without `punto`.
 */
import { expect, test } from 'vitest';
import { enCaja } from './segun';

// A line such as `x, y` is no pair of numbers and stays.
test.each([
  ['2.5', false, '2,5'],
  ['1.5, 2', true, '1,5; 2'],
  ['x, y\n1.5, -2\n3, 4', true, 'x, y\n1,5; -2\n3; 4'],
  ['1, 2\n3, 4', true, '1, 2\n3, 4'],
  ['1.5, 2', false, '1.5, 2'],
])('%j in a box', (valor, punto, visto) => expect(enCaja(valor, punto)).toBe(visto));
