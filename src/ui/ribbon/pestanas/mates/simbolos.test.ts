/*
 * Keeps the names typed by hand in the ribbon equal to those of the symbol catalogue.
 */
import { expect, test } from 'vitest';
import { NombresSimbolos } from '../../../../datos/simbolos';
import { A_LA_VISTA } from './simbolos';

test('the symbols of the ribbon, which come before the catalogue, are called as there', () => {
  // Collects the offenders instead of stopping at the first, so a failure lists them all. Entries
  // that write something other than what they show, and symbols that the catalogue does not name,
  // are left out.
  const otros = A_LA_VISTA.filter(([latex, nombre, escrito]) => {
    const suyo = escrito ? undefined : NombresSimbolos.de(latex);
    return suyo && suyo.n !== nombre;
  });
  expect(otros).toEqual([]);
});
