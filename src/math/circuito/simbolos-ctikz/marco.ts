import type { P2, Pieza } from '../comun/tipos';
import { RLEN } from './medidas';

/** A part between its terminals. */
export interface MarcoPieza {
  /** From a to b. */
  L: number;
  d: P2;
  /** To the left of the way from a to b. */
  n: P2;
  /** The middle. */
  c: P2;
  /** How long its symbol is drawn. */
  rlen: number;
  /** The point u along the part from its middle, and v towards n. */
  en(u: number, v: number): P2;
}

export const esLugar = (p: unknown): p is P2 =>
  Array.isArray(p) && p.length >= 2 && Number.isFinite(p[0]) && Number.isFinite(p[1]);

/** Null without two distinct terminals. */
export function geometria({ a, b }: Pick<Pieza, 'a' | 'b'>): MarcoPieza | null {
  if (!esLugar(a) || !esLugar(b)) return null;
  const L = Math.hypot(b[0] - a[0], b[1] - a[1]);
  if (!(L > 0)) return null;
  const d: P2 = [(b[0] - a[0]) / L, (b[1] - a[1]) / L];
  const n: P2 = [d[1], 0 - d[0]];
  const c: P2 = [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2];
  const en = (u: number, v: number): P2 => [c[0] + u * d[0] + v * n[0], c[1] + u * d[1] + v * n[1]];
  return { L, d, n, c, rlen: Math.min(RLEN, L), en };
}
