/*
 * Checks the search and the tooltips of the cards against the real symbol families. Each row gives
 * a query, the commands it must find and those it must miss, such as \in but not \int for
 * «pertenece».
 */
import { expect, test } from 'vitest';
import { SYMBOL_FAMILIES } from '../../datos/simbolos';
import { ayuda, coincide } from './ayuda';

const hallados = (q: string) => SYMBOL_FAMILIES.flatMap((f) => f.items.filter((latex) => coincide(q, f, latex)));

test.each<[string, string[], string[]]>([
  ['vacio', ['\\emptyset'], ['\\alpha']],
  ['Raíz', ['\\surd'], ['\\alpha']],
  ['menor', ['<', '\\le'], ['\\left', '\\alpha']],
  ['pertenece', ['\\in'], ['\\int', '\\sin', '\\infty']],
  ['griega omega', ['\\omega'], ['\\int']],
  ['xyzzy', [], []],
])('the search «%s»', (q, si, no) => {
  // The commands are compared without the spaces around them, so a row can name the bare command.
  const lista = hallados(q).map((latex) => latex.trim());
  for (const latex of si) expect(lista, latex).toContain(latex);
  for (const latex of no) expect(lista, latex).not.toContain(latex);
  // With no expected finds both loops may check nothing, so the whole list has to be empty.
  if (si.length === 0) expect(lista).toEqual([]);
});

test('a card tells its name, what it is for and, when it is short, its command', () => {
  expect(ayuda('\\alpha').titulo).toMatch(/^alfa\n.+\nLaTeX: \\alpha$/is);
  expect(ayuda('\\frac{#?}{#?}', 'Fracción').titulo).not.toContain('LaTeX:');
  expect(ayuda('\\desconocida')).toMatchObject({ titulo: '\\desconocida', aria: 'Insertar \\desconocida' });
});
