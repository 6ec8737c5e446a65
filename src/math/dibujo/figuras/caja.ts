import type { P2 } from '../../../kits/plano/tipos';

export interface CajaArrastre {
  x: number;
  y: number;
  w: number;
  h: number;
  cx: number;
  cy: number;
}

const signo = (v: number): number => (v < 0 ? -1 : 1);

/** The box of a drag from one corner to another; `regular` makes it square, towards where the drag went. */
export function caja(x0: number, y0: number, x1: number, y1: number, regular = false): CajaArrastre {
  const lado = Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0));
  const [fx, fy] = regular ? [x0 + lado * signo(x1 - x0), y0 + lado * signo(y1 - y0)] : [x1, y1];
  const [x, y, w, h] = [Math.min(x0, fx), Math.min(y0, fy), Math.abs(fx - x0), Math.abs(fy - y0)];
  return { x, y, w, h, cx: x + w / 2, cy: y + h / 2 };
}

/** The ellipse in the box of a drag. */
export function elipse(...[x0, y0, x1, y1, circular]: Parameters<typeof caja>): {
  cx: number;
  cy: number;
  rx: number;
  ry: number;
} {
  const { cx, cy, w, h } = caja(x0, y0, x1, y1, circular);
  return { cx, cy, rx: w / 2, ry: h / 2 };
}

export const GRADO = Math.PI / 180;

/** n + 1 points of an arc, both ends included. Angles in degrees, clockwise on the page. */
export const arco = (cx: number, cy: number, r: number, a0: number, a1: number, n: number): P2[] =>
  Array.from({ length: n + 1 }, (_, k) => {
    const a = (a0 + ((a1 - a0) * k) / n) * GRADO;
    return [cx + r * Math.cos(a), cy + r * Math.sin(a)];
  });

/** A shape made in a frame of its own fills the box. */
export function aCaja(pts: readonly P2[], { x, y, w, h }: CajaArrastre): P2[] {
  const [xs, ys] = [pts.map((p) => p[0]), pts.map((p) => p[1])];
  const [x0, y0] = [Math.min(...xs), Math.min(...ys)];
  const [ancho, alto] = [Math.max(...xs) - x0 || 1, Math.max(...ys) - y0 || 1];
  return pts.map((p) => [x + ((p[0] - x0) * w) / ancho, y + ((p[1] - y0) * h) / alto]);
}
