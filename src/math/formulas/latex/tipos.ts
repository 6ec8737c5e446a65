import type { Salida } from './salida';

/** One translation: what all its readers share. */
export interface Llamada {
  readonly unidades: boolean;
  /** The whole formula says that two things are equal and asks for nothing: what is only notation may stand in it. */
  readonly afirma: boolean;
  /** Translates a piece of LaTeX. */
  conv(latex: string): string;
  duda(tipo: string, mensaje: string, soloEscritura?: boolean): void;
  /** Counts characters that are read once more, so that no text keeps the page waiting. */
  gasta(caracteres: number): void;
}

/** Where the reading of one piece of LaTeX stands. */
export interface Lectura {
  readonly s: string;
  i: number;
  readonly sal: Salida;
  readonly ll: Llamada;
}

/** Reads what a command begins; `i` stands right after its name. */
export type Manejador = (c: Lectura, nombre: string) => void;

/** A stretch of the source and the position after it. */
export interface Trozo {
  txt: string;
  fin: number;
}
