import type { RegionDe } from '../base';

export type Celdas = string[][];
export type Vista = 'both' | 'grid' | 'result';

/** What a matrix saves besides the keys of every region. */
export interface DatosMatriz {
  /** The sheet reads the matrix under this name. */
  name: string;
  /** `rows` × `cols` texts: an expression each, or nothing yet. */
  cells: Celdas;
  rows: number;
  cols: number;
  show: Vista;
  /** 1: the last column holds the constant terms of a system. */
  aug: 0 | 1;
}

/** What an evaluation tells the region besides the matrix. */
export interface ExtraMatriz {
  /** Of each cell: null when it is sound, else what is wrong with it. */
  celdas: (string | null)[][];
  /** Nothing has been written in it yet. */
  reciennacida: boolean;
}

export interface Lugar {
  i: number;
  j: number;
}

/** The matrix as the files of its folder see it: the region keeps the state, they act on it. */
export interface RegionMatriz extends RegionDe<DatosMatriz> {
  /** The cell that the row and column commands talk about. */
  activa: Lugar;
  /** The row operations made since the sheet was opened, as a notebook has them. */
  readonly bitacora: string[];
  /** Why the sheet cannot read the matrix under its name. */
  motivoNombre(): string | null;
  flotante(el: HTMLElement, cerrar?: () => void): void;
  enfocaCelda(i: number, j: number): void;
  /** Shows the row operations that were added. */
  pintaResultado(): void;
}
