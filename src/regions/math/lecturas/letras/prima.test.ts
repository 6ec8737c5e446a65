import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';
import { leeFormula } from '../lectura';
import { comoLetras, datoConPrima, otraConPrima } from './prima';
import { otraLetraEnLey } from './sin-derivada';

const r = String.raw;

const LENTE = [r`f\coloneq10\,cm`, r`s\coloneq-15\,cm`];
const LLANA = [r`f\coloneq10`, r`s\coloneq-15`];
const LEY = r`\frac{1}{s^{\prime}}-\frac{1}{s}=\frac{1}{f}`;

test.each([
  [r`P^{\prime}\coloneq5\,N`, r`P_2\coloneq 5\,N`],
  [r`v_0^{\prime}=\frac{3m}{s}`, r`v_{0f}\coloneq \frac{3m}{s}`],
  [r`f^{\prime}\left(x\right)\coloneq2x`, null],
  [r`y^{\prime}+y=2`, null],
])('%s is the datum %s', (latex, otro) => {
  expect(datoConPrima(latex, alFinal([latex]))).toBe(otro);
});

test('s′ and f′ of a lens are one letter each, wherever they stand', () => {
  const lente = [
    r`f_2\coloneq10cm`,
    r`s\coloneq-30cm`,
    r`s^{\prime}\coloneq\frac{1}{\frac{1}{f^{\prime}}+\frac{1}{s}}`,
  ];
  const otra = datoConPrima(lente[2]!, alFinal(lente));
  expect(otra).toBe(r`s_2\coloneq \frac{1}{\frac{1}{f_2}+\frac{1}{s}}`);
  // given anew, it keeps its name
  expect(datoConPrima(r`f^{\prime}\coloneq5cm`, alFinal([...lente, r`f^{\prime}\coloneq5cm`]))).toContain('f_2');
});

test.each([
  [r`f^{\prime}\coloneq10\,cm`, r`f_2\coloneq 10\,cm`],
  [r`\frac{1}{s^{\prime}}-\frac{1}{s}=\frac{1}{f^{\prime}}`, r`\frac{1}{s_2}-\frac{1}{s}=\frac{1}{f_2}`],
  [r`A=\frac{s^{\prime}}{s}=`, r`A=\frac{s_2}{s}=`],
  [r`y^{\prime}=2y`, null],
])('%s, where another formula of the sheet said that s′ is a letter', (latex, otra) => {
  const lee = (l: string) => leeFormula(l, () => false).sentencia;
  expect(comoLetras(alFinal([r`s\coloneq-30\,cm`, latex]), lee)).toBe(otra);
});

test.each([
  [[r`f_2\coloneq12\,cm`], r`P\coloneq\frac{1}{f_2}=`],
  [[r`f_1\coloneq10\,cm`, r`f_2\coloneq20\,cm`, r`f_3\coloneq12\,cm`], r`P\coloneq\frac{1}{f_3}=`],
])('below %s the f′ of P := 1/f′ is the letter that has its value', (arriba, otra) => {
  const lee = (l: string) => leeFormula(l, () => false).sentencia;
  expect(comoLetras(alFinal([...arriba, r`P\coloneq\frac{1}{f^{\prime}}=`]), lee)).toBe(otra);
});

test('the s′ of A = s′/s is the letter of the law above, also among plain numbers', () => {
  const lee = (l: string) => leeFormula(l, () => false).sentencia;
  const cociente = r`A=\frac{s^{\prime}}{s}=`;
  expect(comoLetras(alFinal([...LLANA, LEY, cociente]), lee)).toBe(r`A=\frac{s_2}{s}=`);
  expect(comoLetras(alFinal([...LLANA, cociente]), lee)).toBeNull();
});

test('«s′ = cm» below the law of a lens asks for the letter that the law has', () => {
  const hoja = [r`f\coloneq10\,cm`, r`s\coloneq-15\,cm`, r`s_2\coloneq30\,cm`, r`s^{\prime}=cm`];
  const e = alFinal(hoja);
  expect(comoLetras(e, (latex) => leeFormula(latex, () => false).sentencia)).toBe('s_2=cm');
});

test.each([
  [[r`v_f\coloneq20\frac{m}{s}`, r`v_1\coloneq6\frac{m}{s}`, r`v^{\prime}=3\frac{m}{s}`], 'v_f'],
  [[r`f_2\coloneq20\,cm`, r`f^{\prime}=5\,cm`], 'f_2'],
  [[r`v_1\coloneq6\frac{m}{s}`, r`v_1^{\prime}=3\frac{m}{s}`], 'v_1f'],
])('at the end of %j the button names the letter %s, and writes it', (hoja, letra) => {
  const otra = otraConPrima(alFinal(hoja), (latex) => leeFormula(latex, () => false).sentencia)?.[0]?.otra;
  expect(otra?.boton).toBe(`Es otra letra: ${letra}`);
  expect(otra?.latex.replace(/[{}]/g, '').split('\\coloneq')[0]).toBe(letra);
});

const [Y, V] = [r`y\coloneq3`, r`v\coloneq\frac{3\,m}{s}`];

test.each<[hoja: string[], ley: string, es: boolean]>([
  [LENTE, LEY, true],
  [LLANA, LEY, true],
  [LENTE, r`s^{\prime}=\frac{s\cdot f}{s+f}`, true],
  [[r`s\coloneq-15\,cm`], LEY, true],
  [[], LEY, false],
  [[Y], r`y^{\prime}=2y`, false],
  [[Y, r`x\coloneq2`], r`y^{\prime}+\frac{y}{x}=\frac{1}{x}`, false],
  [[V, r`m\coloneq2\,kg`, r`k\coloneq\frac{3\,kg}{s}`], r`m\cdot v^{\prime}=-k\cdot v`, false],
  [[r`y\left(x\right)\coloneq x^2`], r`\frac{1}{y^{\prime}}=2`, false],
])('below %j «%s» asks whether its letter with a mark is another one: %s', (hoja, ley, es) => {
  expect(otraLetraEnLey(alFinal([...hoja, ley])) !== null).toBe(es);
});
