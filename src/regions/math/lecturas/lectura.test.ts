import { expect, test } from 'vitest';
import { valueText } from '../../../core/evaluador/muestra';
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

test.each([
  [[r`p\coloneq2\,bar`, r`p=\left\lbrack atm\right\rbrack`], '1.97385 atm'],
  [[r`W\coloneq3{,}2\,aJ`, r`2W=\left\lbrack eV\right\rbrack`], '39.9457 eV'],
  [[r`m\coloneq5\,kg`, r`v\coloneq12\left\lbrack\frac{m}{s}\right\rbrack`], '12 m/s'],
  [[r`m\coloneq5\,kg`, r`v=\frac{12\,m}{4\,s}=\left\lbrack\frac{m}{s}\right\rbrack`], '3 m/s'],
  [[r`T\coloneq20\,\left\lbrack\degree C\right\rbrack`, r`T=K`], '293.15 K'],
  [[r`T\coloneq68\left(°F\right)`, r`T=\left\lbrack\degree C\right\rbrack`], '20 °C'],
  // a concentration, and a parenthesis
  [[r`A\coloneq2`, r`v\coloneq0{,}05\left\lbrack A\right\rbrack`], '0.1'],
  [[r`a\coloneq3`, r`2\left\lbrack a+1\right\rbrack=`], '8'],
])('%j: a unit may stand in brackets', (hoja, vale) => {
  expect(valueText(alFinal(hoja).lastResult!.value!)).toBe(vale);
});

test.each([[[r`x\coloneq5`, r`x\ge5\,\mathrm{m}=`]], [[r`5\,\mathrm{m}>3=`]]])(
  '%j: an upright m is a unit, and no letter to look for',
  (hoja) => expect(alFinal(hoja).lastResult!.error).toContain('No se puede comparar'),
);

test('2x = 20 m is solved also below an older x', () =>
  expect(alFinal([r`x\coloneq5`, r`2x=20\,\mathrm{m}`]).lastResult!.needsSymbolic).toBe(true));

test.each([
  [[r`A\coloneq2\,\Omega`, r`\frac1{R_{eq}}=\frac1A+\frac1A=`, r`R_{eq}=`], '1 Ω'],
  [[r`s\coloneq30\,cm`, r`\frac1f=\frac1s+\frac1{15\,cm}=`, r`2f=`], '20 cm'],
])('%j: the sum of two inverses tells what it is the inverse of', (hoja, vale) => {
  expect(valueText(alFinal(hoja).lastResult!.value!)).toBe(vale);
});

test.each([
  [[r`f\left(x\right)\coloneq x^2`, r`y\coloneq f\left(3\right)=`, r`f\left(3\right)+1=`], '10'],
  [[r`x\coloneq\left\lbrack1;2;6\right\rbrack`, r`m\coloneq media\left(x\right)=`, r`media\left(x\right)+1=`], '4'],
])('%j: a value that a function gave takes no other call from it', (hoja, vale) => {
  expect(valueText(alFinal(hoja).lastResult!.value!)).toBe(vale);
});

test('a sign of nobody’s font, as PDFs leave them, is told and holds nothing up', () => {
  expect(alFinal(['2+x\ue000']).parseError).toContain('No reconozco');
});
