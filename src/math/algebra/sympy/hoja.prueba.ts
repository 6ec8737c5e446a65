import { Graph } from '../../../core/grafo';
import { parse } from '../../../core/lenguaje/sentencia';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import { isUnit } from '../../../core/unidades/lee';
import type { Lugar } from './texto/prepara';

/** A sheet for tests: definitions one under the other, and the statement of a formula below them with its place. */
export function hojaCon(...definiciones: string[]): (linea: string) => [Sentencia, NonNullable<Lugar>] {
  const graph = new Graph();
  const lee = (t: string): Sentencia =>
    parse(t, { isUnit, isFunction: (n) => graph.isFunction(n), esVariable: (n) => graph.esVariable(n) });
  const pon = (id: string, y: number, linea: string): Sentencia => {
    graph.set(id, { statement: lee(linea), order: [y, 0], reanaliza: () => lee(linea) });
    graph.recompute();
    return graph.nodes.get(id)!.statement!;
  };
  for (const [k, d] of definiciones.entries()) pon(`d${k}`, k * 50, d);
  return (linea) => [pon('aqui', 5000, linea), { doc: { graph }, id: 'aqui' }];
}
