import { el, esSafari, type Oyentes } from '../../kits/dom';

const CUBIERTA = 'torv-inc-capa';

/** Notices that stand where the page would be. */
const tapado = (hueco: HTMLElement): boolean =>
  [...hueco.children].some((h) => !h.classList.contains(CUBIERTA) && (h as HTMLElement).offsetHeight > 0);

/** Next to the enlarged paper, and over it. */
function estrato(zoom: Element): HTMLElement {
  const hay = zoom.parentElement!.querySelector<HTMLElement>(':scope > .torv-encima');
  if (hay) return hay;
  const nuevo = el('div', { class: 'torv-encima torv-no-imprime' });
  zoom.after(nuevo);
  return nuevo;
}

/**
 * Safari enlarges the whole paper as one blurred picture while a frame or a film is in it. There such a thing lies over the
 * paper, at the place that is left free for it, and goes where that goes.
 */
export function ponEncima(nodo: HTMLElement, hueco: HTMLElement, vida: Oyentes): void {
  const zoom = hueco.closest('.torv-zoom');
  const region = hueco.closest('.torv-region');
  if (!esSafari() || !zoom || !region) return;
  const capa = estrato(zoom);
  capa.append(nodo);
  const coloca = (): void => {
    const [sitio, origen] = [hueco.getBoundingClientRect(), capa.getBoundingClientRect()];
    const { offsetWidth: w, offsetHeight: h } = hueco;
    const cubierta = hueco.querySelector<HTMLElement>(`:scope > .${CUBIERTA}`);
    Object.assign(nodo.style, {
      width: `${w}px`,
      height: `${h}px`,
      transform: `translate(${sitio.x - origen.x}px, ${sitio.y - origen.y}px) scale(${w ? sitio.width / w : 1})`,
      visibility: w === 0 || tapado(hueco) ? 'hidden' : '',
      // the sheet gets the pointer until the region is chosen
      pointerEvents: cubierta && !cubierta.hidden ? 'none' : '',
    });
  };
  const cambios = new MutationObserver(coloca);
  for (const quien of [zoom, region]) cambios.observe(quien, { attributeFilter: ['style', 'class'] });
  cambios.observe(hueco, { subtree: true, childList: true, attributeFilter: ['hidden'] });
  const tamano = new ResizeObserver(coloca);
  tamano.observe(hueco);
  vida.alAcabar(() => {
    cambios.disconnect();
    tamano.disconnect();
    nodo.removeAttribute('style');
    // a film that is no longer there does not come back
    if (nodo.isConnected) hueco.prepend(nodo);
  });
}
