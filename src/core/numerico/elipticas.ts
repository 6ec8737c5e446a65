/** Complete elliptic integrals, in the parameter m = k², and the mean that they come from. */

/** The arithmetic-geometric mean of two positive numbers. */
export function agm(a: number, b: number): number {
  let [x, y] = [a, b];
  for (let i = 0; i < 60 && Math.abs(x - y) > 2 * Number.EPSILON * x; i++) [x, y] = [(x + y) / 2, Math.sqrt(x * y)];
  return x;
}

/** ∫ √(1 − m·sin²θ) dθ from 0 to π/2, for m ≤ 1. */
export function elipticaE(m: number): number {
  if (m === 1) return 1;
  let [a, b, resto, k] = [1, Math.sqrt(1 - m), 1 - m / 2, 1];
  while (Math.abs(a - b) > 2 * Number.EPSILON * a) {
    const c = (a - b) / 2;
    [a, b, resto, k] = [(a + b) / 2, Math.sqrt(a * b), resto - k * c * c, 2 * k];
  }
  return (Math.PI / (2 * a)) * resto;
}
