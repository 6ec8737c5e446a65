import { afterEach, expect, test, vi } from 'vitest';
import { alcanzable, alPedir, cuando, pide, registra, TORV } from './torv';

declare module './torv' {
  interface Modulos {
    DePrueba: { n: number };
  }
}

afterEach(() => {
  delete TORV.DePrueba;
  vi.restoreAllMocks();
});

test('who waits for a module gets it once, when it comes, whatever the others do with it', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const visto: number[] = [];
  cuando('DePrueba', () => {
    throw new Error('roto');
  });
  cuando('DePrueba', ({ n }) => visto.push(n));
  expect([alcanzable('DePrueba'), visto]).toEqual([false, []]);
  alPedir({ DePrueba: async () => registra('DePrueba', { n: 1 }) });
  expect([alcanzable('DePrueba'), visto]).toEqual([true, []]);
  expect((await pide('DePrueba')).n).toBe(1);
  cuando('DePrueba', ({ n }) => visto.push(n * 10));
  registra('DePrueba', { n: 2 });
  expect(visto).toEqual([1, 10]);
});
