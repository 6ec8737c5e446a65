/*
 * Solves a Bernoulli initial value problem by integrating a linear equation for a power of y, then
 * checks the result against Runge-Kutta run on the original equation. Control goes from the checks
 * of n and y0 to the linear solver, from there back to y, and last to the comparison and the
 * notices. Unusable n or y0 come back as a result with ok: false, not as an exception. Points
 * where the way back gives no real value hold NaN, so the lists stay aligned with xs.
 */
import { TexFmt } from '../../formulas/texfmt';
import { cotejoRK, cotejos } from './coteja';
import { type Lineal, lineal1, pasoEstable, primera } from './lineal';
import { compruebaIntervalo } from './malla';
import type { Funcion, Opciones } from './tipos';

export interface SinBernoulli {
  ok: false;
  motivo: string;
  /** The datum at fault. */
  dato: 'n' | 'y0';
}

export interface Bernoulli extends Lineal {
  ok: true;
  /** The solution of the linear equation in w = y^(1−n). */
  w: number[];
  w0: number;
  exponente: number;
  aviso: string | null;
}

const falla = (dato: SinBernoulli['dato'], motivo: string): SinBernoulli => ({ ok: false, dato, motivo });

function impedimento(n: number, y0: number): SinBernoulli | null {
  if (!Number.isFinite(n)) return falla('n', 'El exponente n debe ser un número.');
  // Both cases are caught within a tolerance because 1 − n is the exponent that aY inverts: at n =
  // 1 it would divide by 0.
  if (Math.abs(n) < 1e-12 || Math.abs(n - 1) < 1e-12) {
    return falla('n', `Con n = ${n} la ecuación es lineal: usa la pestaña «Lineal de 1.º orden».`);
  }
  if (!Number.isFinite(y0)) return falla('y0', 'y(x₀) debe ser un número finito.');
  if (y0 === 0) {
    return falla(
      'y0',
      'Con y(x₀) = 0 la solución es la trivial y = 0 (y la sustitución w = y^{1−n} no se puede hacer). ' +
        'Prueba otro valor inicial.',
    );
  }
  return null;
}

interface Vuelta {
  y: number[];
  /**
   * Stays 0 for e < 0, where a w of the wrong sign sets polo instead.
   */
  negativos: number;
  /** The index from which on the solution is beyond an asymptote. */
  polo: number | null;
}

/** From w back to y, as far as that is the same solution. */
function aY(w: readonly number[], e: number, y0: number): Vuelta {
  const inv = 1 / e;
  // The parity of e decides how the sign of y comes back. With e = −2 and y0 = −2, w0 = 0.25 has
  // lost the sign, so y0 supplies it: −(0.25^(−1/2)) = −2. With odd e, w carries the sign itself.
  // A fractional e is neither, and y is then positive.
  const [impar, par] = [Math.abs(e % 2) === 1, e % 2 === 0];
  const r: Vuelta = { y: [], negativos: 0, polo: null };
  // w can only leave its sign through 0, which for e < 0 is where y is infinite.
  const inicio = impar ? Math.sign(y0) : 1;
  for (const [k, v] of w.entries()) {
    if (e < 0 && v * inicio <= 0) r.polo ??= k;
    else if (!impar && v < 0) r.negativos++;
    // Once w has crossed, every later point is blank too, even if w regains its sign: that stretch
    // no longer continues the solution through y0.
    const sigue = r.polo === null && r.negativos === 0;
    const signo = impar ? Math.sign(v) || 1 : par ? Math.sign(y0) : 1;
    const y = sigue ? signo * Math.abs(v) ** inv : Number.NaN;
    r.y.push(Number.isFinite(y) ? y : Number.NaN);
  }
  return r;
}

function avisos({ negativos, polo }: Vuelta, e: number, lineal: Lineal): string | null {
  // Conditions that don't hold leave 0 or false in the list, which the filter on strings drops.
  const lista = [
    negativos &&
      `En ${negativos === 1 ? 'un punto' : `${negativos} puntos`} w = y^{1−n} sale negativo con 1 − n = ${e}: ahí y = w^{1/(1−n)} no es real (la ` +
        'solución llegó a y = 0 y esta vía ya no dice nada) y se deja en blanco.',
    polo !== null &&
      'En un punto w se anula y el exponente 1/(1−n) es negativo: la solución tiene una asíntota ahí. ' +
        `Desde x ≈ ${TexFmt.txt(lineal.xs[polo]!, 4)} se deja en blanco.`,
    lineal.explota && `La integración se desbordó en x ≈ ${TexFmt.txt(lineal.xExplota!, 5)}.`,
  ].filter((t) => typeof t === 'string');
  return lista.length ? lista.join(' ') : null;
}

/** y′ + P·y = Q·yⁿ, y(x0) = y0, through the linear equation of w = y^(1−n). */
export function bernoulli(
  P: Funcion,
  Q: Funcion,
  n: number,
  x0: number,
  y0: number,
  xf: number,
  opciones?: Opciones,
): Bernoulli | SinBernoulli {
  const motivo = impedimento(n, y0);
  if (motivo) return motivo;
  compruebaIntervalo(x0, xf);
  const e = 1 - n;
  // A negative y0 with a fractional exponent gives NaN here, which the next test turns into a
  // result about y0.
  const w0 = y0 ** e;
  if (!Number.isFinite(w0)) {
    return falla(
      'y0',
      `y(x₀)^{1−n} = (${y0})^{${e}} no es un número real: con y₀ < 0 el exponente 1 − n tiene que ser entero. ` +
        'Cambia y₀ o n.',
    );
  }
  const lineal = lineal1(
    (x) => e * P(x),
    (x) => e * Q(x),
    x0,
    w0,
    xf,
    opciones,
  );
  const vuelta = aY(lineal.y, e, y0);
  const { polo } = vuelta;
  // Runge-Kutta would step over the asymptote and go on beyond it.
  const antes = lineal.xs.slice(0, polo ?? lineal.xs.length);
  // The step limit uses the coefficient of the linear equation, e·P, although Runge-Kutta follows
  // y itself.
  const hmax = pasoEstable((x) => e * P(x), lineal.xs);
  const rk = cotejoRK((x, [y]) => [Q(x) * y! ** n - P(x) * y!], x0, [y0], antes, hmax);
  // Runge-Kutta may have fewer points than the mesh, as it stops before the asymptote; NaN fills
  // the rest.
  const yRK = lineal.xs.map((_, k) => rk.y[k] ?? Number.NaN);
  const asintota = polo === null ? null : lineal.xs[polo]!;
  const donde = lineal.xExplota ?? primera(rk.xExplota, asintota, xf > x0);
  // The order of the spreads matters: lineal describes w, so its y, explota and xExplota must be
  // overwritten by those of y, and the comparison comes last.
  return {
    ...lineal,
    ok: true,
    w: lineal.y,
    y: vuelta.y,
    yRK,
    w0,
    exponente: e,
    aviso: avisos(vuelta, e, lineal),
    explota: donde !== null,
    xExplota: donde,
    ...cotejos(vuelta.y, { ...rk, y: yRK }),
  };
}
