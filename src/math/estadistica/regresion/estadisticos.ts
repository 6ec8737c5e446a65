/*
 * Turns a fitted curve into its goodness-of-fit record and its coefficient table, whichever model
 * the curve comes from. The sums of squares come first, with a rounding floor that decides whether
 * the fit counts as exact; the scalar statistics follow from them. The per-point lists go to
 * perezoso as closures and are read through getters. The coefficient table needs the finished
 * record, since it takes s and gl from it.
 */
import { colaF, pBilateralT, tCritico } from './inferencia';
import { media, pisoDe } from './momentos';
import { type Curva, type Est, type Fila, type FilaCoef, type Lista, perezoso } from './tipos';

/**
 * The quadratic form gᵀMg; with a design row and (XᵀX)⁻¹ it is the leverage of that point. For g =
 * [1, 2] and M = diag(1, 0.5) it gives 1 + 2·(0.5·2) = 3.
 */
const forma = (g: Lista, M: readonly Lista[]): number =>
  g.reduce((s, a, i) => s + a * g.reduce((t, b, j) => t + M[i]![j]! * b, 0), 0);

function durbinWatson(x: Lista, res: Lista): number {
  const orden = x.map((_, i) => i);
  // Neighbours must be neighbours in x, not in the list, so unsorted data are visited through
  // sorted indices. Residuals 1, −1, 1 in that order give (4 + 4) / 3 ≈ 2.67.
  if (x.some((v, i) => i > 0 && v < x[i - 1]!)) orden.sort((a, b) => x[a]! - x[b]!);
  const total = res.reduce((s, e) => s + e * e, 0);
  const saltos = orden.reduce((s, i, k) => (k ? s + (res[i]! - res[orden[k - 1]!]!) ** 2 : 0), 0);
  return total > 0 ? saltos / total : Number.NaN;
}

/** The sums of squares about the curve and about the mean, side by side; only finite residuals count. */
function sumas(x: Lista, y: Lista, predice: Curva): { sse: number; sst: number; piso: number } {
  const n = x.length;
  const m = media(y);
  let sse = 0;
  let sst = 0;
  for (let i = 0; i < n; i++) {
    const v = y[i]!;
    const e = v - predice(x[i]!);
    sse += e * e;
    sst += (v - m) * (v - m);
  }
  if (!Number.isFinite(sse)) {
    sse = y.reduce((s, v, i) => {
      const e = v - predice(x[i]!);
      return e * e < Number.POSITIVE_INFINITY ? s + e * e : s;
    }, 0);
  }
  return { sse, sst, piso: pisoDe(sst, n, m) };
}

/** The common statistics of every model. Without a design row and its matrix the leverages stay NaN. */
export function estadisticos(
  x: Lista,
  y: Lista,
  predice: Curva,
  p: number,
  gradiente: Fila | null,
  XtXinv: number[][] | null,
): Est {
  const n = x.length;
  const gl = n - p;
  const { sse: bruto, sst, piso } = sumas(x, y, predice);
  // what rounding leaves of a curve through every point says nothing of the data
  const exacto = bruto <= piso;
  const sse = exacto ? 0 : bruto;
  const ssr = sst - sse;
  // Constant y leaves nothing to explain: r2 is then 1 for an exact curve and NaN for another.
  const r2 = sst > piso ? 1 - sse / sst : exacto ? 1 : Number.NaN;
  const s = gl > 0 ? Math.sqrt(sse / gl) : Number.NaN;
  // An exact fit divides by zero here and F becomes Infinity, for which colaF returns 0.
  const F = p > 1 && gl > 0 && sst > piso ? ssr / (p - 1) / (sse / gl) : Number.NaN;
  const informacion = n * Math.log(Math.max(sse, piso) / n);
  const pred = perezoso(() => x.map((v) => predice(v)));
  const res = perezoso(() => y.map((v, i) => (exacto ? 0 : v - pred()[i]!)));
  const lev = perezoso(() => x.map((v) => (gradiente && XtXinv ? forma(gradiente(v), XtXinv) : Number.NaN)));
  // Zero for an exact fit; NaN at leverage 1 or without degrees of freedom.
  const rest = perezoso(() =>
    lev().map((h, i) => (s > 0 && h < 1 ? res()[i]! / (s * Math.sqrt(1 - h)) : s === 0 ? 0 : Number.NaN)),
  );
  const cook = perezoso(() => rest().map((r, i) => (r * r * lev()[i]!) / (p * (1 - lev()[i]!))));
  const dw = perezoso(() => durbinWatson(x, res()));
  return {
    n,
    p,
    gl,
    sse,
    sst,
    ssr,
    r2,
    r2aj: gl > 0 && sst > piso ? 1 - ((1 - r2) * (n - 1)) / gl : Number.NaN,
    s,
    F,
    pF: Number.isNaN(F) ? Number.NaN : colaF(F, p - 1, gl),
    aic: informacion + 2 * p,
    bic: informacion + p * Math.log(n),
    gradiente,
    XtXinv,
    get pred() {
      return pred();
    },
    get res() {
      return res();
    },
    get dw() {
      return dw();
    },
    get lev() {
      return lev();
    },
    get rest() {
      return rest();
    },
    get cook() {
      return cook();
    },
  };
}

/** Each coefficient with its error, test and interval; `cov` is (XᵀX)⁻¹ in the coefficients' own basis. */
export function tablaCoef(
  est: Est,
  valores: Lista,
  nombres: readonly string[],
  cov: readonly Lista[] | null,
): FilaCoef[] {
  const tc = est.gl > 0 ? tCritico(0.95, est.gl) : Number.NaN;
  return valores.map((valor, i) => {
    const v = cov?.[i]?.[i] ?? Number.NaN;
    const se = v > 0 && Number.isFinite(est.s) ? est.s * Math.sqrt(v) : Number.NaN;
    // An exact fit has s = 0 and so se = 0: t and p stay NaN and the interval shrinks to the value
    // itself.
    const t = se > 0 ? valor / se : Number.NaN;
    const p = Number.isFinite(t) ? pBilateralT(t, est.gl) : Number.NaN;
    return { nombre: nombres[i]!, valor, se, t, p, ic: [valor - tc * se, valor + tc * se] };
  });
}
