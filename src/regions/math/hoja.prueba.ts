import '../../math/formulas/latex';
import './lecturas/remedios';
import { Graph } from '../../core/grafo';
import { leeFormula } from './lecturas/lectura';
import type { EstadoFormula } from './vista';

/** Where a formula stands that has nothing above it. */
export const sola = (): Pick<EstadoFormula, 'id' | 'doc'> => ({ id: 'f0', doc: { graph: new Graph() } });

/** The last formula of a sheet, given line by line, as its region knows it. `conRegiones`: the texts of the others can be changed. */
export function alFinal(hoja: readonly string[], conRegiones = false): EstadoFormula {
  const graph = new Graph();
  const lee = (latex: string) => leeFormula(latex, (n) => graph.isFunction(n));
  for (const [i, latex] of hoja.entries()) {
    const relee = () => lee(latex).sentencia ?? { type: 'empty' as const };
    graph.set(`f${i}`, { statement: relee(), reanaliza: relee, order: [i * 50, 0] });
  }
  graph.recompute();
  const latex = hoja.at(-1)!;
  const leida = lee(latex);
  const id = `f${hoja.length - 1}`;
  const regions = new Map(hoja.map((l, i) => [`f${i}`, { data: { latex: l } }])) as never;
  return {
    id,
    doc: { graph, ...(conRegiones && { regions }) },
    latex,
    editing: false,
    parseError: leida.error,
    parseMotivo: leida.error === null ? undefined : leida.motivo,
    lastResult: leida.error === null ? graph.nodes.get(id)!.result : null,
    formato: null,
    _symbolic: null,
    _st: leida.sentencia,
  };
}
