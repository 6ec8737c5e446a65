import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import CFB from 'cfb';
import { strToU8 } from 'fflate';
import { expect, test } from 'vitest';
import { ecuacion, nativa, v5 } from '../mtef/ecuacion.prueba';
import { fuente, metarchivo, orden, texto } from '../wmf/dibujo.prueba';
import { ZipLector } from '../zip';
import { DocxLector } from '.';
import { abreDocx, li, lista, type PartesDocx, p, t } from './documento.prueba';

const LISTAS = lista(1, 'decimal', 'lowerLetter') + lista(2, 'bullet');
const ESTILOS =
  '<w:style w:styleId="T5"><w:name w:val="heading 5"/></w:style><w:style w:styleId="H"><w:basedOn w:val="T5"/></w:style>';
const lee = (partes: PartesDocx) => DocxLector.lee(abreDocx({ listas: LISTAS, estilos: ESTILOS, ...partes }));
const mate = (texto: string): string => `<m:oMath><m:r><m:t>${texto}</m:t></m:r></m:oMath>`;
const FORMULA = '<span class="torv-tex" data-latex="x=5">x=5</span>';

const dibujo = (id: string, dentro = ''): string =>
  `<w:r><w:drawing><wp:inline><wp:extent cx="952500" cy="476250"/><a:blip r:embed="${id}"/>${dentro}</wp:inline></w:drawing></w:r>`;

const campo = (tipo: string): string => `<w:r><w:fldChar w:fldCharType="${tipo}"/></w:r>`;
const codigo = (texto: string): string => `<w:r><w:instrText>${texto}</w:instrText></w:r>`;
const celda = (texto: string, propiedades = ''): string =>
  `<w:tc><w:tcPr>${propiedades}</w:tcPr>${texto && p(t(texto))}</w:tc>`;

test.each([
  [
    'headings by their style, and alignment',
    p(t('Uno'), '<w:pStyle w:val="H"/>') + p(t('dos'), '<w:jc w:val="both"/>') + p(''),
    '<h3>Uno</h3><p style="text-align:justify">dos</p><p><br></p>',
  ],
  [
    'the look of a text',
    p(t('a&lt;b', '<w:b/><w:i w:val="0"/>') + t('2', '<w:vertAlign w:val="superscript"/>')),
    '<p><b>a&lt;b</b><sup>2</sup></p>',
  ],
  [
    'a list goes on behind what interrupts it',
    li('a') + li('b', 1, 1) + li('c') + p(t('x')) + li('d'),
    '<ol><li>a<ol style="list-style-type:lower-alpha"><li>b</li></ol></li><li>c</li></ol><p>x</p><ol start="3"><li>d</li></ol>',
  ],
  ['two lists that touch', li('a') + li('b', 2), '<ol><li>a</li></ol><ul><li>b</li></ul>'],
  [
    'merged cells, also in content controls',
    `<w:tbl><w:tr>${celda('a', '<w:gridSpan w:val="2"/>')}${celda('b', '<w:vMerge w:val="restart"/>')}</w:tr><w:sdt><w:sdtContent><w:tr>${celda('c')}<w:sdt><w:sdtContent>${celda('d')}</w:sdtContent></w:sdt>${celda('', '<w:vMerge/>')}</w:tr></w:sdtContent></w:sdt></w:tbl>`,
    '<table><tbody><tr><td colspan="2"><p>a</p></td><td rowspan="2"><p>b</p></td></tr><tr><td><p>c</p></td><td><p>d</p></td></tr></tbody></table>',
  ],
  [
    'tracked changes as accepted, also inside a formula',
    p(
      `<w:del>${t('no')}</w:del><w:ins>${t('sí ')}</w:ins><m:oMath><m:r><m:t>x=</m:t></m:r><w:del><m:r><m:t>3</m:t></m:r></w:del><w:ins><m:r><m:t>5</m:t></m:r></w:ins></m:oMath>`,
    ),
    `<p>sí ${FORMULA}</p>`,
  ],
  [
    'the result of a field with others in its code',
    p(
      campo('begin') +
        codigo('IF ') +
        campo('begin') +
        codigo('PAGE') +
        campo('separate') +
        t('7') +
        campo('end') +
        codigo('=1') +
        campo('separate') +
        t('sí') +
        campo('end'),
    ),
    '<p>sí</p>',
  ],
  ['signs of the Symbol font', p(t('\uf061', '<w:rFonts w:ascii="Symbol"/>')), '<p>α</p>'],
  ['an arrow that the program put', p('<w:r><w:sym w:font="Wingdings" w:char="F0E0"/></w:r>'), '<p>→</p>'],
])('%s', async (_, cuerpo, html) => {
  const { bloques } = await lee({ cuerpo });
  expect(bloques).toEqual([{ tipo: 'html', html }]);
});

test('links: only safe addresses', async () => {
  const enlace = (id: string): string => `<w:hyperlink r:id="${id}">${t(id)}</w:hyperlink>`;
  const { bloques, cuenta } = await lee({
    cuerpo: p(enlace('si') + enlace('no')),
    rels: { si: 'https://example.org/a', no: 'http://example.org' },
  });
  expect(bloques[0]).toMatchObject({ html: '<p><a href="https://example.org/a">si</a>no</p>' });
  expect(cuenta.enlaces).toBe(1);
});

test('pictures stand behind their paragraph, with what their author had cut away', async () => {
  const corte = '<a:srcRect l="25000" b="-5000"/>';
  const { bloques, cuenta, avisos } = await lee({
    cuerpo: p(t('a') + dibujo('f', corte) + dibujo('w') + dibujo('x')) + p(dibujo('f')) + p(t('b') + dibujo('fuera')),
    rels: { f: 'media/foto.PNG', w: 'media/x.emf', x: 'https://example.org/x.png', fuera: '../media/y.png' },
  });
  expect(bloques.map((b) => (b.tipo === 'html' ? b.html : [b.ruta, b.dibujable, b.ancho, b.alto, b.recorte]))).toEqual([
    '<p>a</p>',
    ['word/media/foto.PNG', true, 100, 50, { izq: 0.25, arr: 0, der: 0, aba: 0 }],
    ['word/media/x.emf', false, 100, 50, undefined],
    ['word/media/foto.PNG', true, 100, 50, undefined],
    '<p>b</p>',
    ['media/y.png', true, 100, 50, undefined],
  ]);
  expect(cuenta.imagenes).toBe(4);
  expect(avisos).toEqual([expect.stringContaining('enlazadas fuera')]);
});

test('nothing goes without a word', async () => {
  const caja = (texto: string): string =>
    `<w:pict><v:shape><w:txbxContent>${p(t(texto))}</w:txbxContent></v:shape></w:pict>`;
  const { bloques, avisos, problemas } = await lee({
    cuerpo: p(
      `<w:r><mc:AlternateContent><mc:Choice>${caja('a')}</mc:Choice><mc:Fallback>${caja('a')}</mc:Fallback></mc:AlternateContent></w:r>` +
        t('respuesta', '<w:vanish/>') +
        '<w:r><w:footnoteReference w:id="2"/></w:r>' +
        '<w:r><w:object><o:OLEObject ProgID="Excel.Sheet.12"/></w:object></w:r>' +
        campo('begin') +
        codigo(' EQ \\f(1;2) ') +
        campo('end'),
    ),
    rels: { h: 'header1.xml', n: 'header2.xml' },
    partes: {
      'word/header1.xml': strToU8('<w:hdr><w:p><w:r><w:t>7</w:t></w:r></w:p></w:hdr>'),
      'word/header2.xml': strToU8('<w:hdr><w:p><w:r><w:t>Nombre:</w:t></w:r></w:p></w:hdr>'),
    },
  });
  expect(avisos).toEqual([
    'encabezados y pies de página',
    'cuadros de texto',
    'texto oculto',
    'notas al pie',
    'objetos incrustados (Excel.Sheet.12)',
  ]);
  expect(problemas).toEqual(['una ecuación escrita con un campo EQ']);
  expect(bloques[0]).toMatchObject({ html: expect.stringContaining('\\f(1;2)') });
});

test('an equation object is a formula when its drawing shows the same; else its drawing comes', async () => {
  const cfb = CFB.utils.cfb_new();
  CFB.utils.cfb_add(cfb, 'Equation Native', nativa(ecuacion(v5.linea(v5.c('x')))));
  const dibuja = (letra: string) =>
    metarchivo(fuente('Times New Roman', 200), orden(0x012d, [0]), texto(letra, 0, 300));
  const objeto = (dibujo: string): string =>
    `<w:r><w:object><v:shape style="width:30pt;height:15pt"><v:imagedata r:id="${dibujo}"/></v:shape><o:OLEObject ProgID="Equation.DSMT4" r:id="ole"/></w:object></w:r>`;
  const { bloques, cuenta, problemas } = await lee({
    cuerpo: p(objeto('si') + objeto('no')),
    rels: { ole: 'embeddings/o.bin', si: 'media/si.wmf', no: 'media/no.wmf' },
    partes: {
      'word/embeddings/o.bin': new Uint8Array(CFB.write(cfb, { type: 'buffer' }) as Uint8Array),
      'word/media/si.wmf': dibuja('x'),
      'word/media/no.wmf': dibuja('y'),
    },
  });
  const marca = '<b>[ecuación de MathType 2: va aparte, como imagen]</b>';
  expect(bloques[0]).toMatchObject({ html: `<p><span class="torv-tex" data-latex="x">x</span>${marca}</p>` });
  expect(bloques[1]).toMatchObject({ mime: 'image/svg+xml', ancho: 40, alto: 20, mathtype: true, numero: 2 });
  expect(cuenta).toMatchObject({ mathtype: 2, mathtypeFormulas: 1, imagenes: 0 });
  expect(problemas).toEqual([expect.stringMatching(/^ecuación de MathType 2: no cuadra con su dibujo: /)]);
});

test('hostile or broken documents are refused in words', async () => {
  const roto = (xml: string) =>
    DocxLector.lee({ nombres: [], tamano: () => 0, lee: async () => undefined, texto: async () => xml });
  const enorme = { nombres: [], tamano: () => 1e8, lee: async () => undefined, texto: async () => '' };
  await expect(DocxLector.lee(enorme)).rejects.toThrow('ocupa 95 MB');
  await expect(roto('<!DocType x><a/>')).rejects.toThrow('DOCTYPE');
  await expect(roto('<otra/>')).rejects.toThrow('no tiene texto');
  await expect(roto('<w:p>'.repeat(40_000))).rejects.toThrow('anidados demasiado hondo');
});

const DATOS = join(createRequire(import.meta.url).resolve('mammoth/package.json'), '../test/test-data');

test.each([
  ['strict-format', '<p>Test</p>', ''],
  ['simple-list', '<ul><li>Apple</li><li>Banana</li></ul>', ''],
  ['tables', '<td><p>Top left</p></td>', ''],
  ['text-box', '', 'cuadros de texto'],
  ['footnotes', 'Ouch', 'notas al pie'],
  ['utf8-bom', 'This XML has a byte order mark.', ''],
])('a real document: %s', async (nombre, html, aviso) => {
  const { bloques, avisos } = await DocxLector.lee(ZipLector.abre(readFileSync(join(DATOS, `${nombre}.docx`))));
  expect(bloques.map((b) => (b.tipo === 'html' ? b.html : '')).join('')).toContain(html);
  expect(avisos.join()).toBe(aviso);
});

test('a hundred pages with three hundred formulas', async () => {
  const pagina = p(t('Palabras de un ejercicio cualquiera. '.repeat(8))).repeat(10);
  const parrafo = p(t('Sea ') + mate('x=5') + t(' y resuelve.'));
  const { cuenta } = await lee({ cuerpo: (pagina + parrafo.repeat(3)).repeat(100) });
  expect(cuenta).toMatchObject({ parrafos: 1300, ecuaciones: 300 });
});
