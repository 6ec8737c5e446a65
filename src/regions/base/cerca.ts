import type { Region } from '../../core/documento/tipos';
import { TORV } from '../../torv';

/** A narrower sheet, as on a phone, shows a whole page at less than half its size. */
const ESTRECHA = 640;
/** Smaller than this a text can be read, but not written. */
const LEGIBLE = 0.85;
/** Air to the left of what is written. */
const MARGEN = 16;
/** The finger that opened the region has lifted by then: what is under it does not move. */
const TRAS_PULSAR = 300;

/** The press that is opening a region, if any. */
let pulsacion: PointerEvent | null = null;
if (typeof document !== 'undefined') {
  document.addEventListener('pointerdown', (ev) => (pulsacion = ev), { capture: true, passive: true });
}

/**
 * Brings a narrow sheet up to its real size when somebody begins to write in a region. It stays so for the next one,
 * and the document keeps the fitted zoom that it opens with.
 */
export function acercaParaEscribir({ el, doc }: Region): void {
  const hoja = TORV.App?.sheet;
  if (!hoja || !el || hoja.zoom >= LEGIBLE || hoja.els.canvas.clientWidth > ESTRECHA) return;
  const { canvas, rulerV } = hoja.els;
  const { zoomModo } = doc.meta;
  const dedo = pulsacion && el.contains(pulsacion.target as Node) ? pulsacion : null;
  const { left: clientX, top: clientY } = el.getBoundingClientRect();
  hoja.setZoom(1, dedo ?? { clientX, clientY });
  doc.meta.zoomModo = zoomModo;
  const alMargen = (): void => {
    const regla = hoja.rulers ? rulerV.offsetWidth : 0;
    canvas.scrollBy({ left: el.getBoundingClientRect().left - canvas.getBoundingClientRect().left - regla - MARGEN });
  };
  if (dedo) setTimeout(alMargen, TRAS_PULSAR);
  else alMargen();
}
