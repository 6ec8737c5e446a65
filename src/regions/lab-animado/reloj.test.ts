/*
 * Runs one clock through a series of frames and compares the model seconds that each of them
 * brings.
 */
import { expect, test } from 'vitest';
import { Reloj } from './reloj';

test('the first frame after a start brings no time, and a slow one little', () => {
  const r = new Reloj();
  // The 200 ms before 1216 count as 0.05 s, which at speed 4 gives 0.2; going back to 1400 gives
  // 0.
  const pasos = [r.paso(1000, 1), r.paso(1016, 1), r.paso(1216, 4), r.paso(1416, 0.25), r.paso(1400, 1)];
  expect(pasos).toEqual([0, expect.closeTo(0.016), expect.closeTo(0.2), expect.closeTo(0.0125), 0]);
  expect(r.paso(Number.NaN, 1)).toBe(0);
  r.arranca();
  expect([r.paso(9000, 1), r.paso(9010, Number.NaN)]).toEqual([0, expect.closeTo(0.01)]);
});
