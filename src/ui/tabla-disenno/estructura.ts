/*
 * Carries out one named change to the structure of the table at hand: rows and columns go in or
 * out, cells are merged, a column is fitted or the whole table goes. The place is looked up first;
 * merging, fitting and deleting the table have their own branches, and the rest run from one
 * lookup of small functions inside a single step. The map of cells is read once, before anything
 * changes, so its indices describe the table as it was. That is why the order of removals matters.
 */
import type { MapaDom } from '../../core/ajenos';
import {
  celdaDeSeleccion,
  combinaCeldas,
  comoPaso,
  di,
  insertaColumna,
  insertaFila,
  marcaCeldas,
  ponCaretEnCelda,
  quitaColumna,
  quitaFila,
} from '../../regions/text/tabla';
import { TORV } from '../../torv';
import { coloca } from './coloca';
import { donde, elegidas, enTabla, type LugarTabla, mapaDe, vuelveAlTexto } from './lugar';
import { enUnPaso, renumera } from './numera';

type Sitio = MapaDom['celdas'][number];

/** What is done to the row or the column of a cell. */
const EN_CELDA = {
  filaArriba: (_t: HTMLTableElement, m: MapaDom, { f }: Sitio) => void insertaFila(m.trs[f], -1),
  // Counts from the last row that the cell covers: with f 1 and rs 2 the new row goes under row 2
  // and not through the middle of the cell.
  filaAbajo: (_t: HTMLTableElement, m: MapaDom, { f, rs }: Sitio) => void insertaFila(m.trs[f + rs - 1], 1),
  colIzq: (t: HTMLTableElement, _m: MapaDom, { c }: Sitio) => insertaColumna(t, c, -1),
  colDer: (t: HTMLTableElement, _m: MapaDom, { c, cs }: Sitio) => insertaColumna(t, c + cs - 1, 1),
  quitaFila: (_t: HTMLTableElement, m: MapaDom, { f }: Sitio) => quitaFila(m.trs[f]),
  quitaCol: (t: HTMLTableElement, _m: MapaDom, { c }: Sitio) => quitaColumna(t, c),
};

export type Estructura = keyof typeof EN_CELDA | 'combina' | 'ajusta' | 'quitaTabla';

/** Of the chosen cells one in each row or column, the last first, for what takes all of these away. */
function aQuitar(que: Estructura, { celdas }: MapaDom, cuales: readonly number[]): Sitio[] | null {
  const eje = que === 'quitaFila' ? 'f' : que === 'quitaCol' ? 'c' : null;
  if (!eje) return null;
  // Keyed by row or column, so two chosen cells that start in row 2 take it away once.
  const una = new Map(cuales.map((k) => [celdas[k]![eje], celdas[k]!]));
  // Columns are removed by index, and taking 1 away before 3 would turn 3 into 2.
  return [...una.values()].sort((a, b) => b[eje] - a[eje]);
}

/** Takes a table away with its note; the caret stays in its place, and the titles of the others close up. */
function quitaTabla({ region, tabla }: LugarTabla): void {
  const cambia = (): void => {
    const parrafo = document.createElement('p');
    parrafo.append(document.createElement('br'));
    // Looked up while the table is still in the page; once replaced, it has no next sibling.
    const nota = tabla.nextElementSibling;
    if (nota?.matches('p.torv-tt-nota')) nota.remove();
    marcaCeldas(region, []);
    tabla.replaceWith(parrafo);
    getSelection()?.collapse(parrafo, 0);
    region.guardaRango();
  };
  // Read before the table goes, since only the loss of a title leaves a gap in the numbers.
  const conTitulo = !!tabla.caption;
  const hecho = enUnPaso('Eliminar la tabla', () => {
    const quitada = comoPaso(region, cambia);
    if (quitada && conTitulo) renumera();
    return quitada;
  });
  if (hecho) di('Tabla eliminada. Ctrl+Z la devuelve.', 'ok');
}

export function estructura(que: Estructura): void {
  const lugar = donde();
  if (!lugar) {
    di('Pon el cursor dentro de una tabla.');
    return;
  }
  const { region, tabla } = lugar;
  if (que === 'combina') combinaCeldas(region);
  else if (que === 'quitaTabla') quitaTabla(lugar);
  else {
    const m = mapaDe(tabla);
    // With no cell chosen and no caret in one, index -1 finds nothing and the message follows.
    const sitio = m.celdas[elegidas(m, lugar)[0] ?? -1];
    if (!sitio) di('Pon el cursor en una celda.');
    else if (que === 'ajusta') TORV.TablaWord?.autoajusta(region, tabla, sitio.c);
    else {
      enTabla(() => {
        // Insertions get null from aQuitar and so act once, on the first chosen cell, however many
        // are chosen.
        for (const cada of aQuitar(que, m, elegidas(m, lugar)) ?? [sitio]) EN_CELDA[que](tabla, m, cada);
        // The cell with the caret may have gone with its row. The caret then goes to the row now
        // in that place, or to the last one: f 4 with 3 rows left gives row 2.
        if (!celdaDeSeleccion(region)) ponCaretEnCelda(tabla.rows[Math.min(sitio.f, tabla.rows.length - 1)]?.cells[0]);
      });
    }
  }
  vuelveAlTexto(region);
  coloca();
}
