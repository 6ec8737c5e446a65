import type { P2 } from '../../kits/plano/tipos';

/** A turn in degrees and two scales about the middle of what it turns; a negative scale mirrors. */
export interface XF {
  rot: number;
  sx: number;
  sy: number;
}

/** How a regular figure was made, so that it can be made again with other numbers. */
export interface Fig {
  k: 'poligono' | 'estrella' | 'engranaje';
  n: number;
  /** Middle and half sides of the box it was drawn in. */
  c: P2;
  r: P2;
  giro: number;
  hundido?: number;
}

/** Colour by its name in the palette, width in px, opacity, and the name of a dash. */
export interface Linea {
  c: string;
  g: number;
  a: number;
  d: string;
}

export interface Relleno {
  tex: string;
  ra: number;
  relleno: string | null;
}

type Forma =
  | ({ t: 'trazo'; pts: P2[]; suave?: true } & Linea)
  | ({ t: 'seg'; p: [x0: number, y0: number, x1: number, y1: number] } & Linea)
  | ({ t: 'poli'; pts: P2[]; cerrado: boolean; fig?: Fig } & Linea & Relleno)
  | ({ t: 'solido'; s: string; o: P2; r: number; rot: [number, number, number]; ocultas: boolean } & Linea & Relleno)
  | ({ t: 'elipse'; o: P2; rx: number; ry: number } & Linea & Relleno)
  | ({ t: 'circ'; o: P2; r: number } & Linea & Relleno)
  | ({ t: 'arco'; o: P2; r: number; a0: number; a1: number; anti: boolean } & Linea & Relleno)
  | { t: 'emoji'; ch: string; o: P2; s: number; a: number }
  | { t: 'texto'; txt: string; o: P2; tam: number; c: string; a: number; negrita?: true }
  | { t: 'grupo'; hijos: AlgunTrazo[]; nom?: string };

/** One stroke of a drawing, in px of its paper. It is never changed in place: an edit makes a new one. */
export type Trazo = { xf?: XF } & Forma;

export type TrazoDe<K extends Trazo['t']> = Extract<Trazo, { t: K }>;

/** A kind of a later version: kept whole, neither shown nor moved. */
export interface Ajeno {
  t: string;
  [clave: string]: unknown;
}

export type AlgunTrazo = Trazo | Ajeno;

/** A stroke as its maker writes it: what is missing takes its default. */
export type TrazoNuevo = { t: Trazo['t']; [clave: string]: unknown };
