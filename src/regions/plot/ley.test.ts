import { expect, test } from 'vitest';
import { vistaDeLey } from './ley';
import { trazoNuevo } from './registro';

test('a law is framed where it has values', () => {
  const de = (dist: string, ...[par1, par2]: number[]) =>
    vistaDeLey({ ...trazoNuevo('distribucion'), dist, par1, par2 });
  expect(de('normal', 0, 1)).toEqual({ x0: -4, x1: 4, y0: expect.closeTo(-0.08 * 0.3989, 4), y1: 0.5 });
  expect(de('poisson', 1)).toMatchObject({ x0: -1, x1: 5 });
  expect(de('binomial', 10, 0.4)).toMatchObject({ x0: -1, x1: 11 });
  const cauchy = de('cauchy', 3, 2);
  expect([cauchy.x0, cauchy.x1]).toEqual([-5, 11]);
});
