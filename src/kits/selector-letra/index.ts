import { registra } from '../../torv';
import { conDedo, el, oyentes, recuerdaFoco, sinFoco } from '../dom';
import { creaLista } from './lista';
import { filtra, grupos, type OpcionLetra } from './opciones';
import { enlazaTeclas } from './teclas';

export type { OpcionLetra } from './opciones';

export interface PeticionLetra {
  opciones: readonly OpcionLetra[];
  /** What the button says while no font of the list is the current one. */
  rotulo?: string;
  /** The button's name for screen readers. */
  aria: string;
  clase?: string;
  alAbrir?(): void;
  alElegir(valor: string): void;
}

/** Closes the list that is open: there is one at a time. */
let cierraAbierta: (() => void) | null = null;

/**
 * A button that opens a list of fonts, each written in itself. Its `value` is the font to show; one that is not in the
 * list, or an action, shows the caption.
 */
function crea(o: PeticionLetra): HTMLButtonElement {
  let valor = '';
  const texto = el('span', null);
  const boton = el(
    'button',
    {
      type: 'button',
      class: ['torv-letra', o.clase],
      title: o.aria,
      aria: { label: o.aria, haspopup: 'listbox', expanded: false },
      onclick: () => (boton.ariaExpanded === 'true' ? cierraAbierta?.() : abre()),
    },
    texto,
    el('i', { class: 'fa-solid fa-chevron-down', 'aria-hidden': 'true' }),
  );

  const pinta = (): void => {
    const actual = o.opciones.find(([v, , , , , , accion]) => v === valor && !accion);
    texto.textContent = actual?.[1] ?? o.rotulo ?? 'Familia…';
    texto.style.fontFamily = actual?.[0] ?? '';
  };

  function abre(): void {
    cierraAbierta?.();
    const devuelve = recuerdaFoco();
    const vida = oyentes();
    const cierra = (): void => {
      vida.termina();
      devuelve(lista.caja);
      lista.el.remove();
      boton.ariaExpanded = 'false';
      cierraAbierta = null;
    };
    const lista = creaLista({
      boton,
      opciones: o.opciones,
      actual: valor,
      alElegir(fila) {
        cierra();
        if (!fila.accion) boton.value = fila.valor;
        o.alElegir(fila.valor);
      },
    });
    o.alAbrir?.();
    cierraAbierta = cierra;
    boton.ariaExpanded = 'true';
    document.body.append(lista.el);
    lista.busca('');
    enlazaTeclas(vida, lista, boton, cierra);
    vida.en(
      document,
      'pointerdown',
      ({ target }) => {
        if (!lista.el.contains(target as Node) && !boton.contains(target as Node)) cierra();
      },
      { capture: true },
    );
    vida.en(window, 'resize', lista.coloca);
    vida.en(document, 'scroll', ({ target }) => !lista.el.contains(target as Node) && lista.coloca(), {
      capture: true,
    });
    // the keyboard of a phone writes in what has the focus
    if (conDedo()) lista.caja.focus({ preventScroll: true });
  }

  Object.defineProperty(boton, 'value', {
    get: () => valor,
    set(nuevo: string) {
      valor = nuevo;
      pinta();
    },
  });
  pinta();
  return sinFoco(boton);
}

export const SelectorLetra = { crea, grupos, filtra };

declare module '../../torv' {
  interface Modulos {
    SelectorLetra: typeof SelectorLetra;
  }
}
registra('SelectorLetra', SelectorLetra);
