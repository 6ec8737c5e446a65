/*
 * Lays out the entries of EXPORTA as cards, three to a row, in a modal window. Each card's box is
 * recorded as the card is painted, and that record is the answer. The foot hangs from the window's
 * bottom edge, not from the cards.
 */
import { A } from '../../kit/paletas';
import { botonApp, modalApp } from '../../kit/piezas';
import { con } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import { EXPORTA, tarjetaExporta } from '../../pintores/exporta';
import type { Lienzo, Zonas } from '../../tipos';

/** The dialog «Exportar» of a sheet; answers its cards by their titles, none while it is not there. */
export function dialogoExporta(c: Lienzo, a: number, nombre: string, marca?: string): Zonas {
  const zonas: Zonas = {};
  // Written as a negation so that NaN leaves here too.
  if (!(a > 0)) return zonas;
  const [x, y, w, h] = modalApp(c, 210, 150, 860, 432, `Exportar «${nombre}»`, { a });
  const ancha = (w - 32 - 16) / 3;
  con(c, a, () => {
    for (const [i, una] of EXPORTA.entries()) {
      const [cx, cy] = [x + 16 + (i % 3) * (ancha + 8), y + 12 + 108 * Math.floor(i / 3)];
      zonas[una[1]] = [cx, cy, ancha, 100];
      c.save();
      // The card is given a size but no place, so the origin moves to its centre; the box noted
      // above keeps unshifted coordinates.
      c.translate(cx + ancha / 2, cy + 50);
      tarjetaExporta(c, una, ancha, 100, A, 1, una[1] === marca);
      c.restore();
    }
    const pie = y + h - 25;
    const dice = 'El PDF fiel y la imagen se hacen en este equipo, sin conexión.';
    txt(c, dice, x + 16, pie, { size: 9.5, w: 400, color: A.ink3 });
    botonApp(c, 'Cerrar', x + w - 80, pie - 12, { wd: 64 });
  });
  return zonas;
}
