import { mcd } from '../../core/numerico/racional';
import type { P2 } from './tipos';

/** How far from the origin the grid reaches, so that nothing walks for ever along a wire of a damaged file. */
export const BORDE = 1000;

const esPar = (p: unknown): p is P2 => Array.isArray(p) && p.length === 2;
const enPaso = (x: unknown, paso: number): boolean =>
  typeof x === 'number' && Number.isInteger(x / paso) && Math.abs(x) <= BORDE;

/** Whether terminals, wires, grounds and node labels can stand there. */
export const esPunto = (p: unknown): p is P2 => esPar(p) && enPaso(p[0], 1) && enPaso(p[1], 1);

/** The same for the other notes, which may stand between two points. */
export const esMedioPunto = (p: unknown): p is P2 => esPar(p) && enPaso(p[0], 0.5) && enPaso(p[1], 0.5);

export const mismo = (p: P2, q: P2): boolean => p[0] === q[0] && p[1] === q[1];

/** For maps by point. */
export const clave = (p: P2): string => `${p[0] + 0},${p[1] + 0}`;

/** The order of reading: from top to bottom, then from left to right. */
export const orden = (p: P2, q: P2): number => p[1] - q[1] || p[0] - q[0];

/** Strictly between A and B, on their line. */
export function dentroDelTramo(P: P2, A: P2, B: P2): boolean {
  const [dx, dy, px, py] = [B[0] - A[0], B[1] - A[1], P[0] - A[0], P[1] - A[1]];
  const largo = Math.abs(dx) + Math.abs(dy);
  if (Math.abs(dx * py - dy * px) > 1e-9 * largo * largo) return false;
  const [avance, entero] = [px * dx + py * dy, dx * dx + dy * dy];
  return avance > 1e-9 * entero && avance < entero * (1 - 1e-9);
}

/** The points of a wire without those that repeat the one before. */
export const sinRepetidos = (pts: readonly P2[]): P2[] => pts.filter((p, k) => !k || !mismo(p, pts[k - 1]!));

export type Vertice = 'extremo' | 'recto' | 'codo' | 'mediaVuelta';

/** What a wire does at its k-th point; the wire has no repeated points. */
export function vertice(pts: readonly P2[], k: number): Vertice {
  const [antes, p, luego] = [pts[k - 1], pts[k]!, pts[k + 1]];
  if (!antes || !luego) return 'extremo';
  const [ax, ay, bx, by] = [antes[0] - p[0], antes[1] - p[1], luego[0] - p[0], luego[1] - p[1]];
  if (ax * by - ay * bx !== 0) return 'codo';
  return ax * bx + ay * by < 0 ? 'recto' : 'mediaVuelta';
}

/**
 * Whether a wire joins everything at its k-th point: its ends and bends do. Terminals and grounds always do. Where a
 * wire only passes, straight, it crosses the others without touching them, and node labels never join.
 */
export const pega = (pts: readonly P2[], k: number): boolean => vertice(pts, k) !== 'recto';

/** The grid points strictly between A and B that lie on their line. */
export function* recorre(A: P2, B: P2): Generator<P2> {
  const [dx, dy] = [B[0] - A[0], B[1] - A[1]];
  const pasos = mcd(Math.abs(dx), Math.abs(dy));
  for (let k = 1; k < pasos; k++) yield [A[0] + (dx / pasos) * k, A[1] + (dy / pasos) * k];
}
