import type { P2, Pts } from '../../../kits/plano/tipos';
import type { Campo } from './implicita';

/** A curve that others cross: its points in order, and what is 0 on it. */
export interface Cruzable {
  pts: Pts;
  en: Campo;
}

/** More marks than these say nothing. */
const TOPE = 12;
/** Curves that run beside each other at so small an angle are one, written in two ways. */
const PARALELAS = 1e-6;
/** How far from where two points of a curve tell of a crossing it may be, in parts of the window. */
const CERCA = 0.05;

/** Slopes of F at a place, in steps as long as [dx, dy]. */
function pendientes(F: Campo, [x, y]: P2, [dx, dy]: P2): P2 {
  const h = 1e-4;
  return [(F(x + h * dx, y) - F(x - h * dx, y)) / (2 * h), (F(x, y + h * dy) - F(x, y - h * dy)) / (2 * h)];
}

/** Where both are 0, by Newton's steps from a place between two points; null where they lead away, as over a pole. */
function afina(F: Campo, G: Campo, desde: P2, paso: P2): P2 | null {
  let [x, y] = desde;
  for (let k = 0; k < 12; k++) {
    const [a, b] = pendientes(F, [x, y], paso);
    const [c, d] = pendientes(G, [x, y], paso);
    const det = a * d - b * c;
    if (!(Math.abs(det) > PARALELAS * Math.hypot(a, b) * Math.hypot(c, d))) return null;
    const [f, g] = [F(x, y), G(x, y)];
    const [u, v] = [(d * f - b * g) / det, (a * g - c * f) / det];
    [x, y] = [x - u * paso[0], y - v * paso[1]];
    if (!(Math.hypot((x - desde[0]) / paso[0], (y - desde[1]) / paso[1]) < 1)) return null;
    if (Math.hypot(u, v) < 1e-12) return [x, y];
  }
  return [x, y];
}

/** Where two curves cross that need not be functions of x, in a window of that size. */
export function cruces(a: Cruzable, b: Cruzable, [ancho, alto]: P2): P2[] {
  // along the one with more points: a straight line may have only its ends
  const [una, otra] = a.pts.length < b.pts.length ? [b, a] : [a, b];
  const paso: P2 = [CERCA * ancho, CERCA * alto];
  const hallados: P2[] = [];
  let antes: { p: P2; v: number } | null = null;
  for (const p of una.pts) {
    const v = p ? otra.en(...p) : Number.NaN;
    if (p && antes && antes.v < 0 !== v < 0 && !Number.isNaN(v + antes.v)) {
      const t = antes.v / (antes.v - v);
      const medio: P2 = [antes.p[0] + t * (p[0] - antes.p[0]), antes.p[1] + t * (p[1] - antes.p[1])];
      const cruce = afina(una.en, otra.en, medio, paso);
      if (cruce && hallados.length < TOPE) hallados.push(cruce);
    }
    antes = p && { p, v };
  }
  return hallados;
}
