/*
 * Paints lists of blocks as boxes of cards and keeps both between paintings. `pintaLista` finds or
 * makes the box of a list, asks `tarjetaDe` for each card and then puts the children in order; a
 * card paints its inner lists through `r._lista`. Two weak maps remember boxes by array and cards
 * by node, so it matters whether a change keeps the same object or puts a new one in its place.
 */
import { el } from '../../../kits/dom';
import { type NodoPrograma, Programa, type TipoBloque } from '../../../math/programa/bloques';
import { icono } from '../../base/piezas';
import { asa, recuerdaLista } from '../arrastra';
import { hechura } from '../conserva';
import { anade } from '../edita';
import { menuBloque } from '../menus/bloque';
import { menuBloques } from '../menus/bloques';
import type { ProgramaRegion } from '../region';
import { MIENTRAS, PARA, PARACADA, REPETIR, VECES } from './ciclos';
import { SEGUN, SI } from './decisiones';
import type { Cara } from './piezas';
import { CONTINUAR, DEVOLVER, FUNCION, LINEA, MOSTRAR, NOTA, ROMPER } from './sueltas';

/**
 * The mapped type asks for an entry for each `TipoBloque`, so a kind without a face doesn't
 * compile.
 */
const CARAS: { readonly [T in TipoBloque]: Cara<T> } = {
  linea: LINEA,
  si: SI,
  segun: SEGUN,
  para: PARA,
  paracada: PARACADA,
  mientras: MIENTRAS,
  repetir: REPETIR,
  veces: VECES,
  devolver: DEVOLVER,
  mostrar: MOSTRAR,
  romper: ROMPER,
  continuar: CONTINUAR,
  nota: NOTA,
  funcion: FUNCION,
};

/**
 * The cast is needed because TypeScript can't tell that the entry found by `nodo.t` takes just
 * that kind of node.
 */
const cara = (nodo: NodoPrograma): Cara<TipoBloque> => CARAS[nodo.t] as Cara<TipoBloque>;

/** What takes hold of the block, with its name for who looks at it. */
function agarre(r: ProgramaRegion, nodo: NodoPrograma): HTMLElement {
  // A line block shows its icon alone; the other kinds add their name.
  const { nombre, icono: clase } = Programa.TIPOS[nodo.t];
  return asa(
    r,
    { id: nodo.id, tipo: nodo.t },
    el('span', { class: 'torv-pb-asa', title: 'Arrástralo a otro sitio' }, icono(clase), nodo.t !== 'linea' && nombre),
  );
}

function tarjeta(r: ProgramaRegion, nodo: NodoPrograma): HTMLElement {
  const { linea, cuerpo, pie } = cara(nodo);
  const { nombre, color } = Programa.TIPOS[nodo.t];
  // Faces give `false` for buttons that don't apply. They are taken out first, so that a foot with
  // nothing left isn't drawn at all.
  const abajo = (pie?.(r, nodo) ?? []).filter(Boolean);
  const menu = el(
    'button',
    {
      type: 'button',
      class: 'torv-ibtn is-sm torv-pb-menu torv-no-imprime torv-util',
      title: 'Mover o quitar',
      'aria-label': `Mover o quitar: ${nombre}`,
      // A click may land on the icon inside; `currentTarget` is the button in either case, so the
      // menu gets the button.
      onclick: (ev) => menuBloque(r, nodo.id, ev.currentTarget as HTMLElement),
    },
    icono('fa-solid fa-ellipsis-vertical'),
  );
  return el(
    'div',
    {
      class: ['torv-pb', 'torv-pb-color', `es-${color}`, `es-t-${nodo.t}`],
      dataset: { id: nodo.id, tipo: nodo.t, dentro: '' },
      role: 'group',
      'aria-label': nombre,
    },
    el('div', { class: 'torv-pb-cab' }, el('div', { class: 'torv-pb-fila' }, agarre(r, nodo), linea?.(r, nodo)), menu),
    el('div', { class: 'torv-pb-error', dataset: { error: '' }, role: 'alert' }),
    el('div', { class: 'torv-pb-aviso', dataset: { aviso: nodo.id } }),
    cuerpo?.(r, nodo),
    abajo.length > 0 && el('div', { class: 'torv-pb-pie torv-no-imprime' }, abajo),
  );
}

/**
 * The key is the array itself: a list changed in place keeps its box, one replaced by a copy gets
 * a new box. Entries don't keep dropped lists alive.
 */
const cajas = new WeakMap<NodoPrograma[], HTMLElement>();
const hechas = new WeakMap<NodoPrograma, { tarjeta: HTMLElement; con: unknown[] }>();

/** The card of a block: the one that there is, while it still shows it. */
function tarjetaDe(r: ProgramaRegion, nodo: NodoPrograma): HTMLElement {
  // The parts are compared one by one with `===`, so a card is kept only while their number, order
  // and identity are the same.
  const con = hechura(nodo);
  const hecha = hechas.get(nodo);
  if (hecha && hecha.con.length === con.length && con.every((parte, i) => parte === hecha.con[i])) {
    // A block further down may have changed although this card has not, so the inner lists are
    // painted all the same. The result is dropped, as their boxes are expected to be in the card
    // already.
    for (const cuerpo of Programa.cuerposDe(nodo)) r._lista(cuerpo);
    return hecha.tarjeta;
  }
  const nueva = tarjeta(r, nodo);
  hechas.set(nodo, { tarjeta: nueva, con });
  return nueva;
}

function cajaDe(r: ProgramaRegion, lista: NodoPrograma[]): HTMLElement {
  const mas = el('button', {
    type: 'button',
    class: 'torv-pb-mas es-fin torv-no-imprime torv-util',
    title: 'Añadir un bloque aquí (o escribe su nombre en un renglón y pulsa Tab)',
    'aria-label': 'Añadir un bloque aquí',
    // The length is read when a kind is chosen, not when the button is made, so the block goes to
    // the end of the list as it is then.
    onclick: () => menuBloques(r, mas, (tipo) => anade(r, tipo, { lista, i: lista.length })),
  });
  const caja = el('div', { class: 'torv-pb-lista' }, mas);
  recuerdaLista(caja, lista);
  cajas.set(lista, caja);
  return caja;
}

/** The cards of a list, and behind them what adds another. Painted again, only what changed is made anew. */
export function pintaLista(r: ProgramaRegion, lista: NodoPrograma[]): HTMLElement {
  const caja = cajas.get(lista) ?? cajaDe(r, lista);
  // The add button must stay the last child: cards go in front of it and the clearing below spares
  // it.
  const mas = caja.lastElementChild!;
  const tarjetas = lista.map((nodo) => {
    const t = tarjetaDe(r, nodo);
    r.bloques.set(nodo.id, t);
    return t;
  });
  const quedan = new Set<Element>(tarjetas);
  // `children` is live and would shift while elements are removed, hence the copy.
  for (const otra of [...caja.children]) if (otra !== mas && !quedan.has(otra)) otra.remove();
  // Moves only what is out of place. With A, B, C in the box and A, C, B in the list, A is passed
  // over, C goes before B, and B is then where it should be. Cards in the right order are never
  // taken out of the document, which would cost a field its focus.
  let aqui = caja.firstElementChild;
  for (const t of tarjetas) {
    if (t === aqui) aqui = t.nextElementSibling;
    else caja.insertBefore(t, aqui);
  }
  const rotulo = lista.length === 0 ? ' añadir' : '';
  // A new button has no text, which equals the label of a list with blocks; without the first test
  // it would never get its icon.
  if (!mas.hasChildNodes() || mas.textContent !== rotulo) mas.replaceChildren(icono('fa-solid fa-plus'), rotulo);
  return caja;
}
