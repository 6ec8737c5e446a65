import { type Elegido, ultimaFila } from '../../../math/hojacalc/libro/rangos';
import type { HojaCal } from '../../../math/hojacalc/libro/tipos';
import { cadaCelda } from './formatos';

export interface Resumen {
  /** Cells that hold something, and those of them that are numbers. */
  cuenta: number;
  n: number;
  suma: number;
  promedio: number | null;
  min: number | null;
  max: number | null;
}

/** What the chosen cells hold; each counts once. */
export function resumen(hoja: HojaCal, rangos: readonly Elegido[]): Resumen {
  const usados = rangos.flatMap((R): Elegido[] => {
    const { r0, c0 } = R;
    const [r1, c1] = [Math.min(ultimaFila(hoja, R), hoja.nfil - 1), Math.min(R.c1, hoja.ncol - 1)];
    return r1 >= r0 && c1 >= c0 ? [{ r0, r1, c0, c1 }] : [];
  });
  const r = { cuenta: 0, n: 0, suma: 0, min: Number.POSITIVE_INFINITY, max: Number.NEGATIVE_INFINITY };
  cadaCelda(hoja, usados, (i, j) => {
    const celda = hoja.celdas[i]?.[j];
    if (!celda) return;
    r.cuenta++;
    if (celda[0] !== 'n') return;
    const v = celda[1] as number;
    r.n++;
    r.suma += v;
    if (v < r.min) r.min = v;
    if (v > r.max) r.max = v;
  });
  return r.n > 0 ? { ...r, promedio: r.suma / r.n } : { ...r, promedio: null, min: null, max: null };
}
