/*
 * Tests the module registry: waiting callbacks run once, and a failing one does not stop the next.
 */
import { afterEach, expect, test } from 'vitest';
import { provoca } from '../tools/fallos';
import { alcanzable, alPedir, cuando, pide, registra, TORV } from './torv';

declare module './torv' {
  interface Modulos {
    DePrueba: { n: number };
  }
}

afterEach(() => {
  // The registry is global, so the entry would outlive the test.
  delete TORV.DePrueba;
});

test('who waits for a module gets it once, when it comes, whatever the others do with it', async () => {
  provoca(/roto/);
  const visto: number[] = [];
  cuando('DePrueba', () => {
    throw new Error('roto');
  });
  cuando('DePrueba', ({ n }) => visto.push(n));
  expect([alcanzable('DePrueba'), visto]).toEqual([false, []]);
  alPedir({ DePrueba: async () => registra('DePrueba', { n: 1 }) });
  expect([alcanzable('DePrueba'), visto]).toEqual([true, []]);
  expect((await pide('DePrueba')).n).toBe(1);
  // The module is already there, so this runs at once and pushes 10; registering again finds
  // nobody waiting.
  cuando('DePrueba', ({ n }) => visto.push(n * 10));
  registra('DePrueba', { n: 2 });
  expect(visto).toEqual([1, 10]);
});
