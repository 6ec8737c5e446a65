import { expect, test } from 'vitest';
import { comoSeEscribe } from '../../a-texto';
import { alFinal } from '../../hoja.prueba';
import { leeFormula } from '../lectura';

const r = String.raw;
const lee = (latex: string) => leeFormula(latex, (nombre) => nombre === 'saluda');

test.each([
  [r`saluda\left(\text{“Ana María”}\right)=`, ['Ana María']],
  [r`saluda\left("Ana María"\right)=`, ['Ana María']],
  [r`saluda\left(\text{“Ana}\right)=`, ['Ana']],
  [r`saluda\left(\text{“sin 2,5 \%”},17\right)=`, ['sin 2,5 %', 17]],
  [r`x\coloneq saluda\left(17;\text{“pi”}\right)`, [17, 'pi']],
])('a text is an argument: %s', (latex, args) => {
  const { sentencia } = lee(latex);
  const llamada = sentencia && 'expr' in sentencia && sentencia.expr?.type === 'call' ? sentencia.expr.args : [];
  expect(llamada.map((a) => (a.type === 'texto' ? a.texto : a.type === 'num' && a.value))).toEqual(args);
});

test.each([
  r`\text{“Ana”}=`,
  r`saluda\left(\text{“Ana”}+1\right)=`,
  r`saluda\left(\text{“Ana”}5\right)=`,
  r`saluda\left(\text{“Ana”}=3\right)=`,
  r`\sin\left(\text{“Ana”}\right)=`,
  r`otra\left(\text{“Ana”}\right)=`,
])('and nothing else: %s', (latex) => {
  expect(lee(latex).error).toMatch('no se escriben textos');
});

test('a function that is no program takes none', () => {
  const { lastResult } = alFinal([r`f\left(x\right)\coloneq x+1`, r`f\left(\text{“Ana”}\right)=`]);
  expect(lastResult?.error).toMatch('no se escriben textos');
});

test('it is copied as it was typed', () => {
  expect(comoSeEscribe(r`saluda\left(\text{“sin 2.5”},17\right)=`)).toBe('saluda("sin 2.5",17)=');
});
