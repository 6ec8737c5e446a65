/*
 * Fixes the exact Spanish wording for formulas and for results. Each table pairs an input with
 * what is to be heard: the first two go through `enPalabras`, as LaTeX and as typed text, and the
 * last through `cifrasHabladas`, which changes only numbers and minus signs.
 */
import { expect, test } from 'vitest';
import { cifrasHabladas, enPalabras } from './hablada';

// An argument without braces takes one digit: in `\frac12mv^2` the piece 12 gives 1 and puts 2
// back for the denominator. The last row is cut to 2000 signs before reading, which bounds how
// deep the groups nest.
test.each<[string, string]>([
  ['', ''],
  ['m\\coloneq5\\mathrm{kg}', 'm se define como 5 kg'],
  ['m:=9.81', 'm se define como 9,81'],
  ['9{,}81+12.5', '9,81 más 12,5'],
  ['f(1,2)', 'f abre paréntesis 1, 2 cierra paréntesis'],
  ['\\lfloor2.7\\rfloor=2', 'suelo de 2,7 fin del suelo igual a 2'],
  ['\\sinh(1)', 'seno hiperbólico de abre paréntesis 1 cierra paréntesis'],
  ['\\int_0^2x\\,dx', 'integral desde 0 hasta 2 de x d x'],
  ['\\sum\\limits^{n}_{i=1}i', 'suma desde i igual a 1 hasta n de i'],
  ['\\oint_C', 'integral cerrada en C de'],
  ['E=\\frac12mv^2', 'E igual a 1 entre 2 m v al cuadrado'],
  ['\\frac{a+b}{2}', 'fracción, a más b, entre, 2, fin de la fracción'],
  ['\\sqrt[3]{x}-\\sqrt{a+b}=', 'raíz cúbica de x menos raíz cuadrada de a más b, fin de la raíz, igual a'],
  ['x_0+x^{n+1}', 'x sub 0 más x elevado a n más 1, fin del exponente'],
  ['30^{\\circ}', '30 grados'],
  ['\\left(\\Delta x\\right)', 'abre paréntesis delta mayúscula x cierra paréntesis'],
  ['2\\Omega+4{,}7\\,\\mathrm{k}\\Omega', '2 omega mayúscula más 4,7 k ohmios'],
  ['\\text{−}14\\,050\\ \\mathrm{\\mu F}', 'menos 14050 µF'],
  ['\\text{a \\nobreakspace b}', 'a b'],
  ['\\cos^2x+\\log_{10}\\operatorname{sen}x', 'coseno al cuadrado de x más logaritmo en base 10 de seno de x'],
  ['\\vec{F}\\cdot\\hat u', 'vector F por u con sombrero'],
  ['\\begin{pmatrix}1&2\\\\3&\\end{pmatrix}', 'fila 1: 1, 2; fila 2: 3, vacío'],
  ['\\sin\\left(\\placeholder{}\\right)', 'seno de abre paréntesis hueco cierra paréntesis'],
  // what nobody closed, and names that every object has
  ['\\frac{a', 'a entre'],
  ['\\constructor{x', 'constructor x'],
  ['{'.repeat(1e5), ''],
])('%s is read «%s»', (latex, dicho) => {
  expect(enPalabras(latex)).toBe(dicho);
});

// Letters side by side stay one name here, so `kg` is not split, yet an exponent without braces
// still takes only the first letter of `ab`.
test.each<[string, string]>([
  ['max(2,3)', 'max abre paréntesis 2, 3 cierra paréntesis'],
  ['2kg\\cdot g^ab', '2 kg por g elevado a a b'],
  ['h_{max}+\\frac ab', 'h sub max más a entre b'],
])('%s as it was typed is read «%s»', (latex, dicho) => {
  expect(enPalabras(latex, { tecleada: true })).toBe(dicho);
});

// A single point becomes a comma, but 2.000.000 has two and stays; a hyphen right after a digit,
// as in 3-2, is no minus sign.
test.each<[string, string]>([
  ['1.125 kg', '1,125 kg'],
  ['−3.5 m/s', 'menos 3,5 m/s'],
  ['x = -2', 'x = menos 2'],
  ['[1.5, 2.25]', '[1,5, 2,25]'],
  ['1.6·10⁻¹⁹ C', '1,6·10 a la menos 19 C'],
  ['3-2 y 2.000.000', '3-2 y 2.000.000'],
])('the result %s is heard as «%s»', (visto, oido) => {
  expect(cifrasHabladas(visto)).toBe(oido);
});
