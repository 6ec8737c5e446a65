import { lugarEn } from '../../../kits/dom';
import { alFinalDe, ponCaret } from '../cursor';
import { rejillaDe } from '../kit/rejilla';
import { rangoActual } from '../kit/seleccion';
import type { TextRegion } from '../region';
import { type Celda, tablaDe } from './lugar';

const BORDE = 4;
const LINEA = 16;

/** Where the caret is painted; in an empty cell, where its words would begin. */
function cajaDelCaret(r: TextRegion, celda: Celda): DOMRect {
  const rango = rangoActual(r.cuerpo);
  const caja = rango?.getClientRects()[0];
  if (caja) return caja;
  const { left, top } = celda.getBoundingClientRect();
  return new DOMRect(left + Number.parseFloat(getComputedStyle(celda).paddingLeft), top + BORDE, 0, 0);
}

/** Puts the caret on the line of a cell or block that is nearest to where it comes from, as far to the right as it was. */
function entraPor(r: TextRegion, destino: HTMLElement, x: number, sube: boolean): void {
  destino.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  const { top, bottom, left, right } = destino.getBoundingClientRect();
  const { paddingTop, paddingBottom } = getComputedStyle(destino);
  const y = sube ? bottom - Number.parseFloat(paddingBottom) - BORDE : top + Number.parseFloat(paddingTop) + BORDE;
  const lugar = lugarEn(Math.min(Math.max(x, left + 1), right - 1), y);
  if (lugar && destino.contains(lugar.nodo)) ponCaret(lugar.nodo, lugar.n);
  else alFinalDe(destino);
  r.cursorDentroDeBloque();
}

/**
 * Up and down go from line to line in a cell, and from its last to the cell below. Browsers go to the cell beside it, which
 * comes next in the page.
 */
export function subeOBaja(r: TextRegion, celda: Celda, { key, shiftKey }: KeyboardEvent): boolean {
  const tabla = tablaDe(celda);
  const antes = rangoActual(r.cuerpo);
  if (!/^Arrow(?:Up|Down)$/.test(key) || shiftKey || !tabla || !antes?.collapsed) return false;
  const sube = key === 'ArrowUp';
  const [nodo, n] = [antes.startContainer, antes.startOffset];
  const { left, top, height } = cajaDelCaret(r, celda);
  getSelection()!.modify('move', sube ? 'backward' : 'forward', 'line');
  const ahora = rangoActual(r.cuerpo)?.startContainer;
  if (ahora && celda.contains(ahora) && Math.abs(cajaDelCaret(r, celda).top - top) > (height || LINEA) / 2) return true;
  const m = rejillaDe(tabla);
  const sitio = m.celdas[m.de(celda)];
  const k = sitio && m.ocupa[sube ? sitio.f - 1 : sitio.f + sitio.rs]?.[sitio.c];
  const destino = k === undefined ? (sube ? tabla.previousElementSibling : tabla.nextElementSibling) : m.els[k];
  if (destino instanceof HTMLElement) entraPor(r, destino, left, sube);
  else ponCaret(nodo, n);
  return !!destino;
}
