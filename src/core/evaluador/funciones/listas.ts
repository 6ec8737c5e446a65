/*
 * Fills a table of built-in functions that take data or make it. Calls on data flatten their
 * arguments into one list of cells; all but the sums, products and counts then refuse complex
 * cells and mixed dimensions. Extremes and sorting work on plain SI numbers and put the dimension
 * and unit of the first datum back on the result. The ranges go the other way, from two limits to
 * a column, and their length is checked before the column is built.
 */
import { ErrorDimensional, EvalError } from '../../comun/errores';
import { add, div } from '../../unidades/aritmetica';
import { dimEq } from '../../unidades/dimension';
import { unidadDiferencia } from '../../unidades/hercio';
import { scalar } from '../../unidades/magnitud';
import { type Dim, Quantity, type Unit } from '../../unidades/tipos';
import { conjuntoAVector } from '../conjuntos';
import { esEscalar, porCelda, sumaCelda } from '../escalares';
import { cifra } from '../frase';
import { describeC } from '../muestra';
import { type Celda, isComplex, isConjunto, isMatrix, isQuantity, type Matrix, type Valor, vec } from '../valores';
import { entero, type Interna, llano, MUCHOS } from './tipos';

/** What a call takes as data: its arguments, or the cells of the one matrix or set that it was given. */
function celdasDe(args: Valor[], nombre: string): Celda[] {
  const [solo] = args;
  // Only a matrix that comes alone is opened into its cells; next to other arguments it fails the
  // check for scalars below.
  if (args.length === 1 && isMatrix(solo)) return solo.data.flat();
  if (args.length === 1 && isConjunto(solo)) return conjuntoAVector(solo, nombre).data.flat();
  if (!args.every(esEscalar)) throw new EvalError('Los datos deben ser magnitudes.');
  return args;
}

/** The same for functions that know real numbers only. */
export function lista(args: Valor[], nombre: string): Quantity[] {
  const celdas = celdasDe(args, nombre);
  const complejo = celdas.find(isComplex);
  if (complejo) {
    throw new EvalError(
      `Esta función trabaja con números reales y aquí hay un complejo (${describeC(complejo)}). Con complejos, sum(…) y prod(…) sí calculan; para lo demás usa el módulo, abs(…), o las partes Re(…) e Im(…).`,
    );
  }
  // The cast holds because a cell is either real or complex, and a complex one has thrown above.
  return celdas as Quantity[];
}

/**
 * The list must not be empty, since the first datum sets the class: callers check the length
 * before.
 */
function exigeUnaClase(datos: Quantity[], mensaje: string): void {
  const primero = datos[0]!;
  if (!datos.every((q) => dimEq(q.dim, primero.dim, true))) throw new ErrorDimensional(mensaje);
}

/** The data of a sample, sorted, with the class and the unit of the first one. */
export interface Muestra {
  /**
   * SI values in ascending order, not values in `unit`.
   */
  v: number[];
  dim: Dim;
  unit: Unit | null;
  n: number;
}

export function muestra(args: Valor[], nombre: string): Muestra {
  const datos = lista(args, nombre);
  if (!datos.length) throw new EvalError(`${nombre} necesita datos.`);
  exigeUnaClase(datos, `Todos los datos de ${nombre} deben ser de la misma clase.`);
  const { dim, unit } = datos[0]!;
  // Without the comparison, sort would order the numbers as text, 10 before 9. The map makes a new
  // array, so the arguments keep their order.
  return { v: datos.map((q) => q.si).sort((a, b) => a - b), dim, unit, n: datos.length };
}

/** A number computed from the data, in their unit. */
export const enUnidadDe = ({ dim, unit }: Muestra, si: number): Quantity => new Quantity(si, dim, unit);

/** A distance between data: of temperatures in °C it is a difference, not a temperature. */
export const diferenciaDe = ({ dim, unit }: Muestra, si: number): Quantity =>
  new Quantity(si, dim, unit?.offset ? unidadDiferencia(unit) : unit);

/**
 * f sees SI numbers only, and its result takes the unit of the first datum: the maximum of 1 m and
 * 200 cm is 2, shown as 2 m.
 */
function agregado(args: Valor[], nombre: string, f: (v: number[]) => number): Quantity {
  const datos = lista(args, nombre);
  if (!datos.length) throw new EvalError('No hay datos.');
  exigeUnaClase(datos, 'Todos los datos deben ser de la misma clase.');
  const { dim, unit } = datos[0]!;
  return new Quantity(f(datos.map((q) => q.si)), dim, unit);
}

/**
 * reduce has no start value here and relies on agregado to refuse an empty list. `cual` must read
 * two numbers only, because reduce also passes the index and the list, which a bare Math.max would
 * take as more numbers.
 */
const extremo = (cual: (a: number, b: number) => number): Interna => [
  1,
  MUCHOS,
  (args, { nombre }) => agregado(args, nombre, (v) => v.reduce(cual)),
];

const acumula = (f: (a: Celda, b: Celda) => Celda, vacio: number): Interna => [
  1,
  MUCHOS,
  (args, { nombre }) => {
    const celdas = celdasDe(args, nombre);
    // There is no start value, so the class comes from the data themselves; `vacio` answers only
    // for an empty matrix or set, 0 for a sum and 1 for a product.
    return celdas.length ? celdas.reduce(f) : scalar(vacio);
  },
];

const MAX_LISTA = 20000;

/**
 * Written as «n <= MAX_LISTA» so that NaN and Infinity end in the error too; 20000 still passes.
 */
function cuantos(n: number): number {
  if (n <= MAX_LISTA) return n;
  throw new EvalError(`La lista tendría ${cifra(n)} números: el máximo en la hoja es ${MAX_LISTA}.`);
}

/**
 * cuantos runs before Array.from, so a list that is too long throws before any of it is made.
 */
const columna = (n: number, f: (k: number) => Quantity): Matrix =>
  vec(Array.from({ length: cuantos(n) }, (_, k) => f(k)));

const magnitud = (v: Valor | undefined, que: string): Quantity => {
  if (v && isQuantity(v)) return v;
  throw new EvalError(`${que} tiene que ser un número o una magnitud.`);
};

/** From a to b, b left out, by steps; arange(5) counts 0, 1, 2, 3, 4. */
function arange(args: Valor[]): Matrix {
  const [a, b, paso] = args.map((v) => magnitud(v, 'Cada límite de arange'));
  // With one argument, that argument is the end and the list starts at 0.
  const desde = b ? a! : scalar(0);
  const hasta = b ?? a!;
  // The default step is one of the end's own unit: arange(5 cm) goes by 0.01 in SI and gives 0 to
  // 4 cm.
  const cada = paso ?? new Quantity(hasta.unit?.factor ?? 1, hasta.dim, hasta.unit);
  if (cada.si === 0) throw new EvalError('El paso de arange no puede ser 0: la lista no acabaría nunca.');
  const veces = div(add(hasta, desde, '-'), cada);
  // The small subtraction keeps rounding noise from adding a value: (1.3 - 1) / 0.1 comes out just
  // above 3, and a plain ceil would make it 4 and let the end in.
  const n = Math.ceil(llano(veces, 'el paso de arange') - 1e-9);
  const { unit } = hasta;
  // A step that leads away from the end gives a negative n, hence no values. Each value is
  // computed from k, so errors do not pile up.
  return columna(Math.max(0, n), (k) => new Quantity(desde.si + k * cada.si, hasta.dim, desde.unit ?? unit));
}

/** n values from a to b, both in the list. */
function linspace([a, b, n]: Valor[]): Matrix {
  const [desde, hasta] = [magnitud(a, 'Cada límite de linspace'), magnitud(b, 'Cada límite de linspace')];
  const total = n ? entero(n, 'el número de valores de linspace', 1) : 50;
  const salto = add(hasta, desde, '-').si;
  // A start that is a bare 0 leaves class and unit to the end, as in linspace(0, 5 m).
  const clase = desde.unit || desde.si ? desde : hasta;
  // At least 1, so that a list of one value does not divide 0 by 0; that value is then the start.
  // Five values make four parts.
  const partes = Math.max(1, total - 1);
  return columna(
    total,
    (k) => new Quantity(k === partes ? hasta.si : desde.si + (salto * k) / partes, clase.dim, clase.unit),
  );
}

/**
 * Spaces the exponents evenly and raises 10 to each: logspace(0, 2, 3) has exponents 0, 1, 2 and
 * gives 1, 10, 100.
 */
function logspace([a, b, n]: Valor[]): Matrix {
  const exponentes = linspace([a!, b!, n ?? scalar(50)]);
  return vec(exponentes.data.flat().map((e) => scalar(10 ** llano(e, 'cada exponente de logspace'))));
}

/** n values from a to b, each the same number of times the one before. */
function geomspace([a, b, n]: Valor[]): Matrix {
  const [desde, hasta] = [magnitud(a, 'Cada límite de geomspace'), magnitud(b, 'Cada límite de geomspace')];
  const razon = div(hasta, desde);
  const total = n ? entero(n, 'el número de valores de geomspace', 1) : 50;
  const r = llano(razon, 'el cociente de los límites de geomspace');
  // Two negative limits pass, as their ratio is positive. A negative ratio would give NaN at
  // fractional powers, and the negated test stops a NaN ratio as well.
  if (!(r > 0)) throw new EvalError('geomspace necesita dos límites del mismo signo y distintos de 0.');
  // For geomspace(1, 100, 3) the ratio is 100 and there are 2 parts, so the middle value is 100 **
  // (1/2) = 10. The last one is copied from the end, free of rounding.
  const partes = Math.max(1, total - 1);
  return columna(
    total,
    (k) => new Quantity(k === partes ? hasta.si : desde.si * r ** (k / partes), desde.dim, desde.unit),
  );
}

function largo(args: Valor[], nombre: string): Quantity {
  const [solo] = args;
  // A set is counted by its elements directly, without being turned into a vector.
  if (args.length === 1 && isConjunto(solo)) return scalar(solo.elems.length);
  return scalar(celdasDe(args, nombre).length);
}

/**
 * Each entry holds the fewest arguments, the most, and the function; exigeCuantos checks the two
 * limits before the call.
 */
export const LISTAS: Record<string, Interna> = {
  min: extremo((a, b) => Math.min(a, b)),
  max: extremo((a, b) => Math.max(a, b)),
  sum: acumula((a, b) => sumaCelda(a, b), 0),
  prod: acumula(porCelda, 1),
  length: [1, MUCHOS, (args, { nombre }) => largo(args, nombre)],
  cuenta: [1, MUCHOS, (args, { nombre }) => largo(args, nombre)],
  ordena: [
    1,
    MUCHOS,
    (args, { nombre }) => {
      const m = muestra(args, nombre);
      return vec(m.v.map((si) => enUnidadDe(m, si)));
    },
  ],
  arange: [1, 3, arange],
  linspace: [2, 3, linspace],
  logspace: [2, 3, logspace],
  geomspace: [2, 3, geomspace],
};
