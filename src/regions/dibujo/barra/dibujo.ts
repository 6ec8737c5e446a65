import { el } from '../../../kits/dom';

/** An icon: a vector drawing of a catalogue, or a sign of the icon font. */
export function dibujoDe(icono: string): Element {
  if (!icono.startsWith('<')) return el('i', { class: icono, 'aria-hidden': 'true' });
  return document.importNode(new DOMParser().parseFromString(icono, 'image/svg+xml').documentElement, true);
}
