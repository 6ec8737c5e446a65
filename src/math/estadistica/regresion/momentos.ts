import type { Lista } from './tipos';

/** Two partial sums side by side: they do not wait for each other, and they round less than one long sum. */
export function media(v: Lista): number {
  const n = v.length;
  let a = 0;
  let b = 0;
  for (let i = 1; i < n; i += 2) {
    a += v[i - 1]!;
    b += v[i]!;
  }
  if (n % 2) a += v[n - 1]!;
  return (a + b) / n;
}

export interface Momentos {
  mx: number;
  my: number;
  /** Σ (x − mx)² and Σ (x − mx)·(y − my) */
  sxx: number;
  sxy: number;
}

/** The moments in one pass, counted from a point near both means so that nothing cancels. */
function desde(x: Lista, y: Lista, x0: number, y0: number): Momentos {
  const n = x.length;
  let sx = 0;
  let sy = 0;
  let sxx = 0;
  let sxy = 0;
  for (let i = 0; i < n; i++) {
    const a = x[i]! - x0;
    const b = y[i]! - y0;
    sx += a;
    sy += b;
    sxx += a * a;
    sxy += a * b;
  }
  return { mx: x0 + sx / n, my: y0 + sy / n, sxx: sxx - (sx * sx) / n, sxy: sxy - (sx * sy) / n };
}

const VISTOS = 16;

export function momentos(x: Lista, y: Lista): Momentos {
  const n = x.length;
  const salto = Math.max(1, Math.floor(n / VISTOS));
  const vistos = (v: Lista) => media(Array.from({ length: VISTOS }, (_, k) => v[k * salto]!));
  const [x0, y0] = n > 4 * VISTOS ? [vistos(x), vistos(y)] : [media(x), media(y)];
  const m = desde(x, y, x0, y0);
  // A sample that says little of the whole: start again from the true means.
  return n * (m.mx - x0) ** 2 > m.sxx ? desde(x, y, m.mx, m.my) : m;
}

export interface Variacion {
  /** Σ (v − mean)² */
  total: number;
  /** Below this a sum of squares of differences of v is only rounding. */
  piso: number;
}

/** Below this a sum of squares of differences of n values with mean m is only rounding. */
export const pisoDe = (total: number, n: number, m: number): number => (4 * Number.EPSILON) ** 2 * (total + n * m * m);

export function variacion(v: Lista): Variacion {
  const m = media(v);
  let total = 0;
  for (let i = 0; i < v.length; i++) total += (v[i]! - m) * (v[i]! - m);
  return { total, piso: pisoDe(total, v.length, m) };
}

export function mayorAbs(v: Lista): number {
  let m = 0;
  for (let i = 0; i < v.length; i++) {
    const x = Math.abs(v[i]!);
    if (x > m) m = x;
  }
  return m;
}
export const extremos = (v: Lista): [number, number] => [
  v.reduce((m, x) => Math.min(m, x), Number.POSITIVE_INFINITY),
  v.reduce((m, x) => Math.max(m, x), Number.NEGATIVE_INFINITY),
];

/** Pearson's correlation; NaN for a list without variation. */
export function pearson(x: Lista, y: Lista): number {
  const [vx, vy] = [variacion(x), variacion(y)];
  if (vx.total <= vx.piso || vy.total <= vy.piso) return Number.NaN;
  return Math.max(-1, Math.min(1, momentos(x, y).sxy / Math.sqrt(vx.total) / Math.sqrt(vy.total)));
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
