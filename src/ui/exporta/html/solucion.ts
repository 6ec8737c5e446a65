import { ROCE, seCruzan, sitioDe } from '../../../core/documento/ocupado';
import type { Caja, Documento, Region } from '../../../core/documento/tipos';
import { PX_CM } from '../../../core/medidas';
import { datoDe } from '../../../regions/math/definiciones/pregunta';
import type { MathRegion } from '../../../regions/math/region';
import type { TextRegion } from '../../../regions/text/region';
import { registrosDe } from '../../pagina/registro';
import { medidasPagina } from '../medidas';
import { ordenadas } from '../pasada';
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

/** Between two lines that follow each other there is less. */
const RENGLON = 50;
/** Two blank lines: below more than that begins something else. */
const HUECO = 110;
/** So far to the right a line may begin and still stand below a short title. */
const SANGRIA = 200;

/** How much paper lies free between two heights, without the margins, and how many pages end there. */
function entre(doc: Documento): (desde: number, hasta: number) => { libre: number; cortes: number } {
  const { h, margenes } = medidasPagina(doc);
  const px = PX_CM / 10;
  const alto = registrosDe(doc.meta).pagina.tamano === 'libre' ? Number.POSITIVE_INFINITY : h * px;
  return (desde, hasta) => {
    const cortes = Math.floor(hasta / alto) - Math.floor(desde / alto);
    return { libre: hasta - desde - cortes * (margenes.arriba + margenes.abajo) * px, cortes };
  };
}

interface Solucion {
  sumas: Region[];
  /** What stands below it may be part of it. */
  columna: Caja;
  /** Where the last line of it ends. */
  fin: number;
}

/**
 * The formulas that show how something is solved, by the «Solución» that they stand below: one line after the other, up to
 * a gap, the next text, or whatever is no sum. Right above another «Solución» stands what that one solves. A formula of
 * which that is not plain belongs to an exercise: who gets the sheet could not do without it.
 */
export function sumasDeSoluciones(doc: Documento): Map<Region, Region[]> {
  const mide = entre(doc);
  const todas = new Map<Region, Region[]>();
  const titulos: Caja[] = [];
  let abiertas: Solucion[] = [];
  const sigue = (r: Region, { fin }: Solucion): boolean => {
    const { libre, cortes } = mide(fin, r.y);
    // after a blank line, or on a new page, a datum is that of another exercise
    const aparte = libre > RENGLON || cortes > 0;
    return libre <= HUECO && !(aparte && r.type === 'math' && datoDe((r as MathRegion).statement()));
  };
  for (const r of ordenadas(doc)) {
    const caja = sitioDe(r);
    const encima = abiertas.filter(({ columna }) => seCruzan(columna, caja));
    if (r.type === 'math' || ENTRE_SUMAS.has(r.type)) {
      // the title of a column that began beside the solution, or before a wide one
      const titulo = titulos.findLast((t) => seCruzan(t, caja));
      const suya = encima.find(({ columna }) => !titulo || titulo.x <= columna.x + SANGRIA);
      if (suya && sigue(r, suya)) {
        suya.fin = Math.max(suya.fin, caja.y + caja.h);
        if (r.type === 'math') suya.sumas.push(r);
      } else abiertas = abiertas.filter((s) => s !== suya);
      continue;
    }
    abiertas = abiertas.filter((s) => !encima.includes(s));
    if (empieza(r)) {
      for (const { sumas } of encima) while (sumas.length > 0 && pregunta(sumas.at(-1)!)) sumas.pop();
      const sumas: Region[] = [];
      todas.set(r, sumas);
      abiertas.push({ sumas, columna: { ...caja, w: Math.max(caja.w, SANGRIA + ROCE) }, fin: caja.y + caja.h });
    } else if (r.type === 'text') titulos.push(caja);
  }
  return todas;
}
