import { expect, test } from 'vitest';
import { conSubindices, esReaccion } from './reaccion';

const r = String.raw;

test.each([
  [r`2H_2+O_2\to2H_2O`, true],
  [r`Ca\left(OH\right)_2+2HCl\to CaCl_2+2H_2O`, true],
  [r`Na^{+}+Cl^{-}+H_2O\left(l\right)\to NaCl+H_2O`, true],
  [r`H_2SO_4\rightleftharpoons2H^{+}+SO_4^{2-}`, true],
  [r`Ag^{+}+Cl^{-}\to AgCl`, true],
  [r`Ag^{+}+e^{-}\to Ag`, true],
  [r`Fe^{2+}\to Fe^{3+}+e^-`, true],
  [r`C+O_2\to CO_2\,\Delta H=-393{,}5\,kJ`, true],
  [r`C+O_2\to CO_2+393{,}5\,kJ`, true],
  [r`CH_4+2O_2\to CO_2+2H_2O+calor`, true],
  [r`x^2-5x+6=0\to`, false],
  [r`P_1V_1=P_2V_2\to V_2`, false],
  [r`A_1+B\to B`, false],
  [r`x^2+1\to factorizar`, false],
])('%s %s', (latex, si) => {
  expect(esReaccion(latex)).toBe(si);
});

test.each([
  [r`2H2+O2\to2H2O`, r`2H_2+O_2\to2H_2O`],
  [r`C6H12O6+6O2\to6CO2+6H2O`, r`C_6H_{12}O_6+6O_2\to6CO_2+6H_2O`],
  [r`Ca\left(OH\right)2+2HCl\to CaCl2+2H2O\left(l\right)`, r`Ca\left(OH\right)_2+2HCl\to CaCl_2+2H_2O\left(l\right)`],
  [r`2H_2+O_2\to2H_2O`, null],
  [r`Zn+Cu^2+\to Zn^2++Cu`, r`Zn+Cu^{2+}\to Zn^{2+}+Cu`],
  [r`MnO_4^{-}+5Fe^2++8H^{+}\to Mn^2++5Fe^3++4H_2O`, r`MnO_4^{-}+5Fe^{2+}+8H^{+}\to Mn^{2+}+5Fe^{3+}+4H_2O`],
  [r`N_2+3H_2<\to2NH_3`, r`N_2+3H_2\rightleftharpoons 2NH_3`],
  [r`V1\to V2`, null],
  [r`P^2+V1\to C`, null],
  [r`P1V1=P2V2\to V2`, null],
  [r`A1B+C2\to AC2`, null],
  ['H2O', null],
])('%s is printed as %s', (latex, impresa) => {
  expect(conSubindices(latex)).toBe(impresa);
});
