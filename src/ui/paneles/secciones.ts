import { el, repinta } from '../../kits/dom';
import { conFlechas } from '../ribbon/vecino';
import { cara } from './cara';

/** A section that folds, with its count. */
export interface Familia {
  box: HTMLElement;
  head: HTMLButtonElement;
  body: HTMLElement;
}

const tarjetas = (n: number): string => `${n} ${n === 1 ? 'tarjeta' : 'tarjetas'}`;

/** Adds a section to a panel. */
function familia(host: HTMLElement, titulo: string, icono: string | null, n: number | null, abierta: boolean): Familia {
  const head = el(
    'button',
    {
      type: 'button',
      class: 'torv-fam-cabeza',
      'aria-expanded': String(abierta),
      dataset: { tip: `${titulo}${n === null ? '' : ` · ${tarjetas(n)}`}\nPulsa para abrir o cerrar esta familia.` },
    },
    el('i', { class: 'fa-solid fa-chevron-right', 'aria-hidden': 'true' }),
    icono && cara(icono),
    el('span', null, titulo),
    n !== null && el('small', null, n),
  );
  const body = el('div', { class: 'torv-fam-cuerpo' });
  const box = el('section', { class: ['torv-fam', abierta && 'is-abierta'] }, head, body);
  host.append(box);
  return { box, head, body };
}

/** The arrows walk over the buttons of an element; Tab stops at it once, and goes on. */
export function enUnPaso<E extends HTMLElement>(caja: E): E {
  const botones = [...caja.querySelectorAll('button')];
  const entrada = botones.find((b) => b.ariaChecked === 'true') ?? botones[0];
  for (const boton of botones) boton.tabIndex = boton === entrada ? 0 : -1;
  conFlechas(caja);
  return caja;
}

/** Time for painting in one frame. */
const TAJO = 6;
const cola: (() => void)[] = [];
const vacia = repinta(() => {
  const fin = performance.now() + TAJO;
  while (cola.length > 0 && performance.now() < fin) cola.shift()?.();
  if (cola.length > 0) vacia();
});

/** A search opens every family at once: only the first is painted before the user sees something. */
function pintaEnTurno({ box, body }: Familia, pinta: (body: HTMLElement) => void): void {
  if (!box.previousElementSibling?.classList.contains('torv-fam')) {
    pinta(body);
    return;
  }
  cola.push(() => {
    if (box.isConnected) pinta(body);
  });
  vacia();
}

/** A section whose content is painted once, when it is first opened. */
export function familiaPerezosa(
  host: HTMLElement,
  titulo: string,
  icono: string | null,
  n: number | null,
  abierta: boolean,
  llena: (body: HTMLElement) => void,
): Familia {
  const fam = familia(host, titulo, icono, n, abierta);
  const pinta = (body: HTMLElement): void => {
    llena(body);
    enUnPaso(body);
  };
  let pintada = abierta;
  fam.head.addEventListener('click', () => {
    const abre = fam.box.classList.toggle('is-abierta');
    fam.head.ariaExpanded = String(abre);
    if (abre && !pintada) pinta(fam.body);
    pintada ||= abre;
  });
  if (abierta) pintaEnTurno(fam, pinta);
  return fam;
}
