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
  /** It has a header and a footer, and nothing may lie in them. */
  encajar?: true;
  tramos?: Tramo[];
}

/** Each makes its sheet anew. */
export type Hojas = Readonly<Record<string, () => HojaEjemplo>>;
