import { curva, ejes } from '../kit/ejes';
import { fondo } from '../kit/fondo';
import { box, circulo, recorte, rr } from '../kit/formas';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { clamp, lerp } from '../kit/tiempo';
import type { Caja, Lienzo } from '../tipos';

/** The film's own player: its look follows its size. Answers the boxes of the buttons in its head. */
export function miniReproductor(c: Lienzo, r: Caja, a: number, lt: number, { barra = false } = {}): Caja[] {
  const [x, y, w, h] = r;
  const k = clamp((w - 330) / (940 - 330), 0, 1);
  const hh = lerp(28, 40, k);
  const mando = lerp(24, 34, k);
  const ts = lerp(10.5, 14, k);
  const medio = y + hh / 2;
  const iconos = [
    'pause',
    'list-ol',
    barra ? 'chevron-up' : 'chevron-down',
    k > 0.5 ? 'down-left-and-up-right-to-center' : 'up-right-and-down-left-from-center',
    'xmark',
  ];
  const enX = (i: number): number => x + w - 14 - (iconos.length - 1 - i) * (ts + 12);
  con(c, a, () => {
    box(c, ...r, { r: 10, fill: A.surface, stroke: A.line, lw: 1, sombra: 30, sombraColor: 'rgba(0,0,0,.5)' });
    rr(c, ...r, 10);
    c.clip();
    c.fillStyle = A.chassis;
    c.fillRect(x, y, w, hh);
    icono(c, 'fa-solid fa-clapperboard', x + 16, medio, ts + 2, A.accent);
    txt(c, 'Video tutorial · Torvaly', x + 32, medio + 0.5, { size: ts, w: 600, color: A.ink, max: w - 150 });
    for (const [i, ic] of iconos.entries()) icono(c, `fa-solid fa-${ic}`, enX(i), medio, ts, A.ink2);
    if (h <= hh + mando + 12) return;

    const alto = h - hh - mando;
    recorte(c, [x, y + hh, w, alto], () => {
      c.fillStyle = C.bg;
      c.fillRect(x, y + hh, w, alto);
      const s = alto / 720;
      c.translate(x + w / 2 - 640 * s, y + hh);
      c.scale(s, s);
      fondo(c, lt);
      const E = ejes(c, [250, 160, 780, 380], { x: [0, 4.2], y: [0, 24] }, { sinNumeros: true });
      curva(c, E, (t) => 20 * t - 4.9 * t * t, 0, 4.08, (0.25 * lt) % 1, { color: C.acento, w: 6, glow: 12 });
      box(c, 190, 590, 900, 70, { r: 12, fill: 'rgba(5,9,14,.8)' });
      const letra = { size: 34, w: 500, color: '#ffffff', align: 'center' } as const;
      txt(c, 'Minimícelo y quedará en una esquina…', 640, 626, letra);
    });

    const pie = y + h - mando;
    c.fillStyle = A.chassis;
    c.fillRect(x, pie, w, mando);
    for (const [i, ic] of ['backward-step', 'pause', 'forward-step'].entries()) {
      icono(c, `fa-solid fa-${ic}`, x + 16 + i * (ts + 10), pie + mando / 2, ts - 1, A.ink2);
    }
    const de = x + 30 + 3 * (ts + 10);
    const largo = x + w - 20 - de;
    const hecho = largo * (0.97 + 0.02 * ((0.05 * lt) % 1));
    box(c, de, pie + mando / 2 - 2, largo, 4, { r: 2, fill: A.sunk });
    box(c, de, pie + mando / 2 - 2, hecho, 4, { r: 2, grad: [A.accent, A.copper], gradH: true });
    circulo(c, de + hecho, pie + mando / 2, 5, { fill: A.copper });
  });
  return iconos.map((_, i): Caja => [enX(i) - 9, medio - 9, 18, 18]);
}
