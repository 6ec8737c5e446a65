/*
 * Pins the exact strings that `TexFmt` gives for numbers, signs, sums, polynomials and typed
 * formulas, so a change of spacing or rounding shows up as a failed case. The last test works the
 * other way: it types random fragments and asks only that KaTeX can set the result, whether it
 * came from the tree or from the fallback.
 */
import katex from 'katex';
import { describe, expect, test } from 'vitest';
import { TexFmt } from '.';

const { num, txt, par, base, bin, terminos, poli, texto } = TexFmt;
const FINO = '\u2009';

// 12345.678 has order 4, so six digits leave 6 − 1 − 4 = 1 decimal. With three digits the decimals
// stop at 0 and the whole part stays complete: 12 346. A digit count of 0 means the default of
// six, and four figures are not grouped.
test.each([
  [1.5e16, undefined, '1{,}5\\times 10^{16}', '1,5×10^16'],
  [-0.25, undefined, '\\text{−}0{,}25', '−0,25'],
  [12345.678, undefined, '12\\,345{,}7', `12${FINO}345,7`],
  [1234.5, undefined, '1234{,}5', '1234,5'],
  [123456789, 6, '123\\,456\\,789', `123${FINO}456${FINO}789`],
  [0.0001, 6, '0{,}0001', '0,0001'],
  [9.9999999e-5, 6, '1\\times 10^{\\text{−}4}', '1×10^−4'],
  [1e15, 6, '1\\times 10^{15}', '1×10^15'],
  [999999999999999, 0, '999\\,999\\,999\\,999\\,999', ['999', '999', '999', '999', '999'].join(FINO)],
  [5e-324, 15, '4{,}94065645841247\\times 10^{\\text{−}324}', '4,94065645841247×10^−324'],
  [0.1 + 0.2, 6, '0{,}3', '0,3'],
  [12345.678, 3, '12\\,346', `12${FINO}346`],
  [-0, 6, '0', '0'],
  [Number.NaN, 6, '\\text{indefinido}', 'indefinido'],
  [Number.NEGATIVE_INFINITY, 6, '\\text{−}\\infty', '−∞'],
  [null, 6, '\\text{—}', '—'],
  [-12345678901234567890n, 6, '\\text{−}12\\,345\\,678\\,901\\,234\\,567\\,890', undefined],
])('%s with %s digits', (x, n, latex, llano) => {
  expect(num(x, n)).toBe(latex);
  // The row with the bigint gives no plain text, so only its LaTeX is compared.
  if (llano !== undefined) expect(txt(x, n)).toBe(llano);
});

test('signs are resolved, and a sum keeps its own', () => {
  expect([par(-3), par(3), par('a + b'), par('\\frac{-1}{2}'), par('\\left|x - 1\\right|')]).toEqual([
    '(\\text{−}3)',
    '3',
    '(a + b)',
    '\\frac{-1}{2}',
    '\\left|x - 1\\right|',
  ]);
  // 1e-13 lies below the tolerance of 1e-12 and leaves just `x`. Among texts, only the typographic
  // minus is resolved; a typed hyphen stays, in parentheses.
  expect([bin('x', -2), bin('x', 1e-13), bin('x', '\\text{−}3'), bin('x', 'a+b'), bin('x', '-3')]).toEqual([
    '(x + 2)',
    'x',
    '(x + 3)',
    '(x - (a+b))',
    '(x - (-3))',
  ]);
  // Dropping this minus would give x + a + b, while the binomial is x + a − b.
  expect(bin('x', '\\text{−}a + b')).toBe('(x - (\\text{−}a + b))');
  expect(terminos([1, [-2, 'x']])).toBe('1 - 2x');
  expect(terminos([[1, 'x^{2}'], [-1, 'x'], 0, 5])).toBe('x^{2} - x + 5');
  // The thin space goes when the coefficient 1 is left out, and stays after a 2 that is written.
  expect(
    terminos([
      [1, '\\,x'],
      [2, '\\,t'],
    ]),
  ).toBe('x + 2\\,t');
  expect(terminos([[-1, '']])).toBe('-1');
  expect(terminos([0, ' '])).toBe('0');
  // A lone `-a` hands its sign to the sum, while `-a + b` multiplies as a whole and is closed. The
  // dot keeps 2 and 3 from reading as 23.
  expect(
    terminos([
      ['-a', 'x'],
      ['-a + b', 'y'],
      [2, '3^{x}'],
    ]),
  ).toBe('-ax + (-a + b)y + 2 \\cdot 3^{x}');
});

test('what is raised is closed, unless it is a plain number or a letter', () => {
  const bases = [3, 12000, 2.5, 'x', '\\pi', '(x - 1)', -3, 1e-10, '\\text{−}2', '\\frac{1}{3}'].map((x) => base(x));
  expect(bases).toEqual([
    '3',
    '12\\,000',
    '2{,}5',
    'x',
    '\\pi',
    '(x - 1)',
    '(\\text{−}3)',
    '(1\\times 10^{\\text{−}10})',
    '(\\text{−}2)',
    '\\left(\\frac{1}{3}\\right)',
  ]);
});

test('a sum leaves out what rounding left, never a small number', () => {
  // The coefficients of (2x + 1e-5)^5, highest degree first. The constant is about 1e-25, far
  // below the noise limit, but eight digits describe it fully, so all six terms stay.
  const deBinomio = [5, 4, 3, 2, 1, 0].map((k) => [1, 5, 10, 10, 5, 1][k]! * 2 ** k * 1e-5 ** (5 - k));
  expect(poli(deBinomio).match(/ \+ /g)).toHaveLength(5);
  // The middle coefficient is about 5.6e-17: below the limit and not a short number, so it counts
  // as rounding.
  expect(poli([3, 0.1 + 0.2 - 0.3, 1])).toBe('3x^{2} + 1');
  // The limit shrinks with the largest term, here about 1.7e-13, so tiny sums survive.
  expect(terminos([5e-13 / 3, [2e-13 / 7, 't']], 2)).toBe(
    '1{,}7\\times 10^{\\text{−}13} + 2{,}9\\times 10^{\\text{−}14}t',
  );
  // Large terms do not raise the limit above 1e-12; relative to 3e8 it would be 3e-4 and could
  // swallow a 1e-6.
  expect(terminos([[3e8, 't'], 1e-6])).toBe('300\\,000\\,000t + 1\\times 10^{\\text{−}6}');
});

test('polynomials', () => {
  expect(poli([1, -3, 0, 2])).toBe('x^{3} - 3x^{2} + 2');
  expect(poli([2, 0, -3, 1], 't', { asc: true })).toBe('t^{3} - 3t^{2} + 2');
  // `creciente` changes only the order of writing; `asc`, above, tells how the coefficients are
  // given.
  expect(poli([1, -3, 0, 2], 'x', { creciente: true, base: '(x - a)' })).toBe('2 - 3(x - a)^{2} + (x - a)^{3}');
  expect(poli([])).toBe('0');
});

describe('typed formulas', () => {
  // A space changes the reading: `1/2x` has 2x below the bar, `1/2 x` only the 2. `2*(x+1` is
  // never closed, so it comes from the fallback, which keeps `x+1` without spaces.
  test.each([
    ['sin(x/2)', '\\sin\\left(\\frac{x}{2}\\right)'],
    ['x^10', 'x^{10}'],
    ['x ln 2x cos x', 'x\\ln 2x\\cos x'],
    ['2^3 4', '2^{3} \\cdot 4'],
    ['2pi r', '2\\pi r'],
    ['omega t', '\\omega t'],
    ['(x+1)/(x-1)', '\\frac{x + 1}{x - 1}'],
    ['|x|', '\\left|x\\right|'],
    ['x⁻¹', 'x^{-1}'],
    ['(-2)^2', '(-2)^{2}'],
    ['-2^2', '-2^{2}'],
    ['a--b', 'a - (-b)'],
    ['x1', 'x_{1}'],
    ['omega_1', '\\omega_{1}'],
    ['abc', '\\mathrm{abc}'],
    ['f(x)', 'f(x)'],
    ['x(x-2)', 'x(x - 2)'],
    ['max(3,5)', '\\max(3,\\ 5)'],
    ['cbrt(8)', '\\sqrt[3]{8}'],
    ['√(x+1) + √x² + √2x', '\\sqrt{x + 1} + \\sqrt{x^{2}} + \\sqrt{2}x'],
    ['1e-3', '1\\times 10^{\\text{−}3}'],
    ['x**2', 'x^{2}'],
    ['2*(x+1', '2 \\cdot (x+1'],
    ['3,5', '3{,}5'],
    ['1/2x', '\\frac{1}{2x}'],
    ['1/2 x', '\\frac{1}{2}x'],
    ['-3/4(x+1)^2 + x!', '\\frac{-3}{4(x + 1)^{2}} + x!'],
    ['sen²x - sin^2(3x) + cos(x)^-1', '\\operatorname{sen}^{2}(x) - \\sin^{2}(3x) + (\\cos(x))^{-1}'],
    ['x² + y = 1/3y', 'x^{2} + y = \\frac{1}{3y}'],
    [null, ''],
  ])('%s', (escrito, latex) => expect(texto(escrito)).toBe(latex));

  test('whatever is typed can be typeset', () => {
    const piezas =
      'x y v_0 a_b_c x1 omega pi Δx 2 3.5 .5 1e-3 + - * / ^ ** ( ) , | sqrt( sin( abs( cbrt( f( ² ⁻¹ % { } _ . &'.split(
        ' ',
      );
    // A fixed seed makes the 20,000 formulas the same in every run, so a failure can be repeated.
    // It must not be 0, which the multiplication would never leave.
    let semilla = 7;
    const azar = (n: number): number => {
      semilla = (semilla * 48271) % 2147483647;
      return semilla % n;
    };
    for (let i = 0; i < 20_000; i++) {
      // One to nine pieces, joined with or without spaces, since `x` and `2` also have to be tried
      // as `x2`.
      const escrito = Array.from({ length: 1 + azar(9) }, () => piezas[azar(piezas.length)]).join(azar(2) ? ' ' : '');
      const latex = texto(escrito);
      try {
        katex.renderToString(latex, { strict: false, output: 'mathml' });
      } catch (error) {
        throw new Error(`«${escrito}» → ${latex}`, { cause: error });
      }
    }
  });
});
