/*
 * Runs typed inequalities through the public entry and compares the kind of method chosen and the
 * written solution. The first table covers exact answers, the second those found by sampling a
 * window, and the rest look at sign tables, factorisations, curve names, refusals and systems.
 * Since the texts go through the parser, the tables also fix how numbers, roots and powers are
 * read.
 */
import katex from 'katex';
import { expect, test } from 'vitest';
import { Inecuaciones as I, type Resultado } from '.';

/**
 * The cast drops the Region type that resuelve can also return; the texts passed here have a
 * single unknown.
 */
const resuelve = (texto: string, opciones = {}) => I.resuelve(texto, opciones) as Resultado;

// Each row holds the typed text, the expected kind and the written solution. Near-identical rows
// fix the reading: √2 x is (√2)·x and gives √2/2, while √2x is √(2x) and gives 1/2. 10^-3x is
// (10^-3)·x, hence 1000. Intervals are separated by a semicolon when an end has a decimal comma.
test.each([
  ['3x − 5 < 7', 'lineal', '(−∞, 4)'],
  ['x/-2 > 1', 'lineal', '(−∞, −2)'],
  ['x - x > 0', 'lineal', '∅'],
  ['2 > 1', 'lineal', 'ℝ'],
  ['0.0000000000005x > 1', 'lineal', '(2000000000000, +∞)'],
  ['2e-3x > 1', 'lineal', '(500, +∞)'],
  ['x² − 5x + 6 ≥ 0', 'cuadratica', '(−∞, 2] ∪ [3, +∞)'],
  ['πx + 1 > 2π', 'lineal', '(1,68169; +∞)'],
  ['x^2 - 2 < 0', 'cuadratica', '(−√2, √2)'],
  ['x² − 1.2345678x + 0.1 > 0', 'cuadratica', '(−∞; 0,0871524) ∪ (1,14742; +∞)'],
  ['(x+2)(x-1)^2(x-4) >= 0', 'polinomica', '(−∞, −2] ∪ {1} ∪ [4, +∞)'],
  ['(x - 1)(x^4 + 1) > 0', 'polinomica', '(1, +∞)'],
  ['(x−1)/(x+2) ≥ 0', 'racional', '(−∞, −2) ∪ [1, +∞)'],
  ['(x^2 - 1)/(x - 1) > 0', 'racional', '(−1, 1) ∪ (1, +∞)'],
  ['1/(1 - 1/x) >= 0', 'racional', '(−∞, 0) ∪ (1, +∞)'],
  ['|2x − 1| < 5', 'absoluto', '(−2, 3)'],
  ['|x| <= 0', 'absoluto', '{0}'],
  ['abs(abs(x) - 1) < 2', 'absoluto', '(−3, 3)'],
  ['|x - 1| < √x', 'absoluto', '((3 − √5)/2, (3 + √5)/2)'],
  ['1/|x − 2| > 1', 'absoluto', '(1, 2) ∪ (2, 3)'],
  ['√(x + 2) < x', 'radical', '(2, +∞)'],
  ['x − √(x + 1) > 1', 'radical', '(3, +∞)'],
  ['√(x² + 1) > −1', 'radical', 'ℝ'],
  ['x > √2', 'radical', '(√2, +∞)'],
  ['2^x > 8', 'exponencial', '(3, +∞)'],
  ['4^x − 3·2^x + 2 ≤ 0', 'exponencial', '[0, 1]'],
  ['(1/2)^x > 4', 'exponencial', '(−∞, −2)'],
  ['e^x > 2', 'exponencial', '(ln(2), +∞)'],
  ['2^x < −1', 'exponencial', '∅'],
  ['2^x > 3', 'exponencial', '(log_2(3), +∞)'],
  ['1/(1+e^(−x)) > 0.9', 'exponencial', '(ln(9), +∞)'],
  ['10/(1+2^x) < 1', 'exponencial', '(log_2(9), +∞)'],
  ['10^-3x > 1', 'lineal', '(1000, +∞)'],
  ['log_2(x−1) ≤ 3', 'logaritmica', '(1, 9]'],
  ['log_2(x) + log_4(x) > 3', 'logaritmica', '(4, +∞)'],
  ['ln(x^2) < 2', 'logaritmica', '(−e, 0) ∪ (0, e)'],
  ['ln(x)^5 > 1', 'logaritmica', '(e, +∞)'],
  ['ln(0x) > 1', 'logaritmica', '∅'],
  ['x > 1 000', 'lineal', '(1000, +∞)'],
  ['5000x > 1.000.000', 'lineal', '(200, +∞)'],
  ['x − 1.000,5 > 0', 'lineal', '(2001/2, +∞)'],
  ['√2 x − 1 > 0', 'radical', '(√2/2, +∞)'],
  ['√2x − 1 > 0', 'radical', '(1/2, +∞)'],
  ['√(x+3) > √(2x-1)', 'radical', '[1/2, 4)'],
  ['√(2x+3) - √(x+1) <= 1', 'radical', '[−1, 3]'],
  ['(x-1)√(x+2) >= 0', 'radical', '{−2} ∪ [1, +∞)'],
  ['√x/(x-1) > 0', 'radical', '(1, +∞)'],
  ['√(x+√x) > 2', 'radical', '((9 − √17)/2, +∞)'],
  ['2^x > 2^(3-x)', 'exponencial', '(3/2, +∞)'],
  ['(1/2)^(x^2) > (1/2)^(3x-2)', 'exponencial', '(1, 2)'],
  ['2^x > 3^(x-1)', 'exponencial', '(−∞, log_(2/3)(1/3))'],
  ['4^x - 3·2^(x+1) + 8 <= 0', 'exponencial', '[1, 2]'],
  ['2^x + 2^(-x) > 5/2', 'exponencial', '(−∞, −1) ∪ (1, +∞)'],
  ['e^x > e^2', 'exponencial', '(2, +∞)'],
  ['log(x+1) < log(3-x)', 'logaritmica', '(−1, 1)'],
  ['log(x) + log(x-3) <= 1', 'logaritmica', '(3, 5]'],
  ['log(x) + log(x) > -2', 'logaritmica', '(1/10, +∞)'],
  ['2log(x) > log(5x-6)', 'logaritmica', '(6/5, 2) ∪ (3, +∞)'],
  ['log_(1/2)(x) > log_(1/2)(2x-3)', 'logaritmica', '(3, +∞)'],
  ['−3 < 2x + 1 ≤ 7', 'doble', '(−2, 3]'],
  ['1 < x^2 < 4', 'doble', '(−2, −1) ∪ (1, 2)'],
])('%s', (texto, tipo, intervalos) => {
  const r = resuelve(texto);
  expect([r.tipo, r.intervalos]).toEqual([tipo, intervalos]);
  // A double inequality is returned straight from resuelveDoble, without the opening step that
  // resuelve adds to the others.
  if (tipo !== 'doble') expect(r.pasos[0]).toMatchObject({ nota: 'Lo que se pide.', clase: 'enunciado' });
  expect(r.pasos.at(-1)!.clase).toBe('final');
  // Steps with plain text have no tex, so they default to an empty string. The strict setting
  // makes KaTeX throw where it would otherwise just warn.
  for (const { tex = '' } of r.pasos) expect(() => katex.renderToString(tex, { strict: 'error' })).not.toThrow();
});

// Answers limited to [−10, 10], so a closed end at ±10 is where the window stops and not a root.
// sen(x) > 1/2 has ends π/6 ≈ 0.523599 and 5π/6 ≈ 2.61799. cos(x)^2 = 0 and sen(x) >= 1 touch
// their value without crossing it, so a change of sign alone would miss them. x^1000 goes beyond
// the range of a double inside the window.
test.each([
  ['sen(x) > 1/2', '[−10; −9,94838) ∪ (−5,75959; −3,66519) ∪ (0,523599; 2,61799) ∪ (6,80678; 8,90118)'],
  ['cos(x) = 0', '{−7,85398} ∪ {−4,71239} ∪ {−1,5708} ∪ {1,5708} ∪ {4,71239} ∪ {7,85398}'],
  ['cos(x)^2 = 0', '{−7,85398} ∪ {−4,71239} ∪ {−1,5708} ∪ {1,5708} ∪ {4,71239} ∪ {7,85398}'],
  ['e^x > x + 2', '[−10; −1,84141) ∪ (1,14619; 10]'],
  ['sen(x) >= 1', '{−4,71239} ∪ {1,5708} ∪ {7,85398}'],
  ['x^x > 2', '(1,55961; 10]'],
  ['x^1000 > 1', '[−10, −1) ∪ (1, 10]'],
  ['sen(x)/x > 0', '(−9,42478; −6,28319) ∪ (−3,14159; 0) ∪ (0; 3,14159) ∪ (6,28319; 9,42478)'],
  // 1/x overflows before x is 0
  ['cos(x)/(1/x^-1) > 0', '[−10; −7,85398) ∪ (−4,71239; −1,5708) ∪ (0; 1,5708) ∪ (4,71239; 7,85398)'],
])('by sampling: %s', (texto, intervalos) => {
  const r = resuelve(texto);
  expect([r.tipo, r.intervalos]).toEqual(['numerica', intervalos]);
  expect(r.aviso).toMatch(/^RESPUESTA APROXIMADA Y SOLO EN \[−10, 10\]/);
  // With sampling switched off the same text has to be refused, not answered approximately.
  expect(() => resuelve(texto, { numerico: false })).toThrow(
    /No sé resolver esta inecuación de forma exacta|No consigo/,
  );
});

test('the sign table and the steps of a quadratic inequality', () => {
  const r = resuelve('x^2 - 5x + 6 >= 0');
  expect(r.criticos.map(({ txt, tipo, multP }) => [txt, tipo, multP])).toEqual([
    ['2', 'cero', 1],
    ['3', 'cero', 1],
  ]);
  // One sign for each zone cut by 2 and 3: the polynomial is 6 at 0, −0.25 at 2.5 and 2 at 4.
  expect(r.tablaSignos!.total.signos).toEqual(['+', '−', '+']);
  expect(r.pasos).toHaveLength(7);
  expect(r.pasos[3]!.nota).toContain('ARRIBA');
  // The roots 2 and 3 are 1 apart, but the margin is taken from a width of at least 2: 0.35 · 2 =
  // 0.7 on each side, giving 1.3 and 3.7.
  expect(r.recta).toMatchObject({ x0: expect.closeTo(1.3, 12), x1: expect.closeTo(3.7, 12) });
});

test('factors as on the board: x needs no parentheses', () => {
  const de = (texto: string) => resuelve(texto);
  // The rows follow the roots in ascending order, −2, 0, 1, and not the order in which the factors
  // were typed.
  expect(de('x^2(x-1)(x+2) > 0').tablaSignos!.filas.map((f) => f.rot)).toEqual(['(x + 2)', 'x^2', '(x − 1)']);
  expect(de('2x^2 - 8x < 0').factorizacion!.txt).toBe('2x(x − 4)');
  expect(de('(x-1)/(x+2) >= 0').factorizacion!.tex).toBe('\\dfrac{x-1}{x+2}');
});

// The curve is left side minus right side without simplifying: x − (1 − x) keeps its parentheses,
// and subtracting −1 is written as + 1.
test.each([
  ['sen(x) > 0', 'sen(x)'],
  ['x² > −1', 'x^{2} + 1'],
  ['x > 1 − x', 'x − (1 − x)'],
])('the curve of %s is named %s', (texto, nombre) => {
  expect(I.nodoTxt(resuelve(texto).expr!)).toBe(nombre);
});

// Sampling is off unless a row says otherwise, so these texts meet the refusals of the exact
// methods. The last row turns it on: for x in [−10, 10], x + 20 is at least 10, where the arcsine
// has no real value.
test.each([
  ['', 'Escribe una inecuación'],
  ['x + 1', 'Falta el signo de la desigualdad'],
  ['−3 < 2x + 1 > 7', 'deben ir en el mismo sentido'],
  ['x + y + z > 0', 'Hay más de una incógnita (x, y, z)'],
  [String.raw`\sqrt[3]{x} > 1`, ''],
  ['2^x + 3^x > 1', 'no comparten base'],
  ['x*2^x > 1', 'coeficientes numéricos'],
  ['√x + 2^x > 1', 'hasta tres raíces'],
  ['2 3 x > 1', 'Dos números seguidos'],
  ['lnx > 1', 'A «ln» le faltan los paréntesis: ln(x).'],
  ['|sen(x)| < 1/2', 'Para partir en casos'],
  ['arcsen(x + 20) > 0', 'No se pudo evaluar la inecuación en ningún punto de [−10, 10]', true],
])('refusal of «%s»', (texto, mensaje, numerico = false) => {
  // The name is checked along with the message, so a stray error of another class does not count
  // as a refusal.
  expect(() => I.resuelve(texto, { variable: 'x', numerico })).toThrow(
    expect.objectContaining({ name: 'InecuacionError', message: expect.stringContaining(mensaje) }),
  );
});

test('systems in one variable', () => {
  // The parts give (1/2, +∞) and [−2, 2], whose intersection is (1/2, 2].
  const r = I.resuelveSistema(['2x - 1 > 0', 'x^2 - 4 <= 0']);
  expect([r.intervalos, r.pasos.length]).toEqual(['(1/2, 2]', 4]);
  // −2 solves the second alone
  expect(r.recta.puntos.map((p) => [p.txt, p.lleno])).toEqual([
    ['−2', false],
    ['1/2', false],
    ['2', true],
  ]);
  // Contradictory conditions are a valid result with vacia set, not an error.
  expect(I.resuelveSistema(['x > 3', 'x < 1']).vacia).toBe(true);
  expect(() => I.resuelveSistema(['x > 3', 'y < 1'])).toThrow(
    'La 2.ª inecuación («y < 1») no es de la misma incógnita, x.',
  );
  // A part with two unknowns gets its own message, different from the one for another letter.
  expect(() => I.resuelveSistema(['x > 3', 'x + y < 1'])).toThrow(
    'La 2.ª inecuación («x + y < 1») tiene dos incógnitas',
  );
});
