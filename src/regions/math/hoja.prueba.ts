import '../../math/formulas/latex';
import './lecturas/remedios';
import { Graph } from '../../core/grafo';
import { hojaEn, leeFormula } from './lecturas/lectura';
import type { EstadoFormula } from './vista';

/** Where a formula stands that has nothing above it. */
export const sola = (): Pick<EstadoFormula, 'id' | 'doc'> => ({ id: 'f0', doc: { graph: new Graph() } });

/** The formulas of a sheet, given line by line, as their regions know them. `conRegiones`: the others can be changed too. */
export function enHoja(hoja: readonly string[], conRegiones = false): EstadoFormula[] {
  const graph = new Graph();
  const lee = (latex: string, i: number) => {
    const { isFunction, esMedida, seDice } = hojaEn(graph, [i * 50, 0]);
    return leeFormula(latex, isFunction, esMedida, seDice);
  };
  for (const [i, latex] of hoja.entries()) {
    const relee = () => lee(latex, i).sentencia ?? { type: 'empty' as const };
    graph.set(`f${i}`, { statement: relee(), reanaliza: relee, order: [i * 50, 0] });
  }
  graph.recompute();
  const regions = new Map<string, unknown>();
  const doc = { graph, ...(conRegiones && { regions: regions as never }) };
  const formula = (i: number): EstadoFormula => {
    const [id, latex] = [`f${i}`, hoja[i]!];
    const leida = lee(latex, i);
    return {
      id,
      doc,
      latex,
      editing: false,
      parseError: leida.error,
      parseMotivo: leida.error === null ? undefined : leida.motivo,
      lastResult: leida.error === null ? graph.nodes.get(id)!.result : null,
      formato: null,
      _symbolic: null,
      _st: leida.sentencia,
    };
  };
  if (conRegiones)
    for (const [i, latex] of hoja.entries()) regions.set(`f${i}`, { type: 'math', data: { latex }, ...formula(i) });
  return hoja.map((_, i) => formula(i));
}

export const alFinal = (hoja: readonly string[], conRegiones = false): EstadoFormula =>
  enHoja(hoja, conRegiones).at(-1)!;
