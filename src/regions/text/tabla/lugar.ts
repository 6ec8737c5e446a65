import type { MapaDom } from '../../../core/ajenos';
import { alFinalDe } from '../cursor';
import { elementoDe } from '../kit/atomos';
import { rangoActual } from '../kit/seleccion';
import type { TextRegion } from '../region';

export type Celda = HTMLTableCellElement;

export const celdaDe = (nodo: Node | null): Celda | null => elementoDe(nodo)?.closest<Celda>('td, th') ?? null;
export const tablaDe = (nodo: Node | null): HTMLTableElement | null =>
  elementoDe(nodo)?.closest<HTMLTableElement>('table.torv-tt') ?? null;

/** The tables of a text in order, those inside cells included. */
export const tablasDe = (r: { cuerpo: HTMLElement }): HTMLTableElement[] =>
  Array.from(r.cuerpo?.querySelectorAll<HTMLTableElement>('table.torv-tt') ?? []);

const enTexto = <E extends Element>(r: TextRegion, el: E | null): E | null => (el && r.cuerpo.contains(el) ? el : null);

const inicioElegido = (r: TextRegion): Node | null => (rangoActual(r.cuerpo) ?? r._rango)?.startContainer ?? null;

/** The cell in which the caret stands, or stood last. */
export const celdaDeSeleccion = (r: TextRegion): Celda | null => enTexto(r, celdaDe(inicioElegido(r)));
export const tablaDeSeleccion = (r: TextRegion): HTMLTableElement | null => enTexto(r, tablaDe(inicioElegido(r)));

/** The chosen cells that are still there. */
export const marcadas = (r: TextRegion): Celda[] => r._celdaSel.filter((celda) => r.cuerpo.contains(celda));

/** Puts the caret after what a cell holds. */
export function ponCaretEnCelda(celda: Celda | null | undefined): void {
  if (celda) alFinalDe(celda);
}

export const esVacia = (celda: Element): boolean =>
  !celda.textContent?.trim() && !celda.querySelector('span.torv-tex, span.torv-vivo, span.torv-chk, table');

/** A cell without words; the break gives the caret its place. */
export function celdaNueva(tag: string, cs = 1, rs = 1): Celda {
  const celda = document.createElement(tag === 'th' ? 'th' : 'td');
  celda.append(document.createElement('br'));
  ponTramos(celda, cs, rs);
  return celda;
}

/** Tells how many columns and rows a cell covers; one is never written. */
export function ponTramos(celda: Celda, cs: number, rs: number): void {
  const tramos = { colspan: cs, rowspan: rs };
  for (const [atributo, n] of Object.entries(tramos)) {
    if (n > 1) celda.setAttribute(atributo, String(n));
    else celda.removeAttribute(atributo);
  }
}

/** Makes cells of a grid grow or shrink by so many columns and rows. */
export function estira({ celdas, els }: MapaDom, ks: readonly number[], cols: number, filas: number): void {
  for (const k of ks) ponTramos(els[k]!, celdas[k]!.cs + cols, celdas[k]!.rs + filas);
}

/** For each row the part of the table that holds it. */
export const seccionesDe = ({ trs }: MapaDom): string[] =>
  trs.map((tr) => (tr.parentElement?.localName === 'thead' ? 'thead' : 'tbody'));

/** Puts a cell into a row at its place on the grid, as the grid was before anything moved. */
export function metaEnFila(m: MapaDom, tr: HTMLTableRowElement, celda: Celda, c: number): void {
  const sigue = Array.from(tr.cells).find((otra) => (m.celdas[m.de(otra)]?.c ?? -1) >= c);
  tr.insertBefore(celda, sigue ?? null);
}

/** The first section of body rows; made when there is none. */
export const cuerpoDeTabla = (tabla: HTMLTableElement): HTMLTableSectionElement =>
  tabla.tBodies[0] ?? tabla.createTBody();

/** Screen pixels for one pixel of the text: the sheet's zoom. */
export function escala(r: { cuerpo: HTMLElement }): number {
  const { offsetWidth } = r.cuerpo;
  return (offsetWidth && r.cuerpo.getBoundingClientRect().width / offsetWidth) || 1;
}
