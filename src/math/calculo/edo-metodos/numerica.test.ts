/*
 * Exercises the numerical tools under the methods: the Runge-Kutta integrator and its doubled-step
 * check, the linear solver, and polynomial roots with their grouping. Expected values come from
 * closed solutions or from polynomials multiplied out of known factors.
 */
import { expect, test } from 'vitest';
import { EdoMetodos as E } from '.';

test('the integrator reports where a field ends', () => {
  // y′ = −1/(2y) from 1 is √(1 − x), which ends at 1
  const F = (_: number, [y]: readonly number[]) => [y! > 0 ? -0.5 / y! : Number.NaN];
  // The field gives NaN once y ≤ 0. The first two output points lie before the end at x = 1, where
  // y(0.75) = 0.5, and the last two beyond it.
  const r = E.rk4Denso(F, 0, [1], [0.5, 0.75, 2, 3], 0.01);
  expect(r.us[1]).toEqual([expect.closeTo(0.5, 7)]);
  expect(r.explota).toBe(true);
  expect(r.xExplota).toBeCloseTo(1, 1);
  expect(r.us.slice(2)).toEqual([[Number.NaN], [Number.NaN]]);
  let pasos = 0;
  const cuenta = (_: number, u: readonly number[]) => {
    pasos++;
    return [...u];
  };
  E.rk4Denso(cuenta, 0, [1], [0.3], 0.1);
  // four stages in each of three steps
  expect(pasos).toBe(12);
  expect(() => E.rk4Denso(F, 0, [1], [1], 0)).toThrow('rk4Denso: el paso máximo hmax debe ser positivo.');
  expect(() => E.rk4Denso(F, 0, [Number.NaN], [1], 1)).toThrow('u0 debe ser un array de números finitos.');
});

test('a doubled step gives away a pole that no value shows', () => {
  // The solution 1/cos x has its pole at π/2 ≈ 1.571, between the nodes 1.56 and 1.59, so the
  // field is finite at every node. The first 40 nodes stop at 1.17, short of the pole.
  const xs = Array.from({ length: 101 }, (_, i) => i * 0.03);
  const secante = (x: number, [y]: readonly number[]) => [y! * Math.tan(x)];
  expect(E.cotejoRK(secante, 0, [1], xs).pasoDoble).toBeGreaterThan(1e-3);
  expect(E.cotejoRK(secante, 0, [1], xs.slice(0, 40)).pasoDoble).toBeLessThan(1e-4);
  // A single interval has no neighbour to be joined with, and 0 is expected.
  expect(E.cotejoRK(secante, 0, [1], [0, 0.1]).pasoDoble).toBe(0);
  // in nanoamperes as well
  expect(E.cotejoRK(secante, 0, [1e-9], xs).pasoDoble).toBeGreaterThan(1e-3);
  expect(E.cotejoRK(() => [Number.NaN], 0, [1], xs).pasoDoble).toBeNaN();
});

test('linear systems', () => {
  const cambiada = [
    [0, 1],
    [1, 0],
  ];
  // The zero in the first pivot place calls for a row exchange, which shows in the sign of the
  // determinant.
  expect(E.gauss(cambiada)).toEqual({ x: null, det: -1, singular: false });
  expect(E.resuelveSistema(cambiada, [2, 3])).toEqual([3, 2]);
  expect(() =>
    E.resuelveSistema(
      [
        [1, 1],
        [1, 1],
      ],
      [1, 2],
    ),
  ).toThrow('El sistema es singular (determinante ≈ 0)');
  expect(() =>
    E.gauss([
      [1, 2],
      [3, 4],
      [5, 6],
    ]),
  ).toThrow('La matriz debe ser cuadrada (3×3).');
  expect(() =>
    E.gauss([
      [1, 2],
      [3, Number.NaN],
    ]),
  ).toThrow('no finita en la fila 2, columna 2.');
});

/**
 * Multiplies polynomials given by their coefficients, highest degree first: [1, −2] by itself
 * gives [1, −4, 4].
 */
const por = (a: number[], b: number[]) => {
  const r = new Array<number>(a.length + b.length - 1).fill(0);
  for (const [i, x] of a.entries()) for (const [j, y] of b.entries()) r[i + j]! += x * y;
  return r;
};
const producto = (...factores: number[][]) => factores.reduce(por, [1]);
/**
 * 1/3 is no exact double, so the fourfold root may come out split by about ε^(1/4) ≈ 1e-4.
 */
const tercio = [1, -1 / 3];

// The roots ±2e-7·i lie closer together than the grouping tolerance; only the polynomial itself
// shows that they are no double root at 0. The row [0, 1, 0, 0] stands for x², with a leading
// zero.
test.each([
  [[1, -2, 1], [[1, 0, 2]]],
  [[1, -3, 3, -1], [[1, 0, 3]]],
  [[1, -4, 13], [[2, 3, 1]]],
  [[1, 0, 4e-14], [[0, 2e-7, 1]]],
  [[0, 1, 0, 0], [[0, 0, 2]]],
  [producto(tercio, tercio, tercio, tercio), [[1 / 3, 0, 4]]],
  [
    producto([1, 0, 1], [1, 0, 1], [1, -2], [1, -2], [1, -2]),
    [
      [0, 1, 2],
      [2, 0, 3],
    ],
  ],
])('the roots of %j with their multiplicities', (c, raices) => {
  // The coefficients go in as well, so that groups are confirmed and polished; 13 decimals would
  // be out of reach for a plain mean of split copies.
  const grupos = E.agrupaRaices(E.raicesPolinomio(c), undefined, c);
  expect(grupos).toEqual(
    raices.map(([re, im, mult]) => ({ re: expect.closeTo(re!, 13), im: expect.closeTo(im!, 13), mult })),
  );
  // a real root is exactly real
  expect(grupos.map((g) => g.im === 0)).toEqual(raices.map((r) => r[1] === 0));
});

test('roots come in order, and polynomials without any are told apart', () => {
  // Here both members of a pair are listed, unlike in agrupaRaices.
  expect(E.raicesPolinomio([1, 0, 1])).toEqual([
    { re: 0, im: -1 },
    { re: 0, im: 1 },
  ]);
  expect(E.raicesPolinomio([0, 0, 3])).toEqual([]);
  expect(() => E.raicesPolinomio([0])).toThrow('El polinomio es idénticamente nulo');
  expect(() => E.raicesPolinomio([])).toThrow('raicesPolinomio: faltan los coeficientes');
  expect(() => E.raicesPolinomio([1, 'a'])).toThrow('raicesPolinomio: el coeficiente 2 no es un número finito.');
});
