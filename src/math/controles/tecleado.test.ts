import '../../core/evaluador';
import { expect, test } from 'vitest';
import { quantity, scalar } from '../../core/unidades/magnitud';
import { cantidadTecleada, numeroTecleado } from './tecleado';

test('a number typed for a control may be calculated, and come in another unit of the same kind', () => {
  const casos: [texto: string, unidad: string, n: number][] = [
    ['2,5', 'm', 2.5],
    ['10^-7', '', 1e-7],
    ['√(9+16)', '', 5],
    ['π/6 rad', 'deg', 30],
    ['30 cm', 'm', 0.3],
    ['30 cm', '', Number.NaN],
    ['2 kg', 'm', Number.NaN],
    ['', '', Number.NaN],
  ];
  for (const [texto, unidad, n] of casos) expect(numeroTecleado(texto, unidad), texto).toBe(n);
});

test('below a value of e, e² is the square of that', () => {
  expect(numeroTecleado('e^2', '', { get: (n) => (n === 'e' ? scalar(7) : undefined) })).toBe(49);
});

test('a quantity keeps the unit in which it was written, and reads the names of the sheet', () => {
  const ambito = { get: (n: string) => (n === 'm' ? quantity(5, 'kg') : undefined) };
  expect(cantidadTecleada('2 h 30 min', ambito)).toEqual({ value: 2.5, unit: 'h' });
  expect(cantidadTecleada('30 m³/15 min', ambito)).toEqual({ value: 2, unit: 'm^3/min' });
  expect(cantidadTecleada('3·m', ambito)).toEqual({ value: 15, unit: 'kg' });
  const enMetros = ['½', '3²', '√2', '2/3'].map((t) => cantidadTecleada(t, ambito, 'm'));
  expect(enMetros.map(({ value, unit }) => `${value.toFixed(2)} ${unit}`)).toEqual([
    '0.50 m',
    '9.00 m',
    '1.41 m',
    '0.67 m',
  ]);
  expect(cantidadTecleada('π/6', ambito, 'deg')).toEqual({ value: 30, unit: 'deg' });
  expect(cantidadTecleada('½ km', ambito, 'm')).toEqual({ value: 0.5, unit: 'km' });
  expect(() => cantidadTecleada('2x', ambito)).toThrow('«x»');
});
