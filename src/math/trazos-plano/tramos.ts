import { recorta } from '../../kits/plano/recorta';
import type { P2, Pts, Recuadro } from '../../kits/plano/tipos';
import { acota } from './medidas';

/** A straight piece of a line, in its direction. */
export interface Tramo {
  ax: number;
  ay: number;
  bx: number;
  by: number;
}

export const esPunto = (p: P2 | null | undefined): p is P2 => !!p && Number.isFinite(p[0]) && Number.isFinite(p[1]);

/** The spans of a line of pixels that lie in a box, cut to it. */
export function tramosVisibles(pts: Pts, caja: Recuadro): Tramo[] {
  const tramos: Tramo[] = [];
  let antes: P2 | null = null;
  for (const p of pts) {
    const punto: P2 | null = esPunto(p) ? p : null;
    const corte = antes && punto && recorta(antes[0], antes[1], punto[0], punto[1], caja.x0, caja.y0, caja.x1, caja.y1);
    if (corte) tramos.push({ ax: corte[0], ay: corte[1], bx: corte[2], by: corte[3] });
    antes = punto;
  }
  return tramos;
}

/** From a point to the nearest point of a segment. */
export function distSegmento(p: P2, a: P2, b: P2): number {
  const dx = b[0] - a[0];
  const dy = b[1] - a[1];
  const largo2 = dx * dx + dy * dy;
  const t = largo2 > 0 ? acota(((p[0] - a[0]) * dx + (p[1] - a[1]) * dy) / largo2, 0, 1) : 0;
  return Math.hypot(p[0] - a[0] - dx * t, p[1] - a[1] - dy * t);
}

/** A circle as a closed line of n pieces. */
export function circulo(x: number, y: number, r: number, n = 40): P2[] {
  return Array.from({ length: n + 1 }, (_, i): P2 => {
    const t = (2 * Math.PI * (i % n)) / n;
    return [x + r * Math.cos(t), y + r * Math.sin(t)];
  });
}
