import { expect, test } from 'vitest';
import { Matrices as M } from '.';

const hilbert = (n: number) =>
  Array.from({ length: n }, (_, i) => Array.from({ length: n }, (_, j) => 1 / (i + j + 1)));
const decimos = [
  [0.1, 0.2, 0.3],
  [0.4, 0.5, 0.6],
  [0.7, 0.8, 0.9],
];
const cerca = (A: number[][]) => A.map((f) => f.map((x) => expect.closeTo(x, 8)));

test('what is not a matrix is refused with the reason', () => {
  const lejanos = [
    [1e300, 1],
    [1, 1e300],
  ];
  const casos: [() => unknown, string][] = [
    [() => M.revisa([]), 'Esto necesita una matriz con al menos una fila.'],
    [() => M.inversa([]), 'La inversa necesita una matriz con al menos una fila.'],
    [() => M.determinante([[1, 2], [3]]), 'La fila 2 tiene 1 valores y la primera tiene 2'],
    [() => M.rango([[1, Number.NaN]]), 'La celda (1, 2) no es un número usable.'],
    [() => M.determinante([[1, 2]]), 'El determinante solo existe en matrices CUADRADAS; esta es 1×2.'],
    [() => M.suma([[1]], [[1, 2]]), 'una es 1×1 y la otra 1×2'],
    [
      () => M.producto([[1, 2]], [[1, 2]]),
      'las columnas de la primera (2) deben ser tantas como las filas de la segunda (1)',
    ],
    [() => M.potencia([[1]], 1.5), 'El exponente debe ser un número entero.'],
    [() => M.inversa(decimos), 'rango 2 < 3), así que su determinante vale 0. Cambia'],
    [() => M.inversa(hilbert(10)), 'CASI singular'],
    [
      () =>
        M.laplace(
          [
            [1, 0, 0],
            [0, 1, 0],
            [0, 0, 1],
          ],
          3,
        ),
      'La fila 4 no existe: van de 1 a 3.',
    ],
    [
      () =>
        M.resolver(
          [
            [1, 2],
            [3, 4],
          ],
          [1, 2, 3],
        ),
      'debe tener 2 valores, uno por ecuación.',
    ],
    [() => M.resolver(hilbert(10), hilbert(10)[0]!), 'CASI singular'],
    [() => M.parteAmpliada([[1], [2]]), 'Con 1 columnas no queda nada a la izquierda de la raya'],
    [() => M.eigen2(decimos), 'Este cálculo rápido es para matrices 2×2.'],
    [() => M.eigen(lejanos), 'no ha convergido en esta matriz 2×2.'],
  ];
  for (const [f, texto] of casos) expect(f).toThrow(texto);
});

test('cleaning removes noise and nothing else', () => {
  expect([0.1 + 0.2, -0, 1e-16, 2.9999999999999996].map((x) => M.limpio(x))).toEqual([0.3, 0, 0, 3]);
  expect(M.limpio(1e-16, 1e-20)).toBe(1e-16);
});

test('every row operation is recorded as it is done by hand', () => {
  const pasos = (A: number[][], pivoteo?: string) => M.rref(A, { pivoteo }).pasos.map((p) => p.texto);
  expect(
    pasos([
      [2, 4],
      [1, 3],
    ]),
  ).toEqual(['F1 ÷ 2', 'F2 − 1·F1', 'F1 − 2·F2']);
  expect(
    pasos([
      [1, 2],
      [3, 4],
    ]),
  ).toEqual(['F1 ↔ F2', 'F1 ÷ 3', 'F2 − 1·F1', 'F2 ÷ 0.666666666667', 'F1 − 1.33333333333·F2']);
  expect(
    pasos(
      [
        [1, 2],
        [3, 4],
      ],
      'escolar',
    ),
  ).toEqual(['F2 − 3·F1', 'F2 ÷ (−2)', 'F1 − 2·F2']);
  expect(
    pasos(
      [
        [0, 1],
        [5, 1],
        [-1, 2],
      ],
      'escolar',
    )[0],
  ).toBe('F1 ↔ F3');
  expect(
    pasos([
      [1, 2],
      [-0.5, 3],
    ])[0],
  ).toBe('F2 + 0.5·F1');
  expect(
    M.rref([
      [1, 2],
      [3, 4],
    ]),
  ).toMatchObject({
    det: -2,
    intercambios: 1,
    rango: 2,
    pivotes: [0, 1],
    R: [
      [1, 0],
      [0, 1],
    ],
  });
  expect(
    M.rref(
      [
        [1, 1, 1],
        [1, 1, 2],
      ],
      { maxCol: 2 },
    ).R,
  ).toEqual([
    [1, 1, 1],
    [0, 0, 1],
  ]);
});

test('neither the scale of the matrix nor the units of a row or column change a decision', () => {
  const A = [
    [2, 1, 0],
    [1, 3, 1],
    [0, 1, 4],
  ];
  for (const [d1, d2] of [
    [1, 1],
    [1e9, 1e9],
    [1e-12, 1e-12],
    [1e11, 1e-6],
  ] as const) {
    const B = A.map((f, i) => f.map((x, j) => x * (i ? d1 : d2) * (j ? 1e-7 : 1)));
    expect(M.rango(B)).toBe(3);
    const escala = d1 * d1 * d2 * 1e-14;
    expect(M.determinante(B) / escala).toBeCloseTo(18, 9);
    const I = M.producto(B, M.inversa(B));
    expect(I.map((f, i) => f[i])).toEqual([expect.closeTo(1, 9), expect.closeTo(1, 9), expect.closeTo(1, 9)]);
    const s = M.clasifica(
      B,
      B.map((f) => f[0]! + f[1]! * 1e7 + f[2]! * 1e7),
    );
    expect(s).toMatchObject({ tipo: 'unica', x: [1, 1e7, 1e7], nombre: 'sistema compatible determinado' });
  }
  expect(M.determinante(M.diagonal([1e-4, 1e-4, 1e-4, 1e-4]))).toBeCloseTo(1e-16, 28);
  expect(M.determinante([[1e-20]])).toBe(1e-20);
  expect(
    M.determinante([
      [1e9, 0],
      [0, 1e-9],
    ]),
  ).toBe(1);
  expect(M.determinante(decimos)).toBe(0);
  expect(M.inversa(M.escalar(M.identidad(2), 1e9))).toEqual([
    [1e-9, 0],
    [0, 1e-9],
  ]);
  expect(
    M.rango([
      [1e10, 1],
      [1, 1e-10],
    ]),
  ).toBe(1);
  expect(
    M.nucleo([
      [1e10, 1],
      [1, 1e-10],
    ]),
  ).toEqual([[-1e-10, 1]]);
});

test('adjugate, Laplace expansion and powers', () => {
  expect(M.adjunta([[0]])).toEqual([[1]]);
  expect(
    M.adjunta([
      [1, 2],
      [2, 4],
    ]),
  ).toEqual([
    [4, -2],
    [-2, 1],
  ]);
  const A = [
    [1, 2, 3],
    [0, 4, 5],
    [1, 0, 6],
  ];
  const l = M.laplace(A, 1, true);
  expect([l.determinante, M.determinante(A), ...l.terminos.map((t) => t.producto)]).toEqual([22, 22, 10, 12, 0]);
  expect(M.producto(A, M.adjunta(A))).toEqual([
    [22, 0, 0],
    [0, 22, 0],
    [0, 0, 22],
  ]);
  expect(
    M.potencia(
      [
        [1, 1],
        [0, 1],
      ],
      -3,
    ),
  ).toEqual([
    [1, -3],
    [0, 1],
  ]);
  expect(M.potencia(A, 0)).toEqual(M.identidad(3));
  expect(M.inversa(hilbert(9)).aviso).toContain('mal condicionada');
});

test('systems follow Rouché and Frobenius', () => {
  expect(
    M.clasifica(
      [
        [2, 1],
        [1, -1],
      ],
      [[5], [1]],
    ),
  ).toMatchObject({
    tipo: 'unica',
    x: [2, 1],
    texto: 'Compatible determinado: rango(A) = rango(A|b) = 2 = número de incógnitas. Hay UNA sola solución.',
  });
  expect(
    M.clasifica(
      [
        [1, 1],
        [2, 2],
      ],
      [1, 2],
    ),
  ).toMatchObject({
    tipo: 'infinitas',
    particular: [1, 0],
    libres: [1],
    base: [[-1, 1]],
    gradosLibertad: 1,
    texto:
      'Compatible indeterminado: rango(A) = rango(A|b) = 1 < 2 incógnitas. Hay INFINITAS soluciones, con 1 parámetro libre.',
  });
  expect(
    M.clasifica(
      [
        [1, 1],
        [1, 1],
      ],
      [1, 2],
    ),
  ).toMatchObject({ tipo: 'ninguna', rangoA: 1, rangoAb: 2 });
  expect(M.clasifica([[1, 2, 3]], [4]).texto).toContain('con 2 parámetros libres.');
  expect(
    M.resolver(
      [
        [1, 1],
        [1, -1],
        [2, 0],
      ],
      [3, 1, 4],
    ),
  ).toMatchObject({ tipo: 'unica', x: [2, 1] });
  expect(
    M.nucleo([
      [1, 2],
      [2, 4],
    ]),
  ).toEqual([[-2, 1]]);
  expect(M.nucleo(M.identidad(3))).toEqual([]);
});

test('solutions keep all their digits, and are written with twelve', () => {
  const A = [
    [3, 0.1],
    [-7, 3],
  ];
  const s = M.resolver(A, [1, -6]);
  const x = s.tipo === 'unica' ? s.x : [];
  // Exactly 36/97 and −110/97.
  expect(x).toEqual([expect.closeTo(36 / 97, 15), expect.closeTo(-110 / 97, 15)]);
  const Ax = M.producto(
    A,
    x.map((v) => [v]),
  );
  expect(M.aLatex(Ax)).toBe('\\begin{bmatrix}1 \\\\ -6\\end{bmatrix}');
  expect(M.aLatex([x, [123456789012345, 1e-20]])).toContain(
    '0{,}371134020619 & -1{,}13402061856 \\\\ 123456789012345 & ',
  );
});

test('labels and LaTeX', () => {
  const casos: [number[][], string[]][] = [
    [
      [
        [1, 0],
        [0, 1],
      ],
      ['identidad', 'invertible', 'ortogonal (Aᵀ = A⁻¹)'],
    ],
    [
      [
        [Math.cos(Math.PI / 2), 1],
        [-1, 0],
      ],
      ['antisimétrica', 'invertible', 'ortogonal (Aᵀ = A⁻¹)'],
    ],
    [
      [
        [2, 1],
        [1, 2],
      ],
      ['simétrica', 'invertible'],
    ],
    [
      [
        [1, 2],
        [0, 3],
      ],
      ['triangular superior', 'invertible'],
    ],
    [
      [
        [1, 2, 3],
        [4, 5, 6],
      ],
      ['rectangular 2×3'],
    ],
    [
      [
        [0, 0],
        [0, 0],
      ],
      ['matriz nula'],
    ],
    [decimos, ['singular (no tiene inversa)']],
  ];
  for (const [A, etiquetas] of casos) expect(M.propiedades(A)).toEqual(etiquetas);
  expect(
    M.aLatex(
      [
        [1, 2.5, 3],
        [4, 1e-7, 6],
      ],
      2,
    ),
  ).toBe('\\left[\\begin{array}{cc|c}1 & 2{,}5 & 3 \\\\ 4 & 1\\cdot 10^{-7} & 6\\end{array}\\right]');
  expect([M.aLatex([[1]], 1), M.aLatex([])]).toEqual(['\\begin{bmatrix}1\\end{bmatrix}', '[\\;]']);
});

test('eigenvalues are right to the last digit, repeated ones too', () => {
  const c = (re: number, im = 0) => ({ re, im });
  const casos: [number[][], { re: number; im: number }[]][] = [
    [
      [
        [2, 1],
        [1, 2],
      ],
      [c(3), c(1)],
    ],
    [
      [
        [0, -1],
        [1, 0],
      ],
      [c(0, 1), c(0, -1)],
    ],
    [
      [
        [2, 0, 0],
        [0, 3, 4],
        [0, 4, 9],
      ],
      [c(11), c(2), c(1)],
    ],
    [
      [
        [0, -1, 0],
        [1, 0, 0],
        [0, 0, 2],
      ],
      [c(2), c(0, 1), c(0, -1)],
    ],
    [
      [
        [0.3, 0.2],
        [-0.2, -0.1],
      ],
      [c(0.1), c(0.1)],
    ],
    // One triple value with a single eigenvector: three equal digits where rounding would show 5.
    [
      [
        [5, 4, 3],
        [-1, 0, -3],
        [1, -2, 1],
      ].map((f) => f.map((x) => x * 1e-12)),
      [c(4e-12), c(4e-12), c(-2e-12)],
    ],
    [
      [
        [1e9, 0],
        [0, 1e-9],
      ],
      [c(1e9), c(1e-9)],
    ],
    [
      [
        [1 / 3, 1],
        [0, 1 / 3],
      ],
      [c(1 / 3), c(1 / 3)],
    ],
  ];
  for (const [A, valores] of casos) expect(M.valoresPropios(A)).toEqual(valores);
  expect(
    M.polinomioCaracteristico([
      [2, 1],
      [1, 2],
    ]),
  ).toEqual({
    coeficientes: [3, -4, 1],
    grado: 2,
    texto: 'λ^2 − 4λ + 3 = 0',
    latex: '\\lambda^{2} - 4\\lambda + 3 = 0',
  });
  expect(
    M.polinomioCaracteristico([
      [0, 0],
      [0, 0],
    ]).texto,
  ).toBe('λ^2 = 0');
});

test('eigenvectors, diagonalisation and why there is none', () => {
  const E = M.eigen([
    [4, 1],
    [2, 3],
  ]);
  expect(E.valores.map((v) => [v.valor, v.vectores])).toEqual([
    [5, [[1, 1]]],
    [2, [[-1, 2]]],
  ]);
  expect(
    M.diagonaliza([
      [4, 1],
      [2, 3],
    ]),
  ).toMatchObject({
    P: [
      [1, -1],
      [1, 2],
    ],
    D: [
      [5, 0],
      [0, 2],
    ],
    desvio: 0,
  });
  expect(
    M.eigen([
      [2, 1],
      [0, 2],
    ]),
  ).toMatchObject({
    valores: [{ valor: 2, multiplicidad: 2, vectores: [[1, 0]] }],
    aviso: 'No es diagonalizable: solo hay 1 vector propio independiente y harían falta 2.',
  });
  expect(() =>
    M.diagonaliza([
      [2, 1],
      [0, 2],
    ]),
  ).toThrow('Esta matriz no se puede diagonalizar. No es');
  expect(
    M.eigen([
      [0, -1, 0],
      [1, 0, 0],
      [0, 0, 2],
    ]),
  ).toMatchObject({
    valores: [{ vectores: [[0, 0, 1]] }, { aviso: /\(0 \+ 1i\)/ }, { aviso: /\(0 − 1i\)/ }],
    aviso: 'No es diagonalizable con números reales: hay valores propios complejos.',
  });
  expect(
    [
      [0.5, 1, 0.25],
      [-2, 1],
      [1, Math.SQRT2],
      [0, 0],
    ].map((v) => M.vectorBonito(v)),
  ).toEqual([
    [2, 4, 1],
    [2, -1],
    [expect.closeTo(Math.SQRT1_2, 11), 1],
    [0, 0],
  ]);
  expect(
    M.eigen2([
      [0, -1],
      [1, 0],
    ]),
  ).toEqual({ reales: false, parteReal: 0, parteImag: 1, discriminante: -4 });
});

test('random matrices are rebuilt from their eigenvectors', () => {
  for (let n = 2; n <= 12; n++) {
    const T = M.aleatoria(n, n);
    const S = M.suma(T, M.transpuesta(T));
    const { P, D, Pinv } = M.diagonaliza(S);
    expect(M.producto(M.producto(P, D), Pinv)).toEqual(cerca(S));
    const suma = M.valoresPropios(T).reduce((s, z) => s + z.re, 0);
    expect(suma).toBeCloseTo(M.traza(T), 9);
  }
});

test('P·D·P⁻¹ is the matrix again, with its zeros', () => {
  for (const A of [
    [
      [1, 2, 0],
      [2, 1, 0],
      [0, 0, 5],
    ],
    [
      [5, 0, 3],
      [0, 2, 0],
      [3, 0, 1],
    ],
  ]) {
    const { P, D, Pinv } = M.diagonaliza(A);
    expect(M.producto(M.producto(P, D), Pinv)).toEqual(A);
  }
});
