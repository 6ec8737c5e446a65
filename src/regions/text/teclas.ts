import { sentidoHistoria } from '../../kits/dom';
import { TORV } from '../../torv';
import { LISTA_TAREAS } from './catalogo';
import { cursorDentroDeBloque, ponCaret } from './cursor';
import { elementoDe, estaVacio, SITIO } from './kit/atomos';
import { rangoActual } from './kit/seleccion';
import type { TextRegion } from './region';
import { teclaEnTabla } from './tabla';
import { insertaTab } from './tabs';

type Accion = (r: TextRegion) => void;

const orden =
  (nombre: string): Accion =>
  (r) =>
    r.cmd(nombre);
const alinea =
  (lado: string): Accion =>
  (r) =>
    r.aplicaBloque('text-align', lado);

/** Keys with Ctrl that belong to the text. With the word «shift» before them, those with the capitals key too. */
const CON_CTRL: Record<string, Accion> = {
  b: orden('bold'),
  i: orden('italic'),
  u: orden('underline'),
  '.': orden('superscript'),
  ',': orden('subscript'),
  'shift x': orden('strikeThrough'),
  'shift l': alinea('left'),
  'shift e': alinea('center'),
  'shift r': alinea('right'),
  'shift j': alinea('justify'),
};

function formatoDe(ev: KeyboardEvent): Accion | undefined {
  // AltGr arrives as both keys: it writes signs
  if (!(ev.ctrlKey || ev.metaKey) || ev.altKey) return undefined;
  return CON_CTRL[`${ev.shiftKey ? 'shift ' : ''}${ev.key.toLowerCase()}`];
}

/** A text that is chosen as a whole takes the same formats. */
export function teclaDeElegido(r: TextRegion, ev: KeyboardEvent): void {
  const accion = ev.target === r.el && !r.locked ? formatoDe(ev) : undefined;
  if (!accion) return;
  accion(r);
  ev.preventDefault();
  ev.stopPropagation();
}

function deCtrl(r: TextRegion, ev: KeyboardEvent): boolean {
  if (!(ev.ctrlKey || ev.metaKey) || ev.altKey) return false;
  const sentido = sentidoHistoria(ev);
  const accion = formatoDe(ev);
  if (sentido) r.doc.history[sentido]();
  else if (accion) accion(r);
  return Boolean(sentido || accion);
}

/** A place without width beside a formula is no stop for the caret, and goes with the formula. */
function saltaSitio(cuerpo: HTMLElement, { key }: KeyboardEvent): void {
  const rango = rangoActual(cuerpo);
  const nodo = rango?.startContainer;
  if (!rango?.collapsed || !(nodo instanceof Text)) return;
  const i = rango.startOffset;
  if (key === 'ArrowRight' && nodo.data[i] === SITIO) ponCaret(nodo, i + 1);
  if (key === 'ArrowLeft' && nodo.data[i - 1] === SITIO) ponCaret(nodo, i - 1);
  if (key === 'Backspace' && nodo.data[i - 1] === SITIO) nodo.deleteData(i - 1, 1);
  if (key === 'Delete' && nodo.data[i] === SITIO) nodo.deleteData(i, 1);
}

function tabulador(r: TextRegion, atras: boolean): void {
  const nodo = rangoActual(r.cuerpo)?.startContainer;
  const item = (nodo instanceof Element ? nodo : nodo?.parentElement)?.closest('li');
  if (item && r.cuerpo.contains(item)) r.cmd(atras ? 'outdent' : 'indent');
  else if (atras) r.cmd('outdent');
  else insertaTab(r);
}

function sale(r: TextRegion): void {
  r.cuerpo.blur();
  if (r.doc.regions.has(r.id)) r.doc.select([r.id]);
  TORV.Sheet?.instancia?.enfoca();
}

const itemDe = ({ cuerpo }: TextRegion): Element | null | undefined =>
  elementoDe(rangoActual(cuerpo)?.startContainer ?? null)?.closest('li');

/** Backspace takes the mark from a list that was only begun; the browser would take the line. */
function quitaMarca(r: TextRegion): boolean {
  const item = rangoActual(r.cuerpo)?.collapsed && itemDe(r);
  if (!item || item.previousElementSibling || item.querySelector('li, br + br')) return false;
  const sinNada = item.textContent.replaceAll(SITIO, '') === '';
  if (!sinNada) return false;
  // a task whose words were taken away has only its box, which goes with the mark
  if (!item.querySelector('br')) item.append(document.createElement('br'));
  r.anidaLista(-1);
  return true;
}

/** Enter in an item without words ends the list. With its box a task is not empty for the browser. */
function acabaTareas(r: TextRegion): boolean {
  const item = itemDe(r);
  const vacio = item?.matches(`.${LISTA_TAREAS} > li`) && item.childElementCount < 3 && estaVacio(item);
  if (vacio) r.anidaLista(-1);
  return vacio === true;
}

const SIN_CTRL: Record<string, (r: TextRegion, ev: KeyboardEvent) => void> = {
  Escape: sale,
  Tab: (r, ev) => tabulador(r, ev.shiftKey),
};

/** While somebody writes, keys belong to the text and not to the sheet. */
export function onKey(r: TextRegion, ev: KeyboardEvent): void {
  if (ev.isComposing) return;
  const conCtrl = ev.ctrlKey || ev.metaKey;
  const solas = !conCtrl && !ev.altKey;
  if (solas && teclaEnTabla(r, ev)) {
    ev.preventDefault();
    ev.stopPropagation();
    return;
  }
  const suya = solas ? SIN_CTRL[ev.key] : undefined;
  const acaba =
    (ev.key === 'Enter' && !conCtrl && !ev.shiftKey && acabaTareas(r)) ||
    (ev.key === 'Backspace' && solas && quitaMarca(r));
  if (suya || acaba || deCtrl(r, ev)) {
    suya?.(r, ev);
    ev.preventDefault();
    ev.stopPropagation();
    return;
  }
  if (!conCtrl) {
    if ([...ev.key].length === 1) cursorDentroDeBloque(r.cuerpo);
    saltaSitio(r.cuerpo, ev);
  }
  // the sheet duplicates what is being written, and the browser would keep its address
  if (!(conCtrl && ev.key.toLowerCase() === 'd')) ev.stopPropagation();
}
