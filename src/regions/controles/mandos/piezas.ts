import { bonito } from '../../../core/unidades/formato';
import { el, type Hijo } from '../../../kits/dom';
import type { ItemControl } from '../../../math/controles/tipos';

export const etiquetaDe = (it: ItemControl): string => it.etiqueta || it.name || '';
/** How notices and steps name a control. */
export const quien = (it: ItemControl): string => it.name || etiquetaDe(it) || 'el control';

export const conUnidad = (texto: string, { unidad = '' }: ItemControl): string => `${texto} ${bonito(unidad)}`.trim();

let numero = 0;

/** The name beside a control; a press on it goes to the control. */
export function rotulo(it: ItemControl, para?: HTMLElement): HTMLElement {
  const texto = etiquetaDe(it);
  if (para) para.id ||= `torv-ct-${++numero}`;
  return el(para ? 'label' : 'span', { class: 'torv-ct-lab', title: texto, for: para?.id }, texto);
}

export const flex = (): HTMLElement => el('span', { class: 'torv-ct-flex' });
export const linea = (clase: string, ...hijos: Hijo[]): HTMLElement => el('div', { class: clase }, ...hijos);

/** Keys that are the control's own never reach the sheet. */
export function aislaTeclas<E extends HTMLElement | SVGElement>(nodo: E): E {
  nodo.addEventListener('keydown', (ev) => ev.stopPropagation());
  return nodo;
}

const PASOS: Record<string, number> = {
  ArrowUp: 1,
  ArrowRight: 1,
  ArrowDown: -1,
  ArrowLeft: -1,
  PageUp: 10,
  PageDown: -10,
};

/** How many steps a key means: ten with Shift; 0 when it is none of these. */
export const pasosDeTecla = ({ key, shiftKey }: KeyboardEvent): number =>
  (PASOS[key] ?? 0) * (shiftKey && key.startsWith('Arrow') ? 10 : 1);

/** A key that the control has used. */
export function tomada(ev: Event): void {
  ev.preventDefault();
  ev.stopPropagation();
}
