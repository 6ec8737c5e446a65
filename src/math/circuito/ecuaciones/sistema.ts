import { type Expr, eNeg, eSuma, NUM } from './expresion';
import { type FormaLineal, lfExpr, unida } from './forma-lineal';
import { comoDivision, porRamas, simplifica } from './terminos';
import type { Fila } from './tipos';

/** The equation that says that a form is zero: what is known goes to the right. */
export function filaDe(l: FormaLineal, unidad: Fila['unidad'], ley: string, donde: string[] = []): Fila {
  return {
    coef: l.c.map(unida),
    rhs: comoDivision(simplifica(eNeg(eSuma([...l.cte, NUM(0)])))),
    ley,
    donde,
    unidad,
  };
}

export const exprDe = (l: FormaLineal | null): Expr | undefined => (l ? porRamas(lfExpr(l)) : undefined);
