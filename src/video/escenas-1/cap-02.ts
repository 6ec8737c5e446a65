/*
 * Paints the second chapter in the encima layer: where the program opens, how it is installed,
 * where the work is kept and what still needs the network. Each helper carries its own cues, so
 * encima calls them all without asking which beat is running. Devices show in beats 0 and 1 and
 * again in 3, the browser menu in 2, saving in 4 and the network cards from 5 on. A row of
 * captions at one shared spot accompanies beats 0 to 4.
 */
import { escena } from '../escena';
import { box, linea, vidrio } from '../kit/formas';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { parrafo, pill, txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import type { Lienzo } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { aparato, logo, portatil } from './pintores/aparatos';

/**
 * The last column is the word of beat 5 that brings the card in, so it has to match the script.
 * The order matters as well: red takes index 2 as the card that keeps needing the network.
 */
const CARTAS = [
  ['fa-solid fa-square-root-variable', 'Álgebra exacta', 'ecuaciones, derivadas, integrales', 'álgebra'],
  ['fa-brands fa-python', 'Celdas de Python', 'con sus bibliotecas de cálculo', 'Python'],
  ['fa-solid fa-globe', 'Páginas web', 'un video o un simulador en la hoja', 'páginas'],
] as const;

/** Three things that ask for the network: two once, one always. */
function red(c: Lienzo, m: Momento): void {
  const listo = m.entra([5, 'Prepárelas']);
  for (const [i, [ic, t, s, f]] of CARTAS.entries()) {
    const a = m.entra([5, f]);
    // Cards stand at x 90, 470 and 850, and each climbs from y 212 to 200 while its cue runs.
    const [x, y] = [90 + 380 * i, 200 + 12 * (1 - a)];
    const siempre = i === 2;
    con(c, a, () => {
      vidrio(c, x, y, 340, 190, siempre ? { stroke: C.cobre, lw: 2.5 } : {});
      icono(c, ic, x + 44, y + 48, 34, siempre ? C.cobre : C.acento);
      txt(c, t, x + 82, y + 38, { size: 23, w: 600, max: 245 });
      parrafo(c, s, x + 82, y + 66, 245, { size: 16, color: C.mut, lh: 20 });
      const o = { size: 15, w: 600 };
      if (siempre) pill(c, 'necesita red', x + 20, y + 150, { ...o, icono: 'fa-solid fa-wifi', stroke: C.cobre });
      else {
        // Both pills occupy the same place and cross-fade: with listo at 0.3 this one has 0.7 and
        // the next 0.3. Its size of 14 must come after the spread of o, which would otherwise set
        // it back to 15.
        pill(c, 'se prepara una vez, con conexión', x + 20, y + 150, {
          ...o,
          size: 14,
          icono: 'fa-solid fa-download',
          a: 1 - listo,
        });
        pill(c, 'listo sin conexión', x + 20, y + 150, {
          ...o,
          icono: 'fa-solid fa-check',
          stroke: C.ok,
          color: C.ok,
          fill: 'rgba(95,214,172,.12)',
          a: listo,
        });
      }
    });
  }
}

const MENU = [
  ['fa-solid fa-plus', 'Nueva pestaña'],
  ['fa-solid fa-download', 'Instalar aplicación'],
  ['fa-solid fa-print', 'Imprimir'],
] as const;

/** The browser's menu, and the program's sign among the others of the machine. */
function instala(c: Lienzo, m: Momento): void {
  con(c, m.ve([2], [3]), () => {
    vidrio(c, 150, 160, 620, 360);
    linea(c, 150, 214, 770, 214, { color: C.linea, w: 1.5, cap: 'butt' });
    box(c, 174, 174, 500, 28, { r: 14, fill: C.bg });
    icono(c, 'fa-solid fa-lock', 194, 188, 13, C.mut);
    txt(c, 'Torvaly', 212, 188.5, { size: 16, w: 500 });
    icono(c, 'fa-solid fa-ellipsis-vertical', 742, 188, 18, C.ink);
    box(c, 440, 226, 316, 168, { r: 10, fill: A.surface, sombra: 20 });
    for (const [i, [ic, dice]] of MENU.entries()) {
      // Rows fall at y 256, 310 and 364, inside the menu box that runs from 226 to 394.
      const y = 226 + 30 + 54 * i;
      // The highlight switches on in one step at the word, with no fade, and index 1 ties it to
      // the second entry of MENU.
      const suya = i === 1 && m.u >= m.en([2, 'Instalar']);
      if (suya) box(c, 448, y - 22, 300, 46, { r: 6, fill: A.accentSoft });
      icono(c, ic, 472, y, 18, suya ? A.accent : A.ink2);
      txt(c, dice, 498, y + 0.5, { size: 20, w: suya ? 600 : 500, color: suya ? A.accent : A.ink });
    }
    for (const [i, ic] of ['folder', 'envelope', 'image'].entries()) {
      icono(c, `fa-solid fa-${ic}`, 900, 220 + 84 * i, 44, C.tenue);
    }
    con(c, m.entra([2, 'queda']), () => {
      logo(c, 1040, 262, 104);
      txt(c, 'Torvaly', 1040, 344, { size: 22, w: 600, align: 'center' });
    });
  });
}

/** What is written stays in the machine; the server gets nothing. */
function guarda(c: Lienzo, m: Momento): void {
  con(c, m.ve([4], [5]), () => {
    portatil(c, 420, 500, 1.9);
    // The cue runs from one word to another, so the sheet sinks for as long as that stretch of the
    // sentence lasts: y 170 at its start, 250 halfway, 330 at its end.
    const baja = m.entra([4, 'guarda', 'equipo']);
    icono(c, 'fa-solid fa-file-lines', 420, lerp(170, 330, baja), 56, C.cobre);
    con(c, m.entra([4, 'no en']), () => {
      icono(c, 'fa-solid fa-server', 940, 330, 110, C.tenue);
      // The stroke's midpoint is (940, 330), the server icon's own position; moving one means
      // moving the other.
      linea(c, 870, 400, 1010, 260, { color: C.mal, w: 8 });
    });
  });
}

export const cap02 = escena(2, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      instala(c, m);
      guarda(c, m);
      // The greater of the two spans lets one drawing serve both appearances, with the menu taking
      // the screen between them.
      con(c, Math.max(m.ve([0], [2]), m.ve([3], [4])), () => {
        const sitio = m.entra([1, 0, 0.12]);
        // The laptop makes room for the tablet and the phone: x goes from 640 to 330 while the
        // scale falls from 2 to 1.7.
        portatil(c, lerp(640, 330, sitio), 500, lerp(2, 1.7, sitio));
        aparato(c, 640, 260, 290, 215, m.entra([1, 'tableta']), { radio: 18 });
        aparato(c, 980, 215, 138, 270, m.entra([1, 'teléfono']), { radio: 20, alto: true });
      });
      con(c, m.ve([3, 'sin red'], [4]), () => {
        icono(c, 'fa-solid fa-wifi', 1180, 200, 58, C.tenue);
        linea(c, 1146, 234, 1214, 166, { color: C.mal, w: 6 });
      });
      // Captions share one position, so their spans must not overlap. Each ends at the beat given
      // in hasta, and the next one starts on a word of that same beat.
      const dice = (s: string, ic: string, en: readonly [number, string], hasta: number, color: string): void => {
        pill(c, s, 640, 556, { a: m.ve(en, [hasta]), center: true, size: 22, icono: ic, stroke: color });
      };
      dice('sin cuenta, sin registro', 'fa-solid fa-user-slash', [0, 'cuenta'], 1, C.ok);
      dice('computador, tableta o teléfono', 'fa-solid fa-display', [1, 'computador'], 2, C.acento);
      dice('Instalar aplicación', 'fa-solid fa-download', [2, 'Instalar'], 3, C.cobre);
      dice('sin red también abre', 'fa-solid fa-plane', [3, 'sin red'], 4, C.ok);
      dice('su trabajo se guarda en su equipo', 'fa-solid fa-hard-drive', [4, 'equipo'], 5, C.acento);
      // Called last, so the network cards are painted over whatever the earlier calls have drawn.
      red(c, m);
      return undefined;
    },
  }),
});
