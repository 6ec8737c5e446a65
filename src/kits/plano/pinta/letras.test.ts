import { expect, test } from 'vitest';
import { abrevia } from './letras';

test('as much of a text as fits, and an endless one is not measured letter by letter', () => {
  let veces = 0;
  const mide = (t: string): number => {
    veces++;
    return 7 * t.length;
  };
  expect([abrevia('tiempo', 42, mide), abrevia('tiempo total', 56, mide)]).toEqual(['tiempo', 'tiempo…']);
  veces = 0;
  expect(abrevia('a'.repeat(1e5), 70, mide)).toBe(`${'a'.repeat(9)}…`);
  expect(veces).toBeLessThan(100);
});
