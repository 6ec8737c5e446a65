/*
 * Checks the trace geometry through the assembled object, on pixel figures small enough to work
 * out by hand. Results that pass through inexact fractions are compared with a tolerance, the
 * others exactly.
 */
import { expect, it } from 'vitest';
import type { P2 } from '../../../kits/plano/tipos';
import { TrazosPlano as T } from '.';

const CAJA = { x0: 0, y0: 0, x1: 400, y1: 200 };

it.each([
  ['on the edge', [-5, 10, 15, 10], [0, 10, 10, 10]],
  ['just outside', [0, 10.001, 10, 10.001], null],
  ['from outside in', [-10, 5, 5, 5], [0, 5, 5, 5]],
  ['across, backwards', [20, 20, -10, -10], [10, 10, 0, 0]],
  ['past a corner', [-5, 6, 6, 17], null],
] as const)('cuts a segment %s', (_, [a, b, c, d], corte) =>
  expect(T.recorta(a, b, c, d, 0, 0, 10, 10)).toEqual(corte),
);

it('visible spans keep their order and break at holes', () => {
  // The null and the NaN point each break the line, so nothing joins their neighbours. The last
  // point has no valid one before it and gives no span.
  const tramos = T.tramosVisibles([[-50, 10], [50, 10], null, [500, 20], [60, 20], [Number.NaN, 0], [1, 1]], CAJA);
  expect(tramos).toEqual([
    { ax: 0, ay: 10, bx: 50, by: 10 },
    { ax: 400, ay: 20, bx: 60, by: 20 },
  ]);
});

it('a dart has its head at the tip and its shaft under it; a tiny one is a point', () => {
  expect(T.dardo([3, 3], [4.5, 3], 2)).toEqual({ punto: true, L: 1.5, pie: [3, 3] });
  // A NaN length fails the test for at least 2 pixels, and is reported as 0.
  expect(T.dardo([0, 0], [Number.NaN, 0], 2)).toMatchObject({ punto: true, L: 0 });
  // For width 2 the head is 12.8 long and its notch lies 9.472 from the tip, so the wings at 87.2
  // trail the notch at 90.528.
  const d = T.dardo([0, 0], [100, 0], 2);
  if (d.punto) throw new Error('a point');
  expect(d.cabeza[0]).toEqual([100, 0]);
  expect(d.cabeza[1]![1]).toBeCloseTo(d.ancho / 2);
  expect(d.finAstil![0]).toBeCloseTo(d.muesca[0] + 0.6);
  expect(d.cabeza[1]![0]).toBeLessThan(d.muesca[0]);
  // The head takes the whole 2.2 pixels; only 0.572 remains behind the notch, under the 0.75 that
  // a shaft needs.
  expect(T.dardo([0, 0], [2.2, 0], 2)).toMatchObject({ punto: false, finAstil: null });
});

it('a small arrow is centred on its anchor', () => {
  // Half the length puts the tip at 24 and the wings at 16; the notch lies 8 × (0.5 − 0.25) = 2
  // behind the centre.
  const [punta, ala, muesca, otra] = T.flechita(10, 20, 0, 1, { largo: 8, ancho: 6, muesca: 0.25 });
  expect([punta, ala, muesca, otra]).toEqual([
    [10, 24],
    [7, 16],
    [10, 18],
    [13, 16],
  ]);
});

it('direction arrows make room for each other', () => {
  const tramo = { ax: 0, ay: 0, bx: 200, by: 0 };
  const cruzado = { ax: 100, ay: -100, bx: 100, by: 100 };
  // Both want (100, 0). At 0.42 the second stands 16 pixels away, which satisfies the separation
  // of 15.
  expect(T.colocaSentidos([tramo, cruzado], [], { separa: 15 }).map((f) => f.f)).toEqual([0.5, 0.42]);
  expect(T.colocaSentidos([tramo], [{ x: 100, y: 0, r: 10 }])[0]!.f).toBeCloseTo(0.42);
  // Nothing is free: the arrow goes where it was wanted.
  expect(T.colocaSentidos([{ ...tramo, f: 0.3 }], [{ x: 100, y: 0, r: 500 }])[0]!.f).toBe(0.3);
  // One pixel short of the default minimum of 34; a span's own minimum takes precedence.
  const corto = { ax: 0, ay: 0, bx: 33, by: 0 };
  expect(T.colocaSentidos([corto])).toEqual([]);
  expect(T.colocaSentidos([{ ...corto, minimo: 20 }])).toHaveLength(1);
});

it('hatching divides a line evenly, on its left, and shortens inside tight curves', () => {
  const recta = T.rayado([
    [0, 50],
    [100, 50],
  ]);
  // 100 / 17 rounds to 6 pairs, hence 12 marks. The count is even so that the middle falls between
  // two of them.
  expect(recta.n).toBe(12);
  expect(recta.paso).toBeCloseTo(8.333, 3);
  // The first mark stands half a step in, and runs from 1 to 8.6 pixels off the line, towards
  // smaller y.
  expect(recta.rayas[0]).toEqual([
    [expect.closeTo(4.167, 3), 49],
    [expect.closeTo(4.167, 3), expect.closeTo(41.4)],
  ]);
  expect(
    T.rayado([
      [0, 0],
      [10, 0],
    ]).n,
  ).toBe(2);
  expect(T.rayado([[0, 0], [0, 0], null]).n).toBe(0);
  // Forty chords of a circle of radius 10 allow marks of 0.45 × 10 − 1.6 = 2.9.
  const arco = Array.from({ length: 41 }, (_, i): P2 => [10 * Math.cos(i / 20), 10 * Math.sin(i / 20)]);
  expect(T.rayado(arco).largo).toBeCloseTo(2.9, 2);
});

it('a distinctive number stands where its ray runs alone', () => {
  const rayo: P2[] = [
    [0, 100],
    [1000, 100],
  ];
  expect(T.sitioDistintivo(rayo, CAJA)).toEqual({ x: 386 - 44, y: 100 });
  // 342 and 328 fall within the box widened by 9. 314 is exactly 4 from the other number, and a
  // distance equal to the radius counts as free.
  const estorbos = { cajas: [{ x0: 330, y0: 90, x1: 350, y1: 110 }], distintivos: [{ x: 310, y: 100, r: 4 }] };
  expect(T.sitioDistintivo(rayo, CAJA, estorbos)).toEqual({ x: 386 - 72, y: 100 });
  expect(
    T.sitioDistintivo(rayo, CAJA, {
      segmentos: [
        [
          [0, 105],
          [400, 105],
        ],
      ],
    }),
  ).toBeNull();
  // Only 66 pixels are left after clipping; the first try at 44 is already past 66 − 24 = 42.
  expect(
    T.sitioDistintivo(
      [
        [320, 100],
        [500, 100],
      ],
      CAJA,
    ),
  ).toBeNull();
  expect(T.sitioDistintivo([[0, 0], null, [5, 5]], CAJA)).toBeNull();
});
