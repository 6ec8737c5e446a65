/*
 * Checks the search for empty margins, the decision whether a trim is worth making, and the
 * reading of stored sizes. Pictures are drawn as rows of characters, turned into RGBA numbers and
 * reported as one string «x y w h», so no canvas is needed.
 */
import { expect, test } from 'vitest';
import { medida } from './medida';
import { bordesUtiles, convieneRecortar } from './recorte';

/**
 * The comma differs from the dot by 5 + 5 + 10 = 20, within the tolerance of 24, so it passes for
 * margin. The space has alpha 0, and its colour must not count.
 */
const COLORES: Record<string, number[]> = {
  '.': [255, 255, 255, 255],
  ',': [250, 250, 245, 255],
  '#': [0, 0, 0, 255],
  g: [128, 128, 128, 255],
  ' ': [9, 9, 9, 0],
  s: [255, 0, 0, 100],
};

/** A picture written as rows of characters. */
function util(...filas: string[]): string {
  const datos = filas.flatMap((f) => [...f].flatMap((c) => COLORES[c]!));
  // The width comes from the first row, so all rows of a case must be equally long.
  const { x, y, w, h } = bordesUtiles(datos, filas[0]!.length, filas.length);
  return `${x} ${y} ${w} ${h}`;
}

test('the margins around a drawing are found, and nothing of the drawing is taken for one', () => {
  const casos: [string, string, ...string[]][] = [
    ['all around, with noise', '2 1 2 2', '.,....', '..##..', '.,##..', '......'],
    ['a grey band along the bottom stays', '0 1 4 3', '....', '.##.', '....', 'gggg'],
    ['transparent canvas', '1 1 1 1', '   ', ' # ', '   '],
    ['of two grounds the lighter is the margin', '0 1 3 2', '...', '###', '###'],
    ['also when it is below', '0 0 3 2', '###', '###', '...'],
    ['the bands of a flag are no margin', '0 0 3 2', 'ggg', '###'],
    ['nor are two of the same colour', '0 0 3 3', 'ggg', '###', 'ggg'],
    ['a coloured ground all around is one', '1 1 1 1', 'ggg', 'g#g', 'ggg'],
    ['corners that do not agree', '0 0 3 3', '.. ', ' ##', '#.g'],
    ['half transparent corners are drawing', '0 0 3 2', 's.s', 's.s'],
  ];
  for (const [que, caja, ...filas] of casos) expect(util(...filas), que).toBe(caja);
  expect(bordesUtiles([], 0, 5)).toEqual({ x: 0, y: 0, w: 0, h: 5 });
});

test('a picture of one colour is not cut down to nothing', () => {
  const caja = (w: number, h: number) => ({ x: 0, y: 0, w, h });
  // One pixel is under the minimum side of 8; a side of exactly 8 is still accepted below.
  expect(convieneRecortar(caja(1, 1), 100, 100)).toBe(false);
  expect(convieneRecortar(caja(100, 100), 100, 100)).toBe(false);
  expect(convieneRecortar(caja(8, 100), 100, 100)).toBe(true);
});

test('sizes that a record may hold', () => {
  // 0.4 is above zero but rounds to 0, and 100,000 is itself already too large.
  expect([5.5, '12', 0.4, -3, 100_000, Number.NaN, null, 'ancho'].map(medida)).toEqual([6, 12, 0, 0, 0, 0, 0, 0]);
});
