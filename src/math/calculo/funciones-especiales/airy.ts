import { besselJY } from './bessel';

export interface Airy {
  Ai: number;
  Bi: number;
  dAi: number;
  dBi: number;
}

/** Ai(0) and −Ai′(0) */
const C1 = 0.3550280538878172;
const C2 = 0.2588194037928068;
const RAIZ_3 = Math.sqrt(3);
/** Left of this the power series lose digits by cancelling; right of its opposite, those of Ai. */
const X_SERIE = 2;
/** Beyond this the phase of the oscillation has no digits left. */
const ZETA_MAX = 1e10;

/** The two power series that solve y″ = x·y, and their derivatives. */
export function maclaurinAiry(x: number): { f: number; g: number; fp: number; gp: number } {
  const cubo = x ** 3;
  let [a, c] = [1, x];
  let [f, g, fp, gp] = [1, x, 0, 1];
  for (let k = 1; k < 2000; k++) {
    const [da, dc] = [a * ((x * x) / (3 * k - 1)), c * ((x * x) / (3 * k))];
    a *= cubo / ((3 * k - 1) * 3 * k);
    c *= cubo / (3 * k * (3 * k + 1));
    f += a;
    g += c;
    fp += da;
    gp += dc;
    if (!Number.isFinite(f) || !Number.isFinite(g)) break;
    const quieta = (termino: number, s: number) => Math.abs(termino) <= 1e-17 * Math.abs(s);
    if (quieta(a, f) && quieta(c, g) && quieta(da, fp) && quieta(dc, gp)) break;
  }
  return { f, g, fp, gp };
}

/** e^z·K_ν(z) for z > 0, by the trapezoidal rule: the integrand falls so fast that it converges geometrically. */
export function kEscalada(nu: number, z: number): number {
  const h = Math.min(0.1, Math.PI ** 2 / (z + 50));
  let s = 0.5;
  for (let k = 1; k < 100_000; k++) {
    const t = k * h;
    const y = Math.exp(-2 * z * Math.sinh(t / 2) ** 2) * Math.cosh(nu * t);
    s += y;
    if (y < 1e-18 * s) break;
  }
  return s * h;
}

function oscila(t: number): Airy {
  const z = (2 / 3) * t * Math.sqrt(t);
  if (!(z < ZETA_MAX)) return { Ai: Number.NaN, Bi: Number.NaN, dAi: Number.NaN, dBi: Number.NaN };
  const [b1, b2] = [besselJY(1 / 3, z), besselJY(2 / 3, z)];
  const menos1 = b1.J / 2 - (RAIZ_3 / 2) * b1.Y;
  const menos2 = -b2.J / 2 - (RAIZ_3 / 2) * b2.Y;
  return {
    Ai: (Math.sqrt(t) / 3) * (b1.J + menos1),
    Bi: Math.sqrt(t / 3) * (menos1 - b1.J),
    dAi: (t / 3) * (b2.J - menos2),
    dBi: (t / RAIZ_3) * (menos2 + b2.J),
  };
}

/** Ai and Ai′ where they fade away, without subtracting the two large series. */
function apaga(x: number): { Ai: number; dAi: number } {
  const z = (2 / 3) * x * Math.sqrt(x);
  const e = Math.exp(-z);
  if (e === 0) return { Ai: 0, dAi: 0 };
  return {
    Ai: (Math.sqrt(x / 3) / Math.PI) * e * kEscalada(1 / 3, z),
    dAi: (-x / Math.PI / RAIZ_3) * e * kEscalada(2 / 3, z),
  };
}

/** The Airy functions and their derivatives; NaN so far to the left that no digit would be right. */
export function airy(x: number): Airy {
  if (typeof x !== 'number' || Number.isNaN(x)) throw new Error('Airy: x tiene que ser un número.');
  if (x < -X_SERIE) return oscila(-x);
  const { f, g, fp, gp } = maclaurinAiry(x);
  const Bi = RAIZ_3 * (C1 * f + C2 * g);
  // The series stop where Bi leaves the range of doubles, and those of Bi′ are unfinished then.
  const crece = { Bi, dBi: Number.isFinite(Bi) ? RAIZ_3 * (C1 * fp + C2 * gp) : Bi };
  const cae = x > X_SERIE ? apaga(x) : { Ai: C1 * f - C2 * g, dAi: C1 * fp - C2 * gp };
  return { ...cae, ...crece };
}
