/*
 * Builds P_n^m from the m-th derivative of the Legendre polynomial P_n. The coefficients of that
 * derivative come from differentiating the series m times, but values come from a recurrence that
 * never touches them. The function itself multiplies the recurrence by the root of 1 − x² and the
 * sign.
 */
import { derivaRac } from '../../../core/numerico/polinomio';
import { valor } from '../../../core/numerico/racional';
import { armaPoli, type Polinomio, serie } from './serie';
import { compruebaN } from './valida';

export interface LegendreAsociado {
  n: number;
  m: number;
  /**
   * NaN outside [−1, 1] when m > 0, where the root is not real.
   */
  f: (x: number) => number;
  /** The m-th derivative of P_n. */
  derivada: Polinomio;
  /** The Condon-Shortley sign (−1)^m. */
  fase: 1 | -1;
  /**
   * Speaks of the coefficients of the derivative, not of the values of f.
   */
  exacto: boolean;
  texto: string;
}

function compruebaM(m: unknown, n: number): number {
  if (typeof m !== 'number' || !Number.isInteger(m))
    throw new Error(`El orden m tiene que ser un entero (recibí ${m}).`);
  if (m < 0) {
    throw new Error(
      `El orden m = ${m} es negativo: P_n^{−m} se obtiene de P_n^m con un factor (−1)^m (n−m)!/(n+m)!; escribe m ≥ 0.`,
    );
  }
  if (m > n) {
    throw new Error(
      `El orden m = ${m} supera al grado n = ${n}: la derivada m-ésima de P_n es cero y P_n^m ≡ 0. Hace falta m ≤ n.`,
    );
  }
  return m;
}

/**
 * r^m·P_n⁽ᵐ⁾(x), by the recurrence of the m-th derivatives. The factor r enters at each step, so that nothing
 * overflows before the value does.
 */
function derivadaM(n: number, m: number, x: number, r = 1): number {
  // Reached by the slope of the derivative when m = n, which asks for order n + 1.
  if (m > n) return 0;
  let [antes, p] = [0, 1];
  // The start is the m-th derivative of P_m, a constant: 1·3·5·7 = 105 for m = 4. Each later step
  // is linear in it, so r^m carries through to the result.
  for (let j = 1; j <= m; j++) p *= (2 * j - 1) * r;
  for (let k = m; k < n; k++) [antes, p] = [p, ((2 * k + 1) * x * p - (k + m) * antes) / (k - m + 1)];
  return p;
}

function escribe(n: number, m: number, fase: number): string {
  const raiz = m > 0 ? `(1 - x^2)^(${m % 2 ? `${m}/2` : m / 2}) · ` : '';
  return `P_${n}^${m}(x) = ${fase < 0 ? '-' : ''}${raiz}d^${m}/dx^${m} P_${n}(x)`;
}

/** The associated Legendre function P_n^m, with the Condon-Shortley sign. */
export function legendreAsociado(n: number, m: number): LegendreAsociado {
  compruebaN(n);
  compruebaM(m, n);
  let { c, racionales } = serie('legendre', 0, n).miembros[n]!;
  for (let j = 0; j < m; j++) {
    // Drops the constant and multiplies by the old power: [−1/2, 0, 3/2] becomes [0, 3].
    c = c.slice(1).map((y, i) => y * (i + 1));
    racionales = derivaRac(racionales);
  }
  const derivada = armaPoli(racionales?.map(valor) ?? c, racionales, {
    f: (x) => derivadaM(n, m, x),
    df: (x) => derivadaM(n, m + 1, x),
  });
  const fase = m % 2 ? -1 : 1;
  const f = (x: number): number => {
    // Without a root the polynomial holds for every real x, so this case must come before the NaN.
    if (m === 0) return derivadaM(n, 0, x);
    const u = (1 - x) * (1 + x);
    return u < 0 ? Number.NaN : fase * derivadaM(n, m, x, Math.sqrt(u));
  };
  return { n, m, f, derivada, fase, exacto: derivada.exacto, texto: escribe(n, m, fase) };
}
