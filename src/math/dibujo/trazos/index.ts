/**
 * Strokes of drawings, which are never changed in place. Putting some on the sheet: `anade` of the layer that
 * `(await pide('Instrumentos')).para(app)` gives.
 */

export { anchoTexto, esEmoji, limpiaTxt } from './etiqueta';
export { type Asa, conXF, escalaConAsa, esquinas, giraConAsa, posAsas, xfDe } from './geometria/asas';
export * from './geometria/cajas';
export { detL, type L2, linealDe, mulL } from './geometria/lineal';
export { mueve } from './geometria/mueve';
export { esEnvuelto, reancla, rutaTexto, sueltaGrupo } from './geometria/suelta';
export { dSeg, toca } from './geometria/toca';
export { leeTrazos } from './lee';
export { MAX_PUNTOS, MAX_TRAZOS, MAX_TXT, MIN_PAPEL, PAD } from './limites';
export { conocido, limpiaLista, limpiaTrazo } from './limpia';
export * from './paleta';
