/*
 * Registers the designs made of solid bands, frames and blocks by calling D as the module loads.
 * Their dibuja functions take a Contexto, ask it for a strip round the row of texts with banda and
 * for its ends with bx, and return SVG elements joined as text. Parts that would not fit in the
 * band are left out, while the main shape stays.
 */
import { aclara, claro, oscurece } from '../color';
import { linea, poligono, rect } from '../elementos';
import { D } from '../registro';

const CAT = 'bandas';

D('banda-filo', 'Banda con filo', 'Una banda de color con una línea que la acompaña', CAT, {
  f: 0.5,
  sobre: 'figura',
  dibuja(c) {
    const { H, col } = c;
    const { y, h, y1 } = c.banda(0.42, 0, 34);
    const { xa, xb } = c.bx(14);
    // The accent line needs 5 px below the band and 1 px to spare. Without that room the value is
    // false, which the return turns into an empty string so that the word is not printed.
    const abajo = y1 + 5 <= H - 1 && rect(xa, y1 + 2.5, xb - xa, 2, { fill: oscurece(col, 0.35) });
    const arriba = y - 5 >= 1 && rect(xa, y - 4.5, 0.32 * (xb - xa), 2, { fill: aclara(col, 0.45) });
    return rect(xa, y, xb - xa, h, { rx: 3, fill: col }) + (abajo || '') + (arriba || '');
  },
});

D(
  'remate',
  'Remate inclinado',
  'Una banda que llega hasta el borde derecho, con el comienzo cortado en diagonal',
  CAT,
  {
    f: 0.5,
    sobre: 'figura',
    dibuja(c) {
      const { W, ml, col } = c;
      const { y, h, y1 } = c.banda(0.42, 0, 32);
      const s0 = 0.42 * h;
      // The slant moves the lower left corner back by s0, so xs stays at least 2 + s0 to keep that
      // corner on the paper.
      const xs = Math.max(2 + s0, ml - 12);
      // The loose block may be as wide as leaves its lower left corner at 2 or more. With no
      // margin xs is 2 + s0 and cw is -5, and below 5 the block is dropped.
      const cw = Math.min(16, xs - 5 - s0 - 2);
      const bloque = poligono(
        [
          [xs - 5 - cw, y],
          [xs - 5, y],
          [xs - 5 - s0, y1],
          [xs - 5 - cw - s0, y1],
        ],
        { fill: oscurece(col, 0.3) },
      );
      const banda = poligono(
        [
          [xs, y],
          [W - 2, y],
          [W - 2, y1],
          [xs - s0, y1],
        ],
        { fill: col },
      );
      return (cw >= 5 ? bloque : '') + banda;
    },
  },
);

D('recuadro', 'Recuadro', 'Un marco doble con una pestaña de color', CAT, {
  f: 0.5,
  dibuja(c) {
    const { th, col } = c;
    const { y, h } = c.banda(0.5, 2 * th + 16, 40);
    const { xa, xb } = c.bx(12);
    const w = xb - xa;
    // The tab straddles the upper edge of the frame, 2.5 px to each side, so it needs y to be 3.5
    // or more to stay clear of the band's edge.
    return (
      rect(xa, y, w, h, { rx: 6, fill: 'none', stroke: col, 'stroke-width': 1.4 }) +
      rect(xa + 3, y + 3, w - 6, h - 6, { rx: 4, fill: 'none', stroke: col, 'stroke-width': 0.6, opacity: 0.45 }) +
      (y >= 3.5 ? rect(xa + 14, y - 2.5, 26, 5, { rx: 2.5, fill: col }) : '')
    );
  },
});

D('franja', 'Franja al borde', 'Una franja de color a lo largo del borde de la página, con su línea', CAT, {
  f: 0.6,
  dibuja({ W, fuera, col }) {
    const h = Math.max(3, Math.min(12, 0.4 * fuera.h));
    // The strip starts at 0 and takes in the room before fuera.a, so it counts on fuera lying at
    // the top, as it does when c.enc is true.
    return rect(0, 0, W, fuera.a + h, { fill: col }) + rect(0, fuera.a + h + 2.5, W, 1.2, { fill: aclara(col, 0.4) });
  },
});

D('lateral', 'Bloque lateral', 'Un bloque de color al comienzo del texto y una línea que lo sigue', CAT, {
  f: 0.5,
  izq: 4,
  der: 0,
  dibuja(c) {
    const { W, ml, mr, th, col } = c;
    const { y, h, y1 } = c.banda(0.4, 2 * th + 10, 34);
    // A margin of 32 gives a block 9 wide from 20 to 29, which leaves 3 px before the text's
    // margin.
    const ancho = Math.max(4, Math.min(9, ml - 4));
    return (
      rect(Math.max(2, ml - ancho - 3), y, ancho, h, { rx: 1.5, fill: col }) +
      linea(ml + 4, y1 - 0.4, W - mr, y1 - 0.4, { stroke: col, 'stroke-width': 0.8, opacity: 0.6 })
    );
  },
});

/** Further from the letters than the chosen colour: what reads on that reads on both. */
const segundo = (col: string): string => (claro(col) ? aclara(col, 0.38) : oscurece(col, 0.28));

D('dos-tonos', 'Dos tonos', 'Una banda partida en diagonal en dos tonos del mismo color', CAT, {
  f: 0.5,
  sobre: 'figura',
  // The text may lie on either tone, so both are given as backgrounds. They must be the fills used
  // in dibuja.
  fondos: (col) => [col, segundo(col)],
  dibuja(c) {
    const { W, mr, col } = c;
    const { y, h, y1 } = c.banda(0.42, 0, 34);
    const { xa, xb } = c.bx(14);
    // The cut crosses this x at half the band's height and leans h / 2 to each side. With W = 480
    // and margins of 32 the band is 444 wide, and the cut falls at 314.8.
    const corte = W - mr - 0.3 * (xb - xa);
    const punta = poligono(
      [
        [corte + h / 2, y],
        [xb, y],
        [xb, y1],
        [corte - h / 2, y1],
      ],
      { fill: segundo(col) },
    );
    return rect(xa, y, xb - xa, h, { fill: col }) + punta;
  },
});
