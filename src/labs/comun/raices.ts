import type { FuncionReal } from '../../core/evaluador/real';
import { fraccionDe } from '../../core/unidades/numero';
import { ceros } from './ceros';

export interface Raices {
  puntos: number[];
  tramos: [desde: number, hasta: number][];
}

/** A root that was found by approaching it, as the round number that it stands for, if that one is no worse. */
function redonda(g: FuncionReal, x: number): number {
  const f = fraccionDe(x, 1e-7, 999);
  // where the curve only touches, as 1 − cos x at 2π, the place is known to half of the digits
  const vuelta = (Math.round((12 * x) / Math.PI) * Math.PI) / 12;
  const candidatas = [Math.round(x), ...(f ? [f.p / f.q] : []), vuelta, Number(x.toPrecision(7))];
  const cerca = (c: number): boolean => Math.abs(c - x) <= 1e-7 * Math.max(Math.abs(x), 1e-3);
  return candidatas.find((c) => cerca(c) && Math.abs(g(c)) <= Math.abs(g(x))) ?? x;
}

/** The last place where g is 0 on the way to one where it is not. */
function borde(g: FuncionReal, dentro: number, fuera: number): number {
  let [a, b] = [dentro, fuera];
  for (let i = 0; i < 50; i++) {
    const m = (a + b) / 2;
    if (g(m) === 0) a = m;
    else b = m;
  }
  // |x| + |x − 2| = 2 holds from 0 on, and for rounding a little before
  return Math.abs(a) <= 1e-9 * Math.abs(dentro - fuera) ? 0 : Number(a.toPrecision(9));
}

/** Where a function is 0, in numbers that can be written. */
export function raicesDe(g: FuncionReal, x0: number, x1: number, n = 4000): Raices {
  const { puntos, tramos } = ceros(g, x0, x1, n);
  const paso = (x1 - x0) / n;
  return {
    puntos: puntos.map((x) => redonda(g, x)),
    tramos: tramos.map(([a, b]) => [
      a <= x0 ? x0 : borde(g, a, Math.max(x0, a - paso)),
      b >= x1 ? x1 : borde(g, b, Math.min(x1, b + paso)),
    ]),
  };
}
