import { expect, test } from 'vitest';
import { comoCociente, comoCoeficiente, comoExponente } from './cociente';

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

test.each([
  [r`\frac{8^1}{3}=`, r`8^{\frac{1}{3}}=`],
  [r`1+\frac{2x^{-1}}{2}`, r`1+2x^{-\frac{1}{2}}`],
  [r`\frac{\left(a+b\right)^1}{2}`, r`\left(a+b\right)^{\frac{1}{2}}`],
  [r`\frac{27^2}{3}=`, r`27^{\frac{2}{3}}=`],
  [r`\frac{8^{-2}}{3}=`, r`8^{-\frac{2}{3}}=`],
  [r`\frac{8^2}{2}=`, undefined],
  [r`\frac{10^2}{3}=`, undefined],
  [r`\frac{5\cdot8^2}{3}=`, undefined],
  [r`\frac{x^3}{4}`, undefined],
  [r`\frac{x^1y}{4}`, undefined],
  // every step of a chain
  [r`N=N_0\cdot\frac{2^{t}}{T}=8\cdot\frac{2^{15}}{5}=`, r`N=N_0\cdot2^{\frac{t}{T}}=8\cdot2^{\frac{15}{5}}=`],
  [r`x=\frac{a^{m}}{n}=\frac{8^2}{3}=`, r`x=a^{\frac{m}{n}}=8^{\frac{2}{3}}=`],
  [r`80\cdot\frac{0{,}5^{24}}{8}=`, r`80\cdot0{,}5^{\frac{24}{8}}=`],
  [r`100\cdot\frac{2^{-6}}{2}=`, r`100\cdot2^{-\frac{6}{2}}=`],
  [r`N_0\cdot\frac{2^{t}}{3}=`, r`N_0\cdot2^{\frac{t}{3}}=`],
  [r`12\cdot\frac{e^{-3}}{2}=`, r`12\cdot e^{-\frac{3}{2}}=`],
  [r`\frac{1{,}05^6}{12}=`, r`1{,}05^{\frac{6}{12}}=`],
  [r`\frac{\frac{N_0}{2^{t}}}{T}=`, r`\frac{N_0}{2^{\frac{t}{T}}}=`],
  [r`\frac{\frac{800}{2^{24}}}{8}=`, r`\frac{800}{2^{\frac{24}{8}}}=`],
  [r`\frac{\frac{64}{2^3}}{4}=`, undefined],
])('%s may have been meant as a root', (latex, otra) => expect(comoExponente(latex)?.latex).toBe(otra));

test.each([r`\frac{0{,}5^3}{3}=`, r`\frac{2^{-6}}{2}=`, r`\frac{10^{12}}{10}=`, r`e^{-0{,}5}\cdot\frac{0{,}5^3}{6}=`])(
  '%s is a power that is divided',
  (latex) => expect(comoExponente(latex)).toBeNull(),
);
