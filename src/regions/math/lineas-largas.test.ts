import { expect, test } from 'vitest';
import { alFinal } from './hoja.prueba';
import { notasDe, vistaDe } from './vista';

const r = String.raw;
const repite = (veces: number, ...trozos: string[]) =>
  Array.from({ length: veces }, (_, i) => trozos[i % trozos.length]).join('');
const ARRIBA = [r`m:=5\,kg`, 'a:=2'];

/** A reader that tries one more way for each factor never ends with some twenty of them, and this test neither. */
test.each([
  r`K_c=\frac{\left\lbrack C\right\rbrack\cdot\left\lbrack D\right\rbrack}{\left\lbrack A\right\rbrack\cdot\left\lbrack B\right\rbrack}`,
  r`R=\frac{R_1\cdot R_2\cdot R_3\cdot R_4}{R_1\cdot R_2\cdot R_3+R_2\cdot R_3\cdot R_4+R_1\cdot R_3\cdot R_4}`,
  `K=${repite(40, r`\left\lbrack A\right\rbrack`, r`\cdot `, r`\alpha `, r`\times `)}`,
  `y=${repite(25, r`\frac12`, r`\pi `)}\\sqrt{${repite(40, '1', '{,}')}}x`,
  `y=\\frac{1}{2${repite(30, r`\lambda `, r`\theta `)}}!`,
  `${repite(24, r`5\,m`, r`\times `, r`\ln\left(a\right)`, r`\times `)}a=`,
  `norma\\left(${repite(60, '1', '{,}', '2', ',')}x\\right)=`,
])('a long formula is read as fast as a short one: %s', (linea) => {
  const e = alFinal([...ARRIBA, linea], true);
  expect(vistaDe(e, { eligiendoUnidad: false, hayMotor: true })).not.toBeNull();
  notasDe(e);
});
