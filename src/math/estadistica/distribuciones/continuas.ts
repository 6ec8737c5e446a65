/*
 * Defines continuous laws as records of functions: density d, cumulative F, upper tail S and,
 * where a closed form exists, quantile Q. Laws with a centre and a scale are built by deEscala
 * from their standard form; the others are written out with their own guards. Small tails are
 * computed directly on their own side instead of as 1 minus something near 1, because cuantil
 * searches S in the upper half and needs those digits. A law without Q is left to that search.
 */
import { gaussLegendre } from '../../../core/numerico/cuadratura';
import { lnBeta } from '../../../core/numerico/gamma';
import { betaI } from '../../../core/numerico/incompletas';
import { Fi, FiInversa } from '../../../core/numerico/normal';
import { lnBesselI, varVonMises } from './especiales';
import type { Ley, Soporte } from './tipos';

const { PI } = Math;
const INF = Number.POSITIVE_INFINITY;
const TODA: Soporte = [-INF, INF];

const EULER = 0.5772156649015329;
/**
 * 1/√(2π) ≈ 0.3989, the height of the standard normal at z = 0.
 */
const CAMPANA = 1 / Math.sqrt(2 * PI);

/** A law known by its standard form: x enters as (x − centre)/scale. */
function deEscala(
  ley: Pick<Ley, 'nombre' | 'p' | 'def' | 'pistaPar' | 'media' | 'varianza'>,
  f: { d(z: number): number; F(z: number): number; S?(z: number): number; Q(p: number): number },
): Ley {
  // Asking s > 0 also turns away NaN, the default of a parameter not given; si_no is then the
  // answer. With x = 12, c = 10 and s = 2, hazlo gets z = 1.
  const si = (x: number, c: number, s: number, hazlo: (z: number) => number, si_no: number): number =>
    s > 0 ? hazlo((x - c) / s) : si_no;
  const { S } = f;
  return {
    ...ley,
    tipoPar: ['real', 'pos'],
    soporte: TODA,
    // Dividing by s keeps the area at 1 after the change of variable; || 0 turns a NaN, as from a
    // missing centre, into no density.
    d: (x, c = Number.NaN, s = Number.NaN) => si(x, c, s, (z) => f.d(z) / s, 0) || 0,
    F: (x, c = Number.NaN, s = Number.NaN) => si(x, c, s, f.F, Number.NaN),
    // F(−z) equals the upper tail only for a law symmetric about its centre; one that is not, such
    // as Gumbel, must bring its own S.
    S: (x, c = Number.NaN, s = Number.NaN) => si(x, c, s, S ?? ((z) => f.F(-z)), Number.NaN),
    Q: (p, c = Number.NaN, s = Number.NaN) => (s > 0 ? c + s * f.Q(p) : Number.NaN),
  };
}

/**
 * Far to the left 0.5 + atan(z)/π cancels to nothing; atan(−1/z)/π is the same value with its
 * digits, about 3.2e-21 at z = −1e20.
 */
const cauchyF = (z: number): number => (z < -1 ? Math.atan(-1 / z) / PI : 0.5 + Math.atan(z) / PI);

/** P(T > z) of Student's t, for z ≥ 0. */
function colaT(z: number, nu: number): number {
  // The last two arguments of betaI are ν/(ν + z²) and its complement, each worked out without
  // subtracting from 1. At z = 0 the complement is 1/(1 + ∞) = 0. The half is there because betaI
  // covers both tails.
  const q = (z * z) / nu;
  return betaI(nu / 2, 0.5, 1 / (1 + q), 1 / (1 + 1 / q)) / 2;
}

/** The density of the von Mises law at its centre, and beside it. */
const cimaVonMises = (k: number): number => Math.exp(k - lnBesselI(0, k)) / (2 * PI);
/**
 * Equals exp(k·(cos t − 1)), but the squared sine keeps the digits that 1 − cos t loses for small
 * t.
 */
const caeVonMises = (t: number, k: number): number => Math.exp(-2 * k * Math.sin(t / 2) ** 2);

/** P(X > μ + t) of the von Mises law, summed as far as its density keeps one part in 10¹⁷ of what it is at t. */
function colaVonMises(t: number, k: number): number {
  if (t < 0) return 1 - colaVonMises(-t, k);
  if (t >= PI) return 0;
  // Half the stretch from t to the angle where the density has dropped by e⁻⁴⁰, found from cos u =
  // cos t − 40/k. A small k would push the cosine below −1, so it is capped there and the stretch
  // ends at π.
  const mitad = (Math.acos(Math.max(-1, Math.cos(t) - 40 / k)) - t) / 2;
  const { x, w } = gaussLegendre(64);
  // Nodes u in [−1, 1] land on t + mitad·(1 + u), hence the factor mitad.
  return cimaVonMises(k) * mitad * x.reduce((s, u, i) => s + w[i]! * caeVonMises(t + mitad * (1 + u), k), 0);
}

const enUno = (x: number): number => Math.min(1, Math.max(0, x));

const mayorQue = (ley: string, a: number, b: number): string | null =>
  b > a ? null : `${ley}: b tiene que ser mayor que a (aquí a = ${a} y b = ${b}).`;

const enTriangulo = (a: number, b: number, c: number): boolean => b > a && a <= c && c <= b;

/** Laws on the whole line, or between two ends that are parameters. */
export const continuas = {
  normal: deEscala(
    {
      nombre: 'Normal',
      p: ['μ', 'σ'],
      def: [0, 1],
      pistaPar: ['μ (media)', 'σ (desviación típica)'],
      media: (mu) => mu!,
      varianza: (_, s) => s! ** 2,
    },
    { d: (z) => CAMPANA * Math.exp((-z * z) / 2), F: Fi, Q: FiInversa },
  ),
  t: {
    nombre: 'Student (t)',
    p: ['ν'],
    def: [10],
    tipoPar: ['pos'],
    pistaPar: ['ν (grados de libertad)'],
    soporte: TODA,
    // Worked out in logarithms, so that the power and the beta function cannot overflow
    // separately; log1p serves x²/ν close to 0.
    d: (x, nu = 0) =>
      nu > 0 && nu < INF
        ? Math.exp((-(nu + 1) / 2) * Math.log1p((x * x) / nu) - lnBeta(nu / 2, 0.5)) / Math.sqrt(nu)
        : 0,
    F: (x, nu = 0) => (nu > 0 ? (x < 0 ? colaT(-x, nu) : 1 - colaT(x, nu)) : Number.NaN),
    S: (x, nu = 0) => (nu > 0 ? (x > 0 ? colaT(x, nu) : 1 - colaT(-x, nu)) : Number.NaN),
    media: (nu) => (nu! > 1 ? 0 : Number.NaN),
    // Infinite for 1 < ν ≤ 2 and undefined up to 1; anchura then falls back to a width of 1.
    varianza: (nu) => (nu! > 2 ? nu! / (nu! - 2) : nu! > 1 ? INF : Number.NaN),
  },
  uniforme: {
    nombre: 'Uniforme',
    p: ['a', 'b'],
    def: [0, 1],
    tipoPar: ['real', 'real'],
    pistaPar: ['a (extremo izquierdo)', 'b (extremo derecho)'],
    soporteDe: (a, b) => [a!, b!],
    d: (x, a = 0, b = 0) => (b > a && x >= a && x <= b ? 1 / (b - a) : 0),
    F: (x, a = 0, b = 0) => (b > a ? Math.min(1, Math.max(0, (x - a) / (b - a))) : Number.NaN),
    Q: (p, a = 0, b = 0) => (b > a ? a + p * (b - a) : Number.NaN),
    media: (a, b) => (a! + b!) / 2,
    varianza: (a, b) => (b! - a!) ** 2 / 12,
    valida: (a, b) => mayorQue('Uniforme', a!, b!),
  },
  triangular: {
    nombre: 'Triangular',
    p: ['a', 'b', 'c'],
    def: [0, 10, 4],
    tipoPar: ['real', 'real', 'real'],
    pistaPar: ['a (extremo izquierdo)', 'b (extremo derecho)', 'c (moda: donde está el pico)'],
    soporteDe: (a, b) => [a!, b!],
    d(x, a = 0, b = 0, c = 0) {
      if (!enTriangulo(a, b, c) || !(x >= a && x <= b)) return 0;
      // The peak goes first: with c = b the right-hand branch would be 0/0 at x = b.
      if (x === c) return 2 / (b - a);
      return x < c ? (2 * (x - a)) / ((b - a) * (c - a)) : (2 * (b - x)) / ((b - a) * (b - c));
    },
    F(x, a = 0, b = 0, c = 0) {
      if (!enTriangulo(a, b, c)) return Number.NaN;
      if (x <= a || x >= b) return x <= a ? 0 : 1;
      return x < c ? (x - a) ** 2 / ((b - a) * (c - a)) : 1 - (b - x) ** 2 / ((b - a) * (b - c));
    },
    Q(p, a = 0, b = 0, c = 0) {
      if (!enTriangulo(a, b, c)) return Number.NaN;
      // The probability left of the peak. With a = 0, b = 10, c = 4 it is 0.4: p = 0.1 gives
      // √(0.1·10·4) = 2, and p = 0.4 gives 10 − √36 = 4, the peak itself.
      const corte = (c - a) / (b - a);
      return p < corte ? a + Math.sqrt(p * (b - a) * (c - a)) : b - Math.sqrt((1 - p) * (b - a) * (b - c));
    },
    media: (a, b, c) => (a! + b! + c!) / 3,
    varianza: (a, b, c) => ((b! - a!) ** 2 + (c! - a!) ** 2 - (b! - a!) * (c! - a!)) / 18,
    valida: (a, b, c) =>
      mayorQue('Triangular', a!, b!) ??
      (c! < a! || c! > b!
        ? `Triangular: la moda c = ${c} tiene que caer entre a = ${a} y b = ${b}. Escribe una c de ese tramo.`
        : null),
  },
  cauchy: deEscala(
    {
      nombre: 'Cauchy',
      p: ['x₀', 'γ'],
      def: [0, 1],
      pistaPar: ['x₀ (centro)', 'γ (escala: media anchura a media altura)'],
      // A Cauchy law has no mean or variance; NaN makes centro take x₀ and anchura take γ instead.
      media: () => Number.NaN,
      varianza: () => Number.NaN,
    },
    {
      d: (z) => 1 / (PI * (1 + z * z)),
      F: cauchyF,
      Q: (p) => (p < 0.5 ? -1 / Math.tan(PI * p) : p > 0.5 ? 1 / Math.tan(PI * (1 - p)) : 0),
    },
  ),
  laplace: deEscala(
    {
      nombre: 'Laplace',
      p: ['μ', 'b'],
      def: [0, 1],
      pistaPar: ['μ (centro)', 'b (escala)'],
      media: (mu) => mu!,
      varianza: (_, b) => 2 * b! ** 2,
    },
    {
      d: (z) => Math.exp(-Math.abs(z)) / 2,
      F: (z) => (z < 0 ? Math.exp(z) / 2 : 1 - Math.exp(-z) / 2),
      Q: (p) => (p < 0.5 ? Math.log(2 * p) : -Math.log(2 * (1 - p))),
    },
  ),
  logistica: deEscala(
    {
      nombre: 'Logística',
      p: ['μ', 's'],
      def: [0, 1],
      pistaPar: ['μ (centro)', 's (escala)'],
      media: (mu) => mu!,
      varianza: (_, s) => (s! * PI) ** 2 / 3,
    },
    {
      // The absolute value uses the symmetry: with z = −800, exp(−z) would overflow and leave ∞/∞.
      d: (z) => Math.exp(-Math.abs(z)) / (1 + Math.exp(-Math.abs(z))) ** 2,
      F: (z) => 1 / (1 + Math.exp(-z)),
      Q: (p) => Math.log(p / (1 - p)),
    },
  ),
  gumbel: deEscala(
    {
      nombre: 'Gumbel',
      p: ['μ', 'β'],
      def: [0, 1],
      pistaPar: ['μ (moda)', 'β (escala)'],
      media: (mu, b) => mu! + EULER * b!,
      varianza: (_, b) => (PI * b!) ** 2 / 6,
    },
    {
      d: (z) => Math.exp(-z - Math.exp(-z)),
      F: (z) => Math.exp(-Math.exp(-z)),
      // 1 − F would be 0 from about z = 38 on; expm1 still gives e⁻⁵⁰ ≈ 1.9e-22 at z = 50.
      S: (z) => -Math.expm1(-Math.exp(-z)),
      Q: (p) => -Math.log(-Math.log(p)),
    },
  ),
  vonmises: {
    nombre: 'Von Mises',
    p: ['μ', 'κ'],
    def: [0, 2],
    tipoPar: ['real', 'pos'],
    pistaPar: ['μ (centro, en radianes)', 'κ (concentración: cuanto mayor, más estrecha)'],
    soporteDe: (mu) => [mu! - PI, mu! + PI],
    d(x, mu = 0, k = 0) {
      if (!(k >= 0 && Math.abs(x - mu) <= PI)) return 0;
      return cimaVonMises(k) * caeVonMises(x - mu, k);
    },
    // By symmetry the part below x is the tail beyond μ + (μ − x).
    F: (x, mu = 0, k = 0) => (k > 0 ? colaVonMises(mu - x, k) : Number.NaN),
    S: (x, mu = 0, k = 0) => (k > 0 ? colaVonMises(x - mu, k) : Number.NaN),
    media: (mu) => mu!,
    varianza: (_, k) => varVonMises(k!),
  },
  beta: {
    nombre: 'Beta',
    p: ['α', 'β'],
    def: [2, 5],
    tipoPar: ['pos', 'pos'],
    pistaPar: ['α (forma: peso hacia el 1)', 'β (forma: peso hacia el 0)'],
    soporte: [0, 1],
    d(x, a = 0, b = 0) {
      if (!(x >= 0 && x <= 1 && a > 0 && b > 0)) return 0;
      // At the ends the formula below can meet 0·ln 0, which is NaN; with a = 1 the density at 0
      // is b.
      if (x === 0) return a === 1 ? b : 0;
      if (x === 1) return b === 1 ? a : 0;
      return Math.exp((a - 1) * Math.log(x) + (b - 1) * Math.log1p(-x) - lnBeta(a, b));
    },
    F: (x, a = 0, b = 0) => betaI(a, b, enUno(x)),
    // 1 − I_x(a, b) = I_(1−x)(b, a), so the tail comes without a subtraction from F.
    S: (x, a = 0, b = 0) => betaI(b, a, 1 - enUno(x), enUno(x)),
    media: (a, b) => a! / (a! + b!),
    varianza: (a, b) => (a! / (a! + b!)) * (b! / (a! + b!) / (a! + b! + 1)),
  },
} satisfies Record<string, Ley>;
