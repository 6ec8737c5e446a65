import type { Region } from '../../../core/documento/tipos';
import type { MathRegion } from '../../../regions/math/region';
import type { TextRegion } from '../../../regions/text/region';
import { divDeTexto, htmlDe } from '../texto';

const TITULO = /^\s*(?:soluci[oó]n(?:es)?|respuestas?|resoluci[oó]n)\s*[:.]?\s*$/i;

/** A box of this kind, whose words stay behind in a handout. */
export const esSolucion = (r: Region): boolean => (r as TextRegion).cuadro?.tipo === 'solucion';

const empieza = (r: Region): boolean =>
  r.type === 'text' && (esSolucion(r) || TITULO.test(divDeTexto(htmlDe(r)).textContent));

/** What may stand among the sums of a solution; anything else has a task of its own. */
const ENTRE_SUMAS: ReadonlySet<string> = new Set(['plot', 'table', 'matrix']);

/** Asks for something by itself: 5x − 2 = 8, ∫ x dx →. F = m·a and x = 2 are steps. */
function pregunta(r: Region): boolean {
  const s = (r as MathRegion).statement();
  return s?.type === 'symbolic' || (s?.type === 'equation' && s.left.type !== 'id');
}

/**
 * The formulas that show how something is solved, by the «Solución» that they stand below: up to the next text, or whatever
 * is no sum. Right above another «Solución» stands what that one solves.
 */
export function sumasDeSoluciones(enOrden: readonly Region[]): Map<Region, Region[]> {
  const todas = new Map<Region, Region[]>();
  let sumas: Region[] | undefined;
  for (const r of enOrden) {
    if (empieza(r)) {
      while (sumas?.length && pregunta(sumas.at(-1)!)) sumas.pop();
      todas.set(r, (sumas = []));
    } else if (r.type === 'math') sumas?.push(r);
    else if (!ENTRE_SUMAS.has(r.type)) sumas = undefined;
  }
  return todas;
}
