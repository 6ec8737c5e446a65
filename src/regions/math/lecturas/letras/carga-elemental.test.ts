import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';
import { notasDe } from '../../vista';
import { cargaElemental } from './carga-elemental';

const r = String.raw;
const HOJA = [r`V_0\coloneq5\,V`, r`Q_0\coloneq2\,C`, r`t\coloneq3\,s`, r`\tau\coloneq2\,s`, r`x\coloneq2`];

test.each([
  r`V\coloneq V_0\cdot e^{-\frac{t}{\tau}}`,
  r`V_0\cdot e^{-1}=`,
  r`q\coloneq Q_0\cdot\left(1-e^{-\frac{t}{\tau}}\right)`,
  r`V\coloneq\frac{V_0}{e}`,
  r`\frac{Q_0}{e}=`,
  r`y\coloneq2e+x`,
  r`e=`,
  r`e^2=`,
  r`2e=`,
  r`\ln e=`,
  r`e\cdot t=`,
  r`x\cdot e=3`,
])('%s: nobody doubts the number e', (latex) => expect(cargaElemental(alFinal([...HOJA, latex]))).toBeNull());

test.each([
  [r`v=\frac et`, true],
  [r`y=2e+x`, false],
  [r`V=V_0\cdot e^{-t}`, false],
])('below %s «e =» is in doubt: %s', (ley, duda) => expect(!!cargaElemental(alFinal([ley, 'e=']))).toBe(duda));

test('one press writes the charge, and no other e', () => {
  const latex = r`a\coloneq\frac{e\cdot E_{e}}{m_{e}}`;
  const [duda] = cargaElemental(alFinal([r`E_{e}\coloneq500\frac{N}{C}`, latex]))!;
  expect(duda!.otra?.latex).toBe(r`a\coloneq\frac{q_{e}\cdot E_{e}}{m_{e}}`);
});

test.each([
  [r`q=n\cdot e`, r`q=n\cdot q_{e}`],
  [r`F=\frac{k\cdot e^2}{r^2}`, r`F=\frac{k\cdot q_{e}^2}{r^2}`],
  [r`I=n\cdot e\cdot A\cdot v`, r`I=n\cdot q_{e}\cdot A\cdot v`],
  [r`eV=\frac12mv^2`, r`q_{e}\cdot V=\frac12mv^2`],
  [r`e=v\cdot t`, r`e_1=v\cdot t`],
  [r`e=80\cdot t\to`, r`e_1=80\cdot t\to`],
  [r`I=\frac{e}{R}`, r`I=\frac{e_1}{R}`],
  [r`V=V_0\cdot e`, undefined],
  [r`y=e\cdot x+1`, undefined],
  [r`\ln x=e`, undefined],
])('a law without values tells what its e is: %s', (latex, otra) =>
  expect(cargaElemental(alFinal([latex]))?.[0]?.otra?.latex).toBe(otra),
);

test('the charge is offered before the value of a datum that was given again', () => {
  const hoja = [r`E_{c}\coloneq2\,eV`, r`E_{c}=3\,eV`, r`V_0=\frac{E_{c}}{e}=`];
  const { avisos, otra } = notasDe(alFinal(hoja, true));
  expect([otra?.boton, avisos.length]).toEqual(['Es la carga elemental', 2]);
});
