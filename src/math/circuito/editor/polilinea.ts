import { dentroDelTramo, mismo, pega, sinRepetidos, vertice } from '../comun/puntos';
import type { P2 } from '../comun/tipos';

export const tumbado = (A: P2, B: P2): boolean => A[1] === B[1];
export const dePie = (A: P2, B: P2): boolean => A[0] === B[0];
export const distancia = (A: P2, B: P2): number => Math.abs(A[0] - B[0]) + Math.abs(A[1] - B[1]);

/** The legs of a wire. */
export const tramosDe = (pts: readonly P2[]): [P2, P2][] => pts.slice(1).map((B, k) => [pts[k]!, B]);

/**
 * The same wire with its corners alone. `plegar` also takes out half turns; their tips join what they touch, so whoever
 * folds looks afterwards whether something was lost.
 */
export function normaliza(crudos: readonly P2[], plegar = false): P2[] {
  let pts = sinRepetidos(crudos);
  for (let k = 1; k < pts.length - 1; ) {
    const clase = vertice(pts, k);
    if (clase !== 'recto' && !(plegar && clase === 'mediaVuelta')) {
      k++;
      continue;
    }
    pts = sinRepetidos([...pts.slice(0, k), ...pts.slice(k + 1)]);
    k = Math.max(1, k - 1);
  }
  return pts;
}

/** Whether a wire joins what lies at a point, only passes over it, or is not there. */
export function estadoEn(pts: readonly P2[], Q: P2): 'pega' | 'pasa' | 'no' {
  const aqui = pts.flatMap((p, k) => (mismo(p, Q) ? [pega(pts, k)] : []));
  if (aqui.includes(true)) return 'pega';
  return aqui.length > 0 || tramosDe(pts).some(([A, B]) => dentroDelTramo(Q, A, B)) ? 'pasa' : 'no';
}

const cubre = (x: number, a: number, b: number): boolean => x > Math.min(a, b) && x < Math.max(a, b);
const comun = (a: number, b: number, c: number, d: number): boolean =>
  Math.max(Math.min(a, b), Math.min(c, d)) < Math.min(Math.max(a, b), Math.max(c, d));

/** Two legs lie over each other, on more than a point. */
export function solapan(A: P2, B: P2, C: P2, D: P2): boolean {
  if (A[1] === B[1]) return C[1] === A[1] && D[1] === A[1] && comun(A[0], B[0], C[0], D[0]);
  return A[0] === B[0] && C[0] === A[0] && D[0] === A[0] && comun(A[1], B[1], C[1], D[1]);
}

/** A lying and a standing leg cross, inside both. */
export function seCruzan(A: P2, B: P2, C: P2, D: P2): boolean {
  if (A[1] === B[1]) return C[0] === D[0] && cubre(C[0], A[0], B[0]) && cubre(A[1], C[1], D[1]);
  return A[0] === B[0] && C[1] === D[1] && cubre(A[0], C[0], D[0]) && cubre(C[1], A[1], B[1]);
}
