import { type Expr, eNeg, ePor, eSuma, eX, NUM } from './expresion';
import { simplifica } from './terminos';

/** Σ cₖ·xₖ + a constant. Each coefficient is the sum of a list. */
export interface FormaLineal {
  c: readonly (readonly Expr[])[];
  cte: readonly Expr[];
}

export const LF = (n: number): FormaLineal => ({ c: Array.from({ length: n }, () => []), cte: [] });
export const lfVar = (n: number, i: number): FormaLineal => ({ c: LF(n).c.with(i, [NUM(1)]), cte: [] });
export const lfCte = (n: number, e: Expr): FormaLineal => ({ c: LF(n).c, cte: [e] });

function veces(e: Expr, s: number): Expr {
  if (s === 1) return e;
  return s === -1 ? eNeg(e) : ePor([NUM(s), e]);
}

const cada = (l: FormaLineal, f: (e: Expr) => Expr): FormaLineal => ({
  c: l.c.map((es) => es.map(f)),
  cte: l.cte.map(f),
});
export const lfVeces = (l: FormaLineal, s: number): FormaLineal => cada(l, (e) => veces(e, s));
export const lfPor = (l: FormaLineal, f: Expr): FormaLineal => cada(l, (e) => (esUno(e) ? f : ePor([f, e])));

/** a + s·b. */
export function lfMas(a: FormaLineal, b: FormaLineal, s = 1): FormaLineal {
  const { c, cte } = lfVeces(b, s);
  return { c: a.c.map((es, k) => (c[k]!.length ? [...es, ...c[k]!] : es)), cte: [...a.cte, ...cte] };
}

const esUno = (e: Expr): boolean => e.t === 'num' && e.v === 1;

const limpio = (es: readonly Expr[]): Expr[] => {
  if (es.length === 0) return [];
  const e = simplifica(eSuma(es));
  return e.t === 'num' && e.v === 0 ? [] : [e];
};

/** The same, simplified; what comes to zero is left empty. */
export const lfLimpia = (l: FormaLineal): FormaLineal => ({ c: l.c.map(limpio), cte: limpio(l.cte) });

/** A coefficient or the constant as one expression; null when it is zero. */
export function unida(es: readonly Expr[]): Expr | null {
  const [e] = limpio(es);
  return e ?? null;
}

/** The form as an expression over the unknowns. */
export function lfExpr(l: FormaLineal): Expr {
  const sumandos = l.c.flatMap((es, k) => es.map((e) => (esUno(e) ? eX(k) : ePor([e, eX(k)]))));
  return simplifica(eSuma([...sumandos, ...l.cte, NUM(0)]));
}
