import { textoCelda } from './texto';
import type { HojaCal } from './tipos';

/** The first rows and columns as texts. */
export interface Vista {
  filas: string[][];
  nf: number;
  nc: number;
  recortada: boolean;
}

export function vista(hoja: HojaCal, maxFilas = 40, maxCols = 12, sinCalculos = false): Vista {
  const nf = Math.min(hoja.nfil, maxFilas || 40);
  const nc = Math.min(hoja.ncol, maxCols || 12);
  const filas = hoja.celdas
    .slice(0, nf)
    .map((fila) =>
      Array.from({ length: Math.min(nc, fila.length) }, (_, c) =>
        sinCalculos && fila[c]?.[3] ? '' : textoCelda(fila[c]),
      ),
    );
  return { filas, nf, nc, recortada: hoja.nfil > nf || hoja.ncol > nc };
}
