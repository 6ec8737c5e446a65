import type { Valor } from '../../../core/evaluador/valores';
import type { Dim, Unit } from '../../../core/unidades/tipos';

/** How a vector was written. */
export type FormaVector = 'puntos' | 'polar' | 'rumbo' | 'azimut' | 'hoja' | 'componentes';

/** A vector text that was understood. */
export interface LecturaVector {
  ok: true;
  n: 2 | 3;
  /** In SI units. */
  comps: number[];
  /** In the unit as written. */
  valores: number[];
  /** Null when it has none. */
  dim: Dim | null;
  /** The unit as written; empty when there is none. */
  unidad: string;
  /** From the written unit to SI. */
  factor: number;
  unit: Unit | null;
  forma: FormaVector;
  avisos: string[];
  error: null;
  /** The vector in words, so that the user sees what was understood. */
  legible: string;
  /** Modulus and angle in words; plane vectors only. */
  polar?: string;
  /** Of two points: the first, in the written unit and in SI. */
  desde?: number[];
  desdeSI?: number[];
}

export interface FallaVector {
  ok: false;
  error: string;
  /** It could be read in two ways. */
  ambigua: boolean;
  avisos: string[];
  legible: '—';
}

export interface OpLectura {
  /** So many components it must have. */
  n?: number;
  /** Two components or three. */
  hasta3?: boolean;
  /** The dimension it must have. */
  dim?: Dim;
  /** Reads a piece that names the sheet's variables, for a place that counts in a unit; throws when it cannot. */
  evalua?(texto: string, unidad?: string): Valor | number;
}

/** One step of a worked operation. */
export interface PasoOperacion {
  titulo: string;
  txt?: string;
  tex?: string;
  nota?: string;
}
