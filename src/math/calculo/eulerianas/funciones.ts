import { numEs } from '../../../core/comun/texto';
import { esPolo, factorial, gamma, lnBeta, signoGamma } from '../../../core/numerico/gamma';
import * as incompletas from '../../../core/numerico/incompletas';

/** What a caller with loose types may hand over: no text, no missing value. */
const sinValor = (...xs: unknown[]): boolean => xs.some((x) => typeof x !== 'number' || Number.isNaN(x));

/** B(x, y). Where Γ(x) or Γ(y) is infinite the integral diverges; where only Γ(x + y) is, B is 0. */
export function beta(x: number, y: number): number {
  if (sinValor(x, y)) return Number.NaN;
  const sumaPolo = esPolo(x + y);
  if (esPolo(x) || esPolo(y)) return sumaPolo ? Number.NaN : Number.POSITIVE_INFINITY;
  if (sumaPolo) return 0;
  if (Number.isInteger(x) && Number.isInteger(y) && x + y <= 171) {
    // whole numbers: one rounding, so that B(5, 4) is the double nearest to 1/280
    const arriba = factorial(x - 1) * factorial(y - 1);
    if (Number.isFinite(arriba)) return arriba / factorial(x + y - 1);
  }
  const corta = (gamma(x) * gamma(y)) / gamma(x + y);
  if (x > 0 && y > 0 && x + y < 20) return corta;
  return signoGamma(x) * signoGamma(y) * signoGamma(x + y) * Math.exp(lnBeta(x, y));
}

/** The regularised incomplete gamma functions, with their domain in words. */
const conDominio =
  (quien: string, f: (s: number, x: number) => number) =>
  (s: number, x: number): number => {
    if (sinValor(s, x)) throw new Error(`${quien}: s y x tienen que ser números.`);
    if (!(s > 0)) throw new Error(`${quien}: el parámetro s tiene que ser positivo (aquí s = ${numEs(s)}).`);
    if (!(x >= 0)) throw new Error(`${quien}: x tiene que ser ≥ 0 (aquí x = ${numEs(x)}).`);
    return f(s, x);
  };

export const gammaP = conDominio('Γ incompleta P(s, x)', incompletas.gammaP);
export const gammaQ = conDominio('Γ incompleta Q(s, x)', incompletas.gammaQ);

export function betaI(a: number, b: number, x: number): number {
  if (sinValor(a, b, x)) throw new Error('B incompleta: a, b y x tienen que ser números.');
  if (!(a > 0 && b > 0)) {
    throw new Error(`B incompleta: a y b tienen que ser positivos (aquí a = ${numEs(a)}, b = ${numEs(b)}).`);
  }
  if (x < 0 || x > 1) throw new Error(`B incompleta: x tiene que estar entre 0 y 1 (aquí x = ${numEs(x)}).`);
  return incompletas.betaI(a, b, x);
}
