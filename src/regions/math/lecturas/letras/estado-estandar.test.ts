import { expect, test } from 'vitest';
import { comoSeTecleo, nameToLatex } from '../../../../core/escritura';
import { comoDefinicion } from '../../definiciones/como-definicion';
import { alFinal } from '../../hoja.prueba';
import { conEstandar } from './estado-estandar';

const r = String.raw;

test.each([
  [r`E\degree\coloneq0{,}34\,V`, 'E°'],
  [r`E\degree_{celda}\coloneq1\,V`, 'E°_celda'],
  [r`E_{c}\degree\coloneq1\,V`, 'E°_c'],
  [r`E\degree\left(\frac{Cu^{2+}}{Cu}\right)\coloneq1\,V`, 'E°_Cu2+/Cu'],
  [r`E\left(\frac{Cu^{2+}}{Cu}\right)\coloneq1\,V`, 'E°_Cu2+/Cu'],
  [r`\Delta H^{\circ}\coloneq-92\,kJ`, 'ΔH°'],
  [r`E^0\coloneq1{,}10\,V`, 'E°'],
  [r`E_{cel}^{o}\coloneq1{,}10\,V`, 'E°_cel'],
  [r`\Delta G^0\coloneq-30\,kJ`, 'ΔG°'],
  [r`\Delta H\degree f\left(H2O\left(l\right)\right)\coloneq1`, 'ΔH°_f_H2O_l'],
])('%s defines %s', (latex, dicho) => {
  const nombre = alFinal([latex]).lastResult!.writes as string;
  expect(comoSeTecleo(`«${nombre}»`)).toBe(`«${dicho}»`);
  expect(alFinal([latex, `${nameToLatex(nombre)}=`]).lastResult!.value).toBeDefined();
});

test.each([
  r`\operatorname{sen}\alpha\degree=`,
  r`\operatorname{sen}x\degree=`,
  r`\cos\left(2E\degree\right)=`,
  r`180\degree-A\degree-B\degree=`,
  r`T\coloneq25\degree C`,
  r`T\degree C=25`,
  r`300\,K\degree=`,
  r`\Delta\degree C`,
])('%s has degrees', (latex) => {
  expect(conEstandar(latex)).toBe(latex);
});

test.each([
  ['5^0=', 1],
  [r`2\cdot e^0=`, 2],
  [r`\operatorname{sen}30^0=`, 0.5],
  [r`\cos\left(90^0-30^0\right)=`, 0.5],
  [r`\tan45^{o}=`, 1],
  [r`\alpha\coloneq180^0`, Math.PI],
])('a number to the power 0 is 1, and an angle has degrees: %s', (latex, si) => {
  expect((alFinal([latex]).lastResult!.value as { si: number }).si).toBeCloseTo(si, 12);
});

test('letters beside such a name are factors', () => {
  const hoja = [r`n\coloneq2`, r`F\coloneq96485\,\frac{C}{mol}`, r`E\degree\coloneq1\,V`];
  expect(alFinal([...hoja, r`\Delta G\degree=-nFE\degree=`]).lastResult!.value).toMatchObject({ si: -192970 });
});

test('the press that defines one writes its sign', () => {
  const escrita = r`E\degree_{c}=0{,}34\,V`;
  expect(comoDefinicion(escrita, alFinal([escrita]))).toBe(r`E\degree _{c}\coloneq 0{,}34\,V`);
});

test('nF beside a potential is no nanofarad', () => {
  expect(conEstandar(r`-nFE\degree_{celda}=`)).toBe('-n\\cdot F\\cdot Eȯ_{celda}=');
});
