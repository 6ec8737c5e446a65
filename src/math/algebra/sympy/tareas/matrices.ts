/*
 * Turns matrices into rows of engine text, whether they are written in the formula or only named
 * there. filasPy takes either kind and sends names to matrizDeLaHoja, which tries the form in
 * letters first and then the value in scope, preferring the cells as the definition wrote them.
 * The rows then go to matrizPy for a matrix literal or to sistemaDeMatrices for a system of
 * equations.
 */
import { isMatrix, isQuantity, type Matrix } from '../../../../core/evaluador/valores';
import type { Nodo, NodoMatrix } from '../../../../core/lenguaje/tipos';
import { motivoDe } from '../../../../kits/comun';
import { type Lugar, preparaExpresion } from '../texto/prepara';
import { celdaPy } from '../texto/valores';
import { pela } from './derivadas';
import { enLetras } from './en-letras';

/** One text for each cell, by rows. */
export type Filas = string[][];

const escritas = (n: NodoMatrix, region: Lugar, bound: Iterable<string> = []): Filas =>
  n.rows.map((fila) => fila.map((c) => preparaExpresion(c, region, { bound }).python));

/** The matrix as its definition writes it, so that 1/3 stays a third; null when it is not written out there. */
function comoSeDefinio(nombre: string, valor: Matrix, region: Lugar): Filas | null {
  // The same name can be defined more than once, so the definition must also hold this very value
  // object; otherwise the cells of another definition could be taken.
  const doc = region?.doc;
  const definicion = doc?.graph.definitions?.().find((d) => d.name === nombre && d.value === valor);
  const st = definicion && doc?.graph.nodes?.get(definicion.id)?.statement;
  const expr = st?.type === 'define' && st.name === nombre && !st.params && st.expr ? pela(st.expr) : null;
  if (expr?.type !== 'matrix') return null;
  // The written cells only stand in for the value if every row has as many cells as the value has;
  // otherwise the caller falls back to the numeric cells.
  const iguales = expr.rows.length === valor.rows && expr.rows.every((f, i) => f.length === valor.data[i]?.length);
  try {
    // The cells are read at the id of the definition and not where the matrix is used, so their
    // names are looked up from the place where they were written.
    return iguales ? escritas(expr, { doc, id: definicion!.id }) : null;
  } catch {
    return null;
  }
}

/** The rows of a matrix that the sheet defines above, or why it cannot be used; null when the name means nothing there. */
export function matrizDeLaHoja(
  nombre: string,
  region: Lugar,
  bound: readonly string[] = [],
): { filas: Filas } | { error: string } | null {
  // A bound name belongs to the formula itself, so the sheet is not asked about it even if it has
  // a matrix of that name.
  if (bound.includes(nombre) || !region?.doc || !region.id) return null;
  const conLetras = enLetras(nombre, region);
  if (conLetras?.type === 'matrix') return { filas: escritas(conLetras, region) };
  let valor: ReturnType<ReturnType<typeof region.doc.graph.scopeFor>['get']>;
  try {
    valor = region.doc.graph.scopeFor(region.id).get(nombre);
  } catch (error) {
    return { error: motivoDe(error) };
  }
  if (valor === undefined) {
    return {
      error: `«${nombre}» no está definida más arriba en la hoja: defínela (${nombre} := [1, 2; 3, 4]) o escribe la matriz entre corchetes.`,
    };
  }
  if (!isMatrix(valor)) {
    return { error: `«${nombre}» no es una matriz en la hoja: hace falta una, como ${nombre} := [1, 2; 3, 4].` };
  }
  if (valor.data.flat().some((c) => isQuantity(c) && !c.isDimensionless())) {
    return {
      error: `«${nombre}» tiene unidades, y estos pasos se hacen con números puros: escribe la matriz sin unidades (o sus números entre corchetes).`,
    };
  }
  try {
    return { filas: comoSeDefinio(nombre, valor, region) ?? valor.data.map((fila) => fila.map(celdaPy)) };
  } catch {
    return { error: `«${nombre}» tiene celdas que no son números: escribe la matriz entre corchetes.` };
  }
}

/** The rows of a written matrix or of the sheet's matrix of that name. */
export function filasPy(nodo: Nodo, region: Lugar, bound: readonly string[] = []): Filas | null {
  const n = pela(nodo);
  if (n.type === 'id') {
    const hallada = matrizDeLaHoja(n.name, region, bound);
    // The reason why a name cannot be used is dropped here; a caller that wants to show it has to
    // call matrizDeLaHoja itself.
    return hallada && 'filas' in hallada ? hallada.filas : null;
  }
  if (n.type !== 'matrix') return null;
  try {
    return escritas(n, region, bound);
  } catch {
    return null;
  }
}

export const matrizPy = (filas: Filas): string => `Matrix([${filas.map((f) => `[${f.join(', ')}]`).join(', ')}])`;

const LETRAS = ['x', 'y', 'z', 'w'];

/**
 * Names one unknown for each column of A. Up to four columns take x, y, z, w in that order, unless
 * one of those needed already occurs in a cell: two columns with an x in b give x1 and x2.
 */
function incognitasLibres(A: Filas, b: Filas): string[] {
  const n = A[0]?.length ?? 0;
  const usadas = new Set([...A, ...b].flat().flatMap((t) => t.match(/[\p{L}_][\p{L}\p{N}_]*/gu) ?? []));
  const propias = LETRAS.slice(0, n);
  const libres = n <= LETRAS.length && !propias.some((l) => usadas.has(l));
  return libres ? propias : Array.from({ length: n }, (_, k) => `x${k + 1}`);
}

/** A·x = b as one equation a line, with its unknowns. */
export function sistemaDeMatrices(
  A: Filas,
  b: Filas,
  incognitas = incognitasLibres(A, b),
): { ecuaciones: string; variables: string } {
  // The parentheses keep a cell such as a + 1 whole as a factor. Rows [1, 2] and [3, 4] with b =
  // 5, 6 give «(1)*x + (2)*y = 5» and «(3)*x + (4)*y = 6». Only the first cell of each row of b
  // counts, and a missing row reads as 0.
  const ecuaciones = A.map(
    (fila, i) => `${fila.map((c, k) => `(${c})*${incognitas[k]}`).join(' + ')} = ${b[i]?.[0] ?? '0'}`,
  );
  return { ecuaciones: ecuaciones.join('\n'), variables: incognitas.join(' ') };
}
