/*
 * Checks the way from bytes to LaTeX, and the comparison of a formula with its drawing. Equations
 * are put together from the small pieces of the helper module, so that a case shows its records
 * and no opaque bytes. The tables cover what must come out unblemished and what must be reported;
 * the single tests take up version 3, later records, the OLE wrapping and `verifica`. For that
 * last one a metafile is drawn by hand beside the formula.
 */
import CFB from 'cfb';
import { expect, test } from 'vitest';
import { seCompone } from '../../../kits/tipografia';
import { WmfSvg } from '../wmf';
import { fuente, metarchivo, orden, texto } from '../wmf/dibujo.prueba';
import { MtefLatex } from '.';
import { type Bytes, ecuacion, ecuacion3, nativa, v3, v5 } from './ecuacion.prueba';

const { c, linea, nula, plantilla, pila, normal, indice, adornada } = v5;
/**
 * The size record before the line makes its «2» begin at script level; without it the digit would
 * still be written, but at normal level. The null line stands for the script that is absent.
 */
const cuadrado = plantilla(28, 0, indice, nula, linea(c('2', 8)));

// Name, records and expected LaTeX. The records are put into one line, and the second half of the
// expectation demands that no problem was noted.
test.each<[string, Bytes, string]>([
  ['scripts', [...c('x'), ...cuadrado, ...normal, ...c('+')], 'x^{2}+'],
  [
    'an empty script, a blank and a struck sign',
    [...c('A'), ...plantilla(28, 0, linea(), nula), ...c(' ⊄B')],
    'A\\,\\not\\subset B',
  ],
  ['a script before anything', cuadrado, '{}^{2}'],
  [
    'a fraction and roots',
    [
      ...plantilla(11, 0, linea(c('a')), linea(c('b'))),
      ...plantilla(10, 0, linea(c('x')), nula),
      ...plantilla(10, 1, linea(c('y')), indice, linea(c('3'))),
    ],
    '\\frac{a}{b}\\sqrt{x}\\sqrt[3]{y}',
  ],
  [
    'functions and words',
    [...c('sen', 2), ...c('x'), ...c('ln', 2), ...c('y'), ...c('si 5%', 1)],
    '\\operatorname{sen}x\\ln y\\text{si 5\\%}',
  ],
  ['Greek and a decimal comma', [...c('α', 4), ...c('x=3,14')], '\\alpha x=3{,}14'],
  [
    'a system with a brace on its left only',
    plantilla(2, 1, pila(linea(c('x=1')), linea(c('[y]'))), c('{', 22)),
    '\\left\\{ \\begin{array}{l}x=1 \\\\ {}[y]\\end{array} \\right.',
  ],
  ['a bar on the right only', plantilla(4, 2, linea(c('f')), c('\uec08', 22)), '\\left. f \\right|'],
  [
    'an integral with its limits',
    plantilla(15, 1, linea(c('f')), indice, linea(c('0')), linea(c('1')), c('∫', 22)),
    '\\int_{0}^{1} f',
  ],
  [
    'a sum whose operator stands in a place of its own',
    plantilla(22, 0, nula, indice, linea(c('i')), linea(c('n')), normal, linea(c('∑', 6))),
    '\\sum\\limits_{i}^{n}',
  ],
  ['a limit', plantilla(23, 0, linea(c('lim', 2)), indice, linea(c('n')), nula), '\\lim\\limits_{n}'],
  ['a brace above with its text', plantilla(24, 1, linea(c('ab')), linea(c('n'))), '\\overbrace{ab}^{n}'],
  ['an accent', adornada('v', 11), '\\vec{v}'],
  ['leading scripts', [...plantilla(29, 1, indice, linea(c('2')), linea(c('4'))), ...c('He')], '{}_{2}^{4}He'],
])('%s', (_, dentro, latex) => {
  const leida = MtefLatex.convierte(ecuacion(linea(dentro)));
  expect([leida.latex, leida.problemas]).toEqual([latex, []]);
  // Guards the table itself: the expected LaTeX must also be something that can be typeset.
  expect(seCompone(latex)).toBe(true);
});

test('version 3: fences, and a zero that one program wrote behind an accent', () => {
  const linea3 = (...dentro: Bytes[]) => MtefLatex.convierte(ecuacion3(v3.linea(...dentro))).latex;
  // 0x22 is a character with accents, 131 its style, 0x78 and 0 the letter «x», then accent 9 and
  // the closing zero. A zero in `tras` makes the regular reading close the line before «+1» and
  // leave bytes over, which brings on the second attempt.
  const conAcento = (...tras: number[]): Bytes => [0x22, 131, 0x78, 0, 6, 9, ...tras, 0];
  expect(linea3(v3.plantilla(1, 1, v3.linea(v3.c('a')), v3.c('(', 22)))).toBe('\\left( a \\right.');
  expect([linea3(conAcento(), v3.c('+1')), linea3(conAcento(0), v3.c('+1'))]).toEqual(['\\hat{x}+1', '\\hat{x}+1']);
});

test('records of later versions are passed over, in both ways of telling their length', () => {
  // The tag 120 is followed by its length and three bytes to be skipped. With the length as 3, 0
  // the regular reading skips 0, 7, 7 and takes the last 7 for a record, so only the two-byte way
  // gets to «x».
  const con = (...largo: number[]) => MtefLatex.convierte(ecuacion([120, ...largo, 7, 7, 7], linea(c('x')))).latex;
  expect([con(3), con(3, 0)]).toEqual(['x', 'x']);
});

// The cut equation loses the high byte of its letter and both closing zeros. The 3000 nested lines
// stay below the limit on records, so it is the depth that is reported.
test.each<[string, Uint8Array, string]>([
  ['a version that nobody knows', Uint8Array.from([4]), 'MTEF versión 4: no se conoce'],
  ['half an equation', ecuacion(linea(c('x'))).slice(0, -3), 'se acaba antes de tiempo'],
  [
    'a template without counterpart',
    ecuacion(linea(plantilla(26, 0, linea(c('x'))))),
    'que aún no se lee (número 526)',
  ],
  ['a small letter without reason', ecuacion(linea(c('b'), indice, c('2'))), 'hecha pequeña a mano («2»)'],
  ['endless nesting', ecuacion(Array(3000).fill([1, 0]).flat()), 'anidada demasiado hondo'],
  ['nothing', ecuacion(linea()), 'la ecuación está vacía'],
])('%s is told', (_, bytes, problema) => {
  // No case may throw: faults arrive as text in `problemas`, of which a part is enough.
  expect(MtefLatex.convierte(bytes).problemas.join()).toContain(problema);
});

test('from the object of a document', () => {
  const cfb = CFB.utils.cfb_new();
  // The stream has to bear this name, by which `desdeOle` asks for it.
  CFB.utils.cfb_add(cfb, 'Equation Native', nativa(ecuacion(linea(c('x')))));
  const objeto = new Uint8Array(CFB.write(cfb, { type: 'buffer' }) as Uint8Array);
  // The glyphs are left out of the comparison. The 40 zeros below pass the check on size but tell
  // a header length of 0, less than the smallest of 28.
  expect(MtefLatex.desdeOle(objeto)).toMatchObject({ latex: 'x', problemas: [] });
  expect(MtefLatex.desdeNativo(new Uint8Array(40)).problemas).toEqual(['cabecera de la ecuación dañada']);
});

test('a formula is only trusted when its own drawing shows the same', () => {
  // Picks a font by its place in the order of creation: 0 is the large one of `letras`, 1 the
  // small one.
  const elige = (k: number): number[] => orden(0x012d, [k]);
  const letras = [fuente('Times New Roman', 200), fuente('Times New Roman', 120)];
  const dibuja = (...ordenes: number[][]) => WmfSvg.convierte(metarchivo(...letras, ...ordenes));
  const formula = MtefLatex.convierte(ecuacion(linea(c('x'), cuadrado)));
  // Heights grow downwards: with «x» at 300, a «2» at 200 stands above and one at 350 below.
  const dibujo = (dos: string, y: number) =>
    MtefLatex.verifica(formula, dibuja(elige(0), texto('x', 0, 300), elige(1), texto(dos, 100, y))).motivo;
  // An empty reason means agreement. The second drawing differs in a letter, the third only in the
  // side of the script.
  expect([dibujo('2', 200), dibujo('3', 200), dibujo('2', 350)]).toEqual([
    '',
    'no tiene las mismas letras que su dibujo',
    'un índice de arriba y uno de abajo están cambiados respecto a su dibujo',
  ]);
  const fraccion = MtefLatex.convierte(ecuacion(linea(plantilla(11, 0, linea(c('a')), linea(c('b'))))));
  // The bar lies at height 250, between the letters at 200 and 450.
  const raya = [orden(0x0214, [250, 0]), orden(0x0213, [250, 400])];
  const con = (arriba: string, abajo: string) =>
    MtefLatex.verifica(fraccion, dibuja(elige(0), ...raya, texto(arriba, 100, 200), texto(abajo, 100, 450))).ok;
  // Both drawings hold the same letters, so the swapped one can only fail by their places.
  expect([con('a', 'b'), con('b', 'a')]).toEqual([true, false]);
  // its sign is taller than the letters, and its limits are small though nothing says so
  const suma = MtefLatex.convierte(
    ecuacion(linea(plantilla(16, 1, linea(c('x')), linea(c('i')), linea(c('n')), c('∑', 22)))),
  );
  // This font is created after the two of `letras`, hence number 2. The sign is drawn by its
  // position in Symbol, not as «∑», and must still match the formula.
  const alta = [fuente('Symbol', 300), elige(2), texto('\u00e5', 0, 300)];
  // «i» at 400 lies below the line at 300 and «n» at 100 above it.
  const entera = dibuja(...alta, elige(0), texto('x', 300, 300), elige(1), texto('i', 0, 400), texto('n', 0, 100));
  expect(MtefLatex.verifica(suma, entera).motivo).toBe('');
});
