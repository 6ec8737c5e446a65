import { expect, test } from 'vitest';
import '../../../../math/formulas/latex';
import { Evaluator } from '../../../../core/evaluador';
import { Fn, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { alFinal } from '../../hoja.prueba';
import { notasDe } from '../../vista';
import { leeFormula } from '../lectura';

/** A sheet on which nearly every letter of a unit has a value. */
const LLENA =
  String.raw`m\coloneq5\,kg s\coloneq3\,\mathrm{m} g\coloneq9.8\,\mathrm{m/s^2} K\coloneq2 L\coloneq4\,\mathrm{m}
  C\coloneq10 A\coloneq2\,\mathrm{m^2} N\coloneq6 h\coloneq20\,\mathrm{m} V\coloneq3\,\mathrm{L} T\coloneq300\,\mathrm{K}
  d\coloneq8\,\mathrm{m} J\coloneq1.5 F\coloneq12\,\mathrm{N} W\coloneq40\,\mathrm{J} H\coloneq2\,\mathrm{m} e\coloneq7
  t\coloneq3\,\mathrm{s} v\coloneq4\,\mathrm{m/s} I\coloneq2\,\mathrm{A} f\coloneq50\,\mathrm{Hz}`.split(/\s+/);

function hoja(lineas: readonly string[]): (latex: string) => Valor | undefined {
  const valores = new Map<string, Valor>();
  const calcula = (latex: string) => {
    const { sentencia, error } = leeFormula(latex, (n) => valores.get(n) instanceof Fn);
    expect(error, latex).toBeNull();
    return Evaluator.runStatement(sentencia, valores, {});
  };
  for (const linea of lineas) {
    const { writes, value, error } = calcula(linea);
    expect(error, linea).toBeNull();
    valores.set(String(writes), value!);
  }
  return (latex) => calcula(latex).value;
}

const r = String.raw;

const llena = hoja(LLENA);
const vacia = hoja([]);

/** The value and its dimension in m, kg, s, A, K and mol. */
const medida = (v: Valor | undefined): number[] => (isQuantity(v) ? [v.si, ...v.dim.slice(0, 6)] : []);

const NUMEROS: [latex: string, valor: number][] = [
  ['2{,}5', 2.5],
  [r`2{,}5\cdot10^3`, 2500],
  ['10^{-7}', 1e-7],
  [r`\frac12`, 0.5],
  [r`\left(3+2\right)`, 5],
];

/** As the field writes them behind a number, in SI units, and what they measure. */
const UNIDADES: [latex: string, factor: number, ...dim: number[]][] = [
  ['m', 1, 1, 0, 0, 0, 0, 0],
  ['s^{-1}', 1, 0, 0, -1, 0, 0, 0],
  ['h', 3600, 0, 0, 1, 0, 0, 0],
  ['mL', 1e-6, 3, 0, 0, 0, 0, 0],
  [r`\frac{J}{g}`, 1000, 2, 0, -2, 0, 0, 0],
  [r`\frac{m3}{h}`, 1 / 3600, 3, 0, -1, 0, 0, 0],
  [r`\frac{J}{\left(mol\cdot K\right)}`, 1, 2, 1, -2, 0, -1, -1],
  [r`\frac{W}{m^2K}`, 1, 0, 1, -3, 0, -1, 0],
  [r`L\cdot\frac{atm}{\left(K\cdot mol\right)}`, 101.325, 2, 1, -2, 0, -1, -1],
  [r`K\cdot\frac{kg}{mol}`, 1, 0, 1, 0, 0, 1, -1],
  [r`N\cdot m`, 1, 2, 1, -2, 0, 0, 0],
  [r`N\,\frac{m2}{C2}`, 1, 3, 1, -4, -2, 0, 0],
  [r`T\cdot\frac{m}{A}`, 1, 1, 1, -2, -2, 0, 0],
  [r`\Omega\cdot m`, 1, 3, 1, -3, -2, 0, 0],
  [r`m\cdot s^{-2}`, 1, 1, 0, -2, 0, 0, 0],
  [r`\frac{W}{\left(m^3\cdot K^2\right)}`, 1, -1, 1, -3, 0, -2, 0],
  [r`\frac{Nm^2}{C^2}`, 1, 3, 1, -4, -2, 0, 0],
  [r`mA\cdot h`, 3.6, 0, 0, 1, 1, 0, 0],
  [r`\mu C`, 1e-6, 0, 0, 1, 1, 0, 0],
  [r`k\Omega`, 1000, 2, 1, -3, -2, 0, 0],
  ['eV', 1.602176634e-19, 2, 1, -2, 0, 0, 0],
];

test.each(UNIDADES)('a number, a blank and %s are a measure on any sheet', (unidad, factor, ...dim) => {
  for (const [numero, valor] of NUMEROS)
    for (const calcula of [vacia, llena]) {
      const [leido, ...suya] = medida(calcula(r`q\coloneq${numero}\,${unidad}`));
      expect(leido! / (valor * factor), numero).toBeCloseTo(1, 9);
      expect(suya, numero).toEqual(dim);
    }
});

test.each([
  // products of names, on both sides of a stroke
  [r`2\,g\,h`, 392],
  [r`2\,m\cdot g`, 98],
  [r`\frac12\,m\,v^2`, 40],
  [r`\frac12\,m\cdot g\cdot h`, 490],
  [r`\frac{v^2}{2\,g}`, 16 / 19.6],
  [r`\sqrt{\frac{2\,h}{g}}`, Math.sqrt(40 / 9.8)],
  [r`6\,t^2`, 54],
  // a measure, and the sheet's letters behind it
  [r`\frac{100\,m}{t}`, 100 / 3],
  [r`12\,V\cdot I`, 24],
  [r`5\,kg\cdot g`, 49],
  [r`F\cdot2\,m`, 24],
  [r`9{,}8\,\frac{m}{s^2}\cdot m`, 49],
  [r`m\cdot\frac{9{,}8\,m}{s^2}\cdot h`, 980],
  [r`\frac{200\,N}{m}\cdot s`, 600],
  [r`5\,mol\cdot\frac{8{,}314\,J}{\left(mol\cdot K\right)}\cdot\frac{300\,K}{V}`, 4157000],
  // each number has its own
  [r`200\,N\cdot3\,m\cdot\cos60\degree`, 300],
  [r`\frac{\frac{340\,m}{s}}{170\,Hz}`, 2],
  [r`5\,m\,20\,cm`, 5.2],
  // a weight over the gravity
  [r`\frac{600\,N}{g}`, 600 / 9.8],
  [r`\sqrt{2\cdot\frac{20\,m}{g}}`, Math.sqrt(40 / 9.8)],
  // behind a dot, glued to the number, and alone in a question: the sheet's
  [r`9{,}8\cdot\frac{m}{s^2}`, (9.8 * 5) / 9],
  ['2m', 10],
  [r`3mg\cdot\cos60\degree`, 73.5],
  [r`2\pi ft`, 300 * Math.PI],
  [r`3mL`, 3e-6],
  [r`500\,mg`, 0.0005],
  [r`2\,N=`, 12],
  // what measures something, where the other reading doesn't
  [r`\frac{5m^3}{h}`, 5 / 3600],
  [r`\frac{5J}{g}`, 5000],
  [r`\frac{60kJ}{m}`, 12000],
  [r`4\,m^2=`, 4],
  [r`7\,s^{-1}=`, 7],
  [r`80\,kg\cdot g\cdot3\,m=`, 2352],
  [r`\sqrt{\frac{2\cdot10\,m}{\left(\frac{9{,}8\,m}{s^2}\right)}}`, Math.sqrt(20 / 9.8)],
  [r`2\,h\,15\,min\,20\,s=`, 8120],
  // where all the others are data
  [r`\frac{12V}{4\Omega}`, 3],
  [r`2m\cdot3g`, 294],
  // with π in the number
  [r`\frac{4\pi\,rad}{s}`, 4 * Math.PI],
  [r`4\pi\,\frac{rad}{s}`, 4 * Math.PI],
  [r`4\cdot\frac{\pi rad}{s}`, 4 * Math.PI],
  [r`25\pi\,m^2`, 25 * Math.PI],
  [r`\frac{2\pi\,L}{t}`, (8 * Math.PI) / 3],
  [r`\pi\,d\cdot h`, 160 * Math.PI],
])('%s below values of all its letters', (latex, valor) => {
  expect(medida(llena(latex))[0]).toBeCloseTo(valor, 6);
});

test.each([
  [r`\sqrt{\frac{2eV}{m}}=`, Math.sqrt((2 * 1.6 * 200) / 9)],
  [r`13{,}6eV=`, 13.6 * 1.602176634e-19],
  [r`\frac12eV^2=`, 32000],
  [r`½kA^2=`, 0.4],
  [r`5kA=`, 5000],
])('%s is a law or a measure', (latex, valor) => {
  const datos = [r`e\coloneq1{,}6\,C`, r`V\coloneq200\,V`, r`m\coloneq9\,kg`];
  const calcula = hoja([...datos, r`k\coloneq80\,\frac{N}{m}`, r`A\coloneq0{,}1\,m`]);
  expect(medida(calcula(latex))[0]! / valor).toBeCloseTo(1, 6);
});

test('a letter that a function binds is no unit', () => {
  const calcula = hoja([r`m\coloneq5\,kg`, r`f\left(t\right)\coloneq20\,t`, r`g\left(m\right)\coloneq3\,m`]);
  expect(medida(calcula(r`f\left(2\right)+g\left(4\right)`))[0]).toBe(52);
});

test.each([
  [r`k\coloneq2\cdot5\,\frac{J}{A^2}`, 4000],
  [r`b\coloneq24\,\frac{m^2}{h}`, 8],
  [r`v\coloneq72\,\frac{km}{h}`, 20],
  [r`c\coloneq24\,\frac{m^2}{h}`, 24 / 3600],
  [r`\rho\coloneq5\Omega\cdot m`, 5],
  [r`\eta\coloneq5Pa\cdot s`, 5],
])('%s measures what its name says, where books have no such unit', (latex, valor) => {
  const calcula = hoja([r`A\coloneq5\,cm`, r`h\coloneq3\,m`, r`m\coloneq2\,kg`, r`s\coloneq4\,m`]);
  expect(medida(calcula(latex))[0]! / valor).toBeCloseTo(1, 9);
});

test.each<[hoja: string[], boton: string | null | undefined, latex?: string]>([
  // twelve tonnes below a time, and days below a distance
  [[r`t\coloneq5\,s`, r`carga\coloneq12\,t`], 'Son 12 t', r`carga\coloneq12\,\mathrm{t}`],
  [[r`t\coloneq5`, r`carga\coloneq12\,t`], 'Son 12 t'],
  [[r`t\coloneq5\,s`, r`carga\coloneq12t`], 'Son 12 t'],
  [[r`t\coloneq5\,s`, r`P\coloneq20\,t`], 'Son 20 t'],
  [[r`t\coloneq5\,s`, r`x\coloneq20\,t`], 'Son 20 m/s'],
  // words, and nothing to press
  [[r`d\coloneq4\,m`, r`V\coloneq12\,d`], undefined],
  [[r`d\coloneq8\,m`, r`total\coloneq3\,d+15\,d`], 'Son 18 d', r`total\coloneq3\,\mathrm{d}+15\,\mathrm{d}`],
  [[r`d\coloneq8\,m`, r`30\,d+15\,d=`], 'Son 45 d'],
  [[r`t\coloneq5\,s`, r`cargas\coloneq\left\lbrack3\,t;12\,t\right\rbrack`], 'Es la unidad'],
  [[r`t\coloneq5\,s`, r`densidad\coloneq2{,}4\,\frac{t}{m^3}`], 'Son 2,4 t/m³'],
  // algebra, a perimeter, a ratio
  [[r`t\coloneq5`, r`y\coloneq3t+2t`], null],
  [[r`t\coloneq5`, r`doble\coloneq2\,t`], null],
  [[r`d\coloneq3\,cm`, r`P\coloneq4\,d`], null],
  [[r`d\coloneq3\,cm`, r`perímetro\coloneq4\,d`], null],
  [[r`t\coloneq5\,s`, r`tiempo\coloneq3\,t`], null],
  [[r`t\coloneq5\,s`, r`masa\coloneq3t`], 'Son 3 t'],
  [[r`t\coloneq5\,s`, r`\frac{30\,t}{15\,t}=`], null],
  // metres, below a plain number m
  [[r`m\coloneq5`, r`largo\coloneq12\,m`], null],
  [[r`h\coloneq3`, r`gasto\coloneq12\,kW\cdot h`], null],
  [[r`m\coloneq5`, r`3\,N\cdot m+15\,N\cdot m=`], null],
  [[r`m\coloneq5\,kg`, r`\left\lbrack3;12\right\rbrack\,\frac{m}{s}=`], null],
])('%j: in sight stands the press %s', (hoja, boton, latex) => {
  const { aLaVista, otra } = notasDe(alFinal(hoja));
  expect(aLaVista ? otra?.boton : null).toBe(boton);
  if (latex) expect(otra?.latex).toBe(latex);
});
