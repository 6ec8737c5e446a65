/*
 * Checks reading and writing of spreadsheet files, mostly by going there and back: cells are
 * written, read again and compared with what went in. One group covers workbooks, including
 * damaged ones, and the other plain separated text. A cell is a tuple of kind, value, text as
 * shown and formula, with null for a blank cell or an unused place in the tuple. The workbook in
 * `muestras` must exist on disk, since the first group reads it while the tests are being
 * collected.
 */
import { readFileSync } from 'node:fs';
import * as lib from '@e965/xlsx';
import { describe, expect, it } from 'vitest';
import { revisaEntero } from './entero';
import { aCsv, escribeXlsx } from './escribe';
import { textoConFormato } from './formato';
import { leeArchivo } from './lee';
import type { CeldaCal, HojaCal, Libro } from './tipos';

/**
 * The cells as a reader would see them. Formats are looked up by row and column counted from zero,
 * so '0,0' is A1.
 */
const textos = ({ celdas, fmt }: HojaCal): string[][] =>
  celdas.map((fila, r) => fila.map((celda, c) => textoConFormato(celda, fmt?.[`${r},${c}`])));

/**
 * Strings are encoded as UTF-8, while bytes pass untouched so that other encodings can be tried.
 * The default name has a folder and an ending because the sheet takes its name from what lies
 * between them.
 */
const csv = (texto: string | Uint8Array, nombre = 'datos/Medidas.csv'): Libro =>
  leeArchivo(lib, typeof texto === 'string' ? new TextEncoder().encode(texto) : texto, nombre);

describe('spreadsheet files', () => {
  // Written by another program: a merged title, dates, hours, percentages, thousands, formulas without results.
  const notas = leeArchivo(lib, readFileSync(`${import.meta.dirname}/muestras/notas.xlsx`), 'notas.xlsx');

  it('show what they showed', () => {
    // Rows are not padded to a common width: the title row has one cell. Formulas stored without a
    // result show their own text.
    expect(textos(notas.hojas[0]!)).toEqual([
      ['Título unido'],
      ['Fecha', 'Alumno', 'Nota', '%', 'Miles', 'Hora', 'F', 'Cient', 'Logico', 'Err'],
      ['2024-03-12', 'Ana', '7,5', '25,6%', '1.234.567,89', '08:30', '=C3*2', '1,23E-04', 'VERDADERO'],
      [
        '2024-12-03 14:05',
        'Ñu "x"',
        '0,333333333333',
        '150,0%',
        '-1.234,00',
        '23:59',
        '=SUM(C3:C4)',
        '6,02E+23',
        'FALSO',
      ],
      ['2024-01-02 03:04:05', '12,50 €', '=STDEV(C3:C4)', '=1/0', '1.234', '50%', '672:00', '1234,50'],
    ]);
    expect(notas.hojas[1]).toMatchObject({ nombre: 'Hoja 2', nfil: 5, ncol: 3 });
    expect(notas.avisos).toEqual([]);
  });

  // The content decides here, not the ending of the name. Comparing the value at index 1 shows
  // that '7,5' became the number 7.5 and did not stay text.
  it('called .xls that hold a web page or plain text keep their numbers', () => {
    const pagina =
      '<html><table><tr><th>Nombre</th><th>Nota</th></tr><tr><td>Ana</td><td>7,5</td></tr><tr><td>Leo</td><td>12,25</td></tr></table></html>';
    for (const texto of [pagina, 'Nombre\tNota\r\nAna\t7,5\r\nLeo\t12,25\r\n']) {
      const [hoja] = csv(texto, 'notas.xls').hojas;
      expect(hoja!.celdas.map((fila) => fila.map((c) => c?.[1]))).toEqual([
        ['Nombre', 'Nota'],
        ['Ana', 7.5],
        ['Leo', 12.25],
      ]);
    }
  });

  // The library writes the file itself, so this tests reading apart from `escribeXlsx`. The null
  // leaves A2 blank, which shows as an empty text.
  it.each(['xlsx', 'xls', 'ods'] as const)('are read as .%s', (bookType) => {
    const libro = lib.utils.book_new();
    lib.utils.book_append_sheet(
      libro,
      lib.utils.aoa_to_sheet([
        ['año', 1234.5, true],
        [null, 3],
      ]),
      'Ñandú',
    );
    const bytes = new Uint8Array(lib.write(libro, { type: 'array', bookType }));
    const [hoja] = leeArchivo(lib, bytes, `x.${bookType}`).hojas;
    expect([hoja!.nombre, textos(hoja!)]).toEqual([
      'Ñandú',
      [
        ['año', '1234,5', 'VERDADERO'],
        ['', '3'],
      ],
    ]);
  });

  it('are refused in words', () => {
    // The size is refused by its count of bytes: 16 times 1,048,576 zeros are enough. The last
    // case starts like a ZIP file and then breaks off; any error will do there.
    expect(() => csv('x', 'carta.docx')).toThrow('«carta.docx» no es una hoja de cálculo');
    expect(() => csv(new Uint8Array(16 * 1_048_576), 'x.xlsx')).toThrow('El archivo pesa 16 MB: el máximo es 15 MB.');
    expect(() => leeArchivo(lib, new Uint8Array([0x50, 0x4b, 3, 4, 9, 9, 9]), 'roto.xlsx')).toThrow();
  });

  it('that are damaged or protected are refused at once, and whole ones are not', async () => {
    const notas = new Uint8Array(readFileSync(`${import.meta.dirname}/muestras/notas.xlsx`));
    // Each case damages its own copy, so the bytes of one do not reach the next.
    const con = (cambia: (b: Uint8Array) => void): Uint8Array => {
      const copia = notas.slice();
      cambia(copia);
      return copia;
    };
    // This decoding gives one character for each byte, so a position in the text is also a
    // position in the bytes. UTF-8 would shift them.
    const texto = new TextDecoder('latin1').decode(notas);
    // A ZIP file names each entry twice: before its data and again in the directory at the end.
    // The first and last finds are those two places.
    const hoja = texto.indexOf('xl/worksheets/sheet1.xml');
    const enDirectorio = texto.lastIndexOf('xl/worksheets/sheet1.xml');
    // Null marks bytes that must pass. The damaged ones are a file cut short, 30 bytes overwritten
    // in a sheet's entry, and one letter changed in the directory so that the two names differ.
    // The protected one is the start of an OLE file followed by a stream name in UTF-16.
    const casos: [Uint8Array, RegExp | null][] = [
      [notas, null],
      [new TextEncoder().encode('a;b\n1;2'), null],
      [new Uint8Array(0), /está vacío/],
      [notas.slice(0, 238), /está dañado/],
      [con((b) => b.fill(0xff, hoja + 60, hoja + 90)), /está dañado/],
      [con((b) => void (b[enDirectorio + 3] = 0x58)), /está dañado/],
      [
        new Uint8Array([0xd0, 0xcf, 0x11, 0xe0, ...[...'EncryptedPackage'].flatMap((c) => [c.charCodeAt(0), 0])]),
        /tiene contraseña/,
      ],
    ];
    for (const [bytes, mal] of casos) {
      // The second argument names the case when it fails. The check is asynchronous, so without
      // the await below a failure could go unnoticed.
      const revisa = expect(revisaEntero(bytes, 'a.xlsx'), String(mal));
      await (mal ? revisa.rejects.toThrow(mal) : revisa.resolves.not.toThrow());
    }
    // The ZIP signature must win over reading as text: the tabs would otherwise pass for a row of
    // blank fields.
    for (const resto of ['\t\t\t', ' nada que leer']) {
      const roto = new TextEncoder().encode(`PK\u0003\u0004${resto}`);
      expect(() => leeArchivo(lib, roto, 'roto.xlsx')).toThrow(/está dañado/);
    }
  });

  it('may have empty sheets', () => {
    const vacia: HojaCal = { nombre: 'Vacía', nfil: 0, ncol: 0, celdas: [] };
    const bytes = new Uint8Array(escribeXlsx(lib, { hojas: [vacia, { ...vacia, nombre: 'Otra' }] }));
    expect(leeArchivo(lib, bytes, 'x.xlsx').hojas.map((h) => h.nombre)).toEqual(['Vacía', 'Otra']);
  });

  it('are written so that what they hold comes back', () => {
    // The text '=1+1' must come back as text, not as a formula, and blanks must keep their places
    // between cells.
    const celdas: (CeldaCal | null)[][] = [
      [
        ['n', 0.5],
        ['d', '2024-03-12T00:00:00.000Z'],
        ['s', '=1+1'],
        ['b', false],
      ],
      [['n', 1, null, 'A1*2'], null, ['e', '#DIV/0!', null, '1/0'], ['e', '#CIRC!', null, 'D2']],
    ];
    const hoja: HojaCal = {
      nombre: 'Uno',
      nfil: 2,
      ncol: 4,
      celdas,
      fmt: { '0,0': { nf: 'pct', d: 1 } },
      anchos: { 1: 150 },
    };
    const bytes = new Uint8Array(escribeXlsx(lib, { hojas: [hoja] }));
    const [vuelta] = leeArchivo(lib, bytes, 'x.xlsx').hojas;
    expect(vuelta!.fmt).toEqual({ '0,0': { nf: 'pct', d: 1 } });
    // All cells return unchanged but the last: the circular error is not kept as a result, so D2
    // comes back as a formula without one.
    expect(vuelta!.celdas).toEqual([celdas[0], [...celdas[1]!.slice(0, 3), ['f', null, null, 'D2']]]);
  });

  it('hold typed percentages as numbers that show as such', () => {
    const celdas: CeldaCal[][] = [[['n', 0.035, '3,5 %']]];
    const hoja: HojaCal = { nombre: 'x', nfil: 1, ncol: 1, celdas };
    // `cellNF` makes the library keep the number format in `z`, which is what is compared here.
    const { Sheets } = lib.read(escribeXlsx(lib, { hojas: [hoja] }), { cellNF: true });
    expect(Sheets.x!.A1).toMatchObject({ v: 0.035, z: '0.0%' });
    expect(aCsv(hoja)).toBe('3,5 %\r\n');
    // The typed text survives the whole way: '3,5 %' is read as 0.035 and keeps its writing.
    expect(csv('a;b\r\n3,5 %;2\r\n').hojas[0]!.celdas[1]![0]).toEqual(celdas[0]![0]);
  });

  it('hold the dates that formulas give as dates, and plain results as numbers', () => {
    // Both cells hold the same day number. Only the first has a date as its shown text, and that
    // alone decides between a date format and a plain number, in the workbook and in the CSV.
    const celdas: CeldaCal[][] = [
      [
        ['n', 46_082, '2026-03-01', 'DATE(2026,3,1)'],
        ['n', 46_082, null, 'A1'],
      ],
    ];
    const hoja: HojaCal = { nombre: 'x', nfil: 1, ncol: 2, celdas };
    const { Sheets } = lib.read(escribeXlsx(lib, { hojas: [hoja] }), { cellNF: true });
    expect([Sheets.x!.A1, Sheets.x!.B1]).toMatchObject([
      { v: 46_082, z: 'dd/mm/yyyy', f: 'DATE(2026,3,1)' },
      { v: 46_082, z: 'General', f: 'A1' },
    ]);
    expect(aCsv(hoja)).toBe('2026-03-01;46082\r\n');
  });
});

describe('texts of records', () => {
  it('become one sheet, called like the file, whose numbers show as they were written', () => {
    const { hojas, avisos } = csv('t;y;código\r\n0,50;1.234,5;08001\r\n1;-3;x\r\n');
    // The third place is filled only when the plain number would look different: '0,50' keeps its
    // text, while '1' needs none. The leading zero makes 08001 a code, so it stays text.
    expect(hojas).toEqual([
      {
        nombre: 'Medidas',
        nfil: 3,
        ncol: 3,
        celdas: [
          [
            ['s', 't'],
            ['s', 'y'],
            ['s', 'código'],
          ],
          [
            ['n', 0.5, '0,50'],
            ['n', 1234.5, '1.234,5'],
            ['s', '08001'],
          ],
          [
            ['n', 1],
            ['n', -3],
            ['s', 'x'],
          ],
        ],
      },
    ]);
    expect(avisos).toEqual([]);
  });

  it('tell of numbers that read two ways', () => {
    // Nothing else in the text tells whether the dot parts thousands or decimals, so both values
    // stay texts and one notice counts them.
    const { hojas, avisos } = csv('1.250;3.500');
    expect(hojas[0]!.celdas[0]![0]).toEqual(['s', '1.250']);
    expect(avisos).toEqual([expect.stringContaining('2 valores (como A1 = «1.250») se pueden leer de dos maneras')]);
  });

  // The first bytes are not valid UTF-8, and the next two cases begin with a byte order mark that
  // must not end up in the cell. The last starts with a tag but is still split at the semicolon.
  it.each([
    ['Windows', Uint8Array.of(0xf1, 0x75), 'ñu'],
    ['UTF-16', Uint8Array.of(0xff, 0xfe, 0xf1, 0, 0x75, 0), 'ñu'],
    ['UTF-8 with its mark', Uint8Array.of(0xef, 0xbb, 0xbf, 0xc3, 0xb1, 0x75), 'ñu'],
    ['text that looks like a page', new TextEncoder().encode('<b>;TABLE'), '<b>'],
  ])('are understood: %s', (_, bytes, texto) => {
    expect(csv(bytes).hojas[0]!.celdas[0]![0]).toEqual(['s', texto]);
  });

  it('are written the Spanish way, and no program runs them', () => {
    const fila: (CeldaCal | null)[] = [
      ['s', '=1+1'],
      ['s', '-3', null, 'A1'],
      ['n', -3],
      ['n', 2.5],
      null,
      ['b', true],
      ['s', 'a;"b"'],
      ['d', '2024-03-12T00:00:00.000Z'],
    ];
    // Texts that begin with = or - get an apostrophe, while the number -3 does not. Null gives an
    // empty field, inner quotes are doubled, a date at midnight loses its time and a row without
    // cells still ends its line.
    expect(aCsv({ nombre: 'x', nfil: 2, ncol: 8, celdas: [fila, []] })).toBe(
      `'=1+1;'-3;-3;2,5;;VERDADERO;"a;""b""";2024-03-12\r\n\r\n`,
    );
  });
});
