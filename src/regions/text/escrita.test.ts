import { expect, test } from 'vitest';
import { enLatex } from './escrita';

test.each([
  ['x^2+x^12', 'x^2+x^{12}'],
  ['10^-3', '10^{-3}'],
  ['2^0,5', '2^{0{,}5}'],
  ['x^2,0<x', 'x^2{,}0<x'],
  ['e^(2(x+1))·f^(n)(x)', 'e^{(2(x+1))}·f^{(n)}(x)'],
  ['e^-kt/2', 'e^{-kt}/2'],
  // as LaTeX has it
  ['x^ny+x^2y+a_1^2', 'x^ny+x^2y+a_1^2'],
  ['x^{12}+e^{-x}', 'x^{12}+e^{-x}'],
  ['Na^+ + Cl^-(ac)', 'Na^+ + Cl^-(ac)'],
  ['e^-e^+', 'e^-e^+'],
])('%s between dollars, whether or not the keyboard has joined the circumflex', (escrita, latex) => {
  const unida = escrita.replace(/\^([\d(+-])/g, (_, signo: string) => '⁰¹²³⁴⁵⁶⁷⁸⁹⁽⁺⁻'['0123456789(+-'.indexOf(signo)]!);
  expect([enLatex(escrita), enLatex(unida)]).toEqual([latex, latex]);
});

test('what is raised on purpose stays', () => {
  expect(enLatex('SO₄²⁻ F=3î x¹²')).toBe('SO₄²⁻ F=3î x¹²');
});
