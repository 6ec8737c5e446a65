/*
 * Checks when `esDoble` takes two presses for a double one, with made-up events that carry just
 * time and place.
 */
import { expect, test } from 'vitest';
import { esDoble, olvidaToque } from './doble';

test('two presses on one thing, soon and near, are a double one; a third begins anew', () => {
  const en = {};
  const pulsa = (que: string | null, timeStamp: number, clientX = 0): boolean =>
    esDoble(en, que, { timeStamp, clientX, clientY: 0 } as MouseEvent);
  expect([pulsa('a', 0), pulsa('a', 400), pulsa('a', 500)]).toEqual([false, true, false]);
  // The second is 30 pixels away; the third is near it, but 500 ms later.
  expect([pulsa('b', 600), pulsa('b', 700, 30), pulsa('b', 1200, 30)]).toEqual([false, false, false]);
  expect([pulsa(null, 1300), pulsa(null, 1310)]).toEqual([false, false]);
  pulsa('c', 2000);
  olvidaToque(en);
  expect(pulsa('c', 2010)).toBe(false);
});
