import type { Region } from '../../../core/documento/tipos';
import type { Sheet } from '../sheet';
import { sueltaFoco } from './comun';
import { empiezaMover } from './mueve';

const ESPERA = 450;
const TEMBLOR = 8;

/** A drawing keeps the pointer: it is told that the gesture is no longer its own. */
function avisaDibujo(ini: PointerEvent): void {
  const anfitrion = ini.target instanceof Element ? ini.target.closest('.ggl, .gg3-wrap') : null;
  const lienzo = anfitrion?.querySelector('canvas, svg');
  try {
    lienzo?.dispatchEvent(new PointerEvent('pointercancel', { pointerId: ini.pointerId, bubbles: true }));
  } catch {
    // the move starts all the same
  }
}

/** A finger that rests on a control of a region moves the region. */
export function armaPulsacionLarga(hoja: Sheet, ini: PointerEvent, r: Region): void {
  const fin = new AbortController();
  const reloj = setTimeout(() => {
    fin.abort();
    avisaDibujo(ini);
    sueltaFoco();
    if (!r.selected) hoja.doc.select([r.id]);
    if (r.el) empiezaMover(hoja, ini, r, false, r.el);
  }, ESPERA);
  const cancela = (): void => {
    clearTimeout(reloj);
    fin.abort();
  };
  const opciones = { signal: fin.signal, capture: true };
  window.addEventListener('pointerup', cancela, opciones);
  window.addEventListener('pointercancel', cancela, opciones);
  window.addEventListener(
    'pointermove',
    (ev) => {
      if (ev.pointerId !== ini.pointerId) return;
      if (Math.hypot(ev.clientX - ini.clientX, ev.clientY - ini.clientY) > TEMBLOR) cancela();
    },
    opciones,
  );
}
