import { beforeAll, expect, test } from 'vitest';
import { enfocaCampo } from '../../../kits/campo';
import { nuevo, preparaCampo } from '../../../kits/campo/campo.prueba';
import { pegaDatos } from './pega-datos';

beforeAll(preparaCampo);

const r = String.raw;

test.each([
  ['T = √L/g = √1/9,8 =', r`T=\sqrt{\frac{L}{g}}=\sqrt{\frac{1}{9{,}8}}=`],
  ['2^-3=', r`2^{-3}=`],
  ['2^-3/7 139', r`\frac{2^{-3}}{7139}`],
  ['12 % de 350=', r`12\%de\,350=`],
  ['r=∛3V/4', r`r=\sqrt[3]{\frac{3V}{4}}`],
  [r`\frac{4,5}{2}`, r`\frac{4{,}5}{2}`],
  ['f("Ana María")=', r`f(\text{“Ana María”})=`],
])('%s is pasted as a formula', (texto, latex) => {
  const mf = nuevo();
  enfocaCampo(mf);
  const clipboardData = new DataTransfer();
  clipboardData.setData('text/plain', texto);
  pegaDatos(mf, new ClipboardEvent('paste', { clipboardData }));
  expect(mf.value).toBe(latex);
});
