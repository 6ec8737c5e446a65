/*
 * Builds the fixed skeleton of the side bar: a head with the fold button and the panels menu, and
 * two docks with a handle between them. No panel is drawn here; the elements are returned for the
 * bar to keep, and other code fills the strips and bodies. Handlers look up the bar's state when
 * they fire, so the skeleton outlives any change of arrangement.
 */
import type { Muelle } from '../../core/paneles';
import { el, icono, sinFoco } from '../../kits/dom';
import { conGlobos } from '../globo';
import { asaAncho } from './ancho';
import type { Barra } from './barra';
import { cajaBusca } from './busca';
import { menuPaneles } from './menus';
import { botonIcono } from './piezas';
import { asaMuelles } from './reparto';
import { teclasDeTira } from './teclas';
import { cuentaOcultas, finDeTira } from './tiras';

/** One of the two places for panels: tabs, search box and the panel on show. */
export interface MuelleVivo {
  seccion: HTMLElement;
  tira: HTMLElement;
  busca: HTMLElement;
  campo: HTMLInputElement;
  cuerpo: HTMLElement;
  /** The end of the strip: all the panels, and the one on show taken out. */
  fin: HTMLElement;
  mas: HTMLButtonElement;
  saca: HTMLButtonElement;
}

function muelle(barra: Barra, cual: Muelle): MuelleVivo {
  const tira = el('div', {
    class: 'torv-side-tabs',
    role: 'tablist',
    'aria-label': cual === 'a' ? 'Paneles de arriba' : 'Paneles de abajo',
  });
  const { caja, campo } = cajaBusca((texto) => {
    // Looked up at each search, since the dock's active panel changes while the box stays the
    // same; with none active the text goes nowhere.
    const id = barra.estado.activo[cual];
    if (id) barra.busca(id, texto);
  });
  const cuerpo = el('div', { class: 'torv-side-cuerpo' });
  const final = finDeTira(barra, cual);
  const fila = el('div', { class: 'torv-side-tira', dataset: { dock: cual } }, tira, final.fin);
  // Beside a tab, a tooltip would cover the other tabs.
  conGlobos(fila, 'debajo');
  const seccion = el('section', { class: 'torv-side-muelle', dataset: { dock: cual } }, fila, caja, cuerpo);
  // Scrolling changes which tabs are out of sight, so they are counted again; the listener is
  // passive because it never cancels the scroll.
  tira.addEventListener('scroll', () => cuentaOcultas(barra, cual), { passive: true });
  teclasDeTira(barra, cual, tira);
  return { seccion, tira, busca: caja, campo, cuerpo, ...final };
}

function cabeza(barra: Barra): { el: HTMLElement; plegar: HTMLButtonElement } {
  const plegar = botonIcono('fa-solid fa-angles-right', 'Plegar la paleta', 'Plegar la paleta lateral', () =>
    barra.toggleCollapsed(),
  );
  // The button starts out announcing an open bar, so folding has to update this attribute.
  plegar.setAttribute('aria-expanded', 'true');
  const paneles = el(
    'button',
    {
      type: 'button',
      class: 'torv-btn is-tenue is-sm torv-side-paneles',
      title: 'Paneles',
      'aria-label': 'Menú de paneles',
      'aria-haspopup': 'menu',
      onclick: () => {
        // Measured at the click, because the button moves with the bar's width; the menu opens 4
        // pixels below it.
        const caja = paneles.getBoundingClientRect();
        menuPaneles(barra, caja.left, caja.bottom + 4);
      },
    },
    icono('fa-solid fa-table-columns'),
    el('span', null, 'Paneles'),
  );
  return { el: el('div', { class: 'torv-side-head' }, plegar, paneles), plegar };
}

/** Fills the side bar's element, once. */
export function construye(barra: Barra): Pick<Barra, 'docks' | 'docksEl' | 'asaMuelles' | 'plegar'> {
  const { el: head, plegar } = cabeza(barra);
  const docks = { a: muelle(barra, 'a'), b: muelle(barra, 'b') };
  const asa = asaMuelles(barra);
  // Page order matters: the upper dock comes first, so its tabs are also the first for the
  // keyboard and for screen readers.
  const docksEl = el('div', { class: 'torv-docks' }, docks.a.seccion, asa, docks.b.seccion);
  barra.el.replaceChildren(asaAncho(barra), head, docksEl);
  sinFoco(barra.el);
  conGlobos(barra.el, 'izquierda');
  return { docks, docksEl, asaMuelles: asa, plegar };
}
