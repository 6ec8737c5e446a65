import type { Fallo } from './tipos';

export const DEPENDIENTES =
  'Las columnas del modelo son linealmente dependientes: con estos datos hay infinitas soluciones.';

export interface Minimos {
  coef: number[];
  /** (XᵀX)⁻¹ */
  XtXinv: number[][];
}

type Columnas = Float64Array[];

const norma = (c: Float64Array, desde: number): number => {
  let m = 0;
  for (let i = desde; i < c.length; i++) m = Math.max(m, Math.abs(c[i]!));
  if (m === 0 || !Number.isFinite(m)) return m;
  let s = 0;
  for (let i = desde; i < c.length; i++) s += (c[i]! / m) ** 2;
  return m * Math.sqrt(s);
};

/** Applies to c the reflection that column k holds from row k on. */
function refleja(v: Float64Array, k: number, c: Float64Array): void {
  let s = 0;
  for (let i = k; i < v.length; i++) s += v[i]! * c[i]!;
  s /= -v[k]!;
  for (let i = k; i < v.length; i++) c[i]! += s * v[i]!;
}

/** Householder's reduction in place; the diagonal of R, or null when a column depends on those before it. */
function reduce(A: Columnas, b: Float64Array): number[] | null {
  const diagonal: number[] = [];
  const tallas = A.map((c) => norma(c, 0));
  for (const [k, v] of A.entries()) {
    let nrm = norma(v, k);
    // Beside the column's own size, so that neither units nor a constant column matter.
    if (!(nrm > 1e-13 * tallas[k]!)) return null;
    if (v[k]! < 0) nrm = -nrm;
    for (let i = k; i < v.length; i++) v[i]! /= nrm;
    v[k]! += 1;
    for (const c of A.slice(k + 1)) refleja(v, k, c);
    refleja(v, k, b);
    diagonal.push(-nrm);
  }
  return diagonal;
}

/** R⁻¹, upper triangular. */
function inversaR(A: Columnas, d: readonly number[]): number[][] {
  const p = d.length;
  const R = Array.from({ length: p }, () => new Array<number>(p).fill(0));
  for (let k = 0; k < p; k++) {
    R[k]![k] = 1 / d[k]!;
    for (let i = k - 1; i >= 0; i--) {
      let s = 0;
      for (let j = i + 1; j <= k; j++) s += A[j]![i]! * R[j]![k]!;
      R[i]![k] = -s / d[i]!;
    }
  }
  return R;
}

/** Least squares by columns, which it uses up. */
export function minimos(A: Columnas, b: Float64Array): Minimos | Fallo {
  const p = A.length;
  const n = b.length;
  if (n < p) return { error: `Hacen falta al menos ${p} puntos para ajustar ${p} coeficientes; hay ${n}.` };
  const d = reduce(A, b);
  if (!d) return { error: DEPENDIENTES };
  const coef = new Array<number>(p).fill(0);
  for (let k = p - 1; k >= 0; k--) {
    let s = b[k]!;
    for (let j = k + 1; j < p; j++) s -= A[j]![k]! * coef[j]!;
    coef[k] = s / d[k]!;
  }
  const R = inversaR(A, d);
  const XtXinv = R.map((f, i) => R.map((g, j) => f.reduce((s, x, k) => (k < Math.max(i, j) ? s : s + x * g[k]!), 0)));
  return { coef, XtXinv };
}

/** Least squares by Householder's QR: X has a row for each point and a column for each coefficient. */
export const qr = (X: readonly (readonly number[])[], y: readonly number[]): Minimos | Fallo =>
  minimos(
    (X[0] ?? []).map((_, j) => Float64Array.from(X, (f) => f[j]!)),
    Float64Array.from(y),
  );
