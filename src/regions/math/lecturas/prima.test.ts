import { expect, test } from 'vitest';
import { datoConPrima } from './prima';

const r = String.raw;

test.each([
  [r`P^{\prime}\coloneq5\,N`, r`P_2\coloneq 5\,N`],
  [r`v_0^{\prime}=\frac{3m}{s}`, r`v_{0f}\coloneq \frac{3m}{s}`],
  [r`f^{\prime}\left(x\right)\coloneq2x`, null],
  [r`y^{\prime}+y=2`, null],
])('%s is the datum %s', (latex, otro) => {
  expect(
    datoConPrima(latex, { latex, editing: false, parseError: null, lastResult: null, formato: null, _symbolic: null }),
  ).toBe(otro);
});
