import type { AlgunTrazo } from '../../../../core/ajenos';
import type { P2 } from '../../../../kits/plano/tipos';
import { conocido } from '../limpia';

/** The same stroke elsewhere. Nobody knows which keys of another version's kind are places: it stays as it is. */
export function mueve<T extends AlgunTrazo>(t: T, dx: number, dy: number): T;
export function mueve(t: AlgunTrazo, dx: number, dy: number): AlgunTrazo {
  if (!conocido(t)) return t;
  const va = ([x, y]: P2): P2 => [x + dx, y + dy];
  if (t.t === 'grupo') return { ...t, hijos: t.hijos.map((h) => mueve(h, dx, dy)) };
  if (t.t === 'trazo') return { ...t, pts: t.pts.map(va) };
  if (t.t === 'poli') return { ...t, pts: t.pts.map(va), ...(t.fig ? { fig: { ...t.fig, c: va(t.fig.c) } } : {}) };
  if (t.t === 'seg') return { ...t, p: [...va([t.p[0], t.p[1]]), ...va([t.p[2], t.p[3]])] };
  return { ...t, o: va(t.o) };
}
