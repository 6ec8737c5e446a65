/*
 * Checks the generated tables of circuit and vector values by cutting the HTML into cells, so that
 * a change in how the program reads a value shows up here as an empty cell.
 */
import { expect, test } from 'vitest';
import { htmlValoresCircuito, htmlValoresVectores } from './valores';

/**
 * Splits at the heading that starts with the title, then keeps the first table after it. Taking
 * what follows tbody leaves the header row out.
 */
const filas = (html: string, titulo: string): string[][] =>
  [
    ...html
      .split(`<h4>${titulo}`)[1]!
      .split('</table>')[0]!
      .split('<tbody>')[1]!
      .matchAll(/<tr>(.*?)<\/tr>/g),
  ].map(([, fila]) => [...fila!.matchAll(/<td>(.*?)<\/td>/g)].map(([, celda]) => celda!));

test.each([
  ['circuits', htmlValoresCircuito],
  ['vectors', htmlValoresVectores],
])('the program does with each value of %s what its table says', (_, escribe) => {
  const html = escribe();
  // Beginnings of the headings in valores.ts; the parenthesis in the first tells it from the one
  // that warns.
  for (const titulo of ['Se acepta (y', 'Se acepta, pero avisa', 'No se acepta', 'Con variables de la hoja']) {
    const celdas = filas(html, titulo).flat();
    // Without this, a table with no rows would pass both loops below.
    expect(celdas.length).toBeGreaterThan(0);
    // an empty reading, notice or reason: the program takes the value in another way
    for (const celda of celdas) expect(celda).toMatch(/[^—\s]/);
    // A reading is wrapped in bold, so an empty one still has the characters of its tags and gets
    // past the check above.
    for (const celda of celdas) expect(celda).not.toMatch(/^<b>(?:—)?<\/b>$/);
  }
});
