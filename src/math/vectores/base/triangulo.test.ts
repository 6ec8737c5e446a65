/*
 * Feeds tables of data to the solver and checks what comes back. Accepted data must give the
 * expected kind and number of solutions, and each solution must hold the angle sum, the law of
 * sines and Heron's formula; refused data must give a message that matches a pattern.
 */
import { expect, test } from 'vitest';
import { resuelveTriangulo as resuelve } from './triangulo';

// Every solution is checked against the laws, not against digits of the program.
test.each([
  [{ a: 3, b: 4, c: 5 }, 'LLL', 1],
  [{ b: 5, c: 8, A: 120 }, 'LAL', 1],
  [{ a: 5, c: 8, B: 150 }, 'LAL', 1],
  [{ a: 5, b: 8, C: 1e-3 }, 'LAL', 1],
  [{ a: 5, b: 8, A: 30 }, 'LLA', 2],
  [{ a: 10, b: 8, A: 30 }, 'LLA', 1],
  [{ b: 4, c: 8, B: 30 }, 'LLA', 1],
  [{ A: 50, B: 60, c: 7 }, 'ALA', 1],
  [{ A: 50, B: 60, a: 7 }, 'AAL', 1],
  [{ a: '3,5', b: '4 cm', c: '5' }, 'LLL', 1],
  [{ a: '3 m', b: '400 cm', C: '1 rad' }, 'LAL', 1],
])('%j is %s', (datos, caso, cuantos) => {
  const r = resuelve(datos);
  expect([r.caso, r.soluciones.length, r.error]).toEqual([caso, cuantos, null]);
  for (const { a, b, c, A, B, C, area } of r.soluciones) {
    const [sa, sb, sc] = [A, B, C].map((g) => Math.sin((g * Math.PI) / 180)) as [number, number, number];
    expect(A + B + C).toBeCloseTo(180, 9);
    expect(a * sb).toBeCloseTo(b * sa, 6);
    expect(b * sc).toBeCloseTo(c * sb, 6);
    // Heron's area needs the sides alone, so it checks the solver's area, which comes from two
    // sides and a sine.
    const s = (a + b + c) / 2;
    expect(area).toBeCloseTo(Math.sqrt(s * (s - a) * (s - b) * (s - c)), 5);
  }
});

test('units: radians and centimetres are what they say', () => {
  const [t] = resuelve({ a: '3 m', b: '400 cm', C: '1 rad' }).soluciones;
  // Side a is read first and sets metres as the common unit, so 400 cm comes out as 4.
  expect([t!.b, t!.C.toFixed(6)]).toEqual([4, '57.295780']);
});

test('the acute solution stands first, and both are told', () => {
  const r = resuelve({ A: 30, a: 5, b: 8 });
  // Here sen B = 8 · 0.5 / 5 = 0.8, and both angles with that sine leave room beside A = 30°.
  expect(r.legible).toMatch(/B = 53,13°.* · o bien · .*B = 126,87°/);
  expect(r.avisos[0]).toMatch(/^Caso ambiguo/);
});

// In floating point 0.1 + 0.2 exceeds 0.3 by a hair, so the second row is refused only through the
// tolerance.
test.each([
  [{ a: 1, b: 2, c: 3 }, /no hay triángulo/],
  [{ a: 0.1, b: 0.2, c: 0.3 }, /no hay triángulo/],
  [{ A: 30, a: 3, b: 8 }, /demasiado corto.*sen B = 1,33333/],
  [{ A: 100, B: 80, a: 3 }, /suman 180°/],
  [{ A: 30, B: 60, C: 90 }, /infinitos/],
  [{ a: 1, b: 2 }, /Faltan/],
  [{ a: 3, b: 4, c: 5, A: 30 }, /Sobran/],
  [{ a: 0, b: 1, c: 1 }, /lado a tiene que ser positivo/],
  [{ A: 180, b: 1, c: 1 }, /no cabe/],
  [{ a: 'x', b: 1, c: 1 }, /«a» no es un número/],
  [{ a: '1 m', b: '1 N', c: 1 }, /otra clase/],
])('%j is refused', (datos, porque) => expect(resuelve(datos).error).toMatch(porque));
