/*
 * Tests the first-order methods through the public object: linear and Bernoulli equations,
 * homogeneity, and the text of the reduced equation. Results are compared with closed solutions,
 * and the cases include poles, backward intervals and initial values that admit no real solution.
 */
import { expect, test } from 'vitest';
import { EdoMetodos as E } from '.';

const { cos, exp, sin, sqrt, tan } = Math;
const ventana = { x0: -5, x1: 5, y0: -4, y1: 4 };

test('linear equations by the integrating factor, with their check', () => {
  const r = E.lineal1(
    () => 1,
    () => 0,
    0,
    2,
    1,
  );
  expect([r.n, r.h, r.xs.length, r.mu[0], r.G[0], r.explota]).toEqual([400, 0.0025, 401, 1, 0, false]);
  expect(r.mu.at(-1)).toBeCloseTo(exp(1), 12);
  expect(r.y.at(-1)).toBeCloseTo(2 / exp(1), 12);
  expect(r.yRK.at(-1)).toBeCloseTo(2 / exp(1), 10);
  // μ = e^1000 leaves the doubles, the solution does not
  const largo = E.lineal1(() => 10, cos, 0, 2, 100);
  // The start-up part has died out by x = 100, leaving the particular solution. A mesh step is
  // 0.25, so P·h = 2.5 and the closed form splits each interval into 5 parts.
  expect(largo.y.at(-1)).toBeCloseTo((10 * cos(100) + sin(100)) / 101, 8);
  expect(largo).toMatchObject({ explota: false });
  expect(largo.discrepancia).toBeLessThan(1e-5);
  // Runs backwards from 1 to 0.1. Multiplying by x gives (x·y)′ = x², hence y = x²/3 + 2/(3x).
  const atras = E.lineal1(
    (x) => 1 / x,
    (x) => x,
    1,
    1,
    0.1,
  );
  expect(atras.y.at(-1)).toBeCloseTo(0.01 / 3 + 20 / 3, 10);
});

test('poles of the data are reported', () => {
  // Node 200 of the mesh falls exactly on 0, where 1/x is infinite.
  expect(
    E.lineal1(
      (x) => 1 / x,
      () => 1,
      1,
      1,
      -1,
    ),
  ).toMatchObject({ explota: true, xExplota: 0 });
  // The pole at π/2 falls between two nodes here, so no value is infinite and the gap between the
  // two methods has to reveal it.
  expect(
    E.lineal1(
      (x) => -tan(x),
      () => 1,
      0,
      1,
      3,
    ).discrepancia,
  ).toBeGreaterThan(1e-2);
  expect(() => E.lineal1(tan, tan, 1, 1, 1)).toThrow('El intervalo es nulo');
  expect(() => E.lineal1(tan, tan, 0, Number.NaN, 1)).toThrow('lineal1: y(x₀) debe ser un número finito.');
});

/**
 * Narrows the result to the solved case, and turns a refusal into a test failure that shows its
 * reason.
 */
const resuelta = (...datos: Parameters<typeof E.bernoulli>) => {
  const r = E.bernoulli(...datos);
  if (!r.ok) throw new Error(r.motivo);
  return r;
};

test('Bernoulli keeps to the branch of its initial value', () => {
  // y = −1 is a constant solution of y′ = y³ − y. Since w = y^(−2) = 1 has lost the sign, it must
  // be taken from the initial value.
  const quieta = resuelta(
    () => 1,
    () => 1,
    3,
    0,
    -1,
    2,
  );
  expect([quieta.y.at(-1), quieta.w.at(-1), quieta.aviso]).toEqual([
    expect.closeTo(-1, 12),
    expect.closeTo(1, 12),
    null,
  ]);
  // y′ = −y⁴: y = (3x + 1/y0³)^(−1/3)
  expect(
    resuelta(
      () => 0,
      () => -1,
      4,
      0,
      2,
      1,
    ).y.at(-1),
  ).toBeCloseTo((3 + 1 / 8) ** (-1 / 3), 12);
  // With w = 1/y the equation becomes w′ = 1 − w from w(0) = 10, so w = 1 + 9·e^(−x).
  const logistica = resuelta(
    () => -1,
    () => -1,
    2,
    0,
    0.1,
    5,
  );
  expect(logistica.y.at(-1)).toBeCloseTo(1 / (1 + 9 * exp(-5)), 11);
  expect(logistica.discrepancia).toBeLessThan(1e-7);
});

test('nothing is told beyond an asymptote, nor where the solution has reached 0', () => {
  const r = resuelta(
    () => 0,
    () => 1,
    2,
    0,
    1,
    1.5,
  );
  // The solution is 1/(1 − x) with a step of 0.00375, so index 200 is x = 0.75 and the value 4.
  expect([r.y[200], r.yRK[200]]).toEqual([expect.closeTo(4, 10), expect.closeTo(4, 6)]);
  // Node 267, at x = 1.00125, is the first past the pole; the check starts one node later.
  for (const lista of [r.y, r.yRK]) expect(lista.slice(268).every(Number.isNaN)).toBe(true);
  expect(r).toMatchObject({
    explota: true,
    xExplota: expect.closeTo(1, 2),
    aviso: expect.stringContaining('asíntota'),
  });
  // y′ = −√y from 1 is (1 − x/2)²
  const cero = resuelta(
    () => 0,
    () => -1,
    0.5,
    0,
    1,
    4,
  );
  // Index 100 is x = 1. Here w = 1 − x/2 turns negative past x = 2, and squaring it would give a
  // false positive y there.
  expect([cero.y[100], cero.y.at(-1)]).toEqual([expect.closeTo(0.25, 12), Number.NaN]);
  expect(cero.aviso).toContain('w = y^{1−n} sale negativo con 1 − n = 0.5');
});

// dato names the input that has to change. An n within rounding distance of 0 counts as linear
// too, and a negative start fails when 1 − n = 0.5 asks for a square root.
test.each([
  [1, 1, 'n', 'Con n = 1 la ecuación es lineal: usa la pestaña «Lineal de 1.º orden».'],
  [1e-13, 1, 'n', 'Con n = 1e-13 la ecuación es lineal'],
  [2, 0, 'y0', 'Con y(x₀) = 0 la solución es la trivial y = 0'],
  [0.5, -2, 'y0', 'y(x₀)^{1−n} = (-2)^{0.5} no es un número real'],
])('Bernoulli with n = %d and y0 = %d lacks another %s', (n, y0, dato, motivo) => {
  expect(E.bernoulli(tan, tan, n, 0, y0, 1)).toEqual({ ok: false, dato, motivo: expect.stringContaining(motivo) });
});

test('homogeneous functions, whatever their size', () => {
  const grado = (f: (x: number, y: number) => number) => E.gradoHomogeneo(f, ventana);
  expect(grado((x, y) => x * x - y * y)).toEqual({ ok: true, grado: 2, detalle: null });
  // Values near 1e-200 must not be taken for zero, which an absolute threshold would do.
  expect(grado((x, y) => 1e-200 * sqrt(x * x + y * y)).grado).toBe(1);
  expect(grado((x, y) => x * x + y * y + 1).detalle).toContain('el exponente k sale distinto según el punto');
  expect(grado(() => 0).detalle).toBe('la función vale 0 en todos los puntos de muestra');
  expect(
    E.homogenea(
      (x, y) => x * x - y * y,
      (x, y) => x * y,
      ventana,
    ),
  ).toMatchObject({ homogenea: true, grado: 2 });
  // Each function is homogeneous on its own, yet the degrees 1 and 2 differ, so the equation is
  // not.
  expect(
    E.homogenea(
      (x) => x,
      (x, y) => x * y,
      ventana,
    ),
  ).toEqual({
    homogenea: false,
    grado: null,
    gradoM: 1,
    gradoN: 2,
    detalle: 'M es homogénea de grado 1 pero N de grado 2: grados distintos, la ecuación no es homogénea.',
  });
});

test('the reduced equation reads as on a blackboard', () => {
  // Setting x = 1 and y = u leaves M = 1 − u² and N = u, which go into dx/x = −N du/(M + u·N).
  expect(E.reducidaHomogenea('x^2 - y^2', 'x*y')).toEqual({
    M1: '1^2 - u^2',
    M1s: '1 - u^2',
    N1: '1*u',
    N1s: 'u',
    ecuacion: 'dx/x = -u du / (1 - u^2 + u*u)',
  });
  expect(E.reducidaHomogenea('2x + exp(y/x)', 'x - 3y x').ecuacion).toBe(
    'dx/x = -(1 - 3u) du / (2 + exp(u) + u*(1 - 3u))',
  );
  // Names are replaced whole: x1 is not x, and constructor must not find the property that every
  // object inherits. The inserted sum needs its brackets, and 2x an explicit product sign.
  expect(E.sustituyeVars('constructor + x1 + 2x', { x: 'a+b' })).toBe('constructor + x1 + 2*(a+b)');
});

// A 1 inside a number, a name or an exponent has to stay: dropping it from u^-1*x would leave
// u^-x. Powers of 1 collapse, whatever the exponent.
test.each([
  ['12*x', '12*x'],
  ['0.1*x', '0.1*x'],
  ['x1*y', 'x1*y'],
  ['x^1', 'x^1'],
  ['u^-1*x', 'u^-1*x'],
  ['a/1*b', 'a*b'],
  ['a*1', 'a'],
  ['1*1', '1'],
  ['1^2.5*u', 'u'],
  ['1^2e3', '1'],
  ['x/1^2', 'x'],
  ['1^(u+1) + 2*1*u', '1 + 2*u'],
])('without idle ones %s is %s', (texto, limpio) => {
  expect(E.sinUnos(texto)).toBe(limpio);
});
