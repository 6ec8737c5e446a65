import '../../../core/evaluador';
import { expect, test } from 'vitest';
import { type Valor, vec } from '../../../core/evaluador/valores';
import { toText } from '../../../core/lenguaje/imprime';
import { quantity, scalar } from '../../../core/unidades/magnitud';
import {
  avisoDeEscritura,
  avisoDeLetra,
  avisoDeMiles,
  avisoDeTurno,
  comoCampo,
  dudaDeAngulo,
  type Exigencias,
  escribeNumero,
  latexDe,
  lecturasDe,
  lee,
  leeNumero,
  lista,
  milesDudosos,
  nombreDeHoja,
  numero,
  partirLista,
  partirPares,
  type Signos,
  signosDe,
  sinSignoDeMiles,
  valor,
} from '.';

const valores: Record<string, Valor> = {
  a: scalar(4),
  omega: scalar(3),
  beta: quantity(60, 'deg'),
  gamma: scalar(0.6),
  theta: scalar(Math.PI / 6),
  psi: scalar(2.5 * Math.PI),
  A: scalar(40),
  C: scalar(5),
  n: scalar(100),
  L: quantity(5, 'km'),
  v: vec([scalar(1)]),
};
const ambito = { get: (n: string) => (Object.hasOwn(valores, n) ? valores[n] : undefined) };

test.each([
  ['γ', /en radianes: son 34,3775°/, 'γ°', 0.6],
  ['2γ', /en radianes/, '2γ°', 1.2],
  ['C', /en grados/, 'C rad', 286.478897565412],
  ['A', /en grados/, 'A rad', 2291.83118052329],
])('%s without unit in a field of degrees is told with its other reading', (texto, aviso, otra, n) => {
  const lugar = { ambito, unidad: '°' };
  expect(dudaDeAngulo(texto, lugar)).toMatchObject({ aviso: expect.stringMatching(aviso), otra });
  expect(numero(otra, lugar)).toBe(n);
  expect(dudaDeAngulo(otra, lugar)).toBeNull();
});

test.each(['θ', 'β', '30', 'π/7', '360/n', '180 - A'])('%s says itself how it counts', (texto) => {
  expect(dudaDeAngulo(texto, { ambito, unidad: '°' })).toBeNull();
});

test('a number counts in the unit of its field', () => {
  const casos: [texto: string, unidad: string | undefined, n: number][] = [
    ['2,5', undefined, 2.5],
    ['−3', undefined, -3],
    ['1e-10', undefined, 1e-10],
    ['1.234,5', undefined, 1234.5],
    ['3 km', undefined, 3000],
    ['30°', '°', 30],
    ['30', '°', 30],
    ['pi/6 rad', '°', 30],
    ['180 - β', '°', 120],
    ['π/6', '°', 30],
    ['180 - 2θ', '°', 120],
    ['a', '°', 4],
    ['(90 - β/2)·2 + 5', '°', 125],
    ['π - β', '°', 120],
    ['180 - 20 - 100', '°', 60],
    ['π/6', '°', 30],
    ['90·2/π·π', '°', 180],
    ['θ', '°', 30],
    ['(90 - θ)/2', '°', 30],
    ['γ·180/π', 'deg', (0.6 * 180) / Math.PI],
    ['θ + 2θ', 'deg', 90],
    ['ψ', '°', 450],
    ['γ', '°', 34.3774677078494],
    ['γ°', '°', 0.6],
    ['A', '°', 40],
    ['180 - A - C', '°', 135],
    ['360/n', '°', 3.6],
    ['asin(0,5)', '°', 30],
    ['θ', 'rad', Math.PI / 6],
    ['15 %', '%', 15],
    ['15', '%', 15],
    ['15 %', undefined, 0.15],
    ['600 nm', 'nm', 600],
    ['L', 'm', 5000],
    // the blank makes a unit of what is a name of the sheet too
    ['2 L', undefined, 0.002],
    ['2L', 'm', 10000],
    ['2a + 0,5', 'm', 8.5],
    ['ω + 1', undefined, 4],
    ['ωa²', undefined, 48],
    ['2πa', undefined, 8 * Math.PI],
    ['3e^-0,5a', undefined, 3 * Math.exp(-2)],
    ['e^2·a', undefined, 4 * Math.E ** 2],
    ['log(a/2,10)', undefined, Math.log10(2)],
    ['x = 3 a', undefined, 12],
    ['x = y', undefined, Number.NaN],
    ['b := a/2', undefined, 2],
    ['(10 000 + 1.234,5)·2', undefined, 22469],
    ['12 500,5/5', undefined, 2500.1],
    ['sqrt(10 000) + max(1 500; 900)', undefined, 1600],
    ['log(8.000,2) + sqrt(2.500,0)', undefined, 53],
  ];
  for (const [texto, unidad, n] of casos) {
    const lee = () => numero(texto, { ambito, ...(unidad && { unidad }) });
    if (Number.isNaN(n)) expect(lee, texto).toThrow();
    else expect(lee(), texto).toBe(n);
  }
});

test('below a mass m what a blank parts from its number is a measure, as in formulas', () => {
  const hoja: Record<string, Valor> = {
    m: quantity(5, 'kg'),
    s: quantity(3, 'm'),
    g: quantity(9.8, 'm/s^2'),
    C: scalar(10),
  };
  const debajo = { get: (n: string) => (Object.hasOwn(hoja, n) ? hoja[n] : undefined) };
  for (const [texto, si, unidad] of [
    ['½ m', 0.5, 'm'],
    ['2,5·10^3 m', 2500, 'm'],
    ['1,7·10^-8 Ω·m', 1.7e-8, 'ohm·m'],
    ['5·10^-6 C', 5e-6, 'C'],
    ['100 m/20 s', 5, 'm/s'],
    ['5 m 20 cm', 5.2, 'm'],
    ['5m', 25, 'kg'],
    ['2 g s', 58.8, 'm^2/s^2'],
    ['5 kg + 2 m', 15, 'kg'],
  ] as const) {
    const v = valor(texto, { ambito: debajo }) as ReturnType<typeof quantity>;
    expect(v.si, texto).toBeCloseTo(si, 12);
    expect(v.dim, texto).toEqual(quantity(1, unidad).dim);
  }
});

test('a pasted formula keeps its decimals, and its parentheses grow', () => {
  const casos: [string, string][] = [
    ['4,5*2=', '4{,}5*2='],
    ['\\log(6,5\\cdot 10^{-2})=', '\\log\\left(6{,}5\\cdot 10^{-2}\\right)='],
    ['\\log\\left(8,2\\right)', '\\log\\left(8,2\\right)'],
    ['\\frac{2,5}{3}+\\max(1,5)', '\\frac{2{,}5}{3}+\\max\\left(1,5\\right)'],
    ['\\{1,2\\}', '\\{1,2\\}'],
    ['[1,2;3,4]', '\\left\\lbrack 1,2;3,4\\right\\rbrack '],
    ['\\sqrt[3]{8}+[0,5)', '\\sqrt[3]{8}+[0,5)'],
    ['\\max(0,5, 2)', '\\max\\left(0{,}5, 2\\right)'],
    ['2{,}5+x_{1,2}', '2{,}5+x_{1,2}'],
  ];
  for (const [texto, latex] of casos) expect(comoCampo(texto), texto).toBe(latex);
});

test('whatever is pasted is read at once', () => {
  const antes = performance.now();
  for (const texto of [`$${' '.repeat(5000)}x`, `${'a'.repeat(5000)}${' 12 500'.repeat(700)}`]) comoCampo(texto);
  expect(performance.now() - antes).toBeLessThan(2000);
});

test.each([
  ['5,97×10^24 kg', '5{,}97×10^{24}\\,kg'],
  ['3·10⁸/550·10^-9', '3·10^8/\\left(550·10^{-9}\\right)'],
  ['1/2·10^3+2,5/1,5·10^2 m', '1/2·10^3+2{,}5/\\left(1{,}5·10^2\\,m\\right)'],
  ['-log 2,5·10⁻³', '-log\\left(2{,}5·10^{−3}\\right)'],
  ["2'5+3’75", '2{,}5+3{,}75'],
  ['385 J/kg·K', '385\\,J/\\left(kg·K\\right)'],
  ['2. 5,5 m', '2.\\;5{,}5\\,m'],
  ['10 701 x 10^–3', '10701 × 10^{−3}'],
  ['P\\coloneq 1,05^12', 'P\\coloneq 1{,}05^{12}'],
  ['6,022×10²³·m²', '6{,}022×10^{23}·m²'],
  ['2·3ⁿ⁻¹', '2·3^{n−1}'],
  ['4^0,5+2 ^ -3', '4^{0{,}5}+2 ^{-3}'],
  ['2^(3·(1+1))+x^2y', '2^{\\left(3·\\left(1+1\\right)\\right)}+x^2y'],
  ['2^3^10', '2^{3^{10}}'],
  ['e^-2t+10^-3m', 'e^{-2t}+10^{-3}m'],
  ['H=10^-pH', 'H=10^{-pH}'],
  ['Fe^2+ + Cl^-', 'Fe^2+ + Cl^-'],
  ['\\pi^10', '\\pi^10'],
  ['a_10+x_2', 'a_{10}+x_2'],
  ['299 792 458 m/s', '299792458\\,m/s'],
  ['6,022 140 76·10^23', '6{,}02214076·10^{23}'],
  ['1,25 E3 + 3 E1', '1{,}25E3 + 3\\,E1'],
  ['9,806 65 m/s^2 + 12 345,678 9', '9{,}80665\\,m/s^2 + 12345{,}6789'],
  ['2,125 3,250 4,5 2,125 30', '2{,}125\\,3{,}250\\,4{,}5\\,2{,}125\\,30'],
  ['12 500^2+2^3 500', '12500^2+2^3\\,500'],
  ['max(12 500; 9 800)', 'max\\left(12500; 9800\\right)'],
  ['media(150 160 170)', 'media\\left(150\\,160\\,170\\right)'],
  ['5\\cdot55\\,079{,}5', '5\\cdot55079{,}5'],
  ['12 : 4 + ½ : 3²', '12:4 + ½÷3^2'],
  ['3/4 : 2/3 - 1 ÷ (-2)/x =', '3/4:\\left(2/3\\right) - 1 ÷ \\left(\\left(-2\\right)/x\\right) ='],
  ['120 km : 80 km/h·2', '120\\,km:\\left(80\\,km/h\\right)·2'],
  ['60 km : 3/4 h', '60\\,km:\\left(\\left(3/4\\right)\\,h\\right)'],
  ['Total: 12 + 5', 'Total: 12 + 5'],
  ['Total: 12/5 =', 'Total:\\;12/5 ='],
  ['{2,5+2^10}/3', '\\left\\lbrace 2{,}5+2^{10}\\right\\rbrace /3'],
  ['S := {x : x > 3} + {2, 3}', 'S := {x : x > 3} + {2, 3}'],
  ['10⁴ µm²', '10^4\\,µm²'],
  ['\\cdot{}\\operatorname{mcd}(12; 18)', '\\cdot  mcd\\left(12; 18\\right)'],
  ['$2,5\\cdot4=$', '2{,}5\\cdot4='],
  ['\\[ 2,5 \\]', '2{,}5'],
  ['4 x 2,5', '4 × 2{,}5'],
  ['3 x (4+5)', '3 × \\left(4+5\\right)'],
  ['F = 3 x (4 m+5 m)', 'F = 3 × \\left(4\\,m+5\\,m\\right)'],
  ['3 x (4+y)', '3\\,x \\left(4+y\\right)'],
  ['2 x y', '2\\,x\\,y'],
  ['20 m/s x 3 s + sen x 2', '20\\,m/s × 3\\,s + sen\\,x\\,2'],
  ['P\\coloneq 2*ln 2', 'P\\coloneq 2*ln\\,2'],
])('the pasted text %s has its exponents as LaTeX groups them: %s', (texto, latex) => {
  expect(comoCampo(texto)).toBe(latex);
});

test.each([
  ['1500·(1+3 %)=', '1500·\\left(1+3 \\%\\right)='],
  ['17 % 5=', '17 \\bmod  5='],
  ['15% 20% 30%', '15\\% 20\\% 30\\%'],
  ['20% 350=', '20\\% 350='],
  ['20\\%·350', '20\\%·350'],
])('«%%» stays in the pasted text %s', (texto, latex) => {
  expect(comoCampo(texto)).toBe(latex);
});

test('what is no number gets a sentence', () => {
  const casos: [string, string, object?][] = [
    ['  ', 'Falta un número.'],
    ['v', '«v» no es un número.'],
    ['2 kg', 'No se puede convertir', { unidad: 'm' }],
  ];
  for (const [texto, frase, mas] of casos) expect(() => numero(texto, { ambito, ...mas }), texto).toThrow(frase);
});

test('a typed number is read as it was meant, and what is asked of it is told', () => {
  const casos: [texto: string, exige: Exigencias, n: number | string, aviso?: string][] = [
    ['2,5', {}, 2.5],
    ['1/2', {}, 0.5],
    ['−1,5·10⁻³', {}, -0.0015],
    ['3x10^-4', {}, 0.0003],
    ['3/4·10^-2', {}, 0.0075],
    ['2,5/1,25·10^3', {}, 0.002],
    ['1.234.567', {}, 1234567],
    ['1.234.567,5', {}, 1234567.5],
    ['12 500,5', {}, 12500.5],
    ['1.1250', {}, 1.125],
    ['1.000', {}, 1, '«1.000» se leyó como 1, no como 1000. Los miles se escriben sin punto.'],
    ['2,5 cm', { unidad: 'mm' }, 25],
    [
      'log(9,3)',
      {},
      2,
      'El 3 de «9,3» se leyó como la base del logaritmo, no como decimales de 9. Si es un solo número, escríbelo con punto: 9.3.',
    ],
    ['0,1·30', { entero: true }, 3],
    ['log(2,5/1,25·0,5)', {}, 0],
    ['log(2,5(1+1)·2,5-2,5)', {}, 1],
    [
      'log(7+2,75+0,25) + log(9+7,16)',
      {},
      2,
      'El 16 de «7,16» se leyó como la base del logaritmo, no como decimales de 7. Si es un solo número, escríbelo con punto: 7.16.',
    ],
    ['max(1,5)', {}, 5],
    ['media(1,5, 2)', {}, 1.75],
    ['max(2, 0,5) + min(1,2,3, 4)', {}, 3],
    ['mcd(12,8, 4)', {}, 4],
    ['percentil(150 160 170; 50)', {}, 160],
    ['2,5 x 3 x 2', {}, 15],
    ['media([1,5, 2])', {}, 1.75],
    ['det([1,2; 3, 4])', {}, -2],
    ['max(1,5; 2,5 + min(7,5; 8))', {}, 10],
    ['2,5', { entero: true, rot: 'n' }, '«n» tiene que ser un número entero.'],
    ['', { rot: 'n' }, 'Falta «n».'],
    ['1/0', { rot: 'n' }, '«n»'],
    ['1.2.3', {}, 'Dos números seguidos'],
    ['7', { min: 0, max: 5, rot: 'n' }, '«n» tiene que estar entre 0 y 5.'],
    ['-0,5', { min: 0 }, '«-0,5» no vale: tiene que ser 0 o más.'],
  ];
  for (const [texto, exige, n, aviso] of casos) {
    const leido = leeNumero(texto, exige);
    if (typeof n === 'string') expect(leido.ok ? leido.n : leido.error, texto).toContain(n);
    else expect(leido, texto).toEqual({ ok: true, n, ...(aviso && { aviso }) });
  }
});

test('the items of a list', () => {
  const casos: [string, string[]][] = [
    ['1, 2; 3 4', ['1', '2', '3', '4']],
    ['2,24 2,25', ['2,24', '2,25']],
    ['4,5; 5,2', ['4,5', '5,2']],
    ['1,2,3', ['1', '2', '3']],
    ['1,2,3; 4', ['1', '2', '3', '4']],
    ['1, 2,5, 3', ['1', '2,5', '3']],
    ['3 m, 4 m', ['3 m', '4 m']],
    ['3 m 40 cm', ['3 m', '40 cm']],
    ['1 + 2 -3 f(1, 2) a b', ['1 + 2', '-3 f(1, 2)', 'a', 'b']],
    ['f(1,5) 2,5\n7', ['f(1,5)', '2,5', '7']],
    ['10 000; 20 000; 15 000', ['10000', '20000', '15000']],
    ['-1 000; 300; 12 500,5', ['-1000', '300', '12500,5']],
    ['1 250 000, 12 500 N', ['1250000', '12500 N']],
    ['10\u2009000 20\u202f500 7', ['10000', '20500', '7']],
    ['10 000 12 500 150 160', ['10000', '12500', '150', '160']],
    ['150 160 170', ['150', '160', '170']],
    ['12 100\n13 200', ['12100', '13200']],
    ['12 500 13 250 14 100', ['12500', '13250', '14100']],
    ['12 500', ['12', '500']],
    ['8 120 130', ['8', '120', '130']],
    ['12, 18 y 24', ['12', '18', '24']],
    ['5 - 7 - 8 - 4', ['5', '7', '8', '4']],
    ['-3 - 4 - 5', ['-3', '4', '5']],
    ['2,5 – 3,1', ['2,5', '3,1']],
    ['12-14-9', ['12', '14', '9']],
    ['12-14', ['12-14']],
    ['5 - 7, 8', ['5 - 7', '8']],
    ['5 - a', ['5 - a']],
    ['x1 x2 v_3', ['x1', 'x2', 'v_3']],
    [' ', []],
  ];
  expect(partirPares('10 250; 20 300')).toEqual(['10', '250', '20', '300']);
  expect(numero('12 500 m')).toBe(12500);
  for (const [texto, trozos] of casos) expect(partirLista(texto), texto).toEqual(trozos);
  expect(lista('1,5 a; 2 π', { ambito })).toEqual([6, 2 * Math.PI]);
});

test('a point before exactly three digits may have parted thousands', () => {
  const casos: [texto: string, miles: string[], entero: string][] = [
    ['1.250 kg', ['1.250'], '1250 kg'],
    ['900, 950, 1.050', ['1.050'], '900, 950, 1050'],
    ['-2.000; 3.142', ['2.000', '3.142'], '-2000; 3142'],
    ['m:=1.250\\,\\mathrm{kg}', ['1.250'], 'm:=1250\\,\\mathrm{kg}'],
    ['2 \\cdot 12.500=', ['12.500'], '2 \\cdot 12500='],
    ...[
      '0.125',
      '1.234,5',
      '1.234.567',
      '1.2500',
      '1,250',
      '1.602·10^-19',
      '1.602\\cdot10^{-19}',
      '6.022e23',
      '1.250(2)',
    ].map((t): [string, string[], string] => [t, [], t]),
    ['2.5; 1.250', [], '2.5; 1.250'],
    ['1.250 ± 0.002', [], '1.250 ± 0.002'],
  ];
  for (const [texto, miles, entero] of casos) {
    expect(milesDudosos(texto), texto).toEqual(miles);
    expect(sinSignoDeMiles(texto), texto).toBe(entero);
  }
  expect(avisoDeMiles('1,5; 1.250')).toContain('«1.250» se leyó como 1,25, no como 1250.');
});

test('only a number that can be no thousands shows which sign is the decimal one', () => {
  const ven = (...textos: string[]) => textos.map((t) => signosDe(t));
  const [coma, punto, nada] = [
    { coma: true, punto: false },
    { coma: false, punto: true },
    { coma: false, punto: false },
  ];
  expect(ven('9{,}81', '1.250{,}50', '1.250.000', '0,125')).toEqual(Array(4).fill(coma));
  expect(ven('9.81', '1{,}250.50', '0.125', '1,250.50')).toEqual(Array(4).fill(punto));
  expect(ven('1{,}200', '4.186', '1,200', String.raw`\left\lbrack2,5\right\rbrack`, 'max(2,5)')).toEqual(
    Array(5).fill(nada),
  );
});

test('a comma is the decimal sign; who may have parted thousands with it is told, of all numbers of the line', () => {
  const [coma, punto, nada] = [
    { coma: true, punto: false },
    { coma: false, punto: true },
    { coma: false, punto: false },
  ];
  const casos: [texto: string, hoja: Signos, miles: string[]][] = [
    ['12{,}500+3{,}750=', nada, ['12,500', '3,750']],
    ['12{,}500+3{,}750=', coma, []],
    ['12{,}500+2{,}5=', nada, []],
    // who parts values with a semicolon has decimals with a comma
    [String.raw`media\left(1{,}500;2{,}300\right)=`, nada, []],
    // but not beside a whole number of their size; the coordinates of a point are of two kinds
    [String.raw`media\left(12{,}345;8{,}750;950\right)=`, { ...nada, milesimas: true }, ['12,345', '8,750']],
    [String.raw`media\left(12{,}500;950;2{,}5\right)=`, nada, []],
    [String.raw`media\left(998{,}125;1000;1001{,}250\right)=`, nada, []],
    [String.raw`A\left(1{,}500;100\right)`, nada, []],
    [String.raw`3{,}125\cdot8=`, nada, []],
    // who measures to the thousandth writes 1,500 too
    ['1{,}500+1{,}512=', { ...nada, milesimas: false }, []],
    [String.raw`3{,}125\cdot8=`, punto, ['3,125']],
    [String.raw`1{,}250\cdot0.16=`, nada, ['1,250']],
    [String.raw`max\left(1,200\right)+\left\lbrack1,200\right\rbrack=`, punto, []],
    ['12.500+3{,}750=', nada, ['12.500']],
    ['1.250+1=', punto, []],
    ['1.250+1=', { ...punto, casiComa: true }, ['1.250']],
  ];
  for (const [texto, hoja, miles] of casos) expect(milesDudosos(texto, hoja), texto).toEqual(miles);
  expect(sinSignoDeMiles('12{,}500+3{,}750=', ['12,500', '3,750'])).toBe('12500+3750=');
  for (const de of [['12,000'], '12,000; 9,455'])
    expect(avisoDeMiles(de)).toContain('«12,000» se leyó como 12, no como 12000.');
});

test('four numbers that were read as two are told, and thousands for sure are not', () => {
  expect(avisoDeTurno('12 150 14 160')).toBe(
    '«12 150 14 160» se leyó como 12150 y 14160. Si son 4 números, sepáralos con «;».',
  );
  expect(['12 000 14 160', '12 150', '12 150; 14 160', '12 150\n14 160', '98 102 105'].map(avisoDeTurno)).toEqual(
    Array(5).fill(undefined),
  );
});

test('what a field shows is read back unchanged', () => {
  for (const x of [0, -0.1, 1 / 3, 1e-7, 1.23456e-5, 6.02e23, -123456789.125]) {
    expect(numero(escribeNumero(x, 17))).toBe(x + 0);
  }
  expect(escribeNumero(0.1 + 0.2)).toBe('0.3');
});

test('names', () => {
  const casos: [string, string | null][] = [
    ['Δt', 'Deltat'],
    ['x_1', 'x_1'],
    ['2x', null],
    ['a b', null],
  ];
  for (const [texto, nombre] of casos) expect(nombreDeHoja(texto), texto).toBe(nombre);
  const r = lecturasDe(
    [
      ['θ·a + f(t)', ['t']],
      ['2+', []],
      ['b', []],
    ],
    { isFunction: (n) => n === 'f' },
  );
  expect([...r.reads, ...r.funcs]).toEqual(['theta', 'a', 'b', 'f']);
  expect([...lecturasDe([['0,5x + y = a', ['x', 'y']]], {}).reads]).toEqual(['a']);
  expect(latexDe('0,5x + y = a', ['x', 'y'])).toBe(`${latexDe('0.5x + y', ['x', 'y'])} = a`);
});

test('a text is a value of the sheet', () => {
  expect(valor('a = 3', { ambito })).toEqual(scalar(4));
  expect(() => valor('')).toThrow('Escribe una expresión.');
});

test('a blank ends a typed fraction of numbers, and nothing else', () => {
  const casos: [string, string][] = [
    ['1/2 g t^2', '1/2*g*t^2'],
    ['x - 3/4 (x + 1)', 'x - 3/4*(x + 1)'],
    ['1/2x', '1/(2*x)'],
    ['10 m/2 s', '10*m/(2*s)'],
  ];
  for (const [texto, leido] of casos) {
    const s = lee(texto);
    expect('expr' in s && s.expr && toText(s.expr), texto).toBe(leido);
  }
});

test('a fraction that took what stands behind its number says so, and so does a base that may be decimals', () => {
  const casos: [texto: string, leida: string | undefined][] = [
    ['x*log(8,2)', 'escríbelo con punto: 8.2'],
    ['5,6log(x+1,5) - 2', 'El 5 de «1,5» se leyó como la base'],
    ...['log(x;2)', 'log(8; 2)', 'log(x+2,10)', 'log(1,5x, 2)', 'log(0,5x+1,5)', 'log(x)*max(1,5)'].map(
      (t): [string, undefined] => [t, undefined],
    ),
    ['1/2x', '«1/2x» se leyó como 1/(2x)'],
    ['f(x) = 3 + 2/3x^2 - 1', '«2/3x^2» se leyó como 2/(3x^2)'],
    ['5/9(x-32)', 'escribe (5/9)·(x-32)'],
    ['h/2(B+b)', 'escribe (h/2)·(B+b)'],
    ['1/2sen(2x)', '«1/2sen(2x)» se leyó como 1/(2sen(2x))'],
    ['2 + x^1/2', 'escribe x^(1/2)'],
    ['3/2^2x', '«3/2^2x» se leyó como 3/(2^2x)'],
    ['1/2^k(x+1)', 'escribe (1/2^k)·(x+1)'],
    ['2*4180 J/kg*K*x', 'escribe J/(kg*K)'],
    ['0,082 atm·L/mol·K', 'escribe atm·L/(mol·K)'],
    ...[
      '1/2 x',
      '1/(2x)',
      '1/2*x',
      '(1/2)x',
      'x/2',
      'b/2a',
      '100 m/20s',
      '1/2pi',
      'x^1/2x',
      '1/2^k',
      '3/4^x',
      '1/2^10',
      '5/10^(n-1)',
      '1/3²',
      '9,8 m/s^2*x',
      '20 J/(kg*K)',
    ].map((t): [string, undefined] => [t, undefined]),
  ];
  for (const [texto, leida] of casos) {
    const aviso = avisoDeEscritura(texto);
    if (leida) expect(aviso, texto).toContain(leida);
    else expect(aviso, texto).toBeUndefined();
  }
});

test.each([
  ['3*e^(-2x)', 'el número e'],
  ['e^x + 1', 'el número e'],
  ['2xe^x', 'el número e'],
  ['2 + 3i', 'la unidad imaginaria'],
  ['2 - i', 'la unidad imaginaria'],
  ['sqrt(1 - e^2)', null],
  ['1000*(1 + i)^3', null],
  ['exp(-2x)', null],
  ['base^x + seis', null],
])('%s below values of e and i', (texto, que) => {
  const dice = avisoDeLetra(
    texto,
    new Map([
      ['e', scalar(0.6)],
      ['i', scalar(0.05)],
    ]),
  );
  expect(dice).toEqual(que && expect.stringContaining(`y no ${que}`));
  expect(avisoDeLetra(texto, new Map())).toBeNull();
});

test.each([
  ['senx', 'sin(x)'],
  ['2cosα', '2*cos(alpha)'],
  ['sen30°', 'sin(30*deg)'],
  ['xln2x', 'x*ln(2*x)'],
  ['xsen(x)', 'x*sin(x)'],
  ['senxcosx', 'sin(x)*cos(x)'],
  ['senx/x', 'sin(x)/x'],
  ['senx²', 'sin(x^2)'],
  ['3·log2 + log10(5)', '3*log(2) + log10(5)'],
  ['arcsenx', 'asin(x)'],
  ['log₂x + log_3(9)', 'log2(x) + (ln(9)/ln(3))'],
  ['log_2,5(x)', '(ln(x)/ln(2.5))'],
  ['e^{2x} + ³√x', 'e^(2*x) + cbrt(x)'],
  // the sheet's own name, a unit and words stay one
  ['cosa', 'cosa'],
  ['1 pc', '1*pc'],
  ['seno', 'seno'],
  ['2cota', '2*cota'],
])('%s: a function takes what is glued to it', (texto, es) => {
  const s = lee(texto, { esVariable: (n) => n === 'cosa' });
  expect('expr' in s && s.expr ? toText(s.expr) : '').toBe(es);
});
