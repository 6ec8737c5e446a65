import type { P2 } from '../../../kits/plano/tipos';

export const mas = ([ax, ay]: P2, [bx, by]: P2, t = 1): P2 => [ax + t * bx, ay + t * by];
export const menos = ([ax, ay]: P2, [bx, by]: P2): P2 => [ax - bx, ay - by];
export const escalar = ([ax, ay]: P2, [bx, by]: P2): number => ax * bx + ay * by;
export const opuesto = ([x, y]: P2): P2 => [-x, -y];
export const dist = (a: P2, b: P2): number => Math.hypot(a[0] - b[0], a[1] - b[1]);

export function unidad([x, y]: P2): P2 {
  const l = Math.hypot(x, y) || 1;
  return [x / l, y / l];
}

export const GRADOS = 180 / Math.PI;
export const rad = (grados: number): number => grados / GRADOS;

/** Between two unit vectors, in degrees. Near 0 and 180 the cosine alone would be too coarse. */
export const anguloEntre = (a: P2, b: P2): number =>
  Math.atan2(Math.abs(a[0] * b[1] - a[1] * b[0]), escalar(a, b)) * GRADOS;

/** A ray thrown back by a surface with this normal. */
export const refleja = (d: P2, n: P2): P2 => mas(d, n, -2 * escalar(d, n));

/** A ray that goes from one medium into another; `n` looks towards the light. Null when all of it is thrown back. */
export function refracta(d: P2, n: P2, n1: number, n2: number): P2 | null {
  const r = n1 / n2;
  const c = -escalar(d, n);
  const k = 1 - r * r * (1 - c * c);
  return k < 0 ? null : unidad(mas([r * d[0], r * d[1]], n, r * c - Math.sqrt(k)));
}

/** How far along the ray from `p` it meets the segment from `a` to `b`; null when it does not. */
export function corteSegmento(p: P2, d: P2, a: P2, b: P2): number | null {
  const e = menos(b, a);
  const den = d[0] * e[1] - d[1] * e[0];
  if (Math.abs(den) < 1e-12) return null;
  const [x, y] = menos(a, p);
  const t = (x * e[1] - y * e[0]) / den;
  const u = (x * d[1] - y * d[0]) / den;
  return t > 1e-9 && u >= 0 && u <= 1 ? t : null;
}
