/*
 * Pins how a decimal point becomes a comma, in LaTeX and in plain text, and how list commas turn
 * into semicolons so that the two stay apart.
 */
import { expect, test } from 'vitest';
import { comaEnTex, comaEnTexto } from './coma';

test.each([
  ['3.27953\\,\\mathrm{m/s}', '3{,}27953\\,\\mathrm{m/s}'],
  ['\\left(1.5,\\,2\\right)', '\\left(1{,}5;\\,2\\right)'],
  ['f(x, y)', 'f(x, y)'],
  [
    '\\begin{bmatrix}0.5&1\\\\[0.35em]2&3.25\\end{bmatrix}',
    '\\begin{bmatrix}0{,}5&1\\\\[0.35em]2&3{,}25\\end{bmatrix}',
  ],
  ['2{,}5 \\text{ o, si es 3.1, nada}', '2{,}5 \\text{ o, si es 3.1, nada}'],
  ['1.2\\times 10^{5}', '1{,}2\\times 10^{5}'],
])('%s is read %s', (latex, leido) => expect(comaEnTex(latex)).toBe(leido));

// (3, 4) has no decimal point and comes back untouched. 1.234.567 keeps its points, since a figure
// with two of them is not taken for a decimal.
test.each([
  ['58.44 g/mol', '58,44 g/mol'],
  ['[1.5, -2]', '[1,5; -2]'],
  ['A^(-1) = [-2, 1; 1.5, -0.5]', 'A^(-1) = [[-2; 1]; [1,5; -0,5]]'],
  ['[0.5; 2]', '[0,5; 2]'],
  ['1.234.567', '1.234.567'],
  ['(3, 4)', '(3, 4)'],
  ['Vale 0.25. Es menor que 1.5.', 'Vale 0,25. Es menor que 1,5.'],
])('%s is read %s in a text', (texto, leido) => expect(comaEnTexto(texto)).toBe(leido));
