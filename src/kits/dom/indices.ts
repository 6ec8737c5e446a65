import { trozosSub } from '../indices';
import { uneMedidas } from '../medidas';
import { el } from './elementos';

/** Over a tall letter the interface's font sets the bar of a mean beside it: d̄. */
const ALTA_CON_RAYA = /([bdfhklt])\u0304/;

const conRaya = (texto: string): (HTMLElement | string)[] =>
  texto.split(ALTA_CON_RAYA).map((t, i) => (i % 2 ? el('span', { class: 'torv-media' }, t) : t));

/** A text with its subscripts and superscripts, as children of an element. */
export const enIndices = (texto: string): (HTMLElement | string)[] =>
  trozosSub(uneMedidas(texto)).flatMap(({ t, sub, sup }) =>
    sub ? el('sub', null, t) : sup ? el('sup', null, t) : conRaya(t),
  );

const escritos = new WeakMap<HTMLElement, string>();

/** Writes a text with its subscripts and superscripts into an element, when it is another. */
export function ponIndices(nodo: HTMLElement, texto: string): void {
  if (escritos.get(nodo) === texto) return;
  escritos.set(nodo, texto);
  nodo.replaceChildren(...enIndices(texto));
}
