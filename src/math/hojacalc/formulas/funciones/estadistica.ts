/*
 * Computes the statistics of lists of numbers: spread, order, rank, shape and fitted lines.
 * Functions of a plain list receive it unsorted; those that ask for a place, a rank or a count
 * work on a sorted copy, which is kept for each range object and shared between calls. Functions
 * of two lists first reduce them to the sums in `Parejas` and calculate from those alone. Errors
 * travel as returned values, so each step tests what it got before going on.
 */
import { enPosicion } from '../../../../core/numerico/orden';
import { type ErrorHC, esError, esRango, num, numerosDe, plano, RangoHC, type ValorHC } from '../valores';
import { conArgs, DIV, de1, deLista, deNumeros, type Funcion, media, ND, NUM, suma, VALOR } from './base';

/**
 * A Float64Array sorts by value without a comparator, where a plain array would put 10 before 9.
 * The copy also leaves the caller's list in its order.
 */
const ordenados = (lista: readonly number[]): Float64Array => Float64Array.from(lista).sort();

/**
 * Keyed by the range object and released together with it. The arrays are handed out without
 * copying, so nobody may change one, and a range must not change its numbers after its first use
 * here.
 */
const deRangos = new WeakMap<RangoHC, Float64Array>();

/** The numbers of an argument in order. Of a range that many formulas ask about they are sorted once. */
function enOrden(arg: ValorHC): Float64Array | ErrorHC {
  const hechos = esRango(arg) ? deRangos.get(arg) : undefined;
  if (hechos) return hechos;
  const lista = numerosDe([arg]);
  if (!Array.isArray(lista)) return lista;
  const v = ordenados(lista);
  if (esRango(arg)) deRangos.set(arg, v);
  return v;
}

/** How many of an ordered list are below a number; with `incluye`, or equal to it. */
function hasta(v: Float64Array, x: number, incluye: boolean): number {
  // Binary search: what lies before `lo` counts, what lies from `hi` on does not. In [1, 2, 2, 5]
  // the number 2 gives 1 without `incluye` and 3 with it; the difference is how often it occurs.
  let [lo, hi] = [0, v.length];
  while (lo < hi) {
    const m = (lo + hi) >> 1;
    if (v[m]! < x || (incluye && v[m] === x)) lo = m + 1;
    else hi = m;
  }
  return lo;
}

/** The sum of squared distances from the mean, without the digits that squares of big numbers lose. */
export const desviaciones = (lista: readonly number[]): number => {
  const m = media(lista);
  return suma(lista.map((x) => (x - m) ** 2));
};

/** What needs at least so many numbers. */
const conAlMenos = (n: number, fn: (lista: number[]) => number | ErrorHC): Funcion =>
  deLista((l) => (l.length < n ? DIV(`hacen falta al menos ${n} números`) : fn(l)));

/**
 * `quita` is 1 for a sample and 0 for a whole population. The minimum of 1 + quita numbers keeps
 * the divisor above zero. For [1, 3] the squares sum to 2, so the results are 2 and 1.
 */
const varianza = (quita: 0 | 1): Funcion => conAlMenos(1 + quita, (l) => desviaciones(l) / (l.length - quita));
const desviacion = (quita: 0 | 1): Funcion =>
  conAlMenos(1 + quita, (l) => Math.sqrt(desviaciones(l) / (l.length - quita)));

/**
 * An empty list gives 0. The loop avoids spreading a long list into the arguments of one call,
 * which engines limit.
 */
function extremo(lista: readonly number[], mejor: (a: number, b: number) => number): number {
  let m = lista[0] ?? 0;
  for (const x of lista) m = mejor(m, x);
  return m;
}

/**
 * The position counts from zero and may fall between two numbers: with four of them it is 1.5.
 */
const mediana = (lista: readonly number[]): number => enPosicion(ordenados(lista), (lista.length - 1) / 2);

function moda(lista: readonly number[]): number | ErrorHC {
  const veces = new Map<number, number>();
  for (const x of lista) veces.set(x, (veces.get(x) ?? 0) + 1);
  // Starting from a count of 1 demands a real repetition. On a tie the number seen first stays,
  // because the map keeps insertion order and the comparison is strict: [3, 5, 5, 3] gives 3.
  let mejor: [x: number, n: number] = [0, 1];
  for (const par of veces) if (par[1] > mejor[1]) mejor = par;
  return mejor[1] > 1 ? mejor[0] : ND('ningún número se repite');
}

/** A function of an ordered list and one number more. */
const deListaY = (fn: (v: Float64Array, k: number) => number | ErrorHC): Funcion =>
  conArgs(2, 2, ([de, k]) => {
    const v = enOrden(de!);
    const n = de1((x) => x)([k!]);
    // An error in the list is reported before one in the number. Below this point `fn` can count
    // on a list that is not empty.
    if (!(v instanceof Float64Array)) return v;
    if (typeof n !== 'number') return n;
    if (v.length === 0) return NUM('no hay números');
    const r = fn(v, n);
    return typeof r === 'number' ? num(r) : r;
  });

const percentil = (partes: number): Funcion =>
  deListaY((v, k) => {
    // With four parts k is a quartile, cut to a whole number; otherwise it is the fraction itself.
    // For five numbers the first quartile is at position 4 × 0.25 = 1, the second number.
    const p = partes === 4 ? Math.trunc(k) / 4 : k;
    return p < 0 || p > 1 ? NUM('la fracción va de 0 a 1') : enPosicion(v, (v.length - 1) * p);
  });

const percentilExc = (partes: number): Funcion =>
  deListaY((v, k) => {
    // Here the place counts from 1 and the ends of the list are not fractions 0 and 1. Five
    // numbers put the first quartile at 6 × 0.25 = 1.5, while a fraction of 0.1 gives 0.6 and is
    // refused.
    const h = (v.length + 1) * (partes === 4 ? Math.trunc(k) / 4 : k);
    return h < 1 || h > v.length ? NUM('hay muy pocos números para esa fracción') : enPosicion(v, h - 1);
  });

const enLugar = (desde: (n: number, k: number) => number): Funcion =>
  deListaY((v, k) => {
    // A fractional k rounds up. `desde` then turns the place into an index: of five numbers, k = 1
    // is index 4 for LARGE and 0 for SMALL.
    const i = Math.ceil(k);
    return i < 1 || i > v.length ? NUM(`solo hay ${v.length} números`) : v[desde(v.length, i)]!;
  });

const jerarquia = (mediaDeIguales: boolean): Funcion =>
  conArgs(2, 3, ([x, de, creciente]) => {
    const valor = de1((n) => n)([x!]);
    const sube = de1((n) => n)([creciente ?? 0]);
    const v = enOrden(de!);
    if (typeof valor !== 'number') return valor;
    if (typeof sube !== 'number') return sube;
    if (!(v instanceof Float64Array)) return v;
    const [menores, conIguales] = [hasta(v, valor, false), hasta(v, valor, true)];
    const iguales = conIguales - menores;
    if (iguales === 0) return ND('el número no está en la lista');
    // One more than the count of numbers ahead. For 2 in [1, 2, 2, 5], descending, that is 4 − 3 +
    // 1 = 2; averaging the ties adds (2 − 1) / 2 and gives 2.5.
    return (sube ? menores : v.length - conIguales) + 1 + (mediaDeIguales ? (iguales - 1) / 2 : 0);
  });

function asimetria(l: number[]): number | ErrorHC {
  const n = l.length;
  const [m, s] = [media(l), Math.sqrt(desviaciones(l) / (n - 1))];
  // Fewer than three numbers would make a divisor below zero, and equal ones would divide by s =
  // 0. A useless s from a single number is caught here before it is used.
  if (n < 3 || s === 0) return DIV('hacen falta tres números que no sean iguales');
  return (n / ((n - 1) * (n - 2))) * suma(l.map((x) => ((x - m) / s) ** 3));
}

function curtosis(l: number[]): number | ErrorHC {
  const n = l.length;
  const [m, s] = [media(l), Math.sqrt(desviaciones(l) / (n - 1))];
  if (n < 4 || s === 0) return DIV('hacen falta cuatro números que no sean iguales');
  const cuartas = suma(l.map((x) => ((x - m) / s) ** 4));
  // The term taken off at the end brings the result near 0 for normally distributed data. The
  // factor n − 3 is why four numbers are needed.
  return ((n * (n + 1)) / ((n - 1) * (n - 2) * (n - 3))) * cuartas - (3 * (n - 1) ** 2) / ((n - 2) * (n - 3));
}

/** Sums of two lists taken in pairs, from their means. */
export interface Parejas {
  /**
   * Pairs in which both sides are numbers, which can be fewer than the cells of a range.
   */
  n: number;
  mx: number;
  my: number;
  /**
   * These three are plain sums; whoever needs a variance or covariance divides by n or n − 1.
   */
  sxx: number;
  syy: number;
  sxy: number;
}

export function parejas(args: readonly ValorHC[]): Parejas | ErrorHC {
  if (args.length !== 2) return VALOR('recibe los valores y (conocidos) y los valores x (conocidos)');
  // The y values come first, as in the spreadsheet functions.
  const [ys, xs] = args.map(plano) as [readonly ValorHC[], readonly ValorHC[]];
  if (xs.length !== ys.length) return ND('los dos rangos no tienen el mismo tamaño');
  // Errors are looked for before the loop, which would otherwise skip them like text or empty
  // cells.
  const malo = [...ys, ...xs].find(esError);
  if (malo) return malo;
  const x: number[] = [];
  const y: number[] = [];
  for (const [i, a] of xs.entries()) {
    const b = ys[i];
    // Skipping the pair as a whole keeps x and y aligned.
    if (typeof a !== 'number' || typeof b !== 'number') continue;
    x.push(a);
    y.push(b);
  }
  if (x.length < 2) return DIV('hacen falta al menos dos parejas de números');
  const [mx, my] = [media(x), media(y)];
  const sxy = suma(x.map((a, i) => (a - mx) * (y[i]! - my)));
  return { n: x.length, mx, my, sxx: desviaciones(x), syy: desviaciones(y), sxy };
}

const dePares =
  (fn: (p: Parejas) => number | ErrorHC): Funcion =>
  (args) => {
    const p = parejas(args);
    // This key tells an error from the sums, so `Parejas` must never get a field named `e`.
    if ('e' in p) return p;
    const r = fn(p);
    return typeof r === 'number' ? num(r) : r;
  };

/** Of a fitted line: there is none when every x is the same. */
const deRecta = (fn: (p: Parejas) => number | ErrorHC): Funcion =>
  dePares((p) => (p.sxx === 0 ? DIV('todos los x son iguales') : fn(p)));

const correlacion = deRecta(({ sxy, sxx, syy }) =>
  syy === 0 ? NUM('todos los y son iguales') : sxy / Math.sqrt(sxx * syy),
);

const pronostico: Funcion = conArgs(3, 3, ([x, ys, xs]) => {
  const valor = de1((n) => n)([x!]);
  if (typeof valor !== 'number') return valor;
  // The fitted line passes through both means. The pairs (1, 2) and (3, 6) have means 2 and 4 and
  // slope 4 / 2 = 2, so x = 5 gives 4 + 2 × 3 = 10.
  return deRecta((p) => p.my + (p.sxy / p.sxx) * (valor - p.mx))([ys!, xs!]);
});

const sinColas = deListaY((v, parte) => {
  if (parte < 0 || parte >= 1) return NUM('la fracción va de 0 a 1');
  // The same whole count goes from each end: 10 numbers and 0.3 give 1.5, so one each. As the
  // fraction stays below 1, something is always left to average.
  const quita = Math.floor((v.length * parte) / 2);
  return media([...v.slice(quita, v.length - quita)]);
});

const rangoPercentil = deListaY((v, x) => {
  const i = hasta(v, x, true) - 1;
  if (i < 0 || x > v.at(-1)!) return ND('el número queda fuera de la lista');
  // A number in the list takes the place of its first occurrence; another is interpolated between
  // its neighbours. The check above guarantees that `v[i + 1]` exists. In [1, 2, 3, 4], 2.5 is at
  // place 1.5, so the result is 1.5 / 3 = 0.5.
  const lugar = v[i] === x ? hasta(v, x, false) : i + (x - v[i]!) / (v[i + 1]! - v[i]!);
  // A single number would divide by zero. The result is cut to three decimals, and the 1e-9 keeps
  // rounding noise from costing the last one.
  return v.length === 1 ? 1 : Math.floor((lugar / (v.length - 1)) * 1000 + 1e-9) / 1000;
});

/**
 * The place in this list is the operation's number, 9 for SUM, so the order is fixed.
 */
const DE_SUBTOTAL = [
  '',
  'AVERAGE',
  'COUNT',
  'COUNTA',
  'MAX',
  'MIN',
  'PRODUCT',
  'STDEV',
  'STDEVP',
  'SUM',
  'VAR',
  'VARP',
];

/** SUBTOTAL chooses one of the others by its number. */
export const subtotal =
  (todas: Readonly<Record<string, Funcion>>): Funcion =>
  ([cual, ...rangos]) => {
    // The remainder makes 109 choose the same function as 9. `todas` has to hold each name listed
    // above.
    const nombre = DE_SUBTOTAL[Number(cual) % 100];
    return nombre && rangos.every(esRango) ? todas[nombre]!(rangos) : VALOR('la operación va de 1 a 11');
  };

/**
 * Zero or a negative number has no usable logarithm or reciprocal for the means built on this.
 */
const positivos = (fn: (l: number[]) => number): Funcion =>
  deLista((l) => (l.length === 0 || l.some((x) => x <= 0) ? NUM('hacen falta números positivos') : fn(l)));

/** How many numbers fall up to each limit and above the one before it; at the end those above all limits. */
const frecuencia: Funcion = conArgs(2, 2, ([de, limites]) => {
  const v = enOrden(de!);
  const cortes = numerosDe([limites!]);
  if (!(v instanceof Float64Array)) return v;
  if (!Array.isArray(cortes)) return cortes;
  const cuentas = new Array<number>(cortes.length + 1).fill(0);
  let antes = 0;
  // Walks the limits in ascending order by index, so that each count lands at its limit's original
  // place. For [1, 2, 3, 4] with limits [3, 1] the result is [2, 1, 1]. A repeated limit gets 0
  // the second time.
  for (const i of cortes.map((_, k) => k).sort((a, b) => cortes[a]! - cortes[b]!)) {
    const ahora = hasta(v, cortes[i]!, true);
    cuentas[i] = ahora - antes;
    antes = ahora;
  }
  cuentas[cortes.length] = v.length - antes;
  return new RangoHC(cuentas.length, 1, cuentas);
});

/**
 * COVARIANCE.S can divide by n − 1 because `parejas` demands two pairs. In STEYX the floor of 0
 * stops rounding from sending a tiny negative number to the square root.
 */
export const estadistica: Record<string, Funcion> = {
  MIN: deLista((l) => extremo(l, Math.min)),
  MAX: deLista((l) => extremo(l, Math.max)),
  FREQUENCY: frecuencia,
  MEDIAN: deLista((l) => (l.length > 0 ? mediana(l) : NUM('no hay números'))),
  MODE: deLista(moda),
  'MODE.SNGL': deLista(moda),
  STDEV: desviacion(1),
  'STDEV.S': desviacion(1),
  STDEVP: desviacion(0),
  'STDEV.P': desviacion(0),
  VAR: varianza(1),
  'VAR.S': varianza(1),
  VARP: varianza(0),
  'VAR.P': varianza(0),
  AVEDEV: conAlMenos(1, (l) => {
    const m = media(l);
    return media(l.map((x) => Math.abs(x - m)));
  }),
  DEVSQ: conAlMenos(1, desviaciones),
  GEOMEAN: positivos((l) => Math.exp(media(l.map(Math.log)))),
  HARMEAN: positivos((l) => l.length / suma(l.map((x) => 1 / x))),
  TRIMMEAN: sinColas,
  QUARTILE: percentil(4),
  'QUARTILE.INC': percentil(4),
  'QUARTILE.EXC': percentilExc(4),
  PERCENTILE: percentil(1),
  'PERCENTILE.INC': percentil(1),
  'PERCENTILE.EXC': percentilExc(1),
  PERCENTRANK: rangoPercentil,
  LARGE: enLugar((n, k) => n - k),
  SMALL: enLugar((_, k) => k - 1),
  RANK: jerarquia(false),
  'RANK.EQ': jerarquia(false),
  'RANK.AVG': jerarquia(true),
  SKEW: deLista(asimetria),
  KURT: deLista(curtosis),
  SLOPE: deRecta((p) => p.sxy / p.sxx),
  INTERCEPT: deRecta((p) => p.my - (p.sxy / p.sxx) * p.mx),
  CORREL: correlacion,
  PEARSON: correlacion,
  RSQ: deRecta((p) => (p.syy === 0 ? DIV('todos los y son iguales') : p.sxy ** 2 / (p.sxx * p.syy))),
  STEYX: deRecta((p) =>
    p.n < 3 ? DIV('hacen falta tres parejas') : Math.sqrt(Math.max(0, p.syy - p.sxy ** 2 / p.sxx) / (p.n - 2)),
  ),
  FORECAST: pronostico,
  'FORECAST.LINEAR': pronostico,
  COVAR: dePares((p) => p.sxy / p.n),
  'COVARIANCE.P': dePares((p) => p.sxy / p.n),
  'COVARIANCE.S': dePares((p) => p.sxy / (p.n - 1)),
  STANDARDIZE: deNumeros(3, 3, (x, m, s) => (s! > 0 ? (x! - m!) / s! : NUM('la desviación tiene que ser positiva'))),
  FISHER: de1((x) => (Math.abs(x) < 1 ? Math.atanh(x) : NUM('el número va de −1 a 1'))),
  FISHERINV: de1(Math.tanh),
};
