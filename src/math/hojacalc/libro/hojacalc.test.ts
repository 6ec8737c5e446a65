import { describe, expect, it } from 'vitest';
import { convenioCsv, esCodigo, numeroCsv, registrosCsv, separadorCsv } from './csv';
import { numeroConFormato } from './formato';
import { colLetras, colNum } from './notacion';
import { bloqueDe, leeRango, leeRangos, rangoTxt } from './rangos';
import { sugiere } from './sugiere';
import { textoCelda } from './texto';
import type { CeldaCal, HojaCal } from './tipos';
import { valida } from './valida';
import { valores } from './valores';
import { vista } from './vista';

const hoja = (celdas: (CeldaCal | null)[][], nombre = 'Hoja1'): HojaCal => ({
  nombre,
  nfil: celdas.length,
  ncol: Math.max(0, ...celdas.map((f) => f.length)),
  celdas,
});

describe('ranges', () => {
  it.each([
    ['b2:a9', 'A2:B9'],
    ['$B$2', 'B2'],
    ['Hoja1!A1:C5', 'Hoja1!A1:C5'],
    ["'It''s'!A1", "It's!A1"],
    ['Precio US$!$B$2', 'Precio US$!B2'],
    ["' Datos'!A1", "' Datos'!A1"],
    ["'Ventas, enero'!B2:B9", "'Ventas, enero'!B2:B9"],
    ['B', 'B:B'],
    ['Hoja1!b:d', 'Hoja1!B:D'],
  ])('%s reads as %s', (escrito, limpio) => {
    expect(rangoTxt(leeRango(escrito))).toBe(limpio);
    expect(leeRango(limpio)).toEqual(leeRango(escrito));
  });

  it.each([
    ['', 'Falta el rango (por ejemplo B2:B20).'],
    ['B0', 'Las filas empiezan en 1: «B0».'],
    ['B2 : B5', '«B2 : B5» no es un rango: se escribe B2:B20, B2, B:B o Hoja1!A1:C5.'],
    ['A1:B', '«A1:B» no es un rango: se escribe B2:B20, B2, B:B o Hoja1!A1:C5.'],
  ])('refuses «%s»', (escrito, motivo) => {
    expect(() => leeRango(escrito)).toThrow(motivo);
  });

  it('counts columns as spreadsheets do', () => {
    expect([0, 25, 26, 701, 702].map(colLetras)).toEqual(['A', 'Z', 'AA', 'ZZ', 'AAA']);
    expect(['a', 'Z', 'aa', 'ZZ', 'AAA'].map(colNum)).toEqual([0, 25, 26, 701, 702]);
  });

  it('reads lists, also with sheets whose names hold a comma', () => {
    const lista = "A1:A5; 'Ventas, a B2'!B1:B5, Hoja2!C:C";
    expect(leeRangos(lista).map(rangoTxt)).toEqual(['A1:A5', "'Ventas, a B2'!B1:B5", 'Hoja2!C:C']);
    expect(() => leeRangos(' , ;')).toThrow('Falta el rango');
    expect(() => leeRangos('A1, 5')).toThrow('«A1, 5» no es un rango');
  });

  it('joins ranges that share their rows or their columns', () => {
    const h = hoja([0, 1, 2, 3].map((r) => [0, 1, 2].map((c): CeldaCal => ['n', 10 * r + c])));
    const numeros = (texto: string) => bloqueDe(h, leeRangos(texto))?.celdas.map((f) => f.map((c) => c?.[1]));
    expect(numeros('C1:C2, A1:A2')).toEqual([
      [0, 2],
      [10, 12],
    ]);
    expect(numeros('A1:B1, A4:B4')).toEqual([
      [0, 1],
      [30, 31],
    ]);
    expect(numeros('A1:A2, B2:B3')).toBeUndefined();
    expect(numeros('B:B')).toHaveLength(4);
  });
});

describe('what a cell shows', () => {
  it.each<[CeldaCal, string]>([
    [['n', 0.1 + 0.2], '0,3'],
    [['n', 1.5e21], '1,5e+21'],
    [['n', 1234, '1.234'], '1.234'],
    [['b', true], 'VERDADERO'],
    [['e', '#DIV/0!', null, '1/0'], '#¡DIV/0!'],
    [['d', '2024-03-12T00:00:00.000Z'], '2024-03-12'],
    [['f', null, null, 'FOO(1)'], '=FOO(1)'],
  ])('%j is %s', (celda, texto) => {
    expect(textoCelda(celda)).toBe(texto);
  });

  it.each([
    [1234.5, 'num', 2, '1234,50'],
    [1234.5, 'mil', 2, '1.234,50'],
    [1234567, 'mil', 0, '1.234.567'],
    [0.256, 'pct', 1, '25,6%'],
    [1234.5, 'cien', 2, '1,23E+03'],
    [123_456, 'cien', 0, '1E+05'],
    [0.125, 'num', 2, '0,13'],
    [-0.125, 'num', 2, '-0,13'],
    [-0.001, 'num', 2, '0,00'],
    [2e21, 'mil', 1, '2.000.000.000.000.000.000.000,0'],
  ] as const)('%d as %s with %d decimals is %s', (n, nf, d, texto) => {
    expect(numeroConFormato(n, { nf, d })).toBe(texto);
  });

  it('takes the first rows and columns for exports, as the grid shows them', () => {
    const conFormato = { ...hoja([[['n', 0.21]]]), fmt: { '0,0': { nf: 'pct' } } } as const;
    expect(vista(conFormato).filas).toEqual([['21,00%']]);
    const { nf, nc, recortada } = vista(hoja(Array.from({ length: 100 }, () => Array(20).fill(['n', 1]))));
    expect([nf, nc, recortada]).toEqual([40, 12, true]);
  });

  it.each([
    ['Velocidad (m/s)', 'Velocidad', 'm/s'],
    ['Año [s]', 'Ano', 's'],
    ['tiempo', 'tiempo', ''],
    ['2024', '', ''],
  ])('proposes names: %s', (encabezado, nombre, unidad) => {
    expect(sugiere(encabezado)).toEqual({ nombre, unidad });
  });
});

describe('a workbook from outside', () => {
  it('is cleaned, and never refused', () => {
    const celdas = [
      [['n', 'abc'], ['n', '2'], ['n', null], ['x', 1], 5, ['f', 7, null, 'A1'], ['n', null, null, 'A1*2'], ['b', 1]],
      'nada',
    ];
    const { hojas } = valida({
      hojas: [
        {
          nombre: 'a'.repeat(100),
          celdas,
          anchos: { 0: 5, 1: 1000, x: 50 },
          altos: { 15000: 30 },
          nombresCol: { 0: { n: ' t ', c: '#ABCDEF', f: 'red' }, 1: { n: ' ' } },
          fmt: { '007,01': { d: 12.6 }, '1,1': { nf: 'xx' }, '99999,1': { b: 1 } },
        },
        null,
      ],
    });
    expect(hojas[0]).toEqual({
      nombre: 'a'.repeat(80),
      nfil: 2,
      ncol: 8,
      celdas: [[null, ['n', 2], null, null, null, ['f', null, null, 'A1'], ['f', null, null, 'A1*2'], ['b', true]], []],
      anchos: { 0: 24, 1: 800 },
      altos: { 15000: 30 },
      nombresCol: { 0: { n: 't', c: '#abcdef' } },
      fmt: { '7,1': { d: 10 } },
    });
    expect(hojas[1]).toEqual({ nombre: 'Hoja', nfil: 0, ncol: 0, celdas: [] });
    expect([valida(null), valida({ hojas: 3 })]).toEqual([{ hojas: [] }, { hojas: [] }]);
  });
});

describe('numbers in texts', () => {
  it.each([
    ['1.234,5', ',', 1234.5],
    ['0,049', ',', 0.049],
    ['0.125', ',', null],
    ['2e-3', ',', 0.002],
    ['−3,5', ',', -3.5],
    ['1,234.5', ',', null],
    [',5', ',', null],
    [' 1\u00a0250,5 ', ',', 1250.5],
    ['10\n20', ',', null],
    ['10 20', ',', null],
    ['1,234.5', '.', 1234.5],
    ['1.250', '.', 1.25],
    ['1.250', ',', 1250],
    ['1e400', '.', null],
  ] as const)('«%s» with «%s» is %s', (texto, decimal, n) => {
    expect(numeroCsv(texto, decimal)).toBe(n);
  });

  it('leaves alone what reads two ways, and what is a code', () => {
    expect([numeroCsv('1.250', ',', true), numeroCsv('1,250', '.', true), numeroCsv('0,049', ',', true)]).toEqual([
      null,
      null,
      0.049,
    ]);
    expect(['08001', '1234567890123456789', '0', '0,5', '12'].map(esCodigo)).toEqual([true, true, false, false, false]);
  });

  it('splits records with quotes, line breaks and quotes that are none', () => {
    expect(registrosCsv('a;"b;\r\n""c""";d\r\n1;;"x"y\n"sin cerrar;2', ';')).toEqual([
      ['a', 'b;\r\n"c"', 'd'],
      ['1', '', '"x"y'],
      ['"sin cerrar', '2'],
    ]);
  });

  it.each([
    ['a;b;c\n1,5;2,5;3', ';', { decimal: ',', seguro: true, mezcla: false }],
    ['1.5;2.25;1,234.5', ';', { decimal: '.', seguro: true, mezcla: false }],
    ['1.250;3.500', ';', { decimal: ',', seguro: false, mezcla: false }],
    ['1.250,3.500', ',', { decimal: '.', seguro: false, mezcla: false }],
    ['0,049;1.250', ';', { decimal: ',', seguro: true, mezcla: false }],
    ['2,5;1.5', ';', { decimal: ',', seguro: false, mezcla: true }],
    ['1.234.567\tx', '\t', { decimal: ',', seguro: true, mezcla: false }],
  ])('finds the separator and the decimal mark of %j', (texto, sep, convenio) => {
    expect(separadorCsv(texto)).toBe(sep);
    expect(convenioCsv(registrosCsv(texto, sep), sep)).toEqual(convenio);
  });
});

describe('the numbers of a linked range', () => {
  const datos = hoja([
    [
      ['s', 't (s)'],
      ['n', 1],
    ],
    [
      ['n', 0],
      ['s', '12,5'],
    ],
    [
      ['n', 1.5, null, 'A2+1.5'],
      ['s', '1.250'],
    ],
    [null, null],
  ]);
  const lee = (texto: string) => valores({ hojas: [datos] }, leeRango(texto));

  it('come in the shape of the range, without the heading of a whole column', () => {
    expect(lee('A:A')).toEqual({
      forma: 'columna',
      nfil: 2,
      ncol: 1,
      valores: [0, 1.5],
      encabezado: ['t (s)'],
      rango: 'A2:A3',
    });
    expect(lee('Hoja1!B1:B2')).toMatchObject({ valores: [1, 12.5], rango: 'Hoja1!B1:B2' });
    expect(lee('A2').forma).toBe('escalar');
  });

  it.each([
    ['A1:A2', 'A1 dice «t (s)»: no es un número.'],
    ['Hoja1!A2:A4', 'Hoja1!A4 está vacía: en un rango enlazado no puede haber huecos'],
    ['B3', 'se puede leer de dos maneras'],
    ['C:C', 'La columna C de «Hoja1» está vacía.'],
    ['hoja1!A2', 'El libro no tiene ninguna hoja llamada «hoja1».'],
    ['A1:Z20000', 'El rango tiene 520000 celdas: demasiadas'],
  ])('say in words why there are none: %s', (rango, motivo) => {
    expect(() => lee(rango)).toThrow(motivo);
  });
});
