/*
 * Checks both directions of the Symbol conversion: the text that informe gives with its count of
 * changes and the characters it had to leave, and the way back to typed keys.
 */
import { expect, test } from 'vitest';
import { Symbol } from '.';

const { deLetra, deSymbol, informe } = Symbol;

test.each([
  ['abc', 'αβχ', 3, ''],
  ['a1!', 'α1!', 1, ''],
  ['DWm', '\u0394\u03a9\u03bc', 3, ''],
  ['"x"', '∀ξ∀', 3, ''],
  ['a `', 'α `', 1, '`'],
  ['año ¿qué?', 'αñο ¿θυé?', 4, ''],
  ['×®¥', '⋅→∞', 3, ''],
  ['1\u00a0m', '1\u00a0μ', 1, ''],
])('«%s» in Symbol is «%s»', (texto, queda, cambiados, privados) => {
  const dicho = informe(texto);
  expect([dicho.texto, dicho.cambiados, dicho.privados.join('')]).toEqual([queda, cambiados, privados]);
});

test('as the font draws it, letters of Spanish included; blanks stay', () => {
  expect(deLetra('ñ á')).toBe('\u232a \u2329');
  expect(deLetra('5\u00a0m')).toBe('5\u00a0μ');
  expect(informe(null).texto).toBe('');
});

// ∆ and Δ both return to D. The euro stays, since its key would be the no-break space.
test('back to the keys: both signs of a key, and only what is typed', () => {
  expect(deSymbol('∆Δ αβ ∀ 5\u00a0€')).toBe('DD ab " 5\u00a0€');
  expect(deSymbol(informe('Hola').texto)).toBe('Hola');
});
