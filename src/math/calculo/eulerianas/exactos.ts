import { factorial } from '../../../core/numerico/gamma';
import { div, fraccionContinua, mul, pot, type RacN, racional, valor } from '../../../core/numerico/racional';

/** r·(√π)^e */
export interface Exacto {
  r: NonNullable<RacN>;
  e: number;
}

const MAX_EXPONENTE = 60;

/** Γ at whole and half-whole numbers, while every factorial involved is held exactly. */
export function gammaExacta(s: number): Exacto | null {
  if (!(s > 0)) return null;
  const entero = Number.isInteger(s);
  const n = Math.floor(s);
  if (!Number.isInteger(2 * s) || n > (entero ? 20 : 8)) return null;
  const r = entero ? racional(factorial(s - 1)) : div(racional(factorial(2 * n)), racional(4 ** n * factorial(n)));
  return r && { r, e: entero ? 0 : 1 };
}

export function betaExacta(p: number, q: number): Exacto | null {
  const [P, Q, S] = [gammaExacta(p), gammaExacta(q), gammaExacta(p + q)];
  const r = P && Q && S && div(mul(P.r, Q.r), S.r);
  return r ? { r, e: P!.e + Q!.e - S!.e } : null;
}

/** A fraction to a whole power; 1 to any power. */
export function frPow(a: RacN, p: number): RacN {
  if (a && a.n === 1 && a.d === 1) return a;
  return Math.abs(p) <= MAX_EXPONENTE ? pot(a, p) : null;
}

/** The fraction that is this very double, or null. */
export const aFraccion = (x: number): RacN => fraccionContinua(x, { tol: 0, dMax: 10_000 });

/** A fraction that a computed value can only be a rounding of; for display. */
export const fraccionCasi = (x: number): RacN => fraccionContinua(x, { tol: 1e-13 * Math.abs(x), dMax: 10_000 });

export interface Confirmacion {
  /** The exact value, when no root of π remains. */
  fr: RacN;
  tex: string | null;
}

const RAIZ_PI = Math.sqrt(Math.PI);

const simbolo = (e: number): string => {
  if (e === 0) return '';
  if (e === 1) return '\\sqrt{\\pi}';
  if (e === 2) return '\\pi';
  return e % 2 ? `\\pi^{\\frac{${e}}{2}}` : `\\pi^{${e / 2}}`;
};

/** r·(√π)^e in LaTeX, shown only when it agrees with the decimal value: a number alone is better than two that do not. */
export function confirma(r: RacN, e: number, decimal: number): Confirmacion {
  if (!r || !(Math.abs(valor(r) * RAIZ_PI ** e - decimal) <= 1e-9 * Math.max(Math.abs(decimal), 1e-300))) {
    return { fr: null, tex: null };
  }
  const s = simbolo(e);
  const signo = r.n < 0 ? '-' : '';
  const n = Math.abs(r.n);
  const arriba = s && n === 1 ? s : `${n}${s && `\\,${s}`}`;
  return { fr: e === 0 ? r : null, tex: signo + (r.d === 1 ? arriba : `\\frac{${arriba}}{${r.d}}`) };
}
