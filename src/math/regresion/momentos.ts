import type { Lista } from './tipos';

/** Four partial sums side by side: they do not wait for each other, and they round less than one long sum. */
export function media(v: Lista): number {
  const n = v.length;
  let [a, b, c, d] = [0, 0, 0, 0];
  let i = 0;
  for (; i + 3 < n; i += 4) {
    a += v[i]!;
    b += v[i + 1]!;
    c += v[i + 2]!;
    d += v[i + 3]!;
  }
  for (; i < n; i++) a += v[i]!;
  return (a + b + (c + d)) / n;
}

/** Σ (vᵢ − mv)·(wᵢ − mw) */
export function productos(v: Lista, mv: number, w: Lista, mw: number): number {
  const n = v.length;
  let [a, b, c, d] = [0, 0, 0, 0];
  let i = 0;
  for (; i + 3 < n; i += 4) {
    a += (v[i]! - mv) * (w[i]! - mw);
    b += (v[i + 1]! - mv) * (w[i + 1]! - mw);
    c += (v[i + 2]! - mv) * (w[i + 2]! - mw);
    d += (v[i + 3]! - mv) * (w[i + 3]! - mw);
  }
  for (; i < n; i++) a += (v[i]! - mv) * (w[i]! - mw);
  return a + b + (c + d);
}

export const mayorAbs = (v: Lista): number => v.reduce((m, x) => Math.max(m, Math.abs(x)), 0);
export const extremos = (v: Lista): [number, number] => [
  v.reduce((m, x) => Math.min(m, x), Number.POSITIVE_INFINITY),
  v.reduce((m, x) => Math.max(m, x), Number.NEGATIVE_INFINITY),
];

/** Below this a sum of n squares of differences of v is only rounding. */
export const pisoDe = (v: Lista): number => v.length * (4 * Number.EPSILON * mayorAbs(v)) ** 2;

/** Pearson's correlation; NaN for a list without variation. */
export function pearson(x: Lista, y: Lista): number {
  const [mx, my] = [media(x), media(y)];
  const [sxx, syy] = [productos(x, mx, x, mx), productos(y, my, y, my)];
  if (sxx <= pisoDe(x) || syy <= pisoDe(y)) return Number.NaN;
  return Math.max(-1, Math.min(1, productos(x, mx, y, my) / Math.sqrt(sxx) / Math.sqrt(syy)));
}

/** Ranks from 1 on; equal values share the mean of theirs. */
export function rangos(v: Lista): number[] {
  const orden = v.map((_, i) => i).sort((a, b) => v[a]! - v[b]!);
  const r = new Array<number>(v.length);
  for (let k = 0; k < orden.length; ) {
    let j = k;
    while (j + 1 < orden.length && v[orden[j + 1]!] === v[orden[k]!]) j++;
    for (let i = k; i <= j; i++) r[orden[i]!] = (k + j) / 2 + 1;
    k = j + 1;
  }
  return r;
}
