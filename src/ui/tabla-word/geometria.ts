import type { MapaDom } from '../../core/ajenos';
import { type Frontera, TablaRejilla } from '../../math/textos/tabla-rejilla';
import { tablasDe } from '../../regions/text/tabla';
import { TORV } from '../../torv';

/** A table on the screen: its grid, and where each column and row begins, in window pixels. */
export interface Geometria {
  m: MapaDom;
  X: number[];
  Y: number[];
}

/** A text whose tables are under the pointer. */
export type Texto = InstanceType<NonNullable<typeof TORV.TextRegion>>;

export interface FronteraBajo {
  tabla: HTMLTableElement;
  g: Geometria;
  fr: Frontera;
}

/** This near to a line the pointer is on it. */
const TOL = 4;

export function geometria(tabla: HTMLTableElement): Geometria | null {
  const m = TORV.TextKit?.rejillaDe(tabla);
  if (!m?.cols || !m.filas) return null;
  const rects = m.els.map((celda) => celda.getBoundingClientRect());
  return { m, ...TablaRejilla.fronterasMedidas(m, rects) };
}

let medida: { tabla: HTMLTableElement; clave: string; g: Geometria | null } | null = null;

/** The same, measured once for each place of the table: for the pointer that moves over it. */
export function geometriaFresca(tabla: HTMLTableElement): Geometria | null {
  const { left, top, width, height } = tabla.getBoundingClientRect();
  const clave = [left, top, width, height].join();
  if (medida?.tabla !== tabla || medida.clave !== clave) medida = { tabla, clave, g: geometria(tabla) };
  return medida.g;
}

export const olvidaGeometria = (): void => {
  medida = null;
};

/** The table of a text at a point, or within so many pixels of it. */
export function tablaEn(r: Texto, x: number, y: number, tol: number): HTMLTableElement | null {
  const cerca = tablasDe(r).filter((tabla) => {
    const c = tabla.getBoundingClientRect();
    return c.width > 0 && x >= c.left - tol && x <= c.right + tol && y >= c.top - tol && y <= c.bottom + tol;
  });
  // one inside a cell is meant before the one around it
  return cerca.at(-1) ?? null;
}

/** The line under a point, if it can be dragged. */
export function fronteraBajo(r: Texto, x: number, y: number): FronteraBajo | null {
  const tabla = tablaEn(r, x, y, TOL);
  const g = tabla && geometriaFresca(tabla);
  const fr = g && TablaRejilla.fronteraEn(g.m, g.X, g.Y, x, y, TOL);
  return tabla && g && fr ? { tabla, g, fr } : null;
}
