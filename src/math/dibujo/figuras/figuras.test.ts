/*
 * Pins the geometry of the drag figures with worked numbers: boxes, regular figures, arrows and
 * the limits of their options. One loop runs over the whole catalogue, so a new outline is checked
 * against its box as soon as it is listed, unless it has a count.
 */
import { describe, expect, test } from 'vitest';
import type { P2 } from '../../../kits/plano/tipos';
import { caja } from './caja';
import { FIGURAS, figura } from './catalogo';
import { flecha, flechaDoble } from './flechas';
import { redondeadoEn, trapecio } from './formas';
import { engranaje, estrella, medidasPoligono, nombrePoligono, poligonoRegular } from './regulares';

/**
 * Rounds to hundredths. The `|| 0` turns -0 into 0, which `toEqual` would otherwise tell apart.
 */
const entero = (pts: P2[]) => pts.map((p) => p.map((v) => Math.round(v * 100) / 100 || 0));

test('a regular drag is square, towards where it went', () => {
  // The longer side is 10, and both directions are negative, so the box reaches from (10, 10) back
  // to (0, 0).
  expect(caja(10, 10, 4, 0, true)).toMatchObject({ x: 0, y: 0, w: 10, h: 10 });
  // A drag with no width still gets a square: zero counts as positive, so it grows to the right.
  expect(caja(10, 10, 10, 0, true)).toMatchObject({ x: 10, y: 0, w: 10 });
});

test('regular figures and their counts', () => {
  expect(entero(poligonoRegular(4, 0, 0, 100, 100))).toEqual([
    [50, 0],
    [100, 50],
    [50, 100],
    [0, 50],
  ]);
  const cuantos = [
    poligonoRegular(99, 0, 0, 9, 9),
    poligonoRegular(Number.NaN, 0, 0, 9, 9),
    engranaje(5, 0, 0, 9, 9),
    estrella(5, 0, 0, 9, 9),
  ];
  expect(cuantos.map((p) => p.length)).toEqual([60, 3, 24, 10]);
  // the second point of a star: 36° from the top, at 0.42 of the radius
  expect(estrella(5, 0, 0, 100, 100)[1]).toEqual([expect.closeTo(62.343, 3), expect.closeTo(33.011, 3)]);
  expect(medidasPoligono(6, 1)).toMatchObject({
    interior: 120,
    central: 60,
    sumaInteriores: 720,
    diagonales: 9,
    lado: expect.closeTo(1),
    apotema: expect.closeTo(0.8660254),
    area: expect.closeTo(2.5980762),
  });
  expect([7, 23].map(nombrePoligono)).toEqual(['Heptágono', 'Polígono de 23 lados']);
});

describe('arrows', () => {
  test('look in one of eight directions when they are to be regular', () => {
    // The angle of about 16.7° snaps to 0, while the length √(100² + 30²) = 104.403 is kept.
    expect(flecha(0, 0, 100, 30, 14, true).fin).toEqual([expect.closeTo(104.403, 3), expect.closeTo(0)]);
  });
  test('short ones have short heads, and one of no length none', () => {
    // The head takes 0.6 of a length of 10, so the shaft stops at 4.
    expect([flecha(0, 0, 10, 0).astil[1], flecha(3, 3, 3, 3).punta]).toEqual([[4, 0], []]);
    const { astil, puntas } = flechaDoble(0, 0, 10, 0);
    // Each head takes at most 0.45 of the line, so the shaft still runs forwards, from 4.5 to 5.5.
    expect([astil[0][0] < astil[1][0], puntas.length]).toEqual([true, 2]);
  });
});

test('every figure fills the box of its drag and has a drawn icon', () => {
  for (const f of FIGURAS) {
    expect(f.icono, f.id).toMatch(/^<svg xmlns=.+<\/svg>$/);
    const pts = f.pts?.(10, 20, 110, 80, false, {});
    // Figures with a count are left out, as their corners need not touch all four sides of the
    // box.
    if (!pts || f.param || f.id === 'recta') continue;
    const [xs, ys] = [pts.map((p) => p[0]), pts.map((p) => p[1])];
    expect(
      [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)].map((v) => Math.round(v)),
      f.id,
    ).toEqual([10, 110, 20, 80]);
  }
  const largos = ['corazon', 'nube', 'luna', 'redondeado', 'globo', 'cruz', 'flechacurva'].map(
    (id) => figura(id)!.pts!(0, 0, 50, 50).length,
  );
  // Counts betray a doubled or lost joint: the cloud has 7 · 12 = 84 points, the moon 61 + 39 =
  // 100, the balloon 44 + 3 = 47.
  expect(largos).toEqual([120, 84, 100, 44, 47, 12, 69]);
  expect(new Set(FIGURAS.map((f) => f.id)).size).toBe(FIGURAS.length);
  expect(figura('nada')).toBeNull();
});

test('options out of range', () => {
  // A ratio of 2 comes down to 0.95, which leaves (100 · 0.05) / 2 = 2.5 on each side.
  expect(trapecio(0, 0, 100, 10, false, 2)[0]![0]).toBeCloseTo(2.5);
  expect(trapecio(0, 0, 100, 10, false, {})[0]![0]).toBeCloseTo(22.5);
  // Radius 99 is cut to half the shorter side, 5, so the first corner starts at the middle of the
  // top edge.
  expect(redondeadoEn(0, 0, 10, 40, 99)[0]).toEqual([expect.closeTo(5), expect.closeTo(0)]);
});
