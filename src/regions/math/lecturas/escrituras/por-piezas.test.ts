import { expect, test } from 'vitest';
import { comoDefinicion } from '../../definiciones/como-definicion';
import { alFinal } from '../../hoja.prueba';
import { porPiezas } from './por-piezas';

const r = String.raw;
const SI = r`f\left(x\right)\coloneq\left\lbrace x^2six<0;2xsix\ge0\right\rbrace`;

test.each<[string, string, number]>([
  [SI, r`f\left(3\right)=`, 6],
  [SI, r`f\left(-3\right)=`, 9],
  [r`f\left(x\right)\coloneq\left\lbrace x+1\,si\,x\ne2,5\,si\,x=2\right\rbrace`, r`f\left(2\right)=`, 5],
  [r`f\left(x\right)\coloneq\left\lbrace x+1,x<0;x^2,x\ge0\right\rbrace`, r`f\left(3\right)=`, 9],
  [r`f\left(x\right)\coloneq0{,}5x^2,0\le x\le3`, r`f\left(2\right)=`, 2],
])('%s in the braces of a set, %s', (funcion, llamada, vale) => {
  expect(alFinal([porPiezas(funcion)!, llamada]).lastResult?.value).toMatchObject({ si: vale });
});

test('one press makes the function of «f(x) = {x + 1 si x < 0; …}», and a set stays one', () => {
  const escrita = SI.replace(r`\coloneq`, '=');
  expect(comoDefinicion(escrita, alFinal([escrita]))).toBe(porPiezas(SI));
  expect(porPiezas(r`f\left(x\right)\coloneq\left\lbrace x,2;3\right\rbrace`)).toBeNull();
});
