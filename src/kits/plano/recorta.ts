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
