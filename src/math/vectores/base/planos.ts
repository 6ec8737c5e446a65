import { sinRuido } from '../../../core/numerico/ruido';
import { modulo } from './aritmetica';
import { cruz, porK, punto, resta, suma } from './cuentas';

type P = readonly number[];

/** Across the plane of three points; null when they lie on a line. */
export function normalDe([p, q, r]: readonly [P, P, P]): number[] | null {
  const [u, v] = [resta(q, p), resta(r, p)];
  const normal = cruz(u, v);
  return modulo(normal) > 1e-12 * modulo(u) * modulo(v) ? normal : null;
}

const mcd = (a: number, b: number): number => (b ? mcd(b, a % b) : Math.abs(a));

/** Coefficients as whole numbers without a common factor; null when they are none. Small ones are no zeros. */
export function enteros(coefs: P): number[] | null {
  if (!coefs.every((x) => Math.abs(x - Math.round(x)) <= 1e-9 * Math.min(1, Math.abs(x)) && Math.abs(x) < 1e12))
    return null;
  const redondos = coefs.map(Math.round);
  const divisor = redondos.reduce(mcd, 0) || 1;
  return redondos.map((x) => x / divisor + 0);
}

/** Where the line p + t·d meets the plane n·r = k: a point, or all of them, or none. */
export function corta(p: P, d: P, n: P, k: number): { t: number; punto: number[] } | 'dentro' | 'paralela' {
  const [nd, np] = [punto(n, d), punto(n, p)];
  if (Math.abs(nd) <= 1e-12 * modulo(n) * modulo(d)) {
    return Math.abs(np - k) <= 1e-12 * Math.max(Math.abs(k), modulo(n) * modulo(p)) ? 'dentro' : 'paralela';
  }
  const t = sinRuido(k - np, Math.max(Math.abs(k), Math.abs(np))) / nd + 0;
  return { t, punto: suma(p, porK(t, d)) };
}
