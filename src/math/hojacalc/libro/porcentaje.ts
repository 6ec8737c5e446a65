import { numeroCsv } from './csv';
import type { CeldaCal } from './tipos';

const PORCENTAJE = /^(.*[^\s%])\s*%$/;

/** The cell of «12,5 %», which counts as 0.125 and goes on showing as it was written; null for another text. */
export function celdaPorcentaje(texto: string, lee: (cifras: string) => number | null): CeldaCal | null {
  const limpio = texto.trim();
  const [, cifras] = PORCENTAJE.exec(limpio) ?? [];
  const n = cifras ? lee(cifras) : null;
  return n === null ? null : ['n', Number((n / 100).toPrecision(15)), limpio];
}

/** What a cell shows, when that is a percentage which tells its whole value: files may show fewer digits than there are. */
export function porcentajeEntero(celda: CeldaCal | null | undefined): string | null {
  const [t, v, mostrado, formula] = celda ?? [];
  if (t !== 'n' || !mostrado || formula !== undefined) return null;
  const dice = (decimal: ',' | '.'): boolean => celdaPorcentaje(mostrado, (c) => numeroCsv(c, decimal))?.[1] === v;
  return dice(',') || dice('.') ? mostrado : null;
}
