/*
 * Checks how lines and polygons are cut to a box and how lines are thinned. The clipping tests use
 * a box of 100 by 100 pixels, so lengths can be traced by hand; the last table measures how far a
 * thinned line strays from the points it drops.
 */
import { expect, test } from 'vitest';
import type { CuadroPlano, P2, Pts } from '../tipos';
import { mapas } from '../vista';
import { aligera, recortaPoligono, tiradas } from './camino';

const caja = { x0: 0, y0: 0, x1: 100, y1: 100 };
/**
 * The cast is enough for tiradas, which reads only X, Y and caja.
 */
const cuadro = (x0: number, x1: number, y0: number, y1: number) =>
  ({ caja, ...mapas({ x0, x1, y0, y1 }, caja) }) as unknown as CuadroPlano;

test('a line that reaches far out of a view zoomed in is cut to what is seen', () => {
  const [pieza, ...otras] = tiradas(
    cuadro(-1e-7, 1e-7, -1e-7, 1e-7),
    [
      [-10, -10],
      [10, 10],
    ],
    10,
  );
  expect(otras).toEqual([]);
  // The margin of 10 widens the box to run from -10 to 110, and y grows downwards in pixels.
  expect(pieza!.pts.map(([x, y]) => [Math.round(x), Math.round(y)])).toEqual([
    [-10, 110],
    [110, -10],
  ]);
  // The dashes go on where they would have been.
  expect(pieza!.antes / 1e9).toBeCloseTo(7.07, 1);
});

test('gaps, points outside and things that are no points break a line', () => {
  // The lone [3, 3] yields no piece, and the stretch from x = 50 to 60 lies wholly outside, which
  // leaves three pieces of two points.
  const pts: Pts = [[1, 1], [2, 2], null, [3, 3], [Number.NaN, 0], [5, 5], [50, 5], [60, 6], [5, 6]];
  const largos = tiradas(cuadro(0, 10, 0, 10), pts, 0).map((t) => t.pts.length);
  expect(largos).toEqual([2, 2, 2]);
});

test('what comes back into view continues the same line', () => {
  const ida: Pts = [
    [5, 5],
    [15, 5],
    [15, 6],
    [5, 6],
  ];
  // At 10 pixels per unit, 100 out, 10 along and 50 back to the edge make 160.
  const piezas = tiradas(cuadro(0, 10, 0, 10), ida, 0);
  expect(piezas.map((t) => Math.round(t.antes))).toEqual([0, 160]);
});

test('an area that surrounds the view covers it', () => {
  const grande: P2[] = [
    [-1e9, -1e9],
    [1e9, -1e9],
    [1e9, 1e9],
    [-1e9, 1e9],
  ];
  const corte = recortaPoligono(grande, caja);
  expect(corte.every(([x, y]) => x >= 0 && x <= 100 && y >= 0 && y <= 100)).toBe(true);
  expect(new Set(corte.map(String)).size).toBe(4);
  expect(
    recortaPoligono(
      [
        [200, 0],
        [300, 0],
        [300, 50],
      ],
      caja,
    ),
  ).toEqual([]);
});

const vueltas = Array.from({ length: 900 }, (_, i): P2 => [i / 3 + 60 * Math.sin(i / 40), 80 * Math.cos(i / 23)]);
/**
 * Identity maps and a wide box keep the whole line in one piece, so conFino can take the first.
 */
const grande = { X: (x: number) => x, Y: (y: number) => y, caja: { x0: -500, y0: -500, x1: 500, y1: 500 } };
const conFino = (fino: number) => (pts: P2[]) => tiradas(grande as CuadroPlano, pts, 0, fino)[0]!.pts;
// there and back on the same way, and a corner
const ida: P2[] = Array.from({ length: 90 }, (_, i) => [i < 40 ? i : 80 - i, i < 60 ? 0 : (i - 60) * 3]);

// The numbers are a bound on the points kept and on the distance; ida keeps four: start, turn,
// corner and end.
test.each([
  ['what labels avoid', aligera, vueltas, 300, 2.5],
  ['what is seen while it moves', conFino(0.2), vueltas, 300, 0.21],
  ['what is seen at rest', conFino(0.05), vueltas, 450, 0.06],
  ['a line that turns back', conFino(0.05), ida, 5, 0.06],
  ['a picture', conFino(0), vueltas, 901, 1e-9],
])('%s passes near every point that it leaves out', (_, hace, todos, menosDe, cerca) => {
  const pocos = hace(todos);
  expect(pocos.length).toBeLessThan(menosDe);
  const distancia = ([x, y]: P2): number =>
    Math.min(
      ...pocos.slice(1).map((b, i) => {
        // slice(1) shifts the index, so this is the point before b.
        const a = pocos[i]!;
        const [dx, dy] = [b[0] - a[0], b[1] - a[1]];
        // Clamping keeps the foot on the segment, and the 1 avoids dividing by zero when both ends
        // coincide.
        const t = Math.min(1, Math.max(0, ((x - a[0]) * dx + (y - a[1]) * dy) / (dx * dx + dy * dy || 1)));
        return Math.hypot(a[0] + t * dx - x, a[1] + t * dy - y);
      }),
    );
  expect(Math.max(...todos.map(distancia))).toBeLessThan(cerca);
});
