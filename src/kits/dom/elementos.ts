import { uneMedidas } from '../medidas';

/** What `el` accepts as a child. Text and numbers go in as text; null, undefined and false leave nothing. */
export type Hijo = Node | string | number | null | undefined | false | Hijo[];

type Valor = string | number | boolean | null | undefined;
type Clases = string | (string | false | null | undefined)[];
type Oyentes<M> = { [K in keyof M & string as `on${K}`]?: (ev: M[K]) => void };

interface Especiales {
  /** A text, or a list whose empty entries are dropped. */
  class?: Clases;
  dataset?: Record<string, Valor>;
  /** `{ label: 'Cerrar', expanded: false }` writes `aria-label` and `aria-expanded`; false is written. */
  aria?: Record<string, Valor>;
  /** Property names of the style object or custom properties; numbers are written as they are. */
  style?: Record<string, string | number | null | undefined>;
}

/**
 * Attributes under their own names, the special ones above, and listeners (`onclick`, `onkeydown`…).
 * `true` writes an empty attribute; `false`, null and undefined write none.
 */
export type Propiedades = Especiales &
  Oyentes<HTMLElementEventMap> & {
    [atributo: string]: Valor | Clases | Record<string, Valor> | ((ev: never) => void);
  };

// Live state: their attributes only hold the first value.
const VIVAS = new Set(['value', 'checked', 'selected', 'indeterminate']);

const ESPECIALES: Record<string, (nodo: Element & ElementCSSInlineStyle, valor: never) => void> = {
  class: (nodo, clases: Clases) => {
    const texto = Array.isArray(clases) ? clases.filter(Boolean).join(' ') : clases;
    if (texto) nodo.setAttribute('class', texto);
  },
  dataset: (nodo, datos: Record<string, Valor>) => {
    const destino = (nodo as HTMLElement | SVGElement).dataset;
    for (const [k, v] of Object.entries(datos)) if (v !== null && v !== undefined) destino[k] = String(v);
  },
  aria: (nodo, datos: Record<string, Valor>) => {
    for (const [k, v] of Object.entries(datos)) ponAtributo(nodo, `aria-${k}`, v);
  },
  style: (nodo, estilo: Record<string, string | number | null | undefined>) => {
    for (const [k, v] of Object.entries(estilo)) {
      if (v === null || v === undefined) continue;
      nodo.style.setProperty(k.startsWith('--') ? k : k.replace(/[A-Z]/g, (c) => `-${c.toLowerCase()}`), String(v));
    }
  },
};

function ponAtributo(nodo: Element, nombre: string, valor: Valor): void {
  if (valor === null || valor === undefined) return;
  if (typeof valor !== 'boolean' || nombre.startsWith('aria-')) nodo.setAttribute(nombre, String(valor));
  else if (valor) nodo.setAttribute(nombre, '');
}

function viste(nodo: Element & ElementCSSInlineStyle, props: Propiedades): void {
  for (const [nombre, valor] of Object.entries(props)) {
    if (valor === null || valor === undefined) continue;
    if (typeof valor === 'function') nodo.addEventListener(nombre.slice(2), valor as (ev: Event) => void);
    else if (Object.hasOwn(ESPECIALES, nombre)) ESPECIALES[nombre]!(nodo, valor as never);
    else if (VIVAS.has(nombre) && nombre in nodo) Reflect.set(nodo, nombre, valor);
    else ponAtributo(nodo, nombre, valor as Valor);
  }
}

/** What is read line after line, and not copied from. */
const PROSA = new Set(['p', 'li']);

function mete(nodo: Element, hijos: Hijo[]): void {
  const enProsa = PROSA.has(nodo.localName);
  for (const hijo of hijos) {
    if (Array.isArray(hijo)) mete(nodo, hijo);
    else if (enProsa && typeof hijo === 'string') nodo.append(uneMedidas(hijo));
    else if (hijo !== null && hijo !== undefined && hijo !== false) {
      nodo.append(typeof hijo === 'number' ? String(hijo) : hijo);
    }
  }
}

/** What is no language a phone is to leave as it was typed: of the unit m it would make M. */
const SIN_AYUDAS = { autocapitalize: 'off', autocorrect: 'off' };

/**
 * Makes an element: `el('button', { class: 'torv-btn', onclick: guarda }, icono('guardar'), 'Guardar')`.
 * Children come first, so `value` on a select finds its options.
 */
export function el<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  props?: Propiedades | null,
  ...hijos: Hijo[]
): HTMLElementTagNameMap[K];
export function el(tag: string, props?: Propiedades | null, ...hijos: Hijo[]): HTMLElement;
export function el(tag: string, props?: Propiedades | null, ...hijos: Hijo[]): HTMLElement {
  const nodo = document.createElement(tag);
  mete(nodo, hijos);
  if (props) viste(nodo, props.spellcheck === 'false' ? { ...SIN_AYUDAS, ...props } : props);
  return nodo;
}

/** A table of the page: the cells of its head, if it has one, those of each row, and those of a last row that tells of all. */
export const hazTabla = (
  props: Propiedades | null,
  cabeza: Hijo[] | null,
  filas: Hijo[][],
  pie?: Hijo[],
): HTMLElement =>
  el(
    'table',
    props,
    cabeza && el('thead', null, el('tr', null, cabeza)),
    el(
      'tbody',
      null,
      filas.map((celdas) => el('tr', null, celdas)),
    ),
    pie && el('tfoot', null, el('tr', null, pie)),
  );

/** The counterpart of `el` for drawings. */
export function svg<K extends keyof SVGElementTagNameMap>(
  tag: K,
  props?: Propiedades | null,
  ...hijos: Hijo[]
): SVGElementTagNameMap[K] {
  const nodo = document.createElementNS('http://www.w3.org/2000/svg', tag);
  mete(nodo, hijos);
  if (props) viste(nodo, props);
  return nodo;
}

/** A drawn icon by its classes; readers of the page pass over it. */
export const icono = (clase: string): HTMLElement => el('i', { class: clase, 'aria-hidden': 'true' });
