import { normaliza } from './ciclo';
import { ponCaret, ponTras } from './cursor';
import { SITIO } from './kit/atomos';
import { bloqueDe, rangoActual } from './kit/seleccion';
import { desenvuelve, enInerte, esBloque, mete } from './limpia';

/** Takes away what is chosen; the caret stays there. */
function vacia(cuerpo: HTMLElement): Range | null {
  const rango = rangoActual(cuerpo);
  // the browser also joins the paragraphs that the choice began and ended in
  if (rango && !rango.collapsed) document.execCommand('delete');
  return rangoActual(cuerpo);
}

/** Puts a formula or the like at the caret, with a place behind it to go on writing. */
export function insertaAtomo(cuerpo: HTMLElement, atomo: HTMLElement, detras = SITIO): void {
  const rango = vacia(cuerpo);
  if (!rango) return;
  const sitio = document.createTextNode(detras);
  rango.insertNode(sitio);
  rango.insertNode(atomo);
  quitaRelleno(sitio.nextSibling);
  ponCaret(sitio, sitio.length);
}

const esParrafo = (nodo: Node | null | undefined): nodo is HTMLElement =>
  nodo instanceof HTMLElement && nodo.localName === 'p';
const CUENTA = 'span, hr, table';
const sinNada = (el: Element): boolean => !el.textContent && !el.matches(CUENTA) && !el.querySelector(CUENTA);

/** The break that holds an empty line open is not needed beside something. */
function quitaRelleno(nodo: Node | null): void {
  if (nodo?.nodeName === 'BR' && !nodo.nextSibling && nodo.previousSibling) (nodo as Element).remove();
}

function insertaEnLinea(rango: Range, nodos: ChildNode[]): void {
  const fragmento = document.createDocumentFragment();
  mete(fragmento, nodos);
  const ultimo = fragmento.lastChild;
  if (!ultimo) return;
  rango.insertNode(fragmento);
  quitaRelleno(ultimo.nextSibling);
  ponTras(ultimo);
}

/** Cuts a block at the caret; its second half. */
function parte(bloque: HTMLElement, rango: Range): HTMLElement {
  const final = document.createRange();
  final.selectNodeContents(bloque);
  final.setStart(rango.startContainer, rango.startOffset);
  const resto = bloque.cloneNode(false) as HTMLElement;
  resto.append(final.extractContents());
  bloque.after(resto);
  return resto;
}

/** What is pasted into an item becomes items. */
function comoItems(nodo: Element): Element[] {
  if (/^[uo]l$/.test(nodo.localName)) return Array.from(nodo.children);
  const item = document.createElement('li');
  item.append(...(esParrafo(nodo) ? nodo.childNodes : [nodo]));
  return [item];
}

/** Two neighbours become one line. A heading, a list or a table that was put there stays by itself. */
function une(a: Element, b: Element, puesto: Element): void {
  // below a table there must be a line to write on
  if (sinNada(b) && a.localName !== 'table') b.remove();
  else if (sinNada(a)) a.remove();
  else if (/^(?:p|li)$/.test(puesto.localName)) {
    mete(a, b.childNodes);
    b.remove();
  }
}

/** The first and the last paragraph join the lines between which the caret stood. */
function insertaBloques(bloque: HTMLElement, rango: Range, bloques: Element[]): void {
  const resto = parte(bloque, rango);
  const puestos = bloque.localName === 'li' ? bloques.flatMap(comoItems) : bloques;
  bloque.after(...puestos);
  const [primero, ultimo] = [puestos[0]!, puestos.at(-1)!];
  const aqui = document.createTextNode('');
  (Array.from(ultimo.querySelectorAll('li, td, th, p')).at(-1) ?? ultimo).append(aqui);
  une(ultimo, resto, ultimo);
  une(bloque, primero, primero);
  if (!resto.hasChildNodes()) resto.append(document.createElement('br'));
  ponTras(aqui);
  aqui.remove();
}

/** Puts clean HTML at the caret, over what is chosen; its look does not take on that of the place. */
export function insertaHTML(cuerpo: HTMLElement, html: string): void {
  const inerte = enInerte(html);
  const rango = vacia(cuerpo);
  if (!inerte || !rango) return;
  const raiz = document.importNode(inerte, true);
  for (const span of raiz.querySelectorAll('span:not([class], [style])')) desenvuelve(span);
  const unico = raiz.childNodes.length === 1 && esParrafo(raiz.firstChild) ? raiz.firstChild : raiz;
  const bloque = bloqueDe(cuerpo, rango.startContainer);
  const enCelda = !!bloque && /^t[dh]$/.test(bloque.localName);
  if (!bloque || enCelda || !Array.from(unico.childNodes).some(esBloque)) {
    insertaEnLinea(rango, Array.from(unico.childNodes));
  } else {
    normaliza(raiz);
    insertaBloques(bloque, rango, Array.from(raiz.children));
  }
}
