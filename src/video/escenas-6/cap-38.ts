/*
 * Draws the scene in which a PDF and then a Word file are brought into a sheet, over four beats of
 * one timeline. Each layer is worked out afresh from the Momento it is handed, so the layers are
 * tied together only by the moments they repeat. The dialog fades as llega puts its outcome on the
 * paper, and the boxes the dialog returns are the targets that raton names.
 */
import { escena } from '../escena';
import { F } from '../kit/escenario';
import { box } from '../kit/formas';
import { icono } from '../kit/iconos';
import { A } from '../kit/paletas';
import { botonApp, modalApp } from '../kit/piezas';
import { con } from '../kit/pincel';
import { regionMat } from '../kit/region';
import { txt } from '../kit/texto';
import { lerp } from '../kit/tiempo';
import { estado } from '../pintores/estado';
import { lemas } from '../pintores/rotulo';
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Momento, toma } from '../toma';
import { PARTE } from './parte';
import { archivo, grafica, paginaPDF, recorta } from './pintores/hojas';
import { tarjetaGeo, tarjetaWeb } from './pintores/importa';
import { tabla } from './pintores/texto';

const WORD = '#2b5fb8';
const PDF = '#b3372b';

/** The dialog of a PDF: its pages, of which one is chosen, and then that page while it is cut. */
function dialogo(c: Lienzo, m: Momento): Zonas {
  const zonas: Zonas = {};
  // The smaller of a rising and a falling ramp, so one number fades the dialog in during beat 0
  // and out again near the end of beat 1.
  const a = Math.min(m.entra([0, 0.3]), 1 - m.entra([1, 0.9, 0.96]));
  if (!(a > 0)) return zonas;
  const [x, y, w, h] = [360, 236, 560, 326] as const;
  modalApp(c, x, y, w, h, m.u >= m.en([1]) ? 'Recortar la página 2' : 'Traer un PDF', {
    a,
    icono: 'fa-solid fa-file-pdf',
  });
  con(c, a, () => {
    const corta = m.u >= m.en([1]);
    if (corta) {
      const caja = recorta(c, [x + 166, y + 46, 200, 236], m.entra([1, 'gráfica', 0.55]), 0);
      zonas.corte = caja;
    } else {
      for (let i = 0; i < 4; i++) {
        const r: Caja = [x + 24 + 130 * i, y + 72, 118, 156];
        paginaPDF(c, r, i);
        // These moments are also the clicks on pagina-2 and pagina-3 in raton, i being one less
        // than the page number; move both together or the frame appears without its click.
        const elegida = (i === 1 && m.u >= m.en([0, 0.56])) || (i === 2 && m.u >= m.en([0, 0.66]));
        if (elegida) box(c, ...r, { r: 2, stroke: A.accent, lw: 3 });
        if (elegida) icono(c, 'fa-solid fa-circle-check', r[0] + 104, r[1] + 14, 16, A.accent);
        txt(c, i + 1, r[0] + 59, r[1] + 170, { size: 10.5, w: 500, color: A.ink3, align: 'center' });
        zonas[`pagina-${i + 1}`] = r;
      }
    }
    const dice = corta ? 'Traer el recorte' : 'Traer como imágenes';
    // One zone name serves both steps, since beats 0 and 1 each click traer at 0.84; the offset
    // changes because the two labels differ in length.
    zonas.traer = botonApp(c, dice, x + w - (corta ? 128 : 156), y + h - 34);
  });
  return zonas;
}

/** What has come from the documents. */
function llega(c: Lienzo, m: Momento, [x, y]: Caja): void {
  const paginas = Math.min(m.entra([0, 0.9]), 1 - m.entra([1, 0.86]));
  for (const i of [1, 2]) paginaPDF(c, [x + 30 + 220 * (i - 1), y + 20, 200, 260], i, paginas);
  // The cutting enters from 0.92, after the pages begin to leave at 0.86, because both use the
  // same corner of the paper.
  const corte = Math.min(m.entra([1, 0.92]), 1 - m.entra([3, 0, 0.06]));
  grafica(c, x + 30, y + 30, 240, corte);
  con(c, 1 - m.entra([3, 0, 0.06]), () => {
    const tx = x + 300;
    const letra = { size: 14, w: 400, font: F.serif, color: A.ink };
    // Fractions of beat 2, where the Word content arrives in reading order: heading at 0.34,
    // sentence at 0.38, table at 0.46, formulas at 0.56 and the result last at 0.8.
    const p = (de: number, hasta: number): number => m.entra([2, de, hasta]);
    txt(c, 'Taller de dinámica', tx, y + 40, { ...letra, size: 18, w: 600, a: p(0.34, 0.38) });
    txt(c, 'Un carrito de 5 kg acelera en una mesa.', tx, y + 68, { ...letra, a: p(0.38, 0.42) });
    const filas = [
      ['masa', '5 kg', '8 kg'],
      ['fuerza', '49 N', '78,4 N'],
    ];
    tabla(c, tx, y + 88, filas, [70, 70, 80], A, p(0.46, 0.5), { fh: 24, size: 13 });
    regionMat(c, tx + 6, y + 172, { def: 'm', val: '5 kg' }, { a: p(0.56, 0.6), tam: 19 });
    // The result is written out, not computed: 5 · 9.8 = 49, which has to agree with the fuerza
    // row above, as 8 · 9.8 = 78.4 does in its second column.
    const fuerza = { def: 'F', val: 'm·9.8 m/s²', res: '49 N' };
    regionMat(c, tx + 6, y + 212, fuerza, { a: p(0.56, 0.6), tam: 19, pRes: p(0.8, 0.84) });
  });
}

/** A file on its way from the desktop to the sheet. */
function suelta(c: Lienzo, m: Momento, beat: number, ext: string, ic: string, color: string): void {
  const va = m.entra([beat, 0.04, 0.24]);
  const a = Math.min(m.entra([beat, 0.02]), 1 - m.entra([beat, 0.27]));
  // At va = 0.5 the file is at (885, 445), tilted by 0.08 and 1.05 times its size; on landing it
  // is straight and at full scale 1.
  const [x, y] = [lerp(1130, 640, va), lerp(500, 390, va)];
  archivo(c, x, y, 84, 110, { a, color, rot: 0.16 * (1 - va), esc: 1 + 0.1 * (1 - va), icono: ic, ext });
}

export const cap38 = escena(38, {
  draw: toma(PARTE, {
    ventana: (m) => ({ estado: estado(m.u < m.en([0, 0.9]) ? 0 : m.u < m.en([2, 0.34]) ? 2 : 5) }),
    hoja: (c, m, { papelRect }) => {
      llega(c, m, papelRect);
      return {};
    },
    dialogo: (c, m) => {
      const zonas = dialogo(c, m);
      suelta(c, m, 0, '.pdf', 'fa-solid fa-file-pdf', PDF);
      suelta(c, m, 2, '.docx', 'fa-solid fa-file-word', WORD);
      const a = m.entra([3, 0.04]);
      tarjetaGeo(c, [270, 240, 350, 320], a, m.lt, m.entra([3, 'conexión']));
      tarjetaWeb(c, [660, 240, 350, 320], m.entra([3, 'páginas']), [0, m.ve([3, 0.4], [3, 0.6])], m.lt);
      return zonas;
    },
    encima: (c, m) => {
      lemas(c, m, [
        ['de un PDF, las páginas que elija', 'file-pdf'],
        ['o solo un recorte', 'crop-simple'],
        ['de Word, texto y ecuaciones', 'file-word'],
        ['lo que sí pide internet', 'wifi'],
      ]);
      return {};
    },
    cerca: [
      [
        [360, 292, 560, 270],
        [0, 0.34],
      ],
      [undefined, [2]],
      [
        [330, 262, 610, 220],
        [2, 0.3],
      ],
      [[270, 244, 740, 316], [3]],
    ],
    raton: [
      [[0, 0.56], 'pagina-2', true],
      [[0, 0.66], 'pagina-3', true],
      [[0, 0.84], 'traer', true],
      [[1, 0.84], 'traer', true],
    ],
  }),
});
