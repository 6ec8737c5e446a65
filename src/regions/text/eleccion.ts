import { elementoDe } from './kit/atomos';
import { elige, rangoActual } from './kit/seleccion';

const BLOQUE = 'p, h1, h2, h3, li, blockquote, td, th';
const CASILLA = ':scope > span.torv-chk';

/** A place as a range without extent. */
function punto(nodo: Node, i: number): Range {
  const lugar = document.createRange();
  lugar.setStart(nodo, i);
  return lugar;
}

/** The place right behind the box of a task, for one that lies in front of it; else null. */
function trasCasilla(nodo: Node, i: number): Range | null {
  const suelto = nodo instanceof Element && !nodo.closest('li') ? nodo.childNodes[i] : null;
  const item = elementoDe(suelto ?? nodo)?.closest('li');
  const casilla = item?.querySelector(CASILLA);
  if (!casilla) return null;
  const tras = document.createRange();
  tras.setStartAfter(casilla);
  return tras.comparePoint(nodo, i) < 0 ? tras : null;
}

/** Whether nothing that can be read stands between the start of a block and a place in it. */
function alPrincipio(bloque: Element, nodo: Node, i: number): boolean {
  const antes = document.createRange();
  antes.setStart(bloque, 0);
  antes.setEnd(nodo, i);
  return (
    antes.toString() === '' &&
    !antes.cloneContents().querySelector('br, img, span[contenteditable="false"]:not(.torv-chk)')
  );
}

/** The end of the last text before a block. */
function finAnterior(raiz: Element, bloque: Element): Range | null {
  const textos = document.createTreeWalker(raiz, NodeFilter.SHOW_TEXT);
  textos.currentNode = bloque;
  const previo = textos.previousNode();
  return previo && punto(previo, (previo as Text).length);
}

/** What is chosen in a task begins behind its box, which is no letter. */
export function trasLaCasilla(raiz: HTMLElement): void {
  const rango = rangoActual(raiz);
  const inicio = rango && trasCasilla(rango.startContainer, rango.startOffset);
  if (!inicio) return;
  const nuevo = rango.cloneRange();
  nuevo.setStart(inicio.startContainer, inicio.startOffset);
  elige(nuevo);
}

/** Three presses choose a paragraph, up to the start of the next one: what is typed then would swallow that. */
export function hastaElFin(raiz: HTMLElement): void {
  const rango = rangoActual(raiz);
  if (!rango) return;
  const bloque = elementoDe(rango.endContainer)?.closest(BLOQUE);
  const salta =
    !rango.collapsed &&
    bloque &&
    bloque !== raiz &&
    raiz.contains(bloque) &&
    !bloque.contains(rango.startContainer) &&
    alPrincipio(bloque, rango.endContainer, rango.endOffset);
  const fin = salta ? finAnterior(raiz, bloque) : null;
  if (!fin || rango.comparePoint(fin.startContainer, fin.startOffset) !== 0) return;
  const nuevo = rango.cloneRange();
  nuevo.setEnd(fin.startContainer, fin.startOffset);
  elige(nuevo);
}
