import { ATOMO, atomoDe, SITIO } from './kit/atomos';
import { elige, rangoActual } from './kit/seleccion';

type Pieza = Text | HTMLElement;

const LINEA = /^(?:p|h[1-3]|li|blockquote|td|th)$/;

/** A break begins a line when words follow; the last one, also before an inner list, only holds an empty line open. */
const empiezaLinea = (nodo: Node): boolean =>
  nodo.nodeName === 'BR'
    ? nodo.nextSibling !== null && !/^[UO]L$/.test(nodo.nextSibling.nodeName)
    : nodo instanceof HTMLElement && LINEA.test(nodo.localName);

/**
 * Texts and atoms in order, and if wanted where each line begins. All but a text count as one letter, whatever is painted
 * in them.
 */
function piezas(nodo: Node, conLineas = false): Pieza[] {
  if (nodo instanceof Text) return [nodo];
  if (nodo instanceof HTMLElement && nodo.matches(`${ATOMO}, .torv-tab`)) return [nodo];
  const dentro = Array.from(nodo.childNodes).flatMap((hijo) => piezas(hijo, conLineas));
  return conLineas && empiezaLinea(nodo) ? [nodo as HTMLElement, ...dentro] : dentro;
}

const lugarDe = (nodo: Node): number => Array.prototype.indexOf.call(nodo.parentNode!.childNodes, nodo);
const largo = (p: Pieza): number => (p instanceof Text ? p.length : 1);

/** The text as the caret counts it, line by line. */
const enLineas = (cuerpo: Element): string =>
  piezas(cuerpo, true)
    .map((p) => (p instanceof Text ? p.data : empiezaLinea(p) ? '\n' : '\uFFFC'))
    .join('');

/** Letters before the caret; null with the caret elsewhere. */
export function offsetCaret(cuerpo: Element, conLineas = false): number | null {
  const rango = rangoActual(cuerpo);
  if (!rango) return null;
  let n = 0;
  for (const p of piezas(cuerpo, conLineas)) {
    if (p === rango.startContainer && p instanceof Text) return n + rango.startOffset;
    if (rango.comparePoint(p.parentNode!, lugarDe(p)) >= 0) return n;
    n += largo(p);
  }
  return n;
}

export function ponCaret(nodo: Node, donde: number): void {
  const rango = document.createRange();
  rango.setStart(nodo, donde);
  rango.collapse(true);
  elige(rango);
}

export function ponTras(nodo: ChildNode): void {
  const rango = document.createRange();
  rango.setStartAfter(nodo);
  rango.collapse(true);
  elige(rango);
}

/** Puts the caret after so many letters, beside a formula and never in it. */
export function ponCaretEn(cuerpo: HTMLElement, n: number | null, conLineas = false): void {
  if (n === null) return;
  let suma = 0;
  for (const p of piezas(cuerpo, conLineas)) {
    if (suma + largo(p) >= n) {
      if (p instanceof Text) ponCaret(p, n - suma);
      else if (LINEA.test(p.localName)) ponCaret(p, 0);
      else if (n === suma) ponCaret(p.parentNode!, lugarDe(p));
      else ponTras(p);
      return;
    }
    suma += largo(p);
  }
  ponCaret(cuerpo, cuerpo.childNodes.length);
  cursorDentroDeBloque(cuerpo);
}

/** Where a caret stands in a text after it was changed elsewhere: by the words that it stood at. */
function trasCambio(n: number, antes: string, despues: string, quieto: boolean): number {
  const crece = despues.length - antes.length;
  const sigueIgual = n + crece >= 0 && antes.slice(n) === despues.slice(n + crece);
  const empiezaIgual = antes.slice(0, n) === despues.slice(0, n);
  if (empiezaIgual && (quieto || !sigueIgual)) return n;
  if (sigueIgual) return n + crece;
  let final = 0;
  while (antes.at(-1 - final) === despues.at(-1 - final)) final++;
  return despues.length - final;
}

/**
 * Runs something that writes the text anew. Whoever writes in it goes on where the change was: behind what came back, or
 * before it when `quieto`, where the caret was for Supr.
 */
export function sigueElCambio(cuerpo: HTMLElement, repinta: () => void, quieto = false): void {
  const n = cuerpo.contains(document.activeElement) ? offsetCaret(cuerpo, true) : null;
  const antes = n === null ? '' : enLineas(cuerpo);
  repinta();
  if (n !== null) ponCaretEn(cuerpo, trasCambio(n, antes, enLineas(cuerpo), quieto), true);
}

/** The end of the last line of a block, inside it. */
export function alFinalDe(bloque: Element): void {
  let destino = bloque;
  while (destino.lastElementChild && INTERIOR.test(destino.lastElementChild.localName)) {
    destino = destino.lastElementChild;
  }
  const ultimo = destino.lastChild;
  // The break that holds an empty line open comes after the caret.
  const antes = ultimo?.nodeName === 'BR' ? 1 : 0;
  ponCaret(destino, destino.childNodes.length - antes);
}
const INTERIOR = /^(?:p|h[1-3]|ul|ol|li|blockquote|table|thead|tbody|tr|td|th)$/;

/** The end of the text. After a rule nobody could write: there it gets a paragraph. */
export function cursorAlFinal(cuerpo: Element): void {
  let ultimo = cuerpo.lastElementChild;
  if (!ultimo || ultimo.localName === 'hr') {
    ultimo = document.createElement('p');
    ultimo.append(document.createElement('br'));
    cuerpo.append(ultimo);
  }
  alFinalDe(ultimo);
}

const DE_TEXTO = /^(?:p|h[1-3]|ul|ol|table|blockquote)$/;

/** Behind a task box, where the words of its item are: without any the browser would write before the box. */
function ponTrasCasilla(casilla: HTMLElement): void {
  const sigue = casilla.nextSibling;
  const texto = sigue instanceof Text ? sigue : document.createTextNode(SITIO);
  if (texto !== sigue) casilla.after(texto);
  // the break that held the line open
  if (sigue?.nodeName === 'BR' && !sigue.nextSibling) sigue.remove();
  ponCaret(texto, texto.data.startsWith(SITIO) ? 1 : 0);
}

/** The beginning of the first line of a block, inside it. */
function alPrincipioDe(bloque: Element): void {
  let destino = bloque;
  while (destino.firstElementChild && INTERIOR.test(destino.firstElementChild.localName)) {
    destino = destino.firstElementChild;
  }
  const primero = destino.firstElementChild;
  if (primero instanceof HTMLElement && primero.matches('span.torv-chk')) ponTrasCasilla(primero);
  else ponCaret(destino, 0);
}

/** Keys do nothing in a formula, where a press on it puts the caret: it goes beside it, to the left of `x` or to the right. */
export function saleDeAtomo(atomo: HTMLElement, x: number): void {
  const { left, width } = atomo.getBoundingClientRect();
  const { previousSibling: antes, nextSibling: sigue } = atomo;
  const aLaIzquierda = x < left + width / 2;
  if (atomo.matches('span.torv-chk')) ponTrasCasilla(atomo);
  else if (aLaIzquierda && antes instanceof HTMLElement && antes.matches('span.torv-chk')) ponTrasCasilla(antes);
  else if (aLaIzquierda) ponCaret(atomo.parentNode!, lugarDe(atomo));
  else if (sigue instanceof Text && sigue.data.startsWith(SITIO)) ponCaret(sigue, 1);
  else ponTras(atomo);
}

/**
 * Takes a caret that stands between blocks into the nearest one, one before a task box behind it, and one in a formula
 * beside it; true when it moved.
 */
export function cursorDentroDeBloque(cuerpo: Element, x = Number.POSITIVE_INFINITY): boolean {
  const rango = rangoActual(cuerpo);
  const atomo = rango?.collapsed ? atomoDe(rango.startContainer, cuerpo) : null;
  if (atomo) {
    saleDeAtomo(atomo, x);
    return true;
  }
  const detras = rango?.collapsed && rango.startContainer.childNodes[rango.startOffset];
  if (detras instanceof HTMLElement && detras.matches('span.torv-chk')) {
    ponTrasCasilla(detras);
    return true;
  }
  // what is selected is replaced by the next letter
  if (!rango?.collapsed || rango.startContainer !== cuerpo) return false;
  const hijos = Array.from(cuerpo.childNodes);
  const esDestino = (n: ChildNode): n is HTMLElement => n instanceof HTMLElement && DE_TEXTO.test(n.localName);
  const antes = hijos.slice(0, rango.startOffset).filter(esDestino).at(-1);
  if (antes) alFinalDe(antes);
  else {
    const despues = hijos.slice(rango.startOffset).find(esDestino);
    if (!despues) return false;
    alPrincipioDe(despues);
  }
  return true;
}
