/** What the start-up script leaves on the window for the whole page. */

export type Fallo =
  | { tipo: 'recurso'; archivo: string }
  | { tipo: 'error'; mensaje: string; archivo: string; linea: number; col: number }
  | { tipo: 'promesa'; mensaje: string }
  | FalloCsp;

export interface FalloCsp {
  tipo: 'csp';
  directiva: string;
  uri: string;
  muestra: string;
  archivo: string;
  linea: number;
  soloAviso: boolean;
}

declare global {
  /** The program's version, "0" when the page does not say it. */
  var TORV_VERSION: string;
  /** The last faults, oldest first. Read from the browser's console. */
  var TORV_BITACORA: (Fallo & { hora: string })[];
  /** Names of the modules that did not load; absent while none is missing. */
  var TORV_FALTAN: string[] | undefined;
  /** Violations of the content security policy. */
  var TORV_CSP: FalloCsp[];
}
