import type { P2 } from '../../../kits/plano/tipos';

/** A symbol laid on a segment from A to B: polylines in plane units, y upwards. */
export interface Simbolo {
  /** The two straight leads. */
  cables: P2[][];
  cuerpo: P2[][];
  /** Where the part's name is written. */
  rotulo: P2;
  /** From the segment towards the name. */
  normal: P2;
  /** The middles of a capacitor's plates, the one on A's side first. */
  placas?: [P2, P2];
  /** Where a cell's signs are written. */
  mas?: P2;
  menos?: P2;
  /** The two contacts of a switch. */
  bornes?: [P2, P2];
}

/** On which side of the segment the name stands: to the left of who walks from A to B (1), or to the right (−1). */
export interface ConLado {
  lado?: number;
}

export interface Marco {
  L: number;
  /** Along the segment. */
  u: P2;
  /** Across it, to the left. */
  n: P2;
  c: P2;
  /** The point s along the segment from its middle, and t across it. */
  p(s: number, t: number): P2;
}

/** A segment without length gives a frame in which everything falls on its point. */
export function marco(A: P2, B: P2): Marco {
  const [dx, dy] = [B[0] - A[0], B[1] - A[1]];
  const L = Math.hypot(dx, dy) || 1;
  const u: P2 = [dx / L, dy / L];
  const n: P2 = [-u[1], u[0]];
  const c: P2 = [(A[0] + B[0]) / 2, (A[1] + B[1]) / 2];
  return { L, u, n, c, p: (s, t) => [c[0] + s * u[0] + t * n[0], c[1] + s * u[1] + t * n[1]] };
}

/** The leads of a body that takes up so much of the segment. */
export function cables(M: Marco, A: P2, B: P2, largo: number): P2[][] {
  const h = Math.min(largo, M.L) / 2;
  return [
    [A, M.p(-h, 0)],
    [M.p(h, 0), B],
  ];
}

/** The name at a distance from the segment. */
export function rotulo(M: Marco, distancia: number, lado: number | undefined): Pick<Simbolo, 'rotulo' | 'normal'> {
  const k = lado || 1;
  return { rotulo: M.p(0, k * distancia), normal: [k * M.n[0], k * M.n[1]] };
}
