import type { P3 } from './tipos';

export const suma = (a: P3, b: P3): P3 => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const resta = (a: P3, b: P3): P3 => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const por = (a: P3, k: number): P3 => [a[0] * k, a[1] * k, a[2] * k];
export const punto = (a: P3, b: P3): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const modulo = (a: P3): number => Math.hypot(a[0], a[1], a[2]);
export const dist = (a: P3, b: P3): number => Math.hypot(a[0] - b[0], a[1] - b[1], a[2] - b[2]);
export const cruz = (a: P3, b: P3): P3 => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
export const lerp = (a: P3, b: P3, t: number): P3 => [
  a[0] + (b[0] - a[0]) * t,
  a[1] + (b[1] - a[1]) * t,
  a[2] + (b[2] - a[2]) * t,
];

/** The direction of a vector. One without length has none: it stays zero. */
export function normaliza(a: P3): P3 {
  const m = modulo(a);
  return m > 1e-14 ? [a[0] / m, a[1] / m, a[2] / m] : [0, 0, 0];
}

/** Two unit vectors that span the plane across a direction. */
export function perpendiculares(e: P3): [P3, P3] {
  const u = normaliza(e);
  const p = normaliza(cruz(u, Math.abs(u[2]) < 0.9 ? [0, 0, 1] : [1, 0, 0]));
  return [p, normaliza(cruz(u, p))];
}

/** A point with three coordinates that are numbers. */
export const finito = (p: unknown): p is P3 =>
  Array.isArray(p) && Number.isFinite(p[0]) && Number.isFinite(p[1]) && Number.isFinite(p[2]);

/** The unit normal of a triangle by the right hand; zero when it is none. */
export function normal(a: P3, b: P3, c: P3): P3 {
  // Sides of length 1 first: those of a tiny triangle have a product that is nearly nothing.
  return normaliza(cruz(normaliza(resta(b, a)), normaliza(resta(c, a))));
}

/** Whether a triangle shows its front to the eye. */
export function caraVisible(a: P3, b: P3, c: P3, ojo: P3): boolean {
  const n = normal(a, b, c);
  return modulo(n) >= 0.5 && punto(n, resta(ojo, a)) > 0;
}
