/*
 * Decides whether a point comes near enough to a stroke to count as touching it. The painted box
 * discards distant points first; then the point, not the stroke, is taken back through the
 * transforms, and the distance is measured on the plain shape. Groups pass point and reach down to
 * their children, except for labels, which are tested where the view shows them because they stay
 * upright.
 */
import type { AlgunTrazo, Trazo } from '../../../../core/ajenos';
import type { P2 } from '../../../../kits/plano/tipos';
import { conocido } from '../limpia';
import { cajaBase, cajaPintada, desaplicaXF, extremos, vista } from './cajas';

/** From a point to a segment; to its one point when it has no length. */
export function dSeg([x, y]: P2, [ax, ay]: P2, [bx, by]: P2): number {
  const [dx, dy] = [bx - ax, by - ay];
  // The nearest place along the segment, held between its ends. Without length the divisor becomes
  // 1 and k is 0, which leaves the distance to the first point.
  const k = Math.min(1, Math.max(0, ((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy || 1)));
  return Math.hypot(x - ax - k * dx, y - ay - k * dy);
}

const enCaja = (t: Trazo, [x, y]: P2, R: number): boolean => {
  const m = cajaBase(t);
  return m !== null && x >= m[0] - R && x <= m[2] + R && y >= m[1] - R && y <= m[3] + R;
};

function enLinea(pts: readonly P2[], cerrada: boolean, p: P2, R: number): boolean {
  for (let i = 1; i < pts.length; i++) if (dSeg(p, pts[i - 1]!, pts[i]!) <= R) return true;
  // Two points have no closing side of their own: it would repeat the only segment.
  return cerrada && pts.length > 2 && dSeg(p, pts.at(-1)!, pts[0]!) <= R;
}

/** The point and the reach before the stroke's transform. */
function dentro(t: Trazo, p: P2, R: number): [P2, number] {
  // The reach shrinks by the mean scale: with scales 4 and 1, a reach of 6 becomes 3. The floor
  // keeps the divisor at 0.01 or more.
  return t.xf ? [desaplicaXF(t, p), R / Math.sqrt(Math.max(1e-4, Math.abs(t.xf.sx * t.xf.sy)))] : [p, R];
}

function tocaHoja(t: Exclude<Trazo, { t: 'grupo' }>, donde: P2, alcance: number): boolean {
  const [p, R] = dentro(t, donde, alcance);
  if (t.t === 'trazo') return enLinea(t.pts, false, p, R);
  if (t.t === 'poli') return enLinea(t.pts, t.cerrado, p, R);
  if (t.t === 'seg') return dSeg(p, ...extremos(t)) <= R;
  if (t.t === 'emoji' || t.t === 'texto') return enCaja(t, p, R);
  const [x, y] = [p[0] - t.o[0], p[1] - t.o[1]];
  // An estimate that is exact on the short axis. With radii 20 and 10, (0, 13) gives 0.3·10 = 3,
  // but (26, 0) gives 3 as well, though it is 6 away.
  if (t.t === 'elipse') return Math.abs(Math.hypot(x / t.rx, y / t.ry) - 1) * Math.min(t.rx, t.ry) <= R;
  const lejos = Math.hypot(x, y);
  return t.t === 'solido' ? lejos <= t.r + R : Math.abs(lejos - t.r) <= R;
}

function tocaSinTextos(t: AlgunTrazo, donde: P2, alcance: number): boolean {
  if (!conocido(t) || t.t === 'texto') return false;
  if (t.t !== 'grupo') return tocaHoja(t, donde, alcance);
  const [p, R] = dentro(t, donde, alcance);
  return t.hijos.some((h) => tocaSinTextos(h, p, R));
}

/** Whether a point comes as near as R to what is drawn. */
export function toca(t: AlgunTrazo, p: P2, R: number): boolean {
  if (!conocido(t)) return false;
  const m = cajaPintada(t);
  if (!m || p[0] < m[0] - R || p[0] > m[2] + R || p[1] < m[1] - R || p[1] > m[3] + R) return false;
  if (t.t !== 'grupo') return tocaHoja(t, p, R);
  const enRotulo = vista(t).txt.some(({ c, s, t: texto }) => {
    // Undoes the label's place and scale in the group. If it is shown at (0, 100) at scale 2 and
    // its own middle is (50, 0), then (0, 110) becomes (50, 5).
    const q: P2 = [texto.o[0] + (p[0] - c[0]) / s, texto.o[1] + (p[1] - c[1]) / s];
    return tocaHoja(texto, q, R / s);
  });
  return enRotulo || tocaSinTextos(t, p, R);
}
