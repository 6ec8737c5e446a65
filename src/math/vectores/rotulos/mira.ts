import { solapa } from '../../../kits/plano/geometria';
import type { Obstaculos, Recuadro, TramoObstaculo } from '../../../kits/plano/tipos';
import { area, tramoCaja } from './cajas';

/** How much a place outside the limits, a touched segment and an overlapped box count. */
const FUERA = 1e6;
export const TRAMO = 40;

export const radioDe = (t: TramoObstaculo): number => t.r || 1;
const pesaCaja = (q: Recuadro, c: Recuadro): number => (solapa(q, c) ? 1 + area(q, c) : 0);
const pesaTramo = (q: Recuadro, t: TramoObstaculo): number => (tramoCaja(t.a, t.b, q, radioDe(t)) ? TRAMO : 0);
export const pesaLimites = (q: Recuadro, l: Recuadro | undefined): number =>
  l && (q.x0 < l.x0 || q.y0 < l.y0 || q.x1 > l.x1 || q.y1 > l.y1) ? FUERA : 0;

/**
 * Whether a box would stand free, and how much it would cover. `salvo` is a box, or the owner of segments, that does not
 * count; with `suaveVale` the lines of the axes do not either.
 */
export function mira(
  q: Recuadro,
  obst: Obstaculos,
  salvo?: Recuadro | string | null,
  suaveVale = false,
): { libre: boolean; tapa: number } {
  let tapa = pesaLimites(q, obst.limites);
  for (const c of obst.cajas ?? []) if (c !== salvo && !(suaveVale && c.tipo === 'raya')) tapa += pesaCaja(q, c);
  for (const t of obst.tramos ?? []) {
    if (!(salvo && t.de === salvo) && !(suaveVale && t.eje)) tapa += pesaTramo(q, t);
  }
  return { libre: tapa === 0, tapa };
}
