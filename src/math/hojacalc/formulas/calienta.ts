import type { Libro } from '../libro/tipos';
import { lee } from './compila';
import { formulasDe, recuerda } from './formulas-de';

/** Some milliseconds of reading. */
const TANDA = 400;

/**
 * Reads the formulas of a workbook before the first edit needs them, a few at each step: of a file with a hundred thousand
 * they would hold the page for a second.
 */
export function* calienta({ hojas }: Libro): Generator<void> {
  let n = 0;
  for (const { celdas } of hojas) {
    const formulas = formulasDe(celdas);
    recuerda(celdas, formulas);
    yield;
    for (const [r, columnas] of formulas.entries()) {
      for (const c of columnas) {
        lee(celdas[r]![c]![3]!);
        if (++n % TANDA === 0) yield;
      }
    }
  }
}
