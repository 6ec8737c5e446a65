/*
 * Checks the LaTeX preamble that `latex` writes, line by line, through the public object. Each
 * case gives a partial record and lets `sanea` fill in the rest, so the expected lines also depend
 * on the defaults, such as a page number at the middle of the foot.
 */
import { expect, it } from 'vitest';
import { EncabezadoPie as E } from '.';

const lineas = (hf: object, titulo?: string): string[] => E.latex(hf, titulo).split('\n');
const PNG = 'data:image/png;base64,iVBORw0KGgo=';

it('the ordinary record is the number at the foot', () => {
  expect(lineas({})).toEqual([
    '\\usepackage{fancyhdr}',
    '\\usepackage{lastpage}',
    '\\pagestyle{fancy}',
    '\\fancyhf{}',
    '\\fancyfoot[C]{\\thepage\\ de \\pageref{LastPage}}',
    '\\renewcommand{\\headrulewidth}{0.4pt}',
    '\\renewcommand{\\footrulewidth}{0.4pt}',
  ]);
  // A missing record gives no lines, while an empty object above gives the default ones.
  expect(E.latex(null)).toBe('');
});

it.each([
  ['Guía de {título} al 50 %', '\\fancyhead[L]{Guía de A\\_1 \\& {}$&{} al 50 \\%}'],
  ['{ PÁGINA } de {páginas}', '\\fancyhead[L]{\\thepage{} de \\pageref{LastPage}}'],
  ['{fecha} {nombre}', '\\fancyhead[L]{\\today{} \\{nombre\\}}'],
  ['ángulo α → 30° ñ', '\\fancyhead[L]{ángulo \\ensuremath{\\alpha} \\ensuremath{\\to} 30° ñ}'],
  ['H₂O, x², 🙂', '\\fancyhead[L]{H\\ensuremath{_{2}}O, x\\ensuremath{^{2}}, [U+1F642]}'],
])('writes %s', (izq, linea) => {
  // `$&` has a meaning in replacement strings, so this title shows that `latex` puts it in
  // literally.
  const titulo = 'A_1 & $&';
  const esperada = linea.replace('{}$&{}', '\\$\\&');
  expect(lineas({ enc: { izq }, num: { activo: false } }, titulo)).toContain(esperada);
});

it('formats and what they need', () => {
  // The runs spell exactly the plain text `rojo no`; otherwise `sanea` would drop them and no
  // format would be left to test.
  const rico = {
    enc: {
      izq: [
        { t: 'rojo', c: '#ff00aa', b: 1 },
        { t: ' no', s: 1, z: 16 },
      ],
    },
  };
  const salida = lineas({ enc: { izq: 'rojo no' }, rico, logos: [{ src: PNG }, { src: PNG }], diseno: 'sencillo' });
  expect(salida.slice(0, 2)).toEqual(['\\usepackage{xcolor}', '\\usepackage[normalem]{ulem}']);
  expect(salida[2]).toMatch(/^% 2 logos .* no viajan/);
  expect(salida).toContain(
    '\\fancyhead[L]{\\textcolor[HTML]{FF00AA}{\\textbf{rojo}}{\\fontsize{12pt}{14.4pt}\\selectfont \\sout{ no}}}',
  );
  expect(salida).toContain('\\renewcommand{\\headrulewidth}{0pt}');
  // Size 40 needs lines of 40 × 0.9 = 36pt, plus 4 for raised text; the margin gives back the 40 −
  // 12 = 28 gained.
  const grande = lineas({ enc: { izq: 'a' }, estilo: { enc: { z: 40 } } });
  expect(grande).toEqual(
    expect.arrayContaining(['\\setlength{\\headheight}{40pt}', '\\addtolength{\\topmargin}{-28pt}']),
  );
});

it('numbers outside stand on the right side of a book, beside what is there', () => {
  const num = { alinea: 'exterior', formato: 'n', empieza: 5 };
  expect(lineas({ num, primera: true })).toEqual(
    expect.arrayContaining([
      '\\fancyfoot[RO,LE]{\\thepage}',
      '\\setcounter{page}{5}',
      '\\AtBeginDocument{\\thispagestyle{empty}}',
    ]),
  );
  // With a text on one side the joint `[RO,LE]` line is split in two, and only the odd pages join
  // the number to `Taller`.
  const con = lineas({ num, pie: { der: 'Taller' } });
  expect(con).toEqual(
    expect.arrayContaining(['\\fancyfoot[RO]{Taller\\quad \\thepage}', '\\fancyfoot[LE]{\\thepage}']),
  );
  expect(con.indexOf('\\makeatletter\\@twosidetrue\\makeatother')).toBeLessThan(con.indexOf('\\fancyhf{}'));
});

it('long texts get a box each; Roman numbers and letters can be referred to', () => {
  // The two texts have 60 + 30 = 90 letters, above the limit of 80 for a band without boxes.
  const salida = lineas({ enc: { izq: 'x'.repeat(60), der: 'y'.repeat(30) }, num: { formato: 'romanos' } });
  expect(salida.find((l) => l.startsWith('\\fancyhead[R]'))).toMatch(
    /^\\fancyhead\[R]\{\\parbox\[b]\{0\.31\\headwidth}\{\\raggedleft y+}}$/,
  );
  expect(salida).toContain('\\renewcommand{\\thepage}{\\romannumeral\\value{page}}');
});
