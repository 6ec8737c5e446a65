import type { P2 } from '../../../kits/plano/tipos';

/** The line a·x + b·y + c = 0. */
export interface Recta {
  a: number;
  b: number;
  c: number;
}

/** A·x² + B·xy + C·y² + D·x + E·y + F = 0. */
export interface Coeficientes {
  A: number;
  B: number;
  C: number;
  D: number;
  E: number;
  F: number;
}

export type TipoPropia = 'circunferencia' | 'elipse' | 'hiperbola' | 'parabola';

/** What a conic is made from. A number that is missing counts as 0. */
export interface Elementos {
  tipo: TipoPropia;
  /** The centre; of a parabola, the vertex. */
  h?: number;
  k?: number;
  /** Semi-axes; `a` alone is the radius of a circle. */
  a?: number;
  b?: number;
  /** From the vertex of a parabola to its focus, along the axis. */
  p?: number;
  /** How far the principal axis is turned from x, in degrees. */
  giro?: number;
  /** 'y' turns it by 90° more. */
  eje?: 'x' | 'y';
}

/** Where the point (X, Y) of its own frame lies: turned by theta round (x0, y0). `eje`: the principal axis is Y. */
export interface LocalCentrada {
  theta: number;
  x0: number;
  y0: number;
  eje: boolean;
}

/** A parabola in a frame that is only turned: (X − h)² = 4p·(Y − k) with `enX`, else (Y − h)² = 4p·(X − k). */
export interface LocalParabola {
  theta: number;
  h: number;
  k: number;
  p: number;
  enX: boolean;
}

export interface AnalisisConica {
  tipo: TipoPropia | 'punto' | 'vacia' | 'noConica' | 'secantes' | 'paralelas' | 'doble';
  nombre: string;
  degenerada: boolean;
  /** The equation in the conic's own axes. */
  canonicaTex?: string;
  centro?: P2 | null;
  vertice?: P2;
  a?: number;
  b?: number;
  a2?: number;
  b2?: number;
  c?: number;
  p?: number;
  e?: number;
  ladoRecto?: number;
  focos: P2[];
  vertices: P2[];
  covertices: P2[];
  directrices: Recta[];
  asintotas: Recta[];
  ejes?: Recta[];
  /** The lines that a degenerate conic is made of. */
  rectas?: Recta[];
  giro: { grados: number };
  local?: LocalCentrada | LocalParabola;
}

export interface Tangentes {
  posicion: 'sobre' | 'fuera' | 'dentro' | 'centro' | 'singular';
  /** Each with the point where it touches. */
  rectas: (Recta & { toca: P2 })[];
  puntos: P2[];
  /** Why there is none. */
  nota?: string;
  polar?: Recta;
}
