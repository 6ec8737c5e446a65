/*
 * Builds the labelled sections, rows, button groups and checkboxes of a dialog. The controls
 * report a choice through a callback, and their owner shows the current value by calling pinta.
 */
import { el, type Hijo } from '../../../kits/dom';

export const seccion = (titulo: string, ...hijos: Hijo[]): HTMLElement =>
  el('section', { class: 'torv-hfm-sec' }, el('h3', null, titulo), hijos);

export const rotulado = (rotulo: string, ...hijos: Hijo[]): HTMLElement =>
  el('div', { class: 'torv-hfm-fila' }, el('span', null, rotulo), hijos);

export interface Segmento<T extends string> {
  el: HTMLElement;
  pinta(actual: T | null, activo?: boolean): void;
}

/** Buttons of which one is on. */
export function segmento<T extends string>(
  rotulo: string,
  opciones: readonly (readonly [valor: T, texto: string, titulo?: string])[],
  elige: (valor: T) => void,
): Segmento<T> {
  // A press only calls elige; the pressed look changes when the owner paints.
  const botones = opciones.map(
    ([valor, texto, titulo]) =>
      [valor, el('button', { type: 'button', title: titulo, onclick: () => elige(valor) }, texto)] as const,
  );
  return {
    el: el(
      'div',
      { class: 'torv-segmento', role: 'group', aria: { label: rotulo } },
      botones.map(([, b]) => b),
    ),
    // With null no button is pressed. Passing false for activo disables them all but still marks
    // the current one.
    pinta(actual, activo = true) {
      for (const [valor, b] of botones) {
        b.setAttribute('aria-pressed', String(valor === actual));
        b.disabled = !activo;
      }
    },
  };
}

export function casilla(texto: string, cambia: (si: boolean) => void): { el: HTMLElement; pinta(si: boolean): void } {
  const caja = el('input', { type: 'checkbox', onchange: () => cambia(caja.checked) });
  return {
    el: el('label', { class: 'torv-opcion' }, caja, texto),
    // Setting checked by program fires no change event, so painting never calls cambia back.
    pinta(si) {
      caja.checked = si;
    },
  };
}
