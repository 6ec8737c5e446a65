/*
 * Computes and paints the field and the potential of point charges. Physics is done in metres and
 * microcoulombs with y upward, and turned into pixels when painting. `planoCargas` traces field
 * lines from `campo`, while `potencial` colours the plane and joins points of equal V. Results
 * that are costly and don't change are kept in module variables: the dipole's lines and the
 * potential's picture with its contours.
 */
import { coma } from '../../../core/comun/texto';
import { vector } from '../../kit/ejes';
import { box, circulo, linea, trazo } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { C, type Paleta } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import { seg } from '../../kit/tiempo';
import type { MapaEjes, Pieza } from '../../kit/tipos';
import { plano } from '../../pintores/plano';
import type { Caja, Lienzo, Punto, Reloj } from '../../tipos';
import { DW, DX } from '../parte';
import { flechita } from './comun';

/** Microcoulombs, and metres. */
export type Carga = readonly [q: number, x: number, y: number];
/**
 * Coulomb's constant, in N·m²/C²; charges are in µC, hence the factor 1e-6 wherever it is used.
 */
const KE = 8.988e9;
const DIPOLO: readonly Carga[] = [
  [2, -1, 0],
  [-2, 1, 0],
];

/**
 * Adds q·d/r³ over the charges, in N/C. For the dipole at (0, 1) each charge gives about 6356
 * along x, while the y parts cancel, so the sum is about 12 711. The floor on r³ avoids dividing
 * zero by zero on top of a charge, where that charge then adds nothing.
 */
function campo(cargas: readonly Carga[], x: number, y: number): Punto {
  let [ex, ey] = [0, 0];
  for (const [q, cx, cy] of cargas) {
    const [dx, dy] = [x - cx, y - cy];
    const r3 = Math.max(1e-9, Math.hypot(dx, dy) ** 3);
    ex += (KE * q * 1e-6 * dx) / r3;
    ey += (KE * q * 1e-6 * dy) / r3;
  }
  return [ex, ey];
}

/** Field lines from each positive charge to a negative one or the edge. */
function lineas(cargas: readonly Carga[], [x0, x1, y0, y1]: readonly [number, number, number, number]): Punto[][] {
  const rumbo = (x: number, y: number): Punto => {
    const [ex, ey] = campo(cargas, x, y);
    // Where the field vanishes the length becomes 1, so the direction is (0, 0) rather than NaN
    // and the line stays put.
    const largo = Math.hypot(ex, ey) || 1;
    return [ex / largo, ey / largo];
  };
  const salen: Punto[][] = [];
  // Lines start at positive charges alone; a set without any gives an empty result. Each gets 16,
  // whatever its size.
  for (const [, cx, cy] of cargas.filter(([q]) => q > 0)) {
    for (let j = 0; j < 16; j++) {
      // The half step puts the first line at 11.25°, so none starts exactly along the axis that
      // joins the dipole.
      const ang = ((j + 0.5) / 16) * 2 * Math.PI;
      let [x, y] = [cx + 0.07 * Math.cos(ang), cy + 0.07 * Math.sin(ang)];
      const pts: Punto[] = [
        [cx, cy],
        [x, y],
      ];
      // Midpoint steps: the direction is read half a step ahead, then a full step of 0.025 m is
      // taken from the old place. That follows curves more closely than using the direction at the
      // start. The limit of 900 steps, 22.5 m of line, ends a trace that arrives nowhere.
      for (let paso = 0; paso < 900; paso++) {
        const [ux, uy] = rumbo(x, y);
        const [vx, vy] = rumbo(x + 0.0125 * ux, y + 0.0125 * uy);
        x += 0.025 * vx;
        y += 0.025 * vy;
        // The catching radius of 0.06 m is larger than a step, so a line heading into a negative
        // charge can't jump over it. The last point is then moved to the centre of the charge.
        const llega = cargas.find(([q, qx, qy]) => q < 0 && Math.hypot(x - qx, y - qy) < 0.06);
        pts.push(llega ? [llega[1], llega[2]] : [x, y]);
        // Tested after the point is stored, so a line that leaves the box keeps its first point
        // outside and reaches beyond the border.
        if (llega || x < x0 || x > x1 || y < y0 || y > y1) break;
      }
      salen.push(pts);
    }
  }
  return salen;
}

function carga(c: Lienzo, X: number, Y: number, q: number, P: Paleta, rot?: string): void {
  const color = q > 0 ? P.bad : P.accent;
  circulo(c, X, Y, 10, { fill: color, stroke: '#ffffff', lw: 1.6 });
  linea(c, X - 4.5, Y, X + 4.5, Y, { color: '#ffffff', w: 2 });
  if (q > 0) linea(c, X, Y - 4.5, X, Y + 4.5, { color: '#ffffff', w: 2 });
  if (rot) txt(c, rot, X + 14, Y - 14, { size: 11, w: 600, color });
}

const rotulo = (q: number, i: number): string =>
  `q${'₁₂₃₄₅₆₇₈₉'[i]} = ${q < 0 ? '−' : '+'}${coma(String(Math.abs(q)))} µC`;

/** The plane's height in metres for a rectangle: the axis stands a little below its middle. */
const dominio = ([, , w, h]: Caja) => {
  // Gives y the same scale as x, 7.8 m across the width, so angles and circles are true. A
  // rectangle of 780 by 500 covers 5 m in height, from −2.1 to 2.9.
  const yr = (7.8 * h) / w;
  return { x: [-3.9, 3.9], y: [-0.42 * yr, 0.58 * yr] } as const;
};

/**
 * The dipole's lines in metres, traced on first use and then reused, since tracing them for every
 * frame would repeat thousands of steps.
 */
let delDipolo: Punto[][] | undefined;

export interface OpcionesCargas {
  cargas?: readonly Carga[];
  aLineas?: number;
  pLineas?: number;
  /** The phase of the dots that run along the lines. */
  flujo?: number;
  /** How much is seen of the two fields at P, of their sum and of the parallelogram. */
  vec?: readonly [number, number, number, number];
  aP?: number;
}

const eSub = (i: string): readonly Pieza[] => [{ vec: 'E' }, { sub: [{ n: i }] }];

/**
 * Layers go from back to front: plane, lines with their arrowheads and dots, charges, P, and the
 * vectors at P. Without charges of its own it draws the dipole. It returns the axes' mapping for a
 * caller that wants to place more on the plane.
 */
export function planoCargas(c: Lienzo, r: Caja, P: Paleta, o: OpcionesCargas = {}): MapaEjes {
  const dom = dominio(r);
  const E = plano(c, r, dom, 1, 1);
  // Lines are traced 0.3 m past the visible plane, so that they don't stop short of its edge.
  const caja = [dom.x[0] - 0.3, dom.x[1] + 0.3, dom.y[0] - 0.3, dom.y[1] + 0.3] as const;
  const cargas = o.cargas ?? DIPOLO;
  let todas: Punto[][];
  if (o.cargas) todas = lineas(o.cargas, caja);
  else {
    delDipolo ??= lineas(DIPOLO, caja);
    todas = delDipolo;
  }
  const p = o.pLineas ?? 1;
  const gris = '#5A6B7D';
  for (const una of todas) {
    const pts = una.map(([x, y]): Punto => [E.X(x), E.Y(y)]);
    trazo(c, pts, p, { color: gris, w: 1.3, a: o.aLineas });
    // Arrowheads and running dots wait until the lines are fully drawn; otherwise they would float
    // ahead of the tips.
    if (p < 1) continue;
    // Very short lines get no arrowhead; the length check also makes sure that a next point exists
    // to aim at.
    if (pts.length > 20) {
      const i = Math.floor(pts.length / 2);
      const [[ax, ay], [bx, by]] = [pts[i]!, pts[i + 1]!];
      flechita(c, ax, ay, Math.atan2(by - ay, bx - ax), gris, o.aLineas, 5.5);
    }
    if (o.flujo === undefined) continue;
    // Pixels left until the next dot. A phase of 0.5 puts the first one at 23 px, and a phase of 1
    // looks like 0, so the motion has no jump.
    let falta = (o.flujo * 46) % 46;
    // Dropping the first point makes `i` the index of the previous one in `pts`, so each pass
    // handles one segment.
    for (const [i, [bx, by]] of pts.slice(1).entries()) {
      const [ax, ay] = pts[i]!;
      const d = Math.hypot(bx - ax, by - ay);
      while (falta <= d && d > 0) {
        circulo(c, ax + ((bx - ax) * falta) / d, ay + ((by - ay) * falta) / d, 2.4, { fill: P.copper, a: 0.9 });
        falta += 46;
      }
      // The remainder carries over to the next segment, which keeps the dots 46 px apart along the
      // whole curve, however short its pieces are.
      falta -= d;
    }
  }
  for (const [i, [q, x, y]] of cargas.entries()) carga(c, E.X(x), E.Y(y), q, P, rotulo(q, i));
  con(c, o.aP ?? 1, () => {
    circulo(c, E.X(0), E.Y(1), 4, { fill: P.ink });
    txt(c, 'P', E.X(0) - 12, E.Y(1) - 8, { size: 12, w: 700, color: P.ink, align: 'center' });
  });
  if (o.vec) {
    const [a1, a2, aR, aPar] = o.vec;
    const [px, py] = [E.X(0), E.Y(1)];
    // Both fields at P are equally strong and lie at 45°, so 66 px of length gives about 46.7 px
    // on each axis. Their vertical parts cancel and the sum is 2d, about 93 px, pointing right.
    // These directions are fixed for the dipole and P at (0, 1), not computed from `cargas`.
    const d = 66 * Math.SQRT1_2;
    const flecha = (x: number, y: number, nombre: readonly Pieza[], color: string, a: number, mas: object): void =>
      vector(c, px, py, px + x, py + y, nombre, { color, a, p: a, punta: 10, ...mas });
    flecha(d, -d, eSub('1'), P.bad, a1, { w: 2.6, tam: 15, lado: [4, -6] });
    flecha(d, d, eSub('2'), P.accent, a2, { w: 2.6, tam: 15, lado: [4, 16] });
    const lado = { w: 1.2, dash: [4, 4], a: aPar };
    // Each dashed side is parallel to the other arrow and takes that arrow's colour.
    linea(c, px + d, py - d, px + 2 * d, py, { ...lado, color: P.accent });
    linea(c, px + d, py + d, px + 2 * d, py, { ...lado, color: P.bad });
    flecha(2 * d, 0, [{ vec: 'E' }], P.ok, aR, { w: 3.2, tam: 17, lado: [8, 6] });
  }
  return E;
}

type Segmento = readonly [number, number, number, number];

/**
 * Potential prepared for one size of rectangle. Segments are stored in grid cells from the upper
 * left corner, with `nx` and `ny` to turn them back into pixels.
 */
interface Potencial {
  clave: string;
  cv: HTMLCanvasElement | undefined;
  seg: readonly (readonly [nivel: number, segmentos: readonly Segmento[]])[];
  nx: number;
  ny: number;
}

let pot: Potencial | undefined;
/**
 * Levels double because the potential of a charge goes as 1/r: near a charge, twice the level lies
 * at about half the distance. Even steps would crowd the lines there.
 */
const NIVELES = [0, 1000, -1000, 2000, -2000, 4000, -4000, 8000, -8000, 16000, -16000, 32000, -32000];

/**
 * Volts at a point. The distance never counts as less than 0.02 m, so one charge of 2 µC gives at
 * most 898 800 V instead of infinity.
 */
const V = (x: number, y: number): number =>
  DIPOLO.reduce((suma, [q, cx, cy]) => suma + (KE * q * 1e-6) / Math.max(0.02, Math.hypot(x - cx, y - cy)), 0);

/** The potential as colours, on half as many points as the picture has. */
function colores(
  [, , w, h]: Caja,
  [x0, x1]: readonly [number, number],
  [y0, y1]: readonly [number, number],
): HTMLCanvasElement | undefined {
  const cv = document.createElement('canvas');
  const [gx, gy] = [Math.round(w / 2), Math.round(h / 2)];
  Object.assign(cv, { width: gx, height: gy });
  const cx = cv.getContext('2d');
  // Without a 2D context there is no picture; the contours are still drawn by the caller.
  if (!cx) return undefined;
  const im = cx.createImageData(gx, gy);
  for (let j = 0; j < gy; j++) {
    for (let i = 0; i < gx; i++) {
      // Sampled at the centre of each pixel, with row 0 at the top, where y is greatest.
      const v = V(x0 + ((i + 0.5) / gx) * (x1 - x0), y1 - ((j + 0.5) / gy) * (y1 - y0));
      // The strength of the colour follows a logarithm, because V spans several orders of
      // magnitude. It is 0 at 0 V, about 0.12 at 800 V, and stays at 0.72 from 60 000 V on. Being
      // 0 at 0 V, it lets red and blue meet without a seam.
      const a = 0.72 * Math.min(1, Math.log10(1 + Math.abs(v) / 800) / Math.log10(1 + 60000 / 800));
      const color = v > 0 ? [184, 50, 42] : [31, 79, 181];
      const papel = [252, 252, 250];
      for (let k = 0; k < 3; k++) im.data[4 * (j * gx + i) + k] = papel[k]! + (color[k]! - papel[k]!) * a;
      im.data[4 * (j * gx + i) + 3] = 255;
    }
  }
  cx.putImageData(im, 0, 0);
  return cv;
}

/** Lines of equal potential, cell by cell of a grid. */
function equipotenciales(
  nx: number,
  ny: number,
  [x0, x1]: readonly [number, number],
  [y0, y1]: readonly [number, number],
): Potencial['seg'] {
  const nodos = Array.from({ length: ny + 1 }, (_, j) =>
    Array.from({ length: nx + 1 }, (__, i) => V(x0 + (i / nx) * (x1 - x0), y1 - (j / ny) * (y1 - y0))),
  );
  // Corners in order around the cell, so edge `e` joins corner `e` to the next one; the crossing
  // search depends on this.
  const ESQUINAS = [
    [0, 0],
    [1, 0],
    [1, 1],
    [0, 1],
  ] as const;
  return NIVELES.map((nivel) => {
    const segmentos: Segmento[] = [];
    for (let j = 0; j < ny; j++) {
      for (let i = 0; i < nx; i++) {
        const v = ESQUINAS.map(([a, b]) => nodos[j + b]![i + a]!);
        // Cells right next to a charge are skipped. Above 200 000 V the distance is under about
        // 0.1 m, far inside the highest level drawn.
        if (v.some((x) => Math.abs(x) > 2e5)) continue;
        const cruces: Punto[] = [];
        for (let e = 0; e < 4; e++) {
          const [a, b] = [v[e]! - nivel, v[(e + 1) % 4]! - nivel];
          // A corner exactly on the level counts as above it, so a line through grid points isn't
          // lost. Different signs also mean that `a - b` below can't be zero.
          if (a < 0 === b < 0) continue;
          // Linear interpolation along the edge: for level 1000 between corners at 700 and 1100, a
          // = −300 and b = 100, so the crossing lies at 0.75.
          const t = a / (a - b);
          const [p, q] = [ESQUINAS[e]!, ESQUINAS[(e + 1) % 4]!];
          cruces.push([i + p[0] + t * (q[0] - p[0]), j + p[1] + t * (q[1] - p[1])]);
        }
        // Going once around the cell, the sign changes an even number of times, so crossings pair
        // up: one segment for two, two segments for four.
        for (let k = 0; k + 1 < cruces.length; k += 2) segmentos.push([...cruces[k]!, ...cruces[k + 1]!]);
      }
    }
    return [nivel, segmentos];
  });
}

export function potencial(c: Lienzo, r: Caja, P: Paleta): void {
  const [x, y, w, h] = r;
  const dom = dominio(r);
  // The size is enough as a key, since the picture and the segments don't depend on where the card
  // stands. A new size replaces the old entry.
  const clave = `${w}x${h}`;
  if (pot?.clave !== clave) {
    const [nx, ny] = [260, Math.round((260 * h) / w)];
    pot = { clave, cv: colores(r, dom.x, dom.y), seg: equipotenciales(nx, ny, dom.x, dom.y), nx, ny };
  }
  const { cv, seg: niveles, nx, ny } = pot;
  if (cv) c.drawImage(cv, x, y, w, h);
  con(c, 1, () => {
    for (const [nivel, segmentos] of niveles) {
      c.strokeStyle = nivel > 0 ? '#8E2620' : nivel < 0 ? '#173C8C' : P.ink;
      c.lineWidth = nivel ? 1.1 : 1.8;
      // One path and one stroke serve all the segments of a level.
      c.beginPath();
      for (const [ax, ay, bx, by] of segmentos) {
        c.moveTo(x + (ax / nx) * w, y + (ay / ny) * h);
        c.lineTo(x + (bx / nx) * w, y + (by / ny) * h);
      }
      c.stroke();
    }
  });
  const X = (v: number): number => x + ((v + 3.9) / 7.8) * w;
  // Repeats the mapping in `dominio`, including 0.58 and 7.8. Change one without the other and the
  // charges no longer sit on their colours.
  const Y = (v: number): number => y + 0.58 * h - (v / 7.8) * w;
  linea(c, x, Y(0), x + w, Y(0), { color: P.optEje, w: 1, a: 0.6 });
  for (const [i, [q, cx, cy]] of DIPOLO.entries()) carga(c, X(cx), Y(cy), q, P, rotulo(q, i));
  box(c, X(0) + 4, y + 5, 40, 18, { r: 3, fill: P.surface, a: 0.85 });
  txt(c, 'V = 0', X(0) + 8, y + 14.5, { size: 11, w: 600, color: P.ink });
}

/**
 * The last number is the point within beat 0 at which the row starts to appear.
 */
const PASOS = [
  ['fa-solid fa-keyboard', 'se escriben: q (µC), x, y — una por renglón', 0.15],
  ['fa-solid fa-hand-pointer', 'o se arrastran, con el ratón o con el dedo', 0.42],
  ['fa-solid fa-arrows-rotate', 'y el campo se recalcula al instante', 0.62],
] as const;

/** How charges get onto the plane, beside the card. */
export function ficha33(c: Lienzo, a: number, u: number, k: Reloj): void {
  // The outer opacity governs the whole panel, while each row fades in on its own over 0.08 of the
  // beat.
  con(c, a, () => {
    txt(c, 'hasta doce cargas', DX, 166, { size: 17, w: 600, color: C.mut });
    txt(c, '12', DX, 238, { size: 72, w: 700, color: C.cobre });
    txt(c, 'cargas puntuales en el plano', DX + 100, 226, { size: 19, w: 500 });
    for (const [i, [ic, s, f]] of PASOS.entries()) {
      const y = 316 + 58 * i;
      con(c, seg(u, k.b(0, f), k.b(0, f + 0.08)), () => {
        box(c, DX, y - 18, 36, 36, { r: 9, fill: C.acento, a: 0.2 });
        icono(c, ic, DX + 18, y, 18, C.acento);
        txt(c, s, DX + 50, y, { size: 18, w: 500, max: DW - 54 });
      });
    }
  });
}
