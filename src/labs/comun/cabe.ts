import type { ObjetoPlano, Ventana } from '../../../regions/lab';

/** Of a letter, beside its height. */
const ANCHO_LETRA = 0.6;
const ALTO_RENGLON = 1.15;
const USUAL = 12;
/** Pixels between a text and the edge. */
const MARGEN = 6;
const PASADAS = 4;

/** The planes that drawings are fitted to, a little smaller than they are. */
export const [ALTA, BAJA] = [
  [600, 400],
  [600, 285],
] as const;

export const anchoTxt = (txt: string, size: number): number => ANCHO_LETRA * size * [...txt].length;

const escala = (v: Ventana, [W, H]: readonly [number, number]): number =>
  Math.min(W / (v.x1 - v.x0), H / (v.y1 - v.y0));

/** How many pixels a unit will have on the tall plane. */
export const estimaPx = (v: Ventana): number => escala(v, ALTA);

/** The window widened until every text is in it. The wider it is the more room texts take: it is measured again. */
export function vistaQueCabe(
  objs: readonly ObjetoPlano[],
  v: Ventana,
  plano: readonly [number, number] = ALTA,
): Ventana {
  let V = v;
  for (let pasada = 0; pasada < PASADAS; pasada++) {
    const px = escala(V, plano);
    const m = MARGEN / px;
    const nueva = { ...V };
    for (const o of objs) {
      if (o.tipo !== 'texto' || !o.txt.trim()) continue;
      const size = o.size ?? USUAL;
      const [w, h] = [anchoTxt(o.txt, size) / px, (ALTO_RENGLON * size) / px];
      const izquierda = o.x - (o.align === 'left' ? 0 : o.align === 'right' ? w : w / 2);
      nueva.x0 = Math.min(nueva.x0, izquierda - m);
      nueva.x1 = Math.max(nueva.x1, izquierda + w + m);
      nueva.y0 = Math.min(nueva.y0, o.y - h / 2 - m);
      nueva.y1 = Math.max(nueva.y1, o.y + h / 2 + m);
    }
    if (nueva.x0 === V.x0 && nueva.x1 === V.x1 && nueva.y0 === V.y0 && nueva.y1 === V.y1) break;
    V = nueva;
  }
  return V;
}
