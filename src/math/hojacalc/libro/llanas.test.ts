/*
 * Checks that an .xlsx file read by its parts gives the same workbook as the library reading it
 * alone. The workbooks are built in memory from a seeded generator that scatters plain cells among
 * formulas, dates, errors and styled values, so a seed that fails can be run again. One test
 * compares both ways of reading over many seeds and then sends the result through validation and
 * packing. The other looks at the bytes left for the library.
 */
import * as lib from '@e965/xlsx';
import { strToU8, zipSync } from 'fflate';
import { expect, test } from 'vitest';
import { mulberry32 } from '../../../core/numerico/azar';
import { revisaEntero } from './entero';
import { leeArchivo } from './lee';
import { leeLlanas } from './llanas';
import { arma, armazon, recibe, trocea } from './mensajes';
import { valida } from './valida';

/**
 * Cells point to these by their position. The first has to stay plain, since the last test expects
 * cells with text 0 to be taken out; those with runs, escapes or `_x` are left to the library by
 * `comunesDe`.
 */
const COMUNES = [
  '<t>Ñandú</t>',
  '<t xml:space="preserve"> con blancos </t>',
  '<t>a &amp; b</t>',
  '<r><t>con </t></r><r><rPr><b/></rPr><t>letra</t></r>',
  '<t/>',
  '<t></t>',
  '<t>_x0041_</t>',
  '<t>dos\nlíneas</t>',
];

/** By style: general, two decimals, a day, thousands, a code of its own in euros, one with three decimals, a percentage. */
const FORMATOS = [0, 2, 14, 4, 164, 165, 10];

/** What stands in a cell, after its place: with its style, or without. */
const CELDAS = [
  '><v>7.5</v></c>',
  '><v>-1.2E-7</v></c>',
  ' t="n"><v>12</v></c>',
  '><v>1e999</v></c>',
  '/>',
  ...FORMATOS.flatMap((_, s) => [
    ` s="${s}"><v>45000.25</v></c>`,
    ` s="${s}"><v>3</v></c>`,
    ` s="${s}" t="s"><v>0</v></c>`,
  ]),
  ' s="99"><v>1</v></c>',
  ...COMUNES.map((_, i) => ` t="s"><v>${i}</v></c>`),
  " t='s'><v>0</v></c>",
  ' t="str"><v>llano</v></c>',
  ' t="str"><v>3 &lt; 4</v></c>',
  ' t="str"><v></v></c>',
  ' t="inlineStr"><is><t>dentro</t></is></c>',
  ' t="b"><v>1</v></c>',
  ' t="e"><v>#DIV/0!</v></c>',
  ' t="d"><v>2024-03-12T00:00:00Z</v></c>',
  '><f>1+1</f><v>2</v></c>',
  ' t="str"><f>"a"</f><v>a</v></c>',
  '><f>SUM(A1:A2)</f></c>',
  '><f t="shared" ref="A1:A9" si="0">I$40*2</f><v>4</v></c>',
  '><f t="shared" si="0"/><v>6</v></c>',
];

const ESPACIOS: Readonly<Record<string, string>> = {
  Types: 'http://schemas.openxmlformats.org/package/2006/content-types',
};

const xml = (raiz: string, dentro: string): Uint8Array =>
  strToU8(
    `<?xml version="1.0"?><${raiz} xmlns="${ESPACIOS[raiz] ?? 'http://schemas.openxmlformats.org/spreadsheetml/2006/main'}">${dentro}</${raiz}>`,
  );

/** A workbook with such cells anywhere, some of whose plain ones have a link. */
function archivo(azar: () => number): Uint8Array {
  const hoja = (): Uint8Array => {
    const filas = Array.from({ length: 30 }, (_, r) => {
      // About one cell in five is missing, and below one row in ten, so a cell can be put back in
      // its place only by its reference, not by counting.
      const celdas = [...'ABCDEFGH'].map((c) =>
        azar() < 0.2 ? '' : `<c r="${c}${r + 1}"${CELDAS[Math.floor(azar() * CELDAS.length)]}`,
      );
      return azar() < 0.1 ? '' : `<row r="${r + 1}" spans="1:8">${celdas.join('')}</row>`;
    });
    // The link covers places whose plain cells are taken out before the library reads the sheet;
    // in `junta` the cell taken out wins over whatever the library has there.
    const lazos = '<hyperlinks><hyperlink ref="A1:B4" location="Dos!A1"/></hyperlinks>';
    return xml(
      'worksheet',
      `<sheetData>${filas.join('')}</sheetData><mergeCells><mergeCell ref="A1:B1"/></mergeCells>${lazos}`,
    );
  };
  const tipo = 'application/vnd.openxmlformats-officedocument.spreadsheetml';
  const parte = (nombre: string, que: string): string =>
    `<Override PartName="/xl/${nombre}.xml" ContentType="${tipo}.${que}+xml"/>`;
  // The targets below come in both forms that `hojasDe` resolves: `/xl/worksheets/uno.xml` only
  // loses its slash, and `worksheets/dos.xml` gets `xl/` in front.
  const rel = (id: number, que: string, a: string): string =>
    `<Relationship Id="r${id}" Type="http://schemas.openxmlformats.org/officeDocument/2006/relationships/${que}" Target="${a}"/>`;
  return zipSync({
    '[Content_Types].xml': xml(
      'Types',
      `<Default Extension="xml" ContentType="application/xml"/>${[
        parte('workbook', 'sheet.main'),
        parte('worksheets/uno', 'worksheet'),
        parte('worksheets/dos', 'worksheet'),
        parte('styles', 'styles'),
        parte('sharedStrings', 'sharedStrings'),
      ].join('')}`,
    ),
    '_rels/.rels': xml('Relationships', rel(1, 'officeDocument', 'xl/workbook.xml')),
    // their order in the workbook is not that of the files
    'xl/workbook.xml': xml(
      'workbook',
      '<sheets><sheet name="Uno" sheetId="2" r:id="r2"/><sheet name="Dos" sheetId="1" r:id="r1"/></sheets>',
    ),
    'xl/_rels/workbook.xml.rels': xml(
      'Relationships',
      [
        rel(1, 'worksheet', 'worksheets/dos.xml'),
        rel(2, 'worksheet', '/xl/worksheets/uno.xml'),
        rel(3, 'styles', 'styles.xml'),
        rel(4, 'sharedStrings', 'sharedStrings.xml'),
      ].join(''),
    ),
    'xl/styles.xml': xml(
      'styleSheet',
      `<numFmts><numFmt numFmtId="164" formatCode="0.00 &quot;€&quot;"/><numFmt numFmtId="165" formatCode="0.000"/></numFmts><cellXfs>${FORMATOS.map((n) => `<xf numFmtId="${n}"/>`).join('')}</cellXfs>`,
    ),
    'xl/sharedStrings.xml': xml('sst', COMUNES.map((t) => `<si>${t}</si>`).join('')),
    'xl/worksheets/uno.xml': hoja(),
    'xl/worksheets/dos.xml': hoja(),
  });
}

test('a file read by its parts is the same as one that the library reads alone, clean, and the same after its way', async () => {
  for (let semilla = 1; semilla <= 40; semilla++) {
    const bytes = archivo(mulberry32(semilla));
    const partes = await revisaEntero(bytes, 'x.xlsx');
    const leido = leeArchivo(lib, bytes, 'x.xlsx', partes);
    // Without parts the library gets the whole file, which makes this the result to match. The
    // seed is the message, to tell which workbook differs.
    expect(leido, `${semilla}`).toEqual(leeArchivo(lib, bytes, 'x.xlsx'));
    const { hojas } = leido;
    expect(hojas.map((h) => [h.nombre, h.ncol])).toEqual([
      ['Uno', 8],
      ['Dos', 8],
    ]);
    // `valida` gets a clone, so nothing it does can reach `leido`, which is compared again below.
    expect(valida(structuredClone(leido))).toEqual({ hojas });
    // The way from worker to page: the frame without rows, the rows packed, unpacked and put back
    // by sheet number. Thirty rows of up to eight cells count 270 at most, far below the 20,000 of
    // a part, so each sheet travels in one.
    expect(arma(armazon(leido), [...trocea(1, leido)].map(recibe))).toEqual(leido);
  }
});

test('the library gets only what is not plain', async () => {
  const partes = await revisaEntero(archivo(mulberry32(7)), 'x.xlsx');
  let quedan = '';
  leeLlanas(lib, partes!, (bytes) => {
    // In latin1 each byte gives one character, so the archive can be searched as text although it
    // is not all text.
    quedan = new TextDecoder('latin1').decode(bytes);
    return lib.read(bytes, { type: 'array', dense: true });
  });
  // A formula stands where `saca` wants `><v>`, so its cell stays. This also shows that the sheets
  // can be read in the archive, without which the next check would prove nothing.
  expect(quedan).toContain('<f>1+1</f>');
  expect(quedan).not.toMatch(/<c r="\w+"><v>7.5|<c r="\w+" t="s"><v>0</);
});
