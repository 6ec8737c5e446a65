import { el } from '../../../kits/dom';
import { arrastra } from '../../../kits/gestos';
import { TORV } from '../../../torv';
import { sincronizaPanelCuadro } from '../cuadro';
import type { TextRegion } from '../region';
import { construyeFilas, sincronizaFuente } from './filas';
import { apuntaAlto, montaMuelle, muelle, reserva } from './muelle';
import { bt } from './piezas';

export { sincronizaFuente, sincronizaHueco } from './filas';

interface Partes {
  panel: HTMLElement;
  pAcoplar: HTMLElement;
  pPlegar: HTMLElement;
  pAnclar: HTMLElement;
  cajaTxt: HTMLElement;
  tamano: ResizeObserver | null;
}

const paneles = new WeakMap<TextRegion, Partes>();

const ponIcono = (boton: HTMLElement, icono: string, titulo: string): void => {
  boton.firstElementChild!.className = `fa-solid ${icono}`;
  boton.title = titulo;
  boton.ariaLabel = titulo;
};

function cabecera(r: TextRegion): [HTMLElement, Omit<Partes, 'panel' | 'tamano'>] {
  const pAcoplar = bt('fa-caret-up', 'Acoplar el panel arriba, bajo la cinta', () => acopla(r, !muelle.activo));
  const pPlegar = bt('fa-chevron-up', 'Plegar el panel', () => {
    const panelPlegado = !r.data.panelPlegado;
    r.commit({ panelPlegado }, panelPlegado ? 'Plegar el panel' : 'Desplegar el panel');
  });
  const pAnclar = bt(
    'fa-thumbtack',
    'Devolver el panel a su sitio',
    () => r.commit({ panelPos: null }, 'Mover el panel de formato'),
    'torv-tx-panclar',
  );
  const cajaTxt = el('small', null);
  const titulo = el(
    'header',
    { class: 'torv-tx-pancab' },
    el('b', null, 'Formato del texto'),
    cajaTxt,
    pAnclar,
    pPlegar,
    pAcoplar,
    bt('fa-xmark', 'Cerrar el panel de formato', () => alterna(r, false)),
  );
  return [titulo, { pAcoplar, pPlegar, pAnclar, cajaTxt }];
}

/** The panel of a text is made when it is first shown: most texts never need theirs. */
function creaPanel(r: TextRegion): Partes {
  const [titulo, partes] = cabecera(r);
  const panel = el(
    'div',
    { class: 'torv-tx-panel', role: 'region', dataset: { region: r.id }, aria: { label: 'Panel de formato' } },
    titulo,
    el('div', { class: 'torv-tx-panfilas' }, construyeFilas(r)),
  );
  // what is pressed here is no press on the sheet
  panel.addEventListener('pointerdown', (ev) => ev.stopPropagation());
  const todo = { panel, ...partes, tamano: vigilaTamano(r, panel) };
  Object.assign(r.ui, todo);
  paneles.set(r, todo);
  sincronizaPanelCuadro(r);
  mueveConTitulo(r, panel, titulo);
  return todo;
}

function mueveConTitulo(r: TextRegion, panel: HTMLElement, titulo: HTMLElement): void {
  let antes = { x: 0, y: 0 };
  const sitio = (dx: number, dy: number): { x: number; y: number } => {
    const zoom = TORV.Sheet?.instancia?.zoom || 1;
    return { x: Math.round(antes.x + dx / zoom), y: Math.round(antes.y + dy / zoom) };
  };
  arrastra(titulo, {
    umbral: 3,
    empieza(ev) {
      if (panel.classList.contains('is-acoplado') || (ev.target as Element).closest('button')) return false;
      antes = { x: panel.offsetLeft, y: panel.offsetTop };
      return true;
    },
    mueve({ dx, dy }) {
      panel.classList.add('is-moviendo', 'is-libre');
      const { x, y } = sitio(dx, dy);
      panel.style.left = `${x}px`;
      panel.style.top = `${y}px`;
    },
    acaba({ dx, dy, movido, cancelado }) {
      panel.classList.remove('is-moviendo');
      if (movido && !cancelado) r.commit({ panelPos: sitio(dx, dy) }, 'Mover el panel de formato');
      else muestraFlotante(r);
    },
  });
}

const PAUSA_TAMANO = 400;

/** Remembers the size that the user gives a floating panel, and no other. */
function vigilaTamano(r: TextRegion, panel: HTMLElement): ResizeObserver | null {
  if (typeof ResizeObserver === 'undefined') return null;
  let reloj: ReturnType<typeof setTimeout> | undefined;
  const vigia = new ResizeObserver(() => {
    const [w, h] = [panel.offsetWidth, panel.offsetHeight];
    const aMano = panel.style.width || panel.style.height;
    if (!w || !h || !aMano || panel.matches('.is-acoplado, .is-plegado')) return;
    const { panelTam } = r.data;
    if (panelTam && Math.abs(panelTam.w - w) < 2 && Math.abs(panelTam.h - h) < 2) return;
    clearTimeout(reloj);
    reloj = setTimeout(() => r.commit({ panelTam: { w, h } }, 'Tamaño del panel de formato'), PAUSA_TAMANO);
  });
  vigia.observe(panel);
  return vigia;
}

function enMuelle(r: TextRegion, { panel, pAcoplar }: Partes, dock: HTMLElement): void {
  if (panel.parentElement !== dock) {
    muelle.alCerrar = () => alterna(r, false);
    dock.replaceChildren(panel);
  }
  montaMuelle(dock);
  panel.classList.remove('is-libre', 'is-plegado', 'is-moviendo', 'is-inactivo');
  panel.classList.add('is-acoplado');
  for (const p of ['left', 'top', 'width', 'height']) panel.style.removeProperty(p);
  panel.hidden = false;
  panel.inert = false;
  dock.hidden = false;
  ponIcono(pAcoplar, 'fa-window-restore', 'Desacoplar: que el panel vuelva a flotar sobre el texto');
  apuntaAlto(dock);
}

function muestraFlotante(r: TextRegion): void {
  const partes = paneles.get(r);
  if (!partes) return;
  const { panel, pAcoplar, pPlegar, pAnclar } = partes;
  const { panel: abierto, panelPlegado, panelPos, panelTam } = r.data;
  const dock = muelle.el;
  if (panel.parentElement !== r.ui.env) r.ui.env.append(panel);
  if (dock && !muelle.panel && !muelle.abierto) dock.hidden = true;
  panel.classList.remove('is-acoplado', 'is-inactivo');
  panel.inert = false;
  panel.hidden = !abierto;
  panel.classList.toggle('is-plegado', panelPlegado);
  panel.classList.toggle('is-libre', panelPos !== null);
  panel.style.left = panelPos ? `${panelPos.x}px` : '';
  panel.style.top = panelPos ? `${panelPos.y}px` : '';
  panel.style.width = panelTam && !panelPlegado ? `${panelTam.w}px` : '';
  panel.style.height = panelTam && !panelPlegado ? `${panelTam.h}px` : '';
  pAnclar.hidden = panelPos === null;
  ponIcono(
    pPlegar,
    panelPlegado ? 'fa-chevron-down' : 'fa-chevron-up',
    panelPlegado ? 'Desplegar el panel' : 'Plegar el panel',
  );
  ponIcono(pAcoplar, 'fa-caret-up', 'Acoplar el panel arriba, bajo la cinta');
}

/** It sleeps where it is: the paper would jump with every click beside the text. */
function duerme(panel: HTMLElement): void {
  panel.classList.add('is-inactivo');
  panel.inert = true;
}

/** The dock has room for one panel: that of the text chosen last. */
export function atiende(elegido: TextRegion | undefined): void {
  if (elegido) colocaPanel(elegido);
  else if (muelle.panel) duerme(muelle.panel);
}

/** Puts the panel where it belongs now: in the dock while the text is chosen, else over its text, or nowhere. */
export function colocaPanel(r: TextRegion): void {
  const dock = muelle.el;
  if (dock && muelle.abierto && r.selected) {
    enMuelle(r, paneles.get(r) ?? creaPanel(r), dock);
    sincronizaFuente(r);
    pintaCaja(r);
    return;
  }
  const partes = paneles.get(r) ?? (r.data.panel && !muelle.activo ? creaPanel(r) : null);
  r.el?.classList.toggle('is-panel', r.data.panel && !muelle.activo);
  if (!partes) return;
  if (muelle.abierto && partes.panel.parentElement === dock) {
    duerme(partes.panel);
    return;
  }
  muestraFlotante(r);
  if (muelle.activo) partes.panel.hidden = true;
  pintaCaja(r);
}

/** Tells how wide the text is meant to be. */
function pintaCaja(r: TextRegion): void {
  const partes = paneles.get(r);
  if (partes) partes.cajaTxt.textContent = r.data.caja === 'pagina' ? 'ancho de página' : 'ancho variable';
}

/** Opens or closes the panel. Docked, that is a preference and no step. */
export function alterna(r: TextRegion, forzado?: boolean): void {
  if (muelle.activo && muelle.el) {
    muelle.cierra(!(forzado ?? muelle.cerrado));
    colocaPanel(r);
    if (muelle.cerrado) {
      muelle.el.replaceChildren();
      muelle.el.hidden = true;
    }
    return;
  }
  const panel = forzado ?? !r.data.panel;
  if (panel !== r.data.panel) r.commit({ panel }, 'Panel de formato');
  else colocaPanel(r);
}

function acopla(r: TextRegion, on: boolean): void {
  const dock = muelle.el;
  muelle.acopla(on);
  if (!on && !r.data.panel) r.commit({ panel: true }, 'Panel de formato');
  colocaPanel(r);
  if (!on && dock) {
    dock.replaceChildren();
    dock.hidden = true;
  }
  TORV.App?.toast(
    on
      ? 'Panel acoplado bajo la cinta. El botón lo devuelve a flotar sobre el texto.'
      : 'El panel vuelve a flotar sobre el texto. El botón ⇧ lo acopla de nuevo bajo la cinta.',
    { tipo: 'info' },
  );
}

/** The text leaves the page: its panel leaves the dock, which keeps its room. */
export function sueltaPanel(r: TextRegion): void {
  const partes = paneles.get(r);
  if (!partes) return;
  const acoplado = partes.panel.parentElement === muelle.el;
  partes.tamano?.disconnect();
  partes.panel.remove();
  paneles.delete(r);
  if (acoplado) reserva(true);
}
