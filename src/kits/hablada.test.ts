import { expect, test } from 'vitest';
import { enPalabras } from './hablada';

test.each<[string, string]>([
  ['', ''],
  ['m\\coloneq5\\mathrm{kg}', 'm se define como 5 kg'],
  ['m:=9.81', 'm se define como 9.81'],
  ['E=\\frac12mv^2', 'E igual a 1 entre 2 m v al cuadrado'],
  ['\\frac{a+b}{2}', 'fracción, a más b, entre, 2, fin de la fracción'],
  ['\\sqrt[3]{x}-\\sqrt{a+b}=', 'raíz cúbica de x menos raíz cuadrada de a más b, fin de la raíz, igual a'],
  ['x_0+x^{n+1}', 'x sub 0 más x elevado a n más 1, fin del exponente'],
  ['30^{\\circ}', '30 grados'],
  ['\\left(\\Delta x\\right)', 'abre paréntesis delta mayúscula x cierra paréntesis'],
  ['\\vec{F}\\cdot\\hat u', 'vector F por u con sombrero'],
  ['\\begin{pmatrix}1&2\\\\3&\\end{pmatrix}', 'fila 1: 1, 2; fila 2: 3, vacío'],
  ['\\sin\\left(\\placeholder{}\\right)', 'seno de abre paréntesis hueco cierra paréntesis'],
  // what nobody closed, and names that every object has
  ['\\frac{a', 'a entre'],
  ['\\constructor{x', 'x'],
  ['{'.repeat(1e5), ''],
])('%s is read «%s»', (latex, dicho) => {
  expect(enPalabras(latex)).toBe(dicho);
});
