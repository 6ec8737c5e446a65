import { cotejoRK, cotejos } from './coteja';
import { compruebaIntervalo, malla, pasosDe } from './malla';
import type { Funcion, Opciones, Resumen } from './tipos';

export interface Lineal extends Resumen {
  xs: number[];
  /** The integrating factor, 1 at x0. */
  mu: number[];
  /** ∫ μ·Q from x0. */
  G: number[];
  /** (G + y0)/μ; NaN where it is not finite. */
  y: number[];
  /** Runge-Kutta on the equation as given. */
  yRK: number[];
  h: number;
  n: number;
  explota: boolean;
  xExplota: number | null;
}

const RAIZ_15 = Math.sqrt(15);
/** Gauss' three points in [0, 1], their weights, and the weights of the integral up to each of them. */
const C = [0.5 - RAIZ_15 / 10, 0.5, 0.5 + RAIZ_15 / 10];
const B = [5 / 18, 4 / 9, 5 / 18];
const HASTA = [
  [5 / 36, 2 / 9 - RAIZ_15 / 15, 5 / 36 - RAIZ_15 / 30],
  [5 / 36 + RAIZ_15 / 24, 2 / 9, 5 / 36 - RAIZ_15 / 24],
  [5 / 36 + RAIZ_15 / 30, 2 / 9 + RAIZ_15 / 15, 5 / 36],
];
const suma = (pesos: readonly number[], y: readonly number[]): number => pesos.reduce((s, w, i) => s + w * y[i]!, 0);

/** μ and ∫ μ·Q over one interval, both starting anew there; null where P or Q is not defined. */
function tramo(P: Funcion, Q: Funcion, a: number, b: number): { mu: number; G: number } | null {
  const h = b - a;
  const x = C.map((c) => a + c * h);
  const [p, q] = [x.map(P), x.map(Q)];
  // The ends are looked at as well: a pole there would not show inside.
  if (![...p, ...q, P(a), P(b), Q(a), Q(b)].every(Number.isFinite)) return null;
  const muQ = q.map((y, i) => y * Math.exp(h * suma(HASTA[i]!, p)));
  return { mu: Math.exp(h * suma(B, p)), G: h * suma(B, muQ) };
}

/** How far the exponent of μ may go in one step of each method, and the most steps in an interval of the mesh. */
const EXPONENTE = 0.5;
const EXPONENTE_RK = 0.05;
const PARTES_MAX = 32;

/** The step that Runge-Kutta needs where P is large; infinite where the mesh is fine enough. */
export function pasoEstable(P: Funcion, xs: readonly number[]): number {
  const p = xs.reduce((m, x) => Math.max(m, Math.abs(P(x)) || 0), 0);
  const h = Math.abs(xs[1]! - xs[0]!);
  return p * h > EXPONENTE_RK ? Math.max(EXPONENTE_RK / p, h / PARTES_MAX) : Number.POSITIVE_INFINITY;
}

/** The same over an interval of the mesh, in as many parts as the size of P asks for. */
function intervalo(P: Funcion, Q: Funcion, a: number, b: number): { mu: number; G: number } | null {
  const partes = Math.ceil((Math.max(Math.abs(P(a)), Math.abs(P(b))) * Math.abs(b - a)) / EXPONENTE);
  const xs = malla(a, b, Math.min(Math.max(1, partes || 1), PARTES_MAX));
  const todo = { mu: 1, G: 0 };
  for (let k = 1; k < xs.length; k++) {
    const t = tramo(P, Q, xs[k - 1]!, xs[k]!);
    if (!t) return null;
    todo.G += todo.mu * t.G;
    todo.mu *= t.mu;
  }
  return todo;
}

type Cerrada = Pick<Lineal, 'mu' | 'G' | 'y' | 'xExplota'>;

/**
 * The solution by the integrating factor. It goes on from point to point, since over a long interval μ leaves the
 * doubles while y does not.
 */
function cerrada(P: Funcion, Q: Funcion, y0: number, xs: readonly number[]): Cerrada {
  const r: Cerrada = { mu: [1], G: [0], y: [y0], xExplota: null };
  for (let k = 1; k < xs.length; k++) {
    const t = r.xExplota === null ? intervalo(P, Q, xs[k - 1]!, xs[k]!) : null;
    if (!t) r.xExplota ??= xs[k]!;
    const [mu, G, y] = [r.mu[k - 1]!, r.G[k - 1]!, r.y[k - 1]!];
    r.mu.push(t ? mu * t.mu : Number.NaN);
    r.G.push(t ? G + mu * t.G : Number.NaN);
    const nueva = t ? (y + t.G) / t.mu : Number.NaN;
    r.y.push(Number.isFinite(nueva) ? nueva : Number.NaN);
  }
  return r;
}

/** Of two places of breakdown the one met first on the way from x0 to xf. */
export function primera(a: number | null, b: number | null, haciaDelante: boolean): number | null {
  if (a === null || b === null) return a ?? b;
  return haciaDelante ? Math.min(a, b) : Math.max(a, b);
}

/** y′ + P(x)·y = Q(x), y(x0) = y0, by the integrating factor, with Runge-Kutta beside it. */
export function lineal1(P: Funcion, Q: Funcion, x0: number, y0: number, xf: number, opciones?: Opciones): Lineal {
  compruebaIntervalo(x0, xf);
  if (typeof P !== 'function' || typeof Q !== 'function') throw new Error('lineal1: P y Q deben ser funciones de x.');
  if (!Number.isFinite(y0)) throw new Error('lineal1: y(x₀) debe ser un número finito.');
  const n = pasosDe(opciones);
  const xs = malla(x0, xf, n);
  const { mu, G, y, xExplota } = cerrada(P, Q, y0, xs);
  const rk = cotejoRK((x, [v]) => [Q(x) - P(x) * v!], x0, [y0], xs, pasoEstable(P, xs));
  const donde = primera(xExplota, rk.xExplota, xf > x0);
  return {
    xs,
    mu,
    G,
    y,
    yRK: rk.y,
    h: Math.abs(xf - x0) / n,
    n,
    explota: donde !== null,
    xExplota: donde,
    ...cotejos(y, rk),
  };
}
