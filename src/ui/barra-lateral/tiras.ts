/*
 * Builds the strip of tabs of each dock and keeps it true to the arrangement. `rehazTira` chooses
 * the dock's panels, makes their tabs and ends in `marcaActivo`, which sets the selection, the
 * search box and the button that takes the panel out. Measuring is a separate step, `ajustaTiras`,
 * run once the tabs are laid out. Both steps find tabs through `barra.tabs`, which is emptied
 * before the two strips are rebuilt.
 */
import type { Muelle } from '../../core/paneles';
import { el, icono } from '../../kits/dom';
import { pulsacionLarga } from '../../kits/gestos';
import { arrastrable } from './arrastre';
import type { Barra } from './barra';
import { conserva } from './conserva';
import { reparteEn } from './disposicion';
import { menuPanel, menuPaneles } from './menus';
import type { MuelleVivo } from './muelles';
import { botonIcono } from './piezas';
import { definicion, type Panel, paneles } from './registro';

const COMO = 'Clic derecho (o mantén pulsado con el dedo): cerrarla, acoplarla arriba o abajo, o sacarla en ventana.';
const MANTENER = 550;
const ANCHO_MENU = 220;

function pestana(barra: Barra, panel: Panel): HTMLButtonElement {
  const { id, titulo, ayuda } = panel;
  const tab = el(
    'button',
    {
      type: 'button',
      class: 'torv-side-tab',
      role: 'tab',
      'aria-controls': `torv-panel-${id}`,
      dataset: { panel: id, tip: [titulo, ayuda, COMO].filter(Boolean).join('\n') },
      oncontextmenu: (ev) => {
        ev.preventDefault();
        menuPanel(barra, id, ev.clientX, ev.clientY);
      },
    },
    icono(panel.icono),
    el('span', null, titulo),
  );
  // Touch only, since a mouse opens the same menu with its right button.
  pulsacionLarga(tab, (ev) => menuPanel(barra, id, ev.clientX, ev.clientY), MANTENER, { soloToque: true });
  const arrastrada = arrastrable(barra, tab, panel);
  // A click that belongs to a drag must not also show the panel, so `arrastrada` is asked first.
  tab.addEventListener('click', () => {
    if (!arrastrada()) barra.mostrar(id);
  });
  return tab;
}

/** The buttons at the end of a strip, which stay in sight however it scrolls. */
export function finDeTira(barra: Barra, muelle: Muelle): Pick<MuelleVivo, 'fin' | 'mas' | 'saca'> {
  const mas = botonIcono('fa-solid fa-ellipsis', '', 'Ver todos los paneles', () => {
    // Measured at each press, because the button moves with the bar. A right edge at 300 opens the
    // menu at x 80, so that 220 of width ends flush with the button.
    const caja = mas.getBoundingClientRect();
    menuPaneles(barra, caja.right - ANCHO_MENU, caja.bottom + 4);
  });
  // `cuentaOcultas` writes its number in the button's last child, so this span has to stay last.
  mas.append(el('span', { class: 'torv-side-ocultas' }));
  mas.setAttribute('aria-haspopup', 'menu');
  const saca = botonIcono('fa-solid fa-arrow-up-right-from-square', '', 'Desacoplar el panel activo', () => {
    const id = barra.estado.activo[muelle];
    if (id) barra.desacopla(id);
  });
  return { fin: el('div', { class: 'torv-side-fin' }, mas, saca), mas, saca };
}

/** Marks the tab of the panel on show, with its search box and the button that takes it out. */
export function marcaActivo(barra: Barra, muelle: Muelle): void {
  const vivo = barra.docks[muelle];
  const id = barra.estado.activo[muelle];
  for (const tab of vivo.tira.querySelectorAll<HTMLElement>('[role="tab"]')) {
    const suya = tab.dataset.panel === id;
    tab.setAttribute('aria-selected', String(suya));
    tab.tabIndex = suya ? 0 : -1;
  }
  const panel = id ? definicion(id) : undefined;
  vivo.busca.hidden = !panel?.buscar;
  vivo.campo.value = (id && barra.q[id]) || '';
  vivo.saca.dataset.tip = `Desacoplar «${panel?.titulo ?? ''}» en una ventana flotante`;
  if (id) alaVista(barra, muelle, id);
}

function alaVista(barra: Barra, muelle: Muelle, id: string): void {
  const { tira } = barra.docks[muelle];
  const caja = barra.tabs.get(id)?.getBoundingClientRect();
  // A strip of zero width is not laid out, and its rectangles would give a meaningless scroll.
  if (!caja || tira.clientWidth === 0) return;
  const { left, right } = tira.getBoundingClientRect();
  // Scrolls just as far as needed: a tab ending at 340 in a strip ending at 300 moves it by 40. A
  // tab already in full view moves nothing.
  if (caja.right > right) tira.scrollLeft += caja.right - right;
  else if (caja.left < left) tira.scrollLeft -= left - caja.left;
}

function textoOcultas(titulos: string[]): string {
  const n = titulos.length;
  if (n === 0) return 'Ver todos los paneles';
  const cuantos = n === 1 ? 'Hay 1 panel más que no cabe: ' : `Hay ${n} paneles más que no caben: `;
  // Names four panels at most: with six hidden, the text says 6, lists the first four and adds an
  // ellipsis.
  return `${cuantos}${titulos.slice(0, 4).join(', ')}${n > 4 ? '…' : ''}\nPúlsalo para ir a cualquiera de ellos.`;
}

/** Counts the tabs that are out of sight. */
export function cuentaOcultas(barra: Barra, muelle: Muelle): void {
  const vivo = barra.docks[muelle];
  if (vivo.tira.clientWidth === 0) return;
  const { left, right } = vivo.tira.getBoundingClientRect();
  const ocultas = [...vivo.tira.querySelectorAll<HTMLElement>('[role="tab"]')].filter((tab) => {
    const caja = tab.getBoundingClientRect();
    // One pixel of slack keeps fractional layout from marking a tab that fits as cut off.
    const fuera = caja.right > right + 1 || caja.left < left - 1;
    tab.classList.toggle('is-cortada', fuera);
    return fuera;
  });
  vivo.mas.lastElementChild!.textContent = ocultas.length > 0 ? String(ocultas.length) : '';
  vivo.mas.dataset.tip = textoOcultas(ocultas.map((tab) => definicion(tab.dataset.panel ?? '')?.titulo ?? ''));
}

export function ajustaTiras(barra: Barra): void {
  for (const muelle of ['a', 'b'] as const) {
    const id = barra.estado.activo[muelle];
    // Scrolling comes before counting, because it changes which tabs are out of sight.
    if (id) alaVista(barra, muelle, id);
    cuentaOcultas(barra, muelle);
  }
}

/** Rebuilds the tabs of a dock from the registry and the arrangement. */
export function rehazTira(barra: Barra, muelle: Muelle): void {
  const vivo = barra.docks[muelle];
  const lista = reparteEn(barra.estado, muelle, paneles());
  const { activo } = barra.estado;
  // When the panel on show has left this dock, the first of the list takes its place, or null when
  // the dock is empty.
  if (!lista.some((p) => p.id === activo[muelle])) activo[muelle] = lista[0]?.id ?? null;
  vivo.fin.hidden = lista.length === 0;
  conserva(vivo.tira, () => {
    const tabs = lista.map((panel) => pestana(barra, panel));
    for (const tab of tabs) barra.tabs.set(tab.dataset.panel!, tab);
    vivo.tira.replaceChildren(...tabs);
  });
  const suyos = new Set(lista.map((p) => p.id));
  for (const [id, { el: hoja }] of barra.lienzos) {
    // Drops the drawn elements of panels that no longer belong here. One that already stands in a
    // window has another parent and is left alone; a dropped one is drawn afresh when next
    // painted.
    if (hoja.parentElement === vivo.cuerpo && !suyos.has(id)) {
      hoja.remove();
      barra.lienzos.delete(id);
    }
  }
  marcaActivo(barra, muelle);
}
