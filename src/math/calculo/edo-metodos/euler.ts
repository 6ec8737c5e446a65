/*
 * Solves a Cauchy-Euler initial value problem in closed form and samples it over a mesh. The roots
 * of the indicial equation choose two basis solutions, and a 2×2 system at x0 fixes their
 * constants. The same equation is then integrated by Runge-Kutta, which supplies the comparison
 * and the blow-up flags. Bad data throw before any of this starts.
 */
import { cotejoRK, cotejos, pasoFiel } from './coteja';
import { compruebaIntervalo, malla, pasosDe } from './malla';
import { resuelveSistema } from './sistema';
import type { Funcion, Opciones, Resumen } from './tipos';

/** The indicial equation a·r² + (b − a)·r + c = 0 and its roots. */
interface Indicial {
  tipo: 'reales' | 'doble' | 'complejas';
  indicial: [number, number, number];
  disc: number;
  /**
   * Null for complex roots, just as alfa and beta are null for real ones; tipo tells which pair to
   * read.
   */
  r1: number | null;
  r2: number | null;
  /** Real and imaginary part of complex roots. */
  alfa: number | null;
  beta: number | null;
}

export interface CauchyEuler extends Indicial, Resumen {
  C1: number;
  C2: number;
  y: Funcion;
  dy: Funcion;
  y1: Funcion;
  y2: Funcion;
  sistema2x2: number[][];
  rhs: [number, number];
  xs: number[];
  ys: number[];
  yRK: number[];
  n: number;
  h: number;
  explota: boolean;
  xExplota: number | null;
}

/**
 * In the order of the list that cauchyEuler passes to comprueba, since the index of the bad value
 * picks the name.
 */
const NOMBRES = ['a', 'b', 'c', 'x₀', 'y(x₀)', "y'(x₀)", 'hasta x'];

function comprueba(datos: readonly number[]): void {
  const mal = datos.findIndex((x) => !Number.isFinite(x));
  if (mal >= 0) throw new Error(`cauchyEuler: el dato ${NOMBRES[mal]} debe ser un número finito.`);
  const [a, , , x0, , , xf] = datos as [number, number, number, number, number, number, number];
  if (a === 0) throw new Error('a debe ser distinto de cero (si no, no es de segundo orden).');
  if (!(x0 > 0 && xf > 0)) {
    throw new Error(
      `Cauchy-Euler solo para x > 0: x₀ = ${x0} y «hasta x» = ${xf} deben ser positivos (para x < 0 se usa |x| en ` +
        'lugar de x).',
    );
  }
  compruebaIntervalo(x0, xf);
}

function raices(a: number, b: number, c: number): Indicial {
  const B = b - a;
  const exacto = B * B - 4 * a * c;
  // A discriminant that is tiny beside its own terms counts as 0. Otherwise rounding would split a
  // double root into two nearly equal ones, and the system for C1 and C2 would be almost singular.
  const disc = Math.abs(exacto) <= 1e-12 * Math.max(B * B, Math.abs(4 * a * c)) ? 0 : exacto;
  const nada = { r1: null, r2: null, alfa: null, beta: null };
  const comun = { ...nada, indicial: [a, B, c] as [number, number, number], disc };
  // Adding 0 turns −0 into 0, which B = 0 would otherwise give.
  const centro = -B / (2 * a) + 0;
  if (disc === 0) return { ...comun, tipo: 'doble', r1: centro, r2: centro };
  if (disc < 0) return { ...comun, tipo: 'complejas', alfa: centro, beta: Math.sqrt(-disc) / (2 * Math.abs(a)) };
  // One root by the formula, the other by their product: neither subtracts nearly equal numbers.
  const q = -(B + (B < 0 ? -1 : 1) * Math.sqrt(disc)) / 2;
  // For B = −3, a = 1, c = 2 the discriminant is 1 and q = 2, so the roots are 2 and 1. q can't be
  // 0, because its two terms have the same sign and the root is positive. The swap keeps r1 as the
  // root with +√disc for either sign of B.
  const [r1, r2] = B < 0 ? [q / a, c / q] : [c / q, q / a];
  return { ...comun, tipo: 'reales', r1: r1 + 0, r2: r2 + 0 };
}

interface Solucion {
  f: Funcion;
  df: Funcion;
}

function base({ tipo, r1, r2, alfa, beta }: Indicial): [Solucion, Solucion] {
  // Without the case r = 0 the derivative at x = 0 would be 0·∞, that is NaN.
  const potencia = (r: number): Solucion => ({ f: (x) => x ** r, df: (x) => (r === 0 ? 0 : r * x ** (r - 1)) });
  if (tipo === 'reales') return [potencia(r1!), potencia(r2!)];
  if (tipo === 'doble') {
    const r = r1!;
    // A double root yields just one power; the factor ln x makes the second, independent solution.
    return [potencia(r), { f: (x) => x ** r * Math.log(x), df: (x) => x ** (r - 1) * (r * Math.log(x) + 1) }];
  }
  const [p, w] = [alfa!, beta!];
  const onda = (x: number) => [Math.cos(w * Math.log(x)), Math.sin(w * Math.log(x))] as const;
  return [
    {
      f: (x) => x ** p * onda(x)[0],
      df: (x) => x ** (p - 1) * (p * onda(x)[0] - w * onda(x)[1]),
    },
    {
      f: (x) => x ** p * onda(x)[1],
      df: (x) => x ** (p - 1) * (p * onda(x)[1] + w * onda(x)[0]),
    },
  ];
}

/** a·x²·y″ + b·x·y′ + c·y = 0 for x > 0, with y(x0) = y0 and y′(x0) = v0. */
export function cauchyEuler(
  a: number,
  b: number,
  c: number,
  x0: number,
  y0: number,
  v0: number,
  xf: number,
  opciones?: Opciones,
): CauchyEuler {
  comprueba([a, b, c, x0, y0, v0, xf]);
  const indicial = raices(a, b, c);
  const [s1, s2] = base(indicial);
  const sistema2x2 = [
    [s1.f(x0), s2.f(x0)],
    [s1.df(x0), s2.df(x0)],
  ];
  // With roots 2 and 1, x0 = 1, y0 = 1 and v0 = 0, the rows are [1, 1] and [2, 1], so C1 = −1 and
  // C2 = 2: y = 2x − x².
  const [C1, C2] = resuelveSistema(sistema2x2, [y0, v0]) as [number, number];
  const combina =
    (u: Funcion, v: Funcion): Funcion =>
    (x) =>
      C1 * u(x) + C2 * v(x);
  const y = combina(s1.f, s2.f);
  const n = pasosDe(opciones);
  const xs = malla(x0, xf, n);
  const ys = xs.map(y);
  const { r1, r2, alfa, beta } = indicial;
  const r = Math.max(1, ...[r1, r2, alfa, beta].map((v) => Math.abs(v ?? 0)));
  // A power x^r changes at the relative rate r/x, largest at the end nearest 0, hence the minimum.
  // The cosine and sine turn by beta·|ln(xf/x0)| over the interval; with real roots that angle is
  // 0 and just the rate limits the step.
  const hmax = pasoFiel(r / Math.min(x0, xf), (beta ?? 0) * Math.abs(Math.log(xf / x0)), xs);
  // The second-order equation as a system in u = y and v = y′; dividing by a·x² relies on the
  // checks that a ≠ 0 and both ends are positive.
  const rk = cotejoRK((x, [u, v]) => [v!, -(b * x * v! + c * u!) / (a * x * x)], x0, [y0, v0], xs, hmax);
  return {
    ...indicial,
    C1,
    C2,
    y,
    dy: combina(s1.df, s2.df),
    y1: s1.f,
    y2: s2.f,
    sistema2x2,
    rhs: [y0, v0],
    xs,
    ys,
    yRK: rk.y,
    n,
    h: Math.abs(xf - x0) / n,
    explota: rk.explota,
    xExplota: rk.xExplota,
    ...cotejos(ys, rk),
  };
}
