interface Toque {
  que: string;
  t: number;
  x: number;
  y: number;
}

/** Two presses farther apart are two. */
const [MS, PX] = [450, 10];

const ultimos = new WeakMap<object, Toque>();

/**
 * Whether this is the second press on one thing within a moment. The browser's own double click is lost where the first
 * press repaints, or keeps the pointer. `en`: what both belong to, a region or a sheet; `que`: the thing, null for none.
 */
export function esDoble(en: object, que: string | null, ev: MouseEvent): boolean {
  const antes = ultimos.get(en);
  const doble =
    antes !== undefined &&
    antes.que === que &&
    ev.timeStamp - antes.t < MS &&
    Math.hypot(ev.clientX - antes.x, ev.clientY - antes.y) < PX;
  if (doble || que === null) ultimos.delete(en);
  else ultimos.set(en, { que, t: ev.timeStamp, x: ev.clientX, y: ev.clientY });
  return doble;
}

/** What was pressed has moved, or is gone: the next press is a first one. */
export const olvidaToque = (en: object): void => void ultimos.delete(en);
