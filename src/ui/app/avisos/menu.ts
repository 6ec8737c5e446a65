import type { OpcionMenu } from '../../../core/documento/tipos';
import { motivoDe } from '../../../kits/comun';
import { atajo, el, recuerdaFoco, sinFoco } from '../../../kits/dom';
import { toast } from './toast';

type Entrada = Exclude<OpcionMenu, { sep: true }>;

/** The open menus, a parent before its submenus. */
export const menus: HTMLElement[] = [];

const MARGEN = 6;
const MARGEN_MIN = 4;

/** Gives the focus back to what had it before the first menu opened. */
let devuelve: ReturnType<typeof recuerdaFoco> | null = null;

/** The button pressed last, and the one whose press opened the menu. */
let pulsado: Element | null = null;
let abridor: Element | null = null;

/** A finger that was resting has opened a menu below itself, and lifts: that chooses nothing in it. */
let sinPulsar = false;

/** A press outside closes the menus; on the button that opened them it does nothing more. */
export function enlazaMenus(): void {
  const en = <K extends 'pointerdown' | 'click' | 'keydown'>(tipo: K, fn: (ev: DocumentEventMap[K]) => void): void =>
    document.addEventListener(tipo, fn, { capture: true });
  let tragado: Element | null = null;
  en('pointerdown', ({ target }) => {
    const nodo = target instanceof Element ? target : null;
    sinPulsar = false;
    if (nodo?.closest('.torv-menu')) return;
    pulsado = nodo?.closest('button') ?? null;
    tragado = menus.length > 0 && pulsado === abridor ? abridor : null;
    closeMenus();
  });
  en('click', (ev) => {
    const levanta = sinPulsar && (ev as PointerEvent).pointerType === 'touch';
    if (!levanta && !tragado?.contains(ev.target as Node)) return;
    tragado = null;
    ev.preventDefault();
    ev.stopPropagation();
  });
  // what opens from now on was not opened by that press
  en('keydown', () => {
    pulsado = null;
  });
}

/** Closes them all; the focus goes back to where it was, if it was theirs. */
export function closeMenus(): void {
  for (const m of menus.splice(0)) {
    devuelve?.(m);
    m.remove();
  }
  devuelve = null;
}

function cierraHijos(de: HTMLElement): void {
  for (const m of menus.splice(menus.indexOf(de) + 1)) m.remove();
}

function elige(entrada: Entrada): void {
  closeMenus();
  try {
    entrada.run?.();
  } catch (error) {
    console.error(error);
    const motivo = motivoDe(error);
    toast(`No se pudo completar la acción: ${motivo}`, { tipo: 'bad' });
  }
}

function abreSub(boton: HTMLElement, sub: OpcionMenu[]): void {
  const padre = boton.closest<HTMLElement>('.torv-menu');
  if (padre) cierraHijos(padre);
  const caja = boton.getBoundingClientRect();
  const hijo = menu(sub, caja.right - 4, caja.top - 6, { hijo: true });
  // Without room on the right it opens on the left, where it covers no more of its parent.
  const alLado = caja.left + 4 - hijo.offsetWidth;
  if (caja.right + hijo.offsetWidth > innerWidth && alLado >= MARGEN_MIN) hijo.style.left = `${alLado}px`;
  hijo.dataset.padre = '1';
  boton.setAttribute('aria-expanded', 'true');
}

function fila(entrada: Entrada): HTMLElement {
  if (entrada.cabecera) return el('li', { class: 'torv-menu-cab', role: 'presentation' }, entrada.label);
  const sub = entrada.sub?.length ? entrada.sub : null;
  const pista = atajo(entrada.hint ?? '');
  const boton = el(
    'button',
    {
      type: 'button',
      role: 'menuitem',
      tabindex: -1,
      title: entrada.title,
      class: [entrada.danger && 'is-danger', entrada.disabled && 'is-off', sub && 'tiene-sub'],
      'aria-disabled': entrada.disabled ? 'true' : null,
      'aria-haspopup': sub ? 'menu' : null,
    },
    el(
      'i',
      { class: entrada.dibujo ? '' : (entrada.icon ?? 'fa-regular fa-circle-dot'), 'aria-hidden': 'true' },
      entrada.dibujo,
    ),
    el('span', null, entrada.label),
    pista && el('small', null, pista),
    sub && el('i', { class: 'fa-solid fa-chevron-right torv-menu-chev', 'aria-hidden': 'true' }),
  );
  boton.addEventListener('click', () => {
    if (entrada.disabled) return;
    if (sub) abreSub(boton, sub);
    else elige(entrada);
  });
  return el('li', { role: 'none' }, boton);
}

function teclas(ev: KeyboardEvent, lista: HTMLElement): void {
  ev.stopPropagation();
  const activos = [...lista.querySelectorAll<HTMLElement>('[role="menuitem"]:not(.is-off)')];
  const actual = activos.indexOf(document.activeElement as HTMLElement);
  const ir = (i: number): void => activos.at(i % activos.length)?.focus();
  const acciones: Record<string, () => void> = {
    ArrowDown: () => ir(actual + 1),
    ArrowUp: () => ir(actual < 0 ? -1 : actual - 1),
    Home: () => ir(0),
    End: () => ir(-1),
    Escape: closeMenus,
    Tab: closeMenus,
    ArrowRight: () => {
      if (activos[actual]?.classList.contains('tiene-sub')) activos[actual].click();
    },
    ArrowLeft: () => {
      if (lista.dataset.padre !== '1') return;
      const padre = menus[menus.indexOf(lista) - 1];
      cierraHijos(padre!);
      const abridor = padre!.querySelector<HTMLElement>('[aria-expanded="true"]');
      abridor?.removeAttribute('aria-expanded');
      abridor?.focus();
    },
  };
  const accion = Object.hasOwn(acciones, ev.key) ? acciones[ev.key] : null;
  if (!accion) return;
  ev.preventDefault();
  accion();
}

/** Opens a menu at a point of the window, pulled in so that it stays inside. */
export function menu(entradas: OpcionMenu[], x: number, y: number, { hijo = false } = {}): HTMLElement {
  if (!hijo) {
    closeMenus();
    devuelve = recuerdaFoco();
    abridor = pulsado;
    sinPulsar = true;
  }
  const filas = entradas.map((e) => (e.sep ? el('li', { class: 'torv-menu-sep', role: 'separator' }) : fila(e)));
  const lista = sinFoco(el('ul', { class: 'torv-menu', role: 'menu' }, filas));
  lista.addEventListener('keydown', (ev) => teclas(ev, lista));
  document.body.append(lista);
  menus.push(lista);
  for (const tip of document.querySelectorAll('.torv-tip.is-on')) tip.classList.remove('is-on');
  const { width, height } = lista.getBoundingClientRect();
  lista.style.left = `${Math.max(MARGEN_MIN, Math.min(x, innerWidth - width - MARGEN))}px`;
  lista.style.top = `${Math.max(MARGEN_MIN, Math.min(y, innerHeight - height - MARGEN))}px`;
  lista.querySelector<HTMLElement>('[role="menuitem"]:not(.is-off)')?.focus({ preventScroll: true });
  return lista;
}
