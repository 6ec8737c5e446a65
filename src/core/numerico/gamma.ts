/** The gamma family on real arguments. Every function is NaN at its poles and for what is not a number. */

const RAIZ_2PI = Math.sqrt(2 * Math.PI);
const LN_RAIZ_2PI = 0.9189385332046727;
const LANCZOS = [
  0.99999999999980993, 676.5203681218851, -1259.1392167224028, 771.32342877765313, -176.61502916214059,
  12.507343278686905, -0.13857109526572012, 9.9843695780195716e-6, 1.5056327351493116e-7,
];
/** From here on Stirling's series replaces Lanczos' sum, which loses digits as x grows. */
const X_STIRLING = 20;

/** sin(πx), exact at whole and half-whole x. */
export function sinPi(x: number): number {
  const r = x % 2;
  if (r === 0 || Math.abs(r) === 1) return 0;
  if (r === 0.5 || r === -1.5) return 1;
  if (r === -0.5 || r === 1.5) return -1;
  return Math.sin(Math.PI * r);
}

/** cos(πx), exact at whole and half-whole x. */
export function cosPi(x: number): number {
  const r = Math.abs(x % 2);
  if (r === 0.5 || r === 1.5) return 0;
  return Math.cos(Math.PI * r);
}

export const esPolo = (x: number): boolean => x <= 0 && Number.isInteger(x);

function stirling(x: number): number {
  const r = 1 / (x * x);
  return (1 / 12 - r * (1 / 360 - r * (1 / 1260 - r * (1 / 1680 - r * (1 / 1188 - (r * 691) / 360360))))) / x;
}

const lanczos = (y: number): number => LANCZOS.reduce((s, c, i) => (i ? s + c / (y + i) : c), 0);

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
  if (Number.isNaN(x) || esPolo(x) || x === Number.NEGATIVE_INFINITY) return Number.NaN;
  if (Number.isInteger(x)) return factorial(x - 1);
  if (x > 172) return Number.POSITIVE_INFINITY;
  if (x < 0.5) return Math.PI / (sinPi(x) * gamma(1 - x));
  if (x >= X_STIRLING) {
    const r = x ** ((x - 0.5) / 2) * Math.exp(-x / 2);
    return RAIZ_2PI * r * r * Math.exp(stirling(x));
  }
  const y = x - 1;
  const t = y + 7.5;
  return RAIZ_2PI * t ** (y + 0.5) * Math.exp(-t) * lanczos(y);
}

/** ln|Γ(x)| */
export function lnGamma(x: number): number {
  if (Number.isNaN(x) || esPolo(x) || x === Number.NEGATIVE_INFINITY) return Number.NaN;
  if (x === Number.POSITIVE_INFINITY) return x;
  if (x < 0.5) return Math.log(Math.PI / Math.abs(sinPi(x))) - lnGamma(1 - x);
  if (x >= X_STIRLING) return (x - 0.5) * Math.log(x) - x + LN_RAIZ_2PI + stirling(x);
  const y = x - 1;
  const t = y + 7.5;
  return LN_RAIZ_2PI + (y + 0.5) * Math.log(t) - t + Math.log(lanczos(y));
}

/** The sign of Γ(x): 1 or −1. */
export function signoGamma(x: number): number {
  if (Number.isNaN(x) || esPolo(x)) return Number.NaN;
  return x > 0 || Math.floor(x) % 2 === 0 ? 1 : -1;
}

/** ln|B(a, b)| */
export function lnBeta(a: number, b: number): number {
  return lnGamma(a) + lnGamma(b) - lnGamma(a + b);
}

/** ψ(x), the derivative of ln Γ. */
export function digamma(x: number): number {
  if (Number.isNaN(x) || esPolo(x) || x === Number.NEGATIVE_INFINITY) return Number.NaN;
  if (x < 0) return digamma(1 - x) - (Math.PI * cosPi(x)) / sinPi(x);
  let s = 0;
  let y = x;
  for (; y < 10; y++) s -= 1 / y;
  const r = 1 / (y * y);
  const cola =
    r * (1 / 12 - r * (1 / 120 - r * (1 / 252 - r * (1 / 240 - r * (1 / 132 - r * (691 / 32760 - r / 12))))));
  return s + Math.log(y) - 0.5 / y - cola;
}
