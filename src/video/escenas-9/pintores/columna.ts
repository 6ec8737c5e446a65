import { cuadricula } from '../../kit/fondo';
import { box, circulo, recorte } from '../../kit/formas';
import { A, C } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import type { Caja, Lienzo, Punto } from '../../tipos';

/** Where the region begins. */
export const [IZQ, ARRIBA] = [60, 126];

/** A piece of the sheet with what it is, above it. */
export function hoja(c: Lienzo, [x, y, w, h]: Caja, dice: string, a = 1): void {
  con(c, a, () => {
    box(c, x, y, w, h, { r: 6, fill: A.paper, stroke: A.paperEdge, lw: 1, sombra: 14, sombraColor: 'rgba(0,0,0,.45)' });
    cuadricula(c, [x + 2, y + 2, w - 4, h - 4], A, 13);
    txt(c, dice, x + 10, y - 12, { size: 16, w: 500, color: C.mut });
  });
}

/** A part of the picture again, larger, in a round glass. */
export function lupa(
  c: Lienzo,
  [fx, fy]: Punto,
  [cx, cy]: Punto,
  r: number,
  zoom: number,
  a: number,
  pinta: () => void,
): void {
  con(c, a, () => {
    recorte(c, [cx - r, cy - r, 2 * r, 2 * r], () => {
      c.beginPath();
      c.arc(cx, cy, r, 0, 2 * Math.PI);
      c.clip();
      c.fillStyle = A.paper;
      c.fillRect(cx - r, cy - r, 2 * r, 2 * r);
      c.translate(cx, cy);
      c.scale(zoom, zoom);
      c.translate(-fx, -fy);
      pinta();
    });
    circulo(c, cx, cy, r, { stroke: C.cobre, lw: 3 });
  });
}

/** The ring around a tip that somebody holds. */
export const asa = (c: Lienzo, [x, y]: Punto, a: number, color: string): void =>
  circulo(c, x, y, 7, { stroke: color, lw: 1.6, a });
