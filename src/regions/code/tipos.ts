import type { DatoPy, ErrorPython, Vars } from '../../math/algebra/sympy/celdas/tipos';

/** What a cell hands to Python with its program. */
export interface Entradas {
  /** SI numbers, truth values, texts and rows of numbers, by Python name. */
  vars: Vars;
  /** SI unit of each quantity and matrix; empty for a plain number. */
  unidades: Record<string, string>;
  /** Python definitions of the sheet's block programs. */
  preludio: string;
  /** Names of those programs. */
  funciones: string[];
}

/** What the last run gave, as it is saved with the sheet. */
export interface Salidas {
  stdout: string;
  repr: string | null;
  resultado: DatoPy;
  error: ErrorPython | null;
  /** PNG images as base64 text. */
  figuras: string[];
  /** ISO 8601, in UTC. */
  fecha: string;
}

/** Lines and columns from 1; the end is exclusive. */
export interface Marca {
  linea: number;
  col: number;
  lineaFin: number;
  colFin: number;
  msg: string;
}

/** Who put a mark: the check while writing, or the last run. */
export type DuenoMarca = 'torv-sintaxis' | 'torv-ejecucion';

/** The code editor of a cell. */
export interface EditorPy {
  texto(): string;
  /** Replaces the text in one step that the editor's undo takes back. */
  pon(texto: string): void;
  /** Types at the caret, over what is selected. */
  escribe(texto: string): void;
  /** Its lines in colours, for paper. */
  renglones(): (string | HTMLElement)[][];
  foco(): void;
  /** Replaces all marks of an owner. */
  marca(dueno: DuenoMarca, marcas: readonly Marca[]): void;
  /** Underlines the error of a run, or nothing. */
  marcaFallo(error: ErrorPython | null): void;
  /** Checks the syntax after a pause, in ms; a new call replaces the one that waits. */
  revisa(ms?: number): void;
  destruye(): void;
}

/** What the editor asks of the cell it belongs to. */
export interface CeldaDelEditor {
  /** The text that the editor starts with. */
  readonly code: string;
  /** The user changed the text. */
  _cambia(texto: string): void;
  run(): unknown;
  variables(): Entradas;
  /** Tells something beside the title. A brief message stays there; a long one may take a line of its own. */
  di(mensaje: string, breve?: boolean): void;
  /** Escape with nothing left to close: back to the sheet. */
  sal(): void;
}

/** What a cell saves besides the keys of every region. */
export interface DatosCodigo {
  code: string;
  lang: 'python';
  /** Under this name the sheet reads what the program leaves in `resultado`. */
  name: string;
  /** Runs again when the values that it reads change. */
  auto: boolean;
  outputs: Salidas | null;
}
