import { focoHondo } from './foco';
import type { Oyentes } from './oyentes';

/** All that tells of a focus that comes or goes. */
export const DEL_FOCO = ['blur', 'focusout', 'focus', 'focusin'] as const;

/** The field whose focus is away. */
let dueno: Element | null = null;

/** What is taken in of a field depends on its having the focus. Whoever saves the sheet gives a lent one back for a moment. */
export function conFocoDevuelto(haz: () => void): void {
  const lejos = document.activeElement;
  const campo = dueno;
  if (!(campo instanceof HTMLInputElement && lejos instanceof HTMLElement)) {
    haz();
    return;
  }
  campo.focus({ preventScroll: true });
  haz();
  lejos.focus({ preventScroll: true });
}

/** Browsers tell only once of what was typed in a field: whoever is kept from hearing it hears it when the field is left. */
function cambiaAlSalir(campo: Element): void {
  const fin = new AbortController();
  const dice = (ev: Event): void => {
    if (ev instanceof KeyboardEvent && ev.key !== 'Enter') return;
    fin.abort();
    if (ev.type !== 'change') campo.dispatchEvent(new Event('change', { bubbles: true }));
  };
  for (const tipo of ['change', 'keydown', 'blur'])
    campo.addEventListener(tipo, dice, { capture: true, signal: fin.signal });
}

/**
 * While a small window is open, the field that somebody was writing in hears nothing of a focus that goes there and comes
 * back: a cell would end its edit. Ends with `vida`, by when the focus is back; if it went elsewhere, the field hears it then.
 */
export function prestaFoco(vida: Oyentes, ventana: HTMLElement): void {
  const [campo, hondo] = [document.activeElement!, focoHondo()!];
  const en = (tipo: 'blur' | 'focusout' | 'focus' | 'focusin' | 'change', fn: (ev: Event) => void): void =>
    vida.en(window, tipo, fn, { capture: true });
  for (const tipo of DEL_FOCO) {
    en(tipo, (ev) => {
      const { target, relatedTarget } = ev as FocusEvent;
      const otro = target === campo ? relatedTarget : relatedTarget === campo && target;
      if (!(otro instanceof Node && ventana.contains(otro))) return;
      dueno = document.activeElement === campo ? null : hondo;
      ev.stopImmediatePropagation();
    });
  }
  en('change', (ev) => {
    if (ev.target !== campo || !ev.isTrusted) return;
    ev.stopImmediatePropagation();
    cambiaAlSalir(campo);
  });
  vida.alAcabar(() => {
    if (dueno !== hondo) return;
    dueno = null;
    if (!hondo.isConnected) return;
    for (const tipo of ['blur', 'focusout'])
      hondo.dispatchEvent(new FocusEvent(tipo, { bubbles: tipo === 'focusout', composed: true }));
  });
}
