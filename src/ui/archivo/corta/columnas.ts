import { baja, type Papel } from './papel';
import { TITULO, trozos } from './parte';
import { abajoDe, arribaDe, paginaDe } from './reparte';
import { cabezaDe, fijaColumnas, repite, separaFilas } from './tabla';

/** From the first word that has no column left to the end; null when all is in its columns. */
function loQueSobra(cuerpo: HTMLElement): Range | null {
  const rango = document.createRange();
  const { right } = cuerpo.getBoundingClientRect();
  for (const { nodo, desde, hasta } of trozos(cuerpo)) {
    if (desde < 0) rango.selectNode(nodo);
    else {
      rango.setStart(nodo, desde);
      rango.setEnd(nodo, hasta);
    }
    const [caja] = rango.getClientRects();
    if (caja && caja.width > 0 && caja.left >= right - 1) {
      rango.setEnd(cuerpo, cuerpo.childNodes.length);
      return rango;
    }
  }
  return null;
}

/** Header rows say nothing without a row below them. */
function sinNada(rango: Range): boolean {
  const dentro = rango.cloneContents();
  for (const n of dentro.querySelectorAll('colgroup, caption, thead')) n.remove();
  return !dentro.textContent?.trim() && !dentro.querySelector('*');
}

const fijaTablas = (cuerpo: HTMLElement): void => cuerpo.querySelectorAll('table').forEach(fijaColumnas);

/** Whether a table of a text may have to repeat its header rows in another column. */
export const conCabezas = (cuerpo: HTMLElement): boolean =>
  Number(cuerpo.style.columnCount) > 1 && [...cuerpo.querySelectorAll('table')].some(repite);

/**
 * A table that goes on in another column begins there with its header rows. Browsers repeat them only while they print,
 * when nobody can make room for them any more.
 */
export function repiteCabezas(cuerpo: HTMLElement): void {
  fijaTablas(cuerpo);
  const { right } = cuerpo.getBoundingClientRect();
  const izquierda = (n: Element): number => n.getBoundingClientRect().left;
  for (let tabla of [...cuerpo.querySelectorAll('table')].filter(repite)) {
    for (;;) {
      const filas = [...tabla.rows].filter((f) => f.parentElement !== tabla.tHead);
      const corte = filas.findIndex((f) => izquierda(f) > izquierda(filas[0]!) + 1);
      if (corte < 1 || izquierda(filas[corte]!) >= right - 1) break;
      tabla = separaFilas(tabla, filas.slice(corte));
      tabla.style.breakBefore = 'column';
    }
  }
}

/** What begins with the cut goes on whole: no empty paragraph, bullet or row of it stays behind. */
function desdeSuComienzo(rango: Range, cuerpo: HTMLElement): void {
  const antes = document.createRange();
  for (let nodo = rango.startContainer; nodo !== cuerpo; nodo = nodo.parentNode!) {
    antes.setStart(nodo, 0);
    antes.setEnd(rango.startContainer, rango.startOffset);
    if (!sinNada(antes)) return;
    rango.setStartBefore(nodo);
  }
}

/** Moves to an element of its own what comes after a cut. A list that is cut counts on, and half an entry has no number. */
function separa(sobra: Range, cuerpo: HTMLElement): HTMLElement {
  const partidos: Node[] = [];
  for (let nodo = sobra.startContainer; nodo !== cuerpo; nodo = nodo.parentNode!) partidos.unshift(nodo);
  const resto = cuerpo.cloneNode(false) as HTMLElement;
  resto.append(sobra.extractContents());
  let sigue: Element | null = resto.firstElementChild;
  for (const [i, nodo] of partidos.entries()) {
    if (sigue instanceof HTMLLIElement) sigue.style.listStyle = 'none';
    if (nodo instanceof HTMLOListElement && sigue instanceof HTMLOListElement) {
      sigue.start = nodo.start + nodo.childElementCount - (partidos[i + 1] ? 1 : 0);
    }
    const dentro: Element | null = sigue?.firstElementChild ?? null;
    if (nodo instanceof HTMLTableElement) dentro?.before(...cabezaDe(nodo));
    sigue = dentro;
  }
  return resto;
}

/**
 * A text in columns that is longer than a page fills those of each page, from the first to the last, as in a newspaper.
 * `copia` stands in for the text, and what goes on over other pages stands behind it.
 */
export function parteColumnas(copia: HTMLElement, p: Papel): void {
  fijaTablas(copia);
  for (const titulo of copia.querySelectorAll<HTMLElement>(TITULO)) titulo.style.breakAfter = 'avoid';
  for (let cuerpo = copia; ; ) {
    const { y } = p.mide(cuerpo);
    const k = paginaDe(y, p.pagina);
    p.estilo(cuerpo, 'column-fill', 'auto');
    p.estilo(cuerpo, 'box-sizing', 'border-box');
    const alto = Math.floor(abajoDe(k, p.pagina) - y);
    p.estilo(cuerpo, 'height', `${alto}px`);
    const llena = (si: boolean): void => {
      cuerpo.style.setProperty('column-fill', si ? 'auto' : 'balance', 'important');
      cuerpo.style.setProperty('height', si ? `${alto}px` : 'auto', 'important');
    };
    // the last ones are equally long
    llena(!!loQueSobra(cuerpo));
    repiteCabezas(cuerpo);
    if (p.mide(cuerpo).h > alto + 1) llena(true);
    const sobra = loQueSobra(cuerpo);
    if (!sobra) return;
    desdeSuComienzo(sobra, cuerpo);
    // something higher than a page goes as it is
    if (sobra.startContainer === cuerpo && sobra.startOffset === 0) return;
    const resto = separa(sobra, cuerpo);
    cuerpo.after(resto);
    p.alVolver(() => resto.remove());
    baja(resto, arribaDe(k + 1, p.pagina) - p.mide(resto).y, p);
    cuerpo = resto;
  }
}
