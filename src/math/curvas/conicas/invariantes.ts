import { razon } from '../../../core/numerico/enteros';
import type { Coeficientes } from './tipos';

/** x = n·2^exp, both whole. */
function diada(x: number): { n: bigint; exp: number } {
  if (x === 0) return { n: 0n, exp: 0 };
  const exp = Math.floor(Math.log2(Math.abs(x))) - 53;
  return { n: BigInt(x / 2 ** exp), exp };
}

/** Whole numbers in the proportion of the coefficients, each of which is n·2^−k. */
function enteros(c: readonly number[]): { n: bigint[]; k: number } {
  const d = c.map(diada);
  const base = Math.min(...d.filter(({ n }) => n).map(({ exp }) => exp), 0);
  return { n: d.map(({ n, exp }) => (n ? n << BigInt(exp - base) : 0n)), k: -base };
}

/** What the type of a conic depends on. What counts as 0 is 0. */
export interface Invariantes {
  /** 4AC − B²: positive for ellipses, 0 for parabolas. */
  det: number;
  /** Four times the determinant of the whole conic: 0 when it is degenerate. */
  delta: number;
  /** D² + E² − 4(A + C)F, which tells parallel lines. */
  sep: number;
  /** The centre, when det is not 0, and the value there. */
  centro: [x: number, y: number];
  valor: number;
}

/**
 * Calculated without rounding: a small circle far away is seen to be one. Only coefficients that are not whole may
 * themselves be rounded, so that theirs need not come out 0 exactly.
 */
export function invariantes({ A, B, C, D, E, F }: Coeficientes): Invariantes {
  const lista = [A, B, C, D, E, F];
  const exactos = lista.every(Number.isSafeInteger);
  const { n, k } = enteros(lista);
  const [a, b, c, d, e, f] = n as [bigint, bigint, bigint, bigint, bigint, bigint];
  const det = 4n * a * c - b * b;
  const delta = det * f + b * d * e - a * e * e - c * d * d;
  const sep = d * d + e * e - 4n * (a + c) * f;
  const nulo = (x: number, tol: number, ...terminos: number[]): boolean =>
    !exactos && Math.abs(x) <= tol * terminos.reduce((s, t) => s + Math.abs(t), 0);
  const sano = {
    det: razon(det, 1n, 2 * k),
    delta: razon(delta, 1n, 3 * k),
    sep: razon(sep, 1n, 2 * k),
  };
  if (nulo(sano.det, 1e-12, 4 * A * C, B * B)) sano.det = 0;
  if (nulo(sano.delta, 1e-13, 4 * A * C * F, B * B * F, B * D * E, A * E * E, C * D * D)) sano.delta = 0;
  if (nulo(sano.sep, 1e-12, D * D, E * E, 4 * (A + C) * F)) sano.sep = 0;
  if (sano.det === 0) return { ...sano, centro: [Number.NaN, Number.NaN], valor: Number.NaN };
  return {
    ...sano,
    centro: [razon(b * e - 2n * c * d, det), razon(b * d - 2n * a * e, det)],
    valor: sano.delta && razon(delta, det, k),
  };
}
