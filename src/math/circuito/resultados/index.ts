/*
 * Gathers the functions that write, reduce and check a solved circuit into one object and
 * registers it under its name when the module loads; the `Modulos` entry gives that name its type.
 */
import { registra } from '../../../torv';
import { conIu } from '../hoja/valor';
import { bloque } from './bloque';
import { mallasDe } from './lazos';
import { reduce } from './reduce';
import { PARTES, TITULO_PARTE } from './tipos';

/** A solved circuit, written onto the sheet. */
export const CircuitoResultados = { bloque, PARTES, TITULO_PARTE, reduce, mallasDe, conIu };

declare module '../../../torv' {
  interface Modulos {
    CircuitoResultados: typeof CircuitoResultados;
  }
}
registra('CircuitoResultados', CircuitoResultados);

export type { BloqueResuelto, ClaveParte, OpcionesBloque } from './tipos';
