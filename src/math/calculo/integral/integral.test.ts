import { expect, test } from 'vitest';
import { colaDe, trozosHacia } from './impropia';
import { integra } from './integra';

type F = (x: number) => number;

/** Division as the sheet has it: by 0 there is nothing. */
const entre = (a: number, b: number): number => (b === 0 ? Number.NaN : a / b);

test.each<[que: string, f: F, cola: object]>([
  ['1/√x', (x) => 1 / Math.sqrt(x), { tipo: 'converge', valor: expect.closeTo(2, 5) }],
  ['1/x', (x) => 1 / x, { tipo: 'diverge', signo: 1 }],
  ['1/x²', (x) => 1 / x ** 2, { tipo: 'diverge', signo: 1 }],
  ['ln x', Math.log, { tipo: 'converge', valor: expect.closeTo(-1, 5) }],
  ['x^−0.99, which ends all the same', (x) => x ** -0.99, { tipo: 'converge', valor: expect.closeTo(100, 3) }],
  ['1/(x·ln x), which ends ever more slowly and never', (x) => 1 / (x * Math.abs(Math.log(x / 3))), { tipo: 'duda' }],
  ['nothing', () => Number.NaN, { tipo: 'duda' }],
])('the integral of %s from 0', (_, f, cola) => {
  expect(colaDe(trozosHacia(f, 0, 1, 1, 6))).toEqual(cola);
});

test.each<[que: string, f: F, a: number, b: number, valor: number | null]>([
  ['x²', (x) => x * x, 0, 3, 9],
  ['x² backwards', (x) => x * x, 3, 0, -9],
  ['the floor of x', Math.floor, 0, 3.5, 4.5],
  ['1/√|x − 1| over its pole', (x) => entre(1, Math.sqrt(Math.abs(x - 1))), 0, 3, 2 + 2 * Math.SQRT2],
  // the double beside 1/3 has a value, and the pole none
  [
    'ln|x − 1/3| over its pole',
    (x) => Math.log(Math.abs(x - 1 / 3)),
    -1,
    2,
    1.333333 * Math.log(4 / 3) + 1.666667 * Math.log(5 / 3) - 3,
  ],
  ['1/x over its pole', (x) => entre(1, x), -1, 2, null],
  ['tan x over its pole', Math.tan, 0, 2, null],
  ['a peak as narrow as 10⁻⁴', (x) => 1 / (x * x + 1e-8), -1, 2, 1e4 * (Math.atan(1e4) + Math.atan(2e4))],
  ['e^(−x²)', (x) => Math.exp(-x * x), -Infinity, Infinity, Math.sqrt(Math.PI)],
  ['1/x to infinity', (x) => 1 / x, 1, Infinity, null],
  ['sin x / x, which only swings to its end', (x) => entre(Math.sin(x), x), 0, Infinity, null],
  ['sin x over a turn', Math.sin, 0, 2 * Math.PI, 0],
])('the integral of %s', (_, f, a, b, valor) => {
  const r = integra(f, a, b).valor;
  if (valor === null) expect(r).toBeNull();
  else expect(r).toBeCloseTo(valor, 6);
});
