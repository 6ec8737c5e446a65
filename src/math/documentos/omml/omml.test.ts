/*
 * Converts small pieces of markup and compares the LaTeX exactly. The helpers at the top build
 * runs, arguments, delimiters and whole equations, so that each sample shows little more than what
 * it is about. The table covers what converts without loss, and its results must also pass
 * seCompone; the later tests cover the decimal option, several lines, pasted HTML, and what is
 * reported when something cannot be converted.
 */
import { expect, test } from 'vitest';
import { seCompone } from '../../../kits/tipografia';
import { OmmlLatex } from '.';

/**
 * The text goes into the markup as it is, so & and > must come already escaped.
 */
const r = (texto: string, propiedades = ''): string => `<m:r><m:rPr>${propiedades}</m:rPr><m:t>${texto}</m:t></m:r>`;
const recta = (texto: string): string => r(texto, '<m:sty m:val="p"/>');
const e = (dentro: string): string => `<m:e>${dentro}</m:e>`;
const mate = (dentro: string): string => `<m:oMath>${dentro}</m:oMath>`;
/**
 * Wraps the sample in a bare m:oMath, which is why display is false in the table.
 */
const lee = (dentro: string, o = {}) => OmmlLatex.convierte(mate(dentro), o);

/**
 * The & of the first row must leave no trace, and the second row begins with a bracket to call for
 * the {} that guards it after a row break.
 */
const sistema = `<m:eqArr>${e(r('x&amp;=1'))}${e(r('[b]'))}</m:eqArr>`;
const entre = (abre: string, cierra: string, dentro: string): string =>
  `<m:d><m:dPr><m:begChr m:val="${abre}"/><m:endChr m:val="${cierra}"/></m:dPr>${dentro}</m:d>`;

// A row holds a name, the inside of an equation and its LaTeX once spare blanks are gone. In the
// wide accent, AB counts as two letters and turns \vec into \overrightarrow; α has no accent
// named, so it takes the default hat, and \alpha is long enough to become \widehat.
test.each([
  ['a letter raised', `<m:sSup>${e(r('x'))}<m:sup>${r('2')}</m:sup></m:sSup>`, 'x^{2}'],
  ['several letters raised', `<m:sSup>${e(r('ab'))}<m:sup>${r('2')}</m:sup></m:sSup>`, '{ab}^{2}'],
  [
    'fractions',
    `<m:f><m:num>${r('a')}</m:num><m:den>${r('2')}</m:den></m:f><m:f><m:fPr><m:type m:val="lin"/></m:fPr><m:num>${r('a+b')}</m:num><m:den>${r('c')}</m:den></m:f>`,
    '\\frac{a}{2}{a+b}/c',
  ],
  ['a number split by the program', r('9') + r(',') + r('8'), '9{,}8'],
  ['a list is no number', r('1,2,3'), '1,2,3'],
  [
    'upright names',
    recta('sin') + r('x') + recta('d') + recta('sen') + r('y'),
    '\\sin x\\mathrm{d}\\operatorname{sen}y',
  ],
  [
    'an integral without its sign',
    `<m:nary><m:sub>${r('0')}</m:sub><m:sup>${r('1')}</m:sup>${e(r('f'))}</m:nary>`,
    '\\int_{0}^{1}f',
  ],
  [
    'a property without a value is on',
    `<m:nary><m:naryPr><m:chr m:val="∑"/><m:supHide/></m:naryPr><m:sub>${r('n')}</m:sub><m:sup>${r('1')}</m:sup>${e(r('n'))}</m:nary>`,
    '\\sum_{n}n',
  ],
  ['a square root', `<m:rad><m:radPr><m:degHide m:val="1"/></m:radPr><m:deg/>${e(r('2'))}</m:rad>`, '\\sqrt{2}'],
  ['cases', entre('{', '', e(sistema)), '\\begin{cases}x=1\\\\{}[b]\\end{cases}'],
  ['a pair without an environment', entre('[', ')', e(r('0,1')) + e(r('b'))), '\\left[0{,}1\\middle|b\\right)'],
  [
    'a separator that is no delimiter',
    `<m:d><m:dPr><m:sepChr m:val=";"/></m:dPr>${e(r('a'))}${e(r('b'))}</m:d>`,
    '\\left(a;b\\right)',
  ],
  [
    'limits',
    `<m:func><m:fName><m:limLow>${e(recta('lim'))}<m:lim>${r('x→0')}</m:lim></m:limLow></m:fName>${e(r('f'))}</m:func>`,
    '\\lim_{x\\to0}f',
  ],
  [
    'a wide accent',
    `<m:acc><m:accPr><m:chr m:val="\u20d7"/></m:accPr>${e(r('AB'))}</m:acc><m:acc>${e(r('α'))}</m:acc>`,
    '\\overrightarrow{AB}\\widehat{\\alpha}',
  ],
  ['signs that mean something to LaTeX', r('5%+3#{x}'), '5\\%+3\\#\\{x\\}'],
  ['words keep their blanks', r('50% si ', '<m:nor/>') + r('x&gt;0'), '\\text{50\\% si }x>0'],
  [
    'angles under both of their codes',
    entre('\u2329', '\u3009', e(r('a'))) + r('ⅆx'),
    '\\left\\langle a\\right\\rangle \\mathrm{d}x',
  ],
  ['words in italics', r('x, si x&gt;0 y π r'), 'x,si\\ x>0\\ y\\ \\pi\\ r'],
  [
    'blanks that part a number from its unit, and an integrand from its variable',
    `${r('72 ')}<m:f><m:num>${recta('km')}</m:num><m:den>${recta('h')}</m:den></m:f>${r(' =')}<m:func><m:fName>${recta('cos')}</m:fName>${e(r('x'))}</m:func>${r(' dx')}`,
    '72\\ \\frac{\\operatorname{km}}{\\mathrm{h}}=\\cos x\\ dx',
  ],
  [
    'a segment and a combinatorial number',
    `<m:acc><m:accPr><m:chr m:val="¯"/></m:accPr>${e(r('AB'))}</m:acc><m:d>${e(`<m:f><m:fPr><m:type m:val="noBar"/></m:fPr><m:num>${r('n')}</m:num><m:den>${r('k')}</m:den></m:f>`)}</m:d>`,
    '\\overline{AB}\\binom{n}{k}',
  ],
  ['primes', `<m:sSup>${e(r('f'))}<m:sup>${r('′′')}</m:sup></m:sSup>`, "f''"],
  ['accents written as characters', r('x̄+a̅≠b'), '\\bar{x}+\\overline{a}\\neq b'],
  [
    'terms that are struck out',
    `<m:borderBox><m:borderBoxPr><m:hideTop/><m:hideBot/><m:hideLeft/><m:hideRight/><m:strikeBLTR/></m:borderBoxPr>${e(r('x'))}</m:borderBox><m:borderBox>${e(r('y'))}</m:borderBox>`,
    '\\cancel{x}\\boxed{y}',
  ],
  [
    'a phantom that shows',
    `<m:phant><m:phantPr><m:zeroAsc/></m:phantPr>${e(r('a'))}</m:phant><m:phant><m:phantPr><m:show m:val="0"/></m:phantPr>${e(r('b'))}</m:phant>`,
    'a\\phantom{b}',
  ],
  ['double-struck', r('R', '<m:scr m:val="double-struck"/><m:sty m:val="p"/>'), '\\mathbb{R}'],
])('%s', (_, xml, latex) => {
  const leida = lee(xml);
  // The empty list matters as much as the LaTeX: a fallback that happened to give the right text
  // would still leave a problem here.
  expect(leida).toEqual({ latex, display: false, problemas: [] });
  expect(seCompone(latex)).toBe(true);
});

test('a decimal point for the sheet, lines of their own, and the HTML of a clipboard', () => {
  // Without the option the same comma would come out as {,}.
  expect(lee(r('9,8'), { decimal: '.' }).latex).toBe('9.8');
  // The line break between the equations is loose text and is dropped, as the paragraph takes just
  // its m:oMath children as rows.
  const dos = OmmlLatex.convierte(`<m:oMathPara>${mate(r('a'))}\n${mate(r('b'))}</m:oMathPara>`);
  // The blank before the row break stays because it follows a letter; the one behind it goes.
  expect(dos).toMatchObject({ latex: 'a \\\\b', display: true });
  // The HTML tags are passed over, and the x stands directly in the run, with no m:t around it.
  const pegada = '<m:oMath><i style=\'font-family:"Cambria Math"\'><span lang=ES><m:r>x</m:r></span></i></m:oMath>';
  expect(OmmlLatex.convierte(pegada).latex).toBe('x');
});

test('what it does not know is marked and told; nothing ends the program', () => {
  // The x inside the unknown element is lost with it, so the mark is all that shows.
  expect(lee('<m:foo>x</m:foo>')).toMatchObject({ latex: '\\boxed{?}', problemas: ['un elemento «m:foo»'] });
  // The bad fence becomes the invisible one, and the rest of the expression is still converted.
  expect(lee(entre('¿', ')', e(r('x'))))).toMatchObject({
    latex: '\\left.x\\right)',
    problemas: ['un delimitador «¿»'],
  });
  expect(OmmlLatex.convierte('').problemas).toEqual(['no hay ninguna ecuación (m:oMath)']);
  // Opens far more levels than the tree admits. The error raised there must come back as a
  // problem, not as an exception.
  const honda = '<m:oMath>'.repeat(40_000);
  expect(OmmlLatex.convierte(honda).problemas).toEqual(['ecuación anidada demasiado hondo']);
});
