import '../../formulas/latex';
import { expect, test } from 'vitest';
import { aTex, type TipoCampo, texParaCampo, textoDeCampo } from './tex';

const PROPIOS = new Set(['g', 'total', 'min', 'a_b_c', 'x_1']);

test.each<[txt: string, que: TipoCampo, tex: string, vuelve?: string]>([
  ['x := 20 m', 'linea', 'x\\coloneq 20\\,\\mathrm{m}', 'x:= 20*unidad_m'],
  ['20 g + 2*m', 'valor', '20g+2\\cdot m', '20g+2*m'],
  ['9.8 m/s^2', 'valor', '9.8\\,\\mathrm{m}/\\mathrm{s}^{2}', '9.8*unidad_m/unidad_s**(2)'],
  ['total := total + min', 'linea', 'total\\coloneq total+min', 'total:= total+min'],
  ['a_b_c + x_1', 'valor', 'a_{b_c}+x_{1}', 'a_b_c+x_1'],
  ['(n+1)!', 'valor', '\\left(n+1\\right)!', '(n+1)!'],
  ['v[i, 2] := "a"', 'linea', 'v\\left[i,2\\right]\\coloneq \\text{“a”}', 'v[i,2]:="a"'],
  ['(a ∨ b) ∧ ¬(x = 3)', 'cond', '\\left(a\\lor b\\right)\\land \\lnot \\left(x=3\\right)', '(a∨b)∧¬(x=3)'],
  ['1, 3..5, > 90, _', 'caso', '1,3..5,>90,\\_', '1,3..5,>90,_'],
  ['dia ≠ " "', 'cond', 'dia\\ne \\text{“ ”}', 'dia!=" "'],
  ['f(3, n = 2)', 'valor', 'f(3, n = 2)'],
])('%s is shown as %s gives %s and read back', (txt, que, tex, vuelve = txt) => {
  expect(aTex(txt, que, PROPIOS)).toBe(tex);
  expect(textoDeCampo(tex, { lista: que === 'caso' })).toBe(vuelve);
});

test.each([
  ["\\text{``Lunes''}", '"Lunes"'],
  ['"\\mathrm{Lunes}"', '"Lunes"'],
  ['\\text{“100\\% de \\{x\\}”}', '"100% de {x}"'],
  ['1{,}3', '1,3'],
  ['1\\ldots n', '1..n'],
  ['n\\%2=0', 'n % 2=0'],
  ['a\\&\\&b', 'a∧b'],
  ['x\\leftarrow 2', 'x:= 2'],
])('what the field writes: %s', (tex, txt) => expect(textoDeCampo(tex, { lista: true })).toBe(txt));

test('a text between plain quotes is shown as a text', () => {
  expect(texParaCampo('x="a{b}"')).toBe('x=\\text{“a\\{b\\}”}');
  expect(texParaCampo('\\text{“a”}+1')).toBe('\\text{“a”}+1');
});
