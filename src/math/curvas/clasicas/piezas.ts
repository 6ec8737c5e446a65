import { fraccionContinua } from '../../../core/numerico/racional';
import type { P2 } from '../../../kits/plano/tipos';
import type { ParametroCurva } from './tipos';

export const VUELTA = 2 * Math.PI;
export const GRADO = Math.PI / 180;

/** A parameter that takes any value between its bounds. */
export const real = (
  k: string,
  rot: string,
  def: number,
  min: number,
  max: number,
  ayuda?: string,
): ParametroCurva => ({ k, rot, def, min, max, paso: 0.1, ...(ayuda && { ayuda }) });

/** One that counts something. */
export const entero = (
  k: string,
  rot: string,
  def: number,
  min: number,
  max: number,
  ayuda?: string,
): ParametroCurva => ({ k, rot, def, min, max, paso: 1, ...(ayuda && { ayuda }) });

export const polar = (r: number, th: number): P2 => [r * Math.cos(th), r * Math.sin(th)];

/** Nothing beyond that distance: a branch without end would leave the rest of its curve tiny. */
export const hasta = (R: number, [x, y]: P2): P2 => (Math.hypot(x, y) <= R ? [x, y] : [Number.NaN, Number.NaN]);

/** [a, b] in n equal intervals. */
export const partes = (n: number, a: number, b: number): [number, number][] =>
  Array.from({ length: n }, (_, i) => [a + ((b - a) * i) / n, a + ((b - a) * (i + 1)) / n]);

/** x as p/q with a small denominator, or null. */
export function racional(x: number, qMax = 24): { p: number; q: number } | null {
  const f = fraccionContinua(x, { tol: 1e-9, dMax: qMax });
  return f && { p: f.n, q: f.d };
}

/** How many turns are drawn when something repeats k times a turn: until it closes, or some twenty with whole arcs. */
export function vueltas(k: number): { v: number; cierra: boolean; arcos: number } {
  const f = racional(k);
  const arcos = f ? f.p : Math.round(20 * k);
  return { v: f ? f.q : arcos / k, cierra: !!f, arcos };
}

export const SE_CORTA = 'La curva se corta a sí misma: no encierra una sola región.';
