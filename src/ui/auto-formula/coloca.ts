import { junto, ventanaLibre } from '../../kits/dom';

const HUECO = 4;
const MARGEN = 6;
const MARCO = 16;

/** The field with the frame of its formula around it, but without a tall result. */
function marcoDe(campo: HTMLElement): { left: number; top: number; bottom: number } {
  const { left, top, bottom } = campo.getBoundingClientRect();
  const marco = campo.closest('.torv-math')?.getBoundingClientRect();
  if (!marco) return { left, top, bottom };
  return { left, top: Math.max(marco.top, top - MARCO), bottom: Math.min(marco.bottom, bottom + MARCO) };
}

/** Puts a floating box under a formula, or above it, never over it: where neither has room it scrolls inside. */
export function coloca(caja: HTMLElement, campo: HTMLElement, alto: number): void {
  const { left, top, bottom } = marcoDe(campo);
  const ventana = ventanaLibre();
  const sitio = Math.max(ventana.h - bottom, top) - HUECO - MARGEN;
  caja.style.maxHeight = `${Math.max(60, Math.min(alto, sitio))}px`;
  const tam = { w: caja.offsetWidth, h: caja.offsetHeight };
  const lugar = junto({ left, top, bottom }, tam, ventana, { hueco: HUECO, margen: MARGEN });
  caja.style.left = `${lugar.left}px`;
  caja.style.top = `${lugar.top}px`;
}
