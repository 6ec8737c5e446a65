import { C, lim, M, type Punto, Q } from './elementos';

export const rombo = (cx: number, cy: number, rx: number, ry: number): Punto[] => [
  [cx - rx, cy],
  [cx, cy - ry],
  [cx + rx, cy],
  [cx, cy + ry],
];

const enCirculo = (cx: number, cy: number, r: number, a: number): Punto => [cx + r * Math.cos(a), cy + r * Math.sin(a)];

/** Tips and notches in turn, the first tip at an angle in radians. */
export const estrella = (cx: number, cy: number, R: number, r: number, puntas: number, giro: number): Punto[] =>
  Array.from({ length: 2 * puntas }, (_, k) => enCirculo(cx, cy, k % 2 ? r : R, giro + (k * Math.PI) / puntas));

/** Flat at top and bottom. */
export const hexagono = (cx: number, cy: number, r: number): Punto[] =>
  Array.from({ length: 6 }, (_, k) => enCirculo(cx, cy, r, (k * Math.PI) / 3));

/** A span in equal steps close to the one asked for. */
export function reparte(a: number, b: number, paso: number): { k: number; paso: number } {
  const k = Math.max(1, Math.round((b - a) / paso) || 0);
  return { k, paso: (b - a) / k };
}

/** From `a` to `b` in equal steps; the last value is `b` itself. */
export function muestras(a: number, b: number, paso: number): number[] {
  const xs: number[] = [];
  for (let x = a; x < b; x += paso) xs.push(x);
  xs.push(b);
  return xs;
}

/** A smooth curve through points, of which the first is where the path stands. It never leaves the strip. */
export function suave(puntos: readonly Punto[], ya: number, yb: number): string {
  let d = '';
  for (let k = 1; k < puntos.length; k++) {
    const [p1, p2] = [puntos[k - 1]!, puntos[k]!];
    const p0 = puntos[k - 2] ?? p1;
    const p3 = puntos[k + 1] ?? p2;
    d += C(
      p1[0] + (p2[0] - p0[0]) / 6,
      lim(p1[1] + (p2[1] - p0[1]) / 6, ya, yb),
      p2[0] - (p3[0] - p1[0]) / 6,
      lim(p2[1] - (p3[1] - p1[1]) / 6, ya, yb),
      ...p2,
    );
  }
  return d;
}

/** Humps along a line, each half a period wide and exactly so high. */
export function jorobas(x0: number, x1: number, y0: number, a: number, per: number, fase: number): string {
  const cuantas = Math.max(1, Math.round(Math.abs(x1 - x0) / (per / 2)));
  const h = (x1 - x0) / cuantas;
  let d = '';
  for (let i = 0; i < cuantas; i++) {
    const x = x0 + i * h;
    const y = y0 + ((i + fase) % 2 === 0 ? 1 : -1) * ((4 * a) / 3);
    d += C(x + h / 3, y, x + (2 * h) / 3, y, x + h, y0);
  }
  return d;
}

/** The same number from 0 to 1 for the same place and purpose: a design comes out alike on every page. */
export function azar(i: number, s: number): number {
  const v = Math.sin(127.1 * i + 311.7 * s + 0.5) * 43758.5453;
  return v - Math.floor(v);
}

/** A leaf that grows from a point in a direction, as wide as a share of its length. */
export function hoja(x: number, y: number, largo: number, angulo: number, ancho: number): string {
  const [dx, dy] = [Math.cos(angulo), Math.sin(angulo)];
  const [mx, my] = [x + (dx * largo) / 2, y + (dy * largo) / 2];
  const lejos = ancho * largo;
  const [tx, ty] = [x + dx * largo, y + dy * largo];
  return `${M(x, y) + Q(mx - dy * lejos, my + dx * lejos, tx, ty) + Q(mx + dy * lejos, my - dx * lejos, x, y)}Z`;
}
