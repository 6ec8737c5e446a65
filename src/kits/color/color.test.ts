import { expect, test } from 'vitest';
import { hexA, hexDe, luminancia, razon, rgbaDe } from '.';

test.each([
  ['#abc', [170, 187, 204, 1]],
  ['#3B6ea5', [59, 110, 165, 1]],
  ['#0008', [0, 0, 0, 136 / 255]],
  ['#ff000080', [255, 0, 0, 128 / 255]],
  ['rgb(59, 110, 165)', [59, 110, 165, 1]],
  ['rgb(59 110 165 / 50%)', [59, 110, 165, 0.5]],
  ['rgba(300,0,0,.25)', [255, 0, 0, 0.25]],
  ['hsl(120deg 100% 50%)', [0, 255, 0, 1]],
  ['hsla(240, 100%, 50%, 0.5)', [0, 0, 255, 0.5]],
  ['color(srgb 1 0.2 0 / 0.5)', [255, 51, 0, 0.5]],
  ['transparent', [0, 0, 0, 0]],
  ['var(--ink)', null],
  ['red', null],
  ['#12345', null],
  ['rgb(1, 2)', null],
  ['', null],
])('%s is read', (texto, canales) => expect(rgbaDe(texto)).toEqual(canales));

test('every hue comes back from its code', () => {
  for (let h = 0; h < 360; h += 15) {
    const [r, g, b] = rgbaDe(`hsl(${h}, 60%, 40%)`)!.map((c) => c / 255) as [number, number, number];
    const [max, min] = [Math.max(r, g, b), Math.min(r, g, b)];
    const vuelta =
      max === r ? (g - b) / (max - min) : max === g ? 2 + (b - r) / (max - min) : 4 + (r - g) / (max - min);
    expect((vuelta * 60 + 360) % 360).toBeCloseTo(h, 6);
    expect([(max + min) / 2, (max - min) / (max + min)]).toEqual([expect.closeTo(0.4), expect.closeTo(0.6)]);
  }
});

test('contrast, and opacity in the place of the own one', () => {
  expect(razon('#000', '#fff')).toBeCloseTo(21);
  expect(razon('var(--ink)', '#fff')).toBe(0);
  expect(luminancia('#808080')).toBeCloseTo(0.2159, 4);
  expect([hexA('#3b6ea5', 0.5), hexA('#3b6ea540', 1), hexA('var(--ink)', 0.5)]).toEqual([
    '#3b6ea580',
    '#3b6ea5',
    'var(--ink)',
  ]);
  expect(hexDe([59.4, 110, 164.6])).toBe('#3b6ea5');
});
