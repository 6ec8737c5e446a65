import { rk4Denso } from './rk4';
import type { Campo, Cotejo, Resumen } from './tipos';

/** The largest |a − b| beside |a|, or beside 1 where the values are small, unless all of them are smaller still. */
function desacuerdo(a: readonly number[], b: readonly number[]): number {
  const finitos = a.flatMap((x, i) => (Number.isFinite(x) && Number.isFinite(b[i]) ? [[x, b[i]!] as const] : []));
  if (!finitos.length) return Number.NaN;
  const suelo = Math.min(
    1,
    finitos.reduce((m, [x]) => Math.max(m, Math.abs(x)), 0),
  );
  return finitos.reduce(
    (m, [x, y]) => (x === y ? m : Math.max(m, Math.abs(x - y) / (Math.max(suelo, Math.abs(x)) || 1))),
    0,
  );
}

/**
 * Runge-Kutta over a mesh, and again with twice the step. A solution can cross a pole between two points without any
 * infinite value; both steps then land in different places, which no closed form would show. A step is an interval of
 * the mesh, or hmax where that is less.
 */
export function cotejoRK(
  F: Campo,
  x0: number,
  u0: readonly number[],
  xs: readonly number[],
  hmax = Number.POSITIVE_INFINITY,
): Cotejo {
  const fina = rk4Denso(F, x0, u0, xs, hmax);
  const nudos = [...xs.keys()].filter((i) => i % 2 === 0 || i === xs.length - 1);
  const gruesa = rk4Denso(
    F,
    x0,
    u0,
    nudos.map((i) => xs[i]!),
    2 * hmax,
  );
  const y = fina.us.map((u) => u[0]!);
  const pasoDoble = desacuerdo(
    nudos.map((i) => y[i]!),
    gruesa.us.map((u) => u[0]!),
  );
  return { ...fina, y, pasoDoble };
}

const PARTES_MAX = 160;

/**
 * The step with which Runge-Kutta follows a solution whose fastest part changes at this rate and turns by this angle
 * in all: what each step loses of a turn adds up. Infinite where the mesh is fine enough.
 */
export function pasoFiel(rapidez: number, angulo: number, xs: readonly number[]): number {
  const h = Math.abs(xs[1]! - xs[0]!);
  const paso = Math.min(0.05, (2e-6 / angulo) ** 0.25) / rapidez;
  return paso >= h ? Number.POSITIVE_INFINITY : Math.max(paso, h / PARTES_MAX);
}

/** The larger of two disagreements, of which either may be missing. */
export const peor = (a: number, b: number): number =>
  Number.isNaN(a) || Number.isNaN(b) ? (Number.isNaN(a) ? b : a) : Math.max(a, b);

/** How far the closed form, Runge-Kutta and the doubled step are from each other. */
export const cotejos = (ys: readonly number[], rk: Pick<Cotejo, 'y' | 'pasoDoble'>): Resumen => ({
  discrepanciaPaso: rk.pasoDoble,
  discrepancia: peor(rk.pasoDoble, desacuerdo(ys, rk.y)),
});
