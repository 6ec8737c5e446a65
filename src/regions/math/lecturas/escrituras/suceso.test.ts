import { expect, test } from 'vitest';
import { comoSeTecleo } from '../../../../core/escritura';
import { alFinal } from '../../hoja.prueba';
import { notasDe } from '../../vista';
import { conSucesos, sinSucesos } from './suceso';

const r = String.raw;

test.each([
  [r`P\left(A\right)`, r`P_{deA}`, r`P\left(A\right)`, 'P(A)'],
  [r`P\left(A\cap B\right)`, r`P_{deAyB}`, r`P\left(A\cap B\right)`, 'P(A∩B)'],
  [r`P\left(A\left|B\right|\right)`, r`P_{deAsiB}`, r`P\left(A|B\right)`, 'P(A|B)'],
  [r`P\left(A|B|\right)`, r`P_{deAsiB}`, r`P\left(A|B\right)`, 'P(A|B)'],
  [r`P\left(\frac{A}{B}\right)`, r`P_{deAsiB}`, r`P\left(A|B\right)`, 'P(A|B)'],
  [r`P\left(A^{\prime}\cup B_1\right)`, r`P_{denoAoB1}`, r`P\left(\bar A\cup B_1\right)`, 'P(no A∪B1)'],
  [r`P\left(\overline{A}\right)`, r`P_{denoA}`, r`P\left(\bar A\right)`, 'P(no A)'],
  [r`P\left(X=0\right)`, r`P_{deXǁ0}`, r`P\left(X=0\right)`, 'P(X=0)'],
  [r`P\left(-1{,}5<Z\leq2\right)`, r`P_{deƻ1ƿ5ƨZƽ2}`, r`P\left(-1{,}5<Z\le 2\right)`, 'P(-1,5<Z≤2)'],
  [r`P\left(X\ge2|X\ne0\right)`, r`P_{deXƫ2siXƾ0}`, r`P\left(X\ge 2|X\ne 0\right)`, 'P(X≥2|X≠0)'],
  [r`P\left(+|noVIH\right)`, r`P_{deǂsinoƍVIHƍ}`, r`P\left(+|\overline{VIH}\right)`, 'P(+|no VIH)'],
  [r`P\left(AsiB\right)`, r`P_{deAsiB}`, r`P\left(A|B\right)`, 'P(A|B)'],
  [r`P\left(+|E\right)`, r`P_{deǂsiE}`, r`P\left(+|E\right)`, 'P(+|E)'],
  [r`P\left(E\cap−\right)`, r`P_{deEyƻ}`, r`P\left(E\cap -\right)`, 'P(E∩-)'],
  [
    r`P\left(sí|mayor\cap fiel\right)`,
    r`P_{deƍsíƍsiƍmayorƍyƍfielƍ}`,
    r`P\left(sí|mayor\cap fiel\right)`,
    'P(sí|mayor∩fiel)',
  ],
  [r`P\left(+|\overline{sano}\right)`, r`P_{deǂsinoƍsanoƍ}`, r`P\left(+|\overline{sano}\right)`, 'P(+|no sano)'],
  [r`E\left(X\right)`, r`E_{deX}`, r`E\left(X\right)`, 'E(X)'],
  [r`Var\left(X\right)`, r`Var_{deX}`, r`Var\left(X\right)`, 'Var(X)'],
])('%s is a name', (escrita, nombre, deVuelta, dicha) => {
  expect(conSucesos(escrita)).toBe(nombre);
  expect(sinSucesos(nombre)).toBe(deVuelta);
  expect(comoSeTecleo(`«${nombre.replace(/[{}]/g, '')}»`)).toBe(`«${dicha}»`);
});

test.each([
  r`P\left(x\right)=x^2`,
  r`P\left(X\right)\coloneq X^2+1`,
  r`P\left(W\right)=20`,
  r`P\left(5,2\right)=`,
  r`P\left(V_2-V_1\right)`,
  r`P\left(X=\mu+2\right)`,
  r`E\left(X+1\right)`,
  r`P\left(+3\right)=`,
  r`P\left(\frac{kg}{ha}\right)=3`,
  r`P\left(x+1\right)=`,
  r`f\left(a|b\right)=`,
  // of such a pressure the letter tells
  r`P\left(vapor\right)=2\,atm`,
])('%s is none', (latex) => {
  expect(conSucesos(latex)).toBe(latex);
});

test('nor is a value of the function P', () => {
  expect(conSucesos(r`P\left(A\right)=`, ({ f }) => f !== 'P')).toBe(r`P\left(A\right)=`);
});

test('a probability lacks no unit of pressure', () => {
  const hoja = [
    r`P\left(A\right)\coloneq0{,}4`,
    r`P\left(B\right)\coloneq0{,}5`,
    r`P\left(A\cap B\right)\coloneq0{,}2`,
  ];
  const union = r`P\left(A\cup B\right)=P\left(A\right)+P\left(B\right)-P\left(A\cap B\right)=`;
  expect(notasDe(alFinal([...hoja, union], true)).avisos).toEqual([]);
});
