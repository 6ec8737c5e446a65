/*
 * Small building blocks for the panels: icon buttons, groups of choices, titled sections and a
 * rebuild that does not interrupt typing. They hold no state of their own beyond the DOM.
 */
import { el, type Hijo, sinFoco } from '../../kits/dom';

/** An icon button that leaves the focus in the formula being edited. */
export function boton(icono: Node | string, titulo: string, run: (ev: MouseEvent) => void): HTMLButtonElement {
  const dibujo = typeof icono === 'string' ? el('i', { class: icono, 'aria-hidden': 'true' }) : icono;
  return sinFoco(
    el('button', { type: 'button', class: 'torv-ibtn', title: titulo, 'aria-label': titulo, onclick: run }, dibujo),
  );
}

/** Icon buttons of which one is on. */
export function opciones<T extends string>(
  rotulo: string,
  lista: [valor: T, titulo: string, icono: string][],
  actual: T,
  elige: (valor: T) => void,
): HTMLElement {
  const botones = lista.map(([valor, titulo, icono]) => {
    const nodo = boton(icono, titulo, () => {
      // The group updates its own pressed marks, so the choice shows even if `elige` repaints
      // nothing.
      for (const b of botones) b.setAttribute('aria-pressed', String(b === nodo));
      elige(valor);
    });
    nodo.classList.remove('torv-ibtn');
    nodo.setAttribute('aria-pressed', String(valor === actual));
    return nodo;
  });
  return el('div', { class: 'torv-segmento', role: 'group', 'aria-label': rotulo }, botones);
}

export const seccion = (titulo: string, ...hijos: Hijo[]): HTMLElement =>
  el('section', { class: 'torv-seccion torv-alinear-grupo' }, el('h3', null, titulo), hijos);

/** Rebuilds a panel; the field being written in keeps its text and the focus. */
export function rehaz(host: HTMLElement, hijos: HTMLElement[]): void {
  const activo = document.activeElement;
  // Taken before the children are replaced, because removing the field loses its focus.
  const campo = activo instanceof HTMLInputElement && host.contains(activo) ? activo : null;
  host.replaceChildren(...hijos);
  // The new field is found by its label, so labels must be unique within a panel. If there is
  // none, the focus is not restored.
  const mismo = campo && host.querySelector<HTMLInputElement>(`input[aria-label="${campo.ariaLabel}"]`);
  if (!mismo) return;
  mismo.value = campo.value;
  mismo.focus({ preventScroll: true });
  mismo.setSelectionRange(campo.selectionStart, campo.selectionEnd);
}
