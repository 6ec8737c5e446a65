import type { Caja3, P3 } from './tipos';
import { finito } from './vectores';

const EJES = [0, 1, 2] as const;

function cajaDe(min: P3, max: P3, vacia: boolean): Caja3 {
  const tamano: P3 = [max[0] - min[0], max[1] - min[1], max[2] - min[2]];
  const centro: P3 = [(min[0] + max[0]) / 2, (min[1] + max[1]) / 2, (min[2] + max[2]) / 2];
  return { min, max, centro, tamano, radio: Math.hypot(...tamano) / 2, vacia };
}

/** The box around points, with a share of its size as air on each side. A flat one is given some depth. */
export function encuadra(puntos: Iterable<P3 | null | undefined>, margen = 0.12): Caja3 {
  const min: P3 = [Infinity, Infinity, Infinity];
  const max: P3 = [-Infinity, -Infinity, -Infinity];
  for (const p of puntos) {
    if (!finito(p)) continue;
    for (const k of EJES) {
      min[k] = Math.min(min[k], p[k]);
      max[k] = Math.max(max[k], p[k]);
    }
  }
  if (min[0] > max[0]) return cajaDe([-1, -1, -1], [1, 1, 1], true);
  const mayor = Math.max(...EJES.map((k) => max[k] - min[k])) || 1;
  for (const k of EJES) {
    if (max[k] - min[k] < mayor * 1e-6) {
      min[k] -= mayor / 2;
      max[k] += mayor / 2;
    }
    const aire = (max[k] - min[k]) * margen;
    min[k] -= aire;
    max[k] += aire;
  }
  return cajaDe(min, max, false);
}

/** Pixels per unit that show a sphere of this radius on a canvas. */
export function escalaPara(radio: number, ancho?: number, alto?: number, margen = 0.46): number {
  const lado = Math.max(40, Math.min(ancho || 600, alto || 400));
  return Number.isFinite(radio) && radio > 0 ? (lado * margen) / radio : 40;
}

const fondo = (e: number | { z?: number }): number => {
  const z = typeof e === 'number' ? e : e.z;
  return Number.isFinite(z) ? (z as number) : 0;
};

/** From the farthest to the nearest; what is equally deep stays in its order, or a redrawn scene would flicker. */
export const ordenaPorProfundidad = <T extends number | { z?: number }>(lista?: readonly T[] | null): T[] =>
  [...(lista ?? [])].sort((a, b) => fondo(b) - fondo(a));
