/*
 * Checks the window arithmetic of a plane with plain numbers and no canvas. Soundness comes first,
 * then equal scales, then framing, whose results must themselves be sound windows. The expected
 * values follow from the limits and margins in ./vista, so a change to those constants moves them.
 */
import { expect, test } from 'vitest';
import type { ObjetoPlano, P2, Ventana } from './tipos';
import { cajaDe, encuadre, ensancha, esSana, iguala, puedeIr } from './vista';

const ventana = (x0: number, x1: number, y0: number, y1: number): Ventana => ({ x0, x1, y0, y1 });
/**
 * Without rulers this leaves x 8 to 208 and y 10 to 110: 200 by 100 pixels, a proportion of 2.
 */
const caja = cajaDe(220, 118);

test.each<[string, Ventana, boolean]>([
  ['an ordinary window', ventana(-5, 5, -3, 3), true],
  ['no width', ventana(2, 2, 0, 1), false],
  ['turned round', ventana(3, 1, 0, 1), false],
  ['too wide', ventana(0, 1e31, 0, 1), false],
  ['the size of an atom, in metres', ventana(-1e-10, 1e-10, 0, 1), true],
  ['finer than numbers are around 1000', ventana(1000, 1000 + 1e-10, 0, 1), false],
  ['as fine as they allow around 1000', ventana(1000, 1000 + 2e-6, 0, 1), true],
  ['not numbers', ventana(Number.NaN, 1, 0, 1), false],
  ['endless', ventana(0, 1, -Infinity, Infinity), false],
])('a window with %s: %o is sound: %s', (_, v, sana) => expect(esSana(v)).toBe(sana));

test('from an unsound window one may go towards a sound one, not away', () => {
  // The limit around 1 is 1e-9, so this span is 1000 times too fine. 1e-11 is only 100 times too
  // fine and counts as nearer; 1e-13 is 10,000 times too fine.
  const mala = ventana(1, 1 + 1e-12, 0, 1);
  expect(puedeIr(mala, ventana(1, 1 + 1e-11, 0, 1))).toBe(true);
  expect(puedeIr(mala, ventana(1, 1 + 1e-13, 0, 1))).toBe(false);
});

test('equal scales keep x and cut or stretch y about its centre; a plane without room still has a window', () => {
  // 20 units across at proportion 2 need 10 upwards, about the centre 10.
  expect(iguala(ventana(0, 20, -100, 120), caja)).toEqual(ventana(0, 20, 5, 15));
  // The rulers leave no width here, so the minimum of 10 pixels applies and y spans 528 units.
  expect(esSana(iguala(ventana(0, 20, 0, 1), cajaDe(58, 300, true)))).toBe(true);
});

test('widening for equal scales cuts nothing off', () => {
  expect(ensancha(ventana(0, 10, 0, 10), caja)).toEqual(ventana(-5, 15, 0, 10));
  expect(ensancha(ventana(0, 40, 0, 10), caja)).toEqual(ventana(0, 40, -5, 15));
});

const puntos = (...pts: (P2 | null)[]): ObjetoPlano => ({ tipo: 'puntos', pts });

test('framing leaves air, and an asymptote does not flatten the rest', () => {
  // Of 100 values the two outermost at each end are dropped from y, which takes out 1e6 and leaves
  // 0 to 9; x keeps its full range.
  const cien = Array.from({ length: 100 }, (_, i): P2 => [i, i === 50 ? 1e6 : i % 10]);
  const v = encuadre([puntos(...cien)])!;
  expect(v.x0).toBeCloseTo(-0.08 * 99);
  expect([v.y0, v.y1].map((y) => Math.round(y * 100) / 100)).toEqual([-1.08, 10.08]);
});

test.each<[string, ObjetoPlano[], Ventana | null]>([
  ['one point', [puntos([3, 4], null, [Number.NaN, 1])], ventana(1.84, 4.16, 2.76, 5.24)],
  ['atoms on a line', [puntos([-1e-10, 0], [1e-10, 0])], ventana(-1.16e-10, 1.16e-10, -2.48e-10, 2.48e-10)],
  ['a vector', [{ tipo: 'vector', de: [0, 0], a: [100, 0] }], ventana(-8, 108, -1.24, 1.24)],
  ['nothing', [puntos(null), { tipo: 'texto', x: 1, y: 1, txt: 'a' }], null],
])('framing %s', (_, objs, esperada) => {
  const v = encuadre(objs);
  // Ratios are compared because toBeCloseTo measures an absolute difference, which would accept
  // nearly anything at 1e-10.
  if (!esperada) expect(v).toBeNull();
  else for (const k of ['x0', 'x1', 'y0', 'y1'] as const) expect(v![k] / esperada[k]).toBeCloseTo(1);
});

test('one value far from 0 is framed in a window that can be shown', () => {
  // At 5e10 the limit is a span of 50, so one unit to each side would be unsound; the side grows
  // to 500.
  expect(esSana(encuadre([puntos([5e10, 101325.000001], [5e10, 101325.0000011])])!)).toBe(true);
});
