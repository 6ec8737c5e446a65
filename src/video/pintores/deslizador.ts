import { F } from '../kit/escenario';
import { box, circulo } from '../kit/formas';
import { anchoFormula, formula } from '../kit/formula';
import { icono } from '../kit/iconos';
import { A } from '../kit/paletas';
import { con } from '../kit/pincel';
import { txt } from '../kit/texto';
import type { Pieza } from '../kit/tipos';
import type { Caja, Lienzo } from '../tipos';

/** A slider's row: name, track with its knob, value and unit. */
export function deslizador(
  c: Lienzo,
  x: number,
  y: number,
  nombre: string,
  frac: number,
  valor: string,
  unidad: string,
  o: { a?: number; ancho?: number; sel?: boolean } = {},
): { pista: Caja; pomo: readonly [number, number]; valor: Caja; caja: Caja } {
  const cabeza: Pieza[] = [{ griega: nombre }, { op: ':=' }];
  const w = o.ancho ?? 120;
  const x0 = x + anchoFormula(c, cabeza, 17) + 8;
  const bx = x0 + w + 12;
  const px = x0 + w * frac;
  const caja: Caja = [x - 6, y - 22, bx + 86 - x + 6, 32];
  con(c, o.a, () => {
    if (o.sel) box(c, ...caja, { r: 3, stroke: A.accent, lw: 1.2, dash: [3, 2] });
    formula(c, cabeza, x, y, { tam: 17, color: A.ink, colores: { 1: A.define } });
    box(c, x0, y - 7, w, 4, { r: 2, fill: A.line });
    if (frac > 0) box(c, x0, y - 7, w * frac, 4, { r: 2, fill: A.accent });
    circulo(c, px, y - 5, 7, { fill: A.accent, stroke: '#ffffff', lw: 1.5 });
    box(c, bx, y - 15, 44, 20, { r: 4, fill: A.surface, stroke: A.line, lw: 1 });
    txt(c, valor, bx + 38, y - 4.5, { size: 11, w: 400, font: F.mono, color: A.ink, align: 'right' });
    txt(c, unidad, bx + 50, y - 4.5, { size: 12, w: 400, font: F.main, color: A.ink });
    icono(c, 'fa-solid fa-sliders', bx + 76, y - 5, 10, A.ink3);
  });
  return { pista: [x0, y - 14, w, 18], pomo: [px, y - 5], valor: [bx, y - 15, 44, 20], caja };
}
