import type { Hf } from '../../../core/ajenos';

/** How much is painted anew: all, all but the gallery, or also without the list of logos, in which somebody types. */
export type Alcance = 'todo' | 'textos' | 'alto';

/** What the sections of the dialog work on: a copy, which nothing changes in place. */
export interface Borrador {
  hf: Hf;
  pon(parche: Partial<Hf>, alcance?: Alcance): void;
}

export interface Seccion {
  el: HTMLElement;
  pinta(alcance: Alcance): void;
}
