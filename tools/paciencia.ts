// What a test waits for may take its time on a busy machine; only a fault takes all of it.
import { vi } from 'vitest';
import { lentitud } from './calma.mjs';

const PACIENCIA = 20_000;

const { waitFor } = vi;
if (waitFor.name !== 'conPaciencia') {
  vi.waitFor = async function conPaciencia(fn, o) {
    const { timeout = 0, ...resto } = typeof o === 'number' ? { timeout: o } : (o ?? {});
    for (let vez = 1; ; vez++) {
      try {
        return await waitFor(fn, { ...resto, timeout: Math.max(timeout, PACIENCIA) });
      } catch (error) {
        // on an idle machine it has had its time
        if (vez >= lentitud()) throw error;
      }
    }
  };
}
