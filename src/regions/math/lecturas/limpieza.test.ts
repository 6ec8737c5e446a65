import { expect, test } from 'vitest';
import { TEMPLATE_FAMILIES } from '../../../datos/simbolos/plantillas';
import '../../../math/formulas/latex';
import { leeFormula } from './lectura';
import { HUECO_TEXTO, prepareLatex, tieneContenido } from './limpieza';

const h = '\\placeholder{}';
const lee = (latex: string): string => {
  try {
    return prepareLatex(latex);
  } catch (error) {
    return (error as Error).message.slice(0, 24);
  }
};

test.each([
  [`${h}+2=`, HUECO_TEXTO.slice(0, 24)],
  [`2\\cdot${h}\\cdot3=`, HUECO_TEXTO.slice(0, 24)],
  [`x\\coloneq${h}`, 'x\\coloneq'],
  [h, ''],
  [`\\sqrt{${h}2}`, '\\sqrt{2}'],
  [`2${h}3=`, HUECO_TEXTO.slice(0, 24)],
  [`\\int_0^2${h}\\,dx=`, HUECO_TEXTO.slice(0, 24)],
  [`\\int_0^2${h}dx=`, HUECO_TEXTO.slice(0, 24)],
  [`\\frac{1}{${h}}`, 'Hay una raíz o una fracc'],
  ['\\sqrt{\\left(\\right)}', 'Hay una raíz o una fracc'],
  ['x^{}', 'Hay un exponente o un su'],
  ['\\left(a+b\\right).2=', '\\left(a+b\\right)\\cdot 2='],
  ['a.2+\\sqrt9.2+5^2.3=', 'a\\cdot 2+\\sqrt9\\cdot 2+5^2\\cdot 3='],
  ['\\log_2.5+2\\cdot.5+1.5=', '\\log_2.5+2\\cdot.5+1.5='],
  ['30°', '30\\,\\mathrm{deg}'],
  ['2{,}7\\,\\mathrm{g/cm}^3', '2{,}7\\,\\mathrm{g/cm^3}'],
  ['9{,}8\\text{ m/s}^{2}', '9{,}8\\mathrm{m/s^{2}}'],
  ['2\\pi R45\\degree', '2\\pi R\\cdot 45\\,\\mathrm{deg}'],
  ['T1\\degree C', 'T1°C'],
  ['30^{\\circ}', '30\\,\\mathrm{deg}'],
  ['z\\coloneq2_{\\left(60\\degree\\right)}', 'z\\coloneq2\\angle 60\\,\\mathrm{deg}'],
  ['2{,}5_{-60}\\degree', '2{,}5\\angle -60\\,\\mathrm{deg}'],
  ['1h15min30s+2kg500g', '1h\\,15min\\,30s+2kg\\,500g'],
  ['25°\\mathrm{C}', '25°\\mathrm{C}'],
  ['25^{\\circ}\\,\\mathrm{C}', '25^{\\circ}\\,\\mathrm{C}'],
  ['25^{\\circ}\\mathrm{C}', '25^{\\circ}\\mathrm{C}'],
  ['\\mathrm{°F}', '\\mathrm{degF}'],
  ['3\\,\\mathrm{k\\Omega}', '3\\,\\mathrm{kohm}'],
  ['\\frac{8\\,V}{k\\Omega}', '\\frac{8\\,V}{\\mathrm{kohm}}'],
  ['3\\,\\mu\\mathrm{F}', '3\\,\\mathrm{uF}'],
])('%s → %s', (latex, limpio) => {
  expect(lee(latex)).toBe(limpio);
});

test('no template with a hole left empty gives a result', () => {
  const mal = TEMPLATE_FAMILIES.flatMap((f) => f.items).flatMap(([, latex]) => {
    const cuantos = latex.split(/#[?@0]/).length - 1;
    return Array.from({ length: cuantos }, (_, vacio) => {
      let n = 0;
      return `${latex.replace(/#[?@0]/g, () => (n++ === vacio ? h : '2'))}=`;
    }).filter((escrita) => {
      const { sentencia } = leeFormula(escrita, () => false);
      return sentencia && sentencia.type !== 'empty';
    });
  });
  expect(mal).toEqual([]);
});

test('spacing and empty braces are no content', () => {
  expect(tieneContenido('\\,\\mathrm{}\\left.\\right. {}~')).toBe(false);
  expect(tieneContenido('\\foo')).toBe(true);
});
