import { ejes, type OpcionesEjes } from '../../kit/ejes';
import { F } from '../../kit/escenario';
import { box, circulo, linea } from '../../kit/formas';
import { anchoFormula, formula } from '../../kit/formula';
import { icono } from '../../kit/iconos';
import { A, C } from '../../kit/paletas';
import { brilla, con } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import type { Dominio, MapaEjes, Pieza } from '../../kit/tipos';
import type { Caja, Lienzo } from '../../tipos';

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

/** A plot on the sheet; what is drawn in it takes its axes. */
export function grafica(
  c: Lienzo,
  [x, y, w, h]: Caja,
  dom: Dominio,
  o: OpcionesEjes & { sel?: boolean; entrada?: string } = {},
): { E: MapaEjes; plano: Caja; caja: Caja } {
  const plano: Caja = [x + 8, y + 30, w - 16, h - 50];
  const r: Caja = [plano[0] + 34, plano[1] + 30, plano[2] - 48, plano[3] - 52];
  con(c, o.a, () => {
    box(c, x, y, w, h, {
      r: 6,
      fill: A.surface,
      stroke: o.sel ? A.accent : A.line,
      lw: o.sel ? 1.5 : 1,
      sombra: 8,
      sombraColor: 'rgba(20,30,45,.14)',
    });
    icono(c, 'grafica', x + 16, y + 15, 12, A.accent);
    const letra = { size: 8.5, w: 400, font: F.mono };
    txt(c, o.entrada ?? 'f(x), y = …, x² + y² = 4', x + 28, y + 15.5, {
      ...letra,
      color: o.entrada ? A.ink : A.ink3,
      max: w - 40,
    });
    box(c, ...plano, { r: 4, fill: A.paper, stroke: A.lineSoft, lw: 1 });
    for (const [i, ic] of ['fa-solid fa-expand', 'fa-solid fa-arrows-to-circle'].entries()) {
      box(c, plano[0] + 5 + 19 * i, plano[1] + 5, 16, 16, { r: 3, fill: A.surface, stroke: A.line, lw: 1 });
      icono(c, ic, plano[0] + 13 + 19 * i, plano[1] + 13, 8, A.ink2);
    }
    box(c, plano[0] + plano[2] - 67, plano[1] + 5, 62, 16, { r: 3, fill: A.surface, stroke: A.line, lw: 1 });
    txt(c, 'VISTA', plano[0] + plano[2] - 60, plano[1] + 13.5, { size: 7.5, w: 600, color: A.ink3 });
    txt(c, 'arrastra: mover · rueda: zoom · dos dedos…', x + 10, y + h - 9, { ...letra, color: A.ink3, max: w - 20 });
  });
  const E = ejes(c, r, dom, { claro: true, tam: 10, ...o });
  return { E, plano, caja: [x, y, w, h] };
}

/** A quantity of the sheet as a disc on the dark ground, its value below it. */
export function nodo(
  c: Lienzo,
  x: number,
  y: number,
  pz: readonly Pieza[],
  valor: string,
  o: {
    a?: number;
    r?: number;
    color?: string;
    brillo?: number;
    icono?: string;
    colorValor?: string;
    tamValor?: number;
  } = {},
): void {
  con(c, o.a, () => {
    const r = o.r ?? 34;
    const brillo = o.brillo ?? 0;
    const color = o.color ?? C.acento;
    con(c, 1, () => {
      if (brillo > 0) brilla(c, color, 30 * brillo);
      circulo(c, x, y, r, { fill: C.bg2, stroke: color, lw: 3 + 2 * brillo });
    });
    if (o.icono) icono(c, o.icono, x, y, 0.95 * r, color);
    else formula(c, pz, x, y + 0.32 * r, { tam: 0.95 * r, align: 'center' });
    txt(c, valor, x, y + r + 20, {
      size: o.tamValor ?? 19,
      w: 600,
      color: o.colorValor ?? C.resultado,
      align: 'center',
    });
  });
}

/** What joins two discs, with the head between them. */
export function union(
  c: Lienzo,
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  r: number,
  p: number,
  color: string,
): void {
  const largo = Math.hypot(x2 - x1, y2 - y1);
  const [ux, uy] = [(x2 - x1) / largo, (y2 - y1) / largo];
  linea(c, x1 + ux * (r + 6), y1 + uy * (r + 6), x2 - ux * (r + 8), y2 - uy * (r + 8), { color, w: 2.5, p });
}
