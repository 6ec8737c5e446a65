import { expect, test } from 'vitest';
import { conOrden } from './orden';

const r = String.raw;

test.each([
  ['factorizax^2-9=', r`x^2-9\to factorizar`],
  [r`factoriza\,x^2-9\to`, r`x^2-9\to factorizar`],
  [r`\frac{simplifica\left(x^2-1\right)}{x-1}=`, r`\frac{\left(x^2-1\right)}{x-1}\to simplificar`],
  [r`\frac{simplificar\left(x^2-1\right)}{x+1}`, r`\frac{\left(x^2-1\right)}{x+1}\to simplificar`],
  [r`\int de\,x^2=`, r`x^2\to integrar`],
  ['derivadadex^3=', r`x^3\to derivar`],
  [r`derivada\,3x^2\to`, r`3x^2\to derivar`],
  ['factorx^2-9', r`x^2-9\to factorizar`],
  [r`factor\cdot2=`, r`factor\cdot2=`],
  [r`derivadade\frac{\left(x+1\right)}{x}`, r`\frac{\left(x+1\right)}{x}\to derivar`],
  [r`\int de\frac{\left(x+1\right)}{x}`, r`\frac{\left(x+1\right)}{x}\to integrar`],
  [r`simplifica\frac{\left(x^2-1\right)}{x-1}`, r`\frac{\left(x^2-1\right)}{x-1}\to simplificar`],
  [r`resuelve\frac{\left(x+1\right)}{x}=2`, r`\frac{\left(x+1\right)}{x}=2\to resolver`],
  ['resuelvex^2=4', r`x^2=4\to resolver`],
  [r`desarrollar\left(x+1\right)^3`, r`\left(x+1\right)^3\to desarrollar`],
  [r`desarrollar\left(x+1\right)\left(x-2\right)=`, r`\left(x+1\right)\left(x-2\right)\to desarrollar`],
  [r`desarrollar\left(\left(x+1\right)^3\right)=`, r`desarrollar\left(\left(x+1\right)^3\right)=`],
  [r`factorizar\left(x^2-9\right)=`, r`factorizar\left(x^2-9\right)=`],
  [r`\frac{simplificar\left(x^2-1\right)}{x+1}`, r`\frac{\left(x^2-1\right)}{x+1}\to simplificar`],
  // names, functions, and orders that have their arrow
  ['factorizado=', 'factorizado='],
  ['derivada=', 'derivada='],
  [r`derivada\left(x^2\right)=`, r`derivada\left(x^2\right)=`],
  [r`integral\left(x^2,x\right)=`, r`integral\left(x^2,x\right)=`],
  [r`deriva\coloneq3`, r`deriva\coloneq3`],
  [r`x^2-9\to factorizar`, r`x^2-9\to factorizar`],
])('%s', (escrito, leido) => {
  expect(conOrden(escrito)).toBe(leido);
});
