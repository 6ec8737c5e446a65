/** Rows of a laboratory's table, as many as its card shows. */
export const TOPE_FILAS = 256;
