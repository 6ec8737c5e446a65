/*
 * Splits the height of the side bar between its two docks and builds the separator that changes
 * the split by dragging, keys or double click. These routes all end in `reparte`, which limits the
 * fraction, stores it in `estado.reparto` and saves unless told to be silent.
 */
import { el } from '../../kits/dom';
import { arrastra } from '../../kits/gestos';
import type { Barra } from './barra';
import { acotaReparto } from './disposicion';

const PASO = 0.04;

/** Shares the height between the docks; answers the upper one's part. */
export function reparte(barra: Barra, f: number, silencioso = false): number {
  const parte = acotaReparto(f, barra.docksEl.clientHeight);
  const { estado, docks } = barra;
  estado.reparto = parte;
  // A lone flex item with a grow factor below 1 would leave part of the height empty, so the upper
  // dock takes 1 while the lower is hidden.
  docks.a.seccion.style.flexGrow = String(estado.dobleDock ? parte : 1);
  docks.b.seccion.style.flexGrow = String(1 - parte);
  barra.asaMuelles.ariaValueNow = String(Math.round(parte * 100));
  if (!silencioso) barra.guarda();
  return parte;
}

/** The grip between the docks. */
export function asaMuelles(barra: Barra): HTMLElement {
  const destinos: Record<string, (f: number) => number> = {
    ArrowUp: (f) => f - PASO,
    ArrowDown: (f) => f + PASO,
    Home: () => 0.5,
  };
  const asa = el('div', {
    class: 'torv-side-reparto',
    role: 'separator',
    tabindex: 0,
    'aria-orientation': 'horizontal',
    'aria-label': 'Reparto entre los paneles de arriba y de abajo: arrastra, o usa las flechas',
    dataset: { tip: 'Arrastra para repartir el alto entre los dos paneles (doble clic: mitad y mitad)' },
    ondblclick: () => void reparte(barra, 0.5),
    onkeydown: (ev) => {
      if (!Object.hasOwn(destinos, ev.key)) return;
      ev.preventDefault();
      ev.stopPropagation();
      reparte(barra, destinos[ev.key]!(barra.estado.reparto));
    },
  });
  let antes = 0.5;
  let caja = new DOMRect();
  arrastra(asa, {
    umbral: 2,
    empieza: () => {
      antes = barra.estado.reparto;
      caja = barra.docksEl.getBoundingClientRect();
      asa.classList.add('is-on');
    },
    // Silent, so that a drag saves once, at its end. With the top at 100 and a height of 500, a
    // pointer at 400 asks for 0.6.
    mueve: ({ y }) => void reparte(barra, (y - caja.top) / Math.max(1, caja.height), true),
    acaba: ({ cancelado }) => {
      asa.classList.remove('is-on');
      reparte(barra, cancelado ? antes : barra.estado.reparto);
    },
  });
  return asa;
}
