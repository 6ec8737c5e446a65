import type { P2 } from '../../kits/plano/tipos';
import { ptsCirculo } from '../comun';

/** What a transformation of the plane is shown on, as closed polygons. The second corner of each is calculated by hand. */
export const FIGURAS: Readonly<Record<'cuadrado' | 'triangulo' | 'casa' | 'flecha' | 'circulo', P2[]>> = {
  cuadrado: [
    [0, 0],
    [1, 0],
    [1, 1],
    [0, 1],
  ],
  triangulo: [
    [0, 0],
    [2, 0],
    [0, 1],
  ],
  casa: [
    [0, 0],
    [2, 0],
    [2, 1],
    [1.6, 1.4],
    [1.6, 1.9],
    [1.3, 1.9],
    [1.3, 1.7],
    [1, 2],
    [0, 1],
  ],
  flecha: [
    [0, 0.25],
    [1.2, 0.25],
    [1.2, 0],
    [2, 0.5],
    [1.2, 1],
    [1.2, 0.75],
    [0, 0.75],
  ],
  // so many that its area has the digits of π that are shown
  circulo: ptsCirculo([0, 0], 1, 720).slice(0, -1),
};

/** What a closed polygon holds, whatever way it runs. */
export const areaDe = (pts: readonly P2[]): number =>
  Math.abs(
    pts.reduce((s, [x, y], i) => {
      const [u, v] = pts[(i + 1) % pts.length]!;
      return s + x * v - u * y;
    }, 0) / 2,
  );
