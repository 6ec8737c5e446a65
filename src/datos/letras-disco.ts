/** One `@font-face` with its file inside. */
export interface Cara {
  familia: string;
  peso: string;
  postura: string;
  /** The characters that it is for; empty when for all. */
  rango: string;
  src: string;
}

/** Where a page opened from disk finds the faces of a family: as the twin of this file. */
export const archivoDe = (familia: string): string => `letras/disco/${familia.replaceAll(' ', '-')}`;
