import '../../core/evaluador';
import { expect, test } from 'vitest';
import { nombresDeFormula } from './lectura-llana';
import { variableSugerida } from './variable-sugerida';

test.each([
  ['2,5 kg*v^2', 'v'],
  ['12 V/R', 'R'],
  ['3 N/m*d', 'd'],
  ['9,8 m/s^2*h', 'h'],
  ['2m + 1', 'm'],
  ['0,5 m*x', 'x'],
  ['20 m/s*t', 't'],
  ['3 m', 'm'],
  ['x2 + 1', 'x'],
  ['2sen(β)', 'β'],
])('%s runs over %s', (texto, variable) => {
  expect(variableSugerida(texto, 'x', {})).toBe(variable);
});

test('a letter that an equation has found does not run', () => {
  const hoja = { esVariable: (n: string) => n === 'x', tieneValor: (n: string) => /^[xkt]$/.test(n) };
  expect(['1/2 k x^2', 'k t', 'a x'].map((texto) => variableSugerida(texto, 'x', hoja))).toEqual(['x', 't', 'a']);
});

test('what a formula runs over wins over the values of the sheet', () => {
  const conValor = new Set(['t', 'θ', 'k', 'x'].map(nombresDeFormula));
  const casos: [texto: string, actual: string, variable: string][] = [
    ['20t - 5t^2', 'x', 't'],
    ['2 sin(θ)', 'x', 'θ'],
    ['k t', 'x', 't'],
    ['x t', 'x', 'x'],
    ['2k + 1', 'x', 'x'],
    ['t', 'x', 'x'],
    ['k z', 'x', 'z'],
    ['z t', 'x', 'z'],
    ['20 m/s*t', 'x', 't'],
    ['g t', 'x', 't'],
    ['k R/t', 't', 't'],
  ];
  for (const [texto, actual, variable] of casos) {
    const suya = variableSugerida(texto, actual, { esVariable: (n) => conValor.has(n) });
    expect([texto, suya]).toEqual([texto, variable]);
  }
});
