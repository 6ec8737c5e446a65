import { acota } from '../../kits/comun';
import type { Caja, Lienzo, Punto } from '../tipos';
import { C } from './paletas';
import { brilla, con, escala, pluma, type Trazado } from './pincel';
import { sombra } from './sombra';

/** A new path that holds a rounded rectangle. */
export function rr(c: Lienzo, x: number, y: number, w: number, h: number, r: number): void {
  c.beginPath();
  c.roundRect(x, y, Math.max(0, w), Math.max(0, h), acota(r, 0, Math.min(w, h) / 2));
}

export interface Relleno {
  a?: number;
  fill?: string;
  stroke?: string;
  /** Width of the outline. */
  lw?: number;
  dash?: readonly number[];
}

export interface OpcionesCaja extends Relleno {
  /** Radius of the corners. */
  r?: number;
  /** Two colours instead of `fill`, from top to bottom; with `gradH` from left to right. */
  grad?: readonly [string, string];
  gradH?: boolean;
  /** Blur of its shadow. */
  sombra?: number;
  sombraColor?: string;
}

export function box(c: Lienzo, x: number, y: number, w: number, h: number, o: OpcionesCaja = {}): void {
  if (!(w > 0 && h > 0)) return;
  con(c, o.a, () => {
    const r = acota(o.r ?? 12, 0, Math.min(w, h) / 2);
    let relleno: string | CanvasGradient | undefined = o.fill;
    if (o.grad) {
      relleno = o.gradH ? c.createLinearGradient(x, 0, x + w, 0) : c.createLinearGradient(0, y, 0, y + h);
      relleno.addColorStop(0, o.grad[0]);
      relleno.addColorStop(1, o.grad[1]);
    }
    if (relleno && o.sombra) {
      const tapada = !o.grad && /^#[\da-f]{6}$/i.test(o.fill!) && c.globalAlpha === 1;
      sombra(c, x, y, w, h, r, o.sombra, o.sombraColor ?? 'rgba(0,0,0,.35)', tapada);
    }
    rr(c, x, y, w, h, r);
    acaba(c, { ...o, fill: undefined }, relleno);
  });
}

/** Fills and outlines the path that was just begun. */
function acaba(c: Lienzo, o: Relleno, relleno: string | CanvasGradient | undefined = o.fill): void {
  if (relleno) {
    c.fillStyle = relleno;
    c.fill();
  }
  if (o.stroke) {
    pluma(c, { color: o.stroke, w: o.lw ?? 2, dash: o.dash }, 'butt');
    c.stroke();
  }
}

export function circulo(c: Lienzo, x: number, y: number, r: number, o: Relleno = {}): void {
  if (!(r > 0)) return;
  con(c, o.a, () => {
    c.beginPath();
    c.arc(x, y, r, 0, 2 * Math.PI);
    acaba(c, o);
  });
}

export interface OpcionesLinea extends Trazado {
  /** How much of it is drawn. */
  p?: number;
  cap?: CanvasLineCap;
}

export function linea(c: Lienzo, x1: number, y1: number, x2: number, y2: number, o: OpcionesLinea = {}): void {
  const p = acota(o.p ?? 1, 0, 1);
  if (!(p > 0)) return;
  con(c, o.a, () => {
    pluma(c, { ...o, color: o.color ?? C.ink, w: o.w ?? 2 }, o.cap);
    c.beginPath();
    c.moveTo(x1, y1);
    c.lineTo(x1 + (x2 - x1) * p, y1 + (y2 - y1) * p);
    c.stroke();
  });
}

export interface OpcionesFlecha extends Trazado {
  p?: number;
  /** Length of the head. */
  punta?: number;
}

const ABRE = 0.42;

/** An arrow's head with its tip at a point, in the direction of an angle. */
export function cabeza(c: Lienzo, x: number, y: number, angulo: number, punta: number, abre = ABRE): void {
  c.beginPath();
  c.moveTo(x, y);
  for (const lado of [-abre, abre]) {
    c.lineTo(x - punta * Math.cos(angulo + lado), y - punta * Math.sin(angulo + lado));
  }
  c.closePath();
  c.fill();
}

export function flecha(c: Lienzo, x1: number, y1: number, x2: number, y2: number, o: OpcionesFlecha = {}): void {
  const p = acota(o.p ?? 1, 0, 1);
  const largo = Math.hypot(x2 - x1, y2 - y1);
  if (!(largo >= 2 && p > 0)) return;
  con(c, o.a, () => {
    const color = o.color ?? C.ink;
    const punta = o.punta ?? 14;
    const angulo = Math.atan2(y2 - y1, x2 - x1);
    const [tx, ty] = [x1 + (x2 - x1) * p, y1 + (y2 - y1) * p];
    const asta = Math.max(0, largo * p - 0.6 * punta);
    pluma(c, { ...o, color, w: o.w ?? 3 });
    c.beginPath();
    c.moveTo(x1, y1);
    c.lineTo(x1 + asta * Math.cos(angulo), y1 + asta * Math.sin(angulo));
    c.stroke();
    c.fillStyle = color;
    cabeza(c, tx, ty, angulo, punta);
  });
}

export interface OpcionesTrazo extends Trazado {
  /** Colour of the area between the line and the height of its first point. */
  relleno?: string;
}

/** The first part of a line through points: a fraction of its length. */
function tramo(pts: readonly Punto[], p: number): Punto[] {
  if (p >= 1) return [...pts];
  const largos = pts.slice(1).map(([x, y], i) => Math.hypot(x - pts[i]![0], y - pts[i]![1]));
  let queda = largos.reduce((suma, l) => suma + l, 0) * p;
  const salen = [pts[0]!];
  for (const [i, largo] of largos.entries()) {
    const [[x0, y0], [x1, y1]] = [pts[i]!, pts[i + 1]!];
    if (queda < largo) {
      const t = queda / largo;
      return [...salen, [x0 + (x1 - x0) * t, y0 + (y1 - y0) * t]];
    }
    salen.push([x1, y1]);
    queda -= largo;
  }
  return salen;
}

export function trazo(c: Lienzo, pts: readonly Punto[], p = 1, o: OpcionesTrazo = {}): void {
  if (!(p > 0) || pts.length < 2) return;
  con(c, o.a, () => {
    const dibujados = tramo(pts, p);
    pluma(c, { ...o, color: o.color ?? C.acento, w: o.w ?? 4 });
    c.beginPath();
    for (const [x, y] of dibujados) c.lineTo(x, y);
    c.stroke();
    if (o.relleno) {
      c.shadowBlur = 0;
      const suelo = pts[0]![1];
      c.lineTo(dibujados.at(-1)![0], suelo);
      c.lineTo(pts[0]![0], suelo);
      c.fillStyle = o.relleno;
      c.fill();
    }
  });
}

/** A translucent panel on the film's dark ground. */
export function vidrio(c: Lienzo, x: number, y: number, w: number, h: number, o: OpcionesCaja = {}): void {
  box(c, x, y, w, h, { r: 14, fill: 'rgba(30, 42, 56, 0.62)', stroke: C.linea, lw: 1.5, ...o });
}

/** A frame around something, breathing slowly. */
export function resalta(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  h: number,
  a: number,
  color: string = C.cobre,
  lt = 0,
): void {
  const late = 0.5 + 0.5 * Math.sin(lt * 3);
  con(c, a, () => {
    box(c, x - 4 - late, y - 4 - late, w + 8 + 2 * late, h + 8 + 2 * late, { r: 8, stroke: color, lw: 2.5 });
    box(c, x - 7 - late, y - 7 - late, w + 14 + 2 * late, h + 14 + 2 * late, {
      r: 11,
      stroke: color,
      lw: 3,
      a: 0.28 * (0.4 + 0.6 * late),
    });
  });
}

/** Draws only inside a rectangle. */
export function recorte(c: Lienzo, [x, y, w, h]: Caja, pinta: () => void): void {
  c.save();
  try {
    c.beginPath();
    c.rect(x, y, w, h);
    c.clip();
    pinta();
  } finally {
    c.restore();
  }
}

const PUNTERO: readonly Punto[] = [
  [0, 0],
  [0, 28],
  [7, 21],
  [12, 32],
  [17, 30],
  [12, 19],
  [21, 19],
];

/** The mouse pointer with its tip at a point; while `click` runs from 0 to 1 a ring grows around it. */
export function cursor(c: Lienzo, x: number, y: number, click = -1, a = 1, o: { escala?: number } = {}): void {
  con(c, a, () => {
    if (click >= 0 && click <= 1) circulo(c, x, y, 8 + 30 * click, { stroke: C.cobre, lw: 3, a: 1 - click });
    c.translate(x, y);
    c.scale(o.escala ?? 1, o.escala ?? 1);
    c.beginPath();
    for (const [px, py] of PUNTERO) c.lineTo(px, py);
    c.closePath();
    c.fillStyle = '#ffffff';
    brilla(c, 'rgba(0,0,0,.4)', 8);
    c.shadowOffsetY = 3 * escala(c);
    c.fill();
    c.shadowColor = 'transparent';
    pluma(c, { color: '#0b1118', w: 2 });
    c.stroke();
  });
}
