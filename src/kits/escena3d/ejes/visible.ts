import { punto, resta } from '../../proyeccion3d/vectores';
import type { Cuadro3D, P3 } from '../tipos';

/** A corner with its place on the canvas before the division by depth: there straight things stay straight. */
interface Esquina {
  p: P3;
  x: number;
  y: number;
  w: number;
}

/**
 * The part of a flat polygon, or of a segment, that the canvas and `aire` pixels around it show, as points of the world;
 * empty when it shows none.
 */
export function parteVisible(c: Cuadro3D, puntos: readonly P3[], aire = 0): P3[] {
  const { centro, distancia, escala, zoom, panX, panY, tipo } = c.cam.vista();
  const { d, r, u } = c.cam.base();
  const s = escala * zoom;
  let esquinas = puntos.map((p): Esquina => {
    const q = resta(p, centro);
    const w = tipo === 'ortografica' ? 1 : 1 - punto(q, d) / distancia;
    return { p, w, x: (c.W / 2 + panX) * w + punto(q, r) * s, y: (c.H / 2 + panY) * w - punto(q, u) * s };
  });
  // How far inside each border a corner lies: in front of the eye, then the four sides.
  const bordes: ((e: Esquina) => number)[] = [
    (e) => e.w - 0.002,
    (e) => e.x + aire * e.w,
    (e) => (c.W + aire) * e.w - e.x,
    (e) => e.y + aire * e.w,
    (e) => (c.H + aire) * e.w - e.y,
  ];
  for (const dentro of bordes) {
    esquinas = esquinas.flatMap((b, i) => {
      const a = esquinas.at(i - 1)!;
      const [da, db] = [dentro(a), dentro(b)];
      const t = da / (da - db);
      const entre = (m: number, n: number): number => m + (n - m) * t;
      const cruce =
        da >= 0 === db >= 0
          ? []
          : [
              {
                p: a.p.map((v, k) => entre(v, b.p[k]!)) as P3,
                x: entre(a.x, b.x),
                y: entre(a.y, b.y),
                w: entre(a.w, b.w),
              },
            ];
      return db >= 0 ? [...cruce, b] : cruce;
    });
  }
  return esquinas.map((e) => e.p);
}

export type Tramo = [min: number, max: number];

/** How far points reach along an axis. */
export const alcance = (puntos: readonly P3[], k: 0 | 1 | 2): Tramo => {
  const v = puntos.map((p) => p[k]);
  return [Math.min(...v), Math.max(...v)];
};
