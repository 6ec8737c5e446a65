/*
 * Sets up a mapping from plane units to pixels and draws on it the grid, axes and numbers; vectors
 * are then placed through that same mapping. The horizontal range and the frame's width fix the
 * scale, and the vertical range follows from the height, so angles are not distorted. Arcs take
 * their centre and radius directly in pixels, so callers must map the centre first.
 */
import { cabeza, linea } from '../../kit/formas';
import { formula } from '../../kit/formula';
import { A } from '../../kit/paletas';
import { con, pluma } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import type { Pieza } from '../../kit/tipos';
import type { Caja, Lienzo, Punto } from '../../tipos';
import { COL, coma, GR } from './comun';

/** From the plane's units to the frame. */
export interface Mapa {
  X(x: number): number;
  Y(y: number): number;
  /** Pixels for each unit. */
  k: number;
  r: Caja;
  /**
   * The lowest and highest values visible in the frame, derived from its height and the scale
   * rather than chosen by the caller.
   */
  y0: number;
  y1: number;
}

export interface OpcionesPlano {
  x0: number;
  x1: number;
  /** The height in the middle of the plane. */
  yc: number;
  paso?: number;
  /** Every so many steps stands a number. */
  cada?: number;
  menor?: number;
  ejes?: boolean;
  rejilla?: boolean;
  posO?: 'arriba' | false;
  /** What the axes are called. */
  rotX?: readonly Pieza[];
  rotY?: readonly Pieza[];
}

const EJE = '#1f2937';

/**
 * Multiples of the step within a range, both ends included. The small tolerance keeps an end that
 * rounding would lose: 0.3 / 0.1 falls just under 3. Each value is multiplied afresh, so errors do
 * not add up along the range.
 */
const multiplos = (de: number, a: number, paso: number): number[] => {
  const primero = Math.ceil(de / paso - 1e-9);
  return Array.from({ length: Math.max(0, Math.floor(a / paso + 1e-9) - primero + 1) }, (_, i) => (primero + i) * paso);
};

function rejilla(c: Lienzo, E: Mapa, o: OpcionesPlano, paso: number): void {
  const [x, y, w, h] = E.r;
  const menor = o.menor ?? paso / 2;
  // The faint lines go first, so the strong ones cross over them unbroken.
  for (const fuerte of [false, true]) {
    // The comparison with the tolerance is made before the equality, so this keeps multiples of
    // the main step on the strong pass and the others on the faint one. With steps of 1 and 0.5,
    // the line at 1.5 is faint.
    const toca = (v: number): boolean => Math.abs(v / paso - Math.round(v / paso)) < 1e-6 === fuerte;
    c.beginPath();
    for (const v of multiplos(o.x0, o.x1, menor).filter(toca)) {
      // The half pixel makes a line one pixel wide fill a single column instead of blurring over
      // two.
      c.moveTo(Math.round(E.X(v)) + 0.5, y);
      c.lineTo(Math.round(E.X(v)) + 0.5, y + h);
    }
    for (const v of multiplos(E.y0, E.y1, menor).filter(toca)) {
      c.moveTo(x, E.Y(v));
      c.lineTo(x + w, E.Y(v));
    }
    c.strokeStyle = fuerte ? A.gridMajor : A.grid;
    c.lineWidth = 1;
    c.stroke();
  }
}

function numeros(c: Lienzo, E: Mapa, o: OpcionesPlano, paso: number): void {
  const [x, y, w, h] = E.r;
  const [ox, oy] = [E.X(0), E.Y(0)];
  const cada = o.cada ?? 2;
  const raya = { color: EJE, w: 1, cap: 'butt' } as const;
  const letra = { size: 9, w: 400, color: A.ink3 };
  // With a step of 5 and a number every 4 steps, 20 and -20 are written but 15 is not.
  const lleva = (v: number): boolean => Math.round(v / paso) % cada === 0;
  // Stopping half a step before the end keeps ticks away from the arrowhead of the axis.
  for (const v of multiplos(o.x0, o.x1 - paso / 2, paso)) {
    const px = E.X(v);
    if (Math.abs(v) < 1e-9) continue;
    linea(c, px, oy - 3, px, oy + 3, raya);
    if (lleva(v) && px > x + 14 && px < x + w - 14) txt(c, coma(v), px, oy + 11, { ...letra, align: 'center' });
  }
  for (const v of multiplos(E.y0, E.y1 - paso / 2, paso)) {
    const py = E.Y(v);
    if (Math.abs(v) < 1e-9) continue;
    linea(c, ox - 3, py, ox + 3, py, raya);
    if (lleva(v) && py > y + 10 && py < y + h - 10) txt(c, coma(v), ox - 6, py, { ...letra, align: 'right' });
  }
  if (o.posO !== false) {
    const dy = o.posO === 'arriba' ? -6 : 13;
    formula(c, [{ v: 'O' }], ox - 6, oy + dy, { tam: 9.5, color: A.ink2, align: 'right' });
  }
  formula(c, o.rotX ?? [{ v: 'x' }], x + w - 8, oy - 8, { tam: 12, color: EJE, align: 'right' });
  formula(c, o.rotY ?? [{ v: 'y' }], ox + 8, y + 16, { tam: 12, color: EJE });
}

/** The region's plane, with the same scale on both axes. */
export function planoVec(c: Lienzo, r: Caja, o: OpcionesPlano): Mapa {
  const [x, y, w, h] = r;
  const paso = o.paso ?? 1;
  const k = w / (o.x1 - o.x0);
  // For a width of 420 over 210 units the scale is 2; a height of 240 then shows 120 units, 60 on
  // each side of yc.
  const y0 = o.yc - h / (2 * k);
  const E: Mapa = { X: (v) => x + (v - o.x0) * k, Y: (v) => y + h - (v - y0) * k, k, r, y0, y1: o.yc + h / (2 * k) };
  if (o.rejilla !== false) rejilla(c, E, o, paso);
  if (o.ejes === false) return E;
  const eje = { color: EJE, w: 1.4, cap: 'butt' } as const;
  linea(c, x, E.Y(0), x + w - 4, E.Y(0), eje);
  linea(c, E.X(0), y + h, E.X(0), y + 4, eje);
  // The heads are given no colour of their own, so the fill must be set before they are drawn.
  c.fillStyle = EJE;
  cabeza(c, x + w - 2, E.Y(0), 0, 10, 0.46);
  cabeza(c, E.X(0), y + 2, -Math.PI / 2, 10, 0.46);
  numeros(c, E, o, paso);
  return E;
}

/** A vector of the plane, from one of its points to another. */
export function vec(
  c: Lienzo,
  E: Mapa,
  cola: Punto,
  punta: Punto,
  color: string,
  o: { p?: number; dash?: readonly number[]; a?: number; punta?: number; w?: number; antes?: number } = {},
): void {
  const p = Math.min(1, o.p ?? 1);
  // Written as a negation so that NaN also ends here.
  if (!(p > 0)) return;
  const [x0, y0] = [E.X(cola[0]), E.Y(cola[1])];
  const [dx, dy] = [E.X(punta[0]) - x0, E.Y(punta[1]) - y0];
  const entero = Math.hypot(dx, dy);
  // The gap is in pixels: a vector 100 long at half progress with a gap of 6 measures 44. Under 2
  // nothing is drawn, which also avoids dividing by a zero length.
  const largo = entero * p - (o.antes ?? 0);
  if (!(largo > 2)) return;
  const [ux, uy] = [dx / entero, dy / entero];
  const pico = Math.min(o.punta ?? 12, largo);
  con(c, o.a, () => {
    pluma(c, { color, w: o.w ?? 2.4, dash: o.dash }, 'butt');
    c.beginPath();
    c.moveTo(x0, y0);
    // The shaft ends inside the head, because its square end would otherwise show at the point.
    c.lineTo(x0 + ux * (largo - 0.7 * pico), y0 + uy * (largo - 0.7 * pico));
    c.stroke();
    c.fillStyle = color;
    cabeza(c, x0 + ux * largo, y0 + uy * largo, Math.atan2(uy, ux), pico, 0.36);
  });
}

/** The arc of an angle, counter-clockwise from one direction to the other, both in degrees. */
export function arco(
  c: Lienzo,
  [x, y]: Punto,
  de: number,
  a: number,
  r: number,
  rotulo = '',
  color: string = COL.arco,
  o: { a?: number; sep?: number; tam?: number } = {},
): void {
  con(c, o.a, () => {
    pluma(c, { color, w: 1.8 }, 'butt');
    c.beginPath();
    // Canvas angles grow clockwise, so both are negated and the arc is run counter-clockwise.
    c.arc(x, y, r, -de * GR, -a * GR, true);
    c.stroke();
    // The plain average puts the label inside the arc only if the end is not below the start: from
    // 350 to 10 it would fall at 180, so such an arc must be given as 350 to 370.
    const medio = ((de + a) / 2) * GR;
    const d = r + (o.sep ?? 14);
    txt(c, rotulo, x + d * Math.cos(medio), y - d * Math.sin(medio), {
      size: o.tam ?? 11,
      w: 600,
      color,
      align: 'center',
    });
  });
}
