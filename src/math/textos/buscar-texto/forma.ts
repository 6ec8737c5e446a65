/*
 * Gives a replacement one of three shapes, all capitals, first letter raised or as typed, judged
 * by the text that was found.
 */
import type { OpcionesBusqueda } from './pliega';

const NO_LETRAS = /[^A-Za-z\u00C0-\u024F\u0370-\u03FF]/g;

/** The replacement with the capitals of what was found: «Newton» by «kelvin» gives «Kelvin». */
export function conFormaDe(encontrado = '', reemplazo = '', { mayus }: OpcionesBusqueda = {}): string {
  if (mayus || !reemplazo) return reemplazo;
  const letras = encontrado.replace(NO_LETRAS, '');
  const grande = letras.toUpperCase();
  // A single capital does not make a word in capitals: «N» only raises the first letter.
  if (letras.length > 1 && letras === grande && letras !== letras.toLowerCase()) return reemplazo.toUpperCase();
  // Taken from the whole text, so «(Newton» leaves the replacement as typed.
  const primera = encontrado.charAt(0);
  const empieza = primera !== primera.toLowerCase() && primera === primera.toUpperCase();
  return empieza ? reemplazo.charAt(0).toUpperCase() + reemplazo.slice(1) : reemplazo;
}
