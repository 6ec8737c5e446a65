import type { Complejo } from '../../core/numerico/complejo';

/** Complex numbers in two flat arrays. */
export interface Vector {
  re: Float64Array;
  im: Float64Array;
}

export const vector = (n: number): Vector => ({ re: new Float64Array(n), im: new Float64Array(n) });

/** A square matrix that is mostly zeros, row by row. */
export interface Matriz extends Vector {
  n: number;
  /** The columns of each row that may hold something. */
  columnas: number[][];
}

export const matriz = (n: number): Matriz => ({
  n,
  ...vector(n * n),
  columnas: Array.from({ length: n }, () => []),
});

/** Adds to a cell, since a part with both terminals on one node comes there twice. */
export function suma(A: Matriz, i: number, j: number, re: number, im = 0): void {
  const k = i * A.n + j;
  if (!A.columnas[i]!.includes(j)) A.columnas[i]!.push(j);
  A.re[k]! += re;
  A.im[k]! += im;
}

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
}

/** The power of two that brings a row to about 1: it scales without error. */
function escalas({ n, re, im, columnas }: Matriz): Float64Array {
  return Float64Array.from(columnas, (cols, i) => {
    const m = cols.reduce((mayor, j) => Math.max(mayor, Math.hypot(re[i * n + j]!, im[i * n + j]!)), 0);
    return m > 0 && Number.isFinite(m) ? 2 ** -Math.round(Math.log2(m)) : 1;
  });
}

/** Brings the row with the largest number of column k to place k, and tells its size. */
function eligePivote({ n, re, im, fila }: Factores, k: number): number {
  let [p, mayor] = [k, 0];
  for (let i = k; i < n; i++) {
    const c = fila[i]! * n + k;
    if (re[c] === 0 && im[c] === 0) continue;
    const tam = Math.hypot(re[c]!, im[c]!);
    if (tam > mayor) [p, mayor] = [i, tam];
  }
  [fila[k], fila[p]] = [fila[p]!, fila[k]!];
  return mayor;
}

/** Takes the pivot's row from those below; each keeps its multiple in the place of the zero. */
function elimina({ n, re, im, fila }: Factores, k: number, llenas: Int32Array): void {
  const base = fila[k]! * n;
  let cuantas = 0;
  for (let j = k + 1; j < n; j++) if (re[base + j] !== 0 || im[base + j] !== 0) llenas[cuantas++] = j;
  const [pr, pi] = [re[base + k]!, im[base + k]!];
  for (let i = k + 1; i < n; i++) {
    const otra = fila[i]! * n;
    if (re[otra + k] === 0 && im[otra + k] === 0) continue;
    cociente(re, im, otra + k, pr, pi);
    const [mr, mi] = [re[otra + k]!, im[otra + k]!];
    for (let c = 0; c < cuantas; c++) {
      const j = llenas[c]!;
      const [xr, xi] = [re[base + j]!, im[base + j]!];
      re[otra + j]! -= mr * xr - mi * xi;
      im[otra + j]! -= mr * xi + mi * xr;
    }
  }
}

/** Takes a matrix apart with the largest pivot of each column. */
export function factoriza(A: Matriz): Factores {
  const { n } = A;
  const escala = escalas(A);
  const F: Factores = {
    n,
    re: A.re.slice(),
    im: A.im.slice(),
    fila: Int32Array.from(escala.keys()),
    escala,
    menor: Number.POSITIVE_INFINITY,
    peor: 0,
  };
  for (const [i, cols] of A.columnas.entries()) {
    for (const j of cols) {
      F.re[i * n + j]! *= escala[i]!;
      F.im[i * n + j]! *= escala[i]!;
    }
  }
  const llenas = new Int32Array(n);
  for (let k = 0; k < n; k++) {
    const pivote = eligePivote(F, k);
    if (pivote < F.menor) [F.menor, F.peor] = [pivote, k];
    if (!pivote) break;
    elimina(F, k, llenas);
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

/** Takes from x[i] what the factors hold for it in the columns of a stretch. */
function resta({ n, re, im, fila }: Factores, x: Vector, i: number, desde: number, hasta: number): void {
  const base = fila[i]! * n;
  let [sr, si] = [x.re[i]!, x.im[i]!];
  for (let j = desde; j < hasta; j++) {
    const [lr, li] = [re[base + j]!, im[base + j]!];
    if (lr === 0 && li === 0) continue;
    sr -= lr * x.re[j]! - li * x.im[j]!;
    si -= lr * x.im[j]! + li * x.re[j]!;
  }
  [x.re[i], x.im[i]] = [sr, si];
}

function haciaAtras(F: Factores, x: Vector, desde: number): void {
  for (let i = desde; i >= 0; i--) {
    resta(F, x, i, i + 1, F.n);
    const d = F.fila[i]! * F.n + i;
    cociente(x.re, x.im, i, F.re[d]!, F.im[d]!);
  }
}

/** The x of A·x = b. */
export function sustituye(F: Factores, b: Vector): Vector {
  const { n, fila, escala } = F;
  const x = vector(n);
  for (let i = 0; i < n; i++) {
    const f = fila[i]!;
    [x.re[i], x.im[i]] = [b.re[f]! * escala[f]!, b.im[f]! * escala[f]!];
    resta(F, x, i, 0, i);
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
function residuo({ n, re, im, columnas }: Matriz, x: Vector, b: Vector): Vector {
  const r = { re: b.re.slice(), im: b.im.slice() };
  for (const [i, cols] of columnas.entries()) {
    for (const j of cols) {
      const k = i * n + j;
      r.re[i]! -= re[k]! * x.re[j]! - im[k]! * x.im[j]!;
      r.im[i]! -= re[k]! * x.im[j]! + im[k]! * x.re[j]!;
    }
  }
  return r;
}

export const numero = (v: Vector, k: number): Complejo => ({ re: v.re[k]!, im: v.im[k]! });
export const modulo = (v: Vector, k: number): number => Math.hypot(v.re[k]!, v.im[k]!);

/**
 * What each value may owe to rounding: twice what the refinement changed or, when that is more, what the largest term of
 * an equation leaves in it, by the equation that tells least.
 */
function cotas(A: Matriz, x: Vector, b: Vector, cambio: Vector): Float64Array {
  const porFila = new Float64Array(A.n).fill(Number.POSITIVE_INFINITY);
  for (const [i, cols] of A.columnas.entries()) {
    const tam = cols.map((j) => modulo(A, i * A.n + j));
    const mayor = cols.reduce((m, j, c) => Math.max(m, tam[c]! * modulo(x, j)), modulo(b, i));
    for (const [c, j] of cols.entries()) {
      if (tam[c]) porFila[j] = Math.min(porFila[j]!, (2 * Number.EPSILON * mayor) / tam[c]!);
    }
  }
  return porFila.map((cota, j) => Math.max(2 * modulo(cambio, j), Number.isFinite(cota) ? cota : 0));
}

/** Refinements after which nothing more is to be gained. */
const PASADAS = 4;

/** The solution, refined until its digits stand, and how much of each value may be rounding. */
export function resuelveSistema(A: Matriz, F: Factores, b: Vector): { x: Vector; cota: Float64Array } {
  const x = sustituye(F, b);
  let cambio = vector(A.n);
  for (let pasada = 0; pasada < PASADAS; pasada++) {
    cambio = sustituye(F, residuo(A, x, b));
    let firme = true;
    for (let i = 0; i < A.n; i++) {
      x.re[i]! += cambio.re[i]!;
      x.im[i]! += cambio.im[i]!;
      firme &&= modulo(cambio, i) <= 2 * Number.EPSILON * modulo(x, i);
    }
    if (firme) break;
  }
  return { x, cota: cotas(A, x, b, cambio) };
}
