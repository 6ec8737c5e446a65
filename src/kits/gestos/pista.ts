import { oyentes } from '../dom';

/** A finger that begins to scroll the page on a slider has pushed it with its first touch: the slider goes back. */
export function vuelveSiRueda(pista: HTMLInputElement): void {
  pista.addEventListener('pointerdown', () => {
    const antes = pista.value;
    const vida = oyentes();
    vida.en(window, 'pointerup', vida.termina);
    // before those who take the value in when the press ends
    vida.en(
      window,
      'pointercancel',
      () => {
        vida.termina();
        if (pista.value === antes) return;
        pista.value = antes;
        pista.dispatchEvent(new Event('input', { bubbles: true }));
      },
      { capture: true },
    );
  });
}

const MUEVE_PISTA = /^(?:Arrow|Page|Home$|End$)/;

/** Tells once that a slider was let go with another value: a key that is held changes it many times. */
export function alSoltar(pista: HTMLInputElement, hecho: () => void): void {
  let [pulsada, cambio] = [false, false];
  const suelta = (): void => {
    pulsada = false;
    if (cambio) hecho();
    cambio = false;
  };
  pista.addEventListener('keydown', (ev) => {
    pulsada ||= MUEVE_PISTA.test(ev.key);
  });
  pista.addEventListener('change', () => {
    cambio = true;
    if (!pulsada) suelta();
  });
  pista.addEventListener('keyup', suelta);
  pista.addEventListener('blur', suelta);
}
