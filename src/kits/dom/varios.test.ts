/*
 * Pins down that comparison folds case and Latin accents but leaves other signs alone, and that
 * preferences fail quietly where no storage exists.
 */
import { expect, test } from 'vitest';
import { pela, prefs } from '.';

test.each([
  ['Árbol Ñandú', 'arbol nandu'],
  ['ENERGÍA cinética', 'energia cinetica'],
  ['ω₀ ≥ 3', 'ω₀ ≥ 3'],
])('%s is compared as %s', (texto, igual) => {
  expect(pela(texto)).toBe(igual);
});

test('where there is no storage nothing is kept and nothing throws', () => {
  expect(prefs.guarda('torv-x', '1')).toBe(false);
  expect(prefs.lee('torv-x')).toBeNull();
  expect(prefs.leeDatos('torv-x')).toBeNull();
  prefs.borra('torv-x');
});
