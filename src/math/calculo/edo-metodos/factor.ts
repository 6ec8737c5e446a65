import { adaptativa } from '../../../core/numerico/cuadratura';
import { cruzadas, exactitud, type PuntoRejilla, rejilla } from './exactas';
import type { Funcion, Funcion2, Ventana } from './tipos';

export interface Factor {
  /** The variable on which μ depends. */
  tipo: 'x' | 'y';
  /** Its integral is ln μ. */
  h: Funcion;
  mu: Funcion2;
  /** The largest relative spread of h along a grid line. */
  variacion: number;
  muestras: { x: number; y: number; valor: number }[];
  /** The equation was exact already: μ = 1. */
  nulo: boolean;
  /** Where the integral of h starts. */
  desde: number;
}

/** A quotient; not `firme` where it is mostly the error of the derivatives, since what it divides by is nearly 0. */
interface Lectura {
  y: number;
  firme: boolean;
}

/** The divisor from which on a quotient counts, beside what the derivatives make in the whole window. */
const FLOJO = 1e-3;

/** A case of the textbook: the quotient, the variable that it must depend on, and the other one. */
interface Caso {
  tipo: 'x' | 'y';
  q: (x: number, y: number) => Lectura;
  /** The value of the variable and the number of its grid line. */
  linea: (p: PuntoRejilla) => number;
  lado: number;
  otras: number[];
  desde: number;
}

const desdeElCentro = (lista: number[]): number[] => {
  const centro = (lista[0]! + lista.at(-1)!) / 2;
  return [...lista].sort((a, b) => Math.abs(a - centro) - Math.abs(b - centro));
};

function casos(M: Funcion2, N: Funcion2, v: Ventana, puntos: readonly PuntoRejilla[], x0: number, y0: number): Caso[] {
  const cociente = (signo: 1 | -1, divisor: Funcion2) => {
    return (x: number, y: number): Lectura => {
      const { My, Nx } = cruzadas(M, N, v, x, y);
      const d = divisor(x, y);
      const q = (signo * (My - Nx)) / d;
      const talla = Math.max(Math.abs(My) * (v.y1 - v.y0), Math.abs(Nx) * (v.x1 - v.x0));
      return { y: Number.isFinite(q) ? q : Number.NaN, firme: Number.isFinite(q) && Math.abs(d) >= FLOJO * talla };
    };
  };
  const ys = desdeElCentro(puntos.filter((p) => p.i === 0).map((p) => p.y));
  const xs = desdeElCentro(puntos.filter((p) => p.j === 0).map((p) => p.x));
  return [
    { tipo: 'x', q: cociente(1, N), linea: (p) => p.i, lado: v.x1 - v.x0, otras: ys, desde: x0 },
    { tipo: 'y', q: cociente(-1, M), linea: (p) => p.j, lado: v.y1 - v.y0, otras: xs, desde: y0 },
  ];
}

type Valor = readonly [punto: PuntoRejilla, q: number];

/** The largest spread along a line, beside the values there or beside 1/side where they are near 0. */
function variacionDe({ linea, lado }: Caso, valores: readonly Valor[]): number {
  const lineas = new Map<number, number[]>();
  for (const [p, q] of valores) {
    const previos = lineas.get(linea(p));
    if (previos) previos.push(q);
    else lineas.set(linea(p), [q]);
  }
  const variaciones = [...lineas.values()].map((v) => {
    return (Math.max(...v) - Math.min(...v)) / Math.max(1 / lado, ...v.map(Math.abs));
  });
  return Math.max(0, ...variaciones);
}

/** Pieces into which the side of the window is cut, and how many of them are followed. */
const TRAMOS = 64;
const TRAMOS_MAX = 1000;
/** The quotient comes from differences: a finer integral would follow their rounding. */
const PRECISION = 1e-8;
/** The columns of a drawing integrate over the same places. */
const VISTOS_MAX = 50_000;

/**
 * The integral of h from its start. A potential asks for it thousands of times: what it is at regular places is kept,
 * and each value costs only the short piece from the last of them.
 */
function acumula(h: Funcion, desde: number, paso: number): Funcion {
  const hechos = { mas: [0], menos: [0] };
  const vistos = new Map<number, number>();
  const integra = (v: number): number => {
    const signo = v < desde ? -1 : 1;
    const k = Math.floor(Math.abs(v - desde) / paso);
    if (!(k <= TRAMOS_MAX)) return adaptativa(h, desde, v);
    const en = (i: number): number => desde + signo * i * paso;
    const hecho = signo > 0 ? hechos.mas : hechos.menos;
    for (let i = hecho.length; i <= k; i++) hecho.push(hecho[i - 1]! + adaptativa(h, en(i - 1), en(i), PRECISION));
    return hecho[k]! + adaptativa(h, en(k), v, PRECISION);
  };
  return (v) => {
    const visto = vistos.get(v);
    if (visto !== undefined) return visto;
    if (vistos.size >= VISTOS_MAX) vistos.clear();
    const y = integra(v);
    vistos.set(v, y);
    return y;
  };
}

/** h at v, from the first line across the window that tells it well. */
function leeEn({ tipo, q, otras }: Caso, v: number): Lectura {
  let floja: Lectura = { y: Number.NaN, firme: false };
  for (const w of otras) {
    const lectura = tipo === 'x' ? q(v, w) : q(w, v);
    if (lectura.firme) return lectura;
    if (Number.isNaN(floja.y)) floja = lectura;
  }
  return floja;
}

/** Where numerator and divisor vanish together, as −ln x / (x·ln x) at 1, what the places beside it say. */
function entreVecinos(caso: Caso, v: number): number | null {
  const d = 2 * FLOJO * caso.lado;
  const [a, b, c, e] = [-2, -1, 1, 2].map((k) => leeEn(caso, v + k * d).y) as [number, number, number, number];
  const lista = [a, b, c, e];
  const salto = Math.max(...lista) - Math.min(...lista);
  // Beside a pole they differ much.
  if (!(salto <= 0.1 * Math.max(1 / caso.lado, ...lista.map(Math.abs)))) return null;
  return (4 * (b + c) - (a + e)) / 6;
}

function factorDe(caso: Caso): Pick<Factor, 'h' | 'mu'> {
  const h = (v: number): number => {
    const { y, firme } = leeEn(caso, v);
    return firme ? y : (entreVecinos(caso, v) ?? y);
  };
  const ln = acumula(h, caso.desde, caso.lado / TRAMOS);
  return { h, mu: (x, y) => Math.exp(ln(caso.tipo === 'x' ? x : y)) };
}

/** An integrating factor of M dx + N dy = 0 that depends on x alone or on y alone; null when there is none. */
export function factorIntegrante(M: Funcion2, N: Funcion2, v: Ventana, x0: number, y0: number): Factor | null {
  const nulo = exactitud(M, N, v).exacta;
  const puntos = rejilla(v);
  for (const caso of casos(M, N, v, puntos, x0, y0)) {
    const valores = puntos
      .map((p) => [p, caso.q(p.x, p.y)] as const)
      .filter(([, { firme }]) => firme)
      // In an exact equation the quotient is what rounding left.
      .map(([p, { y }]) => [p, nulo ? 0 : y] as const);
    const variacion = variacionDe(caso, valores);
    if (valores.length < 10 || variacion > 1e-5) continue;
    if (!Number.isFinite(caso.desde)) {
      throw new Error('factorIntegrante: hace falta el punto (x₀, y₀) desde donde se integra h.');
    }
    const muestras = valores.map(([{ x, y }, valor]) => ({ x, y, valor }));
    const { h, mu } = nulo ? { h: () => 0, mu: () => 1 } : factorDe(caso);
    return { tipo: caso.tipo, h, mu, variacion, muestras, nulo, desde: caso.desde };
  }
  return null;
}
