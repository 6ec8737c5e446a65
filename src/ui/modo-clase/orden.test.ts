import { expect, test } from 'vitest';
import { ordenDeClase } from './orden';

test('rows from top to bottom, and each from left to right', () => {
  const orden = (...lugares: [x: number, y: number][]) =>
    ordenDeClase(lugares.map(([x, y], i) => ({ id: String(i), x, y }))).join('');
  expect(orden([300, 100], [60, 110])).toBe('10');
  expect(orden([300, 100], [60, 114])).toBe('01');
  expect(orden([60, 100], [60, 100], [10, 20])).toBe('201');
  // each shares its row with the next, the first and the last do not
  expect(orden([300, 100], [200, 110], [100, 120])).toBe('102');
});
