/*
 * Passes modern heading designs to D, with gradients, glass, neon, cards and capsules. Colours
 * come first: duo and colores turn the chosen colour into related tones, adjusted in duo for
 * contrast with white or black. Designs with text over a figure list those tones in fondos, and
 * dibuja calls the same helpers again to paint them, so both sides agree. Shapes needed more than
 * once, as fill, outline or clip, come from small local functions that take only the attributes.
 */
import { aclara, BLANCO, claro, contraste, gira, mezcla, NEGRO, oscurece, UMBRAL, vecino } from '../color';
import { bajoTexto } from '../contexto';
import { azar, suave } from '../curvas';
import { camino, circ, grupo, Hh, L, linea, M, type Punto, poligono, rect } from '../elementos';
import { D } from '../registro';

const CAT = 'modernos';
const MODERNA = 'var(--letra-nunito)';

/**
 * Steps from 0.1 to 1. The start of a gradient is missing, so callers deal with that colour
 * themselves.
 */
const ENTRE = Array.from({ length: 10 }, (_, k) => (k + 1) / 10);

/** A colour with the second tone of its gradient: a text reads from end to end. */
export function duo(col: string): [string, string] {
  let otro = vecino(col);
  if (!claro(col)) {
    // Darkens the second tone until white reaches a contrast of 4.8 on it. The limit of 20 steps
    // ends the loop even if that is not reached.
    for (let k = 0; k < 20 && contraste(otro, BLANCO) < 4.8; k++) otro = oscurece(otro, 0.08);
    return [col, otro];
  }
  // Half-way a gradient may be darker than at either end.
  const peor = (c: string): number => Math.min(...ENTRE.map((t) => contraste(NEGRO, mezcla(col, c, t))));
  // Where col itself gives less than UMBRAL against black, the second tone is only asked to do as
  // well as col, since col is not altered.
  const meta = Math.min(UMBRAL, contraste(NEGRO, col));
  for (let k = 0; k < 20 && peor(otro) < meta; k++) otro = aclara(otro, 0.08);
  return [col, otro];
}

/**
 * Samples the gradient at eleven points, both ends included, because text may lie over any part of
 * it.
 */
const tonosDuo = (col: string): string[] => {
  const [a, b] = duo(col);
  return [a, ...ENTRE.map((t) => mezcla(a, b, t))];
};

function colores(col: string): { fondo: [string, string, string]; manchas: [string, string, string] } {
  return {
    fondo: [aclara(col, 0.35), aclara(vecino(col), 0.45), aclara(gira(col, 40), 0.4)],
    manchas: [col, vecino(col), gira(col, 60)],
  };
}

D('vidrio', 'Vidrio', 'Colores que se ven a través de un vidrio esmerilado', CAT, {
  f: 0.5,
  sobre: 'figura',
  letra: MODERNA,
  fondos(col) {
    // The six colours as seen through the panel, which is white at opacity 0.68; the two figures
    // belong together.
    const { fondo, manchas } = colores(col);
    return [...fondo, ...manchas].map((c) => aclara(c, 0.68));
  },
  tintas: (col) => [oscurece(col, 0.62), '#22262C'],
  dibuja(c) {
    const { W, ty, th, col } = c;
    const { y, h } = c.banda(0.66, 2 * th + 14, 60);
    const { fondo, manchas } = colores(col);
    const caja = (attrs: Record<string, string | number>): string => rect(2, y, W - 4, h, { rx: 10, ...attrs });
    const color = c.lineal(2, 0, W - 2, 0, [
      [0, fondo[0]],
      [0.5, fondo[1]],
      [1, fondo[2]],
    ]);
    const recorte = c.recorte(caja({}));
    // Each blob has its centre as fractions of W and h, its radius as a fraction of h, and a
    // colour. Centres at 0 or 1 lie on the band's edge, and the clip removes the half outside.
    const bolas: [number, number, number, string][] = [
      [0.1, 0, 0.8, manchas[0]],
      [0.36, 1, 0.6, manchas[1]],
      [0.66, 0.2, 0.7, manchas[2]],
      [0.9, 1, 0.75, manchas[0]],
    ];
    const { xa, xb } = c.bx(14, 4);
    const panel = (attrs: Record<string, string | number>): string =>
      rect(xa, ty - th - 5, xb - xa, 2 * (th + 5), { rx: 8, ...attrs });
    return (
      caja({ fill: color }) +
      grupo(
        { 'clip-path': recorte },
        bolas.map(([x, cy, r, fill]) => circ(x * W, y + cy * h, r * h, { fill })).join(''),
      ) +
      panel({ fill: BLANCO, opacity: 0.68 }) +
      panel({ fill: 'none', stroke: BLANCO, 'stroke-width': 1, opacity: 0.9 })
    );
  },
});

D('fluido', 'Fluido', 'Tres capas de color que caen desde el borde', CAT, {
  f: 0.62,
  letra: MODERNA,
  peso: 600,
  dibuja({ W, g, fuera, col }) {
    // Keeps at least 2 of depth even when fuera.b lies at or above g.
    const [ya, yb] = [g, Math.max(g + 2, fuera.b)];
    const d = yb - ya;
    const K = Math.max(3, Math.round(W / 260));
    // Depth, colour and draw number of each layer. The deepest and palest comes first, so the
    // shorter ones are painted over it.
    const capas: [number, string, number][] = [
      [1, aclara(col, 0.78), 4],
      [0.78, aclara(col, 0.5), 5],
      [0.55, col, 6],
    ];
    return capas
      .map(([nivel, fill, semilla]) => {
        const A = 0.26 * d;
        const base = ya + d * nivel;
        // Points run from right to left because the outline has already crossed the top to W;
        // closing the path then draws the left side. Heights range from base - 2 A to base: with d
        // = 40, the last layer hangs between 1.2 and 22 below ya.
        const puntos = Array.from({ length: K + 1 }, (_, i): Punto => {
          const y = base - A + (azar(i, semilla) - 0.5) * 2 * A;
          return [W - (W * i) / K, Math.max(ya + 1, Math.min(yb, y))];
        });
        return camino(`${M(0, ya) + Hh(W) + L(...puntos[0]!) + suave(puntos, ya, yb)}Z`, { fill });
      })
      .join('');
  },
});

/**
 * Used both for the sign and for its fondos entry, so the text colour is judged against what is
 * painted.
 */
const fondoNeon = (col: string): string => mezcla('#14141F', col, 0.1);

D('neon', 'Neón', 'Un letrero con tubos de neón encendidos', CAT, {
  f: 0.5,
  espejo: false,
  sobre: 'figura',
  letra: MODERNA,
  peso: 700,
  esp: 0.03,
  fondos: (col) => [fondoNeon(col)],
  dibuja(c) {
    const { th, col } = c;
    const { y, h, y1 } = c.banda(0.66, 2 * th + 18, 60);
    const { xa, xb } = c.bx(18, 3);
    const luz = aclara(col, 0.3);
    // Three strokes on one line, the widest and faintest first, form a glow around a solid core.
    const tubo = (x1: number, x2: number, cy: number, stroke: string): string => {
      const capas: [number, number][] = [
        [7, 0.1],
        [4, 0.22],
        [1.6, 1],
      ];
      return capas
        .map(([grosor, opacity]) =>
          linea(x1, cy, x2, cy, { stroke, 'stroke-width': grosor, 'stroke-linecap': 'round', opacity }),
        )
        .join('');
    };
    // Free space between the text and the box edge. A tube lies 5 from the edge and its glow
    // reaches 3.5 further, hence 8.5. With h = 50 and th = 15 there are 10 and both tubes fit;
    // with h = 42 the 6 left allow just the thin line.
    const sitio = h / 2 - th;
    const letrero = rect(xa, y, xb - xa, h, { rx: 8, fill: fondoNeon(col) });
    if (sitio >= 8.5) {
      const otra = aclara(gira(col, 70), 0.3);
      return letrero + tubo(xa + 10, xb - 10, y1 - 5, luz) + tubo(xa + 10, xa + 0.28 * (xb - xa), y + 5, otra);
    }
    if (sitio < 3.5) return letrero;
    const fino = { stroke: luz, 'stroke-width': 1.2, 'stroke-linecap': 'round' };
    return letrero + linea(xa + 10, y1 - 1.8, xb - 10, y1 - 1.8, fino);
  },
});

D('tarjeta', 'Tarjeta', 'Una tarjeta blanca con sombra suave y una barra de color', CAT, {
  f: 0.5,
  espejo: false,
  sobre: 'figura',
  letra: MODERNA,
  tintas: () => ['#22262C'],
  fondos: () => [BLANCO],
  dibuja(c) {
    const { th, col } = c;
    const { y, h } = c.banda(0.5, 2 * th + 12, 44);
    const { xa, xb } = c.bx(14, 4);
    const forma = (dx: number, dy: number, attrs: Record<string, string | number>): string =>
      rect(xa + dx, y + dy, xb - xa, h, { rx: 8, ...attrs });
    // Four faint copies, the furthest first at 1.2 right and 2.8 down. Their opacities add up near
    // the card and fade outwards, which softens the edge without a filter.
    const sombra = [4, 3, 2, 1].map((k) => forma(0.3 * k, 0.7 * k, { fill: '#1B2430', opacity: 0.045 }));
    const puntos: [number, string][] = [
      [22, aclara(col, 0.6)],
      [16, aclara(col, 0.4)],
      [10, col],
    ];
    // The card covers the shadows except where they stick out. The corner dots need a height of at
    // least 30.
    return (
      sombra.join('') +
      forma(0, 0, { fill: BLANCO, stroke: '#E3E7EC', 'stroke-width': 0.8 }) +
      rect(xa + 4, y + 5, 3.5, h - 10, { rx: 1.75, fill: col }) +
      (h >= 30 ? puntos.map(([lejos, fill]) => circ(xb - lejos, y + 6, 1.6, { fill })).join('') : '')
    );
  },
});

D('pildoras', 'Píldoras', 'Una fila de cápsulas de colores', CAT, {
  f: 0.6,
  letra: MODERNA,
  peso: 600,
  dibuja({ W, ml, mr, fuera, col }) {
    const p = Math.max(3, Math.min(8, 0.42 * fuera.h));
    const y = fuera.a + (fuera.h - p) / 2;
    const tonos = [col, aclara(col, 0.45), vecino(col), aclara(col, 0.75)];
    const b = W - mr;
    let fila = '';
    // Runs until the right margin; the limit on i is a second stop.
    for (let i = 0, x = ml; i <= 400 && x < b; i++) {
      // Capsules measure from 2 p to 9 p, cut to the space left. A remainder shorter than p could
      // not hold both round ends, so the row stops there.
      const largo = Math.min(p * (2 + 7 * azar(i, 5)), b - x);
      if (largo < p) break;
      fila += rect(x, y, largo, p, { rx: p / 2, fill: tonos[i % 4] });
      x += largo + 0.9 * p;
    }
    return fila;
  },
});

D('gradiente', 'Gradiente', 'Una banda redondeada que pasa de un color a su vecino', CAT, {
  f: 0.5,
  sobre: 'figura',
  letra: MODERNA,
  peso: 700,
  fondos: tonosDuo,
  dibuja(c) {
    const { y, h } = c.banda(0.44, 0, 36);
    const { xa, xb } = c.bx(18);
    // The same pair that tonosDuo samples for fondos.
    const [a, b] = duo(c.col);
    const fill = c.lineal(xa, 0, xb, 0, [
      [0, a],
      [1, b],
    ]);
    return rect(xa, y, xb - xa, h, { rx: h / 2, fill });
  },
});

D('diagonal', 'Corte diagonal', 'Dos bloques de tonos vecinos que se encuentran en diagonal', CAT, {
  f: 0.5,
  sobre: 'figura',
  letra: MODERNA,
  peso: 700,
  fondos: duo,
  dibuja(c) {
    const { W } = c;
    const { y, h, y1 } = c.banda(0.46, 0, 38);
    const [a, b] = duo(c.col);
    // The first block spans the full width and the second is painted over it, so no seam opens.
    // The edge shifts by h over a height of h, a slope of 45 degrees.
    const corte = 0.62 * W;
    return (
      rect(2, y, W - 4, h, { fill: a }) +
      poligono(
        [
          [corte + h, y],
          [W - 2, y],
          [W - 2, y1],
          [corte, y1],
        ],
        { fill: b },
      )
    );
  },
});

D('aurora', 'Aurora', 'Una línea gruesa que cambia de color bajo el texto', CAT, {
  f: 0.48,
  letra: MODERNA,
  peso: 600,
  dibuja(c) {
    const { W, ml, mr } = c;
    const y = bajoTexto(c, 6);
    const [a, b] = duo(c.col);
    // The second tone is reached at 55% of the width and then fades to opacity 0.15, so the line
    // dissolves towards the right.
    const fill = c.lineal(ml, 0, W - mr, 0, [
      [0, a],
      [0.55, b],
      [1, b, 0.15],
    ]);
    return rect(ml, y - 2, W - ml - mr, 4, { rx: 2, fill });
  },
});
