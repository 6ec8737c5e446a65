/*
 * Lays squared paper over the whole box and sets light axes 4 inside it, answering their map.
 */
import { ejes } from '../kit/ejes';
import { cuadricula } from '../kit/fondo';
import { A } from '../kit/paletas';
import type { Dominio, MapaEjes } from '../kit/tipos';
import type { Caja, Lienzo } from '../tipos';

/** Paper and light axes of a laboratory's plane. */
export function plano(
  c: Lienzo,
  r: Caja,
  dom: Dominio,
  pasoX?: number,
  pasoY?: number,
  o: { rejilla?: boolean; sinNumeros?: boolean } = {},
): MapaEjes {
  cuadricula(c, r, A, 13);
  const [x, y, w, h] = r;
  // The options come last, so a caller can turn the axes' own grid back on.
  return ejes(c, [x + 4, y + 4, w - 8, h - 8], dom, { claro: true, tam: 8, pasoX, pasoY, rejilla: false, ...o });
}
