/*
 * Runs the unit picker's functions against the real unit data, with nothing replaced, so a change
 * in the families or names can alter what is expected here. It covers reading a typed unit, the
 * order of search results and the completeness of the catalogue.
 */
import { expect, test } from 'vitest';
import { familias } from '../../core/unidades/familias';
import { busca } from './busca';
import { catalogo, familiaDeSym, frecuentes, nombreDe } from './catalogo';
import { valida } from './valida';

test('a typed unit is kept by its own symbol', () => {
  // Typed text, symbol kept, magnitude. Both spellings of the newton metre keep their own sign yet
  // share a family.
  const casos: [string, string, string | null][] = [
    ['newton', 'N', 'fuerza'],
    ['Kg', 'kg', 'masa'],
    ['metros', 'm', 'longitud'],
    ['m/s²', 'm/s^2', 'aceleración'],
    ['ºC', 'degC', 'temperatura'],
    ['kg × m/s^2', 'kg*m/s^2', 'fuerza'],
    ['metros por segundo', 'm/s', 'velocidad'],
    ['N*m', 'N*m', 'torque (momento de fuerza)'],
    ['N·m', 'N·m', 'torque (momento de fuerza)'],
  ];
  for (const [texto, sym, familia] of casos) expect(valida(texto)).toMatchObject({ ok: true, sym, familia });
  // Blank text is valid too; only `vacia` tells it from a real unit.
  expect(valida('  ')).toMatchObject({ ok: true, vacia: true, sym: '' });
  expect(valida('kg#').msg).toContain('Solo letras');
  expect(valida('presión').msg).toContain('«presión» no es una unidad que conozca');
});

test('finds units, and keeps the order of a magnitude', () => {
  expect(busca('newton')[0]?.sym).toBe('N');
  // No unit is called this, so the cards come through the family's name, ranked 300 plus their
  // position, which keeps the family's own order.
  expect(
    busca('presión')
      .slice(0, 5)
      .map((f) => f.sym),
  ).toEqual(['Pa', 'kPa', 'MPa', 'hPa', 'bar']);
  expect(busca('m/s')[0]).toMatchObject({ sym: 'm/s', nombre: 'velocidad', bonito: 'm/s' });
  expect(busca('pulgada')[0]).toMatchObject({ sym: 'in', equivale: '1 in = 0,0254 m' });
  expect(busca('gigavat').map((f) => f.sym)).toContain('GW');
  expect(busca('')).toEqual([]);
});

test('the catalogue holds every family once, and every card is a unit', () => {
  const deArea = catalogo().flatMap((a) => a.familias);
  // Sorted on both sides because the areas arrange the families differently; one lost or repeated
  // would still show.
  expect(deArea.map((f) => f.nombre).sort()).toEqual(
    familias()
      .map((f) => f.nombre)
      .sort(),
  );
  // An empty name means that the symbol is no unit. The second argument names the culprit if the
  // check fails.
  for (const f of [...deArea.flatMap((d) => d.unidades), ...frecuentes()]) expect(nombreDe(f.sym), f.sym).not.toBe('');
  expect(familiaDeSym('Bq')).toBe('actividad radiactiva');
  expect(familiaDeSym('zzz')).toBeNull();
});
