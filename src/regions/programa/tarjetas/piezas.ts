import { el, type Hijo } from '../../../kits/dom';
import type { Bloque, NodoPrograma, TipoBloque } from '../../../math/programa/bloques';
import { icono } from '../../base/piezas';
import type { ProgramaRegion } from '../region';

/** What a card shows of a kind of block: the rest of its first line, what hangs from it, and what can be added to it. */
export interface Cara<T extends TipoBloque> {
  linea?(r: ProgramaRegion, n: Bloque<T>): Hijo[];
  cuerpo?(r: ProgramaRegion, n: Bloque<T>): Hijo[];
  pie?(r: ProgramaRegion, n: Bloque<T>): Hijo[];
}

export const palabra = (texto: string): HTMLElement => el('span', { class: 'torv-pb-palabra' }, texto);
export const frase = (texto: string): HTMLElement => el('span', { class: 'torv-pb-frase' }, texto);

/** A small button with words, for what can be added to a block. */
export const mas = (texto: string, titulo: string, run: () => void): HTMLButtonElement =>
  el('button', { type: 'button', class: 'torv-pb-mas torv-util', title: titulo, onclick: run }, texto);

export const quitaParte = (titulo: string, run: () => void): HTMLButtonElement =>
  el(
    'button',
    {
      type: 'button',
      class: 'torv-ibtn is-sm torv-pb-quita torv-no-imprime torv-util',
      title: titulo,
      'aria-label': titulo,
      onclick: run,
    },
    icono('fa-solid fa-xmark'),
  );

/** Where the sets of a condition are drawn; `id` is that of the record that holds it. */
export const sitioConjuntos = (id: string): HTMLElement => el('div', { class: 'torv-pb-pert', dataset: { pert: id } });

/** How often a way was taken. */
export const cuentaRama = (id: string, clave: string): HTMLElement =>
  el('span', { class: 'torv-pb-rama', dataset: { rama: `${id}:${clave}` } });

/** One of the ways that a block can take: its line, if it has one of its own, and what is done there. */
export const seccion = (r: ProgramaRegion, sub: string, cuerpo: NodoPrograma[], ...linea: Hijo[]): HTMLElement =>
  el(
    'div',
    { class: 'torv-pb-sub', dataset: { sub } },
    linea.length > 0 && el('div', { class: 'torv-pb-fila' }, linea),
    r._lista(cuerpo),
  );
