import { el } from '../../../kits/dom';

export interface OpcionesCasilla {
  /** Names the control from one content of the card to the next: the focus stays with it. */
  clave: string;
  /** Accessible name and tooltip. */
  etiqueta: string;
  texto: string;
  alEscribir?(texto: string): void;
  /** Enter, or leaving the box after a change. False when the text could not be taken. */
  alConfirmar(texto: string): unknown;
  /** Escape gave the box its saved text back. */
  alDejar?(): void;
  placeholder?: string;
}

/** What each box showed when it was last filled or confirmed. */
const guardados = new WeakMap<Element, string>();
/** Boxes of a content that is no longer shown: their late events save nothing. */
const viejas = new WeakSet<Element>();

/** What Enter would do in each box. */
const confirman = new WeakMap<Element, () => void>();

/** Takes in what stands unconfirmed in the box that has the focus, as Enter does. */
export function recogeCasilla(): void {
  const caja = document.activeElement;
  if (caja) confirman.get(caja)?.();
}

/** Shows what the record holds; a box that is being typed in keeps its text. */
export function llena(caja: HTMLInputElement, texto: string): void {
  if (caja === document.activeElement) return;
  caja.value = texto;
  guardados.set(caja, texto);
}

/** The same where nothing is being typed: what another control has changed shows also in the box that has the focus. */
export function repon(caja: HTMLInputElement, texto: string): void {
  const entera = caja === document.activeElement && caja.selectionEnd! - caja.selectionStart! === caja.value.length;
  caja.value = texto;
  guardados.set(caja, texto);
  // the next key still replaces all of it
  if (entera) caja.select();
}

/** A text box of a card. Escape undoes the typing first, and closes the card only then. */
export function casilla(o: OpcionesCasilla): HTMLInputElement {
  const caja = el('input', {
    // panels and the on-screen keyboard write their signs in such boxes as text
    class: 'torv-lab-in',
    type: 'text',
    value: o.texto,
    title: o.etiqueta,
    'aria-label': o.etiqueta,
    placeholder: o.placeholder,
    spellcheck: 'false',
    autocomplete: 'off',
    dataset: { clave: o.clave },
  });
  const cambiada = (): boolean => caja.value !== guardados.get(caja) && !viejas.has(caja);
  const confirma = (): void => {
    const { value } = caja;
    // noted first: what is confirmed may build the card anew
    const antes = guardados.get(caja) ?? '';
    guardados.set(caja, value);
    if (o.alConfirmar(value) === false) guardados.set(caja, antes);
  };
  confirman.set(caja, () => {
    if (cambiada()) confirma();
  });
  guardados.set(caja, o.texto);
  caja.addEventListener('input', () => o.alEscribir?.(caja.value));
  caja.addEventListener('change', () => {
    if (cambiada()) confirma();
  });
  caja.addEventListener('keydown', (ev) => {
    if (ev.isComposing) return;
    if (ev.key === 'Enter') {
      if (cambiada()) confirma();
      caja.select();
    } else if (ev.key === 'Escape' && cambiada()) {
      caja.value = guardados.get(caja) ?? '';
      o.alDejar?.();
    } else return;
    ev.preventDefault();
    ev.stopPropagation();
  });
  return caja;
}

/** To call before boxes leave the page: one that has the focus then tells of its change. */
export function jubila(dentro: Element): void {
  for (const caja of dentro.querySelectorAll('input')) viejas.add(caja);
}

/**
 * Gives an element another content. The control with the same key as the focused one, or with the key asked for, has
 * the focus afterwards; what the old boxes still tell saves nothing.
 */
export function rehaz(dentro: HTMLElement, hijos: readonly (Node | string)[], clave?: string): void {
  const foco = document.activeElement;
  const suya = clave ?? (dentro.contains(foco) ? (foco as HTMLElement).dataset.clave : undefined);
  jubila(dentro);
  dentro.replaceChildren(...hijos);
  if (suya) enfocaClave(dentro, suya);
}

/** Gives the focus to a control by its key, without scrolling. */
export function enfocaClave(dentro: HTMLElement, clave: string): void {
  dentro.querySelector<HTMLElement>(`[data-clave="${CSS.escape(clave)}"]`)?.focus({ preventScroll: true });
}
