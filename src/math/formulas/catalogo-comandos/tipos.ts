/** Computed by the sheet at once; solved by the algebra engine; a line of the plot command; an operation of the side panel. */
export type TipoComando = 'funcion' | 'comando' | 'grafica' | 'panel';

/** One thing that the sheet knows how to do by name. */
export interface FichaComando {
  /** As typed in a formula; of a panel operation, its id. */
  n: string;
  /** Id of its area. */
  area: string;
  tipo: TipoComando;
  rot: string;
  desc: string;
  /** What is inserted: LaTeX with "#?" holes, or the plot line. */
  tex: string;
  /** A complete example as it is typed; empty when there is none. */
  ej: string;
  /** The written forms: "integral(f, x, a, b)", with an explanation behind it where one is needed. */
  sintaxis: readonly string[];
  /** What to know before getting it wrong; may be empty. */
  ojo: string;
  /** Other names, separated by blanks. */
  alias: string;
  /** What fills the holes of `tex` to try it out; empty: the arguments of the example. */
  relleno: string;
}

export interface AreaComandos {
  id: string;
  nombre: string;
}

/** What only some cards need. */
export interface MasFicha {
  ojo?: string;
  /** Search words beside the names that the language knows. */
  alias?: string;
  /** Where the template is not the plain call of the first form. */
  tex?: string;
  relleno?: string;
  tipo?: TipoComando;
}

/** A card as its area's file writes it. The name is that of the first form. */
export type FilaComando = readonly [
  formas: string | readonly string[],
  rot: string,
  desc: string,
  ej: string,
  mas?: MasFicha,
];
