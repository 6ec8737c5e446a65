import { circulo, linea } from '../../kit/formas';
import { formula } from '../../kit/formula';
import { icono } from '../../kit/iconos';
import { C } from '../../kit/paletas';
import { brilla, con } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import type { Pieza } from '../../kit/tipos';
import type { Lienzo } from '../../tipos';

/** A quantity of the sheet as a disc on the dark ground, its value below it. */
export function nodo(
  c: Lienzo,
  x: number,
  y: number,
  pz: readonly Pieza[],
  valor: string,
  o: {
    a?: number;
    r?: number;
    color?: string;
    brillo?: number;
    icono?: string;
    colorValor?: string;
    tamValor?: number;
  } = {},
): void {
  con(c, o.a, () => {
    const r = o.r ?? 34;
    const brillo = o.brillo ?? 0;
    const color = o.color ?? C.acento;
    con(c, 1, () => {
      if (brillo > 0) brilla(c, color, 30 * brillo);
      circulo(c, x, y, r, { fill: C.bg2, stroke: color, lw: 3 + 2 * brillo });
    });
    if (o.icono) icono(c, o.icono, x, y, 0.95 * r, color);
    else formula(c, pz, x, y + 0.32 * r, { tam: 0.95 * r, align: 'center' });
    txt(c, valor, x, y + r + 20, {
      size: o.tamValor ?? 19,
      w: 600,
      color: o.colorValor ?? C.resultado,
      align: 'center',
    });
  });
}

/** What joins two discs, with the head between them. */
export function union(
  c: Lienzo,
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  r: number,
  p: number,
  color: string,
): void {
  const largo = Math.hypot(x2 - x1, y2 - y1);
  const [ux, uy] = [(x2 - x1) / largo, (y2 - y1) / largo];
  linea(c, x1 + ux * (r + 6), y1 + uy * (r + 6), x2 - ux * (r + 8), y2 - uy * (r + 8), { color, w: 2.5, p });
}
