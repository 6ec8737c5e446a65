/** Nearer to the edges than this is hard to see. */
const BORDE = 80;

/** Scrolls the sheet when a place of a text lies outside, or nearly. */
export function acerca(lienzo: HTMLElement | undefined, rango: Range): void {
  if (!lienzo) return;
  const caja = lienzo.getBoundingClientRect();
  const { top, bottom, left, right } = rango.getBoundingClientRect();
  if (top < caja.top + BORDE || bottom > caja.bottom - BORDE) lienzo.scrollTop += top - caja.top - caja.height / 3;
  // on a narrow screen half the sheet lies beside it
  if (left < caja.left || right > caja.right) lienzo.scrollLeft += left - caja.left - caja.width / 4;
}

/** Whether something can be seen on the sheet, or after a short scroll. */
export function cercaDeVista(lienzo: HTMLElement, nodo: Element): boolean {
  const [caja, { top, bottom }] = [lienzo.getBoundingClientRect(), nodo.getBoundingClientRect()];
  return bottom > caja.top - caja.height / 2 && top < caja.bottom + caja.height / 2;
}

/** Chooses a place of a text and brings it into view. */
export function muestraTexto(lienzo: HTMLElement | undefined, rango: Range): void {
  acerca(lienzo, rango);
  getSelection()?.setBaseAndExtent(rango.startContainer, rango.startOffset, rango.endContainer, rango.endOffset);
}
