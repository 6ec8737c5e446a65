import type { Vector } from '../base/modelo';
import { num } from './texto';
import type { OpcionesTikz } from './tipos';

export type Punto = readonly number[];

export interface Dibujado {
  v: Vector;
  r: Extract<OpcionesTikz['leidos'][0]['r'], { ok: true }>;
  cola: number[];
  punta: number[];
  d: number[];
}

/** The vectors that can be drawn in so many dimensions. */
export const dibujados = ({ leidos }: OpcionesTikz, n: 2 | 3): Dibujado[] =>
  leidos.flatMap(({ v, r, comps }) => {
    if (!r?.ok || !comps) return [];
    const hasta = (p: Punto): number[] => Array.from({ length: n }, (_, i) => p[i] ?? 0);
    const [d, cola] = [hasta(comps), hasta(v.desde ?? v.pos ?? [])];
    return [{ v, r, d, cola, punta: cola.map((x, i) => x + d[i]!) }];
  });

/** The points that a figure has to show. */
export function puntosDe(vectores: readonly Dibujado[], { resultados }: OpcionesTikz): Punto[] {
  const deOps = resultados.flatMap((res) =>
    res.geometria.flatMap((g): Punto[] => {
      if (g.papel === 'rejilla') return [];
      if (g.t === 'flecha' || g.t === 'segmento') return [g.de, g.a];
      if (g.t === 'poligono') return g.pts;
      return g.t === 'punto' || g.t === 'recta' ? [g.p] : [];
    }),
  );
  return [...vectores.flatMap((v) => [v.cola, v.punta]), ...deOps].filter((p) => p.every(Number.isFinite));
}

/** TeX counts from 0.0001 to 16,000: what is larger or smaller is written over a power of ten. */
export const potencia = (talla: number): number =>
  talla > 1e4 || talla < 0.1 ? 10 ** Math.floor(Math.log10(talla)) : 1;

export const escribePunto = (p: Punto, entre: number): string => `(${p.map((x) => num(x / entre)).join(',')})`;

const ANCLAS = ['west', 'south west', 'south', 'south east', 'east', 'north east', 'north', 'north west'];

/** The anchor that puts a label on one side of its point. */
export const anclaHacia = (x: number, y: number): string =>
  ANCLAS[(Math.round((Math.atan2(y, x) * 4) / Math.PI) + 8) % 8]!;
