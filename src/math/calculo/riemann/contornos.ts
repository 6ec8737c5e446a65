/*
 * Turns a finished sum into open outlines for drawing, one for each rectangle or trapezoid but one
 * for each two pieces under Simpson. Every outline starts and ends on y = 0.
 */
import type { P2 } from '../../../kits/plano/tipos';
import type { SumaRiemann } from './sumas';

/** What each piece of the sum covers. */
export function contornos({ rects, metodo }: SumaRiemann, f: (x: number) => number): P2[][] {
  if (metodo === 'simpson') {
    // two pieces share a parabola, drawn through their three points
    return rects
      .filter((_, i) => i % 2 === 0)
      .map(({ x0, x1 }) => {
        const x2 = 2 * x1 - x0;
        const [p, q, r] = [f(x0), f(x1), f(x2)];
        const arco = Array.from({ length: 17 }, (_, k): P2 => {
          const u = k / 8;
          // Lagrange's parabola with nodes at u = 0, 1, 2; at u = 1 only −q·1·(−1) = q is left.
          return [x0 + (x1 - x0) * u, (p * (u - 1) * (u - 2)) / 2 - q * u * (u - 2) + (r * u * (u - 1)) / 2];
        });
        return [[x0, 0], ...arco, [x2, 0]];
      });
  }
  return rects.map(({ x0, x1, y }) => {
    const [izquierda, derecha] = metodo === 'trapecio' ? [f(x0), f(x1)] : [y, y];
    return [
      [x0, 0],
      [x0, izquierda],
      [x1, derecha],
      [x1, 0],
    ];
  });
}
