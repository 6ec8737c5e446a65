/** The gamma family on real arguments. Every function is NaN at its poles and for what is not a number. */

const RAIZ_2PI = Math.sqrt(2 * Math.PI);
const LN_RAIZ_2PI = 0.9189385332046728;
/** 1 − γ, and ζ(k) − 1 from k = 2 on: the coefficients of ln Γ around 2. */
const UNO_MENOS_GAMMA = 0.42278433509846713;
const ZETA = [
  0.6449340668482264, 0.2020569031595943, 0.08232323371113819, 0.03692775514336993, 0.01734306198444914,
  0.008349277381922827, 0.00407735619794434, 0.0020083928260822143, 0.0009945751278180853, 0.0004941886041194645,
  0.0002460865533080483, 0.00012271334757848915, 6.124813505870483e-5, 3.058823630702049e-5, 1.528225940865187e-5,
  7.637197637899763e-6, 3.81729326499984e-6, 1.908212716553939e-6, 9.539620338727962e-7, 4.769329867878064e-7,
  2.38450502727733e-7, 1.1921992596531106e-7, 5.960818905125948e-8, 2.980350351465228e-8, 1.4901554828365043e-8,
];
/** From here on Stirling's series; below, the series around 2 and the recurrence, which lose no digits at 1 and 2. */
const X_STIRLING = 20;

/** sin(πx), exact at whole and half-whole x and with all its digits near them. */
export function sinPi(x: number): number {
  const r = x % 2;
  const medios = Math.round(2 * r);
  const f = Math.PI * (r - medios / 2);
  const cuarto = ((medios % 4) + 4) % 4;
  const y = cuarto % 2 ? Math.cos(f) : Math.sin(f);
  return (cuarto > 1 ? -y : y) + 0;
}

/** cos(πx), with the same care. */
export const cosPi = (x: number): number => sinPi(0.5 - Math.abs(x % 2));

export const esPolo = (x: number): boolean => x <= 0 && Number.isInteger(x);
const sinValor = (x: number): boolean => !(x > Number.NEGATIVE_INFINITY) || esPolo(x);

/** ln Γ(x) less Stirling's formula (x − ½)·ln x − x + ½·ln 2π, for x from 20 on. */
export function stirling(x: number): number {
  const r = 1 / (x * x);
  return (1 / 12 - r * (1 / 360 - r * (1 / 1260 - r * (1 / 1680 - r * (1 / 1188 - (r * 691) / 360360))))) / x;
}

/** ln Γ(2 + z) for |z| ≤ ½ */
function lnCercaDeDos(z: number): number {
  let s = 0;
  for (let i = ZETA.length - 1; i >= 0; i--) s = ZETA[i]! / (i + 2) - z * s;
  return z * (UNO_MENOS_GAMMA + z * s);
}

/** x = 2 + n + z with |z| ≤ ½; the product (x − 1)(x − 2)… of n factors takes Γ(2 + z) to Γ(x). */
function baja(x: number): { z: number; producto: number } {
  const n = Math.round(x) - 2;
  let producto = 1;
  for (let i = 1; i <= n; i++) producto *= x - i;
  return { z: x - n - 2, producto };
}

/** Γ(n + 1); +∞ when it does not fit in a double. */
export function factorial(n: number): number {
  if (!Number.isInteger(n)) return gamma(n + 1);
  if (n < 0) return Number.NaN;
  if (n > 170) return Number.POSITIVE_INFINITY;
  let p = 1;
  for (let i = 2; i <= n; i++) p *= i;
  return p;
}

export function gamma(x: number): number {
  if (sinValor(x)) return Number.NaN;
  if (Number.isInteger(x)) return factorial(x - 1);
  if (x < 0) return -Math.PI / (x * sinPi(x)) / gamma(-x);
  if (x < 0.5) return Math.exp(lnCercaDeDos(x)) / (x * (1 + x));
  if (x < 1.5) return Math.exp(lnCercaDeDos(x - 1)) / x;
  if (x < X_STIRLING) {
    const { z, producto } = baja(x);
    return Math.exp(lnCercaDeDos(z)) * producto;
  }
  if (x > 172) return Number.POSITIVE_INFINITY;
  // Half the power at a time: the whole one overflows before Γ does.
  const r = x ** ((x - 0.5) / 2) * Math.exp(-x / 2);
  return RAIZ_2PI * r * r * Math.exp(stirling(x));
}

/** ln|Γ(x)| */
export function lnGamma(x: number): number {
  if (sinValor(x)) return Number.NaN;
  if (x === Number.POSITIVE_INFINITY) return x;
  if (x < 0) return Math.log(Math.PI / Math.abs(x * sinPi(x))) - lnGamma(-x);
  if (x < 0.5) return lnCercaDeDos(x) - Math.log1p(x) - Math.log(x);
  if (x < 1.5) return lnCercaDeDos(x - 1) - Math.log1p(x - 1);
  if (x < X_STIRLING) {
    const { z, producto } = baja(x);
    return lnCercaDeDos(z) + Math.log(producto);
  }
  return (x - 0.5) * Math.log(x) - x + LN_RAIZ_2PI + stirling(x);
}

/** The sign of Γ(x): 1 or −1. */
export function signoGamma(x: number): number {
  if (sinValor(x)) return Number.NaN;
  return x > 0 || Math.floor(x) % 2 === 0 ? 1 : -1;
}

/** ln|B(a, b)|, without subtracting the large logarithms of large arguments. */
export function lnBeta(a: number, b: number): number {
  const [p, q] = a < b ? [a, b] : [b, a];
  if (!(p > 0 && q >= X_STIRLING)) return lnGamma(a) + lnGamma(b) - lnGamma(a + b);
  const resto = stirling(q) - stirling(p + q);
  if (p < X_STIRLING) return lnGamma(p) + resto - (q - 0.5) * Math.log1p(p / q) - p * (Math.log(p + q) - 1);
  return LN_RAIZ_2PI + stirling(p) + resto - Math.log(q) / 2 - (p - 0.5) * Math.log1p(q / p) - q * Math.log1p(p / q);
}

/** ψ(2 + z) for |z| ≤ ½ */
function psiCercaDeDos(z: number): number {
  let s = 0;
  for (let i = ZETA.length - 1; i >= 0; i--) s = ZETA[i]! - z * s;
  return UNO_MENOS_GAMMA + z * s;
}

/** ψ(x), the derivative of ln Γ. */
export function digamma(x: number): number {
  if (sinValor(x)) return Number.NaN;
  if (x < 0) return digamma(-x) - 1 / x - (Math.PI * cosPi(x)) / sinPi(x);
  if (x < 0.5) return psiCercaDeDos(x) - 1 / (1 + x) - 1 / x;
  if (x < 1.5) return psiCercaDeDos(x - 1) - 1 / x;
  if (x < 10) {
    const n = Math.round(x) - 2;
    let s = psiCercaDeDos(x - n - 2);
    for (let i = 1; i <= n; i++) s += 1 / (x - i);
    return s;
  }
  const r = 1 / (x * x);
  const cola =
    r * (1 / 12 - r * (1 / 120 - r * (1 / 252 - r * (1 / 240 - r * (1 / 132 - r * (691 / 32760 - r / 12))))));
  return Math.log(x) - 0.5 / x - cola;
}
