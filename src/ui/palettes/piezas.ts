import { el } from '../../kits/dom';

export const icono = (clase: string): HTMLElement => el('i', { class: clase, 'aria-hidden': 'true' });

/** A small icon button of the side bar and its windows. */
export const botonIcono = (
  clase: string,
  titulo: string,
  nombre: string,
  run: (ev: MouseEvent) => void,
): HTMLButtonElement =>
  el(
    'button',
    { type: 'button', class: 'torv-ibtn is-sm', title: titulo, 'aria-label': nombre, onclick: run },
    icono(clase),
  );
