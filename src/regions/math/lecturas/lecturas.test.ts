import { expect, test } from 'vitest';
import { Evaluator } from '../../../core/evaluador';
import { valueText } from '../../../core/evaluador/muestra';
import { alFinal, enHoja } from '../hoja.prueba';
import { notasDe, vistaDe } from '../vista';
import { leeFormula } from './lectura';
import { type Dudosa, type Fallo, type Fila, ILEGIBLES } from './lecturas';

const r = String.raw;

const casos = (filas: readonly Fila<never, unknown>[]): [string, readonly string[], string][] =>
  filas.flatMap((f) => f.ejemplos.map((e): [string, string[], string] => [e.join(' · '), e.slice(0, -1), e.at(-1)!]));

test.each(casos(ILEGIBLES))('%s', (_, [escrita], leida) => {
  const { sentencia, error } = leeFormula(escrita!, () => false);
  if (error !== null) expect(error).toContain(leida);
  else expect({ ...sentencia, nombre: undefined }).toEqual(leeFormula(leida, () => false).sentencia);
});

// from their tables: a row that was left out of the order fails with its examples
type Tablas<F> = Record<string, Record<string, Record<string, F>>>;
const filas = <F>(tablas: Tablas<F>): F[] => Object.values(tablas).flatMap(Object.values).flatMap(Object.values);
const FALLIDAS: Tablas<Fallo> = import.meta.glob(['./fallidas/*.ts', '!./fallidas/index.ts'], { eager: true });
const DUDOSAS: Tablas<Dudosa> = import.meta.glob(['./dudosas/*.ts', '!./dudosas/index.ts'], { eager: true });

test.each(casos(filas(FALLIDAS)))('%s', (_, hoja, dice) => {
  const { texto, titulo } = vistaDe(alFinal(hoja), { eligiendoUnidad: false, hayMotor: true })!;
  expect(`${texto} ${titulo}`).toContain(dice);
});

test.each([r`A=\frac12\cdot6\cdot4=12\,cm^2`, r`\frac{6\cdot4}{2}=12\,cm^2`])(
  '%s: one press gives the sum the unit of its answer',
  (latex) => {
    const { cambia } = vistaDe(alFinal([latex]), { eligiendoUnidad: false, hayMotor: true })!.cambia!;
    const { value } = alFinal([(cambia as { latex: string }).latex]).lastResult!;
    expect(valueText(value!)).toBe('12 cm²');
  },
);

test.each(casos(filas(DUDOSAS)))('%s', (_, hoja, dice) => {
  const e = alFinal(hoja);
  // beside an error some of them stand in the pill
  const { texto, titulo } = (e.lastResult?.error && vistaDe(e, { eligiendoUnidad: false, hayMotor: true })) || {};
  expect([texto, titulo, ...notasDe(e).avisos].join(' ')).toContain(dice);
});

test.each([
  [[r`n\coloneq1{,}5`, r`v=\frac cn=`, r`c\coloneq3\,m/s`], r`v=\frac {c_{luz}}n=`],
  [[r`n\coloneq1{,}5`, r`x=\frac cn=`, r`c\coloneq3`], undefined],
  [[r`x\coloneq\left\lbrack1;2;4\right\rbrack`, r`r=corr\left(x,x\right)=`], r`r=correl\left(x,x\right)=`],
])('the second line of %j offers %s', (hoja, latex) => {
  const { cambia } = vistaDe(enHoja(hoja, true)[1]!, { eligiendoUnidad: false, hayMotor: true })!;
  expect((cambia?.cambia as { latex: string } | undefined)?.latex).toBe(latex);
});

test('the number of a weight is a mass, and a triple has no unit of its own', () => {
  const otra = (...hoja: string[]) => notasDe(alFinal(hoja)).otra?.boton;
  expect(otra(String.raw`g\coloneq\frac{9{,}8m}{s^2}`, String.raw`P\coloneq70\cdot g=`)).toBe('Son 70 kg');
  expect(otra(String.raw`b\coloneq2m^3`, String.raw`V\coloneq3\cdot b=`)).toBeUndefined();
  expect(otra(String.raw`T\coloneq2s`, String.raw`F\coloneq\frac3T=`)).toBeUndefined();
});

test('the 1450 min⁻¹ of a motor are offered as turns, where they stand', () => {
  const { otra } = notasDe(alFinal([String.raw`n\coloneq1450\,min^{-1}`, 'n=rpm'], true));
  expect(otra).toMatchObject({ latex: String.raw`n\coloneq1450\,\mathrm{rpm}`, en: 'f0' });
});

test.each([
  [[r`n\coloneq5`, r`a_n=3\cdot2^{n-1}`, 'a_5='], r`a\left(n\right)\coloneq 3\cdot2^{n-1}`],
  [[r`a\left(n\right)\coloneq3n-2`, 'a_{n}=2n+1', 'a_5+a_7='], r`a\left(n\right)\coloneq 2n+1`],
  // what a press for all data has made of it
  [[r`a\left(n\right)\coloneq3n-2`, r`n\coloneq10`, r`a_n\coloneq2n+1`, 'a_5='], r`a\left(n\right)\coloneq 2n+1`],
  [[r`a_n=2n+1`, r`a\left(n\right)\coloneq3n-2`, 'a_5='], r`a\left(5\right)=`],
  [[r`n\coloneq2\,mol`, 'v_n=3n', 'v_1='], undefined],
  [
    [r`a\left(1\right)\coloneq3`, r`a\left(n\right)\coloneq a\left(n-1\right)+2`, r`a\left(5\right)=`],
    r`a\left(n\right)\coloneq\begin{cases}3&n=1\\a\left(n-1\right)+2&n>1\end{cases}`,
  ],
  [[r`a\left(n\right)\coloneq a\left(n-1\right)+2`, r`a\left(5\right)=`], undefined],
])('%j takes its terms from the newest rule: %s', (hoja, latex) => {
  const { cambia } = vistaDe(alFinal(hoja, true), { eligiendoUnidad: false, hayMotor: true })!;
  expect((cambia?.cambia as { latex: string } | undefined)?.latex).toBe(latex);
});

test('decimals that are written as such are not asked about', () => {
  const dicho = (latex: string) => notasDe(alFinal([latex])).avisos;
  expect(dicho(r`x\coloneq\left\lbrack1{,}72,1{,}65,1{,}80\right\rbrack`)).toEqual([]);
  expect(dicho(r`media\left(7{,}5,6{,}5\right)=`)).toEqual([]);
  // nor whole numbers
  expect(dicho(r`mediana\left(3,12,4,15,5,18\right)=`)).toEqual([]);
});

test.each([
  [r`t\coloneq\frac{\left(225\,km\right)}{\left(\frac{75\,km}{h}\right)}=`, r`h\coloneq12\,cm`],
  [r`m\coloneq2.500\,kg`, r`g\coloneq9.81\,m/s^2`],
  [r`m\coloneq1{,}500\,kg`, r`g\coloneq9{,}8\,m/s^2`],
  ['x\\coloneq1{,}500', 'y\\coloneq1{,}512'],
  [r`m=1{,}25E3\,kg`, 't=2'],
])('%s above %s is in no doubt', (...hoja) => expect(notasDe(enHoja(hoja, true)[0]!).avisos).toEqual([]));

test.each<[boolean, ...string[]]>([
  [true, r`\frac{12{,}000}{4}=`],
  [true, r`C\coloneq10{,}000`],
  [false, r`m\coloneq1{,}500\,kg`],
  [false, r`v\coloneq\frac{1{,}200\,m}{s}`],
  [true, r`m\coloneq1{,}500\,kg`, r`g\coloneq9.8\,m/s^2`],
])('that a comma may part thousands is in sight (%s) in %s', (aLaVista, ...hoja) => {
  const notas = notasDe(enHoja(hoja, true)[0]!);
  expect([notas.avisos.length, notas.aLaVista]).toEqual([1, aLaVista]);
});

test('«C := 2L» is a datum in litres unless the sheet has an L further down', () => {
  const enDuda = (...hoja: string[]) => notasDe(enHoja(hoja)[0]!).aLaVista;
  expect(enDuda(r`C\coloneq2L`)).toBe(false);
  expect(enDuda(r`P\coloneq4L`, r`L\coloneq5\,cm`)).toBe(true);
});

test('who asks for a name reads what its definition is in doubt about, with the press that mends that', () => {
  const datos = [
    r`Q\coloneq40\,kJ`,
    r`c\coloneq4180\,J/\left(kg\cdot K\right)`,
    r`m\coloneq\frac{Q}{c\cdot4\degree C}`,
  ];
  expect(notasDe(alFinal([...datos, 'm=g'], true))).toMatchObject({
    avisos: [expect.stringContaining('«4 °C» se tomó como temperatura absoluta')],
    aLaVista: true,
    otra: { latex: r`m\coloneq\frac{Q}{c\cdot4\,\mathrm{Δ°C}}`, en: 'f2' },
  });
  expect(notasDe(alFinal([...datos, 'Q='], true)).avisos).toEqual([]);
  // nor is it told again where only a unit is in question
  const lado = [r`a\coloneq3\,cm`, r`S\coloneq2a`];
  expect([lado, [...lado, 'S=']].map((hoja) => notasDe(alFinal(hoja, true)).avisos.length)).toEqual([1, 0]);
});

test('temperatures that cannot be added lack no value', () => {
  const suma = alFinal([r`T_1\coloneq20\degree C`, r`T_2\coloneq80\degree C`, r`\frac{T_1+T_2}{2}=`]);
  expect(vistaDe(suma, { eligiendoUnidad: false, hayMotor: true })).toMatchObject({
    texto: 'No se pueden sumar dos temperaturas absolutas (20 °C + 80 °C)',
    error: true,
  });
});

test('how many live in each km² lacks no unit', () => {
  const hoja = ['N\\coloneq45000', r`S\coloneq250\,km^2`];
  expect(notasDe(alFinal([...hoja, r`\frac NS=`])).avisos).toEqual([]);
  expect(notasDe(alFinal([...hoja, r`P=\frac NS=`])).avisos).toHaveLength(1);
});

test('the half of a square lacks no unit', () => {
  const datos = [r`k\coloneq\frac{3\,N}{m}`, r`x\coloneq4\,m`];
  expect(notasDe(alFinal([...datos, r`y\coloneq k\cdot\frac{x^2}{2}`])).avisos).toEqual([]);
});

test('the unit of a denominator stands below the stroke', () => {
  const { otra } = notasDe(alFinal([String.raw`Q\coloneq5C`, String.raw`I=\frac Q2=`]));
  expect(otra?.latex).toBe(String.raw`I=\frac Q{2\,\mathrm{s}}=`);
});

test('an equality of measures has no letter to look for', () => {
  const datos = [String.raw`m\coloneq0{,}2\,kg`, String.raw`s\coloneq2\,m`];
  for (const arriba of [datos, datos.slice(0, 1)]) {
    const e = alFinal([...arriba, String.raw`72\,km/h=20\,m/s`]);
    expect(e.lastResult?.display?.texto).toBe('verdadero');
    expect(notasDe(e)).toMatchObject({ aLaVista: false, otra: null });
  }
});

const TRIANGULO = [String.raw`b\coloneq5`, String.raw`h\coloneq3`];
const GAS = [String.raw`n\coloneq2mol`, String.raw`T\coloneq27\degree C`, String.raw`V\coloneq5L`];

test.each<[hoja: string[], formula: string, quedan: boolean]>([
  [TRIANGULO, String.raw`A\coloneq\frac{1}{2bh}=`, true],
  [[], String.raw`h\cdot c=`, true],
  [[], String.raw`\max\left(9,0,5\right)=`, false],
  [[String.raw`m\coloneq5kg`], String.raw`h\coloneq2\,m`, false],
  [[String.raw`t\coloneq5s`], String.raw`m\coloneq1{,}2\,t`, true],
  [[String.raw`t\coloneq5s`], String.raw`3\,t=`, false],
  [[String.raw`u\coloneq3`], String.raw`6\cdot10^{24}\,u`, true],
  [[], String.raw`\int_0^2t^2\,dt=`, false],
  [[String.raw`n\coloneq25`], String.raw`E\coloneq1{,}96\cdot\frac{2}{\sqrt{n}}`, false],
  [GAS, String.raw`\frac{n\cdot\frac{8{,}314\,J}{\left(mol\cdot K\right)}\cdot T}{V}=`, false],
])('%s · %s: words about how it was read stay in sight where they matter', (hoja, formula, quedan) => {
  expect(notasDe(alFinal([...hoja, formula])).aLaVista).toBe(quedan);
});

test('of several notices the one that changes the answer comes first', () => {
  const calor = String.raw`2\,kg\cdot\frac{4180\,J}{\left(kg\cdot K\right)}\cdot30\degree C=`;
  const { avisos, otra } = notasDe(alFinal([String.raw`K\coloneq2`, calor]));
  expect(avisos[0]).toContain('temperatura absoluta');
  expect(otra?.boton).toBe('Es una diferencia');
});

test.each([
  [String.raw`\lambda\coloneq500\,nm`, String.raw`f=\frac{c}{\lambda}=`, String.raw`f=\frac{c_{luz}}{\lambda}=`],
  [String.raw`m\coloneq2\,g`, 'E=mc^2=J', String.raw`E=m\cdot c_{luz}^2=J`],
  // a heat may be meant
  [String.raw`m\coloneq2\,kg`, String.raw`Q=m\cdot c\cdot5\,K=`, undefined],
])('%s · %s above a value of c: one press takes the constant', (dato, latex, otra) => {
  const e = alFinal([dato, String.raw`c\coloneq4180\,\frac{J}{kg\cdot K}`, latex]);
  const { graph } = e.doc!;
  graph.move(e.id!, 25, 0);
  graph.recompute();
  const vista = vistaDe(
    { ...e, lastResult: Evaluator.runStatement(e._st, graph.scopeFor(e.id!)) },
    { eligiendoUnidad: false, hayMotor: true },
  );
  expect(`${vista?.texto} ${vista?.titulo}`).toContain('«c» está definido más abajo');
  expect(vista?.cambia?.cambia).toEqual(otra && { latex: otra });
});

test.each([
  [String.raw`m\coloneq5\,kg`, []],
  [String.raw`10\,N\cdot\cos\left(30\degree\right)=`, []],
  [String.raw`m\coloneq270\,g`, ['«g» se leyó como el gramo, no como tu variable.']],
  [String.raw`\rho\coloneq\frac{2{,}7\,g}{cm^3}`, ['«g» se leyó como el gramo, no como tu variable.']],
  // nobody takes these for a letter: one tells itself by its minutes, the other is upright
  [String.raw`t\coloneq2\,h\,30\,min`, []],
  [String.raw`m\coloneq270\,\mathrm{g}`, []],
])('%s below plain numbers g and h: no button spoils a measure, and no unit is missing', (latex, avisos) => {
  const hoja = [String.raw`g\coloneq9{,}8`, String.raw`h\coloneq20`, latex];
  expect(notasDe(alFinal(hoja, true))).toEqual({ avisos, aLaVista: false, otra: null });
});

test.each([
  // 2 mol/L + 3 = 7 asks for nothing
  [['2M+3=7']],
  [['20=4M']],
  // a number P is no vector
  [[String.raw`P\coloneq20`, 'P=4j']],
])('%j: no button leads away from the answer', (hoja) => {
  expect(notasDe(alFinal(hoja, true)).otra).toBeNull();
});

test('the «x» between two blanks may be the sign before a letter too', () => {
  const hoja = [String.raw`x\coloneq2`, String.raw`a\coloneq7`, '3xa='];
  expect(notasDe({ ...alFinal(hoja), conAspa: true }).otra).toMatchObject({
    boton: 'Es 3·a',
    latex: String.raw`3\cdot a=`,
  });
  expect(notasDe(alFinal(hoja)).otra).toBeNull();
});

test.each([r`y\left(2\right)=`, r`y^{\prime}=`])('%s below y = x³ − 3x: one press makes it a function', (latex) => {
  const e = alFinal(['y=x^3-3x', latex], true);
  const { cambia } = vistaDe(e, { eligiendoUnidad: false, hayMotor: true })!;
  expect(cambia?.cambia ?? notasDe(e).otra).toMatchObject({ latex: r`y\left(x\right)\coloneq x^3-3x`, en: 'f0' });
});
