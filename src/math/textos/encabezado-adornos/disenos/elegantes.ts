/*
 * Builds the SVG markup for classical ornaments: scrolls, frames, borders, corner pieces and
 * laurel branches. Each dibuja callback picks a unit size from the free space, clamps it to a
 * readable range, and expresses the figure in multiples of it. Symmetrical parts come from one
 * local function called with opposite signs, so a change to it affects both sides. Some designs
 * work in the strips dentro or fuera, others in a box from c.banda and c.bx, and filigrana places
 * itself below the text from ty. The callbacks share only constants.
 */
import { aclara, oscurece } from '../color';
import { hoja, reparte, rombo } from '../curvas';
import {
  C,
  camino,
  circ,
  dP,
  grupo,
  Hh,
  L,
  linea,
  M,
  type Punto,
  poligono,
  quebrada,
  rect,
  une,
  Vv,
} from '../elementos';
import { D } from '../registro';

const CAT = 'elegantes';
const ANTIGUA = { letra: 'var(--letra-alegreya)', tam: 14 };
const PUNTAS = { 'stroke-linecap': 'round' };

D('filigrana', 'Filigrana', 'Dos volutas enlazadas en el centro de una línea', CAT, {
  f: 0.42,
  ...ANTIGUA,
  vers: true,
  esp: 0.04,
  dibuja({ W, H, ml, mr, ty, col }) {
    // The scroll spans from y - s to y + 0.9 s, so this size keeps it between ty + 8 and H - 1,
    // except where the minimum of 3 takes over. With H = 60 and ty = 30, s is capped at 8 and y is
    // 46.4.
    const s = Math.max(3, Math.min(8, (H - 1 - (ty + 8)) / 2));
    const y = ty + 8 + 1.05 * s;
    const cx = W / 2;
    const mitad = (lado: 1 | -1): string => {
      // Measures outwards from the centre in units of s; lado flips the direction, so both halves
      // share the same coordinates.
      const x = (veces: number): number => cx + lado * veces * s;
      const voluta =
        M(x(0.8), y) +
        C(x(2.2), y + 0.9 * s, x(3.6), y + 0.9 * s, x(4.4), y + 0.1 * s) +
        C(x(5), y - 0.6 * s, x(4.2), y - s, x(3.7), y - 0.4 * s);
      // Begins where the first curve of the scroll ends, at 4.4 s, so the two strokes look like
      // one branching line. Move both points together.
      const cola = M(x(4.4), y + 0.1 * s) + C(x(5.6), y + 0.6 * s, x(7.2), y + 0.5 * s, x(9), y);
      return (
        camino(voluta, { fill: 'none', stroke: col, 'stroke-width': 1, ...PUNTAS }) +
        camino(cola, { fill: 'none', stroke: col, 'stroke-width': 0.9 }) +
        circ(x(3.7), y - 0.4 * s, 0.9, { fill: col }) +
        linea(x(9), y, lado > 0 ? W - mr : ml, y, { stroke: col, 'stroke-width': 0.8 })
      );
    };
    return mitad(1) + mitad(-1) + poligono(rombo(cx, y, 0.5 * s, 0.5 * s), { fill: col });
  },
});

D('marco-libro', 'Marco de libro', 'Un marco doble con esquinas cuadradas, como un exlibris', CAT, {
  f: 0.5,
  ...ANTIGUA,
  dibuja(c) {
    const { W, th, col } = c;
    const { y, h, y1 } = c.banda(0.56, 2 * th + 18, 52);
    const { xa, xb } = c.bx(18, 4);
    const hueco = { fill: 'none', stroke: col };
    const esquinas: Punto[] = [
      [xa, y],
      [xb, y],
      [xa, y1],
      [xb, y1],
    ];
    // The blocks are 7 wide and centred on the outer corners, so their inner corner falls on the
    // corner of the inner frame, inset by 3.5. Their white fill must be painted after both frames
    // to hide the crossing lines.
    const bloque = ([x, cy]: Punto): string =>
      rect(x - 3.5, cy - 3.5, 7, 7, { fill: '#FFFFFF', stroke: col, 'stroke-width': 0.9 }) +
      circ(x, cy, 1.6, { fill: col });
    return (
      rect(xa, y, xb - xa, h, une(hueco, { 'stroke-width': 1.4 })) +
      rect(xa + 3.5, y + 3.5, xb - xa - 7, h - 7, une(hueco, { 'stroke-width': 0.6 })) +
      esquinas.map(bloque).join('') +
      [y, y1].map((cy) => poligono(rombo(W / 2, cy, 5, 2.6), { fill: col })).join('')
    );
  },
});

D('orla', 'Orla', 'Rombos y puntos entre dos filetes', CAT, {
  f: 0.42,
  ...ANTIGUA,
  dibuja({ W, H, ml, mr, dentro, col }) {
    // The limit of H - 5 leaves room for the lower rule at y + 3.2 when the strip starts close to
    // the bottom edge.
    const y = Math.min(dentro.a + 4, H - 5);
    const { k, paso } = reparte(ml, W - mr, 12);
    const medio = (i: number): number => ml + (i + 0.5) * paso;
    const rombos = Array.from({ length: k }, (_, i) => dP(rombo(medio(i), y, 2.6, 2.2), true));
    // Dots sit on the boundaries between cells, halfway from one diamond to the next, so k
    // diamonds need k - 1 dots.
    const puntos = Array.from({ length: k - 1 }, (_, i) => circ(medio(i) + paso / 2, y, 0.9));
    const filetes = [y - 3.2, y + 3.2].map((fy) => linea(ml, fy, W - mr, fy, { stroke: col, 'stroke-width': 0.5 }));
    return grupo({ fill: col }, filetes.join('') + camino(rombos.join(''), {})) + grupo({ fill: col }, puntos.join(''));
  },
});

D('art-deco', 'Art déco', 'Líneas escalonadas con un abanico de rayos en cada extremo', CAT, {
  f: 0.42,
  letra: 'var(--letra-playfair)',
  vers: true,
  esp: 0.06,
  dibuja({ W, ml, mr, dentro, col }) {
    // Divides the strip into four steps, of which the lines use three. A height of 14 gives st =
    // 3, with lines at y, y + 3, y + 6 and y + 9.
    const st = Math.max(1.2, Math.min(4, (dentro.h - 2) / 4));
    const y = dentro.a + 1;
    const [b, cx] = [W - mr, W / 2];
    const fina = { stroke: col, 'stroke-width': 0.7 };
    const escalon: Punto[] = [
      [ml, y + st],
      [cx - 40, y + st],
      [cx - 40, y + 2 * st],
      [cx + 40, y + 2 * st],
      [cx + 40, y + st],
      [b, y + st],
    ];
    const R = Math.min(14, ml - 6, dentro.b - y - 1);
    // Seven rays per fan. Since y grows downwards, the left fan's 100 to 178 degrees and the right
    // one's 80 to 2 both open below the line and towards the outer edge, as mirror images.
    const abanico = (x: number, desde: number, paso: number): string => {
      const rayos = Array.from({ length: 7 }, (_, i) => {
        const a = ((desde + i * paso) * Math.PI) / 180;
        return M(x, y) + L(x + R * Math.cos(a), y + R * Math.sin(a));
      });
      return camino(rayos.join(''), fina);
    };
    // R already respects the left margin, so the test on mr checks the right one. Both fans appear
    // or neither does, which keeps the design symmetrical.
    return (
      linea(ml, y, b, y, { stroke: col, 'stroke-width': 1.6 }) +
      quebrada(escalon, fina) +
      linea(cx - 24, y + 3 * st, cx + 24, y + 3 * st, fina) +
      (R >= 6 && mr - 6 >= R ? abanico(ml, 100, 13) + abanico(b, 80, -13) : '')
    );
  },
});

D('greca', 'Greca', 'Una greca griega a lo largo del borde', CAT, {
  f: 0.6,
  ...ANTIGUA,
  dibuja({ W, ml, mr, fuera, col }) {
    const u = Math.max(1.6, Math.min(3.6, (fuera.h - 1) / 4.6));
    const yt = fuera.a + 0.5;
    const yb = yt + 4 * u;
    const ancho = W - ml - mr;
    // Only whole keys of width 5u are drawn, at least one, and the leftover is split between both
    // ends. For a width of 103 and u = 2 that is 10 keys, starting 1.5 in from ml.
    const k = Math.max(1, Math.floor(ancho / (5 * u)));
    const x0 = ml + (ancho - 5 * u * k) / 2;
    let d = M(x0, yb) + Hh(x0 + 5 * u * k);
    for (let i = 0; i < k; i++) {
      const x = x0 + 5 * u * i;
      // Each key rises from the baseline, goes right 4u, down 3u, back 2u and up u. It stays one u
      // away from the next key and from the baseline, so the turns remain open.
      d += M(x, yb) + Vv(yt) + Hh(x + 4 * u) + Vv(yt + 3 * u) + Hh(x + 2 * u) + Vv(yt + 2 * u);
    }
    return camino(d, {
      fill: 'none',
      stroke: col,
      'stroke-width': Math.max(0.8, 0.45 * u),
      'stroke-linecap': 'square',
    });
  },
});

D('esquineras', 'Esquineras', 'Cuatro escuadras con su rúbrica alrededor del texto', CAT, {
  f: 0.5,
  ...ANTIGUA,
  dibuja(c) {
    const { W, th, col } = c;
    const { y, h, y1 } = c.banda(0.6, 2 * th + 16, 56);
    const { xa, xb } = c.bx(16, 3);
    // The two arms on one side meet when h is 44 or less; a height of 56 leaves a gap of 12
    // between them.
    const a = Math.min(22, 0.55 * h);
    const trazo = { fill: 'none', stroke: col, 'stroke-width': 1.1, ...PUNTAS };
    // sx and sy point from the corner towards the inside of the box, so one drawing serves all
    // four corners. A wrong sign would send the arms outwards.
    const esquina = (X: number, Y: number, sx: number, sy: number): string => {
      const rubrica =
        M(X + sx * a, Y) + C(X + sx * (a + 6), Y, X + sx * (a + 8), Y + 3.5 * sy, X + sx * (a + 12), Y + 2 * sy);
      return (
        camino(M(X, Y + sy * a) + L(X, Y) + L(X + sx * a, Y), trazo) +
        camino(
          M(X + 3.5 * sx, Y + 0.6 * a * sy) + L(X + 3.5 * sx, Y + 3.5 * sy) + L(X + 0.6 * a * sx, Y + 3.5 * sy),
          une(trazo, { 'stroke-width': 0.6 }),
        ) +
        camino(rubrica, une(trazo, { 'stroke-width': 0.8 })) +
        circ(X + 7 * sx, Y + 7 * sy, 1.3, { fill: col })
      );
    };
    const medio = (cy: number): string => {
      const fina = { stroke: col, 'stroke-width': 0.7 };
      return (
        linea(W / 2 - 20, cy, W / 2 - 6, cy, fina) +
        linea(W / 2 + 6, cy, W / 2 + 20, cy, fina) +
        poligono(rombo(W / 2, cy, 4, 2.5), { fill: col })
      );
    };
    return (
      esquina(xa, y, 1, 1) +
      esquina(xb, y, -1, 1) +
      esquina(xa, y1, 1, -1) +
      esquina(xb, y1, -1, -1) +
      medio(y) +
      medio(y1)
    );
  },
});

D('laurel', 'Laurel', 'Dos ramas de laurel que se abren desde el centro', CAT, {
  f: 0.42,
  letra: 'var(--letra-playfair)',
  dibuja({ W, ml, mr, dentro, col }) {
    const c = Math.max(3, Math.min(12, 0.45 * dentro.h));
    const yc = dentro.a + dentro.h / 2;
    const cx = W / 2;
    const rama = (lado: 1 | -1): string => {
      // The stem is sampled at 11 points. It leaves the centre at yc + 0.3 c, arches upwards by up
      // to 0.45 c, and dips slightly before its tip.
      const tallo = Array.from({ length: 11 }, (_, i): Punto => {
        const t = i / 10;
        return [cx + lado * (3 + 8 * c * t), yc + 0.3 * c - 0.45 * c * Math.sin(0.9 * Math.PI * t)];
      });
      // Leaves are collected by the parity of k, one string for each side of the stem, so that
      // each side can be painted in its own shade.
      const hojas = ['', ''];
      for (let k = 1; k <= 8; k++) {
        const t = k / 9;
        // The segment needs a point at i + 1, so i may not exceed 9. Here k = 1 gives 1 and k = 8
        // gives 8.
        const i = Math.min(9, Math.floor(10 * t));
        const [[x0, y0], [x1, y1]] = [tallo[i]!, tallo[i + 1]!];
        // Following the local stem direction and turning 0.75 radians to alternate sides works for
        // both branches, because atan2 also handles the one that runs left.
        const angulo = Math.atan2(y1 - y0, x1 - x0) + (k % 2 ? -0.75 : 0.75);
        hojas[k % 2] += hoja(x0, y0, c * (1 - 0.45 * t), angulo, 0.38);
      }
      const x = cx + lado * (8 * c + 10);
      const margen = lado > 0 ? W - mr : ml;
      // Multiplying by lado makes one test serve both sides: the line is drawn only if the margin
      // lies beyond the branch. Otherwise raya is false, and the fallback to an empty string keeps
      // that word out of the markup.
      const raya =
        lado * (margen - x) > 0 && linea(x, yc, margen, yc, { stroke: col, 'stroke-width': 0.6, opacity: 0.5 });
      return (
        quebrada(tallo, { stroke: oscurece(col, 0.15), 'stroke-width': 0.9 }) +
        camino(hojas[1]!, { fill: col }) +
        camino(hojas[0]!, { fill: aclara(col, 0.3) }) +
        (raya || '')
      );
    };
    return rama(1) + rama(-1) + circ(cx, yc + 0.3 * c, 1.6, { fill: col });
  },
});
