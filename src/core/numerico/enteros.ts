import * as C from './complejo';
import { durandKerner } from './polinomio';

/**
 * Polynomials with whole coefficients of any length, the constant term first. What they say is exact: how often a
 * root repeats, and every digit of its value.
 */
export type PoliEntero = readonly bigint[];

const abs = (x: bigint): bigint => (x < 0n ? -x : x);

export function mcdEntero(a: bigint, b: bigint): bigint {
  let [x, y] = [abs(a), abs(b)];
  while (y) [x, y] = [y, x % y];
  return x;
}

const longitud = (x: bigint): number => (x === 0n ? 0 : abs(x).toString(16).length * 4);

/** a/b as a double, whatever the length of both; a power of two may still be taken out: a/(b·2^exp). */
export function razon(a: bigint, b: bigint, exp = 0): number {
  if (a === 0n) return 0;
  const k = 66 - longitud(a) + longitud(b);
  const q = k > 0 ? (a << BigInt(k)) / b : a / (b << BigInt(-k));
  const e = -k - exp;
  // In two steps: the power alone may leave the range of doubles.
  const mitad = Math.trunc(e / 2);
  return Number(q) * 2 ** mitad * 2 ** (e - mitad);
}

function recorta(p: bigint[]): bigint[] {
  while (p.length && p.at(-1) === 0n) p.pop();
  return p;
}

/** Without the factor that all coefficients share. */
function primitivo(p: bigint[]): bigint[] {
  const m = recorta(p).reduce(mcdEntero, 0n);
  return m > 1n ? p.map((c) => c / m) : p;
}

/** The remainder of lead(b)^(δ + 1)·a by b, δ the difference of degrees: no fractions appear. */
function pseudoResto(a: PoliEntero, b: PoliEntero): bigint[] {
  const resto = [...a];
  const guia = b.at(-1)!;
  for (let i = a.length - b.length; i >= 0; i--) {
    const q = resto[i + b.length - 1]!;
    for (let j = 0; j < resto.length; j++) resto[j]! *= guia;
    for (let j = 0; j < b.length; j++) resto[i + j]! -= q * b[j]!;
  }
  return recorta(resto);
}

/** a/b where b divides a and shares no factor among its coefficients. */
function cociente(a: PoliEntero, b: PoliEntero): bigint[] {
  const resto = [...a];
  const q: bigint[] = new Array(a.length - b.length + 1).fill(0n);
  for (let i = q.length - 1; i >= 0; i--) {
    q[i] = resto[i + b.length - 1]! / b.at(-1)!;
    for (let j = 0; j < b.length; j++) resto[i + j]! -= q[i]! * b[j]!;
  }
  return q;
}

/** The greatest common divisor by subresultants, whose coefficients grow slowly and need no divisors of their own. */
function mcdPoli(p: bigint[], q: bigint[]): bigint[] {
  let [a, b] = p.length < q.length ? [q, p] : [p, q];
  let [g, h] = [1n, 1n];
  while (b.length > 1) {
    const delta = BigInt(a.length - b.length);
    const r = pseudoResto(a, b);
    const k = g * h ** delta;
    [a, b] = [b, r.map((c) => c / k)];
    g = a.at(-1)!;
    if (delta > 0n) h = g ** delta / h ** (delta - 1n);
  }
  return b.length ? [1n] : primitivo(a);
}

const PRIMO = 67108859;

/** Whether p is seen to have no repeated root already modulo a prime, which costs next to nothing. */
function claramenteSimple(p: PoliEntero): boolean {
  const modulo = (q: PoliEntero) => q.map((c) => (Number(c % BigInt(PRIMO)) + PRIMO) % PRIMO);
  const corta = (q: number[]) => q.slice(0, q.findLastIndex((c) => c !== 0) + 1);
  let [a, b] = [corta(modulo(p)), corta(modulo(derivaEntero(p)))];
  if (a.length !== p.length) return false;
  while (b.length > 1) {
    let resto = a;
    const guia = b.at(-1)!;
    while (resto.length >= b.length) {
      const [q, d] = [resto.at(-1)!, resto.length - b.length];
      resto = corta(resto.map((c, i) => (((c * guia) % PRIMO) - ((q * (b[i - d] ?? 0)) % PRIMO) + PRIMO) % PRIMO));
    }
    [a, b] = [b, resto];
  }
  return b.length === 1;
}

const derivaEntero = (p: PoliEntero): bigint[] => p.slice(1).map((c, i) => c * BigInt(i + 1));

/** The factors that hold the roots of each multiplicity, without repetition. */
function sinRepetir(p: PoliEntero): { factor: bigint[]; mult: number }[] {
  const f = primitivo([...p]);
  if (f.length < 2) return [];
  if (claramenteSimple(f)) return [{ factor: f, mult: 1 }];
  const lista: { factor: bigint[]; mult: number }[] = [];
  let resto = mcdPoli(f, primitivo(derivaEntero(f)));
  let w = cociente(f, resto);
  for (let mult = 1; w.length > 1; mult++) {
    const y = mcdPoli(w, resto);
    const factor = cociente(w, y);
    if (factor.length > 1) lista.push({ factor, mult });
    w = y;
    resto = cociente(resto, y);
  }
  return lista;
}

/** p(t·2^r) over its leading term at 2^r, exactly but for the last rounding. */
function evaluaEscalado(p: PoliEntero, t: C.Complejo, r: number): C.Complejo {
  const n = p.length - 1;
  const talla = Math.max(Math.abs(t.re), Math.abs(t.im)) || 1;
  const s = Math.max(r, 56 - Math.floor(Math.log2(talla)));
  const [a, b] = [BigInt(Math.round(t.re * 2 ** s)), BigInt(Math.round(t.im * 2 ** s))];
  let [re, im] = [p[n]!, 0n];
  for (let k = n - 1; k >= 0; k--) {
    [re, im] = [re * a - im * b + (p[k]! << BigInt((s - r) * (n - k))), re * b + im * a];
  }
  return { re: razon(re, p[n]!, s * n), im: razon(im, p[n]!, s * n) };
}

/** Steps that correct all roots at once with the exact value of the polynomial, until they stand still. */
function pule(p: PoliEntero, z: C.Complejo[], r: number): void {
  for (let vuelta = 0; vuelta < 60; vuelta++) {
    let mayor = 0;
    for (const [i, x] of z.entries()) {
      const den = z.reduce((d, y, j) => (j === i ? d : C.por(d, C.resta(x, y))), C.complejo(1));
      const paso = C.entre(evaluaEscalado(p, x, r), den);
      if (!Number.isFinite(paso.re + paso.im)) continue;
      z[i] = C.resta(x, paso);
      mayor = Math.max(mayor, C.modulo(paso) / C.modulo(x));
    }
    if (mayor < Number.EPSILON) return;
  }
}

/** Real roots without imaginary part, the others in exact pairs. */
function empareja(z: C.Complejo[]): C.Complejo[] {
  const reales = z.filter((x) => Math.abs(x.im) <= 8 * Number.EPSILON * C.modulo(x));
  const arriba = z.filter((x) => !reales.includes(x) && x.im > 0);
  if (reales.length + 2 * arriba.length !== z.length) return z;
  return [...reales.map((x) => C.complejo(x.re)), ...arriba.flatMap((x) => [x, C.conjugado(x)])];
}

function raicesSimples(p: PoliEntero): C.Complejo[] {
  if (p[0] === 0n) return [C.complejo(0), ...raicesSimples(p.slice(1))];
  const n = p.length - 1;
  if (n < 1) return [];
  if (n === 1) return [C.complejo(razon(-p[0]!, p[1]!))];
  const guia = longitud(p[n]!);
  const r = Math.ceil(Math.max(...p.slice(0, n).map((c, k) => (c === 0n ? -1e9 : (longitud(c) - guia) / (n - k)))));
  const z = durandKerner(p.map((c, k) => razon(c, p[n]!, r * (n - k))));
  pule(p, z, r);
  return empareja(z).map((x) => C.escala(x, 2 ** r));
}

export interface RaizExacta extends C.Complejo {
  mult: number;
}

/** The distinct roots of a polynomial with whole coefficients, right to the last digits, with their multiplicities. */
export const raicesEnteras = (p: PoliEntero): RaizExacta[] =>
  sinRepetir(p).flatMap(({ factor, mult }) => raicesSimples(factor).map((z) => ({ re: z.re, im: z.im, mult })));
