import type { GrafoHoja } from '../../../../core/documento/tipos';
import { Evaluator } from '../../../../core/evaluador';
import type { Ambito } from '../../../../core/evaluador/contexto';
import type { Valor } from '../../../../core/evaluador/valores';
import { conLocales } from '../../../../core/grafo/ambito';
import type { Nodo } from '../../../../core/lenguaje/tipos';

/** How far the names that an angle is made of are followed. */
export const HONDURA = 12;

/** A place from which names are read: a formula of the sheet, or the body of one of its functions that a formula calls. */
export interface Lugar {
  graph: GrafoHoja;
  id: string;
  ambito: Ambito;
  /** What the letters bound there stand for: an argument in its own place, or null for one that runs. */
  atadas: ReadonlyMap<string, { nodo: Nodo; lugar: Lugar } | null>;
  hondura: number;
}

export function valorEn(expr: Nodo, { ambito }: Lugar): Valor | undefined {
  return Evaluator.runStatement({ type: 'eval', expr, unit: null }, ambito).value;
}

export function nombreEn(n: string, { ambito }: Lugar): Valor | undefined {
  try {
    return ambito.get(n);
  } catch {
    return undefined;
  }
}

export function lugarDe(graph: GrafoHoja, id: string, params: readonly string[] | null = null): Lugar {
  const atadas = new Map((params ?? []).map((p) => [p, null]));
  return conAtadas({ graph, id, ambito: graph.scopeFor(id), atadas: new Map(), hondura: 0 }, atadas);
}

export function conAtadas(de: Lugar, mas: Lugar['atadas']): Lugar {
  if (mas.size === 0) return de;
  const valores = [...mas].map(([n, a]) => [n, a ? valorEn(a.nodo, a.lugar) : undefined]);
  return {
    ...de,
    ambito: conLocales(de.ambito, Object.fromEntries(valores) as Record<string, Valor>),
    atadas: new Map([...de.atadas, ...mas]),
  };
}

/** The formula that gives a name its value, as seen from a place. */
export function definicion(nombre: string, { graph, id }: Lugar) {
  const desde = graph.nodes.get(id);
  const nodo = desde && graph._resuelve(nombre, desde.order, id).nodo;
  return nodo ? graph.nodes.get(nodo.id) : undefined;
}
