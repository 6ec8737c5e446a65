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
  /** How a letter of its cells was taken that may be meant otherwise. */
  lectura?: string | undefined;
}

export interface Lugar {
  i: number;
  j: number;
}
