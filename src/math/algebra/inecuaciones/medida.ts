import { OPERACIONES, valorFn } from './arbol';
import { CTES } from './rac';
import type { Nodo } from './tipos';

/** A value and how far the rounding on the way may have moved it. */
export interface Medida {
  y: number;
  e: number;
}

const EPS = Number.EPSILON;

/** The error of a result: what it moves when its operands move by theirs. */
function conError(y: number, vecinos: readonly number[]): Medida {
  let e = EPS * Math.abs(y);
  for (const v of vecinos) if (Number.isFinite(v)) e = Math.max(e, Math.abs(v - y) + EPS * Math.abs(y));
  return { y, e };
}

export function mide(n: Nodo, v: string, x: number): Medida {
  switch (n.t) {
    case 'num':
      return { y: n.x, e: Number.isInteger(n.x) ? 0 : EPS * Math.abs(n.x) };
    case 'cte':
      return { y: CTES[n.n].x, e: EPS };
    case 'var':
      return { y: n.n === v ? x : Number.NaN, e: 0 };
    case 'neg': {
      const { y, e } = mide(n.a, v, x);
      return { y: -y, e };
    }
    case 'fn': {
      const { y: a, e } = mide(n.a, v, x);
      return conError(valorFn(n, a), e ? [valorFn(n, a - e), valorFn(n, a + e)] : []);
    }
    case 'op': {
      const [a, b] = [mide(n.a, v, x), mide(n.b, v, x)];
      const f = OPERACIONES[n.o];
      const vecinos = [];
      if (a.e || b.e) for (const i of [-1, 1]) for (const j of [-1, 1]) vecinos.push(f(a.y + i * a.e, b.y + j * b.e));
      return conError(f(a.y, b.y), vecinos);
    }
  }
}

/** The sign at x, 0 where rounding hides it; null where there is no value. */
export function signoEn(n: Nodo, v: string, x: number): -1 | 0 | 1 | null {
  const { y, e } = mide(n, v, x);
  if (Number.isNaN(y)) return null;
  return Math.abs(y) <= 4 * e && Number.isFinite(y) ? 0 : y > 0 ? 1 : -1;
}
