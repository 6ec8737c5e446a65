import { beforeAll, expect, test } from 'vitest';
import { enfocaCampo, teclea } from '../../../kits/campo';
import { nuevo, preparaCampo } from '../../../kits/campo/campo.prueba';
import { formulaTecleada, pegaDatos } from './pega-datos';

beforeAll(preparaCampo);

const r = String.raw;

test.each([
  ['T = √L/g = √1/9,8 =', r`T=\sqrt{\frac{L}{g}}=\sqrt{\frac{1}{9{,}8}}=`],
  ['n=PV/RT=2·10/0,082·300=', r`n=\frac{PV}{RT}=2\cdot\frac{10}{0{,}082\cdot300}=`],
  ['2^-3=', r`2^{-3}=`],
  ['∛V/7 139', r`\frac{\sqrt[3]{V}}{7139}`],
  ['√2,91*3,55^-3', '√2{,}91*3{,}55^{-3}'],
  ['12 % de 350=', r`12\%de\,350=`],
  ['15%\n\n25 %', r`\left\lbrack15\%;25\%\right\rbrack`],
  ['r=∛3V/4', r`r=\sqrt[3]{\frac{3V}{4}}`],
  [r`\frac{4,5}{2}`, r`\frac{4{,}5}{2}`],
  ['f("Ana María")=', r`f\left(\text{“Ana María”}\right)=`],
  ['3,2×104·2', '3{,}2×10^4·2', '3,2×10<sup>4</sup>·2'],
  ['2·10–19 C 1o', r`2·10^{−19}\,C\,1o`, '<b>2·10<sup>–19</sup> C</b> 1<sup>o</sup>'],
  [
    '20,5+ex',
    r`2^{\left(0{,}5\right)}+e^{\left(x\right)}`,
    '2<sup>0,5</sup>+e<span style="vertical-align:super">x</span>',
  ],
  ['165 170 172 168', r`media\left(\left\lbrack165,170,172,168\right\rbrack\right)`, '', 'media('],
  ['165 170 172 168', r`datos\coloneq\left\lbrack165,170,172,168\right\rbrack`, '', 'datos:='],
  ['125 400', r`suma\left(125400\right)`, '', 'suma('],
  ['149 597 870 700', r`d\coloneq149597870700`, '', 'd:='],
  ['2 1/2\n1 4', r`A\coloneq\left\lbrack2,\frac12;1,4\right\rbrack`, '', 'A:='],
])('%s is pasted as a formula', (texto, latex, html = '', antes = '') => {
  const mf = nuevo();
  enfocaCampo(mf);
  teclea(mf, antes);
  const clipboardData = new DataTransfer();
  clipboardData.setData('text/plain', texto);
  if (html) clipboardData.setData('text/html', html);
  pegaDatos(mf, new ClipboardEvent('paste', { clipboardData }));
  expect(mf.value).toBe(latex);
});

test('on the paper a text is typed as in a field', () => {
  expect(formulaTecleada('v=√2·9,8·20=')).toBe(r`v=\sqrt{2\cdot9{,}8\cdot20}=`);
  for (const texto of ['2,5·3=', 't=ln 2/0,05=']) expect(formulaTecleada(texto)).toBeNull();
  expect(document.querySelectorAll('math-field')).toHaveLength(1);
});
