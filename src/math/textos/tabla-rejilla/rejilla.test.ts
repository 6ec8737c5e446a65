import { describe, expect, it } from 'vitest';
import { TablaRejilla as T } from '.';

const celda = (cs = 1, rs = 1) => ({ cs, rs });
const llana = (filas: number, cols: number) =>
  T.mapa(Array.from({ length: filas }, () => Array.from({ length: cols }, () => celda())));
/** A first column of one cell over two rows, beside plain cells. */
const conAlta = T.mapa([
  [celda(1, 2), celda(), celda()],
  [celda(), celda()],
  [celda(), celda(), celda()],
]);

describe('the grid of a table', () => {
  it.each([
    ['no rows', [], []],
    [
      'a cell over two rows',
      [[celda(1, 2), celda()], [celda()]],
      [
        [0, 1],
        [0, 2],
      ],
    ],
    [
      'a short row',
      [[celda(), celda()], [celda()]],
      [
        [0, 1],
        [2, -1],
      ],
    ],
    [
      'a cell that reaches below the table',
      [[celda(1, 3), celda()], [celda()]],
      [
        [0, 1],
        [0, 2],
        [0, -1],
      ],
    ],
    ['spans that are none', [[{ cs: 0, rs: 'x' }, { cs: -2 }, { cs: 2.7 }]], [[0, 1, 2, 2]]],
    [
      'two cells over one slot',
      [[celda(), celda(1, 2)], [celda(2)]],
      [
        [0, 1],
        [2, 2],
      ],
    ],
  ])('places the cells: %s', (_, filas, ocupa) => {
    expect(T.mapa(filas).ocupa).toEqual(ocupa);
  });

  it('chooses a rectangle that no merged cell crosses', () => {
    // from the second cell of the first row to the first of the last one: the tall cell comes along whole
    expect(T.rectangulo(conAlta, 1, 3).toSorted()).toEqual([1, 3]);
    expect(T.rectangulo(conAlta, 1, 0).toSorted()).toEqual([0, 1, 3]);
  });
});

describe('plans', () => {
  it('grow what crosses a new row or column, and move down what begins in a row that goes', () => {
    expect(T.planFila(conAlta, 1, 0)).toEqual({
      alarga: [0],
      nuevas: [
        { c: 1, cs: 1 },
        { c: 2, cs: 1 },
      ],
    });
    expect(T.planFila(conAlta, 0, 0)).toMatchObject({ alarga: [], nuevas: { length: 3 } });
    expect(T.planQuitaFila(conAlta, 0)).toEqual({ acorta: [], baja: [0], quita: [1, 2] });
    expect(T.planQuitaFila(conAlta, 1)).toEqual({ acorta: [0], baja: [], quita: [3, 4] });
    const ancha = T.mapa([[celda(2)], [celda(), celda()]]);
    expect(T.planColumna(ancha, 1)).toEqual({ ensancha: [0], nuevas: [{ f: 1, c: 1 }] });
    expect(T.planQuitaColumna(ancha, 0)).toEqual({ estrecha: [0], quita: [1] });
    expect(T.planDivide(T.mapa([[celda(2, 2)], []]), 0)).toHaveLength(3);
  });

  it('never make a cell larger than a saved one may be', () => {
    const titulo = T.mapa([[celda(40)], Array.from({ length: 40 }, () => celda())]);
    expect(T.planColumna(titulo, 3)).toHaveProperty('error');
    expect(T.planColumna(titulo, 40)).not.toHaveProperty('error');
    expect(T.planCombina(llana(1, 41), [0, 40])).toHaveProperty('error');
  });

  it('merge whole rectangles only', () => {
    expect(T.planCombina(llana(2, 2), [0, 3])).toEqual({ principal: 0, otras: [1, 2, 3], cs: 2, rs: 2 });
    expect(T.planCombina(llana(2, 2), [0, 2], ['thead', 'tbody'])).toHaveProperty('error');
    const saliente = T.mapa([[celda(), celda()], [celda(1, 2), celda()], [celda()]]);
    expect(T.planCombina(saliente, [0, 3])).toHaveProperty('error');
  });

  it('draw borders on both cells of a line, and the three rules of a book', () => {
    const m = llana(3, 3);
    const centro = { f0: 1, c0: 1, f1: 1, c1: 1 };
    expect(T.bordesPreset(m, centro, 'exteriores', 'x')).toHaveLength(8);
    expect(T.bordesPreset(m, centro, 'interiores', 'x')).toHaveLength(0);
    const libro = T.bordesPreset(llana(3, 1), centro, 'libro', '', { grueso: 'G', fino: 'F' });
    const rayas = libro.filter(({ valor }) => valor !== 'none').map(({ k, lado, valor }) => `${k} ${lado} ${valor}`);
    expect(rayas).toEqual(['0 top G', '0 bottom F', '1 top F', '2 bottom G']);
    expect(() => T.bordesPreset(m, centro, 'toString', 'x')).toThrow('No hay un preajuste');
  });
});

describe('measures', () => {
  it.each([
    [
      [10, null, null, 40],
      [10, 20, 30, 40],
    ],
    [
      [null, 5, null],
      [5, 5, 5],
    ],
    [
      [null, null],
      [0, 0],
    ],
  ])('fill the gaps of %j', (v, llenas) => expect(T.rellena(v)).toEqual(llenas));

  it('find the line under the pointer, and none where a merged cell covers it', () => {
    const m = T.mapa([[celda(), celda()], [celda(2)]]);
    const [X, Y] = [
      [0, 50, 100],
      [0, 20, 40],
    ];
    expect(T.fronteraEn(m, X, Y, 51, 10)).toEqual({ tipo: 'col', j: 1 });
    expect(T.fronteraEn(m, X, Y, 51, 30)).toBeNull();
    expect(T.fronteraEn(m, X, Y, 0, 10)).toBeNull();
    expect(T.fronteraEn(m, X, Y, 103, 10)).toEqual({ tipo: 'col', j: 2 });
    expect(T.fronteraEn(m, X, Y, 105, 10)).toBeNull();
    expect(T.fronteraEn(m, X, Y, 20, 40)).toEqual({ tipo: 'fila', i: 2 });
  });

  it.each([
    [1, 90, undefined, [176, 24]],
    [1, 200, undefined, [176, 24]],
    [2, 50, 220, [100, 120]],
    [2, 50, 180, [100, 100]],
    [2, -50, 180, [100, 50]],
    [3, 50, 180, [100, 100]],
  ])('drag line %i by %i with %s at most', (j, d, max, anchos) =>
    expect(T.arrastraColumna([100, 100], j, d, 24, max)).toEqual(anchos),
  );

  it('fit a column within the width of the table', () => {
    expect(T.autoajusta([50, 100, 100], 0, 150)).toEqual({ anchos: [150, 50, 50], cabe: true });
    expect(T.autoajusta([50, 100, 100], 0, 250)).toEqual({ anchos: [202, 24, 24], cabe: false });
    expect(T.autoajusta([100, 50, 150], 0, 60).anchos).toEqual([60, 60, 180]);
  });

  it('give shares that add up to 100', () => {
    expect(T.porcentajes([1, 1, 1])).toEqual([33.33, 33.33, 33.34]);
    expect(T.porcentajes([0, 0])).toEqual([0, 100]);
  });

  it('guide along lines that nobody draws', () => {
    expect(T.guias(llana(2, 2), () => false)).toHaveLength(6);
    const soloMedio = T.guias(
      llana(2, 2),
      (k, lado) => k === 0 && lado === 'bottom',
      () => true,
    );
    expect(soloMedio).toEqual([
      { tipo: 'h', i: 1, c0: 1, c1: 1 },
      { tipo: 'v', j: 1, f0: 0, f1: 1 },
    ]);
  });
});

describe('numbers in cells', () => {
  it.each([
    ['12', 12, '', false],
    ['−4', -4, '', false],
    ['– 4', -4, '', false],
    ['1,5', 1.5, '', true],
    ['0,500', 0.5, '', true],
    ['−,75 kg', -0.75, 'kg', true],
    ['1234,567', 1234.567, '', true],
    ['1.234,5', 1234.5, '', true],
    ['1,234.5', 1234.5, '', false],
    ['1.234.567', 1234567, '', false],
    ['1 200', 1200, '', false],
    ['3 × 10^8 m/s', 3e8, 'm/s', false],
    ['6.022×10²³', 6.022e23, '', false],
    ['1,6·10⁻¹⁹ C', 1.6e-19, 'C', true],
    ['10⁸', 1e8, '', false],
    ['10⁻³ m', 1e-3, 'm', false],
    ['3.375e+0 kg', 3.375, 'kg', false],
    ['9,81 m/s²', 9.81, 'm/s²', true],
    ['4186 J/(kg·K)', 4186, 'J/(kg·K)', false],
    ['20 %', 20, '%', false],
    ['25 °C', 25, '°C', false],
  ])('reads «%s»', (texto, v, unidad, coma) => expect(T.lee(texto)).toEqual({ v, unidad, coma }));

  it.each(['', 'Masa', '1 2', '1 2000', '1.2.3', '3/4', '12-05-2020', '2 de mayo', '1e999', '12:30', '1'.repeat(61)])(
    'leaves «%s» as text',
    (texto) => expect(T.lee(texto)).toBeNull(),
  );

  it.each(['1.500', '1,500', '12.500 kg'])('does not guess what «%s» means', (texto) => {
    expect(T.lee(texto)).toEqual({ ambiguo: true, texto });
    expect(T.numero(texto)).toBeNull();
  });

  const fila = (...textos: string[]) => textos.map((texto, i) => ({ texto, donde: `la fila ${i + 1}` }));

  it('walk a line up to its heading and never mix units', () => {
    expect(T.numerosDeLinea(fila('3 kg', '', '2 kg', 'Masa', '7'))).toMatchObject({
      xs: [3, 2],
      unidad: 'kg',
      hasta: 'la fila 4',
    });
    expect(T.numerosDeLinea(fila('5 m2', '3 m²'))).toMatchObject({ xs: [5, 3] });
    expect(T.numerosDeLinea(fila('7', '5 kg'))).toMatchObject({
      error: expect.stringMatching(/números sin unidad y «kg»/),
    });
    expect(T.numerosDeLinea(fila('1.500'))).toMatchObject({ error: expect.stringContaining('mil quinientos') });
  });

  it('see the column as it is seen, also beside merged cells', () => {
    // over column 1: a title over all columns, then a plain row crossed by the tall cell of column 0
    const m = T.mapa([[celda(3)], [celda(1, 2), celda(), celda()], [celda(), celda()]]);
    expect(T.linea(m, 4, 'arriba')).toEqual([{ k: 2 }, { k: 0, corta: true }]);
    expect(T.linea(m, 5, 'izquierda')).toEqual([{ k: 4 }, { k: 1, corta: true }]);
  });

  it('sort numbers as numbers, texts by Spanish rules and blanks last', () => {
    const filas = ['b', '', '10', 'a', '9'].map((t) => [t]);
    expect(T.ordena(filas, 0)).toEqual([4, 2, 3, 0, 1]);
    expect(T.ordena(filas, 0, false)).toEqual([0, 3, 2, 4, 1]);
    const orden = (...xs: string[]): string[] =>
      T.ordena(
        xs.map((x) => [x]),
        0,
      ).map((i) => xs[i]!);
    expect(orden('10.500', '950', '9.200', '9,5')).toEqual(['9,5', '950', '9.200', '10.500']);
    expect(orden('10.500', '9.25', '9.200')).toEqual(['9.200', '9.25', '10.500']);
    const palabras = ['ñu', 'nube', 'Árbol', 'oso', 'arbol'];
    expect(
      T.ordena(
        palabras.map((t) => [t]),
        0,
      ).map((i) => palabras[i]),
    ).toEqual(['Árbol', 'arbol', 'nube', 'ñu', 'oso']);
  });
});

describe('strokes', () => {
  // three columns of 100 and three rows of 40
  const m = llana(3, 3);
  const [X, Y] = [
    [0, 100, 200, 300],
    [0, 40, 80, 120],
  ];
  const raya = (x0: number, y0: number, x1: number, y1: number) => T.planLapiz(m, X, Y, { x0, y0, x1, y1 });

  it('split a cell where they cross it, and the rest of its column grows', () => {
    expect(raya(130, 38, 130, 82)).toMatchObject({
      tipo: 'parte',
      plan: { dir: 'v', nueva: 2, corte: 2, medidas: [30, 70], parte: [{ k: 4, a: 1, b: 1 }], ensancha: [1, 7] },
    });
  });

  it('follow a line that a merged cell hides', () => {
    const ancha = T.mapa([[celda(2)], [celda(), celda()]]);
    const plan = T.planDibuja(ancha, [0, 50, 100], [0, 20, 40], { x0: 52, y0: 0, x1: 52, y1: 20 });
    expect(plan).toMatchObject({ nueva: null, corte: 1, parte: [{ k: 0, a: 1, b: 1 }], ensancha: [] });
  });

  it.each([
    ['down to the right', [10, 5, 90, 35], { tipo: 'diagonal', k: 0, dir: 'db' }],
    ['up to the right', [10, 35, 90, 5], { tipo: 'diagonal', k: 0, dir: 'ds' }],
    [
      'along the top edge',
      [5, 1, 195, 1],
      {
        tipo: 'bordes',
        j: 0,
        rayas: [
          { k: 0, lado: 'top' },
          { k: 1, lado: 'top' },
        ],
      },
    ],
    ['too short', [50, 10, 50, 15], { error: expect.stringContaining('muy corta') }],
    ['across less than half a cell', [50, 10, 50, 20], { error: expect.stringContaining('Traza SOBRE') }],
  ] as const)('%s', (_, [x0, y0, x1, y1], plan) => expect(raya(x0, y0, x1, y1)).toMatchObject(plan));

  it('mean the nearest side', () => {
    const r = { left: 0, top: 0, right: 100, bottom: 40 };
    expect(T.ladoCercano(r, 50, 3)).toBe('top');
    expect(T.ladoCercano(r, 50, 20)).toBeNull();
    expect(T.ladoCercano(r, 104, 20)).toBe('right');
  });
});
