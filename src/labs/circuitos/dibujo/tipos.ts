import type { PuntosPlano, TextoPlano } from '../../../kits/plano/tipos';
import type { Recorrido } from '../../../math/circuito/simbolos';
import type { ObjetoPlano } from '../../../regions/lab';

/** A way through the wires on which the dots of a current run. */
export interface Camino {
  camino: Recorrido;
  puntos: PuntosPlano & ObjetoPlano;
  /** The branch whose current it is; the whole circuit's when missing. */
  rama?: 'R' | 'L' | 'C';
}

export type Lectura = TextoPlano & ObjetoPlano;

/** A schematic that stands still but for what `lect` and `caminos` hold: readings, still empty, and dots. */
export interface Esquema<K extends string = string> {
  objs: ObjetoPlano[];
  lect: Partial<Record<K, Lectura>>;
  caminos: Camino[];
}

/** What is written beside the source and the parts. */
export type Valores = Partial<Record<'fuente' | 'fuente2' | 'R' | 'L' | 'C', string>>;
