import type { ModeloResorte } from '../../../math/fisica/masa-resorte';
import type { AnimLab } from '../../../regions/lab';
import type { GeoResorte } from './geometria';

/** Drags read the places of what is shown. */
export interface AnimResorte extends AnimLab {
  geo?: GeoResorte;
}

export type Serie = ReturnType<ModeloResorte['serie']>;

/** A solved set-up. */
export interface Montado {
  mod: ModeloResorte;
  mu: Serie;
  geo: GeoResorte;
  /** Of two springs one after the other, the share of the stretch that the first takes. */
  parte: number | null;
  /** Too many swings for a curve. */
  lleno: boolean;
}
