import type { UnidadDicha } from '../../math/formulas/unidad-de-variable';
export interface Columna {
  /** The title shown above. */
  head: string;
  /** The expression in the table's variable. */
  expr: string;
}

/** What a value table saves besides the keys of every region. */
export interface DatosTabla {
  /** Under this name one column is a vector of the sheet; empty: none. */
  name: string;
  variable: string;
  from: number;
  to: number;
  step: number;
  /** Takes the place of the range when it holds anything but blanks. */
  values: string;
  columns: Columna[];
  /** Null: the last column. */
  exportCol: number | null;
  estilo: string;
  /** Column widths in per cent; empty: automatic. */
  anchos: number[];
  /** The header stays in view while the body scrolls. */
  fija: boolean;
  editorPlegado: boolean;
}

export interface CeldaTabla {
  texto: string;
  /** The value with its unit. */
  completo: string;
  /** In the unit it is shown in. */
  num: number;
  error: string | null;
  /** Its unit is not the column's and stands in the cell. */
  ajena?: true;
}

/** What an evaluation tells the region besides the exported vector. */
export interface ExtraTabla {
  rows: CeldaTabla[][];
  /** Unit of each column, where it has one. */
  units: (string | undefined)[];
  colErrors: (string | null)[];
  /** One sentence for each column that is sound and yet has no value in any row. */
  sinValores: string[];
  /** A column whose unit tells that the variable was meant with one. */
  duda?: string;
  /** A letter that nothing runs over, where no column changes with the variable. */
  recorre?: string;
  /** The unit that the variable lacks in these columns. */
  falta?: UnidadDicha & { variable: string; columnas: number[] };
}

/** The keys that the editing bar writes. */
export type CampoBarra = 'name' | 'variable' | 'from' | 'to' | 'step' | 'values';
