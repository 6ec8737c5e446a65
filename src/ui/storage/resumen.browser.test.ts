import { expect, test } from 'vitest';
import { resumenDeHoja, textoDeLatex } from './resumen';

test.each([
  ['v\\coloneq 3\\,\\mathrm{m/s}', 'v := 3 m/s'],
  ['E\\coloneq\\frac12\\cdot m\\cdot v^2=', 'E := 1/2·m·v²='],
  ['70\\,\\mathrm{K}\\cdot\\mathrm{e}^{-t}', '70 K·e^-t'],
  ['\\sqrt{\\pi}', '√π'],
  ['N\\coloneq\\left\\lbrack6,5;4\\right\\rbrack', 'N := [6,5;4]'],
  ['15\\%de\\,350\\euro=', '15%de 350€='],
  ['\\begin{cases}x+y=7\\\\x-y=1\\end{cases}', 'x+y=7; x-y=1'],
  ['M\\coloneq\\frac{12{,}011g}{mol}', 'M := 12,011g/mol'],
  ['v_{x}\\coloneq v_0\\cdot\\cos\\left(40\\degree\\right)', 'v_x := v_0·cos(40°)'],
  ['\\frac{v_{y}^2}{\\left(2g\\right)}+\\lambda', 'v_y²/(2g)+λ'],
])('%s', (tex, texto) => expect(textoDeLatex(tex)).toBe(texto));

test('texts and formulas in reading order, cut at a word', () => {
  const hoja = {
    regions: [
      { type: 'math', y: 90, latex: 'a=1' },
      { type: 'text', y: 10, html: '<p>Caída libre</p><p>en la <b>Luna</b><img src=x onerror=alert(1)></p>' },
      { type: 'plot', y: 0 },
    ],
  };
  expect(resumenDeHoja(hoja)).toBe('Caída libre en la Luna · a=1');
  expect(resumenDeHoja(hoja, 13)).toBe('Caída libre…');
});
