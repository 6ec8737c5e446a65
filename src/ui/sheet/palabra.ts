import { DEL_FOCO, focoHondo } from '../../kits/dom';

/** A word is being composed: a phone ends each with the next blank, and other keyboards an accent with its letter. */
let aMedias = false;
addEventListener('compositionstart', () => (aMedias = true), { capture: true });
addEventListener('compositionend', () => (aMedias = false), { capture: true });

const calla = (ev: Event): void => ev.stopImmediatePropagation();

/**
 * Ends the word that is being composed, so that it counts as written. Browsers do so for a field that loses the focus: it
 * has it again at once, and nobody hears of it.
 */
export function acabaPalabra(): void {
  const campo = focoHondo();
  if (!aMedias || !(campo instanceof HTMLElement)) return;
  for (const tipo of DEL_FOCO) addEventListener(tipo, calla, { capture: true });
  campo.blur();
  campo.focus({ preventScroll: true });
  for (const tipo of DEL_FOCO) removeEventListener(tipo, calla, { capture: true });
}

// what a button does is meant for what is written; the field's own presses are the browser's matter
addEventListener(
  'click',
  ({ target }) => {
    if (!document.activeElement?.contains(target as Element)) acabaPalabra();
  },
  { capture: true },
);
