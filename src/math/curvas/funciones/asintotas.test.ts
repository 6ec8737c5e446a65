import '../../../core/evaluador';
import { expect, test } from 'vitest';
import { compilaReal } from '../../../core/evaluador/real';
import { parse } from '../../../core/lenguaje/sentencia';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { asintotas, type Funcion, muestreo } from '.';
import { ASINTOTAS } from './asintotas.prueba';

const de = (f: Funcion, a = -10, b = 10): ReturnType<typeof asintotas> => asintotas(f, muestreo(f, a, b, 720, 10));

test.each(ASINTOTAS)('the asymptotes of %s', (texto, verticales, rectas) => {
  const f = compilaReal((parse(texto) as { expr: Nodo }).expr, ['x'], null)!;
  // no sample or every sample may fall on a place without value, or two may stand at the same distance from it
  for (const [a, b] of [
    [-10, 10],
    [-9.7, 10.3],
    [-6, 6],
    [-8, 8],
  ] as const) {
    const r = de((x) => f(x), a, b);
    const dentro = verticales.filter((x) => x > a && x < b);
    expect(r.verticales).toEqual(dentro.map((x) => expect.closeTo(x, 5)));
    expect(r.rectas.map(({ m, n }) => [m, n])).toEqual(rectas.map((r) => r.map((v) => expect.closeTo(v, 5))));
  }
});

test.each<[que: string, f: Funcion, ancho: number, n: number[]]>([
  ['the size of a charge', (x) => 1.6e-19 * (2 + x / (1 + x * x)), 20, [3.2e-19]],
  ['a tiny parabola', (x) => 1e-15 * x * x, 20, []],
  ['a gas over millions of pascals', (x) => (3 * x) / (x + 2e7), 1e8, [3]],
  ['a capacitor that is charged in nanoseconds', (x) => 5 * (1 - 1 / (1 + (x / 1e-9) ** 2)), 1e-8, [5]],
])('%s has its own', (_, f, ancho, n) => {
  const { rectas } = de(f, -0.3 * ancho, 0.7 * ancho);
  expect(rectas.map((r) => r.n / (n[0] ?? 1))).toEqual(n.map(() => expect.closeTo(1, 3)));
});

test.each<[que: string, f: Funcion, a: number, b: number, verticales: number[], rectas: [m: number, n: number][]]>([
  ['a part so small that it looks straight', (x) => x * x + 7, -4e-5, 5e-5, [], []],
  ['a part of a curve that ends soon', (x) => 1 / Math.sqrt(4 - x * x), -4e-5, 5e-5, [], []],
  ['a small part beside its asymptote', (x) => (x - 1) ** 2 / x ** 2, 2.11, 2.1101, [], [[0, 1]]],
  ['a pole that a large window hardly shows', (x) => x ** 2 / (100 * x - 3), -99, 103, [0.03], [[0.01, 3e-4]]],
  [
    'a growth within 10⁻⁵',
    (x) => Math.exp(1e6 * x) / (Math.exp(1e6 * x) + 2),
    -5e-6,
    5e-6,
    [],
    [
      [0, 0],
      [0, 1],
    ],
  ],
  ['pieces that end', (x) => (x > 5 || x < -5 ? Number.NaN : x < 0 ? 2 : x), -10, 10, [], []],
  ['a slanted line seen from afar', (x) => x / 50 - 1 + 300 / (x + 400), -1000, 1000, [-400], [[0.02, -1]]],
  ['a line that a quotient nears slowly', (x) => (x - 90) ** 3 / (x + 40) ** 3, -100, 100, [-40], [[0, 1]]],
  ['a tiny curve that passes the greatest number', (x) => 1e-9 * Math.exp(1 / (x - 2)), -9.7, 10.3, [2], [[0, 1e-9]]],
])('%s', (_, f, a, b, verticales, rectas) => {
  const r = de(f, a, b);
  expect(r.verticales).toEqual(verticales);
  expect(r.rectas.map(({ m, n }) => [m, n])).toEqual(rectas.map((r) => r.map((v) => expect.closeTo(v, 10))));
});
