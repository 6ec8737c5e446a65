/*
 * Pins the names that curves get when they carry no label: formulas in LaTeX from nombreLatex, and
 * plain text from nombreCorto and bonita. Traces are built by trazo from a few fields.
 */
import { expect, test } from 'vitest';
import type { TrazoGrafica } from '../../../core/ajenos';
import { trazo } from '../../../math/curvas/plot-comando/trazo';
import { bonita, nombreCorto, nombreLatex } from './nombres';

// Decimals come out as {,}, so a pair that holds one is parted by a semicolon; a pair without them
// keeps its comma.
test.each<[string, Partial<TrazoGrafica>, string]>([
  ['fx', { expr: '2t', variable: 't' }, 'y = 2\\,t'],
  ['param', { expr: '3t', expr2: '2s', variable: 't' }, '\\left(3\\,t,\\; 2\\,\\mathrm{s}\\right)'],
  ['vline', { expr: '2' }, 'x = 2'],
  ['fx', { expr: '0.5x + 1' }, 'y = 0{,}5\\,x + 1'],
  ['fx', { expr: 'mx + 1' }, 'y = m\\,x + 1'],
  ['param', { expr: '1.5', expr2: 't', variable: 't' }, '\\left(1{,}5;\\; t\\right)'],
  ['gy', { expr: 'y^2', variable: 'y' }, 'x = y^{2}'],
])('%s: a curve is named with its own letters as variables', (tipo, datos, latex) => {
  expect(nombreLatex(trazo(tipo, datos), {}, false)).toBe(latex);
});

test('a function of the sheet keeps its own name', () => {
  const hoja = { isFunction: (n: string) => n === 'y' || n === 'T' };
  expect(nombreLatex(trazo('fx', { expr: 'y(x)' }), hoja, false)).toBe('y\\left(x\\right)');
  expect(nombreLatex(trazo('fx', { expr: 'T(L)', variable: 'L' }), hoja, false)).toBe('T\\left(L\\right)');
  // This sheet does not list sin as its function, so the usual head stays.
  expect(nombreLatex(trazo('fx', { expr: 'sin(x)' }), hoja, false)).toMatch(/^y = /);
});

test('parameters with decimals stand apart', () => {
  const de = (par1: number | string, par2: number): string =>
    nombreCorto(trazo('distribucion', { dist: 'normal', par1, par2 }));
  // One decimal among the parameters changes the separator for the whole list.
  expect([de(0, 1), de('0.5', 1.5), de('mu', 2)]).toEqual(['Normal(0, 1)', 'Normal(0,5; 1,5)', 'Normal(mu, 2)']);
});

// Only whole-number exponents are raised, so (2x) keeps its caret.
test.each([
  ['e^(2x)', 'e^(2x)'],
  ['sqrt(4-x^2)', '√(4−x²)'],
  ['x^(-1) + 2^10', 'x⁻¹ + 2¹⁰'],
  ['2*sin(x) + arcsin(x)', '2·sen(x) + arcsen(x)'],
])('%s as text', (formula, bonito) => {
  expect(bonita(formula)).toBe(bonito);
});
