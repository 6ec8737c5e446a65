import type { Muelle } from '../../core/paneles';
import { el, icono } from '../../kits/dom';
import { arrastra, type Movimiento } from '../../kits/gestos';
import type { Barra } from './barra';

import type { Panel } from './registro';

const UMBRAL = 6;
/** So far beyond the side bar's edge, the panel comes out of it. */
const FUERA = 4;

const enPunto = (x: number, y: number, selector: string): HTMLElement | null =>
  document.elementFromPoint(x, y)?.closest<HTMLElement>(selector) ?? null;

function estaFuera(barra: Barra, x: number, y: number): boolean {
  const caja = barra.el.getBoundingClientRect();
  return x < caja.left - FUERA || x > caja.right + FUERA || y < caja.top - FUERA || y > caja.bottom + FUERA;
}

/** The label that follows the pointer and says what letting go here does. */
function rotulo({ icono: clase, titulo }: Panel): {
  el: HTMLElement;
  sigue(x: number, y: number, fuera: boolean): void;
} {
  const pista = el('small', null);
  const nodo = el(
    'div',
    { class: 'torv-side-arrastre', 'aria-hidden': 'true' },
    icono(clase),
    el('b', null, titulo),
    pista,
  );
  return {
    el: nodo,
    sigue(x, y, fuera) {
      nodo.style.translate = `${x + 14}px ${y + 12}px`;
      nodo.classList.toggle('is-fuera', fuera);
      pista.textContent = fuera ? 'Suelta aquí: ventana flotante' : 'Suelta sobre una tira de pestañas';
    },
  };
}

function suelta(barra: Barra, id: string, { x, y }: Movimiento): void {
  const tira = enPunto(x, y, '.torv-side-tira');
  if (!tira) {
    if (estaFuera(barra, x, y)) barra.desacopla(id, { x: x - 60, y: y - 16 });
    return;
  }
  // Read before docking: that rebuilds the tabs.
  const vecina = enPunto(x, y, '.torv-side-tab');
  const otro = vecina?.dataset.panel;
  const caja = vecina?.getBoundingClientRect();
  const despues = caja ? x > caja.left + caja.width / 2 : false;
  const muelle = tira.dataset.dock as Muelle;
  if (muelle !== barra.dockDe(id)) barra.acopla(id, muelle);
  if (otro && otro !== id) barra.mueve(id, barra.orden().indexOf(otro) + Number(despues));
  barra.mostrar(id);
}

/** Makes a tab draggable. The answer tells whether the press that ends was a drag. */
export function arrastrable(barra: Barra, tab: HTMLElement, panel: Panel): () => boolean {
  let arrastrada = false;
  let guia: ReturnType<typeof rotulo> | null = null;
  let destino: HTMLElement | null = null;
  const marca = (nueva: HTMLElement | null): void => {
    destino?.classList.remove('is-destino');
    destino = nueva;
    destino?.classList.add('is-destino');
  };
  arrastra(tab, {
    umbral: UMBRAL,
    // A finger scrolls the strip sideways; up and down it drags the tab out.
    toque: 'pan-x',
    empieza: () => {
      arrastrada = false;
    },
    mueve: ({ x, y }) => {
      if (!guia) {
        guia = rotulo(panel);
        document.body.append(guia.el);
        tab.classList.add('is-arrastrada');
      }
      guia.sigue(x, y, estaFuera(barra, x, y));
      marca(enPunto(x, y, '.torv-side-tira'));
    },
    acaba: (m) => {
      guia?.el.remove();
      guia = null;
      marca(null);
      tab.classList.remove('is-arrastrada');
      arrastrada = m.movido;
      if (m.movido && !m.cancelado) suelta(barra, panel.id, m);
    },
  });
  return () => arrastrada;
}
