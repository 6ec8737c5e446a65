import { porFotograma } from '../../kits/dom';

/** What is so near to the view, in parts of its height, counts as seen: who scrolls comes upon nothing empty. */
const CERCA = 0.5;
const CLASE = 'torv-lejos';
/** For an element from which something hangs that may reach into the view when it does not itself. */
export const CUELGA = 'torv-cuelga';

const vigilados = new Set<Element>();
let hoja: Element | null = null;
let vigia: ResizeObserver | undefined;
/**
 * Whatever else brings them near, such as a page that moves as a whole, is noticed a frame later: by one that leaves the
 * view, or by the first that come into it. To watch them all costs some of every frame.
 */
let red: IntersectionObserver | undefined;
/** Those that are watched, and whether they are seen. */
let testigos = new Map<Element, boolean>();
let vistoEn = 0;

/** Asks the page for the place of each, which costs nothing as long as nothing has changed since it was laid out. */
function mira(): void {
  if (!hoja) return;
  vistoEn = hoja.scrollTop;
  const { top, bottom, height } = hoja.getBoundingClientRect();
  const aire = CERCA * height;
  const medio = (top + bottom) / 2;
  const cajas = [...vigilados].map((el) => {
    const { top: ini, bottom: fin } = el.getBoundingClientRect();
    const lejos = height > 0 && (fin < top - aire || ini > bottom + aire);
    return { el, lejos, arriba: fin < medio, dista: Math.max(ini - medio, medio - fin, 0) };
  });
  for (const { el, lejos } of cajas) el.classList.toggle(CLASE, lejos);
  const primero = (sirve: (caja: (typeof cajas)[number]) => boolean): Element | undefined =>
    cajas.reduce<(typeof cajas)[number] | undefined>(
      (a, b) => (sirve(b) && !(a && a.dista <= b.dista) ? b : a),
      undefined,
    )?.el;
  const visto = primero((c) => !c.lejos);
  const porVenir = [primero((c) => c.lejos && c.arriba), primero((c) => c.lejos && !c.arriba)];
  atestigua([visto, ...porVenir].flatMap((el) => (el ? [[el, el === visto] as const] : [])));
}

function atestigua(nuevos: (readonly [Element, boolean])[]): void {
  const antes = testigos;
  testigos = new Map(nuevos);
  for (const el of antes.keys()) if (!testigos.has(el)) red?.unobserve(el);
  for (const el of testigos.keys()) if (!antes.has(el)) red?.observe(el);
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
  const cambian = (vistos: IntersectionObserverEntry[]): void => {
    if (vistos.some(({ target, isIntersecting }) => testigos.get(target) === !isIntersecting)) mira();
  };
  red = new IntersectionObserver(cambian, { rootMargin: `${100 * CERCA}% 0px` });
  testigos.clear();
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
  if (testigos.delete(el)) red?.unobserve(el);
  el.classList.remove(CLASE);
}
