import { EvalError } from '../../comun/errores';
import { mayorDe } from '../../comun/mayor';
import { mul } from '../../unidades/aritmetica';
import { scalar } from '../../unidades/magnitud';
import { Quantity } from '../../unidades/tipos';
import { avisa, type Contexto } from '../contexto';
import { cifra } from '../frase';
import { isMatrix, Matrix, type Valor, vec } from '../valores';
import { diferenciaDe, enUnidadDe, lista, type Muestra, muestra } from './listas';
import { entero, type Interna, llano, MUCHOS } from './tipos';

const media = (v: number[]): number => v.reduce((s, x) => s + x, 0) / v.length;

function sumaDeCuadrados(v: number[]): number {
  const m = media(v);
  return v.reduce((s, x) => s + (x - m) ** 2, 0);
}

/** The variance; of a sample it divides by n − 1. */
function varianza({ v, n }: Muestra, deMuestra: boolean, nombre: string): number {
  if (deMuestra && n < 2) {
    throw new EvalError(
      `${nombre} de una muestra necesita al menos dos datos: con uno solo no hay dispersión que medir.`,
    );
  }
  return sumaDeCuadrados(v) / (deMuestra ? n - 1 : n);
}

/** Linear interpolation between neighbours; p goes from 0 to 1. */
function cuantil({ v, n }: Muestra, p: number): number {
  const lugar = (n - 1) * p;
  const i = Math.min(Math.floor(lugar), n - 1);
  const j = Math.min(i + 1, n - 1);
  return v[i]! + (v[j]! - v[i]!) * (lugar - i);
}

/** Values with how often they occur, in ascending order. */
function recuento(v: number[]): { x: number; f: number }[] {
  const filas: { x: number; f: number }[] = [];
  for (const x of v) {
    const ultima = filas.at(-1);
    if (ultima && Math.abs(ultima.x - x) <= 1e-12 * Math.abs(x)) ultima.f++;
    else filas.push({ x, f: 1 });
  }
  return filas;
}

function moda(args: Valor[], nombre: string): Valor {
  const m = muestra(args, nombre);
  const filas = recuento(m.v);
  const veces = mayorDe(filas.map(({ f }) => f));
  if (veces === 1 && m.n > 1) throw new EvalError('No hay moda: ningún dato se repite.');
  const modas = filas.filter(({ f }) => f === veces).map(({ x }) => enUnidadDe(m, x));
  return modas.length === 1 ? modas[0]! : vec(modas);
}

const MAX_CLASES = 100;

/** The data gathered in k classes of one width, each told by its middle. */
function porClases(m: Muestra, k: number, ctx: Contexto): { x: number; f: number }[] {
  if (k > MAX_CLASES) throw new EvalError(`Los datos se agrupan en ${MAX_CLASES} clases como mucho.`);
  const [desde, hasta] = [m.v[0]!, m.v.at(-1)!];
  const ancho = (hasta - desde) / k;
  if (ancho === 0) throw new EvalError('Todos los datos son iguales: no hay intervalo que partir en clases.');
  const filas = Array.from({ length: k }, (_, i) => ({ x: desde + (i + 0.5) * ancho, f: 0 }));
  for (const x of m.v) filas[Math.min(k - 1, Math.floor((x - desde) / ancho + 1e-12))]!.f++;
  const limite = (i: number): string => cifra(enUnidadDe(m, desde + i * ancho).value(), 4);
  const clases = filas.map((_, i) => `[${limite(i)}; ${limite(i + 1)}${i === k - 1 ? ']' : ')'}`);
  avisa(ctx, 'clases', `El valor de cada fila es el punto medio de su clase: ${clases.join(', ')}.`);
  return filas;
}

/** The frequency table: value, f, F, fr and Fr. */
function frecuencias([datos, clases]: Valor[], nombre: string, ctx: Contexto): Matrix {
  const m = muestra([datos!], nombre);
  const filas = clases ? porClases(m, entero(clases, 'el número de clases', 1), ctx) : recuento(m.v);
  let F = 0;
  return new Matrix(
    filas.map(({ x, f }) => {
      F += f;
      return [enUnidadDe(m, x), scalar(f), scalar(F), scalar(f / m.n), scalar(F / m.n)];
    }),
  );
}

/** Two lists of data taken in pairs. */
function parejas(args: Valor[], nombre: string): [Quantity[], Quantity[]] {
  if (!args.every(isMatrix)) throw new EvalError(`${nombre}(x, y) necesita dos listas de datos.`);
  const [x, y] = args.map((v) => lista([v], nombre)) as [Quantity[], Quantity[]];
  if (x.length !== y.length || x.length < 2) {
    throw new EvalError(`${nombre}(x, y) necesita dos listas del mismo tamaño, con dos datos o más.`);
  }
  for (const datos of [x, y]) muestra(datos, nombre);
  return [x, y];
}

const productoCruzado = (x: Quantity[], y: Quantity[]): number => {
  const [mx, my] = [media(x.map((q) => q.si)), media(y.map((q) => q.si))];
  return x.reduce((s, q, i) => s + (q.si - mx) * (y[i]!.si - my), 0);
};

function covar(args: Valor[], nombre: string): Quantity {
  const [x, y] = parejas(args, nombre);
  const { dim, unit } = mul(new Quantity(1, x[0]!.dim, x[0]!.unit), new Quantity(1, y[0]!.dim, y[0]!.unit));
  return new Quantity(productoCruzado(x, y) / (x.length - 1), dim, unit);
}

function correl(args: Valor[], nombre: string): Quantity {
  const [x, y] = parejas(args, nombre);
  const norma = Math.sqrt(sumaDeCuadrados(x.map((q) => q.si)) * sumaDeCuadrados(y.map((q) => q.si)));
  if (norma === 0) throw new EvalError('La correlación no existe: una de las dos listas no varía.');
  return scalar(Math.max(-1, Math.min(1, productoCruzado(x, y) / norma)));
}

/** A statistic of one list of data, in their unit. */
const deDatos = (f: (m: Muestra, nombre: string) => Valor): Interna => [
  1,
  MUCHOS,
  (args, { nombre }) => f(muestra(args, nombre), nombre),
];

const cuadrado = (m: Muestra, si: number): Quantity => {
  const una = diferenciaDe(m, 1);
  const { dim, unit } = mul(una, una);
  return new Quantity(si, dim, unit);
};

/** cuartil(d, 1), decil(d, 3), percentil(d, 90) */
const posicion = (partes: number): Interna => [
  2,
  MUCHOS,
  (args, { nombre }) => {
    const k = llano(args.at(-1), `el segundo número de ${nombre}`);
    if (!(k >= 0 && k <= partes)) throw new EvalError(`${nombre}(datos, k) va de 0 a ${partes} (llegó ${cifra(k)}).`);
    const m = muestra(args.slice(0, -1), nombre);
    return enUnidadDe(m, cuantil(m, k / partes));
  },
];

function positivos({ v }: Muestra, nombre: string): number[] {
  if (v[0]! > 0) return v;
  throw new EvalError(`${nombre} es de datos positivos.`);
}

export const ESTADISTICA: Record<string, Interna> = {
  mean: deDatos((m) => enUnidadDe(m, media(m.v))),
  median: deDatos((m) => enUnidadDe(m, cuantil(m, 0.5))),
  moda: [1, MUCHOS, (args, { nombre }) => moda(args, nombre)],
  mediageo: deDatos((m, nombre) => enUnidadDe(m, Math.exp(media(positivos(m, nombre).map(Math.log))))),
  mediaarm: deDatos((m, nombre) => enUnidadDe(m, 1 / media(positivos(m, nombre).map((x) => 1 / x)))),
  rms: deDatos((m) => enUnidadDe(m, Math.sqrt(media(m.v.map((x) => x * x))))),
  std: deDatos((m, nombre) => diferenciaDe(m, Math.sqrt(varianza(m, true, nombre)))),
  stdp: deDatos((m, nombre) => diferenciaDe(m, Math.sqrt(varianza(m, false, nombre)))),
  var: deDatos((m, nombre) => cuadrado(m, varianza(m, true, nombre))),
  varp: deDatos((m, nombre) => cuadrado(m, varianza(m, false, nombre))),
  cv: deDatos((m, nombre) => {
    const promedio = media(m.v);
    if (promedio === 0) throw new EvalError('El coeficiente de variación no existe: la media vale 0.');
    return scalar(Math.sqrt(varianza(m, true, nombre)) / Math.abs(promedio));
  }),
  covar: [2, 2, (args, { nombre }) => covar(args, nombre)],
  correl: [2, 2, (args, { nombre }) => correl(args, nombre)],
  cuartil: posicion(4),
  decil: posicion(10),
  percentil: posicion(100),
  iqr: deDatos((m) => diferenciaDe(m, cuantil(m, 0.75) - cuantil(m, 0.25))),
  recorrido: deDatos((m) => diferenciaDe(m, m.v.at(-1)! - m.v[0]!)),
  frecuencias: [1, 2, (args, { nombre, ctx }) => frecuencias(args, nombre, ctx)],
};
