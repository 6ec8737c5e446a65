import { cosPi, gamma, sinPi } from '../../../core/numerico/gamma';

/** Bessel functions of orders near 0 by the expansion that keeps its digits at each argument. */

const EULER = 0.5772156649015329;
/** Up to here the power series lose no digits by cancelling. */
const X_SERIE = 5;
/** From here on the asymptotic expansion is exact to the last digit, and upward recurrence is stable up to order 60. */
const X_HANKEL = 60;
const TERMINOS = 600;

/** J_ν(x) by its power series, for any order but the negative whole numbers. */
export function serieJ(nu: number, x: number): number {
  const q = (-x * x) / 4;
  let termino = 1;
  let s = 1;
  for (let k = 1; k < TERMINOS && Math.abs(termino) > 1e-17 * Math.abs(s); k++) {
    termino *= q / (k * (k + nu));
    s += termino;
  }
  return ((x / 2) ** nu / gamma(nu + 1)) * s;
}

/** Y_n(x) for n = 0 and 1 by its power series, given J_n(x). */
function serieYentera(n: 0 | 1, x: number, J: number): number {
  const q = (-x * x) / 4;
  let psi = n - 2 * EULER;
  let factor = 1;
  let s = psi;
  for (let k = 1; k < TERMINOS; k++) {
    factor *= q / (k * (k + n));
    psi += 1 / k + 1 / (k + n);
    s += factor * psi;
    if (Math.abs(factor * psi) <= 1e-17 * Math.abs(s)) break;
  }
  const polo = n === 0 ? 0 : 2 / x;
  return (2 * Math.log(x / 2) * J - polo - (x / 2) ** n * s) / Math.PI;
}

/** J_v(x) and Y_v(x) for large x, cut at the smallest term. */
export function hankel(v: number, x: number): { J: number; Y: number } {
  const mu = 4 * v * v;
  let [P, Q, a] = [1, 0, 1];
  for (let k = 1; k <= 400; k++) {
    const nuevo = (a * (mu - (2 * k - 1) ** 2)) / (8 * k * x);
    if (nuevo === 0 || Math.abs(nuevo) > Math.abs(a)) break;
    a = nuevo;
    const signo = k % 4 < 2 ? 1 : -1;
    if (k % 2) Q += signo * a;
    else P += signo * a;
  }
  // The phase is x − (v/2 + ¼)π: taken apart, since the difference itself would round a large x.
  const [c, s] = [cosPi(v / 2 + 0.25), sinPi(v / 2 + 0.25)];
  const [cos, sen] = [Math.cos(x) * c + Math.sin(x) * s, Math.sin(x) * c - Math.cos(x) * s];
  const amplitud = Math.sqrt(2 / Math.PI / x);
  return { J: amplitud * (P * cos - Q * sen), Y: amplitud * (P * sen + Q * cos) };
}

/**
 * J of the orders μ, μ + 1 … μ + hasta, with 0 ≤ μ ≤ 1: recurrence downwards from an order where J is nothing, then
 * scaled by Neumann's sum Σ (μ + 2k)·Γ(μ + k)/k!·J_{μ+2k} = (x/2)^μ.
 */
function haciaAbajo(mu: number, x: number, hasta: number): number[] {
  const M = hasta + 25 + Math.ceil(x) + Math.ceil(10 * Math.cbrt(x / 2));
  const j = new Array<number>(M + 2).fill(0);
  j[M] = 1e-30;
  for (let i = M; i > 0; i--) j[i - 1] = ((2 * (mu + i)) / x) * j[i]! - j[i + 1]!;
  let g = gamma(mu + 1);
  let s = g * j[0]!;
  for (let k = 1; 2 * k <= M; k++) {
    s += (mu + 2 * k) * g * j[2 * k]!;
    g *= (mu + k) / (k + 1);
  }
  const escala = (x / 2) ** mu / s;
  return j.map((y) => y * escala);
}

/** Y_0 and Y_1 from the list of J_0, J_1 … */
function neumannY(j: number[], x: number): [number, number] {
  const ln = Math.log(x / 2) + EULER;
  let [s0, s1] = [0, 0];
  for (let k = 1; 2 * k + 1 < j.length; k++) {
    const signo = k % 2 ? -1 : 1;
    s0 += (signo * 2 * j[2 * k]!) / k;
    s1 += (signo * (2 * k + 1) * j[2 * k + 1]!) / (k * (k + 1));
  }
  return [(2 / Math.PI) * (ln * j[0]! - s0), (2 / Math.PI) * ((ln - 1) * j[1]! - j[0]! / x - s1)];
}

/** Cylinder functions of the orders μ + n and μ + n + 1 from those of μ and μ + 1. */
function sube(primera: number, segunda: number, mu: number, n: number, x: number): [number, number] {
  let [a, b] = [primera, segunda];
  for (let k = 1; k <= n; k++) {
    // Once Y has left the range of doubles it stays there.
    const c = Number.isFinite(b) ? 2 * (mu + k) * (b / x) - a : b;
    [a, b] = [b, c];
  }
  return [a, b];
}

/** The values of a function at one order and the next. */
export interface Par {
  J: [number, number];
  Y: [number, number];
}

/** (J_μ·cos μπ − J_{−μ})/sin μπ and the same for the next order: the digits of J that agree are lost. */
function porResta(mu: number, [J0, J1]: [number, number], [menos0, menos1]: [number, number]): [number, number] {
  const [c, s] = [cosPi(mu), sinPi(mu)];
  return [(J0 * c - menos0) / s, (J1 * c + menos1) / s];
}

function cerca(mu: number, n: number, x: number): Par {
  const base: [number, number] = [serieJ(mu, x), serieJ(mu + 1, x)];
  const Y: [number, number] =
    mu === 0
      ? [serieYentera(0, x, base[0]), serieYentera(1, x, base[1])]
      : porResta(mu, base, [serieJ(-mu, x), serieJ(-mu - 1, x)]);
  return { J: n === 0 ? base : [serieJ(mu + n, x), serieJ(mu + n + 1, x)], Y: sube(...Y, mu, n, x) };
}

function media(mu: number, n: number, x: number): Par {
  const j = haciaAbajo(mu, x, n + 1);
  let Y = neumannY(j, x);
  if (mu > 0) {
    const [a, b] = haciaAbajo(1 - mu, x, 1) as [number, number];
    const menos0 = ((2 * (1 - mu)) / x) * a - b;
    Y = porResta(mu, [j[0]!, j[1]!], [menos0, ((-2 * mu) / x) * menos0 - a]);
  }
  return { J: [j[n]!, j[n + 1]!], Y: sube(...Y, mu, n, x) };
}

function lejos(mu: number, n: number, x: number): Par {
  const [a, b] = [hankel(mu, x), hankel(mu + 1, x)];
  return { J: sube(a.J, b.J, mu, n, x), Y: sube(a.Y, b.Y, mu, n, x) };
}

/** J and Y of the orders μ + n and μ + n + 1, for 0 ≤ μ < 1 and x > 0. */
export function par(mu: number, n: number, x: number): Par {
  if (x <= X_SERIE) return cerca(mu, n, x);
  return x <= X_HANKEL ? media(mu, n, x) : lejos(mu, n, x);
}
