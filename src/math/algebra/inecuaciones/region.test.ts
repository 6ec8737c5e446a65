/*
 * Pins down what region reports for bounded, unbounded and empty sets of restrictions, which
 * inputs it refuses, and that resuelve hands an inequality in x and y over to it.
 */
import { expect, test } from 'vitest';
import { Inecuaciones as I } from '.';

test('the vertices of a bounded region go round it', () => {
  const r = I.region(['x >= 0', 'y >= 0', 'x + y <= 4', '2x + y <= 6']);
  // The order is by angle around the mean point (1.25, 1.5): about −130°, −41°, 34° and 117°.
  expect(r.vertices.map((v) => v.txt)).toEqual(['(0; 0)', '(3; 0)', '(2; 2)', '(0; 4)']);
  expect(r).toMatchObject({ acotada: true, vacia: false });
  expect(r.pasos.at(-1)!.txt ?? r.pasos.at(-1)!.nota).toContain('4 vértices');
});

// Each row states just the fields it is about, since toMatchObject ignores the others.
test.each([
  [['x + y <= 4'], { vacia: false, acotada: false, vertices: [] }],
  [['x + y >= 100'], { vacia: false, acotada: false }],
  [['x + y <= 1', 'x + y >= 2'], { vacia: true }],
  [['x >= 1', 'x <= 3', 'y >= 2x', 'y >= 3'], { vacia: false, acotada: false }],
])('the region of %j', (lista, forma) => {
  expect(I.region(lista)).toMatchObject(forma);
});

test('an inequality in x and y is answered with its region', () => {
  expect(I.resuelve('2x + 3y <= 6')).toMatchObject({ tipo: 'region', puntoDentro: expect.anything() });
});

test.each([
  [['x*y <= 1'], 'no es lineal en x e y'],
  [['x + y != 3'], '«≠» no delimita'],
  [['0 < x + y < 1'], 'no se admiten inecuaciones dobles'],
  [['3 <= 5'], 'no aparecen ni x ni y'],
])('refusal of %j', (lista, mensaje) => {
  expect(() => I.region(lista)).toThrow(mensaje);
});
