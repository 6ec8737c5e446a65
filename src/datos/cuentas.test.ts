/*
 * Fills the slots of each ready sum with its own example, lets a fresh sheet evaluate it and
 * compares the text that comes out with the result written in the table. The first import binds no
 * name and is there only for what loading it does.
 */
import '../math/formulas/latex';
import { expect, test } from 'vitest';
import { hoja, leido } from '../core/evaluador/hoja.prueba';
import { latexToPlain } from '../core/lenguaje/latex';
import { CUENTAS } from './cuentas';

/**
 * Topics are flattened away, so a row added to any group, or let through from a template family,
 * becomes a test case by itself.
 */
const filas = CUENTAS.flatMap((g) => g.filas);

// Each row is a tuple that test.each spreads over the parameters, and %s takes the first of them,
// the name of the sum.
test.each(filas)('%s', (_, latex, _paraQue, casillas, resultado) => {
  // The separator includes its spaces, so commas inside a value survive: '2,4,9' is one value for
  // one slot.
  const valores = casillas.split(' | ');
  // The callback runs once per slot from left to right and uses up one value each time: '3 | 4'
  // gives \sqrt{3^{2}+4^{2}}=. When the values run out, ✗ goes into the slot so that the sum does
  // not pass as complete.
  const llena = latex.replace(/#\?/g, () => valores.shift() ?? '✗');
  // The second half of the pair checks for leftovers: shift has emptied the array if slots and
  // values match in number, and an example with one value too many fails even when the result is
  // right.
  expect([leido(hoja()(latexToPlain(llena))), valores]).toEqual([resultado, []]);
});
