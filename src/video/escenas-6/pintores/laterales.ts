/*
 * Draws pieces for a side panel: the panel split between symbols and variables, the variables in a
 * floating window, and a row of buttons with one chosen. The split panel and the window list the
 * same `VARS`, so an edit there shows in both. `segmentos` is independent of them and returns its
 * boxes to the caller.
 */
import { box, linea } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A, A_OSCURO, type Paleta } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { ancho, txt } from '../../kit/texto';
import type { PintaZona } from '../../kit/tipos';
import { listaVariables, teclasSimbolos } from '../../kit/ventana';
import type { Caja, Lienzo } from '../../tipos';

const VARS = [
  ['m', '5 kg'],
  ['a', '9,8 m/s²'],
  ['F', '49 N'],
] as const;

/** The side panel with «Variables» coming in below «Símbolos». */
export const lateralPartido =
  (e: number): PintaZona =>
  (c, [x, y, w], P) => {
    // The keys are drawn first because their height decides where the lower half goes. They stay
    // outside `con`, so `e` reaches the variables alone, whose place does not depend on it.
    const alto = teclasSimbolos(c, x, y, w, P, 4);
    con(c, e, () => {
      const medio = y + alto + 14;
      linea(c, x - 6, medio, x + w + 6, medio, { color: P.line, w: 1, cap: 'butt' });
      txt(c, 'Variables', x, medio + 14, { size: 8, w: 600, color: P.accent });
      listaVariables(c, x, medio + 30, w, P, VARS);
    });
  };

/** «Variables» in a window of its own. */
export function flotante(c: Lienzo, r: Caja, a: number, P: Paleta = A): void {
  const [x, y, w, h] = r;
  con(c, a, () => {
    box(c, x, y, w, h, {
      r: 8,
      fill: P.chassis,
      stroke: P.line,
      lw: 1,
      sombra: 26,
      sombraColor: 'rgba(0,0,0,.55)',
    });
    box(c, x + 1, y + 1, w - 2, 25, { r: 7, fill: P.sunk });
    linea(c, x, y + 26, x + w, y + 26, { color: P.line, w: 1, cap: 'butt' });
    icono(c, 'fa-solid fa-list-ul', x + 14, y + 13, 10, P.accent);
    txt(c, 'Variables', x + 25, y + 13.5, { size: 10.5, w: 600, color: P.ink });
    for (const [i, ic] of [
      'fa-regular fa-window-maximize',
      'fa-solid fa-arrow-right-to-bracket',
      'fa-solid fa-xmark',
    ].entries()) {
      icono(c, ic, x + w - 52 + 19 * i, y + 13, 9.5, P.ink2);
    }
    // Above 200 wide the window gets a search field, and the list starts at 66 instead of 36 to
    // clear it. `h` shapes only the frame and does not limit the list.
    const ancha = w > 200;
    const margen = ancha ? 8 : 6;
    if (ancha) {
      box(c, x + 8, y + 34, w - 16, 20, { r: 4, fill: P.surface, stroke: P.line, lw: 1 });
      icono(c, 'fa-solid fa-magnifying-glass', x + 18, y + 44, 8.5, P.ink3);
      txt(c, 'Buscar…', x + 28, y + 44.5, { size: 9.5, w: 400, color: P.ink3 });
    }
    listaVariables(c, x + margen, y + (ancha ? 66 : 36), w - 2 * margen, P, VARS);
  });
}

/** Buttons of which one is chosen. */
export function segmentos(
  c: Lienzo,
  x: number,
  y: number,
  ops: readonly string[],
  activo: number,
  a: number,
  P: Paleta = A,
): Caja[] {
  let bx = x;
  const cajas = ops.map((s): Caja => {
    const w = ancho(c, s, 10.5, 600) + 22;
    // `bx` moves on before the box is returned, so the next line takes the step back off. Texts 40
    // and 50 wide from an `x` of 10 give boxes at 10 and 76, of widths 62 and 72.
    bx += w + 4;
    return [bx - w - 4, y, w, 22];
  });
  con(c, a, () => {
    for (const [i, caja] of cajas.entries()) {
      const puesto = i === activo;
      const lados = puesto ? { fill: P.accent, stroke: P.accent } : { fill: P.surface, stroke: P.line };
      box(c, ...caja, { r: 4, lw: 1, ...lados });
      // The palette is compared by identity, so a copy of the dark one would get white letters.
      const sobre = P === A_OSCURO ? '#08111C' : '#FFFFFF';
      const letra = { size: 10.5, w: 600, color: puesto ? sobre : P.ink, align: 'center' } as const;
      txt(c, ops[i]!, caja[0] + caja[2] / 2, y + 11.5, letra);
    }
  });
  return cajas;
}
