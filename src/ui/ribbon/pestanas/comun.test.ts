import { expect, onTestFinished, test, vi } from 'vitest';
import { sinDoblePulsacion } from './comun';

test('a button pressed twice, or with a key that is held down, puts one region; pressed again later, another', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const hace = vi.fn();
  const pulsa = sinDoblePulsacion(hace);
  const veces = [0, 150, 300, 300, 1000].map((ms) => {
    vi.advanceTimersByTime(ms);
    pulsa();
    return hace.mock.calls.length;
  });
  expect(veces).toEqual([1, 1, 1, 1, 2]);
});
