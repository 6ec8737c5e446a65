import * as G from '../../../core/numerico/gamma';
import {
  type Rac,
  type RacN,
  racional,
  rDesde,
  div as rDiv,
  mul as rMul,
  suma as rSuma,
} from '../../../core/numerico/racional';
import { TIPOS, type Tipo } from './valida';

/** Γ(x), +∞ at 0 and NaN at the other poles. */
export const gamma = (x: number): number => (x === 0 ? Number.POSITIVE_INFINITY : G.gamma(x));

/** ln|Γ(x)|, +∞ at the poles. */
export const lnGamma = (x: number): number => (G.esPolo(x) ? Number.POSITIVE_INFINITY : G.lnGamma(x));

/** (p + q·α)/d: each number of the recurrences has this form, so one table gives it as a real and as a fraction. */
type Forma = readonly [p: number, q: number, d: number];

/** p_{k+1} = (a·x + b)·p_k − c·p_{k−1} */
export interface Recurrencia<T> {
  a: T;
  b: T;
  c: T;
}

/** The Jacobi matrix of the family: its diagonal, the entries beside it (from k = 1), and the integral of the weight. */
interface Monica {
  diag(k: number, alfa: number): number;
  sub(k: number, alfa: number): number;
  mu0(alfa: number): number;
}

interface Datos {
  recurrencia(k: number): [a: Forma, b: Forma, c: Forma];
  monica: Monica;
  peso(x: number, alfa: number): number;
  intervalo: [number, number];
  norma(n: number, alfa: number): number;
  /** A·y″ + B·y′ + C·y = 0 */
  ecuacion(n: number, alfa: number): [A: (x: number) => number, B: (x: number) => number, C: number];
}

const INF = Number.POSITIVE_INFINITY;
const CERO: Forma = [0, 0, 1];
const RAIZ_PI = Math.sqrt(Math.PI);
const simetrica = (sub: (k: number) => number, mu0: number): Monica => ({ diag: () => 0, sub, mu0: () => mu0 });
const uno = () => 1;
const deUnoMenosX2 = (x: number) => (1 - x) * (1 + x);

/** Γ(n + α + 1)/n!; where the factors overflow each on its own side, without subtracting their logarithms. */
function normaLaguerre(n: number, alfa: number): number {
  const [arriba, abajo] = [G.gamma(n + alfa + 1), G.factorial(n)];
  if (Number.isFinite(arriba) && Number.isFinite(abajo)) return arriba / abajo;
  return Math.exp(G.lnGamma(alfa + 1) - G.lnBeta(n + 1, alfa + 1)) / (n + alfa + 1);
}

export const FAMILIAS: Record<Tipo, Datos> = {
  hermite: {
    recurrencia: (k) => [[2, 0, 1], CERO, [2 * k, 0, 1]],
    monica: simetrica((k) => Math.sqrt(k / 2), RAIZ_PI),
    peso: (x) => Math.exp(-x * x),
    intervalo: [-INF, INF],
    norma: (n) => 2 ** n * G.factorial(n) * RAIZ_PI,
    ecuacion: (n) => [uno, (x) => -2 * x, 2 * n],
  },
  hermiteProb: {
    recurrencia: (k) => [[1, 0, 1], CERO, [k, 0, 1]],
    monica: simetrica(Math.sqrt, Math.SQRT2 * RAIZ_PI),
    peso: (x) => Math.exp((-x * x) / 2),
    intervalo: [-INF, INF],
    norma: (n) => G.factorial(n) * Math.SQRT2 * RAIZ_PI,
    ecuacion: (n) => [uno, (x) => -x, n],
  },
  laguerre: {
    recurrencia: (k) => [
      [-1, 0, k + 1],
      [2 * k + 1, 1, k + 1],
      [k, 1, k + 1],
    ],
    monica: {
      diag: (k, alfa) => 2 * k + 1 + alfa,
      sub: (k, alfa) => Math.sqrt(k * (k + alfa)),
      mu0: (alfa) => G.gamma(alfa + 1),
    },
    peso: (x, alfa) => x ** alfa * Math.exp(-x),
    intervalo: [0, INF],
    norma: normaLaguerre,
    ecuacion: (n, alfa) => [(x) => x, (x) => alfa + 1 - x, n],
  },
  legendre: {
    recurrencia: (k) => [[2 * k + 1, 0, k + 1], CERO, [k, 0, k + 1]],
    monica: simetrica((k) => k / Math.sqrt(4 * k * k - 1), 2),
    peso: uno,
    intervalo: [-1, 1],
    norma: (n) => 2 / (2 * n + 1),
    ecuacion: (n) => [deUnoMenosX2, (x) => -2 * x, n * (n + 1)],
  },
  chebyshevT: {
    recurrencia: (k) => [[k ? 2 : 1, 0, 1], CERO, [k ? 1 : 0, 0, 1]],
    monica: simetrica((k) => (k === 1 ? Math.SQRT1_2 : 0.5), Math.PI),
    peso: (x) => 1 / Math.sqrt(deUnoMenosX2(x)),
    intervalo: [-1, 1],
    norma: (n) => (n ? Math.PI / 2 : Math.PI),
    ecuacion: (n) => [deUnoMenosX2, (x) => -x, n * n],
  },
  chebyshevU: {
    recurrencia: () => [[2, 0, 1], CERO, [1, 0, 1]],
    monica: simetrica(() => 0.5, Math.PI / 2),
    peso: (x) => Math.sqrt(deUnoMenosX2(x)),
    intervalo: [-1, 1],
    norma: () => Math.PI / 2,
    ecuacion: (n) => [deUnoMenosX2, (x) => -3 * x, n * (n + 2)],
  },
};

export interface Coeficientes {
  num(k: number): Recurrencia<number>;
  /** Null when Laguerre's α is no simple fraction. */
  rac: ((k: number) => Recurrencia<RacN>) | null;
}

/** The numbers of a family's recurrence, as reals and as fractions. */
export function coefsRecurrencia(tipo: Tipo, alfa = 0): Coeficientes {
  if (!TIPOS.includes(tipo)) throw new Error(`Familia sin recurrencia: ${tipo}`);
  const { recurrencia } = FAMILIAS[tipo];
  const real = ([p, q, d]: Forma) => (p + q * alfa) / d;
  const num = (k: number) => {
    const [a, b, c] = recurrencia(k);
    return { a: real(a), b: real(b), c: real(c) };
  };
  const exacta = tipo === 'laguerre' ? rDesde(alfa) : racional(0);
  if (!exacta) return { num, rac: null };
  const fraccion = ([p, q, d]: Forma) => rDiv(rSuma(racional(p), rMul(racional(q), exacta as Rac)), racional(d));
  const rac = (k: number) => {
    const [a, b, c] = recurrencia(k);
    return { a: fraccion(a), b: fraccion(b), c: fraccion(c) };
  };
  return { num, rac };
}
