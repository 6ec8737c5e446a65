import type { ErrorPython, ErrorSintaxis, FirmaPy } from '../../algebra/sympy/celdas/tipos';

/** A character that a LaTeX name stands for: \alpha, α, its Spanish name, U+03B1. */
export interface Caracter {
  tex: string;
  c: string;
  es: string;
  hex: string;
}

/** What Tab makes of a backslash name: a choice to go on typing, or the character and how many letters it replaces. */
export type Expansion = { opciones: Caracter[] } | { c: string; tex: string; borrar: number };

/** A signature as the editor shows it: its text, where each parameter stands in it, and the one being typed. */
export interface FirmaEditor {
  label: string;
  parameters: { label: [desde: number, hasta: number] }[];
  activo: number;
}

/** `TORV.PythonAyuda`: the assistant of the code editor as far as it needs neither screen nor engine. */
export interface AyudaEditor {
  /** The Python text that answers the editor's questions in the engine. */
  PY_JEDI: string;
  /** Where the error of a run is underlined on its line. Columns from 1, the end exclusive. */
  rangoDelError(error: Pick<ErrorPython, 'msg' | 'traza'>, linea: string): { col: number; colFin: number };
  /** The characters whose LaTeX name begins so, shortest name first. */
  unicodeTrasBarra(prefijo: string): Caracter[];
  /** For the text before the caret; null when no known name stands at its end. */
  expandeBarra(antes: string): Expansion | null;
  /** Python's sentence about a syntax error, in Spanish. */
  traduceSintaxis(error: Pick<ErrorSintaxis, 'msg'>): string;
  /** Index of the argument being typed at the end of a text; null outside any call. */
  parametroActivo(texto: string): number | null;
  paramsDeFirma(firma: string): string[];
  firmaEditor(firma: Pick<FirmaPy, 'n' | 'ps' | 'i'>): FirmaEditor;
}
