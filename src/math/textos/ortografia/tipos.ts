export type Nivel = 'error' | 'ciencia' | 'norma';

/** A change of a text: what stands from `a` to `b` becomes `por`. `ver` is what it looks like then. */
export interface Sugerencia {
  a: number;
  b: number;
  por: string;
  ver: string;
}

/** What a rule found: the stretch, why, and what it could be, the best first. */
export interface Aviso {
  a: number;
  b: number;
  mensaje: string;
  sugerencias: Sugerencia[];
}

export interface Hallazgo extends Aviso {
  regla: string;
  nivel: Nivel;
}

export interface Regla {
  id: string;
  nivel: Nivel;
  busca(texto: string): Iterable<Aviso>;
  /** Also inside quotation marks, where others may be writing. */
  enCitas?: true;
}
