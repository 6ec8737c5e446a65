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
