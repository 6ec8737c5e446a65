import { el, faltanLetras, pela, vacio } from '../../../kits/dom';
import { Iconos } from '../../../kits/iconos';
import type { CintaPropia, Ficha, FichaGaleria, OpcionesGaleria } from '../tipos';
import { conFlechas } from '../vecino';
import { cara } from './boton';

/** From this many cards on, a gallery has a search box. */
const CON_BUSCADOR = 13;

export const esFicha = (item: FichaGaleria): item is Ficha => item.seccion === undefined;

function caraDe(f: Ficha, aplaza: ((hace: () => void) => void) | null): Element {
  if (f.tex && !aplaza) return cara(f.tex, 'torv-rficha-cara');
  const nodo = el('span', { class: 'torv-rficha-cara', 'aria-hidden': 'true' });
  if (f.tex) aplaza?.(() => nodo.replaceWith(cara(f.tex!, 'torv-rficha-cara')));
  else nodo.append(f.svg ? Iconos.svg(f.svg, { tam: 22 }) : (f.txt ?? ''));
  return nodo;
}

function tarjeta(cinta: CintaPropia, f: Ficha, dibujo: Element): HTMLButtonElement {
  return el(
    'button',
    {
      type: 'button',
      tabindex: -1,
      class: ['torv-rficha', f.cls],
      'data-tip': f.title ?? f.label ?? '',
      'aria-label': f.aria ?? f.title ?? f.label ?? '',
      onclick: (ev) => {
        ev.preventDefault();
        if (!f.mantiene) cinta._pop?.vuelve();
        f.run?.(ev.currentTarget as HTMLButtonElement, ev);
        if (!f.mantiene) cinta._cierraPopover();
      },
    },
    dibujo,
    f.label && el('span', { class: 'torv-rficha-rotulo' }, f.label),
    f.sub && el('small', null, f.sub),
  );
}

/** Air beside a face, and how much wider than its card one must be to take the next card's place too. */
const AIRE = 8;
const DEMASIADO = 1.4;
const MENOR = 0.6;

/** Makes faces that are wider than their cards fit: a wider card, then smaller type. All are measured first. */
export function encaja(raiz: HTMLElement): void {
  const nuevas = [...raiz.querySelectorAll<HTMLElement>('.torv-rficha-cara:not([data-justa])')];
  const medidas = nuevas.map((n) => [n, n.offsetWidth, n.parentElement!.clientWidth - AIRE] as const);
  // the signs of a face that is drawn for the first time may still be on their way
  if (faltanLetras(() => encaja(raiz))) return;
  for (const [nodo, ancho, sitio] of medidas) {
    if (ancho === 0) continue;
    nodo.dataset.justa = '';
    if (ancho <= sitio) continue;
    const doble = ancho > DEMASIADO * sitio;
    if (doble) nodo.parentElement!.classList.add('es-doble');
    const parte = (doble ? 2 * sitio + AIRE : sitio) / ancho;
    if (parte < 1) nodo.style.setProperty('--cara', `${Math.round(150 * Math.max(MENOR, parte)) / 10}px`);
  }
}

/** As many formulas as one frame can typeset. */
const POR_FOTOGRAMA = 40;

/** Does the rest of a long list frame by frame, while it is on the page. */
function aPlazos(raiz: HTMLElement, tareas: (() => void)[]): void {
  if (tareas.length === 0) return;
  requestAnimationFrame(() => {
    if (!raiz.isConnected) return;
    for (const hace of tareas.splice(0, POR_FOTOGRAMA)) hace();
    encaja(raiz);
    aPlazos(raiz, tareas);
  });
}

/** A grid of cards; headings take a row. */
export function fichas(
  cinta: CintaPropia,
  items: FichaGaleria[],
  { cols = 5, cls }: { cols?: number; cls?: string } = {},
): HTMLElement {
  const conRotulo = items.some((i) => esFicha(i) && i.label);
  const conDetalle = items.some((i) => esFicha(i) && i.sub);
  const pendientes: (() => void)[] = [];
  const aplaza = (hace: () => void): void => void pendientes.push(hace);
  const rejilla = el(
    'div',
    {
      class: ['torv-rfichas', conRotulo && 'con-rotulo', conDetalle && 'con-detalle', cls],
      style: { '--cols': cols },
    },
    items.map((f, i) =>
      esFicha(f)
        ? tarjeta(cinta, f, caraDe(f, i < POR_FOTOGRAMA ? null : aplaza))
        : el('h4', { 'aria-level': 2 }, f.seccion),
    ),
  );
  rejilla.querySelector('button')?.setAttribute('tabindex', '0');
  aPlazos(rejilla, pendientes);
  return rejilla;
}

/** The cards that a search finds, without their headings. */
function filtra(items: FichaGaleria[], consulta: string): FichaGaleria[] {
  const q = pela(consulta.trim());
  if (!q) return items;
  return items.filter((i) => esFicha(i) && pela(`${i.label ?? ''} ${i.title ?? ''} ${i.q ?? ''}`).includes(q));
}

/** Cards with a search box over them when there are many, and what to focus. */
export function galeriaCompleta(
  cinta: CintaPropia,
  items: FichaGaleria[],
  { cols = 6, buscar = true, placeholder = 'Buscar…' }: OpcionesGaleria = {},
): { el: HTMLElement; foco: HTMLElement | null } {
  const cuerpo = el('div', { class: 'torv-rgaleria-cuerpo' });
  const pinta = (consulta: string): void => {
    const lista = filtra(items, consulta);
    cuerpo.replaceChildren();
    if (lista.length > 0) cuerpo.append(fichas(cinta, lista, { cols }));
    else vacio(cuerpo, `Nada con «${consulta.trim()}».`);
    encaja(cuerpo);
  };
  pinta('');
  const conCampo = buscar && items.filter(esFicha).length >= CON_BUSCADOR;
  const campo = conCampo
    ? el('input', {
        type: 'search',
        placeholder,
        'aria-label': 'Buscar en la galería',
        autocomplete: 'off',
        spellcheck: 'false',
        oninput: () => pinta(campo?.value ?? ''),
        onkeydown: (ev) => {
          const primera = cuerpo.querySelector('button');
          if (ev.key !== 'Enter' || !primera) return;
          ev.preventDefault();
          setTimeout(() => primera.click());
        },
      })
    : null;
  const caja = el(
    'div',
    { class: 'torv-rgaleria' },
    campo && el('label', { class: 'torv-caja-busca' }, Iconos.svg('lupa', { tam: 15 }), campo),
    cuerpo,
  );
  conFlechas(caja);
  return { el: caja, foco: campo };
}
