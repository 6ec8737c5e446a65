/** A ready-made program in its text form. */
export interface ProgramaGuardado {
  titulo: string;
  /** What it does, in a line; of a function also its help. */
  d: string;
  /** 1 básico, 2 medio, 3 avanzado. */
  nivel: 1 | 2 | 3;
  nombre: string;
  params?: string[];
  codigo: string;
  /** Test values by parameter, as typed. */
  prueba?: Record<string, string>;
  funcion?: true;
}
