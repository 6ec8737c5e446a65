/*
 * Supplies numbers for statistical drawings: a least-squares line, a repeatable set of sample
 * means with their histogram places, and four probability functions. The means come from a fixed
 * seed and are kept in tcl after the first call, so later calls share one object.
 */
import { aleatorio } from '../../../math/estadistica/muestreo/simula';

export interface Recta {
  a: number;
  b: number;
  r2: number;
  r: number;
  s: number;
  mx: number;
  sxx: number;
  n: number;
}

/** The line of least squares. */
export function ols(X: readonly number[], Y: readonly number[]): Recta {
  const n = X.length;
  const media = (v: readonly number[]): number => v.reduce((suma, x) => suma + x, 0) / n;
  const [mx, my] = [media(X), media(Y)];
  let [sxx, sxy, syy] = [0, 0, 0];
  for (const [i, x] of X.entries()) {
    const [dx, dy] = [x - mx, Y[i]! - my];
    sxx += dx * dx;
    sxy += dx * dy;
    syy += dy * dy;
  }
  const b = sxy / sxx;
  // Rounding can push a perfect fit slightly below zero, which would make the square root for s
  // NaN.
  const sse = Math.max(0, syy - b * sxy);
  // Needs at least three points, as s divides by n − 2, and neither X nor Y may be constant, or a
  // sum of squares in a divisor is 0.
  return {
    a: my - b * mx,
    b,
    r2: 1 - sse / syy,
    r: sxy / Math.sqrt(sxx * syy),
    s: Math.sqrt(sse / (n - 2)),
    mx,
    sxx,
    n,
  };
}

export interface Medias {
  medias: readonly number[];
  muestras: readonly (readonly number[])[];
  bin: readonly number[];
  pila: readonly number[];
  media: number;
  desv: number;
}

export const X0 = 0.4;
export const ANCHO_BIN = 0.05;

let tcl: Medias | undefined;

/** 400 means of 30 waits each, and where each falls in its histogram. Worked out when they are first shown. */
export function medias(): Medias {
  if (tcl) return tcl;
  const siguiente = aleatorio(1);
  const salen: number[] = [];
  const muestras: number[][] = [];
  for (let i = 0; i < 400; i++) {
    // Turns a uniform number into an exponential wait of mean 1. The limits keep the logarithm
    // finite: the longest wait is about 27.6.
    const muestra = Array.from({ length: 30 }, () => -Math.log(1 - Math.min(1 - 1e-12, Math.max(1e-12, siguiente()))));
    if (i < 3) muestras.push(muestra);
    salen.push(muestra.reduce((suma, x) => suma + x, 0) / 30);
  }
  // A mean of 0.99 falls in bin floor(0.59 / 0.05) = 11.
  const bin = salen.map((m) => Math.floor((m - X0) / ANCHO_BIN));
  // Height in its column: how many means up to and including this one share the bin, starting at
  // 1.
  const pila = bin.map((b, i) => bin.slice(0, i + 1).filter((otro) => otro === b).length);
  const media = salen.reduce((suma, x) => suma + x, 0) / 400;
  const desv = Math.sqrt(salen.reduce((suma, x) => suma + (x - media) ** 2, 0) / 399);
  tcl = { medias: salen, muestras, bin, pila, media, desv };
  return tcl;
}

const factorial = (n: number): number => (n < 2 ? 1 : n * factorial(n - 1));
export const binom = (n: number, p: number, x: number): number =>
  (factorial(n) / factorial(x) / factorial(n - x)) * p ** x * (1 - p) ** (n - x);
export const poisson = (l: number, x: number): number => (Math.exp(-l) * l ** x) / factorial(x);
export const fiNormal = (x: number, m = 0, s = 1): number =>
  Math.exp(-(((x - m) / s) ** 2) / 2) / (s * Math.sqrt(2 * Math.PI));
export const tStudent3 = (x: number): number => 2 / (Math.PI * Math.sqrt(3) * (1 + (x * x) / 3) ** 2);
