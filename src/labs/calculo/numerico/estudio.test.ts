/*
 * Checks the numeric study of functions against cases whose answers are known by hand. The first
 * tables test the breaks and corners on their own, the next tests run `analiza` as a whole, and
 * the last ones cover the derivatives and coefficients of the Taylor module. Most inputs are plain
 * functions picked for one difficulty each, such as a pole on a grid point, a cusp between samples
 * or values that underflow.
 */
import { expect, test } from 'vitest';
import { esquinas, singularidades } from '../../../math/curvas/funciones/singulares';
import { analiza } from './estudio';
import { ajusteTaylor, derivadaExacta, derivadaLateralRota, serieDe } from './taylor';

type F = (x: number) => number;

/** Division as the sheet has it: by 0 there is nothing. */
const entre = (a: number, b: number): number => (b === 0 ? Number.NaN : a / b);

// `izq` and `der` tell what f does on each side: at a pole the sign of the infinity, or 0 where
// that side stays finite, as to the left of 0 for e^(1/x); at a jump the two limits themselves.
test.each<[que: string, f: F, a: number, b: number, eventos: object[]]>([
  ['1/x, whose pole is a grid point', (x) => entre(1, x), -2, 2, [{ x: 0, tipo: 'polo', izq: -1, der: 1 }]],
  ['1/x², whose pole is none', (x) => entre(1, x * x), -1, 2, [{ x: 0, tipo: 'polo', izq: 1, der: 1 }]],
  [
    'tan x',
    Math.tan,
    -2,
    2,
    [-1, 1].map((s) => ({ x: expect.closeTo((s * Math.PI) / 2, 12), tipo: 'polo', izq: 1, der: -1 })),
  ],
  ['the floor of x', Math.floor, -0.5, 2.5, [0, 1, 2].map((x) => ({ x, tipo: 'salto', izq: x - 1, der: x }))],
  ['√x', Math.sqrt, -1, 1, [{ x: 0, tipo: 'borde', dentro: 1, xf: 0, yf: 0, inf: 0, desborda: false }]],
  ['e^(1/x), too large well before 0', (x) => Math.exp(entre(1, x)), -2, 2, [{ x: 0, tipo: 'polo', izq: 0, der: 1 }]],
  ['sin x / x', (x) => entre(Math.sin(x), x), -4, 4, [{ x: 0, tipo: 'hueco', izq: 0, der: 0 }]],
  [
    '(x + 1)² multiplied out below',
    (x) => entre(1, x * x + 2 * x + 1),
    -6,
    6,
    [{ x: -1, tipo: 'polo', izq: 1, der: 1 }],
  ],
])('where %s breaks', (_, f, a, b, eventos) => {
  // The whole list is compared, so an additional event or another order fails as well.
  expect(singularidades(f, a, b).eventos).toEqual(eventos);
});

test('x² that outgrows the numbers has a border there', () => {
  const [e] = singularidades((x) => x * x, 1e153, 1e155).eventos;
  // x² overflows beyond the root of the largest double, about 1.34·10¹⁵⁴. A precision of −152
  // digits allows an error of 5·10¹⁵¹. `dentro: -1` says that f exists to the left.
  expect(e).toMatchObject({ tipo: 'borde', dentro: -1, desborda: true, x: expect.closeTo(1.34e154, -152) });
});

test.each<[que: string, f: F, picos: number[]]>([
  ['|x|', Math.abs, [0]],
  ['10⁻⁹·|x|', (x) => 1e-9 * Math.abs(x), [0]],
  ['x·|x|', (x) => x * Math.abs(x), []],
  ['the floor of x, which jumps', Math.floor, []],
])('the corners of %s', (_, f, picos) => {
  expect(esquinas(f, singularidades(f, -1, 1.1), -1, 1.1)).toEqual(picos);
});

// Extremes and inflections are places x, asymptotes pairs of slope and intercept: x²/(x − 1) = x +
// 1 + 1/(x − 1) gives [1, 1]. Its curvature changes sign across the pole at 1, which is no
// inflection because f has no point there.
test.each<[que: string, f: F, extremos: number[], inflexiones: number[], asintotas: [m: number, n: number][]]>([
  ['x³ − 3x', (x) => x ** 3 - 3 * x, [-1, 1], [0], []],
  ['x²/(x − 1)', (x) => entre(x * x, x - 1), [0, 2], [], [[1, 1]]],
  ['|x² − 1|', (x) => Math.abs(x * x - 1), [-1, 0, 1], [], []],
  ['x⁴, flat at its lowest', (x) => x ** 4, [0], [], []],
  ['a straight line', (x) => 3 * x + 2, [], [], []],
  ['e^(−x²)', (x) => Math.exp(-x * x), [0], [-Math.SQRT1_2, Math.SQRT1_2], [[0, 0]]],
  [
    '√(x² + 1)',
    (x) => Math.sqrt(x * x + 1),
    [0],
    [],
    [
      [-1, 0],
      [1, 0],
    ],
  ],
  ['√|x − 0.1|, whose cusp the grid misses', (x) => Math.sqrt(Math.abs(x - 0.1)), [0.1], [], []],
  ['tan(x/2) − x/4, which only rises', (x) => Math.tan(x / 2) - x / 4, [], [0], []],
  ['e^(1/x), whose feet are as flat as a line', (x) => Math.exp(entre(1, x)), [], [-0.5], [[0, 1]]],
])('the study of %s', (_, f, extremos, inflexiones, asintotas) => {
  const A = analiza(f, -6, 6);
  const cerca = (xs: readonly number[]): unknown[] => xs.map((x) => expect.closeTo(x, 6));
  expect(A.extremos.map((e) => e.x)).toEqual(cerca(extremos));
  expect(A.inflexiones.map((e) => e.x)).toEqual(cerca(inflexiones));
  expect(A.asintotas.map(({ m, n }) => [m, n])).toEqual(asintotas);
});

test('what is too small for a number is no zero, and a value at one place alone is no point of the curve', () => {
  // e^(−1/x²) underflows to 0 for |x| below about 0.037, yet neither a stretch of zeros nor a root
  // may be reported.
  const pie = analiza((x) => Math.exp(entre(-1, x * x)), -2, 2);
  expect([pie.nula, pie.raices]).toEqual([[], []]);
  // Between −2 and 2 the root has no value, so the 0 given at x = 0 stands alone.
  const suelto = analiza((x) => (x === 0 ? 0 : x / Math.sqrt(x * x - 4)), -6, 6);
  expect(suelto.raices).toEqual([]);
});

test('a turn that is narrow beside the interval bends all the same', () => {
  // The turns at ±1 lie 2 apart in an interval of 6000. The four pieces are those cut at −1, 0 and
  // 1, from left to right.
  const { piezas } = analiza((x) => x ** 3 - 3 * x, -3000, 3000);
  expect(piezas.map((p) => [p.pendiente, p.curvatura])).toEqual([
    [1, -1],
    [-1, -1],
    [-1, 1],
    [1, 1],
  ]);
});

test('a missing point is found where it was written, also between the samples', () => {
  const { eventos, dominio } = analiza((x) => entre(x * x - 4, x - 2), -3, 3);
  expect(eventos).toEqual([{ x: 2, tipo: 'hueco', izq: 0, der: 0 }]);
  expect(dominio.map((t) => [t.p, t.q])).toEqual([
    [-3, 2],
    [2, 3],
  ]);
});

test('where the pieces are closed', () => {
  const { continua, derivable } = analiza(Math.floor, -0.5, 1.5);
  // The floor takes its right-hand value at a jump, so each piece is closed at its start and open
  // where the next jump ends it.
  expect(continua.map(({ p, q, cp, cq }) => [p, q, cp, cq])).toEqual([
    [-0.5, 0, true, false],
    [0, 1, true, false],
    [1, 1.5, true, true],
  ]);
  // Only an end of the studied interval can be closed here, and only if f goes on smoothly beyond
  // it: −0.5 qualifies, the jumps at 0 and 1 do not.
  expect(derivable.map((t) => t.cp)).toEqual([true, false, false]);
  expect(analiza(Math.cbrt, -1, 1).derivable.map((t) => t.q)).toEqual([0, 1]);
  const extremos = (f: (x: number) => number, a: number, b: number): boolean[] =>
    analiza(f, a, b).derivable.flatMap((t) => [t.cp, t.cq]);
  expect(extremos(Math.sqrt, 0, 4)).toEqual([false, true]);
  expect(extremos((x) => Math.sqrt(9 - x * x), -3, 3)).toEqual([false, false]);
  expect(extremos(Math.asin, -1, 0.5)).toEqual([false, true]);
  expect(extremos(Math.cbrt, 0, 1)).toEqual([false, true]);
  // On [0, 1] alone |x| is a straight line; the corner at 0 shows only when f is also evaluated
  // left of the interval.
  expect(extremos(Math.abs, 0, 1)).toEqual([false, true]);
  expect(extremos(Math.exp, 0, 1)).toEqual([true, true]);
});

test('derivatives that are known, and coefficients that are found', () => {
  expect(derivadaExacta('ln(1+x)', 0, 3)).toBe(2);
  expect(derivadaExacta('1/(1-x)', 0, 4)).toBe(24);
  expect(derivadaExacta('sqrt(1+x)', 0, 2)).toBe(-0.25);
  // `Math.sin(Math.PI)` is about 1.2·10⁻¹⁶, but the exact derivative must come out as 0.
  expect([derivadaExacta('sin', Math.PI, 0), derivadaExacta('cos', 0, 1)]).toEqual([0, 0]);
  expect(derivadaExacta('otra', 0, 1)).toBeNaN();
  expect(ajusteTaylor(Math.sin, 0, 5)).toMatchObject({
    r: 0.5,
    coef: [0, 1, 0, -1 / 6, 0, 1 / 120].map((c) => expect.closeTo(c, 10)),
  });
  // The series of 1/(x − 0.6) about 0 has the coefficients −(5/3)^(k+1), so the list of exponents
  // starts at 1.
  expect(ajusteTaylor((x) => 1 / (x - 0.6), 0, 4)!.coef).toEqual(
    [1, 2, 3, 4, 5].map((k) => expect.closeTo(-((5 / 3) ** k), 3)),
  );
  expect(ajusteTaylor(Math.sqrt, 0, 4)).toBeNull();
  // The third derivative of |x|³ is −6 on the left and 6 on the right, while the lower ones agree
  // at 0.
  expect(derivadaLateralRota((x) => Math.abs(x) ** 3, 0, 5)).toEqual({
    k: 3,
    izq: expect.closeTo(-6),
    der: expect.closeTo(6),
  });
  expect(derivadaLateralRota((x) => x * Math.abs(x), 0, 5)).toMatchObject({ k: 2 });
  expect([Math.sin, Math.abs].map((f) => derivadaLateralRota(f, 0, 5))).toEqual([null, null]);
});

test.each<[que: string, f: F, a: number, n: number, ultimo: number]>([
  ['eˣ at order 12', Math.exp, 0, 12, 1 / 479001600],
  ['sin 100x', (x) => Math.sin(100 * x), 0, 3, -1e6 / 6],
  ['a function of micrometres', (x) => 1 / (x + 1e-6), 0, 3, -1e24],
])('the highest coefficient of %s', (_, f, a, n, ultimo) => {
  // The quotient is compared with 1 because the expected values run from about 2·10⁻⁹ to 10²⁴ in
  // size, where no single absolute tolerance fits.
  expect(serieDe(f, a, n)!.coef[n]! / ultimo).toBeCloseTo(1, 3);
});
