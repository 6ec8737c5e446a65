import type { FuncionReal } from '../../../core/evaluador/real';

type F = FuncionReal;

const { EPSILON } = Number;
/** Below this a step of its own size finds what the usual one leaps over: many sheets count in farads and metres. */
const PEQUENO = 1e-3;

interface Pendiente {
  v: number;
  /** The size up to which rounding alone may have made it. */
  ruido: number;
}

/** The five-point formula, or two points where the outer ones have no value. */
function central(f: F, x: number, h: number): Pendiente {
  const [a, b, c, d] = [f(x - 2 * h), f(x - h), f(x + h), f(x + 2 * h)];
  const cinco = (a - 8 * b + 8 * c - d) / (12 * h);
  const bien = Number.isFinite(cinco);
  const talla = Math.max(...(bien ? [a, b, c, d] : [b, c]).map(Math.abs));
  return { v: bien ? cinco : (c - b) / (2 * h), ruido: (15 * EPSILON * talla) / h };
}

/** The slope that three steps of x's own size agree on; null where they don't. */
function fina(f: F, x: number): number | null {
  const pasos = [1, 0.5, 0.25].map((k) => central(f, x, k * 1e-2 * Math.abs(x)));
  const [lo, hi] = [Math.min(...pasos.map((p) => p.v)), Math.max(...pasos.map((p) => p.v))];
  const claras = pasos.every(({ v, ruido }) => Math.abs(v) > 100 * ruido);
  return claras && hi - lo <= 1e-3 * Math.abs(hi) ? pasos[1]!.v : null;
}

/** f′(x). What rounding alone may have made is 0; NaN where f has no value beside x. */
export function deriva(f: F, x: number): number {
  const propia = x !== 0 && Math.abs(x) < PEQUENO ? fina(f, x) : null;
  if (propia !== null) return propia;
  const { v, ruido } = central(f, x, Math.max(1e-5, Math.abs(x) * 1e-5));
  return Math.abs(v) <= ruido ? 0 : v;
}

/**
 * f′(x) with some more digits, where f is smooth enough for a wide step: a cycle of Newton's method then closes. The step
 * is a power of two, beside which simple numbers are not rounded.
 */
export function derivaSuave(f: F, x: number): number {
  const v = deriva(f, x);
  const h = 2 ** Math.round(Math.log2(1e-3 * Math.max(1, Math.abs(x))));
  const [ancho, medio] = [central(f, x, h).v, central(f, x, h / 2).v];
  const suave = medio + (medio - ancho) / 15;
  return Math.abs(medio - ancho) <= 1e-9 * Math.abs(v) && Math.abs(suave - v) <= 1e-7 * Math.abs(v) ? suave : v;
}

/** f″(x), likewise. */
export function deriva2(f: F, x: number): number {
  const h = Math.max(1e-4, Math.abs(x) * 1e-4);
  const [a, b, c] = [f(x - h), f(x), f(x + h)];
  const v = (c - 2 * b + a) / (h * h);
  return Math.abs(v) <= (40 * EPSILON * Math.max(Math.abs(a), Math.abs(b), Math.abs(c))) / (h * h) ? 0 : v;
}

/** Whether f″ keeps its size on the way to x, or grows: where it goes through 0 it shrinks. */
export function saltaLaSegunda(f: F, x: number, w: number): boolean {
  const segunda = (d: number): number => {
    const h = d / 4;
    const [a, b, c] = [f(x + d - h), f(x + d), f(x + d + h)];
    const v = Math.abs(a - 2 * b + c);
    return v > 200 * EPSILON * Math.abs(b) ? v / (h * h) : 0;
  };
  return [1, -1].every((s) => segunda(1e-4 * s * w) > 0.7 * segunda(1e-3 * s * w));
}

/** Whether the slope at x is nothing beside those around it, where f″ makes a leap and no formula tells. */
export function esLlano(f: F, x: number, w: number): boolean {
  const pendiente = (h: number): number => Math.abs(f(x + h) - f(x - h)) / h;
  return pendiente(1e-7 * w) < 1e-3 * pendiente(2e-2 * w);
}
