/** Escape ends what is typed in a box, and so does Enter in one of a single line: leaving it records it. */
export function conIntro<E extends HTMLElement>(caja: E): E {
  caja.addEventListener('keydown', (ev) => {
    const acaba = ev.key === 'Escape' || (ev.key === 'Enter' && caja.localName !== 'textarea');
    if (!acaba || ev.isComposing) return;
    ev.preventDefault();
    caja.blur();
  });
  return caja;
}
