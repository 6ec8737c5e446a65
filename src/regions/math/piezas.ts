import { el, sinFoco } from '../../kits/dom';

/** An icon that says nothing to screen readers: the text beside it does. */
export const icono = (clase: string): HTMLElement => el('i', { class: `fa-solid ${clase}`, 'aria-hidden': 'true' });

/**
 * A button beside the formula. The field keeps the focus, and the sheet does not take the press for one of its own.
 */
export function botonDeFormula(
  clase: string,
  titulo: string,
  contenido: (Node | string)[],
  alPulsar: (boton: HTMLElement) => void,
): HTMLElement {
  const boton = sinFoco(el('button', { type: 'button', class: clase, title: titulo }, contenido));
  boton.addEventListener('click', (ev) => {
    ev.stopPropagation();
    alPulsar(boton);
  });
  return boton;
}
