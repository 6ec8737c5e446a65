import { expect, test } from 'vitest';
import { EdoMetodos as E } from '.';

type F = (x: number, y: number) => number;
const ventana = { x0: -5, x1: 5, y0: -4, y1: 4 };
const cuadrada = { x0: -2, x1: 2, y0: -2, y1: 2 };

test.each<[string, F, F, boolean]>([
  ['2xy, x²', (x, y) => 2 * x * y, (x) => x * x, true],
  ['2x, 2y', (x) => 2 * x, (_, y) => 2 * y, true],
  ['y, −x', (_, y) => y, (x) => -x, false],
  ['the same times 10⁻⁷', (_, y) => 1e-7 * y, (x) => -1e-7 * x, false],
  ['y·cos xy + 1/x, x·cos xy', (x, y) => y * Math.cos(x * y) + 1 / x, (x, y) => x * Math.cos(x * y), true],
])('exactness of %s', (_, M, N, exacta) => {
  expect(E.exactitud(M, N, ventana)).toMatchObject({ exacta, motivo: null });
});

test('an equation that is defined nowhere is told as such', () => {
  const r = E.exactitud(
    () => Number.NaN,
    (x) => x,
    ventana,
  );
  expect(r).toMatchObject({ exacta: false, maxDif: Number.NaN, muestras: [], saltados: 144 });
  expect(r.motivo).toContain('cambia la ventana.');
});

test.each<[string, F, F, object, number, number]>([
  ['μ(x) = 1/x²', (_, y) => y, (x) => -x, { tipo: 'x', nulo: false, desde: 1 }, -1, 0.25],
  ['μ(y) = 1/y', (_, y) => y * y, (x, y) => x * y + 1, { tipo: 'y', nulo: false, desde: 1 }, -0.5, 1 / 3],
  ['μ = 1', () => 1, () => 1, { tipo: 'x', nulo: true }, 0, 1],
])('integrating factor %s', (_, M, N, forma, h, mu) => {
  const r = E.factorIntegrante(M, N, ventana, 1, 1)!;
  expect(r).toMatchObject(forma);
  expect([r.h(2), r.mu(2, 3)]).toEqual([expect.closeTo(h, 9), expect.closeTo(mu, 9)]);
});

test.each([2, 3, 4, 10])('a divisor that vanishes inside the window hides no factor (±%d)', (r) => {
  const v = { x0: -r, x1: r, y0: -r, y1: r };
  // (2x² + 2xy + x) dx + (2x² − 2xy − 4x) dy = 0: μ = 1/x
  const M: F = (x, y) => 2 * x * x + 2 * x * y + x;
  const N: F = (x, y) => 2 * x * x - 2 * x * y - 4 * x;
  const factor = E.factorIntegrante(M, N, v, 1, 1)!;
  expect(factor).toMatchObject({ tipo: 'x', nulo: false });
  expect([0.5, 1.9].map((x) => factor.mu(x, 0))).toEqual([expect.closeTo(2, 7), expect.closeTo(1 / 1.9, 7)]);
});

test('a factor may start where the quotient is 0/0', () => {
  // (x + y) dx + x·ln x dy = 0 through (1, 1): μ = 1/x
  const r = E.factorIntegrante(
    (x, y) => x + y,
    (x) => x * Math.log(x),
    { x0: 0.2, x1: 4, y0: -2, y1: 3 },
    1,
    1,
  )!;
  expect([0.5, 1, 3].map((x) => r.mu(x, 0))).toEqual([2, 1, 1 / 3].map((m) => expect.closeTo(m, 6)));
});

test('with its factor an equation is exact, also where both derivatives become 0', () => {
  const M: F = (x, y) => (6 * x + 1) / (1 + y * y);
  const N: F = (_, y) => (4 * y + 2) / (1 + y * y);
  const v = { x0: -2.5, x1: 3.3, y0: -2.4, y1: 2.6 };
  const { mu } = E.factorIntegrante(M, N, v, 0, 0)!;
  const conFactor = (f: F): F => {
    return (x, y) => mu(x, y) * f(x, y);
  };
  expect([E.exactitud(M, N, v).exacta, E.exactitud(conFactor(M), conFactor(N), v).exacta]).toEqual([false, true]);
});

test('no factor of one variable, and a missing start', () => {
  expect(
    E.factorIntegrante(
      (x, y) => x * y * y + Math.sin(y),
      (x, y) => x + y ** 3,
      ventana,
      1,
      1,
    ),
  ).toBeNull();
  expect(() =>
    E.factorIntegrante(
      (_, y) => y,
      (x) => -x,
      ventana,
      Number.NaN,
      1,
    ),
  ).toThrow('hace falta el punto (x₀, y₀)');
});

test('level curves of a potential whose factor is itself an integral do not hold the page', () => {
  const M = (_: number, y: number) => y * y;
  const N = (x: number, y: number) => x * y + 1;
  const v = { x0: 0.5, x1: 4, y0: 0.5, y1: 4 };
  const { mu } = E.factorIntegrante(M, N, v, 1, 1)!;
  const { F } = E.potencial(
    (x, y) => mu(x, y) * M(x, y),
    (x, y) => mu(x, y) * N(x, y),
    [1, 1],
  );
  const [curva] = E.curvasNivel(F, v, [2]);
  for (const [x, y] of curva!.pts) expect(x * y + Math.log(y) - 1).toBeCloseTo(2, 2);
});

test('the potential', () => {
  expect(
    E.potencial(
      (x) => 2 * x,
      (_, y) => 2 * y,
    ).F(3, 4),
  ).toBeCloseTo(25, 9);
  expect(
    E.potencial(
      (x) => 1 / x,
      () => 0,
      [-1, 0],
    ).F(2, 0),
  ).toBeNaN();
});

test('level curves', () => {
  let veces = 0;
  const cuenta: F = (x, y) => {
    veces++;
    return x * x + y * y;
  };
  const r = E.curvasNivel(cuenta, cuadrada, [1.7, 9, Number.NaN]);
  expect([r.length, veces]).toEqual([1, 81 * 61]);
  const pts = r[0]!.pts;
  expect(pts[0]).toEqual(pts.at(-1));
  for (const [x, y] of pts) expect(Math.hypot(x, y)).toBeCloseTo(Math.sqrt(1.7), 2);
  // the mean of the corners decides how the branches pass a saddle
  const silla = (c: number) =>
    E.curvasNivel((x, y) => x * y, { x0: -1, x1: 1, y0: -1, y1: 1 }, [c], 1, 1).map((k) => k.pts.join(' '));
  expect(silla(-0.5)).toEqual(['0.5,-1 1,-0.5', '-1,0.5 -0.5,1']);
  expect(silla(0.5)).toEqual(['-0.5,-1 -1,-0.5', '1,0.5 0.5,1']);
});

const curva = (M: F, N: F, x0: number, y0: number, v = cuadrada) => E.curvaSolucion(M, N, x0, y0, v);

test('solution curves close, leave the window or end at an equilibrium', () => {
  const circulo = curva(
    (x) => x,
    (_, y) => y,
    1,
    0,
  );
  expect(circulo).toMatchObject({ cerrada: true, cortada: false });
  expect([circulo.pts[0], circulo.pts.at(-1), 'h' in circulo]).toEqual([[1, 0], [1, 0], false]);
  expect(circulo.largo).toBeCloseTo(2 * Math.PI, 1);
  for (const [x, y] of circulo.pts) expect(Math.hypot(x, y)).toBeCloseTo(1, 8);

  const recta = curva(
    () => 0,
    () => 1,
    0,
    0,
  );
  expect(recta).toMatchObject({ cerrada: false, cortada: false, motivo: null });
  expect([recta.pts[0]![0] < -2, recta.pts.at(-1)![0] > 2]).toEqual([true, true]);

  expect(
    curva(
      (_, y) => -y,
      (x) => x,
      1,
      1,
    ),
  ).toMatchObject({
    cortada: true,
    motivo: 'la curva llega a un equilibrio (M = N = 0) en (0, 0) y ahí se para.',
  });
  expect(
    curva(
      (x) => x,
      (_, y) => y,
      0,
      0,
    ),
  ).toMatchObject({ pts: [[0, 0]], motivo: expect.stringContaining('se tiene M = N = 0') });
  expect(
    curva(
      (x) => Math.log(x),
      () => 1,
      -1,
      0,
    ).motivo,
  ).toBe('M o N no están definidas en (-1, 0): cambia el punto inicial.');
});

test('a curve is as smooth with microseconds on one axis', () => {
  const r = curva(
    (x) => x * 1e12,
    (_, y) => y,
    1e-6,
    0,
    { x0: -2e-6, x1: 2e-6, y0: -2, y1: 2 },
  );
  expect(r.cerrada).toBe(true);
  for (const [x, y] of r.pts) expect(Math.hypot(x * 1e6, y)).toBeCloseTo(1, 8);
});
