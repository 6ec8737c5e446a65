import { expect, test } from 'vitest';
import { reparte } from './envoltura';

const hueco = (l: number, r: number) => ({ l, t: 0, r, b: 40 });

test.each([
  ['side by side when both fit', [hueco(0, 100), hueco(300, 400)], [[0, 100]], [[300, 400]]],
  [
    'the wider one takes its lines whole when they do not',
    [hueco(0, 250), hueco(180, 400)],
    [],
    [
      [180, 400],
      [0, 400],
    ],
  ],
  [
    'on either side',
    [hueco(0, 240), hueco(120, 400)],
    [
      [0, 240],
      [0, 400],
    ],
    [],
  ],
])('obstacles on both sides of 400 px: %s', (_, huecos, i, d) => {
  const lados = reparte(huecos, 400);
  const ver = (lista: typeof huecos) => lista.map(({ l, r }) => [l, r]);
  expect([ver(lados.i), ver(lados.d)]).toEqual([i, d]);
});
