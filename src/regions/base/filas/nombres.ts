import type { Region } from '../../../core/documento/tipos';

/**
 * The names that the sheet's other regions define and those that they read. Something new under one that is only read
 * would hide a constant: with a vector R, the gas constant is gone.
 */
export function nombresDeOtros({ doc, id }: Region): { definidos: Set<string>; leidos: Set<string> } {
  const otros = [...doc.graph.nodes].flatMap(([suyo, nodo]) => (suyo === id ? [] : [nodo]));
  return {
    definidos: new Set(otros.flatMap((n) => n.writes ?? [])),
    leidos: new Set(otros.flatMap((n) => [...n.reads, ...n.funcs, ...n.posibles])),
  };
}
