import { expect, test } from 'vitest';
import { buscar, equivale, sugerencias } from './busca';
import { dimVec } from './dimension';
import { familiaDe, magnitudDe } from './familias';
import { parseUnit } from './registro';

const simbolos = (texto: string, max?: number): string[] => buscar(texto, max).map((h) => h.sym);

test('finds units by symbol, name and magnitude, the closest first', () => {
  expect(simbolos('m')[0]).toBe('m');
  expect(simbolos('pa')[0]).toBe('Pa');
  expect(simbolos('pulgada')[0]).toBe('in');
  expect(simbolos('presion')).toEqual(expect.arrayContaining(['Pa', 'bar', 'atm', 'psi']));
  expect(simbolos('PRESIÓN', 3)).toHaveLength(3);
  expect(simbolos('  ')).toEqual([]);
});

test('offers the units of a dimension', () => {
  expect(
    sugerencias('Pa')
      .map((s) => s.sym)
      .join(' '),
  ).toBe('Pa kPa MPa hPa bar mbar atm at psi ksi torr mmHg inHg mH2O mmH2O');
  expect(sugerencias('km/L').map((s) => s.escribir)).toEqual(['km/L', 'mi/gal']);
  expect(sugerencias(parseUnit('m*kg'))).toMatchObject([{ escribir: 'm·kg', nombre: 'unidades base del SI' }]);
  expect(sugerencias(dimVec())).toEqual([]);
  expect(sugerencias('xyz')).toEqual([]);
  expect(['kg/mol', 'N', 'N*m/kg^2'].map((u) => magnitudDe(parseUnit(u).dim))).toEqual(['masa molar', 'fuerza', '']);
  expect([familiaDe(parseUnit('rpm').dim), familiaDe(parseUnit('Hz').dim)]).toEqual([
    'velocidad angular',
    'frecuencia',
  ]);
});

test('says what one unit is in others', () => {
  const casos: Record<string, string> = {
    km: '1 km = 1000 m',
    m: '',
    hp: '1 hp = 745.69987 W',
    ohm: '1 ohm = 1 Ω',
    degC: '1 degC → escala con origen desplazado',
  };
  for (const [sym, texto] of Object.entries(casos)) expect(equivale(sym)).toBe(texto);
  expect(() => equivale('xyz')).toThrow();
});
