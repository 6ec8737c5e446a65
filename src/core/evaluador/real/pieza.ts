import type { OpComparacion } from '../../lenguaje/tipos';
import { dimDiv, dimEq, dimIsZero, dimMul, dimPow, SIN_DIMENSION } from '../../unidades/dimension';
import type { Dim } from '../../unidades/tipos';
import { comparaNumeros } from '../compara';
import { resto } from '../escalares';

/** The numbers that are bound while a function runs: its arguments, the parameters of what it calls, the indexes of sums. */
export type Puestos = Float64Array;

/** A part of an expression, as a function of numbers in SI. */
export interface Pieza {
  /** NaN where there is no value. */
  f(v: Puestos): number;
  /** Its value, when nothing moves it. */
  fija?: number;
  /** The place that it only reads. */
  puesto?: number;
  dim: Dim;
  /** No unit was written for it, so that rounding works on the number itself. */
  desnuda: boolean;
  /** Its NaN may stand for a complex number, from which a real one can come again: |√x|. */
  otra: boolean;
}

/** The expression holds something that only the evaluator knows. */
export class MasAlla extends Error {}

/** What the running function learned: the evaluator must be asked for this point. */
export interface Duda {
  hay: boolean;
}

export const fija = (x: number, dim: Dim = SIN_DIMENSION, desnuda = true): Pieza => ({
  f: () => x,
  fija: x,
  dim,
  desnuda,
  otra: false,
});

/** A part made of others; what nothing moves is computed once. */
function hecha(de: readonly Pieza[], resto: Omit<Pieza, 'fija' | 'puesto'>): Pieza {
  if (de.some((p) => p.fija === undefined)) return resto;
  const x = resto.f(new Float64Array(0));
  if (Number.isNaN(x)) throw new MasAlla();
  return { ...fija(x, resto.dim, resto.desnuda), otra: false };
}

const mismaClase = (a: Pieza, b: Pieza): void => {
  if (!dimEq(a.dim, b.dim, true)) throw new MasAlla();
};

/** A value that must be known to be real: where it is none, the evaluator is asked. */
export function real(p: Pieza, duda: Duda): Pieza {
  if (!p.otra) return p;
  const f = (v: Puestos): number => {
    const x = p.f(v);
    if (Number.isNaN(x)) duda.hay = true;
    return x;
  };
  return { f, dim: p.dim, desnuda: p.desnuda, otra: false };
}

const RUIDO = 4 * Number.EPSILON;

/** Below its rounding a sum is zero, as the units' own sum has it. */
function limpia(s: number, a: number, b: number): number {
  const mayor = Math.max(Math.abs(a), Math.abs(b));
  return Math.abs(s) <= RUIDO * mayor && mayor < Number.POSITIVE_INFINITY ? 0 : s;
}

export function suma(a: Pieza, b: Pieza, signo: 1 | -1, duda: Duda): Pieza {
  mismaClase(a, b);
  // √x − √x is real again; with one complex side the sum stays complex
  const [p, q] = a.otra && b.otra ? [real(a, duda), real(b, duda)] : [a, b];
  const { f } = p;
  const { f: g, fija: k } = q;
  let h: Pieza['f'];
  if (k !== undefined) {
    const sumando = signo * k;
    h = (v) => {
      const x = f(v);
      return limpia(x + sumando, x, k);
    };
  } else if (signo > 0) {
    h = (v) => {
      const x = f(v);
      const y = g(v);
      return limpia(x + y, x, y);
    };
  } else {
    h = (v) => {
      const x = f(v);
      const y = g(v);
      return limpia(x - y, x, y);
    };
  }
  return hecha([a, b], { f: h, dim: a.dim, desnuda: a.desnuda && b.desnuda, otra: p.otra || q.otra });
}

/** A complex number times zero is zero, and that is a real one. */
function conCeros(f: Pieza['f'], p: Pieza, q: Pieza, duda: Duda): Pieza['f'] {
  if (!p.otra && !q.otra) return f;
  const otro = p.otra ? q : p;
  if (otro.fija) return f;
  return (v) => {
    const x = f(v);
    if (Number.isNaN(x) && otro.f(v) === 0) duda.hay = true;
    return x;
  };
}

export function producto(a: Pieza, b: Pieza, duda: Duda): Pieza {
  const [p, q] = a.otra && b.otra ? [real(a, duda), real(b, duda)] : [a, b];
  const { f, fija: k } = p;
  const { f: g, puesto } = q;
  let h: Pieza['f'] = (v) => f(v) * g(v);
  if (k !== undefined) h = puesto === undefined ? (v) => k * g(v) : (v) => k * v[puesto]!;
  return hecha([a, b], {
    f: conCeros(h, p, q, duda),
    dim: dimMul(a.dim, b.dim),
    desnuda: a.desnuda && b.desnuda,
    otra: p.otra || q.otra,
  });
}

export function cociente(a: Pieza, b: Pieza, duda: Duda): Pieza {
  const [p, q] = a.otra && b.otra ? [real(a, duda), real(b, duda)] : [a, b];
  const { f } = p;
  const { f: g, fija: k } = q;
  if (k === 0) throw new MasAlla();
  const h: Pieza['f'] =
    k === undefined
      ? (v) => {
          const y = g(v);
          return y === 0 ? Number.NaN : f(v) / y;
        }
      : (v) => f(v) / k;
  return hecha([a, b], {
    f: q.otra ? conCeros(h, p, q, duda) : h,
    dim: dimDiv(a.dim, b.dim),
    desnuda: a.desnuda && b.desnuda,
    otra: p.otra || q.otra,
  });
}

export function modulo(a: Pieza, b: Pieza, duda: Duda): Pieza {
  mismaClase(a, b);
  const { f } = real(a, duda);
  const { f: g } = real(b, duda);
  const h = (v: Puestos): number => {
    const y = g(v);
    return y === 0 ? Number.NaN : resto(f(v), y);
  };
  return hecha([a, b], { f: h, dim: a.dim, desnuda: a.desnuda && b.desnuda, otra: false });
}

export const opuesta = (a: Pieza): Pieza =>
  hecha([a], { f: (v) => 0 - a.f(v), dim: a.dim, desnuda: a.desnuda, otra: a.otra });

const esSencillo = (e: number): boolean => [2, 3].some((d) => Math.abs(e * d - Math.round(e * d)) < 1e-9 * d);

/** A whole power of any number; another one of a negative number is complex. */
function elevada(f: Pieza['f'], e: number): Pieza['f'] {
  if (e === 1) return f;
  if (e === 2) {
    return (v) => {
      const x = f(v);
      return x * x;
    };
  }
  if (e < 0) {
    return (v) => {
      const x = f(v);
      return x === 0 ? Number.NaN : x ** e;
    };
  }
  return (v) => f(v) ** e;
}

export function potencia(a: Pieza, b: Pieza, duda: Duda): Pieza {
  if (!dimIsZero(b.dim, true)) throw new MasAlla();
  const p = real(a, duda);
  const q = real(b, duda);
  const e = q.fija;
  const entera = Number.isInteger(e);
  const conUnidad = !dimIsZero(a.dim);
  if (e === undefined ? conUnidad : conUnidad && (!Number.isFinite(e) || !esSencillo(e))) throw new MasAlla();
  const comun = {
    dim: conUnidad ? dimPow(a.dim, e!) : SIN_DIMENSION,
    desnuda: a.desnuda && b.desnuda,
    otra: !entera && dimIsZero(a.dim, true),
  };
  if (e !== undefined && entera && e !== 0) return hecha([a, b], { ...comun, f: elevada(p.f, e) });
  const { f } = p;
  const { f: g } = q;
  return hecha([a, b], {
    ...comun,
    f: (v) => {
      const x = f(v);
      const y = g(v);
      // a number without value to the power of 0 is none either
      return (x === 0 && y < 0) || Number.isNaN(x) ? Number.NaN : x ** y;
    },
  });
}

/** A function of one plain number. `otra`: outside its domain the value is complex. */
export function aplicada(f: (x: number) => number, a: Pieza, duda: Duda, dim = SIN_DIMENSION, otra = false): Pieza {
  if (!dimIsZero(a.dim, true)) throw new MasAlla();
  const { f: g } = real(a, duda);
  return hecha([a], { f: (v) => f(g(v)), dim, desnuda: dim === SIN_DIMENSION, otra });
}

/** True is 1, false is 0, and NaN what could not be compared. */
export function comparacion(op: OpComparacion, a: Pieza, b: Pieza, duda: Duda): Pieza['f'] {
  mismaClase(a, b);
  const { f } = real(a, duda);
  const { f: g } = real(b, duda);
  const sinUnidades = dimIsZero(a.dim, true);
  return (v) => {
    const x = f(v);
    const y = g(v);
    return Number.isNaN(x) || Number.isNaN(y) ? Number.NaN : Number(comparaNumeros(op, x, y, sinUnidades));
  };
}
