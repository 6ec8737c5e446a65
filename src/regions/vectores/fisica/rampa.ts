import type { P2, Recuadro } from '../../../kits/plano/tipos';
import { dirDe } from '../../../math/fisica/fuerzas/numeros';
import type { Fisica } from '../../../math/fisica/fuerzas/tipos';

/** Half the side of the block, in pixels. */
export const MEDIO = 26;
const [ABAJO, ARRIBA] = [250, 170];

/** An incline under its block, in pixels: y grows downwards. */
export interface Rampa {
  theta: number;
  /** Up the surface, and out of it. */
  u: P2;
  n: P2;
  /** The block's centre, and its foot on the surface. */
  P: P2;
  S: P2;
  /** The lower end of the slope, its top, and the right angle below that. */
  V: P2;
  T: P2;
  C: P2;
  izquierda: boolean;
}

export const mas = ([x, y]: P2, [ux, uy]: P2, k = 1): P2 => [x + k * ux, y + k * uy];

/** Room below the ground for the scale of forces, and above the top for the handle. */
const AIRE = { abajo: 42, arriba: 14, lado: 14 };

/** `caja`: the drawing box, which a steep slope has to stay in. */
export function rampaDe(P: P2, f: Pick<Fisica, 'plantilla' | 'theta' | 'izquierda'>, caja?: Recuadro): Rampa {
  const theta = f.plantilla === 'piso' ? 0 : (f.theta ?? 0);
  const s = f.izquierda ? -1 : 1;
  const [c, sen] = dirDe(theta);
  const [u, n]: [P2, P2] = [
    [s * c, -sen],
    [-s * sen, -c],
  ];
  const S = mas(P, n, -MEDIO);
  // As far as the box lets it go, and never less than the block needs.
  const cabe = (ancho: number, alto: number, largo: number): number =>
    Math.min(largo, Math.max(2 * MEDIO, Math.min(ancho / c, sen > 0 ? alto / sen : largo)));
  const { x0, x1, y0, y1 } = caja ?? { x0: -Infinity, x1: Infinity, y0: -Infinity, y1: Infinity };
  const [izq, der] = [S[0] - x0 - AIRE.lado, x1 - S[0] - AIRE.lado];
  const abajo = cabe(s > 0 ? izq : der, y1 - AIRE.abajo - S[1], ABAJO);
  const arriba = cabe(s > 0 ? der : izq, S[1] - y0 - AIRE.arriba, ARRIBA);
  const [V, T] = [mas(S, u, -abajo), mas(S, u, arriba)];
  return { theta, u, n, P, S, V, T, C: [T[0], V[1]], izquierda: !!f.izquierda };
}

/** How far from a block's centre its border lies in a direction; any axes, as long as all are the same. */
export function hastaElBorde(medio: number, u: P2, n: P2, d: P2): number {
  const largo = Math.hypot(...d) || 1;
  const en = (e: P2): number => Math.abs(d[0] * e[0] + d[1] * e[1]) / largo;
  return medio / Math.max(en(u), en(n), 1e-6);
}
