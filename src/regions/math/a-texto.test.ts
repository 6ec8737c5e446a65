import { expect, test } from 'vitest';
import { respuestaLlana } from './a-texto';

test.each([
  ['Eq(y(x), 1.5*exp(2*x))', 'y(x) = 1.5·exp(2·x)'],
  ['[Eq(x(t), C1), Eq(y(t), max(t, 1)**2)]', '[x(t) = C1, y(t) = max(t, 1)^2]'],
  ['3*x**2', '3·x^2'],
])('the answer %s reads %s', (texto, claro) => {
  expect(respuestaLlana(texto)).toBe(claro);
});
