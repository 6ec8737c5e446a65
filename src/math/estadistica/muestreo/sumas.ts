import { Estadistica } from '../distribuciones';
import type { LeySuma } from './tipos';

type Fila = (n: number, ...pars: number[]) => { clave: string; pars: number[]; desp?: number };

/** The families whose sum of n values has a law of the catalogue. */
export const SUMA: Readonly<Record<string, Fila>> = {
  // Variances add up, not deviations.
  normal: (n, mu, s) => ({ clave: 'normal', pars: [n * mu!, s! * Math.sqrt(n)] }),
  cauchy: (n, x0, g) => ({ clave: 'cauchy', pars: [n * x0!, n * g!] }),
  exponencial: (n, l) => ({ clave: 'erlang', pars: [n, l!] }),
  erlang: (n, k, l) => ({ clave: 'erlang', pars: [n * Math.round(k!), l!] }),
  gamma: (n, k, t) => ({ clave: 'gamma', pars: [n * k!, t!] }),
  chi2: (n, k) => ({ clave: 'chi2', pars: [n * k!] }),
  wald: (n, mu, l) => ({ clave: 'wald', pars: [n * mu!, n * n * l!] }),
  poisson: (n, l) => ({ clave: 'poisson', pars: [n * l!] }),
  binomial: (n, m, p) => ({ clave: 'binomial', pars: [n * Math.round(m!), p!] }),
  bernoulli: (n, p) => ({ clave: 'binomial', pars: [n, p!] }),
  binneg: (n, r, p) => ({ clave: 'binneg', pars: [n * Math.round(r!), p!] }),
  // One counts trials and the other failures: up to the n-th success there are n more trials.
  geometrica: (n, p) => ({ clave: 'binneg', pars: [n, p!], desp: n }),
};

/** The exact law of the sum of n values; null where the family has none. */
export function sumaDe(clave: string, pars: readonly number[], n: number): LeySuma | null {
  if (!Object.hasOwn(SUMA, clave) || !(n >= 1 && n < Number.POSITIVE_INFINITY)) return null;
  const suma = SUMA[clave]!(Math.round(n), ...pars);
  const d = Estadistica.DISTRIB[suma.clave];
  return d && Estadistica.valida(d, suma.pars) === null ? { desp: 0, ...suma, d } : null;
}
