import { frenteBeta } from '../../../core/numerico/frentes';
import { lnBeta, lnGamma } from '../../../core/numerico/gamma';
import { betaI } from '../../../core/numerico/incompletas';

/** The regularised incomplete beta function, x first. */
export const betaIncompleta = (x: number, a: number, b: number): number => betaI(a, b, x);

/** The logarithm of a binomial coefficient. */
export const lnComb = (n: number, k: number): number => -Math.log1p(n) - lnBeta(n - k + 1, k + 1);

/** The binomial coefficient, exact while it fits in a double; 0 outside the triangle. */
export function comb(n: number, k: number): number {
  const [m, j] = [Math.round(n), Math.min(Math.round(k), Math.round(n) - Math.round(k))];
  if (!(j >= 0)) return Number.isNaN(n + k) ? Number.NaN : 0;
  if (j > 1000) return Math.exp(lnComb(m, j));
  let r = 1;
  for (let i = 1; i <= j; i++) {
    const producto = r * (m - j + i);
    r = producto < Number.MAX_SAFE_INTEGER ? producto / i : (r / i) * (m - j + i);
  }
  return r < Number.MAX_SAFE_INTEGER ? Math.round(r) : r;
}

/** P(k successes in n trials); 0 for impossible arguments. */
export function binomialPmf(exitos: number, ensayos: number, p: number): number {
  const k = Math.round(exitos);
  const n = Math.round(ensayos);
  if (!(k >= 0 && k <= n && p >= 0 && p <= 1)) return 0;
  if (p === 0) return k === 0 ? 1 : 0;
  if (p === 1) return k === n ? 1 : 0;
  if (n <= 170) return comb(n, k) * p ** k * (1 - p) ** (n - k);
  return frenteBeta(k + 1, n - k + 1, p) / ((n + 1) * p * (1 - p));
}

/** Terms summed one by one before the Euler-Maclaurin formula takes the rest. */
const DIRECTOS = 50;

/** Σ k⁻ˢ from 1 to n. */
export function armonico(s: number, n: number): number {
  let suma = 0;
  const m = Math.min(n, DIRECTOS);
  for (let k = 1; k <= m; k++) suma += k ** -s;
  if (n <= DIRECTOS) return suma;
  const l = Math.log(n / m);
  const integral = s === 1 ? l : (m ** (1 - s) * Math.expm1((1 - s) * l)) / (1 - s);
  const dif = (f: (x: number) => number): number => f(n) - f(m);
  return (
    suma +
    integral +
    dif((x) => x ** -s) / 2 -
    (s * dif((x) => x ** (-s - 1))) / 12 +
    (s * (s + 1) * (s + 2) * dif((x) => x ** (-s - 3))) / 720 -
    (s * (s + 1) * (s + 2) * (s + 3) * (s + 4) * dif((x) => x ** (-s - 5))) / 30240
  );
}

/** The ascending series, all of its terms positive; scaled on the way so that it never overflows. */
function serieBesselI(n: number, x: number): number {
  const q = (x * x) / 4;
  let [termino, suma, escala] = [1, 1, 0];
  for (let k = 1; termino > suma * 1e-17; k++) {
    termino *= q / (k * (n + k));
    suma += termino;
    if (suma > 1e250) {
      termino /= suma;
      escala += Math.log(suma);
      suma = 1;
    }
  }
  return n * Math.log(x / 2) - lnGamma(n + 1) + escala + Math.log(suma);
}

/** ln Iₙ(x) for a whole n ≥ 0 and x ≥ 0; −∞ where Iₙ is 0. */
export function lnBesselI(n: number, x: number): number {
  if (!(n >= 0 && x >= 0)) return Number.NaN;
  if (x === 0) return n === 0 ? 0 : Number.NEGATIVE_INFINITY;
  if (x < 700 || n * n > x) return serieBesselI(n, x);
  const m = 4 * n * n;
  let [termino, suma] = [1, 1];
  for (let k = 1; k < 60 && Math.abs(termino) > 1e-17; k++) {
    termino *= -(m - (2 * k - 1) ** 2) / (8 * k * x);
    suma += termino;
  }
  return x - Math.log(2 * Math.PI * x) / 2 + Math.log(suma);
}

/** Above this concentration the law is a narrow bell far from the ends of its support. */
const K_ESTRECHA = 40;

/** The variance of the von Mises law around its centre. */
export function varVonMises(kappa: number): number {
  const k = Math.abs(kappa);
  if (!Number.isFinite(k)) return Number.NaN;
  if (k < K_ESTRECHA) {
    const l0 = lnBesselI(0, k);
    let s = 0;
    for (let n = 1; n <= 400; n++) {
      const r = Math.exp(lnBesselI(n, k) - l0) / (n * n);
      s += n % 2 ? -r : r;
      if (r < 1e-18) break;
    }
    return Math.PI ** 2 / 3 + 4 * s;
  }
  const h = 1 / (3 * Math.sqrt(k));
  let [momento, masa] = [0, 0.5];
  for (let x = h; x < Math.PI; x += h) {
    const w = Math.exp(-2 * k * Math.sin(x / 2) ** 2);
    if (w < 1e-25) break;
    momento += x * x * w;
    masa += w;
  }
  return momento / masa;
}
