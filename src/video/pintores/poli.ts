/*
 * Traces the points in order, closes them and paints the fill before the stroke, so the outline
 * stays whole on top.
 */
import { con } from '../kit/pincel';
import type { Lienzo, Punto } from '../tipos';

/** A closed polygon. */
export function poli(
  c: Lienzo,
  pts: readonly Punto[],
  o: { fill?: string; stroke?: string; lw?: number; dash?: readonly number[]; a?: number } = {},
): void {
  if (pts.length < 2) return;
  con(c, o.a, () => {
    c.beginPath();
    // On an empty path the first lineTo only sets the starting point.
    for (const [x, y] of pts) c.lineTo(x, y);
    c.closePath();
    c.lineJoin = 'round';
    if (o.fill) {
      c.fillStyle = o.fill;
      c.fill();
    }
    if (o.stroke) {
      c.strokeStyle = o.stroke;
      c.lineWidth = o.lw ?? 1.5;
      if (o.dash) c.setLineDash(o.dash as number[]);
      c.stroke();
    }
  });
}
