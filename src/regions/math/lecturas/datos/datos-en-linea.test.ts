import { expect, test } from 'vitest';
import '../../../../math/formulas/latex';
import { conMotor } from '../../../../workers/sympy/motor.prueba';
import { sola } from '../../hoja.prueba';
import { hojaCon } from '../../notaciones/hoja-viva.prueba';
import { datosEnLinea } from './datos-en-linea';

const r = String.raw;

test.each([
  // one value in two units
  [r`t=0{,}5\,h=30\,min`, [r`t\coloneq 0{,}5\,h`]],
  [r`m=2\,g=0{,}002\,kg`, [r`m\coloneq 2\,g`]],
  [r`m=2\,kg,t=2\,h=120\,min`, [r`m\coloneq 2\,kg`, r`t\coloneq 2\,h`]],
  // two data
  [r`t=2\,h=3\,m`, [r`t\coloneq 2`, r`h\coloneq 3\,m`]],
  [r`x=2\,y=3`, [r`x\coloneq 2`, r`y\coloneq 3`]],
  [r`z=3+4i;w=1-2i`, [r`z\coloneq 3+4i`, r`w\coloneq 1-2i`]],
  [
    r`A=\left(1\,2;3\,4\right);B=\left(2\,0;1\,3\right)`,
    [r`A\coloneq\left\lbrack 1,2;3,4\right\rbrack`, r`B\coloneq\left\lbrack 2,0;1,3\right\rbrack`],
  ],
  [
    r`x=\left\lbrace2,3\right\rbrace;f=\left\lbrace5,5\right\rbrace`,
    [r`x\coloneq \left\lbrace2,3\right\rbrace`, r`f\coloneq \left\lbrace5,5\right\rbrace`],
  ],
  // written into the line of the one before
  [r`m\coloneq2\,kgv\coloneq5`, [r`m\coloneq 2\,kg`, r`v\coloneq 5`]],
  [r`h\coloneq12mt\coloneq3s`, [r`h\coloneq 12m`, r`t\coloneq 3s`]],
  [r`m\coloneq2v\left(A\right)\coloneq5`, [r`m\coloneq 2`, r`v\left(A\right)\coloneq 5`]],
  [
    r`v\coloneq\frac{12\,m}{s}Ec\coloneq5JT\coloneq20\degree C`,
    [r`v\coloneq \frac{12\,m}{s}`, r`Ec\coloneq 5J`, r`T\coloneq 20\degree C`],
  ],
  [r`T\coloneq20\degree CV\coloneq3L`, [r`T\coloneq 20\degree C`, r`V\coloneq 3L`]],
  [r`U\coloneq12VI\coloneq2A`, [r`U\coloneq 12V`, r`I\coloneq 2A`]],
  // 5 F and r, or 5 and Fr
  [r`x\coloneq5Fr\coloneq3`, null],
  [r`a\coloneq2+b\coloneq3`, null],
  [r`a\coloneq b\coloneq3`, null],
  // a single one has its own message
  [r`m=5{,}2\,g`, null],
])('%s gives %j', (latex, datos) => {
  expect(datosEnLinea(latex, sola())).toEqual(datos);
});

conMotor('data in one line count as they stand', () => {
  const VALORACION = r`c_{a}\cdot V_{a}=c_{b}\cdot V_{b}`;
  const PRIMERA = [r`V_{a}\coloneq25\,mL`, r`V_{b}\coloneq20\,mL`, r`c_{b}\coloneq0{,}1M`, VALORACION, 'c_{a}='];
  test.each([
    [[r`c\coloneq2\,mol/L`, r`V\coloneq3\,L`, r`c=0{,}5M,V=2\,L`, r`n=c\cdot V=`], 1],
    [[r`M\coloneq36{,}5\,g/mol`, r`c=0{,}5M;V=2\,L`, r`n=c\cdot V=`], 1],
    [[...PRIMERA, r`V_{a}=10mL,V_{b}=15mL,c_{b}=0{,}2M`, VALORACION, 'c_{a}='], 300],
    [[r`m=5\,mg;V=2\,mL`, r`\frac mV=`], 2.5],
    [[r`V=2mL;m=5mg`, r`\frac mV=`], 2.5],
    [[r`m\coloneq54\,g`, r`V\coloneq20\,mL`, r`m=25g;V=10mL`, r`\frac mV=`], 2500],
    [[r`m=70\,kg;D=\frac{15\,mg}{kg}`, r`m\cdot D=`], 0.00105],
    // the resistance is that of the first exercise
    [[r`V=12\,V,R=4\,\Omega`, r`I=\frac VR=`, r`V\coloneq24\,V`, r`I\coloneq3\,A`, r`V=I\cdot R`, 'R='], 8],
    // an interest, and no imaginary unit
    [['M=1000+1000i;i=0{,}05', 'M='], 1050],
    // a letter of algebra
    [['2M+3N=12;5M-N=13', 'M='], 3],
  ])('%j comes to %d', async (lineas, si) => {
    expect((await hojaCon(...lineas)).lee().si).toBeCloseTo(si, 6);
  });

  test.each([
    [
      r`x\coloneq\left\lbrack5,7,9\right\rbrack`,
      r`x=\left\lbrack1,2,3\right\rbrack;y=\left\lbrack2,4,5\right\rbrack`,
      r`media\left(x\right)=`,
      2,
    ],
    [
      r`A\coloneq\left\lbrack1,2;3,4\right\rbrack`,
      r`A=\left\lbrack2,0;0,5\right\rbrack;B=\left\lbrack1,1;0,1\right\rbrack`,
      r`\left|A\right|=`,
      10,
    ],
  ])('below %s and %s the answer of %s says that its data are older', async (antes, linea, pide, si) => {
    const hoja = await hojaCon(antes, linea, pide);
    expect(hoja.lee().dicho).toMatch(/^Calculado con /);
    expect((await hoja.pulsaTodos()).map((p) => [p.boton, p.si, p.dicho])).toEqual([['Separarlos', si, '']]);
  });

  // (1,2) is no decimal there, nor do all get what the last one is worth
  test.each([
    [r`u=\left(1,2\right);v=\left(3,4\right)`, r`u\cdot v=`, undefined, 11],
    [r`x=\left\lbrack1,2,3\right\rbrack;y=\left\lbrack2,4,5\right\rbrack`, r`media\left(x\right)=`, undefined, 2],
    // one ampere
    [r`A=\left\lbrack1,2;3,4\right\rbrack,B=\left\lbrack0,1;1,0\right\rbrack`, r`\left|A\right|=`, 1, -2],
  ])('but %s have to be parted before %s is answered', async (linea, pide, antes, si) => {
    const hoja = await hojaCon(linea, pide);
    expect([hoja.lee().si, hoja.botones(0)]).toEqual([antes, ['Separarlos']]);
    hoja.pulsaBoton(0, 'Separarlos');
    await hoja.calma();
    expect(hoja.lee().si).toBeCloseTo(si, 10);
  });
});
