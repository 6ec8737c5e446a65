/*
 * Checks that the pieces of a line get the expected colours and, joined again, give back the same
 * line, so that no character is lost.
 */
import { expect, test } from 'vitest';
import { C } from '../../kit/paletas';
import { fichas } from './latex';

test.each([
  ['\\begin{a}[b] % y {más}', [C.acentoHi, C.cobre, C.ink, C.cobre, C.cobre, C.ink, C.cobre, C.ink, C.tenue]],
  ['un 5\\% de {a}', [C.ink, C.cobre, C.ink, C.cobre]],
  ['sigue \\', [C.ink]],
])('%s', (linea, colores) => {
  expect(fichas(linea).map(([, color]) => color)).toEqual(colores);
  expect(
    fichas(linea)
      .map(([ficha]) => ficha)
      .join(''),
  ).toBe(linea);
});
