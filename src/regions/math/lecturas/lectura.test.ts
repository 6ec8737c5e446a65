import { expect, test } from 'vitest';
import { alFinal } from '../hoja.prueba';

const r = String.raw;

test.each([
  [['PV=cte'], 'empty'],
  [[r`\frac{V}{T}=cte.`], 'empty'],
  [[r`v\coloneq3\,\frac ms`, 'v=constante'], 'empty'],
  [[r`\frac{p_1}{T_1}=\frac{p_2}{T_2}=cte`], 'empty'],
  [[r`cte\coloneq6`, '3x=cte'], 'equation'],
  [[r`\frac{V}{\placeholder{}}=cte`], undefined],
])('%j is a law that stands as it is, unless «cte» has a value', (hoja, leida) => {
  expect(alFinal(hoja).lastResult?.kind).toBe(leida);
});
