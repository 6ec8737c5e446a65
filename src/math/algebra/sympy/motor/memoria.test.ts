/*
 * Runs olvidaAnteriores on an in-memory Set posing as the cache, then compares the addresses left.
 */
import { expect, test, vi } from 'vitest';
import { olvidaAnteriores } from './memoria';

test('only the runtimes of earlier versions of this very program are forgotten', async () => {
  const casa = 'https://escuela.example/torvaly/';
  // The first is inside the folder passed below, the second outside its parent python/, so a
  // different condition spares each.
  const quedan = [`${casa}python/nueva/libs.zip`, 'https://escuela.example/otra/python/vieja/libs.zip'];
  const guardadas = new Set([`${casa}python/vieja/libs.zip`, ...quedan]);
  const caja = {
    keys: async () => [...guardadas].map((url) => ({ url })),
    delete: async ({ url }: { url: string }) => guardadas.delete(url),
  };
  vi.stubGlobal('location', new URL(casa));
  vi.stubGlobal('caches', { has: async () => true, open: async () => caja });
  // An explicit folder means the default, indiceLocal(), is not evaluated.
  await olvidaAnteriores(`${casa}python/nueva/`);
  vi.unstubAllGlobals();
  expect([...guardadas]).toEqual(quedan);
});
