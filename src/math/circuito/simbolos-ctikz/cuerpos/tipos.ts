import type { P2 } from '../../comun/tipos';

/** A stroke of a symbol, in the frame of its part: u along it from its middle, v to the left of the way from a to b. */
export type PrimitivaCuerpo =
  /** An open line. */
  | { t: 'l'; p: P2[]; c: Clase; zigzag?: true }
  /** An outline, and a filled shape. */
  | { t: 'z' | 'f'; p: P2[]; c: Clase }
  | { t: 'o'; u: number; v: number; r: number; c: Clase }
  /** A sign that stands upright on the screen. */
  | { t: 'sg'; u: number; v: number; s: number; signo: '+' | '-'; c: 'signo' }
  /** A bold letter. */
  | { t: 'tx'; u: number; v: number; s: string };

/** What decides the weight of its line. */
export type Clase = 'cuerpo' | 'signo' | 'cable';

export interface CuerpoPieza {
  prims: PrimitivaCuerpo[];
  /** Its length along the part: the leads join it there. */
  ancho: number;
  /** How far the drawing reaches from the axis, on the left and on the right. */
  fuera: [number, number];
  /** The edges from which LaTeX places its labels. */
  arriba: number;
  abajo: number;
}
