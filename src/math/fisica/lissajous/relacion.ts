import { fraccionContinua, mcd } from '../../../core/numerico/racional';
import type { FiguraCercana, RelacionLissajous } from './tipos';

/** The largest numbers of a closed figure whose lobes can be told apart. */
export const SENCILLA_MAX = 16;
/** The same for a figure that is seen turning, and how far the ratio may be from it. */
export const GIRA_MAX = 8;
export const GIRA_TOL = 0.03;
export const DEN_MAX = 100_000;
const TOL_FRAC = 1e-11;

export function fraccion(x: number, dMax = DEN_MAX, tol = TOL_FRAC): { p: number; q: number } | null {
  if (!(x >= 0)) return null;
  const f = fraccionContinua(x, { tol: tol * Math.max(1, x), dMax: dMax || DEN_MAX, pasos: 64 });
  return f && { p: f.n, q: f.d };
}

const PRIMOS_ENTRE_SI = Array.from({ length: GIRA_MAX }, (_, i) => i + 1).flatMap((p) =>
  Array.from({ length: GIRA_MAX }, (_, j) => [p, j + 1] as const).filter(([a, b]) => mcd(a, b) === 1),
);

export function sencillaCercana(fx: number, fy: number): FiguraCercana {
  let mejor: FiguraCercana = { p: 1, q: 1, error: Number.POSITIVE_INFINITY };
  for (const [p, q] of PRIMOS_ENTRE_SI) {
    const error = Math.abs((fy / fx) * (p / q) - 1);
    if (error < mejor.error - 1e-15) mejor = { p, q, error };
  }
  return mejor;
}

/** How two frequencies fit together, and what is seen of it. */
export function relacion(fx: number, fy: number): RelacionLissajous {
  const nada = { p: null, q: null, s: null, T: null, sencilla: false, cerca: null };
  if (!(Number.isFinite(fx) && Number.isFinite(fy) && fx >= 0 && fy >= 0)) return { ...nada, caso: 'error' };
  if (fx === 0 && fy === 0) return { ...nada, caso: 'quieta' };
  if (fx === 0 || fy === 0) return { ...nada, caso: 'una', T: 1 / Math.max(fx, fy) };
  const f = fraccion(fx / fy);
  // A tiny ratio is as good as 0 for the fraction, but not for the figure.
  const cierra = f?.p ? { caso: 'racional' as const, ...f, s: fx / f.p, T: f.p / fx } : null;
  const sencilla = !!cierra && Math.max(cierra.p, cierra.q) <= SENCILLA_MAX;
  const r: RelacionLissajous = { ...nada, caso: 'nocierra', ...cierra, sencilla };
  if (sencilla) return r;
  const { p, q, error } = sencillaCercana(fx, fy);
  if (error > GIRA_TOL) return r;
  const df = fy - (fx * q) / p;
  return { ...r, cerca: { p, q, error, df, Tforma: df === 0 ? null : 1 / (p * Math.abs(df)) } };
}
