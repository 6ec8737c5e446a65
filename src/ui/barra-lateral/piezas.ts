import { el, icono } from '../../kits/dom';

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
