import type { P2, Recuadro } from './tipos';

export const esPunto = (p: P2 | null | undefined): p is P2 => !!p && Number.isFinite(p[0]) && Number.isFinite(p[1]);

/** Whether two boxes overlap, `m` pixels of air counted in. Those that only touch do not. */
export const solapa = (a: Recuadro, b: Recuadro, m = 0): boolean =>
  a.x0 < b.x1 + m && b.x0 < a.x1 + m && a.y0 < b.y1 + m && b.y0 < a.y1 + m;

/** From a point to the nearest point of a segment. */
export function distSegmento([px, py]: P2, [ax, ay]: P2, [bx, by]: P2): number {
  const [dx, dy] = [bx - ax, by - ay];
  const largo2 = dx * dx + dy * dy;
  const t = largo2 > 0 ? Math.min(1, Math.max(0, ((px - ax) * dx + (py - ay) * dy) / largo2)) : 0;
  return Math.hypot(px - ax - dx * t, py - ay - dy * t);
}

/** Whether a point lies inside a polygon. */
export function dentroPoli([px, py]: P2, pts: readonly P2[]): boolean {
  let dentro = false;
  pts.forEach(([xi, yi], i) => {
    const [xj, yj] = pts.at(i - 1)!;
    if (yi > py !== yj > py && px < ((xj - xi) * (py - yi)) / (yj - yi) + xi) dentro = !dentro;
  });
  return dentro;
}

/**
 * The part of the segment from a to b that lies in a rectangle, in the same sense; null when it misses. One that runs
 * along an edge, or only touches it, counts.
 */
export function recorta(
  ax: number,
  ay: number,
  bx: number,
  by: number,
  x0: number,
  y0: number,
  x1: number,
  y1: number,
): [ax: number, ay: number, bx: number, by: number] | null {
  const dx = bx - ax;
  const dy = by - ay;
  let desde = 0;
  let hasta = 1;
  // What is left after one side: `p` is how fast the segment leaves through it, `q` how far the side is.
  const cabe = (p: number, q: number): boolean => {
    if (Math.abs(p) < 1e-12) return q >= 0;
    const t = q / p;
    if (p < 0) desde = Math.max(desde, t);
    else hasta = Math.min(hasta, t);
    return desde <= hasta;
  };
  if (!cabe(-dx, ax - x0) || !cabe(dx, x1 - ax) || !cabe(-dy, ay - y0) || !cabe(dy, y1 - ay)) return null;
  return [ax + dx * desde, ay + dy * desde, ax + dx * hasta, ay + dy * hasta];
}
