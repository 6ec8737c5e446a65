export interface HojaRed {
  tipo: 'R';
  /** In ohms. */
  valor: number;
  /** R1, R2… when it is one of the list. */
  nombre: string | null;
  idx: number | null;
  /** As it was written, when it stands in place. */
  texto?: string;
  /** The order of writing. */
  k: number;
}

export interface GrupoRed {
  tipo: 'serie' | 'paralelo';
  /** Two or more, none of its own kind. */
  hijos: Red[];
}

export type Red = HojaRed | GrupoRed;

interface Circula {
  V: number;
  I: number;
}

export type HojaResuelta = HojaRed & Circula;

export interface GrupoResuelto extends Circula {
  tipo: 'serie' | 'paralelo';
  hijos: RedResuelta[];
  /** What it is equivalent to, in ohms. */
  valor: number;
  /** R_eq for the whole, R_A, R_B… for the others. */
  _nombre: string;
}

/** A network with the voltage and the current of each part of it. */
export type RedResuelta = HojaResuelta | GrupoResuelto;
