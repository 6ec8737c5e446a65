/** Bounds against foreign files, far above what a class draws. */
export const MAX_TRAZOS = 20_000;
export const MAX_PUNTOS = 20_000;
export const PROF_MAX = 16;
export const MAX_HIJOS = 20_000;
export const MAX_NODOS = 20_000;
export const MAX_TXT = 300;
export const MAX_DESCONOCIDO = 200_000;

/** Room between what is drawn and the edge of its paper, in px. */
export const PAD = 10;
export const MIN_PAPEL = 12;
