import { cotejoRK, cotejos, pasoFiel, peor } from './coteja';
import { baseFundamental, type MiembroBase } from './familia';
import { agrupaRaices, type RaizAgrupada } from './grupos';
import { compruebaIntervalo, malla, pasosDe } from './malla';
import { limpiaCoefs, raicesPolinomio } from './raices';
import { gauss, resuelveSistema } from './sistema';
import type { Campo, Funcion, Opciones, Resumen } from './tipos';

export interface OpcionesSuperior extends Opciones {
  /** The right-hand side. */
  g?: Funcion;
}

export interface Superior extends Resumen {
  raices: RaizAgrupada[];
  base: MiembroBase[];
  /** Row i holds the i-th derivatives of the basis at x0. */
  W: number[][];
  detW: number;
  C: number[];
  y: Funcion;
  dy: Funcion;
  xs: number[];
  ys: number[];
  yRK: number[];
  n: number;
  h: number;
  grado: number;
  explota: boolean;
  xExplota: number | null;
  /** With a right-hand side: Runge-Kutta on the whole equation, and the part of it that is due to g. */
  yForzada?: number[];
  yp?: number[];
}

const ORDEN_MAX = 30;

function compruebaCoefs(coefs: readonly unknown[]): number[] {
  const c = limpiaCoefs(coefs, 'ordenSuperior');
  if (c[0] === 0) throw new Error('El coeficiente principal a_n es 0: la ecuación es de orden menor. Quita ese cero.');
  if (c.length === 1) {
    throw new Error('La ecuación no tiene derivadas: hacen falta al menos dos coeficientes (a_1 y a_0).');
  }
  if (c.length > ORDEN_MAX + 1) {
    throw new Error(`La ecuación es de orden ${c.length - 1}: aquí se resuelven hasta el orden ${ORDEN_MAX}.`);
  }
  return c;
}

function compruebaIniciales(iniciales: readonly unknown[], n: number): number[] {
  const dadas = Array.isArray(iniciales) ? iniciales.length : 0;
  if (dadas !== n) {
    const lista = ['y(x₀)', 'y′(x₀)', ...(n > 2 ? ['…', `y⁽${n - 1}⁾(x₀)`] : [])].slice(0, n === 1 ? 1 : undefined);
    throw new Error(
      `Una ecuación de orden ${n} necesita ${n} condiciones iniciales (${lista.join(', ')}): se dieron ${dadas}.`,
    );
  }
  const valores = iniciales.map(Number);
  if (!valores.every(Number.isFinite)) throw new Error('Las condiciones iniciales deben ser números finitos.');
  return valores;
}

/** The equation as a first-order system in y, y′ … */
function sistema(c: readonly number[], g: Funcion): Campo {
  const [principal, ...resto] = c as [number, ...number[]];
  const ascendentes = resto.reverse();
  return (x, u) => [...u.slice(1), (g(x) - ascendentes.reduce((s, a, i) => s + a * u[i]!, 0)) / principal];
}

function baseDe(c: readonly number[]): { raices: RaizAgrupada[]; base: MiembroBase[] } {
  const raices = agrupaRaices(raicesPolinomio(c), undefined, c);
  const base = baseFundamental(raices);
  if (base.length !== c.length - 1) {
    throw new Error(
      `No se pudo formar la base fundamental: salieron ${base.length} funciones para orden ${c.length - 1} ` +
        '(las raíces no cuadran; revisa los coeficientes).',
    );
  }
  return { raices, base };
}

/** The step that follows the fastest part of the solution. */
function pasoDe(raices: readonly RaizAgrupada[], xs: readonly number[]): number {
  const largo = xs.at(-1)! - xs[0]!;
  const rapidez = (r: RaizAgrupada): number => Math.hypot(r.re, r.im);
  // What dies away takes its errors with it.
  const quedan = raices.filter((r) => r.im > 0 || r.re * largo > 0);
  const angulo = Math.max(0, ...quedan.map(rapidez)) * Math.abs(largo);
  return pasoFiel(Math.max(...raices.map(rapidez)), angulo, xs);
}

/** Far from 0 an exponential of the basis is past the doubles, or nothing, and no constants can be found there. */
function compruebaAlcance(W: readonly number[][], x0: number): void {
  const vale = (j: number): boolean => W.every((f) => Number.isFinite(f[j])) && W.some((f) => f[j] !== 0);
  if (W.every((_, j) => vale(j))) return;
  throw new Error(
    `En x₀ = ${x0} las exponenciales de la solución se salen del alcance de los números: cuenta la x desde ahí ` +
      '(pon x₀ = 0 y resta lo mismo a «hasta x»).',
  );
}

/** The answer to the right-hand side g, which has no closed form. */
function fuerza(r: Superior, c: readonly number[], x0: number, iniciales: readonly number[], g: Funcion): Superior {
  const rk = cotejoRK(sistema(c, g), x0, iniciales, r.xs, pasoDe(r.raices, r.xs));
  const xExplota = r.xExplota ?? rk.xExplota;
  return {
    ...r,
    yForzada: rk.y,
    yp: rk.y.map((y, i) => y - r.ys[i]!),
    explota: xExplota !== null,
    xExplota,
    discrepanciaPaso: peor(r.discrepanciaPaso, rk.pasoDoble) || 0,
    discrepancia: peor(r.discrepancia, rk.pasoDoble) || 0,
  };
}

/** aₙ·y⁽ⁿ⁾ + … + a₀·y = g(x) with its initial conditions: in closed form for g = 0, by Runge-Kutta with g. */
export function ordenSuperior(
  coefs: readonly unknown[],
  x0: number,
  iniciales: readonly unknown[],
  xf: number,
  opciones: OpcionesSuperior = {},
): Superior {
  const c = compruebaCoefs(coefs);
  const y0 = compruebaIniciales(iniciales, c.length - 1);
  compruebaIntervalo(x0, xf);
  const { raices, base } = baseDe(c);
  const W = y0.map((_, i) => base.map((b) => b.d[i]!(x0)));
  compruebaAlcance(W, x0);
  const C = resuelveSistema(W, y0);
  const combina = (de: (b: MiembroBase) => Funcion): Funcion => {
    const fs = base.map(de);
    return (x) => fs.reduce((s, f, j) => (C[j] === 0 ? s : s + C[j]! * f(x)), 0);
  };
  const y = combina((b) => b.f);
  const n = pasosDe(opciones);
  const xs = malla(x0, xf, n);
  const ys = xs.map(y);
  const rk = cotejoRK(
    sistema(c, () => 0),
    x0,
    y0,
    xs,
    pasoDe(raices, xs),
  );
  const r: Superior = {
    raices,
    base,
    W,
    detW: gauss(W).det,
    C,
    y,
    dy: combina((b) => b.df),
    xs,
    ys,
    yRK: rk.y,
    n,
    h: Math.abs(xf - x0) / n,
    grado: c.length - 1,
    explota: rk.explota,
    xExplota: rk.xExplota,
    ...cotejos(ys, rk),
  };
  return typeof opciones.g === 'function' ? fuerza(r, c, x0, y0, opciones.g) : r;
}
