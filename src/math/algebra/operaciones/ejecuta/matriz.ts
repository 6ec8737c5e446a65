import type { ContextoOperacion } from '../../../../core/ajenos';
import { isMatrix, isQuantity } from '../../../../core/evaluador/valores';
import { numero, partirLista } from '../../../formulas/lectura-llana';
import { tex } from './escribe';
import { llano, renglonesDe } from './lee';

/** Far more than a class writes; the work grows with the cube. */
const LADO_MAX = 40;

/** A matrix that the sheet defines, by its name. */
function deLaHoja(nombre: string, { scope }: ContextoOperacion): number[][] | null {
  if (!scope || !/^[\p{L}][\p{L}\d_]*$/u.test(nombre)) return null;
  const v = scope.get(nombre);
  if (!v || !isMatrix(v)) return null;
  return v.data.map((f) => f.map((x) => (isQuantity(x) ? x.si : Number.NaN)));
}

/** Rows by ";" or lines, numbers by commas or blanks; or the name of a matrix of the sheet. */
export function leeMatriz(escrita: string | undefined, ctx: ContextoOperacion): number[][] {
  const texto = llano(escrita);
  const filas = renglonesDe(texto.replace(/^\[+|\]+$/g, ''));
  if (filas.length === 0) {
    throw new Error('Escribe la matriz: filas separadas por «;» y columnas por comas o espacios.');
  }
  const A =
    deLaHoja(texto, ctx) ??
    filas.map((fila, i) =>
      partirLista(fila).map((celda, j) => {
        try {
          return numero(celda, { ambito: ctx.scope });
        } catch {
          throw new Error(`El elemento (${i + 1},${j + 1}) no es un número: «${celda}».`);
        }
      }),
    );
  const n = A[0]!.length;
  for (const [i, fila] of A.entries()) {
    if (fila.length !== n) {
      const cuantos = fila.length === 1 ? '1 número' : `${fila.length} números`;
      throw new Error(`La fila ${i + 1} tiene ${cuantos} y la primera tiene ${n}.`);
    }
    const j = fila.findIndex((x) => !Number.isFinite(x));
    if (j >= 0) throw new Error(`El elemento (${i + 1},${j + 1}) no es un número.`);
  }
  if (A.length > LADO_MAX || n > LADO_MAX) throw new Error(`Hasta ${LADO_MAX} filas y ${LADO_MAX} columnas.`);
  return A;
}

/** In brackets, with a bar before a column when one is given. */
export function matrizTex(A: readonly (readonly number[])[], cifras = 6, raya = 0): string {
  const n = A[0]!.length;
  const columnas = raya > 0 && raya < n ? `${'c'.repeat(raya)}|${'c'.repeat(n - raya)}` : 'c'.repeat(n);
  const filas = A.map((f) => f.map((x) => tex(x, cifras)).join(' & ')).join(' \\\\ ');
  return `\\left[\\begin{array}{${columnas}} ${filas} \\end{array}\\right]`;
}

export const columnaTex = (v: readonly number[], cifras = 6): string =>
  matrizTex(
    v.map((x) => [x]),
    cifras,
  );
