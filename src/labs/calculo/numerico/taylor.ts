import { factorial } from '../../../core/numerico/gamma';

type F = (x: number) => number;

const impar = (k: number): boolean => k % 2 === 1;
const sinRuido = (x: number): number => (Math.abs(x) < 1e-12 ? 0 : x);

/** (1 + x)^½: the product ½·(½ − 1)·… of k factors. */
const deRaiz = (k: number): number => Array.from({ length: k }, (_, i) => 0.5 - i).reduce((p, x) => p * x, 1);

const DERIVADAS: ReadonlyMap<string, (a: number, k: number) => number> = new Map([
  ['sin', (a, k) => sinRuido(Math.sin(a + (k * Math.PI) / 2))],
  ['cos', (a, k) => sinRuido(Math.cos(a + (k * Math.PI) / 2))],
  ['exp', (a) => Math.exp(a)],
  ['ln(1+x)', (a, k) => (k === 0 ? Math.log(1 + a) : ((impar(k) ? 1 : -1) * factorial(k - 1)) / (1 + a) ** k)],
  ['1/(1-x)', (a, k) => factorial(k) / (1 - a) ** (k + 1)],
  ['sqrt(1+x)', (a, k) => deRaiz(k) * (1 + a) ** (0.5 - k)],
  ['sinh', (a, k) => (impar(k) ? Math.cosh(a) : Math.sinh(a))],
  ['cosh', (a, k) => (impar(k) ? Math.sinh(a) : Math.cosh(a))],
]);

/** The k-th derivative at a of a function of the catalogue; NaN for any other. */
export const derivadaExacta = (nombre: string, a: number, k: number): number =>
  DERIVADAS.get(nombre)?.(a, k) ?? Number.NaN;

export interface Ajuste {
  /** Entry k belongs to (x − a)ᵏ. */
  coef: number[];
  r: number;
  /** The largest error at the nodes, beside the largest |f| there. */
  residuo: number;
  /** That |f|. */
  talla: number;
}

const producto = (u: readonly number[], v: readonly number[]): number => u.reduce((s, x, i) => s + x * v[i]!, 0);

/** An orthonormal base of the powers of t, with the triangle that leads back to them; null when it is degenerate. */
function ortogonal(t: readonly number[], D: number): { Q: number[][]; R: number[][] } | null {
  const Q: number[][] = [];
  const R: number[][] = [];
  for (let k = 0; k <= D; k++) {
    let v = t.map((x) => x ** k);
    const r = new Array<number>(k + 1).fill(0);
    // once more: a single pass leaves some of what it should take away
    for (let vuelta = 0; vuelta < 2; vuelta++) {
      for (const [j, q] of Q.entries()) {
        const p = producto(q, v);
        r[j]! += p;
        v = v.map((x, i) => x - p * q[i]!);
      }
    }
    const norma = Math.sqrt(producto(v, v));
    if (!(norma > 1e-300)) return null;
    r[k] = norma;
    Q.push(v.map((x) => x / norma));
    R.push(r);
  }
  return { Q, R };
}

/** The polynomial nearest to f within r of a. Null where f has no value there, false when the powers cannot be told apart. */
export function ajusteTaylorEn(f: F, a: number, n: number, r: number): Ajuste | null | false {
  const D = n + 6;
  const M = 2 * D + 5;
  const t = Array.from({ length: M }, (_, j) => Math.cos((Math.PI * (j + 0.5)) / M));
  const y = t.map((x) => f(a + r * x));
  if (!y.every(Number.isFinite)) return null;
  const base = ortogonal(t, D);
  if (!base) return false;
  const { Q, R } = base;
  const c = Q.map((q) => producto(q, y));
  for (let k = D; k >= 0; k--) {
    for (let j = k + 1; j <= D; j++) c[k]! -= R[j]![k]! * c[j]!;
    c[k]! /= R[k]![k]!;
  }
  const talla = Math.max(...y.map(Math.abs));
  const error = Math.max(...t.map((x, j) => Math.abs(c.reduceRight((s, ck) => s * x + ck, 0) - y[j]!)));
  return {
    coef: c.slice(0, n + 1).map((ck, k) => ck / r ** k),
    r,
    residuo: talla > 0 ? error / talla : error,
    talla,
  };
}

/** Beyond this a fit has closed. */
export const CERRADO = 1e-9;
const RADIOS = [0.5, 0.25, 0.125, 0.0625, 0.03125];

/** The Taylor coefficients of any function, from the largest radius on which they fit; null when f has no values around a. */
export function ajusteTaylor(f: F, a: number, n: number): Ajuste | null {
  let mejor: Ajuste | null = null;
  for (const r of RADIOS) {
    const ajuste = ajusteTaylorEn(f, a, n, r);
    if (ajuste === false) break;
    if (ajuste && (!mejor || ajuste.residuo < mejor.residuo)) mejor = ajuste;
    if (mejor && mejor.residuo <= CERRADO) break;
  }
  return mejor;
}

/** More terms than are asked for take in what follows, and the radius may be wide. */
const [DE_MAS, BIEN, INTENTOS] = [6, 1e-12, 3];

/**
 * The Taylor coefficients with as many digits as can be had: of the first radii on which f is a polynomial, that which leaves
 * least doubt about the highest one. Functions of micrometres find theirs too. Where f never closes, the fit of `ajusteTaylor`.
 */
export function serieDe(f: F, a: number, n: number): Ajuste | null {
  const buenos: Ajuste[] = [];
  for (let i = 0; i <= 33 && buenos.length < INTENTOS; i++) {
    const ajuste = ajusteTaylorEn(f, a, n + DE_MAS, 4 / 2 ** i);
    if (ajuste && ajuste.residuo <= BIEN) buenos.push(ajuste);
  }
  const duda = ({ residuo, talla, r }: Ajuste): number => ((residuo + 50 * Number.EPSILON) * talla) / r ** n;
  const mejor = buenos.sort((p, q) => duda(p) - duda(q))[0];
  return mejor ? { ...mejor, coef: mejor.coef.slice(0, n + 1) } : ajusteTaylor(f, a, n);
}

/** How far rounding may have moved the k-th coefficient of a fit. */
export const errorDe = ({ talla, r, residuo }: Ajuste, k: number): number =>
  ((residuo + Number.EPSILON) * talla * 10 ** (1 + k / 2)) / r ** k;

export interface Rota {
  k: number;
  izq: number;
  der: number;
}

const combina = (k: number, j: number): number => factorial(k) / factorial(j) / factorial(k - j);

/** The k-th derivative at a from each side, when they are not the same: null where they are, false without values. */
export function rotaEn(f: F, a: number, k: number): Rota | null | false {
  const s = Math.max(1, Math.abs(a));
  const lados = [0.02 * s, 0.01 * s].map((h) => {
    const suma = (desde: number): number =>
      Array.from({ length: k + 1 }, (_, j) => combina(k, j) * (-1) ** (k - j) * f(a + (desde + j) * h)).reduce(
        (t, y) => t + y,
        0,
      ) /
      h ** k;
    return { izq: suma(-k), der: suma(0) };
  });
  if (!lados.flatMap((l) => [l.izq, l.der]).every(Number.isFinite)) return false;
  const [d1, d2] = lados.map(({ izq, der }) => Math.abs(der - izq)) as [number, number];
  const { izq, der } = lados[1]!;
  return d2 > 0.7 * d1 && d2 > 0.05 * Math.max(1, Math.abs(izq), Math.abs(der)) ? { k, izq, der } : null;
}

/** The lowest derivative from the second to the kmax-th whose sides differ, as the second of x·|x| at 0; else null. */
export function derivadaLateralRota(f: F, a: number, kmax: number): Rota | null {
  for (let k = 2; k <= kmax; k++) {
    const r = rotaEn(f, a, k);
    if (r !== null) return r || null;
  }
  return null;
}
