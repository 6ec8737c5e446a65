import type { Caja, Region } from './tipos';

/** Overlaps up to this many pixels do not count. */
export const ROCE = 4;

/** Whether one stands above the other, however far. */
export const seCruzan = (a: Caja, b: Caja): boolean => Math.min(a.x + a.w, b.x + b.w) - Math.max(a.x, b.x) > ROCE;

/** The place that a region takes from the others. */
export const sitioDe = (r: Region): Caja => r.ocupa?.() ?? r.bounds();

/** The same, asked of the page once for each while nothing moves. */
export function mideUnaVez(): (r: Region) => Caja {
  const medidas = new Map<Region, Caja>();
  return (r) => {
    const caja = medidas.get(r) ?? sitioDe(r);
    medidas.set(r, caja);
    return caja;
  };
}
