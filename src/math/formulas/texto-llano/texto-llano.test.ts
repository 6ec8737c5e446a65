import { expect, test } from 'vitest';
import '../latex';
import { latexAtexto } from '.';

test.each([
  [' \\cup ', '∪'],
  ['\\mathbb {R}', 'ℝ'],
  ['\\overline{\\vee}', '⊽'],
  ['A \\cup B', 'A ∪B'],
  ['x^{2}', 'x^{2}'],
  ['\\omega^{2}', 'ω^2'],
  ['\\pi', 'pi'],
  ['\\le', '<='],
  ['\\frac{1}{2}', '((1)/(2))'],
  ['\\frac{#@}{#?}', null],
  ['\\sin(#?)', 'sin()'],
  ['\\left|#0\\right|', 'Abs()'],
  ['\\mid', null],
  ['#@^{#?}', '^'],
  ['#?', ''],
  ['#@!', '!'],
  ['1{,}333', '1.333'],
])('%s → %s', (latex, texto) => {
  expect(latexAtexto(latex)).toBe(texto);
});
