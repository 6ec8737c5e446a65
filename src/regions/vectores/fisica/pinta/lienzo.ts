import { acota } from '../../../../kits/comun';
import type { P2, Recuadro } from '../../../../kits/plano/tipos';
import { esOscuro } from '../../../../math/vectores/pulido/color';
import type { MapaPlano } from '../../tipos';

/** One frame of the drawing, in pixels. */
export interface Lienzo {
  ctx: CanvasRenderingContext2D;
  M: MapaPlano;
  papel: string;
  oscuro: boolean;
  /** Points that lines cover: the badge goes where there are few. */
  muestras: P2[];
  /** What labels must not cover. */
  cajas: Recuadro[];
}

export const lienzoNuevo = (ctx: CanvasRenderingContext2D, M: MapaPlano, papel: string): Lienzo => ({
  ...{ ctx, M, papel, oscuro: esOscuro(papel), muestras: [], cajas: [] },
});

export const enPx = ({ M }: Lienzo, [x, y]: P2): P2 => [M.X(x), M.Y(y)];

/** The first on light paper, the second on dark. */
export const segun = ({ oscuro }: Lienzo, claro: string, noche: string): string => (oscuro ? noche : claro);

const choca = (a: Recuadro, b: Recuadro): boolean => a.x0 < b.x1 && b.x0 < a.x1 && a.y0 < b.y1 && b.y0 < a.y1;

const GIROS = [0, 30, -30, 60, -60, 90, -90, 120, -120, 150, -150, 180];

const dentro = (a: Recuadro, b: Recuadro): boolean => a.x0 >= b.x0 && a.x1 <= b.x1 && a.y0 >= b.y0 && a.y1 <= b.y1;

/**
 * Room in the drawing for a label of this size near a point, first of all in the preferred direction (degrees, y up);
 * taken at once.
 */
export function busca({ cajas, M }: Lienzo, [x, y]: P2, w: number, h: number, preferida = 0): P2 {
  const toma = (c: P2): P2 => {
    cajas.push(cajaDe(c, w, h));
    return c;
  };
  for (const lejos of [10, 18, 30]) {
    for (const giro of GIROS) {
      const a = ((preferida + giro) * Math.PI) / 180;
      const c: P2 = [x + (lejos + w / 2) * Math.cos(a), y - (lejos + h / 2) * Math.sin(a)];
      const caja = cajaDe(c, w, h);
      if (dentro(caja, M.caja) && !cajas.some((otra) => choca(otra, caja))) return toma(c);
    }
  }
  const { x0, x1, y0, y1 } = M.caja;
  return toma([acota(x + 8 + w / 2, x0 + w / 2, x1 - w / 2), acota(y - 8 - h / 2, y0 + h / 2, y1 - h / 2)]);
}

export const cajaDe = ([x, y]: P2, w: number, h: number): Recuadro => ({
  ...{ x0: x - w / 2, x1: x + w / 2, y0: y - h / 2, y1: y + h / 2 },
});
