import { expect, test } from 'vitest';
import type { MathRegion } from './region';
import '../../math/formulas/latex';
import { Evaluator } from '../../core/evaluador';
import { conResultado, respuestaLlana } from './a-texto';
import { leeFormula } from './lecturas/lectura';

test.each([
  ['Eq(y(x), 1.5*exp(2*x))', 'y(x) = 1.5·exp(2·x)'],
  ['[Eq(x(t), C1), Eq(y(t), max(t, 1)**2)]', '[x(t) = C1, y(t) = max(t, 1)^2]'],
  ['3*x**2', '3·x^2'],
])('the answer %s reads %s', (texto, claro) => {
  expect(respuestaLlana(texto)).toBe(claro);
});

test.each([
  ['5km=m', '5 km = 5000 m'],
  ['C\\coloneq2g=mg', 'C:=2 g = 2000 mg'],
  ['2+3=', '2+3 = 5'],
  ['25/8=', '25/8 = 3,125'],
  ['2{,}5\\cdot3=', '2,5·3 = 7,5'],
  ['\\left[1{,}5;2\\right]\\cdot 1{,}5=', '[1,5;2]·1,5 = [2,25; 3]'],
])('%s is copied as %s', (latex, texto) => {
  const { sentencia: _st } = leeFormula(latex, () => false);
  const lastResult = Evaluator.runStatement(_st!, null, {});
  expect(conResultado({ latex, lastResult, _symbolic: null, _st } as unknown as MathRegion)).toBe(texto);
});
