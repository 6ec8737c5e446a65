import type { ArbolPrograma } from '../programa/tipos';

/** A program ready to use, with the values it is tried with. */
export interface EjemploPrograma {
  titulo: string;
  /** What it does, in a line. */
  d: string;
  area: string;
  /** 1 básico, 2 medio, 3 avanzado. */
  nivel: 1 | 2 | 3;
  /** Shared: take a copy. */
  readonly prog: ArbolPrograma;
  /** Its text form, for the search. */
  codigo?: string;
  prueba?: Record<string, string>;
}

declare module '../../torv' {
  interface Modulos {
    ProgramaEjemplos: readonly EjemploPrograma[] & { AREAS: readonly string[] };
  }
}
