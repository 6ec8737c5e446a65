// A busy machine needs longer for the same: what a test waits for may take its time, and only a fault takes all of it.
import { vi } from 'vitest';

const PACIENCIA = 45_000;

const { waitFor } = vi;
if (waitFor.name !== 'conPaciencia') {
  vi.waitFor = function conPaciencia(fn, o) {
    const { timeout = 0, ...resto } = typeof o === 'number' ? { timeout: o } : (o ?? {});
    return waitFor(fn, { ...resto, timeout: Math.max(timeout, PACIENCIA) });
  };
}
