import { fr, fraccion, frNum, frPor, frSuma } from './fracciones';
import type { Exacta, Fraccion, Funcion, Opciones } from './tipos';

/** The coefficients, constant first, of the polynomial through some points; null when two share their x. */
export function monomiosPorPuntos(xs: readonly number[], ys: readonly number[]): number[] | null {
  const d = [...ys];
  const n = xs.length;
  for (let j = 1; j < n; j++) {
    for (let i = n - 1; i >= j; i--) {
      const den = xs[i]! - xs[i - j]!;
      if (!den) return null;
      d[i] = (d[i]! - d[i - 1]!) / den;
    }
  }
  let c: number[] = [];
  for (let i = n - 1; i >= 0; i--) {
    // c·(x − xᵢ) + dᵢ
    c = [0, ...c].map((v, k) => v - (c[k] ?? 0) * xs[i]!);
    c[0]! += d[i]!;
  }
  return c;
}

type Muestra = readonly (readonly [x: number, y: number])[];

const reproduce = (c: readonly number[], muestra: Muestra, tol: number): boolean =>
  muestra.every(([x, y]) => Math.abs(c.reduceRight((s, v) => s * x + v, 0) - y) <= tol);

export type Polinomio = { grado: number } & (
  | { racional: true; coefs: Fraccion[] }
  | { racional: false; coefs: number[] }
);

/** How many digits the interpolation may have lost: the next is tried when the fractions do not reproduce f. */
const TOLERANCIAS = [1e-13, 1e-12, 1e-11, 1e-10, 1e-9];

/** The fractions that the coefficients stand for: together they give f to its last digits. */
function racionales(c: readonly number[], muestra: Muestra, escala: number): Fraccion[] | null {
  for (const tol of TOLERANCIAS) {
    const q = c.map((v) => fraccion(v, undefined, tol));
    if (q.every((v) => v !== null) && reproduce(q.map(frNum), muestra, 1e-13 * escala)) return q;
  }
  return null;
}

/** The coefficients in x of a polynomial in x − h. */
function desplaza(c: readonly Fraccion[], h: number): Fraccion[] {
  const menosH = fr(-h);
  let p: Fraccion[] = [];
  for (const v of c.toReversed()) {
    // p·(x − h) + v
    const alto = [v, ...p];
    p = alto.map((w, k) => (p[k] ? frSuma(w, frPor(p[k], menosH)) : w));
  }
  return p;
}

/** The polynomial that f is between a and b, or null when it is none. */
export function polinomioDesde(f: Funcion, a: number, b: number, gradoMax = 8): Polinomio | null {
  // Round the integer in the middle: far from the origin the powers of x would cancel each other's digits.
  const h = Math.round((a + b) / 2);
  if (!Number.isSafeInteger(h)) return null;
  const muestra = Array.from({ length: 41 }, (_, i) => {
    const x = a + ((b - a) * (i + 0.37)) / 41.2;
    return [x - h, f(x)] as const;
  });
  if (!muestra.every(([, y]) => Number.isFinite(y))) return null;
  const escala = Math.max(...muestra.map(([, y]) => Math.abs(y))) || 1;
  for (let m = 0; m <= gradoMax; m++) {
    const xs = Array.from(
      { length: m + 1 },
      (_, i) => (a + b) / 2 + ((b - a) / 2) * Math.cos(((2 * i + 1) * Math.PI) / (2 * (m + 1))),
    );
    const ys = xs.map(f);
    if (!ys.every(Number.isFinite)) return null;
    const c = monomiosPorPuntos(
      xs.map((x) => x - h),
      ys,
    );
    if (!c || !reproduce(c, muestra, 1e-10 * escala)) continue;
    const q = racionales(c, muestra, escala);
    if (!q) return { coefs: monomiosPorPuntos(xs, ys)!, grado: m, racional: false };
    const coefs = desplaza(q, h);
    return {
      coefs,
      grado: Math.max(
        0,
        coefs.findLastIndex((v) => v.n !== 0n),
      ),
      racional: true,
    };
  }
  return null;
}

/** Exactly, between ends that are simple fractions; null for others. */
export function integraPolinomio(coefs: readonly Fraccion[], a: number, b: number): Fraccion | null {
  const [p, q] = [fraccion(a), fraccion(b)];
  if (!p || !q) return null;
  let [total, pk, qk] = [fr(0), p, q];
  coefs.forEach((c, k) => {
    total = frSuma(total, frPor(c, frPor(frSuma(qk, { n: -pk.n, d: pk.d }), fr(1, k + 1))));
    [pk, qk] = [frPor(pk, p), frPor(qk, q)];
  });
  return total;
}

/** factor·∫ f as a fraction, when f is a polynomial with simple coefficients. */
export function exacta(f: Funcion, a: number, b: number, factor: number, op: Opciones = {}): Exacta | null {
  if (op.sinExacta) return null;
  const p = polinomioDesde(f, a, b, op.gradoMax);
  if (!p?.racional) return null;
  const suma = integraPolinomio(p.coefs, a, b);
  return suma && { fraccion: suma, valor: factor * frNum(suma), factor, coefs: p.coefs, grado: p.grado };
}
