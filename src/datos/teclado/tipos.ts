export interface OpcionesTecla {
  /** Looks: a digit, an operator, a function. */
  num?: true;
  op?: true;
  fn?: true;
  /** The face is plain text. */
  txt?: true;
  /** Written as if typed, so that the rules of typing apply. */
  t?: true;
  /** Symbol of the unit that the key writes. */
  unidad?: string;
  /** Name of the physical constant that the key writes. */
  constante?: string;
  /** The key stands for a name of the sheet. */
  variable?: true;
  /** Small text under the face. */
  sub?: string;
  /** The key's name. */
  pista?: string;
  /** The operation that the key opens, in place of writing. */
  op4?: string;
}

export interface Tecla {
  /** What the face shows. */
  l: string;
  /** What it writes. */
  i: string;
  o: OpcionesTecla;
}

/** A section title, keys in rows of seven, or keys in rows of another length. */
export type FilaTeclado = string | readonly Tecla[] | { g: number; k: readonly Tecla[] };

export interface DefinicionPestana {
  /** Title. */
  t: string;
  /** Short caption of the tab. */
  c: string;
  /** Its keys are the names of the sheet. */
  vivo?: true;
  rows: readonly FilaTeclado[];
}
