import { Evaluator } from '../../../core/evaluador';
import { esCuadrado } from '../../../core/evaluador/unidad-de-libro';
import { isQuantity, type Valor } from '../../../core/evaluador/valores';
import type { Quantity } from '../../../core/unidades/tipos';
import type { EstadoFormula } from '../vista';
import { tieneSentido } from './con-sentido';
import type { Duda, Lee } from './lecturas';

const nombreDe = ({ lastResult }: EstadoFormula): string | undefined =>
  typeof lastResult?.writes === 'string' ? lastResult.writes : undefined;

export const mismaMedida = (a: Quantity, b: Quantity): boolean =>
  Math.abs(a.si - b.si) <= 1e-9 * Math.abs(a.si) && a.dim.every((e, i) => e === b.dim[i]);

function otroValor({ latex }: NonNullable<Duda['otra']>, { id, doc }: EstadoFormula, lee: Lee): Valor | undefined {
  const s = id === undefined ? null : lee(latex);
  return s && doc ? Evaluator.runStatement(s, doc.graph.scopeFor(id!)).value : undefined;
}

/**
 * Whether words about two readings stay in sight. A folded sign is none where the other reading makes sense too and gives
 * another value. A row that knows better says so: nobody takes a table of pairs for decimals.
 */
function sorprende(d: Duda, e: EstadoFormula, lee: Lee): boolean {
  if (d.aLaVista !== undefined || !d.otra || d.otra.en !== undefined || d.otra.todas) return d.aLaVista === true;
  const valor = e.lastResult?.value;
  const otro = otroValor(d.otra, e, lee);
  if (!isQuantity(valor) || !isQuantity(otro)) return otro !== undefined;
  return !mismaMedida(valor, otro) && tieneSentido(otro, nombreDe(e));
}

/** An answer that measures nothing with a name: how its letters were read may be why. */
function noMideNada(e: EstadoFormula): boolean {
  const valor = e.lastResult?.value;
  return isQuantity(valor) && !tieneSentido(valor, nombreDe(e)) && !esCuadrado(valor.dim);
}

/**
 * The one place that decides whether the notices of a formula stay in sight when nobody looks at it. Those that are why
 * come first: of several the first is read.
 */
export function pesaDudas(
  dudas: readonly Duda[],
  e: EstadoFormula,
  lee: Lee,
): { dudas: readonly Duda[]; aLaVista: boolean } {
  const quedan = new Set(dudas.filter((d) => sorprende(d, e, lee)));
  // the button of what folds folds with it
  const plegadas = dudas
    .filter((d) => !quedan.has(d))
    .map((d) => (d.otra ? { ...d, otra: { ...d.otra, alMirar: true as const } } : d));
  return {
    dudas: [...quedan, ...plegadas],
    aLaVista: quedan.size > 0 || noMideNada(e),
  };
}
