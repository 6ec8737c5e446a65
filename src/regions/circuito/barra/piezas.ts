import { el, type Hijo } from '../../../kits/dom';
import { icono } from '../../base/piezas';

/** Markup that the drawing kit wrote: it escapes what comes from files. */
export const dibujo = (texto: string): HTMLElement => {
  const caja = el('span', { class: 'torv-cir-dib', 'aria-hidden': 'true' });
  caja.innerHTML = texto;
  return caja;
};

/** Digits below the line as ordinary ones set lower: not every font has the others. */
export const conSub = (texto: string): Hijo[] =>
  texto
    .split(/([₀-₉]+)/)
    .map((t, i) => (i % 2 ? el('sub', null, [...t].map((c) => c.charCodeAt(0) - 0x2080).join('')) : t));

interface Boton {
  clase?: string;
  titulo: string;
  texto?: string;
  /** Its icon says enough where there is little room. */
  menor?: boolean;
  imagen?: HTMLElement;
  haz(boton: HTMLButtonElement): void;
}

/** A button of the bars. A press with the pointer leaves the keys to the drawing. */
export function boton({ clase, titulo, texto, menor, imagen, haz }: Boton): HTMLButtonElement {
  const nodo = el(
    'button',
    {
      type: 'button',
      class: ['torv-ibtn torv-cir-bt', menor && 'es-menor'],
      title: titulo,
      'aria-label': titulo,
      onclick: (ev) => {
        ev.stopPropagation();
        haz(nodo);
      },
      onpointerdown: (ev) => ev.stopPropagation(),
      onmousedown: (ev) => ev.preventDefault(),
    },
    imagen ?? (clase && icono(clase)),
    texto && el('span', { class: 'torv-cir-palabra' }, texto),
  );
  return nodo;
}
