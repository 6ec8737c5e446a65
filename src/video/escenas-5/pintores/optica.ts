/*
 * Paints the optics drawings: a concave mirror, a converging lens, and a row of five cards on
 * refraction, a prism, two lenses, two-slit diffraction and spectra. The mirror and the lens use
 * fixed figures worked out in advance, and return their map so that a caller can place more in the
 * same coordinates. The cards come from a table that pairs each painter with its caption and its
 * share of the fifth sentence; galeria walks it, fades each card in and hands the painter its own
 * clock. No state is kept between frames.
 */
import { hexA } from '../../../kits/color';
import { colorLambda } from '../../../math/textos/encabezado-adornos/color';
import { angulo, cota, curva, ejes } from '../../kit/ejes';
import { F } from '../../kit/escenario';
import { box, flecha, linea, recorte, resalta, trazo, vidrio } from '../../kit/formas';
import { formula } from '../../kit/formula';
import { C, type Paleta } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { lente } from '../../kit/simbolos';
import { txt } from '../../kit/texto';
import { clamp, seg } from '../../kit/tiempo';
import type { Pieza } from '../../kit/tipos';
import { poli } from '../../pintores/poli';
import type { Caja, Lienzo, Punto, Reloj } from '../../tipos';
import { fx, type Mapa, mapa, rayo } from './comun';

const ejeOptico = (c: Lienzo, M: Mapa, P: Paleta, x0: number, x1: number): void =>
  linea(c, M.X(x0), M.Y(0), M.X(x1), M.Y(0), { color: P.optEje, w: 1.2 });

function marcaEje(c: Lienzo, M: Mapa, P: Paleta, x: number, s: string): void {
  linea(c, M.X(x), M.Y(0) - 4, M.X(x), M.Y(0) + 4, { color: P.optEje, w: 1.6 });
  txt(c, s, M.X(x), M.Y(0) + 14, { size: 11, w: 600, color: P.ink2, align: 'center' });
}

const rayosDe = (P: Paleta) => [P.optRayo1, P.optRayo2, P.optRayo3, P.optRayo4] as const;

/** A concave mirror: four rays, one after the other, and the image where they meet. */
export function espejo(c: Lienzo, [x, y, w, h]: Caja, P: Paleta, pr: number): Mapa {
  // The domain puts the mirror's vertex at the origin with the light coming from the left, so the
  // object and the real image both have negative x.
  const M = mapa([x + 8, y + 6, w - 16, h - 12], -44, 4, -11.5, 7.5);
  const en = ([u, v]: Punto): Punto => [M.X(u), M.Y(v)];
  ejeOptico(c, M, P, -44, 4);
  // A shallow curve that gives the mirror its shape and the points where rays turn. The reflected
  // rays are aimed at the image and do not follow from its slope, so changing it does not move the
  // image.
  const sag = (v: number): number => -(v * v) / 140;
  const superficie = Array.from({ length: 45 }, (_, i) => en([sag(-11 + i / 2), -11 + i / 2]));
  trazo(c, superficie, 1, { color: P.optSuperficie, w: 3 });
  for (let v = -10.5; v <= 10.5; v += 1.5) {
    const [sx, sy] = en([sag(v), v]);
    linea(c, sx + 2, sy, sx + 8, sy - 5, { color: P.lineStrong, w: 1 });
  }
  marcaEje(c, M, P, -10, 'F');
  marcaEje(c, M, P, -20, 'C');
  flecha(c, ...en([-30, 0]), ...en([-30, 5]), { color: P.optObjeto, w: 3, punta: 10 });
  const o: Punto = [-30, 5];
  // With the focus at 10 and the object at 30, 1/10 − 1/30 = 1/15, so the image is 15 in front of
  // the mirror. The magnification −15/30 turns the height 5 into −2.5.
  const I: Punto = [-15, -2.5];
  /** On the line from a point through the image, as far as the left edge. */
  const hacia = ([hx, hy]: Punto): Punto => [-44, hy + ((I[1] - hy) * (-44 - hx)) / (I[0] - hx)];
  // Where the four rays strike, in the order of their colours: parallel to the axis, through F,
  // through C, and at the vertex. The entries of fines must keep this order.
  const H: readonly Punto[] = [
    [sag(5), 5],
    [sag(-2.5), -2.5],
    [sag(-10), -10],
    [0, 0],
  ];
  // The ray through C meets the mirror head-on and goes back along itself, so its end is the
  // object's tip carried on by 27 % of the way it came.
  const vuelta: Punto = [o[0] + 0.27 * (o[0] - H[2]![0]), o[1] + 0.27 * (o[1] - H[2]![1])];
  const fines: readonly Punto[] = [hacia(H[0]!), [-44, -2.5], vuelta, hacia(H[3]!)];
  for (const [i, color] of rayosDe(P).entries()) {
    // Each ray gets a quarter of the progress: at pr = 0.6 the first two are complete, the third
    // is at 0.4 and the fourth has not begun. The image waits for all four.
    rayo(c, [o, H[i]!, fines[i]!].map(en), color, clamp(4 * pr - i, 0, 1), { w: 2 });
  }
  if (pr >= 1) flecha(c, ...en([-15, 0]), ...en(I), { color: P.optImagen, w: 3, punta: 8 });
  return M;
}

const igual = (v: string, n: string): readonly Pieza[] => [{ v }, { op: '=' }, { n }];

/** A converging lens with its three rays and the image beyond it. */
export function lenteDiag(
  c: Lienzo,
  [x, y, w, h]: Caja,
  P: Paleta,
  p: readonly [number, number, number],
  aImg: number,
  aCot: number,
  aCotQ = aCot,
): Mapa {
  // The lens stands at x = 0 with a focal length of 10. An object at −15 gives 1/10 − 1/15 = 1/30,
  // so the image is at 30, twice as tall and inverted: 5 becomes −10.
  const M = mapa([x + 8, y + 6, w - 16, h - 12], -22, 42, -15.5, 8.5);
  const en = ([u, v]: Punto): Punto => [M.X(u), M.Y(v)];
  ejeOptico(c, M, P, -22, 42);
  lente(c, ...en([0, 0]), 24 * M.s, { color: P.optSuperficie });
  for (const [u, s] of [
    [-20, '2F'],
    [-10, 'F'],
    [10, 'F′'],
    [20, '2F′'],
  ] as const) {
    marcaEje(c, M, P, u, s);
  }
  flecha(c, ...en([-15, 0]), ...en([-15, 5]), { color: P.optObjeto, w: 3, punta: 10 });
  // The rays go in parallel to the axis, through the centre, and through F, in the order of the
  // progress values in p. Points on a straight run, such as the focus and the image, split it into
  // stretches that can each get an arrowhead from rayo. All three must pass (30, −10).
  const caminos: readonly (readonly [readonly Punto[], string])[] = [
    [
      [
        [-15, 5],
        [0, 5],
        [10, 0],
        [30, -10],
        [41, -15.5],
      ],
      P.optRayo1,
    ],
    [
      [
        [-15, 5],
        [0, 0],
        [30, -10],
        [42, -14],
      ],
      P.optRayo4,
    ],
    [
      [
        [-15, 5],
        [-10, 0],
        [0, -10],
        [30, -10],
        [42, -10],
      ],
      P.optRayo2,
    ],
  ];
  for (const [i, [pts, color]] of caminos.entries()) rayo(c, pts.map(en), color, p[i]!);
  con(c, aImg, () => {
    flecha(c, ...en([30, 0]), ...en([30, -10]), { color: P.optImagen, w: 3.2, punta: 11 });
    txt(c, 'imagen', M.X(30) + 8, M.Y(-5), { size: 11, w: 600, color: P.optImagen });
  });
  const o = { sep: 0, color: P.ink2, tam: 13 };
  cota(c, ...en([-15, 6.6]), ...en([0, 6.6]), igual('p', '15'), { ...o, a: aCot });
  cota(c, ...en([0, 6.6]), ...en([30, 6.6]), igual('q', '30'), { ...o, a: aCotQ });
  return M;
}

/** Light of a wavelength in nanometres. */
const luz = (nm: number, a = 1): string => hexA(colorLambda(nm, 780), a);

/** Where a ray meets a segment. */
function corte(p: Punto, d: Punto, a: Punto, b: Punto): Punto | null {
  // Solves p + t·d = a + s·(b − a) with cross products; a determinant near zero means that the two
  // are parallel and there is no single meeting point.
  const [ex, ey] = [b[0] - a[0], b[1] - a[1]];
  const den = d[0] * ey - d[1] * ex;
  if (Math.abs(den) < 1e-12) return null;
  const t = ((a[0] - p[0]) * ey - (a[1] - p[1]) * ex) / den;
  const s = ((a[0] - p[0]) * d[1] - (a[1] - p[1]) * d[0]) / den;
  // The hit must lie ahead of the ray and within the ends of the segment. The small lower bound on
  // t keeps a ray that starts on a surface from meeting it at its own start.
  return t > 1e-6 && s >= 0 && s <= 1 ? [p[0] + t * d[0], p[1] + t * d[1]] : null;
}

/** A direction after a surface whose normal looks back at where the light comes from. */
function snell([dx, dy]: Punto, [nx, ny]: Punto, n1: number, n2: number): Punto | null {
  // Vector form of Snell's law. Both the direction and the normal must have length 1 and the
  // normal must face the incoming light, or cos1 and the result come out wrong.
  const r = n1 / n2;
  const cos1 = -(dx * nx + dy * ny);
  const k = 1 - r * r * (1 - cos1 * cos1);
  // No refracted ray exists past the critical angle, so total internal reflection returns null and
  // the caller must handle it.
  if (k < 0) return null;
  const f = r * cos1 - Math.sqrt(k);
  return [r * dx + f * nx, r * dy + f * ny];
}

const nSub = (i: string): Pieza[] => [{ v: 'n' }, { sub: [{ n: i }] }];
const tSub = (i: string): Pieza[] => [{ griega: 'θ' }, { sub: [{ n: i }] }];

function refraccion(c: Lienzo, R: Caja): void {
  const [x, y, w, h] = R;
  const [cx, cy] = [x + w / 2, y + h / 2];
  const t1 = (40 * Math.PI) / 180;
  // sin 40° / 1.33 ≈ 0.483, which gives 28.9°. The label below is fixed text, so it must be
  // changed along with the angle or the index.
  const t2 = Math.asin(Math.sin(t1) / 1.33);
  box(c, x, cy, w, h / 2, { r: 0, fill: 'rgba(86,200,250,.12)' });
  linea(c, x, cy, x + w, cy, { color: C.superficie, w: 2 });
  linea(c, cx, y + 8, cx, y + h - 8, { color: C.tenue, w: 1.2, dash: [4, 4] });
  const entra: Punto = [cx - 100 * Math.sin(t1), cy - 100 * Math.cos(t1)];
  rayo(c, [entra, [cx, cy], [cx + 100 * Math.sin(t2), cy + 100 * Math.cos(t2)]], C.rayo1, 1, { w: 2.4 });
  // The faint line is the part reflected at the surface, at the same 40° on the other side of the
  // normal.
  linea(c, cx, cy, cx + 70 * Math.sin(t1), cy - 70 * Math.cos(t1), { color: C.rayo1, w: 1.2, a: 0.35 });
  const o = { tam: 15, sep: 14, color: C.ink };
  // With y upwards, π/2 + t1 points up and to the left along the incoming ray, and −π/2 + t2 down
  // and to the right along the refracted one.
  angulo(c, cx, cy, Math.PI / 2, Math.PI / 2 + t1, 34, tSub('1'), o);
  angulo(c, cx, cy, -Math.PI / 2, -Math.PI / 2 + t2, 34, tSub('2'), o);
  fx(c, [...nSub('1'), { op: '=' }, { n: 1 }], x + 6, y + 16);
  fx(c, [...nSub('2'), { op: '=' }, { n: '1,33' }], x + 6, y + h - 14);
  txt(c, '28,9°', cx + 38, cy + 66, { size: 15, w: 600, color: C.rayo1 });
}

function prisma(c: Lienzo, [x, y, w, h]: Caja): void {
  const cx = x + w / 2 + 6;
  const base = y + 0.72 * h;
  // An equilateral prism with sides of 120 px, hence the height of 60·√3 and the divisions by 120
  // that make the normals unit vectors.
  const A: Punto = [cx, base - 60 * Math.sqrt(3)];
  const B: Punto = [cx - 60, base];
  const D: Punto = [cx + 60, base];
  poli(c, [A, B, D], { fill: 'rgba(86,200,250,.12)', stroke: C.superficie, lw: 2 });
  const e: Punto = [B[0] - A[0], B[1] - A[1]];
  // The normal of the left face, pointing out of the glass towards the light, as snell expects; m
  // below is its twin on the right face.
  const n: Punto = [-e[1] / 120, e[0] / 120];
  const Q: Punto = [(A[0] + B[0]) / 2, (A[1] + B[1]) / 2];
  const [ix, iy] = [-n[0], -n[1]];
  const g = (48 * Math.PI) / 180;
  // Turns the inward normal by 48° so that the white ray climbs towards the face. For an index of
  // 1.52 this incidence gives a deviation of about 38.96°, the figure in the card's caption.
  const d: Punto = [ix * Math.cos(g) + iy * Math.sin(g), -ix * Math.sin(g) + iy * Math.cos(g)];
  linea(c, Q[0] - 120 * d[0], Q[1] - 120 * d[1], ...Q, { color: '#ffffff', w: 2.4 });
  const f: Punto = [D[0] - A[0], D[1] - A[1]];
  const m: Punto = [f[1] / 120, -f[0] / 120];
  for (const nm of [700, 640, 590, 550, 500, 450, 410]) {
    // The index is 1.52 at 589 nm and rises for shorter waves: about 1.513 at 700 nm and 1.547 at
    // 410 nm, so violet bends more than red.
    const indice = 1.52 + 0.025 * ((589 / nm) ** 2 - 1);
    const d1 = snell(d, n, 1, indice);
    const H = d1 && corte(Q, d1, A, D);
    // Inside the glass the light comes from the other side, so the outward normal is reversed and
    // the indices change places.
    const d2 = d1 && H && snell(d1, [-m[0], -m[1]], indice, 1);
    // A colour that misses the right face or is totally reflected there is left out.
    if (!H || !d2) continue;
    linea(c, ...Q, ...H, { color: luz(nm), w: 1.2, a: 0.6 });
    linea(c, ...H, H[0] + 170 * d2[0], H[1] + 170 * d2[1], { color: luz(nm), w: 2.2 });
  }
  fx(c, [{ v: 'A' }, { op: '=' }, { n: 60 }, { t: '°' }], A[0], A[1] - 12, { align: 'center' });
}

function banco(c: Lienzo, [x, y, w, h]: Caja, tl: number): void {
  const M = mapa([x + 4, y + 20, w - 8, h - 40], -6, 42, -10, 10);
  linea(c, M.X(-6), M.Y(0), M.X(42), M.Y(0), { color: C.eje, w: 1.2 });
  lente(c, M.X(0), M.Y(0), 18 * M.s);
  lente(c, M.X(30), M.Y(0), 12 * M.s);
  for (const [alto, color] of [
    [7, C.rayo1],
    [0, C.rayo4],
    [-7, C.rayo2],
  ] as const) {
    // The lenses stand 30 apart, the sum of their focal lengths 20 and 10, so parallel light
    // crosses at 20 and leaves parallel again. Heights shrink by 10/20 and change sign: 7 goes out
    // at −3.5.
    const pts: Punto[] = [
      [-6, alto],
      [0, alto],
      [20, 0],
      [30, -alto / 2],
      [42, -alto / 2],
    ];
    rayo(
      c,
      pts.map(([u, v]): Punto => [M.X(u), M.Y(v)]),
      color,
      clamp(tl / 2.2, 0, 1),
      { w: 2 },
    );
  }
  const foco = (i: string, n: string): readonly Pieza[] => [
    { v: 'f' },
    { sub: [{ n: i }] },
    { op: '=' },
    { n },
    { u: 'cm' },
  ];
  fx(c, foco('1', '20'), x + 2, M.Y(0) + 9 * M.s + 18, { tam: 14 });
  fx(c, foco('2', '10'), M.X(30), M.Y(0) + 9 * M.s + 18, { tam: 14, align: 'center' });
}

/** Light on the screen behind two slits, by millimetres. */
function rendijas(y: number): number {
  // Half the phase difference across a distance d, for 600 nm and a screen 2 m away, with y turned
  // from millimetres to metres. Slits 100 µm apart give bright fringes every 600e-9 · 2 / 100e-6 =
  // 12 mm; their width of 20 µm sets the slow envelope.
  const fase = (d: number): number => (Math.PI * d * y * 1e-3) / (600e-9 * 2);
  const b = fase(20e-6);
  // At the centre sin b / b would be 0/0, so its limit of 1 is used.
  const sinc = Math.abs(b) < 1e-9 ? 1 : Math.sin(b) / b;
  return Math.cos(fase(100e-6)) ** 2 * sinc ** 2;
}

function difraccion(c: Lienzo, [x, y, w, h]: Caja): void {
  for (let i = 0; i < w; i++) {
    // One sliver for each pixel, slightly wider than its step so that no seams show. The power 0.7
    // lifts the dim fringes: an intensity of 0.1 is painted at about 0.2.
    box(c, x + i, y + 10, 1.2, 60, { r: 0, fill: luz(600, rendijas(-40 + (80 * i) / w) ** 0.7) });
  }
  const E = ejes(c, [x + 6, y + 92, w - 12, 106], { x: [-40, 40], y: [0, 1.15] }, { rejilla: false, sinNumeros: true });
  curva(c, E, rendijas, -40, 40, 1, { color: luz(600), w: 2, n: 500 });
  cota(c, E.X(0), E.Y(1.05), E.X(12), E.Y(1.05), null, { sep: 0, color: C.cobre });
  txt(c, 'y (mm)', x + w - 4, y + h - 10, { size: 15, w: 500, color: C.mut, align: 'right' });
  fx(c, [{ griega: 'λ' }, { op: '=' }, { n: 600 }, { u: 'nm' }], x + 4, y + h - 6, { tam: 15 });
}

/**
 * Name, wavelength in nanometres, and alignment and shift of the label. Hγ and Hδ are only some 13
 * px apart on the strip, so their names are set to opposite sides.
 */
const RAYAS = [
  ['Hα', 656.28, 'center', 0],
  ['Hβ', 486.13, 'left', -3],
  ['Hγ', 434.05, 'left', -3],
  ['Hδ', 410.17, 'right', 3],
] as const;

function espectro(c: Lienzo, [x, y, w]: Caja, tl: number): void {
  const tira: Caja = [x + 4, y + 46, w - 8, 70];
  // Maps 380 to 720 nm onto the strip. The continuous band below runs the same formula backwards,
  // so its colours line up with the lines and the ticks.
  const X = (nm: number): number => tira[0] + ((nm - 380) / 340) * tira[2];
  box(c, ...tira, { r: 4, fill: '#05070F' });
  for (const [i, [nombre, nm, align, dx]] of RAYAS.entries()) {
    // The lines light up one after another, 0.3 s apart, and each takes 0.4 s.
    con(c, seg(tl, 0.3 * i, 0.3 * i + 0.4), () => {
      const color = luz(nm);
      linea(c, X(nm), tira[1] + 4, X(nm), tira[1] + 66, { color, w: 3, glow: 10, cap: 'butt' });
      txt(c, nombre, X(nm) + dx, tira[1] - 12, { size: 15, w: 600, color: C.mut, align });
    });
  }
  const pie = tira[1] + 70;
  for (const nm of [400, 500, 600, 700]) {
    linea(c, X(nm), pie, X(nm), pie + 6, { color: C.eje, w: 1.2 });
    txt(c, nm, X(nm), pie + 20, { size: 13, w: 400, font: F.mono, color: C.mut, align: 'center' });
  }
  txt(c, 'λ (nm)', x + w - 4, pie + 40, { size: 15, w: 500, color: C.mut, align: 'right' });
  for (let i = 0; i < tira[2]; i++) {
    box(c, tira[0] + i, tira[1] + 130, 1.2, 20, { r: 0, fill: luz(380 + (340 * i) / tira[2], 0.9) });
  }
  txt(c, 'continuo', tira[0], tira[1] + 164, { size: 15, w: 500, color: C.mut });
}

const sen = (i: string): Pieza[] => [...nSub(i), { f: 'sen' }, ...tSub(i)];
/**
 * Title, start and end of the card's turn as fractions of the sentence, painter and caption. Each
 * turn starts where the last one ends, so only one card is lit at a time; the final 1.01 keeps the
 * last one lit to the very end.
 */
const CARTAS: readonly (readonly [
  string,
  number,
  number,
  (c: Lienzo, R: Caja, tl: number) => void,
  readonly Pieza[],
])[] = [
  ['Refracción', 0.06, 0.3, refraccion, [...sen('1'), { op: '=' }, ...sen('2')]],
  ['Prisma', 0.3, 0.44, prisma, [{ griega: 'δ' }, { op: '=' }, { n: '38,96' }, { t: '°' }]],
  ['Banco óptico', 0.44, 0.66, banco, [{ t: 'dos lentes, un sistema' }]],
  ['Difracción', 0.66, 0.8, difraccion, [{ griega: 'Δ' }, { v: 'y' }, { op: '=' }, { n: 12 }, { u: 'mm' }]],
  ['Espectros', 0.8, 1.01, espectro, [{ t: 'hidrógeno (NIST)' }]],
];

/** Five more things that light does, each while it is named in the fifth sentence. */
export function galeria(c: Lienzo, u: number, k: Reloj, lt: number): void {
  for (const [i, [titulo, de, hasta, pinta, pie]] of CARTAS.entries()) {
    // The fade is centred on the start of the turn, and the card rises 18 px as it comes in. It
    // stays visible after its turn and only loses the highlight.
    const a = seg(u, k.b(4, de - 0.04), k.b(4, de + 0.04));
    const [x, y] = [60 + 236 * i, 140 + 18 * (1 - a)];
    const activa = u >= k.b(4, de) && u < k.b(4, hasta);
    con(c, a, () => {
      vidrio(c, x, y, 214, 380, { stroke: activa ? C.cobre : C.linea, lw: activa ? 2.5 : 1.5 });
      txt(c, titulo, x + 107, y + 28, { size: 19, w: 600, color: activa ? C.cobre : C.ink, align: 'center' });
      const R: Caja = [x + 12, y + 54, 190, 230];
      // The painter's clock is in seconds from the start of its turn, held at zero while the card
      // is still fading in. Clipping matters because some drawings, such as the prism's rays,
      // reach beyond the box.
      recorte(c, R, () => pinta(c, R, Math.max(0, lt - k.b(4, de) * k.dur)));
      const tam = i === 2 || i === 4 ? 16 : 18;
      formula(c, pie, x + 107, y + 346, { tam, color: C.mut, align: 'center' });
    });
    if (activa) resalta(c, x, y, 214, 380, 0.9 * a, C.cobre, lt);
  }
}
