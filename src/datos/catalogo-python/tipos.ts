/** A member of a module or one of Python's own functions. */
export interface EntradaPy {
  /** The name to insert. */
  n: string;
  /** Its signature; without a parenthesis it is a constant. */
  f: string;
  /** What it does; may hold **bold** and `code`. */
  d: string;
  /** A short example. */
  ej?: string;
}

/** An entry as its list writes it: the signature without the module's alias, what it does, an example. */
export type FilaPy = readonly [firma: string, hace: string, ejemplo?: string];

export interface ModuloPy {
  /** The module. */
  de: string;
  /** As it is shown. */
  nombre: string;
  /** The line that imports it under this alias. */
  importa: string;
  /** The alias that signatures and examples are written with. */
  firma: string;
}

export interface PlantillaPy {
  /** What is typed to find it. */
  n: string;
  t: string;
  /** The code; ${1:text} is a place to fill in, $0 where the caret ends. */
  c: string;
}

/** The entries of a list, under the alias of their module. */
export const entradas = (filas: readonly FilaPy[], alias = ''): readonly EntradaPy[] =>
  filas.map(([firma, d, ej]) => ({
    n: firma.replace(/\(.*/s, ''),
    f: alias ? `${alias}.${firma}` : firma,
    d,
    ...(ej && { ej }),
  }));
