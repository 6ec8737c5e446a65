import { coma } from '../../../core/comun/texto';
import { ESCENARIO } from '../../kit/escenario';
import { trazo } from '../../kit/formas';
import { formula } from '../../kit/formula';
import { A, C } from '../../kit/paletas';
import { con, pluma } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import type { Pieza } from '../../kit/tipos';
import { lab, type OpcionesLab } from '../../pintores/lab';
import type { Caja, Lienzo, Punto } from '../../tipos';
import type { Cuando, Momento } from '../../toma';

/** An open arrowhead at a point. */
export function flechita(c: Lienzo, x: number, y: number, ang: number, color: string, a = 1, s = 6): void {
  con(c, a, () => {
    pluma(c, { color, w: 1.8 });
    c.beginPath();
    c.moveTo(x - s * Math.cos(ang - 0.55), y - s * Math.sin(ang - 0.55));
    c.lineTo(x, y);
    c.lineTo(x - s * Math.cos(ang + 0.55), y - s * Math.sin(ang + 0.55));
    c.stroke();
  });
}

/** A ray of light along points; an arrowhead stands on each long stretch that it has passed. */
export function rayo(c: Lienzo, pts: readonly Punto[], color: string, p = 1, o: { w?: number; a?: number } = {}): void {
  if (!(p > 0)) return;
  trazo(c, pts, p, { color, w: o.w ?? 2.2, a: o.a });
  const largos = pts.slice(1).map(([x, y], i) => Math.hypot(x - pts[i]![0], y - pts[i]![1]));
  const hecho = largos.reduce((suma, d) => suma + d, 0) * Math.min(1, p);
  let antes = 0;
  for (const [i, d] of largos.entries()) {
    if (d > 36 && antes + d / 2 <= hecho) {
      const [[x0, y0], [x1, y1]] = [pts[i]!, pts[i + 1]!];
      const ang = Math.atan2(y1 - y0, x1 - x0);
      flechita(c, (x0 + x1) / 2 + 3 * Math.cos(ang), (y0 + y1) / 2 + 3 * Math.sin(ang), ang, color, o.a);
    }
    antes += d;
  }
}

/** A number with so many decimals and its comma. */
export const num = (x: number, d: number): string => coma(x.toFixed(d).replace('-', '−'));

export interface Mapa {
  X(x: number): number;
  Y(y: number): number;
  s: number;
}

/** A domain fitted into a rectangle at one scale, in its middle. */
export function mapa([x, y, w, h]: Caja, x0: number, x1: number, y0: number, y1: number): Mapa {
  const s = Math.min(w / (x1 - x0), h / (y1 - y0));
  const [ox, oy] = [x + (w - s * (x1 - x0)) / 2, y + (h - s * (y1 - y0)) / 2];
  return { s, X: (v) => ox + s * (v - x0), Y: (v) => oy + s * (y1 - v) };
}

/** A formula in the quiet colour of the film. */
export const fx = (
  c: Lienzo,
  piezas: readonly Pieza[],
  x: number,
  y: number,
  o: { color?: string; align?: 'left' | 'center' | 'right'; tam?: number } = {},
): void => void formula(c, piezas, x, y, { tam: o.tam ?? 17, color: o.color ?? C.mut, align: o.align });

/** The part's card, with a drawing and without the buttons of a plane. */
export function tarjeta(c: Lienzo, o: OpcionesLab): ReturnType<typeof lab> {
  return lab(c, ...ESCENARIO.laboratorio, { deco: false, ...o });
}

/** What a sentence is about, in two lines beside the card. */
export function tema(
  c: Lienzo,
  m: Momento,
  beat: number,
  ultimo: number,
  s: string,
  dice: string,
  cuando: number | string = 0.2,
  hasta?: Cuando,
): void {
  con(c, m.ve([beat, cuando], hasta ?? (beat < ultimo ? [beat + 1] : undefined)), () => {
    txt(c, s, 963, 310, { size: 32, w: 600, align: 'center', color: C.acentoHi, max: 490 });
    txt(c, dice, 963, 362, { size: 22, w: 500, color: C.mut, align: 'center', max: 490 });
  });
}

/** A note in the lower right corner of a drawing. */
export const nota = (c: Lienzo, [x, y, w, h]: Caja, s: string, font: string): void =>
  txt(c, s, x + w - 12, y + h - 12, { size: 10.5, w: 400, font, color: A.ink2, align: 'right' });
