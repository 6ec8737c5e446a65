import type { TipoPieza } from '../../../datos/piezas-circuito';
import { mismo } from '../../../math/circuito/comun/puntos';
import type { P2 } from '../../../math/circuito/comun/tipos';
import { LARGO_MINIMO } from '../../../math/circuito/editor';
import { colocacion } from '../../../math/circuito/modelo';

/** The terminals of a part that is placed with a click, or drawn from one to the other. */
export function bornesDe(tipo: TipoPieza, desde: P2, hasta: P2): [P2, P2] {
  if (mismo(desde, hasta)) return colocacion(tipo, desde);
  const [dx, dy] = [hasta[0] - desde[0], hasta[1] - desde[1]];
  const eje = Math.abs(dx) >= Math.abs(dy) ? 0 : 1;
  const d = eje === 0 ? dx : dy;
  const fin: P2 = [...desde];
  fin[eje] += Math.sign(d) * Math.max(LARGO_MINIMO, Math.abs(d));
  return [[...desde], fin];
}

/** What a mesh current has when it was only clicked, perhaps with a hand that slipped by half a step. */
const RADIO = 1.6;

export function radioDe(c: P2, hasta: P2 | null): number {
  const r = hasta ? Math.hypot(hasta[0] - c[0], hasta[1] - c[1]) : 0;
  return r <= 0.5 ? RADIO : Math.round(10 * r) / 10;
}
