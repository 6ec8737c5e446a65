/*
 * Computes the normal distribution function from erfc, and its inverse from a rational first guess
 * that one step against Fi then corrects. Probabilities above ½ are mirrored to the lower half,
 * where Fi keeps its relative precision.
 */
import { erfc } from './incompletas';

/** Φ(z), the standard normal distribution function, with its relative precision in the lower tail. */
export const Fi = (z: number): number => erfc(-z / Math.SQRT2) / 2;

/**
 * Coefficients stand highest power first, as horner reads them: A over B serves the centre, C over
 * D the tail.
 */
const A = [
  -3.969683028665376e1, 2.209460984245205e2, -2.759285104469687e2, 1.38357751867269e2, -3.066479806614716e1,
  2.506628277459239,
];
const B = [
  -5.447609879822406e1, 1.615858368580409e2, -1.556989798598866e2, 6.680131188771972e1, -1.328068155288572e1, 1,
];
const C = [
  -7.784894002430293e-3, -3.223964580411365e-1, -2.400758277161838, -2.549732539343734, 4.374664141464968,
  2.938163982698783,
];
const D = [7.784695709041462e-3, 3.224671290700398e-1, 2.445134137142996, 3.754408661907416, 1];
const horner = (c: number[], x: number): number => c.reduce((s, k) => s * x + k, 0);

function aproximada(p: number): number {
  if (p < 0.02425) {
    const q = Math.sqrt(-2 * Math.log(p));
    return horner(C, q) / horner(D, q);
  }
  const q = p - 0.5;
  return (q * horner(A, q * q)) / horner(B, q * q);
}

/** Φ⁻¹(p), refined against Φ to full precision; ∓∞ at 0 and 1. */
export function FiInversa(p: number): number {
  if (!(p >= 0 && p <= 1)) return Number.NaN;
  if (p === 0) return Number.NEGATIVE_INFINITY;
  if (p > 0.5) return p === 1 ? Number.POSITIVE_INFINITY : -FiInversa(1 - p);
  const x = aproximada(p);
  // The error in p divided by the density at x is Newton's step; the divisor 1 + x·u/2 below makes
  // it Halley's.
  const u = (Fi(x) - p) * Math.sqrt(2 * Math.PI) * Math.exp((x * x) / 2);
  // For the tiniest p the exponential overflows, and the first guess is returned as it is.
  return Number.isFinite(u) ? x - u / (1 + (x * u) / 2) : x;
}
