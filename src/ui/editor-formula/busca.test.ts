/*
 * Checks the formula editor's search on its three tabs, with one entry that a query has to find
 * and one that it must not.
 */
import { expect, test } from 'vitest';
import { busca, type Pestana } from './busca';

/**
 * Entries without a nombre are identified by their LaTeX, which is how the symbol rows are
 * written.
 */
const halla = (pestana: Pestana, q: string): string[] => busca(pestana, q).map((t) => t.nombre ?? t.latex);

test.each<[Pestana, string, string, string]>([
  ['plantillas', 'Fracción', 'Número mixto', 'Seno'],
  ['plantillas', 'matriz inversa', 'Inversa', 'Fracción'],
  ['simbolos', 'alfa', '\\alpha', '\\beta'],
  ['simbolos', 'vacio', '\\emptyset', '\\cup'],
  // a command of two letters counts only whole
  ['simbolos', 'pertenece', '\\in', '\\int'],
  ['simbolos', 'menor', '\\le', '\\ge'],
  ['formulas', 'ohm', 'Ley de Ohm', 'Ley de Coulomb'],
  ['formulas', 'raiz pendulo', 'Periodo de un péndulo', 'Velocidad de una onda'],
])('in %s, «%s» finds %s and not %s', (pestana, q, si, no) => {
  const hallados = halla(pestana, q);
  expect(hallados).toContain(si);
  expect(hallados).not.toContain(no);
});

test('accents and capitals do not matter, nothing finds nothing, and a long list is cut', () => {
  expect(halla('plantillas', 'fraccion')).toEqual(halla('plantillas', ' FRACCIÓN '));
  // A blank query gives an empty list, not the whole tab.
  expect([busca('simbolos', '  '), busca('formulas', 'zzz')]).toEqual([[], []]);
  // The length is exact, so a change of the limit shows here.
  expect(busca('formulas', 'a')).toHaveLength(72);
});
