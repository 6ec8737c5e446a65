/*
 * Defines laws of counts as records of mass d, cumulative F, upper tail S and moments. The
 * catalogue wraps each d so that it is asked only at whole k, whereas F and S take any real x and
 * bring it down to a whole number with hasta. Where a law has no F, cuantil adds up its masses
 * from the lower end of the support, so soporte and d must agree. The only state is the last Zipf
 * total, kept between calls.
 */
import { coma } from '../../../core/comun/texto';
import { frenteBeta, frenteGamma } from '../../../core/numerico/frentes';
import { lnBeta } from '../../../core/numerico/gamma';
import { betaI, gammaP, gammaQ } from '../../../core/numerico/incompletas';
import { armonico, binomialPmf, lnComb } from './especiales';
import type { Ley, Soporte } from './tipos';

const INF = Number.POSITIVE_INFINITY;
/**
 * Default for a probability not given: NaN fails esProb and every comparison, while 0 would pass
 * as a valid p.
 */
const NADA = Number.NaN;

/** The whole numbers up to x; an x that rounding left just short of one counts as it. */
const hasta = (x: number): number => Math.floor(x + 1e-9);

const esProb = (p: number): boolean => p >= 0 && p <= 1;

/**
 * The kind 'prob' accepts 0, but waiting for a success then has no end and the mean divides by p;
 * laws that wait call this from valida.
 */
const nulaONo = (ley: string, p: number): string | null =>
  p === 0 ? `${ley}: con p = 0 el éxito no llega nunca. Escribe una p mayor que 0.` : null;

function hipergeom(k: number, N: number, K: number, n: number): number {
  // The last condition says that the n − k others drawn cannot outnumber the N − K in the box.
  if (!(N > 0 && K >= 0 && K <= N && n >= 0 && n <= N && k >= 0 && k <= K && k <= n && n - k <= N - K)) return 0;
  // Of three binomial laws, whose masses keep the digits that the logarithms of huge coefficients have not.
  const p = n / N;
  // The powers of p and 1 − p cancel, leaving C(K, k)·C(N − K, n − k)/C(N, n). Taking p = n/N puts
  // the divisor at the peak of its law, where it is not tiny. With N = 20, K = 7, n = 5, k = 2 the
  // result is 21·286/15504 ≈ 0.387.
  return (binomialPmf(k, K, p) * binomialPmf(n - k, N - K, p)) / binomialPmf(n, N, p);
}

/**
 * NaN equals nothing, so the first call is sure to compute.
 */
let ultima = { s: Number.NaN, N: 0, H: 0 };
/** What normalises a Zipf law: asked for again with each of its masses. */
function totalZipf(s: number, N: number): number {
  // Only one pair is remembered; another s or N replaces it.
  if (ultima.s !== s || ultima.N !== N) ultima = { s, N, H: armonico(s, N) };
  return ultima.H;
}

const BENFORD = [1, 2, 3, 4, 5, 6, 7, 8, 9].map((k) => [k, Math.log10(1 + 1 / k)] as const);
const MEDIA_BENFORD = BENFORD.reduce((s, [k, p]) => s + k * p, 0);

/** Laws of counts: mass on whole numbers only. */
export const discretas = {
  binomial: {
    nombre: 'Binomial',
    p: ['n', 'p'],
    def: [10, 0.5],
    tipoPar: ['entpos', 'prob'],
    pistaPar: ['n (ensayos)', 'p (probabilidad de éxito en cada uno)'],
    // Counts are rounded here and in the functions below because validation lets them be off by up
    // to 1e-9.
    soporteDe: (n) => [0, Math.round(n!)],
    d: (k, n = 0, p = NADA) => binomialPmf(k, n, p),
    F(x, n = 0, p = NADA) {
      const [m, k] = [Math.round(n), hasta(x)];
      if (m < 1 || !esProb(p)) return NADA;
      // P(X ≤ k) = I_(1−p)(m − k, k + 1). The ends are settled first, since there one of the two
      // shapes would not be positive. For m = 10, p = 0.5, k = 2 this is 56/1024 ≈ 0.055.
      return k < 0 ? 0 : k >= m ? 1 : betaI(m - k, k + 1, 1 - p, p);
    },
    S(x, n = 0, p = NADA) {
      const [m, k] = [Math.round(n), hasta(x)];
      if (m < 1 || !esProb(p)) return NADA;
      // Strictly more than k successes: the tail leaves out k itself, so F and S add up to 1.
      return k < 0 ? 1 : k >= m ? 0 : betaI(k + 1, m - k, p);
    },
    media: (n, p) => Math.round(n!) * p!,
    varianza: (n, p) => Math.round(n!) * p! * (1 - p!),
  },
  bernoulli: {
    nombre: 'Bernoulli',
    p: ['p'],
    def: [0.5],
    tipoPar: ['prob'],
    pistaPar: ['p (probabilidad de éxito)'],
    soporte: [0, 1],
    d: (k, p = NADA) => (!esProb(p) ? 0 : k === 1 ? p : k === 0 ? 1 - p : 0),
    F: (x, p = NADA) => (!esProb(p) ? NADA : hasta(x) < 0 ? 0 : hasta(x) < 1 ? 1 - p : 1),
    media: (p) => p!,
    varianza: (p) => p! * (1 - p!),
  },
  poisson: {
    nombre: 'Poisson',
    p: ['λ'],
    def: [4],
    tipoPar: ['pos'],
    pistaPar: ['λ (tasa: sucesos que se esperan)'],
    soporte: [0, INF],
    // The mass λᵏe^(−λ)/k! is the front λ^(k+1)e^(−λ)/k! with one λ divided out.
    d: (k, l = 0) => (l > 0 && k >= 0 ? frenteGamma(k + 1, l) / l : 0),
    // The sum of the masses up to k is the upper incomplete gamma Q(k + 1, λ), and S is its
    // complement P; neither needs a loop.
    F: (x, l = 0) => (l > 0 ? (hasta(x) < 0 ? 0 : gammaQ(hasta(x) + 1, l)) : NADA),
    S: (x, l = 0) => (l > 0 ? (hasta(x) < 0 ? 1 : gammaP(hasta(x) + 1, l)) : NADA),
    media: (l) => l!,
    varianza: (l) => l!,
  },
  geometrica: {
    nombre: 'Geométrica',
    p: ['p'],
    def: [0.3],
    tipoPar: ['prob'],
    pistaPar: ['p (probabilidad de éxito: se cuentan los ensayos hasta el primero)'],
    soporte: [1, INF],
    // k = 1 stands apart because p = 1 would give 0·(−∞) = NaN in the exponent. With p = 0.3, k =
    // 3 the mass is 0.3·0.7² = 0.147.
    d: (k, p = NADA) => (esProb(p) && k >= 1 ? (k === 1 ? p : p * Math.exp((k - 1) * Math.log1p(-p))) : 0),
    // 1 − (1 − p)ᵏ through log1p and expm1, which keep the digits of a very small p; p = 0.3 and x
    // = 2 give 0.51.
    F: (x, p = NADA) => (p > 0 && p <= 1 ? (hasta(x) < 1 ? 0 : -Math.expm1(hasta(x) * Math.log1p(-p))) : NADA),
    S: (x, p = NADA) => (p > 0 && p <= 1 ? (hasta(x) < 1 ? 1 : Math.exp(hasta(x) * Math.log1p(-p))) : NADA),
    media: (p) => 1 / p!,
    varianza: (p) => (1 - p!) / p! ** 2,
    valida: (p) => nulaONo('Geométrica', p!),
  },
  binneg: {
    nombre: 'Binomial negativa',
    p: ['r', 'p'],
    def: [3, 0.5],
    tipoPar: ['entpos', 'prob'],
    pistaPar: ['r (éxitos que se buscan)', 'p (probabilidad de éxito: se cuentan los fracasos)'],
    soporte: [0, INF],
    d(k, exitos = 0, p = NADA) {
      const r = Math.round(exitos);
      if (!(k >= 0 && r >= 1 && p > 0 && p <= 1)) return 0;
      // With p = 1 no failure can happen, and the line below would divide by 1 − p = 0.
      if (p === 1) return k === 0 ? 1 : 0;
      // The front holds (k + r)·C(k + r − 1, k) and one factor 1 − p too many; both are divided
      // out. For r = 3, p = 0.5, k = 2 it leaves 6/32 = 0.1875.
      return frenteBeta(r, k + 1, p) / ((k + r) * (1 - p));
    },
    F(x, exitos = 0, p = NADA) {
      const [r, k] = [Math.round(exitos), hasta(x)];
      if (r < 1 || !(p > 0 && p <= 1)) return NADA;
      return k < 0 ? 0 : betaI(r, k + 1, p);
    },
    S(x, exitos = 0, p = NADA) {
      const [r, k] = [Math.round(exitos), hasta(x)];
      if (r < 1 || !(p > 0 && p <= 1)) return NADA;
      return k < 0 ? 1 : betaI(k + 1, r, 1 - p, p);
    },
    media: (r, p) => (Math.round(r!) * (1 - p!)) / p!,
    varianza: (r, p) => (Math.round(r!) * (1 - p!)) / p! ** 2,
    valida: (_, p) => nulaONo('Binomial negativa', p!),
  },
  hipergeom: {
    nombre: 'Hipergeométrica',
    p: ['N', 'K', 'n'],
    def: [20, 7, 5],
    tipoPar: ['entpos', 'ent', 'entpos'],
    pistaPar: ['N (objetos en la caja)', 'K (objetos «buenos»)', 'n (objetos que se sacan)'],
    soporteDe(N, K, n) {
      const [caja, buenos, saca] = [Math.round(N!), Math.round(K!), Math.round(n!)];
      // Once the others in the box run out, the rest drawn must be good: N = 20, K = 7, n = 15
      // gives from 15 − 13 = 2 to 7.
      return [Math.max(0, saca - (caja - buenos)), Math.min(saca, buenos)];
    },
    d: (k, N = 0, K = 0, n = 0) => hipergeom(k, Math.round(N), Math.round(K), Math.round(n)),
    media: (N, K, n) => (n! * K!) / N!,
    // A box with one object leaves nothing to chance, and N − 1 would be a zero divisor.
    varianza: (N, K, n) => (N! > 1 ? (n! * (K! / N!) * (1 - K! / N!) * (N! - n!)) / (N! - 1) : 0),
    valida(caja, buenos, saca) {
      const [N, K, n] = [Math.round(caja!), Math.round(buenos!), Math.round(saca!)];
      // K is of kind 'ent', which lets negative numbers through, so its lower bound is checked
      // here.
      if (K < 0 || K > N) {
        return `Hipergeométrica: los K «buenos» van entre 0 y N. Aquí N = ${N} y K = ${K}: baja K o sube N.`;
      }
      return n > N
        ? `Hipergeométrica: no se pueden sacar n = ${n} objetos de una caja de N = ${N}. Baja n o sube N.`
        : null;
    },
  },
  unifdisc: {
    nombre: 'Uniforme discreta',
    p: ['a', 'b'],
    def: [1, 6],
    tipoPar: ['ent', 'ent'],
    pistaPar: ['a (primer valor)', 'b (último valor)'],
    soporteDe: (a, b) => [Math.round(a!), Math.round(b!)],
    // The defaults 0 and −1 form an empty range, so missing parameters give mass 0, and NaN in F.
    d(k, desde = 0, fin = -1) {
      const [a, b] = [Math.round(desde), Math.round(fin)];
      return k >= a && k <= b ? 1 / (b - a + 1) : 0;
    },
    F(x, desde = 0, fin = -1) {
      const [a, b] = [Math.round(desde), Math.round(fin)];
      // On a die F(3.7) = (3 − 1 + 1)/6 = 0.5; the clamp covers x outside the faces.
      return b >= a ? Math.min(1, Math.max(0, (hasta(x) - a + 1) / (b - a + 1))) : NADA;
    },
    media: (a, b) => (a! + b!) / 2,
    varianza: (a, b) => ((b! - a! + 1) ** 2 - 1) / 12,
    valida: (a, b) => (b! < a! ? `Uniforme discreta: b no puede ser menor que a (aquí a = ${a} y b = ${b}).` : null),
  },
  betabinomial: {
    nombre: 'Beta-binomial',
    p: ['n', 'α', 'β'],
    def: [10, 2, 3],
    tipoPar: ['entpos', 'pos', 'pos'],
    pistaPar: ['n (ensayos)', 'α (forma: peso hacia el éxito)', 'β (forma: peso hacia el fracaso)'],
    soporteDe: (n) => [0, Math.round(n!)],
    d(k, ensayos = 0, a = 0, b = 0) {
      const n = Math.round(ensayos);
      if (!(k >= 0 && k <= n && n >= 1 && a > 0 && b > 0)) return 0;
      // C(n, k)·B(k + a, n − k + b)/B(a, b), joined as logarithms so that large factors offset
      // each other before exp. With n = 10, a = 2, b = 3, k = 0 it is 12/182 ≈ 0.066.
      return Math.exp(lnComb(n, k) + lnBeta(k + a, n - k + b) - lnBeta(a, b));
    },
    media: (n, a, b) => (n! * a!) / (a! + b!),
    varianza: (n, a, b) => (n! * a! * b! * (a! + b! + n!)) / ((a! + b!) ** 2 * (a! + b! + 1)),
  },
  zipf: {
    nombre: 'Zipf',
    p: ['s', 'N'],
    def: [1, 100],
    tipoPar: ['pos', 'entpos'],
    pistaPar: ['s (exponente)', 'N (número de puestos)'],
    soporteDe: (_, N) => [1, Math.round(N!)],
    d: (k, s = 0, N = 0) => (s > 0 && k >= 1 && k <= Math.round(N) ? k ** -s / totalZipf(s, Math.round(N)) : 0),
    F(x, s = 0, puestos = 0) {
      const [k, N] = [hasta(x), Math.round(puestos)];
      if (!(s > 0 && N >= 1)) return NADA;
      return k < 1 ? 0 : k >= N ? 1 : armonico(s, k) / armonico(s, N);
    },
    // k·k^(−s) = k^(−(s−1)), so the mean is a quotient of two such sums. armonico is thus asked
    // for exponents of 0 and below too: s = 1, N = 100 gives 100/5.187 ≈ 19.3.
    media: (s, N) => armonico(s! - 1, Math.round(N!)) / armonico(s!, Math.round(N!)),
    varianza(s, puestos) {
      const N = Math.round(puestos!);
      const H = armonico(s!, N);
      // The mean of the squares, by the same shift applied twice, less the square of the mean.
      return armonico(s! - 2, N) / H - (armonico(s! - 1, N) / H) ** 2;
    },
  },
  logaritmica: {
    nombre: 'Logarítmica',
    p: ['p'],
    def: [0.5],
    tipoPar: ['prob'],
    pistaPar: ['p (parámetro de la serie logarítmica)'],
    soporte: [1, INF],
    // p = 0 and p = 1 are left out because ln(1 − p) would be 0 or −∞. With p = 0.5, k = 1 the
    // mass is 0.5/0.693 ≈ 0.72.
    d: (k, p = 0) => (p > 0 && p < 1 && k >= 1 ? p ** k / (-k * Math.log1p(-p)) : 0),
    media: (p) => p! / (-(1 - p!) * Math.log1p(-p!)),
    varianza(p) {
      const l = Math.log1p(-p!);
      return (-p! * (p! + l)) / ((1 - p!) * l) ** 2;
    },
    valida: (p) =>
      p === 0 || p === 1
        ? `Logarítmica: p = ${coma(String(p))} no vale; tiene que caer entre 0 y 1, sin llegar a ellos.`
        : null,
  },
  benford: {
    nombre: 'Benford',
    p: [],
    def: [],
    tipoPar: [],
    soporte: [1, 9] as Soporte,
    d: (k) => (k >= 1 && k <= 9 ? Math.log10(1 + 1 / k) : 0),
    // The logarithms of (k + 1)/k telescope to log10(k + 1): 0.477 for x = 2, and exactly 1 from 9
    // on.
    F: (x) => (hasta(x) < 1 ? 0 : Math.log10(Math.min(9, hasta(x)) + 1)),
    media: () => MEDIA_BENFORD,
    varianza: () => BENFORD.reduce((s, [k, p]) => s + (k - MEDIA_BENFORD) ** 2 * p, 0),
  },
} satisfies Record<string, Ley>;
