/*
 * Ties the names of the matrix functions to the routines that compute them. Small wrappers set how
 * many arguments a function takes and check that they are matrices, or a matrix with a row and a
 * column, before the routine runs. Determinant, inverse, rank and systems also receive the
 * evaluation context. A few entries skip the wrappers because they accept scalars or choose a
 * routine by what they are given.
 */
import { EvalError } from '../../comun/errores';
import { scalar } from '../../unidades/magnitud';
import { esEscalar, sumaCelda } from '../escalares';
import {
  adjunta,
  cofactor,
  cuadradaO,
  escalonada,
  matrizCofactores,
  matrizMenores,
  menorComplementario,
} from '../matriz/derivadas';
import { determinante, rango } from '../matriz/determinante';
import { celdas, esVectorM, identidad, mapM, matrizDe, traspuesta } from '../matriz/forma';
import { inversa } from '../matriz/inversa';
import { autovalores, resolverSistema } from '../matriz/sistemas';
import { anguloEntre, cross, direccionVector, dot, norma, proyeccion } from '../matriz/vectores';
import { type Celda, Cx, isComplex, isMatrix, type Matrix, tipo, type Valor, vec } from '../valores';
import { abs } from './redondeo';
import { entero, type Interna } from './tipos';

const matriz = (v: Valor | undefined, nombre: string): Matrix => {
  if (v && isMatrix(v)) return v;
  throw new EvalError(`${nombre} es de una matriz, no de ${v ? tipo(v) : 'nada'}.`);
};

/**
 * The whole call record is handed on, so that a routine can take the context out of it.
 */
const deMatriz = (f: (m: Matrix, llamada: Parameters<Interna[2]>[1]) => Valor): Interna => [
  1,
  1,
  ([v], llamada) => f(matriz(v, llamada.nombre), llamada),
];

const deDos = (f: (a: Matrix, b: Matrix) => Valor): Interna => [
  2,
  2,
  ([a, b], { nombre }) => f(matriz(a, nombre), matriz(b, nombre)),
];

function traza(m: Matrix): Valor {
  cuadradaO(m, 'La traza');
  // The arrow is needed: reduce also passes the index, and sumaCelda would take it as its third
  // argument, the sign.
  return m.data.map((fila, i) => fila[i]!).reduce((a, b) => sumaCelda(a, b));
}

const conjugada = (z: Celda): Celda => (isComplex(z) ? new Cx(z.re, -z.im, z.dim, z.unit) : z);

/** A diagonal matrix out of a vector, or the diagonal of a matrix. */
function diag(m: Matrix): Matrix {
  // The slice stops at the last column: a matrix of 3×2 has a diagonal of two cells, and its third
  // row has none to give.
  if (!esVectorM(m)) return vec(m.data.slice(0, m.cols).map((fila, i) => fila[i]!));
  const lista = celdas(m);
  return matrizDe(lista.length, lista.length, (i, j) => (i === j ? lista[i]! : scalar(0)));
}

/**
 * The cells grow with the square of the order: 200 already means 40000.
 */
const MAX_ORDEN = 200;

function orden(v: Valor | undefined): number {
  const n = entero(v, 'el orden de la matriz identidad', 1);
  if (n <= MAX_ORDEN) return n;
  throw new EvalError(`La matriz identidad se hace hasta ${MAX_ORDEN}×${MAX_ORDEN}.`);
}

/** Of a matrix with a row and a column: menor(A, 1, 2). */
const enLugar = (f: (A: Matrix, i: number, j: number) => Valor): Interna => [
  3,
  3,
  ([A, i, j], { nombre }) => f(matriz(A, nombre), entero(i, 'la fila'), entero(j, 'la columna')),
];

/**
 * transpose and ctranspose let a scalar through, the second one conjugated; norm of anything but a
 * matrix is abs; angulo with one argument gives the direction of that vector, and with two the
 * angle between them.
 */
export const MATRICES: Record<string, Interna> = {
  det: deMatriz((m, { ctx }) => determinante(m, ctx)),
  inv: deMatriz((m, { ctx }) => inversa(m, ctx)),
  tr: deMatriz(traza),
  rank: deMatriz((m, { ctx }) => rango(m, ctx)),
  transpose: [1, 1, ([v], { nombre }) => (v && esEscalar(v) ? v : traspuesta(matriz(v, nombre)))],
  ctranspose: [
    1,
    1,
    ([v], { nombre }) => (v && esEscalar(v) ? conjugada(v) : mapM(traspuesta(matriz(v, nombre)), conjugada)),
  ],
  identidad: [1, 1, ([v]) => identidad(orden(v))],
  diag: deMatriz(diag),
  menor: enLugar(menorComplementario),
  cofactor: enLugar(cofactor),
  menores: deMatriz(matrizMenores),
  cofactores: deMatriz(matrizCofactores),
  adj: deMatriz(adjunta),
  rref: deMatriz(escalonada),
  eigen: deMatriz(autovalores),
  resolver: [2, 2, ([A, b], { ctx }) => resolverSistema(A, b, ctx)],
  norm: [1, 1, (args, llamada) => (isMatrix(args[0]) ? norma(args[0]) : abs(args, llamada))],
  dot: deDos(dot),
  cross: deDos(cross),
  proy: [2, 2, ([u, v]) => proyeccion(u!, v!)],
  angulo: [1, 2, ([u, v]) => (v ? anguloEntre(u!, v) : direccionVector(u!))],
};
