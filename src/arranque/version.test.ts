import { expect, test, vi } from 'vitest';
import { direccionLimpia, vaciaCajas } from './version';

const CASA = 'https://escuela.example/torvaly/';

test.each([
  ['', '?torv-limpio=2.0.0'],
  ['#hoja=abc', '?torv-limpio=2.0.0#hoja=abc'],
  ['?a=1', '?a=1&torv-limpio=2.0.0'],
  ['?torv-limpio=1.9.0&a=1#h', '?torv-limpio=2.0.0&a=1#h'],
  ['?torv-limpio=2.0.0#h', null],
])('la dirección «%s» tras actualizar', (antes, despues) => {
  expect(direccionLimpia(CASA + antes, '2.0.0')).toBe(despues && CASA + despues);
});

test('una actualización conserva lo preparado para una clase sin conexión', async () => {
  const cajas = new Set(['torv-v1.0.0', 'torv-v2.0.0', 'torv-cdn']);
  vi.stubGlobal('caches', { keys: async () => [...cajas], delete: async (n: string) => cajas.delete(n) });
  await vaciaCajas('2.0.0');
  vi.unstubAllGlobals();
  expect([...cajas]).toEqual(['torv-v2.0.0', 'torv-cdn']);
});
