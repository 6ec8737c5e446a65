import type { Posicion } from '../../../core/grafo/tipos';
import { iguala, iguales } from './iguales';
import { antes, type Sitio } from './sitio';

/** «h =» asks for a value, and gives none. */
const PREGUNTA = /^[^=]*=\s*$/;

/** Whether a formula may say what a name or a function is, with «=» alone. */
export const daIgual = (latex: string): boolean => !PREGUNTA.test(latex) && iguala(latex);

/** Where the data of a sheet begin that were written with «=»: null when none are above a formula. */
export function primerIgual({ id, doc }: Sitio): Posicion | null {
  const aqui = doc.graph.nodes.get(id);
  const suyas = iguales.get(doc);
  if (!aqui) return null;
  if (!suyas) return [Number.NEGATIVE_INFINITY, 0];
  let primero: Posicion | null = null;
  for (const [suyo, latex] of suyas) {
    if (PREGUNTA.test(latex)) continue;
    const nodo = doc.graph.nodes.get(suyo);
    if (!nodo) suyas.delete(suyo);
    else if (antes(nodo.order, primero ?? aqui.order)) primero = nodo.order;
  }
  return primero;
}
