import { el } from '../dom';
import type { Vivo3D } from './vivo';

/** How long a notice can be read. */
const DURACION = 1800;

/** The line at the foot of the scene: where it is seen from, and for a while what the user has to know. */
export function hacePista(s: Vivo3D): HTMLElement {
  const linea = el('div', { class: 'gg3-hint', 'aria-hidden': 'true' });
  let reloj: ReturnType<typeof setTimeout> | undefined;
  s.vida.alAcabar(() => clearTimeout(reloj));
  s.dice = (texto) => {
    if (reloj === undefined && linea.textContent !== texto) linea.textContent = texto;
  };
  s.avisa = (texto) => {
    clearTimeout(reloj);
    linea.textContent = texto;
    linea.classList.add('gg3-hint-aviso');
    reloj = setTimeout(() => {
      reloj = undefined;
      linea.classList.remove('gg3-hint-aviso');
      linea.textContent = '';
      s.pide();
    }, DURACION);
  };
  return linea;
}
