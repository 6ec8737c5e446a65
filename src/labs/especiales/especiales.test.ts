/*
 * Checks the special-functions lab at two levels. Table rows run a whole tab through `resultado`
 * and look for text in its chips or its error, while other tests call the helpers for formulas,
 * curves, variables and powers directly. The last import brings in no names, so it is there for
 * what loading it does. Expected strings are exact TeX with decimal commas, which makes them
 * sensitive to formatting as well as to values.
 */
import { expect, test } from 'vitest';
import { numeroEscrito } from '../../core/comun/bloque';
import { PolinomiosOrtogonales } from '../../math/calculo/polinomios-ortogonales';
import { resultado } from '../comun/revisa.prueba';
import { poliExactoTex, recurrenciaCaso, simTex } from './familias/formulas';
import { betaFraccionTex, curvaGamma } from './gammabeta/curvas';
import { variableDe } from './gammabeta/lee';
import { potenciaDelTramo } from './gammabeta/potencia';
import { cifrasFiables } from './schrodinger';
import '.';

type Campos = Record<string, string | number>;

/** What the chips say, by their labels. */
function chips(pestana: string, campos: Campos): Record<string, string> {
  // A run that fails may bring no results, hence the default; its message is filed under 'error',
  // so table rows can expect failures like any other chip. If two chips share a label, the later
  // one wins.
  const { resultados = [], error } = resultado('lab-especiales', pestana, campos);
  return Object.fromEntries([
    ...resultados.map((c) => [c.rot, String(c.tex ?? c.txt)] as const),
    ...(error ? [['error', error] as const] : []),
  ]);
}

/**
 * Shorthand for an exact fraction; a whole number has denominator 1.
 */
const r = (n: number, d = 1) => ({ n, d });

test('formulas of the families', () => {
  // Coefficients go in from the constant upwards and come out from the highest power down, with
  // the zeros skipped.
  expect(poliExactoTex([r(3, 8), r(0), r(-15, 4), r(0), r(35, 8)])).toBe(
    '\\tfrac{35}{8}x^{4} - \\tfrac{15}{4}x^{2} + \\tfrac{3}{8}',
  );
  // Edge cases in order: a leading whole coefficient, a −1 that leaves only its sign, a constant 1
  // that must stay, and the zero polynomial.
  expect([[r(0), r(-12), r(0), r(8)], [r(0), r(-1)], [r(1)], [r(0)]].map((c) => poliExactoTex(c))).toEqual([
    '8x^{3} - 12x',
    '-x',
    '1',
    '0',
  ]);
  const { familia } = PolinomiosOrtogonales;
  // Legendre's recurrence yields 2·P₂, so the result follows after an arrow; the factor before the
  // last bracket is 1 and is not written.
  expect(recurrenciaCaso(familia('legendre'), 2)).toBe(
    '2\\,P_{2}(x) = 3x\\left(x\\right) - \\left(1\\right)\\ \\Rightarrow\\ P_{2}(x) = \\tfrac{3}{2}x^{2} - \\tfrac{1}{2}',
  );
  // Here that factor is 2·(2 − 1) = 2 and has to appear, and the left side is H₂ itself, so no
  // arrow is needed.
  expect(recurrenciaCaso(familia('hermite'), 2)).toContain('- 2\\,\\left(1\\right) = 4x^{2} - 2');
  expect([0, 0.5].map((a) => simTex(familia('laguerre', a), 'n'))).toEqual(['L_{n}', 'L_{n}^{(0{,}5)}']);
});

// Several values can be checked by hand: B(2; 3) = 1!·2!/4! = 1/12, and x²(2 − x)³ from 0 to 2
// gives 2⁶·2!·3!/6! = 16/15.
test.each<[pestana: string, campos: Campos, rot: string, valor: string]>([
  ['hermite', { hn: 3 }, 'grado 3', '8x^{3} - 12x'],
  ['hermite', { hn: 3, ht: 'hermiteProb' }, 'su ecuación', "y'' - x\\,y' + 3\\,y = 0"],
  ['laguerre', { lan: 2, laa: -1 }, 'error', 'α = -1 no vale'],
  ['legendre', { len: 4, lex: 1 }, 'en x = 1', '1'],
  ['chebyshev', { chn: 41 }, 'error', 'El grado va de 0 a 40.'],
  ['tambor', { tm: 0, tk: 1 }, 'f₀₁ / f₀₁', '1'],
  ['tambor', { tm: 1, tk: 1 }, 'f₁₁ / f₀₁', '1{,}5933405'],
  ['tambor', { tfase: 90 }, 'amplitud en el dibujo', 'cos(ωt) = 0 (fase 90°)'],
  ['tambor', { tm: 61 }, 'error', 'pasa del tope 60'],
  ['schrodinger', { sp: 'caja', sL: 1, sq: 1 }, 'energía E₁', '4{,}934802'],
  ['schrodinger', { sp: 'finito', sL: 2, sV: 10, sq: 2 }, 'con la fórmula', '3{,}22094'],
  ['schrodinger', { sp: 'finito', su: 'electron', sL: 1, sV: 5, sq: 2 }, 'posición media', '0\\,\\mathrm{nm}'],
  ['schrodinger', { sp: 'finito', sL: 2, sV: 50 }, 'estados ligados', '7'],
  // its highest coefficient is 1/21!
  ['laguerre', { lan: 21 }, 'grado 21', '1{,}95729\\times 10^{\\text{−}20}x^{21}'],
  ['schrodinger', { sp: 'finito', sL: 2, sV: 0.001 }, 'error', 'tan débilmente que su onda no cabe'],
  ['gammabeta', { gux: 0.5 }, 'Γ(0,5)', '\\sqrt{\\pi}'],
  ['gammabeta', { gux: -2 }, 'error', 'Γ no existe en x = −2'],
  ['gammabeta', { guM: 'beta', gup: 2, guq: 3 }, 'B(2; 3)', '\\frac{1}{12}'],
  [
    'gammabeta',
    { guM: 'integral', guf: 'x^2*(A-x)^3', gub: 'A', guk: 'A = 2' },
    'valor de la integral',
    '\\frac{16}{15}',
  ],
  ['gammabeta', { guM: 'integral', guf: 'x^3', gub: 2 }, 'valor de la integral', '4'],
  ['gammabeta', { guM: 'integral', guf: '1/x', gub: 1 }, 'qué pasa', 'La integral DIVERGE en 0'],
])('%s of %o: %s', (pestana, campos, rot, valor) => {
  // Looks for a part of the text, so a row may quote only the start of a long message; a label
  // that is absent fails.
  expect(chips(pestana, campos)[rot]).toContain(valor);
});

test('a value is written with the digits that its error leaves', () => {
  // An error larger than the value still leaves one digit, and a tiny or zero error stops at nine.
  expect([
    cifrasFiables(123.4, 0.05),
    cifrasFiables(0.00123, 0.5),
    cifrasFiables(1, 1e-15),
    cifrasFiables(1, 0),
  ]).toEqual([4, 1, 9, 9]);
});

test('B of whole numbers is a fraction where it can be held, and is the value', () => {
  // The third argument is the decimal value that the fraction has to match.
  expect(betaFraccionTex(2, 3, 1 / 12)).toBe('\\frac{1}{12}');
  expect(betaFraccionTex(1, 1, 1)).toBe('1');
  // 1 is not the value of B(10; 10), 2.5 is not whole, and 0.09 is not 1/12 ≈ 0.0833.
  expect([betaFraccionTex(10, 10, 1), betaFraccionTex(2.5, 3, 1), betaFraccionTex(2, 3, 0.09)]).toEqual([
    null,
    null,
    null,
  ]);
});

test('Γ is cut at its poles, also between two samples, and reaches the edge of the drawing there', () => {
  // With evenly spaced samples, one more of them shifts the grid, so the poles are tried both on a
  // sample and between two.
  for (const n of [900, 901]) {
    const pts = curvaGamma(-4, 5, 24, n);
    for (const polo of [-3, -2, -1, 0]) {
      // First drawn point to the right of the pole; the entry before it must be null, or a line
      // would join the two branches.
      const i = pts.findIndex((p) => p && p[0] > polo);
      expect(pts[i - 1]).toBeNull();
      expect(Math.abs(pts[i]![1])).toBeGreaterThan(20);
    }
  }
});

test('the variable of an integral is never guessed', () => {
  // Function names and pi do not count as variables; two candidate letters, or none, give an empty
  // answer.
  expect(['x^2*exp(-x)', 'exp(-t)*pi', 'a*x^2', '3'].map((t) => variableDe(t, ''))).toEqual(['x', 't', '', '']);
  // Giving `a` a value leaves x as the only candidate, and a name chosen explicitly is kept.
  expect([variableDe('a*x^2', '', { a: 2 }), variableDe('a*x^2', 'a')]).toEqual(['x', 'a']);
});

// Null means that the function is not a single power; otherwise only the listed fields are
// compared. For x³ from 0 to 2 the value is 2⁴/4 = 4.
test.each<[que: string, f: (x: number) => number, la: number, lb: number, p: object | null]>([
  ['x³', (x) => x ** 3, 0, 2, { c: 1, m: 3, valor: 4 }],
  ['3/x', (x) => 3 / x, 1, 4, { m: -1, valor: 3 * Math.log(4) }],
  ['x⁻²', (x) => x ** -2, 0, 1, { valor: null, motivo: expect.stringContaining('DIVERGE') }],
  ['x − 1, which changes its sign', (x) => x - 1, 0, 2, null],
  ['eˣ', Math.exp, 0, 1, null],
])('the power that %s is', (_, f, la, lb, p) => {
  const hallada = potenciaDelTramo(f, la, lb);
  if (p) expect(hallada).toMatchObject(p);
  else expect(hallada).toBeNull();
});

test.each([0.5, 6, 11, 12, 37, 80])('levels of a finite well of depth %d are as near its formula as they say', (sV) => {
  const { resultados = [] } = resultado('lab-especiales', 'schrodinger', { sp: 'finito', sV, sq: 3 });
  const de = (rot: string): string => resultados.find((c) => c.rot?.startsWith(rot))!.title!;
  // Reads decimal commas and powers written ×10^−n; a minus in front of a number is not captured.
  const numeros = (t: string): number[] =>
    Array.from(t.matchAll(/\d+(?:,\d+)?(?:×10\^−\d+)?/g), ([n]) => numeroEscrito(n));
  // Relies on the wording of the titles: the error must be the first number in the energy's, and
  // the calculated and exact values the first two in the formula's.
  const [error] = numeros(de('energía')) as [number];
  const [calculada, exacta] = numeros(de('con la fórmula')) as [number, number];
  expect(Math.abs(calculada - exacta)).toBeLessThanOrEqual(error);
});
