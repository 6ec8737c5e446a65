import type { P2, Pts } from '../../kits/plano/tipos';

type F = (x: number) => number;

/** How often the piece between two samples is halved in search of a pole. */
const VUELTAS = 24;

const esPunto = (p: P2 | null | undefined): p is P2 => !!p && Number.isFinite(p[1]);

/**
 * Whether a curve that changes its sign between two samples does so through infinity. Halving towards the change finds
 * small values at a root, and ever larger ones at a pole; a jump between two finite values is cut too.
 */
function salta(f: F, [x0, y0]: P2, [x1, y1]: P2): boolean {
  let [a, ya, b, yb] = [x0, y0, x1, y1];
  const antes = Math.min(Math.abs(ya), Math.abs(yb));
  for (let i = 0; i < VUELTAS; i++) {
    const m = (a + b) / 2;
    const ym = f(m);
    if (!Number.isFinite(ym)) return true;
    if (ym === 0) return false;
    if (ym > 0 === ya > 0) [a, ya] = [m, ym];
    else [b, yb] = [m, ym];
  }
  return Math.abs(ya) > antes && Math.abs(yb) > antes;
}

/** The samples of a curve with a break at each pole, where a line would join both branches across the asymptote. */
export function cortaPolos(f: F, pts: Pts): Pts {
  return pts.flatMap((p, i) => {
    const previo = pts[i - 1];
    if (!esPunto(p) || !esPunto(previo) || previo[1] * p[1] >= 0) return [p];
    return salta(f, previo, p) ? [null, p] : [p];
  });
}
