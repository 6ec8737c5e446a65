import { oyentes } from '../../../kits/dom';
import type { Sheet } from '../sheet';
import { hayGesto } from './comun';

export interface Puntero {
  clientX: number;
  clientY: number;
  altKey: boolean;
  shiftKey: boolean;
}

export interface Seguimiento {
  /** Once per frame, with the latest position; also when the canvas scrolls below a pointer that stands still. */
  mueve(ev: Puntero): void;
  /** `anula`: Escape was pressed, and what was dragged goes back. */
  acaba(ev: PointerEvent, anula: boolean): void;
}

/** This close to the canvas's edge, a drag scrolls it. */
const ORILLA = 32;
const PRISA = 0.6;

/** Pointers that the sheet follows: the browser must not scroll with them. */
let seguidos = 0;
export const sigueAlguno = (): boolean => seguidos > 0;

/** Scrolls towards the edge that the pointer is near; false when it is near none. */
function empuja(canvas: HTMLElement, caja: DOMRect, ev: Puntero): boolean {
  const eje = (p: number, ini: number, fin: number): number =>
    PRISA * (Math.min(0, p - ini - ORILLA) + Math.max(0, p - fin + ORILLA));
  const dx = Math.max(-ORILLA, Math.min(ORILLA, eje(ev.clientX, caja.left, caja.right)));
  const dy = Math.max(-ORILLA, Math.min(ORILLA, eje(ev.clientY, caja.top, caja.bottom)));
  if (dx || dy) canvas.scrollBy(dx, dy);
  return dx !== 0 || dy !== 0;
}

/** Follows one pointer over the whole window until it is released or cancelled. */
export function sigue(hoja: Sheet, ini: PointerEvent, captura: Element | null, { mueve, acaba }: Seguimiento): void {
  const { canvas } = hoja.els;
  const caja = canvas.getBoundingClientRect();
  const vida = oyentes();
  let ultimo: PointerEvent | null = null;
  let fotograma = 0;
  const pide = (): void => {
    fotograma ||= requestAnimationFrame(corre);
  };
  const corre = (): void => {
    fotograma = 0;
    if (!ultimo) return;
    mueve(ultimo);
    if (hayGesto() && empuja(canvas, caja, ultimo)) pide();
  };
  const termina = (ev: PointerEvent, anula: boolean): void => {
    if (fotograma) {
      cancelAnimationFrame(fotograma);
      if (ultimo && !anula) mueve(ultimo);
    }
    vida.termina();
    acaba(ev, anula);
  };
  const propio = (fn: (ev: PointerEvent) => void) => (ev: PointerEvent) => {
    if (ev.pointerId === ini.pointerId) fn(ev);
  };

  seguidos++;
  vida.alAcabar(() => seguidos--);
  try {
    captura?.setPointerCapture(ini.pointerId);
    vida.alAcabar(() => {
      if (captura?.hasPointerCapture(ini.pointerId)) captura.releasePointerCapture(ini.pointerId);
    });
  } catch {
    // the window's listeners follow it all the same
  }
  vida.en(
    window,
    'pointermove',
    propio((ev) => {
      ultimo = ev;
      pide();
    }),
  );
  vida.en(
    window,
    'pointerup',
    propio((ev) => termina(ev, false)),
  );
  vida.en(
    window,
    'pointercancel',
    propio((ev) => termina(ev, false)),
  );
  // A second finger means to zoom: what the first one took along goes back.
  vida.en(
    window,
    'pointerdown',
    (ev) => {
      if (ev.pointerType === 'touch' && ini.pointerType === 'touch' && ev.pointerId !== ini.pointerId)
        termina(ini, true);
    },
    { capture: true },
  );
  vida.en(canvas, 'scroll', () => ultimo && pide());
  vida.en(
    window,
    'keydown',
    (ev) => {
      if (ev.key !== 'Escape' || !hayGesto()) return;
      ev.preventDefault();
      ev.stopImmediatePropagation();
      termina(ultimo ?? ini, true);
    },
    { capture: true },
  );
}
