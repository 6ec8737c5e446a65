import type { Cable, P2, Tierra } from '../comun/tipos';
import { esLugar } from './marco';
import { G_CABLE, G_TIERRA, MEDIDAS, RLEN, TINTA } from './medidas';
import { linea, marca, type OpcionesDibujo, opcionesDe } from './svg';

export function cable(c: Partial<Cable>, opc?: OpcionesDibujo): string {
  const { paso, grosor } = opcionesDe(opc);
  const pts = Array.isArray(c.pts) ? c.pts.filter(esLugar) : [];
  if (pts.length < 2) return '';
  return linea(pts, TINTA, G_CABLE * paso * grosor, paso, {
    class: 'torv-cir-cable',
    'data-cable': c.id,
    'stroke-linecap': 'square',
    'stroke-linejoin': 'miter',
  });
}

/** Its unit of size, and how far it hangs below its point. */
const S = MEDIDAS.tierra.ancho * RLEN;
export const CAIDA_TIERRA = 1.6 * S;

const BARRAS = [
  [1.2, 0.6],
  [1.4, 0.4],
  [1.6, 0.25],
] as const;

export function tierra(t: Partial<Tierra>, opc?: OpcionesDibujo): string {
  if (!esLugar(t.p)) return '';
  const { paso, grosor } = opcionesDe(opc);
  const [x, y] = t.p;
  const raya = (desde: P2, hasta: P2, ancho: number): string =>
    linea([desde, hasta], TINTA, ancho * paso * grosor, paso);
  const barras = BARRAS.map(([baja, media]) =>
    raya([x - media * S, y + baja * S], [x + media * S, y + baja * S], G_TIERRA),
  );
  return marca(
    'g',
    { class: 'torv-cir-tierra', 'data-tierra': t.id },
    raya([x, y], [x, y + 1.2 * S], G_CABLE) + barras.join(''),
  );
}

/** The dot where three or more wires meet. */
export function union(q: P2, opc?: OpcionesDibujo): string {
  if (!esLugar(q)) return '';
  const { paso, grosor } = opcionesDe(opc);
  return marca('circle', {
    class: 'torv-cir-union',
    cx: q[0] * paso,
    cy: q[1] * paso,
    r: MEDIDAS.union.radio * RLEN * paso,
    fill: TINTA,
    stroke: TINTA,
    'stroke-width': G_CABLE * paso * grosor,
  });
}
