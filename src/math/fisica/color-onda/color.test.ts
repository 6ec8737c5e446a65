import { expect, test } from 'vitest';
import { ColorOnda as C } from '.';

test('light has the colour that one sees', () => {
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
  const paradas = (a: number, b: number): number => C.degradado(a, b).split('%').length - 1;
  expect([paradas(380, 780), paradas(380, 1000), paradas(700, 600)]).toEqual([41, 61, 0]);
});
