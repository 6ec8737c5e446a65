/*
 * Holds the gamma family to known values, to identities that tie one result to another, and to its
 * behaviour at poles and overflow. Most comparisons of finite values go through cerca, whose
 * tolerance scales with the expected value, so results near 10³⁰⁷ and near 10⁻¹⁰ are judged alike.
 */
import { expect, test } from 'vitest';
import { cosPi, digamma, factorial, gamma, lnBeta, lnGamma, signoGamma, sinPi } from './gamma';

const ε = Number.EPSILON;
const cerca = (y: number, x: number, ulps = 6) => expect(Math.abs(y - x)).toBeLessThanOrEqual(ulps * ε * Math.abs(x));

test('the gamma family agrees with values to the last digits over its whole range', () => {
  const casos: [(x: number) => number, number, number][] = [
    [gamma, 0.5, 1.772453850905516],
    [gamma, 1e-5, 99999.42279422555],
    [gamma, 7.25, 1155.3810139199898],
    [gamma, 171.5, 9.4833675668248e307],
    [gamma, -0.5, -3.544907701811032],
    [lnGamma, 1 + 2 ** -30, -5.375739784311044e-10],
    [lnGamma, 2.5, 0.2846828704729192],
    [lnGamma, 1e6, 12815504.569147611],
    [lnGamma, -2.5, -0.056243716497674054],
    [digamma, 1, -0.5772156649015329],
    [digamma, 0.25, -4.2274535333762655],
    [digamma, -1.25, 3.714139120213528],
    [digamma, 100, 4.600161852738087],
  ];
  for (const [f, x, y] of casos) cerca(f(x), y, 12);
});

test('Γ follows its recurrence and its reflection at random places', () => {
  for (let i = 0; i < 400; i++) {
    // The numerator is odd, so x is exact in binary and never whole, and Γ(−x) meets no pole; x
    // runs from 1/128 to about 168.3.
    const x = (i * 54 + 1) / 128;
    if (x < 169) cerca(gamma(x + 1), x * gamma(x), 40);
    if (x < 30) cerca(gamma(-x), -Math.PI / (sinPi(x) * x * gamma(x)), 8);
    // The 1000 on both sides makes the tolerance nearly absolute, about 1.3·10⁻¹², since the
    // difference of logarithms cancels digits and ln x is close to 0 near x = 1.
    cerca(lnGamma(x + 1) - lnGamma(x) + 1000, Math.log(x) + 1000);
  }
});

test('poles, whole arguments and overflow', () => {
  for (const f of [gamma, lnGamma, digamma, signoGamma]) {
    for (const x of [0, -3, Number.NaN, Number.NEGATIVE_INFINITY]) expect(f(x)).toBeNaN();
  }
  // 171.7 is below the cutoff of 172 in gamma, so there the infinity comes from the product
  // itself.
  expect([gamma(5), factorial(0), factorial(22), factorial(171), gamma(171.7)]).toEqual([
    24,
    1,
    1.1240007277776077e21,
    Number.POSITIVE_INFINITY,
    Number.POSITIVE_INFINITY,
  ]);
  expect(factorial(-2)).toBeNaN();
  expect([signoGamma(-0.5), signoGamma(-1.5), signoGamma(3)]).toEqual([-1, 1, 1]);
  // sinPi(7) passes through −0, which toEqual tells from 0; the final + 0 in sinPi removes it.
  expect([sinPi(7), sinPi(-2.5), cosPi(0.5), cosPi(1e15 + 1)]).toEqual([0, -1, 0, -1]);
});

test('ln B keeps its digits when one argument is huge', () => {
  // B(n, 2) = 1/(n·(n + 1))
  for (const n of [3, 25, 1e5, 1e10, 1e15]) cerca(lnBeta(n, 2), -Math.log(n) - Math.log(n + 1), 8);
});
