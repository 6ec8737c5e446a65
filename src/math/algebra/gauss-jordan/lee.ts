/*
 * Turns typed text into an augmented matrix of exact fractions plus the names of its unknowns.
 * leeSistema normalises the text, cuts it into lines and sends them all one way: equations go
 * through a linear form for each side, rows are cut into cells and read number by number. Both
 * ways end in the same shape, so a caller need not know which was typed. Many messages carry the
 * number of the line, counted from 1 after blank lines are dropped.
 */
import { ErrorLectura } from '../../../core/lenguaje/lexico';
import { filasConComas } from '../../formulas/lectura-llana';
import { CERO, type MatrizQ, neg, UNO } from './fraccion';
import { escala, type Lineal, leeLado, NoLineal, sumadas } from './lineal';
import { type Evalua, leeNumero } from './numero';

export interface Sistema {
  /** Augmented: the coefficients of the unknowns, then the right-hand side. */
  M: MatrizQ;
  /**
   * One name per coefficient column, in column order, so a row of M is one entry longer than this
   * list.
   */
  variables: string[];
}

const PRIMERAS = ['x', 'y', 'z', 'w', 'u', 'v', 't', 's'];
const EJEMPLOS = 'una ecuación por renglón (2x + y = 5) o una fila de la matriz aumentada (2, 1 | 5)';

/** x, y, z, w; five unknowns or more are numbered. */
export const nombresPorDefecto = (n: number): string[] =>
  n <= 4 ? PRIMERAS.slice(0, n) : Array.from({ length: n }, (_, i) => `x${i + 1}`);

function ordena(nombres: Iterable<string>): string[] {
  // A name not in PRIMERAS gives −1 + 1 = 0, which is falsy, so it ranks 8, after s (7). Equal
  // ranks fall to localeCompare, whose numeric option puts x2 before x10.
  const lugar = (x: string): number => (PRIMERAS.indexOf(x) + 1 || PRIMERAS.length + 1) - 1;
  return [...nombres].sort((a, b) => lugar(a) - lugar(b) || a.localeCompare(b, 'es', { numeric: true }));
}

// --- rows of the matrix ------------------------------------------------------------------------------------------

/** Cuts at a separator that stands outside parentheses. */
function parte(texto: string, separa: RegExp): string[] {
  // separa has to be sticky: lastIndex pins the match to position i. With a merely global
  // expression, exec would find a separator further on and cut too early.
  const celdas: string[] = [''];
  let hondo = 0;
  for (let i = 0; i < texto.length; ) {
    separa.lastIndex = i;
    const corte = hondo === 0 ? separa.exec(texto) : null;
    if (corte) celdas.push('');
    else celdas[celdas.length - 1] += texto[i]!;
    if (texto[i] === '(') hondo++;
    else if (texto[i] === ')') hondo--;
    // Skips the whole separator. Both patterns passed by celdas match at least one character,
    // without which this loop would not advance.
    i += corte?.[0].length ?? 1;
  }
  return celdas.filter(Boolean);
}

/** "2, 1,5 -1": with blanks, a comma inside a number is the decimal one; without them every comma separates. */
function celdas(lado: string): string[] {
  // Glues a lone sign to its number, so "2 - 1" becomes "2 -1" and is cut into 2 and -1 instead of
  // leaving "-" as a cell.
  const limpio = lado.trim().replace(/(^|[\s,(])([+−-])\s+/g, '$1$2');
  return parte(limpio, /\s/.test(limpio) ? /\s+,?\s*|,(?:\s+|$)/y : /,/y);
}

function leeFila(linea: string, i: number, evalua?: Evalua) {
  const lados = linea.split('|');
  // With exactly one bar the right side stays whole, so "2 1 | 1 1/2" ends in 3/2 and not in two
  // cells.
  const conRaya = lados.length === 2;
  const textos = conRaya ? [...celdas(lados[0]!), lados[1]!.trim()] : celdas(linea);
  if (textos.length < 2) {
    throw new Error(`Renglón ${i + 1}: una fila necesita al menos un coeficiente y el término independiente.`);
  }
  return textos.map((t) => leeNumero(t, evalua));
}

function deFilas(lineas: string[], evalua?: Evalua): Sistema {
  const M = lineas.map((linea, i) => leeFila(linea, i, evalua));
  // The first row sets the width for the rest. M[0] exists because leeSistema refuses an empty
  // list of lines.
  const c = M[0]!.length;
  const otra = M.findIndex((f) => f.length !== c);
  if (otra >= 0) {
    throw new Error(
      `El renglón ${otra + 1} tiene ${M[otra]!.length} números y el primero ${c}: todas las filas deben tener los mismos.`,
    );
  }
  return { M, variables: nombresPorDefecto(c - 1) };
}

// --- equations ---------------------------------------------------------------------------------------------------

/** Nobody writes a longer side by hand; one pasted by mistake would hold the page. */
const LARGO_MAX = 2000;

function lado(texto: string, i: number, evalua?: Evalua): Lineal {
  if (texto.length > LARGO_MAX) throw new Error(`Renglón ${i + 1}: la ecuación es demasiado larga.`);
  try {
    return leeLado(texto, evalua);
  } catch (error) {
    const donde = `Renglón ${i + 1}`;
    if (error instanceof ErrorLectura) throw new Error(`${donde}: no entiendo «${texto.trim()}».`);
    // Other errors, such as a number that the sheet refuses, already quote their text and pass on
    // unchanged.
    if (!(error instanceof NoLineal)) throw error;
    throw new Error(`${donde}: «${texto.trim()}» no es lineal: cada incógnita va sola, multiplicada por un número.`);
  }
}

/** The equation with everything on its left side. */
function ecuacion(linea: string, i: number, evalua?: Evalua): Lineal {
  const [izquierda, derecha, ...resto] = linea.split('=');
  if (derecha === undefined || resto.length > 0) {
    throw new Error(`Renglón ${i + 1}: «${linea}» debe tener un solo «=».`);
  }
  return sumadas(lado(izquierda!, i, evalua), escala(lado(derecha, i, evalua), neg(UNO)));
}

function deEcuaciones(lineas: string[], evalua?: Evalua): Sistema {
  // Each result means "form = 0": 2x + y = 5 is held as x: 2, y: 1 and cte −5.
  const leidas = lineas.map((linea, i) => ecuacion(linea, i, evalua));
  // A name whose terms cancel keeps its entry with coefficient 0, so it still gets a column.
  const variables = ordena(new Set(leidas.flatMap((l) => [...l.coef.keys()])));
  if (variables.length === 0) {
    throw new Error('No encontré incógnitas: escribe las ecuaciones con letras (2x + y = 5).');
  }
  // The constant goes back to the right side, hence the change of sign: cte −5 is written as 5. An
  // unknown absent from an equation gets 0.
  return { M: leidas.map(({ cte, coef }) => [...variables.map((x) => coef.get(x) ?? CERO), neg(cte)]), variables };
}

/** «1,5; 2 | 3» on each line: decimal commas, and semicolons between the numbers. */
function enFilas(texto: string): string {
  // Semicolons count as separators of numbers only if every non-blank line has one and there is no
  // "=".
  const conPuntoYComa = texto.split('\n').every((l) => !l.trim() || l.includes(';'));
  if (texto.includes('=') || !conPuntoYComa) return texto;
  const sinRaya = texto.replace(/\s*\|\s*/g, ';');
  const filas = filasConComas(sinRaya);
  // If filasConComas changes nothing, the original text is returned, so that its bars still mark
  // the right side.
  return filas === sinRaya ? texto : filas;
}

/** Reads a system as a student types it: equations, or rows of the augmented matrix. */
export function leeSistema(texto: string, evalua?: Evalua): Sistema {
  // enFilas must run before the split, which also cuts at semicolons: "1,5; 2 | 3" would otherwise
  // become two rows.
  const lineas = enFilas(texto)
    .replaceAll('−', '-')
    .split(/[\n\r;]/)
    .map((l) => l.trim())
    .filter(Boolean);
  if (lineas.length === 0) throw new Error(`Escribe el sistema: ${EJEMPLOS}.`);
  // One "=" anywhere makes every line an equation; a line without it is then refused by ecuacion.
  return lineas.some((l) => l.includes('=')) ? deEcuaciones(lineas, evalua) : deFilas(lineas, evalua);
}
