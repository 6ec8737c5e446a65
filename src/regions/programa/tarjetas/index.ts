import { el } from '../../../kits/dom';
import { type NodoPrograma, Programa, type TipoBloque } from '../../../math/programa';
import { icono } from '../../base/piezas';
import { asa, recuerdaLista } from '../arrastra';
import { anade } from '../edita';
import { menuBloque } from '../menus/bloque';
import { menuBloques } from '../menus/bloques';
import type { RegionPrograma } from '../tipos';
import { MIENTRAS, PARA, PARACADA, REPETIR, VECES } from './ciclos';
import { SEGUN, SI } from './decisiones';
import type { Cara } from './piezas';
import { CONTINUAR, DEVOLVER, FUNCION, LINEA, MOSTRAR, NOTA, ROMPER } from './sueltas';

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

const cara = (nodo: NodoPrograma): Cara<TipoBloque> => CARAS[nodo.t] as Cara<TipoBloque>;

/** What takes hold of the block, with its name for who looks at it. */
function agarre(r: RegionPrograma, nodo: NodoPrograma): HTMLElement {
  const { nombre, icono: clase } = Programa.TIPOS[nodo.t];
  return asa(
    r,
    { id: nodo.id, tipo: nodo.t },
    el('span', { class: 'torv-pb-asa', title: 'Arrástralo a otro sitio' }, icono(clase), nodo.t !== 'linea' && nombre),
  );
}

function tarjeta(r: RegionPrograma, nodo: NodoPrograma): HTMLElement {
  const { linea, cuerpo, pie } = cara(nodo);
  const { nombre, color } = Programa.TIPOS[nodo.t];
  const abajo = (pie?.(r, nodo) ?? []).filter(Boolean);
  const menu = el(
    'button',
    {
      type: 'button',
      class: 'torv-ibtn is-sm torv-pb-menu torv-no-imprime',
      title: 'Mover o quitar',
      'aria-label': `Mover o quitar: ${nombre}`,
      onclick: (ev) => menuBloque(r, nodo.id, ev.currentTarget as HTMLElement),
    },
    icono('fa-solid fa-ellipsis-vertical'),
  );
  return el(
    'div',
    {
      class: ['torv-pb', 'torv-pb-color', `es-${color}`, `es-t-${nodo.t}`],
      dataset: { id: nodo.id, tipo: nodo.t },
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

/** The cards of a list, and behind them what adds another. */
export function creaLista(r: RegionPrograma, lista: NodoPrograma[]): HTMLElement {
  const mas = el(
    'button',
    {
      type: 'button',
      class: 'torv-pb-mas es-fin torv-no-imprime',
      title: 'Añadir un bloque aquí (o escribe su nombre en un renglón y pulsa Tab)',
      'aria-label': 'Añadir un bloque aquí',
      onclick: () => menuBloques(r, mas, (tipo) => anade(r, tipo, { lista, i: lista.length })),
    },
    icono('fa-solid fa-plus'),
    lista.length === 0 && ' añadir',
  );
  const caja = el(
    'div',
    { class: 'torv-pb-lista' },
    lista.map((nodo) => {
      const t = tarjeta(r, nodo);
      r.bloques.set(nodo.id, t);
      return t;
    }),
    mas,
  );
  recuerdaLista(caja, lista);
  return caja;
}
