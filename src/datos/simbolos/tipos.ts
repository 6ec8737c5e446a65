/** A symbol as its family writes it: LaTeX, how it is read aloud, what it means. One named in an earlier family is its LaTeX alone. */
export type FilaSimbolo = string | readonly [latex: string, nombre: string, ayuda: string];

/**
 * A template as its family writes it: name, LaTeX ("#?" an empty slot, "#0" what is selected, "#@" what stands before the caret) and what it is for. Where the
 * sheet answers at once, also an example: what goes into each slot, separated by " | ", and the result.
 */
export type FilaPlantilla =
  | readonly [nombre: string, latex: string, paraQue: string]
  | readonly [nombre: string, latex: string, paraQue: string, casillas: string, resultado: string];

interface Familia {
  id: string;
  /** Title. */
  t: string;
  /** LaTeX of the icon. */
  ic: string;
  /** Search keywords. */
  kw: string;
}

export interface FuenteSimbolos extends Familia {
  filas: readonly FilaSimbolo[];
}
export interface FuentePlantillas extends Familia {
  filas: readonly FilaPlantilla[];
}

/** A family of symbols: the LaTeX that each button inserts. */
export interface FamiliaSimbolos extends Familia {
  items: readonly string[];
}

/** A name and the LaTeX it stands for. */
export type Par = readonly [nombre: string, latex: string];

export interface FamiliaPlantillas extends Familia {
  items: readonly Par[];
}

/** An area of the formula bank. */
export interface AreaFormulas {
  t: string;
  items: readonly Par[];
}

/** A set or logic symbol that is found by its Spanish name. */
export interface SimboloEs {
  /** The sign itself. */
  n: string;
  /** Its name. */
  rot: string;
  /** Keywords, in lower case without accents. */
  claves: readonly string[];
  tex: string;
  desc: string;
  ej: string;
}
