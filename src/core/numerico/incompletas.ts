import { lnBeta, lnGamma } from './gamma';

/** Regularised incomplete gamma and beta functions and the error functions. NaN outside the domain. */

const MINIMO = 1e-300;
const EPS = 2 * Number.EPSILON;
const vueltas = (x: number): number => 200 + 20 * Math.sqrt(x);
const conSuelo = (x: number): number => (Math.abs(x) < MINIMO ? MINIMO : x);

const vale = (a: number, x: number): boolean => a > 0 && x >= 0;
const lnFrente = (a: number, x: number): number => a * Math.log(x) - x - lnGamma(a);

function serieP(a: number, x: number): number {
  if (x === 0) return 0;
  let termino = 1 / a;
  let s = termino;
  const tope = vueltas(a);
  for (let i = 1; i < tope; i++) {
    termino *= x / (a + i);
    s += termino;
    if (termino < s * EPS) return s * Math.exp(lnFrente(a, x));
  }
  return Number.NaN;
}

function lnFraccionQ(a: number, x: number): number {
  let b = x + 1 - a;
  let c = 1 / MINIMO;
  let d = 1 / conSuelo(b);
  let h = d;
  const tope = vueltas(x);
  for (let i = 1; i < tope; i++) {
    const an = -i * (i - a);
    b += 2;
    d = 1 / conSuelo(an * d + b);
    c = conSuelo(b + an / c);
    h *= d * c;
    if (Math.abs(d * c - 1) < EPS) return lnFrente(a, x) + Math.log(h);
  }
  return Number.NaN;
}

/** P(a, x), the lower part. */
export function gammaP(a: number, x: number): number {
  if (!vale(a, x)) return Number.NaN;
  if (x === Number.POSITIVE_INFINITY) return 1;
  return x < a + 1 ? serieP(a, x) : 1 - Math.exp(lnFraccionQ(a, x));
}

/** Q(a, x) = 1 − P(a, x), right to the last digits in its tail. */
export function gammaQ(a: number, x: number): number {
  if (!vale(a, x)) return Number.NaN;
  if (x === Number.POSITIVE_INFINITY) return 0;
  return x < a + 1 ? 1 - serieP(a, x) : Math.exp(lnFraccionQ(a, x));
}

/** ln Q(a, x), finite where Q itself is below the smallest double. */
export function lnGammaQ(a: number, x: number): number {
  if (!vale(a, x)) return Number.NaN;
  return x < a + 1 ? Math.log1p(-serieP(a, x)) : lnFraccionQ(a, x);
}

function fraccionBeta(a: number, b: number, x: number): number {
  let c = 1;
  let d = 1 / conSuelo(1 - ((a + b) * x) / (a + 1));
  let h = d;
  const paso = (alfa: number): number => {
    d = 1 / conSuelo(1 + alfa * d);
    c = conSuelo(1 + alfa / c);
    h *= d * c;
    return d * c;
  };
  const tope = vueltas(Math.max(a, b));
  for (let m = 1; m < tope; m++) {
    paso((m * (b - m) * x) / ((a - 1 + 2 * m) * (a + 2 * m)));
    const delta = paso((-(a + m) * (a + b + m) * x) / ((a + 2 * m) * (a + 1 + 2 * m)));
    if (Math.abs(delta - 1) < EPS) return h;
  }
  return Number.NaN;
}

/** I_x(a, b) */
export function betaI(a: number, b: number, x: number): number {
  if (!(a > 0 && b > 0 && x >= 0 && x <= 1)) return Number.NaN;
  if (x === 0 || x === 1) return x;
  const frente = Math.exp(a * Math.log(x) + b * Math.log1p(-x) - lnBeta(a, b));
  if (x < (a + 1) / (a + b + 2)) return (frente * fraccionBeta(a, b, x)) / a;
  return 1 - (frente * fraccionBeta(b, a, 1 - x)) / b;
}

export const erf = (z: number): number => (z < 0 ? -1 : 1) * gammaP(0.5, z * z);
export const erfc = (z: number): number => (z < 0 ? 1 + gammaP(0.5, z * z) : gammaQ(0.5, z * z));
/** ln erfc(z), finite for any z. */
export const lnErfc = (z: number): number => (z < 0 ? Math.log(erfc(z)) : lnGammaQ(0.5, z * z));
