import { box } from '../../kit/formas';
import { A } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import type { Lienzo } from '../../tipos';

const LADO = 25;

/** A number from 0 to 1 that a place always gets. */
function azar(i: number, j: number): number {
  let h = (Math.imul(i, 374761393) + Math.imul(j, 668265263)) ^ 0x5bd1e995;
  h = Math.imul(h ^ (h >>> 13), 1274126177);
  return ((h ^ (h >>> 16)) >>> 0) / 4294967296;
}

const OJOS = [
  [0, 0],
  [0, 18],
  [18, 0],
] as const;

/** Whether a module of the code's fixed patterns is dark; undefined for those that carry data. */
function fijo(i: number, j: number): boolean | undefined {
  for (const [i0, j0] of OJOS) {
    const [di, dj] = [i - i0, j - j0];
    if (Math.min(di, dj) < -1 || Math.max(di, dj) > 7) continue;
    const dentro = Math.min(di, dj) >= 0 && Math.max(di, dj) <= 6;
    return dentro && Math.max(Math.abs(di - 3), Math.abs(dj - 3)) !== 2;
  }
  const lejos = Math.max(Math.abs(i - 18), Math.abs(j - 18));
  if (lejos <= 2) return lejos !== 1;
  return i === 6 || j === 6 ? (i + j) % 2 === 0 : undefined;
}

/** The dark modules, each with how much of the code must be there before it shows. */
export const MODULOS: readonly (readonly [i: number, j: number, desde: number])[] = Array.from(
  { length: LADO * LADO },
  (_, n) => [Math.floor(n / LADO), n % LADO] as const,
).flatMap(([i, j]) => {
  const patron = fijo(i, j);
  if (patron !== undefined) return patron ? [[i, j, 0.02] as const] : [];
  return azar(i, j) < 0.48 ? [[i, j, 0.2 + 0.8 * azar(j + 31, i + 7)] as const] : [];
});

/** A code to point a camera at. It holds nothing. */
export function qr(c: Lienzo, x: number, y: number, s: number, p: number, a = 1): void {
  con(c, a, () => {
    const m = s / (LADO + 4);
    box(c, x, y, s, s, { r: 4, fill: A.surface });
    c.fillStyle = A.ink;
    for (const [i, j, desde] of MODULOS) {
      if (p >= desde) c.fillRect(x + (2 + j) * m, y + (2 + i) * m, m + 0.4, m + 0.4);
    }
  });
}
