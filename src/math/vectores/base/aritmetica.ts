import { sinRuido } from '../../../core/numerico/ruido';

/** Vectors as lists of components. */

type Comps = readonly number[];

/** Without the last digit, where sines and changes of unit leave their rounding. */
export const redondo = (x: number): number => Number(x.toPrecision(15));

export const modulo = (v: Comps): number => Math.hypot(...v);
export const dot = (a: Comps, b: Comps): number => a.reduce((s, x, i) => s + x * (b[i] ?? 0), 0);
export const mayor = (v: Comps): number => Math.max(0, ...v.map(Math.abs));

/** In space, where a plane vector has z = 0. */
export const R3 = (v: Comps): [number, number, number] => [v[0] ?? 0, v[1] ?? 0, v[2] ?? 0];

export function cruz3(u: Comps, v: Comps): [number, number, number] {
  const [a, b, c] = R3(u);
  const [d, e, f] = R3(v);
  return [b * f - c * e, c * d - a * f, a * e - b * d];
}

/** Degrees, exact at 0° and 180°. */
export const anguloEntre = (a: Comps, b: Comps): number => (Math.atan2(modulo(cruz3(a, b)), dot(a, b)) * 180) / Math.PI;

/** Of 2×2 and 3×3 matrices, by rows. */
export function det(M: readonly Comps[]): number {
  const [a, b, c] = M;
  return c ? dot(a!, cruz3(b!, c)) : a![0]! * b![1]! - a![1]! * b![0]!;
}

/** The components of a modulus at an angle in degrees. */
export function polarAComps(m: number, grados: number): [number, number] {
  const t = (grados * Math.PI) / 180;
  return [redondo(sinRuido(m * Math.cos(t), m)), redondo(sinRuido(m * Math.sin(t), m))];
}
