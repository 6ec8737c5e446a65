/*
 * Builds the laws of quantities that are never negative, each from its bare formulas for density,
 * lower tail, upper tail and sometimes quantile. enPositivos wraps those formulas with the checks
 * on parameters and on x, so the formulas themselves may assume valid input; the mean and the
 * variance pass through unchecked. Erlang, lognormal and Pareto then replace part of the wrapped
 * result, so their own keys must come after the spread. F and S are worked out separately because
 * 1 − F loses a small upper tail.
 */
import { erf, erfc, lnErfc } from '../../../core/numerico/error';
import { frenteGamma } from '../../../core/numerico/frentes';
import { gamma, lnBeta } from '../../../core/numerico/gamma';
import { betaI, gammaP, gammaQ } from '../../../core/numerico/incompletas';
import { Fi, FiInversa } from '../../../core/numerico/normal';
import type { Ley, Soporte, TipoPar } from './tipos';

const { PI, SQRT2 } = Math;
const INF = Number.POSITIVE_INFINITY;
const MEDIA_RECTA: Soporte = [0, INF];

/**
 * What enPositivos calls once the parameters are known to be positive. A law with a single
 * parameter gets b = 0 and must not use it.
 */
interface Formulas {
  /** For x > 0. */
  d(x: number, a: number, b: number): number;
  /** The density at 0, where it is finite. */
  d0?(a: number, b: number): number;
  /**
   * F and S are called only for x > 0, or for a NaN x, which passes the comparison.
   */
  F(x: number, a: number, b: number): number;
  S(x: number, a: number, b: number): number;
  Q?(p: number, a: number, b: number): number;
}

/** A law on x ≥ 0 whose parameters are all positive. */
function enPositivos(ley: Pick<Ley, 'nombre' | 'p' | 'def' | 'pistaPar' | 'media' | 'varianza'>, f: Formulas): Ley {
  const n = ley.p.length;
  // The second parameter is checked only if the law has one. NaN fails both comparisons, so it
  // counts as invalid.
  const valen = (a: number, b: number): boolean => a > 0 && (n < 2 || b > 0);
  const { Q } = f;
  return {
    ...ley,
    tipoPar: ley.p.map((): TipoPar => 'pos'),
    soporte: MEDIA_RECTA,
    // The point 0 has its own formula because several densities divide by x or take its logarithm.
    // Without a d0 the value there is 0, and a NaN from overflow inside the formula also becomes
    // 0.
    d(x, a = 0, b = 0) {
      if (!valen(a, b) || !(x >= 0 && x < INF)) return 0;
      return x === 0 ? (f.d0?.(a, b) ?? 0) : f.d(x, a, b) || 0;
    },
    // Bad parameters give NaN here, whereas the density gives 0.
    F: (x, a = 0, b = 0) => (valen(a, b) ? (x <= 0 ? 0 : f.F(x, a, b)) : Number.NaN),
    S: (x, a = 0, b = 0) => (valen(a, b) ? (x <= 0 ? 1 : f.S(x, a, b)) : Number.NaN),
    ...(Q && { Q: (p: number, a = 0, b = 0) => (valen(a, b) ? Q(p, a, b) : Number.NaN) }),
  };
}

/** The laws that are a gamma law of shape k and scale θ under other names. */
const gammas = {
  d: (x: number, k: number, theta: number): number => frenteGamma(k, x / theta) / x,
  // Only shape 1, the exponential, starts at a finite height other than 0. Below 1 the density
  // grows without limit at 0, and 0 is returned.
  d0: (k: number, theta: number): number => (k === 1 ? 1 / theta : 0),
  F: (x: number, k: number, theta: number): number => gammaP(k, x / theta),
  S: (x: number, k: number, theta: number): number => gammaQ(k, x / theta),
};

/** From so many degrees of freedom on, the variance of the chi law, k − μ², is the difference of two almost equal ones. */
const K_SERIE = 300;

/**
 * varChi and mediaChi call each other: below K_SERIE the variance needs the mean, from there on
 * the mean needs the variance. Both must test the same limit in the same way, or the calls would
 * never end.
 */
function varChi(k: number): number {
  if (k < K_SERIE) return k - mediaChi(k) ** 2;
  // A series in 2/k without any subtraction of large numbers. For k = 350, u = 0.005714 and the
  // result is about 0.49964.
  const u = 2 / k;
  return 0.5 - u / 16 - (u * u) / 64 + (5 * u ** 3) / 1024;
}

function mediaChi(k: number): number {
  // Besides the digits, the limit keeps gamma within range: its argument stays near 150, and it
  // overflows a little above 171. For k = 350 the mean is √(350 − 0.49964), about 18.695.
  return k < K_SERIE ? (SQRT2 * gamma((k + 1) / 2)) / gamma(k / 2) : Math.sqrt(k - varChi(k));
}

/** From this shape on the variance is a tiny difference: it comes from the series of ln Γ at 1. */
const K_ESTRECHA = 1000;

/** Γ(1 + 2/k) − Γ(1 + 1/k)² */
function varWeibull(k: number): number {
  const u = 1 / k;
  const g = gamma(1 + u) ** 2;
  if (k < K_ESTRECHA) return gamma(1 + 2 * u) - g;
  // u²·ln is lnΓ(1 + 2u) − 2·lnΓ(1 + u), the logarithm of the quotient of the two terms. With g
  // taken out as a factor, expm1 gives the quotient minus 1 without cancellation.
  const ln = 1.6449340668482264 - u * (2.404113806319189 - u * (3.788131317998 - u * 6.22156653));
  return g * Math.expm1(u * u * ln);
}

/** F is Φ(z) + e^(2λ/μ)·Φ(−r·(x/μ + 1)), the second term in logarithms: λ/μ may be in the hundreds. */
function waldPartes(x: number, mu: number, lambda: number): [z: number, segundo: number] {
  const r = Math.sqrt(lambda / x);
  // Φ(−t) is erfc(t/√2)/2, hence the −ln 2. For μ = 1, λ = 1000 and x = 1 the exponent is 2000 −
  // 2004.37 − 0.69, about −5.07, although e^2000 alone would overflow.
  const segundo = Math.exp((2 * lambda) / mu + lnErfc((r * (x / mu + 1)) / SQRT2) - Math.LN2);
  return [r * (x / mu - 1), Number.isFinite(segundo) ? segundo : 0];
}

const zLog = (x: number, mu: number, s: number): number => (Math.log(x) - mu) / s;

/** Laws of what is never negative. */
export const positivas = {
  chi2: enPositivos(
    {
      nombre: 'Ji cuadrada (χ²)',
      p: ['ν'],
      def: [4],
      pistaPar: ['ν (grados de libertad)'],
      media: (k) => k!,
      varianza: (k) => 2 * k!,
    },
    {
      // Chi-squared is the gamma law of shape ν/2 and scale 2, so the default ν = 4 becomes shape
      // 2.
      d: (x, k) => gammas.d(x, k / 2, 2),
      d0: (k) => gammas.d0(k / 2, 2),
      F: (x, k) => gammas.F(x, k / 2, 2),
      S: (x, k) => gammas.S(x, k / 2, 2),
    },
  ),
  chi: enPositivos(
    {
      nombre: 'Ji (χ)',
      p: ['ν'],
      def: [3],
      pistaPar: ['ν (grados de libertad)'],
      media: (k) => mediaChi(k!),
      varianza: (k) => varChi(k!),
    },
    {
      // x²/2 follows a gamma law of shape ν/2 and scale 1; the factor 2/x comes from that change
      // of variable.
      d: (x, k) => (2 * frenteGamma(k / 2, (x * x) / 2)) / x,
      d0: (k) => (k === 1 ? Math.sqrt(2 / PI) : 0),
      F: (x, k) => gammaP(k / 2, (x * x) / 2),
      S: (x, k) => gammaQ(k / 2, (x * x) / 2),
    },
  ),
  F: enPositivos(
    {
      nombre: 'F de Snedecor',
      p: ['d₁', 'd₂'],
      def: [5, 10],
      pistaPar: ['d₁ (grados de libertad del numerador)', 'd₂ (grados de libertad del denominador)'],
      media: (_, d2) => (d2! > 2 ? d2! / (d2! - 2) : INF),
      // The variance needs d₂ > 4, a stricter bound than the mean, so d₂ = 3 has mean 3 and an
      // infinite variance.
      varianza: (d1, d2) => (d2! > 4 ? (2 * (d2! / (d2! - 2)) ** 2 * (d1! + d2! - 2)) / (d1! * (d2! - 4)) : INF),
    },
    {
      d(x, a, b) {
        const u = (a * x) / b;
        // With u infinite the two logarithms would subtract to NaN.
        if (!Number.isFinite(u)) return 0;
        // The powers are added up as logarithms, since for many degrees of freedom they would
        // overflow or vanish one by one.
        return Math.exp((a / 2) * Math.log(u) - ((a + b) / 2) * Math.log1p(u) - Math.log(x) - lnBeta(a / 2, b / 2));
      },
      d0: (a) => (a === 2 ? 1 : 0),
      // The last two arguments add up to 1, and each comes from its own quotient, because 1 minus
      // the other would lose digits near 1. S swaps the shapes together with the arguments.
      F: (x, a, b) => betaI(a / 2, b / 2, 1 / (1 + b / (a * x)), 1 / (1 + (a * x) / b)),
      S: (x, a, b) => betaI(b / 2, a / 2, 1 / (1 + (a * x) / b), 1 / (1 + b / (a * x))),
    },
  ),
  exponencial: enPositivos(
    {
      nombre: 'Exponencial',
      p: ['λ'],
      def: [1],
      pistaPar: ['λ (tasa: sucesos por unidad de tiempo)'],
      media: (l) => 1 / l!,
      varianza: (l) => 1 / l! ** 2,
    },
    {
      d: (x, l) => l * Math.exp(-l * x),
      d0: (l) => l,
      // For λx = 1e-20, 1 − e^(−λx) would round to 0, while expm1 keeps 1e-20. The log1p in Q does
      // the same for a small p.
      F: (x, l) => -Math.expm1(-l * x),
      S: (x, l) => Math.exp(-l * x),
      Q: (p, l) => -Math.log1p(-p) / l,
    },
  ),
  erlang: {
    ...enPositivos(
      {
        nombre: 'Erlang',
        p: ['k', 'λ'],
        def: [3, 1],
        pistaPar: ['k (forma: sucesos que se esperan)', 'λ (tasa: sucesos por unidad de tiempo)'],
        // k is rounded in the moments as well as in the formulas, so that all of them describe the
        // same law.
        media: (k, l) => Math.round(k!) / l!,
        varianza: (k, l) => Math.round(k!) / l! ** 2,
      },
      {
        // λ is a rate and gammas expects a scale, hence 1/λ.
        d: (x, k, l) => gammas.d(x, Math.round(k), 1 / l),
        d0: (k, l) => gammas.d0(Math.round(k), 1 / l),
        F: (x, k, l) => gammas.F(x, Math.round(k), 1 / l),
        S: (x, k, l) => gammas.S(x, Math.round(k), 1 / l),
      },
    ),
    tipoPar: ['entpos', 'pos'],
  },
  lognormal: {
    ...enPositivos(
      {
        nombre: 'Lognormal',
        p: ['μ', 'σ'],
        def: [0, 0.5],
        pistaPar: ['μ (media de ln X)', 'σ (desviación típica de ln X)'],
        media: (mu, s) => Math.exp(mu! + s! ** 2 / 2),
        varianza: (mu, s) => Math.expm1(s! ** 2) * Math.exp(2 * mu! + s! ** 2),
      },
      { d: () => 0, F: () => 0, S: () => 0 },
    ),
    tipoPar: ['real', 'pos'],
    // μ may be 0 or negative, which enPositivos would refuse, so d, F, S and Q are replaced here
    // with checks on σ alone. A missing μ becomes NaN and ends as density 0.
    d: (x, mu = Number.NaN, s = 0) =>
      x > 0 && s > 0 ? Math.exp(-(zLog(x, mu, s) ** 2) / 2) / (x * s * Math.sqrt(2 * PI)) || 0 : 0,
    F: (x, mu = Number.NaN, s = 0) => (s > 0 ? (x <= 0 ? 0 : Fi(zLog(x, mu, s))) : Number.NaN),
    // The symmetry Φ(−z) = 1 − Φ(z) gives the upper tail without a subtraction.
    S: (x, mu = Number.NaN, s = 0) => (s > 0 ? (x <= 0 ? 1 : Fi(-zLog(x, mu, s))) : Number.NaN),
    Q: (p, mu = Number.NaN, s = 0) => (s > 0 ? Math.exp(mu + s * FiInversa(p)) : Number.NaN),
  },
  gamma: enPositivos(
    {
      nombre: 'Gamma',
      p: ['k', 'θ'],
      def: [2, 2],
      pistaPar: ['k (forma)', 'θ (escala: la inversa de una tasa)'],
      media: (k, t) => k! * t!,
      varianza: (k, t) => k! * t! ** 2,
    },
    gammas,
  ),
  weibull: enPositivos(
    {
      nombre: 'Weibull',
      p: ['k', 'λ'],
      def: [2, 1],
      pistaPar: ['k (forma)', 'λ (escala)'],
      media: (k, l) => l! * gamma(1 + 1 / k!),
      // The scale only multiplies, so varWeibull works for λ = 1 and λ² is applied afterwards.
      varianza: (k, l) => l! ** 2 * varWeibull(k!),
    },
    {
      d: (x, k, l) => (k / l) * (x / l) ** (k - 1) * Math.exp(-((x / l) ** k)),
      d0: (k, l) => (k === 1 ? 1 / l : 0),
      F: (x, k, l) => -Math.expm1(-((x / l) ** k)),
      S: (x, k, l) => Math.exp(-((x / l) ** k)),
      // Solves 1 − e^(−(x/λ)^k) = p for x: p = 0 gives 0 and p = 1 gives infinity.
      Q: (p, k, l) => l * (-Math.log1p(-p)) ** (1 / k),
    },
  ),
  rayleigh: enPositivos(
    {
      nombre: 'Rayleigh',
      p: ['σ'],
      def: [1],
      pistaPar: ['σ (escala: donde está el pico)'],
      media: (s) => s! * Math.sqrt(PI / 2),
      varianza: (s) => ((4 - PI) / 2) * s! ** 2,
    },
    {
      // There is no d0 because this density starts at 0, which is the default.
      d: (x, s) => (x / s ** 2) * Math.exp(-((x / s) ** 2) / 2),
      F: (x, s) => -Math.expm1(-((x / s) ** 2) / 2),
      S: (x, s) => Math.exp(-((x / s) ** 2) / 2),
      Q: (p, s) => s * Math.sqrt(-2 * Math.log1p(-p)),
    },
  ),
  maxwell: enPositivos(
    {
      nombre: 'Maxwell-Boltzmann',
      p: ['a'],
      def: [1],
      pistaPar: ['a (escala, a = √(kT/m))'],
      media: (a) => 2 * a! * Math.sqrt(2 / PI),
      varianza: (a) => (a! ** 2 * (3 * PI - 8)) / PI,
    },
    {
      // The formula of the chi law with three degrees of freedom, shape 1.5, after dividing x by
      // the scale a.
      d: (x, a) => (2 * frenteGamma(1.5, (x / a) ** 2 / 2)) / x,
      F: (x, a) => gammaP(1.5, (x / a) ** 2 / 2),
      S: (x, a) => gammaQ(1.5, (x / a) ** 2 / 2),
    },
  ),
  seminormal: enPositivos(
    {
      nombre: 'Seminormal',
      p: ['σ'],
      def: [1],
      pistaPar: ['σ (escala: la de la normal doblada por el 0)'],
      media: (s) => s! * Math.sqrt(2 / PI),
      varianza: (s) => s! ** 2 * (1 - 2 / PI),
    },
    {
      d: (x, s) => (Math.sqrt(2 / PI) / s) * Math.exp(-((x / s) ** 2) / 2),
      d0: (s) => Math.sqrt(2 / PI) / s,
      F: (x, s) => erf(x / (s * SQRT2)),
      S: (x, s) => erfc(x / (s * SQRT2)),
      // Near 0 the half of 1 − p would lose the digits of p.
      Q: (p, s) => s * (p < 1e-5 ? p * Math.sqrt(PI / 2) : -FiInversa((1 - p) / 2)),
    },
  ),
  wald: enPositivos(
    {
      nombre: 'Wald (gaussiana inversa)',
      p: ['μ', 'λ'],
      def: [1, 3],
      pistaPar: ['μ (media)', 'λ (forma: cuanto mayor, más simétrica)'],
      media: (mu) => mu!,
      varianza: (mu, l) => mu! ** 3 / l!,
    },
    {
      d: (x, mu, l) => Math.sqrt(l / (2 * PI * x ** 3)) * Math.exp((-l * (x - mu) ** 2) / (2 * mu ** 2 * x)),
      F(x, mu, l) {
        const [z, segundo] = waldPartes(x, mu, l);
        return Fi(z) + segundo;
      },
      S(x, mu, l) {
        const [z, segundo] = waldPartes(x, mu, l);
        // The second term is subtracted here because F adds it, so F + S stays 1.
        return Fi(-z) - segundo;
      },
    },
  ),
  pareto: {
    ...enPositivos(
      {
        nombre: 'Pareto',
        p: ['α', 'xₘ'],
        def: [3, 1],
        pistaPar: ['α (forma: cuanto menor, más pesada la cola)', 'xₘ (escala: el valor mínimo)'],
        media: (a, m) => (a! > 1 ? (a! * m!) / (a! - 1) : INF),
        varianza: (a, m) => (a! > 2 ? (m! ** 2 * a!) / ((a! - 1) ** 2 * (a! - 2)) : INF),
      },
      {
        // enPositivos lets through any x from 0 on, so the stretch below xₘ is handled in each
        // formula; without the check F would be negative there.
        d: (x, a, m) => (x < m ? 0 : (a / x) * (m / x) ** a),
        F: (x, a, m) => (x < m ? 0 : -Math.expm1(a * Math.log(m / x))),
        S: (x, a, m) => (x < m ? 1 : (m / x) ** a),
        // For α = 3, xₘ = 1 and p = 0.875 this is e^(ln 8/3) = 2, and (1/2)³ = 0.125 is indeed
        // left above it.
        Q: (p, a, m) => m * Math.exp(-Math.log1p(-p) / a),
      },
    ),
    soporte: undefined,
    // The support starts at the second parameter, so the fixed one from enPositivos is cleared and
    // this function gives it for each pair of parameters.
    soporteDe: (_, m) => [m!, INF],
  },
} satisfies Record<string, Ley>;
