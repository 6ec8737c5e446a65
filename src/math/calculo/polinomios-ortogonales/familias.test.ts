/*
 * Checks the orthogonal polynomials through their public object: exact coefficients and the degree
 * where they end, values at high degrees, associated Legendre functions, norms and refusals.
 * Expected coefficients are written as strings of fractions in ascending powers and parsed by one
 * helper. High degrees are tested by value, because there the recurrence must hold up where
 * coefficients cannot.
 */
import { expect, test } from 'vitest';
import { PolinomiosOrtogonales as P } from '.';

/**
 * Reads '3/8 0' as 3/8 and 0/1; a missing denominator is 1.
 */
const fracciones = (texto: string) =>
  texto.split(' ').map((t) => {
    const [n, d = 1] = t.split('/').map(Number) as [number, number?];
    return { n, d };
  });

test.each([
  [() => P.polinomio('legendre', 4), '3/8 0 -15/4 0 35/8'],
  [() => P.polinomio('hermite', 3), '0 -12 0 8'],
  [() => P.polinomio('He', 3), '0 -3 0 1'],
  [() => P.polinomio('laguerre', 2), '1 -2 1/2'],
  [() => P.polinomio('laguerre', 2, '0.5'), '15/8 -5/2 1/2'],
  [() => P.chebyshev(3), '0 -3 0 4'],
  [() => P.chebyshev(3, 'u'), '0 -4 0 8'],
  [() => P.poli([0.5, 1 / 3, 0]), '1/2 1/3'],
  [() => P.poli([0, 0]), '0'],
  [() => P.poli([{ n: 6, d: -4 }]), '-3/2'],
])('exact coefficients %#', (hace, texto) => {
  // Trailing zeros do not count towards the degree, so [0.5, 1/3, 0] has degree 1, while the zero
  // polynomial keeps one coefficient and degree 0. Signs move to the numerator: 6/−4 is −3/2.
  const p = hace();
  const racionales = fracciones(texto);
  expect(p).toMatchObject({ exacto: true, racionales, grado: racionales.length - 1 });
  expect(p.c).toEqual(racionales.map(({ n, d }) => n / d));
  expect(p.aviso).toBeUndefined();
});

test('exact coefficients end where they pass 2⁵³, and say so', () => {
  for (const [tipo, n] of [
    ['legendre', 26],
    ['hermite', 22],
  ] as const) {
    // Both sides of the limit are pinned: degree 26 for Legendre and 22 for Hermite are the last
    // with fractions, and the next degree must carry a warning that names it.
    expect(P.polinomio(tipo, n).exacto).toBe(true);
    expect(P.polinomio(tipo, n + 1)).toMatchObject({
      racionales: null,
      aviso: expect.stringContaining(`grado ${n + 1} `),
    });
  }
  const raiz = P.polinomio('laguerre', 2, Math.SQRT2);
  expect(raiz.aviso).toBe('α = 1.4142135623730951 no es un racional sencillo: los coeficientes van en coma flotante.');
  // For degree 2 the coefficients are (α + 1)(α + 2)/2, −(α + 2) and 1/2.
  expect(raiz.c).toEqual([expect.closeTo((Math.SQRT2 + 2) * (Math.SQRT2 + 1) * 0.5, 13), -2 - Math.SQRT2, 0.5]);
  expect(
    P.poli([
      { n: 1, d: 2 },
      { n: 2 ** 60, d: 3 },
    ]).aviso,
  ).toMatch(/^1 coeficiente se pasa de 2\^53: ese va/);
  expect(P.tabla('laguerre', 2).map((f) => f.c)).toEqual([[1], [1, -1], [1, -2, 0.5]]);
});

test('a member keeps its degree and its values where its coefficients leave the doubles', () => {
  // The leading coefficient is 1/400!, which is 0 as a double, so a degree read off the last
  // nonzero coefficient would be too low.
  expect(P.polinomio('laguerre', 400).grado).toBe(400);
  expect(P.polinomio('laguerre', 400).f(3)).toBeCloseTo(0.3549712580762, 12);
  expect(P.legendre(300).f(Math.cos(1))).toBeCloseTo(-0.015199785256272, 13);
  // At 1 every P_n is 1 and its slope is n(n + 1)/2, here 5·6/2 = 15.
  expect(P.evalua('legendre', 5, 1)).toEqual({ p: expect.closeTo(1, 14), dp: expect.closeTo(15, 12) });
  // beyond the doubles, but with its sign
  expect(P.evalua('hermite', 400, 0)).toEqual({ p: Number.POSITIVE_INFINITY, dp: 0 });
});

test('associated Legendre functions', () => {
  const p = P.legendreAsociado(2, 1);
  expect(p).toMatchObject({ fase: -1, exacto: true, texto: 'P_2^1(x) = -(1 - x^2)^(1/2) · d^1/dx^1 P_2(x)' });
  expect(p.derivada.c).toEqual([0, 3]);
  // The zero at x = 1 is negative because the sign −1 multiplies it, and toEqual tells −0 from 0.
  expect([p.f(0.5), p.f(1), p.f(2)]).toEqual([expect.closeTo(-1.5 * Math.sqrt(0.75), 14), -0, Number.NaN]);
  expect(P.legendreAsociado(50, 1).f(0.9)).toBeCloseTo(0.13424149984, 10);
  expect(P.legendreAsociado(4, 4)).toMatchObject({ fase: 1, texto: 'P_4^4(x) = (1 - x^2)^(2) · d^4/dx^4 P_4(x)' });
  // 1 − 0.6² = 0.64, whose root to the fourth power is 0.64²; the fourth derivative of P_4 is the
  // constant 105.
  expect(P.legendreAsociado(4, 4).f(0.6)).toBeCloseTo(105 * 0.64 ** 2, 11);
  expect(P.legendreAsociado(3, 0).f(2)).toBeCloseTo(17, 13);
  // The slope of the second derivative is the third, which at 1 equals (n + 3)!/((n − 3)!·2³·3!),
  // with 48 as the last two factors.
  expect(P.legendreAsociado(60, 2).derivada.df(1)).toBeCloseTo((58 * 59 * 60 * 61 * 62 * 63) / 48, 2);
});

test('norms, and the gamma function with its poles', () => {
  // Γ(103)/100! = 102·101 = 10302.
  expect(P.familia('laguerre', 2).norma(100)).toBe(10302);
  // 171! is beyond the doubles although Γ(171.5) is not, so the norm has to take the logarithmic
  // branch.
  expect(P.familia('laguerre', -0.5).norma(171)).toBeCloseTo(0.0764160312763, 12);
  // The pole at 0 gives +∞ and the one at −2 gives NaN, while the logarithm is +∞ at a pole.
  // Γ(172) = 171! simply overflows.
  expect([P.gamma(5), P.gamma(0), P.gamma(-2), P.gamma(172), P.lnGamma(-3)]).toEqual([
    24,
    Number.POSITIVE_INFINITY,
    Number.NaN,
    Number.POSITIVE_INFINITY,
    Number.POSITIVE_INFINITY,
  ]);
});

// 'constructor' is a name that plain objects inherit, so a bare property lookup would find
// something for it. Degree 401 is one past the limit that the tests above reach.
test.each([
  [() => P.normalizaTipo(' jacobi '), 'No conozco la familia «jacobi». Las que hay: hermite, '],
  [() => P.normalizaTipo('constructor'), 'No conozco la familia'],
  [() => P.polinomio('h', 2.5), 'El grado n tiene que ser un entero (recibí 2.5).'],
  [() => P.polinomio('h', -1), 'El grado n tiene que ser ≥ 0 (recibí -1): no hay polinomios de grado negativo.'],
  [() => P.tabla('h', 401), 'El grado máximo = 401 es demasiado alto: el tope es 400.'],
  [() => P.compruebaAlfa(-1), 'α = -1 no vale: el peso'],
  [() => P.compruebaAlfa('a'), 'α tiene que ser un número real (recibí a).'],
  [() => P.chebyshev(3, 'V'), 'es «T» (primera especie) o «U» (segunda), no «V».'],
  [() => P.legendreAsociado(2, 3), 'El orden m = 3 supera al grado n = 2'],
  [() => P.legendreAsociado(2, -1), 'El orden m = -1 es negativo'],
  [() => P.poli([]), 'poli(c) necesita una lista'],
  [() => P.poli([1, Number.NaN]), 'tienen que ser números finitos.'],
  [() => P.poli([{ n: 1, d: 0 }]), 'con enteros y d ≠ 0.'],
])('refusal %#', (falla, mensaje) => {
  expect(falla).toThrow(mensaje);
});
