import { expect, test } from 'vitest';
import { comoCociente } from './cociente';

const r = String.raw;

test.each([
  [r`\ln\frac{2}{T}=`, false, r`\frac{\ln2}{T}=`, '(ln 2)/T'],
  [r`L\coloneq3\log\frac{2{,}5}{T_1}+1`, false, r`L\coloneq3\frac{\log2{,}5}{T_1}+1`, '(log 2,5)/T_1'],
  [r`v^2\operatorname{sen}\frac{2\theta}{g}=`, true, r`v^2\frac{\operatorname{sen}2\theta}{g}=`, '(sen 2 theta)/g'],
  [r`\operatorname{\mathrm{sen}}^2\frac{x}{g}=`, true, r`\frac{\operatorname{\mathrm{sen}}^2x}{g}=`, '(sen² x)/g'],
])('%s may have been meant as a quotient', (latex, conUnidades, otra, boton) => {
  expect(comoCociente(latex, conUnidades)).toMatchObject({ otra: { latex: otra, boton: `Es ${boton}` } });
});

test.each([
  r`\cos\frac{\pi}{3}=`,
  r`\ln\frac12=`,
  r`\ln\frac{V_2}{V_1}=`,
  r`\frac{\ln2}{T}=`,
  r`\ln\left(\frac{2}{T}\right)=`,
])('%s says what it means', (latex) => expect(comoCociente(latex, false)).toBeNull());
