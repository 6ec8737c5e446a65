/** Complex numbers as exact fractions (re + i·im)/d, to tell the true solution of a circuit. */
export interface Fraccion {
  re: bigint;
  im: bigint;
  d: bigint;
}

const abs = (x: bigint): bigint => (x < 0n ? -x : x);
/**
 * Remainders keep the sign of negative numbers, so abs is taken at the end; of 0 and 0 it gives 0.
 */
const mcd = (a: bigint, b: bigint): bigint => (b ? mcd(b, a % b) : abs(a));

function reduce(re: bigint, im: bigint, d: bigint): Fraccion {
  // The sign of d goes into k, which leaves every reduced denominator positive; d must not be 0.
  const k = mcd(mcd(re, im), d) * (d < 0n ? -1n : 1n);
  return { re: re / k, im: im / k, d: d / k };
}

/** A double is a fraction. */
function enteros(x: number): [bigint, bigint] {
  let [n, e] = [x, 0];
  // Doubling only moves the exponent, so nothing is lost: 0.75 becomes 3 over 4 in two steps. The
  // number must be finite, or the loop would not end.
  while (!Number.isInteger(n)) [n, e] = [n * 2, e + 1];
  return [BigInt(n), 1n << BigInt(e)];
}

export function exacta(re: number, im = 0): Fraccion {
  const [[a, p], [b, q]] = [enteros(re), enteros(im)];
  return reduce(a * q, b * p, p * q);
}

export const mas = (a: Fraccion, b: Fraccion): Fraccion =>
  reduce(a.re * b.d + b.re * a.d, a.im * b.d + b.im * a.d, a.d * b.d);
export const por = (a: Fraccion, b: Fraccion): Fraccion =>
  reduce(a.re * b.re - a.im * b.im, a.re * b.im + a.im * b.re, a.d * b.d);
export const menos = (a: Fraccion): Fraccion => ({ re: -a.re, im: -a.im, d: a.d });
/**
 * Multiplies by the conjugate: d · (re − i·im) / (re² + im²). Zero has no inverse and makes the
 * bigint division throw.
 */
export const inversa = (a: Fraccion): Fraccion => reduce(a.re * a.d, -a.im * a.d, a.re ** 2n + a.im ** 2n);
export const esCero = (a: Fraccion): boolean => !a.re && !a.im;

/** The nearest doubles. */
export function redonda({ re, im, d }: Fraccion): { re: number; im: number } {
  const parte = (x: bigint): number => {
    if (!x) return 0;
    const bits = abs(x).toString(2).length - d.toString(2).length;
    // Scales the quotient to about 80 bits before the whole division cuts it off, well beyond the
    // 53 that a double keeps.
    const e = BigInt(80 - bits);
    return Number(e > 0n ? (x << e) / d : x / (d << -e)) * 2 ** -Number(e);
  };
  return { re: parte(re), im: parte(im) };
}

/** The x of A·x = b, by elimination. */
export function despejaExacta(A: Fraccion[][], b: Fraccion[]): Fraccion[] {
  const M = A.map((f, i) => [...f, b[i]!]);
  for (const k of M.keys()) {
    // Any pivot that is not zero will do, as exact fractions do not round. A singular matrix has
    // none, and the lines below then throw.
    const p = M.findIndex((f, i) => i >= k && !esCero(f[k]!));
    [M[k], M[p]] = [M[p]!, M[k]!];
    const uno = inversa(M[k]![k]!);
    M[k] = M[k]!.map((x) => por(x, uno));
    for (const i of M.keys()) {
      // Clears the column above the pivot as well as below, so the last column ends up as x
      // without substituting back.
      const veces = menos(M[i]![k]!);
      if (i !== k && !esCero(veces)) M[i] = M[i]!.map((x, j) => mas(x, por(veces, M[k]![j]!)));
    }
  }
  return M.map((f) => f.at(-1)!);
}
