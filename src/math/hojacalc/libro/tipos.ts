/** n number, s text, b truth value, d date, e error, f formula without a result. */
export type TipoCelda = 'n' | 's' | 'b' | 'd' | 'e' | 'f';

/** `texto` is what the source showed; a cell with a formula has all four. Dates are ISO texts. */
export type CeldaCal = readonly [
  t: TipoCelda,
  v: number | string | boolean | null,
  texto?: string | null,
  formula?: string,
];

export type FilaCal = readonly (CeldaCal | null)[];

export type TipoNumero = 'num' | 'mil' | 'pct' | 'cien';

/** How a cell looks. Only what is set is there. */
export interface FormatoCelda {
  b?: 1;
  i?: 1;
  u?: 1;
  /** Colours of the letter and of the background, «#rrggbb». */
  c?: string;
  f?: string;
  a?: 'l' | 'c' | 'r';
  nf?: TipoNumero;
  d?: number;
}

/** The name that stands above a column's letter. */
export interface NombreCol {
  n: string;
  b?: 1;
  c?: string;
  f?: string;
}

/** One sheet. Nothing in it is ever changed in place: an edit makes a new one that shares the rows it left alone. */
export interface HojaCal {
  readonly nombre: string;
  readonly nfil: number;
  readonly ncol: number;
  readonly celdas: readonly FilaCal[];
  /** Sizes that the user changed, in pixels, by index. */
  readonly anchos?: Readonly<Record<string, number>>;
  readonly altos?: Readonly<Record<string, number>>;
  /** Row 1 holds the titles and stays in sight. */
  readonly titulos?: 1;
  readonly nombresCol?: Readonly<Record<string, NombreCol>>;
  /** By «row,column», both from 0. */
  readonly fmt?: Readonly<Record<string, FormatoCelda>>;
}

export interface Libro {
  readonly hojas: readonly HojaCal[];
  /** What a file that was just read lost on the way. */
  readonly avisos?: string[];
}

/** Rows and columns from 0, both ends included. */
export interface Rectangulo {
  c0: number;
  r0: number;
  c1: number;
  r1: number;
}

export interface Rango extends Rectangulo {
  hoja: string | null;
  /** Then `r1` is infinite. */
  columnaEntera?: true;
}

/** Cells taken out of a sheet, and where they began. */
export interface Bloque<T = CeldaCal | null> {
  celdas: T[][];
  r0: number;
  c0: number;
}
