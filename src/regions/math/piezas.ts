import { el, sinFoco } from '../../kits/dom';

/** An icon that says nothing to screen readers: the text beside it does. */
export const icono = (clase: string): HTMLElement => el('i', { class: ['fa-solid', clase], 'aria-hidden': 'true' });

/** A button beside the formula. The field keeps the focus, and the sheet does not take the press for one of its own. */
export function botonDeFormula(
  clase: string,
  titulo: string,
  contenido: (Node | string)[],
  alPulsar: (boton: HTMLElement) => void,
): HTMLElement {
  const boton = sinFoco(el('button', { type: 'button', class: [clase, 'torv-no-imprime'], title: titulo }, contenido));
  // selecting the region would bring its toolbar over the formula above
  boton.addEventListener('pointerdown', (ev) => ev.stopPropagation());
  boton.addEventListener('click', (ev) => {
    ev.stopPropagation();
    alPulsar(boton);
  });
  return boton;
}

/**
 * A painter that runs only when what it paints changed: results arrive far more often than they change, and what stays
 * in the page is neither laid out nor read aloud again. Answers whether it ran.
 */
export function siCambia<T>(pinta: (dato: T) => void): (dato: T) => boolean {
  let clave: string | undefined;
  return (dato) => {
    const nueva = JSON.stringify(dato);
    if (nueva === clave) return false;
    clave = nueva;
    pinta(dato);
    return true;
  };
}
