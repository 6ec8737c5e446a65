import { cambiaEtiqueta } from '../kit/rejilla';
import { cuerpoDeTabla } from './lugar';

/** Header rows are told apart from a first row that only looks like one. */
export const marcaFija = (tabla: HTMLTableElement): boolean => tabla.classList.toggle('is-fija', !!tabla.tHead);

const convierte = (tr: HTMLTableRowElement, tag: 'td' | 'th'): void => {
  for (const celda of Array.from(tr.cells)) cambiaEtiqueta(celda, tag);
};

/**
 * Makes the first row the header, or the header ordinary rows again. Answers what it did; null when the first row has a
 * cell that reaches into the second, which no header may.
 */
export function alternaCabecera(tabla: HTMLTableElement): 'puesta' | 'quitada' | 'nada' | null {
  const { tHead } = tabla;
  if (tHead) {
    const filas = Array.from(tHead.rows);
    for (const tr of filas) convierte(tr, 'td');
    cuerpoDeTabla(tabla).prepend(...filas);
    tHead.remove();
    marcaFija(tabla);
    return 'quitada';
  }
  const primera = tabla.rows[0];
  if (!primera) return 'nada';
  if (Array.from(primera.cells).some((celda) => celda.rowSpan > 1)) return null;
  convierte(primera, 'th');
  tabla.createTHead().append(primera);
  marcaFija(tabla);
  return 'puesta';
}
