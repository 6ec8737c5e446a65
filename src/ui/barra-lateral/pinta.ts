import { motivoDe } from '../../kits/comun';
import { el, vacio } from '../../kits/dom';
import type { Barra } from './barra';
import { conserva } from './conserva';
import { definicion, type Panel } from './registro';
import { marcaActivo } from './tiras';
import { alFrente, ventana } from './ventanas';

/** The element that a panel draws in, wherever it stands. */
export interface Lienzo {
  el: HTMLElement;
  pintado: boolean;
  /** A hidden element forgets how far it was scrolled. */
  scroll: number;
}

function lienzoDe(barra: Barra, panel: Panel): Lienzo {
  const hecho = barra.lienzos.get(panel.id);
  if (hecho) return hecho;
  const nuevo: Lienzo = {
    el: el('div', {
      class: 'torv-side-panel',
      id: `torv-panel-${panel.id}`,
      role: 'tabpanel',
      'aria-label': panel.titulo,
      dataset: { panel: panel.id },
    }),
    pintado: false,
    scroll: 0,
  };
  barra.lienzos.set(panel.id, nuevo);
  return nuevo;
}

/** Takes a panel's element away: it is drawn afresh in its next place. */
export function olvida(barra: Barra, id: string): void {
  barra.lienzos.get(id)?.el.remove();
  barra.lienzos.delete(id);
}

/** Puts a panel's element in its window, or in front in its dock. */
function coloca(barra: Barra, id: string, lienzo: Lienzo): void {
  const cuerpo = barra.flota(id) ? ventana(barra, id).cuerpo : barra.docks[barra.dockDe(id)].cuerpo;
  if (lienzo.el.parentElement !== cuerpo) cuerpo.append(lienzo.el);
  for (const [otro, { el: hoja }] of barra.lienzos) {
    if (hoja.parentElement !== cuerpo || hoja === lienzo.el || hoja.hidden) continue;
    barra.lienzos.get(otro)!.scroll = hoja.scrollTop;
    hoja.hidden = true;
  }
  if (!lienzo.el.hidden) return;
  lienzo.el.hidden = false;
  lienzo.el.scrollTop = lienzo.scroll;
}

function dibuja(barra: Barra, panel: Panel, lienzo: Lienzo): void {
  const { el: host } = lienzo;
  try {
    conserva(host, () => {
      host.replaceChildren();
      panel.render(host, barra.api(panel.id));
    });
    lienzo.pintado = true;
  } catch (error) {
    console.error(`Panel «${panel.id}»`, error);
    const motivo = motivoDe(error);
    host.replaceChildren();
    vacio(host, `Este panel no se pudo dibujar: ${motivo}`);
  }
}

/** Shows a panel's element in its place, drawn when it is not yet or when it must be again. */
export function pinta(barra: Barra, id: string | null, forzar = false): void {
  const panel = id ? definicion(id) : undefined;
  if (!panel) return;
  const lienzo = lienzoDe(barra, panel);
  coloca(barra, panel.id, lienzo);
  // Nobody sees the docks of a folded bar: they are drawn when it opens.
  if (barra.dormida && !barra.flota(panel.id)) lienzo.pintado &&= !forzar;
  else if (forzar || !lienzo.pintado) dibuja(barra, panel, lienzo);
}

function avisa(panel: Panel | undefined, cual: 'alAbrir' | 'alCerrar'): void {
  try {
    panel?.[cual]?.();
  } catch (error) {
    console.error(`${cual} «${panel?.id}»`, error);
  }
}

/** Shows a panel wherever it is: reopened, to the front, or as the tab on show. */
export function muestra(barra: Barra, id: string): void {
  const panel = definicion(id);
  if (!panel) return;
  if (!barra.abierto(id)) {
    barra.abrir(id);
    return;
  }
  if (barra.flota(id)) {
    pinta(barra, id);
    alFrente(barra, id);
    return;
  }
  const { activo } = barra.estado;
  const dock = barra.dockDe(id);
  const otro = activo[dock];
  if (otro && otro !== id) avisa(definicion(otro), 'alCerrar');
  activo[dock] = id;
  barra.toggleCollapsed(false);
  marcaActivo(barra, dock);
  ponAlDia(barra, id);
  avisa(panel, 'alAbrir');
  barra.guarda();
}

/** Brings the panels on show up to date, or one of them. */
export function refresca(barra: Barra, id?: string): void {
  const { activo, flot } = barra.estado;
  const acoplados = barra.dormida ? [] : [activo.a, activo.b];
  const vistos = new Set([...acoplados, ...Object.keys(flot)]);
  for (const uno of vistos) {
    if (!uno || (id && id !== uno)) continue;
    const lienzo = barra.lienzos.get(uno);
    const panel = definicion(uno);
    if (!panel?.refrescar || !lienzo?.pintado) continue;
    const { scrollTop } = lienzo.el;
    try {
      conserva(lienzo.el, () => panel.refrescar?.(lienzo.el, barra.api(uno)));
    } catch (error) {
      console.error(`refrescar «${uno}»`, error);
    }
    lienzo.el.scrollTop = scrollTop;
  }
}

/** Puts a panel on show: drawn, or caught up with what the sheet changed while it was out of sight. */
function ponAlDia(barra: Barra, id: string): void {
  const pintado = barra.lienzos.get(id)?.pintado;
  pinta(barra, id);
  if (pintado) refresca(barra, id);
}

/** The bar was opened. */
export function despierta(barra: Barra): void {
  barra.dormida = false;
  for (const id of Object.values(barra.estado.activo)) if (id) ponAlDia(barra, id);
}
