import { mcd } from '../../../core/numerico/racional';

/** Counts of any size, exactly. */

/** n!, and 1 for everything below 1. */
export function fact(n: number): bigint {
  let p = 1n;
  for (let i = 2; i <= n; i++) p *= BigInt(i);
  return p;
}

/** n·(n − 1)·… with r factors: 0 when more are taken than there are. */
export function nPr(n: number, r: number): bigint {
  if (r < 0 || r > Math.max(n, 0)) return 0n;
  let p = 1n;
  for (let i = 0; i < r; i++) p *= BigInt(n - i);
  return p;
}

/** The groups of k among n. Nothing can always be taken in one way: nCr(−1, 0) is that of a repetition among 0. */
export function nCr(n: number, k: number): bigint {
  if (k === 0) return 1n;
  if (k < 0 || k > n) return 0n;
  const menor = Math.min(k, n - k);
  let c = 1n;
  // Each partial product is itself such a count.
  for (let i = 1; i <= menor; i++) c = (c * BigInt(n - menor + i)) / BigInt(i);
  return c;
}

/** The groups of r among n kinds that may repeat: r balls in n boxes. */
export const nCR = (n: number, r: number): bigint => nCr(n + r - 1, r);

/** How many numbers up to n share no factor with it. */
export function phi(n: number): number {
  let [resto, r] = [n, n];
  for (let p = 2; p * p <= resto; p++) {
    if (resto % p) continue;
    r -= r / p;
    while (resto % p === 0) resto /= p;
  }
  return resto > 1 ? r - r / resto : r;
}

/** What stays the same under each turn of a table for m, over the number of turns. */
function entreGiros(m: number, g: number, fijas: (d: number) => bigint): bigint {
  let suma = 0n;
  for (let d = 1; d <= g; d++) if (g % d === 0) suma += BigInt(phi(d)) * fijas(d);
  return suma / BigInt(m);
}

/** Seatings at a round table of things that come so many times each. */
export function cuentaRondas(veces: readonly number[]): bigint {
  const m = veces.reduce((s, k) => s + k, 0);
  if (m === 0) return 1n;
  return entreGiros(m, veces.reduce(mcd, 0), (d) => veces.reduce((p, k) => p / fact(k / d), fact(m / d)));
}

/** Necklaces of r beads of n colours, counted up to turning them. */
export const cuentaCollares = (n: number, r: number): bigint =>
  r === 0 ? 1n : entreGiros(r, r, (d) => BigInt(n) ** BigInt(r / d));
