/*
 * Checks the marks of an axis: where they fall, how they read, and how steps climb and descend.
 * The cases lean towards tiny ranges, large offsets and rounding noise, where floating point would
 * show in the labels. Ranges without a finite length give no marks.
 */
import { expect, it } from 'vitest';
import { bajaEscalon, decimalesDe, marcas, pasoBonito, rotulo, subeEscalon } from './marcas';

const mayores = (...args: Parameters<typeof marcas>) => marcas(...args).filter((m) => m.tipo === 'mayor');

it.each([
  [0, 10, 600, 11, 1],
  [-1e-7, 1e-7, 900, 11, 2e-8],
  [-0.003, 0.017, 900, 10, 0.002],
  [1e9, 1e9 + 5, 600, 11, 0.5],
])('from %d to %d on %d px: %d numbers, step %d', (a, b, px, cuantas, paso) => {
  const m = mayores(a, b, px);
  expect(m).toHaveLength(cuantas);
  expect(m[1]!.v - m[0]!.v).toBeCloseTo(paso, 12);
  // Labels must differ even at 1e9 with a step of 0.5, or neighbouring numbers would read the
  // same.
  expect(new Set(m.map((x) => x.rotulo)).size).toBe(cuantas);
  expect(marcas(b, a, px)).toEqual(marcas(a, b, px));
});

it('fine marks, limits and ranges without length', () => {
  // Ten steps of 1, each cut into five, plus the closing mark.
  expect(marcas(0, 10, 600)).toHaveLength(51);
  expect(marcas(0, 10, 600, { menores: false }).map((m) => m.rotulo)).toEqual([...'0123456789'].concat('10'));
  expect(marcas(0, 10, 600, { tope: 7 })).toHaveLength(7);
  expect(marcas(-2, 2, 300).find((m) => m.v === 0)).toMatchObject({ tipo: 'mayor', rotulo: '0' });
  expect([marcas(1, 1, 300), marcas(0, Number.NaN, 300), marcas(0, Infinity, 300)]).toEqual([[], [], []]);
});

// Noise far below the step is rounded away, and a value that rounds to zero loses its minus sign.
it.each([
  [3 * 0.1, 0.1, '0,3'],
  [-0.0004, 0.01, '0'],
  [1e-17, 1, '0'],
  [10, 1, '10'],
  [1_500_000, 500_000, '1,5e6'],
  [12_345_678, 1, '1,2345678e7'],
  [0.0000003, 0.0000001, '3e-7'],
  [12.5, 2.5, '12,5'],
  [-2, 1, '-2'],
  [Number.NaN, 1, ''],
])('%d with step %d reads %s', (v, paso, texto) => {
  expect(rotulo(v, paso)).toBe(texto);
  expect(rotulo(v, paso, { coma: false })).toBe(texto.split(',').join('.'));
});

it('steps go up and down 1, 2, 5 without noise', () => {
  const escalera = [1e-6, 2e-6, 5e-6, 1e-5, 2e-5, 5e-5, 1e-4];
  for (const [i, paso] of escalera.slice(0, -1).entries()) {
    expect(subeEscalon(paso).paso).toBe(escalera[i + 1]);
    // Exact equality on purpose: repeated multiplying or dividing must not leave a trailing error.
    expect(bajaEscalon(escalera[i + 1]!).paso).toBe(paso);
  }
  expect(pasoBonito(Number.NaN)).toEqual({ paso: 1, sub: 5 });
  expect(pasoBonito(10, 300)).toEqual({ paso: 2, sub: 4 });
  expect([2.5, 1, 1e-5, 0.3, 1 / 2 ** 20, Number.NaN].map(decimalesDe)).toEqual([1, 0, 5, 1, 12, 0]);
});
