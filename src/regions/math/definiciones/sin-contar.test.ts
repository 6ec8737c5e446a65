import { expect, test } from 'vitest';
import { valueText } from '../../../core/evaluador/muestra';
import { alFinal } from '../hoja.prueba';
import { comoSeQuiso } from '../lecturas/probable';
import { notasDe, vistaDe } from '../vista';
import { comoDefinicion } from './como-definicion';

const r = String.raw;

const vista = (hoja: readonly string[]) => vistaDe(alFinal(hoja, true), { eligiendoUnidad: false, hayMotor: true });

test.each([
  [['d=5m', 't=2s', r`v=\frac{d}{t}=`], '«d» y «t» todavía no tienen valor'],
  [['r=5cm', r`A=\pi r^2=`], '«r» todavía no tiene valor'],
  [['a=3', 'b=4', r`c=\sqrt{a^2+b^2}`, 'c='], '«c» todavía no tiene valor'],
  [[r`pOH=-\log\left(0{,}01\right)`, 'pH=14-pOH'], '«pOH» todavía no tiene valor'],
  [['m=2kg', 'v=3m/s', r`E_{c}=\frac12mv^2=`], '«m» y «v» todavía no tienen valor'],
  [['m=2kg', r`F\coloneq m\cdot3`], '«m» todavía no tiene valor'],
  [['f=10cm', 'p=15cm', r`\frac1f=\frac1p+\frac1q`], '«f» y «p» todavía no tienen valor'],
  [['P=2atm', 'V=10L', 'T=300K', r`P\cdot V=n\cdot R\cdot T`], '«P», «V» y «T» todavía no tienen valor'],
  [['F=12N', 'x=3cm', 'F=kx'], '«F» y «x» todavía no tienen valor'],
  [[r`V\coloneq5L`, r`d\coloneq\frac{2kg}{L}`, 'm=dV', 'm=kg'], '«m» todavía no tiene valor'],
  [['t=2s', 'd=9m', r`v=\frac dt=`, r`v=\frac{km}{h}`], '«v» todavía no tiene valor'],
  [['m=4', 'F=2m=', 'W=3F='], '«F» todavía no tiene valor'],
  [['m=12g', r`\frac{m}{\left(m+88\,g\right)}=\%`], '«m» todavía no tiene valor'],
  [['T=300K', r`T=\degree C`], '«T» todavía no tiene valor'],
  // nobody counts in grams by the metre
  [[r`m=56\,g=`, r`N=\frac{2\,g}{m}=`], '«m» todavía no tiene valor'],
  [[r`L\coloneq50m`, 'V=24m^3', 'V=L'], '«V» todavía no tiene valor'],
  [[r`f\left(x\right)=x^2-4`, r`f\left(x\right)=0`], '«f» todavía no tiene valor'],
  [[r`f\left(x\right)=x^2-4`, r`f\left(2\right)=0\to `], '«f» todavía no tiene valor'],
  [[r`f\left(x\right)=x^2-4`, r`f\left(x\right)>0`], '«f» todavía no tiene valor'],
  [['a=1', 'b=-5', 'c=6', r`ax^2+bx+c=0\to `], '«a», «b» y «c» todavía no tienen valor'],
  [
    [r`f\left(x\right)=x^2-4`, r`g\left(x\right)=2x`, r`f\left(x\right)=g\left(x\right)`],
    '«f» y «g» todavía no tienen valor',
  ],
  [[r`f\left(x\right)=x^2-4`, r`f^{\prime}\left(x\right)=`], '«f» todavía no tiene valor'],
  [[r`f\left(x\right)=x^2-4`, r`\int f\left(x\right)dx=`], '«f» todavía no tiene valor'],
  [['a_{n}=3n-1', 'a_{10}='], '«a» todavía no tiene valor'],
  [[r`a_1\coloneq2`, 'a_{n}=3n-1', 'S_{10}=5(a_1+a_{10})='], '«a» todavía no tiene valor'],
  [
    [r`P\left(x\right)=x^2-4`, r`Q\left(x\right)=x-2`, r`P\left(x\right)\cdot Q\left(x\right)=`],
    '«P» y «Q» todavía no tienen valor',
  ],
  // an equation of a system
  [['S=240', 'x+y=S'], '«S» todavía no tiene valor'],
  // the letter that is asked for has the value of another exercise
  [[r`x\coloneq3`, 'K_{c}=0{,}25', r`K_{c}=\frac{x^2}{2-x}`], '«K_c» todavía no tiene valor'],
  [[r`x\coloneq2`, 'A=600', r`x\cdot\left(x+10\right)=A`], '«A» todavía no tiene valor'],
  [[r`h\coloneq5`, 'V=100', 'r=2', r`V=\pi r^2h`], '«V» y «r» todavía no tienen valor'],
  // two hours by the gram are nothing where a height is given
  [['h=45\\,m', r`g=\frac{9{,}8\,m}{s^2}`, r`t=\sqrt{\frac{2h}{g}}`], '«g» todavía no tiene valor'],
  // with them a unit is still missing
  [
    ['E_0=1{,}10V', 'n=2', 'Q=0{,}01', r`E=E_0-\frac{0{,}0592}{n}\cdot\log\left(Q\right)=`],
    '«E_0», «n» y «Q» todavía no tienen valor',
  ],
  // the t of another exercise is not offered
  [['t=2\\,s', 'v=30\\,m/s', 'e=60\\,km', r`v=\frac et`, 't='], '«t» todavía no tiene valor'],
  [['M=0{,}1M', r`V=2\,L`, r`n=M\cdot V=`], '«M» y «V» todavía no tienen valor'],
  [['Ka=0{,}001', 'c=0{,}1M', r`pH=-\log\left(\sqrt{Ka\cdot c}\right)=`], '«Ka» y «c» todavía no tienen valor'],
  [[r`C=2400\euro`, 'k=3', 'M=Ck='], '«C» y «k» todavía no tienen valor'],
  [[r`M=\left\lbrack m,1;4,m\right\rbrack`, r`\left|M\right|=0`], '«M» todavía no tiene valor'],
  [[r`M=\left\lbrack k,1;4,k\right\rbrack`, r`\left|M\right|=0`], '«M» todavía no tiene valor'],
  [[r`u=\left(1,a,2\right)`, r`v=\left(2,-1,a\right)`, r`u\cdot v=0`], '«u» y «v» todavía no tienen valor'],
  [[r`f\coloneq3`, r`f\left(x\right)=x^2`, r`f\left(2\right)=`], '«f» todavía no tiene valor'],
])('%j asks for the values that «=» has not given', (hoja, dice) => {
  expect(vista(hoja)).toMatchObject({ texto: dice, cambia: { cambia: 'todas' } });
});

test.each([
  [[r`b\coloneq5`, 'b=4', 'b^2='], '25', 'b = 5'],
  [[r`b\coloneq5`, 'b=4', 'b='], '5', 'b = 5'],
  [[r`F\coloneq50\,N`, r`m\coloneq2\,kg`, 'F=20N', r`F=m\cdot a`], undefined, 'F = 50 N'],
  [[r`F\coloneq50\,N`, r`m\coloneq2\,kg`, r`a\coloneq1`, 'F=20N', r`F=m\cdot a\to a`], undefined, 'F = 50 N'],
])('%j answers with the older value, says so and offers the newer', (hoja, respuesta, con) => {
  const e = alFinal(hoja, true);
  expect(vistaDe(e, { eligiendoUnidad: false, hayMotor: true })?.latex).toBe(respuesta);
  expect(notasDe(e)).toMatchObject({ aLaVista: true, otra: { boton: 'Cambiar todas', todas: true } });
  expect(notasDe(e).avisos[0]).toContain(`Calculado con ${con}`);
});

test('so does one that fails with the newer', () => {
  const e = alFinal([r`C\coloneq2`, 'C=3kg', r`\log\left(C\right)=`], true);
  expect(notasDe(e).avisos[0]).toContain('Calculado con C = 2');
});

test.each([
  [['m=5kg', r`2{,}5\,m=cm`], '250'],
  [[r`t\coloneq2`, '6t^2='], '24'],
  [['b=5', r`b\coloneq4`, 'b^2='], '16'],
  [[r`b\coloneq5`, 'b=5', 'b^2='], '25'],
  [['3x=6', '2+3='], '5'],
  [['g=9{,}8', r`m\coloneq500g=`], r`500\,\mathrm{g}`],
  [['m=5kg', r`\lambda=2\,g/m=`], r`2\,\mathrm{g/m}`],
  // what «V = d³ =» showed counts below it
  [['i=3', r`d\coloneq2m`, 'V=d^3=', 'V=mL'], '8000000'],
  [[r`v\coloneq\frac{90km}{h}`, r`t\coloneq2s`, r`v=\frac{10m}{s^2}\cdot t=`, 'v=m/s'], '20'],
  [[r`x\coloneq2`, 'x=x+1=', 'x=x+1=', '2x='], '8'],
  [['h=20', r`v\coloneq20\,m/s`, r`v=\frac{km}{h}`], '72'],
])('%j keeps its answer', (hoja, respuesta) => {
  expect(vista(hoja)?.latex).toContain(respuesta);
  expect(notasDe(alFinal(hoja, true)).otra?.todas).toBeUndefined();
});

test.each([
  [['x=5', '3x+2y=12'], '→ simbólico'],
  [['L=50', r`L=2\pi r`], '«L» todavía no tiene valor'],
])('%j: an equation with coefficients may begin a system, and a law waits for its data', (hoja, dice) => {
  expect(vista(hoja)?.texto).toBe(dice);
});

test('the M of a concentration is no mass that was given above', () => {
  const hoja = ['M=2+32+64=', r`C_b\coloneq0{,}1\,M`];
  expect([vista(hoja)?.cambia, notasDe(alFinal(hoja, true)).otra]).toEqual([undefined, null]);
});

test.each([
  [['m=70kg', 'h=12m'], r`h\coloneq 12\,m`],
  [[r`m\coloneq5kg`, 'h=12m'], r`h\coloneq 12\,m`],
  [[r`a\coloneq1`, r`a=\frac{2m}{s2}`], r`a\coloneq \frac{2m}{s^2}`],
  [[r`l\coloneq3\,cm`, r`P\coloneq20\,cm`, 'P=4l'], r`P\coloneq 4l`],
  [['a=3', 'b=2a'], r`b\coloneq 2a`],
  [[r`u=\left(1,a,2\right)`], r`u\coloneq\left\lbrack1,a,2\right\rbrack`],
  [[r`M=\left\lbrack k,1;4,k\right\rbrack`], r`M\coloneq \left\lbrack k,1;4,k\right\rbrack`],
  [[r`M=\left(m,1;4,m\right)`], r`M\coloneq\left\lbrack m,1;4,m\right\rbrack`],
  // where do they cut?
  [
    [r`f\left(x\right)=x^2-4`, r`g\left(x\right)=2x`, r`f\left(x\right)=g\left(x\right)`],
    r`f\left(x\right)=g\left(x\right)`,
  ],
  [[r`f\left(x\right)=x^2-4`, r`h\left(x\right)=2f\left(x\right)`], r`h\left(x\right)\coloneq 2f\left(x\right)`],
  [['a_{n}=3n-1'], r`a\left(n\right)\coloneq 3n-1`],
  // one term is asked for: the 20th
  [['n=20', 'a_{n}=3n-1'], 'a_{n}=3n-1'],
  [['a_{n}=a_{n-1}+2'], 'a_{n}=a_{n-1}+2'],
  [[r`m_{n}=1{,}675\cdot10^{-27}\,kg`], r`m_{n}\coloneq 1{,}675\cdot10^{-27}\,kg`],
  [[r`a\coloneq3`, 'b=2a'], r`b\coloneq 2a`],
  [[r`C\coloneq10\mu F`, r`R=2k\Omega`], r`R\coloneq 2k\Omega`],
  [[r`H\coloneq-890`, r`H=-92{,}2\,kJ`], r`H\coloneq -92{,}2\,kJ`],
  // another exercise had a current; this one gives voltage and resistance
  [[r`I\coloneq2\,A`, r`P\coloneq5\,V\cdot I`, r`V\coloneq12\,V`, r`R\coloneq4\Omega`, r`V=I\cdot R`], r`V=I\cdot R`],
  [[r`I\coloneq2\,A`, r`P\coloneq5\,V\cdot I`, r`V\coloneq12\,V`, r`R\coloneq4\Omega`, 'V=IR'], 'V=IR'],
  [
    [r`V\coloneq12\,V`, r`P\coloneq V\cdot2\,A`, r`I\coloneq2\,A`, r`R\coloneq4\Omega`, r`V=I\cdot R`],
    r`V\coloneq I\cdot R`,
  ],
  // what is looked for is the letter behind the mass
  [[r`F\coloneq20\,N`, r`F=4\,kg\cdot a`], r`F=4\,kg\cdot a`],
  [[r`x\coloneq40\,m`, r`x=\frac{20\,m}{s}\cdot t`], r`x=\frac{20\,m}{s}\cdot t`],
  [[r`P\coloneq686N`, r`m=\frac{P}{9{,}8\,\frac{m}{s^2}}`], r`m\coloneq \frac{P}{9{,}8\,\frac{m}{s^2}}`],
  [[r`n\coloneq2mol`, r`V=n\cdot\frac{22{,}4\,L}{mol}`], r`V\coloneq n\cdot\frac{22{,}4\,L}{mol}`],
  // the same rule twice, and an equation
  [
    [r`P\left(x\right)=\left(x-1\right)\left(x-2\right)=x^2-3x+2`],
    r`P\left(x\right)\coloneq \left(x-1\right)\left(x-2\right)=x^2-3x+2`,
  ],
  [[r`f\left(x\right)=2x+1=5x-3`], r`f\left(x\right)=2x+1=5x-3`],
  // the mean cost
  [[r`CMe\left(q\right)=q+10`], r`CMe\left(q\right)\coloneq q+10`],
  // a logarithm is no name
  [[r`\log100=2`], r`\log100=2`],
  // the y goes with the x
  [['y=120-2x', r`A\left(x\right)=xy`], r`A\left(x\right)\coloneq x\cdot \left(120-2x\right)`],
  // the law stays beside its numbers
  [[r`d=v\cdot t=20\cdot3=`], r`d\coloneq v\cdot t=20\cdot3=`],
  [[r`F=m\cdot a=5\,kg\cdot2\,m/s^2`], r`F\coloneq m\cdot a=5\,kg\cdot2\,m/s^2=`],
  // so does a calculation whose result somebody has written, be it right or not, where the number says no more than that
  [[r`A=\frac{6\cdot4}{2}=13`], r`A\coloneq \frac{6\cdot4}{2}=13`],
  [[r`e\coloneq150`, r`t\coloneq2{,}5`, r`v=\frac et=60`], r`v\coloneq \frac et=60`],
  [[r`e\coloneq150\,m`, r`t\coloneq3\,s`, r`v=\frac et=50`], r`v\coloneq \frac et=`],
  [[r`Q=2\cdot4=8\,J`], r`Q\coloneq 8\,J`],
  [[r`h=10\cdot\sin\left(30\right)=5`], r`h\coloneq 5`],
])('%j becomes %s', (hoja, definicion) => {
  const e = alFinal(hoja, true);
  expect(comoDefinicion(e.latex, e)).toBe(definicion);
});

test.each([
  [[r`d=0{,}5\cdot\left(2{,}5+1{,}5\right)=`], '2'],
  [[r`E=\frac12\cdot2\,kg\cdot\left(\frac{1{,}5\,m}{s}\right)^2=`], '2.25 J'],
  [[r`A=4\cdot\left(1{,}5\,m\right)^2`], '9 m²'],
  [[r`x\coloneq2`, r`d=3\left(x+1{,}5\right)`], '10.5'],
  [[r`K_{c}\coloneq2`, r`K_{p}=K_{c}\cdot\left(0{,}5\cdot4\right)^{-1}=`], '1'],
  [[r`n=\left(1,2,3\right)\times\left(0{,}1,-1\right)`], '[-5; 1; 1]'],
  [[r`m\coloneq2\,kg`, r`a\coloneq4\,m/s^2`, r`F=m\cdot a=5\,kg\cdot2\,m/s^2`], '10 N'],
  [[r`V\coloneq30`, 'V=12V'], '12 V'],
  [[r`A\coloneq3`, 'A=12A'], '12 A'],
])('%j is worth %s as a definition too', (hoja, vale) => {
  const e = alFinal(hoja, true);
  const { value } = alFinal([...hoja.slice(0, -1), comoDefinicion(e.latex, e, true)]).lastResult!;
  expect(valueText(value!)).toBe(vale);
});

test('a law made a definition keeps under its stroke what only makes sense there', () => {
  const e = alFinal([r`m\coloneq2kg`, r`p\coloneq\frac{6kgm}{s}`, r`E=\frac{p^2}{2}m`], true);
  const tomada = comoSeQuiso(comoDefinicion(e.latex, e, true), e);
  expect(tomada).toMatchObject({ latex: r`E\coloneq \frac{p^2}{2m}`, aviso: 'Se tomó como E := p²/(2 m).' });
  const energia = r`E\coloneq \frac{v^2}{2}m`;
  expect(comoSeQuiso(energia, alFinal([r`m\coloneq2kg`, r`v\coloneq\frac{6m}{s}`, 'E='], true))).toEqual({
    latex: energia,
  });
});

test('«c = 0,5 M» is in moles per litre without a word where the sheet has no M', () => {
  const tomada = (...hoja: string[]) => comoSeQuiso(r`c\coloneq0{,}5\,M`, alFinal([...hoja, r`c=0{,}5\,M`], true));
  expect(tomada()).toEqual({ latex: r`c\coloneq0{,}5\,\mathrm{mol/L}` });
  expect(tomada(r`M\coloneq40\,g/mol`).aviso).toContain('mol/L');
});

test.each([
  ['c', false],
  ['m', true],
])('below a molar mass «%s = 2M» in moles per litre stays in doubt: %s', (nombre, enDuda) => {
  const hoja = [r`M\coloneq40\,g/mol`];
  const tomada = comoSeQuiso(r`${nombre}\coloneq2M`, alFinal([...hoja, `${nombre}=2M`], true));
  const e = alFinal([...hoja, tomada.latex], true);
  expect(notasDe({ ...e, tomada })).toMatchObject({ avisos: ['«M» se tomó como mol/L.'], aLaVista: enDuda });
});

test('probabilities are names of the sheet', () => {
  const hoja = [r`P\left(A\right)=0{,}4`, r`P\left(B\right)=0{,}5`, r`P\left(A\right)\cdot P\left(B\right)=`];
  expect(vista(hoja)).toMatchObject({ texto: '«P(A)» y «P(B)» todavía no tienen valor', cambia: { cambia: 'todas' } });
  const definidas = hoja.map((latex, i) =>
    i < 2 ? comoDefinicion(latex, alFinal(hoja.slice(0, i + 1), true)) : latex,
  );
  expect(definidas[0]).toBe(r`P\left(A\right)\coloneq 0{,}4`);
  expect(vista(definidas)?.latex).toBe('0{,}2');
});
