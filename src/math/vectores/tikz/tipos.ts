import type { Lectura, Vector } from '../base/modelo';
import type { ResultadoVectores } from '../resultados/tipos';

/** A vector as it is drawn: its components in the unit that all of its magnitude share. */
export interface VectorLeido {
  v: Vector;
  r: Lectura | null;
  comps: readonly number[] | null;
}

export interface OpcionesTikz {
  leidos: readonly VectorLeido[];
  /** In the same units. */
  resultados: readonly ResultadoVectores[];
  /** The picture alone, to be pasted. */
  solo?: boolean;
  /** From where a figure in space is seen, in degrees. */
  camara?: { azimut?: number; elevacion?: number };
}

export interface Figura {
  /** Before the picture. */
  antes: string[];
  abre: string;
  lineas: string[];
}
