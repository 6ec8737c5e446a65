import { nombreTex as comoNombre } from '../../core/evaluador/muestra/arbol';
import { GaussJordan, type MatrizQ, type Reduccion, type SolucionLibre } from '../../math/algebra/gauss-jordan';

type Q = MatrizQ[number][number];

/** How fractions are written: on the board, and in formulas. */
export interface Formato {
  txt(q: Q): string;
  tex(q: Q): string;
}

/** What is marked in a matrix: its pivot, and the rows that an operation touches. */
export interface Marca {
  pivote?: readonly [fila: number, columna: number] | null;
  fila?: number;
  fila2?: number;
}

const { esCero, esUno, sub } = GaussJordan;

const CON_NUMERO = /^(\p{L}+)(\d+)$/u;
/** The name of an unknown, x1 with its number lowered: in formulas, and on the board. */
export const nombreTex = (n: string): string => comoNombre(n.replace(CON_NUMERO, '$1_$2'));
export const nombreLlano = (n: string): string => n.replace(CON_NUMERO, (_, x, k) => x + sub(Number(k)));

const absoluto = (q: Q): Q => (q.n < 0n ? GaussJordan.neg(q) : q);

/** A matrix in brackets, with a bar before column `na`. */
export function matrizTex(M: MatrizQ, na: number, f: Formato, { pivote, fila, fila2 }: Marca = {}): string {
  const celda = (q: Q, i: number, j: number): string => {
    if (pivote?.[0] === i && pivote[1] === j) return `\\textcolor{#B8322A}{\\boldsymbol{${f.tex(q)}}}`;
    return i === fila || i === fila2 ? `\\textcolor{#1F4FB5}{${f.tex(q)}}` : f.tex(q);
  };
  const columnas = (M[0] ?? []).map((_, j) => (j === na ? '|c' : 'c')).join('');
  const filas = M.map((f, i) => f.map((q, j) => celda(q, i, j)).join(' & ')).join(' \\\\ ');
  return `\\left[\\begin{array}{${columnas}}${filas}\\end{array}\\right]`;
}

const PARAMETROS = ['t', 's', 'r', 'q', 'p', 'm', 'n', 'k', 'h', 'g', 'd', 'c'];

function conParametros({ libres, pivotes }: SolucionLibre, variables: readonly string[], f: Formato): string {
  // an unknown called t is no parameter
  const nombres = PARAMETROS.filter((p) => !variables.includes(p)).slice(0, libres.length);
  const de = (col: number): string => `${nombreTex(variables[col]!)} = `;
  const termino = (k: Q, i: number): string => {
    if (esCero(k)) return '';
    return `${k.n < 0n ? ' - ' : ' + '}${esUno(absoluto(k)) ? '' : f.tex(absoluto(k))}${nombres[i]}`;
  };
  const lineas = [
    ...libres.map((col, i) => de(col) + nombres[i]),
    ...pivotes.map(({ col, cte, coef }) => {
      const conLetras = coef.map(termino).join('');
      if (!esCero(cte) || !conLetras) return de(col) + f.tex(cte) + conLetras;
      return de(col) + conLetras.replace(/^ \+ /, '').replace(/^ - /, '-');
    }),
  ];
  return `${lineas.join(',\\quad ')}\\qquad (${nombres.join(', ')} \\in \\mathbb{R})`;
}

/** The solutions of a system, the free unknowns first. */
export function solucionTex({ clase, solucion }: Reduccion, variables: readonly string[], f: Formato): string {
  if (clase === 'incompatible') return '\\text{no tiene solución}';
  if (!solucion) return '';
  if (!Array.isArray(solucion)) return conParametros(solucion, variables, f);
  return solucion.map((q, i) => `${nombreTex(variables[i]!)} = ${f.tex(q)}`).join(',\\quad ');
}
