import { claveFmt, textoConFormato } from './formato';
import { textoCelda } from './texto';
import type { HojaCal } from './tipos';

/** The first rows and columns as texts. */
export interface Vista {
  filas: string[][];
  nf: number;
  nc: number;
  recortada: boolean;
}

/** How much of a sheet is shown where nobody says it. */
export const TOPES_VISTA = { filas: 40, cols: 12 };

export function vista(
  hoja: HojaCal,
  maxFilas = TOPES_VISTA.filas,
  maxCols = TOPES_VISTA.cols,
  sinCalculos = false,
): Vista {
  const nf = Math.min(hoja.nfil, maxFilas || TOPES_VISTA.filas);
  const nc = Math.min(hoja.ncol, maxCols || TOPES_VISTA.cols);
  const filas = hoja.celdas
    .slice(0, nf)
    .map((fila, r) =>
      Array.from({ length: Math.min(nc, fila.length) }, (_, c) =>
        sinCalculos && fila[c]?.[3] ? '' : textoConFormato(fila[c], hoja.fmt?.[claveFmt(r, c)]),
      ),
    );
  return { filas, nf, nc, recortada: hoja.nfil > nf || hoja.ncol > nc };
}

/** As far as something is written in a sheet: the empty rest is no loss. */
export function escrita({ celdas }: HojaCal): { filas: number; cols: number } {
  const largos = celdas.map((fila) => fila.findLastIndex((c) => textoCelda(c) !== '') + 1);
  return { filas: largos.findLastIndex((n) => n > 0) + 1, cols: Math.max(0, ...largos) };
}
