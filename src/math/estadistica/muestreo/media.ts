import { Estadistica } from '../distribuciones';
import { sumaDe } from './sumas';
import type { Analisis } from './tipos';

type Campana = Pick<Analisis, 'aplica' | 'muX' | 'ee'>;

/** P(a ≤ X̄ ≤ b) by the normal; NaN where the theorem does not hold. */
export function probMedia({ aplica, muX, ee }: Campana, a: number, b: number): number {
  if (!aplica || !(ee > 0)) return Number.NaN;
  const Fi = Estadistica.normalEstandar;
  const [za, zb] = [(a - muX) / ee, (b - muX) / ee];
  // Above the mean, the upper tails keep the digits.
  const p = za > 0 ? Fi(-za) - Fi(-zb) : Fi(zb) - Fi(za);
  return Number.isNaN(p) ? p : Math.min(1, Math.max(0, p));
}

const holgura = (v: number): number => 1e-9 * Math.max(1, Math.abs(v));
const techo = (v: number): number => (Number.isFinite(v) ? Math.ceil(v - holgura(v)) : v);
const suelo = (v: number): number => (Number.isFinite(v) ? Math.floor(v + holgura(v)) : v);

/** The same for a count law, whose sum takes whole values: each of them owns a band of width 1. */
export function probMediaCorregida(r: Campana & Pick<Analisis, 'd' | 'n'>, a: number, b: number): number {
  if (!r.aplica || !r.d?.disc || !(a <= b)) return Number.NaN;
  const [k0, k1] = [techo(r.n * a), suelo(r.n * b)];
  return k0 > k1 ? 0 : probMedia(r, (k0 - 0.5) / r.n, (k1 + 0.5) / r.n);
}

/** The exact P(a ≤ X̄ ≤ b); NaN when the family has no closed sum. */
export function probMediaExacta(clave: string, pars: readonly number[], n: number, a: number, b: number): number {
  const s = sumaDe(clave, pars, n);
  if (!s) return Number.NaN;
  const m = Math.round(n);
  return Estadistica.probEntre(s.d, s.pars, m * a - s.desp, m * b - s.desp);
}

/** The exact density of X̄ at x; for a count law, the height of the bar of width 1/n whose area is the probability. */
export function densidadMedia(clave: string, pars: readonly number[], n: number, x: number): number {
  const s = sumaDe(clave, pars, n);
  if (!s) return Number.NaN;
  const m = Math.round(n);
  const y = m * s.d.d(m * x - s.desp, ...s.pars);
  return Number.isFinite(y) ? y : Number.NaN;
}
