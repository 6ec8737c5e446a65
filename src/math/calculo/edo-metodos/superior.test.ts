/*
 * Checks the linear solvers from the bottom up: derivatives of single terms, the basis built from
 * given roots, then whole equations of higher order and of Cauchy-Euler type. Numeric results are
 * held against closed forms worked out by hand, and `discrepancia` must stay small as well. The
 * refusals are matched by a piece of their Spanish message, so rewording one breaks its test.
 */
import { expect, test } from 'vitest';
import { EdoMetodos as E } from '.';

const { cos, cosh, exp, PI, sin } = Math;

test('terms and their exact derivatives', () => {
  const t = (coef: number, k: number, alfa: number, beta = 0, tipo: 'exp' | 'cos' | 'sen' = 'exp') => ({
    coef,
    k,
    alfa,
    beta,
    tipo,
  });
  // The product rule on x·e^(2x) gives e^(2x) + 2x·e^(2x), the lower power first.
  expect(E.derivaTerminos([t(1, 1, 2)])).toEqual([t(1, 0, 2), t(2, 1, 2)]);
  expect(E.derivaTerminos([t(1, 0, 0, 3, 'cos')])).toEqual([t(-3, 0, 0, 3, 'sen')]);
  // A constant leaves an empty list, not a term with coefficient 0.
  expect(E.derivaTerminos([t(1, 0, 0)])).toEqual([]);
  expect(E.funcionFamilia(0, 0, 5, 'exp')).toMatchObject({ etiqueta: { beta: 0 } });
  const f = E.funcionFamilia(2, 0.5, 3, 'sen');
  const h = 1e-4;
  // A central difference of the second derivative stands in for the third; its own error is of
  // order h², far below the four decimals asked for.
  expect(f.deriva(3)(1.2)).toBeCloseTo((f.deriva(2)(1.2 + h) - f.deriva(2)(1.2 - h)) / (2 * h), 4);
});

test('the basis of a repeated complex root', () => {
  const base = E.baseFundamental([{ re: 1, im: 2, mult: 2 }]);
  // The double pair 1 ± 2i makes four functions, and each carries four derivatives, orders 0 to 3,
  // one for every row of W.
  expect(base.map((b) => `${b.tipo} ${b.k} ${b.d.length}`)).toEqual(['cos 0 4', 'sen 0 4', 'cos 1 4', 'sen 1 4']);
  const [sola] = E.baseFundamental([{ re: -1, im: 0 }]);
  expect([sola!.d.length, sola!.df(0)]).toEqual([1, -1]);
});

// Each row holds coefficients, x₀, initial values, end point and exact solution. In the mode that
// dies at once the roots are −1 and −10⁴, and the conditions 1, −1 leave only e^(−x).
test.each([
  ['y″ + y = 0', [1, 0, 1], 0, [0, 1], PI, sin],
  ['y″ − 2y′ + y = 0', [1, -2, 1], 0, [0, 1], 1, (x: number) => x * exp(x)],
  ['y″ = y far from 0', [1, 0, -1], 20, [1, 0], 21, (x: number) => cosh(x - 20)],
  ['roots near −10⁵', [1, 3e5, 2e10], 0, [1, 0], 1e-4, (x: number) => 2 * exp(-1e5 * x) - exp(-2e5 * x)],
  ['a spring at 50 rad/s', [1, 0, 2500], 0, [1, 0], 10, (x: number) => cos(50 * x)],
  ['a mode that dies at once', [1, 10001, 1e4], 0, [1, -1], 1, (x: number) => exp(-x)],
  ['y‴ = 0', [1, 0, 0, 0], 1, [0, 0, 2], 2, (x: number) => (x - 1) ** 2],
])('%s', (_, coefs, x0, iniciales, xf, exacta) => {
  const r = E.ordenSuperior(coefs, x0, iniciales, xf);
  for (const i of [0, 123, 400]) expect(r.ys[i]).toBeCloseTo(exacta(r.xs[i]!), 10);
  expect(r.discrepancia).toBeLessThan(1e-6);
  expect(r.dy(x0)).toBeCloseTo(iniciales[1]!, 9);
});

test('far from 0, where the basis has no numbers, the reason is told', () => {
  // The basis function is e^x, and e^1000 overflows to Infinity, so W has no usable column.
  expect(() => E.ordenSuperior([1, -1], 1000, [1], 1001)).toThrow('En x₀ = 1000 las exponenciales');
});

test('a right-hand side is told apart from the free solution', () => {
  const r = E.ordenSuperior([1, 1], 0, [0], 2, { g: () => 1 });
  // With y(0) = 0 the free solution is 0 throughout, so the whole of 1 − e^(−x) belongs to yp.
  expect([r.ys.at(-1), r.yp!.at(-1)]).toEqual([0, expect.closeTo(1 - exp(-2), 10)]);
  expect(E.ordenSuperior([1, 1], 0, [0], 2, { g: (x) => 1 / (x - 1) })).toMatchObject({ explota: true, xExplota: 1 });
});

test.each([
  [[1, 0, 0, 0], [1, 2], 'necesita 3 condiciones iniciales (y(x₀), y′(x₀), …, y⁽2⁾(x₀)): se dieron 2.'],
  [[1, 0, 0], [1], 'necesita 2 condiciones iniciales (y(x₀), y′(x₀)): se dieron 1.'],
  [[1, 0], [], 'necesita 1 condiciones iniciales (y(x₀)): se dieron 0.'],
  [[0, 1], [1], 'El coeficiente principal a_n es 0'],
  [[3], [], 'La ecuación no tiene derivadas'],
  [new Array(40).fill(1), [], 'La ecuación es de orden 39: aquí se resuelven hasta el orden 30.'],
])('the order %j with %j', (coefs, iniciales, mensaje) => {
  expect(() => E.ordenSuperior(coefs, 0, iniciales, 1)).toThrow(mensaje);
});

// The equation is a·x²y″ + b·x·y′ + c·y = 0, with y(1) = 2 and y′(1) = 3. For −1, −1, 4 the
// exponents solve r² = 4, and C1 + C2 = 2 with −2·C1 + 2·C2 = 3 gives 0.25 and 1.75. The row of
// 1e-7 is the one above it scaled down, and must be classified alike.
test.each([
  [[1, -1, 1], { tipo: 'doble', r1: 1, r2: 1 }, (x: number) => x * (2 + Math.log(x))],
  [[1, 1, 1], { tipo: 'complejas', alfa: 0, beta: 1 }, (x: number) => 2 * Math.cos(Math.log(x)) + 3 * sin(Math.log(x))],
  [[1e-7, 1e-7, 1e-7], { tipo: 'complejas', alfa: 0, beta: 1 }, null],
  [[-1, -1, 4], { tipo: 'reales', r1: -2, r2: 2, C1: 0.25, C2: 1.75 }, (x: number) => 0.25 / x ** 2 + 1.75 * x ** 2],
])('Cauchy-Euler with %j', ([a, b, c], forma, exacta) => {
  const r = E.cauchyEuler(a!, b!, c!, 1, 2, 3, 3);
  expect(r).toMatchObject(forma);
  if (exacta) expect(r.ys.at(-1)).toBeCloseTo(exacta(3), 12);
  expect(r.discrepancia).toBeLessThan(1e-8);
});

test('Cauchy-Euler refuses what it cannot solve', () => {
  expect(() => E.cauchyEuler(1, 1, 1, 0, 1, 1, 2)).toThrow('Cauchy-Euler solo para x > 0: x₀ = 0 y «hasta x» = 2');
  expect(() => E.cauchyEuler(1, 1, 1, 1, 1, Number.NaN, 2)).toThrow("cauchyEuler: el dato y'(x₀) debe ser");
  expect(() => E.cauchyEuler(0, 1, 1, 1, 1, 1, 2)).toThrow('a debe ser distinto de cero');
});
