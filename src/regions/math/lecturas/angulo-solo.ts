import { Evaluator } from '../../../core/evaluador';
import { isQuantity } from '../../../core/evaluador/valores';
import type { EstadoFormula } from '../vista';
import type { Lee } from './lecturas';

/** A function of angles, its angle in one letter, and letters that went in with it. */
const CON_FACTORES =
  /(\\(?:sin|cos|tan)(?![a-z])|\\operatorname\{(?:\\mathrm\{)?(?:sen|tg)\}{1,2})\s*((?:\\[a-z]+|[a-zA-Z])(?:_(?:\w|\{\w+\}))?)\s*(?=[a-zA-Z])/g;

/** «v_0 cos α t» took the cosine of α·t, which is no angle: the same formula with the cosine of α alone. */
export function anguloSolo({ latex, lastResult, id, doc }: EstadoFormula, lee: Lee): string | null {
  if (lastResult?.errorName !== 'ErrorDimensional' || id === undefined || !doc) return null;
  const otro = latex.replace(CON_FACTORES, '$1\\left($2\\right)');
  const leida = otro === latex ? null : lee(otro);
  return leida && isQuantity(Evaluator.runStatement(leida, doc.graph.scopeFor(id)).value) ? otro : null;
}
