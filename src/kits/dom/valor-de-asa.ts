/** Tells screen readers where a grip stands: when it is reached, and after each move. */
export function diceValor(asa: HTMLElement, actual: () => number): void {
  const di = (): void => {
    asa.ariaValueNow = String(Math.round(actual()));
  };
  // what it moves is not in the page yet
  requestAnimationFrame(di);
  for (const ev of ['focus', 'keyup', 'pointerup']) asa.addEventListener(ev, di);
}
