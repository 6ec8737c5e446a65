import { expect, test } from 'vitest';
import { alFinal } from '../../regions/math/hoja.prueba';

const r = String.raw;

test.each([
  [[r`5\,Tm=kg`], 5000],
  [[r`T\coloneq300\,K`, r`m\coloneq5\,kg`, r`5\,Tm=kg`], 5000],
  [[r`T\coloneq300\,K`, r`m\coloneq5\,kg`, r`2Tm=`], 3000],
  [[r`m\coloneq3\,q`], 300],
  [[r`q\coloneq3\,C`, r`2q=`], 6],
  [[r`2docenas=`], 24],
  [[r`docenas\coloneq5`, r`2docenas=`], 10],
  [[r`3áreas=m^2`], 300],
  [[r`5\,\mu M=\frac{mol}{L}`], 0.005],
  [[r`5\,mM=`], 5],
  [[r`n\coloneq3`, r`M\coloneq2`, r`5nM=`], 30],
  [[r`m\coloneq2\,kg`, r`c\coloneq\frac{5\,J}{kg\cdot K}`, r`\frac{20\,J}{m\cdot c}=`], 2],
])('%j', (hoja, si) => {
  expect(alFinal(hoja).lastResult!.value).toMatchObject({ si });
});
