/*
 * Runs the arithmetic lab from the values of its fields to the chips, steps, tables and drawings
 * that it returns, and tests a few number helpers directly. da runs one tab with some fields set,
 * while ficha, fichas and pasos reduce the result to strings that can be compared. '.' is imported
 * only for its side effects. Expected numbers use the lab's Spanish format, with a decimal comma,
 * and many cases sit where floating point would round, overflow or cancel.
 */
import { expect, test } from 'vitest';
import { mathml } from '../../kits/tipografia';
import type { ChipLab, ResultadoLab } from '../../regions/lab';
import { marcados, resultado } from '../comun/revisa.prueba';
import '.';
import { criba, divisoresDe, factoriza } from './enteros';
import { decimales, leeFraccion } from './fraccion';
import { poliTxt } from './polinomio';

type Campos = Record<string, string | number>;

/**
 * Fields that are not given keep the tab's own values, and many expectations rest on those:
 * da('divisores') alone is about 360.
 */
const da = (pestana: string, campos: Campos = {}): ResultadoLab => resultado('lab-aritmetica', pestana, campos);
/**
 * Plain text wins over TeX, and the TeX loses its special minus, its braced comma and dfrac, so
 * the expectations below can be typed simply.
 */
const escrito = (c?: ChipLab): unknown =>
  c?.txt ?? c?.tex?.replaceAll('\\text{−}', '-').replaceAll('{,}', ',').replaceAll('dfrac', 'frac');
const ficha = (res: ResultadoLab, rot: string): unknown => escrito(res.resultados?.find((c) => c.rot === rot));
/**
 * Labels become keys, so of several chips with one label only the last survives. Where a label may
 * repeat, the tests use the list from soluciones.
 */
const fichas = (res: ResultadoLab): Record<string, unknown> =>
  Object.fromEntries((res.resultados ?? []).map((c) => [c.rot, escrito(c)]));
/**
 * Only the minus sign is made plain here; decimal commas remain {,}, and expectations about steps
 * have to write them so.
 */
const pasos = (res: ResultadoLab): string =>
  (res.pasos ?? [])
    .map((p) => `${p.tex ?? p.txt} ${p.nota ?? ''}`)
    .join('\n')
    .replaceAll('\\text{−}', '-');

test('a number is the product of its primes, and its divisors are those that divide it', () => {
  for (const n of [1, 2, 36, 97, 360, 1024, 999983, 720720, 999999999989, 1e12]) {
    // The product starts from 1, so n = 1 passes with no primes at all.
    const { f } = factoriza(n);
    expect(f.reduce((m, [p, e]) => m * p ** e, 1)).toBe(n);
    // Trying every candidate divisor is too slow for the numbers near 10^12, so those have only
    // their factorization checked.
    if (n > 1e6) continue;
    const todos = Array.from({ length: n }, (_, i) => i + 1).filter((d) => n % d === 0);
    expect(divisoresDe(f)).toEqual(todos);
  }
  // 360 = 2³·3²·5 has 4·3·2 = 24 divisors. They add up to 1170, and 1170 − 360 = 810 exceeds 360,
  // hence abundant.
  expect(fichas(da('divisores'))).toMatchObject({
    factorización: '2^{3} \\cdot 3^{2} \\cdot 5',
    'divisores τ(n)': '24',
    clase: 'abundante (σ − n > n)',
  });
  expect(ficha(da('divisores', { n: 28 }), 'clase')).toBe('perfecto (la suma de los propios es n)');
  expect(JSON.stringify(da('divisores', { n: 19 }).tabla)).toContain('1 − 2·9 = −17, que no es múltiplo de 7');
  expect(da('divisores', { n: 0 }).error).toBe('Escribe un entero positivo.');
});

test('the sieve crosses out each number once, for its smallest prime', () => {
  // Each pair is a prime and how many numbers it is the first to cross out. For 7 up to 100 these
  // are 49, 77 and 91, since smaller multiples already fell to 2, 3 or 5.
  expect(criba(100).rondas).toEqual([
    [2, 49],
    [3, 16],
    [5, 6],
    [7, 3],
  ]);
  // 19² = 361 is the only number left for 19, because 19·23 = 437 is past 400.
  expect(criba(400).rondas.at(-1)).toEqual([19, 1]);
  expect(fichas(da('primos', { crn: 10 }))).toMatchObject({ lista: '2, 3, 5, 7', 'primos gemelos': '(3, 5) (5, 7)' });
});

test('divisors and multiples in common, with Bézout, zeros and signs', () => {
  expect(fichas(da('mcdmcm'))).toMatchObject({ MCD: '12', MCM: '360' });
  const dos = da('mcdmcm', { lista: '-12, 18' });
  expect(pasos(dos)).toContain('6 = 1 \\cdot 18 + (-1) \\cdot 12');
  expect(dos.aviso).toBe('Los signos no cuentan: se toman los valores absolutos.');
  expect(fichas(da('mcdmcm', { lista: '0, 12' }))).toMatchObject({ MCD: '12', MCM: '0' });
  expect(da('mcdmcm', { lista: '0, 0' }).error).toContain('no está definido');
  // beyond what a double holds
  expect(ficha(da('mcdmcm', { lista: '999999999989, 999999999961' }), 'MCM')).toBe(
    String(999999999989n * 999999999961n).replace(/\B(?=(\d{3})+$)/g, '\u2009'),
  );
});

// Each row holds a, the operator, b, the result in TeX and its decimal form. '-1 2/3' is a mixed
// number whose sign covers the whole of it: −5/3 + 3/4 = −11/12. The digits in parentheses are the
// period, and other digits between the comma and the period make it «mixto».
test.each([
  ['3/4', '+', '5/6', '\\frac{19}{12}', '1,58(3) (periódico mixto)'],
  ['1/3', '+', '1/3', '\\frac{2}{3}', '0,(6) (periódico puro)'],
  ['1/2', '*', '2/4', '\\frac{1}{4}', '0,25 (exacto)'],
  ['0', '/', '-3/4', '0', '0 (exacto)'],
  ['1/2', '/', '−3/4', '-\\frac{2}{3}', '−0,(6) (periódico puro)'],
  ['-1 2/3', '+', '0,75', '-\\frac{11}{12}', '−0,91(6) (periódico mixto)'],
  ['1.5/2', '-', '3/-4', '\\frac{3}{2}', '1,5 (exacto)'],
  ['0.07/2', '+', '0', '\\frac{7}{200}', '0,035 (exacto)'],
  ['½', '+', '3:4', '\\frac{5}{4}', '1,25 (exacto)'],
  ['1½', '+', '3÷1', '\\frac{9}{2}', '4,5 (exacto)'],
  ['1/999999937', '+', '1/999999929', '\\frac{1\\,999\\,999\\,866}{999\\,999\\,866\\,000\\,004\\,473}', undefined],
])('%s %s %s = %s', (fa, fop, fb, suma, decimal) => {
  const res = fichas(da('fracciones', { fa, fop, fb }));
  expect(res[`a ${{ '+': '+', '-': '−', '*': '×', '/': '÷' }[fop]} b`]).toBe(suma);
  // The row with huge denominators gives no decimal, so only its exact fraction is checked.
  if (decimal) expect(res.decimal).toBe(decimal);
});

test('decimals of fractions are all there', () => {
  expect(decimales(1n, 2n ** 20n)).toBe('0,00000095367431640625 (exacto)');
  // 96 is the longest period that a denominator of 97 allows, so no digit of it may be cut off.
  expect(decimales(1n, 97n)).toContain('su periodo tiene 96 cifras');
  expect(() => leeFraccion('1/0', 'fracción a')).toThrow('«fracción a»: el denominador no puede ser 0.');
  expect(() => leeFraccion('hola', 'fracción a')).toThrow('debe ser una fracción');
  expect(da('fracciones', { fop: '/', fb: '0' }).error).toBe('No se puede dividir entre 0: la fracción b es 0.');
});

// The rows without fields use the tab's 15 and 240: 15 % is 36, the rise gives 276 and the
// discount 204. The last row is 1 · 3.2e-18 / 1.6e-19 = 20, where none of the tiny values may be
// taken for zero.
test.each([
  ['de', {}, { '15 % de 240': '36' }],
  ['que', { pza: 30, pzb: 120 }, { '30 es el … % de 120': '25\\,\\%' }],
  ['aum', {}, { resultado: '276', factor: '1,15' }],
  ['desc', {}, { resultado: '204', factor: '0,85' }],
  ['r3d', {}, { x: '128' }],
  ['r3i', {}, { x: '450' }],
  ['de', { pza: '15 %' }, { '15 % de 240': '36' }],
  ['r3d', { pza: '1.6e-19', pzb: 1, pzc: '3.2e-18' }, { x: '20' }],
])('the proportion «%s»', (ptipo2, campos, sale) => {
  expect(fichas(da('porcentajes', { ptipo2, ...campos }))).toMatchObject(sale);
});

/** Between the equation and what the algebra engine is at. */
const soluciones = (gec: string, campos: Campos = {}): unknown[] =>
  (da('ecuaciones', { gec, ...campos }).resultados ?? []).slice(1, -1).map(escrito);

// Several rows are traps for a numeric search. (x − 1/3)² touches zero without changing sign, and
// sqrt(4 − x²) has its roots at the edge of its domain. (x² − 1)/(x − 1) = 2 would need x = 1,
// where it does not exist, and 10^-9 (x² + 1) is small everywhere but never 0. The cosine row
// fixes only how many entries are listed, not their values.
test.each([
  ['x^3 - 6x^2 + 11x = 6', ['1', '2', '3']],
  ['x^2 - 4', ['-2', '2']],
  ['(x - 1/3)^2 = 0', ['\\frac{1}{3} \\approx 0,33333333']],
  ['sqrt(4 - x^2) = 0', ['-2', '2']],
  ['1/x = 0', ['ninguna encontrada']],
  ['(x + 1)^2 = x^2 + 2x + 1', ['se cumple siempre: es una identidad']],
  ['x/x = 1', ['se cumple siempre, salvo en x = 0, donde no existe: es una identidad']],
  ['x^2 = 0,005x', ['0', '0,005']],
  ['(x^2 - 1)/(x - 1) = 2', ['ninguna encontrada']],
  ['cos(4*pi*x) = 1', Array.from({ length: 40 }, () => expect.anything())],
  ['abs(x) = x', ['x entre 0 y 10']],
  ['3,2 = -log(x)', [expect.stringContaining('0,00063095')]],
  ['10^-9 (x^2 + 1) = 0', ['ninguna encontrada']],
])('the solutions of %s', (gec, xs) => {
  expect(soluciones(gec)).toEqual(xs);
});

test('roots beyond the interval are in sight, and so is that the exact ones are on their way', () => {
  const lejos = 'fuera de [−10; 10]';
  // The equation is (x − 2)(x − 11) = 0, so one root lies inside the interval from −10 to 10 and
  // the other gets the label that says it does not.
  expect(fichas(da('ecuaciones', { gec: 'x^2 - 13x + 22 = 0' }))).toMatchObject({
    x: '2',
    [lejos]: '11',
    'exactas (SymPy)': 'calculando…',
  });
  expect(soluciones('5x = 100')).toEqual(['20']);
  // Cross-multiplying leaves (x − 20)(x + 20) = x − 20, and x = 20 must be discarded because
  // neither side exists there. That leaves x + 20 = 1.
  expect(soluciones('1/(x - 20) = 1/(x^2 - 400)')).toEqual(['-19']);
  expect(fichas(da('factorizar', { pol: 'x - 25' }))).not.toHaveProperty([lejos]);
});

test('what is no equation is told', () => {
  const error = (campos: Campos): unknown => da('ecuaciones', campos).error;
  expect(error({ gec: 'x = 1 = 2' })).toBe('Solo un signo «=».');
  expect(error({ gec: '= 2' })).toBe('Falta el lado izquierdo.');
  expect(error({ gvar: '2x' })).toBe('La incógnita debe ser un nombre: x, t, θ…');
  expect(error({ gx0: 5, gx1: 5 })).toContain('«desde» < «hasta»');
  expect(error({ gec: 'x + q = 2' })).toContain('«ecuación»: no sé qué vale «q»');
  expect(soluciones('θ^2 = 9', { gvar: 'θ' })).toEqual(['-3', '3']);
});

test('the quadratic template has its roots exact, also where rounding would hide them', () => {
  const de = (ea: number | string, eb: number | string, ec: number | string): Record<string, unknown> =>
    fichas(da('ecuaciones', { tipo: 'cuadratica', ea, eb, ec }));
  expect(de(1, -5, 6)).toMatchObject({ 'x₁': '3', 'x₂': '2' });
  expect(de(1, -1, -1)).toMatchObject({ 'x₁': '\\frac{1+\\sqrt{5}}{2} \\approx 1,618034' });
  // 1.4² − 4·0.49 is exactly 0 in decimals, but the doubles need not cancel; the double root must
  // still be recognised.
  expect(de(1, 1.4, 0.49)).toMatchObject({ 'x (doble)': '-0,7' });
  expect(de(1, 0, 4)).toMatchObject({ 'soluciones reales': 'ninguna (Δ < 0)' });
  // x₁ takes the plus sign of the formula, so with a negative a it is the smaller root: 6 / (−2) =
  // −3.
  expect(de(-1, 0, 9)).toMatchObject({ 'x₁': '-3', 'x₂': '3' });
  // one root near −c/b, which the formula as it stands loses
  expect(de(1, 'sqrt(2)*1e8', 1)['x₁']).toContain('7,0710678\\times 10^{-9}');
  expect(da('ecuaciones', { tipo: 'cuadratica', ea: 0 }).error).toContain('lineal');
  // Whatever the signs and sizes, the window must have a positive width and height and show the x
  // axis inside it. The rows include a double root, no real roots, a negative leading coefficient
  // and roots about a million apart.
  for (const [ea, eb, ec] of [
    [1, 2, 1],
    [2, 0, -8],
    [3, 5, 0],
    [1, 2, 5],
    [-2, 1000, 3],
    [1e-6, 1, 2],
  ] as const) {
    const res = da('ecuaciones', { tipo: 'cuadratica', ea, eb, ec });
    const { x0, x1, y0, y1 } = res.vista!;
    expect(x1 > x0 && y1 > y0 && y0 < 0 && y1 > 0).toBe(true);
  }
});

test('the linear template says when any number or none will do', () => {
  // The template is ea·x + eb = ec·x + ed, and the chip at index 1 is the answer. For (1, −5, 6,
  // 0), x − 5 = 6x gives −1; equal slopes leave either an identity or no solution.
  const x = (ea: number, eb: number, ec: number, ed: number): unknown =>
    escrito(da('ecuaciones', { tipo: 'lineal', ea, eb, ec, ed }).resultados![1]);
  expect([x(1, -5, 6, 0), x(3, 0, 0, 1), x(2, 1, 2, 1), x(2, 1, 2, 3)]).toEqual([
    '-1',
    '\\frac{1}{3} \\approx 0,33333333',
    'infinitas: es una identidad',
    'ninguna',
  ]);
  // Coefficients run from the highest power down, and a −1 before the letter is written as a bare
  // sign.
  expect(poliTxt([-1, 0.5], 't')).toBe('−t + 0,5');
});

test('a binomial is multiplied out without losing a digit', () => {
  const ver = (ba: string, bb: string, bn: number): unknown => ficha(da('binomio', { ba, bb, bn }), 'expansión');
  expect(ver('2x', '-3', 5)).toBe('32x^{5} - 240x^{4} + 720x^{3} - 1080x^{2} + 810x - 243');
  expect(ver('x²', 'x', 2)).toBe('x^{4} + 2x^{3} + x^{2}');
  // x + x has like terms, so the result is (2x)³ = 8x³ and not four separate terms.
  expect(ver('x', 'x', 3)).toBe('8x^{3}');
  expect(ver('x', 'y', 2)).toBe('x^{2} + 2xy + y^{2}');
  expect(ver('0,5x', '1', 2)).toBe('0,25x^{2} + x + 1');
  // The square of a 17-digit number has far more digits than a double keeps, so the expected value
  // comes from BigInt.
  expect(ver('x', '12345678901234567', 2)).toContain(
    String(12345678901234567n ** 2n).replace(/\B(?=(\d{3})+$)/g, '\\,'),
  );
  expect(ver('sin(x)', '1', 2)).toBeUndefined();
  expect(pasos(da('binomio'))).toContain('\\binom{5}{0}(2x)^{5}');
  // a power of ten is raised in parentheses
  expect(pasos(da('binomio', { bb: '0.00001' }))).toContain('(1\\times 10^{-5})^{5}');
  expect(ver('2x', '0.00001', 5)).toContain('1\\times 10^{-25}');
  expect(da('binomio', { bn: 41 }).error).toBe('n entre 0 y 40.');
  expect(da('binomio', { ba: `${'9'.repeat(400)}x` }).error).toContain('30 cifras');
});

test('progressions: the last term, the sum, and where they go', () => {
  expect(fichas(da('progresiones'))).toMatchObject({ 'a₁₀': '39', 'S₁₀': '210', 'media de los términos': '21' });
  const geo = (pa1: number, pd: number, pn = 10): Record<string, unknown> =>
    fichas(da('progresiones', { ptipo: 'geometrica', pa1, pd, pn }));
  // 3·4⁹ = 786 432, and the sum 3·(4¹⁰ − 1)/(4 − 1) is 4¹⁰ − 1 = 1 048 575.
  expect(geo(3, 4)).toMatchObject({ 'a₁₀': '786\\,432', 'S₁₀': '1\\,048\\,575', tipo: 'creciente' });
  expect(geo(-3, 2)).toMatchObject({ tipo: 'decreciente' });
  expect(geo(1, 0.5)).toMatchObject({ 'S∞': '2', tipo: 'decreciente hacia 0' });
  // With a ratio this close to 1 the quotient formula subtracts nearly equal numbers and loses
  // digits. The true sum is about 1000.00005, which is shown as 1000.
  expect(geo(1, 1 + 1e-10, 1000)['S₁₀₀₀']).toBe('1000');
  expect(da('progresiones', { pn: 30 }).tabla?.filas).toHaveLength(21);
});

// Each row gives a, the operator, b, the significant digits, the result in TeX and the same in
// plain decimals. 1e200 · 1e200 overflows a double and 1e-200 · 1e-200 falls to 0, yet both
// exponents must appear. 1005 to three digits is 1,01 although the double nearest to 1.005 lies
// below it, and 0.3 − 0.2 must give 1,00 × 10⁻¹ despite binary rounding.
test.each([
  ['0.00034', '*', '2.5e6', 3, '8,50 \\times 10^{2}', '850'],
  ['999.6', '+', '0.4', 3, '1,00 \\times 10^{3}', '1000'],
  ['8', '*', '5', 2, '4,0 \\times 10^{1}', '40'],
  ['0', '*', '7', 3, '0', '0'],
  ['1e200', '*', '1e200', 1, '1 \\times 10^{400}', '1×10⁴⁰⁰'],
  ['1e-200', '*', '1e-200', 3, '1,00 \\times 10^{-400}', '1×10⁻⁴⁰⁰'],
  ['1005', '*', '1', 3, '1,01 \\times 10^{3}', '1010'],
  ['0.3', '-', '0.2', 3, '1,00 \\times 10^{-1}', '0,1'],
  ['0', '+', '0.002', 2, '2,0 \\times 10^{-3}', '0,002'],
  ['5', '-', '5', 2, '0', '0'],
])('%s %s %s with %i digits is %s', (nca, ncop, ncb, ncs, tex, decimal) => {
  const res = da('cientifica', { nca, ncop, ncb, ncs });
  expect([escrito(res.resultados![2]), ficha(res, 'en decimal')]).toEqual([tex, decimal]);
});

test('only the result is rounded, not the way to it', () => {
  const de = (nca: string, ncop: string, ncb: string): string => pasos(da('cientifica', { nca, ncop, ncb }));
  // The space at the end of the expected text matters: it shows that the number stops there, with
  // no stray digits after it.
  expect(de('1.2345', '*', '6.789')).toContain('(1{,}2345 \\cdot 6{,}789) \\times 10^{0 + 0} = 8{,}3810205 ');
  expect(de('3e8', '+', '1000')).toContain('(3 + 0{,}00001) \\times 10^{8} = 3{,}00001 ');
});

test('what is raised can be typeset, and is closed', () => {
  // A coefficient of 1e-10 is written as a power of ten and then squared, and mathml must still
  // accept the TeX of each step.
  const { pasos: cuadratica = [] } = da('ecuaciones', { tipo: 'cuadratica', ea: 1, eb: '1e-10', ec: -1 });
  expect(cuadratica.every((p) => !p.tex || mathml(p.tex))).toBe(true);
  expect(pasos(da('progresiones', { ptipo: 'geometrica', pd: '1/3', pn: 5 }))).toContain(
    '\\left(\\frac{1}{3}\\right)^{4}',
  );
});

test('a polynomial has its real roots in sight, at any scale', () => {
  const de = (pol: string): ResultadoLab => da('factorizar', { pol });
  expect(ficha(de('x^3 - 6x^2 + 11x - 6'), 'raíces reales en [−20; 20]')).toBe('1, 2, 3');
  expect(ficha(de('x^2 + 1'), 'raíces reales en [−20; 20]')).toBe('ninguna a la vista');
  expect(de('x^2 + 1').vista!.y0).toBeCloseTo(-4.8, 6);
  // the curve itself, though it never comes near the axis
  expect(de('x^2 + 100').vista!.y1).toBeGreaterThan(100);
  expect(de('1000x^2 - 4000').vista!.y0).toBeLessThan(-4000);
  // At x = ±20 this polynomial reaches only about 4·10⁻⁴, so a window of ordinary height would
  // flatten it onto the axis.
  expect(de('10^-6*x^2 - 10^-6').vista!.y1).toBeLessThan(1e-3);
});

test('a ratio beside 1 is written so that it can be told from 1', () => {
  // Rounded to fewer decimals the ratio would read 1, and the denominator would look like 1 − 1.
  const camino = pasos(da('progresiones', { ptipo: 'geometrica', pa1: 1, pd: 1.0000001, pn: 100 }));
  expect(camino).toContain('\\frac{1{,}0000001^{100} - 1}{1{,}0000001 - 1}');
});

// marcados gives the keys of the fields that an error points at. In the first row the content of
// pza is the letter b, and the blame must stay with pza.
test.each([
  ['a field that holds the name of another', 'porcentajes', { pza: 'b' }, ['pza']],
  ['an empty one', 'porcentajes', { pzb: '' }, ['pzb']],
  ['one that is told with its label', 'primos', { crn: 5 }, ['crn']],
  ['the typed one of two with one label', 'ecuaciones', { gec: 'x^2 = ninguna' }, ['gec']],
  ['nothing is wrong', 'porcentajes', {}, []],
])('the field that an error is about: %s', (_, pestana, campos, claves) =>
  expect(marcados('lab-aritmetica', pestana, campos)).toEqual(claves),
);

// Each row has a sentence that must appear and one that must not. 12, 18 and 35 share no prime,
// although 12 and 18 have 6 in common; x² + x + 1 has Δ = −3 and misses the axis, while (x + 1)²
// only touches it.
test.each<[pestana: string, campos: Campos, dice: RegExp, calla: RegExp]>([
  ['mcdmcm', { lista: '12; 18; 35' }, /Ningún primo los divide a todos/, /No comparten/],
  ['ecuaciones', { gec: 'cos(x) = x' }, /x = 0\{,\}739/, /infinitas/],
  ['ecuaciones', { gec: 'sen(x/3) = 0,5' }, /infinitas soluciones, que se repiten en cada periodo/, /Ya está todo/],
  ['ecuaciones', { tipo: 'cuadratica', ea: 1, eb: 1, ec: 1 }, /no llega a cortar/, /corta al eje x en/],
  ['ecuaciones', { tipo: 'cuadratica', ea: 1, eb: 2, ec: 1 }, /toca al eje x en un solo punto/, /en medio de las dos/],
  ['fracciones', { fa: '3/8', fb: '1/8' }, /el denominador no cambia/, /amplifica/],
  ['progresiones', { ptipo: 'geometrica', pd: -3 }, /saltan de un lado al otro/, /los puntos siguen/],
  ['cientifica', { nca: 7, ncb: 9.97, ncs: 2 }, /el exponente es 0.*se redondea a 10/s, /0 lugares|redondea a 1\./],
])('%s %o: each sentence is true of these numbers', (pestana, campos, dice, calla) => {
  const res = da(pestana, campos);
  // The closing note is searched along with the steps, since a sentence may stand in either.
  const todo = `${pasos(res)}\n${res.nota}`;
  expect(todo).toMatch(dice);
  expect(todo).not.toMatch(calla);
});

test('a progression of zeros adds up to 0, whatever its ratio', () => {
  // A ratio of 4 would normally rule out a finite sum, but with a first term of 0 every term is 0.
  expect(ficha(da('progresiones', { ptipo: 'geometrica', pa1: 0, pd: 4 }), 'S∞')).toBe('0');
});

test('a root whose square root is too long to be written is not called exact', () => {
  // Δ = 100000² − 24 = 9 999 999 976 is not a perfect square. The roots are about −0.00006 and −99
  // 999.99994, so what is expected is rounded decimals, without a radical.
  const r = fichas(da('ecuaciones', { tipo: 'cuadratica', ea: 1, eb: 100000, ec: 6 }));
  expect([r['x₁'], r['x₂']]).toEqual(['-6\\times 10^{-5}', '-100\\,000']);
});

test.each([
  ['ecuaciones', { gec: 't^2 - 5t + 6 = 0', gvar: 't' }],
  ['ecuaciones', { gec: '3a = 12', gvar: 'a' }],
  ['binomio', { ba: '3a', bb: 'm' }],
])('letters that stay unknown are no units: %s %o', (pestana, campos) => {
  expect(resultado('lab-aritmetica', pestana, campos).aviso).toBeUndefined();
});

test.each([
  ['x^2 - 2x < 3', 'Es una inecuación'],
  ['x ≥ 3', 'Es una inecuación'],
  ['sen(30°) = x', '"0{,}5"'],
  ['sen(x) = 0,5', 'que se repiten en cada periodo'],
  ['|x| + |x - 2| = 2', 'x entre 0 y 2'],
  ['|x - 0,3| + |x - 0,7| = 0,4', 'x entre 0,3 y 0,7'],
])('what is said of %s', (gec, dice) => {
  // Error, chips and steps are searched as one JSON text, so a phrase may turn up in any of them.
  // The quotes in '"0{,}5"' demand that a whole value be 0,5 and not merely contain it.
  const { error, resultados, pasos } = resultado('lab-aritmetica', 'ecuaciones', { gec });
  expect(JSON.stringify({ error, resultados, pasos })).toContain(dice);
});

test('where the two sides go together the drawing shows it, with room around', () => {
  const { objetos, vista } = resultado('lab-aritmetica', 'ecuaciones', { gec: '|x| + |x - 2| = 2' });
  const tramo = objetos?.find((o) => o.nombre === 'soluciones');
  expect(tramo).toMatchObject({ tipo: 'linea' });
  // Between x = 0 and x = 2 both sides equal 2, so the common stretch is flat at that height.
  // These bounds keep it off the edge of the window.
  expect(vista!.y0).toBeLessThan(1.9);
  expect(vista!.y1).toBeGreaterThan(2.1);
});

test('a letter that an error asks for is not told to be a unit as well', () => {
  const { error, aviso } = da('factorizar', { pol: 't^2 - 4' });
  // Both are taken from the same run: the letter has to be asked for in the error, and the notice
  // has to be absent at the same time.
  expect([error, aviso]).toEqual([expect.stringContaining('no sé qué vale «t»'), undefined]);
});
