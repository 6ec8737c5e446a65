import type { GrafoHoja, Region } from '../../../core/documento/tipos';
import { letrasDe } from '../../../core/lenguaje/letras';
import { antes, igualdadDe, type NodoHoja, tomados } from './sitio';

/** Who writes one line below another begins it no farther aside. */
const COLUMNA = 200;
/** Lines that begin at such heights are one row. */
const FILA = 14;

export type Linea = (GrafoHoja['nodes'] extends ReadonlyMap<string, infer N> ? N : never) & Pick<NodoHoja, 'result'>;

export const enColumna = (a: Linea, b: Linea): boolean => Math.abs(a.order[1] - b.order[1]) < COLUMNA;
export const enFila = (a: Linea, b: Linea): boolean => Math.abs(a.order[0] - b.order[0]) < FILA;

/**
 * What a line takes from others: «It» is a name that the sheet has, or else I·t, and «t = 38 s» tells a t, and takes none. The V of
 * V = I·R is taken once that law has found an I with it.
 */
export function loQueLee(linea: Linea, graph: GrafoHoja): string[] {
  const { nombres } = linea.hallazgo ?? {};
  const { left } = igualdadDe(linea.statement) ?? {};
  const dice = left?.type === 'id' && (!nombres || nombres.includes(left.name)) ? left.name : null;
  const leidos = tomados(linea).filter((n) => n !== dice);
  return [...leidos.flatMap((n) => (graph.esVariable(n) ? n : (letrasDe(n) ?? n))), ...linea.funcs];
}

/** A letter that a tall region takes from an exercise above, though the one beside it, whose first data stand there, gives it too. */
export function otraVezAlLado(
  { id, h, doc: { graph } }: Pick<Region, 'id' | 'h' | 'doc'>,
  nombres: readonly string[],
): string | undefined {
  const aqui = graph.nodes.get(id);
  if (!aqui || !h) return undefined;
  const sonDeNuevo = [...graph.nodes.values()].filter(
    (o) =>
      antes(o.order, aqui.order) &&
      tomados(o).length === 0 &&
      [o.writes ?? []].flat().some((n) => graph.quienesDefinen(n).indexOf(o.id) > 0),
  );
  return nombres.find((nombre) => {
    const dan = graph.quienesDefinen(nombre);
    const de = graph.nodes.get(graph._resuelve(nombre, aqui.order, id).nodo?.id ?? '');
    const otra = de && graph.nodes.get(dan[dan.indexOf(de.id) + 1] ?? '');
    if (!otra || otra.order[0] > aqui.order[0] + h || !enColumna(de, otra)) return false;
    return sonDeNuevo.some((o) => antes(de.order, o.order) && enColumna(o, otra));
  });
}
