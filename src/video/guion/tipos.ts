import type { Beat } from '../tipos';

/** A chapter's words; its name stands in the list of the parts. */
export type Palabras = readonly [icono: string, ...beats: readonly (string | Beat)[]];
