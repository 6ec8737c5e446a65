/*
 * Builds the card of one recipe as DOM nodes and leaves what its buttons do to the callbacks it is
 * handed. It keeps no state and never looks a card up again, so the same node can be taken out of
 * a list and put back. A recipe without a sheet formula simply gets no row for it.
 */
import type { Receta } from '../../datos/recetario';
import { copiaTexto, el } from '../../kits/dom';
import { nombreArea } from './busca';

/**
 * These run on a click, except that python and deCelda are read while the card is built: changing
 * them later does not alter a finished card.
 */
export interface Acciones {
  hoja(texto: string): void;
  /** Null where this page has no Python cells. */
  python: ((codigo: string) => void) | null;
  /** The window was opened from a cell, which takes the code. */
  deCelda: boolean;
  copiado(si: boolean): void;
}

const boton = (rotulo: string, tip: string, onclick: () => void, principal = false): HTMLElement =>
  el('button', { type: 'button', class: ['torv-btn is-sm', principal && 'is-primary'], title: tip, onclick }, rotulo);

const fila = (rotulo: string, ...hijos: (HTMLElement | false | null)[]): HTMLElement =>
  el('div', { class: 'torv-rec-fila' }, el('span', { class: 'torv-rec-rotulo' }, rotulo), ...hijos);

/**
 * Null leaves the row with its copy button alone. From a cell this is the primary button, as it is
 * what the window was opened for.
 */
function botonPython({ python, deCelda }: Acciones, py: string): HTMLElement | null {
  if (!python) return null;
  return deCelda
    ? boton(
        'Poner en esta celda',
        'Escribe este código en la celda desde la que abriste los ejemplos (debajo de lo que ya tenga) y la ejecuta',
        () => python(py),
        true,
      )
    : boton('Ver en Python', 'Crea una celda de Python con este código y la ejecuta', () => python(py));
}

/** What a recipe teaches, how it is written and what it gives. */
export function tarjeta({ t, d, hoja, py, res, area }: Receta, acciones: Acciones): HTMLElement {
  const copia = (): void => void copiaTexto(py).then(acciones.copiado);
  return el(
    'article',
    { class: 'torv-rec-tarjeta' },
    el('h3', null, t, el('small', null, nombreArea(area))),
    el('p', null, d),
    hoja !== undefined &&
      fila(
        'En la hoja',
        el('code', null, hoja),
        boton(
          'Ver en la hoja',
          `Escribe «${hoja}» en una fórmula nueva, como lo harías tú`,
          () => acciones.hoja(hoja),
          true,
        ),
      ),
    fila('En Python', botonPython(acciones, py), boton('Copiar', 'Copia el código de Python', copia)),
    el('pre', { class: 'torv-rec-codigo', tabindex: 0, 'aria-label': 'Código de Python' }, py),
    fila('Resultado'),
    el('pre', { class: 'torv-rec-res' }, res),
  );
}
