import { box } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { con } from '../../kit/pincel';
import type { Lienzo } from '../../tipos';

const ORO = '#D9A21B';

/** The crest of a school that there is none of: a logo to show what a header holds. It stands around a point. */
export function escudo(c: Lienzo, x: number, y: number, s: number, a = 1): void {
  const medio = 0.41 * s;
  con(c, a, () => {
    c.beginPath();
    c.moveTo(x - medio, y - s / 2);
    c.lineTo(x + medio, y - s / 2);
    c.lineTo(x + medio, y);
    c.quadraticCurveTo(x + medio, y + 0.36 * s, x, y + s / 2);
    c.quadraticCurveTo(x - medio, y + 0.36 * s, x - medio, y);
    c.closePath();
    c.fillStyle = '#1F4FB5';
    c.fill();
    c.lineWidth = Math.max(1, 0.07 * s);
    c.lineJoin = 'round';
    c.strokeStyle = ORO;
    c.stroke();
    box(c, x - medio + 0.04 * s, y - 0.22 * s, 2 * medio - 0.08 * s, 0.05 * s, { r: 0, fill: ORO });
    icono(c, 'fa-solid fa-book-open', x, y + 0.08 * s, 0.34 * s, '#ffffff');
    icono(c, 'fa-solid fa-star', x, y - 0.34 * s, 0.16 * s, ORO);
  });
}
