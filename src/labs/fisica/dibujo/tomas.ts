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

/** How many samples a motion needs that repeats itself every `T` seconds; `lleno`: more than a drawing can take. */
export function muestrasPor(tf: number, T: number | null, minimo: number): { n: number; lleno: boolean } {
  const hacenFalta = T ? Math.ceil((POR_VUELTA * tf) / T) : 0;
  const lleno = hacenFalta > TOPE;
  return { lleno, n: lleno ? SUELTAS : Math.max(minimo, hacenFalta) };
}

/** Samples a motion that repeats itself every `T` seconds, at least `n` times. */
export function toma<M extends Modelo<unknown>>(mod: M, T: number | null = null, n = N_MUESTRAS): Toma<M> {
  const { n: cuantas, lleno } = muestrasPor(mod.tf, T, n);
  return { mod, lleno, mu: mod.muestras(cuantas) };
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

/** The way of a body up to where it is now. */
export function estela({ mu }: Pick<Toma, 'mu'>, t: number, actual: P2): P2[] {
  const { t: ts = [], x = [], y = [] } = mu;
  const pasados = hasta(ts, t);
  const cuantos = Math.min(pasados, TOPE_ESTELA - 1);
  const pts = Array.from({ length: cuantos }, (_, k): P2 => {
    const i = Math.floor((k * pasados) / cuantos);
    return [x[i]!, y[i]!];
  });
  return [...pts, actual];
}

/** Its last seconds, round even where it swings fast. The same points stay from one frame to the next. */
export function estelaReciente({ estado }: Modelo<unknown>, t: number, T: number, ventana = 3): P2[] {
  const paso = Math.min(ventana / 150, T / 40);
  const ultimo = Math.floor(t / paso);
  const primero = Math.max(0, Math.ceil((t - ventana) / paso), ultimo - TOPE_ESTELA + 2);
  const en = (s: number): P2 => {
    const { x, y } = estado(s);
    return [x, y];
  };
  return [...Array.from({ length: ultimo - primero + 1 }, (_, k) => en((primero + k) * paso)), en(t)];
}

/** Whether something still goes on behind an instant: what happens at the end by all but rounding is the end. */
export const antesDe = (t: number, tf: number): boolean => t < tf * (1 - 1e-9);
