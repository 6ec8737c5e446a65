import { acota } from '../../kits/comun';
import type { Punto, Reloj } from '../tipos';
import { RITMO } from './escenario';

export { acota as clamp };

export const lerp = (a: number, b: number, t: number): number => a + (b - a) * t;

/** A ramp from 0 at `a` to 1 at `b`, at constant speed. */
export const lin = (u: number, a: number, b: number): number => (u <= a ? 0 : u >= b ? 1 : (u - a) / (b - a));

/** Slow at both ends. */
export const suave = (t: number): number => t * t * (3 - 2 * t);

/** A ramp from 0 at `a` to 1 at `b`, slow at both ends. */
export const seg = (u: number, a: number, b: number): number => suave(lin(u, a, b));

/** A length in seconds as a fraction of the chapter. */
export const segundos = (k: Reloj, s: number): number => s / k.dur;

/**
 * Opacity of what comes at a fraction of sentence `i` and is gone when sentence `j` begins; without `j` it stays. Its
 * fades take the same time in a long chapter as in a short one.
 */
export function vis(u: number, k: Reloj, i: number, j?: number | null, f = 0): number {
  const fundido = segundos(k, RITMO.aparece);
  const entra = seg(u, k.b(i, f), k.b(i, f) + fundido);
  if (j === undefined || j === null) return entra;
  const fin = k.b(j);
  return Math.min(entra, 1 - seg(u, fin - fundido, fin));
}

/** How far a click at `t` has come, from 0 to 1; -1 before and after it. */
export const clic = (u: number, t: number, d = 0.02): number => (u >= t && u <= t + d ? (u - t) / d : -1);

/** Where something is that passes through points at given times, slowing down at each. */
export function ruta(u: number, claves: readonly (readonly [u: number, x: number, y: number])[]): Punto {
  const i = claves.findIndex(([en]) => en > u);
  if (i === 0 || i < 0) {
    const [, x, y] = claves.at(i)!;
    return [x, y];
  }
  const [u0, x0, y0] = claves[i - 1]!;
  const [u1, x1, y1] = claves[i]!;
  const t = suave(acota((u - u0) / Math.max(u1 - u0, 1e-6), 0, 1));
  return [lerp(x0, x1, t), lerp(y0, y1, t)];
}
