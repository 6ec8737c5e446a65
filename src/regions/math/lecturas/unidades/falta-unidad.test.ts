import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';
import { faltaUnidad } from './falta-unidad';

const r = String.raw;

/** Sheet → what the press says; null where nothing is told, and nothing behind «le falta» where nobody knows the unit. */
test.each<[hoja: string[], boton: string | null | undefined, latex?: string]>([
  // hours or seconds, centimetres or metres
  [[r`P\coloneq2\,kW`, r`E\coloneq P\cdot3=`], undefined],
  [[r`k\coloneq200\,\frac Nm`, r`F\coloneq k\cdot3=`], undefined],
  [[r`E\coloneq3000\,J`, r`P\coloneq\frac{E}{20}=`], 'Son 20 s'],
  // nobody accelerates for hours
  [[r`v\coloneq72\,\frac{km}{h}`, r`a\coloneq\frac v4=`], 'Son 4 s'],
  [[r`v\coloneq72\,\frac{km}{h}`, r`d\coloneq v\cdot3=`], 'Son 3 h'],
  // the 2 of a law
  [[r`x=2\cdot\frac{20\,m}{\frac{9{,}8\,m}{s^2}}=`], null],
  [[r`v\coloneq20\,\frac ms`, r`x\coloneq2\cdot\frac{v}{9{,}8}=`], null],
  // an energy of activation
  [
    [
      r`k_1\coloneq0{,}0035`,
      r`k_2\coloneq0{,}0091`,
      r`T_1\coloneq300\,K`,
      r`T_2\coloneq320\,K`,
      r`E_{a}\coloneq\frac{8{,}31\,J}{\left(mol\cdot K\right)}\cdot\frac{\ln\left(\frac{k_2}{k_1}\right)}{\left(\frac{1}{T_1}-\frac{1}{T_2}\right)}=`,
    ],
    null,
  ],
  // who leaves out the unit of the gravity has left out that of the height
  [[r`m\coloneq2\,kg`, r`E_p\coloneq m\cdot9{,}8\cdot3=`], 'Son 3 m'],
  [[r`n\coloneq0{,}2\,mol`, r`c=\frac{n}{0{,}5}=\frac{mol}{L}`], 'Son 0,5 L'],
  [
    [r`q\coloneq2\,\mu C`, r`F=9\cdot10^9\cdot\frac{q^2}{0{,}05^2}=N`],
    'Son 0,05 m',
    r`F=9\cdot10^9\,\mathrm{N\cdot m^2/C^2}\cdot\frac{q^2}{\left(0{,}05\,\mathrm{m}\right)^2}=N`,
  ],
  [[r`t\coloneq3\,h`, r`N\coloneq200\cdot2^{\frac t5}=`], 'Son 5 h'],
  [[r`h\coloneq2\,km`, r`P\coloneq101325\cdot e^{-\frac{h}{8000}}=`], undefined],
])('%s', (hoja, boton, latex) => {
  const falta = faltaUnidad(alFinal(hoja));
  expect(falta === null ? null : falta.otra?.boton).toBe(boton);
  if (latex) expect(falta?.otra?.latex).toBe(latex);
});

test('of an acid the logarithm tells that its constant is in moles by litre', () => {
  const hoja = [r`K_a\coloneq1{,}8\cdot10^{-5}`, r`c\coloneq0{,}1\,M`, r`pH=-\log\left(\sqrt{K_a\cdot c}\right)=`];
  expect(faltaUnidad(alFinal(hoja, true))?.vale).toBe('1,8×10⁻⁵ mol/L');
});
