/*
 * Exercises the propositional logic through the public Conjuntos object: truth tables, grouping,
 * writing back, refusals, equivalence and arguments. Refusals are matched on a piece of the
 * message, so rewording an error can break them.
 */
import { expect, test } from 'vitest';
import { Conjuntos as C } from './index';
import type { Arbol } from './proposicion';

// The number counts true rows: «p y q o no r» is (p ∧ q) ∨ ¬r, true on the four rows with r false
// and on the one with all three true, hence 5.
test.each([
  ['(p -> q) ^ (q -> r) -> (p -> r)', 'tautología', 8],
  ['p ∧ ¬p', 'contradicción', 0],
  ['p v q', 'contingencia', 3],
  ['1 → 0', 'contradicción', 0],
  ['p y q o no r', 'contingencia', 5],
  ['p nand q ↔ ¬(p && q)', 'tautología', 4],
])('%s is a %s', (texto, clase, ciertas) => {
  expect(C.tablaVerdad(texto)).toMatchObject({ clase, ciertas });
});

// q comes first because it appears first, and ¬q, though written twice, fills one column.
test('rows begin with everything true, and each part has its column once, from the inside out', () => {
  const t = C.tablaVerdad('¬q → (p ∧ ¬q)', { pasos: true });
  expect(t.vars).toEqual(['q', 'p']);
  expect(t.filas.map((f) => f.valores.map(Number).join(''))).toEqual(['11', '10', '01', '00']);
  expect(t.columnas?.map((c) => c.texto)).toEqual(['¬q', 'p ∧ ¬q', '¬q → (p ∧ ¬q)']);
  expect(t.columnas?.at(-1)?.valores).toEqual(t.filas.map((f) => f.r));
});

test.each([
  ['p → q → r', 'p → (q → r)'],
  ['p ↔ q ↔ r', '(p ↔ q) ↔ r'],
  ['p ∨ q ∧ r', 'p ∨ (q ∧ r)'],
  ['p ⊻ q ∧ r', 'p ⊻ (q ∧ r)'],
  ['p ∨ q ⊻ r', 'p ∨ (q ⊻ r)'],
  ['¬p ∧ q', '(¬p) ∧ q'],
])('%s groups as %s', (suelta, agrupada) => {
  expect(C.analiza(suelta).arbol).toEqual(C.analiza(agrupada).arbol);
});

test('what is written reads back as the same tree', () => {
  let semilla = 7;
  // A fixed seed makes a failure repeatable; the product stays below 2⁵³, so the remainder is
  // exact.
  const azar = (n: number): number => (semilla = (semilla * 48271) % 2147483647) % n;
  const ids = C.CONECTIVOS.map((c) => c.id);
  const arbol = (hondo: number): Arbol => {
    if (!hondo || azar(4) === 0) return azar(6) ? { v: 'pqr'[azar(3)]! } : { cte: azar(2) === 1 };
    const op = ids[azar(ids.length)]!;
    return op === 'no' ? { op, a: arbol(hondo - 1) } : { op, a: arbol(hondo - 1), b: arbol(hondo - 1) };
  };
  for (let i = 0; i < 500; i++) {
    const a = arbol(4);
    // Holds only if p ∨ (q ∨ r) keeps its parentheses, since without them it would read as (p ∨ q)
    // ∨ r.
    expect(C.analiza(C.aTexto(a)).arbol).toEqual(a);
  }
});

test.each([
  ['', 'Escribe una proposición'],
  ['p ∧', 'se corta antes de tiempo'],
  ['(p', 'Falta cerrar un paréntesis'],
  ['y ∧ p', 'La palabra «y» se lee como el conectivo ∧'],
  ['∧ p', 'encontré «y»'],
  ['p q', 'cerca de «q»'],
  ['p ⊤', 'Falta un conectivo antes de «⊤»'],
  ['p 1', 'Falta un conectivo antes de «1»'],
  ['p ∨ F', 'La letra «F»'],
  ['p ∧ $', 'No entiendo el símbolo «$»'],
  ['a∧b∧c∧d∧e∧f∧g∧h∧i∧j∧k∧l∧m', '8192 filas'],
])('%j is refused', (texto, mensaje) => {
  expect(() => C.tablaVerdad(texto)).toThrow(mensaje);
});

// 4000 characters pass the length limit, so it is the nesting limit that must stop them.
test('thousands of parentheses are refused in words', () => {
  expect(() => C.analiza('('.repeat(4000))).toThrow('unas dentro de otras');
});

test('equivalence and arguments, with the first row that refutes them', () => {
  expect(C.equivalentes('¬(p ∧ q)', '¬p ∨ ¬q').iguales).toBe(true);
  expect(C.equivalentes('p → q', 'q → p').contraejemplo).toEqual({ p: true, q: false });
  expect(C.argumentoValido(['p -> q', 'p'], 'q').valido).toBe(true);
  expect(C.argumentoValido(['p -> q', 'q'], 'p').contraejemplo).toEqual({ p: false, q: true });
  // Both names are inherited by plain objects, yet here they must act as ordinary variables.
  expect(C.argumentoValido(['constructor'], 'toString').valido).toBe(false);
});
