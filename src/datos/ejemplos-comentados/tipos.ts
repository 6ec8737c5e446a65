/** A region of an example, with what its result has to be: worked out apart, and never on the sheet. */
export interface RegionEjemplo {
  type: string;
  /** The text of its result. */
  espera?: string;
  /** What the result has to match, where an engine may write it in several ways. */
  esperaRe?: string;
  /** Part of the error that it has to show. */
  esperaError?: string;
  /** Stands beside the region before it. */
  lado?: boolean;
  [clave: string]: unknown;
}

export interface EjemploComentado {
  titulo: string;
  explica: string;
  cuadro?: Record<string, unknown>;
  regiones: readonly RegionEjemplo[];
}

export interface AreaComentada {
  titulo: string;
  intro?: string;
  cuadro?: Record<string, unknown>;
  ejemplos: readonly EjemploComentado[];
}

export interface ParteComentada {
  parte: string;
  areas: readonly AreaComentada[];
}
