/*
 * Checks in a real browser that the pointer values are accepted as CSS and that both ways of
 * publishing the variables work. The first test relies on the installation done by importing the
 * module and has to run before the second, which leaves variables on the root.
 */
import { expect, test, vi } from 'vitest';
import { Cursores } from '.';
import { DIBUJOS } from './dibujos';

test('the browser takes every pointer, from the module and from the style sheets', () => {
  const nodo = document.createElement('div');
  document.body.append(nodo);
  for (const nombre of Object.keys(DIBUJOS)) {
    // A browser ignores a value it cannot parse, so without this reset the previous pointer would
    // remain and hide a refusal.
    nodo.style.cursor = '';
    nodo.style.cursor = Cursores.css(nombre);
    expect(nodo.style.cursor, nombre).toContain('url(');
  }
  nodo.style.cursor = 'var(--torv-cur-mano-cerrada, wait)';
  expect(getComputedStyle(nodo).cursor).toMatch(/^url\(.+, grabbing$/);
  // Empty here means that the variables came from the adopted sheet and not from the root's own
  // style.
  expect(document.documentElement.style.getPropertyValue('--torv-cur-cruz')).toBe('');
  nodo.remove();
});

test('without adopted style sheets the root carries the variables', () => {
  // Makes the constructor call inside instala throw, which leads to its second way.
  vi.stubGlobal('CSSStyleSheet', undefined);
  expect(Cursores.instala(document)).toBe('estilo');
  vi.unstubAllGlobals();
  expect(document.documentElement.style.getPropertyValue('--torv-cur-cruz')).toMatch(/crosshair$/);
  expect(Cursores.instala(null)).toBe('');
});
