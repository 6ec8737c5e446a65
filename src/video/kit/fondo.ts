import type { Caja, Lienzo } from '../tipos';
import { ALTO, ANCHO } from './escenario';
import { recorte } from './formas';
import { A, C, type Paleta } from './paletas';

/** Upright and level lines, counted from the top left corner: those that `toca` wants, in one stroke. */
export function rejilla(
  c: Lienzo,
  [x, y, w, h]: Caja,
  paso: number,
  color: string,
  toca: (i: number) => boolean,
  grosor = 1,
): void {
  c.beginPath();
  for (let i = 0; i * paso <= Math.max(w, h); i++) {
    if (!toca(i)) continue;
    const d = i * paso;
    if (d <= w) {
      c.moveTo(x + d, y);
      c.lineTo(x + d, y + h);
    }
    if (d <= h) {
      c.moveTo(x, y + d);
      c.lineTo(x + w, y + d);
    }
  }
  c.strokeStyle = color;
  c.lineWidth = grosor;
  c.stroke();
}

/** A grid of which every fifth line is a stronger one. */
function rayas(c: Lienzo, r: Caja, paso: number, menor: string, mayor: string): void {
  c.setLineDash([]);
  rejilla(c, r, paso, menor, (i) => i % 5 !== 0);
  rejilla(c, r, paso, mayor, (i) => i % 5 === 0);
}

/** The paper's grid inside a rectangle. */
export const cuadricula = (c: Lienzo, r: Caja, P: Paleta = A, paso = 13): void =>
  recorte(c, r, () => rayas(c, r, paso, P.grid, P.gridMajor));

function orbe(c: Lienzo, x: number, y: number, r: number, color: string): void {
  const luz = c.createRadialGradient(x, y, 0, x, y, r);
  luz.addColorStop(0, color);
  luz.addColorStop(1, 'rgba(0,0,0,0)');
  c.fillStyle = luz;
  c.fillRect(x - r, y - r, 2 * r, 2 * r);
}

/** The film's ground: two lights that drift slowly behind a faint grid. */
export function fondo(c: Lienzo, t: number): void {
  c.save();
  const cielo = c.createLinearGradient(0, 0, 0, ALTO);
  cielo.addColorStop(0, C.bg2);
  cielo.addColorStop(1, C.bg);
  c.fillStyle = cielo;
  c.fillRect(0, 0, ANCHO, ALTO);
  orbe(c, 1040 + 60 * Math.sin(0.21 * t), 90 + 40 * Math.cos(0.17 * t), 430, 'rgba(31,79,181,.30)');
  orbe(c, 170 + 50 * Math.cos(0.19 * t), 650 + 30 * Math.sin(0.23 * t), 380, 'rgba(180,97,29,.20)');
  rayas(c, [0, 0, ANCHO, ALTO], 24, C.rejilla, C.rejillaMayor);
  c.restore();
}
