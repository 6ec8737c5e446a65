/*
 * Builds the contents of a card as DOM nodes from the data of one element: the heading and the
 * body with its shells, groups of data and foot. These functions hold no state and touch no page;
 * pintaFicha puts what they return in place at each painting. The foot's button only calls the
 * function it is given, so what happens on a press is decided by the caller.
 */
import { el, icono } from '../../../kits/dom';
import { type DatoFicha, type FichaElemento, TablaPeriodica } from '../../../math/tabla-periodica';

const DEDUCIDO = 'Este dato no está guardado: se calcula a partir de los otros.';

/** The engine writes powers of ten with a point. */
const conComa = (texto: string): string => texto.replace(/(\d)\.(?=\d)/g, '$1,');

/**
 * Two nodes, the tile with number, symbol and mass and the block with the name. They come as a
 * list so that the buttons can follow them as siblings in the heading.
 */
export const hazTitulo = ({ el: { z, simbolo, nombre }, cab, config }: FichaElemento): HTMLElement[] => [
  el(
    'div',
    { class: 'torv-ficha-casilla' },
    el('span', null, String(z)),
    el('strong', null, simbolo),
    el('span', null, conComa(cab.masa)),
  ),
  el(
    'div',
    { class: 'torv-ficha-titulo' },
    el('h2', null, nombre),
    el('p', null, cab.resumen),
    el('p', { class: 'torv-ficha-config' }, config.corta),
  ),
];

/**
 * The caption under the shells, put together from halves that must agree in number. Elements with
 * a text from sinCapaNueva leave early with their own sentence.
 */
function pieDeCapas({ el: { z, bloque, familia }, config: { valencia } }: FichaElemento): string {
  const rara = TablaPeriodica.sinCapaNueva(z);
  if (rara) return `electrones por nivel · en el último hay ${valencia}: ${rara}`;
  const solo = valencia === 1;
  // The plural begins with an n that completes the verb: 'está' plus 'n los 4 electrones' reads
  // 'están los 4 electrones'. The singular gets a space instead, added in the last line.
  const cuantos = solo ? 'el único electrón de valencia' : `n los ${valencia} electrones de valencia`;
  // The block is asked before the family, and the commas belong to these pieces, since the return
  // joins them without one. Sodium ends in 'que es el que reacciona', neon in the remark on its
  // full shell.
  const resto =
    bloque === 'd' || bloque === 'f'
      ? `, y en el bloque ${bloque} también cuentan los de debajo`
      : familia === 'noble'
        ? ', una capa completa: por eso apenas reacciona'
        : `, que ${solo ? 'es el que reacciona' : 'son los que reaccionan'}`;
  return `electrones por nivel · en el último está${solo ? ' ' : ''}${cuantos}${resto}`;
}

/**
 * The index counts from 0 and the levels from 1; the last entry is marked as the outermost shell,
 * the one the caption speaks of.
 */
const hazCapas = (datos: FichaElemento): HTMLElement =>
  el(
    'div',
    { class: 'torv-ficha-capas' },
    datos.config.niveles.map((e, i, todos) =>
      el(
        'div',
        { class: ['torv-ficha-capa', i === todos.length - 1 && 'es-ultima'] },
        el('b', null, String(e)),
        el('small', null, `nivel ${i + 1}`),
      ),
    ),
    el('p', null, pieDeCapas(datos)),
  );

/**
 * One datum as a term and its description. The note and the mark for derived data appear only
 * where the datum has them, and the value and the note both get the decimal comma.
 */
const hazDato = ({ rot, txt, nota, dedu, clase }: DatoFicha): HTMLElement =>
  el(
    'div',
    { class: ['torv-ficha-dato', clase && `is-${clase}`] },
    el('dt', null, rot, dedu && [' ', el('span', { class: 'torv-ficha-dedu', title: DEDUCIDO }, 'deducido')]),
    el('dd', null, conComa(txt)),
    nota && el('dd', { class: 'torv-ficha-nota' }, conComa(nota)),
  );

/**
 * The order here is the order on screen, with the foot last. alVer is passed on as the click
 * handler.
 */
export const hazCuerpo = (datos: FichaElemento, alVer: () => void): HTMLElement[] => [
  hazCapas(datos),
  ...datos.grupos.map((grupo) =>
    el(
      'section',
      null,
      el('h3', null, icono(grupo.icono), ' ', grupo.titulo),
      el('dl', { class: 'torv-ficha-datos' }, grupo.datos.map(hazDato)),
    ),
  ),
  el(
    'footer',
    null,
    el(
      'button',
      { type: 'button', class: 'torv-btn', onclick: alVer },
      icono('fa-solid fa-right-to-bracket'),
      ` Ver ${datos.el.nombre} en la pestaña «Elemento»`,
    ),
    el('span', null, 'Flechas ← → para pasar de elemento  ·  Escape para cerrar'),
  ),
];
