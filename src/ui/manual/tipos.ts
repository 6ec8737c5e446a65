import type { Meta, RegionRecord } from '../../core/documento/tipos';

/** The rows of what a region wrote below itself, by region ids. */
export interface Tramo {
  trasDe: string;
  filas: string[][];
}

/** An example sheet as its builder gives it. */
export interface HojaEjemplo {
  title: string;
  regions: RegionRecord[];
  meta?: Meta;
  /** Nothing may lie in its margins, nor across a page's end. */
  encajar?: true;
  tramos?: Tramo[];
}

/** Each makes its sheet anew. */
export type Hojas = Readonly<Record<string, () => HojaEjemplo>>;
