import { expect, test } from 'vitest';
import { PX_CM } from '../../core/medidas';
import { cadaCuantos, marcas } from './escala';
import { leeTabs, limpia } from './registro';

test('settings of the ruler come into shape', () => {
  const crudo = { tabs: [{ cm: 70, tipo: 'R' }, { cm: 2.12345, tipo: 'x' }, null], primera: -12, sangria: 25, tipo: 7 };
  expect(limpia(crudo)).toEqual({
    tabs: [
      { cm: 0, tipo: 'L' },
      { cm: 2.123, tipo: 'L' },
      { cm: 60, tipo: 'R' },
    ],
    primera: -10,
    sangria: 20,
    tipo: 'L',
  });
  expect(limpia(undefined)).toEqual({ tabs: [], primera: 0, sangria: 0, tipo: 'L' });
});

test('stops arrive in centimetres or in pixels; what is no position is dropped', () => {
  const lista = [PX_CM, { x: 2 * PX_CM, tipo: 'C' }, { cm: 0 }, null, -3, { x: 'a' }, Number.NaN];
  expect(leeTabs(lista)).toEqual([
    { cm: 1, tipo: 'L' },
    { cm: 2, tipo: 'C' },
    { cm: 0, tipo: 'L' },
  ]);
});

test.each([
  [1, 1, 1],
  [0.4, 2, 1],
  [0.25, 2, 2],
])('at zoom %d numbers stand every %d cm across and %d down', (zoom, h, v) => {
  expect([cadaCuantos(zoom, false), cadaCuantos(zoom, true)]).toEqual([h, v]);
});

test('the scale counts from the margin to both sides, and thins out when small', () => {
  const tramo = { ini: 0, fin: 300, cero: 2 * PX_CM, zoom: 1, largo: 1000, vertical: false };
  const grande = marcas(tramo);
  expect(grande.flatMap((m) => m.numero ?? [])).toEqual([2, 1, 1, 2, 3, 4, 5]);
  expect(grande.find((m) => Math.abs(m.p - tramo.cero) < 1)).toMatchObject({ largo: 6 });
  const chica = marcas({ ...tramo, cero: 0, zoom: 0.25, vertical: true });
  expect(chica.some((m) => m.largo === 3)).toBe(false);
  expect(chica.slice(0, 4).map((m) => m.numero ?? m.largo)).toEqual([6, 8, 6, 2]);
});
