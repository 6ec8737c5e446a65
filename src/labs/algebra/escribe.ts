import { fraccionDe } from '../../core/unidades/numero';
import { Matrices } from '../../math/algebra/matrices';
import { type Termino, TexFmt } from '../../math/formulas/texfmt';
import { LabRegion } from '../../regions/lab';

type Filas = readonly (readonly number[])[];

const { cif, cifTex } = LabRegion;

/** Larger fractions say less than their decimals. */
const MAX_DENOMINADOR = 999;
const MAX_NUMERADOR = 99999;

/** The fraction behind a number that would not end in `n` digits: 1/3, but 0.5 stays as it is. */
function fraccion(x: number, n: number): { p: number; q: number } | null {
  if (!Number.isFinite(x) || Math.abs(Number(x.toPrecision(n)) - x) <= 1e-13 * Math.abs(x)) return null;
  const f = fraccionDe(x, 1e-12, MAX_DENOMINADOR);
  return f && f.q > 1 && Math.abs(f.p) <= MAX_NUMERADOR ? f : null;
}

/** A number as it is written in class: 1/3 and not 0,333333. */
export function exacto(x: number, n = 6): string {
  const f = fraccion(x, n);
  return f ? `${f.p < 0 ? TexFmt.MENOS : ''}\\frac{${cifTex(Math.abs(f.p))}}{${cifTex(f.q)}}` : cifTex(x, n);
}

/** The same with its decimals beside it, for results. */
export const conDecimal = (x: number, n = 6): string =>
  fraccion(x, n) ? `${exacto(x, n)} \\approx ${cifTex(x, n)}` : cifTex(x, n);

/** In plain text: «1/3». */
export function llano(x: number, n = 5): string {
  const f = fraccion(x, n);
  return f ? `${f.p < 0 ? '−' : ''}${Math.abs(f.p)}/${f.q}` : cif(x, n);
}

export const par = (x: number, n = 6): string => (x < 0 ? `(${exacto(x, n)})` : exacto(x, n));

/** A sum of numbers, each with what it multiplies. No value is too small for it, only 0 is left out. */
export const suma = (terminos: readonly (readonly [x: number, tex: string])[], n = 5): string =>
  TexFmt.terminos(
    terminos.flatMap(([x, tex]): Termino[] => {
      if (x === 0) return [];
      return [tex && Math.abs(x) === 1 ? [x, tex] : [exacto(x, n), tex]];
    }),
  );

export const dims = (A: Filas): string => `${A.length}×${A[0]!.length}`;

/** What a card can hold of a matrix: the first rows and columns, and the last one. */
const CABEN = 10;
/** Numbers that stand for «…» in their place. */
const [PUNTOS, ABAJO, DIAGONAL] = [Number.NaN, Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];

const vistos = (n: number): number[] =>
  n <= CABEN ? Array.from({ length: n }, (_, i) => i) : [...Array.from({ length: CABEN - 3 }, (_, i) => i), -1, n - 1];

function abreviada(A: Filas): number[][] {
  const columnas = vistos(A[0]!.length);
  return vistos(A.length).map((i) =>
    columnas.map((j) => (i < 0 ? (j < 0 ? DIAGONAL : ABAJO) : j < 0 ? PUNTOS : A[i]![j]!)),
  );
}

function celda(x: number): string {
  if (Number.isNaN(x)) return '\\cdots';
  if (Number.isFinite(x)) return exacto(x);
  return x > 0 ? '\\vdots' : '\\ddots';
}

/** A matrix in brackets; with `raya`, a rule before its last column. */
export function mtex(A: Filas, raya = false): string {
  const B = abreviada(A);
  return Matrices.aLatex(B, raya ? B[0]!.length - 1 : 0, celda);
}

export const dtex = (A: Filas): string => mtex(A).replaceAll('{bmatrix}', '{vmatrix}');
export const vtex = (v: readonly number[]): string => mtex(v.map((x) => [x]));

export interface Determinante {
  v: number;
  tex: string;
  txt: string;
}

/** The determinant as it can be believed: 0 when the rows depend on each other, whatever rounding leaves. */
export function detDe(A: Filas): Determinante {
  const v = Matrices.determinante(A);
  if (Matrices.rango(A) === A.length) return { v, tex: exacto(v), txt: cif(v) };
  return v === 0 ? { v, tex: '0', txt: '0' } : { v: 0, tex: '\\approx 0', txt: '≈ 0' };
}

type Operacion = ReturnType<typeof Matrices.rref>['pasos'][number];

/** What operation number k of an elimination does, before the matrix that it gives. */
export function opTex(k: number, { op, f, g = 0, k: factor = 0 }: Operacion): string {
  const fila = (i: number): string => `F_{${i + 1}}`;
  const que = (): string => {
    if (op === 'swap') return `${fila(f)} \\leftrightarrow ${fila(g)}`;
    if (op === 'div') return `${fila(f)} \\div ${par(factor, 5)}`;
    const a = Math.abs(factor);
    return `${fila(f)} ${factor < 0 ? '+' : '-'} ${Math.abs(a - 1) < 1e-12 ? '' : `${exacto(a, 5)} \\cdot `}${fila(g)}`;
  };
  return `\\text{${k}.}\\ ${que()}\\quad \\Rightarrow \\quad `;
}
