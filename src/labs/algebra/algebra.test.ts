/*
 * Runs the algebra lab tab by tab with typed fields and reads back the cards, steps, warnings and
 * errors of each result; the row splitter and the expression reader are also called directly. `da`
 * gives the result of a tab, and `ficha` and `pasos` pick out of it what an expectation compares.
 * `evalua` works on the fixed matrices of `MATS` instead of a sheet. The bare import of '.' brings
 * in no name and counts only for what loading it does. Expectations about exact eigenvalues sit
 * inside `conMotor`, because they need the SymPy engine.
 */
import { expect, test } from 'vitest';
import { mathml } from '../../kits/tipografia';
import { Matrices } from '../../math/algebra/matrices';
import type { ChipLab, ResultadoLab } from '../../regions/lab';
import { conMotor } from '../../workers/sympy/motor.prueba';
import { celdasDe } from '../comun';
import { resultadoExacto } from '../comun/motor.prueba';
import { resultado, resultadoBajo } from '../comun/revisa.prueba';
import '.';
import { evaluaMatrices } from './expresion';
import { bonito } from './propios';

type Campos = Record<string, string | number>;

/**
 * Fields left out fall back on the tab's own values, so da('propios') works on a matrix that the
 * test never gives.
 */
const da = (pestana: string, campos: Campos = {}): ResultadoLab => resultado('lab-algebra', pestana, campos);
/**
 * Plain text wins; the TeX is read only from a card that has no txt.
 */
const escrito = (c?: ChipLab): unknown => c?.txt ?? c?.tex;
/**
 * A label that no card carries gives undefined, which is what the table of plane maps expects for
 * a matrix without a special name.
 */
const ficha = (res: ResultadoLab, rot: string): unknown => escrito(res.resultados?.find((c) => c.rot === rot));
/**
 * JSON doubles every backslash. Halving them again lets the expectations be written as ordinary
 * TeX, row breaks included.
 */
const pasos = (res: ResultadoLab): string => JSON.stringify(res.pasos).replaceAll('\\\\', '\\');

const MATS = new Map([
  [
    'A',
    [
      [1, 2],
      [3, 4],
    ],
  ],
  [
    'B',
    [
      [0, 1],
      [1, 0],
    ],
  ],
  [
    'P',
    [
      [0.1, 0.7],
      [0.3, 0.9],
    ],
  ],
  ['A_1_2', [[1, 2, 3]]],
]);
/**
 * Only t has a value, 5. NaN is how the reader is told that a name is unknown.
 */
const evalua = (texto: string) => evaluaMatrices(texto, MATS, (n) => (n === 't' ? 5 : Number.NaN));
const valor = (texto: string): unknown => {
  const v = evalua(texto).valor;
  return 's' in v ? v.s : v.m;
};

// One pair of brackets round the whole row is dropped, while (1+2), (3) keeps both of its pairs. A
// comma between digits splits here as well, so 1,5, 2 has three cells.
test.each([
  ['(1, 2)', ['1', '2']],
  ['(1+2), (3)', ['(1+2)', '(3)']],
  ['[1, 2]', ['1', '2']],
  ['sin(pi/6) 2', ['sin(pi/6)', '2']],
  ['sqrt(2)/2 1', ['sqrt(2)/2', '1']],
  ['1,5, 2', ['1', '5', '2']],
  ['1\t2', ['1', '2']],
  ['[]', []],
])('the row «%s» has the cells %j', (fila, celdas) => {
  expect(celdasDe(fila)).toEqual(celdas);
});

// Across several lines the semicolon parts the values and the comma is decimal: 1.5·4 − 2·3 = 0.
// On a single line the semicolon parts the rows: 1·5 − 2·3 = −1.
test.each([
  ['1,5; 2\n3; 4', 0],
  ['1; 2\n3; 5', -1],
  ['1, 2; 3, 5', -1],
  ['[1, 2; 3, 5]', -1],
  ['1 2; 3 5', -1],
])('the matrix «%s» has the determinant %s', (A, det) => {
  expect(ficha(da('matriz', { A }), 'det A')).toBe(det < 0 ? '\\text{−}1' : '0');
});

test('a matrix of the wrong shape is told by its rows', () => {
  // The empty line is not counted, so the short row is number 2.
  expect(da('matriz', { A: '1, 2\n\n3' }).error).toBe('«matriz A»: la fila 2 tiene 1 valor y la primera 2.');
  expect(ficha(da('matriz', { A: '0,5 2\n1,5 3' }), 'det A')).toBe('\\text{−}1{,}5');
  expect(da('matriz', { A: '0,5 2\n1,5 x' }).error).toContain('fila 2, valor 2 («x»)');
  // Decimal comma and fraction in one row: 0.5·3 − 0.25·1 = 1.25.
  expect(ficha(da('matriz', { A: '0,5 1/4\n1 3' }), 'det A')).toBe('1{,}25');
  expect(da('matriz', { A: '0,5 2\n1,5 3 4' }).error).toContain('«0,5» son dos valores');
  expect(da('matriz', { A: '0,5, 2' }).aviso).toContain('«0,5» son dos valores');
  expect(da('matriz').aviso).toBeUndefined();
  // The matrix is the identity, so x is simply the first value of Sb.
  expect(ficha(da('sistema', { SA: '1 0\n0 1', Sb: '0,5; 2' }), 'x')).toBe('0{,}5');
  expect(da('matriz', { A: '1, hola' }).error).toContain('«matriz A», fila 1, valor 2 («hola»)');
  expect(da('propios', { PA: '1, 2' }).error).toBe('«matriz A (2×2 o 3×3)» debe ser cuadrada (1×2).');
});

test('the inverse is written with fractions, and a singular matrix never has a tiny determinant', () => {
  // The determinant is 7 − 10 = −3, so the inverse holds −2/−3 = 2/3, which decimals could not
  // show exactly.
  const res = da('matriz', { A: '1, 2\n5, 7' });
  expect(pasos(res)).toContain('A^{-1}');
  expect(pasos(res)).toContain('\\frac{2}{3}');
  // The third row is twice the second less the first, hence rank 2, though decimals such as 0.1
  // have no exact binary form.
  const sin = da('matriz', { A: '0.1 0.2 0.3\n0.4 0.5 0.6\n0.7 0.8 0.9' });
  expect([ficha(sin, 'det A'), ficha(sin, 'invertible'), ficha(sin, 'rango')]).toEqual(['0', 'no (det = 0)', '2']);
  // The Hilbert matrix of order 10 is invertible on paper, but its determinant is so tiny that the
  // cards must hedge instead of claiming either case.
  const hilbert = Array.from({ length: 10 }, (_, i) =>
    Array.from({ length: 10 }, (_, j) => `1/${i + j + 1}`).join(' '),
  );
  const casi = da('matriz', { A: hilbert.join('\n') });
  expect([ficha(casi, 'det A'), String(ficha(casi, 'invertible')).slice(0, 13)]).toEqual([
    '\\approx 0',
    'casi singular',
  ]);
  expect(da('matriz', { A: Array(51).fill('1').join('\n') }).error).toContain('hasta 50 filas');
});

test('systems say how many solutions they have, and Cramer agrees with the elimination', () => {
  const res = da('sistema', { smet: 'cramer' });
  expect([ficha(res, 'x'), ficha(res, 'y')]).toEqual(['2', '1']);
  expect(res.vista).toEqual({ x0: -3.2, x1: 3.2, y0: -3.2, y1: 3.2 });
  // The two lines differ only in the fourth decimal; a name rounded to fewer would make them look
  // the same.
  const casi = da('sistema', { SA: '1 1\n1 1,0001', Sb: '2, 2' });
  expect(casi.objetos?.[1]?.nombre).toBe('x + 1,0001y = 2');
  // The second equation is twice the first, so y stays free as t and x = 2 − t.
  const muchas = da('sistema', { SA: '1, 1\n2, 2', Sb: '2, 4' });
  expect([ficha(muchas, 'solución'), ficha(muchas, 'x'), ficha(muchas, 'y')]).toEqual([
    'infinitas (compatible indeterminado, 1 parámetro)',
    '2 - t',
    't',
  ]);
  const ninguna = da('sistema', { SA: '1, 1\n1, 1', Sb: '20, 30' });
  expect(ficha(ninguna, 'solución')).toBe('ninguna (incompatible)');
  // both lines are in sight
  expect(ninguna.vista!.x1).toBeGreaterThan(30);
  // A row of three values in the tab for two unknowns earns a pointer to the 3×3 tab, not just a
  // refusal.
  expect(da('sistema', { SA: '1, 1, 1', Sb: '1' }).aviso).toContain('Sistema 3×3');
  expect(da('sistema3', { S3A: '1, 2', S3b: '1' }).error).toContain('tres incógnitas');
});

// The four numbers go row by row: ta and tb above, tc and td below. The scale of 1e-5 has
// determinant 1e-10 and must still not pass for a degenerate map.
test.each([
  [[0, -1, 1, 0], 'rotación de 90°'],
  [[1, 0, 0, -1], 'reflexión respecto al eje x'],
  [[1, 2, 0, 1], 'cizalla (shear) horizontal'],
  [[1, 0, 2, 1], 'cizalla (shear) vertical'],
  [[2, 0, 0, 2], 'homotecia (escala uniforme ×2)'],
  [[0.6, 0.8, 0.8, -0.6], 'reflexión respecto a una recta por el origen'],
  [[1, 2, 2, 4], 'degenerada: colapsa el plano sobre una recta'],
  [[0, 0, 0, 0], 'degenerada: colapsa el plano en el origen (matriz nula)'],
  [[1e-5, 0, 0, 1e-5], 'homotecia (escala uniforme ×1×10⁻⁵)'],
  [[2, 1, 0.5, 1.5], undefined],
])('the map of %j is «%s»', ([ta, tb, tc, td], tipo) => {
  expect(ficha(da('transformacion', { ta: ta!, tb: tb!, tc: tc!, td: td! }), 'tipo')).toBe(tipo);
});

test('eigenvectors of random matrices are eigenvectors, and those of small matrices are told apart', () => {
  expect(ficha(da('propios'), 'λ₁')).toBe('2');
  expect(pasos(da('propios'))).toContain('\\begin{bmatrix}-1 \\\\ 2\\end{bmatrix}'.replaceAll('-', '\\text{−}'));
  expect(ficha(da('propios', { PA: '2, 1\n0, 2' }), 'diagonalizable')).toBe(
    'no: solo 1 vector propio independiente para n = 2',
  );
  // A repeated eigenvalue gets one card, with its multiplicity in the label.
  expect(ficha(da('propios', { PA: '1 0 0\n0 1 0\n0 0 1' }), 'λ₁ (×3)')).toBe('1');
  // an inductance in henries
  const henrios = da('propios', { PA: '4e-7 1e-7\n2e-7 3e-7' });
  // Trace 7e-7 and determinant 10e-14 give 2e-7 and 5e-7. A fixed tolerance of everyday size would
  // take the two for equal, or for zero.
  expect([ficha(henrios, 'λ₁'), ficha(henrios, 'diagonalizable')]).toEqual([
    '2\\times 10^{\\text{−}7}',
    'sí: n vectores propios independientes',
  ]);
  let semilla = 7;
  // A generator with a fixed seed, so that a failure comes back on each run. The products stay
  // below 2^53 and are therefore exact. Entries go from −9 to 9; the first is 7·48271 mod 19 − 9 =
  // −8.
  const azar = (): number => ((semilla = (semilla * 48271) % 2147483647) % 19) - 9;
  for (let i = 0; i < 300; i++) {
    const A = [0, 1, 2].map(() => [azar(), azar(), azar()]);
    for (const v of Matrices.eigen(A).valores.filter((z) => z.real)) {
      // The residue is measured after `bonito`, so tidying a vector may not push it out of its
      // eigenspace.
      const base = Matrices.espacioPropio(A, v.re).map(bonito);
      // Without this an empty basis would pass, since the loop below would check nothing.
      expect(base.length).toBeGreaterThan(0);
      for (const b of base) expect(Matrices.residuoPropio(A, v.re, b)).toBeLessThan(1e-6);
    }
  }
});

// Powers group from the left, so 2^3^2 is 8² = 64, and a sign stays outside its power. A^t
// transposes although t has a value, while t(2) is the product 5·2.
test.each([
  [
    'A*B - B*A',
    [
      [-1, -3],
      [3, 1],
    ],
  ],
  [
    'A^-1 * A',
    [
      [1, 0],
      [0, 1],
    ],
  ],
  [
    '2A - B',
    [
      [2, 3],
      [5, 8],
    ],
  ],
  [
    '2,5*A',
    [
      [2.5, 5],
      [7.5, 10],
    ],
  ],
  [
    'A^2^2',
    [
      [199, 290],
      [435, 634],
    ],
  ],
  [
    'A^t',
    [
      [1, 3],
      [2, 4],
    ],
  ],
  [
    'A^0',
    [
      [1, 0],
      [0, 1],
    ],
  ],
  ['|A|', -2],
  ['|-3|', 3],
  ['2^3^2', 64],
  ['-2^2', -4],
  ['t(2)', 10],
  ['det(A*P) - det(A)*det(P)', 0],
  ["A_1_2*A_1_2'", [[14]]],
])('«%s» is %j', (texto, sale) => {
  const v = valor(texto);
  // Matrices are rounded to nine decimals before comparing, and adding 0 turns −0 into 0, which
  // toEqual would tell apart.
  if (typeof sale === 'number') expect(v).toBeCloseTo(sale, 12);
  else expect((v as number[][]).map((f) => f.map((x) => Number(x.toFixed(9)) + 0))).toEqual(sale);
  const { tex, pasos } = evalua(texto);
  // Collects the TeX that `mathml` cannot turn into anything, so a failure shows the offending
  // pieces themselves.
  expect([tex, ...pasos.map((p) => p.tex!)].filter((t) => !mathml(t))).toEqual([]);
});

// Only part of each message is compared. The 50000 brackets must end in the reader's own message
// and not in an exhausted call stack.
test.each([
  ['AB', 'Para multiplicar escribe A*B o A B.'],
  ['|A||B|', 'Sobra «|B|» al final.'],
  ['A^0.5', 'Una matriz solo se eleva a exponentes enteros.'],
  ['A^-0.5', 'El exponente debe ser un número entero.'],
  ['A + 1', 'No se suma una matriz con un número.'],
  ['1/0', 'División entre cero.'],
  ['2/A', 'No se divide entre una matriz'],
  ['I(2.5)', 'I(n) necesita un entero: I(2,5) no existe.'],
  ['I(20000)', 'I(n) llega hasta I(50).'],
  ['A_1_2*A', 'Producto imposible: 1×3 por 2×2'],
  ['A^999999999', 'demasiado grande'],
  ['(-8)^0.5', 'no es un número real'],
  [`${'('.repeat(50000)}1`, 'demasiados paréntesis'],
  ['α', 'No entiendo «α».'],
])('«%s» fails in words', (texto, porque) => {
  expect(() => evalua(texto)).toThrow(porque);
});

test('the operations tab keeps its list when there is nothing to calculate, and refuses names twice', () => {
  const res = da('operaciones');
  expect([ficha(res, 'det'), ficha(res, 'traza'), ficha(res, 'rango')]).toEqual(['38', '13', '2']);
  expect(pasos(res)).toContain('(AB)_{11} = 1 \\cdot 0 + 2 \\cdot 1 = 2');
  // A blank expression still leaves the table with its three rows.
  expect(da('operaciones', { expr: ' ' }).tabla?.filas).toHaveLength(3);
  const dos = [
    { n: 'A', t: '1' },
    { n: 'A', t: '2' },
  ];
  expect(da('operaciones', { mats: JSON.stringify(dos) }).error).toBe('Hay dos matrices llamadas «A».');
});

test('zeros of a product or a difference are zeros, and small entries stay', () => {
  // The later P replaces the one from MATS, as a Map keeps the last value of a repeated key.
  const M = new Map([
    ...MATS,
    [
      'M',
      [
        [2, -1, 0.3],
        [0.7, 3, 1],
        [5, 0.1, -4],
      ],
    ],
    [
      'P',
      [
        [1e-20, 0],
        [0, 3],
      ],
    ],
  ] as [string, number[][]][]);
  const de = (texto: string): unknown => evaluaMatrices(texto, M, () => Number.NaN).valor;
  const ceros = (texto: string): number[] => (de(texto) as { m: number[][] }).m.flat().filter((x) => x !== 0);
  // An identity of order 2 has two entries other than zero, one of order 3 has three, and a matrix
  // less itself has none.
  expect([ceros('A^-1*A').length, ceros('M⁻¹M').length, ceros('M^3 - M*M²').length]).toEqual([2, 3, 0]);
  // 1e-20 is tiny but is the whole of its own sum, so it must not be swept away as rounding.
  expect(de('P*P^0')).toEqual({
    m: [
      [1e-20, 0],
      [0, 3],
    ],
  });
});

test.each(['[1 2; 3 4]', '[[1, 2], [3, 4]]', '[1, 2]\n[3, 4]', '(1 2); (3 4)', '[\n1 2\n3 4\n]'])(
  'a matrix in brackets: %s',
  (A) =>
    expect([ficha(da('matriz', { A }), 'tamaño'), ficha(da('matriz', { A }), 'det A')]).toEqual([
      '2×2 (cuadrada)',
      '\\text{−}2',
    ]),
);

test('a letter that was taken for a unit is told, unless the sheet gives it a value', () => {
  expect(da('matriz', { A: '1 m\n2 3' }).aviso).toContain('«m» se leyó como unidad');
  expect(da('transformacion', { ta: 'm' }).aviso).toContain('«m» se leyó como unidad');
  // With m := 3 on the sheet the letter has a value, and the warning would be false.
  expect(resultadoBajo(['m := 3'], 'lab-algebra', 'matriz', { A: '1 m\n2 3' }).aviso).toBeUndefined();
});

conMotor('with the algebra engine', () => {
  // Typed decimals count as exact fractions: for 0.5 and 0.1 the root is that of 0.09 + 0.95 =
  // 26/25, that is √26/5.
  test.each([
    ['1/3 2/3\n1 2', '\\frac{7}{3}:\\; \\left[\\begin{matrix}1\\\\3\\end{matrix}\\right]'],
    ['0.5 1\n1 0.1', '\\frac{\\sqrt{26}}{5}'],
    ['sqrt(2) 1\n1 0', '\\frac{\\sqrt{2} - \\sqrt{6}}{2}'],
  ])('the eigenvalues of %s are exact', async (PA, dice) => {
    expect(ficha(await resultadoExacto('lab-algebra', 'propios', { PA }), 'exactos (SymPy)')).toContain(dice);
  });

  test('those without a short form are not called exact', async () => {
    // Here the card changes its label too, so decimals never stand under the word for exact.
    const res = await resultadoExacto('lab-algebra', 'propios', { PA: '1 2 3\n4 5 6\n7 8 10' });
    expect(ficha(res, 'valores propios (SymPy), con decimales')).toContain('\\approx 16{,}7075');
  });
});

// Complex eigenvalues, from no real direction at all to two. In the 4×4 case the last two
// coordinates turn among themselves, and only the axes of 2 and 3 stay.
test.each<[PA: string, dice: string]>([
  ['0, -1\n1, 0', 'no hay direcciones reales invariantes'],
  ['0, 0, 1\n0, 1, 0\n-1, 0, 0', 'la única dirección real invariante es la de (0; 1; 0)'],
  ['2, 0, 0, 0\n0, 3, 0, 0\n0, 0, 0, -1\n0, 0, 1, 0', 'salen de (1; 0; 0; 0) y (0; 1; 0; 0)'],
])('what turns may leave an axis in its place', (PA, dice) =>
  expect(ficha(da('propios', { PA }), 'diagonalizable')).toContain(dice),
);
