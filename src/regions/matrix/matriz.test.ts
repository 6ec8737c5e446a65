import '../../core/evaluador';
import { beforeEach, expect, test } from 'vitest';
import { Document } from '../../core/documento';
import { isQuantity } from '../../core/evaluador/valores';
import { parse } from '../../core/lenguaje/sentencia';
import type { MatrixRegion } from '.';
import '.';
import { clasifica } from '../../math/algebra/matrices/sistemas';
import { enTextos } from './numeros';
import { latexSolucion, sistemaLatex, textoSolucion } from './pasos/escribe';
import { cifraTex } from './pasos/numeros';
import { trocea } from './pega';

let doc: Document;
beforeEach(() => {
  doc = new Document();
});

const pon = (datos: object, y = 0): MatrixRegion => doc.add({ type: 'matrix', x: 0, y, ...datos }) as MatrixRegion;
const error = (r: MatrixRegion): string | null => {
  doc.recompute();
  return r.lastResult?.error ?? null;
};

test('a cell reads a measure whole, and tells which letter it took', () => {
  doc.graph.set('m', { statement: parse('m := 5*kg'), order: [0, 0] });
  const de = (celda: string) => {
    const r = pon({ rows: 1, cols: 1, cells: [[celda]] }, 100);
    doc.recompute();
    return r.lastResult;
  };
  expect(de('2,5·10^3 m')?.display?.texto).toContain('2500 m');
  expect(de('5m')?.extra).toMatchObject({ lectura: expect.stringContaining('«m» se leyó como tu variable') });
  expect(de('3·m')?.extra).toMatchObject({ lectura: undefined });
  expect(de('t')?.extra).toMatchObject({ lectura: expect.stringContaining('«t» no es una variable') });
  expect(de('2·c')?.extra).toMatchObject({ lectura: expect.stringContaining('«c» se leyó como una constante') });
});

test('a matrix tells of every reading that may be another', () => {
  doc.graph.set('m', { statement: parse('m := 2*kg'), order: [0, 0] });
  const r = pon({ rows: 1, cols: 2, cells: [['3m', 'sin 30']] }, 100);
  doc.recompute();
  expect(r.lastResult?.extra).toMatchObject({
    lectura: expect.stringMatching(/«sen» se calculó con 30 radianes.*«m» se leyó como tu variable/),
  });
});

test('a cell takes cosα for the cosine, though the sheet has other letters', () => {
  doc.graph.set('a', { statement: parse('alpha := 60*deg'), order: [0, 0] });
  doc.graph.set('t', { statement: parse('t := 4*s'), order: [1, 0] });
  const r = pon({ rows: 1, cols: 2, cells: [['2cosα', 'tgα']] }, 100);
  doc.recompute();
  expect(r.lastResult?.display?.texto).toContain('[1, 1.73');
});

test('records from anywhere become a grid of their size', () => {
  const casos: [object, object][] = [
    [
      {},
      {
        name: 'A',
        rows: 2,
        cols: 2,
        cells: [
          ['1', '0'],
          ['0', '1'],
        ],
        aug: 0,
        show: 'both',
      },
    ],
    [{ rows: 1, cols: 3, name: 'N' }, { cells: [['1', '0', '']] }],
    [
      { rows: 2, cols: 1, aug: 1 },
      { aug: 0, cells: [['1'], ['0']] },
    ],
    [
      { rows: 99, cols: -3 },
      { rows: 20, cols: 1 },
    ],
    [
      { cells: [[1, null, { a: 1 }], null, ['2']], show: 'nada' },
      {
        cells: [
          ['1', '', ''],
          ['2', '', ''],
        ],
        show: 'both',
      },
    ],
  ];
  for (const [datos, da] of casos) expect(pon({ name: '', ...datos }).data).toMatchObject(da);
  expect(pon({}).data.name).not.toBe('A');
});

test('the sheet reads the matrix with its units and expressions; errors name the cell', () => {
  const m = pon({
    name: 'M',
    cells: [
      ['1,5', '2'],
      ['3', '4 m'],
    ],
  });
  expect(error(m)).toBeNull();
  const v = doc.graph.evalAt([500, 0], 'M[1,1]+det([M[1,1],2;3,4])');
  expect(isQuantity(v) && v.si).toBe(1.5);
  const casos: [celda: string, dice: string][] = [
    ['x := 3', 'Celda (1, 2): escribe solo un valor o una expresión, sin «:=».'],
    ['[1,2;3,4]', 'Celda (1, 2): debe ser un número, una magnitud o un número complejo, no una matriz.'],
    [' ', 'La celda (1, 2) está vacía: escribe un número o una expresión.'],
  ];
  for (const [celda, dice] of casos) {
    m.commit({
      cells: [
        ['1', celda],
        ['3', '4'],
      ],
    });
    expect(error(m)).toBe(dice);
  }
  m.commit({
    cells: [
      ['', ''],
      ['', ''],
    ],
  });
  expect([error(m), m.lastResult?.extra]).toMatchObject([
    expect.stringMatching(/^Escribe los números/),
    { reciennacida: true },
  ]);
  m.commit({
    cells: [
      ['1', '2'],
      ['3', '4'],
    ],
    name: 'det',
  });
  expect([error(m), doc.graph.nodes.get(m.id)?.writes]).toEqual([expect.stringContaining('es una función'), null]);
});

test('pasted texts', () => {
  const casos: [string, string[][], boolean?][] = [
    [
      '1 2; 3 4',
      [
        ['1', '2'],
        ['3', '4'],
      ],
    ],
    ['1, 2, 3', [['1', '2', '3']]],
    ['max(1, 2), 3', [['max(1, 2)', '3']]],
    ['x + 1  -2 sqrt(2)', [['x + 1', '-2', 'sqrt(2)']]],
    ['1,5 2,5', [['1.5', '2.5']]],
    ['5,2·10^3', [['5,2·10^3']]],
    [
      '1,5\t2\r\n3\t4\r\n',
      [
        ['1.5', '2'],
        ['3', '4'],
      ],
    ],
    [
      'a\t1,5\nb\t',
      [
        ['a', '1,5'],
        ['b', ''],
      ],
    ],
    ['1,5\n2,5', [['1.5'], ['2.5']], true],
    [
      '( 2 - 3 )\n( - 1 4 )',
      [
        ['2', '-3'],
        ['-1', '4'],
      ],
    ],
    [
      '(1+2) 3\n(x) 5',
      [
        ['(1+2)', '3'],
        ['(x)', '5'],
      ],
    ],
    ['', []],
  ];
  for (const [texto, celdas, tabla] of casos) expect(trocea(texto, tabla), texto).toEqual(celdas);
});

test('equations and solutions in writing', () => {
  const aligned = (t: string): string => `\\begin{aligned}${t}\\end{aligned}`;
  expect(
    sistemaLatex([
      ['2', '-1', '0', '1', '5'],
      ['', '', '0', '', ''],
      ['a+1', '-a', '1/2', '-1', '-2,5'],
    ]),
  ).toBe(
    aligned(
      '2x_{1} - x_{2} + x_{4} &= 5 \\\\ 0 &= 0 \\\\ \\left(a + 1\\right)x_{1} - ax_{2} + \\frac{1}{2}x_{3} - x_{4} &= -2{,}5',
    ),
  );
  const c = clasifica(
    [
      [1, 2],
      [2, 4],
    ],
    [1, 2],
  );
  expect(latexSolucion(c)).toBe('\\begin{cases}x_{1} = 1 - 2t_{1} \\\\ x_{2} = t_{1}\\end{cases}');
  expect(textoSolucion(c).split('\n').slice(1)).toEqual(['x₁ = 1 − 2·t₁', 'x₂ = t₁', 'con t₁ = x₂ libre.']);
  expect([0.333333333333, -1.66666666667, 0.25, 0.618033988749].map(cifraTex)).toEqual([
    '\\frac{1}{3}',
    '-\\frac{5}{3}',
    '0{,}25',
    '0{,}618033988749',
  ]);
});

test('numbers become cells without losing the small ones', () => {
  const casos: [number[][], string[][]][] = [
    [[[1 / 3, -0]], [['0.333333333333', '0']]],
    [[[1.6e-19, 3.2e-19]], [['1.6e-19', '3.2e-19']]],
    [[[0.1 + 0.2, 1e-17]], [['0.3', '0']]],
  ];
  for (const [M, celdas] of casos) expect(enTextos(M)).toEqual(celdas);
});
