import { gamma, lnBeta, lnGamma, stirling } from './gamma';

/**
 * The powers that stand before the incomplete gamma and beta functions, and that are the gamma, Poisson, beta and
 * binomial laws themselves. For large parameters their logarithms are huge and cancel, so they are formed around
 * the peak instead.
 */

const GRANDE = 20;

/** u − ln(1 + u), with its digits for small u. */
export function restoLog(u: number): number {
  if (Math.abs(u) > 0.4) return u - Math.log1p(u);
  const r = u / (2 + u);
  const q = r * r;
  let s = 0;
  for (let k = 37; k >= 3; k -= 2) s = s * q + 1 / k;
  return r * (u - 2 * q * s);
}

/** ln of x^a·e^(−x)/Γ(a) */
function lnFrenteGamma(a: number, x: number): number {
  if (a < GRANDE) return a * Math.log(x) - x - lnGamma(a);
  return Math.log(a / (2 * Math.PI)) / 2 - stirling(a) - a * restoLog((x - a) / a);
}

/** x^a·e^(−x)/Γ(a) for a > 0 and x ≥ 0. A Poisson mass is frenteGamma(k + 1, λ)/λ. */
export const frenteGamma = (a: number, x: number): number =>
  a < GRANDE && x < 700 ? (x ** a * Math.exp(-x)) / gamma(a) : Math.exp(lnFrenteGamma(a, x));

/** x^a·(1 − x)^b/B(a, b) for a, b > 0 and 0 ≤ x ≤ 1; `y` is 1 − x where the caller knows it better. */
export function frenteBeta(a: number, b: number, x: number, y = 1 - x): number {
  if (Math.min(a, b) < GRANDE) {
    const [lnX, lnY] = x < 0.5 ? [Math.log(x), Math.log1p(-x)] : [Math.log1p(-y), Math.log(y)];
    return Math.exp(a * lnX + b * lnY - lnBeta(a, b));
  }
  const n = a + b;
  const hueco = x < 0.5 ? a - n * x : n * y - b;
  const exponente = a * restoLog(-hueco / a) + b * restoLog(hueco / b);
  return Math.sqrt((a / n) * (b / (2 * Math.PI))) * Math.exp(stirling(n) - stirling(a) - stirling(b) - exponente);
}
