import { recorta } from '../../kits/plano/geometria';
import type { LineaPlano, TextoPlano } from '../../kits/plano/tipos';
import type { ObjetoPlano, Ventana } from '../../regions/lab';

/** Of a letter, beside its height. */
const ANCHO_LETRA = 0.6;
const ALTO_RENGLON = 1.15;
const USUAL = 12;
/** Pixels between a text and the edge. */
const MARGEN = 6;
const PASADAS = 4;

/** The planes that schematics are fitted to, a little smaller than they are. */
export const [PLANO_ALTO, PLANO_BAJO] = [
  [600, 400],
  [600, 285],
] as const;
type Medidas = readonly [ancho: number, alto: number];

export const anchoTxt = (txt: string, size: number): number =>
  ANCHO_LETRA * size * [...txt.replace(/[_{}]/g, '')].length;

const escala = (v: Ventana, [W, H]: Medidas): number => Math.min(W / (v.x1 - v.x0), H / (v.y1 - v.y0));

/** How many pixels a unit will have on the tall plane. */
export const estimaPx = (v: Ventana): number => escala(v, PLANO_ALTO);

interface Caja {
  x0: number;
  x1: number;
  y0: number;
  y1: number;
}

/** The place of a text in units of the plane, at so many pixels for each. */
function cajaDe({ x, y, txt, size = USUAL, align }: TextoPlano, px: number): Caja {
  const [w, h] = [anchoTxt(txt, size) / px, (ALTO_RENGLON * size) / px];
  const x0 = x - (align === 'left' ? 0 : align === 'right' ? w : w / 2);
  return { x0, x1: x0 + w, y0: y - h / 2, y1: y + h / 2 };
}

const textosDe = (objs: readonly ObjetoPlano[]): TextoPlano[] =>
  objs.filter((o): o is TextoPlano => o.tipo === 'texto' && o.txt.trim() !== '');

/** The window widened until every text is in it. The wider it is the more room texts take: it is measured again. */
export function vistaQueCabe(objs: readonly ObjetoPlano[], v: Ventana, plano: Medidas = PLANO_ALTO): Ventana {
  const textos = textosDe(objs);
  let V = v;
  for (let pasada = 0; pasada < PASADAS; pasada++) {
    const px = escala(V, plano);
    const m = MARGEN / px;
    const nueva = { ...V };
    for (const o of textos) {
      const c = cajaDe(o, px);
      nueva.x0 = Math.min(nueva.x0, c.x0 - m);
      nueva.x1 = Math.max(nueva.x1, c.x1 + m);
      nueva.y0 = Math.min(nueva.y0, c.y0 - m);
      nueva.y1 = Math.max(nueva.y1, c.y1 + m);
    }
    if (nueva.x0 === V.x0 && nueva.x1 === V.x1 && nueva.y0 === V.y0 && nueva.y1 === V.y1) break;
    V = nueva;
  }
  return V;
}

/** Texts may come a little nearer than their lines of writing are high. */
const APRIETA = 0.95;

/** Whether texts lie on each other, on a line, or beyond the window. */
function estorban(textos: readonly TextoPlano[], lineas: readonly LineaPlano[], v: Ventana, px: number): boolean {
  const cajas = textos.map((o): Caja => {
    const c = cajaDe(o, px);
    const [my, sobra] = [(c.y0 + c.y1) / 2, (APRIETA * (c.y1 - c.y0)) / 2];
    return { x0: c.x0, x1: c.x1, y0: my - sobra, y1: my + sobra };
  });
  return cajas.some(
    (a, i) =>
      a.x0 < v.x0 ||
      a.x1 > v.x1 ||
      cajas.some((b, j) => j > i && a.x0 < b.x1 && b.x0 < a.x1 && a.y0 < b.y1 && b.y0 < a.y1) ||
      lineas.some(({ pts }) =>
        pts.some((p, k) => {
          const q = pts[k + 1];
          return p && q && recorta(...p, ...q, a.x0, a.y0, a.x1, a.y1) !== null;
        }),
      ),
  );
}

/** As small as the drawing may get before its letters begin to shrink whatever there is between them. */
const MENOR = 0.35;
const VUELTAS = 6;

/**
 * The texts of a schematic keep their size on smaller screens as long as there is room between them; from there on they
 * shrink with the drawing.
 */
export function conLetrasQueCaben(
  objs: readonly ObjetoPlano[],
  v: Ventana,
  plano: Medidas = PLANO_ALTO,
): ObjetoPlano[] {
  const textos = textosDe(objs);
  const lineas = objs.filter((o): o is LineaPlano => o.tipo === 'linea');
  const entera = escala(v, plano);
  let [mal, bien] = [MENOR * entera, entera];
  for (let vuelta = 0; vuelta < VUELTAS; vuelta++) {
    const medio = (mal + bien) / 2;
    if (estorban(textos, lineas, v, medio)) mal = medio;
    else bien = medio;
  }
  return objs.map((o) => (o.tipo === 'texto' ? { ...o, encoge: bien } : o));
}
