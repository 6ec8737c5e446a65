/*
 * Checks that rounding residue is judged by the size of the inputs: 1.602e-19 survives at its own
 * scale, while −1e-20 at scale 1 becomes 0.
 */
import { expect, test } from 'vitest';
import { sinRuido, sinRuidoEn } from './ruido';

test('what rounding leaves is 0 or whole, at the scale of the numbers that went in', () => {
  const casos: [x: number, escala: number, sale: number][] = [
    [0.1 + 0.2 - 0.3, 0.3, 0],
    [0.1 * 3 * 10, 3, 3],
    [7 + 1e-13, 7, 7],
    [7.001, 7, 7.001],
    [1.602e-19, 1.602e-19, 1.602e-19],
    [1e-35, 1.602e-19, 0],
    [-1e-20, 1, 0],
  ];
  // `toBe` tells −0 from 0, so −1e-20 must give plain 0.
  for (const [x, escala, sale] of casos) expect(sinRuido(x, escala), String(x)).toBe(sale);
  const seno = [Math.PI, 100 * Math.PI, 3.1, 1e-30].map((x) => sinRuidoEn(Math.sin, x));
  expect(seno).toEqual([0, 0, Math.sin(3.1), 1e-30]);
  expect(sinRuidoEn((x) => x * x - 2, Math.SQRT2)).toBe(0);
  expect(sinRuidoEn((x) => x * x, 1e-8)).toBe(1e-8 ** 2);
});
