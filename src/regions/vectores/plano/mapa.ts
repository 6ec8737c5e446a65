import { enLienzo } from '../../../kits/dibujo/punteros';
import type { P2 } from '../../../kits/plano/tipos';
import type { Vector } from '../../../math/vectores/base/modelo';
import { TarjetaVector as T } from '../../../math/vectores/tarjeta';
import { ajeno } from '../ajenos';
import type { VectoresRegion } from '../region';
import type { MapaPlano } from '../tipos';

export function mapaDe(r: VectoresRegion): MapaPlano | null {
  if (!r.plano) return null;
  const { clientWidth: W, clientHeight: H } = r.plano.el;
  return W > 0 && H > 0 ? T.mapa(r.plano.getView(), !!r.plano.getOpts().reglas, W, H) : null;
}

/** Where a pointer is, in the pixels of the plane; `f` from the screen's to them. */
export function pixelDe(
  r: VectoresRegion,
  ev: { clientX: number; clientY: number },
): { p: P2; f: number; W: number; H: number } | null {
  if (!r.plano) return null;
  const { el, canvas } = r.plano;
  const [W, H] = [Math.max(1, el.clientWidth), Math.max(1, el.clientHeight)];
  const f = W / (el.getBoundingClientRect().width || W);
  return { p: enLienzo(canvas, ev as MouseEvent), f, W, H };
}

/** Where the tail of a vector is drawn. */
export function colaDe(r: VectoresRegion, v: Vector): P2 {
  const { fisica, modo } = r._vigente();
  const ui = fisica && modo === '2d' ? ajeno('VectoresFisicaUI') : undefined;
  const [x = 0, y = 0] = ui?.colaPoligono(r, v) ?? ui?.colaMontaje(r, v) ?? v.desde ?? v.pos ?? [];
  return [x, y];
}
