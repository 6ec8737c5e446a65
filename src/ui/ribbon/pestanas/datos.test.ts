import { expect, test } from 'vitest';
import { CONSTANTES } from '../../../core/evaluador/constantes';
import { Units } from '../../../core/unidades';
import { A_MANO, CAMPOS } from '../../../datos/constantes-clase';
import { FAMILIAS } from '../../../datos/unidades-clase';
import { cifrasDe, valorDe } from './constantes/ficha';
import { conPrefijo, escribe, nombreDe } from './unidades/escribe';

const repetidos = (lista: string[]): string[] => lista.filter((x, i) => lista.indexOf(x) !== i);

test('every unit and constant offered exists, once, with a name', () => {
  const unidades = FAMILIAS.flatMap((f) => f.unidades);
  expect(repetidos(unidades)).toEqual([]);
  expect(unidades.filter((u) => !Units.parseUnit(u).dim)).toEqual([]);
  expect(unidades.filter((u) => /[/^]/.test(u) && nombreDe(u) === u)).toEqual([]);
  expect(FAMILIAS.filter((f) => !f.unidades.includes(f.principal))).toEqual([]);

  const constantes = CAMPOS.flatMap(([, nombres]) => nombres);
  expect(repetidos(constantes)).toEqual([]);
  expect([...constantes, ...A_MANO].filter((n) => !CONSTANTES[n])).toEqual([]);
});

test.each([
  ['k', 'm', 'km'],
  ['u', 'm', 'um'],
  ['M', 'eV', 'MeV'],
  // These letters together are another unit: minute, candela, nautical mile, carat, pint, parts per million.
  ['m', 'in', null],
  ['c', 'd', null],
  ['n', 'mi', null],
  ['c', 't', null],
  ['p', 't', null],
  ['p', 'pm', null],
  ['k', 'kg', null],
  ['k', 'degC', null],
])('%s before %s gives %s', (prefijo, unidad, junta) => {
  expect(conPrefijo(prefijo, unidad)).toBe(junta);
});

test.each([
  ['degC', null, '\\,\\mathrm{°C}', false],
  ['um', null, '\\,\\mathrm{\\mu m}', false],
  ['m/s^2', null, '\\,\\mathrm{m/s^{2}}', false],
  ['m', 'u', '\\,\\mathrm{\\mu m}', false],
  ['min', 'k', '\\,\\mathrm{min}', true],
])('%s with the prefix %s is written %s', (unidad, prefijo, latex, sinPrefijo) => {
  expect(escribe(unidad, prefijo)).toEqual({ latex, sinPrefijo });
});

test.each([
  [299792458, 9],
  [9.80665, 6],
  [273.15, 5],
  [1e-12, 1],
  [-274, 3],
])('%d is written with %d digits', (valor, cifras) => {
  expect(cifrasDe(valor)).toBe(cifras);
});

test('a constant reads as people write it', () => {
  expect([valorDe('c', 4), valorDe('g_0', 6), valorDe('G', 4)]).toEqual([
    '2,998×10⁸ m/s',
    '9,80665 m/s²',
    '6,674×10⁻¹¹ N·m²/kg²',
  ]);
});
