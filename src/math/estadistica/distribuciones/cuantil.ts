import { TOPE_TERMINOS } from './agotada';
import { anchura, centro, soporte } from './catalogo';
import { acumulada } from './probabilidad';
import type { Ley, Soporte } from './tipos';

const INF = Number.POSITIVE_INFINITY;

/** The least whole k with F(k) ≥ p, by halving. */
function porF(F: (k: number) => number, p: number, lo: number, hi: number): number {
  let [a, b] = [lo - 1, hi];
  if (hi === INF) {
    b = lo;
    for (let paso = 1; F(b) < p; paso *= 2) {
      if (paso > 1e12) return Number.NaN;
      a = b;
      b += paso;
    }
  }
  while (b - a > 1) {
    const m = Math.floor(a / 2 + b / 2);
    if (F(m) < p) a = m;
    else b = m;
  }
  return b;
}

function discreto(d: Ley, pars: readonly number[], pedida: number, [s0, s1]: Soporte): number {
  // F often equals p exactly, and falls just short of it in doubles. In a tail even that little spans many values.
  const p = pedida - Math.max(1e-12 * Math.min(pedida, 1 - pedida), Number.EPSILON * pedida);
  const [lo, hi] = [Math.round(s0), Math.round(s1)];
  const { F } = d;
  if (F) return porF((k) => F(k, ...pars), p, lo, hi);
  let suma = 0;
  for (let k = lo; k < lo + TOPE_TERMINOS; k++) {
    suma += d.d(k, ...pars);
    if (!Number.isFinite(suma)) return Number.NaN;
    if (suma >= p || k >= hi) return k;
  }
  return Number.NaN;
}

interface Tramo {
  lo: number;
  hi: number;
}

/** Widens an open side, doubling its end, until F(lo) < p ≤ F(hi); null when that is out of reach. */
function encierra(llega: (x: number) => boolean, { lo, hi }: Tramo, [s0, s1]: Soporte): Tramo | null {
  const t = { lo, hi };
  for (let i = 0; s1 === INF && !llega(t.hi); i++) {
    if (i > 1100 || Math.abs(t.hi) > 1e300) return null;
    t.lo = Math.max(t.lo, t.hi);
    t.hi = t.hi > 0 ? 2 * t.hi : 1000;
  }
  for (let i = 0; s0 === -INF && llega(t.lo); i++) {
    if (i > 1100 || Math.abs(t.lo) > 1e300) return null;
    t.hi = Math.min(t.hi, t.lo);
    t.lo = t.lo < 0 ? 2 * t.lo : -1000;
  }
  return t;
}

/** True when the function ran out of digits in a tail: it jumps past p between two neighbouring numbers. */
function seSalta(F: (x: number) => number, p: number, { lo, hi }: Tramo, [s0, s1]: Soporte): boolean {
  const [abajo, arriba] = [F(lo), F(hi)];
  if (!(arriba >= p)) return true;
  if (s1 === INF && arriba >= 1 && p < 1 && p - abajo > Math.max(1e-3 * (1 - p), 1e-15)) return true;
  return s0 === -INF && abajo <= 0 && p > 0 && arriba - p > 1e-3 * p;
}

function continuo(d: Ley, pars: readonly number[], p: number, s: Soporte): number {
  const [c, ancho] = [centro(d, pars), anchura(d, pars)];
  const F = (x: number): number => acumulada(d, pars, x);
  const { S } = d;
  const conCola = S !== undefined && p > 0.5 && Number.isFinite(S(c, ...pars));
  // In the upper half the tail keeps the digits that F no longer has.
  const llega = conCola ? (x: number): boolean => S(x, ...pars) <= 1 - p : (x: number): boolean => F(x) >= p;
  const inicio = {
    lo: s[0] === -INF ? Math.min(-1000, c - 60 * ancho) : s[0],
    hi: s[1] === INF ? Math.max(1000, c + 60 * ancho) : s[1],
  };
  const t = encierra(llega, inicio, s);
  if (!t) return Number.NaN;
  for (let i = 0; i < 1200 && t.hi - t.lo > 1e-15 * Math.max(Math.abs(t.lo), Math.abs(t.hi)); i++) {
    const m = t.lo + (t.hi - t.lo) / 2;
    if (m <= t.lo || m >= t.hi) break;
    if (llega(m)) t.hi = m;
    else t.lo = m;
  }
  // Past the doubles the tail ends at once, far from where it should.
  const cortada = conCola && s[1] === INF && S(t.hi, ...pars) === 0 && S(t.lo, ...pars) > 1.001 * (1 - p);
  if (cortada || (!conCola && seSalta(F, p, t, s))) return Number.NaN;
  const x = t.lo + (t.hi - t.lo) / 2;
  // Inside the support nothing happens at 0: what is left there is rounding, as in the median of a symmetric law.
  return s[0] < 0 && s[1] > 0 && Math.abs(x) < 1e-14 * ancho ? 0 : x;
}

/** The x with P(X ≤ x) = p; for counts, the least whole one that reaches p. NaN when it cannot be told. */
export function cuantil(d: Ley, pars: readonly number[], p: number): number {
  if (!(p >= 0 && p <= 1)) return Number.NaN;
  const s = soporte(d, pars);
  if (p === 0 || p === 1) return p === 0 ? s[0] : s[1];
  const cerrado = d.Q?.(p, ...pars);
  if (Number.isFinite(cerrado)) return cerrado!;
  return d.disc ? discreto(d, pars, p, s) : continuo(d, pars, p, s);
}
