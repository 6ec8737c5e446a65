/*
 * Exercises the Complejos record through the methods it exposes: arithmetic, refusals,
 * alternating-current circuits and written forms. The cases are tables of an outcome and what is
 * expected of it; refusals are wrapped in functions so that they throw inside expect and not while
 * the table is built.
 */
import { expect, test } from 'vitest';
import { Complejos as K } from '.';

const c = K.C;
const SQ3 = Math.sqrt(3);

test('arithmetic keeps its digits and its principal values', () => {
  // The extreme cases guard the method and not just the value: squaring 1e200 would overflow and
  // turn 1e-200 into 0. An index of 2.6 is rounded to 3, and 1e-12 differs from 2e-12 because the
  // tolerance is relative.
  const casos: [unknown, unknown][] = [
    [K.entre(c(1, 2), c(3, -4)), c(-0.2, 0.4)],
    [K.entre(c(1, 0), c(1e200, 1e-200)), c(1e-200, 0)],
    [K.potencia(c(1, 1), 2), c(0, 2)],
    [K.potencia(c(0, 1), -1), c(0, -1)],
    [K.potencia(c(-4, 0), 0.5), c(0, 2)],
    [K.potencia(c(3e-12, 4e-12), 2), c(-7e-24, 2.4e-23)],
    [K.raizCuadrada(c(-9, 0)), c(0, 3)],
    [K.raizCuadrada(c(3, 4)), c(2, 1)],
    [K.raizCuadrada(c(3, -4)), c(2, -1)],
    [K.rectGrados(2, 90), c(0, 2)],
    [K.raices(c(0, 0), 2), [c(0, 0), c(0, 0)]],
    [K.raices(c(5, 1), 2.6).length, 3],
    [K.polar(c(-1, -0)).grados, 180],
    [
      [K.esReal(c(1e9, 1e-9)), K.iguales(c(0.1 + 0.2, 1), c(0.3, 1)), K.iguales(c(1e-12, 0), c(2e-12, 0))],
      [true, true, false],
    ],
  ];
  for (const [i, [y, x]] of casos.entries()) expect(y, `case ${i}`).toEqual(x);
  // The roots of −8 have modulus 2 and lie at 60°, 180° and 300°, in that order.
  expect(K.raices(c(-8, 0), 3)).toEqual([c(1, expect.closeTo(SQ3, 14)), c(-2, 0), c(1, expect.closeTo(-SQ3, 14))]);
  const e = K.exp(K.ln(c(-3, 2)));
  expect([e.re, e.im]).toEqual([expect.closeTo(-3, 14), expect.closeTo(2, 14)]);
});

test('what has no value is refused in words', () => {
  const casos: [() => unknown, string][] = [
    [() => K.entre(c(1, 0), c(0, 0)), 'el divisor vale 0'],
    [() => K.inverso(c(0, 0)), 'no tiene inverso'],
    [() => K.potencia(c(0, 0), 0), 'no es positivo'],
    [() => K.potencia(c(1, 0), Number.NaN), 'tiene que ser un número'],
    [() => K.raices(c(1, 0), 0), 'de 1 en adelante'],
    [() => K.raices(c(1, 0), 101), 'pide un índice menor'],
    [() => K.reactancias(0, 0.1, 1e-6), 'frecuencia cero'],
  ];
  for (const [f, texto] of casos) expect(f).toThrow(texto);
});

test('alternating-current circuits', () => {
  expect(K.impedancia(3, 8, 4)).toEqual({
    z: c(3, 4),
    modulo: 5,
    faseGrados: expect.closeTo(53.1301, 4),
    X: 4,
    caracter: 'inductivo: la corriente se atrasa respecto del voltaje',
  });
  // 0.1 + 0.2 exceeds 0.3 by about 6e-17, which has to count as resonance and not as a capacitive
  // circuit.
  expect(K.impedancia(3, 0.3, 0.1 + 0.2)).toMatchObject({
    modulo: 3,
    faseGrados: 0,
    caracter: expect.stringMatching(/resonancia/),
  });
  expect(K.reactancias(50, 0.1, 0)).toMatchObject({ XL: expect.closeTo(31.4159265, 6), XC: 0 });
});

test('written forms', () => {
  const casos: [string, string][] = [
    [K.latex(c(3, -4), 4), '3 − 4\\,i'],
    [K.latex(c(-1.23456, 1), 4), '−1.235 + \\,i'],
    [K.latex(c(0, -1), 4), '−\\,i'],
    [K.latex(c(1.2e-7, 0), 4), '1.2e-7'],
    [K.textoPolar(c(4, 2), 4), '4.472 ∠ 26.57°'],
    [K.textoPolar(c(0, -2), 4), '2 ∠ -90°'],
  ];
  for (const [y, x] of casos) expect(y).toBe(x);
});
