/*
 * Draws ribbon, tag, arrow and plaque designs as SVG markup, handing each one to D with a dibuja
 * callback. A callback turns the canvas size, the margins ml and mr and the text position into
 * coordinates, then joins element strings into one result. The folded ribbon works out its own
 * height, while the other designs take their vertical extent from c.banda. Horizontal ends start
 * from the margins and are usually clamped to the canvas. Concatenation order is paint order, so
 * pieces that must lie behind come first. Callbacks keep no state between calls.
 */
import { aclara, BLANCO, mezcla, oscurece } from '../color';
import { estrella, muestras, rombo } from '../curvas';
import { C, camino, circ, Hh, L, linea, M, type Punto, poligono, Q, quebrada, rect, Vv } from '../elementos';
import { D } from '../registro';

const CAT = 'cintas';
const PAPIRO = '#F3E6C8';
const REDONDO = { 'stroke-linecap': 'round' };

D('cinta-pliegues', 'Cinta plegada', 'Una cinta cuyos extremos se doblan hacia atrás', CAT, {
  f: 0.5,
  sobre: 'figura',
  dibuja({ W, H, ml, mr, ty, th, col }) {
    // The band and its fold drop together take 1.3 bh, so dividing H - 3 by 1.32 keeps both inside
    // the canvas. With H = 100 and th = 10, bh is 38 and d is 11.4.
    const bh = Math.min(Math.max(2 * th + 6, Math.min(0.42 * H, 38)), (H - 3) / 1.32);
    const d = 0.3 * bh;
    const y = Math.max(1, Math.min(ty - bh / 2, H - 1.5 - bh - d));
    const [xb0, xb1] = [Math.max(16, ml - 18), Math.min(W - 16, W - mr + 18)];
    // xb0 is at least 16, so tw is at least 14 and the left tail's tip stays at x = 2 or beyond.
    const tw = Math.min(26, xb0 - 2);
    // s is 1 for the left tail and -1 for the right, mirroring the same outline. The tail reaches
    // 12 units under the band, so no gap shows where they meet.
    const cola = (x: number, s: 1 | -1): string =>
      poligono(
        [
          [x + 12 * s, y + d],
          [x - tw * s, y + d],
          [x - (tw - 0.32 * bh) * s, y + d + bh / 2],
          [x - tw * s, y + d + bh],
          [x + 12 * s, y + d + bh],
        ],
        { fill: oscurece(col, 0.22) },
      );
    // This triangle joins the band's lower edge to the tail's lower inner corner, d further down.
    // Its darker fill makes it read as the underside of the fold.
    const pliegue = (x: number, s: 1 | -1): string =>
      poligono(
        [
          [x, y + bh],
          [x + 12 * s, y + bh],
          [x + 12 * s, y + d + bh],
        ],
        { fill: oscurece(col, 0.45) },
      );
    // Tails and folds come before the band, which has to cover their inner ends; the pale strip
    // goes last, as a highlight on the top edge.
    return (
      cola(xb0, 1) +
      cola(xb1, -1) +
      pliegue(xb0, 1) +
      pliegue(xb1, -1) +
      rect(xb0, y, xb1 - xb0, bh, { fill: col }) +
      rect(xb0, y, xb1 - xb0, 1.2, { fill: BLANCO, opacity: 0.25 })
    );
  },
});

D('banderin', 'Banderín', 'Una bandera en su asta, con la punta en cola de golondrina', CAT, {
  f: 0.5,
  espejo: false,
  sobre: 'figura',
  dibuja(c) {
    const { W, H, ml, mr, ty, col } = c;
    const { y, h, y1 } = c.banda(0.44, 0, 37);
    const [xa, xb] = [Math.max(2, ml - 16), Math.min(W - 10, W - mr + 6)];
    // xb stops at W - 10, so at least 8 units remain for the swallowtail and its points end no
    // further than W - 2. With W = 400 and xb = 390, nW is 8.
    const nW = Math.max(8, Math.min(30, W - 2 - xb));
    const asta = oscurece(col, 0.45);
    const alto = Math.max(1.5, y - 5);
    const palo =
      linea(xa - 2, alto, xa - 2, Math.min(H - 1, y1 + 5), { stroke: asta, 'stroke-width': 2, ...REDONDO }) +
      circ(xa - 2, Math.max(2, alto - 0.5), 2, { fill: asta });
    const tela = poligono(
      [
        [xa, y],
        [xb + nW, y],
        [xb + 0.35 * nW, ty],
        [xb + nW, y1],
        [xa, y1],
      ],
      { fill: col },
    );
    // The pole is 2 wide and centred on xa - 2, so its left edge is xa - 3. When xa is clamped to
    // 2 it would fall off the canvas, and the cloth is drawn without it.
    return (xa - 3 >= 1 ? palo : '') + tela + rect(xa, y, 6, h, { fill: oscurece(col, 0.3) });
  },
});

D('etiqueta', 'Etiqueta', 'Una etiqueta de equipaje con su ojal y su cordón', CAT, {
  f: 0.5,
  espejo: false,
  sobre: 'figura',
  dibuja(c) {
    const { W, ml, mr, ty, col } = c;
    const { y, h, y1 } = c.banda(0.44, 0, 37);
    const p = h / 2;
    const [xa, xb] = [Math.max(2, ml - p - 6), Math.min(W - 2, W - mr + 14)];
    const r = Math.min(4, 0.14 * h);
    // Starts at the left point and runs clockwise round the two rounded right corners. The Z added
    // later draws the lower slanted edge back to the point.
    const forma =
      M(xa, ty) + L(xa + p, y) + Hh(xb - r) + Q(xb, y, xb, y + r) + Vv(y1 - r) + Q(xb, y1, xb - r, y1) + Hh(xa + p);
    const ojal = xa + 0.62 * p;
    // The cord is painted after the eyelet so that it seems to come out of the hole. Both end
    // coordinates are held at 1.5 or more to keep the loose end on the canvas.
    const cordon = M(ojal, ty) + Q(ojal - 7, ty - 1, Math.max(1.5, xa - 10), Math.max(1.5, y - 6));
    return (
      camino(`${forma}Z`, { fill: col }) +
      circ(ojal, ty, Math.max(1.6, 0.1 * h), { fill: BLANCO, stroke: oscurece(col, 0.3), 'stroke-width': 0.8 }) +
      camino(cordon, { fill: 'none', stroke: oscurece(col, 0.5), 'stroke-width': 0.9, ...REDONDO })
    );
  },
});

D('pestana', 'Pestaña', 'La pestaña de una carpeta, sobre su línea', CAT, {
  f: 0.5,
  sobre: 'figura',
  dibuja(c) {
    const { W, H, ml, mr, col } = c;
    const { y, h, y1 } = c.banda(0.44, 0, 37);
    const s0 = 0.55 * h;
    const r = Math.min(5, 0.2 * h);
    // Adding s0 outside the 14 units of padding makes room for the slanted sides, so the flat top
    // still spans the text when nothing is clamped.
    const [xa, xb] = [Math.max(2, ml - 14 - s0), Math.min(W - 2, W - mr + 14 + s0)];
    // The sides move 0.55 units across for each unit down, so stopping 0.6 r short at depth r
    // lands almost on the slope before the corner curve begins.
    const forma =
      M(xa, y1) +
      L(xa + s0 - 0.6 * r, y + r) +
      Q(xa + s0, y, xa + s0 + r, y) +
      Hh(xb - s0 - r) +
      Q(xb - s0, y, xb - s0 + 0.6 * r, y + r) +
      L(xb, y1);
    const raya = y1 + 2 <= H - 0.5 ? rect(2, y1, W - 4, 2, { fill: col }) : '';
    return camino(`${forma}Z`, { fill: col }) + raya;
  },
});

D('flecha', 'Flecha', 'Una banda en forma de flecha, con galones que la siguen', CAT, {
  f: 0.5,
  sobre: 'figura',
  dibuja(c) {
    const { W, ml, mr, ty, col } = c;
    const { y, h, y1 } = c.banda(0.44, 0, 37);
    const a = 0.55 * h;
    // Reserving a for the head keeps the tip, at xb + a, no further right than W - 2.
    const [xa, xb] = [Math.max(2, ml - 16), Math.min(W - 2 - a, W - mr + 8)];
    const cuerpo = poligono(
      [
        [xa, y],
        [xb, y],
        [xb + a, ty],
        [xb, y1],
        [xa, y1],
        [xa + 0.6 * a, ty],
      ],
      { fill: col },
    );
    // A chevron whose tip would pass W - 4 is left out whole. With W = 400, mr = 50 and h = 36, xb
    // is 358 and a is 19.8: the first tip is at 395.7 and is drawn, the second at 403.7 is not.
    const galon = (x: number, opacity: number): string =>
      x + 0.6 * a > W - 4
        ? ''
        : quebrada(
            [
              [x, y + 3],
              [x + 0.6 * a, ty],
              [x, y1 - 3],
            ],
            { stroke: col, 'stroke-width': 2.2, ...REDONDO, 'stroke-linejoin': 'round', opacity },
          );
    return cuerpo + galon(xb + a + 6, 0.5) + galon(xb + a + 14, 0.25);
  },
});

D('chevron', 'Galones', 'Una banda en punta con dos galones más claros delante', CAT, {
  f: 0.5,
  izq: 8,
  der: 0,
  sobre: 'figura',
  dibuja(c) {
    const { W, ml, mr, ty, col } = c;
    const { y, h, y1 } = c.banda(0.44, 0, 37);
    const a = 0.45 * h;
    const [xa, xb] = [Math.max(2, ml - 12), Math.min(W - 2 - a, W - mr + 10)];
    // Both ends are shifted by the same a at mid-height, so neighbouring pieces stay parallel. The
    // main band uses this shape too, just with a longer span.
    const galon = (x: number, hasta: number, fill: string): string =>
      poligono(
        [
          [x, y],
          [hasta, y],
          [hasta + a, ty],
          [hasta, y1],
          [x, y1],
          [x + a, ty],
        ],
        { fill },
      );
    // Each light piece is 7 wide and they start 11 apart, which leaves gaps of 4 between them and
    // before the band. One that would start left of 2 is skipped.
    const claro = (lejos: number, t: number): string =>
      xa - lejos >= 2 ? galon(xa - lejos, xa - lejos + 7, aclara(col, t)) : '';
    return claro(22, 0.55) + claro(11, 0.3) + galon(xa, xb, col);
  },
});

/** A rectangle whose corners are scooped out. */
function concava(x: number, y: number, w: number, h: number, r: number): string {
  // Control points at 0.552 r make each cubic closely follow a quarter circle centred on the
  // rectangle's own corner, which is why the corners curve inwards.
  const q = 0.552 * r;
  const [x1, y1] = [x + w, y + h];
  const lados = [
    M(x + r, y) + Hh(x1 - r) + C(x1 - r, y + q, x1 - q, y + r, x1, y + r),
    Vv(y1 - r) + C(x1 - q, y1 - r, x1 - r, y1 - q, x1 - r, y1),
    Hh(x + r) + C(x + r, y1 - q, x + q, y1 - r, x, y1 - r),
    Vv(y + r) + C(x + q, y + r, x + r, y + q, x + r, y),
  ];
  return `${lados.join('')}Z`;
}

D('cartela', 'Cartela', 'Una placa con las esquinas rebajadas', CAT, {
  f: 0.5,
  sobre: 'figura',
  dibuja(c) {
    const { ty, th, col } = c;
    const { y, h } = c.banda(0.5, 2 * th + 14, 42);
    const { xa, xb } = c.bx(22);
    const r = Math.min(0.28 * h, h / 2 - 1);
    // The inner height is 7 less, so the radius is capped again at half of it; otherwise the
    // scoops would cross. For h = 12, r is 3.36 but the inner line uses 2.5.
    const borde = concava(xa + 3.5, y + 3.5, xb - xa - 7, h - 7, Math.min(r, (h - 7) / 2));
    const lados =
      xa - 10 >= 2
        ? poligono(rombo(xa - 6, ty, 4, 3), { fill: col }) + poligono(rombo(xb + 6, ty, 4, 3), { fill: col })
        : '';
    return (
      camino(concava(xa, y, xb - xa, h, r), { fill: col }) +
      camino(borde, { fill: 'none', stroke: BLANCO, 'stroke-width': 0.8, opacity: 0.6 }) +
      lados
    );
  },
});

/**
 * Shared by fondos and dibuja so that the background colour given for the design matches the sheet
 * actually painted.
 */
const papiro = (col: string): string => mezcla(PAPIRO, col, 0.06);

D('pergamino', 'Pergamino', 'Un pergamino desenrollado entre sus dos rodillos', CAT, {
  f: 0.5,
  espejo: false,
  sobre: 'figura',
  letra: 'var(--letra-alegreya)',
  fondos: (col) => [papiro(col)],
  dibuja(c) {
    const { W, ml, mr, th, col } = c;
    const { y, h, y1 } = c.banda(0.46, 2 * th + 10, 38);
    // The rollers extend 8 beyond the sheet on both sides, so the margin of 9 leaves them one unit
    // inside the canvas.
    const [xa, xb] = [Math.max(9, ml - 16), Math.min(W - 9, W - mr + 16)];
    const k = Math.max(2, Math.round((xb - xa) / 120));
    const w = (xb - xa) / k;
    const contorno = mezcla('#8B6A3A', col, 0.1);
    const trazo = { stroke: contorno, 'stroke-width': 0.6 };
    let hoja = M(xa, y);
    // Each wave starts and ends on y with the same slope, so consecutive pieces join without a
    // kink.
    for (let i = 0; i < k; i++) {
      const x = xa + i * w;
      hoja += C(x + w / 3, y - 1.2, x + (2 * w) / 3, y + 1.2, x + w, y);
    }
    hoja += L(xb, y1);
    // Runs right to left to continue a single outline. The offsets swap sign with the direction,
    // which keeps the lower edge parallel to the upper one.
    for (let i = k; i > 0; i--) {
      const x = xa + i * w;
      hoja += C(x - w / 3, y1 + 1.2, x - (2 * w) / 3, y1 - 1.2, x - w, y1);
    }
    const rodillo = (x: number): string =>
      rect(x, y - 2.5, 10, h + 5, { rx: 5, fill: mezcla('#C9A86A', col, 0.08), ...trazo }) +
      linea(x + 5, y + 1, x + 5, y1 - 1, { stroke: contorno, 'stroke-width': 0.5, opacity: 0.6 }) +
      circ(x + 5, y1 + 0.6, 2, { fill: papiro(col), ...trazo });
    return (
      camino(`${hoja}Z`, { fill: papiro(col), ...trazo, 'stroke-opacity': 0.5 }) + rodillo(xa - 8) + rodillo(xb - 2)
    );
  },
});

D('cinta-ondeada', 'Cinta ondeante', 'Una cinta que ondea en su asta', CAT, {
  f: 0.5,
  espejo: false,
  sobre: 'figura',
  dibuja(c) {
    const { W, H, ml, mr, th, col } = c;
    const { y, h, y1 } = c.banda(0.46, 2 * th + 12, 36);
    // The amplitude is half the spare room between text and band edge, within 0.8 to 3.2. With h =
    // 30 and th = 11 it is 2.
    const A = Math.max(0.8, Math.min(3.2, (h / 2 - th) / 2));
    const [xa, xb] = [Math.max(5, ml - 16), Math.min(W - 2, W - mr + 16)];
    const largo = Math.max(160, (xb - xa) / 2.2);
    const onda = (x: number): number => A * Math.sin((2 * Math.PI * (x - xa)) / largo);
    const xs = muestras(xa, xb, 6);
    // Insetting both edges by A keeps the wave between y and y1, and adding the same onda to both
    // gives the ribbon a constant height of h - 2A.
    const arriba = xs.map((x): Punto => [x, y + A + onda(x)]);
    const abajo = [...xs].reverse().map((x): Punto => [x, y1 - A + onda(x)]);
    const asta = { stroke: oscurece(col, 0.45), 'stroke-width': 1.8, ...REDONDO };
    const palo = linea(xa - 2, Math.max(1.5, y - 4), xa - 2, Math.min(H - 1, y1 + 6), asta);
    return (xa - 4 >= 1 ? palo : '') + poligono([...arriba, ...abajo], { fill: col });
  },
});

D('insignia', 'Insignia', 'Una banda con un sello de estrella', CAT, {
  f: 0.5,
  espejo: false,
  izq: 32,
  der: 0,
  sobre: 'figura',
  dibuja(c) {
    const { W, H, ml, mr, ty, col } = c;
    const { y, h } = c.banda(0.4, 0, 30);
    const [xa, xb] = [Math.max(2, ml - 10), Math.min(W - 2, W - mr + 12)];
    const R = Math.max(6, Math.min(15, ty - 1.5, H - ty - 1.5));
    // Unless the left clamp applies, the seal's right edge sits at ml + 25 whatever R is. With ml
    // = 10 and R = 15, cx is 20.
    const cx = Math.max(R + 2, ml + 25 - R);
    return (
      rect(xa, y, xb - xa, h, { rx: 3, fill: col }) +
      poligono(estrella(cx, ty, R, 0.88 * R, 16, 0), { fill: oscurece(col, 0.32) }) +
      circ(cx, ty, 0.72 * R, { fill: 'none', stroke: BLANCO, 'stroke-width': 1, opacity: 0.8 }) +
      poligono(estrella(cx, ty, 0.46 * R, 0.19 * R, 5, -Math.PI / 2), { fill: BLANCO })
    );
  },
});
