import { cifrasHabladas } from '../hablada';

/** Tells screen readers where a grip stands: when it is reached, and after each move. */
export function diceValor(asa: HTMLElement, actual: () => number): void {
  const di = (): void => {
    asa.ariaValueNow = String(Math.round(actual()));
  };
  // what it moves is not in the page yet
  requestAnimationFrame(di);
  for (const ev of ['focus', 'keyup', 'pointerup']) asa.addEventListener(ev, di);
}

/** What a slider tells of its value, with the comma that is heard as one. */
export const diceTexto = (asa: Element, texto: string): void =>
  asa.setAttribute('aria-valuetext', cifrasHabladas(texto));

/** The browser's own sliders would tell 1.125, which is heard as a thousand, unless they have words of their own. */
export function hablanLosDeslizadores(): void {
  const mudos = new WeakSet<EventTarget>();
  const di = ({ target }: Event): void => {
    if (!(target instanceof HTMLInputElement) || target.type !== 'range') return;
    if (!target.hasAttribute('aria-valuetext')) mudos.add(target);
    if (mudos.has(target)) diceTexto(target, target.value);
  };
  for (const ev of ['focusin', 'input']) document.addEventListener(ev, di);
}
