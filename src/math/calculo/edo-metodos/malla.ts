/*
 * Checks intervals and windows before any calculation, and lays out the equally spaced mesh that
 * the solvers walk along.
 */
import type { Opciones, Ventana } from './tipos';

const N_NORMAL = 400;
const N_MAX = 20_000;

export function compruebaIntervalo(x0: number, xf: number): void {
  if (!Number.isFinite(x0) || !Number.isFinite(xf)) {
    throw new Error('El punto inicial y «hasta x» tienen que ser números finitos.');
  }
  if (x0 === xf) throw new Error('El intervalo es nulo: «hasta x» debe ser distinto del punto inicial.');
}

/**
 * Missing, zero, negative or NaN counts give 400; others are rounded and held between 2 and 20
 * 000, so 0.3 gives 2.
 */
export const pasosDe = ({ n }: Opciones = {}): number =>
  n !== undefined && n > 0 ? Math.min(Math.max(2, Math.round(n)), N_MAX) : N_NORMAL;

/** N + 1 equally spaced points, the last one exactly xf. */
export const malla = (x0: number, xf: number, N: number): number[] =>
  Array.from({ length: N + 1 }, (_, i) => (i === N ? xf : x0 + ((xf - x0) * i) / N));

export function compruebaVentana({ x0, x1, y0, y1 }: Ventana): void {
  if (![x0, x1, y0, y1].every(Number.isFinite))
    throw new Error('La ventana tiene que darse con cuatro números finitos.');
  // Strict comparison also refuses a window without width or height.
  if (!(x1 > x0 && y1 > y0)) {
    throw new Error('La ventana está vacía: los límites de la derecha y de arriba tienen que ser los mayores.');
  }
}
