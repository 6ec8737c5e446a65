import { C } from '../../kit/paletas';
import { con, pluma } from '../../kit/pincel';
import type { Lienzo } from '../../tipos';

/** A brace that opens, its tip to the left. */
export function llave(
  c: Lienzo,
  x: number,
  y0: number,
  y1: number,
  o: { w?: number; color?: string; lw?: number; a?: number } = {},
): void {
  con(c, o.a, () => {
    const w = o.w ?? 9;
    const m = (y0 + y1) / 2;
    pluma(c, { color: o.color ?? C.ink, w: o.lw ?? 1.8 });
    c.beginPath();
    c.moveTo(x + w, y0);
    c.quadraticCurveTo(x, y0, x + w / 2, m - 0.45 * (m - y0));
    c.quadraticCurveTo(x + 0.45 * w, m, x, m);
    c.quadraticCurveTo(x + 0.45 * w, m, x + w / 2, m + 0.45 * (y1 - m));
    c.quadraticCurveTo(x, y1, x + w, y1);
    c.stroke();
  });
}
