import type { Region } from '../../../core/documento/tipos';
import { focoHondo } from '../../../kits/dom';
import { INTERACTIVOS } from '../constantes';
import type { Sheet } from '../sheet';

/** The region that an element belongs to. */
export function regionDe(hoja: Sheet, nodo: Element | null): Region | null {
  const id = nodo?.closest<HTMLElement>('.torv-region')?.dataset.id;
  return (id && hoja.doc.regions.get(id)) || null;
}

/** A region whose box holds a point of the paper. */
export function regionEn(hoja: Sheet, p: { x: number; y: number }): Region | null {
  for (const r of hoja.doc.regions.values()) {
    const b = r.bounds();
    if (p.x >= b.x && p.x <= b.x + b.w && p.y >= b.y && p.y <= b.y + b.h) return r;
  }
  return null;
}

/** Whether a part of a region answers the pointer by itself. */
export function esInteractivo(nodo: Element, r: Region): boolean {
  const parte = nodo.closest(INTERACTIVOS);
  return parte !== null && parte !== r.el && Boolean(r.el?.contains(parte));
}

/** Takes the focus from whatever has it outside an element. */
export function sueltaFoco(salvo: Element | null = null): void {
  const activo = document.activeElement;
  if (activo === null || activo === document.body || salvo?.contains(activo)) return;
  const hondo = focoHondo();
  if (hondo instanceof HTMLElement) hondo.blur();
}

export const enGesto = (on: boolean): void => void document.body.classList.toggle('torv-gesto', on);

export interface Seguimiento {
  /** Once per frame, with the latest position. */
  mueve(ev: { clientX: number; clientY: number; altKey: boolean; shiftKey: boolean }): void;
  acaba(ev: PointerEvent): void;
}

/** Follows one pointer over the whole window until it is released or cancelled. */
export function sigue(ini: PointerEvent, captura: Element | null, { mueve, acaba }: Seguimiento): void {
  try {
    captura?.setPointerCapture(ini.pointerId);
  } catch {
    // the window's listeners follow it all the same
  }
  const fin = new AbortController();
  const opciones = { signal: fin.signal };
  let pendiente: PointerEvent | null = null;
  let fotograma = 0;
  const corre = (): void => {
    cancelAnimationFrame(fotograma);
    const ev = pendiente;
    pendiente = null;
    if (ev) mueve(ev);
  };
  const propio = (ev: PointerEvent): boolean => ev.pointerId === ini.pointerId;
  const termina = (ev: PointerEvent): void => {
    if (!propio(ev)) return;
    corre();
    fin.abort();
    try {
      captura?.releasePointerCapture(ini.pointerId);
    } catch {
      // it was never captured
    }
    acaba(ev);
  };
  window.addEventListener(
    'pointermove',
    (ev) => {
      if (!propio(ev)) return;
      if (!pendiente) fotograma = requestAnimationFrame(corre);
      pendiente = ev;
    },
    opciones,
  );
  window.addEventListener('pointerup', termina, opciones);
  window.addEventListener('pointercancel', termina, opciones);
}
