/*
 * Checks two keyboard rules on plain data, without a page: which box an arrow leads to, and which
 * matrix size a key gives.
 */
import { expect, test } from 'vitest';
import { conTecla } from './controles/rejilla-tamano';
import { type Flecha, type Sitio, vecino } from './vecino';

const caja = (left: number, top: number, w: number, h: number): Sitio => ({
  left,
  top,
  right: left + w,
  bottom: top + h,
});

// A large button, then two columns of small ones.
const BOTONES: Record<string, Sitio> = {
  grande: caja(0, 0, 50, 52),
  a: caja(52, 0, 90, 25),
  b: caja(52, 27, 90, 25),
  c: caja(144, 0, 60, 25),
  d: caja(144, 27, 60, 25),
  lejos: caja(400, 27, 60, 25),
};

// From `grande` to the right, `a` and `b` both lie 2 away and in line, so they tie and the first
// listed wins. From `b`, `d` costs 2 while `c` costs 2 + 3 × 4 = 14 for standing beside the line.
test.each<[string, Flecha, string | undefined]>([
  ['grande', 'ArrowRight', 'a'],
  ['a', 'ArrowRight', 'c'],
  ['b', 'ArrowRight', 'd'],
  ['d', 'ArrowLeft', 'b'],
  ['b', 'ArrowLeft', 'grande'],
  ['a', 'ArrowDown', 'b'],
  ['d', 'ArrowUp', 'c'],
  ['d', 'ArrowRight', 'lejos'],
  ['c', 'ArrowUp', undefined],
  ['lejos', 'ArrowRight', undefined],
])('from %s, %s leads to %s', (de, flecha, a) => {
  const otros = Object.keys(BOTONES).filter((k) => k !== de);
  const sitios = otros.map((k) => BOTONES[k]!);
  // The index refers to the list without the starting box; -1 reads as undefined, the expected
  // value where nothing lies that way.
  expect(otros[vecino(BOTONES[de]!, sitios, flecha)]).toBe(a);
});

// Sizes stop at 1 and, for columns, at 20, whereas End gives 12 × 12. A key with no meaning here
// gives null.
test.each([
  ['ArrowDown', 1, 1, [2, 1]],
  ['ArrowLeft', 3, 1, [3, 1]],
  ['ArrowRight', 3, 20, [3, 20]],
  ['Home', 7, 9, [1, 1]],
  ['End', 1, 1, [12, 12]],
  ['Enter', 3, 3, null],
])('%s on a matrix of %d × %d', (tecla, filas, columnas, fin) => {
  const t = conTecla(tecla, { filas, columnas });
  expect(t && [t.filas, t.columnas]).toEqual(fin);
});
