import { acota } from '../../../kits/comun';
import type { Tamano } from '../../../kits/dom';

export interface Hueco {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

const MARGEN = 10;
const AIRE = 16;
/** Where a card without anything to stand beside goes. */
const SUELTA = { derecha: 24, top: 80 };

/**
 * Where a card goes that explains something: beside it, else below or above it, wholly inside the window and never over
 * it; when nothing is left, on the side with more room. `cielo` is where the sheet begins: what stands above it is covered
 * only by a card that has no room below.
 */
export function lugarTarjeta(
  a: Hueco | null,
  { w, h }: Tamano,
  ventana: Tamano,
  cielo = 0,
): { left: number; top: number } {
  const [maxX, maxY] = [ventana.w - w - MARGEN, ventana.h - h - MARGEN];
  const minY = Math.max(MARGEN, Math.min(cielo + MARGEN, maxY));
  if (!a) return { left: Math.max(MARGEN, ventana.w - w - SUELTA.derecha), top: SUELTA.top };
  const centroY = acota((a.top + a.bottom - h) / 2, minY, Math.max(minY, maxY));
  const centroX = acota((a.left + a.right - w) / 2, MARGEN, Math.max(MARGEN, maxX));
  const derecha = a.right + AIRE;
  const izquierda = a.left - AIRE - w;
  const sitios = [
    { left: derecha, top: centroY },
    { left: izquierda, top: centroY },
    { left: centroX, top: a.bottom + AIRE },
    { left: centroX, top: a.top - AIRE - h },
  ];
  const dentro = sitios.find((s) => s.left >= MARGEN && s.left <= maxX && s.top >= minY && s.top <= maxY);
  const masSitio = ventana.w - a.right >= a.left ? derecha : izquierda;
  const lugar = dentro ?? {
    left: acota(masSitio, MARGEN, Math.max(MARGEN, maxX)),
    top: acota(a.top - 20, minY, Math.max(minY, maxY)),
  };
  return { left: Math.round(lugar.left), top: Math.round(lugar.top) };
}

/** Scrolls what holds an element and can scroll. */
export function desliza(nodo: Element | null, dy: number): void {
  for (let caja = nodo?.parentElement; caja; caja = caja.parentElement) {
    const rueda = /auto|scroll/.test(getComputedStyle(caja).overflowY);
    if (!rueda || caja.scrollHeight <= caja.clientHeight + 4) continue;
    caja.scrollBy(0, dy);
    return;
  }
}
