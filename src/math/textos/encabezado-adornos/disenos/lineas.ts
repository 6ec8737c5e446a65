/*
 * Passes line-based heading designs to D: rules, an axis, a zigzag and tapered or multiple
 * strokes. Each dibuja picks a height under the text, through bajoTexto or from ty + th with a
 * limit against H, and then draws between the margins ml and W - mr. Ornaments are placed relative
 * to that height and to the ends or the centre of the line.
 */
import { bajoTexto } from '../contexto';
import { reparte, rombo } from '../curvas';
import { camino, circ, grupo, linea, M, poligono, Q, quebrada, rect } from '../elementos';
import { D } from '../registro';

const CAT = 'lineas';

D('filete-perlas', 'Filete con perlas', 'Una línea con perlas en los extremos y un rombo en el centro', CAT, {
  f: 0.5,
  dibuja(c) {
    const { W, ml, mr, col } = c;
    const y = bajoTexto(c, 5);
    const [a, b, cx] = [ml, W - mr, W / 2];
    // Pairs of x and radius. The lines start 6 from each end and stop 10 from the centre, so the
    // large end pearls and the central rhombus stand clear, while the small pearls at 9.5 sit on
    // the line.
    const perlas: [number, number][] = [
      [a + 2.5, 2.5],
      [a + 9.5, 1.2],
      [cx - 7.5, 1.1],
      [cx + 7.5, 1.1],
      [b - 9.5, 1.2],
      [b - 2.5, 2.5],
    ];
    const trazo = { stroke: col, 'stroke-width': 0.9 };
    return (
      linea(a + 6, y, cx - 10, y, trazo) +
      linea(cx + 10, y, b - 6, y, trazo) +
      grupo({ fill: col }, poligono(rombo(cx, y, 4.5, 2.8), {}) + perlas.map(([x, r]) => circ(x, y, r)).join(''))
    );
  },
});

D('eje', 'Recta numérica', 'Un eje con su origen y su flecha, a trazo y punto', CAT, {
  f: 0.5,
  dibuja({ W, H, ml, mr, ty, th, col }) {
    // Goes 6 below the text but stops 6 above the bottom, which leaves room for the origin tick, 4
    // each way, and the arrowhead.
    const y = Math.min(ty + th + 6, H - 6);
    const b = W - mr;
    const trazo = { stroke: col, 'stroke-width': 1.1 };
    const punta = poligono(
      [
        [b - 9, y - 3.5],
        [b, y],
        [b - 9, y + 3.5],
      ],
      { fill: col },
    );
    // The shaft runs 2 into the arrowhead, which is painted over it, so the dash pattern reaches
    // the head's base.
    return (
      linea(ml, y, b - 7, y, { ...trazo, 'stroke-dasharray': '16 4 2 4' }) + linea(ml, y - 4, ml, y + 4, trazo) + punta
    );
  },
});

D('zigzag', 'Zigzag', 'Una línea quebrada sobre otra recta', CAT, {
  f: 0.5,
  dibuja({ W, H, ml, mr, ty, th, col }) {
    // The straight line is 4.5 further down, so the limit of H - 5 keeps it half a unit inside.
    const y = Math.min(ty + th + 6, H - 5);
    const { k, paso } = reparte(ml, W - mr, 6);
    const puntos = Array.from({ length: k + 1 }, (_, i): [number, number] => [ml + i * paso, y + (i % 2 ? -2.2 : 2.2)]);
    return (
      quebrada(puntos, { stroke: col, 'stroke-width': 1, 'stroke-linejoin': 'round' }) +
      linea(ml, y + 4.5, W - mr, y + 4.5, { stroke: col, 'stroke-width': 0.6, opacity: 0.5 })
    );
  },
});

D('membrete', 'Membrete', 'Una línea fina que empieza con un trazo grueso', CAT, {
  f: 0.5,
  dibuja(c) {
    const { W, ml, mr, col } = c;
    const y = bajoTexto(c, 6);
    // The thick start takes 24% of the line, up to 110: a line of 300 gives 72.
    const ancho = Math.min(110, 0.24 * (W - ml - mr));
    return linea(ml, y, W - mr, y, { stroke: col, 'stroke-width': 0.8 }) + rect(ml, y - 1.5, ancho, 3, { fill: col });
  },
});

D('filete-ingles', 'Filete inglés', 'Un trazo que engruesa hacia el centro, como en los libros antiguos', CAT, {
  f: 0.5,
  vers: true,
  esp: 0.04,
  letra: 'var(--letra-alegreya)',
  dibuja(c) {
    const { W, ml, mr, col } = c;
    const y = bajoTexto(c, 7);
    const [b, cx] = [W - mr, W / 2];
    // Goes out along the upper curve and back along the lower one. A quadratic curve reaches half
    // the offset of its control point, so each side bulges 1.7: the stroke is 3.4 thick at the
    // centre and thins to nothing at the ends.
    return camino(`${M(ml, y) + Q(cx, y - 3.4, b, y) + Q(cx, y + 3.4, ml, y)}Z`, { fill: col });
  },
});

D('triple', 'Línea triple', 'Una línea gruesa entre dos finas', CAT, {
  f: 0.48,
  dibuja(c) {
    const { W, ml, mr, col } = c;
    const y = bajoTexto(c, 8);
    // The colour comes from the enclosing group. With offsets of 3.2, the thick line of 2 and the
    // thin ones of 0.6 are separated by 1.9.
    const raya = (dy: number, grosor: number): string => linea(ml, y + dy, W - mr, y + dy, { 'stroke-width': grosor });
    return grupo({ stroke: col }, raya(-3.2, 0.6) + raya(0, 2) + raya(3.2, 0.6));
  },
});
