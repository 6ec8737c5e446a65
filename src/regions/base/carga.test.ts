import { afterEach, expect, test, vi } from 'vitest';
import { traeArchivo } from './carga';

afterEach(() => vi.useRealTimers());

test('a file is fetched once for all who ask; one that failed can be asked for again, and is told by its name', async () => {
  let veces = 0;
  const importa = async (): Promise<void> => {
    veces++;
    if (veces === 1) throw new Error('404');
  };
  const dos = [traeArchivo('math/uno', importa), traeArchivo('math/uno', importa)];
  expect(dos[0]).toBe(dos[1]);
  await expect(dos[0]).rejects.toThrow('no se pudo cargar uno (¿sin conexión');
  expect(globalThis.TORV_FALTAN).toEqual(['uno']);
  expect([await traeArchivo('math/uno', importa), await traeArchivo('math/uno', importa), veces]).toEqual([
    true,
    true,
    2,
  ]);
});

test('a file that does not come is given up after 30 s', async () => {
  vi.useFakeTimers();
  const llegada = expect(traeArchivo('math/dos', () => new Promise(() => {}))).rejects.toThrow('no llegó en 30 s');
  await vi.advanceTimersByTimeAsync(30_000);
  await llegada;
});
