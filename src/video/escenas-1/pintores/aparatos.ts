import { cuadricula } from '../../kit/fondo';
import { box, linea, recorte, trazo } from '../../kit/formas';
import { A } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import type { Caja, Lienzo, Punto } from '../../tipos';

/** The program's sign. */
export function logo(c: Lienzo, x: number, y: number, s: number, a = 1): void {
  con(c, a, () => {
    const sombra = Math.min(30, 0.2 * s);
    box(c, x - s / 2, y - s / 2, s, s, { r: 0.2 * s, fill: A.accent, sombra, sombraColor: 'rgba(0,0,0,.45)' });
    const letra = { size: 0.72 * s, w: 700, font: 'Georgia, serif', color: '#ffffff' };
    txt(c, 'Σ', x, y + 0.04 * s, { ...letra, align: 'center' });
  });
}

/** The program in miniature: bar, paper with formulas and a curve, side panel. */
function pantalla(c: Lienzo, x: number, y: number, w: number, h: number, a = 1): void {
  con(c, a, () =>
    recorte(c, [x, y, w, h], () => {
      const tb = Math.max(5, 0.085 * h);
      box(c, x, y, w, h, { r: 0, fill: A.ground });
      const papel: Caja = [x + 0.12 * w, y + 2.2 * tb + 0.05 * h, 0.6 * w, h];
      box(c, ...papel, { r: 0, fill: A.paper });
      cuadricula(c, papel, A, Math.max(4, w / 36));
      for (let i = 0; i < 3; i++) {
        const fy = papel[1] + (0.09 + 0.13 * i) * h;
        box(c, papel[0] + 0.05 * w, fy, 0.17 * w, 0.028 * h, { r: 1, fill: A.ink2 });
        box(c, papel[0] + 0.25 * w, fy - 0.012 * h, 0.1 * w, 0.052 * h, {
          r: 2,
          fill: A.resultBg,
          stroke: A.resultLine,
          lw: 1,
        });
      }
      const curva = Array.from({ length: 31 }, (_, i): Punto => {
        const t = i / 15 - 1;
        return [papel[0] + (0.3 + 0.2 * t) * w, papel[1] + (0.52 + 0.26 * t * t) * h];
      });
      trazo(c, curva, 1, { color: A.accent, w: Math.max(1.5, w / 180) });
      box(c, x + 0.79 * w, y, 0.21 * w, h, { r: 0, fill: A.chassis });
      box(c, x, y, w, 2.2 * tb, { r: 0, fill: A.chassis });
      linea(c, x, y + 2.2 * tb, x + w, y + 2.2 * tb, { color: A.line, w: 1, cap: 'butt' });
      box(c, x + 0.5 * tb, y + 0.3 * tb, 0.7 * tb, 0.7 * tb, { r: 0.14 * tb, fill: A.accent });
    }),
  );
}

/** A laptop that stands on a line; answers its screen, also while it is not seen. */
export function portatil(c: Lienzo, cx: number, base: number, s: number, a = 1): Caja {
  const [w, h] = [220 * s, 138 * s];
  const r: Caja = [cx - w / 2, base - 12 * s - h, w, h];
  con(c, a, () => {
    const m = 9 * s;
    box(c, r[0] - m, r[1] - m, w + 2 * m, h + 2 * m, {
      r: 10 * s,
      fill: '#0f1620',
      stroke: '#2b3846',
      lw: 1.5,
      sombra: 20,
    });
    pantalla(c, ...r);
    c.beginPath();
    c.moveTo(r[0] - 30 * s, base - 3 * s);
    c.lineTo(r[0] + w + 30 * s, base - 3 * s);
    c.lineTo(r[0] + w + 18 * s, base + 8 * s);
    c.lineTo(r[0] - 18 * s, base + 8 * s);
    c.closePath();
    c.fillStyle = A.lineStrong;
    c.fill();
  });
  return r;
}

/** A tablet or, upright, a phone; answers its screen, also while it is not seen. */
export function aparato(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  h: number,
  a = 1,
  o: { radio?: number; marco?: number; alto?: boolean; vacia?: boolean } = {},
): Caja {
  const m = o.marco ?? 10;
  const my = o.alto ? 2 * m : m;
  const r: Caja = [x + m, y + my, w - 2 * m, h - 2 * my];
  con(c, a, () => {
    box(c, x, y, w, h, { r: o.radio ?? 16, fill: '#0f1620', stroke: '#2b3846', lw: 1.5, sombra: 20 });
    if (!o.vacia) pantalla(c, ...r);
  });
  return r;
}
