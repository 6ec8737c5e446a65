import { expect, test } from 'vitest';
import { declaraSignos, definida, escTex, limpiaLatex, texSeguro, unicodeATex, unidadATex } from '.';

test.each([
  ['α', '\\alpha ', '\\ensuremath{\\alpha}'],
  ['x⁻²', 'x^{-2}', 'x\\ensuremath{^{-2}}'],
  ['canción', '\\text{canción}', 'canción'],
  // o and its accent apart, as some systems write them
  ['canción', '\\text{canción}', 'canción'],
  ['ẋ ẑ', '\\dot{x} \\hat{z}', '\\ensuremath{\\dot{x}} \\ensuremath{\\hat{z}}'],
  ['⅓ a‑b ‰', '1/3 a-b \\text{‰}', '1/3 a-b ‰'],
  ['ħ ñ', '\\hbar  \\text{ñ}', '\\ensuremath{\\hbar} ñ'],
  ['① 𝗔', '1 A', '1 A'],
  ['20 °C', '20 ^{\\circ}C', '20 °C'],
])('%s in a formula and among words', (texto, enFormula, enTexto) => {
  expect([unicodeATex(texto), unicodeATex(texto, true)]).toEqual([enFormula, enTexto]);
});

test.each([
  ['100 % & #1 {a}_b', '100 \\% \\& \\#1 \\{a\\}\\_b'],
  ['a << b -- c', 'a <{}< b -{}- c'],
  ['C:\\x^~', 'C:\\textbackslash{}x\\textasciicircum{}\\textasciitilde{}'],
  ['🙂', '[U+1F642]'],
])('no sign of «%s» is a command', (texto, tex) => expect(escTex(texto)).toBe(tex));

test.each([
  ['', ''],
  [' ', ''],
  ['m/s^2', '\\mathrm{m}/\\mathrm{s}^{2}'],
  ['30%', '{30}\\%'],
  ['kΩ', '\\mathrm{k}\\Omega'],
  ['uF', '\\mu\\mathrm{F}'],
  ['μF', '\\mu\\mathrm{F}'],
  ['u', '\\mathrm{u}'],
  ['N·m', '\\mathrm{N}\\cdot \\mathrm{m}'],
  ['°C', '{}^{\\circ}\\mathrm{C}'],
])('the unit «%s»', (unidad, tex) => expect(unidadATex(unidad)).toBe(tex));

test.each([
  ['a\\coloneq\\placeholder{}', 'a:=\\square '],
  ['f^{\\doubleprime}(2)=3\\,\\euro', 'f^{\\prime\\prime}(2)=3\\,\\text{€}'],
  ['\\degreeC \\degree', '\\degreeC ^{\\circ}'],
  [undefined, ''],
])('%s in usual commands', (latex, tex) => expect(limpiaLatex(latex)).toBe(tex));

test.each([
  // a word with its own letters, bare and upright
  ['año+\\mathrm{año}', '\\text{año}+\\mathrm{\\text{año}}'],
  ['\\text{ángulo \\alpha ≤ 3 y 5 %}', '\\text{ángulo \\ensuremath{\\alpha} \\ensuremath{\\le} 3 y 5 \\%}'],
  ['\\text{si $x_1>0$}', '\\text{si $x_1>0$}'],
  ['\\text{a \\nobreakspace b}', '\\text{a \\nobreakspace b}'],
  ['a & b \\begin{matrix}1&2\\end{matrix}', 'a \\& b \\begin{matrix}1&2\\end{matrix}'],
  ['\\mathscr{L}\\notni x', '\\mathcal{L}\\not\\ni x'],
  ['x\n\n=1', 'x\n=1'],
  // half typed
  ['\\frac{1}{2', '\\frac{1}{2}'],
  ['1}+2', '1+2'],
])('%s compiles as a formula', (latex, tex) => expect(texSeguro(latex)).toBe(tex));

test('what programs print is declared, and the letters of Spanish are not', () => {
  expect(declaraSignos('año π ─ é π y″')).toEqual([
    '\\DeclareUnicodeCharacter{03C0}{\\ensuremath{\\pi}}',
    '\\DeclareUnicodeCharacter{2033}{\\ensuremath{^{\\prime\\prime}}}',
    '\\DeclareUnicodeCharacter{2500}{\\ensuremath{-}}',
  ]);
});

test('a name with its value', () => {
  expect(definida('v_0', 2.5, 'm/s')).toBe('v_{0} := 2{,}5\\,\\mathrm{m}/\\mathrm{s}');
  expect(definida('k', 0.1 + 0.2)).toBe('k := 0{,}3');
});
