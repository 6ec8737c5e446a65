import type { Complejo } from '../../../core/numerico/complejo';

/** Complex numbers in two flat arrays. */
export interface Vector {
  re: Float64Array;
  im: Float64Array;
}

export const vector = (n: number): Vector => ({ re: new Float64Array(n), im: new Float64Array(n) });

export const numero = (v: Vector, k: number): Complejo => ({ re: v.re[k]!, im: v.im[k]! });
export const modulo = (v: Vector, k: number): number => Math.hypot(v.re[k]!, v.im[k]!);

interface Celda extends Complejo {
  j: number;
  re: number;
  im: number;
}

/** A square matrix of which only what is no zero is kept, row by row. */
export type Matriz = Celda[][];

export const matriz = (n: number): Matriz => Array.from({ length: n }, () => []);

/** Adds to a cell, since a part with both terminals on one node comes there twice. */
export function suma(A: Matriz, i: number, j: number, re: number, im = 0): void {
  const celda = A[i]!.find((c) => c.j === j);
  if (!celda) A[i]!.push({ j, re, im });
  else {
    celda.re += re;
    celda.im += im;
  }
}

const tam = (c: Complejo): number => Math.hypot(c.re, c.im);

/** A matrix taken apart for as many right-hand sides as come. */
export interface Factores extends Vector {
  n: number;
  /** The row of the matrix that stands at each place. */
  fila: Int32Array;
  /** What each row of the matrix was multiplied by. */
  escala: Float64Array;
  /** The size of the smallest pivot, and its place; at 0 the work ends there. */
  menor: number;
  peor: number;
  /** The columns of each place that are not zero. */
  llenas: number[][];
}

/** The power of two that brings a row to about 1: it scales without error. */
function escalaDe(fila: readonly Celda[]): number {
  const m = fila.reduce((mayor, c) => Math.max(mayor, tam(c)), 0);
  return m > 0 && Number.isFinite(m) ? 2 ** -Math.round(Math.log2(m)) : 1;
}

// A circuit is solved anew with every step of a drag: fresh arrays of this size would keep the collector busy.
let mesa = vector(0);

function mesaLimpia(n: number): Vector {
  if (mesa.re.length < n * n) mesa = vector(n * n);
  else for (const parte of [mesa.re, mesa.im]) parte.fill(0, 0, n * n);
  return mesa;
}

/** Brings the row with the largest number of column k to place k, and tells its size. */
function eligePivote({ n, re, im, fila }: Factores, k: number): number {
  let [p, mayor] = [k, 0];
  for (let i = k; i < n; i++) {
    const c = fila[i]! * n + k;
    if (re[c] === 0 && im[c] === 0) continue;
    const suyo = Math.hypot(re[c]!, im[c]!);
    if (suyo > mayor) [p, mayor] = [i, suyo];
  }
  [fila[k], fila[p]] = [fila[p]!, fila[k]!];
  return mayor;
}

function llenasDe({ n, re, im, fila }: Factores, k: number): number[] {
  const base = fila[k]! * n;
  const llenas: number[] = [];
  for (let j = 0; j < n; j++) if (re[base + j] !== 0 || im[base + j] !== 0) llenas.push(j);
  return llenas;
}

/** Takes the pivot's row from those below; each keeps its multiple in the place of the zero. */
function elimina({ n, re, im, fila, llenas }: Factores, k: number): void {
  const base = fila[k]! * n;
  const derecha = llenas[k]!.filter((j) => j > k);
  const [pr, pi] = [re[base + k]!, im[base + k]!];
  for (let i = k + 1; i < n; i++) {
    const otra = fila[i]! * n;
    if (re[otra + k] === 0 && im[otra + k] === 0) continue;
    cociente(re, im, otra + k, pr, pi);
    const [mr, mi] = [re[otra + k]!, im[otra + k]!];
    for (const j of derecha) {
      const [xr, xi] = [re[base + j]!, im[base + j]!];
      re[otra + j]! -= mr * xr - mi * xi;
      im[otra + j]! -= mr * xi + mi * xr;
    }
  }
}

/** Takes a matrix apart with the largest pivot of each column. The answer is good until the next call. */
export function factoriza(A: Matriz): Factores {
  const n = A.length;
  const escala = Float64Array.from(A, escalaDe);
  const fila = Int32Array.from(escala.keys());
  const F: Factores = { n, ...mesaLimpia(n), fila, escala, menor: Number.POSITIVE_INFINITY, peor: 0, llenas: [] };
  for (const [i, celdas] of A.entries()) {
    for (const { j, re, im } of celdas) [F.re[i * n + j], F.im[i * n + j]] = [re * escala[i]!, im * escala[i]!];
  }
  for (let k = 0; k < n; k++) {
    const pivote = eligePivote(F, k);
    if (pivote < F.menor) [F.menor, F.peor] = [pivote, k];
    F.llenas.push(llenasDe(F, k));
    if (!pivote) break;
    elimina(F, k);
  }
  return F;
}

/** Divides one number of the arrays, keeping its digits when the parts of the divisor differ greatly in size. */
function cociente(re: Float64Array, im: Float64Array, k: number, br: number, bi: number): void {
  const [ar, ai] = [re[k]!, im[k]!];
  if (Math.abs(br) >= Math.abs(bi)) {
    const r = bi / br;
    const d = br + bi * r;
    re[k] = (ar + ai * r) / d;
    im[k] = (ai - ar * r) / d;
  } else {
    const r = br / bi;
    const d = br * r + bi;
    re[k] = (ar * r + ai) / d;
    im[k] = (ai * r - ar) / d;
  }
}

/** Takes from x[i] what the factors hold for it before the diagonal, or behind it. */
function resta({ n, re, im, fila, llenas }: Factores, x: Vector, i: number, antes: boolean): void {
  const base = fila[i]! * n;
  let [sr, si] = [x.re[i]!, x.im[i]!];
  for (const j of llenas[i]!) {
    if (antes ? j >= i : j <= i) continue;
    const [lr, li] = [re[base + j]!, im[base + j]!];
    sr -= lr * x.re[j]! - li * x.im[j]!;
    si -= lr * x.im[j]! + li * x.re[j]!;
  }
  [x.re[i], x.im[i]] = [sr, si];
}

function haciaAtras(F: Factores, x: Vector, desde: number): void {
  for (let i = desde; i >= 0; i--) {
    resta(F, x, i, false);
    const d = F.fila[i]! * F.n + i;
    cociente(x.re, x.im, i, F.re[d]!, F.im[d]!);
  }
}

/** The x of A·x = b. */
function sustituye(F: Factores, b: Vector): Vector {
  const { n, fila, escala } = F;
  const x = vector(n);
  for (let i = 0; i < n; i++) {
    const f = fila[i]!;
    [x.re[i], x.im[i]] = [b.re[f]! * escala[f]!, b.im[f]! * escala[f]!];
    resta(F, x, i, true);
  }
  haciaAtras(F, x, n - 1);
  return x;
}

/** What a singular matrix takes to nothing: the values that its equations leave free. */
export function nucleo(F: Factores): Vector {
  const x = vector(F.n);
  x.re[F.peor] = 1;
  haciaAtras(F, x, F.peor - 1);
  return x;
}

/** b − A·x */
function residuo(A: Matriz, x: Vector, b: Vector): Vector {
  const r = { re: b.re.slice(), im: b.im.slice() };
  for (const [i, celdas] of A.entries()) {
    for (const { j, re, im } of celdas) {
      r.re[i]! -= re * x.re[j]! - im * x.im[j]!;
      r.im[i]! -= re * x.im[j]! + im * x.re[j]!;
    }
  }
  return r;
}

/**
 * What each value may owe to rounding: twice what the refinement changed or, when that is more, what the largest term of
 * an equation leaves in it, by the equation that tells least.
 */
function cotas(A: Matriz, x: Vector, b: Vector, cambio: Vector): Float64Array {
  const porFila = new Float64Array(A.length).fill(Number.POSITIVE_INFINITY);
  for (const [i, celdas] of A.entries()) {
    const mayor = celdas.reduce((m, c) => Math.max(m, tam(c) * modulo(x, c.j)), modulo(b, i));
    for (const c of celdas) {
      if (tam(c)) porFila[c.j] = Math.min(porFila[c.j]!, (2 * Number.EPSILON * mayor) / tam(c));
    }
  }
  return porFila.map((cota, j) => Math.max(2 * modulo(cambio, j), Number.isFinite(cota) ? cota : 0));
}

/** Refinements after which nothing more is to be gained. */
const PASADAS = 4;

/** The solution, refined until its digits stand, and how much of each value may be rounding. */
export function resuelveSistema(A: Matriz, F: Factores, b: Vector): { x: Vector; cota: Float64Array } {
  const x = sustituye(F, b);
  let cambio = vector(F.n);
  for (let pasada = 0; pasada < PASADAS; pasada++) {
    cambio = sustituye(F, residuo(A, x, b));
    let firme = true;
    for (let i = 0; i < F.n; i++) {
      x.re[i]! += cambio.re[i]!;
      x.im[i]! += cambio.im[i]!;
      firme &&= modulo(cambio, i) <= 2 * Number.EPSILON * modulo(x, i);
    }
    if (firme) break;
  }
  return { x, cota: cotas(A, x, b, cambio) };
}
