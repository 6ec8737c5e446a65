import * as C from './complejo';
import { mul as mulR, type Rac, type RacN, suma as sumaR } from './racional';

/** Polynomials as lists of coefficients, the constant term first. The zero polynomial is the empty list. */
export type Poli = readonly number[];
export type PoliRac = readonly Rac[];

/** The index of the last coefficient that is not 0; −1 for the zero polynomial. */
export function grado(p: Poli): number {
  let n = p.length - 1;
  while (n >= 0 && p[n] === 0) n--;
  return n;
}

const recorta = (p: Poli): number[] => p.slice(0, grado(p) + 1);

export const suma = (a: Poli, b: Poli): number[] =>
  recorta(Array.from({ length: Math.max(a.length, b.length) }, (_, i) => (a[i] ?? 0) + (b[i] ?? 0)));

export function mul(a: Poli, b: Poli): number[] {
  if (!a.length || !b.length) return [];
  const r = new Array<number>(a.length + b.length - 1).fill(0);
  for (let i = 0; i < a.length; i++) for (let j = 0; j < b.length; j++) r[i + j]! += a[i]! * b[j]!;
  return recorta(r);
}

export function evalua(p: Poli, x: number): number {
  let s = 0;
  for (let i = p.length - 1; i >= 0; i--) s = s * x + p[i]!;
  return s;
}

export const deriva = (p: Poli): number[] => p.slice(1).map((c, i) => c * (i + 1));

/** The value of a real polynomial at a complex point. */
export function evaluaC(p: Poli, z: C.Complejo): C.Complejo {
  let s = C.complejo(0);
  for (let i = p.length - 1; i >= 0; i--) s = { re: s.re * z.re - s.im * z.im + p[i]!, im: s.re * z.im + s.im * z.re };
  return s;
}

function gradoRac(p: PoliRac): number {
  let n = p.length - 1;
  while (n >= 0 && p[n]!.n === 0) n--;
  return n;
}

const CERO: Rac = { n: 0, d: 1 };
const recortaRac = (p: PoliRac): Rac[] => p.slice(0, gradoRac(p) + 1);
const entero = (p: RacN[]): Rac[] | null => (p.every((c) => c !== null) ? recortaRac(p as Rac[]) : null);

/** Operations on exact polynomials are null as soon as one coefficient does not fit, or an operand is null. */
export const sumaRac = (a: PoliRac | null, b: PoliRac | null): Rac[] | null =>
  a && b && entero(Array.from({ length: Math.max(a.length, b.length) }, (_, i) => sumaR(a[i] ?? CERO, b[i] ?? CERO)));

export function mulRac(a: PoliRac | null, b: PoliRac | null): Rac[] | null {
  if (!a || !b) return null;
  if (!a.length || !b.length) return [];
  const r = new Array<RacN>(a.length + b.length - 1).fill(CERO);
  for (let i = 0; i < a.length; i++) {
    for (let j = 0; j < b.length; j++) r[i + j] = sumaR(r[i + j]!, mulR(a[i]!, b[j]!));
  }
  return entero(r);
}

export const escalaRac = (p: PoliRac | null, k: RacN): Rac[] | null => p && entero(p.map((c) => mulR(c, k)));

export const derivaRac = (p: PoliRac | null): Rac[] | null =>
  p && entero(p.slice(1).map((c, i) => mulR(c, { n: i + 1, d: 1 })));

/** One sweep over all approximations, each corrected at once; answers the largest relative step. */
function pasada(p: Poli, z: C.Complejo[]): number {
  let mayor = 0;
  for (let i = 0; i < z.length; i++) {
    const x = z[i]!;
    let den = C.complejo(1);
    for (let j = 0; j < z.length; j++) if (j !== i) den = C.por(den, C.resta(x, z[j]!));
    const paso = C.entre(evaluaC(p, x), den);
    if (!Number.isFinite(paso.re + paso.im)) continue;
    z[i] = C.resta(x, paso);
    mayor = Math.max(mayor, C.modulo(paso) / (C.modulo(z[i]!) || 1));
  }
  return mayor;
}

/**
 * All complex roots of a real polynomial, each as often as its multiplicity, in no order. The variable is scaled
 * first, so that neither huge nor tiny roots leave the range of doubles on the way.
 */
export function durandKerner(p: Poli): C.Complejo[] {
  const n = grado(p);
  const ceros = Math.max(
    0,
    p.findIndex((c) => c !== 0),
  );
  const m = n - ceros;
  if (m < 1) return Array.from({ length: Math.max(0, n) }, () => C.complejo(0));
  const razon = p.slice(ceros, n).map((c) => c / p[n]!);
  const tam = razon.map((c, k) => Math.abs(c) ** (1 / (m - k)));
  const radio = Math.max(...tam);
  const c = [...razon.map((x, k) => Math.sign(x) * (tam[k]! / radio) ** (m - k)), 1];
  const z = Array.from({ length: m }, (_, i) => C.rect(1, (2 * Math.PI * i) / m + 0.37));
  for (let vuelta = 0; vuelta < 900 && pasada(c, z) > 2 * Number.EPSILON; vuelta++);
  return [...z.map((x) => C.escala(x, radio)), ...Array.from({ length: ceros }, () => C.complejo(0))];
}
