import { expect, test } from 'vitest';
import { alFinal } from '../hoja.prueba';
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
  r`e^2=`,
  r`2e=`,
  r`\ln e=`,
  r`e\cdot t=`,
  r`x\cdot e=3`,
])('%s: nobody doubts the number e', (latex) => expect(cargaElemental(alFinal([...HOJA, latex]))).toBeNull());

test('one press writes the charge, and no other e', () => {
  const latex = r`a\coloneq\frac{e\cdot E_{e}}{m_{e}}`;
  const [duda] = cargaElemental(alFinal([r`E_{e}\coloneq500\frac{N}{C}`, latex]))!;
  expect(duda!.otra?.latex).toBe(r`a\coloneq\frac{q_{e}\cdot E_{e}}{m_{e}}`);
});
