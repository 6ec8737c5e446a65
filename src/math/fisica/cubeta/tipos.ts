import type { P2, Ventana } from '../../../kits/plano/tipos';

export interface Lugar {
  x: number;
  y: number;
}

export interface Fuente extends Lugar {
  /** 1 when absent. */
  A?: number;
}

/** The complex amplitude of each source at the centre of each cell, row by row from the top. */
export interface RejillaCubeta {
  gx: number;
  gy: number;
  xs: Float64Array;
  ys: Float64Array;
  Cs: { Cr: Float32Array; Ci: Float32Array }[];
  /** With it, nine of ten cells stay within the palette. */
  esc: number;
  lam: number;
  region: Ventana;
}

/** Antinodal or nodal. */
export type ClaseRama = 'ventral' | 'nodal';

export interface Rama {
  tipo: ClaseRama;
  m: number;
  /** r₁ − r₂ on it. */
  D: number;
  trozos: P2[][];
}

export interface LecturaSonda {
  r1: number;
  r2: number;
  /** The difference of the ways, in wavelengths. */
  dr: number;
  orden: number;
  estado: string;
}
