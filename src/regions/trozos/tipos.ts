import type { Ventana } from '../../kits/plano/tipos';

/** A formula that holds from one limit on and up to the other. An empty limit is none. */
export interface Rama {
  expr: string;
  desde: string;
  hasta: string;
}

/** How the sheet is told of the function: as a sum of steps, which Laplace transforms, or as a list of conditions. */
export type Modo = 'escalones' | 'tramos';

/** What a piecewise function saves besides the keys of every region. */
export interface DatosTrozos {
  name: string;
  variable: string;
  ramas: Rama[];
  modo: Modo;
  dibujo: boolean;
  /** A fixed window for the drawing. */
  vista: Ventana | null;
}
