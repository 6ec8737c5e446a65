/*
 * Checks the search on the real recipe data, and how a recipe is joined to the code that a cell
 * already has.
 */
import { expect, test } from 'vitest';
import { RecetarioDatos } from '../../datos/recetario';
import { buscar, textoEnCelda } from './busca';

test('words in any order, without accents, those of the title first', () => {
  expect(buscar('interes compuesto')[0]?.t).toBe('Interés compuesto');
  expect(buscar('compuesto INTERÉS')).toEqual(buscar('interes compuesto'));
  // The first recipe without the word in its title must come after at least one with it; -1, when
  // none lacks it, fails too.
  expect(
    buscar('matriz')
      .map((r) => r.t.includes('atriz'))
      .indexOf(false),
  ).toBeGreaterThan(0);
  expect([buscar('zzz'), buscar('')]).toEqual([[], RecetarioDatos.recetas]);
  expect(new Set(buscar('', 'fisica').map((r) => r.area))).toEqual(new Set(['fisica']));
});

test.each([
  ['x = 1\n\n \n', 'x = 1\n\nprint(2)'],
  ['  \n', 'print(2)'],
])('a recipe goes under what the cell has: %j', (antes, despues) => {
  expect(textoEnCelda(antes, 'print(2)')).toBe(despues);
});
