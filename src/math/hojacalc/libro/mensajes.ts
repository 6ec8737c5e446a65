import type { FilaCal, Libro } from './tipos';

/** A part of a workbook on its way. In one piece a big one would hold the page while it is unpacked. */
export interface Trozo {
  id: number;
  hoja: number;
  filas: readonly FilaCal[];
}

/** What the page asks of the worker. The rows of a workbook travel before. */
export type Pedido =
  { id: number; op: 'lee'; buf: ArrayBuffer; nombre: string } | { id: number; op: 'xlsx'; libro: Libro };

export type Respuesta =
  | { id: number; ok: true; libro: Libro }
  | { id: number; ok: true; buf: ArrayBuffer }
  | { id: number; ok: false; msg: string };

export const esTrozo = (mensaje: object): mensaje is Trozo => 'filas' in mensaje;

/** Some milliseconds of work for whoever unpacks them. */
const CELDAS = 10_000;

/** The workbook without its rows; these go in parts. */
export const armazon = <L extends Libro>(libro: L): L => ({
  ...libro,
  hojas: libro.hojas.map((hoja) => ({ ...hoja, celdas: [] })),
});

export function* trocea(id: number, { hojas }: Libro): Generator<Trozo> {
  for (const [hoja, { celdas }] of hojas.entries()) {
    for (let r = 0; r < celdas.length; ) {
      const desde = r;
      for (let n = 0; r < celdas.length && n < CELDAS; r++) n += celdas[r]!.length + 1;
      yield { id, hoja, filas: celdas.slice(desde, r) };
    }
  }
}

/** Puts the rows that came before into their workbook. */
export function arma<L extends Libro>(libro: L, trozos: readonly Trozo[]): L {
  const filas = libro.hojas.map((): FilaCal[] => []);
  for (const trozo of trozos) for (const fila of trozo.filas) filas[trozo.hoja]!.push(fila);
  return { ...libro, hojas: libro.hojas.map((hoja, i) => ({ ...hoja, celdas: filas[i]! })) };
}
