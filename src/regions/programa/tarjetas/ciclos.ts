/*
 * Builds the cards of the loops, one constant for each kind, holding functions that turn the
 * block's record into the first line, the body and, for the counting loop, the buttons below. The
 * fields write straight into that record and then call `r._guarda`, so the tree is changed in
 * place. A change that adds or drops a part of the card passes `true` as second argument, a plain
 * edit of a name does not. The count and the table start out empty and carry the loop's id in
 * their dataset.
 */
import { el, type Hijo } from '../../../kits/dom';
import type { Ciclo, TextoCampo } from '../../../math/programa/bloques';
import { esNombre } from '../../../math/programa/bloques/nombre';
import { icono } from '../../base/piezas';
import { avisa } from '../avisa';
import { campoCorto } from '../corto';
import type { ProgramaRegion } from '../region';
import { type Cara, frase, mas, palabra, sitioConjuntos } from './piezas';

/** What every loop tells of its last run. */
const cuenta = (r: ProgramaRegion, { id }: Ciclo): Hijo[] => [
  el('span', { class: 'torv-pb-vueltas', dataset: { vueltas: id } }),
  el(
    'button',
    {
      type: 'button',
      class: 'torv-pb-mas torv-no-imprime torv-util',
      dataset: { btabla: id },
      title: 'Tabla de valores de este ciclo: una fila por vuelta, con su gráfica',
      hidden: true,
      onclick: () => r._alternaTabla(id),
    },
    icono('fa-solid fa-table'),
    ' tabla',
  ),
];

const tabla = ({ id }: Ciclo): HTMLElement =>
  el('div', { class: 'torv-pb-tabla', dataset: { tabla: id }, hidden: true });

/** The input of a loop's variable. */
const varCiclo = (r: ProgramaRegion, n: { var: string }, defecto: string, rotulo: string): HTMLElement =>
  campoCorto(
    { class: 'torv-pb-var', 'aria-label': rotulo, title: rotulo },
    () => n.var || defecto,
    (texto) => {
      // Spaces around the name are dropped before the test, so « k » is stored as «k».
      const nombre = texto.trim();
      // A name that fails is told to the user and answered with `false`; `n.var` keeps its former
      // value and nothing is saved.
      if (!esNombre(nombre)) {
        avisa(`«${nombre}» no sirve como nombre de variable.`);
        return false;
      }
      n.var = nombre;
      r._guarda();
      return true;
    },
    { min: 2, max: 16, aire: 1 },
  ).el;

const extremo = (r: ProgramaRegion, id: string, texto: TextoCampo, pista: string): HTMLElement =>
  r._campo(texto, pista, { papeles: ['valor'], id, corto: true });

/**
 * Plain decimal numbers only: «-3» and « 2.50 » pass, while «.5», «1e3» and «n+1» do not and count
 * as expressions.
 */
const NUMERO = /^\s*-?\d+(\.\d+)?\s*$/;

/** Counts down: from the greater end to the smaller one when both are plain numbers. */
function haciaAtras(r: ProgramaRegion, n: Extract<Ciclo, { t: 'para' }>): void {
  // Both ends are read before either is written, and the whole records change places, so that
  // `txt` and `tex` stay together. From 1 to 10 becomes from 10 to 1; from 10 to 1 stays, and so
  // does from 1 to n, whose order can't be told from the text.
  const { desde, hasta } = n;
  if (NUMERO.test(desde.txt) && NUMERO.test(hasta.txt) && Number(desde.txt) < Number(hasta.txt)) {
    n.desde = hasta;
    n.hasta = desde;
  }
  n.paso = { txt: '-1', tex: '-1' };
  r._guarda(undefined, true, n.id);
}

export const PARA: Cara<'para'> = {
  linea: (r, n) => [
    varCiclo(r, n, 'k', 'Variable que cuenta'),
    palabra('desde'),
    extremo(r, n.id, n.desde, 'desde'),
    palabra('hasta'),
    extremo(r, n.id, n.hasta, 'hasta'),
    n.paso && [palabra('paso'), extremo(r, n.id, n.paso, 'paso')],
    cuenta(r, n),
  ],
  cuerpo: (r, n) => [r._lista(n.cuerpo), tabla(n)],
  pie: (r, n) => [
    n.paso
      ? mas('− paso', 'Quitar el paso: contará de uno en uno', () => {
          // Without a step the record holds `null`, and that alone decides whether the field and
          // which of the buttons are shown.
          n.paso = null;
          r._guarda(undefined, true);
        })
      : mas('+ paso', 'Contar de dos en dos, de 0.1 en 0.1…', () => {
          // The order matters: the step has to be in the record before the save, and the search
          // below counts on the save having put its field into `r.campos`.
          n.paso = { txt: '1', tex: '1' };
          r._guarda(undefined, true);
          // the new field, behind those of the two ends
          r.campos.findLast((c) => c.id === n.id)?.perezoso.enfoca();
        }),
    !n.paso && mas('↓ hacia atrás', 'Contar hacia atrás, con paso −1', () => haciaAtras(r, n)),
  ],
};

export const PARACADA: Cara<'paracada'> = {
  linea: (r, n) => [
    varCiclo(r, n, 'x', 'Variable que toma cada valor'),
    palabra('en'),
    r._campo(n.en, 'una lista: 3, 5, 8 · 1..10 · v', { papeles: ['rango'], id: n.id }),
    cuenta(r, n),
  ],
  cuerpo: (r, n) => [r._lista(n.cuerpo), tabla(n)],
};

export const MIENTRAS: Cara<'mientras'> = {
  // The loop record itself holds the text of the condition, so `n` goes in as the field's text.
  linea: (r, n) => [
    r._campo(n, 'condición', { papeles: ['cond'], id: n.id }),
    frase('se cumpla, repite:'),
    cuenta(r, n),
  ],
  cuerpo: (r, n) => [sitioConjuntos(n.id), r._lista(n.cuerpo), tabla(n)],
};

/**
 * The condition stands below the body because it is looked at after each turn: the steps run at
 * least once.
 */
export const REPETIR: Cara<'repetir'> = {
  linea: (r, n) => [frase('estos pasos…'), cuenta(r, n)],
  cuerpo: (r, n) => [
    r._lista(n.cuerpo),
    el(
      'div',
      { class: 'torv-pb-fila' },
      palabra('hasta que'),
      r._campo(n, 'condición', { papeles: ['cond'], id: n.id }),
    ),
    sitioConjuntos(n.id),
    tabla(n),
  ],
};

export const VECES: Cara<'veces'> = {
  linea: (r, n) => [extremo(r, n.id, n, 'cuántas'), palabra('veces'), cuenta(r, n)],
  cuerpo: (r, n) => [r._lista(n.cuerpo), tabla(n)],
};
