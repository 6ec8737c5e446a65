import { expect, test } from 'vitest';
import { isQuantity } from '../../../../core/evaluador/valores';
import { alFinal } from '../../hoja.prueba';

const r = String.raw;

test.each([
  [r`7{,}2\cdot10^8:3{,}6\cdot10^5=`, 2000],
  [r`7{,}2\cdot10^8\,m\div3{,}6\cdot10^5\,s=`, 2000],
  ['7{,}2·10^{−3}:3{,}6 × 10^{−5}=', 200],
  [r`8\cdot10^6:2\cdot10^3:4\cdot10^2=`, 10],
  [r`24:3\cdot10^2=`, 800],
  [r`-\log1\cdot10^{-3}+2=`, 5],
  [r`\log2\cdot3=`, 3 * Math.log10(2)],
])('%s keeps its numbers in one piece', (latex, vale) => {
  const v = alFinal([latex]).lastResult?.value;
  expect(isQuantity(v) && v.si).toBeCloseTo(vale);
});
