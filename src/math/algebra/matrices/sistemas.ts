import { EvalError } from '../../../core/comun/errores';
import { casiSingular, condicionNumerica, juzgaCondicion } from '../../../core/numerico/condicion';
import { elimina } from '../../../core/numerico/eliminacion';
import { esEntera } from '../../../core/numerico/enteras';
import { limpiaCon, RUIDO } from '../../../core/numerico/ruido';
import { type Escalonada, rref } from './escalonada';
import { type Filas, type MatrizNumerica, revisa } from './revisa';

interface Reducido {
  /** The reduced form of [A | b], cleaned. */
  R: MatrizNumerica;
  rango: number;
}
export type Solucion = Reducido &
  (
    | { tipo: 'unica'; x: number[]; aviso?: string }
    | { tipo: 'infinitas'; particular: number[]; libres: number[]; base: number[][] }
    | { tipo: 'ninguna' }
  );

export type Clasificado = Solucion & {
  incognitas: number;
  rangoA: number;
  rangoAb: number;
  gradosLibertad: number;
  nombre: string;
  texto: string;
};

/** The right-hand side as a list or as a column. */
export type Terminos = readonly (number | readonly number[])[];

const lista = (b: Terminos): number[] => b.map((x) => (typeof x === 'number' ? x : x[0]!));

/** [A | b] */
export function ampliada(A: Filas, b: Terminos, quien = 'La matriz ampliada'): MatrizNumerica {
  revisa(A, quien);
  if (!Array.isArray(b) || b.length !== A.length) {
    throw new EvalError(`El vector de términos independientes debe tener ${A.length} valores, uno por ecuación.`);
  }
  const columna = lista(b);
  return A.map((f, i) => [...f, columna[i]!]);
}

/** An augmented matrix cut into its coefficients and its last columns. */
export function parteAmpliada(M: Filas, columnas = 1): { A: MatrizNumerica; b: MatrizNumerica } {
  const c = revisa(M, 'La matriz ampliada')[0]!.length;
  if (c < 2) {
    throw new EvalError(
      `Con ${c} columnas no queda nada a la izquierda de la raya: la matriz ampliada necesita al menos una columna de coeficientes y una de términos independientes.`,
    );
  }
  const corte = c - Math.min(Math.max(Math.trunc(columnas) || 1, 1), c - 1);
  return { A: M.map((f) => f.slice(0, corte)), b: M.map((f) => f.slice(corte)) };
}

export const libresDe = (pivotes: readonly number[], n: number): number[] =>
  Array.from({ length: n }, (_, j) => j).filter((j) => !pivotes.includes(j));

/** The homogeneous solution with 1 at the free unknown l. */
export function direccion(R: Filas, pivotes: readonly number[], n: number, l: number): number[] {
  const v = new Array<number>(n).fill(0);
  v[l] = 1;
  for (const [r, c] of pivotes.entries()) v[c] = 0 - R[r]![l]!;
  return v;
}

/** x of a square system, with the zeros that rounding hid. */
function solucionCuadrada(A: Filas, b: readonly number[], X: Filas): number[] {
  const x = elimina(A, b).x ?? X.map((f) => f.reduce((s, y, j) => s + y * b[j]!, 0));
  const talla = A.map((f, i) => f.reduce((s, a, j) => s + Math.abs(a * x[j]!), Math.abs(b[i]!)));
  return x.map((v, i) => {
    const fila = X[i]!;
    // Where the inverse has its zeros the solution may have only what elimination left there.
    if (fila.every((y, j) => y * b[j]! === 0)) return 0;
    return limpiaCon(v, RUIDO * fila.reduce((s, y, j) => s + Math.abs(y) * talla[j]!, 0));
  });
}

/** Where the condition number has the word: the judged solution, or null when the matrix is singular. */
function cuadrado(A: Filas, b: readonly number[]): { x: number[]; aviso?: string } | null {
  const { k, X, singular } = condicionNumerica(A);
  if (singular || !X) return null;
  const veredicto = juzgaCondicion(k);
  if (veredicto?.nivel === 'error') throw casiSingular(veredicto);
  return { x: solucionCuadrada(A, b, X as MatrizNumerica), ...(veredicto && { aviso: veredicto.texto }) };
}

/** Solves A·x = b whatever its shape; a nearly singular square system is an error in words, never invented digits. */
export function resolver(A: Filas, b: Terminos): Solucion {
  const M = ampliada(A, b, 'Resolver el sistema');
  const n = A[0]!.length;
  const { R, pivotes, rango: r } = rref(M, { pasos: false, maxCol: n });
  const reducido = { R, rango: r };
  const exacta = esEntera(M);
  const unica = A.length === n && !exacta ? cuadrado(A, lista(b)) : null;
  if (unica) return { tipo: 'unica', ...unica, ...reducido, rango: n };
  if (R.some((f) => f[n] !== 0 && f.every((x, j) => j === n || x === 0))) return { tipo: 'ninguna', ...reducido };
  const x = new Array<number>(n).fill(0);
  for (const [i, c] of pivotes.entries()) x[c] = R[i]![n]!;
  if (r === n) {
    if (A.length === n && !exacta) throw casiSingular(juzgaCondicion(Number.POSITIVE_INFINITY)!);
    return { tipo: 'unica', x, ...reducido };
  }
  const libres = libresDe(pivotes, n);
  return {
    tipo: 'infinitas',
    particular: x,
    libres,
    base: libres.map((l) => direccion(R, pivotes, n, l)),
    ...reducido,
  };
}

function enPalabras(rA: number, rAb: number, n: number): { nombre: string; texto: string } {
  if (rA < rAb) {
    return {
      nombre: 'sistema incompatible',
      texto: `Incompatible: rango(A) = ${rA} pero rango(A|b) = ${rAb}. Las ecuaciones se contradicen, así que NO hay ninguna solución.`,
    };
  }
  if (rA === n) {
    return {
      nombre: 'sistema compatible determinado',
      texto: `Compatible determinado: rango(A) = rango(A|b) = ${rA} = número de incógnitas. Hay UNA sola solución.`,
    };
  }
  const s = n - rA > 1 ? 's' : '';
  return {
    nombre: 'sistema compatible indeterminado',
    texto: `Compatible indeterminado: rango(A) = rango(A|b) = ${rA} < ${n} incógnitas. Hay INFINITAS soluciones, con ${n - rA} parámetro${s} libre${s}.`,
  };
}

/** The solution with the theorem of Rouché-Frobenius in words. */
export function clasifica(A: Filas, b: Terminos): Clasificado {
  const s = resolver(A, b);
  const n = A[0]!.length;
  const rangoA = s.rango;
  const rangoAb = s.tipo === 'ninguna' ? rangoA + 1 : rangoA;
  const gradosLibertad = Math.max(0, n - rangoA);
  return { ...s, incognitas: n, rangoA, rangoAb, gradosLibertad, ...enPalabras(rangoA, rangoAb, n) };
}

/** Whether A·v is 0 beside the products that make it up. */
function anula(A: Filas, v: readonly number[]): boolean {
  const productos = A.map((f) => f.map((a, j) => a * v[j]!));
  const s = Math.max(...productos.map((p) => Math.abs(p.reduce((t, x) => t + x, 0))));
  return s <= 1e-9 * Math.max(...productos.map((p) => p.reduce((t, x) => t + Math.abs(x), 0)));
}

/** A basis of the vectors that A sends to 0; empty when there is only the zero vector. */
export function nucleo(A: Filas, tol?: number): number[][] {
  const n = revisa(A, 'El núcleo')[0]!.length;
  const e: Escalonada = rref(A, { pasos: false, ...(tol && { tol }) });
  return libresDe(e.pivotes, n).map((l) => {
    const limpia = direccion(e.R, e.pivotes, n, l);
    const cruda = direccion(e.Rcrudo, e.pivotes, n, l);
    return !anula(A, limpia) && anula(A, cruda) ? cruda : limpia;
  });
}
