import type { MapaDom } from '../../../core/ajenos';
import { mapa } from '../../../math/textos/tabla-rejilla/mapa';
import { ATOMO } from './atomos';

/** Above so many places a table is none that anybody wrote: its cells are read without their spans. */
const MAX_HUECOS = 100_000;

interface Medida {
  cs: number;
  rs: number;
}

/** The cells of each row with their spans; no cell reaches below the section that it stands in, as on the screen. */
function medidasDe(trs: readonly HTMLTableRowElement[]): Medida[][] {
  const quedan = trs.map((tr) => (tr.parentElement as HTMLTableSectionElement).rows.length - tr.sectionRowIndex);
  const filas = trs.map((tr, i) =>
    Array.from(tr.cells, (celda) => ({ cs: celda.colSpan || 1, rs: Math.min(celda.rowSpan || 1, quedan[i]!) })),
  );
  const huecos = filas.flat().reduce((suma, { cs, rs }) => suma + cs * rs, 0);
  return huecos > MAX_HUECOS ? filas.map((fila) => fila.map(() => ({ cs: 1, rs: 1 }))) : filas;
}

/** The grid of a table with its elements. The cells of tables inside its cells are not part of it. */
export function rejillaDe(tabla: HTMLTableElement): MapaDom {
  const trs = Array.from(tabla.rows);
  const els = trs.flatMap((tr) => Array.from(tr.cells));
  const indices = new Map<Element, number>(els.map((celda, k) => [celda, k]));
  return { ...mapa(medidasDe(trs)), els, trs, de: (celda) => indices.get(celda) ?? -1 };
}

/** Takes away rows that were left without cells; those that reach into them from above get shorter. */
export function quitaFilasVacias(tabla: HTMLTableElement): void {
  for (let f = tabla.rows.length - 1; f >= 0; f--) {
    const fila = tabla.rows[f]!;
    if (fila.cells.length > 0) continue;
    const { ocupa, els } = rejillaDe(tabla);
    for (const k of new Set(ocupa[f])) if (k >= 0 && els[k]!.rowSpan > 1) els[k]!.rowSpan--;
    fila.remove();
  }
}

/** Makes a data cell a header cell, or the other way round: the cell that stands in the table then. */
export function cambiaEtiqueta(celda: HTMLTableCellElement, tag: 'td' | 'th'): HTMLTableCellElement {
  if (celda.localName === tag) return celda;
  const nueva = celda.ownerDocument.createElement(tag);
  for (const { name, value } of celda.attributes) nueva.setAttribute(name, value);
  nueva.append(...celda.childNodes);
  celda.replaceWith(nueva);
  return nueva;
}

const vacia = (celda: Element): boolean => !celda.textContent?.trim() && !celda.querySelector(`${ATOMO}, img`);

/** Takes off the break that holds an empty line open. */
function quitaRelleno(celda: Element): void {
  if (celda.lastChild?.nodeName === 'BR') celda.lastChild.remove();
}

/** Takes what other cells hold into the first one, formats and formulas as they are; the others go. */
export function juntaCeldas(primera: HTMLTableCellElement, otras: readonly HTMLTableCellElement[]): void {
  if (vacia(primera)) primera.replaceChildren();
  for (const otra of otras.filter((celda) => !vacia(celda))) {
    quitaRelleno(primera);
    quitaRelleno(otra);
    if (primera.hasChildNodes()) primera.append(' ');
    primera.append(...otra.childNodes);
    // its next value would be written over the words that came
    primera.removeAttribute('data-f');
  }
  for (const otra of otras) otra.remove();
  if (!primera.hasChildNodes()) primera.append(primera.ownerDocument.createElement('br'));
}
