/*
 * Pins the colours, names, gradients and curve strokes that `ColorOnda` gives for chosen
 * wavelengths, above all at the edges of the visible range.
 */
import { expect, test } from 'vitest';
import { ColorOnda as C } from '.';

test('light has the colour that one sees', () => {
  // A value that is no number is replaced by −1, outside the visible range, so it gets the same
  // grey: 255·0.32^(1/2.2) ≈ 152.
  const casos: [unknown, string][] = [
    ['x', '152,152,152'],
    [379, '152,152,152'],
    [781, '152,152,152'],
    [380, '0,27,89'],
    [550, '0,255,0'],
    [620, '255,0,0'],
    [700, '160,0,0'],
    [730, '96,0,0'],
    [780, '30,0,0'],
  ];
  for (const [nm, rgb] of casos) expect(C.css(nm), String(nm)).toBe(`rgb(${rgb})`);
  expect([449.9, 450, 780, 780.5, 379, Number.NaN].map(C.nombre)).toEqual([
    'violeta',
    'azul',
    'rojo',
    'infrarrojo (no se ve)',
    'ultravioleta (no se ve)',
    '—',
  ]);
});

test('its spectrum', () => {
  expect(C.degradado(500, 520)).toBe(
    'linear-gradient(90deg, rgb(0,255,177) 0.0%, rgb(0,255,89) 50.0%, rgb(0,255,0) 100.0%)',
  );
  // Each stop writes one per cent sign. 400 nm give 40 steps and 41 stops, 620 nm are held at 60
  // steps, and a reversed range yields a flat gradient without percentages.
  const paradas = (a: number, b: number): number => C.degradado(a, b).split('%').length - 1;
  expect([paradas(380, 780), paradas(380, 1000), paradas(700, 600)]).toEqual([41, 61, 0]);
});

test('curves are dark enough to read on paper, and keep their hue', () => {
  const lineal = (css: string): number[] => css.match(/\d+/g)!.map((v) => (Number(v) / 255) ** 2.2);
  for (let nm = 380; nm <= 780; nm += 5) {
    const [r = 0, g = 0, b = 0] = lineal(C.trazo(nm)!);
    // Slightly above the 0.42 that `trazo` aims at, to leave room for rounding to whole bytes.
    expect(0.2126 * r + 0.7152 * g + 0.0722 * b, `${nm}`).toBeLessThan(0.43);
    const luz = C.rgbLineal(nm);
    const mayor = Math.max(...luz);
    const suya = Math.max(r, g, b);
    expect(
      [r, g, b].every((v, i) => Math.abs(v / suya - luz[i]! / mayor) < 0.02),
      `${nm}`,
    ).toBe(true);
  }
  expect([C.trazo(650), C.trazo(300), C.trazo(800), C.atenuaVis(380), C.atenuaVis(780)]).toEqual([
    'rgb(255,0,0)',
    null,
    null,
    0.3,
    0.3,
  ]);
});
