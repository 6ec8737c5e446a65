/*
 * Draws the list of layers, front first, with a toolbar that moves the selection up or down. A row
 * can be clicked to select its region, dragged onto another to reorder, or locked with its
 * padlock. The sheet keeps its order from back to front, the reverse of the list, so the code
 * turns it round for display and works on the sheet's own order when a row is dropped. Nothing
 * here repaints the panel after a change; that is left to the caller.
 */
import type { Documento, Region } from '../../core/documento/tipos';
import type { ApiPanel } from '../../core/paneles';
import type { AccionCapa, VistaHoja } from '../../core/servicios';
import { el, sinFoco, vacio } from '../../kits/dom';
import { arrastra } from '../../kits/gestos';
import { cara } from '../paneles/cara';
import { boton } from './piezas';
import { icono, rotulo } from './rotulo';

const ACCIONES: [AccionCapa, string, string][] = [
  ['frente', 'Traer al frente', 'fa-solid fa-angles-up'],
  ['subir', 'Subir una capa', 'fa-solid fa-angle-up'],
  ['bajar', 'Bajar una capa', 'fa-solid fa-angle-down'],
  ['fondo', 'Enviar al fondo', 'fa-solid fa-angles-down'],
];
const PISTA =
  'De arriba abajo, de lo que está delante a lo que está detrás. Arrastra para cambiar el orden; pulsa para seleccionar en la hoja.';

function barra({ app, doc }: ApiPanel, hoja: VistaHoja): HTMLElement {
  const mueve = (accion: AccionCapa) => () => {
    // The selection is read at the click, so the toolbar follows changes made after it was drawn.
    const ids = doc.selected().map((r) => r.id);
    if (ids.length > 0) hoja.setZ(ids, accion);
    else app.toast('Selecciona antes lo que quieras mover de capa.', { tipo: 'warn' });
  };
  return el(
    'div',
    { class: 'torv-capas-barra', role: 'toolbar', 'aria-label': 'Orden de las capas' },
    ACCIONES.map(([accion, titulo, clase]) => boton(clase, titulo, mueve(accion))),
  );
}

/** Drops a region just in front of another; the rest keep their order. */
function suelta(hoja: VistaHoja, id: string, destino: Region): void {
  // Read again at the drop, as the order may have changed since the rows were drawn.
  const orden = hoja.ordenCapas();
  const region = orden.find((r) => r.id === id);
  if (!region || region === destino) return;
  const resto = orden.filter((r) => r !== region);
  // The target's place is looked up after the dragged region is taken out, since removal shifts
  // the indexes. With a, b, c and a dropped on c, the rest is b, c; c is at 1, a goes in at 2, and
  // the result is b, c, a.
  const nuevo = resto.toSpliced(resto.indexOf(destino) + 1, 0, region);
  // A drop that changes nothing is not applied, so it leaves no step in the history.
  if (nuevo.some((r, i) => r !== orden[i])) hoja.aplicaOrdenCapas(nuevo, 'Reordenar capas');
}

/**
 * Null when the point is outside the window or over something that is not a row.
 */
const filaEn = (x: number, y: number): HTMLElement | null =>
  document.elementFromPoint(x, y)?.closest<HTMLElement>('.torv-capa') ?? null;

/** Rows are dragged with mouse or pen; a finger scrolls the list. Answers whether the press that ends was a drag. */
function conArrastre(pieza: HTMLElement, r: Region, hoja: VistaHoja): () => boolean {
  let destino: HTMLElement | null = null;
  let arrastrada = false;
  // Unmarks the old row before marking the new one, so at most one is highlighted.
  const marca = (nueva: HTMLElement | null): void => {
    destino?.classList.remove('is-destino');
    destino = nueva;
    destino?.classList.add('is-destino');
  };
  arrastra(pieza, {
    umbral: 5,
    toque: 'pan-y',
    empieza: () => {
      // Cleared at the start of a gesture; otherwise an earlier drag would swallow a later plain
      // click.
      arrastrada = false;
    },
    mueve({ x, y }) {
      pieza.parentElement?.classList.add('is-arrastrada');
      marca(filaEn(x, y));
    },
    acaba({ movido, cancelado }) {
      pieza.parentElement?.classList.remove('is-arrastrada');
      arrastrada = movido;
      // The target must be read before `marca(null)` forgets it. With no row under the pointer the
      // id is empty, and the drop does nothing unless a region is found.
      const region = hoja.doc.regions.get(destino?.dataset.id ?? '');
      marca(null);
      if (region && !cancelado) suelta(hoja, r.id, region);
    },
  });
  return () => arrastrada;
}

/** A formula is shown as it stands on the sheet; any other region by its name. */
function letrero(r: Region, nombre: string): HTMLElement {
  const { latex } = r.data;
  return el('span', null, r.type === 'math' && typeof latex === 'string' && latex ? cara(latex) : nombre);
}

function fila(doc: Documento, hoja: VistaHoja, r: Region, nivel: number): HTMLElement {
  const nombre = rotulo(r);
  // A stand-by answer: the button's handler needs this function, but the real one needs the
  // finished button. It is replaced once the row is built.
  let arrastrada = (): boolean => false;
  const elige = sinFoco(
    el(
      'button',
      {
        type: 'button',
        class: 'torv-fila',
        title: nombre,
        'aria-label': nombre,
        'aria-pressed': String(r.selected),
        onclick: (ev) => {
          // The click that ends a drag chooses nothing.
          if (arrastrada()) return;
          // With Ctrl, Cmd or Shift held, the second argument is true.
          doc.select([r.id], ev.ctrlKey || ev.metaKey || ev.shiftKey);
          hoja.scrollToRegion(r);
        },
      },
      el('i', { class: icono(r), 'aria-hidden': 'true' }),
      letrero(r, nombre),
      el('small', null, nivel),
    ),
  );
  const candado = boton(
    r.locked ? 'fa-solid fa-lock' : 'fa-solid fa-lock-open',
    r.locked ? 'Bloqueada: pulsa para liberarla' : 'Bloquear',
    () => doc.setLocked([r.id], !r.locked),
  );
  candado.classList.add('is-sm');
  const nodo = el(
    'li',
    { class: ['torv-capa', r.selected && 'is-sel', r.locked && 'is-bloqueada'], dataset: { id: r.id } },
    elige,
    candado,
  );
  arrastrada = conArrastre(elige, r, hoja);
  return nodo;
}

/** The panel «Capas». */
export function pintaCapas(host: HTMLElement, api: ApiPanel): void {
  host.replaceChildren();
  const hoja = api.app?.sheet;
  if (!hoja || !api.doc) {
    vacio(host, 'La hoja todavía no está lista.');
    return;
  }
  host.append(barra(api, hoja));
  // `toReversed` makes a copy, so the sheet's array keeps its order.
  const orden = hoja.ordenCapas().toReversed();
  if (orden.length === 0) {
    vacio(host, 'La hoja está vacía.');
    return;
  }
  // The level counts from the back: of three rows, the top one shows 3 and the last shows 1.
  const filas = orden.map((r, i) => fila(api.doc, hoja, r, orden.length - i));
  host.append(el('ol', { class: 'torv-capas' }, filas), el('p', { class: 'torv-capas-pista' }, PISTA));
}
