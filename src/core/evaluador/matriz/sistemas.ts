import { EvalError } from '../../comun/errores';
import type { Complejo } from '../../numerico/complejo';
import { condicionNumerica, determinanteJuzgado } from '../../numerico/condicion';
import { type Filas, rangoIgualado } from '../../numerico/eliminacion';
import { resuelveEntera } from '../../numerico/enteras';
import { Quantity } from '../../unidades/tipos';
import { motorAPeticion } from '../a-peticion';
import type { Contexto } from '../contexto';
import { cifra } from '../frase';
import { producto } from '../operaciones';
import { hayComplejos, isMatrix, type Matrix, type Valor, vec } from '../valores';
import { cuadradaO, mismaClase } from './derivadas';
import { celdas, mapM } from './forma';
import { inversa } from './inversa';
import { filasSI, numMat } from './numeros';
import { planCoherente } from './plan';

/** What this file asks of the linear-algebra engine, which may be missing. */
interface Motor {
  clasifica?(
    A: Filas<number>,
    b: readonly number[],
  ): { tipo: string; texto: string; particular?: number[]; libres?: number[]; base?: number[][] };
  valoresPropios?(A: Filas<number>): Complejo[];
}
const motor = (): Motor => motorAPeticion<Motor>('Matrices') ?? {};

const QUIEN = 'resolver(A, b)';
const INCOGNITAS = ['x', 'y', 'z', 'u', 'v', 'w'];
const incognita = (k: number): string => INCOGNITAS[k] ?? `x${k + 1}`;
const enFila = (lista: readonly number[] = []): string => lista.map((x) => cifra(x)).join(', ');
const conY = (lista: string[]): string => lista.join(', ').replace(/, ([^,]*)$/, ' y $1');

function terminos(A: Valor | undefined, b: Valor | undefined): [Matrix, Matrix] {
  if (!A || !b || !isMatrix(A) || !isMatrix(b)) {
    throw new EvalError(
      'resolver(A, b) resuelve el sistema A·x = b: necesita la matriz de coeficientes y la columna de términos independientes. Si lo que tienes es una ECUACIÓN, escríbela y termina la línea en «→», o ábrela en la región Resolver.',
    );
  }
  const n = cuadradaO(A, QUIEN);
  if (b.rows !== 1 && b.cols !== 1) {
    throw new EvalError(
      `El segundo argumento de resolver(A, b) es la COLUMNA de términos independientes, no una matriz de ${b.rows}×${b.cols}.`,
    );
  }
  const columna = vec(celdas(b));
  if (columna.rows !== n) {
    throw new EvalError(
      `El sistema tiene ${n} ecuaciones y ${columna.rows} término(s) independiente(s): tienen que coincidir.`,
    );
  }
  return [A, columna];
}

function complejoSingular(A: Matrix, b: Matrix): never {
  const rA = rangoIgualado(filasSI(A));
  const rAb = rangoIgualado(filasSI(A).map((fila, i) => [...fila, ...filasSI(b)[i]!]));
  if (rAb > rA) {
    throw new EvalError(
      `El sistema NO tiene solución: el rango de A es ${rA} y el de la ampliada [A|b] es ${rAb} (Rouché-Frobenius), así que las ecuaciones se contradicen.`,
    );
  }
  throw new EvalError(
    `El sistema tiene INFINITAS soluciones: el rango de A y el de la ampliada [A|b] valen ${rA}, menos que las ${A.rows} incógnitas (Rouché-Frobenius). No hay una sola respuesta que devolver.`,
  );
}

/** Says why a singular real system has no single answer, when the engine is there to classify it. */
function realSingular(A: Matrix, b: Matrix): void {
  let clase: ReturnType<NonNullable<Motor['clasifica']>> | undefined;
  try {
    clase = motor().clasifica?.(numMat(A), numMat(b).flat());
  } catch {
    return;
  }
  if (clase?.tipo === 'ninguna') {
    throw new EvalError(
      `${clase.texto} Compruébalo poniendo la matriz ampliada [A|b] en una región Matriz: alguna fila queda como 0 … 0 | k con k distinto de cero.`,
    );
  }
  if (clase?.tipo !== 'infinitas') return;
  const libres = (clase.libres ?? []).map(incognita);
  const direcciones = (clase.base ?? []).map((d) => `(${enFila(d)})`).join(' y ');
  throw new EvalError(
    `${clase.texto} No hay una sola respuesta que devolver, así que aquí va escrita: una solución particular es (${enFila(clase.particular)}) y a ella se le puede sumar cualquier combinación de ${direcciones}. ${libres.length > 1 ? 'Las incógnitas libres son' : 'La incógnita libre es'} ${conY(libres)}. Para verlo paso a paso, pon [A|b] en una región Matriz y pulsa «escalonar».`,
  );
}

/** The solution of A·x = b. A singular system is never answered with invented numbers. */
export function resolverSistema(primero: Valor | undefined, segundo: Valor | undefined, ctx: Contexto): Valor {
  const [A, b] = terminos(primero, segundo);
  const complejos = hayComplejos(A) || hayComplejos(b);
  planCoherente(A, QUIEN);
  if (condicionNumerica(filasSI(A)).singular) {
    if (complejos) complejoSingular(A, b);
    realSingular(A, b);
  }
  const exacta = resuelveEntera(filasSI(A), filasSI(b))?.X;
  // the product says in what the solution is measured
  const x = producto(inversa(A, exacta ? undefined : ctx), b);
  return exacta && isMatrix(x) ? mapM(x, ({ dim, unit }, i) => new Quantity(exacta[i]![0]!, dim, unit)) : x;
}

function dosPorDos(A: [[number, number], [number, number]]): [number, number] {
  const [[a, b], [c, d]] = A;
  const tr = a + d;
  const resta = a - d;
  const disc = resta * resta + 4 * b * c;
  // Rounding alone makes the discriminant of a double eigenvalue negative.
  const ruido = 8 * Number.EPSILON * (tr * tr + 4 * Math.abs(a * d) + 4 * Math.abs(b * c));
  if (disc < -ruido) {
    throw new EvalError(
      `Los autovalores de esta matriz NO son reales: son ${cifra(tr / 2)} ± ${cifra(Math.sqrt(-disc) / 2)} i (el discriminante de la ecuación característica vale ${cifra(disc)}). Esta matriz gira el plano, así que ningún vector conserva su dirección.`,
    );
  }
  if (disc <= ruido) return [tr / 2, tr / 2];
  const lejana = (tr + (tr < 0 ? -1 : 1) * Math.sqrt(disc)) / 2;
  // their product is the determinant: the difference would leave nothing of a value that is small beside the other
  const otra = (determinanteJuzgado(A).det as number) / lejana;
  return lejana > otra ? [lejana, otra] : [otra, lejana];
}

const escrito = ({ re, im }: Complejo): string =>
  im === 0 ? cifra(re) : `${cifra(re)} ${im < 0 ? '−' : '+'} ${cifra(Math.abs(im))} i`;

function deOrden(A: Filas<number>, n: number): number[] {
  const propios = motor().valoresPropios?.(A);
  if (!propios) {
    throw new EvalError(
      `Este cálculo rápido de autovalores es para matrices 2×2 (llegó una de ${n}×${n}). Para las demás, escribe el polinomio característico —det(A − λI) = 0— y termina la línea en «→».`,
    );
  }
  if (propios.some((z) => z.im !== 0)) {
    throw new EvalError(
      `Esta matriz ${n}×${n} tiene autovalores que NO son reales, y no se inventan: ${propios.map(escrito).join(', ')}. Los reales son los que conservan una dirección; los complejos giran.`,
    );
  }
  return propios.map((z) => z.re);
}

/** The real eigenvalues as a column, the largest first. */
export function autovalores(A: Matrix): Matrix {
  const quien = 'El cálculo de autovalores';
  const n = cuadradaO(A, quien);
  const dim = mismaClase(A, quien);
  const M = numMat(A);
  const propios = n === 2 ? dosPorDos(M as [[number, number], [number, number]]) : deOrden(M, n);
  return vec(propios.map((x) => new Quantity(x, dim, A.data[0]![0]!.unit)));
}
