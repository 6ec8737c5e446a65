import { escena } from '../escena';
import { vidrio } from '../kit/formas';
import { icono } from '../kit/iconos';
import { C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { parrafo, pill, txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import type { Lienzo } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { aparato, portatil } from './pintores/aparatos';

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

export const cap02 = escena(2, {
  draw: toma(PARTE, {
    encima: (c, m) => {
      con(c, m.ve([0], [5]), () => {
        const sitio = m.entra([1, 0, 0.12]);
        portatil(c, lerp(640, 330, sitio), 500, lerp(2, 1.7, sitio));
        aparato(c, 640, 260, 290, 215, m.entra([1, 'tableta']), { radio: 18 });
        aparato(c, 980, 215, 138, 270, m.entra([1, 'teléfono']), { radio: 20, alto: true });
      });
      const dice = (s: string, ic: string, en: readonly [number, string], hasta: number, color: string): void => {
        pill(c, s, 640, 556, { a: m.ve(en, [hasta]), center: true, size: 22, icono: ic, stroke: color });
      };
      dice('sin cuenta, sin registro', 'fa-solid fa-user-slash', [0, 'cuenta'], 1, C.ok);
      dice('computador, tableta o teléfono', 'fa-solid fa-display', [1, 'computador'], 2, C.acento);
      dice('Instalar aplicación', 'fa-solid fa-download', [2, 'Instalar'], 3, C.cobre);
      dice('sin red también abre', 'fa-solid fa-plane', [3, 'sin red'], 4, C.ok);
      dice('su trabajo se guarda en su equipo', 'fa-solid fa-hard-drive', [4, 'equipo'], 5, C.acento);
      red(c, m);
      return undefined;
    },
  }),
});
