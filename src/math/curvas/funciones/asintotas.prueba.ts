/** Where a function has its asymptotes between −10 and 10, and the lines y = m·x + b that it nears far out. */
export type CasoDeAsintotas = readonly [
  texto: string,
  verticales: readonly number[],
  rectas: readonly (readonly [m: number, b: number])[],
];

const { PI } = Math;
const impares = (paso: number): number[] => [-5, -3, -1, 1, 3, 5].map((k) => k * paso);

/** Functions of schoolbooks. */
export const ASINTOTAS: readonly CasoDeAsintotas[] = [
  // quotients
  ['1/x', [0], [[0, 0]]],
  ['1/x^2', [0], [[0, 0]]],
  ['4/x^2-1', [0], [[0, -1]]],
  ['1/(x^2-4)', [-2, 2], [[0, 0]]],
  ['(2x^2+1)/(x^2-3)', [-Math.sqrt(3), Math.sqrt(3)], [[0, 2]]],
  ['(x^2+1)/(x-2)', [2], [[1, 2]]],
  ['x^3/(x^2-1)', [-1, 1], [[1, 0]]],
  ['(3x-1)/(2x+5)', [-2.5], [[0, 1.5]]],
  ['x^3/(x-1)', [1], []],
  ['1/(x^2+1)', [], [[0, 0]]],
  ['(x^2-1)/(x-1)', [], []],
  ['(x^2-4)/(x^2-5x+6)', [3], [[0, 1]]],
  ['x/(x-1)^3', [1], [[0, 0]]],
  // roots
  ['sqrt(x)', [], []],
  ['1/sqrt(x)', [0], [[0, 0]]],
  [
    'sqrt(x^2+1)',
    [],
    [
      [-1, 0],
      [1, 0],
    ],
  ],
  [
    'sqrt(x^2-4x)',
    [],
    [
      [-1, 2],
      [1, -2],
    ],
  ],
  [
    'x/sqrt(x^2-4)',
    [-2, 2],
    [
      [0, -1],
      [0, 1],
    ],
  ],
  [
    'x/sqrt(x^2+1)',
    [],
    [
      [0, -1],
      [0, 1],
    ],
  ],
  ['sqrt((x+1)/(x-1))', [1], [[0, 1]]],
  ['sqrt(x+1)-sqrt(x)', [], [[0, 0]]],
  [
    'sqrt(2x^2+1)',
    [],
    [
      [-Math.SQRT2, 0],
      [Math.SQRT2, 0],
    ],
  ],
  ['1000/cbrt(x)', [0], [[0, 0]]],
  // logarithms
  ['ln(x)', [0], []],
  ['ln(x^2)', [0], []],
  ['ln(x^2-4)', [-2, 2], []],
  ['ln(x)/x', [0], [[0, 0]]],
  ['x*ln(x)', [], []],
  ['1/ln(x)', [1], [[0, 0]]],
  ['ln((x+1)/(x-1))', [-1, 1], [[0, 0]]],
  // exponentials
  ['e^x', [], [[0, 0]]],
  ['e^(1/x)', [0], [[0, 1]]],
  ['e^(-x^2)', [], [[0, 0]]],
  ['x*e^x', [], [[0, 0]]],
  ['x*e^(1/x)', [0], [[1, 1]]],
  ['e^x/x', [0], [[0, 0]]],
  [
    '1/(1+e^(-x))',
    [],
    [
      [0, 0],
      [0, 1],
    ],
  ],
  [
    '1/(e^x-1)',
    [0],
    [
      [0, -1],
      [0, 0],
    ],
  ],
  ['3-2^(-x)', [], [[0, 3]]],
  ['x+e^(-x)', [], [[1, 0]]],
  // angles
  ['tan(x)', impares(PI / 2), []],
  ['tan(x/2)', impares(PI).slice(1, 5), []],
  ['1/sin(x)', [-3, -2, -1, 0, 1, 2, 3].map((k) => k * PI), []],
  ['sin(x)', [], []],
  ['sin(x)/x', [], [[0, 0]]],
  [
    'arctan(x)',
    [],
    [
      [0, -PI / 2],
      [0, PI / 2],
    ],
  ],
  [
    'x+arctan(x)',
    [],
    [
      [1, -PI / 2],
      [1, PI / 2],
    ],
  ],
  [
    'x*arctan(x)',
    [],
    [
      [-PI / 2, -1],
      [PI / 2, -1],
    ],
  ],
  ['(pi*x^2+1)/(x+1)', [-1], [[PI, -PI]]],
  ['10000*sin(x)/x', [], [[0, 0]]],
  ['x+sin(x)', [], []],
  // what stands in steps and corners, and what runs on the line itself
  ['abs(x)', [], []],
  ['abs(x-2)', [], []],
  [
    'abs(x)+1/x',
    [0],
    [
      [-1, 0],
      [1, 0],
    ],
  ],
  ['1/abs(x)', [0], [[0, 0]]],
  [
    'x/abs(x)',
    [],
    [
      [0, -1],
      [0, 1],
    ],
  ],
  [
    'abs(x)/(x+1)',
    [-1],
    [
      [0, -1],
      [0, 1],
    ],
  ],
  ['floor(x)', [], []],
  ['x-floor(x)', [], []],
  ['2x+1', [], []],
  ['5', [], []],
  ['x^2', [], []],
  ['1/x+1/(x-1)', [0, 1], [[0, 0]]],
  ['0.0005+1/x', [0], [[0, 5e-4]]],
];
