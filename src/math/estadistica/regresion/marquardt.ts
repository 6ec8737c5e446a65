/*
 * Minimises the sum of squared residuals of a nonlinear curve, and turns a set of parameters into
 * a fit record. The two are separate steps, so a caller may convert the parameters in between, as
 * long as they match the Familia passed with them. Infinity stands for any sum that is not finite,
 * which lets a plain comparison reject a bad trial.
 */
import { elimina } from '../../../core/numerico/eliminacion';
import { estadisticos, tablaCoef } from './estadisticos';
import { minimos } from './qr';
import { type Ajuste, fallo, type Lista, perezoso } from './tipos';

/** A curve with its exact derivatives by each parameter: numeric ones have a step that suits only one scale. */
export interface Familia {
  f(x: number, th: Lista): number;
  df(x: number, th: Lista): number[];
}

export interface Optimo {
  th: number[];
  sse: number;
  /**
   * True once the starting sum is finite, even if the rounds run out before convergence.
   */
  ok: boolean;
}

export interface OpcionesMarquardt {
  /** Keeps the parameters admissible. */
  lim?: (th: number[]) => number[];
  vueltas?: number;
}

function suma(x: Lista, y: Lista, F: Familia, th: Lista): number {
  let s = 0;
  for (let i = 0; i < x.length; i++) s += (y[i]! - F.f(x[i]!, th)) ** 2;
  return Number.isFinite(s) ? s : Number.POSITIVE_INFINITY;
}

/** JᵀJ and Jᵀr */
function normales(x: Lista, y: Lista, F: Familia, th: Lista): { A: number[][]; g: number[] } {
  const p = th.length;
  const A = th.map(() => new Array<number>(p).fill(0));
  const g = new Array<number>(p).fill(0);
  for (let k = 0; k < x.length; k++) {
    const d = F.df(x[k]!, th);
    const r = y[k]! - F.f(x[k]!, th);
    for (let i = 0; i < p; i++) {
      g[i]! += d[i]! * r;
      for (let j = 0; j <= i; j++) A[i]![j]! += d[i]! * d[j]!;
    }
  }
  for (let i = 0; i < p; i++) for (let j = i + 1; j < p; j++) A[i]![j] = A[j]![i]!;
  return { A, g };
}

/** Levenberg-Marquardt from th0. Every threshold is relative, so the units of x and y do not matter. */
export function marquardt(
  x: Lista,
  y: Lista,
  F: Familia,
  th0: Lista,
  { lim = (th) => th, vueltas = 200 }: OpcionesMarquardt = {},
): Optimo {
  let th = [...th0];
  let sse = suma(x, y, F, th);
  if (!Number.isFinite(sse)) return { th, sse, ok: false };
  let lambda = 1e-3;
  let sistema = normales(x, y, F, th);
  for (let vuelta = 0; vuelta < vueltas && lambda <= 1e12; vuelta++) {
    const { A, g } = sistema;
    // Scaling the diagonal by 1 + lambda, instead of adding lambda to it, is what frees the
    // damping from the units.
    const paso = elimina(
      A.map((f, i) => f.map((v, j) => (i === j ? v * (1 + lambda) : v))),
      g,
    ).x;
    if (!paso) {
      lambda *= 10;
      continue;
    }
    const prueba = lim(th.map((v, i) => v + paso[i]!));
    const s = suma(x, y, F, prueba);
    if (s < sse) {
      // Measured before sse is overwritten, as it compares the old sum with the new.
      const quieto = sse - s < 1e-14 * sse;
      [th, sse] = [prueba, s];
      if (quieto) break;
      sistema = normales(x, y, F, th);
      lambda = Math.max(1e-12, lambda / 5);
    } else {
      if (paso.every((d, i) => Math.abs(d) <= 1e-12 * Math.abs(th[i]!))) break;
      // A rejected step keeps the same A and g and only raises lambda; 17 rejections in a row from
      // 1e-3 pass 1e12 and end the loop.
      lambda *= 8;
    }
  }
  return { th, sse, ok: true };
}

/** The fit record of a curve at its best parameters, with the statistics of its linearisation there. */
export function armaNoLineal(x: Lista, y: Lista, th: number[], F: Familia, nombres: string[]): Ajuste {
  const predice = (v: number) => F.f(v, th);
  const gradiente = (v: number) => F.df(v, th);
  const cov = perezoso(() => {
    const J = x.map(gradiente);
    // Only the matrix of this solve is wanted, so its target is all zeros; if it fails, the
    // standard errors and leverages become NaN.
    const m = minimos(
      th.map((_, j) => Float64Array.from(J, (f) => f[j]!)),
      new Float64Array(x.length),
    );
    return fallo(m) ? null : m.XtXinv;
  });
  const est = perezoso(() => estadisticos(x, y, predice, th.length, gradiente, cov()));
  const coefs = perezoso(() => tablaCoef(est(), th, nombres, cov()));
  return {
    coef: th,
    nombres,
    predice,
    lineal: false,
    get est() {
      return est();
    },
    get coefs() {
      return coefs();
    },
  };
}
