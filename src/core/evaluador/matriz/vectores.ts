import { ErrorDimensional, EvalError } from '../../comun/errores';
import type { Nodo } from '../../lenguaje/tipos';
import { add, div, mul } from '../../unidades/aritmetica';
import { dimEq, dimIsZero } from '../../unidades/dimension';
import { quantity, scalar } from '../../unidades/magnitud';
import { Quantity, type Unit } from '../../unidades/tipos';
import { porCelda, sumaCelda } from '../escalares';
import {
  type Celda,
  Cx,
  hayComplejos,
  isComplex,
  isMatrix,
  isQuantity,
  type Matrix,
  type Valor,
  vec,
} from '../valores';
import { celdas, esNula, esVectorM, mapM } from './forma';

const conUnidad = (z: Celda, unit: Unit | null): Celda =>
  isComplex(z) ? new Cx(z.re, z.im, z.dim, unit) : new Quantity(z.si, z.dim, unit);

// Work and torque have one dimension; the operation tells which of the two it is.
const TRABAJO: Record<string, string> = { N·m: 'J', m·N: 'J', kN·m: 'kJ', m·kN: 'kJ' };
const MOMENTO: Record<string, string> = { J: 'N·m', kJ: 'kN·m', m·N: 'N·m' };

function conNombre(z: Celda, nombres: Record<string, string>): Celda {
  const texto = z.unit && Object.hasOwn(nombres, z.unit.texto) ? nombres[z.unit.texto] : undefined;
  return texto ? conUnidad(z, quantity(1, texto).unit) : z;
}

function mismoLargo(x: readonly unknown[], y: readonly unknown[]): void {
  if (x.length !== y.length) throw new EvalError('Los vectores deben tener el mismo tamaño.');
}

function puntoDe(x: Celda[], y: Celda[]): Celda {
  mismoLargo(x, y);
  return x.map((celda, i) => porCelda(celda, y[i]!)).reduce((total, termino) => sumaCelda(total, termino));
}

/** The dot product, without conjugating. Newtons times metres are joules here. */
export const dot = (a: Matrix, b: Matrix): Celda => conNombre(puntoDe(celdas(a), celdas(b)), TRABAJO);

/** Every item in the display unit of the first one that is not zero. */
function mismaUnidad(lista: Celda[]): Celda[] {
  const patron = (lista.find((z) => !esNula(z) && z.unit) ?? lista.find((z) => z.unit))?.unit;
  return patron ? lista.map((z) => (z.unit === patron ? z : conUnidad(z, patron))) : lista;
}

const lugar = (n: number): string => (n === 2 ? 'del plano' : 'del espacio');

/** The cross product: a column in space, the signed z component in the plane. */
export function cross(a: Matrix, b: Matrix): Valor {
  const x = celdas(a);
  const y = celdas(b);
  const [n, m] = [x.length, y.length];
  if (n !== m && n + m === 5 && Math.min(n, m) === 2) {
    throw new EvalError(
      `El producto cruz necesita dos vectores del mismo tamaño, y aquí uno tiene ${n} componentes (${lugar(n)}) y el otro ${m} (${lugar(m)}). Para cruzarlos, escriba el del plano con z = 0: [3; 4; 0].`,
    );
  }
  const componente = (i: number, j: number): Celda =>
    conNombre(sumaCelda(porCelda(x[i]!, y[j]!), porCelda(x[j]!, y[i]!), '-'), MOMENTO);
  if (n === 2 && m === 2) return componente(0, 1);
  if (n !== 3 || m !== 3) {
    throw new EvalError(
      `El producto cruz existe en el plano (dos componentes: da la componente z, un número con signo) y en el espacio (tres componentes); estos vectores tienen ${n} y ${m}.`,
    );
  }
  return vec(mismaUnidad([componente(1, 2), componente(2, 0), componente(0, 1)]));
}

/**
 * The length of a vector, or the Frobenius norm of any other matrix, in the unit of its components: the length of a
 * torque stays in N·m.
 */
export function norma(a: Matrix): Quantity {
  const modulos = a.data.flat().map((z) => (isComplex(z) ? new Quantity(Math.hypot(z.re, z.im), z.dim, z.unit) : z));
  const clase = modulos.find((q) => !esNula(q)) ?? modulos.find((q) => q.unit) ?? modulos[0];
  if (!clase) throw new EvalError('Una matriz vacía no tiene norma.');
  // The sum refuses components of two kinds, naming them.
  for (const q of modulos) if (!dimEq(q.dim, clase.dim, true)) add(clase, q);
  const unidad = clase.unit ?? modulos.find((q) => q.unit && dimEq(q.dim, clase.dim))?.unit ?? null;
  return new Quantity(Math.hypot(...modulos.map((q) => q.si)), clase.dim, unidad?.offset ? null : unidad);
}

const radianes = (x: number): Quantity => quantity(x, 'rad');

function soloReales(quien: string, ...vectores: Matrix[]): void {
  if (vectores.some(hayComplejos)) throw new EvalError(`${quien} es de vectores de números reales.`);
}

/** The angle between two vectors, from 0 to π. Unlike the arc cosine, it keeps its digits near both ends. */
export function anguloEntre(a: Valor, b: Valor): Quantity {
  if (!isMatrix(a) || !isMatrix(b)) throw new EvalError('angulo(u⃗, v⃗) necesita DOS vectores.');
  soloReales('angulo(u⃗, v⃗)', a, b);
  const largos = [norma(a).si, norma(b).si];
  if (largos.includes(0)) {
    throw new EvalError('El ángulo con el vector cero no existe: el vector cero no marca ninguna dirección.');
  }
  const [x, y] = [a, b].map((v, k) => (celdas(v) as Quantity[]).map((q) => q.si / largos[k]!)) as [number[], number[]];
  mismoLargo(x, y);
  const angulo = 2 * Math.atan2(Math.hypot(...x.map((u, i) => u - y[i]!)), Math.hypot(...x.map((u, i) => u + y[i]!)));
  // what rounding leaves between parallel vectors
  return radianes(angulo < 4 * Number.EPSILON ? 0 : angulo);
}

/** The direction of a plane vector, from 0 to 2π. */
export function direccionVector(v: Valor): Quantity {
  if (!isMatrix(v) || !esVectorM(v)) {
    throw new EvalError(
      'angulo(v⃗) con un solo vector da su dirección: necesita un vector del plano, como angulo([3, 4]).',
    );
  }
  const todas = celdas(v);
  // 3î + 4ĵ has a third component, and lies in the plane
  const lista = todas.length === 3 && esNula(todas[2]!) ? todas.slice(0, 2) : todas;
  if (!lista.every(isQuantity)) throw new EvalError('angulo(v⃗) es de un vector de números reales.');
  if (lista.length !== 2) {
    throw new EvalError(
      'angulo(v⃗) con un solo vector es la dirección en el PLANO (dos componentes). En el espacio la dirección se da con los ángulos directores: angulo(v⃗, [1, 0, 0]), angulo(v⃗, [0, 1, 0]) y angulo(v⃗, [0, 0, 1]).',
    );
  }
  const [x, y] = lista as [Quantity, Quantity];
  if (x.si === 0 && y.si === 0) {
    throw new EvalError('El vector cero no tiene dirección: su ángulo no existe (no es 0°).');
  }
  if (x.si !== 0 && y.si !== 0 && !dimEq(x.dim, y.dim, true)) {
    throw new ErrorDimensional('Las componentes de ese vector no son de la misma magnitud: no tiene dirección.');
  }
  const angulo = Math.atan2(y.si, x.si);
  return radianes(angulo < 0 ? angulo + 2 * Math.PI : angulo);
}

const textoDeUnidad = (z: Celda): string => z.unit?.texto || 'números sin unidad';

/** One of the unit that the components share. */
export function unidadComunM(m: Matrix, quien = 'unit'): Quantity {
  const lista = m.data.flat();
  const referencia = lista.find((z) => !esNula(z)) ?? lista.find((z) => z.unit);
  if (!referencia) return scalar(1);
  const ajena = lista.find((z) => !(esNula(z) && dimIsZero(z.dim)) && !dimEq(z.dim, referencia.dim, true));
  if (ajena) {
    throw new ErrorDimensional(
      `${quien}: las componentes no comparten unidad (hay ${textoDeUnidad(referencia)} y ${textoDeUnidad(ajena)}), así que no hay UNA unidad que dar.`,
    );
  }
  return new Quantity(referencia.unit?.factor ?? 1, referencia.dim, referencia.unit);
}

/** The projection of the first vector on the second. */
export function proyeccion(u: Valor, v: Valor): Matrix {
  if (!isMatrix(u) || !isMatrix(v)) {
    throw new EvalError('proy(u⃗, v⃗) necesita DOS vectores: proyecta el PRIMERO sobre el segundo.');
  }
  soloReales('proy(u⃗, v⃗)', u, v);
  const largo = norma(v);
  if (largo.si === 0) {
    throw new EvalError('No se puede proyectar sobre el vector cero: no marca ninguna dirección.');
  }
  const k = div(puntoDe(celdas(u), celdas(v)) as Quantity, mul(largo, largo));
  return mapM(v, (celda) => porCelda(celda, k));
}

/** The letter of uᵀ and Aᵗ; null for any other exponent. */
export const letraTraspuesta = (exponente: Nodo): string | null =>
  exponente.type === 'group'
    ? letraTraspuesta(exponente.arg)
    : exponente.type === 'id' && /^[Tt]$/.test(exponente.name)
      ? exponente.name
      : null;

/** True when an operand was written as a matrix, so that its product is that of linear algebra. */
export function escritoComoMatriz(nodo: Nodo): boolean {
  switch (nodo.type) {
    case 'matrix':
      return true;
    case 'call':
      return nodo.name === 'transpose' || nodo.name === 'ctranspose';
    case 'pow':
      return letraTraspuesta(nodo.exp) !== null;
    case 'group':
    case 'neg':
      return escritoComoMatriz(nodo.arg);
    case 'bin':
      return (nodo.op === '*' || nodo.op === '/') && (escritoComoMatriz(nodo.left) || escritoComoMatriz(nodo.right));
    default:
      return false;
  }
}
