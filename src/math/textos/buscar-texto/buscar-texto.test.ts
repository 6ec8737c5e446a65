/*
 * Tests the search and the shaping of replacements, above all that folding a text never shifts the
 * positions reported in the original.
 */
import { expect, test } from 'vitest';
import { BuscarTexto } from '.';

const { coincidencias, conFormaDe, pliega } = BuscarTexto;

// The last column lists start and end of each place, the end not included: «aa» in «aaaa» gives
// 0-2 and 2-4. «İ» becomes two units in lower case, so it stays as it is unless its dot is removed
// first.
test.each([
  ['La Física y la FISICA', 'fisica', { sinTildes: true }, '3-9 15-21'],
  ['La Física', 'fisica', {}, ''],
  ['newton y Newton', 'Newton', { mayus: true }, '9-15'],
  ['aaaa', 'aa', {}, '0-2 2-4'],
  ['ﬁn', 'fi', {}, ''],
  ['İ', 'i', {}, ''],
  ['İ', 'i', { sinTildes: true }, '0-1'],
  ['a ≠ b = c', '=', { sinTildes: true }, '6-7'],
  ['x ∉ A', '∈', { sinTildes: true }, ''],
  ['mide 5\u00a0m', '5 m', {}, '5-8'],
  ['ion, iones', 'ion', { palabra: true }, '0-3'],
  ['2x + x_1', 'x', { palabra: true }, ''],
  ['a-x', '-x', { palabra: true }, '1-3'],
  ['ionion ion', 'ion', { palabra: true }, '7-10'],
  ['me\ntro', 'metro', {}, ''],
  ['me\ntro', 'me\ntro', {}, '0-6'],
  ['a', '', {}, ''],
])('in «%s», «%s»', (texto, q, opciones, donde) =>
  expect(
    coincidencias(texto, q, opciones)
      .map((p) => p.join('-'))
      .join(' '),
  ).toBe(donde),
);

test.each([
  ['Newton', 'Kelvin'],
  ['NEWTON', 'KELVIN'],
  ['newton', 'kelvin'],
  ['N', 'Kelvin'],
  ['(Newton', 'kelvin'],
  ['5', 'kelvin'],
])('«%s» by «kelvin»', (hallado, queda) => expect(conFormaDe(hallado, 'kelvin')).toBe(queda));

test('a search that tells capitals apart replaces as typed; folding keeps every position', () => {
  expect(conFormaDe('NEWTON', 'kelvin', { mayus: true })).toBe('kelvin');
  // Holds characters whose other forms differ in length, and one that takes two units.
  const raro = 'İstanbul ﬁ ß \u{1D400} Ǆ';
  expect(pliega(raro, { sinTildes: true })).toHaveLength(raro.length);
});
