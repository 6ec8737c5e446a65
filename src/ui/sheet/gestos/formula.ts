import { type Campo, cursorEnPunto, enfocaCampo } from '../../../kits/campo';
import { campoFormulaDe, focoHondo } from '../../../kits/dom';
import type { Sheet } from '../sheet';

/**
 * The formula that a finger touches and that nobody is writing in. The field would take the focus at once, and with it
 * bring the keyboard, though the finger may only be scrolling: the press is kept from it until the finger lifts.
 */
export function formulaAjena(ev: PointerEvent): Element | null {
  if (ev.pointerType !== 'touch' || !(ev.target instanceof Element)) return null;
  const campo = campoFormulaDe(ev.target) ?? ev.target.closest('.torv-mf-sitio');
  return campo?.contains(document.activeElement) ? null : campo;
}

/** Writes in the formula from where the finger lifted. A region may have several. */
export function escribeDondeToca(hoja: Sheet, formula: Element, arriba: PointerEvent): void {
  const punto = hoja.paperPoint(arriba);
  // The mouse that the browser plays after a finger would press whatever has come below it meanwhile.
  window.addEventListener('touchend', (ev) => ev.cancelable && ev.preventDefault(), { once: true, passive: false });
  const sitio = formula.closest('.torv-mf-sitio') ?? formula;
  const quieta = sitio.querySelector<HTMLElement>('.torv-mf-fallback:not([hidden])');
  if (quieta) quieta.focus({ preventScroll: true });
  else enfocaCampo((sitio.querySelector('math-field') ?? formula) as Campo);
  const campo = (campoFormulaDe(focoHondo()) ?? sitio.querySelector('math-field')) as Campo | null;
  const pon = (): void => {
    const papel = hoja.els.paper.getBoundingClientRect();
    if (campo) cursorEnPunto(campo, papel.left + punto.x * hoja.zoom, papel.top + punto.y * hoja.zoom);
  };
  // The field knows where its signs are once it is painted.
  if (campo?.contains(document.activeElement)) requestAnimationFrame(pon);
  else campo?.addEventListener('mount', () => requestAnimationFrame(pon), { once: true });
}
