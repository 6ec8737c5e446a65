import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';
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

test.each([
  [[r`10\,gCaCO3\cdot\frac{1\,mol\,CaCO3}{100\,gCaCO3}=`], '0.1 mol'],
  [[r`5\,g\,CuSO4\cdot5H2O\cdot\frac{1\,mol\,CuSO4\cdot5H2O}{250\,g\,CuSO4\cdot5H2O}=`], '0.02 mol'],
  [[r`2\,mol\,Na^{+}\cdot\frac{23\,g\,Na^{+}}{1\,mol\,Na^{+}}=`], '46 g'],
  [[r`2\,mol\,O_2\cdot\frac{22{,}4\,L}{1\,mol}=`], '44.8 L'],
  [[r`C\coloneq5`, r`12\,g\,C\cdot\frac{1\,mol\,C}{12\,g\,C}=`], '1 mol'],
  // names that the sheet has, or that are none of a substance
  [[r`NaCl\coloneq\frac{58{,}5\,g}{mol}`, r`2\,mol\,NaCl=`], '117 g'],
  [[r`V_2\coloneq5`, r`2\,L\,V_2=`], '10 L'],
  [[r`C_V\coloneq\frac{20\,J}{mol\cdot K}`, r`2\,mol\,C_V=`], '40 J/K'],
])('%j comes to %s', (hoja, valor) => {
  expect(alFinal(hoja).lastResult?.display?.texto).toBe(valor);
});
