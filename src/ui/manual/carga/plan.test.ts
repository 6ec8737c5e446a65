/*
 * Checks the layout planner by its results: small rows whose places can be worked out by hand,
 * then pseudo-random sheets held to general rules, then a long sheet against a time limit. `caja`
 * makes the frames, and `sitios` keys the planned places by id, because a plan comes back sorted
 * by height.
 */
import { expect, test } from 'vitest';
import { segundos } from '../../../../tools/calma.mjs';
import { type Marco, planAcomodo } from './plan';

const caja = (id: string, x: number, y: number, w = 100, h = 50): Marco => ({ id, x, y, w, h });
const sitios = (...marcos: Marco[]): Record<string, [number, number]> =>
  Object.fromEntries(planAcomodo(marcos).map(({ id, x, y }) => [id, [x, y]]));

test('what overlaps in a row goes right while all fits the page, else down with all that follows', () => {
  // b starts 30 px inside a and needs 12 px of air: 0 + 100 + 12 - 70 = 42 to the right, so 112.
  expect(sitios(caja('a', 0, 0), caja('b', 70, 10))).toEqual({ a: [0, 0], b: [112, 10] });
  // 816 px are the page: the second cannot go right, and takes the third along
  expect(sitios(caja('a', 0, 0, 760), caja('b', 730, 10, 80), caja('c', 0, 100))).toEqual({
    a: [0, 0],
    b: [730, 62],
    c: [0, 152],
  });
  // the wide one in the middle would leave the page, though the last of the row would not
  expect(sitios(caja('a', 0, 0, 300), caja('b', 290, 0, 520), caja('c', 300, 4, 50)).b).toEqual([290, 62]);
});

test('random sheets come out without overlaps, and nothing goes up', () => {
  // A fixed seed gives the same sheets in every run.
  let semilla = 7;
  const azar = (n: number): number => {
    semilla = (semilla * 16807) % 2147483647;
    return semilla % n;
  };
  for (let hoja = 0; hoja < 200; hoja++) {
    // The right edge is at most 499 + 309 = 808, within the 816 px page, so a frame beyond it was
    // put there by the plan.
    const marcos = Array.from({ length: 20 }, (_, i) =>
      caja(`r${i}`, azar(500), azar(900), 40 + azar(270), 20 + azar(150)),
    );
    const plan = planAcomodo(marcos);
    const cubren = plan.flatMap((a, i) =>
      plan
        .slice(i + 1)
        .filter((b) => Math.min(a.x + a.w, b.x + b.w) - Math.max(a.x, b.x) > 4)
        .filter((b) => Math.min(a.y + a.h, b.y + b.h) - Math.max(a.y, b.y) > 4),
    );
    expect([hoja, cubren, plan.some((r) => r.y < r.y0 || r.x + r.w > 816)]).toEqual([hoja, [], false]);
  }
});

test('a thousand regions are planned in a moment', () => {
  const marcos = Array.from({ length: 1000 }, (_, i) => caja(`r${i}`, (i % 2) * 80, i * 20));
  const antes = performance.now();
  planAcomodo(marcos);
  expect(performance.now() - antes).toBeLessThan(segundos(5));
});
