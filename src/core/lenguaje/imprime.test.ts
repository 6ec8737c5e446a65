import { describe, expect, test } from 'vitest';
import { toText } from './imprime';
import { toPython } from './python';
import { parse } from './sentencia';
import type { Nodo } from './tipos';

const lee = (texto: string): Nodo => {
  const s = parse(texto, { isUnit: () => false });
  if (s.type === 'equation') return s.left;
  if (s.type !== 'eval') throw new Error(s.type);
  return s.expr;
};
const id = (name: string): Nodo => ({ type: 'id', name });
const num = (value: number): Nodo => ({ type: 'num', value });
const bin = (op: '+' | '-' | '*' | '/', left: Nodo, right: Nodo): Nodo => ({ type: 'bin', op, left, right });

describe('plain text', () => {
  test.each([
    ['1/2x', '1/(2*x)'],
    ['(a + b)*c', '(a + b)*c'],
    ['y(0)', 'y*(0)'],
    ['x ± 1', 'x ± 1'],
    ["y'' + y = 0", "y'' + y"],
    ['¬(x > 2) ∧ p', '¬(x > 2) ∧ p'],
    ['p ⇒ q ⇒ r', 'p ⇒ q ⇒ r'],
    ['[1, 2; 3, 4]', '[1, 2; 3, 4]'],
    ['{}', '{}'],
    ['sen 2t', 'sin(2*t)'],
    ['2^3^2', '2^3^2'],
    ['7 % -4', '7 % (-4)'],
  ])('%s → %s', (texto, escrito) => {
    expect(toText(lee(texto))).toBe(escrito);
    expect(toText(lee(escrito))).toBe(escrito);
  });

  test.each<[Nodo, string]>([
    [bin('-', id('a'), bin('-', id('b'), id('c'))), 'a - (b - c)'],
    [bin('-', bin('-', id('a'), id('b')), id('c')), 'a - b - c'],
    [bin('/', id('a'), bin('*', id('b'), id('c'))), 'a/(b*c)'],
    [bin('*', bin('+', id('a'), id('b')), id('c')), '(a + b)*c'],
    [{ type: 'neg', arg: { type: 'pow', base: num(2), exp: num(2) } }, '-2^2'],
    [{ type: 'neg', arg: bin('+', id('a'), id('b')) }, '-(a + b)'],
    [{ type: 'pow', base: { type: 'pow', base: id('x'), exp: num(2) }, exp: num(3) }, '(x^2)^3'],
    [{ type: 'pow', base: num(-2), exp: num(2) }, '(-2)^2'],
    [
      { type: 'logic', op: '⇒', left: { type: 'logic', op: '⇒', left: id('p'), right: id('q') }, right: id('r') },
      '(p ⇒ q) ⇒ r',
    ],
  ])('a built tree keeps its grouping: %#', (nodo, escrito) => expect(toText(nodo)).toBe(escrito));
});

describe('text for the algebra engine', () => {
  test.each([
    ['ln(x) + log(100)', '(log(x)+log(100, 10))'],
    ['|x|', 'Abs(x)'],
    ['2^x', '(2**x)'],
    ['(x = 2)', '(x==2)'],
    ['e^x', '(E**x)'],
    ['cbrt(8)', '(8)**Rational(1,3)'],
    ['cbrt(8)^2', '(((8)**Rational(1,3))**2)'],
    ['A ∪ B', '(A | B)'],
    ['x ∈ A', '(x in A)'],
    ['p ⇒ q', '((not p) or q)'],
    ['a > 1 ⊻ b > 2', '((a>1) != (b>2))'],
    ['{}', 'set()'],
    ['[1, 2]', 'Matrix([[1, 2]])'],
  ])('%s → %s', (texto, python) => expect(toPython(lee(texto))).toBe(python));

  test('two values at once are refused', () => {
    expect(() => toPython(lee('1 + (x ± 1)'))).toThrow(/El símbolo «±» son dos valores a la vez/);
  });
});
