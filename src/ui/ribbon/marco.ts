import { el, sinFoco } from '../../kits/dom';
import { cuando } from '../../torv';
import { conGlobos } from '../globo';
import { cajaDeOrdenes } from './buscador';
import { flechaLateral } from './desplaza';
import { type CintaPropia, gruposDe, type PestanaCinta } from './tipos';
import { conFlechas } from './vecino';

const PESTANAS: [id: PestanaCinta, nombre: string][] = [
  ['inicio', 'Inicio'],
  ['texto', 'Texto'],
  ['diseno', 'Diseño'],
  ['mates', 'Matemáticas'],
  ['labs', 'Laboratorios'],
  ['unidades', 'Unidades'],
  ['constantes', 'Constantes'],
  ['ver', 'Ver'],
  ['ayuda', 'Ayuda'],
];

/** There only while a text region is selected. */
const CONTEXTUAL = 'texto';

const aLaVista = (b: HTMLElement): boolean => b.offsetParent !== null;

function alPulsar(cinta: CintaPropia, id: string): void {
  const yaEsta = cinta.tab === id;
  cinta.showTab(id);
  if (cinta.colapsada) cinta._abreFlotante(!(yaEsta && cinta.el.classList.contains('is-abierta')));
}

function conTeclas(cinta: CintaPropia, boton: HTMLElement, ev: KeyboardEvent): void {
  const paso = { ArrowRight: 1, ArrowLeft: -1 }[ev.key];
  if (paso) {
    const vistas = [...cinta.tabs].filter(([, b]) => aLaVista(b));
    const actual = vistas.findIndex(([, b]) => b === boton);
    const [id, otra] = vistas.at((actual + paso) % vistas.length)!;
    cinta.showTab(id);
    otra.focus();
  } else if (ev.key === 'ArrowDown') {
    if (cinta.colapsada) cinta._abreFlotante(true);
    cinta.panels
      .get(cinta.tab ?? '')
      ?.querySelector<HTMLElement>('button, select, input')
      ?.focus();
  } else return;
  ev.preventDefault();
}

/** Adds a tab to the row, with its empty panel. */
function pestana(cinta: CintaPropia, fila: HTMLElement, id: PestanaCinta, nombre: string): void {
  const boton = sinFoco(
    el(
      'button',
      {
        type: 'button',
        role: 'tab',
        id: `torv-rtab-${id}`,
        class: ['torv-rtab', id === CONTEXTUAL && 'is-ctx'],
        tabindex: -1,
        hidden: id === CONTEXTUAL,
        aria: { controls: `torv-rpan-${id}`, selected: false },
        onclick: () => alPulsar(cinta, id),
        ondblclick: () => cinta.colapsa(),
        onkeydown: (ev) => conTeclas(cinta, boton, ev),
      },
      nombre,
    ),
  );
  fila.append(boton);
  cinta.tabs.set(id, boton);
  const panel = el('div', {
    role: 'tabpanel',
    id: `torv-rpan-${id}`,
    class: 'torv-rpan',
    'aria-labelledby': `torv-rtab-${id}`,
  });
  cinta.panelsEl.append(panel);
  cinta.panels.set(id, panel);
}

/** A labelled group at the end of a panel; the answer takes its controls. */
function grupo(panel: HTMLElement, titulo: string): HTMLElement {
  const cuerpo = el('div', { class: 'torv-rcuerpo' });
  panel.append(
    el(
      'div',
      { class: 'torv-rgrupo', role: 'group', 'aria-label': titulo },
      cuerpo,
      el('span', { class: 'torv-rtitulo', 'aria-hidden': 'true' }, titulo),
    ),
  );
  return cuerpo;
}

/** One button of each group is reached with Tab, the others with the arrows. */
function repartePestanas(panel: HTMLElement): void {
  for (const g of panel.children) {
    g.querySelectorAll('button').forEach((b, i) => {
      b.tabIndex = i === 0 ? 0 : -1;
    });
  }
}

/** Puts its groups into a tab that has none yet. False when there are none for it. */
export function llena(cinta: CintaPropia, id: string): boolean {
  const panel = cinta.panels.get(id)!;
  if (panel.hasChildNodes()) return true;
  cinta._tabActual = id;
  for (const g of gruposDe(id).filter((otro) => otro.hay())) {
    const indice = cinta._indice.length;
    try {
      g.monta(cinta, grupo(panel, g.titulo));
    } catch (error) {
      panel.lastElementChild?.remove();
      cinta._indice.length = indice;
      console.error(`Cinta, grupo «${g.titulo}»`, error);
    }
  }
  repartePestanas(panel);
  cinta._tabActual = null;
  return panel.hasChildNodes();
}

/** What formats texts comes with their region, which brings most of what it needs. */
async function traeContextual(cinta: CintaPropia): Promise<void> {
  try {
    await import('./pestanas/texto');
    llena(cinta, CONTEXTUAL);
    cinta.syncSeleccion();
  } catch (error) {
    console.warn('Cinta, pestaña de texto', error);
  }
}

function botonPlegar(cinta: CintaPropia): HTMLButtonElement {
  return sinFoco(
    el('button', { type: 'button', class: 'torv-ibtn is-sm torv-rplega', onclick: () => cinta.colapsa() }),
  );
}

/** The tab row with the search at its end, and under it the panels. The first has its groups; the others get them later. */
export function arma(cinta: CintaPropia): void {
  const fila = el('div', { class: 'torv-rtabs', role: 'tablist', 'aria-label': 'Pestañas de la cinta' });
  const buscador = el('div', { class: 'torv-rbusca' });
  cinta.btnColapsar = botonPlegar(cinta);
  cinta.panelsEl = el('div', { class: 'torv-rscroll' });
  cinta.el.replaceChildren(
    el('div', { class: 'torv-rfila' }, fila, el('div', { class: 'torv-rfin' }, buscador, cinta.btnColapsar)),
    el(
      'div',
      { class: 'torv-rpaneles', 'data-globos': 'fuera' },
      flechaLateral(cinta, -1),
      cinta.panelsEl,
      flechaLateral(cinta, 1),
    ),
  );
  for (const [id, nombre] of PESTANAS) pestana(cinta, fila, id, nombre);
  llena(cinta, 'inicio');
  cuando('PestanasCinta', (otras) => otras.completa(cinta));
  cuando('TextKit', () => traeContextual(cinta));
  conGlobos(cinta.el, 'debajo');
  conFlechas(cinta.panelsEl, '.torv-rgrupo', (flecha) => {
    if (flecha === 'ArrowUp') cinta.tabs.get(cinta.tab ?? '')?.focus();
  });
  cajaDeOrdenes(cinta, buscador);
}
