import { afterEach, expect, test, vi } from 'vitest';
import { prefs } from '../kits/dom';
import { TORV } from '../torv';
import { CintaSimple } from './cinta-simple';

const app = (tab: string) => {
  const ribbon = { tab, showTab: vi.fn(), sync: vi.fn() };
  const toast = vi.fn();
  Reflect.set(TORV, 'App', { ribbon, toast });
  return { ribbon, toast };
};

afterEach(() => {
  CintaSimple.pon(false, true);
  prefs.borra('torv-cinta');
  Reflect.deleteProperty(TORV, 'App');
});

test.each([
  ['unidades', ['inicio']],
  ['ver', undefined],
])('turned on while %s is on show', (tab, muestra) => {
  const { ribbon, toast } = app(tab);
  CintaSimple.alterna();
  expect([CintaSimple.activa(), prefs.lee('torv-cinta')]).toEqual([true, 'simple']);
  expect(ribbon.showTab.mock.calls[0]).toEqual(muestra);
  expect(toast.mock.calls[0]?.[0]).toMatch(/^Cinta simple/);
  CintaSimple.alterna();
  expect([CintaSimple.activa(), prefs.lee('torv-cinta')]).toEqual([false, 'completa']);
});

test.each([
  ['simple', true],
  ['completa', false],
  ['otra cosa', false],
])('a stored "%s" comes back without a notice', (valor, activa) => {
  const { toast } = app('inicio');
  prefs.guarda('torv-cinta', valor);
  CintaSimple.init();
  expect([CintaSimple.activa(), toast.mock.calls.length]).toEqual([activa, 0]);
});
