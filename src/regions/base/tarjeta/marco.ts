import { campoDeTexto, conDedo, el, oyentes, porFotograma, sentidoHistoria, ventanaLibre } from '../../../kits/dom';
import { TORV } from '../../../torv';
import type { BaseRegion } from '../base';
import { jubila } from './casilla';
import { desliza, type Hueco, lugarTarjeta } from './coloca';

export interface OpcionesMarco {
  /** Class names of the card's own look. */
  clase: string;
  /** What a screen reader says of it. */
  nombre: string;
  /** Once, however it closes. `guarda`: what is being typed goes into the record; false when its region has gone. */
  alCerrar(guarda: boolean): void;
}

export interface Marco {
  el: HTMLElement;
  /** Beside its anchor again, after it or the content has changed. */
  coloca(): void;
  cierra(guarda?: boolean): void;
}

/** What a card stands beside: an element, or a place in window pixels, which may be out of sight. */
export type Ancla = Element | (() => Hueco | null);

/** A press there does not close a card: it answers a question of the card's, or writes where the user is typing. */
const TAMBIEN_DENTRO = [
  '.torv-modal-root',
  '.torv-toasts',
  '.torv-tip',
  '.torv-menu',
  '.torv-popover',
  '.torv-kbd',
  '.torv-ventana',
  '#torv-ribbon',
  '#torv-side',
].join();

/** Narrower windows, and fingers, have the card along the lower edge. */
const ESTRECHA = 720;
/** What the card explains is not scrolled beyond this distance from the window's top. */
const CIELO = 60;

const paneles = (): HTMLElement | null => document.querySelector('#torv-side');

/** Where a card along the lower edge ends: on a phone the panels lie there, with the keyboard that writes in it. */
function suelo(alto: number): number {
  const { left = 0, top = 0, width = 0 } = paneles()?.getBoundingClientRect() ?? {};
  return width && left <= 0 && width >= innerWidth - 1 && top > CIELO ? Math.min(alto, top) : alto;
}

/** Puts a card beside what it explains, or makes that seen over a card that lies below. */
function pon(caja: HTMLElement, ancla: Ancla, region: BaseRegion | null): void {
  const sitio = typeof ancla === 'function' ? ancla() : ancla.getBoundingClientRect();
  const ventana = ventanaLibre();
  const abajo = conDedo() || ventana.w < ESTRECHA;
  caja.dataset.modo = abajo ? 'abajo' : 'lado';
  if (!abajo) {
    const cielo = region?.el?.closest('.torv-canvas')?.getBoundingClientRect().top;
    const { left, top } = lugarTarjeta(sitio, { w: caja.offsetWidth, h: caja.offsetHeight }, ventana, cielo);
    Object.assign(caja.style, { left: `${left}px`, top: `${top}px`, bottom: '', maxHeight: '' });
    return;
  }
  const fin = suelo(ventana.h);
  // the ribbon stays in reach, unless a low window leaves no room
  const cielo = region?.el?.closest('.torv-canvas')?.getBoundingClientRect().top ?? CIELO;
  const alto = fin - Math.min(cielo, CIELO * 3);
  Object.assign(caja.style, { left: '', top: '', bottom: `${innerHeight - fin}px`, maxHeight: `min(50vh, ${alto}px)` });
  const tapado = sitio ? sitio.bottom - caja.getBoundingClientRect().top + 12 : 0;
  if (sitio && tapado > 0 && sitio.top > CIELO) desliza(region?.el ?? null, Math.min(tapado, sitio.top - CIELO));
}

/** Keys typed in a card never reach the sheet: Delete on one of its buttons would take the region away. */
function teclas(caja: HTMLElement, cierra: () => void): void {
  caja.addEventListener('keydown', (ev) => {
    if (ev.isComposing) return;
    if (ev.key === 'Escape') {
      ev.preventDefault();
      cierra();
    } else if ((sentidoHistoria(ev) || (ev.ctrlKey && ev.key.toLowerCase() === 'r')) && !campoDeTexto(ev.target)) {
      return;
    }
    ev.stopPropagation();
  });
  // A button acts on what is being typed, which keeps the caret.
  caja.addEventListener('mousedown', (ev) => {
    if (ev.target instanceof Element && ev.target.closest('button')) ev.preventDefault();
  });
}

/**
 * A floating card, empty, on the page: it stands beside what it explains and follows it, closes on a press elsewhere and
 * with its region, keeps its keys to itself and gives the focus back. What is typed in it is saved with the region, whose
 * `_commitNow` takes it in. Windows of tools, which belong to no region, give null.
 */
export function marco(region: BaseRegion | null, ancla: Ancla, { clase, nombre, alCerrar }: OpcionesMarco): Marco {
  const caja = el('div', { class: `torv-flotante torv-no-imprime ${clase}`, role: 'group', 'aria-label': nombre });
  const vida = oyentes();
  const volver = region ? null : document.activeElement;
  const termina = (guarda: boolean): void => {
    if (vida.signal.aborted) return;
    vida.termina();
    // What is typed is taken in while its box is still there.
    alCerrar(guarda);
    jubila(caja);
    caja.remove();
  };
  const coloca = (): void => {
    if (!vida.signal.aborted) pon(caja, ancla, region);
  };
  const luego = porFotograma(coloca);
  vida.alAcabar(() => luego.cancela());
  teclas(caja, () => {
    termina(true);
    const foco = region?.el ?? volver;
    if (foco instanceof HTMLElement) foco.focus({ preventScroll: true });
  });
  vida.en(
    document,
    'pointerdown',
    (ev) => {
      const nodo = ev.target instanceof Element ? ev.target : null;
      if (nodo && (caja.contains(nodo) || region?.el?.contains(nodo) || nodo.closest(TAMBIEN_DENTRO))) return;
      termina(true);
    },
    { capture: true },
  );
  // The ribbon may put another region on the sheet, with a card of its own. Its step ends first.
  const suelta = region?.doc.on('select', (ids) => {
    if (ids.length > 0 && !ids.includes(region.id)) queueMicrotask(() => termina(true));
  });
  if (suelta) vida.alAcabar(suelta);
  vida.en(window, 'resize', () => luego());
  vida.en(document, 'scroll', () => luego(), { capture: true, passive: true });
  // The sheet moves by a transform, of which no scroll tells.
  const hoja = TORV.App?.sheet;
  for (const ev of ['zoom', 'view'] as const) {
    const deja = hoja?.on(ev, () => luego());
    if (deja) vida.alAcabar(deja);
  }
  const lateral = paneles();
  if (lateral) {
    const mide = new ResizeObserver(() => luego());
    mide.observe(lateral);
    vida.alAcabar(() => mide.disconnect());
  }
  document.body.append(caja);
  region?.flotante(caja, () => termina(false));
  coloca();
  return { el: caja, coloca, cierra: (guarda = true) => termina(guarda) };
}
