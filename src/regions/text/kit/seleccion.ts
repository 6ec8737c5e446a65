import { atomoDe, elementoDe } from './atomos';

const LETRA = /[0-9A-Za-z\u00C0-\u024F\u0370-\u03FF_]/;
const DE_TEXTO = 'p, h1, h2, h3, li, blockquote, td, th';
const INTERIOR = 'p, h1, h2, h3, li, blockquote';

/** What is chosen, when it lies inside the element. */
export function rangoActual(raiz: Element): Range | null {
  const s = getSelection();
  const rango = s && s.rangeCount > 0 ? s.getRangeAt(0) : null;
  return rango && raiz.contains(rango.startContainer) && raiz.contains(rango.endContainer) ? rango : null;
}

export function elige(rango: Range): void {
  const s = getSelection();
  s?.removeAllRanges();
  s?.addRange(rango);
}

/** A place that is found again after nodes were moved: between the children of a block it is known by its neighbour. */
function lugarFirme(raiz: Element, nodo: Node, i: number): () => [nodo: Node, i: number] | null {
  const [sigue, antes] = nodo instanceof Text ? [] : [nodo.childNodes[i], nodo.childNodes[i - 1]];
  return () => {
    const vecino = [sigue, antes].find((n) => n && n !== raiz && raiz.contains(n));
    if (vecino) {
      const aqui = Array.prototype.indexOf.call(vecino.parentNode!.childNodes, vecino);
      return [vecino.parentNode!, vecino === sigue ? aqui : aqui + 1];
    }
    return raiz.contains(nodo) ? [nodo, Math.min(i, largo(nodo))] : null;
  };
}

/** Runs something that moves nodes about; what was chosen in them stays chosen. */
export function conservaEleccion<T>(raiz: Element, fn: () => T): T {
  const rango = rangoActual(raiz);
  const texto = rango?.startContainer === raiz ? null : rango;
  const inicio = texto && lugarFirme(raiz, texto.startContainer, texto.startOffset);
  const fin = texto && lugarFirme(raiz, texto.endContainer, texto.endOffset);
  const hecho = fn();
  const [a, b] = [inicio?.(), fin?.()];
  if (a && b) {
    const nuevo = document.createRange();
    nuevo.setStart(...a);
    nuevo.setEnd(...b);
    elige(nuevo);
  }
  return hecho;
}
const largo = (nodo: Node): number => (nodo instanceof Text ? nodo.length : nodo.childNodes.length);

/** The innermost block that holds a node. Loose text at the top gets a paragraph. */
export function bloqueDe(raiz: Element, nodo: Node): HTMLElement | null {
  const bloque = elementoDe(nodo)?.closest<HTMLElement>(DE_TEXTO);
  if (bloque && raiz.contains(bloque) && bloque !== raiz) return bloque;
  let suelto: Node | null = nodo;
  while (suelto && suelto.parentNode !== raiz) suelto = suelto.parentNode;
  if (!suelto) return null;
  const p = document.createElement('p');
  (suelto as ChildNode).before(p);
  p.append(suelto);
  return p;
}

/** The word around a caret that stands inside it; at its edge there is none. */
export function palabraEn(rango: Range): Range | null {
  const { startContainer: nodo, startOffset: aqui } = rango;
  if (!rango.collapsed || nodo.nodeType !== Node.TEXT_NODE) return null;
  const { data } = nodo as Text;
  const letra = (i: number): boolean => LETRA.test(data[i] ?? '');
  if (!letra(aqui - 1) || !letra(aqui)) return null;
  let [a, b] = [aqui, aqui];
  while (letra(a - 1)) a--;
  while (letra(b)) b++;
  const palabra = document.createRange();
  palabra.setStart(nodo, a);
  palabra.setEnd(nodo, b);
  return palabra;
}

function parteBordes(rango: Range): void {
  const { endContainer: fin, endOffset: b } = rango;
  if (fin instanceof Text && b > 0 && b < fin.length) fin.splitText(b);
  const { startContainer: inicio, startOffset: a } = rango;
  if (!(inicio instanceof Text) || a === 0 || a === inicio.length) return;
  const mismo = rango.endContainer === inicio;
  const hasta = rango.endOffset - a;
  const resto = inicio.splitText(a);
  rango.setStart(resto, 0);
  if (mismo) rango.setEnd(resto, hasta);
}

/** The texts that lie wholly in a range, cut at its edges, and the atoms in it, each once and in order. */
export function trozosDeTexto(rango: Range, raiz: Element): (Text | HTMLElement)[] {
  parteBordes(rango);
  const comun = rango.commonAncestorContainer;
  const textos = document.createTreeWalker(elementoDe(comun)!, NodeFilter.SHOW_TEXT);
  const piezas = new Set<Text | HTMLElement>();
  while (textos.nextNode()) {
    const t = textos.currentNode as Text;
    if (!t.length || !raiz.contains(t) || !rango.intersectsNode(t)) continue;
    if (t === rango.startContainer && rango.startOffset >= t.length) continue;
    if (t === rango.endContainer && rango.endOffset === 0) continue;
    const atomo = atomoDe(t, raiz);
    piezas.add(atomo && !atomo.classList.contains('torv-tab') ? atomo : t);
  }
  return [...piezas];
}

/** Leaves an ancestor only the way down to a node; what stands before and after moves into copies of it. */
export function aislaEn(nodo: Node, ancestro: HTMLElement): HTMLElement {
  let camino = nodo;
  for (let nivel = nodo.parentElement; nivel; nivel = nivel.parentElement) {
    const [antes, despues] = [nivel.cloneNode(false) as Element, nivel.cloneNode(false) as Element];
    while (nivel.firstChild !== camino) antes.append(nivel.firstChild!);
    while (nivel.lastChild !== camino) despues.prepend(nivel.lastChild!);
    if (antes.firstChild) nivel.before(antes);
    if (despues.firstChild) nivel.after(despues);
    if (nivel === ancestro) break;
    camino = nivel;
  }
  return ancestro;
}

const estiloDe = (el: Element): string => (el as HTMLElement).style?.cssText ?? '';

function iguales(a: Element, b: Node | null): b is Element {
  return (
    b instanceof Element &&
    a.localName === b.localName &&
    estiloDe(a) === estiloDe(b) &&
    a.className === b.className &&
    !/(?:^|\s)torv-/.test(a.className)
  );
}

/** Joins a span with neighbours that look the same. */
export function funde(el: Element): void {
  let uno = el;
  const antes = el.previousSibling;
  if (iguales(el, antes)) {
    antes.append(...el.childNodes);
    el.remove();
    uno = antes;
  }
  const despues = uno.nextSibling;
  if (iguales(uno, despues)) {
    uno.append(...despues.childNodes);
    despues.remove();
  }
}

/** A triple click reaches to the start of the next paragraph, which is not meant. */
function soloRoza(rango: Range, bloque: Element): boolean {
  if (rango.collapsed || bloque.contains(rango.startContainer) || !bloque.contains(rango.endContainer)) return false;
  const dentro = document.createRange();
  dentro.setStart(bloque, 0);
  dentro.setEnd(rango.endContainer, rango.endOffset);
  return dentro.toString() === '';
}

/** The innermost blocks that the selection touches. */
export function bloquesSel(raiz: Element): HTMLElement[] {
  const rango = rangoActual(raiz);
  if (!rango) return [];
  const tocados = Array.from(raiz.querySelectorAll<HTMLElement>(DE_TEXTO)).filter(
    (b) => rango.intersectsNode(b) && !b.querySelector(INTERIOR) && !soloRoza(rango, b),
  );
  if (tocados.length > 0) return tocados;
  const bloque = bloqueDe(raiz, rango.startContainer);
  return bloque ? [bloque] : [];
}
