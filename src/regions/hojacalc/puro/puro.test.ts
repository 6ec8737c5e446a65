import { describe, expect, it } from 'vitest';
import type { CeldaCal, HojaCal } from '../../../math/hojacalc/libro/tipos';
import { textoQueCabe } from '../cabe';
import { autosuma } from './autosuma';
import { celdaDe, conCeldas, hojaVacia, leePegado, numeroSuelto } from './celdas';
import { dudaDeMiles, dudaDeNombre, dudaDeTexto } from './dudas';
import { enlaceTras, enlaceTrasHoja, listaTras, propuesta } from './enlaces';
import { cadaCelda, conFormato } from './formatos';
import { CW, conAnchos, conMedida, geometria, HEAD, RH, RW } from './geometria';
import { filasDeResumen, ordena, pareceEncabezado, regionActual } from './ordena';
import { rellena } from './rellena';
import { resumen } from './resumen';
import { cicloDolar, saltoCtrl } from './teclas';

type Crudo = number | string | boolean | null;

/** A sheet from what its user types. */
function hoja(filas: Crudo[][]): HojaCal {
  const celdas = filas.map((fila) =>
    fila.map((v): CeldaCal | null => {
      if (v === null) return null;
      if (typeof v === 'number') return ['n', v];
      if (typeof v === 'boolean') return ['b', v];
      return v.startsWith('#') ? ['e', v] : v.startsWith('=') ? ['n', 0, null, v.slice(1)] : ['s', v];
    }),
  );
  return { nombre: 'Hoja1', nfil: celdas.length, ncol: Math.max(0, ...celdas.map((f) => f.length)), celdas };
}

const en = (texto: string) => {
  const [, c = 'A', r = '1'] = /^([A-Z])(\d+)$/.exec(texto)!;
  return { c: c.charCodeAt(0) - 65, r: Number(r) - 1 };
};
const rect = (texto: string) => {
  const [a, b = a] = texto.split(':').map(en) as [ReturnType<typeof en>, ReturnType<typeof en>?];
  return { r0: a.r, c0: a.c, r1: b.r, c1: b.c };
};
const muestra = (celda: CeldaCal | null): Crudo =>
  celda?.[3] === undefined ? ((celda?.[1] as Crudo) ?? null) : `=${celda[3]}`;

describe('typed and pasted texts', () => {
  it.each([
    ['0,049', 0.049],
    ['1.234,5', 1234.5],
    ['1,234.5', 1234.5],
    ['1,234', 1.234],
    ['1.234', 1.234],
    ['1.234.567', 1_234_567],
    ['12 345,6', 12_345.6],
    [',5', null],
    ['1.2.3', null],
    ['1e400', null],
  ])('«%s» by hand is %s', (texto, n) => {
    expect(numeroSuelto(texto)).toBe(n);
  });

  it.each<[string, CeldaCal | null]>([
    ['  ', null],
    ['=2*a1+3', ['f', null, null, '2*A1+3']],
    ['=SUMA(A1;', ['f', null, null, 'SUMA(A1;']],
    ['=', ['s', '=']],
    ['Verdadero', ['b', true]],
    [' hola ', ['s', ' hola ']],
    ['08001', ['n', 8001]],
    ['12/02/2024', ['d', '2024-02-12T00:00:00.000Z', '12/02/2024']],
    [' 3/1/24 8:30', ['d', '2024-01-03T08:30:00.000Z', '3/1/24 8:30']],
    ['2024-02-12 09:15', ['d', '2024-02-12T09:15:00.000Z', '2024-02-12 09:15']],
    ['15:30', ['d', '1899-12-30T15:30:00.000Z', '15:30']],
    ['31/02/2024', ['s', '31/02/2024']],
    ['12/10/1492', ['s', '12/10/1492']],
    ['3.1.24', ['s', '3.1.24']],
    ['1/2', ['s', '1/2']],
    ['3,5 %', ['n', 0.035, '3,5 %']],
    ['15%', ['n', 0.15, '15%']],
    ['cien %', ['s', 'cien %']],
  ])('«%s» becomes %j', (texto, celda) => {
    expect(celdaDe(texto)).toEqual(celda);
  });

  it('reads a pasted block with one convention, and counts what reads two ways', () => {
    expect(leePegado('1.250\t"dos\nlíneas"\r\n2,5\t08001\r\n').map((f) => f.map(muestra))).toEqual([
      [1250, 'dos\nlíneas'],
      [2.5, '08001'],
    ]);
    const tipos = (texto: string) => leePegado(texto).map(([celda]) => celda![0]);
    expect([tipos('03/02/2024\n25/12/2024'), tipos('02/03/2024\n12/25/2024')]).toEqual([
      ['d', 'd'],
      ['s', 's'],
    ]);
    const dudosas = leePegado('1.250\n3');
    expect([dudosas.ambiguos, dudosas.map((f) => f.map(muestra))]).toEqual([1, [['1.250'], [3]]]);
  });

  it.each([
    ['x\n'.repeat(60_000), 0, 0, 20_000, 'entran 20000 de sus 60000 filas.'],
    ['1;2\n3;4\n5;6', 19_998, 255, 2, 'entran 2 de sus 3 filas y 1 de sus 2 columnas.'],
    // rows copied whole are empty at their end
    [`1${'\t'.repeat(16_383)}\n2\n\n`, 0, 0, 2, ''],
  ])('says what of a pasted block finds no place', (texto, r0, c0, filas, corte) => {
    const leido = leePegado(texto, r0, c0);
    expect([leido.filter((f) => f.some(Boolean)).length, leido.corte]).toEqual([filas, expect.stringContaining(corte)]);
    expect(leido.corte === '').toBe(corte === '');
  });

  it('writes a block and leaves the old sheet as it was', () => {
    const antes = hoja([[1], [2], [3]]);
    const despues = conCeldas(antes, 2, 0, [[null], [null, ['n', 9]]]);
    expect(despues.celdas.map((f) => f.map(muestra))).toEqual([[1], [2], [], [null, 9]]);
    expect([despues.nfil, despues.ncol, despues.celdas[0]]).toEqual([4, 2, antes.celdas[0]]);
    expect(conCeldas(antes, 1, 0, [[null], [null]]).nfil).toBe(1);
    expect(conCeldas(antes, 19_999, 0, [[['n', 1]], [['n', 2]]]).nfil).toBe(20_000);
    expect(antes.nfil).toBe(3);
  });
});

describe('filling', () => {
  const llena = (filas: Crudo[][], sel: string, dest: string) =>
    rellena(hoja(filas), rect(sel), en(dest))?.bloque.map((f) => f.map(muestra));

  it.each<[Crudo[][], string, string, Crudo[][] | undefined]>([
    [[[1], [2]], 'A1:A2', 'A5', [[3], [4], [5]]],
    [[[null], [null], [1], [2]], 'A3:A4', 'A1', [[-1], [0]]],
    [[[1], [2], [4]], 'A1:A3', 'A5', [[5.33333333333333], [6.83333333333333]]],
    [[[0.3], [0.2]], 'A1:A2', 'A4', [[0.1], [0]]],
    [[[10]], 'A1', 'A3', [[10], [10]]],
    [[[1, 'a']], 'A1:B1', 'E1', [[1, 'a', 1]]],
    [[['=B1*2+$B$1']], 'A1', 'A3', [['=B2*2+$B$1'], ['=B3*2+$B$1']]],
    [[[null], [null], ['=B2*2']], 'A3', 'A1', [['=#REF!*2'], ['=B1*2']]],
    [[[1], [2]], 'A1:A2', 'A2', undefined],
  ])('%j from %s to %s', (filas, sel, dest, espera) => {
    expect(llena(filas, sel, dest)).toEqual(espera);
  });
});

describe('sorting', () => {
  const claves = [10, 'b', true, '#DIV/0!', null, 2, 'A', 'item10', 'item2'].map((v) => [v]);
  const por = (asc: boolean) => ordena(hoja(claves), rect('A1:A9'), 0, asc).filas.map(([c]) => muestra(c!));

  it('puts numbers, texts, truth values and errors in order, and empty cells last', () => {
    expect(por(true)).toEqual([2, 10, 'A', 'b', 'item2', 'item10', true, '#DIV/0!', null]);
    expect(por(false)).toEqual(['#DIV/0!', true, 'item10', 'item2', 'b', 'A', 10, 2, null]);
  });

  it('sorts days by what they are, typed or calculated', () => {
    const dias = ['10/02/2024', '09/03/2024', '01/12/2023'].map((d) => [celdaDe(d)]);
    const h: HojaCal = { nombre: 'x', nfil: 4, ncol: 1, celdas: [...dias, [['n', 45_332, '2024-02-10', 'A1']]] };
    expect(ordena(h, rect('A1:A4'), 0, true).origen).toEqual([2, 0, 3, 1]);
  });

  it('moves formulas with their rows, and keeps results that nobody can work out again', () => {
    const { filas, origen } = ordena(
      hoja([
        [3, '=A1*2', '=FOO(A1)'],
        [1, '=A2*2', null],
      ]),
      rect('A1:C2'),
      0,
      true,
    );
    expect([filas.map((f) => f.map(muestra)), origen]).toEqual([
      [
        [1, '=A1*2', null],
        [3, '=A2*2', '=FOO(A2)'],
      ],
      [1, 0],
    ]);
    expect(filas[1]![2]![0]).toBe('n');
  });

  it('finds the table around a cell and its heading', () => {
    const tabla = hoja([[null, 'x', 'y'], [null, 1, 2], [null, 3, null], [], [5]]);
    expect(regionActual(tabla, 1, 1)).toEqual(rect('B1:C3'));
    expect([pareceEncabezado(tabla, rect('B1:C3')), pareceEncabezado(tabla, rect('B2:C3'))]).toEqual([true, false]);
  });
});

it.each<[Crudo[][], string, string[] | undefined]>([
  [[['t'], [1], [2], [null]], 'A4', ['SUM(A2:A3)']],
  [[[5, null]], 'B1', ['SUM(A1:A1)']],
  [[['a', null]], 'B1', undefined],
  [
    [
      [1, 'x', 3],
      [4, 'y', 6],
    ],
    'A1:C2',
    ['SUM(A1:A2)', 'SUM(C1:C2)'],
  ],
  [[[1], [4], [null]], 'A1:A3', ['SUM(A1:A2)']],
])('adds up %j at %s', (filas, sel, formulas) => {
  expect(autosuma(hoja(filas), rect(sel))?.celdas.map((c) => c.formula)).toEqual(formulas);
});

describe('links', () => {
  const fila = (rango: string, en_: number, n: number, franja?: { a: number; b: number }) =>
    enlaceTras(rango, 'Hoja1', 'hoja1', { eje: 'fila', en: en_, n, ...(franja && { franja }) });

  it.each([
    [fila('A1:A10', 2, -3), 'A1:A7'],
    [fila('A2:A5', 0, -10), null],
    [fila('B:B', 0, 5), 'B:B'],
    [fila('Otra!A1', 0, 5), 'Otra!A1'],
    [fila("'hoja1'!A1:A20000", 0, 1), 'hoja1!A2:A20000'],
    [fila('A5:B6', 2, 1, { a: 0, b: 0 }), 'A5:B6'],
    [enlaceTrasHoja('Hoja1!B2', 'hoja1', 'Ventas, enero', false), "'Ventas, enero'!B2"],
    [enlaceTrasHoja('B2', 'Hoja1', null, true), null],
    [enlaceTrasHoja('B2', 'Hoja1', 'x', false), 'B2'],
    [listaTras('A1:A3, C1:C3', (r) => (r.startsWith('A') ? null : r)), 'C1:C3'],
  ])('follow their data: %s', (hecho, espera) => {
    expect(hecho).toBe(espera);
  });

  it('propose the name of their heading, or of their column', () => {
    const datos = hoja([
      ['t (s)', 5],
      [1, 6],
    ]);
    expect(propuesta(datos, rect('A1:A2'))).toMatchObject({
      nombre: 't',
      unidad: 's',
      rango: 'Hoja1!A2',
    });
    expect(propuesta(datos, { ...rect('A1:A2'), columnaEntera: true })).toMatchObject({
      nombre: 't',
      rango: 'Hoja1!A:A',
    });
    expect(propuesta({ ...datos, nombresCol: { 1: { n: 'masa [kg]' } } }, rect('B1:B2'))).toMatchObject({
      nombre: 'masa',
      unidad: 'kg',
    });
    const notas = hoja([
      ['N.º', 'Alumno', 'Nota', 'Nota 2'],
      [1, 'Ana', 7.5, 8],
      [2, 'Luis', 6, 5],
    ]);
    expect([rect('A1:D3'), rect('B1:C3'), rect('A2:C3')].map((sel) => propuesta(notas, sel).rango)).toEqual([
      'Hoja1!C2:D3',
      'Hoja1!C2:C3',
      'Hoja1!C2:C3',
    ]);
  });
});

describe('the grid', () => {
  it('knows where its cells stand', () => {
    const h = conMedida(conMedida(hoja([[1]]), 'col', [2], 200), 'fila', [3], 5);
    const geo = geometria(h);
    expect([geo.x(2), geo.x(3), geo.ancho(2)]).toEqual([RW + 2 * CW, RW + 2 * CW + 200, 200]);
    expect([geo.y(4), geo.filaEn(geo.y(4)), geo.filaEn(geo.y(4) - 1)]).toEqual([HEAD + 3 * RH + 16, 4, 3]);
    expect([geo.colEn(0), geo.colEn(1e9), geo.filaEn(1e9)]).toEqual([0, 256, 20_000]);
    expect(conMedida(h, 'col', [2], CW)).not.toHaveProperty('anchos');
  });

  it('makes room for what would be cut', () => {
    expect(
      conAnchos(
        hoja([
          ['un nombre bastante largo', 1],
          ['un título muy largo, solo', null],
        ]),
      ).anchos,
    ).toEqual({ 0: 199 });
  });

  it('counts each chosen cell once', () => {
    const h = hoja([
      [1, 'x'],
      [3, null],
    ]);
    expect(resumen(h, [rect('A1:B2'), { ...rect('A1:A1'), columnaEntera: true }])).toMatchObject({
      cuenta: 3,
      n: 2,
      suma: 4,
      promedio: 2,
    });
    let n = 0;
    cadaCelda(h, [rect('A1:B2'), rect('B2:C3')], () => n++);
    expect(n).toBe(7);
  });

  it('refuses more formats than a sheet keeps', () => {
    const todo = { r0: 0, c0: 0, r1: 9999, c1: 49 };
    expect(() => conFormato(hoja([]), [todo], () => ({ b: 1 }))).toThrow('como máximo 50.000 celdas con formato');
  });

  it.each([
    ['A1', 1, 0, 'A2'],
    ['A2', 1, 0, 'A4'],
    ['A4', 1, 0, 'A4'],
    ['A1', -1, 0, 'A1'],
    ['A1', 0, 1, 'C1'],
    ['C1', 0, -1, 'A1'],
  ])('jumps from %s', (desde, dr, dc, hasta) => {
    const h = hoja([[1, null, 1], [2], [null], [3]]);
    expect(saltoCtrl(h, en(desde).r, en(desde).c, dr, dc)).toEqual(en(hasta));
  });

  it.each([
    ['=A1+B2', 2, '=$A$1+B2'],
    ['=$A$1+B2', 5, '=A$1+B2'],
    ['=A$1+B2', 3, '=$A1+B2'],
    ['=$A1+B2', 3, '=A1+B2'],
    ['=A1+B2', 4, '=A1+$B$2'],
    ['=LOG10(2)', 5, undefined],
    ['="A1"&Hoja1!B2', 14, undefined],
  ])('F4 in %s at %i', (texto, pos, espera) => {
    expect(cicloDolar(texto, pos)?.txt).toBe(espera);
  });
});

it('a date that a formula gives is read in a column of the usual width', () => {
  expect(textoQueCabe(['n', 46_082, '2026-03-01', 'DATE(2026,3,1)'], undefined, CW)).toBe('2026-03-01');
  // its time is the first to go
  expect(textoQueCabe(['n', 45_334.5, '12/02/2024 12:00', 'A1+1/2'], undefined, CW)).toBe('12/02/2024');
});

it.each<[string, Crudo[][], number]>([
  [
    'a mean',
    [
      ['Ana', 5],
      ['Luz', 3],
      ['Sol', 4],
      ['Media', '=AVERAGE(B1:B3)'],
    ],
    1,
  ],
  ['a total and a mean', [[5], [3], [4], [2], [1], ['=SUM(A1:A5)'], ['=A6/COUNT(A1:A5)']], 2],
  [
    'a running sum',
    [
      [5, '=SUM(A$1:A1)'],
      [3, '=SUM(A$1:A2)'],
      [4, '=SUM(A$1:A3)'],
      [1, '=SUM(A$1:A4)'],
    ],
    0,
  ],
  [
    'what was before, in every row',
    [
      [1, 0],
      [2, 0],
      [3, '=SUM(A1:A2)'],
      [4, '=SUM(A1:A3)'],
      [5, '=SUM(A1:A4)'],
    ],
    0,
  ],
  ['marks looked up beside them', Array.from({ length: 9 }, (_, i) => [i, `=VLOOKUP(A${i + 1},$E$1:$F$7,2)`]), 0],
  ['marks of another sheet', Array.from({ length: 9 }, (_, i) => [i, `=VLOOKUP(A${i + 1},Notas!$A$1:$B$7,2)`]), 0],
])('rows that sum up the others are not sorted among them: %s', (_, filas, n) => {
  const h = hoja(filas);
  expect(filasDeResumen(h, { r0: 0, r1: h.nfil - 1, c0: 0, c1: h.ncol - 1 })).toBe(n);
});

it('angles that look like degrees, and names of the worksheet', () => {
  const hoja = (...textos: string[]): HojaCal => conCeldas(hojaVacia('H'), 0, 0, [textos.map((t) => celdaDe(t))]);
  const casos: [textos: string[], despues: string | undefined][] = [
    [['30', '=2*SENO(A1)+COS(60)'], '2*SIN(RADIANS(A1))+COS(RADIANS(60))'],
    [['2', '=SENO(A1)+COS(PI()/3)+TAN(RADIANES(45))'], undefined],
  ];
  for (const [textos, despues] of casos) expect(dudaDeTexto(hoja(...textos))?.hoja?.celdas[0]?.[1]?.[3]).toBe(despues);
  const esVariable = (n: string): boolean => n === 'm';
  expect(dudaDeNombre(hoja('3', '=m*A1'), esVariable)?.aviso).toContain('B1 usa «m»');
  expect(dudaDeNombre(hoja('3', '=A1*2'), esVariable)).toBeNull();
});

it.each([
  ['$12,000', 12000],
  ['$1,234', 1234],
  ['$1,250.50', 1250.5],
  ['12,000 pesos', 12000],
  ['12.345 €', 12345],
  ['1,459 €', 1.459],
])('the price %s counts as %d', (texto, n) => {
  const hoja = conCeldas(hojaVacia('H'), 0, 0, [[celdaDe(texto), celdaDe('=A1*2')]]);
  expect(dudaDeTexto(hoja)?.hoja?.celdas[0]?.[0]).toEqual(['n', n, texto]);
});

it('thousands with a comma are offered as such until somebody writes a decimal with it', () => {
  const ofrece = (textos: string[], coma = false) => {
    const hoja = conCeldas(hojaVacia('H'), 0, 0, [textos.map((t) => celdaDe(t))]);
    const tecleadas = textos.map((texto, c) => ({ hoja: 'H', r: 0, c, texto }));
    return dudaDeMiles(hoja, tecleadas, { coma, punto: false })?.hoja?.celdas[0]?.map((c) => c?.[1]);
  };
  expect(ofrece(['12,000', '1,500', '3'])).toEqual([12000, 1500, 3]);
  expect(ofrece(['1,250', '0.16'])).toEqual([1250, 0.16]);
  expect([ofrece(['12,000', '2,5']), ofrece(['12,000'], true), ofrece(['1,250'])]).toEqual(Array(3).fill(undefined));
});

it.each([
  ['=2·3', '2*3'],
  ['=3x4', '3*4'],
  ['=12:4', '12/4'],
  ['=COS(60º)', 'COS(RADIANS(60))'],
  ['=A1-15%', 'A1*(1-15%)'],
  ['=SUMA(A1:A1)', undefined],
  ['=A1*15%', undefined],
])('%s is offered as %s', (texto, interna) => {
  const hoja = conCeldas(hojaVacia('H'), 0, 0, [[celdaDe('60'), celdaDe(texto)]]);
  expect(dudaDeTexto(hoja)?.hoja?.celdas[0]?.[1]?.[3]).toBe(interna);
});

it.each([
  ['=MCD(12,18)', 'M.C.D(12;18)', 'GCD(12,18)'],
  ['=MCD(20,30)', 'M.C.D(20;30)', 'GCD(20,30)'],
  ['=POTENCIA(2,10)', 'POTENCIA(2;10)', 'POWER(2,10)'],
  ['=MAX(3,7)*2', 'MAX(3;7)', 'MAX(3,7)*2'],
  ['=PROMEDIO(-5,7)', 'PROMEDIO(-5;7)', 'AVERAGE(-5,7)'],
  ['=COMBINAT(5,2)', 'COMBINAT(5;2)', 'COMBIN(5,2)'],
  ['=REDONDEAR(B2/3,2)', 'REDONDEAR(B2/3;2)', 'ROUND(B2/3,2)'],
  ['=2*REDONDEAR((B2+1)*3/4,0)', 'REDONDEAR((B2+1)*3/4;0)', '2*ROUND((B2+1)*3/4,0)'],
  ['=ABS(-3,5)', null],
  ['=REDONDEAR(3,7;0)', null],
  ['=REDONDEAR(B2*1,21)', null],
  ['=REDONDEAR(B2/0,5)*0,5', null],
  ['=REDONDEAR(B2*1,2)', null],
  ['=REDONDEAR(B2*2,5)', null],
  ['=REDONDEAR(B2*2,5;1)', null],
  ['=SUMA(1,5;2,5)', null],
])('one number where a function wants several: %s', (texto, escribe, formula?: string) => {
  const duda = dudaDeTexto(conCeldas(hojaVacia('H'), 0, 0, [[celdaDe(texto)]]));
  expect(duda?.aviso ?? null).toEqual(escribe && expect.stringContaining(`punto y coma: ${escribe}`));
  expect(duda?.hoja?.celdas[0]?.[0]?.[3]).toBe(formula);
});

it('texts with a number in them that formulas read', () => {
  const hoja = (...textos: string[]): HojaCal =>
    conCeldas(
      hojaVacia('H'),
      0,
      0,
      [...textos, '=SUMA(A1:A9)'].map((t, i) => [celdaDe(i < textos.length ? t : t.replace('A9', `A${i}`))]),
    );
  const casos: [textos: string[], escribe: string | null, valores?: (number | null)[]][] = [
    [['1,5·10^3', '2'], 'Escribe solo 1,5E3.', [1500, 2]],
    [['9,8 m/s2'], 'Escribe solo 9,8.', [9.8]],
    [['$ 250', '3'], 'Escribe solo 250.', [250, 3]],
    [['5 kg', '300 g'], 'Escribe solo 5.'],
    [['Grupo 3', '2.º', '12 manzanas', '12/05/2024'], null],
    [['1/2'], 'Escribe solo =1/2.', [null]],
  ];
  for (const [textos, escribe, valores] of casos) {
    const duda = dudaDeTexto(hoja(...textos));
    expect(duda?.aviso ?? null, textos[0]).toEqual(escribe && expect.stringContaining(escribe));
    expect(duda?.hoja?.celdas.slice(0, -1).map(([c]) => c![1])).toEqual(valores);
  }
});
