/*
 * Paints a mock video player whose sizes all follow from the width of its box: a head with
 * buttons, a picture with a moving curve, and a foot with subtitle, progress bar and controls. The
 * time given moves the picture and the bar. The button zones are worked out from the same
 * positions as their icons, so both stay aligned.
 */
import { curva, ejes } from '../kit/ejes';
import { fondo } from '../kit/fondo';
import { box, circulo, recorte, rr } from '../kit/formas';
import { icono } from '../kit/iconos';
import { C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import { clamp, lerp } from '../kit/tiempo';
import type { Caja, Lienzo, Zonas } from '../tipos';

/** How much of the film has been seen. */
const VISTO = 0.46;

const CIERRA = ['cierra', 'xmark'] as const;

/** The film's own player, large or in its corner; answers the buttons in its head. */
export function miniReproductor(c: Lienzo, r: Caja, a: number, lt: number): Zonas {
  const [x, y, w, h] = r;
  // Runs from 0 at a width of 330 to 1 at 940 and is held there outside that range. A width of 635
  // gives exactly 0.5, which still counts as the small player below.
  const k = clamp((w - 330) / (940 - 330), 0, 1);
  const cabeza = lerp(30, 40, k);
  const ts = lerp(12, 17, k);
  const pie = lerp(52, 84, k);
  const medio = y + cabeza / 2;
  const botones: readonly (readonly [nombre: string, icono: string])[] =
    k > 0.5
      ? [['achica', 'down-left-and-up-right-to-center'], CIERRA]
      : [['pliega', 'chevron-down'], ['agranda', 'up-right-and-down-left-from-center'], CIERRA];
  // Counts from the right edge, so the last button is always centred 18 from it whatever their
  // number.
  const enX = (i: number): number => x + w - 18 - (botones.length - 1 - i) * (ts + 12);
  con(c, a, () => {
    const marco = { stroke: C.linea, lw: 1, sombra: 30, sombraColor: 'rgba(0,0,0,.5)' };
    box(c, ...r, { r: 10, fill: C.bg2, ...marco });
    rr(c, ...r, 10);
    // The clip comes after the box because it would otherwise cut off the shadow, which falls
    // outside the frame.
    c.clip();
    txt(c, '29. Movimientos', x + 14, medio + 0.5, { size: ts, w: 600, color: C.ink });
    for (const [i, [, ic]] of botones.entries()) icono(c, `fa-solid fa-${ic}`, enX(i), medio, ts, C.mut);

    const alto = h - cabeza - pie;
    recorte(c, [x, y + cabeza, w, alto], () => {
      c.fillStyle = C.bg;
      c.fillRect(x, y + cabeza, w, alto);
      // The picture is laid out on a stage 1280 by 720, scaled to the height available and
      // centred; what is too wide is cut by the clip.
      const s = alto / 720;
      c.translate(x + w / 2 - 640 * s, y + cabeza);
      c.scale(s, s);
      fondo(c, lt);
      const E = ejes(c, [250, 120, 780, 480], { x: [0, 4.2], y: [0, 24] }, { sinNumeros: true });
      // The height returns to zero near t = 4.08, and the drawing starts again every 4 units of
      // lt.
      curva(c, E, (t) => 20 * t - 4.9 * t * t, 0, 4.08, (0.25 * lt) % 1, { color: C.acento, w: 6, glow: 12 });
    });

    const bajo = y + h - pie;
    const dice = { size: lerp(9.5, 15, k), w: 500, color: C.ink, align: 'center' } as const;
    txt(c, 'Un balón sale a veinte metros por segundo.', x + w / 2, bajo + 0.2 * pie, dice);
    const linea = bajo + 0.46 * pie;
    const largo = w - 28;
    const hecho = largo * (VISTO + 0.01 * ((0.05 * lt) % 1));
    box(c, x + 14, linea - 2, largo, 4, { r: 2, fill: C.linea });
    box(c, x + 14, linea - 2, hecho, 4, { r: 2, grad: [C.acento, C.cobre], gradH: true });
    circulo(c, x + 14 + hecho, linea, 5, { fill: C.ink });
    const mandos = bajo + 0.76 * pie;
    icono(c, 'fa-solid fa-pause', x + 22, mandos, ts, C.ink);
    for (const [i, ic] of ['closed-captioning', 'volume-high'].entries()) {
      icono(c, `fa-solid fa-${ic}`, x + w - 22 - i * (ts + 12), mandos, ts, C.acentoHi);
    }
  });
  return Object.fromEntries(botones.map(([nombre], i) => [nombre, [enX(i) - 9, medio - 9, 18, 18] as const]));
}
