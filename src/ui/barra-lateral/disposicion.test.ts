/*
 * Checks the pure functions behind the side bar: reading a stored arrangement, ordering panels,
 * sharing the height between docks, and the geometry of windows. No page is needed, as plain
 * values go in and come out.
 */
import { expect, test } from 'vitest';
import { acotaReparto, inicial, lee, mueve, ordenEntero, reparteEn } from './disposicion';
import { estira, maximiza, visible } from './geometria';

const PANELES = ['a', 'b', 'c', 'd'].map((id, i) => ({ id, orden: i }));

test.each<[string, unknown, Partial<ReturnType<typeof inicial>>]>([
  ['nothing', null, {}],
  ['a list', [1], {}],
  ['wrong types', { orden: 'a', cerrados: [1, 'b'], dock: 3, activo: 'x', reparto: '1' }, { cerrados: ['b'] }],
  ['a share out of reach', { reparto: 0.95, activo: { a: 'c' } }, { activo: { a: 'c', b: null } }],
  [
    'a window without measures',
    { dock: { a: 'b', c: 'z' }, flot: { b: { x: 0 } } },
    { dock: { a: 'b' }, flot: { b: { x: 0, y: 80, w: 360, h: 440 } } },
  ],
])('stored arrangement: %s', (_, crudo, esperado) => {
  // Each case names just what differs from the defaults, so damaged fields must fall back without
  // spoiling the others.
  expect(lee(crudo)).toEqual({ ...inicial(), ...esperado });
});

test('a dock shows its open panels, first those that the user ordered', () => {
  const e = { ...inicial(), orden: ['c', 'a'], cerrados: ['b'], dock: { d: 'b' as const } };
  const en = (muelle: 'a' | 'b') => reparteEn(e, muelle, PANELES).map((p) => p.id);
  expect([en('a'), en('b')]).toEqual([['c', 'a'], ['d']]);
  expect(ordenEntero(e, PANELES)).toEqual(['c', 'a', 'b', 'd']);
});

test.each([
  ['a', 2, 'bacd'],
  ['a', 1, 'abcd'],
  ['c', 0, 'cabd'],
  ['d', 9, 'abcd'],
  ['b', 4, 'acdb'],
])('%s before the place %i', (id, i, orden) => {
  // Places count before removal: putting 'a' before place 2 takes it out and inserts it at 1,
  // giving 'bacd'.
  expect(mueve(['a', 'b', 'c', 'd'], id, i).join('')).toBe(orden);
});

// At 600 pixels the least share is 150/600 = 0.25, so 0.9 becomes 0.75; at 300 it would be 0.5,
// but is capped at 0.45.
test.each([
  [0.1, 300, 0.45],
  [0.9, 600, 0.75],
  [0.4, 900, 0.4],
  [Number.NaN, 0, 0.5],
])('a share of %d in %d pixels', (f, alto, parte) => expect(acotaReparto(f, alto)).toBe(parte));

const PANTALLA = { w: 1280, h: 800 };

test('a window stays within reach and its record is not changed', () => {
  const ancha = { x: -900, y: -20, w: 2000, h: 300 };
  expect(visible(ancha, PANTALLA)).toEqual({ x: -900, y: 0, w: 1260, h: 300 });
  // The left limit is 80 + 88 - 300 = -132, and the lowest top is 800 - 40 = 760.
  expect(visible({ x: -900, y: 900, w: 300, h: 300 }, PANTALLA)).toEqual({ x: -132, y: 760, w: 300, h: 300 });
});

test('dragging an edge leaves the opposite one where it was', () => {
  const g = { x: 100, y: 50, w: 400, h: 300 };
  // The width stops at 240, so x becomes 100 + 400 - 240 = 260; the top stops at 0, which gives a
  // height of 350.
  expect(estira(g, 'nw', 300, -90)).toEqual({ x: 260, y: 0, w: 240, h: 350 });
  expect(estira(g, 'se', 20, -200)).toEqual({ x: 100, y: 50, w: 420, h: 160 });
});

test('a maximised window goes back to where it was', () => {
  const g = { x: 1, y: 2, w: 300, h: 400 };
  expect(maximiza(maximiza(g, true), false)).toEqual(g);
  expect(maximiza({ ...g, max: true }, false)).toEqual(g);
});
