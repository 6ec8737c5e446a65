/*
 * Plays the solving of a quadratic equation on a drawn worksheet: the equation and its unknown are
 * typed, Resolver is pressed, the solutions appear, and then six steps and a check unfold. Times
 * are pairs of a beat and a place within it, and the pictures are computed from the moment m with
 * nothing remembered from one frame to the next. The sheet painter answers named zones, and the
 * lists of highlights and mouse moves refer to them by those names. A card on the right follows
 * the same beats with large formulas and captions.
 */
import { escena } from '../escena';
import { box, circulo, linea } from '../kit/formas';
import { formula } from '../kit/formula';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { botonApp } from '../kit/piezas';
import { con } from '../kit/pincel';
import { parrafo, pill, txt } from '../kit/texto';
import type { Pieza } from '../kit/tipos';
import { estado } from '../pintores/estado';
import type { Zonas } from '../tipos';
import { toma } from '../toma';
import { PARTE, PZ } from './parte';
import { bloque, cab, campo, etq, rotulo, tarjeta, teclea } from './pintores/region';

const v = (s: string): Pieza => ({ v: s });
/**
 * Shared by the root in the general formula and by the discriminant, so both show the same
 * expression. With a = 1, b = −5 and c = 6 it is 25 − 24 = 1, the value shown in the discriminant
 * step.
 */
const b24ac: readonly Pieza[] = [v('b'), { sup: [{ n: 2 }] }, { op: '−' }, { n: 4 }, v('a'), v('c')];
/**
 * The position in this list names the zone, paso0 to paso5, and picks the offset in DONDE. Adding
 * or moving a step therefore also means changing DONDE and the highlights, which visit paso4, the
 * discriminant, before paso3, the general formula.
 */
const PASOS: readonly (readonly [string, readonly Pieza[]])[] = [
  ['Fórmula de partida', PZ.ec],
  ['Es de SEGUNDO grado: la ordeno', PZ.ec],
  ['Identifico los coeficientes', PZ.de('a = 1, b = −5, c = 6')],
  [
    'Fórmula general',
    [
      v('x'),
      { op: '=' },
      {
        frac: [
          [{ op: '−' }, v('b'), { op: '±' }, { raiz: b24ac }],
          [{ n: 2 }, v('a')],
        ],
      },
    ],
  ],
  ['Discriminante', [{ griega: 'Δ' }, { op: '=' }, ...b24ac, { op: '=' }, { n: 1 }]],
  ['Hay 2 soluciones', PZ.sol],
];
/**
 * Distances from the first step, one for each entry of PASOS. The gaps are 26 except around the
 * fourth step, whose fraction is taller and gets 32 above and 34 below. A step without an entry
 * would end up at NaN.
 */
const DONDE = [0, 26, 52, 84, 118, 144];

export const cap10 = escena(10, {
  draw: toma(PARTE, {
    ventana: (m) => ({
      pestana: 'Matemáticas',
      marcar: m.u < m.en([0, 0.3]) ? 'Resolver' : undefined,
      estado: estado(1),
    }),
    hoja: (c, m, z) => {
      // One progress value drives the whole unfolding. As it goes from 0 to 1 the block rises by
      // 100 and grows from 178 to 400; halfway it has risen by 50 and is 289 tall.
      const pasos = m.entra([3, 0, 0.08]);
      const [px, py] = [z.papelRect[0] + 13, z.papelRect[1] + 13];
      const [x, y, w] = [px, py - 100 * pasos, 520];
      const res = m.entra([1, 0.6, 0.7]);
      const clic = m.en([1, 0.45]);
      const zonas: Zonas = { bloque: bloque(c, x, y, w, 178 + 222 * pasos, { sel: true }) };
      cab(c, 'fa-solid fa-square-root-variable', 'RESOLVER', x + 10, y + 16);
      // The wording can't be blended, so it switches when the result is half visible.
      const dice = res > 0.5 ? 'sin publicar: 2 soluciones' : 'sin resolver';
      txt(c, dice, x + w - 10, y + 16, { size: 9, w: 500, color: A.ink3, align: 'right' });
      linea(c, x, y + 30, x + w, y + 30, { color: A.lineSoft, w: 1 });
      // A field has the focus only while its progress is strictly between 0 and 1. Typing in Dado
      // ends at 0.65 and in Buscar starts at 0.75, so the two are not in focus together.
      const escribe = m.entra([0, 0.35, 0.65]);
      const busca = m.entra([0, 0.75, 0.82]);
      etq(c, 'Dado', x + 12, y + 50);
      zonas.dado = campo(c, x + 80, y + 38, w - 92, 24, { foco: escribe > 0 && escribe < 1 });
      teclea(c, PZ.ec, x + 88, y + 55, { tam: 14, p: escribe, color: A.ink });
      etq(c, 'Buscar', x + 12, y + 80);
      zonas.buscar = campo(c, x + 80, y + 68, 70, 24, { foco: busca > 0 && busca < 1 });
      teclea(c, PZ.v('x'), x + 88, y + 85, { tam: 14, p: busca, color: A.ink });
      // The button looks pressed for a short moment around clic, which has to match the mouse
      // click on resolver at [1, 0.45] in the list below.
      zonas.resolver = botonApp(c, 'Resolver', x + 160, y + 68, {
        icono: 'fa-solid fa-play',
        press: Math.abs(m.u - clic) < 0.006,
      });
      etq(c, 'Publicar', x + 12, y + 110);
      zonas.publicar = campo(c, x + 80, y + 98, w - 92, 24);
      txt(c, 'nombre para usar el resultado en la hoja (opcional)', x + 88, y + 110.5, {
        size: 10,
        w: 400,
        color: A.ink4,
      });
      etq(c, 'Resultado', x + 12, y + 142);
      // Fades out by exactly as much as the result fades in, since both stand in the same place.
      txt(c, 'sin resolver todavía', x + 84, y + 142, {
        size: 10.5,
        w: 400,
        style: 'italic',
        color: A.ink3,
        a: 1 - res,
      });
      con(c, res, () => {
        // The pill is placed from the measured width of the solution: it starts 14 after the
        // formula, and its text is centred 39 further on, half of 78.
        const { w: largo } = formula(c, PZ.sol, x + 84, y + 147, { tam: 16, color: A.result });
        box(c, x + 98 + largo, y + 132, 78, 20, { r: 10, fill: A.accentSoft, stroke: A.resultLine, lw: 1 });
        txt(c, '2 soluciones', x + 137 + largo, y + 142.5, { size: 9.5, w: 600, color: A.accent, align: 'center' });
        icono(c, pasos > 0.5 ? 'fa-solid fa-caret-down' : 'fa-solid fa-caret-right', x + 18, y + 164, 9, A.accent);
        txt(c, 'Ver los pasos, uno a uno (6)', x + 28, y + 164.5, { size: 10, w: 600, color: A.accent });
      });
      // This box and the next are answered in every frame, even before their content shows, so
      // that highlight and mouse have a target.
      zonas.resultado = [x + 80, y + 129, 260, 26];
      zonas.enlace = [x + 10, y + 157, 170, 15];
      for (const [i, [nombre, piezas]] of PASOS.entries()) {
        const sy = y + 192 + DONDE[i]!;
        // Each step starts 0.035 after the one before: the first enters from 0.1 to 0.15, the last
        // from 0.275 to 0.325. The factor pasos keeps them tied to the unfolding of the block.
        con(c, pasos * m.entra([3, 0.1 + 0.035 * i, 0.15 + 0.035 * i]), () => {
          circulo(c, x + 22, sy, 8, { fill: A.accentSoft });
          txt(c, i + 1, x + 22, sy + 0.5, { size: 9, w: 700, color: A.accent, align: 'center' });
          txt(c, nombre, x + 36, sy + 0.5, { size: 9.5, w: 500, color: A.ink2 });
          formula(c, piezas, x + 200, sy + 5, { tam: 15, color: A.ink });
        });
        // The step with the fraction needs a box of 34, centred on the same line as the others of
        // 24.
        zonas[`paso${i}`] = [x + 10, sy - (i === 3 ? 17 : 12), w - 20, i === 3 ? 34 : 24];
      }
      // The check ends at y + 394, just inside the unfolded block of 400.
      const cy = y + 354;
      con(c, pasos * m.entra([3, 0.78, 0.86]), () => {
        box(c, x + 10, cy, w - 20, 40, { r: 5, fill: A.okSoft });
        txt(c, 'Comprobación', x + 20, cy + 12, { size: 9.5, w: 700, color: A.ok });
        // Both solutions make the equation zero: 4 − 10 + 6 and 9 − 15 + 6. The second line begins
        // as the first is complete, at 0.9.
        for (const [i, n] of [2, 3].entries()) {
          con(c, m.entra([3, 0.84 + 0.06 * i, 0.9 + 0.06 * i]), () => {
            const f = formula(c, PZ.de(`x = ${n} : 0 = 0`), x + 20 + 160 * i, cy + 32, { tam: 13, color: A.ink });
            icono(c, 'fa-solid fa-check', x + 34 + 160 * i + f.w, cy + 27, 11, A.ok);
          });
        }
      });
      zonas.prueba = [x + 10, cy, w - 20, 40];
      return zonas;
    },
    encima: (c, m) => {
      const a = m.ve([0, 0.35]);
      tarjeta(c, a);
      con(c, a, () => {
        const fin = m.u > m.en([4]);
        rotulo(
          c,
          fin ? 'Para revisar' : 'Se busca x',
          896,
          224,
          1,
          C.mut,
          fin ? 'fa-solid fa-user-check' : 'fa-solid fa-magnifying-glass',
        );
        // The marked range lasts from the naming of the unknown, at 0.75 of the first beat, until
        // the solving starts.
        formula(c, PZ.ec, 1041, 290, {
          tam: 30,
          align: 'center',
          marca: m.u > m.en([0, 0.75]) && m.u < m.en([1]) ? [0, 4] : -1,
        });
        // The time is given by a word instead of a fraction, here and for the other solution.
        formula(c, PZ.de('x = 2'), 1041, 360, {
          tam: 34,
          align: 'center',
          color: C.resultado,
          a: m.entra([1, 'dos,']),
        });
        formula(c, PZ.de('x = 3'), 1041, 414, {
          tam: 34,
          align: 'center',
          color: C.resultado,
          a: m.entra([1, 'tres']),
        });
        // This pill, the next one and the closing question share one area of the card, so their
        // times must not overlap: the first goes at beat 3, the second runs from [3, 0.1] to beat
        // 4, and the question enters at [4, 0.2].
        pill(c, 'con nombre, sirve abajo', 1041, 476, {
          center: true,
          size: 17,
          a: m.ve([2, 'nombre'], [3]),
          icono: 'fa-solid fa-tag',
        });
        pill(c, 'paso a paso', 1041, 476, {
          center: true,
          size: 17,
          a: m.ve([3, 0.1], [4]),
          icono: 'fa-solid fa-shoe-prints',
        });
        parrafo(c, '¿En qué paso se apartó?', 906, 470, 280, {
          size: 22,
          w: 600,
          color: C.cobre,
          a: m.entra([4, 0.2]),
        });
      });
      return undefined;
    },
    focos: [
      ['resolver', [1, 0.4], [1, 0.62]],
      ['resultado', [1, 0.72], [3]],
      ['publicar', [2, 'Publicar'], [3], C.acento],
      ['paso2', [3, 0.22], [3, 0.37]],
      ['paso4', [3, 0.37], [3, 0.63]],
      ['paso3', [3, 0.63], [3, 0.79]],
      ['prueba', [3, 0.82], [4], C.ok],
    ],
    raton: [
      [[1, 0.45], 'resolver', true, [1, 0.65]],
      [[3, 0], 'enlace', true, [3, 0.12]],
    ],
  }),
});
