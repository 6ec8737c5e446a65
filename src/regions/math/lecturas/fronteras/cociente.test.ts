import { expect, test } from 'vitest';
import { comoCociente, comoCoeficiente } from './cociente';

const r = String.raw;

test.each([
  [r`\ln\frac{2}{T}=`, false, r`\frac{\ln2}{T}=`, '(ln 2)/T'],
  [r`L\coloneq3\log\frac{2{,}5}{T_1}+1`, false, r`L\coloneq3\frac{\log2{,}5}{T_1}+1`, '(log 2,5)/T_1'],
  [r`v^2\operatorname{sen}\frac{2\theta}{g}=`, true, r`v^2\frac{\operatorname{sen}2\theta}{g}=`, '(sen 2 theta)/g'],
  [r`\operatorname{\mathrm{sen}}^2\frac{x}{g}=`, true, r`\frac{\operatorname{\mathrm{sen}}^2x}{g}=`, '(sen² x)/g'],
])('%s may have been meant as a quotient', (latex, conUnidades, otra, boton) => {
  expect(comoCociente(latex, conUnidades)).toMatchObject({ latex: otra, unidad: boton });
});

test.each([
  r`\cos\frac{\pi}{3}=`,
  r`\ln\frac12=`,
  r`\ln\frac{V_2}{V_1}=`,
  r`\frac{\ln2}{T}=`,
  r`\ln\left(\frac{2}{T}\right)=`,
])('%s says what it means', (latex) => expect(comoCociente(latex, false)).toBeNull());

test.each([
  [r`A\coloneq\frac{1}{2bh}=`, r`A\coloneq\frac{1}{2}bh=`],
  [r`\frac{4}{3\pi r^3}`, r`\frac{4}{3}\pi r^3`],
  [r`\frac{1}{2\left(B+b\right)h}=`, r`\frac{1}{2}\left(B+b\right)h=`],
  [r`\frac{n}{2\left(a_1+a_{n}\right)}=`, r`\frac{n}{2}\left(a_1+a_{n}\right)=`],
  [r`\frac{6}{2\left(1+2\right)}=`, r`\frac{6}{2}\left(1+2\right)=`],
  [r`\frac{2{,}5}{3x}+1`, r`\frac{2{,}5}{3}x+1`],
])('%s may have been meant with its letters beside the fraction', (latex, otra) => {
  expect(comoCoeficiente(latex)?.latex).toBe(otra);
});

test.each([r`\frac{1}{\left(2x\right)}`, r`\frac{1}{2\pi}\sqrt2`, r`\frac{2}{3^3}`, r`\frac12x`, r`\frac{a}{2b}`])(
  '%s is what it says',
  (latex) => expect(comoCoeficiente(latex)).toBeNull(),
);
