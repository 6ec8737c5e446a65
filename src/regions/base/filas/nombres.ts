import type { Region } from '../../../core/documento/tipos';

/**
 * The names that the sheet's other regions define and those that they read. Something new under one that is only read
 * would hide a constant: with a vector R, the gas constant is gone. `seVan`: lines whose names are free again.
 */
export function nombresDeOtros(
  { doc, id }: Region,
  seVan: readonly string[] = [],
): { definidos: Set<string>; leidos: Set<string> } {
  const otros = [...doc.graph.nodes].flatMap(([suyo, nodo]) => (suyo === id || seVan.includes(suyo) ? [] : [nodo]));
  const libres = new Set(seVan.flatMap((suya) => doc.graph.nodes.get(suya)?.writes ?? []));
  return {
    definidos: new Set(otros.flatMap((n) => n.writes ?? [])),
    leidos: new Set(otros.flatMap((n) => [...n.reads, ...n.funcs, ...n.posibles]).filter((n) => !libres.has(n))),
  };
}
