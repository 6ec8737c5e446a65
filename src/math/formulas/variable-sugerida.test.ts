import '../../core/evaluador';
import { expect, test } from 'vitest';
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
])('%s runs over %s', (texto, variable) => {
  expect(variableSugerida(texto, 'x', {})).toBe(variable);
});
