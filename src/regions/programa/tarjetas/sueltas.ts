/*
 * Builds the cards of the blocks that are neither loops nor decisions. Formulas go through
 * `r._campo`, names and notes through `campoCorto`, whose functions read the record, and write and
 * save it once a text is accepted. Only the auxiliary function has a body of its own.
 */
import { el } from '../../../kits/dom';
import { esNombre } from '../../../math/programa/bloques/nombre';
import { avisa } from '../avisa';
import { campoCorto } from '../corto';
import { leeParametros } from '../parametros';
import { type Cara, frase } from './piezas';

export const LINEA: Cara<'linea'> = {
  // `linea: true` lets Enter, Tab and Backspace act on the line of blocks, which the other formula
  // fields here don't ask for.
  linea: (r, n) => [r._campo(n, 'fórmula', { papeles: ['linea'], id: n.id, linea: true })],
};

export const DEVOLVER: Cara<'devolver'> = {
  linea: (r, n) => [r._campo(n, 'valor', { papeles: ['valor'], id: n.id }), frase('y terminar')],
};

export const MOSTRAR: Cara<'mostrar'> = {
  // The field takes two roles, since what is shown may be a value or a text; the empty span behind
  // it carries the block's id.
  linea: (r, n) => [
    r._campo(n, 'valor o "texto {x}"', { papeles: ['valor', 'texto'], id: n.id }),
    el('span', { class: 'torv-pb-muestra', dataset: { muestra: n.id } }),
  ],
};

/**
 * There is nothing to fill in here, so the functions take no arguments and give fixed words.
 */
export const ROMPER: Cara<'romper'> = { linea: () => [frase('sale del ciclo')] };
export const CONTINUAR: Cara<'continuar'> = { linea: () => [frase('salta a la vuelta siguiente')] };

export const NOTA: Cara<'nota'> = {
  linea: (r, n) => [
    campoCorto(
      { class: 'torv-pb-nota', placeholder: 'escribe una nota', 'aria-label': 'Nota', spellcheck: 'true', id: null },
      () => n.texto,
      (texto) => {
        // A note is kept just as typed, spaces included, and any text is accepted, even none.
        n.texto = texto;
        r._guarda();
        return true;
      },
      { min: 24, max: 60, aire: 1 },
    ).el,
  ],
};

export const FUNCION: Cara<'funcion'> = {
  linea: (r, n) => [
    campoCorto(
      { class: 'torv-pb-var', 'aria-label': 'Nombre de la función auxiliar' },
      () => n.nombre,
      (texto) => {
        const nombre = texto.trim();
        // The test comes before the write: with «2f» the record keeps its former name and nothing
        // is saved.
        if (!esNombre(nombre)) {
          avisa(`«${nombre}» no sirve como nombre: letras, cifras y _, sin empezar por cifra.`);
          return false;
        }
        n.nombre = nombre;
        r._guarda();
        return true;
      },
      { min: 3, max: 20, aire: 1 },
    ).el,
    '(',
    campoCorto(
      { class: 'torv-pb-var', 'aria-label': 'Parámetros de la función auxiliar', placeholder: 'x' },
      () => n.params.join(', '),
      (texto) => {
        const params = leeParametros(texto);
        // Only a falsy answer is refused. An empty array is truthy, so a function may be left
        // without parameters.
        if (!params) return false;
        n.params = params;
        r._guarda();
        return true;
      },
      { min: 4, max: 30, aire: 1 },
    ).el,
    ')',
    campoCorto(
      {
        class: 'torv-pb-nota',
        'aria-label': 'Qué hace la función auxiliar',
        placeholder: 'qué hace',
        spellcheck: 'true',
      },
      () => n.doc,
      (texto) => {
        // Unlike the note, this text loses the spaces at its ends.
        n.doc = texto.trim();
        r._guarda();
        return true;
      },
      { min: 10, max: 40, aire: 1 },
    ).el,
  ],
  cuerpo: (r, n) => [r._lista(n.cuerpo)],
};
