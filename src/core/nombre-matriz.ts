import { TORV } from '../torv';
import type { Documento } from './documento/tipos';

const RE_NOMBRE = /^[A-Za-z\u00C0-\u024F][A-Za-z\u00C0-\u024F\d_]*$/;

export const valeNombre = (nombre: string): boolean => RE_NOMBRE.test(nombre);

/** A name for a new matrix: the one asked for, unless the sheet has it already. */
export function nombreLibreMatriz(doc: Documento, base: string): string {
  const { MatrixRegion } = TORV;
  if (!MatrixRegion) return base;
  try {
    const usados = MatrixRegion.nombresDeMatrices(doc);
    const esFuncion = (nombre: string): boolean => MatrixRegion.esFuncionDeLaHoja(doc, nombre);
    return usados.includes(base) ? MatrixRegion.nombreLibre(usados, esFuncion) : base;
  } catch {
    return base;
  }
}
