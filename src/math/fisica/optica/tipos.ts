/** Lengths nearer to 0 than this are 0. */
export const EPS = 1e-10;

/** What stands on the axis; lengths are in whatever unit the bench is written in. */
interface Base {
  /** Its place in the text. */
  i: number;
  x: number;
  nombre?: string;
  /** As it is drawn. */
  alto?: number;
}

export interface Lente extends Base {
  tipo: 'lente';
  f: number;
  r1?: number;
  r2?: number;
  n?: number;
  /** The focal length that the radii give. */
  fConstructor?: number;
}

export interface Espejo extends Base {
  tipo: 'espejo';
  /** Above 0 for a concave one, whichever way it looks; infinite for a plane one. */
  R: number;
  /** Where its silvered face looks. */
  hacia: 'izq' | 'der';
}

export interface Dioptrio extends Base {
  tipo: 'dioptrio';
  /** Above 0 when its centre lies to the right. */
  R: number;
  /** To its left and to its right. */
  n1: number;
  n2: number;
}

export interface Pantalla extends Base {
  tipo: 'pantalla';
}

export type ElementoOptico = Lente | Espejo | Dioptrio | Pantalla;
export type TipoOptico = ElementoOptico['tipo'];

/** 1 when the light travels to the right, −1 when it travels to the left. */
export type Sentido = 1 | -1;

/** What is looked at: something at a place, or seen at so many degrees above the axis from infinitely far. */
export type ObjetoOptico =
  | { infinito?: false; x: number; h: number; angulo?: number }
  | { infinito: true; angulo?: number; x?: number; h?: number };

/** What an element sees: a point, or parallel rays that rise by `th` along their way. */
export type ObjetoEtapa = { inf?: false; x: number; h: number } | { inf: true; th: number };
