/*
 * Paints a panel of formula templates: a search box on top and, below it, a clipped list of
 * families of which one can unfold. The caller drives it with two numbers, abre for how far that
 * family is open and marca for its highlight, and no state is kept between frames. panelPlantillas
 * lays the rows with a running height and hands the open part to casillas, which draws PLANTILLAS
 * in two columns.
 */
import { DIFERENCIALES } from '../../../datos/simbolos/plantillas/calculo';
import { FUENTES_PLANTILLAS } from '../../../datos/simbolos/plantillas/fuentes';
import { box, linea, recorte } from '../../kit/formas';
import { formula } from '../../kit/formula';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { piezasDe } from '../../kit/piezas-de';
import { con } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import { clamp } from '../../kit/tiempo';
import type { Pieza } from '../../kit/tipos';
import type { Caja, Lienzo } from '../../tipos';
import { puntos } from './region';

/**
 * Found by identity, so the list must hold this same object. The slice below needs it at index 6
 * or later, since a negative start would count from the end.
 */
const QUE = FUENTES_PLANTILLAS.indexOf(DIFERENCIALES);
/** The program's families around the one that opens, which has room for two lines. */
const FAMILIAS = FUENTES_PLANTILLAS.slice(QUE - 6, QUE + 7);

const dy: Pieza = { frac: [piezasDe('dy'), piezasDe('dx')] };
const d2y: Pieza = { frac: [[{ t: 'd²y' }], [{ t: 'dx²' }]] };

/** The templates of differential equations; those with dots are written as Newton did. */
const PLANTILLAS: readonly (readonly [formula: readonly Pieza[], puntos?: 1 | 2])[] = [
  [piezasDe('y′ = ▫')],
  [piezasDe('y′ + ▫y = ▫')],
  [piezasDe('y′′ = ▫')],
  [piezasDe('y′′ + ▫y′ + ▫y = ▫')],
  [[dy, ...piezasDe('= ▫')]],
  [[d2y, ...piezasDe('= ▫')]],
  [piezasDe('y′ = ▫, y(▫) = ▫')],
  [piezasDe('y′′ = ▫, y(0) = ▫')],
  [piezasDe('y′ = ▫·y')],
  [piezasDe('y′ = ▫y(1 − y)')],
  [piezasDe('y′ + ▫y = ▫y²')],
  [piezasDe('x²y′′ + ▫xy′ + ▫y = 0')],
  [piezasDe('x = ▫'), 2],
  [piezasDe('x + ▫x = 0'), 2],
  [piezasDe('x + ▫x = ▫'), 1],
  [piezasDe('y′′′ = ▫')],
];

/** The panel of templates, whose family of differential equations opens; answers where that family stands. */
export function panelPlantillas(c: Lienzo, [x, y, w, h]: Caja, abre: number, marca: number): Caja {
  box(c, x, y, w, 20, { r: 5, fill: A.surface, stroke: A.line, lw: 1 });
  txt(c, 'Buscar…', x + 8, y + 10.5, { size: 8.5, w: 400, color: A.ink4 });
  icono(c, 'fa-solid fa-magnifying-glass', x + w - 10, y + 10, 8, A.ink3);
  let familia: Caja = [x, y, w, 30];
  recorte(c, [x - 2, y + 24, w + 4, h - 24], () => {
    // Six closed rows of 20 come before the family, 120 in all: at abre 0 it starts at y + 146, at
    // abre 1 it has risen to y + 26.
    let fy = y + 26 - 120 * abre;
    for (const una of FAMILIAS) {
      if (una !== DIFERENCIALES) {
        icono(c, 'fa-solid fa-chevron-right', x + 8, fy + 10, 7, A.ink3);
        txt(c, una.t, x + 17, fy + 10.5, { size: 8, w: 500, color: A.ink2, max: w - 22 });
        linea(c, x, fy + 20, x + w, fy + 20, { color: A.lineSoft, w: 1, cap: 'butt' });
        fy += 20;
        continue;
      }
      familia = [x, fy, w, 30];
      const lados = marca > 0 ? { fill: A.accentSoft, stroke: A.accent } : { fill: A.surface, stroke: A.lineSoft };
      box(c, ...familia, { r: 5, lw: 1, ...lados });
      icono(c, `fa-solid fa-chevron-${abre > 0.5 ? 'down' : 'right'}`, x + 8, fy + 15, 7, A.ink3);
      txt(c, 'Ecuaciones diferenciales (se', x + 17, fy + 10, { size: 8, w: 600, color: A.ink });
      txt(c, 'resuelven al escribirlas)', x + 17, fy + 21, { size: 8, w: 600, color: A.ink });
      txt(c, una.filas.length, x + w - 7, fy + 15, { size: 8, w: 600, color: A.ink3, align: 'right' });
      // Sixteen templates make eight rows of 29; the last cell ends 232 below the heading, within
      // the 236 of the full drawer. More rows need a larger number here and in the next step.
      if (abre > 0) recorte(c, [x - 1, fy + 30, w + 2, 236 * abre], () => casillas(c, x, fy + 33, w, abre));
      fy += 30 + 236 * abre;
    }
  });
  return familia;
}

function casillas(c: Lienzo, x: number, y: number, w: number, abre: number): void {
  const lado = (w - 3) / 2;
  for (const [j, [pz, conPuntos]] of PLANTILLAS.entries()) {
    const [bx, by] = [x + (j % 2) * (lado + 3), y + 29 * Math.floor(j / 2)];
    // Cells appear one after another: the first is past its own delay at abre 0.0625, while the
    // last, j = 15, starts at 0.5625 and is through at 0.625.
    con(c, abre * clamp(16 * abre - 0.6 * j, 0, 1), () => {
      box(c, bx, by, lado, 26, { r: 4, fill: A.surface, stroke: A.line, lw: 1 });
      recorte(c, [bx + 2, by + 1, lado - 4, 24], () => {
        const { cajas } = formula(c, pz, bx + lado / 2, by + 16, { tam: 7.5, color: A.ink, align: 'center' });
        // The dots go over the first box, so the dotted letter must open its formula.
        if (conPuntos) puntos(c, cajas[0]!, 7.5, A.ink, conPuntos);
      });
    });
  }
}
