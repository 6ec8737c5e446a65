import { type Numero, rangoIgualado } from '../../numerico/eliminacion';
import { isComplex, isMatrix, type Matrix } from '../valores';

const CIFRAS_MAX = 17;
const CELDAS_MAX = 144;

export interface CifrasMatriz {
  /** The significant digits to show the matrix with. */
  sig: number;
  /** Not even the most digits show the rank that the matrix has. */
  aproximada: boolean;
  /** 0 when it was not studied. */
  rango: number;
  /** The rank that the digits asked for would show. */
  rangoVisto: number;
}

/**
 * How many digits a matrix needs so that rounding does not make it look singular. Only for matrices written with exact
 * numbers: a computed one may be singular but for its last digits.
 */
export function cifrasDeMatriz(m: unknown, cifras?: number): CifrasMatriz {
  const sig = Math.min(Math.max(Math.round(cifras ?? 6) || 6, 1), CIFRAS_MAX);
  const tal: CifrasMatriz = { sig, aproximada: false, rango: 0, rangoVisto: 0 };
  if (!isMatrix(m) || m.rows * m.cols > CELDAS_MAX || m.rows * m.cols < 2) return tal;
  const celdas = enSI(m);
  if (!celdas) return tal;
  const rango = rangoIgualado(celdas);
  const visto = (s: number): number => rangoIgualado(celdas.map((f) => f.map((x) => redondea(x, s))));
  const rangoVisto = visto(sig);
  for (let s = sig; s <= CIFRAS_MAX; s++) {
    if ((s === sig ? rangoVisto : visto(s)) >= rango) return { sig: s, aproximada: false, rango, rangoVisto };
  }
  return { sig: CIFRAS_MAX, aproximada: true, rango, rangoVisto };
}

/** The cells in SI; null when some part is no finite number. */
function enSI(m: Matrix): Numero[][] | null {
  const celdas = m.data.map((f) => f.map((c): Numero => (isComplex(c) ? { re: c.re, im: c.im } : c.si)));
  const finito = (x: Numero) => (typeof x === 'number' ? Number.isFinite(x) : Number.isFinite(x.re + x.im));
  return celdas.every((f) => f.every(finito)) ? celdas : null;
}

function redondea(x: Numero, sig: number): Numero {
  const corta = (v: number): number => Number(v.toPrecision(sig));
  return typeof x === 'number' ? corta(x) : { re: corta(x.re), im: corta(x.im) };
}
