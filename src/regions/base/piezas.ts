export { icono } from '../../kits/dom';

import { el, icono } from '../../kits/dom';

/** A small button with an icon alone. `clave` finds it again in a card that is made anew. */
export const boton = (
  clase: string,
  titulo: string,
  run: (ev: MouseEvent) => void,
  clave?: string,
): HTMLButtonElement =>
  el(
    'button',
    { type: 'button', class: 'torv-ibtn is-sm', title: titulo, 'aria-label': titulo, onclick: run, dataset: { clave } },
    icono(clase),
  );

/** Enter and Escape end the edit: leaving the field is what records it. */
export function terminaConTecla(ev: KeyboardEvent): void {
  if (ev.isComposing || (ev.key !== 'Enter' && ev.key !== 'Escape')) return;
  ev.preventDefault();
  ev.stopPropagation();
  (ev.currentTarget as HTMLElement).blur();
}

/** Nothing of an empty region is printed; the answer puts it back. */
export function fueraDelPapel(region: Element): () => void {
  region.classList.add('torv-no-imprime');
  return () => region.classList.remove('torv-no-imprime');
}
