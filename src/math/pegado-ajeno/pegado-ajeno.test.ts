/*
 * Checks how pasted HTML is recognised and prepared. `origen` is tested for the program the markup
 * comes from, and `prepara` for the HTML it leaves, its counts and its reported problems. The last
 * group feeds `prepara` long runs of unclosed openings to bound its running time.
 */
import { expect, test } from 'vitest';
import { PegadoAjeno } from '.';

const { origen, prepara } = PegadoAjeno;
/**
 * The markup expected for a formula that was read; `bloque` is an attribute with its leading
 * space.
 */
const tex = (latex: string, bloque = ''): string =>
  `<span class="torv-tex" data-latex="${latex}"${bloque}>${latex}</span>`;

// The Excel row also carries the `MsoNormal` class that marks Word by itself, so the more specific
// sign has to win.
test.each([
  ['', null],
  ['<p>a</p>', 'web'],
  ['<google-sheets-html-origin>', 'sheets'],
  ['<b id="docs-internal-guid-1">', 'docs'],
  ['<html xmlns:x="urn:schemas-microsoft-com:office:excel"><p class=MsoNormal>', 'excel'],
  ['<p class=MsoNormal>', 'word'],
  ['<meta name=ProgId content=Word.Document>', 'word'],
  ['<meta name="generator" content="LibreOffice 7.4"/>', 'libreoffice'],
])('«%s» comes from %s', (html, de) => expect(origen(html)).toBe(de));

/**
 * The equation sits inside a conditional comment, followed by a fallback picture with a nested
 * conditional. The whole fallback must go, up to the outer `<![endif]>` and not the inner one.
 */
const word = (dentro: string): string =>
  `<!--[if gte msEquation 12]><m:oMath><m:r>${dentro}</m:r></m:oMath><![endif]--><![if !msEquation]><img src=x><![if !vml]>y<![endif]><![endif]>`;
/**
 * The formula appears twice, as MathML and as a drawn copy. The visible z differs from the
 * annotation, so a result taken from the wrong place shows up.
 */
const pagina = (latex: string, atributos = ''): string =>
  `<span class="katex"><span class="katex-mathml"><math${atributos}><mi>z</mi><annotation encoding="application/x-tex">${latex}</annotation></math></span><span class="katex-html" aria-hidden="true"><span>z</span></span></span>`;

// Each row holds a title, the input, the HTML left and the counts that are not zero. Outer braces
// around `\displaystyle` are removed only when they are one pair; in `{\displaystyle a}+{b}` the
// first closes early. In the entities row `&amp;lt;` is decoded once and escaped again, so it
// comes out unchanged.
test.each([
  ['an equation of a word processor', `a${word('x')}b`, `a${tex('x')}b`, { ecuaciones: 1 }],
  ['an empty one', `a${word('')}b`, 'ab', { problemas: ['una ecuación vacía'] }],
  [
    'an equation object with its picture',
    'a<!--[if gte vml 1]><o:OLEObject ProgID="Equation.DSMT4"/><![endif]--> <![if !vml]><img><![endif]>b',
    'a<b>[ecuación que no se puede leer]</b>b',
    { noLegibles: 1 },
  ],
  [
    'an equation object told of behind its picture',
    'a<!--[if gte vml 1]><v:shape id="s1"/><![endif]--><![if !vml]><img src=x v:shapes="s1"><![endif]><!--[if gte mso 9]><xml><o:OLEObject ProgID="Equation.3" ShapeID="s1"/></xml><![endif]-->b<img src=y v:shapes="s2">',
    'a<!--[if gte vml 1]><v:shape id="s1"/><![endif]--><![if !vml]><![endif]><b>[ecuación que no se puede leer]</b>b<img src=y v:shapes="s2">',
    { noLegibles: 1 },
  ],
  [
    'another object',
    '<!--[if gte vml 1]><o:OLEObject ProgID="Excel.Sheet"/><![endif]-->b',
    '<!--[if gte vml 1]><o:OLEObject ProgID="Excel.Sheet"/><![endif]-->b',
    {},
  ],
  [
    'a formula of a page, without its drawn copy',
    pagina('{\\displaystyle x^{2}}', ' display="block"'),
    `<span class="katex"><span class="katex-mathml">${tex('x^{2}', ' data-display="block"')}</span></span>`,
    { web: 1 },
  ],
  [
    'braces that are not one pair',
    '<math alttext="{\\displaystyle a}+{b}"></math>',
    tex('{\\displaystyle a}+{b}'),
    { web: 1 },
  ],
  ['no LaTeX', '<math><mi>x</mi></math>', 'x', { problemas: ['una fórmula MathML sin LaTeX'] }],
  [
    'entities, once',
    '<math alttext="a &amp;lt; b"></math>',
    tex('a &amp;lt; b'),
    { web: 1, problemas: [expect.any(String)] },
  ],
  ['a copy without end', '<span class="katex-html">a', '<span class="katex-html">a', {}],
])('%s', (_, html, queda, cuenta) => {
  // `cuenta` is spread last over the zeros, so a row also fails when a counter it does not mention
  // moves.
  expect(prepara(html)).toEqual({ html: queda, ecuaciones: 0, web: 0, noLegibles: 0, problemas: [], ...cuenta });
});

// None of these openings is ever closed, so a search for the end that restarts at each one would
// take quadratic time.
test.each([
  '<!--[if gte vml 1]>',
  '<!--[if gte msEquation 12]>',
  '<math>',
  '<span class="katex-html">',
  '<![if !x]>',
  '<annotation encoding="application/x-tex">',
])('a megabyte of «%s» is read in one go', (trozo) => {
  const antes = performance.now();
  // `repeat` drops the fraction of the count: `<math>` has 6 characters and is repeated 166,666
  // times.
  prepara(trozo.repeat(1_000_000 / trozo.length));
  expect(performance.now() - antes).toBeLessThan(10_000);
});
