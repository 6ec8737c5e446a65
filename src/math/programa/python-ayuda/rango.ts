import type { ErrorPython } from '../../algebra/sympy/celdas/tipos';

/** A letter of a name; what Python quotes as a name holds no other sign. */
const LETRA = '[\\p{L}\\p{N}_]';
const NOMBRES = [
  `name '(${LETRA}+)' is not defined`,
  `has no attribute '(${LETRA}+)'`,
  `«(${LETRA}+)» no está definido`,
].map((patron) => new RegExp(patron, 'u'));

/** Where the error of a run is underlined: the name that it complains of, or its whole line without the indentation. */
export function rangoDelError(
  { msg, traza }: Pick<ErrorPython, 'msg' | 'traza'>,
  linea: string,
): { col: number; colFin: number } {
  for (const patron of NOMBRES) {
    const nombre = patron.exec(traza || msg)?.[1];
    const en = nombre ? linea.search(new RegExp(`(?<!${LETRA})${nombre}(?!${LETRA})`, 'u')) : -1;
    if (nombre && en >= 0) return { col: en + 1, colFin: en + 1 + nombre.length };
  }
  const col = Math.max(linea.search(/\S/), 0) + 1;
  return { col, colFin: Math.max(linea.trimEnd().length, col) + 1 };
}
