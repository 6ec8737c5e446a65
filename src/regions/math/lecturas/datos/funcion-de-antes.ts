import { Evaluator } from '../../../../core/evaluador';
import { isFn, isQuantity } from '../../../../core/evaluador/valores';
import { conLocales } from '../../../../core/grafo/ambito';
import { dimEq } from '../../../../core/unidades/dimension';
import { enCorto } from '../../definiciones/forma';
import { ambitoAqui, antes, deDonde, formulaDe, resultadoAqui, tomados, valorAqui } from '../../definiciones/sitio';
import type { EstadoFormula } from '../../vista';
import { mismaMedida } from '../a-la-vista';
import { estropeaDebajo } from '../debajo';
import type { Duda } from '../lecturas';

/** «f(3) =» below f(x) := a·x² + 1 and a newer a: the function still counts with the older one. */
export function conFuncionDeAntes(e: EstadoFormula): Duda[] {
  const { id, doc, latex, _st, lastResult } = e;
  const aqui = doc.graph.nodes.get(id);
  const valor = lastResult?.value;
  // h(t) = 0 has its answer of the engine
  if (!aqui || !_st || !(isQuantity(valor) || lastResult?.needsSymbolic)) return [];
  for (const f of aqui.funcs) {
    const suya = deDonde(f, e)[0];
    const linea = suya && doc.graph.nodes.get(suya.id);
    const formula = suya?.statement?.type === 'define' && suya.statement.params && formulaDe(suya.id, e);
    if (!linea || !formula) continue;
    const alli = { id: suya.id, doc };
    const esNueva = (n: string): boolean => {
      const [vieja, nueva] = [valorAqui(n, alli), valorAqui(n, e)];
      if (!isQuantity(vieja) || !isQuantity(nueva) || !dimEq(vieja.dim, nueva.dim) || mismaMedida(vieja, nueva))
        return false;
      return deDonde(n, e).some((de) => antes(suya.order, de.order));
    };
    if (!tomados(linea).some(esNueva)) continue;
    const deAhora = resultadoAqui(suya.statement, e).value;
    if (!deAhora || !isFn(deAhora)) continue;
    const { value } = Evaluator.runStatement(_st, conLocales(ambitoAqui(e), { [f]: deAhora }));
    if (isQuantity(valor) && (!isQuantity(value) || !dimEq(value.dim, valor.dim) || mismaMedida(value, valor)))
      continue;
    const corta = enCorto(formula);
    const aviso = `Calculado con la «${f}» de antes: los datos de «${corta}» son más nuevos.`;
    const otra = {
      boton: `Usar ${corta}`,
      ayuda: 'Calcula de nuevo con los datos más nuevos',
      latex,
      encima: [formula],
    };
    return [{ aviso, aLaVista: true, ...(!estropeaDebajo(otra, e) && { otra }) }];
  }
  return [];
}
