import { expect, test, vi } from 'vitest';
import { Document } from '../../../core/documento';
import { conMotor } from '../../../workers/sympy/motor.prueba';
import { alFinal } from '../hoja.prueba';
import { HojaViva, hojaCon } from '../notaciones/hoja-viva.prueba';
import type { MathRegion } from '../region';
import { vistaDe } from '../vista';
import { otrasSinDefinir } from './definir';
import { porSuLey } from './por-su-ley';

const r = String.raw;

conMotor('a press for all data leaves a law between them an equation', () => {
  test.each([
    [[r`R\coloneq4\,\Omega`, r`I=2\,A`, r`V=10\,V`, 'V=IR'], 'V=IR'],
    [[r`m\coloneq2\,kg`, r`F=10\,N`, r`a=4\,m/s^2`, 'F=ma'], 'F=ma'],
  ])('%j', async (lineas, ley) => {
    const hoja = await hojaCon(...lineas);
    hoja.pulsaBoton(1, 'Cambiar todas');
    await hoja.calma();
    const [despejada] = await hoja.pulsaTodos();
    expect(despejada!.latex).toBe(r`${ley}\to ${lineas[0]![0]}`);
  });
});

conMotor('data that only lack a press', () => {
  test.each([
    // all prices lose their sign together, and below them nobody is offered another CF
    [[r`p\coloneq12\euro`, r`CF\coloneq1500\euro`, r`CV\coloneq7\euro`, r`\frac{CF}{p-CV}=`], 0, 'Quitarlo', 300],
    // the grams of a sample are no part of g := 5 %
    [[r`g\coloneq5\%`, r`mr=2{,}1\,g`, r`mt=3\,g`, r`\frac{mr}{mt}=`], 1, 'Cambiar todas', 0.7],
    // the second exercise changes one datum, and asks for the same force again
    [['m=2kg', r`a=3\,m/s^2`, 'F=ma', 'F=', r`a=6\,m/s^2`, r`F=m\cdot a`, 'F='], 0, 'Cambiar todas', 12],
    [['R=5\\Omega', 'I=2A', 'V=IR', 'V=', 'I=3A', 'V=IR', 'V='], 0, 'Cambiar todas', 15],
    // all letters of the law have older values
    [[r`v\coloneq3\,m/s`, r`m\coloneq2\,kg`, 'p=mv', 'm=5kg', 'v=4m/s', 'p='], 2, 'Cambiar todas', 20],
    // until its datum below counts, a letter of the law is a unit
    [[r`\omega=\frac{2\pi}T`, r`T=2\,s`, r`\omega=`], 2, 'Cambiar todas', Math.PI],
    [[r`g=10\,m/s^2`, r`t=\sqrt{\frac{2h}g}`, r`h=45\,m`, 't='], 0, 'Cambiar todas', 3],
    // with π or e in a formula whose result somebody has written
    [['r=5', 'h=2', r`A=\pi\cdot r^2=78{,}54`, r`A\cdot h=`], 0, 'Cambiar todas', 50 * Math.PI],
    [['a=2', 'b=3', r`M=a\cdot e^b=40{,}17`, 'M='], 0, 'Cambiar todas', 2 * Math.exp(3)],
    // the older force was the answer of an exercise, and its answer asks for no press
    [['m=2kg', 'g=10m/s^2', r`F=m\cdot5m/s^2=`, 'F=mg', 'm=3kg', 'F='], 0, 'Cambiar todas', 30],
    // with a constant of physics in the law too
    [
      ['P=1atm', 'T=298K', r`c=\frac{P}{R\cdot T}`, 'c=', 'P=2atm', 'T=300K', r`c=\frac{P}{R\cdot T}`, 'c='],
      0,
      'Cambiar todas',
      202650 / (8.314462618 * 300),
    ],
    // a point before three digits parts thousands that end in 0, and others where decimals have a comma
    [[r`c=\frac{4.186J}{\left(g\cdot K\right)}`, 'm=250g', r`Q=m\cdot c\cdot30K`, 'Q='], 0, 'Cambiar todas', 31395],
    [[r`c=\frac{4.180J}{\left(kg\cdot K\right)}`, 'm=2kg', r`Q=m\cdot c\cdot20K`, 'Q='], 0, 'Cambiar todas', 167200],
    [[r`c=\frac{4.186J}{\left(kg\cdot K\right)}`, 'm=1{,}500kg', r`Q=mc\cdot20K`, 'Q='], 0, 'Cambiar todas', 125580],
    [['I=12.450', 'G=8.325', 'B=I-G', 'B='], 0, 'Cambiar todas', 4125],
    [[r`c=299.792km/s`, 't=8min', r`d=c\cdot t`, 'd='], 3, 'Cambiar todas', 299792458 * 480],
    [['G=8.325', 'I=12.450', 'B=I-G', 'B='], 0, 'Cambiar todas', 4125],
    [['P=25{,}000', 'k=1.075', r`T=P\cdot k`, 'T='], 0, 'Cambiar todas', 26.875],
    // a comma never does
    [['p=2{,}000', 'q=150', r`I=p\cdot q`, 'I='], 0, 'Cambiar todas', 300],
    [['m=1{,}500kg', 'g=9.8m/s^2', 'P=mg', 'P='], 0, 'Cambiar todas', 14.7],
    // whoever says so of one price says it of the others
    [[r`C\coloneq10{,}000`, r`D\coloneq2{,}350`, r`m\coloneq1{,}500kg`, 'C-D='], 0, 'Escribir 10000', 7650],
    [[r`m\coloneq1{,}500kg`, r`C\coloneq10{,}000`, 'm\\cdot C='], 1, 'Escribir 10000', 15000],
    [['12{,}500+3{,}750='], 0, 'Escribir todos sin coma', 16250],
    // a million too, whose commas have taken it to pieces
    [[r`2{,}500\cdot3=`, r`1,250,\frac{000}{2}=`], 0, 'Escribir 2500', 625000],
    // but not the values of a list
    [[r`2{,}500\cdot3=`, r`max\left(5,\frac{100}{4}\right)=`], 0, 'Escribir 2500', 25],
  ])('%j: line %i gives all of them their values by one press of [%s]', async (lineas, cual, boton, vale) => {
    const hoja = new HojaViva();
    for (const latex of lineas) hoja.escribe({ latex });
    await hoja.calma();
    expect(hoja.botones(-1).join()).not.toContain('Definir');
    hoja.pulsaBoton(cual, boton);
    await hoja.calma();
    expect(hoja.lee().si).toBeCloseTo(vale, 10);
  });
});

conMotor('«x =» below a system and a function that gets its value by a press', () => {
  const sistema = ['x+y=10', r`\begin{cases}x+y=10\\2x+y=16\end{cases}`];

  test('goes on asking for the x of f′(x) = 0, not for that of the system', async () => {
    const funcion = [r`f\left(x\right)=3x^2-42x+5`, r`f^{\prime}\left(x\right)=0`];
    const hoja = await hojaCon(...sistema, ...funcion, 'x=');
    hoja.pulsaBoton(3, 'Cambiar todas');
    await hoja.calma();
    expect(hoja.lee().si).toBe(7);
  });

  test('says that it has the older x, also where the letter of the function had a value', async () => {
    const area = [
      r`A\coloneq\left\lbrack1,2;3,4\right\rbrack`,
      r`A\left(x\right)=x\left(50-x\right)`,
      r`A^{\prime}\left(x\right)=0`,
    ];
    const hoja = await hojaCon(...sistema, ...area, 'x=');
    expect(hoja.lee().visto).toBe('6 Calculado con el valor de antes, x = 6');
    hoja.pulsaBoton(4, 'Cambiar todas');
    await hoja.calma();
    expect(hoja.lee().si).toBe(25);
  });
});

conMotor('a rule that is written again below other functions', () => {
  const de = (i: string, c: string): string[] => [r`I\left(x\right)${i}`, r`C\left(x\right)${c}`];
  const BENEFICIO = [r`B\left(x\right)=I\left(x\right)-C\left(x\right)`, r`B\left(40\right)=`];
  const MEDIO = [r`M\left(q\right)=\frac{C\left(q\right)}{q}`, r`M\left(10\right)=`];
  const IGUALES = r`I\left(x\right)=C\left(x\right)`;

  test.each([
    [[...de('=50x', '=20x+600'), ...BENEFICIO, ...de('=60x', '=20x+500'), ...BENEFICIO], 1100],
    [[r`C\left(q\right)=q^2+100`, ...MEDIO, r`C\left(q\right)=q^2+400`, ...MEDIO], 50],
    // where two curves cut is asked again, and gives I no other rule
    [[...de('=50x', '=20x+600'), IGUALES, r`C\left(x\right)=20x+300`, IGUALES, 'x='], 10],
  ])('%j: one press for all leads to %d', async (lineas, vale) => {
    const hoja = await hojaCon(...lineas);
    hoja.pulsaBoton(0, 'Cambiar todas');
    await hoja.calma();
    expect(hoja.lee().si).toBeCloseTo(vale, 10);
  });

  test('says that the function is the older one, until a press gives it the newer ones', async () => {
    const [regla, pide] = BENEFICIO as [string, string];
    const primera = [...de(r`\coloneq50x`, r`\coloneq20x+600`), regla.replace('=', r`\coloneq `)];
    const hoja = await hojaCon(...primera, regla, ...de(r`\coloneq60x`, r`\coloneq20x+500`), regla, pide);
    expect(hoja.botones(3)).toEqual([]);
    expect(hoja.lee(-2).dicho).toContain('«B» sigue siendo la de antes');
    expect(hoja.lee().visto).toContain('600 Calculado con B(x)');
    hoja.pulsaBoton(-1, 'Cambiar');
    await hoja.calma();
    expect(hoja.lee().visto).toBe('1100');
  });
});

conMotor('the same source with another resistor', () => {
  test('V = IR stays an equation where the next line asks for the I', async () => {
    const hoja = new HojaViva();
    for (const latex of ['R=5\\Omega', 'I=2A', 'V=IR', 'V=', 'R=20\\Omega', 'V=IR', 'I=']) hoja.escribe({ latex });
    await hoja.calma();
    hoja.pulsaBoton(0, 'Cambiar todas');
    await hoja.calma();
    expect(hoja.botones(5)).toContain('Resolver para I');
  });
});

test('beside the answer of «m = 2V =» no press for all data stands in sight', () => {
  vi.stubGlobal('requestAnimationFrame', () => 0);
  const doc = new Document();
  const [, m, , k] = [r`V\coloneq3`, 'm=2V=', 'M=5V=', 'k=4', 'n=6'].map(
    (latex, i) => doc.add({ type: 'math', x: 100, y: 50 * i, latex }) as unknown as MathRegion,
  );
  doc.recompute();
  expect(otrasSinDefinir(m!)).toEqual({ hayOtras: true, esPrimera: false });
  expect(otrasSinDefinir(k!)).toEqual({ hayOtras: true, esPrimera: true });
});

test.each(['c', 'e', 'g', 'p'])(
  'below the price %s := 3€ no constant and no unit counts in its place',
  async (nombre) => {
    const hoja = new HojaViva();
    for (const latex of [r`${nombre}\coloneq3\euro`, r`\frac{${nombre}}{4}=`]) hoja.escribe({ latex });
    await hoja.calma();
    expect([hoja.lee().si, hoja.botones(-1)]).toEqual([undefined, []]);
    hoja.pulsaBoton(0, 'Quitarlo');
    await hoja.calma();
    expect(hoja.lee().si).toBe(0.75);
  },
);

/** What the last of some lines offers, and what it comes to by the first press. */
async function trasPulsar(lineas: string[], botones: string[], vale: number): Promise<void> {
  const hoja = new HojaViva();
  for (const latex of lineas) hoja.escribe({ latex });
  await hoja.calma();
  expect(hoja.botones(-1)).toEqual(botones);
  hoja.pulsaBoton(-1, botones[0]!);
  await hoja.calma();
  expect(hoja.lee().si).toBeCloseTo(vale, 10);
}

conMotor('as long as a line asks which value is meant, no press stores one', () => {
  const RESISTENCIAS = [r`R_1\coloneq4\,\Omega`, r`R_2\coloneq6\,\Omega`];
  const LEY = r`R_p=\frac{R_1\cdot R_2}{R_1}+R_2`;
  test.each([
    [[...RESISTENCIAS, `${LEY}=`], ['Son 2,4 Ω'], 2.4],
    // with «=» alone the question is asked before, and its answer gives the value
    [[...RESISTENCIAS, LEY], ['Son 2,4 Ω'], 2.4],
    [[...RESISTENCIAS, r`R_p=\frac{R_1\cdot R_2}{R_1+R_2}`], ['Cambiar'], 2.4],
  ])('%j: %j', trasPulsar);

  const MITAD = [r`T=8d`, r`\lambda=\frac{\ln2}{T}=`];
  const ORBITA = [r`M=6\cdot10^{24}kg`, r`r=7\cdot10^6m`, r`v=\sqrt{\frac{GM}{r}}=`];
  const VIDA = Math.LN2 / (8 * 86400);
  test.each([
    // what would change nothing is not offered, and the older value is told all the same
    [[r`d\coloneq30cm`, r`T\coloneq2s`, ...MITAD], false, 'Calculado con T = 2 s', 'Son 8 d', VIDA],
    [[r`d\coloneq30cm`, ...MITAD], false, '«T» todavía no tiene valor', 'Son 8 d', VIDA],
    // the k of another exercise could change, and helps nobody here
    [['k=3', r`d\coloneq30cm`, ...MITAD], false, '«T» todavía no tiene valor', 'Son 8 d', VIDA],
    // the mass gets its value, and no radius is a mass
    [[r`m\coloneq50g`, r`r\coloneq20cm`, ...ORBITA], true, 'Calculado con r = 20 cm', 'Son 7000000 m', 7563.6],
    [[r`m\coloneq50g`, ...ORBITA], true, '«r» todavía no tiene valor', 'Son 7000000 m', 7563.6],
  ])('%j offers to change all: %j; «%s» until [%s] is pressed above', async (lineas, todas, dice, boton, vale) => {
    const hoja = new HojaViva();
    for (const latex of lineas) hoja.escribe({ latex });
    await hoja.calma();
    expect(hoja.botones(-1).includes('Cambiar todas')).toBe(todas);
    if (todas) hoja.pulsaBoton(-1, 'Cambiar todas');
    await hoja.calma();
    expect(hoja.lee().visto).toContain(dice);
    expect(hoja.botones(-1)).not.toContain('Cambiar todas');
    hoja.pulsaBoton(-2, boton);
    await hoja.calma();
    expect(hoja.lee().si! / vale).toBeCloseTo(1, 4);
  });
});

conMotor('a datum stays the length that it is beside «m = 5 kg»', () => {
  const DATOS = ['m=5kg', r`largo\coloneq3m`, r`ancho\coloneq2m`];
  test.each([
    [r`largo\cdot ancho=`, [], 6, []],
    // and where a press gives m its value
    [r`\frac{m}{largo\cdot ancho}=`, ['Cambiar todas'], 5 / 6, []],
  ])('%s', async (cuenta, botones, vale, quedan) => {
    const hoja = new HojaViva();
    for (const latex of [...DATOS, cuenta]) hoja.escribe({ latex });
    await hoja.calma();
    expect([hoja.botones(1), hoja.botones(2), hoja.botones(-1)]).toEqual([[], [], botones]);
    if (botones[0]) hoja.pulsaBoton(-1, botones[0]);
    await hoja.calma();
    expect(hoja.lee().si).toBeCloseTo(vale, 10);
    expect([hoja.botones(1), hoja.botones(2), hoja.botones(-1)]).toEqual([[], [], quedan]);
  });

  test.each([
    [[r`m\coloneq20\,kg`, r`N=m\cdot9{,}8\,m/s^2=`, r`F\coloneq200N`], 200],
    [[r`r\coloneq2\,m`, 'V=r^3=', r`V_{1}\coloneq12V`], 12],
  ])('so does %j below a letter of that name', async (lineas, vale) => {
    const hoja = await hojaCon(...lineas, 'k=4', '2k=');
    expect([hoja.lee(2).si, hoja.botones(2)]).toEqual([vale, []]);
    hoja.pulsaBoton(-1, 'Cambiar todas');
    await hoja.calma();
    expect([hoja.lee(2).si, hoja.botones(2)]).toEqual([vale, []]);
  });

  test.each([
    // a name that measures nothing, or as much the letter given
    [['N=200', r`aprobados\coloneq0{,}6N=`], 120],
    [[r`V=5\,L`, r`V_{2}\coloneq2V=`], 0.01],
    [['m=5', r`y\coloneq3m=`], 15],
    [[r`e=5\,cm`, r`V\coloneq e^{3}=`], 125e-6],
    [[r`e=100\,m`, r`v\coloneq\frac{e}{20\,s}=`], 5],
  ])('%j counts with the letter', async (lineas, vale) => {
    const hoja = await hojaCon(...lineas);
    hoja.pulsaBoton(-1, 'Cambiar todas');
    await hoja.calma();
    expect(hoja.lee().si).toBeCloseTo(vale, 10);
  });
});

conMotor('what was given below an equation with two answers counts before them', () => {
  const ECUACION = 'x^2-5x+6=0';
  const LISTA = r`x=\left\lbrack2,4,4,5,7,8\right\rbrack`;
  test.each([
    [[r`x\coloneq9`, ECUACION, LISTA, r`media\left(x\right)=`], ['Cambiar todas'], 5],
    [[ECUACION, LISTA, r`media\left(x\right)=`], ['Cambiar todas'], 5],
    // the answers themselves, written down
    [[ECUACION, 'x=2', 'x=3', '2x='], ['Con x = 2', 'Con x = 3'], 4],
  ])('%j: %j', trasPulsar);
});

test.each([
  // the wavelength of a light, below the frequency or the lens of another exercise
  [[r`f\coloneq5\,Hz`, 'x=', r`\lambda\coloneq500\,nm`], ['f']],
  [[r`f\coloneq20\,cm`, 'x=', r`\lambda\coloneq500\,nm`], ['f']],
  // a wave on a string
  [[r`\lambda\coloneq2\,m`, r`f\coloneq5\,Hz`], []],
])('below %j, c = λ·f may ask for %j', (arriba, letras) => {
  const vista = vistaDe(alFinal([...arriba, r`c=\lambda\cdot f`]), { eligiendoUnidad: false, hayMotor: true })!;
  expect((vista.letras ?? []).map((l) => l.boton)).toEqual(letras.map((l) => `Resolver para ${l}`));
});

test('«F =» right below its law is answered where it stands', () => {
  const e = alFinal([r`m\coloneq2\,kg`, r`F=m\cdot9`, 'F='], true);
  expect(porSuLey('F', e)).toEqual({ boton: 'Usar F = m·9', latex: r`F\coloneq m\cdot9=` });
});
