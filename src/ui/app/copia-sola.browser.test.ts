import { afterEach, expect, test, vi } from 'vitest';
import { Document } from '../../core/documento';
import type { Aplicacion } from './app';
import { copiaSola } from './copia-sola';

afterEach(() => void vi.useRealTimers());

test('a correction is stored at once, unless copies take long or fail: then it waits for its turn', async () => {
  vi.useFakeTimers();
  const doc = new Document();
  let tarda = 0;
  const guarda = vi.fn(() => new Promise<boolean>((listo) => setTimeout(listo, tarda, true)));
  const app = { doc, _dirty: true, _fallosAuto: 0, _guardando: null as unknown, _autosaveTick: guarda };
  copiaSola(app as unknown as Aplicacion);
  const copias = async (ms: number): Promise<number> => {
    guarda.mockClear();
    doc.emit('change', { ev: 'update', payload: null });
    await vi.advanceTimersByTimeAsync(ms);
    return guarda.mock.calls.length;
  };
  expect(await copias(1000)).toBe(1);
  tarda = 300;
  expect([await copias(1000), await copias(1000), await copias(2500)]).toEqual([1, 0, 1]);
  // the end of a long copy comes soon for a turn that falls into it
  [tarda, app._guardando] = [10, {}];
  await copias(5000);
  expect(await copias(1000)).toBe(0);
  [tarda, app._guardando] = [0, null];
  await copias(5000);
  expect(await copias(1000)).toBe(1);
  app._fallosAuto = 1;
  expect(await copias(1000)).toBe(0);
});
