import { el, type Hijo } from '../../kits/dom';
import { trozosRotulo } from '../../math/circuito/tarjeta-pieza/rotulo';

export const seccion = (titulo: string, ...hijos: Hijo[]): HTMLElement =>
  el('section', null, titulo && el('h4', null, titulo), hijos);

export const fila = (...hijos: Hijo[]): HTMLElement => el('div', { class: 'torv-pz-fila' }, hijos);
export const nota = (...hijos: Hijo[]): HTMLElement => el('p', { class: 'torv-pz-nota' }, hijos);
export const aviso = (...hijos: Hijo[]): HTMLElement => el('p', { class: 'torv-pz-nota is-warn' }, hijos);

export interface Opcion<V> {
  valor: V;
  /** Finds the button again after the card was made anew. */
  clave: string;
  texto: Hijo;
  titulo?: string;
}

/** Buttons of which one is on. `fuera`: Tab passes them by, keys in the box beside them do the same. */
export function opciones<V>(
  titulo: string,
  lista: readonly Opcion<V>[],
  elige: (valor: V) => void,
  { fuera = false, clase = 'torv-segmento' } = {},
): { el: HTMLElement; alDia(valor: V): void } {
  const botones = lista.map(({ valor, clave, texto, titulo: dice }) => ({
    valor,
    nodo: el(
      'button',
      {
        type: 'button',
        role: 'radio',
        title: dice,
        'aria-label': dice,
        tabindex: fuera ? -1 : undefined,
        dataset: { clave },
        onclick: () => elige(valor),
      },
      texto,
    ),
  }));
  return {
    el: el(
      'div',
      { class: clase, role: 'radiogroup', 'aria-label': titulo },
      botones.map((b) => b.nodo),
    ),
    alDia(valor) {
      for (const b of botones) b.nodo.setAttribute('aria-checked', String(b.valor === valor));
    },
  };
}

/** A label as books write it. */
export const rotulo = (t: string): HTMLElement =>
  el(
    'span',
    { class: 'torv-pz-rotulo' },
    trozosRotulo(t).map(({ texto, sub }) => (sub ? el('sub', null, texto) : texto)),
  );

const SUBINDICES = /([₀-₉ₓ]+)/;
const llano = (c: string): string => (c === 'ₓ' ? 'x' : String(c.charCodeAt(0) - 0x2080));

/** Text whose subscript characters, which some fonts lack, stand below the line as ordinary ones. */
export const conSubs = (t: string): Hijo[] =>
  t.split(SUBINDICES).map((trozo, i) => (i % 2 ? el('sub', null, [...trozo].map(llano).join('')) : trozo));
