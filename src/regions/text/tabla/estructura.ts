/*
 * Adds and removes rows and columns of an HTML table and splits merged cells. Each operation takes
 * a fresh map of the grid, gets a plan from `TablaRejilla` in grid slots, and then carries it out
 * on the elements: spans are adjusted and cells put in, moved or removed. A refusal is told
 * through `di` before anything has changed. No undo step is opened here; that is left to the
 * caller.
 */
import { TablaRejilla } from '../../../math/textos/tabla-rejilla';
import { quitaFilasVacias, rejillaDe } from '../kit/rejilla';
import { anchoDeNueva, anchoDeQuitada } from './anchos';
import { di } from './di';
import { celdaNueva, cuerpoDeTabla, estira, metaEnFila, ponTramos } from './lugar';

const avisa = (texto: string): null => {
  di(texto, 'warn');
  return null;
};

const tablaDeFila = (tr: HTMLTableRowElement | null | undefined): HTMLTableElement | null =>
  tr?.closest('table') ?? null;

/** Puts a row below or above another, laid out like it; null when it cannot be. */
export function insertaFila(tr: HTMLTableRowElement | null | undefined, sentido: number): HTMLTableRowElement | null {
  const tabla = tablaDeFila(tr);
  if (!tr || !tabla) return null;
  const m = rejillaDe(tabla);
  const f = m.trs.indexOf(tr);
  if (f < 0) return null;
  // Grid place of the new row: next to row 2 it is 3 when `sentido` is positive and 2 otherwise.
  // Row `f` stays the model in both cases.
  const p = sentido > 0 ? f + 1 : f;
  const plan = TablaRejilla.planFila(m, p, f);
  if ('error' in plan) return avisa(plan.error);
  const seccion = tr.parentElement as HTMLTableSectionElement;
  const nueva = document.createElement('tr');
  const sigue = m.trs[p];
  // The row at `p` may belong to another section. Below the last header row the new one then opens
  // the body; below the last row of another section it closes that section.
  if (sigue?.parentElement === seccion) sigue.before(nueva);
  else if (seccion.localName === 'thead') cuerpoDeTabla(tabla).prepend(nueva);
  else seccion.append(nueva);
  estira(m, plan.alarga, 0, 1);
  // Asked only now that the row has its place: one added below the header has landed in the body
  // and needs `td`.
  const tag = nueva.parentElement?.localName === 'thead' ? 'th' : 'td';
  nueva.append(...plan.nuevas.map(({ cs }) => celdaNueva(tag, cs)));
  return nueva;
}

/** Takes a row away; cells that reach further down move into the next one. */
export function quitaFila(tr: HTMLTableRowElement | null | undefined): void {
  const tabla = tablaDeFila(tr);
  if (!tr || !tabla) return;
  const m = rejillaDe(tabla);
  if (m.filas <= 1) {
    avisa('La tabla debe conservar al menos una fila.');
    return;
  }
  const f = m.trs.indexOf(tr);
  if (f < 0) return;
  const { acorta, baja } = TablaRejilla.planQuitaFila(m, f);
  // A cell that starts here with a `rowSpan` of 3 is first cut to 2 and then moved to row `f + 1`,
  // in its own column. That row exists, since the cell reached into it.
  estira(m, [...acorta, ...baja], 0, -1);
  for (const k of baja) metaEnFila(m, m.trs[f + 1]!, m.els[k]!, m.celdas[k]!.c);
  const seccion = tr.parentElement as HTMLTableSectionElement;
  tr.remove();
  if (seccion.rows.length === 0) seccion.remove();
}

/** Puts a column to the right or to the left of column `c`. */
export function insertaColumna(tabla: HTMLTableElement, c: number, sentido: number): void {
  const m = rejillaDe(tabla);
  const p = sentido > 0 ? c + 1 : c;
  const plan = TablaRejilla.planColumna(m, p);
  if ('error' in plan) {
    avisa(plan.error);
    return;
  }
  estira(m, plan.ensancha, 1, 0);
  for (const { f, c: donde } of plan.nuevas) {
    const tr = m.trs[f]!;
    metaEnFila(m, tr, celdaNueva(tr.parentElement?.localName === 'thead' ? 'th' : 'td'), donde);
  }
  anchoDeNueva(tabla, c, p, m.cols);
}

export function quitaColumna(tabla: HTMLTableElement, c: number): void {
  const m = rejillaDe(tabla);
  if (m.cols <= 1) {
    avisa('La tabla debe conservar al menos una columna.');
    return;
  }
  const { estrecha, quita } = TablaRejilla.planQuitaColumna(m, c);
  estira(m, estrecha, -1, 0);
  for (const k of quita) m.els[k]!.remove();
  // A row whose other slots are all covered from above has lost its last cell of its own.
  quitaFilasVacias(tabla);
  anchoDeQuitada(tabla, c);
}

/** Gives a merged cell back its slots: its content stays in the first one. Answers all the cells, row by row. */
export function separa(tabla: HTMLTableElement, celda: HTMLTableCellElement): HTMLTableCellElement[] {
  const m = rejillaDe(tabla);
  // Planned while the cell still has its spans: one of 2 × 2 gives three new cells, and four are
  // answered.
  const nuevas = TablaRejilla.planDivide(m, m.de(celda)).map(({ f, c }) => {
    const nueva = celdaNueva(celda.localName);
    metaEnFila(m, m.trs[f]!, nueva, c);
    return nueva;
  });
  ponTramos(celda, 1, 1);
  return [celda, ...nuevas];
}
