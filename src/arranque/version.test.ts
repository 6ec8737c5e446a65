import { expect, test } from 'vitest';
import { direccionLimpia } from './version';

const CASA = 'https://escuela.example/torvaly/';

test.each([
  ['', '?torv-limpio=2.0.0'],
  ['#hoja=abc', '?torv-limpio=2.0.0#hoja=abc'],
  ['?a=1', '?a=1&torv-limpio=2.0.0'],
  ['?torv-limpio=1.9.0&a=1#h', '?torv-limpio=2.0.0&a=1#h'],
  ['?torv-limpio=2.0.0#h', null],
])('la dirección «%s» tras actualizar', (antes, despues) => {
  expect(direccionLimpia(CASA + antes, '2.0.0')).toBe(despues && CASA + despues);
});
