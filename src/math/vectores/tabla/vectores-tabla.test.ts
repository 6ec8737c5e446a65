import { expect, test } from 'vitest';
import { VectoresTabla as T } from '.';

test.each([
  [0, '0'],
  [-2.5, '−2,5'],
  [0.0001, '0,0001'],
  [0.00009, '9·10⁻⁵'],
  [9_999_999_000, '1·10¹⁰'],
  [999_999_999.6, '1000000000'],
  [1234567.89, '1234570'],
  [null, '—'],
])('%s is written %s', (x, texto) => {
  expect(T.fmt(x)).toBe(texto);
});

test('a number fits its column without losing whole digits', () => {
  const anchos = [100, 52, 45, 20];
  expect(anchos.map((px) => T.fmtCabe(30.456, px, true))).toEqual(['30,46', '30,46', '30,46', '30']);
  expect(anchos.map((px) => T.fmtCabe(123456, px))).not.toContain('123000');
  expect(T.fmtCabe(1 / 3, 45)).toBe('0,333');
  for (const px of [60, 50, 40]) expect(T.letraQueCabe(T.fmtCabe(-12345.678, px), px)).toBeGreaterThanOrEqual(8);
});

test.each([
  ['2,500', 2.5],
  ['0.500', 0.5],
  ['12.5000', 12.5],
  ['1 500', 1500],
  ['3/4', 0.75],
  ['2,5·10^3', 2500],
  ['2,5×10⁻³', 0.0025],
  ['−3', -3],
  ['1.500', /puede ser 1500 .* o 1,500/],
  ['1/0', /divide entre cero/],
  ['1,2,3', /más de un separador/],
  ['F_1', /no es un número/],
  ['12 500,5', 12500.5],
  ['2 1/2', /no es un número/],
  ['1e999', /demasiado grande/],
  [' ', /vacía/],
])('the cell «%s»', (texto, sale) => {
  const r = T.leeNumero(texto);
  if (typeof sale === 'number') expect(r).toEqual({ ok: true, valor: sale });
  else expect(r.ok ? '' : r.error).toMatch(sale);
});

test('angles in degrees, radians and parts of π', () => {
  const en = (t: string): number | string => {
    const r = T.leeAngulo(t);
    return r.ok ? Number(r.grados.toFixed(4)) : r.error;
  };
  expect(['30', '30 grados', '0,5 rad', 'π/6', '2π', '-π', '3/4 rad'].map(en)).toEqual([
    30, 30, 28.6479, 30, 360, -180, 42.9718,
  ]);
  expect(en('π/0')).toBe('«π/0» divide entre cero.');
  expect(en('1.500°')).toMatch(/puede ser/);
});

test.each([
  [[3, 4], 'mod', '10', 2, [6, 8]],
  [[3, 4], 'mod', '0', 2, [0, 0]],
  [[3, 4], 'theta', '90', 2, [0, 5]],
  [[3, 4], 'x', '−1', 2, [-1, 4]],
  [[0, 0, 5], 'phi', '90', 3, [5, 0, 0]],
  [[3, 4], 'mod', '-1', 2, /no puede ser negativo/],
  [[0, 0], 'theta', '30', 2, /es nulo/],
  [[0, 0, 5], 'theta', '30', 3, /Con φ = 0°/],
  [[1, 0, 0], 'phi', '190', 3, /va de 0°/],
  [[3, 4], 'z', '1', 2, /no hay componente z/],
] as const)('%j with %s = %s', (comps, campo, texto, dim, sale) => {
  const r = T.aplicaCelda(comps, campo, texto, dim);
  if (sale instanceof RegExp) expect(r.ok ? '' : r.error).toMatch(sale);
  else expect(r.ok && r.comps).toEqual(sale);
});

test('direction cosines are set right when rounded, and refused when wrong', () => {
  const r = T.deCosenos(1, [0.577, 0.577, 0.577]);
  expect(r.ok && [Math.hypot(...r.comps).toFixed(9), r.avisos.length]).toEqual(['1.000000000', 1]);
  expect(T.deCosenos(1, [0.5, 0.5, 0.5])).toMatchObject({ ok: false, suma: 0.75 });
  expect(T.deCosenos(2, [90, 90, 0], { angulos: true })).toMatchObject({ comps: [0, 0, 2] });
  const { r: largo, theta, phi } = T.esfericas(T.cartesianas(2, 30, 60));
  expect([largo, theta!, phi!].map((x) => x.toFixed(9))).toEqual(['2.000000000', '30.000000000', '60.000000000']);
});

test('columns fold before they shrink, and always fit', () => {
  const natural = T.planColumnas(9999, 3).ancho;
  const modos = [natural, natural - 1, 300].map((a) => T.planColumnas(a, 3));
  expect(modos.map((p) => p.modo)).toEqual(['ancha', 'estrecha', 'compacta']);
  expect(modos.map((p) => p.plegadas.length)).toEqual([0, 3, 3]);
  expect(modos[2]!.ancho).toBeLessThanOrEqual(300);
});

test('names of results in order, and the same operation found again', () => {
  const nombre = (base: string, ...usados: string[]) => T.nombreEnOrden(base, new Set(usados), (n) => n === 'C');
  expect([nombre('R'), nombre('R', 'R', 'R_2'), nombre('C')]).toEqual(['R', 'R_3', 'C_1']);
  expect(T.nombreEnOrden('R', { R: true, R_2: false })).toBe('R_2');
  const ops = [{ id: 'o1', tipo: 'suma' as const, args: ['a', 'b'], color: '' }];
  expect(T.mismaOperacion(ops, 'suma', ['b', 'a'])).toBe(ops[0]);
  const resta = [{ ...ops[0]!, tipo: 'resta' as const }];
  expect(T.mismaOperacion(resta, 'resta', ['b', 'a'])).toBeNull();
});
