import type { ObjetoPlano, Plano } from '../../../kits/plano/tipos';
import type { PestanaLab, Ventana } from '../tipos';

/** What the plane keeps around its drawing, and the least that counts as room. */
const [MARGEN_X, MARGEN_Y, MINIMO] = [24, 40, 50];

/** A window in the proportion of the element that shows it: the side that is too short grows. */
export function vistaAlHueco(v: Ventana, p: Pick<PestanaLab, 'iguales'>, hueco: HTMLElement | null): Ventana {
  if (p.iguales === false || !hueco) return v;
  const w = Math.max(MINIMO, hueco.clientWidth - MARGEN_X);
  const h = Math.max(MINIMO, hueco.clientHeight - MARGEN_Y);
  const [rx, ry] = [v.x1 - v.x0, v.y1 - v.y0];
  if (!(rx > 0 && ry > 0)) return v;
  const estrecha = rx / ry < w / h;
  const [mx, my] = [(estrecha ? (ry * w) / h : rx) / 2, (estrecha ? ry : (rx * h) / w) / 2];
  const [cx, cy] = [(v.x0 + v.x1) / 2, (v.y0 + v.y1) / 2];
  return { x0: cx - mx, x1: cx + mx, y0: cy - my, y1: cy + my };
}

function puntosDe(o: ObjetoPlano): readonly (readonly [number, number] | null)[] {
  if (o.tipo === 'vector') return [o.de, o.a];
  return 'pts' in o ? (o.pts ?? []) : [];
}

const seEncuadra = (o: ObjetoPlano): boolean =>
  o.visible !== false &&
  o.encuadrar !== false &&
  puntosDe(o).some((p) => p && Number.isFinite(p[0]) && Number.isFinite(p[1]));

/** Shows all that is drawn, or the home window where nothing is. */
export function encuadra(plano: Plano): void {
  if (plano.getObjects().some(seEncuadra)) plano.fit();
  else plano.reset();
}

/** Folds a plane's panel with its own button, which knows how it stands. */
export const plegaVista = (plano: Plano | null): void =>
  plano?.el.querySelector<HTMLElement>('.ggl-panel:not(.plegado) .ggl-fold')?.click();
