import { porFotograma } from '../../kits/dom';

/** What is so near to the view, in parts of its height, counts as seen: who scrolls comes upon nothing empty. */
const CERCA = 0.5;
const CLASE = 'torv-lejos';

const vigilados = new Set<Element>();
let hoja: Element | null = null;
let vigia: ResizeObserver | undefined;
/** Whatever else brings them near, such as a page that moves as a whole, is noticed a frame later. */
let red: IntersectionObserver | undefined;
let vistoEn = 0;

/** Asks the page for the place of each, which costs nothing as long as nothing has changed since it was laid out. */
function mira(): void {
  if (!hoja) return;
  vistoEn = hoja.scrollTop;
  const { top, bottom, height } = hoja.getBoundingClientRect();
  const aire = CERCA * height;
  const lejos = [...vigilados].map((el) => {
    const caja = el.getBoundingClientRect();
    return [el, height > 0 && (caja.bottom < top - aire || caja.top > bottom + aire)] as const;
  });
  for (const [el, si] of lejos) el.classList.toggle(CLASE, si);
}

const miraLuego = porFotograma(mira);

function alDesplazar(): void {
  if (hoja && Math.abs(hoja.scrollTop - vistoEn) > (CERCA / 2) * hoja.clientHeight) mira();
}

function sigue(otra: Element): void {
  hoja?.removeEventListener('scroll', alDesplazar);
  vigia?.disconnect();
  red?.disconnect();
  hoja = otra;
  hoja.addEventListener('scroll', alDesplazar, { passive: true });
  // told before the page is painted: another zoom or window shows other regions at once
  vigia = new ResizeObserver(mira);
  for (const el of [hoja, ...hoja.querySelectorAll('.torv-zoom-box')]) vigia.observe(el);
  const llegan = (vistos: IntersectionObserverEntry[]): void => {
    for (const { target, isIntersecting } of vistos) if (isIntersecting) target.classList.remove(CLASE);
  };
  red = new IntersectionObserver(llegan, { rootMargin: `${100 * CERCA}% 0px` });
  for (const el of vigilados) red.observe(el);
}

/**
 * While it is far out of sight, an element is not painted: with each change anywhere on the sheet, the browser would pass
 * over all the thousands of little parts that the formulas of a long one have. It keeps its room, and is found and read
 * aloud like any other.
 */
export function ocultaLejos(el: Element): void {
  const suya = el.closest('.torv-canvas');
  if (!suya) return;
  if (suya !== hoja) sigue(suya);
  vigilados.add(el);
  red?.observe(el);
  miraLuego();
}

/** It has moved, and may be in sight now. */
export function cambiaDeSitio(el: Element): void {
  el.classList.remove(CLASE);
  if (vigilados.has(el)) miraLuego();
}

/** It leaves the page. */
export function dejaLejos(el: Element): void {
  vigilados.delete(el);
  red?.unobserve(el);
  el.classList.remove(CLASE);
}
