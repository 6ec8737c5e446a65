import { expect, test } from 'vitest';
import { hojaCon } from '../../notaciones/hoja-viva.prueba';

const r = String.raw;
const OHM = r`V=I\cdot R`;
const DATOS = 'Dar valor a los datos';

test.each<[pedida: string, hoja: string[], boton: string | undefined]>([
  ['R=', [OHM, r`V=12\,V`, r`I=2\,A`], DATOS],
  ['R=', [r`R_1=2\,\Omega`, r`R_2=9\,\Omega`, r`\frac1R=\frac1{R_1}+\frac1{R_2}`], DATOS],
  ['h=', [r`p=\rho\cdot g\cdot h`, r`p=2\,bar`, r`\rho=1000\,\frac{kg}{m^3}`, r`g=9{,}8\,\frac m{s^2}`], DATOS],
  ['c=', [r`Q=m\cdot c\cdot\Delta T`, r`Q=100\,kJ`, r`m=2\,kg`, r`\Delta T=10\,K`], DATOS],
  ['c=', ['a=3', 'b=4', 'c^2=a^2+b^2'], DATOS],
  ['c=', [r`c=\lambda\cdot f`, r`\lambda=0{,}5\,m`, r`f=700\,Hz`], DATOS],
  ['R=', [r`V=12\,V`, r`I=2\,A`, r`${OHM}\to R`], DATOS],
  // nor for the h of its law, which is given too
  ['t=', [r`h=\frac12\,g\,t^2`, r`h=20\,m`, r`g=10\,\frac m{s^2}`], DATOS],
  // where its letters are glued
  ['V=', ['V=IR', r`I=2\,A`, r`R=4\,\Omega`], DATOS],
  // without its data the law gives it no value
  ['R=', [OHM], undefined],
  ['h=', [r`E=m\cdot g\cdot h=196\,J`], undefined],
  ['F=', [r`F=m\cdot a`, r`m=2\,kg`, r`a=3\,\frac m{s^2}`], DATOS],
  ['g=', [r`g=G\cdot\frac M{R^2}`, r`M\coloneq6{,}42\cdot10^{23}\,kg`, r`R\coloneq3390\,km`], 'Usar g = G·M/R²'],
  ['A=', [r`b\coloneq4\,m`, r`h\coloneq3\,m`, r`A=b\cdot h`], 'Usar A = b·h'],
  ['m=', ['m+n=5', 'm-n=1'], 'Resolverlas juntas'],
  ['g=', [r`P=m\cdot g`, r`P=20\,N`, r`m=3\,kg`], DATOS],
  ['g=', [r`P=m\cdot g`, r`m=3\,kg`], 'g = 9,8 m/s²'],
  // with the constant of gases for its R it would be no gravity
  ['g=', [r`g=G\cdot\frac M{R^2}`, r`M=6{,}42\cdot10^{23}\,kg`], 'g = 9,8 m/s²'],
])('«%s» below %j asks for that letter, and no unit nor constant stands there', async (pedida, hoja, boton) => {
  const escrita = await hojaCon(...hoja, pedida);
  const { aLaVista, otra } = escrita.notas();
  expect([aLaVista, otra?.boton]).toEqual([true, boton]);
  const { visto, dicho } = escrita.lee();
  expect(visto).toBe(dicho);
});

const GASES = r`P\cdot V=n\cdot R\cdot T`;

test.each<[pedida: string, hoja: string[]]>([
  ['c=', []],
  ['R=', [GASES]],
  ['R=', [OHM, GASES]],
  ['R=', [GASES, r`P=1\,atm`, r`V=22{,}4\,L`, r`T=273\,K`, r`n=1\,mol`]],
  ['R=', [GASES, r`P\coloneq1\,atm`, r`V\coloneq22{,}4\,L`, r`T\coloneq273\,K`, r`n\coloneq1\,mol`]],
  ['c=', [r`E=m\cdot c^2`, r`m=1\,g`]],
  ['h=', [r`E=2\,eV`, r`\lambda=\frac{h\cdot c}E`]],
  ['h=', [r`E=h\cdot f=3{,}2\cdot10^{-19}\,J`]],
  ['c=', [r`c=\lambda\cdot f`, r`\lambda=500\,nm`, r`f=6\cdot10^{14}\,Hz`]],
])('«%s» below %j is the constant, without a word', async (pedida, hoja) => {
  const escrita = await hojaCon(...hoja, pedida);
  expect(escrita.notas().aLaVista).toBe(false);
  expect(escrita.lee().visto).toMatch(/^\d/);
});
