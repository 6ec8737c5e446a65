import type { XF } from '../../../../core/ajenos';

/** x' = a·x + c·y, y' = b·x + d·y: the first four numbers of a drawing's matrix. */
export interface L2 {
  a: number;
  b: number;
  c: number;
  d: number;
}

export const XF0: Readonly<XF> = { rot: 0, sx: 1, sy: 1 };
const GRADO = Math.PI / 180;

export function linealDe({ rot, sx, sy }: Readonly<XF>): L2 {
  const [cos, sen] = [Math.cos(rot * GRADO), Math.sin(rot * GRADO)];
  return { a: cos * sx, b: sen * sx, c: -sen * sy, d: cos * sy };
}

/** First B, then A. */
export const mulL = (A: L2, B: L2): L2 => ({
  a: A.a * B.a + A.c * B.b,
  b: A.b * B.a + A.d * B.b,
  c: A.a * B.c + A.c * B.d,
  d: A.b * B.c + A.d * B.d,
});

export const detL = (L: L2): number => L.a * L.d - L.b * L.c;

/** As a turn and two scales; null when it shears. `espejoX`: a mirror shows in the horizontal scale. */
export function descompone(L: L2, espejoX = false): XF | null {
  const [m1, m2] = [Math.hypot(L.a, L.b), Math.hypot(L.c, L.d)];
  if (!(m1 > 1e-12 && m2 > 1e-12) || Math.abs(L.a * L.c + L.b * L.d) / (m1 * m2) > 1e-9) return null;
  const sx = espejoX ? -m1 : m1;
  const giro = Math.atan2(L.b / sx, L.a / sx);
  return { rot: giro / GRADO, sx, sy: -L.c * Math.sin(giro) + L.d * Math.cos(giro) };
}

/** M = R(phi)·diag(s1, s2)·R(theta), with s1 ≥ |s2|; a mirror makes s2 negative. */
export function svd2({ a, b, c, d }: L2): { s1: number; s2: number; theta: number; phi: number } {
  const [e, f, g, h] = [(a + d) / 2, (a - d) / 2, (b + c) / 2, (b - c) / 2];
  const [q, r] = [Math.hypot(e, h), Math.hypot(f, g)];
  const [a1, a2] = [Math.atan2(g, f), Math.atan2(h, e)];
  return { s1: q + r, s2: q - r, theta: (a2 - a1) / 2, phi: (a2 + a1) / 2 };
}
