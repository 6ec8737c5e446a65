/*
 * Checks how plain text is split into formulas and the rest, stripped of delimiters and turned
 * into escaped HTML, with prices as the main trap.
 */
import { expect, test } from 'vitest';
import { htmlDeTexto, quitaDelims, texHTML, trozosLatex } from '.';

test.each([
  ['sin fórmulas', null],
  ['a $x^2$ b', ['a ', '[$x^2$]', ' b']],
  ['$$a\nb$$\\(c\\)\\[d\\]', ['[$$a\nb$$]', '[\\(c\\)]', '[\\[d\\]]']],
  ['cuesta $5\n$x$', ['cuesta $5\n', '[$x$]']],
  ['de US$10 a US$20', null],
  ['con $m$ de US$10 a US$20', ['con ', '[$m$]', ' de US$10 a US$20']],
])('formulas in «%s»', (texto, trozos) =>
  expect(trozosLatex(texto)?.map(({ tex, t }) => (tex ? `[${t}]` : t)) ?? null).toEqual(trozos),
);

// A lone «$» both starts and ends with the sign, but must be longer than the pair to lose it.
test.each([
  ['$$x$$', 'x'],
  [' \\( a \\) ', 'a'],
  ['\\[a\\]', 'a'],
  ['$x', '$x'],
  ['$', '$'],
])('without delimiters: %s', (texto, latex) => expect(quitaDelims(texto)).toBe(latex));

test('text and formulas as HTML', () => {
  expect(texHTML('a<"b"', true)).toBe(
    '<span class="torv-tex" data-latex="a&lt;&quot;b&quot;" data-display="block">a&lt;&quot;b&quot;</span>',
  );
  expect(htmlDeTexto('a<b\r\nc')).toBe('a&lt;b<br>c');
  // A blank beside a single dollar sign keeps «$ $» as text.
  expect(htmlDeTexto('si $$x$$, no $ $')).toBe(`si ${texHTML('x')}, no $ $`);
  expect(htmlDeTexto('cuesta $5 y luego $7')).toBe('cuesta $5 y luego $7');
  expect(htmlDeTexto('si $x$')).toBe(`si ${texHTML('x')}&nbsp;`);
});

// The inside of a formula stops at 8000 characters; 9000 find no closing sign.
test('what is longer than any formula is text', () => expect(trozosLatex(`\\(${'x'.repeat(9000)}\\)`)).toBeNull());
