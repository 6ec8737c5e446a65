import { expect, test } from 'vitest';
import type { Region } from '../../core/documento/tipos';
import { type Salida, vecina } from './vecina';

const hoja = { a: [40, 40], b: [300, 46], c: [40, 100], d: [320, 130], e: [40, 160] } as const;
const formulas = Object.entries(hoja).map(([id, [x, y]]) => ({ id, x, y }) as Region);

test.each<[string, Salida, string | undefined]>([
  ['a', 'forward', 'b'],
  ['b', 'forward', 'c'],
  ['c', 'backward', 'b'],
  ['a', 'downward', 'c'],
  ['b', 'downward', 'd'],
  ['e', 'upward', 'c'],
  ['e', 'forward', undefined],
  ['b', 'upward', undefined],
])('from %s %s to %s', (id, salida, esperada) => {
  const desde = formulas.find((f) => f.id === id)!;
  expect(vecina(desde, formulas, salida)?.id).toBe(esperada);
});
