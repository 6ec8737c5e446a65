import { mulberry32 } from '../../../core/numerico/azar';
import { media } from './momentos';
import type { Lista } from './tipos';

export interface Generador {
  /** The next uniform number in [0, 1). */
  u(): number;
  /** The next standard normal number. */
  normal(): number;
}

/** A generator that repeats its numbers for the same seed. */
export function azar(semilla?: unknown): Generador {
  const s = Math.floor(Number(semilla) || 1);
  const u = mulberry32((s * 2654435761) % 2 ** 32);
  let guardado: number | null = null;
  return {
    u,
    normal() {
      if (guardado !== null) {
        const z = guardado;
        guardado = null;
        return z;
      }
      let a = u();
      while (a <= 1e-300) a = u();
      const [ro, angulo] = [Math.sqrt(-2 * Math.log(a)), 2 * Math.PI * u()];
      guardado = ro * Math.sin(angulo);
      return ro * Math.cos(angulo);
    },
  };
}

/** Mean 0 and length 1. */
function tipifica(v: Lista): number[] {
  const m = media(v);
  const c = v.map((x) => x - m);
  const largo = Math.sqrt(c.reduce((s, x) => s + x * x, 0)) || 1;
  return c.map((x) => x / largo);
}

/** n pairs whose Pearson correlation is r exactly, not about r; both lists have mean 50 and deviation 10. */
export function simula(n: number, r: number, semilla?: unknown): { x: number[]; y: number[] } {
  const g = azar(semilla);
  const pares = Array.from({ length: n }, () => [g.normal(), g.normal()] as const);
  const a = tipifica(pares.map((p) => p[0]));
  const z = tipifica(pares.map((p) => p[1]));
  const comun = a.reduce((s, v, i) => s + v * z[i]!, 0);
  const b = tipifica(z.map((v, i) => v - comun * a[i]!));
  const k = Math.sqrt(Math.max(0, 1 - r * r));
  const c = 10 * Math.sqrt(n - 1);
  return { x: a.map((v) => 50 + c * v), y: a.map((v, i) => 50 + c * (r * v + k * b[i]!)) };
}
