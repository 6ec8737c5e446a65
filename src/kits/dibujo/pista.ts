import { el, type Oyentes, segunManos } from '../dom';

export interface Pista {
  el: HTMLElement;
  /** What the line says while there is no notice. */
  dice(texto: string): void;
  /** Something the user has to know, for a while. */
  avisa(texto: string): void;
}

/** The line at the foot of a drawing. While it shows a notice it also has the class `clase` with "-aviso". */
export function hacePista(clase: string, vida: Oyentes, duracion: number): Pista {
  const linea = el('div', { class: ['torv-al-pie', clase], 'aria-hidden': 'true' });
  let dicho = '';
  let reloj: ReturnType<typeof setTimeout> | undefined;
  vida.alAcabar(() => clearTimeout(reloj));
  const pon = (frase: string): void => {
    const texto = segunManos(frase);
    if (linea.textContent !== texto) linea.textContent = texto;
  };
  return {
    el: linea,
    dice: (texto) => {
      dicho = texto;
      if (reloj === undefined) pon(texto);
    },
    avisa: (texto) => {
      clearTimeout(reloj);
      // Who watches for the class finds the new text, also when one notice follows another.
      linea.classList.remove(`${clase}-aviso`);
      pon(texto);
      linea.classList.add(`${clase}-aviso`);
      reloj = setTimeout(() => {
        reloj = undefined;
        linea.classList.remove(`${clase}-aviso`);
        pon(dicho);
      }, duracion);
    },
  };
}
