import type { Elegida, P2, ResultadoCircuito, TipoPieza, Valores } from '../../math/circuito/comun/tipos';

// --- what a recalculation gives ------------------------------------------------------------------------------------

export interface Aviso {
  texto: string;
  /** The part that it is about. */
  id?: string;
  /** It is about the angular frequency. */
  w?: true;
}

/** What the sheet's last recalculation left. Records by part id have no prototype. */
export interface Evaluacion {
  valores: Valores;
  /** How each value was read, for the card. */
  info: Record<string, unknown>;
  /** The texts that were read. */
  textos: Record<string, string>;
  errores: Aviso[];
  avisos: Aviso[];
  /** Null when there was nothing to solve, or an error before it. */
  res: ResultadoCircuito | null;
}

// --- the editor ----------------------------------------------------------------------------------------------------

export type Anotacion = 'tierra' | 'rotulo' | 'corriente' | 'lazo' | 'tension' | 'texto';
export type Herramienta = 'sel' | 'cable' | 'borrar' | Anotacion | TipoPieza;

/** What the pointer hit: an element, a part's label or one of the handles that stretch it. */
export interface Tocada {
  k: Elegida['k'] | 'etq' | 'asa';
  id: string;
  borne?: 'a' | 'b';
}

/** One end of a part. */
export interface Asa {
  pieza: string;
  borne: 'a' | 'b';
}

interface Tramo {
  desde: P2;
  hasta: P2;
}

/** What is being dragged. Points are in grid units. */
export type Gesto =
  | ({ tipo: 'mover' | 'pieza' | 'corriente' | 'lazo' } & Tramo)
  | ({ tipo: 'estira' } & Asa & Tramo)
  | ({ tipo: 'etq'; pieza: string; etq: { dx: number; dy: number } } & Tramo)
  | ({ tipo: 'caja'; suma: boolean } & Tramo)
  /** `asa`: it began on the handle of a part, which it stretches again when it leaves the other terminal. */
  | ({ tipo: 'cable'; mayus: boolean; asa?: Asa } & Tramo);

/** A wire that is drawn click by click: its corners so far, and where its loose end is. */
export interface Cableado {
  pts: P2[];
  hasta: P2;
  mayus: boolean;
  /** Its loose end goes with the keys, not with the pointer. */
  conTeclas?: boolean;
}

/** What is carried from the palette over the drawing. */
export interface Fantasma {
  que: TipoPieza | Anotacion;
  p: P2;
  giro: number;
}

/** The card of a part, while one is open. */
export interface TarjetaAbierta {
  readonly abierta: boolean;
  readonly pid: string | null;
  abre(id: string, foco?: string): boolean;
  /** Follows the selection; without exactly one part it closes. */
  sigue(): void;
  cierra(volverFoco?: boolean): void;
  /** Takes in what is being typed. */
  confirmaPendiente(): void;
}
