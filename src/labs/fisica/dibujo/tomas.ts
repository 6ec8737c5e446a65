import type { P2 } from '../../../kits/plano/tipos';
import type { Modelo, Muestras } from '../../../math/fisica/mecanica';

/** A motion with its samples. */
export interface Toma<M extends Modelo<unknown> = Modelo<unknown>> {
  mod: M;
  mu: Muestras;
  /** It turns or swings too often for a curve that shows each time. */
  lleno: boolean;
}

const N_MUESTRAS = 400;
/** Samples that a turn needs to look round, and as many as a drawing can take. */
const [POR_VUELTA, TOPE] = [24, 20_000];
/** With a prime number of steps no turn falls always on the same instants: the extremes stay right. */
const SUELTAS = 1999;

/** Samples a motion that repeats itself every `T` seconds, at least `n` times. */
export function toma<M extends Modelo<unknown>>(mod: M, T: number | null = null, n = N_MUESTRAS): Toma<M> {
  const hacenFalta = T ? Math.ceil((POR_VUELTA * mod.tf) / T) : 0;
  const lleno = hacenFalta > TOPE;
  return { mod, lleno, mu: mod.muestras(lleno ? SUELTAS : Math.max(n, hacenFalta)) };
}

/** How many of some growing instants are at most `t`. */
function hasta(ts: readonly number[], t: number): number {
  let [lo, hi] = [0, ts.length];
  while (lo < hi) {
    const m = (lo + hi) >> 1;
    if (ts[m]! <= t) lo = m + 1;
    else hi = m;
  }
  return lo;
}

const TOPE_ESTELA = 500;

/** The way of a body up to where it is now, at most `ventana` seconds of it. */
export function estela({ mu }: Pick<Toma, 'mu'>, t: number, actual: P2, ventana = Infinity): P2[] {
  const { t: ts = [], x = [], y = [] } = mu;
  const fin = hasta(ts, t);
  const ini = ventana < Infinity ? hasta(ts, t - ventana) : 0;
  const cuantos = Math.min(fin - ini, TOPE_ESTELA - 1);
  const paso = (fin - ini) / cuantos;
  const pts = Array.from({ length: cuantos }, (_, k): P2 => {
    const i = ini + Math.floor(k * paso);
    return [x[i]!, y[i]!];
  });
  return [...pts, actual];
}
