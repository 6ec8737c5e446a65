import { trozosSub } from '../indices';
import { el } from './elementos';

/** A text with its subscripts and superscripts, as children of an element. */
export const enIndices = (texto: string): (HTMLElement | string)[] =>
  trozosSub(texto).map(({ t, sub, sup }) => (sub ? el('sub', null, t) : sup ? el('sup', null, t) : t));

const escritos = new WeakMap<HTMLElement, string>();

/** Writes a text with its subscripts and superscripts into an element, when it is another. */
export function ponIndices(nodo: HTMLElement, texto: string): void {
  if (escritos.get(nodo) === texto) return;
  escritos.set(nodo, texto);
  nodo.replaceChildren(...enIndices(texto));
}
