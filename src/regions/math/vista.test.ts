import { expect, test } from 'vitest';
import '../../math/formulas/latex';
import './lecturas/remedios';
import type { RespuestaSimbolica } from '../../core/ajenos';
import { Evaluator } from '../../core/evaluador';
import type { Valor } from '../../core/evaluador/valores';
import { Graph } from '../../core/grafo';
import { quantity } from '../../core/unidades/magnitud';
import type { Formato } from '../../core/unidades/tipos';
import { conUnidad } from './acciones';
import { nombreAsignado } from './definiciones/asigna';
import { comoDefinicion } from './definiciones/como-definicion';
import { alFinal, sola } from './hoja.prueba';
import { leeFormula } from './lecturas/lectura';
import { ofertasDe } from './ofertas';
import { funcionesEnLetras, unidadesLeidas } from './redondas';
import { comoLaFormula } from './simbolico';
import { type EstadoFormula, notasDe, vistaDe } from './vista';

const r = String.raw;
const enCalma = { eligiendoUnidad: false, hayMotor: true };

function estado(latex: string, cambios: Partial<EstadoFormula> = {}): EstadoFormula {
  const leida = leeFormula(latex, () => false);
  const { sentencia, error } = leida;
  const lastResult = sentencia && sentencia.type !== 'empty' ? Evaluator.runStatement(sentencia, null, {}) : null;
  const comun = {
    ...sola(),
    latex,
    editing: false,
    parseError: error,
    parseMotivo: leida.error === null ? undefined : leida.motivo,
    lastResult,
    formato: null,
    _symbolic: null,
    _st: sentencia,
  };
  return { ...comun, ...cambios };
}

const avisosDe = (e: EstadoFormula): string[] => notasDe(e).avisos;

const h = r`\placeholder{}`;

test('d(A, B) of two points is written |B − A|', () => {
  const puntos = [r`A\coloneq\left\lbrack1;2\right\rbrack`, r`B\coloneq\left\lbrack4;6\right\rbrack`];
  const cambia = (latex: string) => vistaDe(alFinal([...puntos, latex]), enCalma)!.cambia?.cambia;
  expect(cambia(r`d\left(A,B\right)=`)).toEqual({ latex: r`\left|B-A\right|=` });
  expect(cambia(r`d\left(A,3\right)=`)).toBeUndefined();
});

test('a percentage has its sign, also behind a name without value', () => {
  for (const latex of [r`\frac{3\,m}{15\,m}=\%`, r`p=\frac{3\,m}{15\,m}=\%`])
    expect(vistaDe(alFinal([latex]), enCalma)?.latex).toBe(r`20\,\%`);
});

test.each([
  ['a=3,b=5', [r`a\coloneq 3`, r`b\coloneq 5`]],
  [r`x=2\,y=3{,}5`, [r`x\coloneq 2`, r`y\coloneq 3{,}5`]],
  [r`m=2kg,v=\frac{3m}{s}`, [r`m\coloneq 2kg`, r`v\coloneq \frac{3m}{s}`]],
  [
    r`A=\left(0{,}0\right);B=\left(4{,}0\right)`,
    [r`A\coloneq\left\lbrack0,0\right\rbrack`, r`B\coloneq\left\lbrack4,0\right\rbrack`],
  ],
  // a line, and systems
  ['x=1+2t,y=2-t,z=3t', null],
  ['y=2x+1,y=3', null],
  ['x+y=3,x-y=1', null],
])('%s gives each of its names a value', (latex, definiciones) => {
  const { cambia } = vistaDe(estado(latex), enCalma) ?? {};
  const como = cambia?.cambia as { latex: string; encima?: string[] } | undefined;
  expect(como ? [...(como.encima ?? []), como.latex] : null).toEqual(definiciones);
});

test.each([r`\left|1{,}2;3{,}4\right|=`, r`\left|1,2;3,4\right|=`, r`\left|1\,2;3\,4\right|=`])(
  'the matrix in %s gets its brackets',
  (latex) => {
    const { cambia } = vistaDe(estado(latex), enCalma)!.cambia!;
    expect(cambia).toEqual({ latex: r`\left|\left\lbrack 1,2;3,4\right\rbrack \right|=` });
  },
);

test('who wrote a decimal among several numbers is told how they were read', () => {
  const avisos = (latex: string): number => avisosDe(estado(latex)).length;
  expect([r`max\left(0,5,2\right)=`, r`max\left(4,0,5\right)=`].map(avisos)).toEqual([1, 1]);
  expect([r`max\left(4,7,2\right)=`, r`media\left(0,5;2\right)=`, r`max\left(10,5\right)=`].map(avisos)).toEqual([
    0, 0, 0,
  ]);
});

test.each([
  [r`max\left(12\,500\,13\,200\right)=`, r`max\left(12500;13200\right)=`],
  [r`max\left(10000\,12\,500\right)=`, r`max\left(10000;12500\right)=`],
  [r`5\,7=`, undefined],
])('one press parts the values that blanks part: %s', (latex, partida) => {
  const vista = vistaDe(estado(latex), enCalma)!;
  expect(vista.cambia?.cambia).toEqual(partida && { latex: partida });
  expect(vista.clase).toBe(partida ? 'is-pendiente' : 'is-error');
});

test.each([
  ["5'30 min", r`5{,}30min=`, r`\left(5\,\mathrm{min}+30\,\mathrm{s}\right)=`],
  ["1'250", '1{,}250kg=', '1250kg='],
  ["3'25", '3{,}25=', undefined],
])('a high comma that may have parted something else: %s', (_, latex, otro) => {
  expect(notasDe(estado(latex, { conComaAlta: true })).otra?.latex).toBe(otro);
  expect(notasDe(estado(latex)).otra).toBeNull();
});

test('the arrow of a limit asks for no unit', () => {
  const { sentencia } = leeFormula(r`\lim_{h\to0}\frac{m}{s}=`, () => false);
  expect(JSON.stringify(sentencia)).toContain('"Limit"');
});

test('an endless formula does not hold the page', () => {
  expect(leeFormula(`a=b=${'x'.repeat(3000)}=c`, () => false).error).toBeTruthy();
});

test.each([
  ['2+3=', '', '5'],
  [r`m\coloneq5\,\mathrm{kg}`, 'is-define torv-no-imprime', '5 kg · masa'],
  [r`R_{1}:= 4\,\mathrm{s}`, 'is-define torv-no-imprime', '4 s · tiempo'],
  [r`M\coloneq\frac{58{,}44g}{mol}`, 'is-define torv-no-imprime', '58,44 g/mol'],
  [r`C\coloneq10\,\mathrm{\mu F}`, 'is-define torv-no-imprime', '10 μF'],
  [r`R\coloneq4{,}7\,\mathrm{kΩ}`, 'is-define torv-no-imprime', '4,7 kΩ'],
  [r`E\coloneq 10\,\mathrm{V}\angle 0\degree`, 'is-define torv-no-imprime', '10 V · voltaje (potencial eléctrico)'],
  [r`\alpha\coloneq40^{\circ}`, 'is-define torv-no-imprime', '40°'],
  [r`x\coloneq 4+1`, 'is-define', '5'],
  [r`f\left(x\right)\coloneq 4x`, 'is-define torv-no-imprime', 'f(x)'],
  [r`f\left(x\right) := x:3`, 'is-define torv-no-imprime', 'f(x)'],
  [r`X\coloneq\left\lbrack1,2,-3\right\rbrack`, 'is-define torv-no-imprime', '[1; 2; -3]'],
  [r`A\coloneq\left\lbrace1,3,5\right\rbrace`, 'is-define torv-no-imprime', '{1, 3, 5}'],
  [r`A\coloneq\{1,3\}`, 'is-define torv-no-imprime', '{1, 3}'],
  [r`X\coloneq\left\lbrack1,2+1\right\rbrack`, 'is-define', '[1; 3]'],
  [r`x\coloneq ${h}`, 'is-pendiente', 'escribe aquí el valor'],
  [`2+${h}+1=`, 'is-pendiente', 'faltan huecos por llenar'],
  [r`A=\left\lbrack1,2;3,4\right\rbrack`, 'is-pendiente', 'para dar valor a «A» se escribe «:=»'],
  ['V1=50mL', 'is-pendiente', 'para dar valor a «V1» se escribe «:=»'],
  [r`y=f\left(x\right)=x^2-4`, 'is-pendiente', 'para dar valor a «f(x)» se escribe «:=»'],
  [r`y\left(x,t\right)=3\cdot\sin\left(2t-4x\right)`, 'is-pendiente', 'para dar valor a «y(x,t)» se escribe «:=»'],
  // as it is written at school
  [r`v=\sqrt{2\cdot8}=`, 'con-nombre', '4'],
  [r`v=\frac{36km}{2h}=\frac{m}{s}`, 'con-nombre', r`5\,\mathrm{m/s}`],
  [r`R=\frac{6\,V}{3\,mA}=k\Omega`, 'con-nombre', r`2\,\mathrm{k\Omega}`],
  [r`C=\frac{3\,mC}{2\,V}=\mu F`, 'con-nombre', r`1500\,\mathrm{\mu F}`],
  [r`\bar{x}=\frac{4+6+8}{3}=`, 'con-nombre', '6'],
  [r`\bar{x}=\frac{4+6+8}{3}`, 'is-pendiente', 'para dar valor a «x̄» se escribe «:=»'],
  [r`IC=\left(48;52\right)=`, 'is-pendiente', 'un vector o un punto va entre corchetes'],
  [r`cov\left(a;b\right)=`, 'is-pendiente', 'esa función se llama aquí de otro modo'],
  [r`3\,h\,20{,}15^{\doubleprime}=s`, '', r`12015\,\mathrm{s}`],
  ['A=B=C', 'is-pendiente', 'una ecuación tiene un solo «=»'],
  [r`F=m\cdot a;F=20\,N;m=4\,kg`, 'is-symbolic', '→ simbólico'],
  [r`P=V\cdot I=230\cdot5=1150\,W`, 'is-pendiente', 'para dar valor a «P» se escribe «:=»'],
  // the comma is the number's, and parts no system
  [r`F=2{,}5\cdot4=10\,N`, 'is-pendiente', 'para dar valor a «F» se escribe «:=»'],
  ['f\\left(2\\right)=0{,}5\\cdot2+1=2', '', '\\text{verdadero}'],
  [r`\frac23:\frac46=`, '', '1'],
  [r`12:4:3=`, '', '1'],
  [r`4cm:8=`, '', '0{,}5'],
  [r`b)\;2\cdot3=`, '', '6'],
  [r`1.234{,}5+2.000.000=`, '', '2001235'],
  [r`M.C.D.\left(12;18\right)=`, '', '6'],
  [r`\left\lbrace\left\lbrack2+\left(3-1\right)\right\rbrack\cdot2\right\rbrace:4=`, '', '2'],
  [r`\left\lbrace 2 + 3\right\rbrace ·4 − \left\lbrace 6\right\rbrace  :2 =`, '', '17'],
  [r`\left\lbrace 2 + |−3|\right\rbrace ·4 − |−4| =`, '', '16'],
  [r`\frac{30}{120}=\%`, '', r`25\,\%`],
  [r`\operatorname{sen}^{\left(-1\right)}\left(1\right)=\degree`, '', r`90\mathrm{^{\circ}}`],
  [r`v\coloneq100km:hora`, 'is-define', '100 km/h · velocidad'],
  ['Datos:m=5kg', 'is-pendiente', 'para dar valor a «m»'],
  ['2x3+4x5=', 'is-pendiente', 'para multiplicar se escribe «*»'],
  [r`a_n\coloneq2n+1`, 'is-pendiente', 'se escriben a(n)'],
  ['1º: 3 + 4 =', 'is-error', 'No reconozco el símbolo «:»'],
  ['x+1=', 'is-error', '«x» todavía no tiene un valor definido'],
  [r`CV=\frac{\sigma}{6}=\%`, 'is-error', '«σ» todavía no tiene un valor definido'],
  [r`C\left(5,2\right)+V\left(5,2\right)=`, '', '30'],
  ['C_5,2=', '', '10'],
  [r`C_{\left\lbrace5,2\right\rbrace}=`, '', '10'],
  ['C_{5,2}=', 'is-pendiente', 'para contar grupos se escribe C(5, 2)'],
  [r`0{,}333\ldots\cdot3=`, '', '1'],
  ['0{,}1666...\\cdot6=', '', '1'],
  ['1{,}2727…\\cdot11=', '', '14'],
  ['3{,}14...=', 'is-error', 'no se sabe qué cifras siguen'],
  ['C_5^2=', 'is-pendiente', 'para contar grupos se escribe C(5, 2)'],
  [r`P\left(2,3\right)`, 'is-pendiente', 'un vector o un punto va entre corchetes'],
  [r`v=\left(-1,2\right)`, 'is-pendiente', 'un vector o un punto va entre corchetes'],
  [r`\left(1,2\right)+\left(3,4\right)=`, 'is-pendiente', 'un vector o un punto va entre corchetes'],
  [
    r`2\cdot\left\lbrack\left\lbrack1,2\right\rbrack+\left(0,4\right)\right\rbrack=`,
    'is-pendiente',
    'un vector o un punto va',
  ],
  ['2m+3s=', 'is-error', 'No se puede sumar 2 m con 3 s'],
  ['x^2-5x+6', 'is-soft es-pista', '«x» todavía no tiene un valor definido'],
  [r`redondea\left(3,14159,2\right)=`, 'is-pendiente', '«3,14159» son aquí dos números'],
  [r`int\left(x,1,2,3\right)=`, 'is-error', 'int espera 1 argumento(s) y recibió 4'],
  [r`media\left(2,5;3,5\right)=`, '', '3'],
  [r`media\left(\left\lbrack2,5;3;3,5\right\rbrack\right)=`, '', '3'],
  [r`\frac{1}{}=`, 'is-error', 'Hay una raíz o una fracción con un hueco vacío'],
  [r`x\in\mathbb{R}`, 'is-soft es-pista', 'El conjunto «R» solo se escribe'],
  [r`\mathbb{R}=`, 'is-error', 'El conjunto «R» solo se escribe'],
  ['https://ejemplo.org/v', 'is-error', 'Esto es una dirección de internet, no una fórmula'],
  [r`x^2=4\to`, 'is-symbolic', '→ simbólico'],
  [r`n\left(A\cup B\right)=n\left(A\right)+n\left(B\right)`, 'is-soft es-pista', '«n» todavía no tiene'],
  // rules for any function or list are no equations to solve; differential equations are
  [r`f'\left(x\right)=\lim_{h\to0}\frac{f\left(x+h\right)-f\left(x\right)}{h}`, 'is-soft es-pista', 'la función f'],
  [r`y=f\left(a\right)+f'\left(a\right)\cdot\left(x-a\right)`, 'is-soft es-pista', 'la función f'],
  [r`\bar{x}=\frac1n\cdot\sum_{i=1}^{n}x_i`, 'is-soft es-pista', 'la lista x'],
  [r`\int u\,dv=u\cdot v-\int v\,du`, 'is-soft es-pista', 'es una regla'],
  [r`y'\left(x\right)=2y\left(x\right)`, 'is-symbolic', '→ simbólico'],
])('%s shows %s %s', (latex, clase, texto) => {
  const vista = vistaDe(estado(latex), enCalma)!;
  expect([vista.clase ?? '', vista.texto ?? vista.latex]).toEqual([clase, expect.stringContaining(texto)]);
});

test.each([
  ['2x+y=5,x-y=1\\to', 'SYM'],
  ['2x+y=5;x-y=1', 'SYM'],
  [r`\left\lbrace x+y=5,x-y=1\right\rbrace`, 'SYM'],
  ['x+y=10,0,2x+0{,}5y=3', 'SYM'],
  [r`x=v\cdot t,0=h-g\cdot t`, 'SYM'],
  ['x+y=3{,}2x+2y=6', 'SYM'],
  ['2x+1>5,x<0{,}5', 'SYM'],
  [r`f\left(x\right)=x^2-5x+6=0`, 'SYM'],
  [r`3x+2<5\land x>0`, 'SYM'],
  [r`u\coloneq\left(1,2,3\right)`, 'Un vector se escribe entre corchetes'],
  [r`u\coloneq\left(3,-4\right)`, 'Un vector se escribe entre corchetes'],
  [r`u\coloneq\left(3;4\right)`, 'Un vector se escribe entre corchetes'],
  [r`A=\left(1,2\right)`, 'Un vector se escribe entre corchetes'],
  [r`v\coloneq\frac{\left(3,-4\right)m}{s}`, 'Un vector se escribe entre corchetes'],
  [r`s^{\prime}\coloneq3cm`, 'Delante de «:=» va un nombre'],
  [r`\left\lbrack a,b\right\rbrack\coloneq2`, 'Delante de «:=» va un nombre'],
  [r`pH=-\log\left\lbrack H+\right\rbrack`, 'SYM'],
  [r`pH=-\log\left\lbrack H^{+}\right\rbrack`, 'SYM'],
  [r`3\cdot\left(1,5+x\right)=`, 'Esperaba'],
  [r`a=1,b`, 'Sobra texto'],
  [r`350\euro=`, '«€»'],
])('%s is read as %s', (latex, esperado) => {
  const { sentencia, error } = leeFormula(latex, () => false);
  if (esperado !== 'SYM') expect(error).toContain(esperado);
  else expect(Evaluator.runStatement(sentencia!, null, {}).needsSymbolic).toBe(true);
});

test.each([
  [r`5km\to m`, r`5km=m`],
  [r`1u\to\frac{MeV}{c^2}`, r`1u=\frac{MeV}{c^2}`],
  [r`20\degree C\to\mathrm{K}`, r`20\degree C=\mathrm{K}`],
  [r`\frac{90\,km}{h}\to\frac{m}{s}=`, r`\frac{90\,km}{h}=\frac{m}{s}`],
  [r`180\degree\to rad`, r`180\degree=rad`],
  [r`v\to\frac{km}{h}`, r`v=\frac{km}{h}`],
  [r`\left(x^2-4\right):\left(x-2\right)\to`, r`\left(x^2-4\right)\div\left(x-2\right)\to`],
  [r`\left(f\circ g\right)\left(2\right)=`, r`f\left(g\left(2\right)\right)=`],
  [r`\left(f\circ g\circ f\right)\left(2\right)=`, r`f\left(g\left(f\left(2\right)\right)\right)=`],
  [
    r`h\left(x\right)\coloneq\left(f\circ g\right)\left(x\right)`,
    r`h\left(x\right)\coloneq f\left(g\left(x\right)\right)`,
  ],
  [r`\left(2f-\frac{g}{3}\right)\left(2\right)=`, r`\left(2f\left(2\right)-\frac{g\left(2\right)}{3}\right)=`],
])('%s means %s', (escrita, llana) => {
  const esFuncion = (n: string): boolean => /^[fg]$/.test(n);
  expect(leeFormula(escrita, esFuncion)).toEqual(leeFormula(llana, esFuncion));
  expect(leeFormula(llana, esFuncion).error).toBeNull();
});

test.each([r`t^2-4\to t`, r`2x+3m\to m`, r`2x-6\to x=`])('%s asks for a letter', (escrita) => {
  expect(leeFormula(escrita, () => false).sentencia?.type).toBe('symbolic');
});

test('a logarithm with a base says so, and a product that looks like a function', () => {
  expect(avisosDe(estado(r`x\left(t\right)=3`))[0]).toContain('«x(t)» se leyó como x por t');
  expect(avisosDe(estado(r`x\left(t\right)\coloneq2t`))).toEqual([]);
  expect(avisosDe(estado(r`\log\left(8,2\right)=`))[0]).toContain('Logaritmo de 8 en base 2');
  expect(avisosDe(estado(r`\log\left(8{,}2\right)=`))).toEqual([]);
  expect(avisosDe(estado(r`d\coloneq\left\lbrack3,5;4,1;5,5\right\rbrack`))[0]).toContain('«3,5» son dos números');
  expect(avisosDe(estado(r`A\coloneq\left\lbrack1,2;3,4\right\rbrack`))).toEqual([]);
  expect(avisosDe(estado('12.500+3='))[0]).toContain('«12.500» se leyó como 12,5, no como 12500');
  expect(avisosDe(estado(r`2.500m+1.500\cdot10^3m+0.500m=`))).toEqual([]);
});

test('a perimeter P in cm lacks no unit, and v(t) = 0 offers the rule that v(t) = s′(t) = has shown', () => {
  expect(notasDe(alFinal([r`P\coloneq\left(2\cdot\left(3{,}5+4\right)\right)\,cm`])).avisos).toEqual([]);
  const hoja = [
    r`s\left(t\right)\coloneq2t^3-9t^2+12t`,
    r`v\left(t\right)=s^{\prime}\left(t\right)=`,
    r`v\left(t\right)=0\to`,
  ];
  const regla = { latex: r`v\left(t\right)\coloneq s^{\prime}\left(t\right)`, en: 'f1' };
  expect(notasDe(alFinal(hoja, true))).toMatchObject({ aLaVista: true, otra: regla });
});

test('a note stays in words where the formula may have been meant otherwise', () => {
  const aLaVista = (latex: string, cambios = {}): boolean => notasDe(estado(latex, cambios)).aLaVista;
  const lectura = { nombre: 'm', unidad: 'el metro' };
  const conLetra = { avisos: [{ clave: 'variable:m', texto: 'm', lectura }], needsSymbolic: false };
  expect(aLaVista(r`\frac{v^2}{\left(2g\right)}=`, { lastResult: { ...conLetra, error: null } })).toBe(false);
  expect(aLaVista('1m+20cm=', { lastResult: { ...conLetra, error: 'No' } })).toBe(true);
  expect(aLaVista(r`h\coloneq2m`)).toBe(false);
  expect(aLaVista(r`\log\left(8,2\right)=`)).toBe(true);
});

test.each([
  [r`C\coloneq12.000\euro`, r`C\coloneq12000`],
  [r`C\coloneq2{,}5\,M\euro`, r`C\coloneq2{,}5\cdot10^6`],
  [r`15\%de\,3{,}50\euro=`, r`15\%de\,3{,}50=`],
  [r`250\euro\cdot\frac{1{,}08\$}{\euro}=`, r`250\cdot1{,}08=`],
  [r`C\coloneq\$12{,}345`, r`C\coloneq12345`],
  [r`15\%de\,\$1{,}200=`, r`15\%de\,1200=`],
  [r`40\cdot1{,}459\euro=`, r`40\cdot1{,}459=`],
])('%s is offered without the sign of the money', (latex, sinSigno) => {
  const { cambia, texto } = vistaDe(estado(latex, { parseError: leeFormula(latex, () => false).error }), enCalma)!;
  expect(texto).toContain('sin su signo');
  expect(cambia?.cambia).toEqual({ latex: sinSigno });
});

test.each([
  [r`1,000,000\cdot0.05+250{,}000=`, r`1000000\cdot0.05+250000=`],
  [r`1,500,\frac{000}{3}=`, r`\frac{1500000}{3}=`],
  [r`P\coloneq1,500,000`, r`P\coloneq1500000`],
  ['x=150,160,170', r`x\coloneq\left\lbrack150,160,170\right\rbrack`],
])('%s is offered as %s', (latex, otro) => {
  const { cambia } = vistaDe(estado(latex, { parseError: leeFormula(latex, () => false).error }), enCalma)!;
  expect(cambia?.cambia).toEqual({ latex: otro });
});

test('nothing is red while it is being written', () => {
  const escribiendo = (latex: string, eligiendoUnidad = false) =>
    vistaDe(estado(latex, { editing: true }), { eligiendoUnidad, hayMotor: true })!;
  expect(escribiendo('x+1=')).toMatchObject({ clase: 'is-soft', texto: expect.stringMatching(/^… «x» .{60,66}…$/) });
  expect(escribiendo('x+1=', true).texto).toBe('…');
  expect(escribiendo(r`\frac{1}{}`).texto).toBe('…');
});

test.each([
  ['m=5kg', 'm'],
  [r`v_0=\frac{72km}{h}`, 'v_0'],
  [r`\alpha=30\degree`, 'alpha'],
  ['x=5', 'x'],
  [r`f\left(x\right)=2x+1`, 'f(x)'],
])('%s offers to define %s', (latex, nombre) => {
  expect(vistaDe(estado(latex), enCalma)).toMatchObject({ clase: 'is-pendiente', define: nombre, enSuSitio: true });
  const definida = comoDefinicion(latex, sola());
  expect(vistaDe(estado(definida), enCalma)!.clase).toContain('is-define');
  expect(comoDefinicion(definida, sola())).toBe(definida);
});

test('a definition that asks for its value is not defined once more', () => {
  const definida = r`P\left(B\right)\coloneq1-P\left(A\right)=`;
  expect(comoDefinicion(definida, sola(), true)).toBe(definida);
});

test('«v = d/t =» asks for a definition too', () => {
  expect(vistaDe(estado(r`v=\frac{6}{2}=`), enCalma)).toMatchObject({ define: 'v', enSuSitio: true });
  expect(vistaDe(estado(comoDefinicion(r`v=\frac{6}{2}=`, sola())), enCalma)!.latex).toBe('3');
  expect(vistaDe(estado(r`E=\frac32\cdot300J=kJ`), enCalma)).toMatchObject({ define: 'E', enSuSitio: true });
  for (const latex of [
    r`c_{s}=\frac{n}{V}=\frac{mol}{L}`,
    r`w=\frac ab=\%`,
    r`t=\frac QP=s`,
    r`pH\left(x\right)=2+\log\left(x\right)`,
  ])
    expect(comoDefinicion(latex, sola())).toContain(r`\coloneq`);
});

test.each([
  'x=5\\to',
  'x^2=4',
  'y=2x+1',
  r`f\left(x\right)=3`,
  '2+3=',
  '3=x',
  'a=b=2',
  'a_1=b_2=c',
  'x==',
  'm=kg',
  r`T=\degree C`,
])('%s defines nothing', (latex) => {
  expect(comoDefinicion(latex, sola())).toBe(latex);
});

test('a function of the sheet is no point, and 1,5 between two equals signs is a number', () => {
  expect(leeFormula(r`P\left(2,3\right)`, (n) => n === 'P').error).toBeNull();
  expect(leeFormula('v=d=2{,}5=c', () => false).sentencia).toBeNull();
  expect(leeFormula('v=2{,}5m/s=km/h', () => false).sentencia).toEqual({
    ...leeFormula('2{,}5m/s=km/h', () => false).sentencia,
    nombre: 'v',
  });
});

test('a letter of the sheet is no count', () => {
  const lee = (latex: string, valor: Valor) =>
    Evaluator.runStatement(leeFormula(latex, () => false).sentencia!, new Map([['V', valor]]), {});
  expect(lee(r`V\left(5,2\right)=`, quantity(12, 'V')).error).toContain('«V» es aquí tu variable');
  expect(lee(r`V\left(2\right)=`, quantity(12, 'V')).value).toEqual(quantity(24, 'V'));
});

test('a law below the values of its letters is no fault', () => {
  const scope = new Map<string, Valor>([
    ['F', quantity(200, 'N')],
    ['a', quantity(2, 'm/s^2')],
  ]);
  const corre = (latex: string) => Evaluator.runStatement(leeFormula(latex, () => false).sentencia!, scope, {});
  expect(corre(r`F=m\cdot a`)).toMatchObject({ error: null, needsSymbolic: true });
  const lastResult = corre(r`F=kg\cdot a`);
  expect(lastResult.error).toContain('No se puede convertir');
  const clase = (latex: string) => vistaDe(estado(latex, { lastResult }), enCalma)!.clase;
  expect([clase(r`F=m\cdot a`), clase('F='), clase(r`v\coloneq F=a`)]).toEqual([
    'is-soft es-pista',
    'is-error',
    'is-error',
  ]);
});

test('the name without value, and whose fault an error is', () => {
  expect(vistaDe(estado('x+1='), enCalma)!.define).toBe('x');
  const heredado = { ...estado('x+1=').lastResult!, dependencyError: true };
  expect(vistaDe(estado('x+1=', { lastResult: heredado }), enCalma)).toMatchObject({ clase: 'is-heredado' });
  const porTerminar = { ...heredado, error: '«q» no se pudo calcular: Falta la expresión después de «:=».' };
  expect(vistaDe(estado('q+1=', { lastResult: porTerminar }), enCalma)).toMatchObject({ clase: 'is-heredado' });
});

test('a defined matrix is written with the digits that it needs, and a long one by its size', () => {
  const define = (filas: string, formato: Formato | null = null) =>
    vistaDe(estado(r`A\coloneq\begin{pmatrix}${filas}\end{pmatrix}`, { formato }), enCalma)!;
  expect(define(r`1&2\\3&4`).texto).toBe('[1, 2; 3, 4]');
  expect(define(r`1&1\\1&1.0000001`)).toMatchObject({ titulo: expect.stringContaining('su rango es 2') });
  expect(define(r`111111&222222&333333\\444444&555555&666666\\777777&888888&1`).texto).toBe('matriz 3×3');
});

test('an algebra answer stands alone when the question is written, and one arrow is enough', () => {
  const s = { ok: true, latex: 'x^2 = 3', latex_corto: '3', texto: '3', pasos: [], avisos: ['Ojo.'] } as const;
  const conRespuesta = (latex: string, _symbolic: unknown): EstadoFormula =>
    estado(latex, { _symbolic: _symbolic as RespuestaSimbolica });
  expect(vistaDe(conRespuesta(r`x^2\to`, s), enCalma)!.latex).toBe('3');
  expect(vistaDe(conRespuesta(r`x^2=3`, s), enCalma)!.latex).toBe(r`\rightarrow\;x^2 = 3`);
  expect(avisosDe(conRespuesta(r`x^2\to`, s))).toEqual(['Ojo.']);
  const error = 'Hay varias letras sin valor (a, b): indica cuál es la incógnita. Escríbela detrás de la flecha: → a.';
  const sinLetra = { ok: false, error, motivo: { clase: 'que-letra', letra: 'a' } };
  const ley = vistaDe(conRespuesta('a=b', sinLetra), enCalma);
  expect(ley).toMatchObject({ clase: 'is-soft es-pista', latex: r`\rightarrow a` });
  expect(vistaDe(conRespuesta(r`a=b\to`, sinLetra), enCalma)).toMatchObject({ clase: 'is-pendiente' });
  const deUnaPagina = { ok: false, error: '…', motivo: { clase: 'muy-larga', letra: 'x', faltan: ['a', 'b'] } };
  expect(vistaDe(conRespuesta('x^3+ax=b', deUnaPagina), enCalma)).toMatchObject({
    texto: 'para una solución corta, da valor a «a» y «b»',
    cambia: { cambia: { latex: r`x^3+ax=b\to x` } },
  });
  const fallo = vistaDe(conRespuesta(r`x^2\to`, { ok: false, error: '' }), enCalma)!;
  expect(fallo.texto).toBe('El motor simbólico no pudo resolverlo');
  expect(vistaDe(estado(r`x^2\to`), { ...enCalma, hayMotor: false })!.texto).toBe('motor simbólico no disponible');
});

test.each([
  ['v=3=', 'km/h', r`v=3=\,\mathrm{km/h}`],
  [r`v = \,\mathrm{m}/\mathrm{s}^2`, 'm/s', r`v=\,\mathrm{m/s}`],
  [r`c=\frac{\mathrm{J}}{\left(\mathrm{kg}\cdot\mathrm{K}\right)}`, 'J/(kg*K)', r`c=\,\mathrm{J/(kg\cdot K)}`],
  [r`x=\,\mathrm{m\cdot s^{2}}`, 'm^-1', r`x=\,\mathrm{m^{-1}}`],
  ['2s=km', 'm', r`2s=\,\mathrm{m}`],
  ['a+b=c', 'm', r`a+b=c=\,\mathrm{m}`],
  ['x', 'm·s²', r`x=\,\mathrm{m\cdot s^{2}}`],
])('%s shown in %s', (latex, unidad, esperado) => {
  expect(conUnidad(latex, unidad)).toBe(esperado);
});

test('«V = R·I» below the values of R and I asks for the sign that defines', () => {
  const error = '«V» todavía no tiene un valor definido. Para dárselo aquí, escribe «:=» en lugar de «=»: V := …';
  const lastResult = { needsSymbolic: true } as EstadoFormula['lastResult'];
  const motivo = { clase: 'sin-valor', nombre: 'V', calculable: true } as const;
  const vista = vistaDe(estado(r`V=R\cdot I`, { lastResult, _symbolic: { ok: false, error, motivo } }), enCalma);
  expect(vista).toMatchObject({ clase: 'is-pendiente', define: 'V', enSuSitio: true });
  expect(comoDefinicion(r`V=R\cdot I`, sola(), true)).toBe(r`V\coloneq R\cdot I`);
});

test('an exact answer has the decimal mark of its formula, or else that of the results, and its steps a comma', () => {
  const s = { ok: true as const, latex: 'x=2{,}5', texto: '2.5', pasos: [{ nombre: 'Despeja', latex: '5{,}0/2' }] };
  expect(comoLaFormula('2{,}0x=5', s).latex).toBe('x=2{,}5');
  expect(comoLaFormula('ax=5', s)).toMatchObject({ latex: 'x=2.5', pasos: [{ latex: '5{,}0/2' }] });
  expect(comoLaFormula('ax=5', s)).toBe(comoLaFormula('ax=5', s));
});

test.each([
  [r`h\coloneq5m=cm`, ['m', 'cm']],
  [r`t\coloneq25\degree C`, ['degC', '°C']],
  [r`R\coloneq4k\Omega`, ['kOmega', 'kΩ']],
  [r`x^2+2m=0\to`, []],
  [r`12\,cm:x=1:50`, ['cm']],
  ['3cd+x=1', []],
])('the units of %s are %j', (latex, unidades) => {
  const { sentencia } = leeFormula(latex, () => false);
  expect(unidadesLeidas(sentencia, estado(latex).lastResult)).toEqual(unidades);
});

test.each([
  [r`2seno\left(x\right)+promedio\left(a;3\right)=`, ['seno', 'promedio']],
  [r`C\left(5;2\right)+area\left(2\right)=`, []],
])('the functions that %s has in letters are %j', (latex, funciones) => {
  expect(funcionesEnLetras(leeFormula(latex, (n) => n === 'area').sentencia)).toEqual(funciones);
});

test('a function further down changes nothing of what stands above it', () => {
  const graph = new Graph();
  const lee = (t: string) => leeFormula(t, (n) => graph.isFunction(n)).sentencia!;
  const pon = (id: string, y: number, t: string) => graph.set(id, { statement: lee(t), order: [y, 0] });
  pon('arriba', 0, r`f\left(x\right)=x^2-5x+6`);
  pon('funcion', 50, r`f\left(t\right)\coloneq t+1`);
  pon('debajo', 100, r`f\left(x\right)=3`);
  graph.recompute();
  const doc = { graph };
  expect(comoDefinicion(r`f\left(x\right)=x^2`, { id: 'arriba', doc })).toContain('coloneq');
  expect(comoDefinicion(r`f\left(x\right)=x^2`, { id: 'debajo', doc })).not.toContain('coloneq');
});

test.each([
  [r`F=5kg\cdot a`, null],
  [r`F=2m\,a`, null],
  [r`h=\frac12g\,t^2`, null],
  [r`F=5kg`, 'F'],
  [r`h=5g`, 'h'],
])('below a value of what stands alone, %s gives a value to %s', (latex, nombre) => {
  const graph = new Graph();
  const pon = (id: string, y: number, t: string) =>
    graph.set(id, { statement: leeFormula(t, () => false).sentencia!, order: [y, 0] });
  const hoja = ['F\\coloneq10N', 'm\\coloneq2kg', 'h\\coloneq20m', 'g\\coloneq\\frac{9{,}8m}{s^2}'];
  for (const [k, t] of hoja.entries()) pon(`d${k}`, k * 50, t);
  pon('aqui', 500, latex);
  graph.recompute();
  expect(nombreAsignado(latex, { id: 'aqui', doc: { graph }, lastResult: graph.nodes.get('aqui')!.result })).toBe(
    nombre,
  );
});

test('a value with its unit is given, a law is none', () => {
  const sitio = sola();
  expect(nombreAsignado(r`T=2\pi\sqrt{\frac{L}{g}}`, sitio)).toBeNull();
  expect(nombreAsignado(r`d=2\sqrt{2}\,\mathrm{m}`, sitio)).toBe('d');
  expect(nombreAsignado(r`W=5N\cdot m`, sitio)).toBe('W');
  expect(nombreAsignado('t=3años', sitio)).toBe('t');
  expect(nombreAsignado('presión=2atm', sitio)).toBe('presión');
});

test('an answer that hangs on an older x says so, and one press looks for the x', () => {
  const graph = new Graph();
  const lee = (latex: string) => leeFormula(latex, () => false).sentencia!;
  for (const [i, latex] of ['x\\coloneq3', 'kx=6'].entries())
    graph.set(`f${i}`, { statement: lee(latex), order: [i * 50, 0] });
  graph.recompute();
  const sitio = { id: 'f1', doc: { graph }, lastResult: graph.nodes.get('f1')!.result, _st: lee('k\\cdot x=6') };
  const notas = (texto: string) => {
    const _symbolic = {
      ok: true,
      latex: texto,
      latex_corto: null,
      texto,
      pasos: [],
      avisos: null,
      nota: null,
    } as never;
    return notasDe(estado('k\\cdot x=6', { ...sitio, _symbolic }));
  };
  expect(notas('k = 2')).toMatchObject({
    avisos: ['«x» entró con su valor de más arriba, 3.'],
    aLaVista: true,
    otra: { latex: 'k\\cdot x=6\\to x' },
  });
  expect(notas('x = 6/k').avisos).toEqual([]);
});

test.each([
  [[r`x\coloneq4`, r`a\coloneq1`, 'ax^2+bx+6=0'], 'b = -11/2', ['«x» entró con su valor de más arriba, 4.']],
  [[r`m\coloneq1`, 'mx+y=1,x+my=1'], 'x = 1 - y', ['«m» entró con su valor de más arriba, 1.']],
  [
    [
      r`m\coloneq1`,
      r`\left\lbrack m,1;1,m\right\rbrack\cdot\left\lbrack x;y\right\rbrack=\left\lbrack1;1\right\rbrack`,
    ],
    'x = 1 - y',
    ['«m» entró con su valor de más arriba, 1.'],
  ],
  [[r`s\coloneq10`, 'x+y=s,x-y=2'], 'x = 6, y = 4', []],
  [[r`x\coloneq4`, 'y=x^2'], 'y = 16', ['«x» entró con su valor de más arriba, 4.']],
  [[r`x\coloneq4`, 'b=x^2'], 'b = 16', []],
  [[r`x\coloneq4`, r`f\left(x\right)\coloneq2x`, r`f^{-1}\left(x\right)\to`], 'y = x/2', []],
])('%j says which letter went in with its value', (hoja, texto, avisos) => {
  const _symbolic = { ok: true, latex: texto, texto, pasos: [], avisos: null, nota: null } as never;
  expect(notasDe({ ...alFinal(hoja), _symbolic }).avisos).toEqual(avisos);
});

test.each([
  [[r`m\coloneq2`, 'mx+y=1,x+my=1'], 'x = 1/3, y = 1/3', r`mx+y=1,x+my=1\to x,y,m`],
  [[r`\lambda\coloneq2`, r`\lambda x+y=1,x+\lambda y=1`], 'x = 1/3, y = 1/3', r`\to x,y,\lambda`],
  [[r`x\coloneq3`, 'x+y=z,x-y=2'], 'y = 1, z = 4', r`x+y=z,x-y=2\to x,y,z`],
])('in the system of %j one press makes the letter one again', (hoja, texto, latex) => {
  const _symbolic = { ok: true, latex: texto, texto, pasos: [], avisos: null, nota: null } as never;
  expect(notasDe({ ...alFinal(hoja), _symbolic }).otra?.latex).toContain(latex);
});

test('what «name = number» may ask besides is offered: when h(t) is 0, and what x·y = 6 says', () => {
  const funcion = r`h\left(t\right)\coloneq20-5t^2`;
  const alterna = (latex: string) =>
    vistaDe(alFinal([funcion, latex]), { eligiendoUnidad: false, hayMotor: true })?.letras?.[0];
  expect(alterna('h=0')).toMatchObject({ boton: 'Es h(t) = 0', cambia: { latex: r`h\left(t\right)=0` } });
  expect(alterna(r`h=20\,m`)).toBeUndefined();
  // and xy = 6 may be a product
  expect(alterna('xy=6')).toMatchObject({ boton: 'Es x·y', cambia: { latex: r`x\cdot y=6` } });
});

test('(x + 1)² → below a number x offers the letter', () => {
  const latex = r`\left(x+1\right)^2\to`;
  const _symbolic = { ok: true, latex: '25', texto: '25', pasos: [], avisos: null, entraron: ['x'] } as never;
  expect(notasDe({ ...alFinal([r`x\coloneq4`, latex]), _symbolic })).toMatchObject({
    avisos: ['Se calculó con x = 4.'],
    aLaVista: true,
    otra: { boton: 'Con la letra x', latex: `${latex} desarrollar` },
  });
});

test.each([r`f^{\prime}\left(x\right)=`, r`\frac{d}{dx}\left(x^3\right)=`])(
  '%s below a number x offers the letter',
  (latex) => {
    expect(notasDe(alFinal([r`x\coloneq4`, r`f\left(x\right)\coloneq x^3`, latex]))).toMatchObject({
      avisos: ['Se calculó con x = 4.'],
      aLaVista: true,
      otra: { boton: 'Con la letra x' },
    });
  },
);

test.each([r`f^{\prime}\left(a\right)=`, r`f^{\prime\prime}\left(x_0\right)=`])(
  '%s of an f(x) asks for the number there',
  (latex) => {
    const hoja = [r`f\left(x\right)\coloneq x^3`, r`a\coloneq2`, r`x_0\coloneq2`];
    expect(notasDe(alFinal([...hoja, latex])).avisos).toEqual([]);
  },
);

test('where all letters have a value, each of them is offered', () => {
  const motivo = { clase: 'que-letra', letra: 'C', conValor: ['C', 'r', 'n'] };
  const _symbolic = { ok: false, error: 'Todas las letras ya tienen valor', motivo } as never;
  const hoja = [r`C\coloneq1000`, r`r\coloneq0{,}03`, r`n\coloneq4`, r`1500=C\left(1+r\right)^n\to`];
  const vista = vistaDe({ ...alFinal(hoja), _symbolic }, enCalma);
  const botones = [vista?.cambia, ...(vista?.letras ?? [])].map((b) => b?.boton);
  expect(botones).toEqual(['Resolver para C', 'Para r', 'Para n']);
});

test('an answer with only complex numbers says in sight that there is no real one', () => {
  const nota = 'No tiene soluciones reales: estas son complejas.';
  const _symbolic = { ok: true, latex: 'x=i', texto: 'x = i', pasos: [], avisos: null, nota, matiza: true } as never;
  const lastResult = { needsSymbolic: true } as never;
  expect(notasDe(estado('x^2+1=0', { lastResult, _symbolic }))).toMatchObject({ avisos: [nota], aLaVista: true });
});

test.each([r`3\,m+5\,s=`, '5N+3J='])('%s: a number that has its unit lacks no other', (latex) => {
  expect(vistaDe(alFinal([latex]), enCalma)).toMatchObject({
    clase: 'is-error',
    texto: expect.stringMatching(/^No se puede sumar/),
  });
});

test('a line that asks for no unit behind its «=» is painted like any other', () => {
  const e = alFinal([r`d\coloneq100\,m`, 'd+3=m^x']);
  expect(vistaDe(e, enCalma)).not.toBeNull();
  expect(notasDe(e).otra).toBeNull();
});

test('a unit with its digit behind a second «=» is read once', () => {
  expect(alFinal([r`T\coloneq5=2m3`]).lastResult?.error).toContain('«m3»');
  expect(alFinal([r`V\coloneq6m^3=2m3`]).lastResult?.error).toBeNull();
});

test.each(['y:=A+3', r`x:=P+21\%`])('%s lacks the value of its letter, and not the unit of its number', (latex) => {
  expect(vistaDe(alFinal([latex], true), enCalma)?.texto).toContain('todavía no tiene un valor');
});

test('two readings that are equally good are both offered, beside a result and in the place of one', () => {
  const datos = [r`P\coloneq2200\,W`, r`V\coloneq230\,V`, r`\varphi\coloneq30\degree`, r`A\coloneq2\,A`];
  const beside = notasDe(alFinal([...datos, r`I=\frac{P}{\sqrt3}\cdot V\cdot\cos\varphi=`]));
  expect([beside.otra?.boton, beside.otra?.ademas?.boton]).toEqual(['Son 4,783 A', 'Son 6,377 A']);
  const instead = vistaDe(alFinal([...datos, r`I=A+\frac{P}{\sqrt3}\cdot V\cdot\cos\varphi=`]), enCalma)!;
  expect(ofertasDe(instead).map((o) => o.texto)).toEqual(['Son 6,783 A', 'Son 8,377 A']);
});
