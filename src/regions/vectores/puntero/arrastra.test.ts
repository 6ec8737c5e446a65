import { expect, test } from 'vitest';
import { pasoUtil } from './arrastra';

test.each([
  // Newtons on their own scale, kilonewtons on that of a drawing, and an axis that somebody looks at from near.
  [1, 3, 'fuerzas', 1],
  [1, 2000, 'fuerzas', 0.01],
  [0.5, 190, 'fuerzas', 0.05],
  [1, 200, 'ejes', 1],
  [1, 1e6, 'ejes', 1e-5],
  [0, 1e6, 'ejes', 0],
] as const)('a grid of %d at %d pixels per unit of the %s snaps to %d', (ajuste, px, de, paso) => {
  expect(pasoUtil(ajuste, px, de)).toBeCloseTo(paso, 12);
});
