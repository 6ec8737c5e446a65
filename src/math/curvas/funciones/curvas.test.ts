import { describe, expect, test } from 'vitest';
import type { P2, Pts } from '../../../kits/plano/tipos';
import { cerosDeBorde, cortes, type Funcion, implicita, muestreo, notables, ventanaDeFuncion, ventanaDeLey } from '.';

const de = (f: Funcion, x0 = -6, x1 = 6, alto = 8) => muestreo(f, x0, x1, 720, alto);
const trozos = (pts: Pts): P2[][] =>
  pts.reduce<P2[][]>(
    (t, p) => {
      if (!p) t.push([]);
      else t.at(-1)!.push(p);
      return t;
    },
    [[]],
  );
const redondo = (p: P2): P2 => [Number(p[0].toFixed(6)) + 0, Number(p[1].toFixed(6)) + 0];

describe('curves of functions', () => {
  test.each<[string, Funcion, number]>([
    ['tan x', Math.tan, 5],
    ['1/x', (x) => 1 / x, 2],
    ['floor x', Math.floor, 13],
    ['sin 20x', (x) => Math.sin(20 * x), 1],
    ['300 x', (x) => 300 * x, 1],
    ['x^5', (x) => x ** 5, 1],
    ['ln x', Math.log, 1],
    ['sign x', (x) => (x < 0 ? -0.7 : 1.3), 2],
    ['arctan 50x', (x) => Math.atan(50 * x), 1],
    ['√(x² − 4)', (x) => Math.sqrt(x * x - 4), 2],
  ])('%s is drawn in its pieces, whatever the window', (_, f, n) => {
    for (const alto of [0.5, 8, 1000]) {
      const hechos = trozos(de(f, -6, 6, alto).pts).filter((t) => t.length);
      expect(hechos.length).toBe(n);
    }
  });

  test.each([601, 4, 720])('a step has no half a riser where a sample or a halving falls on it: %i samples', (n) => {
    const { pts } = muestreo((x) => (Math.sign(x) + 1) / 2, -3, 3, n, 2);
    const subidas = pts.flatMap((p, i) => (p && pts[i + 1] ? [Math.abs(pts[i + 1]![1] - p[1])] : []));
    expect(Math.max(...subidas)).toBe(0);
  });

  test('a curve reaches the edge of its domain', () => {
    const { pts } = de((x) => Math.sqrt(25 - x * x));
    expect(pts[0]![0]).toBeCloseTo(-5, 4);
    expect(pts.at(-1) ?? pts.at(-2)).toBeDefined();
  });

  test('a narrow peak keeps its height', () => {
    const { pts } = de((x) => 1 / (1 + (300 * (x - 0.01)) ** 2), -6, 6, 1.2);
    expect(Math.max(...pts.map((p) => p?.[1] ?? 0))).toBeGreaterThan(0.9);
  });
});

describe('notable points', () => {
  const marcas = (f: Funcion): string[] =>
    notables(f, de(f)).map(({ clase, en }) => `${clase} ${redondo(en).map((v) => Number(v.toFixed(4)) + 0)}`);
  test.each<[string, Funcion, string[]]>([
    ['x² − 5x + 6', (x) => x * x - 5 * x + 6, ['cero 2,0', 'cero 3,0', 'mín 2.5,-0.25']],
    ['x²', (x) => x * x, ['mín 0,0']],
    ['1/(x² + 1)', (x) => 1 / (x * x + 1), ['máx 0,1', 'infl -0.5774,0.75', 'infl 0.5774,0.75']],
    ['3x + 7', (x) => 3 * x + 7, ['cero -2.3333,0']],
    [
      'x³ − 3x',
      (x) => x ** 3 - 3 * x,
      ['cero -1.7321,0', 'cero 0,0', 'cero 1.7321,0', 'máx -1,2', 'mín 1,-2', 'infl 0,0'],
    ],
    ['a jump', (x) => (x < 0.3 ? -0.7 : 1.3), []],
    ['5', () => 5, []],
    ['1/x', (x) => 1 / x, []],
    ['|x|', Math.abs, ['mín 0,0']],
    ['|x − 2|', (x) => Math.abs(x - 2), ['mín 2,0']],
  ])('%s', (_, f, esperadas) => expect(marcas(f)).toEqual(esperadas));

  test.each<[string, Funcion, number[]]>([
    ['√(x − 1)', (x) => Math.sqrt(x - 1), [1]],
    ['√(25 − x²)', (x) => Math.sqrt(25 - x * x), [-5, 5]],
    ['√(x² − 3)', (x) => Math.sqrt(x * x - 3), [-Math.sqrt(3), Math.sqrt(3)]],
    ['√(x − 1) + 1', (x) => Math.sqrt(x - 1) + 1, []],
    ['x·ln x', (x) => x * Math.log(x), []],
    ['a jump that begins at 0', (x) => (x < 0.3 ? x - 0.3 : 5), []],
  ])('where %s begins or ends on the axis', (_, f, ceros) => {
    expect(cerosDeBorde(f, de(f)).map((c) => c.en[0])).toEqual(ceros.map((x) => expect.closeTo(x, 9)));
  });

  test.each([1e-12, 1e9])('… also in a window of some %s', (u) => {
    const ceros = (f: Funcion) => cerosDeBorde(f, de(f, -u, 10 * u)).map((c) => c.en[0] / u);
    expect(ceros((x) => Math.sqrt((x / u) * (6 - x / u)))).toEqual([expect.closeTo(0, 9), expect.closeTo(6, 9)]);
    expect(ceros((x) => x * Math.log(x))).toEqual([]);
  });

  test('every parabola has its vertex, wherever the samples fall', () => {
    const faltan: string[] = [];
    for (let b = -20; b <= 20; b++) {
      for (const c of [-3, 0, 1.5, 4, 7]) {
        const f: Funcion = (x) => x * x + (b / 5) * x + c;
        const [v] = notables(f, de(f)).filter((m) => m.clase === 'mín');
        if (!v || Math.abs(v.en[0] + b / 10) > 1e-5) faltan.push(`${b / 5} ${c}`);
      }
    }
    expect(faltan).toEqual([]);
  });

  test('a parabola that touches the axis shows its vertex there, also when a sample falls on it', () => {
    const f: Funcion = (x) => (x - 2) ** 2;
    const clases = [720, 721].map((n) => notables(f, muestreo(f, -6, 6, n, 8)).map((m) => m.clase));
    expect(clases).toEqual([['mín'], ['mín']]);
  });

  test('a falling line that is zero at a sample has a zero', () => {
    const f: Funcion = (x) => -x;
    expect(notables(f, muestreo(f, -6, 6, 721, 8))).toEqual([{ clase: 'cero', en: [expect.closeTo(0), 0] }]);
  });
});

test('curves cross where they meet, not over a pole', () => {
  const pares: [Funcion, Funcion, P2[]][] = [
    [
      (x) => x * x,
      (x) => x + 2,
      [
        [-1, 1],
        [2, 4],
      ],
    ],
    [
      Math.tan,
      (x) => x,
      [
        [-4.493409, -4.493409],
        [0, 0],
        [4.493409, 4.493409],
      ],
    ],
    [(x) => x, (x) => x, []],
    // x/3 + y/7 = 1 and 7x + 3y = 21 are one line
    [(x) => 7 * (1 - x / 3), (x) => (21 - 7 * x) / 3, []],
  ];
  for (const [f, g, esperados] of pares) {
    expect(cortes(f, de(f), g, de(g)).map(redondo)).toEqual(esperados);
    expect(cortes(f, de(f), g, muestreo(g, -6, 6, 500, 8)).map(redondo)).toEqual(esperados);
  }
});

describe('curves of equations', () => {
  const V = { x0: -8, x1: 8, y0: -6, y1: 6 };
  const cerrada = (l: P2[]): boolean => l.length > 2 && l[0]![0] === l.at(-1)![0] && l[0]![1] === l.at(-1)![1];

  test('a circle is one closed line in every window that holds it', () => {
    let llamadas = 0;
    const f = (x: number, y: number): number => {
      llamadas++;
      return x * x + y * y - 25;
    };
    for (let k = 0; k < 300; k++) {
      const [a, b, c, d] = [1, 2, 3, 4].map((m) => 5.01 + ((k * m * 0.6180339) % 1) * 4) as [
        number,
        number,
        number,
        number,
      ];
      const lineas = implicita(f, { x0: -a, x1: b, y0: -c, y1: d });
      expect([k, lineas.length, cerrada(lineas[0]!)]).toEqual([k, 1, true]);
      const lejos = lineas[0]!.map(([x, y]) => Math.abs(Math.hypot(x, y) - 5));
      expect(Math.max(...lejos)).toBeLessThan(1e-4);
    }
    expect(llamadas / 300).toBeLessThan(12000);
  });

  test.each<[string, (x: number, y: number) => number, number]>([
    ['y = 1/x', (x, y) => y - 1 / x, 2],
    ['y = tan x', (x, y) => y - Math.tan(x), 5],
    ['x² − y² = 1', (x, y) => x * x - y * y - 1, 2],
    ['√x + y = 1', (x, y) => Math.sqrt(x) + y - 1, 1],
    ['x² + y² = −1', (x, y) => x * x + y * y + 1, 0],
  ])('%s has its branches and no asymptote', (_, f, n) => {
    const lineas = implicita(f, V);
    expect(lineas.length).toBe(n);
    for (const [x, y] of lineas.flat()) expect(Math.abs(f(x, y))).toBeLessThan(0.3);
  });
});

test('a function is framed around what one looks for in it', () => {
  const casos: [string, Funcion, number[] | null][] = [
    ['x² − 5x + 6', (x) => x * x - 5 * x + 6, [0, 2, 3, 5]],
    ['20 + 2x', (x) => 20 + 2 * x, [-10, 0]],
    ['x²', (x) => x * x, [-3, 0, 3]],
    ['20t − 4.9t²', (x) => 20 * x - 4.9 * x * x, [0, 2, 4.08]],
    ['sin x', Math.sin, null],
    ['e^x', Math.exp, null],
  ];
  for (const [nombre, f, dentro] of casos) {
    const v = ventanaDeFuncion(f);
    expect([nombre, v === null]).toEqual([nombre, dentro === null]);
    for (const x of dentro ?? []) expect([nombre, x, v!.x0 < x && x < v!.x1]).toEqual([nombre, x, true]);
    if (v) expect([nombre, v.x1 - v.x0 < 20]).toEqual([nombre, true]);
  }
});

test.each<[string, Funcion, number[]]>([
  ['√x', Math.sqrt, [0, 1, 3]],
  ['ln x', Math.log, [0.3, 1, 4]],
  ['|x|', Math.abs, [-3, 0, 3]],
  ['arcsin x', Math.asin, [-1, 0, 1]],
  ['1/(x² − 4)', (x) => 1 / (x * x - 4), [0, 2.4, 3.5]],
  ['ln(x − 1997)', (x) => Math.log(x - 1997), [1997.6, 1998, 2001]],
  ['(x − 300)²', (x) => (x - 300) ** 2, [297, 300, 303]],
  ['a bell around 100', (x) => Math.exp(-((x - 100) ** 2) / 450), [65, 100, 135]],
])('%s with its lone zero or turn is seen as high as it goes', (_, f, xs) => {
  const v = ventanaDeFuncion(f)!;
  expect(xs.filter((x) => !(x > v.x0 && x < v.x1 && f(x) > v.y0 && f(x) < v.y1))).toEqual([]);
});

test.each<[string, Funcion, number]>([
  ['x/(x − 1)²', (x) => x / (x - 1) ** 2, 1],
  ['(x² − 1)/(x² − 4)', (x) => (x * x - 1) / (x * x - 4), 2],
  ['x/(x² − 1), whose poles look like tops from afar', (x) => x / (x * x - 1), -1],
  ['100/(x − 7), outside the usual window', (x) => 100 / (x - 7), 7],
])('%s is seen on both sides of its pole, and as high as it is elsewhere', (_, f, polo) => {
  const { x0, x1, y0, y1 } = ventanaDeFuncion(f)!;
  expect([x0 < polo - 0.9, x1 > polo + 0.9]).toEqual([true, true]);
  expect(y1 - y0).toBeLessThan(30 * Math.abs(f(polo + 1.5)));
});

test('a pole alone is no top: the usual window shows 1/(x − 1)²', () => {
  expect(ventanaDeFuncion((x) => 1 / (x - 1) ** 2)).toBeNull();
});

test('a ball thrown far is seen where it lands', () => {
  const v = ventanaDeFuncion((x) => x - (9.8 * x * x) / 900)!;
  expect([v.x0 < 0, v.x1 > 92, v.x1 < 200, v.y1 > 23]).toEqual([true, true, true, true]);
});

test.each<[string, Funcion, number[], [number, number]]>([
  ['a fall', (t) => 20 * t - 4.9 * t * t, [], [4.1, 5]],
  ['one of nanoseconds', (t) => 1 - t / 3e-9, [5], [3.1e-9, 4e-9]],
  ['a swing', (t) => Math.cos(2 * Math.PI * t), [], [1.9, 2.4]],
  ['a law without end, over the values in use', (t) => 3 + 2 * t, [2, 30, Number.POSITIVE_INFINITY], [31, 36]],
  ['the same with none', (t) => 3 + 2 * t, [], [10, 12]],
  ['a pole is no zero', (t) => 1 / (t - 2), [5], [5, 6]],
])('a law of physics is seen from 0: %s', (_, f, usados, [desde, hasta]) => {
  const v = ventanaDeLey(f, usados);
  expect(v.x0).toBeLessThan(0);
  expect(-v.x0).toBeLessThan(0.1 * v.x1);
  expect(v.x1).toBeGreaterThan(desde);
  expect(v.x1).toBeLessThan(hasta);
});

test.each([
  [
    'what cools is seen from its highest value, near the 0 of its scale',
    (t: number) => 293.15 + 70 * Math.exp(-t / 100),
    273.15,
    90,
    110,
  ],
  ['what dies away at once begins with all that it has', (t: number) => 25 * Math.exp(-t / 10), 0, 25, 30],
  ['a pole at the start is not looked at', (t: number) => 1 / (t + 1e-9), 0, 0, 1],
])('%s', (_, f, cero, desde, hasta) => {
  const { y0, y1 } = ventanaDeLey(f, [600], cero);
  expect(y0 - cero).toBeGreaterThan(-0.2 * (y1 - y0));
  expect(y0 - cero).toBeLessThanOrEqual(0);
  expect(y1 - cero).toBeGreaterThan(desde);
  expect(y1 - cero).toBeLessThan(hasta);
});
