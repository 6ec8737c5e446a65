import type { P2, Recuadro } from '../../../kits/plano/tipos';

/** Between units of the plane and pixels of its canvas; the same frame as the plane's own. */
export interface MapaPlano {
  /** The drawing box, in pixels. */
  caja: Recuadro;
  /** Pixels per unit, both positive. */
  sx: number;
  sy: number;
  X(x: number): number;
  Y(y: number): number;
  iX(px: number): number;
  iY(py: number): number;
}

/** What of a drawn vector can be taken hold of. */
export type AsaVector = 'punta' | 'cola' | 'cuerpo' | 'rotulo';

/** A drawn arrow, in pixels. */
export interface Flecha {
  /** From the tail to the base of the head. */
  astil: [P2, P2];
  /** The tip and the two corners of the head. */
  punta: [P2, P2, P2];
  rotulo: P2;
  u: P2;
  /** To the left of `u` as seen on the screen. */
  n: P2;
  largo: number;
}
