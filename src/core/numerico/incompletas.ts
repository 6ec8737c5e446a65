import { lnErfc } from './error';
import { frenteBeta, frenteGamma, restoLog } from './frentes';

/** Regularised incomplete gamma and beta functions and the error functions. NaN outside the domain. */

export { erf, erfc, lnErfc } from './error';

const MINIMO = 1e-300;
const EPS = 4 * Number.EPSILON;
/** Rounds grow with the root of the parameter; past the cap the answer is NaN, not a frozen page. */
const vueltas = (a: number): number => Math.min(100 + 20 * Math.sqrt(a), 1e6);
const conSuelo = (x: number): number => (Math.abs(x) < MINIMO ? MINIMO : x);

const vale = (a: number, x: number): boolean => a > 0 && a < Number.POSITIVE_INFINITY && x >= 0;

/** P(a, x) without its front factor. */
function serieP(a: number, x: number): number {
  let termino = 1 / a;
  let s = termino;
  const tope = vueltas(a);
  for (let i = 1; i < tope; i++) {
    termino *= x / (a + i);
    s += termino;
    if (termino < s * Number.EPSILON) return s;
  }
  return Number.NaN;
}

/** Q(a, x) without its front factor, by the modified Lentz method. */
function fraccionQ(a: number, x: number): number {
  let b = x + 1 - a;
  let c = 1 / MINIMO;
  let d = 1 / conSuelo(b);
  let h = d;
  const tope = vueltas(a);
  for (let i = 1; i < tope; i++) {
    const an = -i * (i - a);
    b += 2;
    d = 1 / conSuelo(an * d + b);
    c = conSuelo(b + an / c);
    h *= d * c;
    if (Math.abs(d * c - 1) < EPS) return h;
  }
  return Number.NaN;
}

/** From here on Temme's expansion around x = a: its cost does not grow with a. */
const A_TEMME = 1e7;

/** ln Q(a, x) and ln P(a, x) for a very large. */
function lnTemme(a: number, x: number, signo: 1 | -1): number {
  const u = (x - a) / a;
  const eta = Math.sign(u) * Math.sqrt(2 * restoLog(u));
  const z = signo * eta * Math.sqrt(a / 2);
  const c = -1 / 3 + eta * (1 / 12 - eta * (2 / 135 - eta / 864)) - 1 / (540 * a);
  const ln = lnErfc(z);
  return ln - Math.LN2 + Math.log1p((signo * c * 2 * Math.exp(-z * z - ln)) / Math.sqrt(2 * Math.PI * a));
}

/** P(a, x), the lower part. */
export function gammaP(a: number, x: number): number {
  if (!vale(a, x)) return Number.NaN;
  if (x === 0) return 0;
  if (x === Number.POSITIVE_INFINITY) return 1;
  if (a > A_TEMME) return Math.exp(lnTemme(a, x, -1));
  return x < a + 1 ? frenteGamma(a, x) * serieP(a, x) : 1 - frenteGamma(a, x) * fraccionQ(a, x);
}

/** Q(a, x) = 1 − P(a, x), right to the last digits in its tail. */
export function gammaQ(a: number, x: number): number {
  if (!vale(a, x)) return Number.NaN;
  if (x === Number.POSITIVE_INFINITY) return 0;
  if (a > A_TEMME) return Math.exp(lnTemme(a, x, 1));
  return x < a + 1 ? 1 - gammaP(a, x) : frenteGamma(a, x) * fraccionQ(a, x);
}

/** I_x(a, b) without its front factor. */
function fraccionBeta(a: number, b: number, x: number): number {
  let c = 1;
  let d = 1 / conSuelo(1 - ((a + b) * x) / (a + 1));
  let h = d;
  const tope = vueltas(Math.max(a, b));
  for (let m = 1; m < tope; m++) {
    const par = (m * (b - m) * x) / ((a - 1 + 2 * m) * (a + 2 * m));
    d = 1 / conSuelo(1 + par * d);
    c = conSuelo(1 + par / c);
    h *= d * c;
    const impar = (-(a + m) * (a + b + m) * x) / ((a + 2 * m) * (a + 1 + 2 * m));
    d = 1 / conSuelo(1 + impar * d);
    c = conSuelo(1 + impar / c);
    h *= d * c;
    if (Math.abs(d * c - 1) < EPS) return h / a;
  }
  return Number.NaN;
}

/** I_x(a, b); `y` is 1 − x where the caller knows it better. */
export function betaI(a: number, b: number, x: number, y = 1 - x): number {
  if (!(a > 0 && b > 0 && x >= 0 && x <= 1)) return Number.NaN;
  if (x === 0 || y === 0) return x === 0 ? 0 : 1;
  const frente = frenteBeta(a, b, x, y);
  return x < (a + 1) / (a + b + 2) ? frente * fraccionBeta(a, b, x) : 1 - frente * fraccionBeta(b, a, y);
}
