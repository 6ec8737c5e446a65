/*
 * Checks the regression module through its public object, together with the critical values and
 * tail probabilities behind its tests. Fits that should succeed go through a helper that throws on
 * a failure, so their coefficients can be read at once; refusals are compared as plain error
 * objects. Expected numbers come from tables, certified results or the formula that generated the
 * data. Several tests rescale x and y by many powers of ten, which is why closeness is mostly
 * judged by ratio.
 */
import { expect, test } from 'vitest';
import { Regresion as R } from '.';
import { colaF, pBilateralT, tCritico } from './inferencia';
import { type Ajuste, fallo, type Opciones } from './tipos';

/**
 * A failed fit comes back as a value, not as an exception. Throwing its message here puts the
 * reason in the test report and narrows the type to `Ajuste`.
 */
const ajusta = (id: string, x: number[], y: number[], o?: Opciones): Ajuste => {
  const r = R.ajustar(id, x, y, o);
  if (fallo(r)) throw new Error(r.error);
  return r;
};
/**
 * Relative error with the expected value second; it must not be zero, since it divides.
 */
const rel = (y: number, x: number, tol = 1e-9) => expect(Math.abs(y / x - 1)).toBeLessThan(tol);
const hasta = (n: number) => Array.from({ length: n }, (_, i) => i);

test('critical values and tails agree with the tables', () => {
  // Some rows have closed forms. With 2 degrees of freedom t = p·√(2/(1 − p²)), which tests a
  // level very near 1. The F value 4.9646 is the square of the t value 2.2281 two rows above, so
  // its tail is 0.05.
  const casos: [number, number][] = [
    [tCritico(0.95, 1), 12.7062047361747],
    [tCritico(0.95, 10), 2.2281388519862744],
    [tCritico(0.99, 30), 2.749995653567231],
    [tCritico(0.999999, 2), 0.999999 * Math.sqrt(2 / (1 - 0.999999 ** 2))],
    [pBilateralT(1, 1), 0.5],
    [colaF(4.964602743730711, 1, 10), 0.05],
    [colaF(1, 5, 5), 0.5],
  ];
  for (const [y, x] of casos) rel(y, x);
});

test('least squares by QR', () => {
  // These points lie on y = 1 + 2x. XᵀX is [[3, 3], [3, 5]] with determinant 6, so its inverse is
  // [[5/6, −1/2], [−1/2, 1/2]].
  const X = [
    [1, 0],
    [1, 1],
    [1, 2],
  ];
  const r = R.qr(X, [1, 3, 5]);
  expect(r).toEqual({
    coef: [expect.closeTo(1, 14), expect.closeTo(2, 14)],
    XtXinv: [
      [expect.closeTo(5 / 6, 14), expect.closeTo(-0.5, 14)],
      [expect.closeTo(-0.5, 14), expect.closeTo(0.5, 14)],
    ],
  });
  // The first two columns are proportional too, but the count of points is checked before any
  // reduction, so that is the error given.
  expect(
    R.qr(
      [
        [1, 2, 3],
        [1, 2, 4],
      ],
      [1, 2],
    ),
  ).toEqual({
    error: 'Hacen falta al menos 3 puntos para ajustar 3 coeficientes; hay 2.',
  });
  // A constant column is a multiple of the column of ones. Rounding may leave a tiny remainder
  // instead of zero, which must still count as dependence.
  for (const k of [2, 300.15])
    expect(
      R.qr(
        hasta(9).map(() => [1, k]),
        hasta(9),
      ),
    ).toHaveProperty('error');
  // Equal values share the mean of their places: the two 20s hold places 3 and 4, hence 3.5 each.
  expect(R.rangos([10, 20, 20, 5])).toEqual([2, 3.5, 3.5, 1]);
});

// Norris, NIST's certified data for a line (lower level of difficulty).
const NORRIS_X = [
  0.2, 337.4, 118.2, 884.6, 10.1, 226.5, 666.3, 996.3, 448.6, 777.0, 558.2, 0.4, 0.6, 775.5, 666.9, 338.0, 447.5, 11.6,
  556.0, 228.1, 995.8, 887.6, 120.2, 0.3, 0.3, 556.8, 339.1, 887.2, 999.0, 779.0, 11.1, 118.3, 229.2, 669.1, 448.9, 0.5,
];
/**
 * Paired with the x values by position, so neither list can be reordered alone.
 */
const NORRIS_Y = [
  0.1, 338.8, 118.1, 888.0, 9.2, 228.1, 668.5, 998.5, 449.1, 778.9, 559.2, 0.3, 0.1, 778.1, 668.8, 339.3, 448.9, 10.8,
  557.7, 228.3, 998.0, 888.8, 119.6, 0.3, 0.6, 557.6, 339.3, 888.0, 998.5, 778.9, 10.2, 117.6, 228.9, 668.4, 449.2, 0.2,
];

// The intercept, its error and s scale with uy, the slope and its error with uy/ux, while r2 and F
// have no units. In the last case the slope is about 1e35, so a fixed absolute threshold inside
// the fit would show up here.
test('a line with certified values, whatever the units', () => {
  for (const [ux, uy] of [
    [1, 1],
    [1e9, 1e-12],
    [1e-15, 1e20],
  ] as const) {
    const aj = ajusta(
      'lineal',
      NORRIS_X.map((v) => v * ux),
      NORRIS_Y.map((v) => v * uy),
    );
    const [a, b] = aj.coefs as [Ajuste['coefs'][0], Ajuste['coefs'][0]];
    rel(a.valor, -0.262323073774029 * uy, 1e-10);
    rel(b.valor, (1.00211681802045 * uy) / ux, 1e-12);
    rel(a.se, 0.232818234301152 * uy, 1e-10);
    rel(b.se, (0.000429796848199937 * uy) / ux, 1e-10);
    rel(aj.est.s, 0.884796396144373 * uy, 1e-10);
    rel(aj.est.r2, 0.999993745883712, 1e-13);
    rel(aj.est.F, 5436385.54079785, 1e-8);
  }
});

test('every model finds the curve its data come from, at any scale', () => {
  // From 1 to 17.8, above zero as logarithms, powers and 1/x require.
  const x = hasta(25).map((i) => 1 + i * 0.7);
  // The last function of each row gives the parameters after rescaling. For the power law,
  // 5·(x/u)^1.5·w makes the factor 5w/u^1.5 and leaves the exponent at 1.5.
  const casos: [string, (x: number) => number, Opciones, (ux: number, uy: number) => number[]][] = [
    ['polinomica', (v) => 2 - v + 0.5 * v * v, { grado: 2 }, (u, w) => [2 * w, -w / u, (0.5 * w) / u / u]],
    ['exponencial', (v) => 3 * Math.exp(-0.2 * v), {}, (u, w) => [3 * w, -0.2 / u]],
    ['exponencial', (v) => -3 * Math.exp(0.2 * v), { real: true }, (u, w) => [-3 * w, 0.2 / u]],
    ['logaritmica', (v) => 1 + 2 * Math.log(v), {}, (u, w) => [w * (1 - 2 * Math.log(u)), 2 * w]],
    ['potencial', (v) => 5 * v ** 1.5, { real: true }, (u, w) => [(5 * w) / u ** 1.5, 1.5]],
    ['hiperbolica', (v) => 4 - 3 / v, {}, (u, w) => [4 * w, -3 * w * u]],
    ['logistica', (v) => 10 / (1 + Math.exp(-0.8 * (v - 7))), {}, (u, w) => [10 * w, 0.8 / u, 7 * u]],
    ['sinusoidal', (v) => 2 * Math.sin(1.3 * v + 0.5) + 7, {}, (u, w) => [2 * w, 1.3 / u, 0.5, 7 * w]],
  ];
  for (const [id, f, o, th] of casos) {
    for (const [ux, uy] of [
      [1, 1],
      [1e-12, 1e-9],
      [3e7, 1e12],
    ] as const) {
      const aj = ajusta(
        id,
        x.map((v) => v * ux),
        x.map((v) => f(v) * uy),
        o,
      );
      const esperado = th(ux, uy);
      for (const [i, c] of aj.coef.entries()) {
        expect(Math.abs(c / esperado[i]! - 1), `${id} ${ux} ${i}`).toBeLessThan(1e-8);
      }
      expect(aj.est.r2, id).toBeCloseTo(1, 12);
    }
  }
});

test('a refined curve stands at the least sum of squares, inside its bands', () => {
  const x = [77.6, 114.9, 141.1, 190.8, 239.9, 289.0, 332.8, 378.4, 434.8, 477.3, 536.8, 593.1, 689.1, 760.0];
  // The alternating ±0.05 keeps the points off the curve, so the least sum of squares is above
  // zero.
  const y = x.map((v, i) => 0.3 * v ** 0.8 + (i % 2 ? 0.05 : -0.05));
  const aj = ajusta('potencial', x, y, { real: true });
  const sse = (a: number, b: number) => x.reduce((s, v, i) => s + (y[i]! - a * v ** b) ** 2, 0);
  const [a, b] = aj.coef as [number, number];
  // Moving either parameter by one part in ten thousand, up or down, must worsen the sum. The line
  // fitted to logarithms minimises a different sum.
  for (const e of [1e-4, -1e-4]) {
    expect(sse(a * (1 + e), b)).toBeGreaterThan(aj.est.sse);
    expect(sse(a, b * (1 + e))).toBeGreaterThan(aj.est.sse);
  }
  // A prediction band also carries the scatter of a single new point, so it must enclose the band
  // of the mean curve on both sides.
  const [bajo, alto] = R.banda(aj, 300)!;
  const [pBajo, pAlto] = R.banda(aj, 300, 0.95, 'prediccion')!;
  expect(pBajo).toBeLessThan(bajo);
  expect(pAlto).toBeGreaterThan(alto);
});

test('what cannot be fitted is said in words', () => {
  // `constructor` is a name that plain objects inherit, so looking up a model must not find it.
  // The polynomial without a degree is a parabola: five points are enough, but two distinct x are
  // not.
  const casos: [string, number[], number[], Opciones, string][] = [
    ['cuadratica', [1, 2, 3], [1, 2, 3], {}, 'Modelo desconocido: cuadratica.'],
    ['constructor', [1, 2, 3], [1, 2, 3], {}, 'Modelo desconocido'],
    ['lineal', [1, 2], [1, 2, 3], {}, 'Hay distinto número de x que de y.'],
    ['lineal', [1, 2], [1, 2], {}, 'El modelo lineal necesita al menos 3 puntos; hay 2.'],
    ['exponencial', [2, 2, 2], [1, -2, 3], {}, 'Todas las x valen lo mismo'],
    ['polinomica', [1, 2, 3, 4], [1, 2, 3, 4], { grado: 3 }, 'un polinomio de grado 3: hacen falta al menos 5.'],
    ['polinomica', [1, 1, 2, 2, 2], [1, 2, 3, 4, 5], {}, 'al menos 3 valores de x distintos; hay 2.'],
    ['exponencial', [1, 2, 3], [1, -2, 3], {}, 'nunca cruza el eje horizontal'],
    ['exponencial', [0, 1, 2, 3], [0, 1, 2, 4], {}, 'Marca «mínimos cuadrados reales»'],
    ['exponencial', [2001, 2002, 2003], [1, 2.7, 7.4], {}, 'Resta a todas las x su primer valor'],
    ['potencial', [0, 1, 2], [1, 2, 3], {}, 'mayores que cero'],
    ['hiperbolica', [0, 1, 2], [1, 2, 3], {}, 'ninguna x puede ser cero'],
    ['logistica', [0, 1, 2, 3], [5, 5, 5, 5], {}, 'Todos los valores de y son iguales'],
  ];
  for (const [id, x, y, o, texto] of casos)
    expect(R.ajustar(id, x, y, o)).toEqual({ error: expect.stringContaining(texto) });
  // The same data were refused above for their zero y, which has no logarithm; fitting y itself
  // accepts them.
  expect(ajusta('exponencial', [0, 1, 2, 3], [0, 1, 2, 4], { real: true }).coef[0]).toBeGreaterThan(0);
  expect(R.transforma('semilog', [1, 2, 3], [0, 1, 2])).toMatchObject({
    error: expect.stringMatching(/hay 1 dato que no se puede transformar/),
  });
});

test('data that are only rounding apart', () => {
  const x = hasta(10).map((i) => 1000 + i);
  // For a constant y both sums of squares are at most rounding, and their ratio would mean
  // nothing; r2 is expected to be exactly 1.
  expect(
    ajusta(
      'lineal',
      x,
      x.map(() => 0.1),
    ).est.r2,
  ).toBe(1);
  // Expanded in x this is x² − 2008x + 1008016, whose large terms nearly cancel around x = 1004.
  // So the fit must ask to be shown in the centred variable.
  const parabola = ajusta(
    'polinomica',
    x,
    x.map((v) => (v - 1004) ** 2),
  );
  expect(parabola.enU).toBe(true);
  expect(parabola.coefs[2]!.nombre).toBe('b_2');
  // y rises by 1 for each 0.2e-12 of x, so the slope is 5e12.
  const pF = [1, 1.2, 1.4, 1.8].map((v) => v * 1e-12);
  expect(ajusta('lineal', pF, [1, 2, 3, 5]).coef[1]! / 5e12).toBeCloseTo(1, 12);
  const lista = R.compara(
    hasta(12),
    hasta(12).map((v) => 9.8 * v),
  );
  expect(lista).toHaveLength(9);
  expect(lista[0]).toMatchObject({ id: 'lineal', dAic: 0 });
  // An entry without a weight counts as zero.
  expect(lista.reduce((s, c) => s + (c.w ?? 0), 0)).toBeCloseTo(1, 12);
});

test('a wave among thousands of points, up to the sampling limit', () => {
  const x = hasta(4000).map((i) => i * 0.01);
  // The limit is π/0.01 ≈ 314. A full sweep would take about 16,000 frequencies times 4,000
  // points, above `TRABAJO`, so only the lowest 200 steps (up to about 4) and the peaks of the
  // spectrum are tried. The first wave lies in that low part; the other two depend on the peaks.
  for (const w of [0.2, 97.3, 301.7]) {
    // Sampled every 0.01, the added sine advances 100 radians a point and looks like a wave of
    // about 53, a third as high as the one sought.
    const aj = ajusta(
      'sinusoidal',
      x,
      x.map((v) => 3 * Math.sin(w * v - 1) + Math.sin(v * 1e4)),
    );
    expect(aj.coef[1]).toBeCloseTo(w, 2);
  }
});

test('simulated data repeat with their seed and have the correlation asked for', () => {
  const { x, y } = R.simula(40, 0.7, 1);
  const t = R.transforma('lin', x, y);
  // Both lists have the same deviation, so the slope equals the correlation.
  expect(t).toMatchObject({ r: expect.closeTo(0.7, 12), b: expect.closeTo(0.7, 12) });
  expect(R.media(y)).toBeCloseTo(50, 11);
  // A seed of 0 falls back to 1.
  expect([R.azar(0).u(), R.azar('').u()]).toEqual([R.azar(1).u(), R.azar(1).u()]);
  // A single pair has no spread: its deviation is zero and both values stay at the mean.
  expect(R.simula(1, 0.5, 3)).toEqual({ x: [50], y: [50] });
});
