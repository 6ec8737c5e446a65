/** A function of one variable; NaN where it is not defined. */
export type Funcion = (x: number) => number;
export type Funcion2 = (x: number, y: number) => number;

/** u′ = F(x, u): the derivatives of a first-order system. */
export type Campo = (x: number, u: readonly number[]) => number[];

/** One state per requested point; NaN from the step that failed on. */
export interface Densa {
  us: number[][];
  explota: boolean;
  /** Where the failing step would have ended. */
  xExplota: number | null;
}

/** A Runge-Kutta run and how far it is from one with twice the step. */
export interface Cotejo extends Densa {
  /** The first component of each state. */
  y: number[];
  /** The largest relative disagreement; NaN when nothing could be compared. */
  pasoDoble: number;
}

/** What every solver adds to its result for the laboratory's warnings. */
export interface Resumen {
  discrepanciaPaso: number;
  /** The larger of that and the disagreement between the closed form and Runge-Kutta. */
  discrepancia: number;
}

export interface Ventana {
  x0: number;
  x1: number;
  y0: number;
  y1: number;
}

export interface Opciones {
  /** Intervals of the mesh. */
  n?: number;
}
