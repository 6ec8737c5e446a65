/*
 * Draws a number figure by figure while marked ones fall away or roll into another, driven by p
 * from 0 to 1. It returns one box per figure, placed where that figure stands at this p.
 */
import { F } from '../../kit/escenario';
import { C } from '../../kit/paletas';
import { ancho, txt } from '../../kit/texto';
import type { Caja, Lienzo } from '../../tipos';

/** What happens to a figure: it falls, or turns into another. */
export type Cambio = 'cae' | readonly ['rueda', string];

/** A number whose last figures fall or turn before one's eyes. */
export function digitos(
  c: Lienzo,
  s: string,
  x: number,
  y: number,
  tam: number,
  p: number,
  marcas: Readonly<Record<number, Cambio>>,
  o: { a?: number; color?: string } = {},
): Caja[] {
  const a = o.a ?? 1;
  let cx = x;
  // Spreading splits the text into characters, and marcas is keyed by that index, decimal comma
  // included.
  return [...s].map((letra, i) => {
    const w = ancho(c, letra, tam, 400, F.main);
    const caja: Caja = [cx, y - 0.75 * tam, w, tam];
    const pinta = (t: string, dy: number, color: string, alfa: number): void =>
      txt(c, t, caja[0], y + dy, { size: tam, w: 400, font: F.main, base: 'alphabetic', color, a: a * alfa });
    const cambio = marcas[i];
    if (cambio === 'cae') {
      pinta(letra, 34 * p, C.mal, 1 - p);
      // The gap closes as the figure fades, so those after it slide left; at p = 1 it takes no
      // room.
      cx += w * (1 - p);
    } else {
      if (cambio) {
        pinta(letra, -22 * p, C.ink, 1 - p);
        pinta(cambio[1], 22 * (1 - p), C.cobre, p);
      } else pinta(letra, 0, o.color ?? C.ink, 1);
      cx += w;
    }
    return caja;
  });
}
