import { expect, test } from 'vitest';
import { preguntaDe } from '../../../math/algebra/sympy/formula/numero-escrito';
import { alFinal } from '../hoja.prueba';
import { notasDe, vistaDe } from '../vista';
import { comoDefinicion } from './como-definicion';
import { letraPedida, letraPorHallar } from './pregunta';

const r = String.raw;
const entorno = { eligiendoUnidad: false, hayMotor: true };

test.each<[hoja: string[], letra: string]>([
  [[r`P\coloneq20`, 'P=4l'], 'l'],
  [[r`P\coloneq50`, 'P=10m'], 'm'],
  [[r`A\coloneq20`, 'A=5h'], 'h'],
  [[r`S\coloneq180`, 'S=3A'], 'A'],
  [[r`edad\coloneq20`, 'edad=4m'], 'm'],
  [[r`P\coloneq20`, 'P=2a+10'], 'a'],
  [[r`P\coloneq20`, r`P=4\lambda`], 'lambda'],
  [[r`P_1\coloneq20`, 'P_1=4l_1'], 'l_1'],
  [[r`A\coloneq36\,cm^2`, 'A=l^2'], 'l'],
  [[r`f\coloneq50\,Hz`, r`f=\frac1T`], 'T'],
  [[r`y\coloneq5`, 'y=2m+1'], 'm'],
  [[r`C\coloneq1200`, r`C=1000\left(1+i\right)^2`], 'i'],
  [['20=4m'], 'm'],
  [['2B+3=7'], 'B'],
  [['2m-1<5'], 'm'],
  [['1<2m<5'], 'm'],
  [[r`20=4\Omega`], 'Omega'],
  [[r`m\coloneq7\,kg`, '20=4m'], 'm'],
  // behind the numbers stand units
  [[r`v\coloneq\frac{20\,m}{s}`, r`v=\frac{100\,m}{t}`], 't'],
  [[r`I\coloneq2\,A`, r`I=\frac{10\,C}{t}`], 't'],
  [[r`P\coloneq20\,m`, r`P=2h+6\,m`], 'h'],
  // no other letter is left
  [[r`P\coloneq20`, 'P=2E+10'], 'E'],
  [[r`P\coloneq20\,cm`, r`E\coloneq6\,J`, 'P=2E+10'], 'E'],
  [[r`a\coloneq5`, '2a=3E+1'], 'E'],
])('%j asks for %s, whatever unit is called so', (hoja, letra) => {
  const e = alFinal(hoja, true);
  expect(letraPorHallar(e)?.letra).toBe(letra);
  expect(vistaDe(e, entorno)).toMatchObject({ texto: '→ simbólico' });
});

test.each([
  r`E=\frac12CV^2`,
  r`E=\frac12kA^2`,
  r`E=\frac{mV^2}{2}`,
  r`E=\frac12\cdot C\cdot V^2`,
  'F=2mg',
  'P=mg',
  'F=kA',
  'Q=mL',
  'v=at',
  'V=Ah',
  r`s=\frac12at^2`,
  'A=6a^2',
  'h=5t^2',
])('%s with nothing above is a law, whatever units are called so', (ley) => {
  expect(vistaDe(alFinal([ley]), entorno)).toMatchObject({ texto: '→ simbólico' });
});

test.each([
  [r`E\coloneq20\,J`, r`E=\frac12CV^2`],
  [r`P\coloneq20\,N`, r`m\coloneq2\,kg`, 'P=mg'],
  // another line has answered it already
  [r`m\coloneq10\,kg`, r`a=\frac{20\,N}{m}=`, r`50\,N-12\,N=m\cdot a`],
])('the law in %j asks for what has no value, and changes nothing', (...hoja) => {
  expect(vistaDe(alFinal(hoja, true), entorno)).toMatchObject({ texto: '→ simbólico' });
});

test.each([
  'm=5mg',
  'Q=250mL',
  'P=5CV',
  'k=5N/m',
  r`\tau=5N\cdot m`,
  r`E=2W\cdot h`,
  'V=2m^3',
  'E=5eV',
  // no number is a way, nor a current
  'e=100m',
  'e=12V',
  'i=2A',
  r`P=5\,mg`,
  r`Q=\frac{4{,}18\,J}{g}\cdot300\,g`,
])('%s is a datum', (dato) => {
  expect(vistaDe(alFinal([dato]), entorno)?.texto).toContain('para dar valor');
});

test('F = m·a = 5 kg·2 m/s² is a datum below other values of m and a too', () => {
  const hoja = [r`m\coloneq2\,kg`, r`a\coloneq4`, r`F=m\cdot a=5\,kg\cdot2\,m/s^2`];
  expect(vistaDe(alFinal(hoja, true), entorno)?.texto).toContain('para dar valor a «F»');
});

test('P·V = n·R·T with all its letters is an equation, and Em = m·c has a name of its own', () => {
  const datos = [r`P\coloneq2\,Pa`, r`V\coloneq3\,m^3`, r`F\coloneq6\,N`, r`d\coloneq1\,m`];
  const asigna = (latex: string) => vistaDe(alFinal([...datos, latex], true), entorno)?.define ?? null;
  expect(['PV=Fd', r`Vd=F\cdot d`, 'PV=F'].map(asigna)).toEqual([null, 'Vd', 'PV']);
});

test.each([
  [[r`T\coloneq300\,K`, r`T=\degree C`], r`26{,}85\,\mathrm{^{\circ}C}`],
  [[r`m\coloneq5\,kg`, r`h\coloneq180\,cm`, 'h=m'], r`1{,}8\,\mathrm{m}`],
  [[r`k\coloneq2`, r`R\coloneq5000\,\Omega`, r`R=k\Omega`], r`5\,\mathrm{k\Omega}`],
  [[r`s\coloneq3\,m`, r`f\coloneq50\,Hz`, r`f=\frac1s`], r`50\,\mathrm{1/s}`],
  [[r`r\coloneq0{,}05`, r`r=\%`], r`5\,\%`],
  [[r`M\coloneq\frac{40\,g}{mol}`, r`c\coloneq\frac{0{,}1\,mol}{250\,mL}`, 'c=M'], r`0{,}4\,\mathrm{mol/L}`],
  // the label of an exercise is no number
  [[r`1.\;3+4=`], '7'],
  [[r`m\coloneq5\,kg`, r`a)\;m\cdot2\,m/s^2=`], r`10\,\mathrm{N}`],
  [[r`Datos:m\coloneq5\,kg`, r`m\cdot2\,m/s^2=`], r`10\,\mathrm{N}`],
  [[r`Total\coloneq17`, r`Total:\;12+5=`], '17'],
  [[r`largo\coloneq8`, r`ancho\coloneq2`, r`largo:\;ancho=`], '4'],
])('%j shows the value in those units', (hoja, respuesta) => {
  expect(vistaDe(alFinal(hoja, true), entorno)).toEqual({ latex: respuesta, titulo: expect.any(String) });
});

test.each([
  [[r`t\coloneq2\,s`, r`t=5\,s`], 'sigue valiendo 2 s', 't'],
  // its own unit is no letter there: V would be 0
  [[r`V\coloneq12\,V`, 'V=230V'], 'sigue valiendo 12 V', 'V'],
  [[r`m\coloneq3\,kg`, 'm=5m'], 'sigue valiendo 3 kg', 'm'],
  [[r`d\coloneq5`, 'd=20m'], 'sigue valiendo 5', 'd'],
  [[r`H\coloneq-890`, r`H=-92\,J`], 'sigue valiendo', 'H'],
  [[r`z_1\coloneq20`, r`z_2\coloneq60`, r`i=\frac{z_1}{z_2}`], 'para dar valor a «i»', 'i'],
  [[r`R\coloneq20`, r`R=4\Omega`], 'sigue valiendo 20', 'R'],
  // a rectangle below a quadratic, a reaction below a resistance, a perimeter below a price
  [[r`a\coloneq2`, 'a=12m'], 'sigue valiendo 2', 'a'],
  [[r`a\coloneq2`, r`a=12\,m`], 'sigue valiendo 2', 'a'],
  [[r`R\coloneq320\,\Omega`, 'R=600N'], 'sigue valiendo 320 Ω', 'R'],
  [[r`P\coloneq240`, r`P=12\,m`], 'sigue valiendo 240', 'P'],
  // a power of ten that may be the next value
  [[r`c\coloneq3`, 'c=3E+8'], 'sigue valiendo 3', 'c'],
  [[r`F\coloneq500\,N`, 'F=2E+3'], 'sigue valiendo 500 N', 'F'],
  [['c=3E+8m/s'], 'para dar valor a «c»', 'c'],
  [['c=1M'], 'para dar valor a «c»', 'c'],
  [[r`c\coloneq\frac{2mol}{L}`, 'c=0{,}5M'], 'sigue valiendo 2 mol/L', 'c'],
  [[r`M\coloneq\frac{40g}{mol}`, r`c\coloneq\frac{2mol}{L}`, 'c=0{,}5M'], 'sigue valiendo 2 mol/L', 'c'],
  [['c=3E+8'], 'para dar valor a «c»', 'c'],
  // a part of the speed of light
  [[r`v\coloneq5\,m/s`, r`v=0{,}8\cdot c`], 'sigue valiendo 5 m/s', 'v'],
  [['v=0{,}8c'], 'para dar valor a «v»', 'v'],
  // a complex value with its unit
  [[r`V=\left(3+4i\right)V`], 'para dar valor a «V»', 'V'],
  [[r`Z\coloneq5\,\Omega`, r`Z=\left(3-4i\right)\Omega`], 'sigue valiendo 5 Ω', 'Z'],
  [[r`\alpha\coloneq30\degree`, r`\alpha=45`], 'sigue valiendo 30°', 'alpha'],
  // a set is compared with no ampere
  [[r`A=\left\lbrace1,2,3\right\rbrace`], 'para dar valor a «A»', 'A'],
  [[r`V=\left\lbrace a,e,i,o,u\right\rbrace`], 'para dar valor a «V»', 'V'],
  // π is no product of p and i
  [[r`p\coloneq6`, r`i=\frac{20}{60}`, r`d\coloneq5\,cm`, r`A=\frac{\pi d^2}{4}`], 'para dar valor a «A»', 'A'],
  // as a definition it would fail as well
  [[r`a\coloneq-2\,m/s^2`, r`L\coloneq6\,m`, r`v=\sqrt{2\cdot a\cdot L}=`], 'Raíz de un número negativo', undefined],
  // in other units than it has nothing can be shown, and nothing is changed
  [[r`V\coloneq3\,m^3`, 'V=m^2'], 'No se puede convertir', undefined],
  [[r`m\coloneq2\,kg`, r`T\coloneq300\,K`, 'T=m'], 'No se puede convertir', undefined],
  [[r`V\coloneq3`, 'V=m^3'], 'No se puede convertir', undefined],
])('%j: %s', (hoja, dice, define) => {
  const vista = vistaDe(alFinal(hoja, true), entorno);
  expect(vista?.texto).toContain(dice);
  expect(vista?.define).toBe(define);
});

test('a function of the sheet gives no value to a law with its letter, but another name may be given to it', () => {
  const define = (latex: string) => vistaDe(alFinal([r`f\left(x\right)\coloneq2x+1`, latex], true), entorno)?.define;
  expect([r`T=\frac1f`, r`f=\frac1T`, 'g=f'].map(define)).toEqual([undefined, undefined, 'g']);
});

test.each([
  // below its data a law asks for a letter, and changes none of them
  [[r`h\coloneq5`, r`V\coloneq100`, r`r\coloneq2`, r`V=\pi r^2h`], 'h'],
  [[r`h\coloneq50\,m`, r`m\coloneq2\,kg`, r`E_p\coloneq196\,J`, r`E_p=m\cdot9{,}8\,m/s^2\cdot h`], 'h'],
  [[r`V\coloneq12\,V`, r`R\coloneq4\,\Omega`, r`I\coloneq2\,A`, r`V=I\cdot R`], 'V'],
])('%j asks for a letter, first of all for %s', (hoja, letra) => {
  const e = alFinal(hoja, true);
  expect([vistaDe(e, entorno)?.texto, letraPedida(e)]).toEqual(['→ simbólico', letra]);
});

test('a law whose name has another value above may ask for the oldest of its letters too', () => {
  const hoja = [r`t\coloneq2\,s`, r`v\coloneq5\,m/s`, r`V\coloneq3\,L`, r`d\coloneq20\,m`, r`v=\frac dt`];
  expect(vistaDe(alFinal(hoja, true), entorno)).toMatchObject({
    define: 'v',
    letras: [{ boton: 'Resolver para t', cambia: { latex: r`v=\frac dt\to t` } }],
  });
});

test('a new concentration asks for no M, the molar mass of the sheet', () => {
  const hoja = [r`M\coloneq\frac{40g}{mol}`, r`c\coloneq\frac{2mol}{L}`, 'c=0{,}5M'];
  expect(vistaDe(alFinal(hoja, true), entorno)?.letras).toBeUndefined();
});

test('what was taken for a letter or for a power of ten is the other in one press', () => {
  const lee = (...hoja: string[]) => alFinal(hoja, true);
  const valor = r`P\coloneq 2E+10`;
  expect(notasDe(lee(r`P\coloneq20`, 'P=2E+10'))).toMatchObject({ aLaVista: true, otra: { latex: valor } });
  const ecuacion = r`c=3\cdot E+8`;
  expect(vistaDe(lee(r`c\coloneq3`, 'c=3E+8'), entorno)?.letras?.[0]?.cambia).toEqual({ latex: ecuacion });
  expect(letraPorHallar(lee(r`c\coloneq3`, ecuacion))?.letra).toBe('E');
});

test('where its unit does not fit, a quantity counts with its number', () => {
  const contada = (...hoja: string[]) => {
    const { _st, doc, id } = alFinal(hoja, true);
    const { nombre, valor } = preguntaDe(_st, doc!.graph.scopeFor(id!))?.contada ?? {};
    return nombre && `${nombre} ${valor?.value()}`;
  };
  expect(contada(r`d\coloneq120\,km`, 'd=60t')).toBe('d 120');
  expect(contada(r`P\coloneq20\,cm`, 'P=2a+10')).toBe('P 20');
  expect(contada(r`P\coloneq20\,cm`, 'P=4l')).toBeUndefined();
  expect(contada(r`A\coloneq36\,cm^2`, 'A=l^2')).toBeUndefined();
  // also beside plain numbers, and where the letter is named
  const acido = [r`K_a\coloneq0{,}001`, r`c\coloneq0{,}1\,\frac{mol}{L}`];
  for (const flecha of ['', r`\to`, r`\to x`]) {
    expect(contada(...acido, r`\frac{x^2}{c-x}=K_a${flecha}`)).toMatch(/^c 0\.1/);
  }
  expect(contada(r`K_a\coloneq0{,}001\,\frac{mol}{L}`, acido[1]!, r`\frac{x^2}{c-x}=K_a\to`)).toBeUndefined();
  expect(contada(r`x\coloneq3\,m`, r`x^2-9=0\to factorizar`)).toBeUndefined();
});

test('a function written again with «=» is told, and what it answers until then', () => {
  const hoja = [r`f\left(x\right)\coloneq x^2`, r`f\left(x\right)=3x-2`];
  const nueva = r`f\left(x\right)\coloneq 3x-2`;
  expect(notasDe(alFinal(hoja, true))).toMatchObject({ aLaVista: true, otra: { boton: 'Cambiar', latex: nueva } });
  for (const pregunta of [r`f\left(4\right)=`, r`f\left(x\right)=0`, r`f^{\prime}\left(x\right)=`]) {
    const { avisos, otra } = notasDe(alFinal([...hoja, pregunta], true));
    expect(avisos[0]).toContain('Calculado con f(x) = x²');
    expect(otra).toMatchObject({ latex: nueva, en: 'f1' });
  }
  const griega = [r`f\left(\lambda\right)\coloneq\lambda^2`, r`f\left(\lambda\right)=2\lambda-1`, r`f\left(4\right)=`];
  expect(notasDe(alFinal(griega, true)).avisos[0]).toContain('Calculado con f(λ) = λ²');
  // an equation between functions, and the same rule again, change nothing
  for (const igual of [r`f\left(x\right)=x^2`, r`f\left(x\right)=9`])
    expect(notasDe(alFinal([hoja[0]!, igual], true)).avisos).toEqual([]);
});

test.each([
  [r`\alpha\coloneq30\degree`, r`\alpha=30`],
  [r`m\coloneq5\,kg`, r`m=5\,kg`],
])('what %s has already is no new value: %s', (...hoja) => {
  const vista = vistaDe(alFinal(hoja, true), entorno);
  expect(vista).toMatchObject({ clase: 'is-soft es-pista', texto: expect.stringMatching(/^«.» vale /) });
  expect(vista).not.toHaveProperty('define');
});

test.each([
  ['45', r`45\degree`],
  ['7{,}5', r`7{,}5\degree`],
  ['0{,}5', '0{,}5'],
  [r`\frac{\pi}{4}`, r`\frac{\pi}{4}`],
])('below an angle in degrees α = %s becomes one of %s', (valor, definido) => {
  const e = alFinal([r`\alpha\coloneq30\degree`, r`\alpha=${valor}`], true);
  expect(comoDefinicion(e.latex, e)).toBe(r`\alpha\coloneq ${definido}`);
});

test('functions with an index are set equal as f(x) = g(x) is', () => {
  const moviles = [r`x_{A}\left(t\right)\coloneq20t`, r`x_{B}\left(t\right)\coloneq1000-30t`];
  const e = alFinal([...moviles, r`x_{A}\left(t\right)=x_{B}\left(t\right)`]);
  expect(vistaDe(e, entorno)).toMatchObject({ texto: '→ simbólico' });
});
