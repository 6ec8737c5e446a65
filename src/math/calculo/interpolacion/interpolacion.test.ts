/*
 * Checks the interpolation object through its public entry alone, mostly against polynomials small
 * enough to work out by hand. Lagrange's and Newton's forms get the same points and must agree in
 * their coefficients, while their differences in rounding and in keeping fractions are pinned
 * apart. The rest covers extreme units, the node sets and the messages of refused input.
 */
import { expect, test } from 'vitest';
import { Interpolacion as I } from '.';

const r = (n: number, d = 1) => ({ n, d });

test('both forms give the same exact polynomial', () => {
  const [xs, ys] = [
    [0, 1, 2],
    [1, 3, 7],
  ];
  const N = I.newton(xs, ys);
  // Column 1 is (3−1)/1 = 2 and (7−3)/1 = 4, column 2 is (4−2)/(2−0) = 1. The tops 1, 2, 1 give 1
  // + 2x + x(x−1) = 1 + x + x².
  expect(N).toMatchObject({ n: 2, exacto: true, tabla: [[1, 3, 7], [2, 4], [1]], a: [1, 2, 1], coefs: [1, 1, 1] });
  expect(N.tablaRac![1]).toEqual([r(2), r(4)]);
  const L = I.lagrange(xs, ys);
  expect(L).toMatchObject({
    n: 2,
    exacto: true,
    coefs: [1, 1, 1],
    coefsRac: [r(1), r(1), r(1)],
    pesos: [0.5, -1, 0.5],
  });
  // x(x−2) over (1−0)(1−2) = −1 is 2x − x², which is −3 at x = 3.
  expect(L.bases[1]).toMatchObject({
    j: 1,
    factores: [{ xi: 0 }, { xi: 2 }],
    den: -1,
    denRac: r(-1),
    coefs: [0, 2, -1],
  });
  expect([L.f(3), N.f(3), L.bases[1]!.L(3)]).toEqual([expect.closeTo(13, 12), 13, -3]);
});

test('fractions of decimal data, and their loss', () => {
  const ys = [0.1, 1 / 3, 0.5];
  for (const forma of [I.lagrange, I.newton]) {
    expect(forma([0.5, 1.5, 2.5], ys).coefsRac).toEqual([r(-1, 24), r(3, 10), r(-1, 30)]);
    // Points on a line still give three coefficients: the leading zero is kept.
    expect(forma([0, 1, 2], [1, 2, 3]).coefs).toEqual([1, 1, 0]);
    expect(forma([7], [5])).toMatchObject({ n: 0, coefs: [5], exacto: true });
    expect(forma([0, 1, 2], [1, Math.PI, 3])).toMatchObject({ exacto: false, coefsRac: null });
  }
  // Newton's fractions are all or none, but a Lagrange basis depends on the abscissas alone and
  // keeps its own beside an irrational ordinate.
  expect(I.newton([0, 1], [1, Math.PI])).toMatchObject({ tablaRac: null, aRac: null });
  expect(I.lagrange([0, 1], [1, Math.PI]).bases[0]).toMatchObject({ coefsRac: [r(1), r(-1)] });
});

test('the curve passes through the data in any unit', () => {
  for (const escala of [1e-12, 1, 1.5e11]) {
    // Unscaled, products of 39 such differences would underflow in the smallest unit and overflow
    // in the largest.
    const xs = I.nodosChebyshev(40, -5 * escala, 5 * escala);
    const runge = (x: number) => 1 / (1 + (x / escala) ** 2);
    const ys = xs.map(runge);
    const [L, N] = [I.lagrange(xs, ys), I.newton(xs, ys)];
    for (const [i, x] of xs.entries()) {
      // Equality is strict here because the barycentric form returns the stored ordinate at a
      // node; Newton's form calculates it and rounds.
      expect([L.f(x), I.curva(xs, ys)(x)]).toEqual([ys[i], ys[i]]);
      expect(N.f(x)).toBeCloseTo(ys[i]!, 5);
    }
    for (const t of [0.123, 2.3, -4.9]) expect(L.f(t * escala)).toBeCloseTo(runge(t * escala), 3);
    expect(L.bases[7]!.L(xs[7]!)).toBe(1);
  }
  expect(I.lagrange([1e-12, 2e-12, 4e-12], [1, 2, 4]).f(3e-12)).toBeCloseTo(3, 14);
});

test('node sets', () => {
  expect(I.nodosChebyshev(3, -1, 1)).toEqual([
    expect.closeTo(-Math.sqrt(3) / 2, 15),
    0,
    expect.closeTo(Math.sqrt(3) / 2, 15),
  ]);
  const x = I.nodosChebyshev(10, -3, 3);
  expect(x.map((y) => -y).reverse()).toEqual(x);
  expect(x).toEqual([...x].sort((a, b) => a - b));
  expect(I.nodosEquiespaciados(5, 0, 1)).toEqual([0, 0.25, 0.5, 0.75, 1]);
  expect([...I.nodosChebyshev(1, 1, 2), ...I.nodosEquiespaciados(1, 1, 2)]).toEqual([1.5, 1.5]);
});

// The 301 equal abscissas show that the count is tested before repetition. Beside a lone 0, 1e-13
// counts as a repeat, since the tolerance is then 1e-12.
test.each([
  [() => I.lagrange([1, 2], [1]), 'Hay 2 valores de x y 1 de y: cada punto necesita los dos.'],
  [() => I.newton([], []), 'Hace falta al menos un punto.'],
  [() => I.newton([1, 2], [Number.NaN, 1]), 'La y del punto 1 no es un número finito.'],
  [() => I.newton([0, 1e-13], [0, 1]), 'Hay abscisas repetidas: x = 0 (puntos 1 y 2). Por dos puntos'],
  [() => I.lagrange([1e6, 5, 1e6 + 1e-7], [0, 1, 2]), 'x = 1000000 (puntos 1 y 3)'],
  [() => I.lagrange([0, 1, 0.1 + 0.2 - 0.3], [0, 1, 2]), 'x = 0 (puntos 1 y 3)'],
  [() => I.lagrange(Array(301).fill(1), Array(301).fill(1)), 'Hay 301 puntos'],
  [() => I.nodosChebyshev(2.5, 0, 1), 'El número de nodos debe ser un entero ≥ 1.'],
  [() => I.nodosEquiespaciados(0, 0, 1), 'El número de nodos debe ser un entero ≥ 1.'],
  [() => I.nodosEquiespaciados(3, 1, 1), 'El intervalo [1, 1] está vacío'],
])('refusal %#', (falla, mensaje) => {
  expect(falla).toThrow(mensaje);
});
