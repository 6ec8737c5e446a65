import { ponOffsets } from '../letras';

/** Puts the caret at the end of a zone. */
export function ponCursor(t: HTMLElement): void {
  t.focus({ preventScroll: true });
  t.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  const fin = t.textContent?.length ?? 0;
  ponOffsets(t, fin, fin);
}
