import { expect, test } from 'vitest';
import { conConcentraciones } from './concentracion';

const r = String.raw;
const entre = (dentro: string): string => r`\left\lbrack ${dentro}\right\rbrack`;

test.each([
  [r`${entre('H+')}\coloneq0{,}01`, r`c_{H}\coloneq0{,}01`],
  [r`-\log${entre('H_3O^{+}')}=`, r`-\log\left(c_{H3O}\right)=`],
  [r`k${entre('NO')}^2\cdot${entre('O_2')}`, r`k\cdot c_{NO}^2\cdot c_{O2}`],
  [r`\frac{${entre('Fe3+')}}{${entre('Fe2+')}}`, r`\frac{c_{Fe3}}{c_{Fe2}}`],
  [entre('A'), entre('A')],
  [entre('2;3'), entre('2;3')],
  [entre('AB'), entre('AB')],
])('%s: %s', (latex, leida) => {
  expect(conConcentraciones(latex)).toBe(leida);
});
