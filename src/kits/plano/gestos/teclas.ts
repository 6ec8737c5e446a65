import { anuncia } from '../../dom';
import { acercaUnPaso, ponVista, restablece, selecciona } from '../acciones';
import { desplaza } from '../vista';
import type { Vivo } from '../vivo';
import { vistaEnPalabras } from '../voz';
import { FLECHAS } from './flechas';
import { puntosConTeclas } from './puntos';

/** The share of the window that an arrow key moves it by. */
const TRECHO = 0.08;

/** What a key does; false when it is none of the plane's. */
function atiende(p: Vivo, tecla: string): boolean {
  const flecha = Object.hasOwn(FLECHAS, tecla) ? FLECHAS[tecla] : null;
  if (flecha) {
    const { x0, x1, y0, y1 } = p.v;
    if (ponVista(p, desplaza(p.v, flecha[0] * TRECHO * (x1 - x0), flecha[1] * TRECHO * (y1 - y0)))) p.notifica();
  } else if (tecla === '+' || tecla === '=') acercaUnPaso(p, true);
  else if (tecla === '-') acercaUnPaso(p, false);
  else if (tecla === '0') restablece(p);
  else if (tecla === 'Escape' && p.sel !== null) {
    selecciona(p, null);
    return true;
  } else return false;
  anuncia('plano', vistaEnPalabras(p.v));
  return true;
}

export function conTeclas(p: Vivo): void {
  const enPunto = puntosConTeclas(p);
  p.vida.en(p.canvas, 'blur', () => p.el.classList.remove('ggl-raton'));
  p.vida.en(p.canvas, 'keydown', (ev) => {
    p.el.classList.remove('ggl-raton');
    // With these the page and the sheet have their own zoom.
    if (ev.ctrlKey || ev.altKey || ev.metaKey || !(enPunto(ev) || atiende(p, ev.key))) return;
    ev.preventDefault();
    ev.stopPropagation();
  });
}
