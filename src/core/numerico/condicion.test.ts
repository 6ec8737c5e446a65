import { expect, test } from 'vitest';
import { condicionNumerica, determinanteJuzgado, inversaJuzgada, juzgaCondicion } from './condicion';
import { elimina, type Filas, rangoIgualado } from './eliminacion';

const hilbert = (n: number) =>
  Array.from({ length: n }, (_, i) => Array.from({ length: n }, (_, j) => 1 / (i + j + 1)));
const c = (re: number, im: number) => ({ re, im });
const casiSingularC: Filas = [
  [c(2, 3), c(4, 6)],
  [1, 2.000000001],
];

test('the condition number, whatever the units of rows and columns', () => {
  const casos: [Filas, number, number][] = [
    [
      [
        [1, 0],
        [0, 1],
      ],
      1,
      2,
    ],
    [
      [
        [1e-15, 0],
        [0, 1e-15],
      ],
      1,
      2,
    ],
    [
      [
        [1, 1e-12],
        [1, 2e-12],
      ],
      3 + 2 * Math.SQRT2,
      6,
    ],
    // its zeros part it in two
    [
      [
        [1, -2, 2],
        [-2, 0, 0],
        [1, 2, -3],
      ],
      5 + Math.sqrt(24),
      11,
    ],
    [casiSingularC, 8e9, 8e9],
    [hilbert(9), 1.0334e11, 1.0335e11],
    [hilbert(10), 3.1286e12, 3.1289e12],
    [
      [
        [1, 2],
        [2, 4],
      ],
      Number.POSITIVE_INFINITY,
      Number.POSITIVE_INFINITY,
    ],
  ];
  for (const [A, k, kDet] of casos) {
    const r = condicionNumerica(A);
    if (Number.isFinite(k)) expect([r.k / k, r.kDet / kDet]).toEqual([expect.closeTo(1, 4), expect.closeTo(1, 4)]);
    else expect(r).toEqual({ k, kDet, X: null, singular: true });
  }
  expect(() => condicionNumerica([[1, 2], [3]])).toThrow('El número de condición es de matrices CUADRADAS.');
  expect(() => condicionNumerica([])).toThrow('CUADRADAS');
});

test('inverses and determinants say how many digits hold', () => {
  expect(
    inversaJuzgada([
      [2, 0],
      [0, 4e-12],
    ]),
  ).toEqual({
    X: [
      [0.5, 0],
      [0, 2.5e11],
    ],
    aviso: null,
  });
  expect(inversaJuzgada(casiSingularC).aviso).toBe(
    'La matriz está mal condicionada (número de condición 8×10⁹): de las cifras que se enseñan solo son fiables unas 5.',
  );
  expect(inversaJuzgada(hilbert(9)).aviso).toContain('unas 4.');
  expect(() => inversaJuzgada(hilbert(10))).toThrow('quedarían como mucho 3 correctas');
  expect(() => inversaJuzgada([[0]])).toThrow('no tiene inversa');
  // two rows with nothing but one same column, among others that hide it
  const sinPivote = [
    [0, 3, 0, 0, 0],
    [4, -1, 1, 0, 0],
    [0, 5, 2, 5, 0],
    [0, 1, 2, 0, 2],
    [0, -5, 0, 0, 0],
  ];
  expect(() => inversaJuzgada(sinPivote)).toThrow('no tiene inversa');
  expect(determinanteJuzgado(sinPivote).det).toBe(0);
  expect(() =>
    inversaJuzgada([
      [1, 2, 3],
      [4, 5, 6],
      [7, 8, 9],
    ]),
  ).toThrow('no tiene inversa');
  const h = determinanteJuzgado(hilbert(10), true);
  expect(Number(h.det) / 2.16417922643149e-53).toBeCloseTo(1, 3);
  expect(h.aviso).toBe(
    'El determinante es muy sensible al redondeo (su número de condición vale 3,1×10¹²): de las cifras que se enseñan solo son fiables unas 3. La matriz está casi singular.',
  );
  expect(juzgaCondicion(Number.POSITIVE_INFINITY)?.texto).toContain('no quedaría ninguna correcta');
  expect(juzgaCondicion(10)).toBeNull();
});

test('rank and solution do not depend on the scales', () => {
  expect(
    rangoIgualado([
      [1, 1e-12],
      [1, 2e-12],
    ]),
  ).toBe(2);
  expect(
    rangoIgualado([
      [1, 2, 3],
      [4, 5, 6],
      [7, 8, 9],
    ]),
  ).toBe(2);
  expect(
    rangoIgualado([
      [c(0, 1), c(1, 0)],
      [c(-1, 0), c(0, 1)],
    ]),
  ).toBe(1);
  // The system x + 2y = 3, 3x − y = 2 with its equations and unknowns in other units.
  const { x, det } = elimina(
    [
      [1e5, 2e19],
      [3e-9, -1e5],
    ],
    [3e11, 2e-3],
  );
  expect([x![0]! * 1e-6, x![1]! * 1e8]).toEqual([expect.closeTo(1, 12), expect.closeTo(1, 12)]);
  expect(det / -7e10).toBeCloseTo(1, 12);
  expect(
    elimina(
      [
        [1, 2],
        [2, 4],
      ],
      [1, 2],
    ),
  ).toEqual({ x: null, det: 0, singular: true });
});
