/*
 * Checks the exact arithmetic and the reading and writing of linear systems through the public
 * GaussJordan object, with deReal imported directly. Where formulas may appear the tests pass
 * hoja, the sheet's evaluation, as an argument; elsewhere the readers are called without it. The
 * bare import loads the evaluator's module for its effects. Systems are compared as one line of
 * text made by filas, variables first and then the rows with the right side last.
 */
import '../../../core/evaluador';
import { expect, test } from 'vitest';
import { evaluate } from '../../../core/evaluador/despacho';
import { isQuantity } from '../../../core/evaluador/valores';
import { parse } from '../../../core/lenguaje/sentencia';
import { GaussJordan as G } from '.';
import { deReal } from './fraccion';

/** The sheet's evaluation, as the laboratory passes it. */
function hoja(texto: string): number {
  // Text that parses but gives no quantity becomes NaN.
  const s = parse(texto);
  const v = s.type === 'eval' ? evaluate(s.expr, null) : null;
  return isQuantity(v) ? v.si : Number.NaN;
}
const filas = (texto: string): string => {
  const { M, variables } = G.leeSistema(texto, hoja);
  return `${variables.join()}: ${M.map((f) => f.map(G.texto).join(' ')).join(' / ')}`;
};

test('numbers as students write them', () => {
  const casos: [string, string][] = [
    ['3/2', '3/2'],
    ['-1,5', '−3/2'],
    ['1.25', '5/4'],
    ['1_1/2', '3/2'],
    ['1 1/2', '3/2'],
    ['-1_1/2', '−3/2'],
    ['−4', '−4'],
    ['3/-6', '−1/2'],
    [',5', '1/2'],
    [' 2 / 3 ', '2/3'],
    ['12 000', '12000'],
    ['123456789012345678901', '123456789012345678901'],
    ['(1+2)/3', '1'],
  ];
  for (const [texto, q] of casos) {
    const leido = G.leeNumero(texto, hoja);
    expect(G.texto(leido), texto).toBe(q);
    // What texto writes must read back as the same fraction, here without the evaluator.
    expect(G.leeNumero(G.texto(leido))).toEqual(leido);
  }
  expect(() => G.leeNumero('')).toThrow('Falta un número.');
  expect(() => G.leeNumero('abc')).toThrow('«abc» no es un número (escribe 3, -1/2, 1,5 o 1_1/2).');
  expect(() => G.leeNumero('3/0')).toThrow('denominador 0');
});

test('doubles become the simplest fraction, however small they are', () => {
  const casos: [number, string][] = [
    [0.1, '1/10'],
    [1 / 3, '1/3'],
    [2.5, '5/2'],
    [-0.125, '−1/8'],
    [1e20, '100000000000000000000'],
  ];
  for (const [v, q] of casos) expect(G.texto(deReal(v))).toBe(q);
  // The tolerance must be relative: within an absolute 10⁻¹² the first step, 0, would already pass
  // for 1.6·10⁻¹⁹.
  expect(G.valor(deReal(1.602176634e-19)) / 1.602176634e-19).toBeCloseTo(1, 11);
  expect(() => deReal(Number.NaN)).toThrow('No es un número real.');
});

test('values and decimals of fractions of any size', () => {
  // 10⁴⁰⁰ is beyond the largest double, so turning numerator and denominator into numbers first
  // would give Infinity / Infinity, which is NaN.
  const enorme = 10n ** 400n;
  expect(G.valor(G.Q(enorme, enorme * 4n + 1n))).toBe(0.25);
  expect(G.valor(G.Q(-enorme))).toBe(Number.NEGATIVE_INFINITY);
  expect(G.valor(G.Q(1n, enorme))).toBe(0);
  expect(G.valor(G.Q(1n, 3n))).toBe(1 / 3);
  expect([G.decimal(G.Q(-1n, 3n), 5), G.decimal(G.Q(1234567n), 5), G.tex(G.Q(-3n, 2n))]).toEqual([
    '−0,33333',
    '1234567',
    '-\\frac{3}{2}',
  ]);
});

// Constants end up on the right: in «2(x + y)/3 − (x − 1) = 1 000» x gets 2/3 − 1 = −1/3, and the
// 1 crosses over to leave 999. A comma is read by its surroundings: it separates in «2,1|5» but is
// decimal in «1,5 2 | 3».
test.each([
  ['2x + y − z = 8; −3x − y + 2z = −11; −2x + y + 2z = −3', 'x,y,z: 2 1 −1 8 / −3 −1 2 −11 / −2 1 2 −3'],
  ['α + β = 3', 'α,β: 1 1 3'],
  ['y + x = 1\nb + a = 2', 'x,y,a,b: 1 1 0 0 1 / 0 0 1 1 2'],
  ['x10 + x2 = 1', 'x2,x10: 1 1 1'],
  ['2x + 3 = 5', 'x: 2 2'],
  ['x = y', 'x,y: 1 −1 0'],
  // the ways in which a coefficient is written
  ['1/2x + 0,5y + (1/2)z = 1', 'x,y,z: 1/2 1/2 1/2 1'],
  ['1_1/2x + 1 1/2 y = 1 1/2', 'x,y: 3/2 3/2 3/2'],
  ['2·3x + x/2 − 2*y/4 = 0', 'x,y: 13/2 −1/2 0'],
  ['2(x + y)/3 − (x − 1) = 1 000', 'x,y: −1/3 2/3 999'],
  ['sqrt(4)x + pi*y/pi = 2e-1', 'x,y: 2 1 1/5'],
  ['1 000x = 2 500,5', 'x: 1000 5001/2'],
  ['5%x + 12,5 % y = 8%·100', 'x,y: 1/20 1/8 8'],
  // rows
  ['2, 1, -1 | 8\n-3, -1, 2 | -11', 'x,y,z: 2 1 −1 8 / −3 −1 2 −11'],
  ['2, 1, -1, 8', 'x,y,z: 2 1 −1 8'],
  ['2,1|5', 'x,y: 2 1 5'],
  ['2,1 | 5,5', 'x,y: 2 1 11/2'],
  ['1,5 2 | 3', 'x,y: 3/2 2 3'],
  ['2, 1,5, - 3 | 4', 'x,y,z: 2 3/2 −3 4'],
  ['2\t1\t5', 'x,y: 2 1 5'],
  ['sqrt(4), (1 + 2)/3 | 3', 'x,y: 2 1 3'],
  ['1 2 3 4 5 | 6', 'x1,x2,x3,x4,x5: 1 2 3 4 5 6'],
])('%j', (texto, esperado) => {
  expect(filas(texto)).toBe(esperado);
});

// Rows are counted from 1 in the messages, and the right side counts as a number of its row: «1, 2
// | 3» has three.
test.each([
  [' ; ', 'Escribe el sistema: una ecuación por renglón'],
  ['x + y\nx = 2', 'Renglón 1: «x + y» debe tener un solo «=».'],
  ['x = 1 = y', 'debe tener un solo «=»'],
  ['x + = 2', 'Renglón 1: no entiendo «x +».'],
  ['x*y = 2', 'Renglón 1: «x*y» no es lineal'],
  ['x = 2/y', '«2/y» no es lineal'],
  ['x + y = 2\nsqrt(x) = 2', 'Renglón 2: «sqrt(x)» no es lineal'],
  ['1e999999999x = 3', 'se sale del alcance de los números'],
  [`${'2*'.repeat(20000)}x = 1`, 'Renglón 1: la ecuación es demasiado larga'],
  ['2 + 3 = 5', 'No encontré incógnitas'],
  ['5', 'Renglón 1: una fila necesita al menos un coeficiente'],
  ['1, 2 | 3\n1 | 2', 'El renglón 2 tiene 2 números y el primero 3'],
  ['1 | 2 3', '«2 3» no es un número'],
])('%j is refused in words', (texto, mensaje) => {
  expect(() => G.leeSistema(texto)).toThrow(mensaje);
});

test('a system is written back as equations', () => {
  // The second equation has no y, so its coefficient is 0 and the writer must skip it.
  const texto = '2x − y + z = 8\n−1/2x + 3z = 0';
  const { M, variables } = G.leeSistema(texto);
  expect(G.escribeSistema(M, variables)).toBe(texto);
  expect(G.escribeSistema([[G.Q(0n), G.Q(0n)]], ['x'])).toBe('0 = 0');
});

// The semicolon changes its role: it separates numbers in the second text and rows in the third,
// which uses blanks between numbers.
test.each(['1.5, 2 | 3\n1, -1 | 1', '1,5; 2 | 3\n1; -1 | 1', '1.5 2 | 3; 1 -1 | 1'])('the rows «%s»', (texto) => {
  expect(filas(texto)).toBe('x,y: 3/2 2 3 / 1 −1 1');
});
