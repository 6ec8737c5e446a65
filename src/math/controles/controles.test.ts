/*
 * Checks how names and numbers that people type are read and written back, from inputs set beside
 * the results expected of them.
 */
import { expect, test } from 'vitest';
import { nombreLibre } from './libre';
import { conAlias, nombreLimpio } from './nombres';
import { ajustaPaso, decimalesDe, limpia, num } from './numeros';

test('a name is one that formulas can read', () => {
  const casos: [unknown, string][] = [
    ['x2', 'x2'],
    ['_a', '_a'],
    [' á ', 'á'],
    ['a\u0301', 'á'],
    ['ω', 'ω'],
    ['constructor', 'constructor'],
    ['__proto__', ''],
    ['2x', ''],
    ['a b', ''],
    ['m.s', ''],
    [null, ''],
  ];
  for (const [texto, nombre] of casos) expect(nombreLimpio(texto), String(texto)).toBe(nombre);
  expect([conAlias('ω'), conAlias('x')]).toEqual([['ω', 'omega'], ['x']]);
  // A Set made from a string holds its letters one by one, so in the second case all candidate
  // letters are taken and `v1` comes out.
  expect([nombreLibre(new Set(['x'])), nombreLibre(new Set('xyzkpqnwrb'))]).toEqual(['y', 'v1']);
});

test('numbers as people type and read them', () => {
  expect([num('0,5', 9), num(' −3 ', 9), num('', 9), num('abc', 9), num(Number.NaN, 9)]).toEqual([0.5, -3, 9, 9, 9]);
  expect([limpia(0.1 + 0.2), limpia(1 / 3), limpia(-0)]).toEqual(['0,3', '0,333333333333', '0']);
  // 2.5e-7 needs 8: one decimal in the mantissa and seven from the exponent. 1e-200 stops at the
  // cap of 10.
  expect([1, 0.1, 0.05, 2.5e-7, 1e-200, 100].map(decimalesDe)).toEqual([0, 1, 2, 8, 10, 0]);
  expect([ajustaPaso(0.74, 0, 0.1), ajustaPaso(5, 1, 3)]).toEqual([0.7, 4]);
});
