import type { Pieza } from '../../math/circuito/comun/tipos';
import type { Descomposicion } from '../../math/circuito/tarjeta-pieza/forma';
import type { Serie } from '../../math/circuito/tarjeta-pieza/series';
import type { LecturaPieza } from '../../math/circuito/valor';
import type { CircuitoRegion } from '../../regions/circuito/region';

export type Modo = 'numero' | 'fasor' | 'formula';

/** What the user has chosen in the card and no sheet keeps. */
export interface Ajustes {
  modo: Modo;
  prefijo: string;
  unidad: string;
  serie: Serie;
  /** Bands of the colour code, its tolerance in percent, and the band whose colours are open. */
  bandas: 4 | 5;
  tolerancia: number | null;
  banda: number | null;
}

/** What a card shows: the part, the text of its value and how that is read. */
export interface Estado {
  p: Pieza;
  texto: string;
  /** The text is being typed and not saved yet. */
  vivo: boolean;
  leido: LecturaPieza | null;
}

/** A piece of the card. */
export interface Seccion {
  el: HTMLElement;
  alDia(e: Estado): void;
}

/** The card as its sections see it. */
export interface Ficha {
  readonly r: CircuitoRegion;
  readonly ajustes: Ajustes;
  pieza(): Pieza | null;
  descompone(texto: string): Descomposicion;
  lee(texto: string): LecturaPieza;
  /** In rad/s; null in direct current and where the circuit has none. */
  omega(): number | null;
  /** A value is being typed. */
  vive(texto: string): void;
  /** The typing was taken back. */
  deja(): void;
  /** Saves a value as one undo step. */
  guarda(texto: string, etiqueta: string): void;
  /** The same from a text box, which may now belong to another way of writing. */
  confirma(texto: string, etiqueta: string): void;
  cambia(cambio: Partial<Record<keyof Pieza, unknown>>, etiqueta: string): void;
  /** Says why something could not be taken. */
  avisa(error: string): void;
  confirmaPendiente(): void;
  refresca(): void;
  /** Builds the card anew, and gives the focus to a control. */
  rehaz(clave?: string): void;
}
