/** What a Python cell sends to the engine and what comes back. */

/** A value of the sheet: an SI number, a truth value, a text, a list of rows or a complex number. */
export type ValorPy = number | string | boolean | null | ValorPy[] | { re: number; im: number };
/** By Python name. */
export type Vars = Record<string, ValorPy>;

/** What Python gives back, free of live objects. What JSON cannot write (nan, an infinity) is null. */
export type DatoPy = number | string | boolean | null | DatoPy[] | { [clave: string]: DatoPy };

/** One run of a cell. */
export interface CorridaPython {
  code?: string;
  vars?: Vars | null;
  /** The SI unit of each value («m/s»), by Python name; the program reads them under the name `unidades`. */
  unidades?: Record<string, string> | null;
  /** Python definitions of the sheet's programs, which run before the code. */
  preludio?: string;
  /** Forget first what the cells have defined. */
  reset?: boolean;
  /** Limit in ms; 45 s when missing. */
  timeout?: number;
  /** Asked when the engine takes the run up; false leaves it out. */
  empieza?: () => boolean;
}

/** What a run gives, except its error. */
interface Salida {
  /** All that was printed, warnings and error texts too. A flood is cut, and its last line says so. */
  stdout: string;
  /** Python's way to write the value of the last expression; null without one and when it is None. */
  repr: string | null;
  valor: DatoPy;
  /** What the program left in the name `resultado`; null when this run left nothing there. */
  resultado: DatoPy;
  /** PNG images as base64 text. */
  figuras: string[];
}

/** An error as Python tells it. */
export interface FalloPython {
  /** The name of its class. */
  tipo: string;
  /** Python's own sentence. */
  mensaje: string;
  /** The line of the cell's code, from 1; null when it is none of its lines. */
  linea: number | null;
  traza: string;
  /** It came from the sheet's programs: the code did not run. */
  preludio?: boolean;
}

/** The worker's answer to a run. */
export interface SalidaCelda extends Salida {
  error: FalloPython | null;
}

/** An error as the cell shows and stores it. */
export interface ErrorPython {
  /** Python's class name; `Motor` when the engine did not run the code, `Paquetes` when a package did not arrive. */
  tipo: string;
  /** In Spanish, with the line. */
  msg: string;
  linea: string | null;
  traza: string;
}

export interface ResultadoPython extends Salida {
  /** There was no error. */
  ok: boolean;
  error: ErrorPython | null;
}

/** `TORV.SymPy.ejecutaPython`: never rejects. `TORV.SymPy.cancela()` stops the run; what it had printed still comes. */
export type EjecutaPython = (corrida: CorridaPython) => Promise<ResultadoPython>;

/** A place in a Python text: the line from 1; the column from 0, in characters as JavaScript counts them. */
export interface Sitio {
  linea: number;
  col: number;
}

interface EnSitio extends Sitio {
  /** The whole text of the cell. */
  code: string;
}

/** What the editor may ask about a text, by kind. */
export interface Preguntas {
  completar: EnSitio;
  /** About one of the completions, by its name. */
  detalle: EnSitio & { nombre: string };
  /** About the word under the pointer. */
  info: EnSitio & { palabra: string };
  firma: EnSitio;
  referencias: EnSitio;
  definicion: EnSitio;
  errores: { code: string };
}

export type TipoPregunta = keyof Preguntas;
export type Pregunta<T extends TipoPregunta = TipoPregunta> = { tipo: T } & Preguntas[T];

export type ClasePy =
  'function' | 'class' | 'module' | 'keyword' | 'property' | 'param' | 'instance' | 'statement' | 'path';

/** A name where it stands in the text. */
export interface Aparicion extends Sitio {
  n: string;
}

/** `i`: the parameter being typed, or null when it is none of them. */
export interface FirmaPy {
  n: string;
  ps: string[];
  i: number | null;
  doc: string;
}

/** Lines and columns from 1; the end is exclusive, and 0 when Python does not give it. */
export interface ErrorSintaxis {
  linea: number;
  col: number;
  lineaFin: number;
  colFin: number;
  /** Python's own sentence. */
  msg: string;
}

export interface Contestaciones {
  /** `m`: the module a name comes from. */
  completar: { n: string; t: ClasePy; m: string }[];
  detalle: { firma: string; doc: string };
  /** `valor` and `clase` only when the name holds a value after the last run. */
  info: { n: string; t: ClasePy; firma: string; full: string; doc: string; valor?: string; clase?: string };
  firma: FirmaPy[];
  referencias: Aparicion[];
  definicion: Aparicion;
  errores: ErrorSintaxis[];
}

/**
 * `TORV.SymPy.ayudaPython`: null when there is no answer, and at once while the engine is not ready, which it never
 * starts. Of several questions of one kind that wait, only the newest is asked.
 */
export type AyudaPython = <T extends TipoPregunta>(pregunta: Pregunta<T>) => Promise<Contestaciones[T] | null>;
