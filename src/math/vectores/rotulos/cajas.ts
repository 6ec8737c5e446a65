import type { P2, Recuadro } from '../../../kits/plano/tipos';

/** The box of a size around its centre. */
export const caja = ([x, y]: P2, w: number, h: number): Recuadro => ({
  x0: x - w / 2,
  y0: y - h / 2,
  x1: x + w / 2,
  y1: y + h / 2,
});

/** What two boxes share, in square pixels. */
export const area = (a: Recuadro, b: Recuadro): number =>
  Math.max(0, Math.min(a.x1, b.x1) - Math.max(a.x0, b.x0)) * Math.max(0, Math.min(a.y1, b.y1) - Math.max(a.y0, b.y0));

/** Whether a segment touches a rectangle. On plain numbers: a frame asks it a hundred thousand times. */
export function cruza(
  ax: number,
  ay: number,
  bx: number,
  by: number,
  x0: number,
  y0: number,
  x1: number,
  y1: number,
): boolean {
  // Most are far away: nothing more is asked of them.
  if (ax < x0 ? bx < x0 : ax > x1 && bx > x1) return false;
  if (ay < y0 ? by < y0 : ay > y1 && by > y1) return false;
  const dx = bx - ax;
  const dy = by - ay;
  let t0 = 0;
  let t1 = 1;
  if (dx !== 0) {
    const a = (x0 - ax) / dx;
    const b = (x1 - ax) / dx;
    t0 = Math.max(t0, Math.min(a, b));
    t1 = Math.min(t1, Math.max(a, b));
  }
  if (dy !== 0) {
    const a = (y0 - ay) / dy;
    const b = (y1 - ay) / dy;
    t0 = Math.max(t0, Math.min(a, b));
    t1 = Math.min(t1, Math.max(a, b));
  }
  return t0 <= t1;
}

/** Whether the segment a–b, `r` pixels to each side, touches a box. */
export const tramoCaja = (a: P2, b: P2, q: Recuadro, r = 0): boolean =>
  cruza(a[0], a[1], b[0], b[1], q.x0 - r, q.y0 - r, q.x1 + r, q.y1 + r);

const DIAGONAL: P2 = [Math.SQRT1_2, -Math.SQRT1_2];

/** The direction of a vector; of one without length the default, up to the right. */
export function unit(v: P2, def: P2 = DIAGONAL): P2 {
  const largo = Math.hypot(v[0], v[1]);
  return largo > 1e-9 ? [v[0] / largo, v[1] / largo] : def;
}

/** From a point to the line through c with direction u. */
export const distRecta = (p: P2, c: P2, u: P2): number => Math.abs((p[0] - c[0]) * u[1] - (p[1] - c[1]) * u[0]);

/** Half of a box measured along a direction: so far its centre lies from its border there. */
export const medio = (u: P2, w: number, h: number): number => (Math.abs(u[0]) * w + Math.abs(u[1]) * h) / 2;
