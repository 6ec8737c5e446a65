/*
 * Checks exact fractions, polynomial products and polynomial roots against values worked out by
 * hand. Fractions are compared as whole objects, so a result must be reduced, with its sign in the
 * numerator, or be null. Roots are found numerically and are compared within a tolerance relative
 * to their size.
 */
import { expect, test } from 'vitest';
import { durandKerner, evaluaC, mul as mulP, mulRac } from './polinomio';
import { div, fraccionContinua, mul, pot, racional, rDesde, suma } from './racional';

const r = (n: number, d = 1) => racional(n, d)!;

test('fractions are reduced, and null where they do not fit', () => {
  // The bound applies after reduction: 2⁵²/3 · 3/2⁵⁰ passes through the numerator 3·2⁵², which is
  // too large, yet gives 4/1.
  const casos: [unknown, unknown][] = [
    [racional(6, -4), { n: -3, d: 2 }],
    [racional(-0, 5), { n: 0, d: 1 }],
    [racional(1.5), null],
    [racional(1, 0), null],
    [racional(2 ** 53), null],
    [suma(r(1, 2), r(1, 3)), { n: 5, d: 6 }],
    [mul(r(1000, 3), r(3, 7)), { n: 1000, d: 7 }],
    [mul(r(2 ** 40), r(2 ** 20)), null],
    [mul(r(2 ** 52, 3), r(3, 2 ** 50)), { n: 4, d: 1 }],
    [div(r(1), r(0)), null],
    [suma(null, r(1)), null],
    [pot(r(2, 3), -2), { n: 9, d: 4 }],
    [pot(r(0), -1), null],
    [fraccionContinua(-0.375, { tol: 1e-12, dMax: 1000 }), { n: -3, d: 8 }],
    [fraccionContinua(Math.PI, { tol: 1e-12, dMax: 1000 }), null],
  ];
  for (const [y, x] of casos) expect(y).toEqual(x);
});

test('exact polynomials multiply', () => {
  // The middle coefficient is 1/2 · 1/3 + (−3) · 2 = 1/6 − 6 = −35/6.
  expect(mulRac([r(1, 2), r(-3)], [r(2), r(1, 3)])).toEqual([r(1), r(-35, 6), r(-1)]);
  expect(mulRac([r(2 ** 40)], [r(2 ** 40)])).toBeNull();
});

test('all roots of a polynomial, at any scale', () => {
  // Multiplies out one factor per root, constant term first: 1, 2, 3 give [−6, 11, −6, 1].
  const de = (raices: number[]) => raices.reduce<number[]>((p, x) => mulP(p, [-x, 1]), [1]);
  for (const raices of [
    [1, 2, 3],
    [1e-12, 3e-12],
    [-1e15, 2e15, 5e14],
    [1e-6, 1, 1e6],
    [0, 0, 4],
  ]) {
    const z = durandKerner(de(raices)).sort((a, b) => a.re - b.re);
    const orden = [...raices].sort((a, b) => a - b);
    for (const [i, x] of z.entries()) {
      // For a root 0 the tolerance is 0 too, so it must come back exactly.
      expect(Math.hypot(x.re - orden[i]!, x.im)).toBeLessThanOrEqual(1e-12 * Math.abs(orden[i]!));
    }
  }
  // These roots are complex, so the polynomial's value at each is measured instead of a distance
  // to sorted real roots.
  for (const z of durandKerner([1, 1, 1, 1, 1]))
    expect(Math.hypot(...Object.values(evaluaC([1, 1, 1, 1, 1], z)))).toBeLessThan(1e-14);
  expect(durandKerner([3])).toEqual([]);
});

test('only simple decimals become fractions, at any scale', () => {
  // 2.5e-7 is null because even times 1e6 it rounds to 0, which is refused.
  const casos: [number, unknown][] = [
    [0.1, { n: 1, d: 10 }],
    [1 / 3, { n: 1, d: 3 }],
    [-2.75, { n: -11, d: 4 }],
    [1e-6, { n: 1, d: 1e6 }],
    [-0, { n: 0, d: 1 }],
    ...[1 / 11, Math.PI, 2.5e-7, 1.6e-19, 2 ** 53, Number.NaN, Number.POSITIVE_INFINITY].map((x): [number, null] => [
      x,
      null,
    ]),
  ];
  for (const [x, r] of casos) expect(rDesde(x), String(x)).toEqual(r);
});
