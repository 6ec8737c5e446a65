import { mcd } from '../../../core/numerico/racional';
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
function* recorre(A: P2, B: P2): Generator<P2> {
  const [dx, dy] = [B[0] - A[0], B[1] - A[1]];
  const pasos = mcd(Math.abs(dx), Math.abs(dy));
  for (let k = 1; k < pasos; k++) yield [A[0] + (dx / pasos) * k, A[1] + (dy / pasos) * k];
}

/** The points of a row, or a column, by the coordinate that tells them apart. */
type Fila<T> = { en: number; esto: T }[];

function filas<T extends { p: P2 }>(sitios: readonly T[], eje: 0 | 1): Map<number, Fila<T>> {
  const todas = new Map<number, Fila<T>>();
  for (const esto of sitios) {
    const donde = esto.p[1 - eje]!;
    const fila = todas.get(donde);
    const nuevo = { en: esto.p[eje], esto };
    if (fila) fila.push(nuevo);
    else todas.set(donde, [nuevo]);
  }
  for (const fila of todas.values()) fila.sort((u, v) => u.en - v.en);
  return todas;
}

/** Those strictly between two coordinates. */
function entre<T>(fila: Fila<T>, a: number, b: number): T[] {
  let [desde, hasta] = [0, fila.length];
  while (desde < hasta) {
    const medio = (desde + hasta) >> 1;
    if (fila[medio]!.en > Math.min(a, b)) hasta = medio;
    else desde = medio + 1;
  }
  const halladas: T[] = [];
  for (let k = desde; k < fila.length && fila[k]!.en < Math.max(a, b); k++) halladas.push(fila[k]!.esto);
  return halladas;
}

/**
 * Finds which of some places lie strictly between two points. A file may hold thousands of long wires: only slanted ones
 * are walked along.
 */
export function buscaEnTramos<T extends { p: P2 }>(sitios: readonly T[]): (A: P2, B: P2) => T[] {
  const [tumbadas, dePie] = [filas(sitios, 0), filas(sitios, 1)];
  return (A, B) => {
    if (A[1] === B[1]) return entre(tumbadas.get(A[1]) ?? [], A[0], B[0]);
    if (A[0] === B[0]) return entre(dePie.get(A[0]) ?? [], A[1], B[1]);
    return [...recorre(A, B)].flatMap(([x, y]) => entre(tumbadas.get(y) ?? [], x - 1, x + 1));
  };
}
