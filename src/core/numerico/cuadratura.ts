export type Funcion = (x: number) => number;

export interface Regla {
  readonly x: readonly number[];
  readonly w: readonly number[];
}
const reglas = new Map<number, Regla>();

function nodoLegendre(n: number, i: number): { x: number; w: number } {
  let x = Math.cos((Math.PI * (i + 0.75)) / (n + 0.5));
  let dp = 1;
  for (let vuelta = 0; vuelta < 20; vuelta++) {
    let [p0, p1] = [1, x];
    for (let k = 2; k <= n; k++) [p0, p1] = [p1, ((2 * k - 1) * x * p1 - (k - 1) * p0) / k];
    dp = (n * (x * p1 - p0)) / (x * x - 1);
    const paso = p1 / dp;
    x -= paso;
    if (Math.abs(paso) < 1e-16) break;
  }
  return { x, w: 2 / ((1 - x * x) * dp * dp) };
}

/** Nodes (ascending) and weights of the n-point Gauss-Legendre rule on [−1, 1]. Kept, since every caller repeats n. */
export function gaussLegendre(n: number): Regla {
  const hecha = reglas.get(n);
  if (hecha) return hecha;
  const nodos = Array.from({ length: n }, (_, i) => nodoLegendre(n, n - 1 - i));
  const regla = { x: nodos.map((q) => q.x), w: nodos.map((q) => q.w) };
  reglas.set(n, regla);
  return regla;
}

/** Composite Simpson with n intervals (raised to an even number from 2 on); NaN where f is not finite at a node. */
export function simpson(f: Funcion, a: number, b: number, n = 2): number {
  if (a === b) return 0;
  const redondo = Math.max(2, Math.round(n) || 2);
  const m = redondo + (redondo % 2);
  const h = (b - a) / m;
  let s = 0;
  for (let i = 0; i <= m; i++) {
    const y = f(i === m ? b : a + i * h);
    if (!Number.isFinite(y)) return Number.NaN;
    s += y * (i === 0 || i === m ? 1 : i % 2 ? 4 : 2);
  }
  return (s * h) / 3;
}

/** Adaptive Simpson to a tolerance relative to the integral's size; NaN where f is not finite or the integral diverges. */
export function adaptativa(f: Funcion, a: number, b: number, tol = 1e-10): number {
  const regla = (x: number, y: number) => simpson(f, x, y, 2);
  const rec = (x: number, y: number, s: number, t: number, resto: number): number => {
    const m = (x + y) / 2;
    const [i, d] = [regla(x, m), regla(m, y)];
    if (!Number.isFinite(i + d)) return Number.NaN;
    if (resto <= 0 || Math.abs(i + d - s) <= 15 * t) return i + d + (i + d - s) / 15;
    return rec(x, m, i, t / 2, resto - 1) + rec(m, y, d, t / 2, resto - 1);
  };
  const s = regla(a, b);
  return Number.isFinite(s) ? rec(a, b, s, tol * Math.max(1, Math.abs(s)), 30) : Number.NaN;
}

/**
 * ∫ f from a to b by the double exponential rule with 2n + 1 nodes, for integrands that are singular at an end and
 * for infinite intervals. f also gets its distances to a and to b, exact where x itself has run out of digits.
 */
export function dobleExp(
  f: (x: number, desdeA: number, hastaB: number) => number,
  a: number,
  b: number,
  n = 64,
): number {
  const T = 3.2;
  let s = 0;
  for (let k = -n; k <= n; k++) {
    const t = (k * T) / n;
    const u = (Math.PI / 2) * Math.sinh(t);
    const lejos = (b - a) / (1 + Math.exp(2 * Math.abs(u)));
    const [da, db] = u < 0 ? [lejos, b - a - lejos] : [b - a - lejos, lejos];
    const y = f(u < 0 ? a + da : b - db, da, db);
    if (Number.isFinite(y)) s += (y * ((b - a) / 2) * (Math.PI / 2) * Math.cosh(t)) / Math.cosh(u) ** 2;
  }
  return (s * T) / n;
}
