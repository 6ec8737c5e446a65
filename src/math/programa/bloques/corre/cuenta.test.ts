import { expect, test, vi } from 'vitest';
import { Paciencia } from './cuenta';

test('endless programs that run one after another share their time', () => {
  vi.useFakeTimers({ toFake: ['performance'] });
  const p = new Paciencia(3000, 100);
  const corre = (): number => {
    const ms = Math.min(1500, p.queda);
    vi.advanceTimersByTime(ms);
    p.pierde(ms);
    return ms;
  };
  expect([corre(), corre(), corre(), corre()]).toEqual([1500, 1500, 100, 100]);
  vi.advanceTimersByTime(1000);
  expect(corre()).toBe(1500);
  vi.useRealTimers();
});
