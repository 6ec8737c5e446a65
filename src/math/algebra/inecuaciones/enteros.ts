import { Crecido } from './error';
import type { Pol } from './poli';
import { type Rac, rac } from './rac';

/** Polynomials with whole coefficients of any length, the constant term first. */
export type PolZ = readonly bigint[];

const abs = (a: bigint): bigint => (a < 0n ? -a : a);

function mcdB(a: bigint, b: bigint): bigint {
  let [x, y] = [abs(a), abs(b)];
  while (y) [x, y] = [y, x % y];
  return x;
}

export const largoBits = (a: bigint): number => (a === 0n ? 0 : abs(a).toString(16).length * 4);

function recorta(p: bigint[]): bigint[] {
  while (p.length && p[p.length - 1] === 0n) p.pop();
  return p;
}

/** Without common factor and with a positive leading coefficient. */
function primitivo(p: bigint[]): bigint[] {
  recorta(p);
  let m = 0n;
  for (const c of p) if ((m = mcdB(m, c)) === 1n) break;
  if ((p[p.length - 1] ?? 0n) < 0n) m = -m;
  return m === 1n || m === 0n ? p : p.map((c) => c / m);
}

/** The same roots, with whole coefficients. */
export function aEnteros(p: Pol): bigint[] {
  let m = 1n;
  for (const c of p) m = (m / mcdB(m, c.d)) * c.d;
  return primitivo(p.map((c) => c.n * (m / c.d)));
}

/** With leading coefficient 1. */
export const aMonico = (p: PolZ): Rac[] => p.map((c) => rac(c, p[p.length - 1]!));

const derivaZ = (p: PolZ): bigint[] => p.slice(1).map((c, i) => c * BigInt(i + 1));

/** The remainder of a by b, up to a factor. */
function resto(a: PolZ, b: PolZ): bigint[] {
  const r = [...a];
  const lead = b[b.length - 1]!;
  for (let i = r.length - b.length; i >= 0; i--) {
    const c = r[i + b.length - 1]!;
    if (c === 0n) continue;
    const m = mcdB(c, lead);
    const [porR, porB] = [lead / m, c / m];
    for (let j = 0; j < i + b.length; j++) r[j] = r[j]! * porR - (j >= i ? b[j - i]! * porB : 0n);
  }
  return primitivo(r);
}

export function mcdZ(a: PolZ, b: PolZ): bigint[] {
  let [x, y] = [primitivo([...a]), primitivo([...b])];
  if (x.length < y.length) [x, y] = [y, x];
  while (y.length > 1) [x, y] = [y, resto(x, y)];
  return y.length ? [1n] : x;
}

/** a / b when the division leaves nothing and its coefficients are whole; else null. */
export function divideZ(a: PolZ, b: PolZ): bigint[] | null {
  const r = [...a];
  const lead = b[b.length - 1]!;
  const q = new Array<bigint>(Math.max(0, a.length - b.length + 1)).fill(0n);
  for (let i = q.length - 1; i >= 0; i--) {
    const c = r[i + b.length - 1]!;
    if (c % lead) return null;
    q[i] = c / lead;
    if (q[i]) for (let j = 0; j < b.length; j++) r[i + j]! -= q[i]! * b[j]!;
  }
  return r.some(Boolean) ? null : recorta(q);
}

// A prime whose products stay exact in doubles.
const PRIMO = 67108859;

function restoMod(a: number[], b: number[]): number[] {
  const r = [...a];
  const inverso = potMod(b[b.length - 1]!, PRIMO - 2);
  for (let i = r.length - b.length; i >= 0; i--) {
    const c = (r[i + b.length - 1]! * inverso) % PRIMO;
    for (let j = 0; j < b.length; j++) r[i + j] = (r[i + j]! + (PRIMO - c) * b[j]!) % PRIMO;
  }
  while (r.length && r[r.length - 1] === 0) r.pop();
  return r;
}

function potMod(base: number, exponente: number): number {
  let [r, b] = [1, base];
  for (let e = exponente; e > 0; e = Math.floor(e / 2)) {
    if (e % 2) r = (r * b) % PRIMO;
    b = (b * b) % PRIMO;
  }
  return r;
}

/** True proves that no root is repeated; it is the usual case, and cheap. False proves nothing. */
function sinRepetidas(p: PolZ): boolean {
  const modulo = (q: PolZ): number[] => q.map((c) => Number(((c % BigInt(PRIMO)) + BigInt(PRIMO)) % BigInt(PRIMO)));
  let [x, y] = [modulo(p), modulo(derivaZ(p))];
  if (!x[x.length - 1] || !y[y.length - 1]) return false;
  while (y.length > 1) [x, y] = [y, restoMod(x, y)];
  return y.length === 1;
}

/** The factors without repeated roots, each with the multiplicity that its roots have in p. */
export function libreCuadrados(p: PolZ): { q: bigint[]; mult: number }[] {
  if (p.length <= 1) return [];
  if (sinRepetidas(p)) return [{ q: [...p], mult: 1 }];
  const entre = (a: PolZ, b: PolZ): bigint[] => {
    const q = divideZ(a, b);
    if (!q) throw new Crecido();
    return q;
  };
  const menosDeriva = (c: PolZ, b: PolZ): bigint[] => {
    const db = derivaZ(b);
    return recorta(Array.from({ length: Math.max(c.length, db.length) }, (_, i) => (c[i] ?? 0n) - (db[i] ?? 0n)));
  };
  const comun = mcdZ(p, derivaZ(p));
  const factores: { q: bigint[]; mult: number }[] = [];
  let b = entre(p, comun);
  let d = menosDeriva(entre(derivaZ(p), comun), b);
  for (let mult = 1; b.length > 1; mult++) {
    const a = mcdZ(b, d);
    if (a.length > 1) factores.push({ q: a, mult });
    b = entre(b, a);
    d = menosDeriva(entre(d, a), b);
  }
  return factores;
}
