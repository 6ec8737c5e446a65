/*
 * Checks finite sets, relations and functions from typed text to verdict. The inputs go mostly
 * through lee and leePares, so reading is tested along with the operations, and the expected
 * arrays fix the order of elements as well as their presence.
 */
import { expect, test } from 'vitest';
import { Conjuntos as C } from './index';

// A leading name and its equals sign are dropped, even when the name is ℕ₀. Empty pieces and
// repeats vanish, and the typographic minus becomes a hyphen.
test.each([
  ['A = {a, b, a}', ['a', 'b']],
  ['', []],
  ['{}', []],
  ['x=1', ['1']],
  ['ℕ₀ = {0, 1}', ['0', '1']],
  ['1; 2;; 2, 3', ['1', '2', '3']],
  ['[−1,  rojo  vivo]', ['-1', 'rojo vivo']],
])('the set %s', (texto, elementos) => {
  expect(C.lee(texto)).toEqual(elementos);
});

// Pieces that are not a single pair are returned as written in the second list, while the good
// pairs around them are still read.
test.each([
  [
    '(1,a); (2,b)',
    [
      ['1', 'a'],
      ['2', 'b'],
    ],
    [],
  ],
  [
    '{(1,a), (2,b)}',
    [
      ['1', 'a'],
      ['2', 'b'],
    ],
    [],
  ],
  [
    '1,a\n2,b',
    [
      ['1', 'a'],
      ['2', 'b'],
    ],
    [],
  ],
  ['R = {(5,6)}', [['5', '6']], []],
  ['(1,2)(2,3); (4); (5,6)', [['5', '6']], ['(1,2)(2,3)', '(4)']],
])('the pairs of %s', (texto, pares, malos) => {
  expect(C.leePares(texto)).toEqual({ pares, malos });
});

test('operations between sets keep the order of writing and refuse what has no answer', () => {
  const [A, B, U] = [C.lee('c,a,b'), C.lee('b,d'), C.lee('a,b,c,d,e')];
  expect(C.union(A, B)).toEqual(['c', 'a', 'b', 'd']);
  expect(C.simetrica(A, B)).toEqual(['c', 'a', 'd']);
  expect(C.complemento(A, U)).toEqual(['d', 'e']);
  expect(() => C.complemento(A, [])).toThrow('hace falta decir cuál es el conjunto universal');
  expect(() => C.complemento(U, A)).toThrow('«d, e» no está en el universal');
  expect(C.potencia(['a', 'b', 'c']).map(C.escribe).join(' ')).toBe('∅ {a} {b} {c} {a, b} {a, c} {b, c} {a, b, c}');
  // Twelve elements, with 2^12 = 4096 subsets, are the most that is accepted; the next line goes
  // one over.
  expect(C.potencia([...'abcdefghijkl'])).toHaveLength(4096);
  expect(() => C.potencia([...'abcdefghijklm'])).toThrow('tiene 8192 subconjuntos');
});

test('inclusion-exclusion counts each region of three sets', () => {
  const [A, B, D] = [C.lee('1,2,3,4'), C.lee('3,4,5'), C.lee('4,5,6,7')];
  // A∩B = {3, 4}, A∩D = {4} and B∩D = {4, 5}, with 4 in all three. So A alone holds 4 − 2 − 1 + 1
  // = 2, and the union 4 + 3 + 4 − 2 − 1 − 2 + 1 = 7.
  const { piezas, cardUnion } = C.inclusionExclusion(A, B, D);
  expect(piezas).toEqual({ abc: 1, ab: 1, ac: 0, bc: 1, soloA: 2, soloB: 0, soloC: 2 });
  expect(cardUnion).toBe(C.union(C.union(A, B), D).length);
});

test('properties of a relation, with what breaks them', () => {
  // Without (2,1) the pair (1,2) breaks symmetry, yet the relation remains a partial order.
  const R = C.leePares('(1,1),(2,2),(1,2)').pares;
  expect(C.propiedades(R, ['1', '2'])).toMatchObject({
    reflexiva: true,
    simetrica: false,
    faltaSim: ['(1, 2)'],
    ordenParcial: true,
    equivalencia: false,
  });
  expect(C.propiedades(C.leePares('(1,2),(2,3)').pares, C.lee('1,2,3')).faltaTrans).toEqual([
    '(1,2) y (2,3) pero falta (1,3)',
  ]);
  expect(() => C.propiedades(R, ['1'])).toThrow('«2» no está en el conjunto');
  expect(() => C.clases(R, ['1', '2'])).toThrow('EQUIVALENCIA');
});

test('a large equivalence with awkward names is parted into classes at once', () => {
  // Names such as constructor exist on plain objects, so an index kept in one would find entries
  // nobody added.
  const A = ['constructor', '__proto__', ...Array.from({ length: 298 }, (_, i) => String(i))];
  // Relates elements whose positions have the same parity: two classes of 150, hence 45000 pairs.
  const R = C.cartesiano(A, A).filter(([a, b]) => A.indexOf(a) % 2 === A.indexOf(b) % 2);
  expect(C.clases(R, A).map((c) => c.length)).toEqual([150, 150]);
});

// The pair (9,z) starts outside {1, 2}, so its image counts for nothing. An empty B leaves the
// question of reaching all of it as null, and with it bijectivity.
test.each([
  [
    '(1,a),(1,a),(2,b)',
    'a,b,c',
    { esFuncion: true, inyectiva: true, sobreyectiva: false, motivoSob: '«c» no es imagen de nadie.' },
  ],
  ['(1,a),(2,b),(9,z)', 'a,b', { biyectiva: true }],
  ['(1,a),(2,a)', '', { inyectiva: false, motivoIny: '1 y 2 van los dos a a', sobreyectiva: null, biyectiva: null }],
  ['(1,a),(2,z)', 'a', { esFuncion: false, biyectiva: null, motivo: expect.stringContaining('«z»') }],
  [
    '(1,a),(1,b)',
    'a,b',
    {
      esFuncion: false,
      motivo:
        '«1 → a y b»: un elemento no puede tener dos imágenes. Y además: «2» no tiene imagen: en una función TODO elemento del dominio debe tener una.',
    },
  ],
])('the function %s from {1, 2} to {%s}', (pares, B, dice) => {
  expect(C.clasificaFuncion(C.leePares(pares).pares, ['1', '2'], C.lee(B))).toMatchObject(dice);
});
