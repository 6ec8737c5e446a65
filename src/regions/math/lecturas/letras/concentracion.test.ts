import { expect, test } from 'vitest';
import { conMotor } from '../../../../workers/sympy/motor.prueba';
import { alFinal } from '../../hoja.prueba';
import { hojaCon } from '../../notaciones/hoja-viva.prueba';
import { notasDe } from '../../vista';
import { conConcentraciones } from './concentracion';

const r = String.raw;
const entre = (dentro: string): string => r`\left\lbrack ${dentro}\right\rbrack`;

test.each([
  [r`${entre('H+')}\coloneq0{,}01`, r`c_{H}\coloneq0{,}01`],
  [r`-\log${entre('H_3O^{+}')}=`, r`-\log\left(c_{H3O}\right)=`],
  [r`k${entre('NO')}^2\cdot${entre('O_2')}`, r`k\cdot c_{NO}^2\cdot c_{O2}`],
  [r`\frac{${entre('Fe3+')}}{${entre('Fe2+')}}`, r`\frac{c_{Fe3}}{c_{Fe2}}`],
  [r`\log\left(\frac{${entre('A^{-}')}}{${entre('HA')}}\right)`, r`\log\left(\frac{c_{A}}{c_{HA}}\right)`],
  // the tables have a c_Ag
  [entre('Ag^{+}'), 'c_{Ag1}'],
  [entre('A'), entre('A')],
  [r`${entre('A')}=0{,}5`, 'A=0{,}5'],
  [r`${entre('A')}=\frac{0{,}2\,mol}{L}`, r`A=\frac{0{,}2\,mol}{L}`],
  [r`${entre('A2')}\coloneq0{,}5`, r`A2\coloneq0{,}5`],
  [r`${entre('I2')}\coloneq0{,}5`, r`c_{I2}\coloneq0{,}5`],
  [r`${entre('AcO^{-}')}=0{,}15`, 'c_{AcO}=0{,}15'],
  [entre('2;3'), entre('2;3')],
  [entre('AB'), entre('AB')],
])('%s: %s', (latex, leida) => {
  expect(conConcentraciones(latex)).toBe(leida);
});

test.each([
  [r`K_a\coloneq1{,}8\cdot10^{-5}`, r`c_H=\sqrt{K_a\cdot C}=`, 'K_a en mol/L'],
  [r`Ka\coloneq1{,}8\cdot10^{-5}`, r`x=\sqrt{Ka\cdot C}=`, 'Ka en mol/L'],
  [r`Kb\coloneq1{,}8\cdot10^{-5}`, r`OH\coloneq\sqrt{Kb\cdot C}`, 'Kb en mol/L'],
  [r`Ka\coloneq1{,}8\cdot10^{-5}`, r`\sqrt{Ka\cdot C}=`, 'Ka en mol/L'],
  [r`Kps\coloneq1{,}8\cdot10^{-10}`, r`S=\frac{Kps}{C}=`, 'Kps en mol²/L²'],
  [r`Ka\coloneq1{,}8\cdot10^{-5}`, r`\alpha=\sqrt{\frac{Ka}{C}}=`, 'Ka en mol/L'],
])('%s, %s: the constant without unit is offered its own', (constante, pide, boton) => {
  const hoja = [constante, r`C\coloneq0{,}1\,M`, pide];
  expect(notasDe(alFinal(hoja, true)).otra).toMatchObject({ boton, en: 'f0' });
});

conMotor('what is dissolved is a letter of its own, and not the heat that its metal takes', () => {
  test.each([
    [[r`K_{ps}\coloneq1{,}8\cdot10^{-10}`, r`K_{ps}=${entre('Ag^{+}')}\cdot0{,}1`], 'c_Ag1 = 1,8e-9'],
    // unless the sheet has a c_Ag of its own, which may be a heat too
    [[r`c_{Ag}\coloneq0{,}01\,M`, r`2${entre('Ag^{+}')}=`], '0,02 mol/L'],
    [
      [r`c_{Ag}\coloneq235\,\frac{J}{kg\cdot K}`, r`K\coloneq1{,}8\cdot10^{-10}`, r`K=${entre('Ag^{+}')}\cdot0{,}1`],
      'c_Ag1 = 1,8e-9',
    ],
    [
      [r`c_1\coloneq0{,}1M`, r`V_1\coloneq20\,mL`, r`V_2\coloneq25\,mL`, r`c_1\cdot V_1=c_{Cu}\cdot V_2`],
      'c_Cu = V_1·c_1/V_2 = 0,08 mol/L',
    ],
    [[r`${entre('H')}\coloneq0{,}05`, r`-\log${entre('H')}=`], '1,30103'],
    [[r`c_{NaOH}\coloneq3`, r`c\left(HCl\right)\cdot2=c\left(NaOH\right)\cdot4`], 'c_HCl = 6'],
    [[r`m\coloneq2\,kg`, r`Q\coloneq7700\,J`, r`Q=m\cdot c_{Cu}\cdot\Delta T`], 'ΔT = Q/(c_Cu·m) = 10 K'],
  ])('%j: %s', async (lineas, visto) => {
    expect((await hojaCon(...lineas)).lee().visto).toBe(visto);
  });
});
