import { el } from '../../kits/dom';
import { cara } from './cara';

/** A section that folds, with its count. */
export interface Familia {
  box: HTMLElement;
  head: HTMLButtonElement;
  body: HTMLElement;
}

const tarjetas = (n: number): string => `${n} ${n === 1 ? 'tarjeta' : 'tarjetas'}`;

/** Adds a section to a panel. */
export function familia(
  host: HTMLElement,
  titulo: string,
  icono: string | null,
  n: number | null,
  abierta: boolean,
): Familia {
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

/** A section whose content is painted once, when it is first opened. */
export function familiaPerezosa(
  host: HTMLElement,
  titulo: string,
  icono: string | null,
  n: number | null,
  abierta: boolean,
  pinta: (body: HTMLElement) => void,
): Familia {
  const fam = familia(host, titulo, icono, n, abierta);
  let pintada = abierta;
  fam.head.addEventListener('click', () => {
    const abre = fam.box.classList.toggle('is-abierta');
    fam.head.ariaExpanded = String(abre);
    if (abre && !pintada) pinta(fam.body);
    pintada ||= abre;
  });
  if (abierta) pinta(fam.body);
  return fam;
}
