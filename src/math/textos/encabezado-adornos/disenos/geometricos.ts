/*
 * Passes geometric heading designs to D, from triangle friezes and honeycomb to tiles, facets and
 * basic shapes. Most of them first derive a cell size from the height of the band, then count how
 * many cells fit across W and centre the row. Shapes that share a colour or an opacity are
 * gathered into one path string and painted together at the end. Several designs measure the
 * distance from the centre, scaled to 1 at the edges, to fade or thin out towards the middle.
 */
import { aclara, claro, oscurece } from '../color';
import { azar, hexagono, reparte, rombo } from '../curvas';
import { C, camino, circ, dP, grupo, Hh, L, linea, M, type Punto, poligono, rect } from '../elementos';
import { D } from '../registro';

const CAT = 'geometricos';

D('triangulos', 'Triángulos', 'Un friso de triángulos de tres tonos', CAT, {
  f: 0.6,
  dibuja({ W, fuera, col }) {
    const t = Math.max(3, Math.min(14, 0.62 * fuera.h));
    const w = Math.max(7, 1.25 * t);
    // Triangles advance by half a base, so m of them cover (m + 1) w / 2. With W = 304 and w =
    // 17.5, 33 fit and cover 297.5, which leaves 3.25 on each side.
    const m = Math.max(2, Math.floor((W - 4 - w / 2) / (w / 2)));
    const x0 = (W - ((m + 1) * w) / 2) / 2;
    const y = fuera.a;
    const trazos = new Map([
      [aclara(col, 0.6), ''],
      [col, ''],
      [oscurece(col, 0.2), ''],
    ]);
    const [suave, lleno, oscuro] = [...trazos.keys()] as [string, string, string];
    for (let i = 0; i < m; i++) {
      const x = x0 + (i * w) / 2;
      // Even triangles point down and odd ones up, so neighbours interlock into a strip.
      const [base, punta] = i % 2 ? [y + t, y] : [y, y + t];
      // The upward ones are pale; among the others, those at 6, 18, 30 and so on are dark.
      const tono = i % 2 ? suave : i % 12 === 6 ? oscuro : lleno;
      const triangulo: Punto[] = [
        [x, base],
        [x + w, base],
        [x + w / 2, punta],
      ];
      trazos.set(tono, trazos.get(tono) + dP(triangulo, true));
    }
    return Array.from(trazos, ([fill, d]) => (d ? camino(d, { fill }) : '')).join('');
  },
});

D('panal', 'Panal', 'Celdas de panal que se desvanecen hacia el centro', CAT, {
  f: 0.6,
  dibuja({ W, fuera, col }) {
    const r = Math.max(2.5, Math.min(9, fuera.h / 2.75));
    // Half the height of a hexagon that has corners at its left and right. Odd columns drop by
    // this amount, so two staggered cells take 3 alto, about 2.6 r, which fits the r taken from
    // fuera.h / 2.75.
    const alto = (Math.sqrt(3) * r) / 2;
    const k = Math.max(1, Math.floor((W - 4 - 2 * r) / (1.5 * r)) + 1);
    const x0 = W / 2 - ((k - 1) * 1.5 * r) / 2;
    const llenas = ['', '', '', ''];
    const vacias = ['', '', '', ''];
    for (let i = 0; i < k; i++) {
      const x = x0 + i * 1.5 * r;
      const y = fuera.a + alto + (i % 2 ? alto : 0);
      // Strength is 0 at 15% of the way to the edge and 1 from 75% on; nearer the centre it is
      // negative and the cell is skipped.
      const fuerza = Math.min(1, (Math.abs(x - W / 2) / (W / 2) - 0.15) / 0.6);
      // The lower limit of r can make the dropped columns too deep for a low band, so cells that
      // would pass its end are left out.
      if (fuerza < 0.08 || y + alto > fuera.b + 0.5) continue;
      // Four steps allow one path per opacity. At 45% of the way out the strength is 0.5, the
      // level 2, and a filled cell gets 0.75 × 0.8 = 0.6. The minimum handles a strength of
      // exactly 1.
      const nivel = Math.min(3, Math.floor(4 * fuerza));
      const clase = azar(i, 3) < 0.3 ? llenas : vacias;
      clase[nivel] += dP(hexagono(x, y, 0.92 * r), true);
    }
    const pinta = (d: string, q: number, tope: number, attrs: Record<string, string | number>): string =>
      d ? camino(d, { ...attrs, opacity: ((q + 1) / 4) * tope }) : '';
    return (
      llenas.map((d, q) => pinta(d, q, 0.8, { fill: col })).join('') +
      vacias.map((d, q) => pinta(d, q, 0.65, { fill: 'none', stroke: col, 'stroke-width': 0.9 })).join('')
    );
  },
});

D('rombos', 'Rombos', 'Una cadena de rombos llenos y vacíos', CAT, {
  f: 0.6,
  dibuja({ W, fuera, col }) {
    const a = Math.max(2.5, Math.min(8, 0.42 * fuera.h));
    const y = fuera.a + a + 0.5;
    // Centres stay a further a inside the ends, so the outer tips stop 6 from the edge. A step
    // near 2.6 a leaves space between rhombi 2 a wide.
    const { k, paso } = reparte(6 + a, W - 6 - a, 2.6 * a);
    const forma = (i: number): string => dP(rombo(6 + a + i * paso, y, a, 0.95 * a), true);
    const todos = Array.from({ length: k + 1 }, (_, i) => forma(i));
    // The line goes first: the hollow rhombi are filled with white to hide it where it would cross
    // them.
    return (
      linea(4, y, W - 4, y, { stroke: col, 'stroke-width': 0.6, opacity: 0.5 }) +
      camino(todos.filter((_, i) => i % 2 === 0).join(''), { fill: col }) +
      camino(todos.filter((_, i) => i % 2).join(''), { fill: '#FFFFFF', stroke: col, 'stroke-width': 1 })
    );
  },
});

D('semitono', 'Semitono', 'Puntos que crecen hacia los extremos, como en una foto impresa', CAT, {
  f: 0.6,
  dibuja({ W, fuera, col }) {
    const sp = Math.max(5, Math.min(8, fuera.h / 3));
    const filas = Math.max(1, Math.min(3, Math.floor(fuera.h / sp)));
    const k = Math.floor((W - 4) / sp);
    const x0 = W / 2 - ((k - 1) * sp) / 2;
    let puntos = '';
    for (let i = 0; i < k; i++) {
      const x = x0 + i * sp;
      // Zero at 45% of the way to the edge and negative nearer the centre, where the radius test
      // below drops the dots.
      const factor = Math.min(1, (Math.abs(x - W / 2) / (W / 2) - 0.45) / 0.55);
      for (let j = 0; j < filas; j++) {
        // Lower rows shrink. With sp = 8 at the edge and three rows, the radii are 3.68, 3.04 and
        // 2.39; 0.46 sp keeps neighbours from touching.
        const r = 0.46 * sp * factor * (1 - (0.7 * j) / (filas + 1));
        if (r >= 0.4) puntos += circ(x, fuera.a + sp / 2 + j * sp, r);
      }
    }
    return grupo({ fill: col }, puntos);
  },
});

D('diagonales', 'Diagonales', 'Una cinta rayada en diagonal', CAT, {
  f: 0.6,
  dibuja(c) {
    const { W, ml, mr, fuera, col } = c;
    const t = Math.max(3, Math.min(10, 0.5 * fuera.h));
    const [y, b] = [fuera.a, W - mr];
    // Serves both as the clip and as the pale background, so the stripes end exactly on the
    // rounded outline.
    const cinta = (attrs: Record<string, string | number>): string => rect(ml, y, b - ml, t, { rx: t / 2, ...attrs });
    const recorte = c.recorte(cinta({}));
    const sw = Math.max(3, 0.7 * t);
    let d = '';
    // Stripes lean t to the right, so the first starts t before the margin to meet the ribbon's
    // upper left. A step of 2 sw makes stripes and gaps equally wide.
    for (let x = ml - t; x < b; x += 2 * sw) {
      const raya: Punto[] = [
        [x, y + t],
        [x + sw, y + t],
        [x + sw + t, y],
        [x + t, y],
      ];
      d += dP(raya, true);
    }
    return cinta({ fill: aclara(col, 0.75) }) + camino(d, { fill: col, 'clip-path': recorte });
  },
});

D('mosaico', 'Mosaico', 'Baldosas de colores que se dispersan hacia el centro', CAT, {
  f: 0.6,
  dibuja({ W, fuera, col }) {
    const sz = Math.max(3, Math.min(9, (fuera.h - 2) / 2.2));
    const hueco = 0.18 * sz;
    const paso = sz + hueco;
    // Two rows need both tiles, the gap and 1 to spare. A height of 12 gives tiles of 4.5 and two
    // rows; at 6 the minimum tile of 3 leaves room for one.
    const filas = fuera.h >= 2 * sz + hueco + 1 ? 2 : 1;
    const k = Math.floor((W - 4 + hueco) / paso);
    const x0 = (W - (k * paso - hueco)) / 2;
    const tonos = [col, oscurece(col, 0.18), aclara(col, 0.3), aclara(col, 0.55), aclara(col, 0.75)];
    const trazos = tonos.map(() => '');
    for (let i = 0; i < k; i++) {
      const x = x0 + i * paso;
      const u = Math.abs(x + sz / 2 - W / 2) / (W / 2);
      for (let j = 0; j < filas; j++) {
        // The chance of keeping a tile grows outwards: none at the centre, 0.525 halfway, and all
        // from 88% on.
        if (azar(i, j + 1) > 1.25 * u - 0.1) continue;
        const y = fuera.a + j * paso;
        // The second argument is 3 or 4 here and 1 or 2 in the test above, so the colour does not
        // reuse the draw that kept the tile.
        trazos[Math.floor(5 * azar(i + 7, j + 3))] += `${M(x, y) + Hh(x + sz) + L(x + sz, y + sz) + Hh(x)}Z`;
      }
    }
    return trazos.map((d, q) => (d ? camino(d, { fill: tonos[q] }) : '')).join('');
  },
});

/** All on the same side of the chosen colour: one ink reads on the five. */
function tonosPoli(col: string): [string, string, string, string, string] {
  // The third tone is col unchanged, and the base under the facets relies on that position.
  const tono = claro(col) ? aclara : oscurece;
  return [tono(col, 0.3), tono(col, 0.14), col, tono(col, 0.22), tono(col, 0.07)];
}

D('poligonal', 'Poligonal', 'Una banda de facetas, como un papel doblado', CAT, {
  f: 0.5,
  sobre: 'figura',
  fondos: tonosPoli,
  dibuja(c) {
    const { W, ty, th, col } = c;
    const { y, h, y1 } = c.banda(0.5, 2 * th + 8, 44);
    const tonos = tonosPoli(col);
    const { k, paso } = reparte(2, W - 2, Math.max(26, 1.1 * h));
    // A point on the broken line across the band. Inner points move up to 0.3 of a step sideways,
    // while the first and last stay put so the band's ends are straight. Neighbouring cells ask
    // for the same i, and azar has to answer the same both times or the facets would not meet.
    const medio = (i: number): Punto => [
      2 + i * paso + (i > 0 && i < k ? (azar(i, 1) - 0.5) * 0.6 * paso : 0),
      ty + (azar(i, 2) - 0.5) * 0.36 * h,
    ];
    const trazos = tonos.map(() => '');
    for (let i = 0; i < k; i++) {
      const [xa, xb] = [2 + i * paso, 2 + (i + 1) * paso];
      const [ma, mb] = [medio(i), medio(i + 1)];
      // Two triangles above the broken line and two below it cover the cell without gaps.
      const facetas: Punto[][] = [
        [[xa, y], [xb, y], ma],
        [[xb, y], mb, ma],
        [ma, mb, [xa, y1]],
        [mb, [xb, y1], [xa, y1]],
      ];
      for (const [j, faceta] of facetas.entries()) trazos[Math.floor(5 * azar(4 * i + j, 5))] += dP(faceta, true);
    }
    // Painted underneath so that hairlines between facets show the chosen colour and not the page.
    const fondo = rect(2, y, W - 4, h, { fill: tonos[2] });
    return fondo + trazos.map((d, q) => (d ? camino(d, { fill: tonos[q] }) : '')).join('');
  },
});

/** A quarter of a circle as a curve. */
const CUARTO = 0.552;

/** The six shapes of a group, each in its square. */
function figuras(x0: number, y: number, s: number, col: string): string {
  const paso = 1.25 * s;
  const r = s / 2;
  const [x1, x2, x3, x4, x5] = [1, 2, 3, 4, 5].map((i) => x0 + i * paso) as [number, number, number, number, number];
  const b = y + s;
  // Control distance for an arc of radius r. The quarter disc has radius s, so it uses CUARTO * s
  // instead.
  const k = CUARTO * r;
  const media =
    M(x1, b) + C(x1, b - k, x1 + r - k, b - r, x1 + r, b - r) + C(x1 + r + k, b - r, x1 + s, b - k, x1 + s, b);
  const cuarto = M(x3, b) + L(x3, y) + C(x3 + CUARTO * s, y, x3 + s, b - CUARTO * s, x3 + s, b);
  // The ring's radius is reduced by 1, half its stroke, so its outer edge fills the square like
  // the first disc.
  return (
    circ(x0 + r, y + r, r, { fill: col }) +
    camino(`${media}Z`, { fill: aclara(col, 0.4) }) +
    rect(x2, y, s, s, { fill: oscurece(col, 0.25) }) +
    camino(`${cuarto}Z`, { fill: col }) +
    poligono(
      [
        [x4, b],
        [x4 + r, y],
        [x4 + s, b],
      ],
      { fill: aclara(col, 0.6) },
    ) +
    circ(x5 + r, y + r, r - 1, { fill: 'none', stroke: oscurece(col, 0.25), 'stroke-width': 2 })
  );
}

D('bauhaus', 'Figuras', 'Círculos, cuadrados y triángulos en los extremos', CAT, {
  f: 0.6,
  dibuja({ W, fuera, col }) {
    const s = Math.max(5, Math.min(20, fuera.h - 2));
    const hueco = 0.25 * s;
    const y = fuera.a + (fuera.h - s) / 2;
    // Has to match the step of 1.25 s in figuras, since it places the right-hand group: with s =
    // 20 both give 145.
    const grupoW = 6 * s + 5 * hueco;
    const [xa, xb] = [4 + grupoW, W - 4 - grupoW];
    // The joining line needs more than 20 between the groups.
    const raya =
      xb - xa > 20
        ? linea(xa + hueco, y + s / 2, xb - hueco, y + s / 2, { stroke: col, 'stroke-width': 0.7, opacity: 0.4 })
        : '';
    return figuras(4, y, s, col) + figuras(xb, y, s, col) + raya;
  },
});
