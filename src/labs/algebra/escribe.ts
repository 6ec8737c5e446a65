import { Matrices } from '../../math/algebra/matrices';
import { LabRegion } from '../../regions/lab';
import { exacto, par } from '../comun';

type Filas = readonly (readonly number[])[];

const { cif } = LabRegion;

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
