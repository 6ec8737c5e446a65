import { expect, test } from 'vitest';
import { alFinal } from '../hoja.prueba';
import { porPiezas } from './por-piezas';

const r = String.raw;
const SI = r`f\left(x\right)\coloneq\left\lbrace x^2six<0;2xsix\ge0\right\rbrace`;

test.each<[string, string, number]>([
  [SI, r`f\left(3\right)=`, 6],
  [SI, r`f\left(-3\right)=`, 9],
  [r`f\left(x\right)\coloneq\left\lbrace x+1\,si\,x\ne2,5\,si\,x=2\right\rbrace`, r`f\left(2\right)=`, 5],
])('%s in the braces of a set, %s', (funcion, llamada, vale) => {
  expect(alFinal([porPiezas(funcion)!, llamada]).lastResult?.value).toMatchObject({ si: vale });
});
