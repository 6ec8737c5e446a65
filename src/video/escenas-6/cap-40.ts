/*
 * Follows a sheet from being saved to being used elsewhere: the window saves it, its file travels
 * to three devices, the ways of exporting are laid out, and two versions stand side by side. Apart
 * from the window and its sheet, everything is painted in encima, where each group carries its own
 * fade and is called in every frame, visible or not. aparato hands back the box of its screen,
 * which is where the dashed line from the file ends.
 */
import { escena } from '../escena';
import { F } from '../kit/escenario';
import { box, linea, resalta, vidrio } from '../kit/formas';
import { medidaLista } from '../kit/formula';
import { icono } from '../kit/iconos';
import { A, C } from '../kit/paletas';
import { con } from '../kit/pincel';
import { regionMat } from '../kit/region';
import { etiqueta, txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import { estado } from '../pintores/estado';
import { EXPORTA, tarjetaExporta } from '../pintores/exporta';
import { DEFINICIONES, hojaEjemplo } from '../pintores/hoja-ejemplo';
import { lemas } from '../pintores/rotulo';
import type { Lienzo } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { aparato } from './pintores/aparatos';
import { archivo } from './pintores/hojas';

/** One of the two versions of the sheet: the solved one, or the one for handing out, whose answer lifts off. */
function version(c: Lienzo, m: Momento, x: number, nombre: string, ic: string, taller: boolean, a: number): void {
  const y = 150;
  const r = taller ? m.entra([3, 0.25, 0.42]) : 0;
  con(c, a, () => {
    box(c, x, y, 380, 420, { r: 4, fill: A.paper, sombra: 24 });
    icono(c, ic, x + 26, y + 26, 15, A.accent);
    txt(c, nombre, x + 44, y + 26, { size: 14, w: 600, color: A.accent });
    linea(c, x + 20, y + 46, x + 360, y + 46, { color: A.line, w: 1, cap: 'butt' });
    if (taller) {
      const raya = { color: A.lineStrong, w: 1, cap: 'butt' } as const;
      txt(c, 'Nombre:', x + 24, y + 68, { size: 11, w: 500, color: A.ink2 });
      linea(c, x + 78, y + 74, x + 230, y + 74, raya);
      txt(c, 'Fecha:', x + 244, y + 68, { size: 11, w: 500, color: A.ink2 });
      linea(c, x + 286, y + 74, x + 356, y + 74, raya);
    }
    txt(c, 'Hoja de trabajo', x + 24, y + 104, { size: 17, w: 600, font: F.serif, color: A.ink });
    for (const i of [0, 1]) regionMat(c, x + 30, y + 150 + 46 * i, DEFINICIONES[i]!, { tam: 19 });
    const base = y + 242;
    // The answer fades in place while a copy of it rises. Its box is needed even when it is
    // invisible, since the copy, the blank line and the labels are placed from it.
    const { res } = regionMat(c, x + 30, base, DEFINICIONES[2]!, { tam: 19, pRes: 1 - r });
    const [rx, ry, rw, rh] = res!;
    if (!taller) {
      resalta(c, rx, ry, rw, rh, m.entra([3, 0.62, 0.66]), C.ok, m.lt);
      const o = { center: true };
      etiqueta(c, 'la versión resuelta', x + 190, y + 340, rx + rw / 2, ry + rh, m.entra([3, 0.64, 0.7]), C.ok, o);
      return;
    }
    const igual = medidaLista(c, [{ op: '=' }], 19);
    // The rising copy must be invisible at both ends: 3 · r · (1 - r) is 0 at r = 0 and r = 1 and
    // peaks at 0.75 half way, when the copy has risen 15.
    con(c, 3 * r * (1 - r), () => {
      igual.pinta(rx - igual.w + 2, base - 30 * r, A.ink);
      // Comes after the equals sign, which already has the rise in its own coordinates; placed
      // before it, the sign would rise twice as far.
      c.translate(0, -30 * r);
      box(c, rx, ry, rw, rh, { r: 4, fill: A.resultBg, stroke: A.resultLine, lw: 1 });
      // Fixed text, not read from DEFINICIONES[2]; the two have to be kept equal by hand.
      txt(c, '49 N', rx + rw / 2, ry + rh / 2 + 1, {
        size: 18,
        w: 400,
        font: F.main,
        color: A.result,
        align: 'center',
      });
    });
    // A second equals sign that stays on the base line, followed by a blank that grows to 90 long
    // where the answer was.
    con(c, r, () => igual.pinta(rx - igual.w + 2, base, A.ink));
    linea(c, rx + 4, y + 246, rx + 4 + 90 * r, y + 246, { color: A.ink2, w: 1.6, p: r > 0 ? 1 : 0 });
    const sin = m.entra([3, 0.4, 0.46]);
    etiqueta(c, 'sin las respuestas', x + 190, y + 340, rx + 58, y + 250, sin, C.cobre, { center: true });
  });
}

const EQUIPOS = [
  ['pc', 290, 'otro computador'],
  ['tableta', 640, 'una tableta'],
  ['celular', 960, 'un celular'],
] as const;

export const cap40 = escena(40, {
  draw: toma(PARTE, {
    // The fade ends at 0.03 of beat 1, the moment from which no window is asked for, so its
    // removal is not seen. Title and status change at 0.3, after the click at 0.26.
    ventana: (m) =>
      m.u >= m.en([1, 0.03])
        ? undefined
        : {
            a: Math.min(m.entra([0, 0]), 1 - m.entra([1, 0, 0.03])),
            titulo: m.u >= m.en([0, 0.3]) ? 'Segunda ley' : 'Hoja de trabajo',
            estado: m.u >= m.en([0, 0.3]) ? 'Pág. 1   —   5 regiones   Guardado en Segunda ley.torv' : estado(5),
          },
    hoja: (c, _, { papelRect: [x, y] }) => {
      hojaEjemplo(c, x + 10, y + 6);
      return {};
    },
    encima: (c, m) => {
      const sale = 1 - m.entra([1, 0.9, 0.98]);
      const baja = m.entra([0, 0.44, 0.56]);
      const va = m.entra([1, 0.02, 0.14]);
      const a = Math.min(m.entra([0, 0.43]), sale);
      // Two movements in one: first from (1066, 250) down to (1090, 400) while growing from 0.3 to
      // full size, then across to (640, 220) as va goes to 1.
      const [fx, fy] = [lerp(lerp(1066, 1090, baja), 640, va), lerp(lerp(250, 400, baja), 220, va)];
      archivo(c, fx, fy, 108, 138, { a, logo: true, ext: '.torv', esc: lerp(0.3, 1, baja) });
      const solo = { center: true, icono: 'fa-solid fa-floppy-disk' };
      etiqueta(c, 'cada cambio, guardado en este equipo', 760, 330, 536, 398, m.ve([0, 'cambio'], [1]), C.cobre, solo);

      for (const [i, [tipo, x, s]] of EQUIPOS.entries()) {
        const aqui = Math.min(m.entra([1, 0.08 + 0.04 * i]), sale);
        const abre = m.entra([1, [0.42, 0.6, 0.78][i]!]);
        const [px, py, pw] = aparato(c, tipo, x, 430, aqui, abre);
        linea(c, 640, 296, px + pw / 2, py - 22, { color: C.acento, w: 2, dash: [5, 6], p: abre, a: 0.7 * aqui });
        txt(c, s, x, 552, { size: 18, w: 600, align: 'center', a: Math.min(aqui, abre) });
      }

      const cartas = m.ve([2, 0.02], [3]);
      con(c, cartas, () => vidrio(c, 60, 132, 1160, 456));
      for (const [i, una] of EXPORTA.entries()) {
        const llega = m.entra([2, 0.05 + 0.03 * i]);
        // Keys are positions in EXPORTA and values the words whose moments light those cards;
        // other positions give undefined and stay unmarked, so reordering EXPORTA means changing
        // these keys.
        const dicha = { 1: 'PDF', 4: 'imagen', 5: 'página' }[i];
        const marca = dicha !== undefined && m.u >= m.en([2, dicha]);
        c.save();
        // Three per row: i = 4 falls in column 1, row 1, at (640, 360). Scaled by 1.28, 282 by 100
        // becomes about 361 by 128, which leaves some 20 between cards.
        c.translate(260 + 380 * (i % 3), 212 + 148 * Math.floor(i / 3));
        c.scale(1.28, 1.28);
        tarjetaExporta(c, una, 282, 100, A, Math.min(cartas, llega), marca);
        c.restore();
      }

      const par = m.entra([3, 0.03]);
      version(c, m, 220, 'Taller para repartir', 'fa-solid fa-clipboard-question', true, par);
      version(c, m, 680, 'Página web', 'fa-solid fa-circle-check', false, par);

      lemas(c, m, [
        ['un archivo que es suyo', 'floppy-disk'],
        ['se abre en todos', 'laptop'],
        ['nueve salidas', 'file-export'],
        ['una para ellos, otra para usted', 'clipboard-question'],
      ]);
      return undefined;
    },
    cerca: [
      ['boton:guardar', [0, 0.02]],
      [undefined, [0, 0.3]],
    ],
    raton: [[[0, 0.26], 'boton:guardar', true]],
  }),
});
