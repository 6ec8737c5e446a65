import { conConcentraciones } from './concentracion';
import { conSucesos } from './suceso';

/** The formula with names that the sheet can keep in the place of those that books write: P(A ∪ B), [H⁺]. */
export const conNombresDeLibro = (latex: string, isFunction?: (nombre: string) => boolean): string =>
  conConcentraciones(conSucesos(latex, isFunction));
