/*
 * Draws the symbols of mechanics, optics and circuit diagrams on a canvas, keeping nothing between
 * calls. Parts that join two points go through entre, which turns the canvas so that the part is
 * drawn along a flat axis from 0 to L, and then writes the label unturned. Symbols that stand at
 * one point are placed by that point and a size instead. Options left out fall back to a default
 * colour, width or shape, and the opacity a is handed to con, which wraps the drawing.
 */
import type { Lienzo, Punto } from '../tipos';
import { F } from './escenario';
import { circulo, linea, rr, trazo } from './formas';
import { C, type Paleta } from './paletas';
import { con, pluma } from './pincel';
import { txt } from './texto';

interface Rotulado {
  a?: number;
  color?: string;
  w?: number;
  rotulo?: string;
  /**
   * Offset of the label from the middle of the segment, in the caller's directions and not along
   * the turned axis. It replaces the default of the part as a whole, both x and y.
   */
  lado?: Punto;
  tam?: number;
}

/**
 * A missing or empty label draws nothing, so callers hand over o.rotulo unchecked. An undefined
 * tam takes the default of 18.
 */
const letrero = (c: Lienzo, s: string | undefined, x: number, y: number, color: string, tam = 18): void => {
  if (s) txt(c, s, x, y, { size: tam, w: 400, style: 'italic', font: F.math, color, align: 'center' });
};

/** Draws along a segment: its length is handed over, and the axis lies on it. */
function entre(
  c: Lienzo,
  [x1, y1, x2, y2]: readonly [number, number, number, number],
  o: Rotulado,
  lado: Punto,
  pinta: (L: number, color: string, w: number) => void,
): void {
  con(c, o.a, () => {
    const color = o.color ?? C.ink;
    // The turn must end before the label is written; otherwise the words would lie along the
    // segment and their offset would turn with it.
    c.save();
    c.translate(x1, y1);
    // From (0,0) to (30,40) the axis turns by about 53 degrees and L is 50; the label then goes to
    // (15,20) plus its offset. Two equal points give an angle of 0 and an L of 0.
    c.rotate(Math.atan2(y2 - y1, x2 - x1));
    pinta(Math.hypot(x2 - x1, y2 - y1), color, o.w ?? 2.5);
    c.restore();
    const [dx, dy] = o.lado ?? lado;
    letrero(c, o.rotulo, (x1 + x2) / 2 + dx, (y1 + y2) / 2 + dy, color, o.tam);
  });
}

/** Corners of a zigzag on both sides of the axis. */
const dientes = (n: number, de: number, paso: number, alto: number): Punto[] =>
  Array.from({ length: n }, (_, i) => [de + paso * (i + 0.5), i % 2 ? alto : -alto]);

/**
 * The number of corners and their height do not depend on the length, so pulling the ends apart
 * widens the steps, as in a real spring. With espiras at 0 there are no corners and a straight
 * line is left.
 */
export function resorte(
  c: Lienzo,
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  espiras = 10,
  o: { color?: string; w?: number; amp?: number; a?: number } = {},
): void {
  entre(c, [x1, y1, x2, y2], { ...o, color: o.color ?? C.mut, w: o.w ?? 2.4 }, [0, 0], (L, color, w) => {
    // Straight ends of 14, or 12 % of a short spring. For L = 200 and 10 turns, 172 are left for
    // 20 corners, a step of 8.6: the first corner lies at 18.3 and the last at 181.7.
    const ext = Math.min(14, 0.12 * L);
    const n = 2 * espiras;
    const muelle = dientes(n, ext, (L - 2 * ext) / n, o.amp ?? 10);
    trazo(c, [[0, 0], [ext, 0], ...muelle, [L - ext, 0], [L, 0]], 1, { color, w });
  });
}

export interface OpcionesBloque {
  /** Radians against the clock, about the middle of its base. */
  ang?: number;
  fill?: string;
  stroke?: string;
  rotulo?: string;
  tam?: number;
  colorTxt?: string;
  a?: number;
}

/** A block that stands on a point. */
export function bloque(c: Lienzo, x: number, y: number, w: number, h: number, o: OpcionesBloque = {}): void {
  con(c, o.a, () => {
    c.translate(x, y);
    // Positive canvas angles turn clockwise because y points down, hence the minus. The origin is
    // already at the middle of the base, so the block tilts about the point it stands on.
    c.rotate(-(o.ang ?? 0));
    rr(c, -w / 2, -h, w, h, 3);
    c.fillStyle = o.fill ?? 'rgba(196,150,96,.85)';
    c.fill();
    pluma(c, { color: o.stroke ?? '#8B5A2B', w: 2 });
    c.stroke();
    // Written inside the turned frame, so this label tilts with the block, unlike those of entre.
    letrero(c, o.rotulo, 0, -h / 2, o.colorTxt ?? '#2A1A0A', o.tam);
  });
}

export function polea(
  c: Lienzo,
  x: number,
  y: number,
  r: number,
  o: { fill?: string; color?: string; giro?: number; a?: number } = {},
): void {
  con(c, o.a, () => {
    const color = o.color ?? C.mut;
    circulo(c, x, y, r, { fill: o.fill ?? 'rgba(148,163,184,.25)', stroke: color, lw: 2.5 });
    circulo(c, x, y, 0.18 * r, { fill: color });
    // Compared with undefined because 0 is a valid angle, a spoke to the right. Angles grow
    // clockwise here: a quarter turn points down.
    if (o.giro !== undefined) {
      linea(c, x, y, x + 0.85 * r * Math.cos(o.giro), y + 0.85 * r * Math.sin(o.giro), { color, w: 2 });
    }
  });
}

export function lente(
  c: Lienzo,
  x: number,
  y: number,
  h: number,
  o: { tipo?: string; color?: string; a?: number } = {},
): void {
  con(c, o.a, () => {
    const color = o.color ?? C.superficie;
    // A missing tipo counts as converging; a value other than 'conv' draws the diverging lens,
    // which has no tinted body.
    const converge = (o.tipo ?? 'conv') === 'conv';
    if (converge) {
      c.beginPath();
      c.ellipse(x, y, 10, h / 2, 0, 0, 2 * Math.PI);
      c.fillStyle = 'rgba(86,200,250,.14)';
      c.fill();
    }
    linea(c, x, y - h / 2, x, y + h / 2, { color, w: 3 });
    for (const lado of [-1, 1]) {
      const punta = y + (lado * h) / 2;
      // Decides which way the arrowheads point. With y = 0 and h = 100 the upper tip is at -50: a
      // converging lens has its wings at -41, so the arrow points outwards, and a diverging one at
      // -59, so it points inwards.
      const hacia = converge ? -lado * 9 : lado * 9;
      trazo(
        c,
        [
          [x - 9, punta + hacia],
          [x, punta],
          [x + 9, punta + hacia],
        ],
        1,
        { color, w: 3 },
      );
    }
  });
}

export function espejo(
  c: Lienzo,
  x: number,
  y: number,
  h: number,
  o: { tipo?: string; R?: number; color?: string; a?: number } = {},
): void {
  con(c, o.a, () => {
    const tipo = o.tipo ?? 'plano';
    // Hatching marks the back of the mirror, to the right of x; the reflecting side faces left.
    for (let k = -h / 2 + 6; k < h / 2; k += 10) {
      linea(c, x + 3, y + k, x + 10, y + k - 7, { color: 'rgba(148,163,184,.6)', w: 1.4 });
    }
    pluma(c, { color: o.color ?? C.superficie, w: 3.5 });
    c.beginPath();
    if (tipo === 'plano') {
      c.moveTo(x, y - h / 2);
      c.lineTo(x, y + h / 2);
    } else {
      const R = o.R ?? 1.6 * h;
      // Half the angle of an arc whose chord is h. With the default R of 1.6 h the sine is 0.3125,
      // about 18 degrees. The cap at 0.99 keeps asin from giving NaN when R is less than half of
      // h; the arc is then shorter than h.
      const medio = Math.asin(Math.min(0.99, h / (2 * R)));
      // The centre lies R to the left for a concave mirror and R to the right otherwise, so in
      // both cases the arc crosses the axis exactly at x. A tipo that is neither 'plano' nor
      // 'concavo' ends up convex.
      if (tipo === 'concavo') c.arc(x - R, y, R, -medio, medio);
      else c.arc(x + R, y, R, Math.PI - medio, Math.PI + medio);
    }
    c.stroke();
  });
}

/** A cell in a horizontal wire. */
export function pila(c: Lienzo, x: number, y: number, o: Rotulado = {}): void {
  con(c, o.a, () => {
    const color = o.color ?? C.ink;
    linea(c, x - 5, y - 18, x - 5, y + 18, { color, w: 2.5 });
    // The butt cap keeps the thick plate at exactly 20 high. No wire is drawn here: the leads have
    // to reach x - 5 and x + 5.
    linea(c, x + 5, y - 10, x + 5, y + 10, { color, w: 5, cap: 'butt' });
    letrero(c, o.rotulo, x, y - 30, color, o.tam);
  });
}

export function resistencia(c: Lienzo, x1: number, y1: number, x2: number, y2: number, o: Rotulado = {}): void {
  entre(c, [x1, y1, x2, y2], o, [0, -22], (L, color, w) => {
    // The zigzag takes 56, or 60 % of a short segment, and sits in the middle. For L = 100 it runs
    // from 22 to 78 with six corners about 9.3 apart.
    const z = Math.min(56, 0.6 * L);
    const e = (L - z) / 2;
    trazo(c, [[0, 0], [e, 0], ...dientes(6, e, z / 6, 8), [e + z, 0], [L, 0]], 1, { color, w });
  });
}

export function condensador(c: Lienzo, x1: number, y1: number, x2: number, y2: number, o: Rotulado = {}): void {
  entre(c, [x1, y1, x2, y2], o, [0, -26], (L, color, w) => {
    // The gap between the plates stays 10 whatever the length: for L = 100 the wires end at 45 and
    // 55. The segment has to be longer than 10 to leave wire on both sides.
    const e = L / 2 - 5;
    linea(c, 0, 0, e, 0, { color, w });
    linea(c, L - e, 0, L, 0, { color, w });
    for (const x of [e, L - e]) linea(c, x, -14, x, 14, { color, w: 3 });
  });
}

/** Four half turns in the middle of an axis, and the wire on both sides. */
export function espiras(c: Lienzo, L: number, largo: number): void {
  const e = (L - largo) / 2;
  c.beginPath();
  c.moveTo(0, 0);
  c.lineTo(e, 0);
  // Going from π to 0 clockwise passes over the top, so the humps rise above the axis. With L =
  // 100 and largo = 60 the radius is 7.5 and the first centre 27.5: that arc runs from 20 to 35,
  // where the next one starts.
  for (let i = 0; i < 4; i++) c.arc(e + (largo / 4) * (i + 0.5), 0, largo / 8, Math.PI, 0);
  c.lineTo(L, 0);
  c.stroke();
}

export function bobina(c: Lienzo, x1: number, y1: number, x2: number, y2: number, o: Rotulado = {}): void {
  entre(c, [x1, y1, x2, y2], o, [0, -22], (L, color, w) => {
    // The pen is set first because espiras strokes with whatever style the canvas has at that
    // moment.
    pluma(c, { color, w });
    espiras(c, L, Math.min(60, 0.6 * L));
  });
}

/** A wire through points. */
export function cable(c: Lienzo, pts: readonly Punto[], P: Paleta): void {
  trazo(c, pts, 1, { color: P.ink2, w: 2 });
}
