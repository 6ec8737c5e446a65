/*
 * Paints a sheet in its own units, 476 by 330, and lets one shift and one scale bring it onto the
 * canvas. A running y makes room for the name line when the sheet is for handing out, and the loop
 * over the rows remembers the box of the latest result or rule. That box is in sheet units, so it
 * goes through the same shift and scale before it is returned.
 */
import { F } from '../../kit/escenario';
import { box, linea } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { piezasDe } from '../../kit/piezas-de';
import { con } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import { fila } from '../../pintores/fila';
import type { Caja, Lienzo } from '../../tipos';
import { cuadro, TINTA } from './cuadro';
import { TRABAJO } from './guia';

const FILAS = [
  [`${TRABAJO}(60°)`, '250 J'],
  ['P_1 := W_1/(2 s)', '125 W'],
] as const;

const [X, Y, W, H] = [0, 0, 476, 330];
/** So large that the results can be read. */
const S = 1.19;

/**
 * The guide as a page of its own: solved, or for handing out, with a rule in place of each result. Answers where the
 * last result or rule stands.
 */
export function exportado(c: Lienzo, x0: number, nombre: string, taller: boolean, a: number): Caja {
  const y0 = 146;
  let ultima: Caja = [X, Y, 0, 0];
  con(c, a, () => {
    c.translate(x0, y0);
    c.scale(S, S);
    box(c, X, Y, W, H, { r: 8, fill: A.surface, stroke: A.line, lw: 1, sombra: 22, sombraColor: 'rgba(11,17,24,.35)' });
    box(c, 1, 1, W - 2, 25, { r: 7, fill: A.chassis });
    const [ic, color] = taller ? ['clipboard-question', A.copper] : ['globe', A.accent];
    icono(c, `fa-solid fa-${ic}`, 16, 13, 11, color);
    txt(c, nombre, 30, 13.5, { size: 10.5, w: 600, color: A.ink });
    txt(c, taller ? 'para repartir' : 'la versión resuelta', W - 14, 13.5, { size: 12, w: 600, color, align: 'right' });
    let y = 46;
    if (taller) {
      txt(c, 'Nombre: ______________________   Fecha: __________', 20, y, { size: 12, w: 500, color: A.ink2 });
      y += 26;
    }
    txt(c, 'Trabajo y energía', 20, y + 4, { size: 20, w: 600, font: F.serif, color: A.ink });
    y += 30;
    cuadro(c, 18, y, 440, 52, 'ejemplo', {
      s: 1.1,
      n: 1,
      titulo: 'Arrastrar una caja',
      cuerpo: (c, [cx, cy, w]) => {
        const dice = 'Se tira de una caja con 100 N, a 60° sobre la horizontal…';
        txt(c, dice, cx, cy + 9, { size: 13, w: 400, font: F.serif, color: TINTA, max: w });
      },
    });
    y += 92;
    for (const [i, [izq, res]] of FILAS.entries()) {
      const base = y + 52 * i;
      const o = { izq: piezasDe(izq), signo: '=', tam: 18 } as const;
      const { fin, res: caja } = fila(c, 26, base, { ...o, res: taller ? undefined : piezasDe(res) });
      if (taller) linea(c, fin + 4, base + 2, fin + 94, base + 2, { color: A.ink, w: 1.6, cap: 'butt' });
      // Each row overwrites the box of the one before. Where fila answers no result box, one is
      // built around the rule: 90 wide, from 14 above the baseline to 4 below it.
      ultima = caja ?? [fin + 4, base - 14, 90, 18];
    }
  });
  const [x, y, w, h] = ultima;
  // The canvas transform does not touch plain numbers, so it is repeated by hand. With the name
  // line the second row's baseline is 246 and its box starts at 232, which gives 146 + 232 × 1.19
  // = 422.08.
  return [x0 + x * S, y0 + y * S, w * S, h * S];
}
