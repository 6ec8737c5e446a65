/*
 * Paints the first chapter entirely in the encima layer, at fixed canvas coordinates. Title,
 * laptop, subject cards and a three-step example take turns, each tied to cues made of a beat and
 * a word or fraction of it. The values that m.entra and m.ve give for those cues serve as opacity
 * and as progress of movement, so the order on screen comes from the cues and not from the order
 * of the calls.
 */
import { escena } from '../escena';
import { box, flecha } from '../kit/formas';
import { formula } from '../kit/formula';
import { C } from '../kit/paletas';
import { piezasDe } from '../kit/piezas-de';
import { con } from '../kit/pincel';
import { ficha, pill, txt } from '../kit/texto';
import { seg } from '../kit/tiempo';
import { toma } from '../toma';
import { PARTE } from './parte';
import { logo, portatil } from './pintores/aparatos';

const CARTAS = [
  ['fa-solid fa-calculator', 'Matemáticas', 'álgebra, cálculo, gráficas', C.acento],
  ['fa-solid fa-rocket', 'Física', 'unidades, fuerzas, circuitos', C.cobre],
  ['fa-solid fa-flask', 'Química', 'elementos, gases, calor', C.ok],
] as const;

export const cap01 = escena(1, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      const junto = m.entra([1, 0, 0.15]);
      // there at once: it is the film's first picture, before anybody presses
      con(c, Math.min(seg(m.lt, 0, 0.3), 1 - m.entra([1, 0.06])), () => {
        logo(c, 640, 290, 170);
        txt(c, 'Torvaly', 640, 425, { size: 58, w: 600, align: 'center' });
        txt(c, 'la hoja donde la ciencia calcula sola', 640, 478, { size: 24, color: C.mut, align: 'center' });
      });
      con(c, m.ve([1, 0.12], [3]), () => {
        // Place and scale follow the same cue and so stay in step: from 0 to 1, x goes from 640 to
        // 390 and the scale from 2.1 to 1.75, which frees the right side for the cards at x 690.
        portatil(c, 640 - 250 * m.entra([2, 0, 0.15]), 540, 2.1 - 0.35 * m.entra([2, 0, 0.15]), junto);
      });
      pill(c, 'el papel y sus herramientas', 640, 568, {
        center: true,
        a: m.ve([1, 'papel'], [2]),
        icono: 'fa-regular fa-file',
      });
      for (const [i, [ic, t, s, color]] of CARTAS.entries()) {
        // The cue word is found by index, so these three words must keep the order of CARTAS.
        const a = m.ve([2, ['matemáticas', 'física', 'química'][i]], [3]);
        // Each card rises 10 units as it appears: the second starts at y 318 and settles at 308.
        ficha(c, 690, 190 + 118 * i + 10 * (1 - a), 470, 96, ic, t, s, color, a, { ico: 60, size: 26, sub: 18 });
      }
      con(c, m.entra([3]), () => {
        const pasos = [
          ['usted cambia un dato', 'v = 72 km/h', 'cambia'],
          ['la hoja calcula de nuevo', 'd = v·2 s', 'recalcula'],
          ['la clase lo ve', 'd = 40 m', 'clase'],
        ] as const;
        for (const [i, [t, f, cuando]] of pasos.entries()) {
          const a = m.entra([3, cuando]);
          const x = 90 + 380 * i;
          con(c, a, () => {
            box(c, x, 230, 330, 190, { r: 16, fill: 'rgba(30,42,56,.62)', stroke: i === 1 ? C.cobre : C.linea, lw: 2 });
            formula(c, piezasDe(f), x + 165, 325, { tam: 42, align: 'center', color: i === 1 ? C.cobre : C.resultado });
            txt(c, t, x + 165, 385, { size: 21, w: 500, color: C.mut, align: 'center' });
          });
          // The boxes start at x 90, 470 and 850 and are 330 wide, leaving gaps of 50 where the
          // arrow fits. The first box has none before it. The arrow is drawn outside con, so it
          // needs its own a.
          if (i) flecha(c, x - 44, 325, x - 8, 325, { a, color: C.acento });
        }
      });
      return undefined;
    },
  }),
});
