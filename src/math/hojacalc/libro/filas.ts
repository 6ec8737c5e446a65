import type { FilaCal, HojaCal } from './tipos';

/** The length of the longest row. */
export function anchoDe(filas: readonly (readonly unknown[])[]): number {
  let ancho = 0;
  for (const fila of filas) if (fila.length > ancho) ancho = fila.length;
  return ancho;
}

/** Takes the empty cells at the end of a new row away. */
export function sinCola<T>(fila: (T | null)[]): (T | null)[] {
  while (fila.length > 0 && !fila.at(-1)) fila.pop();
  return fila;
}

/** Some new rows with the size that they have; empty ones at the end are none. */
export function medidas(celdas: FilaCal[]): Pick<HojaCal, 'celdas' | 'nfil' | 'ncol'> {
  while (celdas.length > 0 && celdas.at(-1)!.length === 0) celdas.pop();
  return { nfil: celdas.length, ncol: anchoDe(celdas), celdas };
}
