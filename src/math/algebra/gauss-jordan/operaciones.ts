/*
 * Applies the elementary row operations to a matrix of fractions and writes them as plain text or
 * LaTeX. An operation is plain data: aplica validates it and returns a new matrix, while nombreOp
 * and nombreOpTex share one writer that differs only in its symbols and number format. Indices
 * count from 0 inside and from 1 in whatever the user reads.
 */
import { absoluto, esCero, esUno, type MatrizQ, por, type Q, sub, suma, tex, texto } from './fraccion';

/** One of the three row operations; rows count from 0. */
export type OperacionFila =
  | { tipo: 'intercambio'; i: number; j: number }
  | { tipo: 'escala'; i: number; k: Q }
  /** k times row j is added to row i. */
  | { tipo: 'suma'; i: number; j: number; k: Q };

export const copia = (M: MatrizQ): MatrizQ => M.map((f) => [...f]);

function comprueba(M: MatrizQ, op: OperacionFila): void {
  // The test for j picks the operations with two rows. The range check is written as a negation so
  // that NaN or undefined fails it too.
  for (const i of 'j' in op ? [op.i, op.j] : [op.i]) {
    if (!(i >= 0 && i < M.length)) throw new Error(`La fila ${i + 1} no existe (hay ${M.length}).`);
  }
  if (op.tipo === 'escala' && esCero(op.k)) {
    throw new Error('Multiplicar una fila por 0 no está permitido: se pierde una ecuación.');
  }
  // Adding k times a row to itself would scale it by 1 + k, and k = −1 would wipe it out.
  if (op.tipo === 'suma' && op.i === op.j) {
    throw new Error('Para sumar a una fila un múltiplo de OTRA, las dos filas deben ser distintas.');
  }
}

/** The matrix after an operation; the one given stays as it is. */
export function aplica(M: MatrizQ, op: OperacionFila): MatrizQ {
  // Has to come before the rest: an unknown tipo would otherwise be treated as a suma by the last
  // branch.
  if (!['intercambio', 'escala', 'suma'].includes(op.tipo)) throw new Error('Operación desconocida.');
  comprueba(M, op);
  const R = copia(M);
  // Rows are read from M and written to R, so no formula sees a half-changed row.
  const fila = M[op.i]!;
  if (op.tipo === 'intercambio') [R[op.i], R[op.j]] = [[...M[op.j]!], [...fila]];
  else if (op.tipo === 'escala') R[op.i] = fila.map((x) => por(x, op.k));
  else R[op.i] = fila.map((x, c) => suma(x, por(op.k, M[op.j]![c]!)));
  return R;
}

/** How operations are written: on the screen's text, or typeset. */
interface Escritura {
  fila(i: number): string;
  cambia: string;
  va: string;
  menos: string;
  por: string;
}

const LLANA: Escritura = { fila: (i) => `F${sub(i + 1)}`, cambia: ' ↔ ', va: ' → ', menos: '−', por: '·' };
const EN_LATEX: Escritura = {
  fila: (i) => `F_{${i + 1}}`,
  cambia: ' \\leftrightarrow ',
  va: ' \\to ',
  menos: '-',
  por: '\\,',
};

function nombre(op: OperacionFila, f: (q: Q) => string, e: Escritura): string {
  const fila = e.fila(op.i);
  if (op.tipo === 'intercambio') return fila + e.cambia + e.fila(op.j);
  // The sign becomes the operator and the absolute value the factor: k = −3 gives "− 3·F₁", k = 1
  // just "+ F₃".
  const negativo = op.k.n < 0n;
  const k = absoluto(op.k);
  if (op.tipo === 'suma') {
    return `${fila}${e.va}${fila} ${negativo ? e.menos : '+'} ${esUno(k) ? '' : f(k) + e.por}${e.fila(op.j)}`;
  }
  // A factor of −1 shrinks to the bare sign, "F₃ → −F₃"; any other keeps the sign that f writes,
  // as in "−3/2·F₂".
  return `${fila}${e.va}${negativo && esUno(k) ? e.menos : f(op.k) + e.por}${fila}`;
}

/** "F₂ → F₂ − 3·F₁" */
export const nombreOp = (op: OperacionFila, f: (q: Q) => string = texto): string => nombre(op, f, LLANA);
export const nombreOpTex = (op: OperacionFila, f: (q: Q) => string = tex): string => nombre(op, f, EN_LATEX);
