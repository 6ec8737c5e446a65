import { expect, test } from 'vitest';
import '../../../math/formulas/latex';
import { exponenteCorto } from './exponente-corto';

const r = String.raw;

test.each([
  [
    r`P\left(x\right)\coloneq C\left(n,x\right)\cdot p^{x}\cdot q^{n}-x`,
    r`P\left(x\right)\coloneq C\left(n,x\right)\cdot p^{x}\cdot q^{n-x}`,
  ],
  [r`C\left(5,2\right)\cdot0{,}3^2\cdot0{,}7^5-2=`, r`C\left(5,2\right)\cdot0{,}3^2\cdot0{,}7^{5-2}=`],
  [r`C\left(n,k\right)\cdot a^{n}-k\cdot b^{k}=`, r`C\left(n,k\right)\cdot a^{n-k}\cdot b^{k}=`],
  [r`a_{n}\coloneq a_1\cdot r^{n}-1`, r`a_{n}\coloneq a_1\cdot r^{n-1}`],
  [r`a_5\coloneq a_1\cdot r^5-1`, r`a_5\coloneq a_1\cdot r^{5-1}`],
  [r`a_{n}=3\cdot\left(\frac12\right)^{n}-1`, r`a_{n}=3\cdot\left(\frac12\right)^{n-1}`],
  [r`\left(1-p\right)^{k}-1\cdot p=`, r`\left(1-p\right)^{k-1}\cdot p=`],
  [r`p\cdot\left(1-p\right)^{k}-1=`, r`p\cdot\left(1-p\right)^{k-1}=`],
  [r`\eta\coloneq1-\frac{1}{r^{\gamma}}-1`, r`\eta\coloneq1-\frac{1}{r^{\gamma-1}}`],
  [
    r`T\coloneq T_1\cdot\left(\frac{P_2}{P_1}\right)^{\gamma}-\frac{1}{\gamma}`,
    r`T\coloneq T_1\cdot\left(\frac{P_2}{P_1}\right)^{\frac{\gamma-1}{\gamma}}`,
  ],
  [
    r`T_1\cdot\frac{\left(\frac{P_2}{P_1}\right)^{\left(\gamma-1\right)}}{\gamma}=`,
    r`T_1\cdot\left(\frac{P_2}{P_1}\right)^{\frac{\gamma-1}{\gamma}}=`,
  ],
  [
    r`a\left(n\right)\coloneq\left(-1\right)^{n}+\frac{1}{n}`,
    r`a\left(n\right)\coloneq\frac{\left(-1\right)^{n+1}}{n}`,
  ],
  [r`x^{n}+\frac{1}{\left(n+1\right)}=`, r`\frac{x^{n+1}}{\left(n+1\right)}=`],
  [r`C\cdot\left(1+\frac{r}{12}\right)^{12}\cdot t=`, r`C\cdot\left(1+\frac{r}{12}\right)^{12\cdot t}=`],
  [r`\left(1+\frac{0{,}04}{4}\right)^4\cdot3=`, r`\left(1+\frac{0{,}04}{4}\right)^{4\cdot3}=`],
  [r`1000\cdot e^{0{,}05}\cdot2=`, r`1000\cdot e^{0{,}05\cdot2}=`],
  [r`5\cdot\left(1-e^{-0{,}2}\cdot3\right)=`, r`5\cdot\left(1-e^{-0{,}2\cdot3}\right)=`],
  ['a_5=3\\cdot2^5-1=', 'a_5=3\\cdot2^{5-1}='],
  [r`3\cdot2^{n}-1=`, r`3\cdot2^{n-1}=`],
  ['10^3x=', '10^{3x}='],
  [r`C=1000\cdot\left(1+i\right)^2n=`, r`C=1000\cdot\left(1+i\right)^{2n}=`],
  [r`\left(a+1\right)^2t=`, r`\left(a+1\right)^{2t}=`],
  [r`\left(\frac32\right)^2x=\frac{81}{16}`, r`\left(\frac32\right)^{2x}=\frac{81}{16}`],
  [r`\lim_{x\to\infty}\left(1+\frac1x\right)^2x=`, r`\lim_{x\to\infty}\left(1+\frac1x\right)^{2x}=`],
  [
    r`\lim_{x\to\infty}\left(\frac{\left(2x+1\right)}{\left(2x-1\right)}\right)^3x=`,
    r`\lim_{x\to\infty}\left(\frac{\left(2x+1\right)}{\left(2x-1\right)}\right)^{3x}=`,
  ],
  [
    r`lim\left(x\to\infty\right)\left(1+\frac{1}{x}\right)^2x=`,
    r`lim\left(x\to\infty\right)\left(1+\frac{1}{x}\right)^{2x}=`,
  ],
  [r`a\cdot r^{n}-1=`, r`a\cdot r^{n-1}=`],
  [r`\lim_{x\to0}\frac{\left(1+3x\right)^2}{x}=`, r`\lim_{x\to0}\left(1+3x\right)^{\frac{2}{x}}=`],
  [r`\lim_{x\to0}\frac{\left(\cos x\right)^1}{x^2}=`, r`\lim_{x\to0}\left(\cos x\right)^{\frac{1}{x^2}}=`],
  [r`k\coloneq A\cdot e^{-\frac{E_{a}}{R}}\cdot T`, r`k\coloneq A\cdot e^{-\frac{E_{a}}{R\cdot T}}`],
  [r`C\coloneq\left(-1\right)^{i}+j\cdot M`, r`C\coloneq\left(-1\right)^{i+j}\cdot M`],
  [r`c\coloneq10^{pH}-14`, r`c\coloneq10^{pH-14}`],
  [r`\eta\coloneq1-\left(\frac{V_1}{V_2}\right)^{\gamma}-1`, r`\eta\coloneq1-\left(\frac{V_1}{V_2}\right)^{\gamma-1}`],
  [r`y=n\cdot x^{n}-1`, r`y=n\cdot x^{n-1}`],
])('%s goes on in the exponent', (latex, otro) => expect(exponenteCorto(latex)?.latex).toBe(otro));

test.each([
  r`S\coloneq a_1\cdot\frac{\left(r^{n}-1\right)}{\left(r-1\right)}`,
  r`a_{n}\coloneq3^{n}-1`,
  r`a_{n}\coloneq2^{n}+1`,
  r`f\left(x\right)\coloneq3\cdot2^{x}-1`,
  r`\left(1+i\right)^{n}-1=`,
  r`C\cdot\left(1+i\right)^{n}-C=`,
  r`y\coloneq3x^2-2x+1`,
  r`x^2+y^2-2=`,
  r`a_1\cdot x^2-1=`,
  r`e^{x}-1=`,
  r`2^{x}+\frac12=`,
  r`2^{n}+\frac{1}{n}=`,
  r`\left(1+\frac{1}{12}\right)^2\cdot t=`,
  r`\left(1+\frac{1}{2}\right)^2\cdot3^2=`,
  r`e^{-0{,}5}\cdot\frac{2^3}{3!}=`,
  r`e^{-2{,}5}\cdot2{,}5=`,
  r`a_4=3\cdot2^5-1=`,
  r`2\cdot10^3x=`,
  r`f\left(x\right)\coloneq\left(x+1\right)^2x`,
  r`\left(m-1\right)^2x=m+1`,
  r`\lim_{x\to0}\frac{\left(1+x\right)^2-1}{x}=`,
  r`\lim_{x\to0}\frac{\left(x+2\right)^2}{x}=`,
])('nobody doubts %s', (latex) => expect(exponenteCorto(latex)).toBeNull());

test('the button says the power as it is typed', () => {
  expect(exponenteCorto(r`C\cdot\left(1+\frac{0{,}05}{12}\right)^{12}\cdot t=`)?.unidad).toBe('(1+0,05/12)^(12·t)');
  expect(exponenteCorto(r`2\cdot\left(\frac{a}{b}\right)^{\gamma}-\frac{1}{\gamma}=`)?.unidad).toBe('(a/b)^((γ-1)/γ)');
});
