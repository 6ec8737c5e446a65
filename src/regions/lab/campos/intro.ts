/** Enter ends what is typed in a box of one line: leaving it records it. */
export function conIntro<E extends HTMLElement>(caja: E): E {
  caja.addEventListener('keydown', (ev) => {
    if (ev.key !== 'Enter' || ev.isComposing) return;
    ev.preventDefault();
    caja.blur();
  });
  return caja;
}
