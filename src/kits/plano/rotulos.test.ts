/*
 * Checks that descruza swaps two label places in the plan only when that clearly shortens their
 * lines and the widths are similar.
 */
import { expect, test } from 'vitest';
import { descruza } from './rotulos';
import type { P2 } from './tipos';

const sitio = (x: number, y: number, w = 60) => ({
  c: [x, y] as P2,
  caja: { x0: x - w / 2, x1: x + w / 2, y0: y - 8, y1: y + 8 },
});
const puntas: { punta: P2 }[] = [{ punta: [0, 0] }, { punta: [100, 0] }];

// The first pair's distances total about 225 px, swapped 120; the last pair's widths differ by 60,
// over the limit of 23.
test.each([
  ['names whose lines would cross change places', [sitio(95, -60), sitio(5, -60)], [5, 95]],
  ['those beside their tips stay', [sitio(40, -10), sitio(70, -10)], [40, 70]],
  ['a long one stays out of a short one’s place', [sitio(95, -60, 120), sitio(5, -60)], [95, 5]],
])('%s', (_, plan, quedan) => {
  descruza(puntas, plan);
  expect(plan.map(({ c }) => c[0])).toEqual(quedan);
});
