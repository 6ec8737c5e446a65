import { EvalError } from '../../../core/comun/errores';
import { condicionNumerica } from '../../../core/numerico/condicion';
import type { RaizExacta } from '../../../core/numerico/enteros';
import { limpiaCon, RUIDO } from '../../../core/numerico/ruido';
import { diagonal, multiplica, transpuesta, traza } from './basicas';
import { determinante } from './determinante';
import { rango, rref } from './escalonada';
import { inversa } from './inversa';
import { jacobi } from './jacobi';
import { valoresDistintos } from './propios';
import { esSimetrica, exigeCuadrada, type Filas, llano, type MatrizNumerica, mayor } from './revisa';
import { direccion, libresDe } from './sistemas';

const maximo = (v: readonly number[]): number => v.reduce((m, x) => Math.max(m, Math.abs(x)), 0);

/** The vector on another scale that reads better: small whole numbers where there are, else its largest part 1. */
export function vectorBonito(v: readonly number[]): number[] {
  const p = v.reduce((m, x) => (Math.abs(x) > Math.abs(m) * (1 + 1e-12) ? x : m), 0);
  if (p === 0) return [...v];
  const u = v.map((x) => x / p);
  for (let k = 1; k <= 24; k++) {
    const w = u.map((x) => k * x);
    if (w.every((x) => Math.abs(x - Math.round(x)) <= 1e-8 * Math.max(1, Math.abs(x)))) {
      return w.map((x) => Math.round(x) + 0);
    }
  }
  return u.map((x) => limpiaCon(x, RUIDO));
}

/** ‖A·v − λ·v‖∞ / ‖v‖∞ */
export function residuoPropio(A: Filas, lambda: number, v: readonly number[]): number {
  const r = maximo(A.map((f, i) => f.reduce((s, a, j) => s + a * v[j]!, -lambda * v[i]!)));
  return r / (maximo(v) || 1);
}

/** The null space of A − λI; λ may carry a little error, so the zero test is relaxed until there is a vector. */
export function espacioPropio(A: Filas, lambda: number): number[][] {
  const n = A.length;
  const B = A.map((f, i) => f.map((x, j) => (i === j ? x - lambda : x)));
  const tallas = A.map((f, i) => f.map((x, j) => (i === j ? Math.max(Math.abs(x), Math.abs(lambda)) : x)));
  for (const parte of [RUIDO, 1e-12, 1e-10, 1e-8, 1e-6]) {
    const { R, pivotes } = rref(B, { pasos: false, tallas, parte });
    if (pivotes.length < n) return libresDe(pivotes, n).map((l) => direccion(R, pivotes, n, l));
  }
  return [];
}

export interface ValorPropio {
  re: number;
  im: number;
  real: boolean;
  valor: number | null;
  multiplicidad: number;
  vectores: number[][];
  aviso: string;
}

export interface Eigen {
  n: number;
  simetrica: boolean;
  valores: ValorPropio[];
  vectoresIndependientes: number;
  diagonalizable: boolean;
  comprobacion: {
    sumaOK: boolean;
    productoOK: boolean;
    traza: number;
    determinante: number;
    residuoMaximo: number;
  };
  aviso: string;
}

const avisoComplejo = ({ re, im }: RaizExacta): string =>
  `Es un valor propio complejo (${llano(re)} ${im < 0 ? '−' : '+'} ${llano(Math.abs(im))}i): su vector propio también lo es y aquí solo se trabaja con números reales.`;

/** Sum and product of the eigenvalues against trace and determinant, each on its own scale. */
function comprueba(
  A: Filas,
  valores: readonly RaizExacta[],
): Omit<Eigen['comprobacion'], 'residuoMaximo'> & { avisos: string[] } {
  const talla = maximo(valores.map((z) => Math.hypot(z.re, z.im)));
  const t = traza(A);
  const suma = valores.reduce((s, z) => s + z.re * z.mult, 0);
  const det = determinante(A);
  const producto = valores.reduce((p, z) => p * (z.im ? Math.hypot(z.re, z.im) : z.re) ** z.mult, 1);
  const sumaOK = Math.abs(suma - t) <= 1e-7 * Math.max(Math.abs(t), A.length * talla);
  const productoOK =
    Math.abs(producto - det) <= 1e-6 * Math.max(Math.abs(det), Math.abs(producto), 1e-9 * talla ** A.length);
  const avisos = [
    sumaOK ? '' : `la suma de los valores propios (${llano(limpiaCon(suma, 0))}) no cuadra con la traza (${llano(t)})`,
    productoOK
      ? ''
      : `el producto de los valores propios (${llano(limpiaCon(producto, 0))}) no cuadra con el determinante (${llano(det)})`,
  ].filter(Boolean);
  return { sumaOK, productoOK, traza: t, determinante: det, avisos };
}

function porQueNo(valores: readonly ValorPropio[], k: number, n: number): string {
  if (valores.some((v) => !v.real)) return 'No es diagonalizable con números reales: hay valores propios complejos.';
  const [es, s] = k === 1 ? ['', ''] : ['es', 's'];
  return `No es diagonalizable: solo hay ${k} vector${es} propio${s} independiente${s} y harían falta ${n}.`;
}

/** Eigenvalues with their eigenvectors, each checked against the matrix before it is given. */
export function eigen(A: Filas): Eigen {
  exigeCuadrada(A, 'Los valores y vectores propios');
  const n = A.length;
  const simetrica = esSimetrica(A);
  const distintos = valoresDistintos(A);
  const e = mayor(A);
  let residuoMaximo = 0;
  const acepta = (lambda: number) => (v: number[]) => {
    const r = residuoPropio(A, lambda, v);
    residuoMaximo = Math.max(residuoMaximo, r);
    return maximo(v) > 0 && r <= 1e-6 * e;
  };
  const J = simetrica ? jacobi(A) : null;
  // Values and columns in the same order belong together, however close two values are.
  const orden = J ? J.valores.map((_, i) => i).sort((a, b) => J.valores[b]! - J.valores[a]!) : [];
  const valores = distintos.map((z): ValorPropio => {
    const real = z.im === 0;
    const base = { re: z.re, im: z.im, real, valor: real ? z.re : null, multiplicidad: z.mult };
    if (!real) return { ...base, vectores: [], aviso: avisoComplejo(z) };
    const candidatos = J ? orden.splice(0, z.mult).map((k) => J.V.map((f) => f[k]!)) : espacioPropio(A, z.re);
    const vectores = candidatos.map(vectorBonito).filter(acepta(z.re));
    const aviso = vectores.length
      ? ''
      : `No se pudo obtener un vector propio fiable para λ = ${llano(z.re)}; comprueba la matriz o usa el motor simbólico.`;
    return { ...base, vectores, aviso };
  });
  const todos = valores.flatMap((v) => v.vectores);
  const vectoresIndependientes = todos.length ? rango(todos) : 0;
  const diagonalizable = vectoresIndependientes === n && todos.length === n;
  const { avisos, ...comprobacion } = comprueba(A, distintos);
  const aviso = avisos.join('; ') || (diagonalizable ? '' : porQueNo(valores, vectoresIndependientes, n));
  return {
    n,
    simetrica,
    valores,
    vectoresIndependientes,
    diagonalizable,
    comprobacion: { ...comprobacion, residuoMaximo: limpiaCon(residuoMaximo, 1e-14 * e) },
    aviso,
  };
}

export interface Diagonalizacion {
  P: MatrizNumerica;
  D: MatrizNumerica;
  Pinv: MatrizNumerica;
  valores: number[];
  /** How far P·D·P⁻¹ is from A. */
  desvio: number;
}

/** A = P·D·P⁻¹, rebuilt and compared before it is given. */
export function diagonaliza(A: Filas): Diagonalizacion {
  const E = eigen(A);
  if (!E.diagonalizable) throw new EvalError(`Esta matriz no se puede diagonalizar. ${E.aviso}`);
  const P = transpuesta(E.valores.flatMap((v) => v.vectores));
  const valores = E.valores.flatMap((v) => v.vectores.map(() => v.re));
  if (determinante(P) === 0) {
    throw new EvalError(
      'Los vectores propios que salen no son independientes, así que P no tiene inversa y la diagonalización no se sostiene. Con matrices grandes y valores propios muy juntos pasa: usa el motor simbólico.',
    );
  }
  const D = diagonal(valores);
  // The check is made with all the digits of the inverse, not with those that are shown.
  const X = condicionNumerica(P).X as MatrizNumerica;
  const rehecha = multiplica(multiplica(P, D), X);
  const desvio = maximo(rehecha.flatMap((f, i) => f.map((x, j) => x - A[i]![j]!)));
  if (desvio > 1e-6 * mayor(A)) {
    throw new EvalError(
      `La diagonalización no supera su propia comprobación: P·D·P⁻¹ se aparta de A en ${llano(limpiaCon(desvio, 0))}. No se enseñan números que no cumplen lo que prometen.`,
    );
  }
  return { P, D, Pinv: inversa(P, true), valores, desvio: limpiaCon(desvio, 1e-14 * mayor(A)) };
}
