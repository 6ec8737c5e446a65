import type { Tamano } from '../kits/dom';
import { el } from '../kits/dom';

interface Caja {
  left: number;
  width: number;
  top: number;
  bottom: number;
  height: number;
  /** The edges of the bar that holds the control: beside the control itself the tooltip covers its neighbours. */
  barra?: { left: number; right: number };
}

/** Beside what stands at the right edge of the window, or under what stands at its top. */
export type LadoGlobo = 'izquierda' | 'debajo';

const HUECO = 10;
const MARGEN = 8;
/** Over a dense bar the pointer passes many controls on its way. */
const ESPERA: Record<LadoGlobo, number> = { izquierda: 100, debajo: 330 };

/** Where a tooltip goes: at its side of the control, below where there is no room, never out of the window. */
function lugarGlobo(caja: Caja, globo: Tamano, ventana: Tamano, lado: LadoGlobo): { left: number; top: number } {
  const izquierda = (caja.barra ?? caja).left - HUECO - globo.w;
  const derecha = (caja.barra?.right ?? ventana.w) + HUECO;
  const alLado = izquierda >= MARGEN ? izquierda : derecha;
  const cabe = lado === 'izquierda' && alLado + globo.w <= ventana.w - MARGEN;
  const suelto = lado === 'debajo' ? caja.left + (caja.width - globo.w) / 2 : caja.left;
  const left = cabe ? alLado : Math.max(MARGEN, Math.min(suelto, ventana.w - globo.w - MARGEN));
  const debajo = caja.bottom + MARGEN;
  const encima = caja.top - MARGEN - globo.h;
  // A tooltip pushed up from the lower edge would cover its own control.
  const fuera = debajo + globo.h > ventana.h - MARGEN && encima >= MARGEN ? encima : debajo;
  const top = cabe ? caja.top + caja.height / 2 - globo.h / 2 : fuera;
  return {
    left: Math.round(left),
    top: Math.round(Math.max(MARGEN, Math.min(top, ventana.h - globo.h - MARGEN))),
  };
}

let globo: HTMLElement | null = null;
let reloj: ReturnType<typeof setTimeout> | undefined;
let dueno: HTMLElement | null = null;

/** The control's text, taken from its title so that the browser does not show it too. */
function textoDe(control: HTMLElement): string {
  const { title } = control;
  if (title) {
    control.dataset.tip = title;
    control.removeAttribute('title');
    const sinNombre = !control.ariaLabel && !control.textContent?.trim();
    control.setAttribute(sinNombre ? 'aria-label' : 'aria-description', title);
  }
  const { tip = '', key } = control.dataset;
  // What the control already says needs no second time.
  return key || tip !== control.textContent?.trim() ? tip : '';
}

/** In a wider bar the tooltip would be too far from what it explains. */
const LEJOS = 400;

/** In a bar with several rows the tooltip goes under the whole bar, not over the next row; in a side bar, beside it. */
function cajaDe(control: HTMLElement): Caja {
  const { left, width, top, bottom, height } = control.getBoundingClientRect();
  const barra = control.closest('[data-globos="fuera"]')?.getBoundingClientRect();
  const lateral = control.closest('[data-globos="lado"]')?.getBoundingClientRect();
  const cerca = lateral && left - lateral.left < LEJOS ? lateral : undefined;
  return { left, width, top, height, bottom: Math.max(bottom, barra?.bottom ?? 0), barra: cerca };
}

export function escondeGlobo(): void {
  clearTimeout(reloj);
  dueno = null;
  globo?.classList.remove('is-on');
}

/** Shows the text of a control's `title` or `data-tip`, and the keys in its `data-key`, in the one tooltip of the page. */
function muestraGlobo(control: HTMLElement, lado: LadoGlobo): void {
  if (dueno === control) return;
  escondeGlobo();
  const texto = textoDe(control);
  if (!texto) return;
  dueno = control;
  reloj = setTimeout(() => {
    if (!control.isConnected) return;
    globo ??= el('div', { class: 'torv-tip', role: 'tooltip' });
    if (!globo.isConnected) document.body.append(globo);
    const { key } = control.dataset;
    globo.replaceChildren(texto, key ? el('kbd', { class: 'torv-tip-tecla' }, key) : '');
    const { left, top } = lugarGlobo(
      cajaDe(control),
      { w: globo.offsetWidth, h: globo.offsetHeight },
      { w: innerWidth, h: innerHeight },
      lado,
    );
    globo.style.left = `${left}px`;
    globo.style.top = `${top}px`;
    globo.classList.add('is-on');
  }, ESPERA[lado]);
}

/** Tooltips for every control inside an element, for the pointer and for who walks with the keyboard. */
export function conGlobos(raiz: HTMLElement, lado: LadoGlobo): void {
  if (lado === 'izquierda') raiz.dataset.globos = 'lado';
  const controlDe = (ev: Event): HTMLElement | null => {
    const control = ev.target instanceof Element ? ev.target.closest<HTMLElement>('[title], [data-tip]') : null;
    return control && raiz.contains(control) ? control : null;
  };
  const muestra = (control: HTMLElement | null): void => {
    if (control) muestraGlobo(control, lado);
    else escondeGlobo();
  };
  // A pen that types on keys stays over them: what it would read covers the next ones.
  let plumaEscribe = false;
  raiz.addEventListener('pointerover', (ev) => {
    // Nobody reads while dragging.
    if (ev.pointerType !== 'touch' && ev.buttons === 0 && !plumaEscribe) muestra(controlDe(ev));
  });
  raiz.addEventListener('pointerleave', () => {
    plumaEscribe = false;
    escondeGlobo();
  });
  raiz.addEventListener(
    'pointerdown',
    (ev) => {
      plumaEscribe = ev.pointerType === 'pen';
      escondeGlobo();
    },
    { capture: true },
  );
  raiz.addEventListener('scroll', escondeGlobo, { capture: true, passive: true });
  raiz.addEventListener('focusin', (ev) => {
    if (ev.target instanceof Element && ev.target.matches(':focus-visible')) muestra(controlDe(ev));
  });
  raiz.addEventListener('focusout', escondeGlobo);
}
