/*
 * Checks PegadoAjeno by its results: origen must name the program behind some HTML, and prepara
 * must put torv-tex spans in place of foreign formulas and report what it did. Small builders
 * write the repeated markup, so a table row shows little beyond what it tests. The first tables go
 * from detection to whole pieces of pasted HTML, the next reads MathML symbol by symbol, and the
 * last feeds prepara openers without an end to hold down its running time.
 */
import { expect, test } from 'vitest';
import { segundos } from '../../../../tools/calma.mjs';
import { PegadoAjeno } from '.';

const { origen, prepara } = PegadoAjeno;
/**
 * Puts the LaTeX in the attribute and in the text just as given, so a caller passes it already
 * escaped. `bloque` is glued on behind the attribute and brings its own leading space.
 */
const tex = (latex: string, bloque = ''): string =>
  `<span class="torv-tex" data-latex="${latex}"${bloque}>${latex}</span>`;

// Order matters where signals overlap: the Excel row also holds a class of MsoNormal, which alone
// means Word, so Excel has to be tried first. An empty string gives null, while HTML without a
// known signal counts as a web page.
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
 * The formula sits in a conditional comment, followed by a picture and a «y» in nested fallback
 * blocks. Neither may be left in the result, which fails if removal stops at the inner endif.
 */
const word = (dentro: string): string =>
  `<!--[if gte msEquation 12]><m:oMath><m:r>${dentro}</m:r></m:oMath><![endif]--><![if !msEquation]><img src=x><![if !vml]>y<![endif]><![endif]>`;
/**
 * Holds «z» as MathML and again as the drawn copy, while the annotation carries the LaTeX. A «z»
 * in the result would show that the wrong one was read.
 */
const pagina = (latex: string, atributos = ''): string =>
  `<span class="katex"><span class="katex-mathml"><math${atributos}><mi>z</mi><annotation encoding="application/x-tex">${latex}</annotation></math></span><span class="katex-html" aria-hidden="true"><span>z</span></span></span>`;

// Each row gives a name, the input, the HTML expected and the fields of the report that differ
// from their defaults. Where the object comes after its picture, the shape id ties them together:
// the picture of s1 goes, and that of s2 stays because no object names it. In the row on entities,
// decoding once and escaping again gives back «&amp;lt;»; decoding twice would end in «&lt;».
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
  [
    'a formula that tells only its look',
    'f<nobr aria-hidden="true"><span>e−x</span></nobr><math><msup><mi>e</mi><mrow><mo>−</mo><mi>x</mi></mrow></msup></math>',
    `f${tex('e^{-x}')}`,
    { web: 1 },
  ],
  [
    'a look that nobody knows',
    '<math><mi>x</mi><mlongdiv/></math>',
    'x',
    { problemas: ['una fórmula MathML sin LaTeX'] },
  ],
  [
    'entities, once',
    '<math alttext="a &amp;lt; b"></math>',
    tex('a &amp;lt; b'),
    { web: 1, problemas: [expect.any(String)] },
  ],
  ['a copy without end', '<span class="katex-html">a', '<span class="katex-html">a', {}],
])('%s', (_, html, queda, cuenta) => {
  // A field that the row leaves out must be exactly zero, or an empty list for the problems, so an
  // unexpected count fails too.
  expect(prepara(html)).toEqual({ html: queda, ecuaciones: 0, web: 0, noLegibles: 0, problemas: [], ...cuenta });
});

const mo = (t: string): string => `<mo>${t}</mo>`;
const mi = (t: string): string => `<mi>${t}</mi>`;
// Expected LaTeX is compared to the letter, spaces included: the one behind \alpha ends the
// command name, and the braces in 2{,}5 keep TeX from spacing a decimal comma like a list.
test.each([
  [`<mfrac><mn>2,5</mn>${mi('α')}</mfrac>`, '\\frac{2{,}5}{\\alpha }'],
  [`${mi('sen')}${mo('\u2061')}${mi('x')}${mo('≤')}<msqrt>${mi('x')}</msqrt>`, '\\operatorname{sen}x\\le \\sqrt{x}'],
  [
    `<munderover>${mo('∑')}<mrow>${mi('k')}${mo('=')}<mn>1</mn></mrow>${mi('n')}</munderover><msup>${mi('k')}<mn>2</mn></msup>`,
    '\\sum_{k=1}^{n}k^{2}',
  ],
  [`<munder>${mo('lim')}<mrow>${mi('x')}${mo('→')}<mn>0</mn></mrow></munder>${mi('f')}`, '\\lim_{x\\to 0}f'],
  [
    `<mrow>${mo('{')}<mtable><mtr><mtd>${mi('a')}</mtd><mtd>${mi('b')}</mtd></mtr><mtr><mtd><mn>1</mn></mtd></mtr></mtable>${mo('')}</mrow>`,
    '\\begin{cases}a&b\\\\1\\end{cases}',
  ],
  [`<mrow>${mo('(')}<mfrac><mn>1</mn><mn>2</mn></mfrac>${mo(')')}</mrow>`, '\\left(\\frac{1}{2}\\right)'],
  [`<mover>${mi('v')}${mo('→')}</mover><msup>${mi('f')}${mo('′')}</msup>`, "\\vec{v}f'"],
  [
    '<mi mathvariant="normal">H</mi><msub><mpadded width="0px"><mphantom><mi>X</mi></mphantom></mpadded><mn>2</mn></msub><mi mathvariant="normal">O</mi>',
    '\\mathrm{H}_{2}\\mathrm{O}',
  ],
  ['<mn>25</mn><mo separator="true">,</mo><mn>4</mn>', '25{,}4'],
])('%s reads %s', (mathml, latex) => {
  const { html, problemas } = prepara(`<math>${mathml}</math>`);
  // The ampersand is escaped first, or the one in «&#39;» would be escaped again. So «a&b» in the
  // cases row is expected as «a&amp;b».
  expect(html).toBe(tex(latex.replaceAll('&', '&amp;').replaceAll("'", '&#39;')));
  expect(problemas).toEqual([]);
});

// None of these openers finds its end. Searching the rest of the text anew for each one would take
// time that grows with the square of the length.
test.each([
  '<!--[if gte vml 1]>',
  '<!--[if gte msEquation 12]>',
  '<math>',
  '<span class="katex-html">',
  '<![if !x]>',
  '<annotation encoding="application/x-tex">',
])('a megabyte of «%s» is read in one go', (trozo) => {
  const antes = performance.now();
  // A fractional count is cut down by repeat: «<math>» has 6 characters and comes 166,666 times.
  prepara(trozo.repeat(1_000_000 / trozo.length));
  expect(performance.now() - antes).toBeLessThan(segundos(10));
});
