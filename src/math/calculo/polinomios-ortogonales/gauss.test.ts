/*
 * Checks the quadrature rules of the orthogonal families through the exported object, first
 * against closed forms for a few points, then against moments, symmetry and orthogonality at high
 * orders. Other tests call the steps of a rule one by one: the Chebyshev zeros, the Newton polish
 * and the eigenvalue method. Where a result has to be exact, such as a middle node of 0, the
 * comparison leaves no tolerance.
 */
import { expect, test } from 'vitest';
import { PolinomiosOrtogonales as P } from '.';

const { sqrt, PI, SQRT1_2, SQRT2 } = Math;
/**
 * An expected 0 stays a plain 0, so the middle node of an odd symmetric rule has to be exactly +0;
 * toEqual tells it from −0.
 */
const cerca = (lista: number[]) => lista.map((x) => (x === 0 ? 0 : expect.closeTo(x, 14)));

test.each([
  ['legendre', 1, [0], [2]],
  ['legendre', 3, [-sqrt(0.6), 0, sqrt(0.6)], [5 / 9, 8 / 9, 5 / 9]],
  ['hermite', 2, [-SQRT1_2, SQRT1_2], [sqrt(PI) / 2, sqrt(PI) / 2]],
  ['laguerre', 1, [1], [1]],
  ['laguerre', 2, [2 - SQRT2, 2 + SQRT2], [(2 + SQRT2) / 4, (2 - SQRT2) / 4]],
  ['chebyshevT', 3, [-sqrt(3) / 2, 0, sqrt(3) / 2], [PI / 3, PI / 3, PI / 3]],
  ['chebyshevU', 1, [0], [PI / 2]],
])('the rule of %s with %d points', (tipo, n, nodos, pesos) => {
  expect(P.gauss(tipo, n)).toEqual({ nodos: cerca(nodos), pesos: cerca(pesos) });
});

test.each(P.TIPOS)('the rule of %s is exact for high powers, and symmetric where its weight is', (tipo) => {
  const { nodos, pesos } = P.gauss(tipo, 31);
  const momento = (k: number) => nodos.reduce((s, x, i) => s + pesos[i]! * x ** k, 0);
  const exactos: Record<string, (k: number) => number> = {
    hermite: (k) => P.gamma((k + 1) / 2),
    hermiteProb: (k) => 2 ** ((k + 1) / 2) * P.gamma((k + 1) / 2),
    laguerre: (k) => P.gamma(k + 1),
    legendre: (k) => 2 / (k + 1),
    chebyshevT: (k) => (sqrt(PI) * P.gamma((k + 1) / 2)) / P.gamma(k / 2 + 1),
    chebyshevU: (k) => (sqrt(PI) * P.gamma((k + 1) / 2)) / P.gamma(k / 2 + 2) / 2,
  };
  // With 31 points a rule is exact up to degree 61, so 60 is the highest even power it must get
  // right. Odd powers are left out because the closed forms for the symmetric weights hold for
  // even ones.
  for (const k of [0, 2, 10, 30, 60]) expect(momento(k) / exactos[tipo]!(k)).toBeCloseTo(1, 12);
  if (tipo === 'laguerre') return;
  // Subtracting from 0 keeps the middle node at +0, where a plain minus sign would give −0 and
  // fail.
  expect([...nodos].reverse().map((x) => 0 - x)).toEqual(nodos);
  expect([...pesos].reverse()).toEqual(pesos);
});

test('the steps of a rule take the names of families as they are written', () => {
  expect(P.raicesChebyshev('T', 3)).toEqual(cerca([-sqrt(3) / 2, 0, sqrt(3) / 2]));
  expect(P.raicesChebyshev('Chebyshev-U', 3)).toEqual(cerca([-SQRT1_2, 0, SQRT1_2]));
  expect(() => P.raicesChebyshev('legendre', 3)).toThrow('no «legendre»');
  expect(P.pule('He', 3, '', 1.7, 1)).toBeCloseTo(sqrt(3), 15);
});

test('orthogonality holds up to the highest order', () => {
  expect(P.ortogonalidad('legendre', 2, 2)).toBeCloseTo(0.4, 15);
  expect(P.ortogonalidad('chebyshevT', 0, 0)).toBeCloseTo(PI, 14);
  for (const tipo of P.TIPOS) {
    const { norma } = P.familia(tipo, 0.5);
    expect(P.ortogonalidad(tipo, 199, 197, 0.5)).toBe(0);
    expect(P.ortogonalidad(tipo, 120, 120, 0.5) / norma(120)).toBeCloseTo(1, 12);
  }
  expect(() => P.ortogonalidad('h', 5, 200)).toThrow(
    'Para ∫ w p_n p_m con n = 5 y m = 200 hacen falta 2·200 + 2 = 402 puntos de Gauss, y el tope del motor es 400: ' +
      'baja el orden a 199 o menos.',
  );
});

test('members satisfy their differential equation, whatever their degree', () => {
  // H₃ is 8x³ − 12x: at 0.7 that is 2.744 − 8.4 = −5.656, and its slope is 11.76 − 12 = −0.24.
  expect(P.residuoEcuacion('hermite', 3, 0.7)).toMatchObject({
    p: expect.closeTo(-5.656, 12),
    dp: expect.closeTo(-0.24, 12),
  });
  for (const tipo of P.TIPOS) {
    for (const n of [0, 3, 50, 400]) expect(P.residuoEcuacion(tipo, n, 0.7, 1.5).relativo).toBeLessThan(1e-12);
  }
});

test('the eigenvalue method on its own', () => {
  const { diag, sub, mu0 } = P.jacobi('laguerre', 12, 0.5);
  expect(P.golubWelsch(diag, sub, mu0).nodos).toEqual(cerca(P.gauss('laguerre', 12, 0.5).nodos));
  expect(P.jacobi('legendre', 0)).toEqual({ diag: [], sub: [], mu0: 2 });
  expect(P.golubWelsch([], [], 1)).toEqual({ nodos: [], pesos: [] });
  expect(P.pule('legendre', 2, 0, 0.577, 1)).toBeCloseTo(1 / sqrt(3), 15);
  // Newton jumps from 0.1 to about 1.717 and settles near 0.577. That move of 0.477 exceeds a
  // quarter of the gap of 1, so the start comes back.
  expect(P.pule('legendre', 2, 0, 0.1, 1)).toBe(0.1);
  expect(() => P.gauss('legendre', 0)).toThrow('Una cuadratura de Gauss necesita al menos 1 punto (recibí n = 0).');
});
