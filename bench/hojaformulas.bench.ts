/*
 * Measures recalculating a long chain of formulas after its first number changes, here and in
 * HyperFormula. The books are built once, when the module loads, and each run only types another
 * number at the top. The second pair repeats this beside columns of plain numbers, which shows
 * what cells outside the chain add to the cost.
 */
import { HyperFormula } from 'hyperformula';
import { recalcula } from '../src/math/hojacalc/formulas/recalcula';
import type { CeldaCal, HojaCal, Libro } from '../src/math/hojacalc/libro/tipos';
import { carga, type Medida } from './medida';

const FILAS = carga(10_000, 50);
const COLUMNAS = 45;

const formula = (texto: string): CeldaCal => ['f', null, null, texto];

/** A column of formulas, each reading the one above, beside plain numbers. */
function libroCon(columnas: number): Libro {
  const celdas = Array.from({ length: FILAS }, (_, r) => [
    r === 0 ? (['n', 1] as const) : formula(`A${r}*1.0001+1`),
    ...Array.from({ length: columnas }, (__, c) => ['n', r * c] as const),
  ]);
  return recalcula({ hojas: [{ nombre: 'Hoja1', nfil: FILAS, ncol: columnas + 1, celdas }] });
}

/** Types another number at the top, as the cell editor does. */
function edita(inicial: Libro): () => void {
  let libro = inicial;
  let vez = 0;
  return () => {
    const hoja: HojaCal = libro.hojas[0]!;
    // with copies the list of rows and the first row only; the others are shared with the previous
    // book, which stays as it was. The number runs 2 to 7, then 1, and never repeats the one
    // before, so every run has a change to carry down.
    const celdas = hoja.celdas.with(0, hoja.celdas[0]!.with(0, ['n', (++vez % 7) + 1]));
    libro = recalcula({ hojas: [{ ...hoja, celdas }] });
    // The last cell of the chain has to be a number, or the time would be that of a recalculation
    // that failed.
    if (libro.hojas[0]!.celdas.at(-1)![0]![0] !== 'n') throw new Error('La cadena no llegó al final.');
  };
}

function editaHyper(columnas: number): () => void {
  const filas = Array.from({ length: FILAS }, (_, r) => [
    r === 0 ? 1 : `=A${r}*1.0001+1`,
    ...Array.from({ length: columnas }, (__, c) => r * c),
  ]);
  // it would round each sum, which nobody does here
  const motor = HyperFormula.buildFromArray(filas, { licenseKey: 'gpl-v3', maxRows: FILAS, smartRounding: false });
  let vez = 0;
  return () => {
    motor.setCellContents({ sheet: 0, row: 0, col: 0 }, (++vez % 7) + 1);
  };
}

export default [
  {
    nombre: 'cadena de 10 000 celdas, tras cambiar la primera',
    corre: edita(libroCon(0)),
    contra: { hyperformula: editaHyper(0) },
  },
  {
    nombre: 'la misma junto a 450 000 celdas con datos',
    corre: edita(libroCon(COLUMNAS)),
    contra: { hyperformula: editaHyper(COLUMNAS) },
  },
] satisfies Medida[];
