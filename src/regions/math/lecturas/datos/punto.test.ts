import { expect, test } from 'vitest';
import { valueText } from '../../../../core/evaluador/muestra';
import { alFinal } from '../../hoja.prueba';
import { vistaDe } from '../../vista';
import { conCorchetes, variosPuntos } from './punto';

const r = String.raw;

test.each([
  [r`u\coloneq\left(-1,2\right)`, r`u\coloneq\left\lbrack-1,2\right\rbrack`],
  [r`v=\left(-1,2,3\right)`, r`v\coloneq\left\lbrack-1,2,3\right\rbrack`],
  [r`A\left(1,5;-2\right)`, r`A\coloneq\left\lbrack1{,}5,-2\right\rbrack`],
  [r`A\left(1{,}5,\,-2\right)`, r`A\coloneq\left\lbrack1{,}5,-2\right\rbrack`],
  [
    r`M\coloneq\left(\frac{\left(2+5\right)}{2};\frac{\left(3+7\right)}{2}\right)=`,
    r`M\coloneq\left\lbrack\frac{\left(2+5\right)}{2},\frac{\left(3+7\right)}{2}\right\rbrack`,
  ],
  [r`M\coloneq\left(2\cdot\left(3+1\right)\right)=`, null],
  [r`v_1\coloneq\left(3,4\right)m`, r`v_1\coloneq\left\lbrack3,4\right\rbrack m`],
  [r`a=\frac{\left(6;8{,}5\right)m}{s^2}`, r`a\coloneq\frac{\left\lbrack6,8{,}5\right\rbrack m}{s^2}`],
  [r`a=\frac{\left(6{,}5\right)m}{s^2}`, null],
  [r`F\coloneq\left(3\,N,4\,N\right)`, r`F\coloneq\left\lbrack3\,N,4\,N\right\rbrack`],
  [r`P=\left(2,5\,m,4\,m\right)`, r`P\coloneq\left\lbrack2{,}5\,m,4\,m\right\rbrack`],
  ['notas=5;7{,}5;6', r`notas\coloneq\left\lbrack5,7{,}5,6\right\rbrack`],
  [r`t\coloneq1,5s;2s`, r`t\coloneq\left\lbrack1{,}5s,2s\right\rbrack`],
  [r`x=\left(3,5,7,8,9\right)`, r`x\coloneq\left\lbrack3,5,7,8,9\right\rbrack`],
  [
    r`\left(x,y\right)=\left(1,2\right)+k\left(3,4\right)`,
    r`\left\lbrack x,y\right\rbrack =\left\lbrack 1,2\right\rbrack +k\cdot \left\lbrack 3,4\right\rbrack`,
  ],
  ['x=1{,}5', null],
  ['x=1,5', null],
  ['x=1,y=2', null],
  [r`x\coloneq\left(1{,}5\right)`, null],
  [r`f\left(1,2\right)`, null],
  [r`x\coloneq\left(1,2\right)+3`, null],
])('the point in %s with its brackets', (latex, corchetes) => expect(conCorchetes(latex)).toBe(corchetes));

test.each([
  [r`n=\left(1,2,3\right)\times\left(0{,}1,-1\right)=`, '[-5; 1; 1]'],
  [r`n\coloneq\left(1,2,3\right)\times\left(0,1,-1\right)`, '[-5; 1; 1]'],
  [r`\left(1{,}2{,}3\right)\cdot\left(0{,}5;1;-1\right)=`, '-0.5'],
  [r`\left(1,2,3\right)\cdot\left(\left(0,1,-1\right)\times\left(2,0,1\right)\right)=`, '-9'],
  [r`\left(50-0{,}7;50+0{,}7\right)=`, '[49.3; 50.7]'],
])('one press puts what %s lists in brackets', (latex, vale) => {
  const { cambia } = vistaDe(alFinal([latex]), { eligiendoUnidad: false, hayMotor: true })!.cambia!;
  const { display, value } = alFinal([(cambia as { latex: string }).latex]).lastResult!;
  expect(display?.texto ?? valueText(value!)).toBe(vale);
});

test.each([
  r`\left(1{,}2\right)\cdot\left(3{,}4\right)=`,
  r`f\left(1,2,3\right)\cdot\left(x+1\right)=`,
  r`\left(1,2,3\right)\times\left(1,2\right)=`,
])('%s is no product of vectors', (latex) => expect(conCorchetes(latex)).toBeNull());

test.each([
  [r`P\left(2,3\right),Q\left(5,7\right)`, ['P', 'Q']],
  [r`A\left(1,2\right);\,B\left(3,4\right)\,C\left(0,1\right)`, ['A', 'B', 'C']],
  [r`P\left(2,3\right)`, undefined],
  [r`P\left(A,B\right),f\left(2\right)`, undefined],
])('%s: one definition for each point', (latex, nombres) =>
  expect(variosPuntos(latex)?.map((l) => l.split(r`\coloneq`)[0])).toEqual(nombres),
);
