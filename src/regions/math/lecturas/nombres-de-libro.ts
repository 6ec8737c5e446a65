import { conConcentraciones } from './concentracion';
import { conEstandar } from './estado-estandar';
import { conSucesos } from './suceso';

/** The label of an exercise, with the blank that its field keeps: «a) 2x − 4 = 6», «1. 3 + 4 =». */
const DE_EJERCICIO = /^\s*(?:(?:[a-z]|\d{1,2})\)|\d{1,2}\.-?)\\;/;
export const rotuloDeEjercicio = (latex: string): string => DE_EJERCICIO.exec(latex)?.[0] ?? '';

/** The formula without its label, and with names that the sheet can keep in the place of those that books write: P(A ∪ B), [H⁺], E°. */
export const conNombresDeLibro = (latex: string, isFunction?: (nombre: string) => boolean): string =>
  conConcentraciones(conSucesos(conEstandar(latex.slice(rotuloDeEjercicio(latex).length)), isFunction));
