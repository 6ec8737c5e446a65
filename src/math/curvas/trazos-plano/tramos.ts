import { esPunto, recorta } from '../../../kits/plano/geometria';
import type { P2, Pts, Recuadro } from '../../../kits/plano/tipos';

/** A straight piece of a line, in its direction. */
export interface Tramo {
  ax: number;
  ay: number;
  bx: number;
  by: number;
}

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

/** A circle as a closed line of n pieces. */
export function circulo(x: number, y: number, r: number, n = 40): P2[] {
  return Array.from({ length: n + 1 }, (_, i): P2 => {
    const t = (2 * Math.PI * (i % n)) / n;
    return [x + r * Math.cos(t), y + r * Math.sin(t)];
  });
}
