import { lnBeta } from '../../../core/numerico/gamma';
import { betaI } from '../../../core/numerico/incompletas';
import { FiInversa } from '../../../core/numerico/normal';

/** P(F(d1, d2) > F) */
export const colaF = (F: number, d1: number, d2: number): number => {
  const t = d2 + d1 * F;
  return F === Number.POSITIVE_INFINITY ? 0 : betaI(d2 / 2, d1 / 2, d2 / t, (d1 * F) / t);
};

/** P(|T| ≥ |t|) with gl degrees of freedom. */
export const pBilateralT = (t: number, gl: number): number => {
  const q = gl + t * t;
  return q === Number.POSITIVE_INFINITY ? 0 : betaI(gl / 2, 0.5, gl / q, (t * t) / q);
};

/** The t > 0 with P(|T| ≤ t) = conf. */
export function tCritico(conf: number, gl: number): number {
  if (!(conf > 0 && conf < 1 && gl > 0)) return Number.NaN;
  const alfa = 1 - conf;
  const lnB = lnBeta(gl / 2, 0.5) + Math.log(gl) / 2;
  let t = -FiInversa(alfa / 2);
  for (let vuelta = 0; vuelta < 100; vuelta++) {
    // Newton on the logarithms of both: there the tail is nearly straight, however heavy it is.
    const p = pBilateralT(t, gl);
    const densidad = Math.exp(-lnB - ((gl + 1) / 2) * Math.log1p((t * t) / gl));
    const paso = (Math.log(p / alfa) * p) / (2 * densidad * t);
    t *= Math.exp(paso);
    if (Math.abs(paso) < 1e-14) break;
  }
  return t;
}
