import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';
import { conSubindiceEntero, porRecurrencia } from './recurrencia';

const r = String.raw;

test.each<[hoja: string[], llamada: string, vale: number | undefined]>([
  [['a_1=2', r`a_{n}=a_{\left(n-1\right)}+3`], 'a', 59],
  [[r`a_1=2;a_n=a_{n-1}+3`], 'a', 59],
  [['b_0=1', r`b_{\left(n+1\right)}=2\cdot b_n`], 'b', 2 ** 20],
  [['a_1=2', r`a_{\left\lbrace n+1\right\rbrace}=a_{n}+3`], 'a', 59],
  [['a_0=0', r`a_{n+1}=a_n+2^n+n`], 'a', 2 ** 20 - 1 + 190],
  [[r`f_1\coloneq1`, r`f_2\coloneq1`, r`f_{n}\coloneq f_{n-1}+f_{n-2}`], 'f', 6765],
  // its first term is still to be filled in
  [['a_n=2a_{n-1}'], 'a', undefined],
])('%s: the twentieth term', (hoja, a, vale) => {
  const e = alFinal(hoja, true);
  const funcion = porRecurrencia(hoja.at(-1)!, e)!;
  const { lastResult } = alFinal([funcion, r`${a}\left(20\right)=`]);
  expect((lastResult?.value as { si: number } | undefined)?.si).toBe(vale);
});

test.each(['a_n=3n-1', r`a_{n}=a_{n}+3`, r`x_1=2;y=3`, r`a_{n}=a_{n+1}+3`])('%s is none', (latex) => {
  expect(porRecurrencia(latex, alFinal([latex], true))).toBeNull();
});

test.each([
  ['a_n=a_n-1+4', 'a_{n}=a_{n-1}+4'],
  ['a_{n}+1=2a_n+1', 'a_{n+1}=2a_n+1'],
  ['f_n+1=f_n+f_n-1', 'f_{n+1}=f_n+f_{n-1}'],
  ['a_n+1=3a_n-1', 'a_{n+1}=3a_n-1'],
  ['a_n=3n-1', null],
  ['a_n=a_1+3', null],
])('the subscripts of %s go on behind the sign: %s', (latex, entera) => {
  expect(conSubindiceEntero(latex)).toBe(entera);
});
