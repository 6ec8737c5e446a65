/*
 * Compares numeric slopes, second derivatives and limits with answers known in closed form. For
 * the limits, a function is sampled at a fixed list of distances, `tallaDe` turns those values and
 * `alLado` into a scale, and `estudia` gives its verdict from the same function, rows and scale.
 * The verdicts are computed while the table of cases is built, so an exception there stops the
 * whole file from loading instead of failing one case.
 */
import { expect, test } from 'vitest';
import { alLado, type Camino, estudia, type Tendencia, tallaDe } from '../../../math/curvas/funciones/tendencia';
import { deriva, deriva2 } from './derivadas';

test.each<[que: string, f: (x: number) => number, x: number, pendiente: number]>([
  ['sin x', Math.sin, 0, 1],
  ['a small function', (x) => 1e-12 * x, 0, 1e-12],
  ['a slope below the rounding of f', (x) => 1e6 + 1e-4 * x, 0, 0],
  ['a capacitor in farads', (x) => 1 / (2000 * Math.PI * x) - 50, 3e-6, -1 / (2000 * Math.PI * 9e-12)],
  ['no value on the left', Math.sqrt, 0, Number.NaN],
])('the slope of %s', (_, f, x, pendiente) => {
  // NaN needs its own branch because every comparison with it is false. The other margin is
  // relative: a slope of 1e-12 may miss by 1e-18, and an expected 0 must come out as exactly 0.
  if (Number.isNaN(pendiente)) expect(deriva(f, x)).toBeNaN();
  else expect(Math.abs(deriva(f, x) - pendiente)).toBeLessThanOrEqual(1e-6 * Math.abs(pendiente));
});

test('a straight line does not bend', () => {
  // `toBe` compares with `Object.is`, so even −0 would fail here.
  for (const x of [-7.3, 0, 1e-5, 12345.678]) expect(deriva2((t) => 3 * t + 2, x)).toBe(0);
  expect(deriva2((t) => t * t, 3)).toBeCloseTo(2, 5);
});

const ALTURAS = [0.5, 0.1, 0.01, 1e-3, 1e-4, 1e-5, 1e-6];
const LEJOS = [0.1, 0.01, 1e-3, 1e-4, 1e-5, 1e-6];

/** What f does to the right of 0, and as x grows. */
const hacia = (f: Camino, filas: readonly number[]): Tendencia =>
  estudia(f, filas, tallaDe(filas.map(f), alLado(f, filas)));
const aCero = (f: (x: number) => number): Tendencia => hacia(f, ALTURAS);
/**
 * Reading f at 1/h turns the rows 0.1 … 1e-6 into x = 10 … 1,000,000, so growing x is studied as
 * an approach to 0.
 */
const alInfinito = (f: (x: number) => number): Tendencia => hacia((h) => f(1 / h), LEJOS);

test.each<[que: string, t: Tendencia, tipo: Tendencia['tipo'], L?: number]>([
  ['(1 − cos x)/x², whose last rows are rounding', aCero((x) => (1 - Math.cos(x)) / x ** 2), 'valor', 0.5],
  ['(1 − cos x²)/x⁴, which ends in zeros', aCero((x) => (1 - Math.cos(x * x)) / x ** 4), 'valor', 0.5],
  ['(eˣ − e⁻ˣ − 2x)/(x − sin x)', aCero((x) => (2 * (Math.sinh(x) - x)) / (x - Math.sin(x))), 'valor', 2],
  ['x·sin(1/x)', aCero((x) => x * Math.sin(1 / x)), 'valor', 0],
  ['√x', aCero(Math.sqrt), 'valor', 0],
  ['a constant 10⁻²⁰', aCero(() => 1e-20), 'valor', 1e-20],
  ['x/(x + 10⁻⁶), which turns at the last rows', aCero((x) => x / (x + 1e-6)), 'valor', 0],
  ['e^(1/x)/(1 + e^(1/x)), which is ∞/∞ near 0', aCero((x) => Math.exp(1 / x) / (1 + Math.exp(1 / x))), 'valor', 1],
  ['sin(1/x)', aCero((x) => Math.sin(1 / x)), 'oscila'],
  ['cos(2π/x), the same at every power of ten', aCero((x) => Math.cos((2 * Math.PI) / x)), 'oscila'],
  ['ln x at 0', aCero(Math.log), '-inf'],
  ['x^0.01, almost a constant', aCero((x) => x ** 0.01), 'valor', 0],
  ['e^(1/x)', aCero((x) => Math.exp(1 / x)), 'inf'],
  ['ln(−x)', aCero((x) => Math.log(-x)), 'nodef'],
  ['(1 + 1/x)^x', alInfinito((x) => (1 + 1 / x) ** x), 'valor', Math.E],
  ['cos x / x', alInfinito((x) => Math.cos(x) / x), 'valor', 0],
  ['273 + x^0.2', alInfinito((x) => 273 + x ** 0.2), 'inf'],
  ['sin πx', alInfinito((x) => Math.sin(Math.PI * x)), 'oscila'],
  ['1/ln x', alInfinito((x) => 1 / Math.log(x)), 'lento'],
  ['√(100 − x), whose domain ends', alInfinito((x) => Math.sqrt(100 - x)), 'nodef'],
  ['x·sin x', alInfinito((x) => x * Math.sin(x)), 'oscila'],
])('%s', (_, t, tipo, L) => {
  expect(t.tipo).toBe(tipo);
  // Relative again: a limit of 0 must be exact, and 1e-20 may miss by 1e-24. A missing `t.L` gives
  // NaN, which fails.
  if (L !== undefined) expect(Math.abs(t.L! - L)).toBeLessThanOrEqual(1e-4 * Math.abs(L));
});
