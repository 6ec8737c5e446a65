/*
 * Divides a cell into a grid of equal parts by repeating the cut that the pencil makes. `divideEn`
 * first cuts the cell into columns, then cuts that whole row of parts downwards. After each cut
 * the table is measured again and the new neighbour looked up in the fresh grid, because the old
 * one no longer fits. When a cut is refused the work stops, and the parts already made stay.
 */
import { type Mapa, type PlanParte, TablaRejilla } from '../../math/textos/tabla-rejilla';
import type { Celda } from '../../regions/text/tabla';
import { type Geometria, geometria, type Texto } from './geometria';
import { aplicaParte } from './lapiz';

interface Caja {
  x0: number;
  x1: number;
  y0: number;
  y1: number;
}

function cajaDe({ m, X, Y }: Geometria, celdas: readonly Celda[]): Caja | null {
  const sitios = celdas.map((celda) => m.celdas[m.de(celda)]);
  // This has to come before `zona`: an empty group, or a cell that the grid doesn't know, has no
  // box.
  if (sitios.length === 0 || sitios.includes(undefined)) return null;
  const z = TablaRejilla.zona(
    m,
    celdas.map((celda) => m.de(celda)),
  );
  return { x0: X[z.c0]!, x1: X[z.c1 + 1]!, y0: Y[z.f0]!, y1: Y[z.f1 + 1]! };
}

/** Cuts a group of cells at a part of its width, or of its height; false when the parts would be too small. */
function corta(r: Texto, tabla: HTMLTableElement, celdas: readonly Celda[], parte: number, vert: boolean): boolean {
  const g = geometria(tabla);
  const caja = g && cajaDe(g, celdas);
  if (!g || !caja) return false;
  const { x0, x1, y0, y1 } = caja;
  const largo = vert ? x1 - x0 : y1 - y0;
  const pos = (vert ? x0 : y0) + largo * parte;
  // A third of the smaller part, held between 0.5 and 6 pixels, so that a nearby line doesn't
  // swallow a narrow cut. A width of 30 cut at 1/3 gives about 3.3.
  const tol = Math.max(0.5, Math.min(6, (largo * Math.min(parte, 1 - parte)) / 3));
  // The stroke stops a pixel short of the group's edges at both ends, which keeps it inside these
  // cells.
  const raya = vert ? { x0: pos, x1: pos, y0: y0 + 1, y1: y1 - 1 } : { x0: x0 + 1, x1: x1 - 1, y0: pos, y1: pos };
  const plan: PlanParte | { error: string } = TablaRejilla.planDibuja(g.m, g.X, g.Y, raya, tol);
  if ('error' in plan) return false;
  aplicaParte(r, tabla, g, plan);
  return true;
}

function siguiente(tabla: HTMLTableElement, celda: Celda, vert: boolean): Celda | null {
  const g = geometria(tabla);
  const sitio = g?.m.celdas[g.m.de(celda)];
  if (!g || !sitio) return null;
  const { f, c, cs, rs } = sitio;
  const m: Mapa = g.m;
  // The place just past the cell's span, to the right or below. Beyond the table there is none,
  // and -1 leads to null.
  const k = (vert ? m.ocupa[f]?.[c + cs] : m.ocupa[f + rs]?.[c]) ?? -1;
  return g.m.els[k] ?? null;
}

/** Divides a cell into equal parts, as far as they fit: how many came out, and the parts row by row. */
export function divideEn(
  r: Texto,
  tabla: HTMLTableElement,
  celda: Celda,
  filas: number,
  cols: number,
): { cols: number; filas: number; celdas: Celda[] } {
  const primera = [celda];
  for (let i = 1; i < cols; i++) {
    const ultima = primera.at(-1)!;
    // Each cut takes its share of what is left: for three columns, 1/3 of the cell and then 1/2 of
    // the remainder.
    const otra = corta(r, tabla, [ultima], 1 / (cols - i + 1), true) ? siguiente(tabla, ultima, true) : null;
    if (!otra) break;
    primera.push(otra);
  }
  const todas = [primera];
  for (let j = 1; j < filas; j++) {
    const ultima = todas.at(-1)!;
    // All the cells of the last row are cut together, so their parts share one line.
    if (!corta(r, tabla, ultima, 1 / (filas - j + 1), false)) break;
    const debajo = ultima.map((otra) => siguiente(tabla, otra, false));
    if (debajo.includes(null)) break;
    todas.push(debajo as Celda[]);
  }
  return { cols: primera.length, filas: todas.length, celdas: todas.flat() };
}
