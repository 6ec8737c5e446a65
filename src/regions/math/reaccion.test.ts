import { expect, test } from 'vitest';
import { esReaccion } from './reaccion';

const r = String.raw;

test.each([
  [r`2H_2+O_2\to2H_2O`, true],
  [r`Ca\left(OH\right)_2+2HCl\to CaCl_2+2H_2O`, true],
  [r`Na^{+}+Cl^{-}+H_2O\left(l\right)\to NaCl+H_2O`, true],
  [r`H_2SO_4\rightleftharpoons2H^{+}+SO_4^{2-}`, true],
  [r`x^2-5x+6=0\to`, false],
  [r`P_1V_1=P_2V_2\to V_2`, false],
  [r`A_1+B\to B`, false],
  [r`x^2+1\to factorizar`, false],
])('%s %s', (latex, si) => {
  expect(esReaccion(latex)).toBe(si);
});
