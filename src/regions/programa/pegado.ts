import { acota } from '../../kits/comun';

const REGLAS = 24;

interface Pegado {
  /** Where it stands by itself in the box that holds it. */
  desde: number;
  /** From the edge of what is in view. */
  aire: number;
  abajo?: boolean;
}

/**
 * Keeps a part in view while the cards go by. `position: sticky` does most of it, but takes the zoom of the sheet for
 * none: on a long program the part would fall behind.
 */
export function pega(parte: HTMLElement, { desde, aire, abajo }: Pegado): void {
  const lienzo = parte.closest('.torv-canvas');
  const sitio = parte.offsetParent as HTMLElement | null;
  if (!lienzo || !sitio?.offsetHeight) return;
  const vista = lienzo.getBoundingClientRect();
  const caja = sitio.getBoundingClientRect();
  const zoom = caja.height / sitio.offsetHeight;
  const alto = parte.offsetHeight;
  const arriba = vista.top + aire + (lienzo.classList.contains('has-rulers') ? REGLAS : 0);
  const busca = abajo ? (vista.bottom - aire - caja.top) / zoom - alto : (arriba - caja.top) / zoom;
  const fin = sitio.offsetHeight - alto;
  // beside a short program it begins with it, and goes up as far as the window's foot asks and its top allows
  const bajo = (vista.bottom - aire - caja.top) / zoom - alto;
  const corto = !abajo && fin < desde;
  const lugar = corto ? Math.max(busca, Math.min(desde, bajo)) : acota(busca, Math.min(desde, fin), fin);
  parte.style.translate = `0 ${Math.round(lugar - parte.offsetTop)}px`;
}
