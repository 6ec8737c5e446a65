import { expect, test } from 'vitest';
import { formulaEscrita } from './escrita';

test.each([
  ['R = 10\\,\\mathrm{\\Omega}', 'R = 10 Ω'],
  ['x = 5\\,\\mathrm{m^{2}}', 'x = 5 m²'],
  ['q = 2\\times 10^{-6}\\,\\mathrm{C}', 'q = 2×10⁻⁶ C'],
  ['v = -7\\,\\mathrm{m/s},\\quad v = 7\\,\\mathrm{m/s}', 'v = -7 m/s, v = 7 m/s'],
  ['x = \\frac{-1 - \\sqrt{22}}{3} \\approx 1{,}89', 'x = (-1 - √22)/3 ≈ 1,89'],
  ['v\\coloneq 3\\,\\mathrm{m/s}', 'v := 3 m/s'],
  ['E\\coloneq\\frac12\\cdot m\\cdot v^2=', 'E := 1/2·m·v²='],
  ['70\\,\\mathrm{K}\\cdot\\mathrm{e}^{-t}', '70 K·e^-t'],
  ['\\sqrt{\\pi}+\\sqrt{a^2+b^2}', '√π+√(a²+b²)'],
  ['\\frac{\\frac{a}{b}}{2c}', 'a/b/(2c)'],
  ['N\\coloneq\\left\\lbrack6,5;4\\right\\rbrack', 'N := [6,5;4]'],
  ['15\\%de\\,350\\euro=', '15%de 350€='],
  ['\\begin{cases}x+y=7\\\\x-y=1\\end{cases}', 'x+y=7; x-y=1'],
  ['M\\coloneq\\frac{12{,}011g}{mol}', 'M := 12,011g/mol'],
  ['v_{x}\\coloneq v_0\\cdot\\cos\\left(40\\degree\\right)', 'v_x := v_0·cos(40°)'],
  ['\\frac{v_{y}^2}{\\left(2g\\right)}+\\lambda', 'v_y²/(2g)+λ'],
])('%s', (tex, texto) => expect(formulaEscrita(tex)).toBe(texto));
