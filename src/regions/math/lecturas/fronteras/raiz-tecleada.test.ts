import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';
import { lecturaEn } from '../lectura';
import { claveDe, otroAlcance } from './juez';

const r = String.raw;

/** How a formula may have been meant whose root was typed without a parenthesis. */
function meant(latex: string) {
  const e = { ...alFinal([r`S\coloneq5`, r`L\coloneq2`, r`g\coloneq7`, latex]), conRaizSuelta: true };
  const lee = lecturaEn(e);
  const clave = (l: string | undefined) => l && claveDe(lee(l)!);
  return { otra: clave(otroAlcance(e, lee)?.otra?.latex), clave };
}

test.each([
  [r`\sqrt{9-5}=`, r`\sqrt{9}-5=`],
  [r`\sqrt{3^2+4^2+1}=`, r`\sqrt{3^2+4^2}+1=`],
  [r`\sqrt[3]{8+1}=`, r`\sqrt[3]{8}+1=`],
  [r`\frac{\sqrt[3]{64}}{27}=`, r`\sqrt[3]{\frac{64}{27}}=`],
  [r`1+\sqrt{a^2+b^2x}=`, r`1+\sqrt{a^2+b^2}x=`],
  [r`\sqrt{a^2+\frac{b^2}{2}}=`, r`\frac{\sqrt{a^2+b^2}}{2}=`],
  [r`\sqrt{3\cdot400\cdot10}=`, r`\sqrt{3}\cdot400\cdot10=`],
  [r`\sqrt{\frac{x}{\left(x+1\right)}}=`, r`\frac{\sqrt{x}}{\left(x+1\right)}=`],
  [r`\frac{\sqrt9}{4}=`, r`\sqrt{\frac{9}{4}}=`],
  [r`\frac{2\pi\sqrt1}{9{,}8}=`, r`2\pi\sqrt{\frac{1}{9{,}8}}=`],
  [r`\frac{2\pi\sqrt2}{10}=`, r`2\pi\sqrt{\frac{2}{10}}=`],
  [r`t=\frac{\sqrt{90}}{9{,}8}=`, r`t=\sqrt{\frac{90}{9{,}8}}=`],
  [r`v=\frac{\sqrt{100}}{0{,}01}=`, r`v=\sqrt{\frac{100}{0{,}01}}=`],
  [r`\frac{\sqrt{S}}{6}=`, r`\sqrt{\frac{S}{6}}=`],
  [r`5\sqrt{\frac{L}{g}}=`, r`5\frac{\sqrt{L}}{g}=`],
  [r`\sqrt{3+\frac12}=`, r`\sqrt{3}+\frac12=`],
  [r`\frac{1}{\sqrt{25}}-16=`, r`\frac{1}{\sqrt{25-16}}=`],
  [r`x\coloneq-b+\sqrt{b^2-\frac{4ac}{2a}}`, r`x\coloneq\frac{-b+\sqrt{b^2-4ac}}{2a}`],
])('%s may be %s', (latex, otro) => {
  const { otra, clave } = meant(latex);
  expect(otra).toBe(clave(otro));
});

test.each([
  r`\sqrt{b^2-4ac}`,
  r`\sqrt{v_0^2+2ax}`,
  r`\sqrt{3^2+4^2}`,
  r`\sqrt{2gh}`,
  r`\sqrt{2\cdot9{,}8\cdot5}=`,
  r`\sqrt{9+16}=`,
  r`\sqrt{25-9}=`,
  r`\frac{\sqrt3}{2}`,
  r`\frac{\sqrt9}{4{,}5}=`,
  r`\frac{1}{\sqrt2}+1=`,
  r`\sqrt{\left(9+16\right)}`,
  r`\sqrt{3^2+4^2+12^2}=`,
  r`\sqrt{2^2+3^2+6^2}=`,
  r`\frac{\left(5+\sqrt{25-24}\right)}{2}=`,
  r`\frac{\left(-5+\sqrt{5^2-4\cdot1\cdot6}\right)}{2}=`,
  r`\frac{\left(4-\sqrt{16+20}\right)}{2}=`,
  r`\frac{\left(5+\sqrt{25-8}\right)}{2}=`,
])('nobody doubts %s', (latex) => expect(meant(latex).otra).toBeUndefined());
