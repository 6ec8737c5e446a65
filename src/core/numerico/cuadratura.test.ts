/*
 * Checks the quadrature rules, and the bisection and golden section searches, against values known
 * in closed form. Very large or very small results are divided by the exact value, which makes the
 * tolerance relative. Without a finite answer the integrals must come back as NaN and the
 * bisection as null.
 */
import { expect, test } from 'vitest';
import { aurea, biseca } from './ceros';
import { adaptativa, dobleExp, gaussLegendre, simpson } from './cuadratura';

const INF = Number.POSITIVE_INFINITY;

test('double exponential rule: singular ends, long tails and any scale', () => {
  const casos: [number, number][] = [
    [dobleExp((_, d) => 1 / Math.sqrt(d), 3, 5), 2 * Math.SQRT2],
    [dobleExp((_, _d, c) => c ** (-2 / 3), 0, 1), 3],
    [dobleExp((x) => Math.exp(-x * x), -INF, INF), Math.sqrt(Math.PI)],
    [dobleExp((x) => 1 / (1 + x * x), -INF, 0), Math.PI / 2],
    [dobleExp((x) => x ** 20 * Math.exp(-x), 0, INF), 2432902008176640000],
    ...[1e-12, 1, 100, 1e13].map((L): [number, number] => [dobleExp((x) => x * Math.exp(-x / L), 0, INF), L * L]),
  ];
  for (const [i, [y, x]] of casos.entries()) expect(Math.abs(y / x - 1), `case ${i}`).toBeLessThan(1e-13);
  expect(dobleExp((x) => 1 / x, 0, 1)).toBeNaN();
});

test('adaptive Simpson sees periods and poles, and ends whatever it is given', () => {
  expect(adaptativa((x) => Math.sin(x) ** 2, 0, 4 * Math.PI)).toBeCloseTo(2 * Math.PI, 10);
  expect(adaptativa((x) => 1e-12 * Math.exp(x), 1, 0) / (1e-12 * (1 - Math.E))).toBeCloseTo(1, 10);
  // ⌊x²⌋ rises by 1 at each √k, and that step adds 10 − √k to the area up to 10, for k from 1 to
  // 99.
  const raices = Array.from({ length: 99 }, (_, k) => 10 - Math.sqrt(k + 1)).reduce((a, b) => a + b);
  expect(adaptativa((x) => Math.floor(x * x), 0, 10) / raices).toBeCloseTo(1, 7);
  expect(adaptativa((x) => 1 / x, -1, 2)).toBeNaN();
  expect(adaptativa(Math.log, -1, 2)).toBeNaN();
  // The values change with every call, so the halves do not settle and the bound of 200,000 points
  // ends the work: with up to three calls for two points, some 300,000 at most.
  let n = 0;
  expect(adaptativa(() => (n++ * 0.618) % 1, 0, 1)).toBeNaN();
  expect(n).toBeLessThan(500_000);
});

test('Gauss-Legendre is exact up to degree 2n − 1, and Simpson up to 3', () => {
  for (const n of [1, 2, 5, 40, 401]) {
    const { x, w } = gaussLegendre(n);
    const integra = (k: number) => x.reduce((s, y, i) => s + w[i]! * y ** k, 0);
    // The highest even degree tests the weights, as odd powers cancel by symmetry: with n = 5, y⁸
    // must give 2/9.
    for (const k of [0, 2 * n - 2]) expect(integra(k)).toBeCloseTo(2 / (k + 1), 13);
    expect(integra(2 * n - 1)).toBeCloseTo(0, 13);
  }
  expect(simpson((x) => x ** 3, 0, 2, 3)).toBeCloseTo(4, 14);
  expect(simpson(Math.log, 0, 1, 10)).toBeNaN();
});

test('bisection and golden sections', () => {
  expect(biseca((x) => x * x - 2, 0, 2)).toBeCloseTo(Math.SQRT2, 15);
  expect(biseca((x) => 1e-30 * x - 1e-42, 0, 1)! / 1e-12).toBeCloseTo(1, 14);
  expect(biseca((x) => x * x + 1, -1, 1)).toBeNull();
  expect(biseca((x) => 1 / x, -1, 1)).toBeNull();
  expect(aurea((x) => (x - 0.3) ** 2, -1, 1)).toBeCloseTo(0.3, 7);
});
