/*
 * Edits a field that holds a list of named matrices, each with a box for its name and another for
 * its rows. `hazLista` keeps the list as JSON text, adds and removes entries and calls `ficha` for
 * each one; `ficha` sends every edit back through its `api`.
 */
import { el } from '../../../kits/dom';
import { filasDe, leeMatrices, type MatrizCampo } from '../lee/lista';
import type { LabRegion } from '../region';
import type { CampoLab } from '../tipos';
import { type ApiFila, hazLista, nombreLibre } from './filas';
import { conIntro } from './intro';

/**
 * The columns are counted in the first row only, so rows of unequal length do not show here; with
 * no rows the label is empty.
 */
function medida(m: MatrizCampo): string {
  const filas = filasDe(m);
  return filas.length ? `${filas.length}×${filas[0]!.length}` : '';
}

function ficha(m: MatrizCampo, api: ApiFila<MatrizCampo>): HTMLElement {
  const nombre = conIntro(
    el('input', {
      type: 'text',
      class: 'torv-lab-in is-mono',
      maxlength: 6,
      value: m.n,
      'aria-label': 'Nombre de la matriz',
      spellcheck: 'false',
      autocomplete: 'off',
    }),
  );
  const filas = conIntro(
    el('textarea', {
      class: 'torv-lab-in torv-lab-area is-mono',
      rows: 3,
      placeholder: '1, 2\n3, 4',
      spellcheck: 'false',
      value: m.t,
      'aria-label': `Filas de la matriz ${m.n}`,
    }),
  );
  const tamano = el('span', { class: 'torv-lab-medida' }, medida(m));
  // The entry is replaced whole, so both boxes are read whichever changed. The rows go as typed,
  // and only the name is trimmed. The card is not redrawn, which is why the size is updated by
  // hand.
  const cambia = (fin: boolean): void => {
    const nueva = { n: nombre.value.trim(), t: filas.value };
    tamano.textContent = medida(nueva);
    api.cambia(nueva, fin);
  };
  for (const caja of [nombre, filas]) {
    caja.addEventListener('input', () => cambia(false));
    caja.addEventListener('change', () => cambia(true));
  }
  const cabeza = el('div', null, nombre, tamano, api.quitar('Quitar esta matriz', 'Quitar la matriz'));
  return el('div', { class: 'torv-lab-matriz' }, cabeza, filas);
}

export const filaMatrices = (lab: LabRegion, c: CampoLab): ReturnType<typeof hazLista> =>
  hazLista<MatrizCampo>(lab, c, {
    lee: leeMatrices,
    // With A and C taken the new one is B, and it starts as the 2×2 identity.
    nueva: (lista) => ({ n: nombreLibre(lista.map((m) => m.n)), t: '1, 0\n0, 1' }),
    fila: (m, _, api) => ficha(m, api),
    anadir: { texto: 'Añadir matriz', titulo: 'Añadir una matriz' },
    primera: 'textarea',
  });
