import { expect, test } from 'vitest';
import { alFinal } from '../hoja.prueba';
import { conSusNombres } from './sustancia';

const r = String.raw;

test.each([
  [r`m\left(H_2O\right)=36\,g`, r`m_{H2O}\coloneq 36\,g`],
  [r`n\left(NaCl\right)=\frac{m\left(NaCl\right)}{M\left(NaCl\right)}`, r`n_{NaCl}\coloneq \frac{m_{NaCl}}{M_{NaCl}}`],
  [r`M\left(Ca\left(OH\right)_2\right)\coloneq\frac{74\,g}{mol}`, r`M_{CaOH2}\coloneq\frac{74\,g}{mol}`],
  [r`\frac{m\left(HCl\right)}{2}=`, r`\frac{m_{HCl}}{2}=`],
  // no substances
  [r`m\left(A+B\right)=3`, undefined],
  [r`n\left(A\right)=4`, undefined],
  [r`V\left(12\right)=`, undefined],
])('%s names what it measures: %s', (latex, otro) => {
  expect(conSusNombres(latex, alFinal([latex]))?.latex).toBe(otro);
});

test('a function of that name keeps its argument', () => {
  const hoja = [r`V\left(x\right)\coloneq x^2`, r`V\left(AB\right)=`];
  expect(conSusNombres(hoja[1]!, alFinal(hoja))).toBeNull();
});
