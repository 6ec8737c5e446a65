import type { LabRegion } from '../region';

const esRollo = (nodo: HTMLElement): boolean =>
  nodo.scrollHeight > nodo.clientHeight && /auto|scroll/.test(getComputedStyle(nodo).overflowY);

/** Pixels of the screen for each of the element's own: the sheet may be zoomed. */
const escala = (nodo: HTMLElement): number => nodo.getBoundingClientRect().height / nodo.offsetHeight || 1;

/** Scrolls what lies around a drawing so that it stands where it stood: at `antes`, in pixels of the screen. */
export function sostiene(host: HTMLElement, antes: number): void {
  const corrido = host.getBoundingClientRect().top - antes;
  if (Math.abs(corrido) <= 0.5) return;
  for (let nodo = host.parentElement; nodo && nodo !== document.body; nodo = nodo.parentElement) {
    if (!esRollo(nodo)) continue;
    nodo.scrollTop += corrido / escala(nodo);
    return;
  }
  scrollBy(0, corrido);
}

/** Does something that may change how high the card is; the drawing stays under the hand that moves a point in it. */
export function quieto({ _arrastrando, ui }: LabRegion, haz: () => void): void {
  const antes = _arrastrando ? ui?.host?.getBoundingClientRect().top : undefined;
  haz();
  if (ui?.host && antes !== undefined) sostiene(ui.host, antes);
}
