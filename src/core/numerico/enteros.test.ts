/*
 * Builds polynomials from chosen factors, so that roots and multiplicities are known before
 * raicesEnteras looks for them. Its answers are sorted by real and then imaginary part, which
 * frees the comparisons from the order in which the roots are found.
 */
import { expect, test } from 'vitest';
import { type PoliEntero, raicesEnteras, razon } from './enteros';

const mul = (a: PoliEntero, b: PoliEntero): bigint[] => {
  const r = new Array<bigint>(a.length + b.length - 1).fill(0n);
  for (const [i, x] of a.entries()) for (const [j, y] of b.entries()) r[i + j]! += x * y;
  return r;
};
const producto = (...p: PoliEntero[]) => p.reduce<PoliEntero>(mul, [1n]);
const orden = (p: PoliEntero) => raicesEnteras(p).sort((a, b) => a.re - b.re || a.im - b.im);

test('roots of whole polynomials are exact in value and multiplicity', () => {
  // The roots 1 to 20 are lost when the coefficients are rounded to doubles.
  const veinte = producto(...Array.from({ length: 20 }, (_, i) => [BigInt(-i - 1), 1n]));
  expect(orden(veinte)).toEqual(Array.from({ length: 20 }, (_, i) => ({ re: i + 1, im: 0, mult: 1 })));
  const [dos, i] = [
    [-2n, 1n],
    [1n, 0n, 1n],
  ];
  expect(orden(producto(dos, dos, dos, i, i, [0n, 7n]))).toEqual([
    { re: 0, im: -1, mult: 2 },
    { re: 0, im: 0, mult: 1 },
    { re: 0, im: 1, mult: 2 },
    { re: 2, im: 0, mult: 3 },
  ]);
  // The factors are 10³⁰·t − 1 and t − 10³⁰: one polynomial whose roots lie 60 orders of magnitude
  // apart.
  expect(orden(producto([-1n, 10n ** 30n], [-(10n ** 30n), 1n])).map((z) => z.re)).toEqual([1e-30, 1e30]);
  expect(raicesEnteras([5n])).toEqual([]);
});

test('quotients of whole numbers of any length', () => {
  // Both numbers are Infinity as doubles, and dividing them after conversion would give NaN.
  expect(razon(10n ** 400n, 3n * 10n ** 399n)).toBe(10 / 3);
  expect(razon(-1n, 10n ** 300n)).toBe(-1e-300);
});
