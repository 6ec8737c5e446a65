import { expect, test } from 'vitest';
import { Document } from '../../core/documento';
import { parse } from '../../core/lenguaje/sentencia';
import type { LabRegion, ResultadoLab } from '../../regions/lab';
import { resultado, resultadoBajo } from '../comun/revisa.prueba';
import { Incertidumbre } from '.';

const { compacta, redondea, tStudent } = Incertidumbre;

const de = (pestana: string, campos: Record<string, string> = {}): ResultadoLab =>
  resultado('lab-incertidumbre', pestana, campos);
const ficha = (r: ResultadoLab, rot: string): unknown => {
  const c = r.resultados?.find((x) => x.rot === rot);
  return c?.txt ?? c?.tex;
};

test.each([
  [9.7912345, 0.0642, 0, '9,79(6)'],
  [2.2428571, 0.01029, 0, '2,243(10)'],
  [0.35, 0.1, 1, '0,4(1)'],
  [-2.25, 0.5, 0, '−2,2(5)'],
  [2.25, 0.5, 0, '2,3(5)'],
  [1.234, 0.097, 1, '1,2(1)'],
  [1.23456, 0.0996, 2, '1,23(10)'],
  [1234.5, 60, 0, '1230(60)'],
  [6.02214076e23, 1.2e16, 0, '6,02214076(12) × 10²³'],
  [1.6e-19, 5e-27, 0, '1,60000000(5) × 10⁻¹⁹'],
  [9.8, 1e-300, 0, '9,8 ± 1×10^−300'],
  [3, 0, 0, '3'],
])('%d ± %d with %d digits', (v, u, cifras, escrito) => expect(compacta(redondea(v, u, cifras))).toBe(escrito));

test('Student between the rows of its table and beyond them', () => {
  expect([0.5, 6, 150].map(tStudent)).toEqual([12.71, 2.447, 1.96]);
  expect(tStudent(22)).toBeCloseTo(2.0756, 10);
});

test('an exact constant may be as small as the charge of an electron, an uncertainty as fine as rounding', () => {
  const r = de('propaga', {
    f: 'sqrt(2*q*V/m)',
    vars: 'q = 1.602176634e-19\nV = 100 ± 1\nm = 9.109e-31',
    unidad: 'm/s',
  });
  expect(ficha(r, 'compacta')).toBe('5,93(3) × 10⁶ m/s');
  const fina = de('propaga', { f: 'x^2', vars: 'x = 2 ± 1e-17', unidad: '' });
  expect(ficha(fina, 'u_c (k = 1)')).toBe('4\\times 10^{\\text{−}17}');
});

test.each([
  ['propaga', { f: 'm/n', vars: 'm = 3.20 g ± 0.05 g\nn = 2', unidad: 'g' }, '1,600(25) g'],
  ['escritura', { v: '5,02 cm', u: '1 mm', unidadE: 'cm' }, '5,02(10) cm'],
  ['ab', { datosB: '121 mm; 12,3 cm; 12,2', res: '1 mm', exac: '', unidadB: 'cm' }, '12,20(13) cm'],
])('in %s quantities come in the unit of the result', (pestana, campos, escrito) =>
  expect(ficha(de(pestana, campos), 'compacta')).toBe(escrito),
);

test('a pendulum', () => {
  const r = de('propaga');
  expect(ficha(r, 'compacta')).toBe('9,81(5) m/s²');
  expect(r.tabla?.filas.map((f) => [f[0], f[6]])).toEqual([
    ['T', '88,6 %'],
    ['L', '11,4 %'],
  ]);
  expect(r.aviso).toContain('bajaría solo a 0,0437');
});

test.each([
  ['a unit written once holds for both', 'L = 125.0 ± 0.2 cm', '1,2500(20) m'],
  ['in either place', 'L = 125.0 cm ± 0.2', '1,2500(20) m'],
  ['a difference of °C is one of kelvins', 'L = 25 °C ± 0,5 °C', '298,2(5) K'],
  ['per cent', 'L = 2,50 +/- 2 %', '2,50(5)'],
  ['as the laboratory writes its results', 'L = 1,250(2) m', '1,2500(20) m'],
  ['with whole numbers and a power of ten', 'L = 12(3) × 10³', '12000(3000)'],
  ['value and uncertainty in parentheses', 'L = (1,25 ± 0,02) m', '1,250(20) m'],
  ['in parentheses, in per cent', 'L = (2,50 ± 2 %) kg', '2,50(5) kg'],
])('%s', (_, vars, escrito) => expect(ficha(de('propaga', { f: 'L', vars, unidad: '' }), 'compacta')).toBe(escrito));

test.each<[vars: string, f: string, unidad: string, dice: string | null]>([
  ['a = 2 ± 0,1 [m]\nb = 50 ± 1 [cm]', 'a*b', 'm^2', 'con ellas saldría 1 m²'],
  ['a = 3 ± 0,1 [m]\nb = 40 ± 1 [cm]', 'a*b', '', 'con ellas saldría 1,2 m²'],
  ['a = 30 ± 1 [°]', 'sin(a)', '', '«a = 30 ± 1 °»'],
  ['a = 30 ± 1', 'sin(a)', '', 'Si son grados, escribe el signo: 30°'],
  ['a = 30 ± 1 °', 'sin(a)', '', null],
  ['a = 3 ± 0,1 [cm]\nb = 40 ± 1 [cm]', 'a*b', 'cm^2', null],
  ['a = 3 ± 0,1 [km]\nb = 40 ± 1 [h]', 'a/b', '', null],
])('%s: units in brackets, and angles, are told where they would change the number', (vars, f, unidad, dice) => {
  const { aviso = '' } = de('propaga', { f, vars, unidad });
  if (dice) expect(aviso).toContain(dice);
  else expect(aviso).not.toMatch(/corchetes|grados/);
});

test('measurements stand in lines, or in one parted by semicolons', () => {
  const vars = 'L = 1.250 ± 0.002; T = 2.243 ± 0.005';
  expect(ficha(de('propaga', { f: '4*pi^2*L/T^2', vars, unidad: '' }), 'compacta')).toBe('9,81(5)');
});

test('data with units keep them', () => {
  const datos = '150 cm; 160 cm; 170 cm';
  expect(ficha(de('serie', { datos }), 'resultado')).toContain('\\mathrm{cm}');
  expect(ficha(de('serie', { datos, unidadS: '' }), 'media x̄')).toBe('160');
  expect(ficha(de('serie', { datos, unidadS: 'm' }), 'media x̄')).toBe('1{,}6');
  expect(ficha(de('ab', { datosB: '2,41 s; 2,43 s', res: '', exac: '' }), 'compacta')).toMatch(/ s$/);
});

test('the result comes in the unit that was asked for, when it is one of its own', () => {
  const vars = 'r = 3.0 ± 0.1 cm';
  expect(ficha(de('propaga', { f: '2*pi*r', vars, unidad: 'cm' }), 'compacta')).toBe('18,8(6) cm');
  expect(de('propaga', { f: '2*pi*r', vars, unidad: 's' }).aviso).toContain('La unidad «s» no es la de este resultado');
  expect(de('propaga', { f: '2*pi*r', vars: 'r = 3.0 ± 0.1', unidad: 'cm' }).aviso).toBeUndefined();
});

test('who forgets a measurement that is also a unit is told', () => {
  const vars = 'm = 2 ± 0.1\nh = 3 ± 0.1';
  expect(de('propaga', { f: 'm*g*h', vars }).aviso).toContain('«g» no está entre las medidas');
  expect(de('propaga', { f: 'ρ = pi*m/h', vars }).aviso).toBeUndefined();
});

test('a measurement hides the name of the sheet, and the formula reads what stands above', () => {
  const campos = { f: 'm*g', vars: 'm = 2 ± 0.1' };
  const r = resultadoBajo(['g := 10', 'm := 1000'], 'lab-incertidumbre', 'propaga', campos);
  expect([ficha(r, 'compacta'), r.aviso]).toEqual(['20,0(10) m/s²', undefined]);
});

test('a measurement follows the value of the sheet that it was given', () => {
  const doc = new Document();
  const vars = 'L = largo ± duda';
  const region = { type: 'lab-incertidumbre', id: 'r', x: 0, y: 1000, campos: { f: 'L', vars, unidad: '' } };
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [region] });
  const con = (largo: string, duda: string): unknown => {
    for (const [id, d] of [largo, duda].entries()) {
      doc.graph.set(`d${id}`, { statement: parse(d), order: [id * 20, 0] });
    }
    doc.recompute();
    return ficha((doc.regions.get('r') as unknown as LabRegion)._res!, 'compacta');
  };
  expect(con('largo := 3', 'duda := 0.5')).toBe('3,0(5)');
  expect(con('largo := 4', 'duda := 0.5')).toBe('4,0(5)');
  expect(con('largo := 4', 'duda := 0.3')).toBe('4,0(3)');
});

test.each([
  [{ vars: 'θ = 3' }, 'No entiendo la línea «θ = 3»'],
  [{ vars: 'L = 1 ± -2' }, 'debe ser un número positivo'],
  [{ vars: 'L = 1\nL = 2' }, '«L» está dos veces.'],
  [{ vars: 'L = 2 m ± 1 s' }, 'no se pueden comparar'],
  [{ f: 'L + 3 m', vars: 'L = 2' }, 'No se puede sumar'],
  [{ f: 'sqrt(L)', vars: 'L = 0 ± 0.1' }, 'No se pudo derivar respecto de «L»'],
])('%o', (campos, error) => expect(de('propaga', campos).error).toContain(error));

test('a reading far off is pointed at, and equal ones have no spread', () => {
  const lejos = de('serie', { datos: `${'10,0 '.repeat(9)}10,5` });
  expect(lejos.aviso).toContain('El dato 10,5 está a 2,85 desviaciones');
  const iguales = de('serie', { datos: '0,1 0,1 0,1' });
  expect([ficha(iguales, 's (dispersión)'), iguales.aviso]).toEqual(['0', expect.stringContaining('Con 3 medidas')]);
});

test('slope and intercept of one line depend on each other', () => {
  // at the mean of the x, the height of the line is as sure as the mean of the y
  const r = de('ajuste', { deriv: 'm*0.6 + b', unidadA: '' });
  expect(r.pasos?.some((p) => p.tex?.includes('u(m; b)'))).toBe(true);
  expect(ficha(r, 'compacta')).toBe('2,412(4)');
  expect(ficha(de('ajuste'), 'compacta')).toBe('9,83(3) m/s²');
});

test.each([
  [9.7912, 0.06, 'es contradictorio', ['9,7912 ± 0,06 m']],
  [2.5, 0.5, 'no hay nada que cortar', []],
  [2, 0.05, 'no hay nada que cortar', ['2 ± 0,05 m']],
  [6.02214076e23, 1.2e16, 'no hay nada que cortar', []],
])('%d ± %d is blamed only for digits that it has', (v, u, dice, malas) => {
  const { pasos = [], tabla } = de('escritura', { v: String(v), u: String(u), unidadE: 'm' });
  expect(pasos.map((p) => p.nota).join(' ')).toContain(dice);
  const mal = tabla!.filas.filter((f) => typeof f[1] === 'object' && f[1].txt === 'mal');
  expect(mal.map((f) => f[0])).toEqual(malas);
});

test('how much 1.96 falls short, and that with many readings it does not', () => {
  const notas = (datos?: string): string => JSON.stringify(de('serie', datos ? { datos } : {}).pasos);
  // 1 − 1.96/2.447
  expect(notas()).toContain('en un 19,9 %');
  expect(notas(Array.from({ length: 120 }, (_, i) => i % 7).join(' '))).toContain('ya es casi el de la distribución');
});

test.each([
  ['serie', 'datos'],
  ['ab', 'datosB'],
])('one reading with its decimal comma is not two: %s', (pestana, campo) => {
  expect(de(pestana, { [campo]: '7,5' }).error).toContain('al menos dos medidas');
});
