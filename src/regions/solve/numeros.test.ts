import '../../math/formulas/latex';
import { expect, test } from 'vitest';
import type { Valor } from '../../core/evaluador/valores';
import type { NodoCmp } from '../../core/lenguaje/tipos';
import { parseUnit } from '../../core/unidades/lee';
import { scalar } from '../../core/unidades/magnitud';
import { Quantity } from '../../core/unidades/tipos';
import { comoMagnitud } from '../../math/algebra/sympy/formula/medida';
import { nodoDe } from '../../math/algebra/sympy/texto/aPython';
import { leeFormula } from '../math/lecturas/lectura';
import { barre } from './barrido';
import { comprueba } from './soluciones';

const ecuacion = (latex: string): NodoCmp => {
  const nodo = nodoDe(leeFormula(latex, () => false).sentencia!);
  if (nodo?.type !== 'cmp') throw new Error(`${latex} no es una ecuación`);
  return nodo;
};

const con = (valores: Record<string, string> = {}) => ({
  get: (n: string): Valor | undefined => {
    const [, numero, unidad = ''] = /^(\S+) ?(.*)$/.exec(valores[n] ?? '') ?? [];
    if (numero === undefined) return undefined;
    const u = parseUnit(unidad || '1');
    return new Quantity(Number(numero) * u.factor, u.dim);
  },
});

test.each<[latex: string, raices: number[]]>([
  ['\\cos(x) = x', [0.7390851332]],
  ['x^2 = 4', [-2, 2]],
  ['x = 50', [50]],
  ['x^2 + 1 = 0', []],
  // the sign changes there, and nothing vanishes
  ['\\frac{1}{x - 0.01} = 0', []],
  ['\\tan(\\frac{x}{40}) = 2', [44.2859487111]],
  ['10^{12} \\cdot x = 4.7', [4.7e-12]],
  // no value on one side of the root
  ['\\ln(x) = 0', [1]],
  ['\\sqrt{x} = 0', [0]],
  // beside 0
  ['-\\log(x) = 3.2', [10 ** -3.2]],
  ['x \\cdot \\ln(x) = -0.001', [0.000109673096, 0.998999499332]],
  ['e^x = 1 + x', [0]],
])('the roots of %s among the numbers', (latex, raices) => {
  expect(barre(ecuacion(latex), 'x', con())).toEqual(raices.map((r) => expect.closeTo(r, r < 1e-9 && r > 0 ? 20 : 8)));
});

test.each<[latex: string, x: number, bien: boolean]>([
  ['x^2 = 2', Math.SQRT2, true],
  ['x^2 = 2', 1.5, false],
  // at these scales rounding is large, and a fault is small
  ['10^{14} \\cdot x^2 - 3 \\cdot 10^{14} = 0', Math.sqrt(3), true],
  ['x^2 = 4 \\cdot 10^{-12}', 2e-6, true],
  ['x^2 = 4 \\cdot 10^{-12}', 1e-6, false],
  ['x^2 + x = 0', 0, true],
])('%s checked with %s: %s', (latex, x, bien) => {
  expect(comprueba([ecuacion(latex)], [new Map([['x', scalar(x)]])], con())).toMatchObject([{ bien }]);
});

test.each<[latex: string, si: number, valores: Record<string, string>, unidad: string | null]>([
  ['v = u + a \\cdot t', 5, { v: '20 m/s', u: '10 m/s', a: '2 m/s^2' }, 's'],
  ['V = R \\cdot t', 3, { V: '12 V', R: '4 ohm' }, 'A'],
  ['v = u + t', 10, { v: '20 m/s', u: '10 m/s' }, 'm/s'],
  ['v = t \\cdot u', 2, { v: '20 m/s', u: '10 m/s' }, null],
  ['v = t', 3, { v: '3' }, null],
])('what the unknown of %s measures', (latex, si, valores, unidad) => {
  expect(comoMagnitud(ecuacion(latex), 't', si, con(valores))?.dim ?? null).toEqual(unidad && parseUnit(unidad).dim);
});
