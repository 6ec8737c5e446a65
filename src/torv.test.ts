import { expect, test } from 'vitest';
import { alPedir, type Modulos, pide, registra } from './torv';

test('an engine is fetched by the first who asks, and again after a failure', async () => {
  let veces = 0;
  alPedir({
    Riemann: async () => {
      veces++;
      if (veces === 1) throw new Error('sin red');
      registra('Riemann', { sumas: 1 } as unknown as Modulos['Riemann']);
    },
  });
  await expect(pide('Riemann')).rejects.toThrow('sin red');
  expect([await pide('Riemann'), await pide('Riemann'), veces]).toEqual([{ sumas: 1 }, { sumas: 1 }, 2]);
  await expect(pide('Eulerianas')).rejects.toThrow('no está en esta versión');
});
