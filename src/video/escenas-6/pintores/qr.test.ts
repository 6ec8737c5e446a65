/*
 * Pins how many dark modules of `MODULOS` have appeared at five stages, and which columns of the
 * first row are dark.
 */
import { expect, test } from 'vitest';
import { MODULOS } from './qr';

test('el código tiene sus tres ojos, y aparece poco a poco', () => {
  const hay = (p: number): number => MODULOS.filter(([, , desde]) => desde <= p).length;
  expect([0.02, 0.4, 0.6, 0.8, 1].map(hay)).toEqual([126, 177, 216, 265, 313]);
  const arriba = MODULOS.filter(([i]) => i === 0).map(([, j]) => j);
  expect(arriba).toEqual([0, 1, 2, 3, 4, 5, 6, 11, 14, 15, 18, 19, 20, 21, 22, 23, 24]);
});
