import { sinRuido } from '../../../core/numerico/ruido';
import { cruz3, dot, modulo, R3 } from './aritmetica';

/** Vectors as lists of components. What is only rounding beside the terms it came from is an exact 0. */
type Comps = readonly number[];

const limpia = (terminos: readonly number[]): number =>
  sinRuido(
    terminos.reduce((s, t) => s + t, 0),
    Math.max(...terminos.map(Math.abs)),
  ) + 0;

export const suma = (...vs: Comps[]): number[] => vs[0]!.map((_, i) => limpia(vs.map((v) => v[i] ?? 0)));
export const porK = (k: number, v: Comps): number[] => v.map((x) => k * x + 0);
export const resta = (a: Comps, b: Comps): number[] => suma(a, porK(-1, b));
export const punto = (a: Comps, b: Comps): number => limpia(a.map((x, i) => x * (b[i] ?? 0)));

export function cruz(u: Comps, v: Comps): number[] {
  const [a, b] = [R3(u), R3(v)];
  return cruz3(a, b).map((x, i) => {
    const [j, k] = [(i + 1) % 3, (i + 2) % 3];
    return sinRuido(x, Math.max(Math.abs(a[j]! * b[k]!), Math.abs(a[k]! * b[j]!))) + 0;
  });
}

/** The volume of the box of three vectors, with its sign: 0 when they lie in a plane. */
export const mixto = (a: Comps, b: Comps, c: Comps): number =>
  sinRuido(dot(R3(a), cruz3(b, c)), modulo(a) * modulo(b) * modulo(c)) + 0;

export const largo = modulo;

const enGrados =
  (f: (t: number) => number) =>
  (g: number): number =>
    sinRuido(f((g * Math.PI) / 180), 1);

/** Of degrees; exact at right angles. */
export const cos = enGrados(Math.cos);
export const sen = enGrados(Math.sin);

/** With zeros up to n components. */
export const hasta = (v: Comps, n: number): number[] =>
  Array.from({ length: Math.max(n, v.length) }, (_, i) => v[i] ?? 0);

/** The direction of a plane vector in degrees, from -180 to 180. */
export const angDe = ([x = 0, y = 0]: Comps): number => (Math.atan2(y, x) * 180) / Math.PI;

/** The cosines of the angles with the axes, and those in degrees; null for the null vector. */
export function directores(v: Comps): { cosenos: number[]; angulos: number[] } | null {
  const m = modulo(v);
  if (!(m > 0)) return null;
  const cosenos = v.map((x) => x / m);
  return { cosenos, angulos: cosenos.map((c) => (Math.acos(Math.min(1, Math.max(-1, c))) * 180) / Math.PI) };
}
