/** The parts of the window, from top to bottom. On the sheet Tab goes from region to region, so another key leaves it. */
const ZONAS = ['#torv-topbar', '#torv-ribbon', '#torv-canvas', '#torv-side', '#torv-status'];
const PARADAS =
  '[role="tab"][aria-selected="true"], button:not([disabled], [tabindex="-1"]), input:not([disabled]), [tabindex="0"]';

const seVe = (n: HTMLElement): boolean => n.offsetParent !== null && getComputedStyle(n).visibility !== 'hidden';

/** Where the focus goes in a part of the window; none in one that is folded away. */
function parada(selector: string): HTMLElement | undefined {
  const zona = document.querySelector<HTMLElement>(selector);
  if (!zona || !seVe(zona)) return undefined;
  return zona.id === 'torv-canvas' ? zona : [...zona.querySelectorAll<HTMLElement>(PARADAS)].find(seVe);
}

/** Takes the focus to the next part of the window, or back to the one before. */
export function otraZona(sentido: 1 | -1): void {
  const paradas = ZONAS.map(parada);
  const n = ZONAS.length;
  const aqui = ZONAS.findIndex((z) => document.activeElement?.closest(z));
  const desde = aqui < 0 ? ZONAS.indexOf('#torv-canvas') : aqui;
  for (let i = 1; i < n; i++) {
    const destino = paradas[(desde + sentido * i + n * n) % n];
    if (!destino) continue;
    destino.focus();
    return;
  }
}
