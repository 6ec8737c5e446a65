/** Steps of one program, and of all that it calls. */
export const MAX_PASOS = 1_000_000;
export const MAX_PASOS_CADENA = 3_000_000;
export const MAX_MS = 1500;
export const MAX_FILAS = 500;
export const MAX_SALIDA = 10_000;
/** Letters of one text, and of all that is shown. */
export const MAX_LETRAS = 100_000;
export const MAX_LETRAS_SALIDA = 1_000_000;
/** Calls inside each other: the browser's own stack ends at some six hundred. */
export const MAX_LLAMADAS = 200;
export const MAX_INDICE = 10_000;
export const MAX_CELDAS = 1_000_000;

const ES = new Intl.NumberFormat('es', { useGrouping: 'always' } as Intl.NumberFormatOptions);
/** 1.000.000 */
export const agrupado = (n: number): string => ES.format(n);
