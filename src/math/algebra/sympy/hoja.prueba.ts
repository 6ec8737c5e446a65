import { Graph } from '../../../core/grafo';
import { parse } from '../../../core/lenguaje/sentencia';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import { isUnit } from '../../../core/unidades/lee';
import type { Lugar } from './texto/prepara';

type Formula = (linea: string, ...debajo: string[]) => [Sentencia, NonNullable<Lugar>];

/**
 * A sheet for tests: definitions one under the other, and the statement of a formula below them with its place. More may
 * stand below that one.
 */
export function hojaCon(...definiciones: string[]): Formula {
  const graph = new Graph();
  const lee = (t: string): Sentencia =>
    parse(t, { isUnit, isFunction: (n) => graph.isFunction(n), esVariable: (n) => graph.esVariable(n) });
  const pon = (id: string, y: number, linea: string): Sentencia => {
    graph.set(id, { statement: lee(linea), order: [y, 0], reanaliza: () => lee(linea) });
    graph.recompute();
    return graph.nodes.get(id)!.statement!;
  };
  for (const [k, d] of definiciones.entries()) pon(`d${k}`, k * 50, d);
  return (linea, ...debajo) => {
    for (const [k, d] of debajo.entries()) pon(`b${k}`, 6000 + k * 50, d);
    return [pon('aqui', 5000, linea), { doc: { graph }, id: 'aqui' }];
  };
}
