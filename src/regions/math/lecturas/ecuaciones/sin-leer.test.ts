import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';
import { datoSinLeer } from './sin-leer';

const r = String.raw;
const DET = r`\left|A\right|=0\to`;

test.each([
  [r`A\coloneq\left(1,m;m,4\right)`, true],
  [r`A\coloneq\left\lbrack1,m;m,4\right\rbrack`, false],
  [r`B\coloneq\left(1,m;m,4\right)`, false],
])('below %s the A of |A| = 0 was not read: %s', (matriz, esAsi) =>
  expect(datoSinLeer(alFinal([r`m\coloneq2`, matriz, DET], true)) !== null).toBe(esAsi),
);
