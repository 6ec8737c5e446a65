import { claveFmt } from '../../math/hojacalc/libro/formato';
import { type Lugar, rellena } from './puro/rellena';
import type { HojaCalcRegion } from './region';
import { muestraSeleccion } from './seleccion';

/** Continues the chosen cells as far as a place, with their formats, and chooses all of them. */
export function rellenaHasta(r: HojaCalcRegion, dest: Lugar, etiqueta = 'Rellenar'): boolean {
  if (!r.editable()) return false;
  const { sel } = r;
  const hoja = r.hoja();
  const hecho = rellena(hoja, sel, dest);
  if (!hecho) return false;
  const { r0, c0, bloque } = hecho;
  const [alto, ancho] = [sel.r1 - sel.r0 + 1, sel.c1 - sel.c0 + 1];
  const ciclo = (i: number, n: number): number => ((i % n) + n) % n;
  const fmts = bloque.map((fila, i) =>
    fila.map(
      (_, j) => hoja.fmt?.[claveFmt(sel.r0 + ciclo(r0 + i - sel.r0, alto), sel.c0 + ciclo(c0 + j - sel.c0, ancho))],
    ),
  );
  if (!r.ponCeldas(r0, c0, bloque, etiqueta, fmts)) return false;
  r.sel = {
    ...sel,
    r0: Math.min(sel.r0, r0),
    c0: Math.min(sel.c0, c0),
    r1: Math.max(sel.r1, r0 + bloque.length - 1),
    c1: Math.max(sel.c1, c0 + bloque[0]!.length - 1),
  };
  muestraSeleccion(r);
  return true;
}

const ABAJO = 'Rellenar hacia abajo';

/** Down to where the data beside the selection end. */
export function rellenaJunto(r: HojaCalcRegion): void {
  const { r1, c0, c1 } = r.sel;
  const { celdas, nfil } = r.hoja();
  const hasta = (c: number): number => {
    let fila = r1;
    while (c >= 0 && fila + 1 < nfil && celdas[fila + 1]?.[c]) fila++;
    return fila;
  };
  const izquierda = hasta(c0 - 1);
  const fila = izquierda > r1 ? izquierda : hasta(c1 + 1);
  if (fila > r1) rellenaHasta(r, { r: fila, c: c0 }, ABAJO);
}

/** The first chosen row over all the others. */
export function rellenaAbajo(r: HojaCalcRegion): void {
  const antes = r.sel;
  if (antes.r0 === antes.r1) return;
  r.sel = { ...antes, r1: antes.r0, ar: antes.r0, columnaEntera: false };
  if (!rellenaHasta(r, { r: antes.r1, c: antes.c0 }, ABAJO)) r.sel = antes;
}
