import { integra } from '../integral/integra';
import { RiemannError } from './error';

export type Funcion = (x: number) => number;

export const METODOS = {
  izq: 'por la izquierda',
  der: 'por la derecha',
  medio: 'por el punto medio',
  trapecio: 'trapecios',
  simpson: 'Simpson',
  infimo: 'ínfimo (suma inferior)',
  supremo: 'supremo (suma superior)',
} as const;
export type Metodo = keyof typeof METODOS;

/** The piece [x0, x1], its height, and the point where the height was taken. */
export interface Rectangulo {
  x0: number;
  x1: number;
  y: number;
  xm: number;
}

export interface SumaRiemann {
  rects: Rectangulo[];
  suma: number;
  /** Negative when b < a. */
  ancho: number;
  metodo: Metodo;
  nombre: string;
  n: number;
  a: number;
  b: number;
  /** Only when a = b: there is nothing to draw. */
  vacio?: true;
}

const TOPE = 20_000;
const MUESTRAS = 12;

type Altura = (f: Funcion, x0: number, x1: number) => { y: number; xm: number };
const en = (f: Funcion, xm: number) => ({ y: f(xm), xm });

/** The extreme of some samples of the piece: close enough to what is drawn, for any function. */
const extremo =
  (mejor: (y: number, hasta: number) => boolean): Altura =>
  (f, x0, x1) => {
    let r = en(f, x0);
    for (let k = 1; k <= MUESTRAS; k++) {
      const s = en(f, k === MUESTRAS ? x1 : x0 + ((x1 - x0) * k) / MUESTRAS);
      if (Number.isFinite(s.y) && mejor(s.y, r.y)) r = s;
    }
    return r;
  };

const ALTURAS: Record<Metodo, Altura> = {
  izq: (f, x0) => en(f, x0),
  der: (f, _, x1) => en(f, x1),
  medio: (f, x0, x1) => en(f, (x0 + x1) / 2),
  trapecio: (f, x0, x1) => ({ y: (f(x0) + f(x1)) / 2, xm: (x0 + x1) / 2 }),
  simpson: (f, x0) => en(f, x0),
  infimo: extremo((y, hasta) => y < hasta),
  supremo: extremo((y, hasta) => y > hasta),
};

const esMetodo = (m: unknown): m is Metodo => typeof m === 'string' && Object.hasOwn(METODOS, m);

function compruebaPartes(n: number, metodo: Metodo): void {
  if (!(n >= 1)) throw new RiemannError('El número de partes tiene que ser 1 o más.');
  if (n > TOPE) throw new RiemannError('Veinte mil partes son demasiadas para dibujarlas: baja el número.');
  if (metodo === 'simpson' && n % 2) {
    throw new RiemannError(`La regla de Simpson necesita un número PAR de partes; tienes ${n}.`);
  }
}

/** No sum comes from a value that the function did not give. */
function exige(y: number, x: number): number {
  if (Number.isFinite(y)) return y;
  throw new RiemannError(`La función no se pudo calcular en x = ${Number(x.toPrecision(6))}.`);
}

/** A number, also from the text of a field; nothing for an empty one. */
const aNumero = (x: unknown): number =>
  typeof x === 'string' && x.trim() ? Number(x) : typeof x === 'number' ? x : NaN;

/** The sum of f over n pieces of [a, b], with the rectangles to draw. An unknown method sums by the left ends. */
export function riemann(
  f: Funcion,
  desde: number | string,
  hasta: number | string,
  n: number | string,
  metodo?: string,
): SumaRiemann {
  if (typeof f !== 'function') throw new RiemannError('Hace falta una función que evaluar.');
  const [a, b] = [aNumero(desde), aNumero(hasta)];
  if (!Number.isFinite(a) || !Number.isFinite(b)) {
    throw new RiemannError('Los extremos del intervalo tienen que ser números.');
  }
  const m = esMetodo(metodo) ? metodo : 'izq';
  const partes = Math.round(aNumero(n));
  compruebaPartes(partes, m);
  const datos = { metodo: m, nombre: METODOS[m], n: partes, a, b };
  if (a === b) return { rects: [], suma: 0, ancho: 0, ...datos, vacio: true };

  const h = (b - a) / partes;
  // The last end is b itself: rounding past it would leave the domain of √(b − x).
  const x = (i: number) => (i === partes ? b : a + i * h);
  const rects = Array.from({ length: partes }, (_, i): Rectangulo => {
    const [x0, x1] = [x(i), x(i + 1)];
    const { y, xm } = ALTURAS[m](f, x0, x1);
    return { x0, x1, y: exige(y, xm), xm };
  });
  const total = m === 'simpson' ? sumaSimpson(rects, exige(f(b), b)) : rects.reduce((s, r) => s + r.y, 0);
  return { rects, suma: total * h, ancho: h, ...datos };
}

/** Simpson's sum in units of the width, from the left heights and the value at the far end. */
const sumaSimpson = (rects: Rectangulo[], final: number): number =>
  rects.reduce((s, r, i) => s + r.y * (i === 0 ? 1 : i % 2 ? 4 : 2), final) / 3;

/** The value that sums are compared with; NaN where there is none. */
export const integralFina = (f: Funcion, a: number, b: number): number => integra(f, a, b).valor ?? Number.NaN;
